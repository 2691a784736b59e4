// The bubble of a voice message: its length, whether it was heard, and whether it plays. It belongs to the row that
// shows it; whoever plays a message holds it as a Ref.
#pragma once

#include <string>

#include "client/features/chat/text/ChatTypes.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
}

namespace client {

class VoiceSignal : public Object {
    DESCRIBED(VoiceSignal, Object)

public:
    // With the children "Tween", which moves while it plays, and "TimeLabel".
    explicit VoiceSignal(SceneObject* bubble);

    SceneObject* Obj() const { return m_bubble.Get(); }
    void SetParentFunc(SceneObject* parent, SceneObject* redTip, const std::string& timeStr, ChatPanelType type,
                       const std::string& urlPath, bool isOwn);
    void PlayRecordFunc();
    void StopRecordFunc();
    void RefreshRedTips();

private:
    Ref<SceneObject> m_bubble;
    Ref<SceneObject> _TweenObj;
    Ref<SceneObject> _RedTip;
    Ref<Label> _TimeLabel;
    std::string _DownloadText;
};

} // namespace client
