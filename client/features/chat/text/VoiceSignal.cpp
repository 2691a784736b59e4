/*
 * Dresses up an existing bubble object as a voice message and switches its parts on and off. The
 * constructor looks up the moving part and the time label once, SetParentFunc then puts the bubble
 * into its row, and the play and stop methods only change what is seen; the sound itself is not
 * handled here.
 */
#include "client/features/chat/text/VoiceSignal.h"

#include "client/features/chat/text/ChatState.h"
#include "client/resources/start/AppLoader.h"
#include "client/ui/Parts.h"
#include "engine/widgets/text/Label.h"

namespace client {

// The bubble must not be null. It starts out at rest and without a time.
VoiceSignal::VoiceSignal(SceneObject* bubble) : m_bubble(bubble) {
    _TweenObj = bubble->Find("Tween");
    SceneObject* time = bubble->Find("TimeLabel");
    _TimeLabel = time ? time->GetComponent<Label>() : nullptr;
    if (_TimeLabel)
        _TimeLabel->SetText("");
    StopRecordFunc();
}

void VoiceSignal::SetParentFunc(SceneObject* parent, SceneObject* redTip, const std::string& timeStr,
                                ChatPanelType type, const std::string& urlPath, bool isOwn) {
    if (_TimeLabel)
        _TimeLabel->SetText(timeStr + "\"");
    _RedTip = redTip;
    _DownloadText = urlPath;
    // Done before the bubble is checked, since the red tip is a separate object. The address has
    // to be set by then, as it is what the tip is looked up by.
    RefreshRedTips();
    if (!m_bubble)
        return;
    m_bubble->SetParentKeepLocal(parent);
    if (type == ChatPanelType::UI) {
        m_bubble->SetLocalPosition({25, 0, 0});
        m_bubble->SetLocalScale(m_bubble->LocalScale() * 0.5f);
    } else {
        // The player's own words stand on the right: their bubble is mirrored, but not its numbers.
        Vector3 turn(0, 0, isOwn ? 180 : 0);
        parent->SetLocalPosition({isOwn ? 2 : 0, 0, 0});
        m_bubble->SetLocalPosition({isOwn ? 155 : 25, 0, 0});
        m_bubble->SetLocalEuler(turn);
        if (_TimeLabel) {
            // Two half turns make a full one, so the numbers stand upright. Inside the turned
            // bubble x runs to the left: at scale 1 the label lies at 155 - 55 = 100 in the row.
            _TimeLabel->Owner().SetLocalEuler(turn);
            _TimeLabel->Owner().SetLocalPosition({isOwn ? 55 : 23, 0, 0});
        }
    }
    m_bubble->SetActive(true);
}

void VoiceSignal::PlayRecordFunc() {
    SetShown(_RedTip, false);
    SetShown(_TweenObj, true);
}

void VoiceSignal::StopRecordFunc() {
    SetShown(_TweenObj, false);
}

void VoiceSignal::RefreshRedTips() {
    // With the status at 0 the tip stays as it is, shown or hidden.
    if (_RedTip && AppLoader::m_nCrashVoiceStatus != 0)
        _RedTip->SetActive(!ask::isVoiceHeard(_DownloadText));
}

DESCRIBE(VoiceSignal) {
    METHOD(Obj);
    METHOD(SetParentFunc);
    METHOD(PlayRecordFunc);
    METHOD(StopRecordFunc);
    METHOD(RefreshRedTips);
}

} // namespace client
