/*
 * Shows a monster's name, life, talk and story lines, and lets numbers fly off it. Init hides the
 * samples, fills their pools and remembers the template's measures, from which later changes are
 * reckoned so that they don't add up. Talk and story speech are separate bubbles, each with a
 * timer that closes it. The end of a story line also sends StorySpeaking_Closed, whether it comes
 * by the timer, by an unknown dialog or because the board is disabled.
 */
#include "client/hud/boards/XMonsterHead.h"

#include <algorithm>
#include <cmath>

#include "client/core/XEventManager.h"
#include "client/hud/boards/FlyingNumber.h"
#include "client/hud/boards/XUTObjectHead.h"
#include "client/tables/XStringManager.h"
#include "tables/XCfgDialog.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUIMonsterHead, XMonsterHead> g_board(EUIPanel::eMonsterHead, EUIAnchor::eUnknow);

constexpr int levelText = 405;
constexpr float talkTime = 3, shortestSpeech = 0.1f; // seconds

// By MonsterFlyStringType.
constexpr const char* samples[] = {"MonsterFlyStringNormal", "MonsterCriticalBit", "MonsterFlyString",
                                   "MonsterFlyPetHurtString"};

} // namespace

bool XMonsterHead::Init() {
    XFightCharHead::Init();
    for (size_t i = 0; i < FlyStringSample.size(); ++i)
        FlyStringSample[i] = Owner().Find(samples[i]);
    for (const Ref<SceneObject>& sample :
         {FlyStringSample[0], FlyStringSample[1], FlyStringSample[2], FlyStringSample[3], NewFlyStringSample, Dodge}) {
        // The samples are hidden as parts of the board before their pools are filled from them.
        ShowPart(sample.Get(), false);
        FlyingNumber::Prepare(sample.Get());
    }
    if (HeadName)
        nameOrigalPos = HeadName->Owner().LocalPosition();
    RaiseParts();
    // A talk of the monster before may still have its timer running, which would close the first
    // words of this one.
    NewCancelInvoke({this, &XMonsterHead::EndTalk});
    ShowTalk(false);
    for (const Ref<SceneObject>& part : {SpeakingMessage, DigState})
        ShowPart(part.Get(), false);
    if (SpeakingMessage)
        speakingStartHeight = SpeakingMessage->LocalPosition().y;
    return true;
}

// It goes with its monster, or nobody is to see it. A story waits for the end of what is said there.
void XMonsterHead::OnDisable() {
    XFightCharHead::OnDisable();
    // Just a board that is in the middle of a line reports its end.
    if (NewIsInvoking({this, &XMonsterHead::EndSpeaking}))
        EndSpeaking();
}

// --- Who it is ---

void XMonsterHead::SetName(const std::string& name, uint64_t handle, int level) {
    XFightCharHead::SetName(name, handle, level);
    if (!NameLevel)
        return;
    std::string_view unit = XStringManager::SP().GetString(levelText);
    // Level 0 means that none is shown: "Wolf" stays "Wolf", while level 12 gives "Wolf[12", the
    // unit and "]".
    NameLevel->SetText(level == 0 ? name : fmt::format("{}[{}{}]", name, level, unit));
    StretchBar();
}

// Under long names.
void XMonsterHead::StretchBar() {
    constexpr int margin = 8;
    if (!m_life || !m_lifeGround)
        return;
    // 0 means not measured yet. This must happen before the first stretch, or a stretched width
    // would pass for the template's.
    if (m_shortestBar == 0)
        m_shortestBar = m_life->Width();
    // With a template of 100, a name 110 wide needs 126, so both parts grow by 26. A following
    // name 50 wide needs 66, less than 100, and both shrink by 26 again. Sharing the difference
    // keeps the ground's margin around the bar.
    int more = std::max(NameLevel->Width() + 2 * margin, m_shortestBar) - m_life->Width();
    for (const Ref<Sprite>& part : {m_life, m_lifeGround})
        part->SetWidth(part->Width() + more);
}

void XMonsterHead::SetNameHeight(float height) {
    // Reckoned from the remembered place, so repeated calls don't pile up.
    if (HeadName)
        HeadName->Owner().SetLocalPosition(nameOrigalPos + Vector3(0, height, 0));
}

void XMonsterHead::SetColor(const Color& color) {
    if (HeadName)
        HeadName->SetColor(color);
}

void XMonsterHead::SetHp(int64_t hp, int64_t maxHp) {
    XFightCharHead::SetHp(hp, maxHp);
    // The dead fall silent at once, without waiting for talkTime.
    if (hp < 1)
        ShowTalk(false);
}

// --- What it says ---

void XMonsterHead::ShowTalk(bool isShown) {
    if (!TalkBG || !TalkMessage)
        return;
    ShowPart(&TalkBG->Owner(), isShown);
    ShowPart(&TalkMessage->Owner(), isShown);
}

void XMonsterHead::SetTalk(const std::string& words) {
    if (TalkMessage) {
        // Kept from the first talk, as the label's width changes with each one.
        if (m_widestTalk == 0)
            m_widestTalk = TalkMessage->Width();
        // A measure of 80.2 gives 82. Longer words stop at the template's width.
        int width = static_cast<int>(std::ceil(TalkMessage->Measure(words).x)) + 1;
        TalkMessage->SetWidth(std::min(width, m_widestTalk));
        TalkMessage->SetText(words);
    }
    ShowTalk(true);
    // Without this the timer of an earlier talk would cut the new one short.
    NewCancelInvoke({this, &XMonsterHead::EndTalk});
    NewInvoke({this, &XMonsterHead::EndTalk}, talkTime);
}

void XMonsterHead::SetSpeaking(int dialog) {
    if (!SpeakingMessage)
        return;
    NewCancelInvoke({this, &XMonsterHead::EndSpeaking});
    const XCfgDialog* line = XCfgDialogMgr::SP().GetConfig(dialog);
    if (m_speech)
        m_speech->SetText(line ? std::string(line->content()) : "");
    // The event still goes out, so that whoever waits for the line isn't left waiting.
    if (!line)
        return EndSpeaking();
    AdaptiveSpeaking();
    ShowPart(SpeakingMessage.Get(), true);
    NewInvoke({this, &XMonsterHead::EndSpeaking}, line->keep() > 0 ? line->keep() : shortestSpeech);
}

// The ground grows with the lines, which are 15 high, and the bubble rises with them.
void XMonsterHead::AdaptiveSpeaking() {
    constexpr int line = 15, step = 16, edges = 45;
    int height = m_speech ? m_speech->Height() : 0;
    // Rounded up to whole lines, with 16 for each: a text 15 high rises by 16, one of 30 by 32,
    // one of 45 by 48. An empty one counts as a single line.
    int rise = height < 1 ? step : (height - step + line - 1) / line * step + step;
    if (m_speechGround)
        m_speechGround->SetHeight(rise + edges);
    Vector3 place = SpeakingMessage->LocalPosition();
    place.y = static_cast<float>(rise) + speakingStartHeight;
    SpeakingMessage->SetLocalPosition(place);
}

void XMonsterHead::EndSpeaking() {
    // It is also called directly, and a timer left running would send the event a second time.
    NewCancelInvoke({this, &XMonsterHead::EndSpeaking});
    ShowPart(SpeakingMessage.Get(), false);
    SendEvent(EEvent::StorySpeaking_Closed);
}

// --- What it suffers ---

void XMonsterHead::MonsterFlyString(MonsterFlyStringType kind, const std::string& text, const Vector3& position) {
    if (static_cast<size_t>(kind) < FlyStringSample.size())
        FlyOff(FlyStringSample[static_cast<size_t>(kind)].Get(), text, position);
}

// FlyStringSample isn't bound here, because Init finds its parts by the names in samples.
DESCRIBE(XMonsterHead) {
    CHILD(HeadName).At("MonsterName").FirstBelow();
    CHILD(BloodSlider).At("xietiaotexiao1").FirstBelow();
    CHILD(m_lifeGround).At("xietiaotexiao1");
    CHILD(m_life).At("xietiaotexiao1/Foreground");
    CHILD(NameLevel).At("xietiaotexiao1/Foreground/monsterInfo").FirstBelow();
    CHILD(TalkMessage).FirstBelow();
    CHILD(TalkBG).At("Talk").FirstBelow();
    CHILD(SpeakingMessage);
    CHILD(m_speech).At("SpeakingMessage/Text").FirstBelow();
    CHILD(m_speechGround).At("SpeakingMessage/bg").FirstBelow();
    CHILD(NewFlyStringSample).At("MonsterSoulEquipBit");
    CHILD(Dodge);
    CHILD(SelectGrid).At("grid");
    CHILD(DigState).At("MiningState");
    METHOD(SetDigStateEffect);
}

} // namespace client
