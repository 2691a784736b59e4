// People who play in the sandbox's world, seen from the other end of their lines.
#include <gmock/gmock.h>

#include "protocol/Buff.h"
#include "protocol/Misc2.h"
#include "protocol/PK.h"
#include "protocol/Quest.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using engine::Vector2;
using testing::Contains;

constexpr int willowford = 1003;
constexpr int amberFields = 2001;

TEST_F(PlayTest, ANewcomerHuntsTakesWhatFallsAndKeepsItPastARestart) {
    // A pointer, because she signs in again after the restart and a new traveller takes her place.
    Traveller* ada = &SignIn(1);
    EXPECT_EQ(ada->place, willowford);
    EXPECT_GE(ada->people, 6);
    EXPECT_THAT(ada->skills, testing::ElementsAre(1001, 1002, 1003));

    GoTo(amberFields, {19, 55});
    ASSERT_EQ(ada->place, amberFields);
    ASSERT_TRUE(Until([&] { return ada->FindShown("Meadow Slime") != 0; }));
    uint64_t slime = ada->FindShown("Meadow Slime");
    EXPECT_GT(ada->shown[slime].properties.at(client::EPD::PROP_ENTITY_SIZE), 0u) << "or clients don't show it";
    EXPECT_FLOAT_EQ(ada->shown[slime].Speed(), 2.5f);

    uint16_t attack = 1001;
    // At most 30 blows, a second apart. The skills take turns, 1001, 1002, 1003 and 1001 again,
    // and whenever the slime is more than 3 away she goes to half a unit beside it.
    for (int i = 0; i < 30 && !ada->dead.contains(slime); ++i) {
        Vector2 there = ada->shown[slime].position;
        if (glm::length(there - ada->position) > 3)
            GoTo(amberFields, there + Vector2(0.5f, 0));
        ada->Cast(attack, slime);
        attack = attack == 1003 ? 1001 : attack + 1;
        Wait(1);
    }
    ASSERT_TRUE(ada->dead.contains(slime));
    EXPECT_GT(ada->damageDone, 30);
    EXPECT_EQ(ada->Own(client::EPD::PROP_ACTOR_EXP), 10);
    EXPECT_EQ(ada->Own(client::EPD::PROP_ACTOR_COIN), 8);

    ASSERT_TRUE(Until([&] { return !ada->drops.empty(); }));
    auto [drop, what] = *ada->drops.begin();
    int item = static_cast<int>(what.properties[0]);
    ada->Send(client::CLootLootDropItem{.ItemHandle = drop});
    ASSERT_TRUE(Until([&] { return !ada->bag.empty(); }));
    EXPECT_THAT(ada->Carries(), testing::ElementsAre(item));

    GoTo(amberFields, {8, 64});
    // GoTo only brings her near; the walk from 8 towards 4 leads through the gate and changes the
    // place.
    ada->WalkTo({4, 64});
    EXPECT_TRUE(Until([&] { return ada->place == willowford; })) << "the gate";

    StartServerAgain();
    ada = &SignIn(1);
    EXPECT_EQ(ada->place, willowford);
    ada->Send(client::CBagQueryItem{});
    ASSERT_TRUE(Until([&] { return !ada->bag.empty(); }));
    EXPECT_THAT(ada->Carries(), testing::ElementsAre(item));
    EXPECT_EQ(ada->Own(client::EPD::PROP_ACTOR_EXP), 10);
}

TEST_F(PlayTest, AWelcomeAwaitsWhoeverComesNext) {
    // The welcome is told before anybody is there and serves one arrival: the first gets level 60,
    // the second is an ordinary level 1.
    Tell("welcome level 60");
    EXPECT_EQ(SignIn(1).Own(client::EPD::PROP_CREATURE_LEVEL), 60);
    EXPECT_EQ(SignIn(2).Own(client::EPD::PROP_CREATURE_LEVEL), 1);
}

TEST_F(PlayTest, WhatOneWearsAndDrinksCounts) {
    Traveller& ada = SignIn(1);
    int64_t attack = ada.Own(client::EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN);
    Tell("give 20101");
    Tell("give 20111"); // for level 10
    Tell("give 40004 2");
    Wait(0.2);
    // The server's own bag by reference, so the later checks see its changes. Indices move when
    // something is put on, which is why steel is kept as a series.
    std::vector<Item>& bag = server->Part<Sessions>().All().back()->player->Kept().bag;
    uint64_t steel = bag[1].series;
    // Refused at level 1, so only the first sword counts below: plus 6.
    ada.Send(client::CEquipTakeOnEquip{.itemGuid = steel});
    ada.Send(client::CEquipTakeOnEquip{.itemGuid = bag[0].series});
    Wait(0.2);
    EXPECT_EQ(ada.Own(client::EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN), attack + 6);
    EXPECT_EQ(ada.Own(client::EPD::PROP_ACTOR_WEAPONAPPEARANCE), 61011);
    Tell("level 10");
    ada.Send(client::CEquipTakeOnEquip{.itemGuid = steel});
    Wait(0.2);
    EXPECT_EQ(ada.Own(client::EPD::PROP_CREATURE_PHYSICAL_ATTACK_MIN), attack + 9 + 18);
    ASSERT_EQ(bag.size(), 2u) << "the old sword is back in it";

    Player& player = *server->Part<Sessions>().All().back()->player;
    player.hp = 10;
    // By now bag[0] is the pile of two 40004. Both requests are heard within the same short wait
    // and only one is honoured, so hp rises once, by about half of maxHp, and one of the two is
    // left.
    for (int i = 0; i < 2; ++i)
        ada.Send(client::CBagSendUseItem{.Guid = bag[0].series, .count = 1});
    Wait(0.2);
    EXPECT_NEAR(static_cast<double>(ada.Own(client::EPD::PROP_CREATURE_HP)),
                10 + static_cast<double>(player.strength.maxHp) / 2, 10);
    EXPECT_EQ(bag[0].count, 1) << "the second has to wait";
}

TEST_F(PlayTest, TheGameIsSavedEveryMinuteWhilePeoplePlay) {
    int times = 0;
    server->onMustKeep = [&] { ++times; };
    Wait(90);
    EXPECT_EQ(times, 0) << "nobody is there";
    SignIn(1);
    Wait(61);
    EXPECT_EQ(times, 1);
    Wait(60);
    EXPECT_EQ(times, 2);
    // With all lines ended there is one more save to come, not one a minute: 180 seconds bring the
    // count from 2 to 3.
    travellers.clear();
    Wait(180);
    EXPECT_EQ(times, 3) << "what he did last";
}

TEST_F(PlayTest, TwoSeeEachOtherWhereTheyAre) {
    Traveller& ada = SignIn(1);
    Traveller& bram = SignIn(2);
    ASSERT_TRUE(Until([&] { return ada.shown.contains(bram.self) && bram.shown.contains(ada.self); }));
    float farthest = 0;
    // Gives false so that Until goes on calling it for the whole time. It keeps the largest gap
    // between where one is and where the other's client shows her; at throws if either is no
    // longer shown.
    auto compare = [&] {
        farthest = std::max({farthest, glm::length(ada.shown.at(bram.self).position - bram.position),
                             glm::length(bram.shown.at(ada.self).position - ada.position)});
        return false;
    };
    const Vector2 middle = ada.position;
    World& there = server->Part<Sessions>().world;
    auto walk = [&](Traveller& who) {
        Vector2 goal = who.position;
        // The goal starts at the walker's own position, a distance of 0, so at least one draw is
        // made. Goals lie 6 from the common middle and are drawn again when they are nearer than 2
        // or the line to them isn't free.
        while (glm::length(goal - who.position) < 2 || !there.FindPlace(willowford)->grid.LineFree(who.position, goal))
            goal = middle + there.chance.Direction() * 6.0f;
        who.WalkTo(goal);
    };
    for (int i = 0; i < 8; ++i) {
        walk(ada);
        Until(compare, 0.7);
        walk(bram);
        Until(compare, 0.9);
        // In rounds 2 and 5 he stops, and the halt has to reach the other client too.
        if (i % 3 == 2)
            bram.Stop();
        Until(compare, 0.4);
    }
    EXPECT_LT(farthest, 0.3f);
    EXPECT_EQ(ada.timesPutBack + bram.timesPutBack, 0);
}

TEST_F(PlayTest, EachReadsInHisLanguageWhoIsThereAndWhoStrikesHim) {
    constexpr std::pair<int, const char*> languages[] = {{6, "草地史莱姆"}, {23, "풀밭 슬라임"}};
    uint32_t number = 0;
    for (auto [language, slime] : languages) {
        Traveller& one = SignIn(++number);
        // The name request carries the language, and the names she is shown afterwards depend on
        // it.
        one.Send(client::CLoginRandName{.langId = language});
        GoTo(amberFields, {19, 55});
        EXPECT_TRUE(Until([&] { return one.FindShown(slime) != 0; }));
        World& there = server->Part<Sessions>().world;
        // Kill takes the one who falls first and then who did it, so she dies by the slime whose
        // name the message must give in her language.
        there.Kill(*there.Find<Player>(one.self), there.Find<Fighter>(one.FindShown(slime)));
        Wait();
        EXPECT_EQ(one.Last<client::SMisc2emsMisc2Relive>()["sKillerName"].ToText(), slime);
    }
    GoTo(willowford, {64, 64});
    EXPECT_THAT(travellers.back()->Last<client::SLogicEnterScene>().Write(), testing::HasSubstr("로언 장로"));
}

TEST_F(PlayTest, NoNumbersInRequestsDoHarm) {
    Traveller& ada = SignIn(1);
    GoTo(amberFields, ada.position);
    // A fixed seed, so that a failure comes back in the next run.
    std::mt19937 chance(7);
    // Any bits, and small numbers among them, which mean something more often.
    auto number = [&chance]<class Number>(Number) {
        // Two 32-bit draws fill 64 bits, and the value takes as many bytes as its type has. A
        // float can become NaN or infinite this way.
        uint64_t bits = static_cast<uint64_t>(chance()) << 32 | chance();
        Number value;
        std::memcpy(&value, &bits, sizeof value);
        return chance() % 2 ? value : static_cast<Number>(chance() % 130);
    };
    // Fills a message of any type by writing eight random floats and reading its fields back from
    // those bytes, whatever types they have.
    auto any = [&](auto message) {
        client::ByteBuffer body;
        for (int i = 0; i < 8; ++i)
            body.writeFloat(number(0.0f));
        client::BodyReader fields(body.Unread());
        ada.Send(fields.Read<decltype(message)>());
    };
    for (int i = 0; i < 3000; ++i) {
        any(client::CMoveMoveTo{});
        any(client::CMoveSendChargeRun{});
        any(client::CMoveSetPos{});
        any(client::CMoveTurnAround{});
        any(client::CMoveStop{});
        any(client::CSkillUpGradeSkill{});
        any(client::CBuffGetEntityBuffList{});
        any(client::CEquipTakeOffEquipByGuid{});
        any(client::CPKSetPkMode{});
        any(client::CSkillUseSkill{});
        // Start and scene are true here and only the target is wild. A request that is random
        // throughout would hardly ever name her real position.
        ada.Send(client::CMoveMoveTo{.srcX = ada.position.x,
                                     .srcZ = ada.position.y,
                                     .tarX = number(0.0f),
                                     .tarZ = number(0.0f),
                                     .sceneId = ada.place});
        ada.Send(client::CSkillUseSkill{.skillID = 1001,
                                        .handle = number(uint64_t()),
                                        .targetXAxis = number(0.0f),
                                        .targetYAxis = number(0.0f),
                                        .lookAt = number(int32_t())});
        any(client::CLootLootDropItem{});
        any(client::CEquipTakeOnEquip{});
        any(client::CBagSendUseItem{});
        // The server steps once in 50 rounds of 15 requests, so up to 750 of them wait for it at a
        // time.
        if (i % 50 == 0)
            Step();
    }
    Wait(1);
    const Player& player = *server->Part<Sessions>().All().back()->player;
    EXPECT_TRUE(
        server->Part<Sessions>().world.FindPlace(player.place)->grid.Covers(player.position.x, player.position.y));
}

TEST_F(PlayTest, ACharacterIsPlayedByOneClientOnly) {
    SignIn(1);
    Traveller& second = SignIn(1);
    EXPECT_EQ(server->Part<Sessions>().All().size(), 1u);
    EXPECT_NE(second.self, 0u);
}

TEST_F(PlayTest, WhoeverComesStandsBesideThoseWhoAreThere) {
    for (uint32_t number = 1; number <= 5; ++number) {
        const Traveller& latest = SignIn(number);
        // The newest is in travellers too and is passed over by address, as her distance to
        // herself is 0.
        for (const auto& other : travellers)
            EXPECT_TRUE(other.get() == &latest || glm::distance(other->position, latest.position) > 1) << number;
    }
}

TEST_F(PlayTest, NoExperienceLiftsAnybodyBeyondWhatASavedGameCanHold) {
    SignIn(1);
    Tell("level 998");
    Sessions& sessions = server->Part<Sessions>();
    // Goes to the world directly, with a million million points from one level below 999, the
    // highest the level command takes. The saved state must still load.
    sessions.world.AddExperience(*sessions.All().back()->player, 1'000'000'000'000);
    EXPECT_TRUE(State().Load(server->state.Save()));
}

TEST_F(PlayTest, EachHearsTheSoundsOfHisOwnFights) {
    constexpr int slime = 101;
    Traveller& bram = SignIn(2);
    Traveller& ada = SignIn(1);
    World& there = server->Part<Sessions>().world;
    auto& player = *there.Find<Player>(ada.self);
    // 0 when no sound was heard, which is what bram must give at the end although he sees the same
    // enemy.
    auto heard = [](const Traveller& who) { return who.Last<client::SLogicPlaySound>()["Id"].To<int>().value_or(0); };
    Monster& enemy = there.AddMonster(*there.FindPlace(player.place), slime, 1, player.position);
    ASSERT_TRUE(Until([&] { return ada.shown.contains(enemy.handle) && bram.shown.contains(enemy.handle); }));
    // The order matters: she is struck, kills the enemy, dies, and only then asks to live again.
    // Hurt names the striker first, while Kill names the one who falls first.
    const struct {
        int sound;
        std::function<void()> act;
    } cases[] = {
        {61009, [&] { there.Hurt(enemy, player, {.damage = 1}); }},
        {61011, [&] { there.Kill(enemy, &player); }},
        {61004, [&] { there.Kill(player, nullptr); }},
        {61005, [&] { ada.Send(client::CMisc2emcMisc2Relive{.nType = 2}); }},
    };
    for (const auto& [sound, act] : cases) {
        act();
        Wait();
        EXPECT_EQ(heard(ada), sound);
    }
    EXPECT_EQ(heard(bram), 0);
}

TEST_F(PlayTest, APetIsThereAsLongAsItsOwner) {
    Traveller& ada = SignIn(1);
    Traveller& bram = SignIn(2);
    auto isThere = [&] { return bram.FindShown("Ember") != 0; };
    // Bram came last, so ada must be named, or the pet would be his.
    Tell("put Newcomer 1 pet");
    EXPECT_TRUE(Until(isThere));
    ada.Send(client::CLogicLogout{});
    EXPECT_TRUE(Until([&] { return !isThere(); }, 1));
    SignIn(1);
    EXPECT_FALSE(Until(isThere, 1));
}

TEST_F(PlayTest, CommandsAreAboutTheLatestOrWhoeverIsNamed) {
    Traveller& ada = SignIn(1);
    Traveller& bram = SignIn(2);
    Tell("level 12");
    // Newcomer 1 is ada's whole name, space and number included; the 5 after it is the level.
    Tell("level Newcomer 1 5");
    Tell("give 41003 3");
    Wait(0.3);
    EXPECT_EQ(bram.Own(client::EPD::PROP_CREATURE_LEVEL), 12);
    EXPECT_EQ(ada.Own(client::EPD::PROP_CREATURE_LEVEL), 5);
    EXPECT_THAT(ada.skills, Contains(6));
    EXPECT_THAT(bram.Carries(), testing::ElementsAre(41003));
}

TEST_F(PlayTest, WhatAQuestsMonstersLeaveIsInHisBagWhenTheLastOneFallsHoweverFarAway) {
    constexpr int rowans = 3002, slime = 101, firstWeapons[] = {1021, 2021, 3021};
    Traveller& ada = SignIn(1);
    // Brings her to the quest before this one, so that 3002 is open to her.
    Tell(fmt::format("quests {}", rowans - 1));
    GoTo(1003, {61.6f, 68});
    ada.Send(client::CQuestAcceptQuest{.nQid = rowans});
    Wait(0.3); // he has to stand there when it is heard
    GoTo(2001, {20, 56});
    World& there = server->Part<Sessions>().world;
    Player& player = *server->Part<Sessions>().All().back()->player;
    for (int i = 0; i < 3; ++i) {
        // The bag is still empty before the second and the third fall, so nothing arrives until
        // the last is dead. They stand 12 away from her, at 32 against 20.
        EXPECT_TRUE(ada.bag.empty());
        Monster& monster = there.AddMonster(*there.FindPlace(2001), slime, 1, {32, 56});
        there.Hurt(player, monster, {.damage = 100000});
        Wait(0.5);
    }
    EXPECT_THAT(ada.Carries(), testing::Contains(testing::AnyOfArray(firstWeapons)));
    int things = 0;
    for (const auto& [series, pile] : ada.bag)
        things += pile.count;
    // A weapon for the quest and one thing from each of the three, added up over the piles because
    // one pile may hold several.
    EXPECT_EQ(things, 1 + 3) << "each of them has left something, too";
}

TEST_F(PlayTest, NoCommandDoesHarm) {
    SignIn(1);
    // The commands run in this order on one player, so each begins where the one before left him,
    // and the second kill finds him dead. An empty answer is part of any text, so those rows check
    // only that he stands where he can.
    const struct {
        const char* command;
        const char* answer;
    } cases[] = {
        {"give 7", "no such item"},
        {"give 40001 -3", "1 to 1000"},
        {"go 77", "no place 77"},
        {"go", "where to"},
        {"go 1 2 3 4", "where to"},
        {"go nan nan", ""},
        {"go 2001 1e30 -1e30", ""},
        {"spawn 9999", "no monster 9999"},
        {"spawn 103 1001", "1 to 1000"},
        {"level 0", "1 to 999"},
        {"wear 20101 -1", "no number"},
        {"put pet", ""},
        {"speed nan", "up to 25"},
        {"bots 3 2000000000", "1 to 999"},
        {"bots 3 999", ""},
        {"stun Ember 3", "can't be struck"},
        {"hurt Ember 5", "can't be struck"},
        {"kill", "falls"},
        {"kill", "dead already"},
        {"go 1003", ""},
    };
    const Player& player = *server->Part<Sessions>().All().back()->player;
    for (const auto& [command, answer] : cases) {
        EXPECT_THAT(RunCommand(*server, command), testing::HasSubstr(answer)) << command;
        Wait(0.2);
        const Place& place = *server->Part<Sessions>().world.FindPlace(player.place);
        EXPECT_TRUE(place.grid.CanStand(player.position.x, player.position.y)) << command;
    }
}

} // namespace

} // namespace sandbox
