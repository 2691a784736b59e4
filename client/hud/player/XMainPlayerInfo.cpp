/*
 * Shows the main player's values in a panel and runs two lines of notices. While visible, the
 * controller listens for changes and copies all values anew from XMainPlayer, whichever of them
 * changed. The running line makes a copy of its label for each notice, while the fading line
 * reuses a single label. Both report by event when the next notice may come, so whoever sends them
 * can keep a queue.
 */
#include "client/hud/player/XMainPlayerInfo.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Vip.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/widgets/TweenColorEx.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/ScreenAnchor.h"
#include "engine/widgets/TouchListener.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTMainPlayerInfo, XMainPlayerInfo> g_window(EUIPanel::eMainPlayerInfo, EUIAnchor::eTop_Left);

constexpr float maxPower = 200; // fills its bar

// What the panel follows while it is seen.
const std::vector<int> changes{
    EEvent::Attr_Name,       EEvent::Attr_GameMoney,    EEvent::Attr_RealMoney,          EEvent::Main_PropLevel,
    EEvent::Attr_Power,      EEvent::UI_UpdateVIP,      EEvent::UI_UpdateBuyHealthCount, EEvent::UI_UpdateBattleValue,
    EEvent::UI_EatFoodCount, EEvent::UpdateBattlePower,
};

// Notices stand in the middle of the screen. When the panel was shown, its corner may still have been sliding in.
void PutInPlace(const SceneObject* line) {
    if (auto* anchor = line->GetComponent<ScreenAnchor>())
        anchor->Apply();
}

} // namespace

// --- The panel ---

bool XMainPlayerInfo::Init() {
    XUIBaseLogic::Init();
    if (BtnAddHealth) {
        TouchListener::Of(*BtnAddHealth).onHover.AddOnce({this, &XMainPlayerInfo::HoverAddHealth});
        TouchListener::Of(*BtnAddHealth).onTip.AddOnce({this, &XMainPlayerInfo::HoverAddHealth});
    }
    return true;
}

void XMainPlayerInfo::OnFrame() {
    XUIBaseLogic::OnFrame();
    if (mTimeCalc.CountTime(static_cast<float>(Frame::Delta())))
        MidNoticeFinish();
}

// The first amount appears without a flash, since shown is still empty. After that each change
// flashes, even from 0 to 10, because the test asks whether there was an amount, not whether it
// was above zero.
void XMainPlayerInfo::ShowMoney(Label* label, std::optional<int64_t>& shown, int64_t amount) {
    if (!label || shown == amount)
        return;
    label->SetText(UITools::Sum(static_cast<uint64_t>(amount)));
    auto* flash = label->GetComponent<TweenColorEx>();
    // The exchange must stay left of the &&, so that the amount is remembered even for a label
    // without a flash.
    if (std::exchange(shown, amount) && flash)
        flash->Restart();
}

// Level 0 hides the badge, level 1 shows picture 11000190 and level 6 shows 11000195. A higher
// level leaves the badge as it was.
void XMainPlayerInfo::SetVIPLevel(uint32_t level) {
    constexpr uint32_t firstBadge = 11000190, badges = 6;
    if (!SpriteVIP || level > badges)
        return;
    SpriteVIP->Owner().SetActive(level > 0);
    if (level > 0)
        SpriteVIP->SetPictureName(std::to_string(firstBadge + level - 1));
}

void XMainPlayerInfo::SetEatFoodCount(uint32_t count) {
    constexpr uint32_t full = 3;
    SetShown(SpriteFood, count >= full);
}

void XMainPlayerInfo::HoverAddHealth(SceneObject*, bool isOver) {
    constexpr int refills = 730, refillsLater = 731;
    const XMainPlayer& player = *XMainPlayer::Get();
    if (!CommonTips)
        return;
    // When the refills of this level are used up, the text names the next level and how many
    // refills that one gives.
    uint32_t next = player.VIPLevel + 1;
    bool hasLeft = player.HealthBuyCount < ask::healthRefills(player.VIPLevel);
    CommonTips->SetText(hasLeft ? ask::text(refills)
                                : FormatText(ask::text(refillsLater), next, ask::healthRefills(next)));
    CommonTips->Owner().SetActive(isOver);
}

// --- Notices ---

void XMainPlayerInfo::NoticeAnim(const std::string& content) {
    constexpr float roomForNext = 5; // seconds before its end
    if (!LabelNotice)
        return;
    PutInPlace(LabelNotice->Owner().Parent());
    Label* notice = XUtil::Instantiate(LabelNotice.Get());
    notice->SetText(content);
    notice->Owner().SetActive(true);
    auto* run = notice->GetComponent<PositionTween>();
    if (!run)
        return;
    // The width is scaled to the units of the line. A text 200 wide at scale 1 has 600 to go,
    // which takes 12 seconds at 50 a second.
    float way = CLIP_DIST + notice->PrintedSize().x * notice->Owner().LocalScale().x;
    // The label itself stays put as the starting point; only its copies move.
    run->from = LabelNotice->Owner().LocalPosition();
    run->to = run->from - Vector3(way, 0, 0);
    run->duration = way / NOTICE_MOVE_SPEED;
    // Each copy removes itself at the end of its way, or they would pile up under the panel.
    run->onFinished.Set([](Tween* ended) { ended->Owner().Destroy(); });
    run->Restart();
    // In the example above this comes after 7 seconds, so the next notice can set out while the
    // old one still runs. The shortest way, 400, takes 8 seconds, so the delay never falls below
    // 3.
    NewInvoke({this, &XMainPlayerInfo::NoticeFinish}, run->duration - roomForNext);
}

void XMainPlayerInfo::NoticeFinish() {
    SendEvent(EEvent::Notice_SystemTopFinish);
}

void XMainPlayerInfo::MidNoticeAnim(const std::string& content) {
    if (!LabelSystemMidNotice)
        return;
    PutInPlace(&LabelSystemMidNotice->Owner());
    // A fade still under way from the previous notice would go on dimming the new text.
    if (auto* fade = LabelSystemMidNotice->GetComponent<AlphaTween>())
        fade->SetEnabled(false);
    // Left pending, it would report the new notice as finished too early.
    NewCancelInvoke({this, &XMainPlayerInfo::MidNoticeAlphaFinish}); // of the one before
    LabelSystemMidNotice->SetText(content);
    LabelSystemMidNotice->SetAlpha(1);
    mTimeCalc.BeginTimeCalc(MID_NOTICE_TIME, true);
}

void XMainPlayerInfo::MidNoticeFinish() {
    constexpr float fades = 1.8f; // seconds
    if (auto* fade = LabelSystemMidNotice->GetComponent<AlphaTween>())
        fade->Restart();
    // The end is timed separately from the tween, so it is reported even if the label has none.
    // From the first showing it takes 4 + 1.8 = 5.8 seconds. If the length of the fade changes,
    // this number must follow.
    NewInvoke({this, &XMainPlayerInfo::MidNoticeAlphaFinish}, fades);
}

void XMainPlayerInfo::MidNoticeAlphaFinish() {
    SendEvent(EEvent::Notice_SystemMidFinish);
}

// --- The player ---

void XUTMainPlayerInfo::OnShow() {
    XUICtrlTemplate::OnShow();
    XEventManager::SP().AddHandler({this, &XUTMainPlayerInfo::OnChanged}, changes);
    // Changes that came while the panel was hidden were not heard, so everything is read once on
    // showing.
    Refresh();
}

void XUTMainPlayerInfo::OnHide() {
    XUICtrlTemplate::OnHide();
    for (int event : changes)
        XEventManager::SP().DelHandler({this, &XUTMainPlayerInfo::OnChanged}, event);
}

// Some of these also come for others.
void XUTMainPlayerInfo::OnChanged(int, Arguments args) {
    // An event without arguments, or whose first one is no game object, counts as the player's
    // own. Only one that names another object is passed over.
    if (args.empty() || !args[0].Is<XGameObject*>() || args[0].Is<XMainPlayer*>())
        Refresh();
}

void XUTMainPlayerInfo::Refresh() {
    XMainPlayerInfo* panel = LogicUI();
    const XMainPlayer* player = XMainPlayer::Get();
    if (!panel || !player)
        return;
    panel->SetName(player->Name());
    panel->SetLevel(player->Level());
    panel->SetGold(player->RealMoney);
    panel->SetSilver(player->GameMoney);
    // A power of 50 fills a quarter of the bar.
    panel->SetHealth(static_cast<float>(player->Power) / maxPower);
    panel->SetVIPLevel(player->VIPLevel);
    panel->SetBattleValue(player->BattlePower());
    panel->SetEatFoodCount(player->EatFoodCount);
}

void XUTMainPlayerInfo::SendSystemTopNotice(const std::string& content) {
    if (XMainPlayerInfo* panel = LogicUI())
        panel->NoticeAnim(content);
}

void XUTMainPlayerInfo::SendSystemMidNotice(const std::string& content, bool) {
    if (XMainPlayerInfo* panel = LogicUI())
        panel->MidNoticeAnim(content);
}

// Name, Level, BattleValue and Health are used without a test, so the layout must have them.
DESCRIBE(XMainPlayerInfo) {
    CHILD(Name);
    CHILD(Level);
    CHILD(Gold);
    CHILD(Silver);
    CHILD(BattleValue);
    CHILD(Health);
    CHILD(SpriteFood).Optional();
    CHILD(BtnAddHealth).Optional();
    CHILD(CommonTips).Optional();
    CHILD(SpriteVIP).Optional();
    CHILD(LabelNotice).Optional();
    CHILD(LabelSystemMidNotice).Optional();
}

DESCRIBE(XUTMainPlayerInfo) {
    METHOD(SendSystemTopNotice);
    METHOD(SendSystemMidNotice);
}

} // namespace client
