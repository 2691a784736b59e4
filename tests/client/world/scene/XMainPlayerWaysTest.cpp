
#include <gtest/gtest.h>

#include "client/app/Turns.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/XCfgGameParam.h"
#include "tests/client/world/scene/Gates.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// The gates on the way from one to the next are at x = 50 and 30.
constexpr int garden = test::garden, quay = test::quay, town = test::town;

// Walks as soon as the test says so.
class FakeOperations : public IMainPlayerOperations {
public:
    bool OnEvent(EStateEvent evt, Arguments args) override {
        if (evt != EStateEvent::evAutoMoveToPos || s_isStunned)
            return false;
        s_target = args[0].As<Vector3>();
        s_arrived = args[1].As<Callback<void()>>();
        s_brokenOff = args[2].As<Callback<void()>>();
        return true;
    }
    bool ChangeState(EStateId, Arguments) override { return false; }
    EStateId CurrentState() const override { return EStateId::esMainPlayerNone; }
    void Breathe() override {}
    void StopWalk(bool) override {}

    static inline bool s_isStunned = false;
    static inline Vector3 s_target{0};
    static inline Callback<void()> s_arrived, s_brokenOff;
};

class WaysTest : public testing::Test {
protected:
    WaysTest() {
        FakeOperations::s_isStunned = false;
        FakeOperations::s_target = Vector3(0);
        test::FillSampleGates();
        test::FillTable(XCfgGameParam::schema, {{{"ID", 37.0f}, {"Value", 2.0f}}});
        ask::newOperations.AnswerWith(
            [](XMainPlayer&) -> std::unique_ptr<IMainPlayerOperations> { return std::make_unique<FakeOperations>(); });
        Turn<WorldMade>::Only(WorldMade::XMainPlayer);
        player = XMainPlayer::Get();
        player->SetPosition({10.5f, 0, 0.5f});
        XSceneManager::SP().LoadedSceneId = garden;
        XEventManager::SP().AddHandler([this](int, Arguments args) { isShown = args[0].As<bool>(); },
                                       {EEvent::Show_AutoPath});
        XEventManager::SP().AddHandler([this](int, Arguments args) { done.push_back(args[0].As<int>()); },
                                       {EEvent::AutoPath_SendEvent});
    }

    static PathEndAction Sends(int number) { return {0, number, PathEndActionType::PE_ACT_SEND_EVENT}; }
    void Arrive() {
        player->SetPosition(FakeOperations::s_target);
        std::exchange(FakeOperations::s_arrived, nullptr)();
    }
    void EnterPlace(int place) {
        player->SuspendFindPath();
        XSceneManager::SP().LoadedSceneId = place;
        player->SetPosition({10.5f, 0, 0.5f});
        player->ResumeFindPath();
    }

    CleanWorld world;
    XMainPlayer* player = nullptr;
    bool isShown = false;
    std::vector<int> done; // at the ends of ways
};

} // namespace

TEST_F(WaysTest, LeadThroughGatesAndOnlyThenToWhatHeCameFor) {
    ASSERT_TRUE(player->LeaveFor({40.5f, 0, 0.5f}, town, Sends(7)));
    EXPECT_EQ(FakeOperations::s_target.x, 50);
    EXPECT_TRUE(isShown);
    PathLocation way = player->Location();
    EXPECT_EQ(std::tuple(way.nAcrossLocationMapID, way.LocationPos.x, way.AcrossLocationPos.x),
              std::tuple(town, 50.0f, 40.5f));
    Arrive();
    EXPECT_FALSE(isShown) << "the gate will take him on";
    EnterPlace(quay);
    EXPECT_EQ(FakeOperations::s_target.x, 30);
    Arrive();
    EXPECT_TRUE(done.empty());
    EnterPlace(town);
    EXPECT_EQ(FakeOperations::s_target.x, 40.5f);
    Arrive();
    EXPECT_EQ(done, std::vector{7});
    EXPECT_FALSE(isShown);
    EnterPlace(quay);
    EXPECT_FALSE(isShown) << "that way is at its end";
}

TEST_F(WaysTest, WhoBeginsAtTheGateStillGoesToTheGoal) {
    player->SetPosition({50.2f, 0, 0.2f});
    ASSERT_TRUE(player->LeaveFor({40.5f, 0, 0.5f}, quay, Sends(7)));
    EXPECT_TRUE(done.empty());
    EnterPlace(quay);
    Arrive();
    EXPECT_EQ(done, std::vector{7});
}

TEST_F(WaysTest, GoOnInAnotherSceneOfTheSamePlace) {
    ASSERT_TRUE(player->LeaveFor({40.5f, 0, 0.5f}, quay, Sends(7)));
    Arrive();
    XSceneManager::SP().Reenter(quay, ESceneType::NormalScene);
    EXPECT_EQ(FakeOperations::s_target.x, 40.5f) << "and not to the gate again";
    Arrive();
    EXPECT_EQ(done, std::vector{7});
}

TEST_F(WaysTest, WhoStandsThereIsAtItsEnd) {
    EXPECT_TRUE(player->LeaveFor({10.9f, 0, 0.9f}, -1, Sends(7)));
    EXPECT_EQ(done, std::vector{7});
    EXPECT_FALSE(isShown);
}

TEST_F(WaysTest, WhatCantBeginShowsNothingAndIsForgotten) {
    int arrivals = 0;
    auto arrived = [&] { ++arrivals; };
    EXPECT_FALSE(player->LeaveFor({1, 0, 1}, 99, Sends(7))) << "there is no such place";
    FakeOperations::s_isStunned = true;
    EXPECT_FALSE(player->FindPathTo({40, 0, 0}, arrived));
    EXPECT_FALSE(isShown);
    FakeOperations::s_isStunned = false;
    ASSERT_TRUE(player->FindPathTo({30, 0, 0}, arrived));
    player->StopFindPath();
    ASSERT_TRUE(player->LeaveFor({40, 0, 0}, -1, Sends(7)));
    Arrive();
    EXPECT_EQ(arrivals, 0);
    ASSERT_TRUE(player->FindPathTo({30, 0, 0}, arrived));
    Arrive();
    EXPECT_EQ(arrivals, 1);
}

TEST_F(WaysTest, ABrokenWalkEndsTheWay) {
    ASSERT_TRUE(player->LeaveFor({40, 0, 0}, quay, Sends(7)));
    FakeOperations::s_brokenOff();
    EXPECT_FALSE(isShown);
    FakeOperations::s_target = Vector3(0);
    EnterPlace(quay);
    EXPECT_EQ(FakeOperations::s_target, Vector3(0));
}

TEST_F(WaysTest, AnArrivalMaySendHimOn) {
    ASSERT_TRUE(player->FindPathTo({30.5f, 0, 0}, [&] { player->LeaveFor({50.5f, 0, 0}, -1, Sends(8)); }));
    Arrive();
    EXPECT_TRUE(isShown);
    EXPECT_TRUE(done.empty());
    Arrive();
    EXPECT_EQ(done, std::vector{8});
}

TEST_F(WaysTest, WhoWillFightKeepsHisDistance) {
    static std::vector<int> s_fights;
    s_fights.clear();
    ask::startAutoFight.AnswerWith([](int monster) { s_fights.push_back(monster); });
    PathEndAction attack{0, 103, PathEndActionType::PE_ACT_ATTACKMON};
    ASSERT_TRUE(player->LeaveFor({20.5f, 0, 0.5f}, -1, attack));
    EXPECT_FLOAT_EQ(FakeOperations::s_target.x, 18.5f);
    player->SuspendFindPath();
    player->ResumeFindPath();
    EXPECT_FLOAT_EQ(FakeOperations::s_target.x, 18.5f) << "only once";
    Arrive();
    ASSERT_TRUE(player->LeaveFor({19.9f, 0, 0.5f}, -1, attack)) << "who is nearer doesn't step back";
    EXPECT_EQ(s_fights, (std::vector{103, 103}));
}

} // namespace client
