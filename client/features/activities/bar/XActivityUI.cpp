/*
 * Labels the bar's buttons and runs the countdown and the leave button below them. The countdown
 * is stored as an end on the server's clock, and each frame derives the seconds left from it, so
 * slow frames can't make it drift. Pressing the leave button only raises an event; the question
 * and the leaving itself happen in XUTActivity. The effect on that button is listened for from
 * Show to Hide.
 */
#include "client/features/activities/bar/XActivityUI.h"

#include <utility>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Players.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr int leaveText = 11017;

// The text for each button. A tag that isn't listed here keeps the label it has in the panel.
constexpr std::pair<tagActivity, int> titles[] = {
    {tagActivity::TimeLimit, 11681},         {tagActivity::Shop, 11652},
    {tagActivity::Welfare, 11653},           {tagActivity::OpenService, 11654},
    {tagActivity::FindTreature, 11655},      {tagActivity::FuBen, 11440},
    {tagActivity::EveryDayTolvane, 11365},   {tagActivity::ExpRefining, 11548},
    {tagActivity::WeiWang, 10139},           {tagActivity::GuildWar, 11550},
    {tagActivity::JingCaiActivity, 11543},   {tagActivity::LegendEquip, 11556},
    {tagActivity::Combine, 11656},           {tagActivity::SpringActivity, 11682},
    {tagActivity::NewChargeActivity, 12471}, {tagActivity::SplendidnessActivity, 12648},
};

} // namespace

bool XActivityUI::Init() {
    XUIBaseLogic::Init();
    for (auto [tag, text] : titles) {
        // The objects count from 1 and the tags from 0: TimeLimit is 2 and leads to grid3, FuBen
        // is 11 and leads to grid12.
        std::string path = FormatText("activity/arrow/btnlist/detail/grid{0}/Label", static_cast<int>(tag) + 1);
        UITools::SetLabel(&Owner(), path, text);
    }
    leaveTitle->SetText(ask::text(leaveText));
    SetShown(GuideObj, false);
    TouchListener::Of(*LeaveBtn).onPress.Add({this, &XActivityUI::onClickLeaveFuBen});
    return true;
}

void XActivityUI::Show() {
    XUIBaseLogic::Show();
    // Ends the former listening first, so that a second Show without a Hide in between doesn't add
    // the handler twice.
    m_listening.End();
    m_listening.Add({this, &XActivityUI::ShowExitEffect}, {EEvent::Fuben_ShowExitBtn_Effect});
}

void XActivityUI::Hide() {
    XUIBaseLogic::Hide();
    // Show doesn't bring the effect back; that takes a new event.
    LeaveFuBenPromptEffect.reset();
    m_listening.End();
}

void XActivityUI::SetLeaveArrow(bool isShown) {
    SetShown(LeaveArrow, isShown);
}

void XActivityUI::SetCountDown(int64_t end) {
    m_countDownEnd = end;
    // Forgets the second shown last, so that a new end with equally many seconds left is still
    // written at once.
    m_shownSeconds = -1;
    // 0 has to hide it here, because OnFrame returns early when there is no end.
    CountDownGo->SetActive(end != 0);
    if (end != 0)
        OnFrame();
}

void XActivityUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    if (m_countDownEnd == 0)
        return;
    int64_t left = m_countDownEnd - GlobalData::G_ServerTime();
    // Stores the new second and compares it with the old one in a single step. With an end of 1000
    // and a clock at 940, 60 is written once and then left alone until the clock reaches 941.
    if (std::exchange(m_shownSeconds, left) == left)
        return;
    // 0 is still shown. The countdown disappears a second after its end.
    CountDownGo->SetActive(left >= 0);
    CountDown->SetText(XUtil::FormatIntToMinuteStr(static_cast<int>(left)));
}

void XActivityUI::onClickLeaveFuBen(SceneObject*, bool isPressed) {
    // The listener also calls when the button is let go, which must not raise the event again.
    if (!isPressed)
        return;
    SendEvent(EEvent::ActivityFuBenConfirmLeave);
    ask::forgetDungeonOfEmptyTeam();
}

void XActivityUI::ShowExitEffect(int, Arguments args) {
    auto effect = args.empty() ? std::nullopt : engine::ParseNumber<uint32_t>(args[0].ToText());
    // No argument, text that isn't a number and 0 all end here, and an effect already running
    // stays.
    if (effect.value_or(0) == 0)
        return;
    LeaveFuBenPromptEffect.reset();
    LeaveFuBenPromptEffect.emplace(*effect);
    LeaveFuBenPromptEffect->Show(*LeaveBtn);
}

DESCRIBE_ENUM(tagActivity) {
    MEMBER(FirstCharge);
    MEMBER(MonthCard);
    MEMBER(TimeLimit);
    MEMBER(ChallengeBoss);
    MEMBER(Shop);
    MEMBER(Welfare);
    MEMBER(privilege);
    MEMBER(OpenService);
    MEMBER(FindTreature);
    MEMBER(AutoFightFb);
    MEMBER(FuBen);
    MEMBER(EveryDayTolvane);
    MEMBER(Social);
    MEMBER(ExpRefining);
    MEMBER(SevenDay);
    MEMBER(WeiWang);
    MEMBER(GuildWar);
    MEMBER(JingCaiActivity);
    MEMBER(LegendEquip);
    MEMBER(Combine);
    MEMBER(SpringActivity);
    MEMBER(NewChargeActivity);
    MEMBER(SplendidnessActivity);
    MEMBER(Count);
}

DESCRIBE(XActivityUI) {
    // LeaveArrow and GuideObj may be absent from the panel. The others are used without a check
    // and have to be there.
    CHILD(LeaveBtn).At("fuben/Leave");
    CHILD(leaveTitle).At("fuben/Leave/Label");
    CHILD(LeaveArrow).At("fuben/Leave/arrow").Optional();
    CHILD(CountDownGo).At("fuben/countdown");
    CHILD(CountDown).At("fuben/countdown/countdown");
    CHILD(GuideObj).At("guideContentBg").Optional();
}

} // namespace client
