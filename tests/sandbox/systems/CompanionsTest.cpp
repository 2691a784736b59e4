// Who lends a hand with quests that are too much for one, and bosses for whom nobody waits for an hour.
#include "protocol/Quest.h"
#include "protocol/Team.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/team/Teams.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Vector2;

constexpr int fields = 2001;
constexpr Vector2 beforeBrandt(114, 28);

// Companions come and go by the clock, so most checks follow a wait whose length matters.
class CompanionsTest : public PlayTest {
protected:
    // He has to be in the world, or there is nothing to dereference.
    Player& Of(const Traveller& who) { return *server->Part<Sessions>().world.Find<Player>(who.self); }
    size_t TeamOf(const Traveller& who) { return server->Part<Teams>().SizeOf(Of(who)); }

    // He has agreed to do the quest behind that one.
    Traveller& Take(uint32_t number, int last) {
        Traveller& who = SignIn(number);
        Tell("level 12");
        // Counts everything up to this quest as done, so that the next can be accepted: with 3010
        // he takes 3011. He must have the level and stand at the right spot before he asks.
        Tell(fmt::format("quests {}", last));
        GoTo(fields, beforeBrandt);
        who.Send(CQuestAcceptQuest{.nQid = static_cast<uint16_t>(last + 1)});
        Wait(3);
        return who;
    }
    void InviteAll(Traveller& who) {
        // Goes through a copy, so that the loop doesn't depend on the list in the place. The list
        // has everybody there, the one who invites included.
        for (const Player* one : std::vector(server->Part<Sessions>().world.FindPlace(fields)->players))
            who.Send(CTeamInviteJoinTeam{.name = one->name});
        Wait(2);
    }
};

TEST_F(CompanionsTest, EverybodyFindsTwoForATeamOfThreeAgainAfterEachStart) {
    constexpr int before = 3010;
    Traveller& ada = Take(1, before);
    InviteAll(ada);
    // He and the two who accepted.
    EXPECT_EQ(TeamOf(ada), 3);
    // The first team is still there, so the second player needs two others of his own.
    Traveller& ben = Take(2, before);
    InviteAll(ben);
    EXPECT_EQ(TeamOf(ben), 3) << "those of somebody else have a team";
    EXPECT_EQ(TeamOf(ada), 3);
}

TEST_F(CompanionsTest, WhatHeHasDoneBeforehandCounts) {
    constexpr int town = 1003;
    Traveller& ada = SignIn(1);
    // The quest, where to accept it, and a deed that it asks for.
    const struct {
        int quest, place;
        Vector2 where;
        std::function<void(Player&)> act;
    } cases[] = {{3005, town, {62, 65}, [](Player& player) { Count(player, Deed::PointsSpent); }},
                 {3006, town, {51, 69}, [](Player& player) { Count(player, Deed::Strengthening); }},
                 {3011, fields, beforeBrandt, [&](Player&) {
                      Tell("bots 2");
                      InviteAll(ada);
                  }}};
    Tell("level 12");
    for (const auto& [quest, place, where, act] : cases) {
        // The round without the deed must come first: what has been counted stays counted, and the
        // second round expects to find it. Both start from the same point, because the command
        // sets the quests back to the one before.
        for (bool isFirst : {true, false}) {
            Tell(fmt::format("quests {}", quest - 1));
            GoTo(place, where);
            if (!isFirst)
                act(Of(ada));
            ada.Send(CQuestAcceptQuest{.nQid = static_cast<uint16_t>(quest)});
            Wait(0.5);
            auto told = ada.Last<SQuestSendMainQuest>();
            EXPECT_EQ(told["isTaken"].To<int>(), 1) << quest;
            EXPECT_EQ(told["count"].To<int>(), isFirst ? 0 : 1) << quest;
        }
    }
}

TEST_F(CompanionsTest, TwoJoinWhoeverWouldFaceOldTuskerAlone) {
    // Takes 3012. Nobody is invited here; the two join by themselves.
    Traveller& ada = Take(1, 3011);
    EXPECT_EQ(TeamOf(ada), 3);
    World& world = server->Part<Sessions>().world;
    // The two have his level, and nobody else is there.
    for (const Player* one : world.FindPlace(fields)->players)
        EXPECT_EQ(one->level, 12);
    ada.Send(CTeamExitTeam{});
    // After 30 seconds he is still alone, and after 70 they are back. The time between is his to
    // find others.
    Wait(30);
    EXPECT_EQ(TeamOf(ada), 0) << "he may look for a friend's team";
    EXPECT_EQ(world.FindPlace(fields)->players.size(), 1) << "and they have gone";
    Wait(40);
    EXPECT_EQ(TeamOf(ada), 3);
}

TEST_F(CompanionsTest, TwoHuntWithWhoeverIsTooYoungForHisNextQuest) {
    constexpr int village = 1003, crypt = 3001;
    constexpr Vector2 amongRats(45, 56), entrance(10, 64);
    Traveller& ada = SignIn(1);
    // Only the last row has everything: the right place, a level too low for the next quest, and a
    // quest for which they come. The rows before it each miss something. It has to be last, for
    // the part below begins with a team.
    const struct {
        int level, last, place;
        Vector2 where;
        size_t team;
    } cases[] = {{14, 3013, village, {60, 60}, 0},
                 {14, 3013, crypt, entrance, 0},
                 {20, 3013, fields, amongRats, 0},
                 {60, 3015, fields, amongRats, 0},
                 {14, 3013, fields, amongRats, 3}};
    for (const auto& [level, last, place, where, team] : cases) {
        Tell(fmt::format("level {}", level));
        Tell(fmt::format("quests {}", last));
        GoTo(place, where);
        Wait(2);
        EXPECT_EQ(TeamOf(ada), team) << level << ", " << last << ", " << place;
    }
    ada.Send(CTeamExitTeam{});
    // Longer than the 70 seconds after which they come back in the test above; here a refusal
    // lasts.
    Wait(90);
    EXPECT_EQ(TeamOf(ada), 0) << "he would rather go alone";
    // Signing in anew ends the refusal, but leaving them again right away starts another.
    Traveller& again = SignIn(1);
    EXPECT_TRUE(Until([&] { return TeamOf(again) == 3; }, 2)) << "he has been away";
    again.Send(CTeamExitTeam{});
    Wait(90);
    EXPECT_EQ(TeamOf(again), 0) << "they had only just come";
    // At level 20 they stayed away while 3013 was his last quest. Behind 3014 comes one that needs
    // level 25, as the next test shows, so he is too young again, and a finished quest also ends
    // the refusal.
    Tell("level 20");
    Tell("quests 3014");
    Wait(2);
    EXPECT_EQ(TeamOf(again), 3) << "he has done one since";
}

TEST_F(CompanionsTest, WhoeverGoesIntoTheDungeonOfHisNextQuestHasTakenIt) {
    constexpr int hall = 3002;
    constexpr Vector2 beforeVhal(90, 64);
    Traveller& ada = SignIn(1);
    // One level too few, then a place that is no dungeon, then all as it should be. No row sends a
    // message to accept the quest; going in is enough.
    const struct {
        int level, last, place;
        bool isTaken;
    } cases[] = {{24, 3014, hall, false}, {12, 3011, fields, false}, {25, 3014, hall, true}};
    for (const auto& [level, last, place, isTaken] : cases) {
        Tell(fmt::format("level {}", level));
        Tell(fmt::format("quests {}", last));
        GoTo(place, beforeVhal);
        Wait(2);
        EXPECT_EQ(ada.Last<SQuestSendMainQuest>()["isTaken"].To<int>(), isTaken) << level << ", " << last;
        // Leaves after every row, so that the next one enters anew. The team is checked after
        // this, so it must outlast the way out.
        GoTo(1003, {60, 60});
    }
    EXPECT_EQ(TeamOf(ada), 3) << "two help him against Vhal";
}

TEST_F(CompanionsTest, WhoeverIsAfterOldTuskerFindsHimWithinAMinute) {
    constexpr int tusker = 111;
    World& world = server->Part<Sessions>().world;
    auto find = [&] {
        const auto& all = world.FindPlace(fields)->monsters;
        // A fallen one may still be in the list, so he doesn't count.
        auto one = std::ranges::find_if(all, [](const Monster* each) { return each->id == tusker && !each->IsDead(); });
        return one == all.end() ? nullptr : *one;
    };
    Traveller& ada = Take(1, 3011);
    // No killer is named, so the quest isn't done and he still needs the boss.
    world.Kill(*find(), nullptr); // by somebody else
    Wait(10);
    EXPECT_FALSE(find());
    EXPECT_THAT(ada.told, testing::Contains("Somebody was quicker. He is back in half a minute."));
    // Ten seconds have passed already, which makes it a minute in all.
    EXPECT_TRUE(Until([&] { return find() != nullptr; }, 50));
    // Now his quest is behind him, and the same fall brings nobody back even after 100 seconds.
    Tell("quests 3012");
    world.Kill(*find(), nullptr);
    Wait(100);
    EXPECT_FALSE(find()) << "nobody needs him";
}

} // namespace

} // namespace sandbox
