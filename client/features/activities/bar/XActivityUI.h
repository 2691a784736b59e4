// The buttons in the upper right corner, which lead to activities and offers, and the way out of dungeons below them.
// A script opens what a button stands for (ActivityUI.script.lua).
#pragma once

#include <optional>

#include "client/core/Listening.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/text/Label.h"

namespace client {

// What the buttons are for. The object of each is called "grid" and one more than its number.
enum class tagActivity {
    FirstCharge = 0,
    MonthCard = 1,
    TimeLimit = 2,
    ChallengeBoss = 3,
    Shop = 4,
    Welfare = 5,
    privilege = 6,
    OpenService = 7,
    FindTreature = 8,
    AutoFightFb = 9,
    FuBen = 11,
    EveryDayTolvane = 12,
    Social = 13,
    ExpRefining = 14,
    SevenDay = 15,
    WeiWang = 16,
    GuildWar = 17,
    JingCaiActivity = 18,
    LegendEquip = 19,
    Combine = 20,
    SpringActivity = 21,
    NewChargeActivity = 22,
    SplendidnessActivity = 23,
    Count = 24
};

class XActivityUI : public XUIBaseLogic {
    DESCRIBED(XActivityUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnFrame() override;

    void SetLeaveBtnEnable(bool isShown) { LeaveBtn->SetActive(isShown); }
    void SetLeaveArrow(bool isShown);
    // Until that second of the server's clock; 0 is none.
    void SetCountDown(int64_t end);

private:
    void onClickLeaveFuBen(SceneObject*, bool isPressed);
    void ShowExitEffect(int, Arguments args);

    Ref<SceneObject> LeaveBtn, LeaveArrow, CountDownGo, GuideObj;
    Ref<Label> leaveTitle, CountDown;
    std::optional<WidgetEffect> LeaveFuBenPromptEffect;
    Listening m_listening;
    int64_t m_countDownEnd = 0;
    int64_t m_shownSeconds = -1;
};

} // namespace client
