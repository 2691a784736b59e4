// What the client knows of an escort: its time, and whether the player follows by himself.
#include "client/features/activities/escort/XDartTaskManager.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgRefreshNpc.h"
#include "tests/client/features/activities/NoWays.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;

// Notes where he is sent.
class Ways : public NoWays {
public:
    bool LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action) override {
        // The height is left out, as the tests compare places on the ground.
        told.push_back(fmt::format("{} {} in {}, {}", target.x, target.z, sceneId, static_cast<int>(action.m_nAction)));
        return true;
    }

    // Shared by all Ways, since the player owns his and the tests hold no pointer to it. It
    // outlives a test, so the fixture has to clear it.
    static inline std::vector<std::string> told;
};

class EscortTest : public testing::Test {
protected:
    EscortTest() {
        test::FillTexts("3119\tEscort\n11108\tLeft\n12763\t{0}:{1}\n");
        XEventManager::SP().AddHandler([this](int, Arguments args) { shown.push_back(args[2].ToText()); },
                                       {EEvent::Activity_InfoChange});
        XEventManager::SP().AddHandler([this](int, Arguments args) { states.push_back(args[0].To<int>().value_or(0)); },
                                       {EEvent::ChangeDartState});
        // The clock stands still until a test moves it, so the time left can be foretold to the
        // second.
        GlobalData::SetG_ServerTime(1'000'000);
    }

    CleanWorld world;
    XDartTaskManager& escort = XDartTaskManager::SP();
    std::vector<std::string> shown;
    std::vector<int> states;
};

TEST_F(EscortTest, TheTimeFollowsTheServersClockAndEndsIt) {
    escort.isMeDarting = true;
    // The end is fixed at 1'000'100 by the server's clock. Breathe shows something when the second
    // has changed: nothing at once, 1:0 at 40 seconds, and nothing when called again at the same
    // time. At 101 the time left is held at 0:0 and the escort ends, so the breath at 102 stays
    // silent.
    escort.SetDartCountDownTick(100);
    escort.Breathe();
    GlobalData::SetG_ServerTime(1'000'000 + 40); // the phone has slept
    escort.Breathe();
    escort.Breathe();
    GlobalData::SetG_ServerTime(1'000'000 + 101);
    escort.Breathe();
    EXPECT_FALSE(escort.isMeDarting);
    GlobalData::SetG_ServerTime(1'000'000 + 102);
    escort.Breathe();
    EXPECT_THAT(shown, ElementsAre("|2_label_[ffffff]Left :  [ff0000]1:0", "|2_label_[ffffff]Left :  [ff0000]0:0"));

    escort.isMeDarting = true;
    // A negative time ends the escort right away, without waiting for Breathe.
    escort.SetDartCountDownTick(-1);
    EXPECT_FALSE(escort.isMeDarting);
}

TEST_F(EscortTest, OnlyAChangeOnTheWayIsTold) {
    // Without an escort, switching back and forth raises no event. During one, state 4 stands for
    // following by himself and 1 for having stopped, and setting the same value twice tells it
    // once.
    escort.SetAutoDarting(true);
    escort.SetAutoDarting(false);
    escort.isMeDarting = true;
    escort.SetAutoDarting(true);
    escort.SetAutoDarting(true);
    escort.SetAutoDarting(false);
    EXPECT_THAT(states, ElementsAre(4, 1));
}

class EscortWaysTest : public EscortTest {
protected:
    EscortWaysTest() {
        Ways::told.clear();
        // Set before the player is built, so that he can't get other ways than these.
        ask::newWays.AnswerWith(
            [](XMainPlayer&) -> std::unique_ptr<IMainPlayerWays> { return std::make_unique<Ways>(); });
        test::FillTable<XCfgRefreshNpc>("Id int\tSceneId int\tPosx float\tPosy float\n3\t1003\t80\t71\n");
        player = std::make_unique<XMainPlayer>();
        XObjectManager::SP().SetMainPlayer(player.get());
    }

    std::unique_ptr<XMainPlayer> player;
};

TEST_F(EscortWaysTest, HeLeadsWaitsOrGoesBackAllTheWay) {
    escort.DesNpcId = 3;
    // The handle needs more than 32 bits. Cut down to 32 it would be 7, and the cart would not be
    // found.
    escort.dartHandle = uint64_t{1} << 32 | 7;
    XObjectManager::SP().EntityAppear({.entityHandle = escort.dartHandle, .entityName = "Cart"});
    XGameObject& cart = *XObjectManager::SP().GetObject(escort.dartHandle);
    const std::string leads = "80 71 in 1003, 0", nowhere;
    // The order of the cases matters, as StartAutoDart remembers that he is going back. Up to
    // about 2.8 he leads on to the merchant, and beyond that he waits. Past 7 he returns to the
    // cart and keeps doing so at 6.9 and 3, where he would otherwise wait. Once he is close again,
    // at 2, a distance of 3 makes him wait as before.
    const std::pair<float, std::string> cases[] = {
        {2.79f, leads},          {2.81f, nowhere},   {6.51f, nowhere}, {7, nowhere}, {7.01f, "7.01 0 in 0, 0"},
        {6.9f, "6.9 0 in 0, 0"}, {3, "3 0 in 0, 0"}, {2, leads},       {3, nowhere}};
    for (const auto& [distance, way] : cases) {
        Frame::Step(1);
        Ways::told.clear();
        // He stands at the origin, so the x of the cart is the distance between them.
        player->SetPosition({0, 0, 0});
        cart.SetPosition({distance, 0, 0});
        escort.StartAutoDart();
        EXPECT_EQ(fmt::format("{}", fmt::join(Ways::told, ", ")), way) << distance;
    }
}

TEST_F(EscortWaysTest, OnlyTheTeleportThatWasAskedForLeadsToTheMerchant) {
    escort.SrcNpcId = 3;
    escort.OnTeleported(true);
    escort.isDartTransmit = true;
    // A failed teleport uses up the request, so the successful one after it leads nowhere.
    escort.OnTeleported(false);
    escort.OnTeleported(true);
    EXPECT_TRUE(Ways::told.empty());
    escort.isDartTransmit = true;
    escort.OnTeleported(true);
    // The merchant stands at 71, and the goal lies 1.5 further along z.
    EXPECT_THAT(Ways::told, ElementsAre("80 72.5 in 1003, 2")) << "in front of him";
}

} // namespace

} // namespace client
