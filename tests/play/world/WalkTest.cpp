// The player on his way: where he gets to, who hears of it, and what the server is told.
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/Move.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

class WalkPlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        player = XMainPlayer::Get();
        StepFor(1); // what he had to say when he came
        heard.Forget();
        s_sounds.clear();
    }

    static float DistanceTo(const Vector3& point) {
        return XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), point);
    }
    static size_t Steps() { return static_cast<size_t>(Count(XMainPlayerLineMove::footsteps)); }
    size_t Told() const {
        return heard.All<CMoveMoveTo>().size() + heard.All<CMoveSetPos>().size() + heard.All<CMoveStop>().size();
    }
    // Where so many straight lines lead.
    Vector3 Goal(size_t lines) const {
        for (float z = 64; z < 100; ++z) {
            Vector3 goal{66.5f, 0, z + 0.5f};
            if (XSceneManager::SP().IsCellWalkable(goal.x, goal.z) &&
                XSceneManager::SP().FindPath(player->Position(), goal).size() == lines)
                return goal;
        }
        throw std::runtime_error("no such place");
    }
    static XGameObject& Person(int number) {
        XGameObject* person = nullptr;
        WayIn::Await("somebody", [&] {
            return person = XObjectManager::SP().GetNearestEntity(
                       tagEntityType::enNpc, 50, [&](XGameObject& entity) { return entity.ObjectId == number; });
        });
        return *person;
    }

    // The arguments of each such event, as text.
    static void Note(int event) {
        s_noted.clear();
        XEventManager::SP().AddHandler(
            [](int, Arguments args) {
                std::string& text = s_noted.emplace_back();
                for (const Value& arg : args)
                    text += (text.empty() ? "" : " ") + arg.ToText();
            },
            {event});
    }
    static inline std::vector<std::string> s_noted;

    XMainPlayer* player = nullptr;
    Heard heard{sandbox.game};
};

TEST_F(WalkPlay, TheServerHearsOfEachCornerOfHisWay) {
    Vector3 goal = Goal(3);
    ASSERT_TRUE(player->AutoMoveTo(goal));
    std::vector<Vector3> corners = XMainPlayerAutoMove::SP().PosList;
    WayIn::Await("the end of his way", [&] { return DistanceTo(goal) < 0.1f; });
    StepFor(0.5);

    std::vector<CMoveMoveTo> ways = heard.All<CMoveMoveTo>();
    ASSERT_EQ(ways.size(), 3u);
    for (size_t i = 0; i < ways.size(); ++i) {
        EXPECT_EQ(ways[i].tarX, corners[i].x);
        EXPECT_EQ(ways[i].tarZ, corners[i].z);
        EXPECT_EQ(ways[i].sceneId, XSceneManager::SP().LoadedSceneId);
    }
    std::vector<CMoveSetPos> places = heard.All<CMoveSetPos>();
    ASSERT_GT(places.size(), 2u);
    for (size_t i = 1; i < places.size(); ++i) {
        float way = glm::distance(Vector2(places[i].posx, places[i].posz), {places[i - 1].posx, places[i - 1].posz});
        EXPECT_GE(way, 0.39f * player->Speed()) << "one in 0.4 seconds is enough";
    }
    EXPECT_EQ(heard.All<CMoveStop>().size(), 1u);
    EXPECT_GT(Steps(), 0u);
    EXPECT_EQ(player->GetCurrentBehaviourStateID(), EStateId::esIdle);
}

TEST_F(WalkPlay, WhoDiesOnHisWayIsNeitherHeardNorReported) {
    Vector3 goal = Goal(3);
    ASSERT_TRUE(player->AutoMoveTo(goal));
    StepFor(0.5);
    Run("kill");
    WayIn::Await("his end", [this] { return player->IsDead(); });
    StepFor(0.1); // what was on the line
    heard.Forget();
    s_sounds.clear();
    StepFor(1);
    EXPECT_EQ(Steps(), 0u);
    EXPECT_EQ(Told(), 0u);
    EXPECT_FALSE(XMainPlayerAutoMove::SP().m_isMoving);
    EXPECT_FALSE(player->AutoMoveTo(goal));
}

TEST_F(WalkPlay, HeGoesToWhomeverHeWasSentLast) {
    constexpr int ilse = 4, otto = 5;
    XGameObject &first = Person(ilse), &second = Person(otto);
    ASSERT_TRUE(player->AutoMoveTo(first));
    StepFor(0.5);
    ASSERT_TRUE(player->AutoMoveTo(second));
    WayIn::Await("the end of his way", [this] { return player->GetCurrentStateID() == EStateId::esMainPlayerNone; });
    EXPECT_LE(DistanceTo(second.Position()), std::max(second.GetClickDistance(), 0.1f));
    EXPECT_FALSE(player->AutoMoveTo(second)) << "he is there";

    // Stopped by somebody else on his way, he still hears the next wish.
    ASSERT_TRUE(player->AutoMoveTo(first));
    StepFor(0.2);
    player->StopMove();
    StepFor(0.2);
    EXPECT_TRUE(player->AutoMoveTo(first));
}

TEST_F(WalkPlay, WhoSentHimHearsHowItEnded) {
    Vector3 start = player->Position(), goal = Goal(3);
    constexpr uint32_t stunned = 1 << static_cast<int>(tagEntityState::esStateDizzy);
    struct {
        const char* what;
        std::function<void()> happens;
    } const cases[] = {
        {"nothing", [] {}},
        {"another wish", [&] { player->AutoMoveTo(start); }},
        {"the stick",
         [&] {
             player->KeyMove({1, 0});
         }},
        {"a stop", [&] { player->StopAutoMove(); }},
        {"a knock", [&] { player->BeatBack(start.x, start.z, 0); }},
        {"a stun", [&] { player->SetEntityServerState(stunned); }},
        {"a cast", [&] { player->OnUseSkill(); }},
    };
    for (const auto& [what, happens] : cases) {
        for (bool fights : {false, true}) {
            SCOPED_TRACE(what);
            std::string told;
            auto arrived = [&] { told += "arrived"; };
            auto brokenOff = [&] { told += "broken off"; };
            ASSERT_TRUE(fights ? player->NavigateKill(0, goal, arrived, false, brokenOff)
                               : player->AutoMoveToPosCallBack(goal, arrived, brokenOff));
            StepFor(0.2);
            EXPECT_EQ(told, "");
            happens();
            WayIn::Await("the end of his way", [&] { return !told.empty(); });
            StepFor(1);
            EXPECT_EQ(told, what == std::string("nothing") ? "arrived" : "broken off");
            player->SetEntityServerState(0);
            player->KeyMove({0, 0});
            player->QuitFight();
            Run(fmt::format("go {} {}", start.x, start.z));
            StepFor(1);
        }
    }
}

TEST_F(WalkPlay, HeChargesOverTheLastUnits) {
    Vector3 enemy = player->Position() + Vector3(0, 0, 4);
    int arrivals = 0;
    ASSERT_TRUE(player->NavigateKill(
        0, enemy, [&] { ++arrivals; }, true));
    StepFor(0.3);
    EXPECT_EQ(arrivals, 1);
    StepFor(1);
    EXPECT_LT(DistanceTo(enemy), 0.1f) << "the server has nothing against it";
    EXPECT_EQ(heard.All<CMoveSendChargeRun>().size(), 1u);
    EXPECT_EQ(heard.All<CMoveMoveTo>().size(), 0u);
    EXPECT_EQ(heard.All<CMoveStop>().size(), 1u);
}

TEST_F(WalkPlay, WhoCantWalkSaysSo) {
    Vector3 start = player->Position(), goal = Goal(3);
    player->SetEntityServerState(1 << static_cast<int>(tagEntityState::esStateMoveForbid));
    int calls = 0;
    auto count = [&] { ++calls; };
    EXPECT_FALSE(player->AutoMoveTo(goal));
    EXPECT_FALSE(player->AutoMoveToPosCallBack(goal, count, count));
    EXPECT_FALSE(player->NavigateKill(0, goal, count, false, count));
    EXPECT_FALSE(player->KeyMove({1, 0}));
    StepFor(0.5);
    EXPECT_EQ(player->Position(), start);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(Told(), 0u);
}

// Around the house that stands there.
TEST_F(WalkPlay, TheStickLeadsHimUntilItIsLetGo) {
    Vector3 start = player->Position();
    for (int i = 0; i < 90; ++i) {
        player->KeyMove({0, 1});
        StepFor(1.0 / 30);
    }
    EXPECT_GT(DistanceTo(start), 8);
    EXPECT_GT(heard.All<CMoveMoveTo>().size(), 5u);
    EXPECT_EQ(heard.All<CMoveStop>().size(), 0u);
    player->KeyMove({0, 0});
    StepFor(0.3);
    EXPECT_EQ(heard.All<CMoveStop>().size(), 1u);
    EXPECT_EQ(player->GetCurrentBehaviourStateID(), EStateId::esIdle);
}

TEST_F(WalkPlay, WhoPushesIntoACornerStandsThere) {
    auto push = [this](Vector2 direction, int frames) {
        float way = 0;
        for (int i = 0; i < frames; ++i) {
            Vector3 before = player->Position();
            player->KeyMove(direction);
            StepFor(1.0 / 30);
            way += DistanceTo(before);
        }
        return way;
    };
    auto expectStand = [&](Vector2 direction) {
        push(direction, 60);
        EXPECT_LT(push(direction, 30), 0.1f) << direction.x << " " << direction.y;
        player->KeyMove({0, 0});
        StepFor(0.2);
    };
    Run("go 95.5 60.5");
    StepFor(1);
    Run("wall 90 55 100 57");
    Run("wall 90 55 92 65");
    StepFor(0.5);
    for (Vector2 direction : {Vector2(0, -1), Vector2(1, -1), Vector2(1, 0)})
        expectStand(direction);
    Go("2001 64 64"); // where a bale of hay lies beside a wall
    StepFor(1);
    expectStand({0.83f, -0.56f});
}

TEST_F(WalkPlay, AKnockThrowsHimHoweverTheStickPushes) {
    Vector3 start = player->Position();
    int column = static_cast<int>(start.x), row = static_cast<int>(start.z);
    Run(fmt::format("wall {} {} {} {}", column - 5, row - 5, column + 5, row + 5));
    auto push = [this](const char* until, const std::function<bool()>& condition) {
        WayIn::Await(until, [&] {
            player->KeyMove({1, 0});
            return condition();
        });
    };
    StepFor(0.3);
    push("his steps against the wall", [this] { return player->IsMoving(); });
    StepFor(0.3);
    Run("knock " + player->Name());
    push("a knock", [this] { return player->IsBeatFly; });
    push("its end", [this] { return !player->IsBeatFly; });
    EXPECT_NEAR(DistanceTo(start), 4, 0.1);
}

TEST_F(WalkPlay, TheNextCharacterHasWishesOfHisOwn) {
    constexpr int willowford = 1003, fields = 2001;
    Run("go 2001");
    WayIn::Await("the other place",
                 [] { return XSceneManager::SP().LoadedSceneId == fields && !XSceneManager::SP().IsLoading; });
    StepFor(1);
    ASSERT_TRUE(player->NavigateTo({willowford, {70.5f, 0, 63.5f}}));
    XLogicWorld::SP().ReStartAccount();
    Enter("bob");
    EXPECT_EQ(player->GetCurrentStateID(), EStateId::esMainPlayerNone);
}

TEST_F(WalkPlay, HeFindsHisWayOnceTheOtherPlaceStands) {
    constexpr int fields = 2001;
    Note(EEvent::WorldMap_RequireLoadScene);
    Vector3 goal{70.5f, 0, 63.5f};
    EXPECT_TRUE(player->NavigateTo({fields, goal}));
    EXPECT_EQ(s_noted, std::vector<std::string>{"2001"});
    EXPECT_FALSE(player->NavigateTo({fields, goal})) << "one at a time";
    Run("go 2001");
    WayIn::Await("the end of his way", [&] {
        return XSceneManager::SP().LoadedSceneId == fields && DistanceTo(goal) < 0.1f &&
               player->GetCurrentStateID() == EStateId::esMainPlayerNone;
    });
}

TEST_F(WalkPlay, ALightTakesHimOffToTheSceneOfHisChoice) {
    Note(EEvent::SelectScene_ChooseScene);
    Value choice[] = {3, 1};
    EXPECT_TRUE(player->ChangeState(EStateId::esPreEnterScene, choice));
    EXPECT_FALSE(player->AutoMoveTo(Goal(3))) << "he is as good as gone";
    StepFor(0.2);
    EXPECT_EQ(s_noted, std::vector<std::string>{"3 1"});
    EXPECT_EQ(player->GetCurrentStateID(), EStateId::esMainPlayerNone);
}

TEST_F(WalkPlay, HisQuestsHearWhenHeRests) {
    Note(EEvent::Quest_StopMove);
    player->AutoMoveTo(player->Position() + Vector3(0, 0, 2));
    StepFor(1);
    for (int i = 0; i < 59; ++i)
        Frame::Step(1);
    EXPECT_TRUE(s_noted.empty());
    for (int i = 0; i < 3; ++i)
        Frame::Step(1);
    EXPECT_EQ(s_noted.size(), 1u);
}

} // namespace

} // namespace client
