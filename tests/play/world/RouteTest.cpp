// Ways through several places.
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "client/world/scene/XSceneManager.h"
#include "tests/play/Play.h"

namespace client {

namespace {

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
    Run("level 40"); // or archers and wolves on his way might end it
    Go("1002 64 10");
    XMainPlayer* player = XMainPlayer::Get();
    Ref<XNpc> met;
    float distance = 0;
    XEventManager::SP().AddHandler(
        [&](int, Arguments args) {
            met = dynamic_cast<XNpc*>(args[0].As<Object*>());
            distance = XUtil::CalcDistanceXZ(player->Position(), met->Position());
        },
        {EEvent::Quest_SetNpc});
    ASSERT_TRUE(player->LeaveFor({60.5f, 0, 64.5f}, willowford, {0, ilse, PathEndActionType::PE_ACT_TALKNPC}));
    AwaitPlace(fields);
    EXPECT_FALSE(met);
    AwaitPlace(willowford);
    WayIn::Await("a talk", [&] { return met.Get() != nullptr; });
    EXPECT_EQ(met->KindIndex(), ilse);
    EXPECT_LT(distance, 3);
}

TEST_F(RoutePlay, AFlySheetTakesHimToTheGoalOfHisWay) {
    constexpr int flySheet = 5454;
    const Vector3 goal(64.5f, 0, 80.5f);
    XMainPlayer* player = XMainPlayer::Get();
    Run("level 20");
    ASSERT_TRUE(player->LeaveFor(goal, stonehaven));
    player->TelePort();
    StepFor(0.5);
    EXPECT_EQ(XLogicWorld::SP().LastSceneID, willowford) << "he has none";
    Give(flySheet);
    player->TelePort();
    AwaitPlace(stonehaven);
    EXPECT_TRUE(XUtil::IsTheSameCell(player->Position(), goal));
    EXPECT_EQ(CountOf(flySheet), 0);
}

} // namespace

} // namespace client
