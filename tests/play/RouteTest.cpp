// Ways through several places.
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/widgets/SliderInfoUI.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/ScriptMiscSystem.h"
#include "tests/play/Heard.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Sends the player on ways whose goal lies further off and checks that he keeps to them. One way
// crosses two gates and ends in a talk, the other is shortened by a fly sheet and then walked to
// its end. LeaveFor sets the goal, and later steps only wait for what follows from it.
constexpr int willowford = 1003, fields = 2001, stonehaven = 1002;
constexpr int ilse = 1; // in the table of people and where they stand

class RoutePlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
};

TEST_F(RoutePlay, TwoGatesThenIlse) {
    Go("1002 64 10");
    XMainPlayer* player = XMainPlayer::Get();
    Ref<XNpc> met;
    float distance = 0;
    XEventManager::SP().AddHandler(
        [&](int, Arguments args) {
            met = dynamic_cast<XNpc*>(args[0].As<Object*>());
            // Measured when the event comes, as he may stand elsewhere by the time the test looks.
            distance = XUtil::CalcDistanceXZ(player->Position(), met->Position());
        },
        {EEvent::Quest_SetNpc});
    ASSERT_TRUE(player->LeaveFor({60.5f, 0, 64.5f}, willowford, {0, ilse, PathEndActionType::PE_ACT_TALKNPC}));
    AwaitPlace(fields);
    // Halfway no talk may have begun.
    EXPECT_FALSE(met);
    AwaitPlace(willowford);
    WayIn::Await("a talk", [&] { return met.Get() != nullptr; });
    EXPECT_EQ(met->KindIndex(), ilse);
    EXPECT_LT(distance, 3);
}

TEST_F(RoutePlay, AFlySheetAsksForTheGoalOfTheWay) {
    // Static, so that the lambda below can read it without a capture. It outlives the test and is
    // therefore set to 0 anew.
    static int s_sheets;
    s_sheets = 0;
    ask::itemCountInBag.AnswerWith([](uint32_t) { return s_sheets; });
    Heard heard(sandbox.game);
    XMainPlayer* player = XMainPlayer::Get();
    ASSERT_TRUE(player->LeaveFor({64.5f, 0, 80.5f}, stonehaven));
    player->TelePort();
    StepFor(0.5);
    EXPECT_TRUE(heard.All<CScriptMiscSystemFlySheet>().empty()) << "he has none";
    s_sheets = 1;
    player->TelePort();
    WayIn::Await("his wish", [&] { return !heard.All<CScriptMiscSystemFlySheet>().empty(); });
    CScriptMiscSystemFlySheet wish = heard.All<CScriptMiscSystemFlySheet>()[0];
    EXPECT_EQ(wish.SceneId, stonehaven);
    // The wish holds whole numbers, so 64.5 and 80.5 arrive as 64 and 80, and PosY carries z.
    EXPECT_EQ(wish.PosX, 64);
    EXPECT_EQ(wish.PosY, 80);
    // This puts him about 10 short of the goal, and he has to walk the rest without a new order.
    Go("1002 64 70");
    WayIn::Await("the rest of the way", [&] {
        return XUtil::CalcDistanceXZ(player->Position(), {64.5f, 0, 80.5f}) < 0.5f;
    });
}

} // namespace

} // namespace client
