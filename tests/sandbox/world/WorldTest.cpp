#include "sandbox/world/World.h"

#include <malloc.h>

#include <gmock/gmock.h>

#include "sandbox/server/State.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

namespace {

using engine::Vector2;

constexpr int boar = 103;
constexpr int slash = 1001;

// What one player has been shown.
struct Notes : Watcher {
    int timesPut = 0;
    std::vector<std::string> told;
    std::map<Handle, std::string> course; // what each was seen to do: walk, stop, cast, die
    std::set<int> buffs;                  // that anybody has
    uint32_t changes = 0;
    void GetsBuff(const Fighter&, int buff, double) override { buffs.insert(buff); }
    void LosesBuff(const Fighter&, int buff) override { buffs.erase(buff); }
    void Changes(const Fighter&, uint32_t some) override { changes |= some; }
    void Walks(const Fighter& fighter) override { course[fighter.handle] += 'w'; }
    void Stops(const Fighter& fighter) override { course[fighter.handle] += 's'; }
    void Casts(const Fighter& fighter, int, int, Vector2) override { course[fighter.handle] += 'c'; }
    void Swings(const Fighter& fighter) override { course[fighter.handle] += 'c'; }
    void Dies(const Fighter& fighter, Handle) override { course[fighter.handle] += 'd'; }
    void IsPut(const Fighter&) override { ++timesPut; }
    void IsTold(std::string_view text, std::initializer_list<std::string> values) override {
        told.push_back(GameData::Translated(text, values, 0));
    }
};

class WorldTest : public testing::Test {
protected:
    WorldTest() {
        engine::UsePackedGame();
        world = std::make_unique<World>();
    }

    // A free field of our own, far from where anything lives.
    Place& Field() {
        Place& place = *world->FindPlace(World::huntingGround);
        place.grid = client::WalkGrid(128, 128);
        for (Monster* monster : place.monsters)
            monster->isGone = true;
        place.returning.clear();
        world->Step();
        return place;
    }
    Player& Enter(uint32_t number, Vector2 position) {
        Player& player = world->Enter(number, state, &notes[number]);
        world->Send(player, World::huntingGround, position);
        notes[number].timesPut = 0;
        return player;
    }
    // Inside him, as they come with him into a place.
    std::vector<Player*> AddCompanions(const Player& leader) {
        std::vector<Player*> bots;
        for (int i = 0; i < 2; ++i) {
            Player& bot = world->AddBot(leader.place, 5);
            world->Send(bot, leader.place, leader.position);
            bot.leader = leader.handle;
            bots.push_back(&bot);
        }
        return bots;
    }
    void Wait(double seconds) {
        for (double end = world->Time() + seconds; world->Time() < end;)
            world->Step();
    }

    client::CleanWorld clean;
    State state;
    std::map<uint32_t, Notes> notes;
    std::unique_ptr<World> world;
};

TEST_F(WorldTest, TheSameSeedBringsTheSameCourse) {
    auto course = [](uint64_t seed) {
        World world(seed);
        for (int i = 0; i < 20; ++i)
            world.AddBot(World::huntingGround, 8);
        for (int i = 0; i < 1200; ++i)
            world.Step();
        std::vector<float> facts;
        for (const Player* player : world.FindPlace(World::huntingGround)->players)
            facts.insert(facts.end(), {player->position.x, player->position.y, static_cast<float>(player->hp)});
        return facts;
    };
    std::vector<float> first = course(5);
    EXPECT_EQ(first, course(5));
    EXPECT_NE(first, course(6));
}

TEST_F(WorldTest, NobodyWalksThroughAWall) {
    Place& place = Field();
    for (int row = 0; row < 64; ++row)
        place.grid.Set(30, row, {1, 0});
    Player& ada = Enter(1, {28, 60});
    EXPECT_FALSE(world->Walk(ada, ada.position, {33, 60}));
    EXPECT_EQ(notes[1].timesPut, 1);
    EXPECT_FALSE(world->Walk(ada, {33, 60}, {34, 60})) << "whoever says that he is behind it already";
    EXPECT_FALSE(world->Walk(ada, {NAN, 60}, {34, 60}));
    EXPECT_TRUE(world->Walk(ada, ada.position, {29.9f, 63.7f}));
    Wait(2);
    EXPECT_TRUE(world->Walk(ada, ada.position, {30.4f, 64.2f})) << "clients clip corners";
    Wait(1);
    EXPECT_TRUE(world->Walk(ada, ada.position, {33, 66}));
    Wait(2);
    EXPECT_EQ(ada.position, Vector2(33, 66));

    world->Send(ada, World::huntingGround, {29.9f, 63.7f});
    Wait(1);
    EXPECT_TRUE(world->Walk(ada, ada.position, {30.4f, 64.2f}));
    while (place.grid.CanStand(ada.position.x, ada.position.y) && ada.isWalking)
        world->Step();
    ASSERT_FALSE(place.grid.CanStand(ada.position.x, ada.position.y)) << "he clips the corner";
    world->Stop(ada, ada.position);
    EXPECT_FALSE(world->Walk(ada, ada.position, {31.5f, 63.5f})) << "out of the corner on the other side of the wall";
    EXPECT_TRUE(place.grid.CanStand(ada.position.x, ada.position.y)) << "he could never leave it";
}

TEST_F(WorldTest, NobodyCreepsThroughAWallFromCornerToCorner) {
    Place& place = Field();
    for (int row = 0; row < 128; ++row)
        place.grid.Set(row > 62 ? 63 : 64, row, {1, 0});
    place.grid.Set(63, 62, {1, 0});
    Player& ada = Enter(1, {65.5f, 63.5f});
    const std::pair<Vector2, int> ways[] = {{{63.985f, 63.008f}, 3}, {{65.991f, 59.991f}, 2}, {{63.987f, 63.059f}, 3},
                                            {{65.584f, 60.415f}, 3}, {{63.9f, 61.95f}, 10},   {{50, 55}, 20}};
    for (auto [goal, steps] : ways) {
        world->Walk(ada, ada.position, goal);
        for (int i = 0; i < steps; ++i)
            world->Step();
    }
    EXPECT_GT(ada.position.x, 63);
}

TEST_F(WorldTest, NobodyCutsACornerSoFarThatHeComesOutBehindTheWall) {
    Place& place = Field();
    for (int i = 20; i <= 30; ++i) {
        place.grid.Set(i, 30, {1, 0});
        place.grid.Set(30, i, {1, 0});
    }
    Player& ada = Enter(1, {30, 31});
    float half = glm::length(Vector2(0.5f)), steps = 20;
    ASSERT_TRUE(world->Charge(ada, ada.position, {31, 30}, half * steps));
    world->Step();
    ASSERT_EQ(ada.position, Vector2(30.5f, 30.5f));
    world->Walk(ada, ada.position, {29.5f, 29.5f});
    Wait(1);
    EXPECT_GE(ada.position.x, 30);
}

TEST_F(WorldTest, WhoReportsHimselfElsewhereDoesNotGoOnThroughAWall) {
    Place& place = Field();
    for (int i = 0; i <= 60; ++i) {
        place.grid.Set(30, i, {1, 0});
        place.grid.Set(30 + i, 60, {1, 0});
    }
    Player& ada = Enter(1, {29.5f, 61.5f});
    ASSERT_TRUE(world->Walk(ada, ada.position, {29.5f, 50}));
    EXPECT_TRUE(world->Report(ada, {32, 61.2f})) << "his line may be slow";
    Wait(0.5);
    EXPECT_LT(ada.position.x, 30);
}

TEST_F(WorldTest, WhoStopsInAClippedCornerGoesOnFromThere) {
    Place& place = Field();
    place.grid.Set(32, 49, {1, 0});
    place.grid.Set(30, 50, {1, 0}); // in the way from where he last stood, but not from the corner
    Player& ada = Enter(1, {31.94f, 49.51f});
    ASSERT_TRUE(world->Walk(ada, ada.position, {32.4f, 50.1f}));
    while (place.grid.CanStand(ada.position.x, ada.position.y) && ada.isWalking)
        world->Step();
    ASSERT_FALSE(place.grid.CanStand(ada.position.x, ada.position.y));
    world->Stop(ada, ada.position);
    EXPECT_TRUE(world->Walk(ada, ada.position, {14.5f, 65.5f}));
}

TEST_F(WorldTest, NobodyGetsFasterByClaimingIt) {
    Field();
    Player& ada = Enter(1, {20, 60});
    int believed = 0;
    for (int i = 1; i <= 20; ++i) {
        believed += world->Report(ada, ada.position + Vector2(1, 0));
        world->Step();
    }
    EXPECT_GE(believed, 2);
    EXPECT_LE(ada.position.x, 24.1f);
}

// From there his way would lead through a post, so the server goes on by its own reckoning.
TEST_F(WorldTest, NobodyGetsFasterBesideAFence) {
    Place& place = Field();
    for (int column = 1; column < 120; column += 2)
        place.grid.Set(column, 62, {1, 0});
    Player& ada = Enter(1, {0.5f, 60.5f});
    for (float x = 0.5f; x < 100; x += 2) { // no time passes
        world->Walk(ada, {x, 60.5f}, {x, 66.5f});
        world->Report(ada, {x + 2, 60.5f});
    }
    EXPECT_LE(ada.position.x, 4);
}

// Clients tell each way at the end of a frame, and some take longer than others.
TEST_F(WorldTest, WhoeverTellsHisWaysUnevenlyIsNotPutBack) {
    Field();
    Player& ada = Enter(1, {5.5f, 60});
    ada.runs = 7.5f;
    double start = world->Time();
    for (int i = 0; i < 60; ++i) {
        constexpr double late = 0.1;
        while (world->Time() < start + i / ada.runs + (i % 2 ? late : 0))
            world->Step();
        Vector2 corner(5.5f + static_cast<float>(i), 60);
        ASSERT_TRUE(world->Walk(ada, corner, corner + Vector2(1, 0))) << i;
    }
}

// Each word of his is late by something else.
TEST_F(WorldTest, WhoseLineIsUnevenIsNotPutBack) {
    Field();
    Player& ada = Enter(1, {5, 60});
    ASSERT_TRUE(world->Walk(ada, {5, 60}, {105, 60}));
    double start = world->Time();
    for (int i = 1; i <= 20; ++i) {
        constexpr double late = 0.8;
        double told = i * late;
        while (world->Time() < start + told + (i % 2 ? late : 0))
            world->Step();
        ASSERT_TRUE(world->Report(ada, {5 + told * ada.runs, 60})) << i;
    }
}

TEST_F(WorldTest, WhoRunsOneWayIsNotBelievedToHaveRunTheOther) {
    Field();
    Player& ada = Enter(1, {60, 60});
    ASSERT_TRUE(world->Walk(ada, ada.position, {90, 60}));
    Wait(3);
    EXPECT_FALSE(world->Stop(ada, {45, 60}));
    EXPECT_GT(ada.position.x, 70);
}

TEST_F(WorldTest, WhatHeSaidBeforeHeHeardOfItPutsNobodyBackAgain) {
    Field();
    Player& ada = Enter(1, {30, 60});
    world->Send(ada, World::huntingGround, {20, 60});
    for (int timesPut : {1, 2}) { // by that, and by what he claims once he has heard of it
        EXPECT_FALSE(world->Report(ada, {32, 60}));
        EXPECT_FALSE(world->Walk(ada, {33, 60}, {40, 60}));
        EXPECT_EQ(notes[1].timesPut, timesPut);
        EXPECT_TRUE(world->Walk(ada, {20, 60}, {40, 60}));
    }
}

// The stick looks only at where his next step ends.
TEST_F(WorldTest, WhoIsSteeredCutsCornersFurtherThanOthers) {
    Place& place = Field();
    place.grid.Set(30, 60, {1, 0});
    Player& ada = Enter(1, {30.1f, 61.05f});
    EXPECT_TRUE(world->Walk(ada, ada.position, {31.4f, 60.5f}));
    Wait(1);
    EXPECT_TRUE(world->Stop(ada, {31.4f, 60.5f}));
    EXPECT_EQ(notes[1].timesPut, 0);
}

TEST_F(WorldTest, WhoseLeapEndsHisWalkIsNotPutBack) {
    constexpr int charge = 8;
    Place& place = Field();
    Player& ada = Enter(1, {20, 60});
    world->SetLevel(ada, 12);
    Handle leftBehind = world->AddMonster(place, boar, 1, {18, 60}).handle;
    ASSERT_TRUE(world->Walk(ada, ada.position, {40, 60}));
    ASSERT_TRUE(world->Cast(ada, charge, leftBehind, {26, 60}, 90));
    world->Stop(ada, {20, 60}); // where his client was when he leapt
    EXPECT_EQ(notes[1].timesPut, 0);
    EXPECT_EQ(ada.position, Vector2(26, 60));
}

TEST_F(WorldTest, FacesSomewhereWhateverAClientSays) {
    for (auto [said, faced] : {std::pair(90.0f, 90.0f), {-90, 270}, {1080, 0}, {NAN, 0}, {INFINITY, 0}})
        EXPECT_EQ(FullTurn(said), faced) << said;
}

TEST_F(WorldTest, ChargesAreShortAndRare) {
    Field();
    Player& ada = Enter(1, {60, 60});
    EXPECT_TRUE(world->Charge(ada, {60, 60}, {65, 60}, 25));
    Wait(0.3);
    EXPECT_TRUE(world->Stop(ada, {65, 60})) << "where a client is after it";
    EXPECT_FALSE(world->Charge(ada, {65, 60}, {70, 60}, 25)) << "so soon";
    Wait(1);
    EXPECT_FALSE(world->Charge(ada, {70, 60}, {90, 60}, 25)) << "so far";
    Wait(1);
    EXPECT_NEAR(ada.position.x, 75, 0.5f) << "he walks instead";
}

TEST_F(WorldTest, AStrikeReachesAsFarAsTheSkillAndALittleMore) {
    Place& place = Field();
    struct Case {
        float distance;
        bool isFine;
    };
    for (Case one : {Case{1, true}, Case{4.4f, true}, Case{4.6f, false}, Case{20, false}}) {
        Player& ada = Enter(1, {60, 60});
        Monster& monster = world->AddMonster(place, boar, 0, ada.position + Vector2(one.distance, 0));
        EXPECT_EQ(world->Cast(ada, slash, monster.handle, ada.position, 0), one.isFine) << one.distance;
        EXPECT_FALSE(world->Cast(ada, slash, monster.handle, ada.position, 0)) << "nobody strikes twice at once";
        EXPECT_FALSE(world->Cast(ada, 6, monster.handle, ada.position, 0)) << "he has not learned it";
        Wait(0.5);
        EXPECT_EQ(monster.hp < monster.strength.maxHp, one.isFine) << one.distance;
        world->Leave(ada);
    }
}

TEST_F(WorldTest, ADropIsForWhoStruckFirstUntilHisTimeIsOver) {
    Place& place = Field();
    Player& ada = Enter(1, {60, 60});
    Player& bram = Enter(2, {61, 60});
    world->SetLevel(ada, 12);
    Monster& monster = world->AddMonster(place, boar, 0, {60, 61});
    world->Hurt(ada, monster, {1});
    world->Hurt(bram, monster, {100000});
    ASSERT_TRUE(monster.IsDead());
    EXPECT_EQ(ada.Kept().experience, ExperienceOf(monster.strength.maxHp, monster.level));
    EXPECT_EQ(bram.Kept().experience, 0);
    auto drop = std::find_if(place.figures.begin(), place.figures.end(),
                             [](const auto& figure) { return KindOf(figure->handle) == Kind::Drop; });
    ASSERT_NE(drop, place.figures.end());
    Handle handle = (*drop)->handle;
    EXPECT_FALSE(world->Take(bram, handle));
    Wait(31);
    world->Send(bram, World::huntingGround, {70, 60});
    EXPECT_FALSE(world->Take(bram, handle)) << "from too far";
    world->Send(bram, World::huntingGround, {61, 60});
    EXPECT_TRUE(world->Take(bram, handle));
    EXPECT_EQ(bram.Kept().bag.size(), 1u);
    EXPECT_FALSE(world->Take(ada, handle)) << "it is gone";
}

TEST_F(WorldTest, AFullBagLeavesThingsWhereTheyAre) {
    Field();
    Player& ada = Enter(1, {60, 60});
    ada.Kept().cells = 2;
    EXPECT_TRUE(world->Give(ada, 40001, 98));
    EXPECT_FALSE(world->Give(ada, 40001, 101)) << "99 make a pile";
    EXPECT_TRUE(world->Give(ada, 40001, 100));
    ASSERT_EQ(ada.Kept().bag.size(), 2u);
    EXPECT_EQ(ada.Kept().bag[1].count, 99);
    EXPECT_THAT(notes[1].told, testing::ElementsAre("Your bag is full."));
}

TEST_F(WorldTest, MonstersHuntGiveUpAndComeBackUnhurt) {
    Place& place = Field();
    Player& ada = Enter(1, {60, 60});
    world->SetLevel(ada, 12);
    ada.isArriving = false;
    Monster& monster = world->AddMonster(place, boar, 0, {60, 64});
    Wait(4);
    EXPECT_LT(ada.hp, ada.strength.maxHp) << "it strikes who comes near";
    EXPECT_LT(glm::length(monster.position - ada.position), 3);
    world->Hurt(ada, monster, {20});
    world->Walk(ada, ada.position, {60, 20});
    Wait(25);
    EXPECT_EQ(monster.hp, monster.strength.maxHp);
    EXPECT_EQ(monster.target, 0u);
    EXPECT_LT(glm::length(monster.position - monster.home), 5);

    for (int row = 0; row < 128; ++row)
        place.grid.Set(50, row, {1, 0});
    world->Send(ada, World::huntingGround, {49, 64});
    monster.target = ada.handle;
    Wait(3);
    EXPECT_EQ(monster.target, 0u) << "there is a wall between";
}

// An open lesson may stop him in the middle of a fight.
TEST_F(WorldTest, WhereNewcomersHuntBlowsAreOnlyPaidBackAndNobodyFalls) {
    constexpr int slime = 101;
    Place& place = Field();
    Player& ada = Enter(1, {60, 60});
    ada.isArriving = false;
    Monster& monster = world->AddMonster(place, slime, 0, {60, 61});
    world->Hurt(ada, monster, {1});
    Wait(3);
    int64_t hurt = ada.hp;
    EXPECT_LT(hurt, ada.strength.maxHp);
    Wait(2); // before he recovers
    EXPECT_EQ(ada.hp, hurt);
    for (int blow = 0; blow < 100; ++blow) {
        monster.hp = monster.strength.maxHp;
        world->Hurt(ada, monster, {1});
        Wait(1);
    }
    EXPECT_FALSE(ada.IsDead());
}

TEST_F(WorldTest, NothingThatLivesThereBitesAroundPeople) {
    Place& place = Field();
    place.people = {{60, 60}};
    Player& ada = Enter(1, {61, 60});
    world->SetLevel(ada, 12);
    ada.isArriving = false;
    Monster& wild = world->AddMonster(place, boar, 0, {62, 60}, &client::XCfgRefreshMonsterMgr::SP().Rows().front());
    Wait(4);
    EXPECT_EQ(ada.hp, ada.strength.maxHp);
    wild.spawn = nullptr; // somebody has put it there
    Wait(4);
    EXPECT_LT(ada.hp, ada.strength.maxHp);
}

TEST_F(WorldTest, OneCanStepAsideFromTheBlowOfABoss) {
    constexpr int tusker = 111;
    Place& place = Field();
    struct Case {
        const char* what;
        Vector2 aside;
        bool isHit;
    };
    for (Case one : {Case{"stays", {0, 0}, true}, Case{"steps aside", {0, 6}, false}}) {
        Player& ada = Enter(1, {60, 60});
        world->SetLevel(ada, 30);
        ada.isArriving = false;
        Monster& boss = world->AddMonster(place, tusker, 0, {63, 60});
        notes[1].course.clear();
        world->Hurt(ada, boss, {1});
        while (!notes[1].course[boss.handle].ends_with('c'))
            world->Step();
        int64_t before = ada.hp;
        if (one.aside != Vector2(0))
            world->Walk(ada, ada.position, ada.position + one.aside);
        Wait(2.2);
        EXPECT_EQ(ada.hp < before, one.isHit) << one.what;
        boss.isGone = true;
        world->Leave(ada);
    }
}

TEST_F(WorldTest, CompanionsWalkOnBothSidesOfTheirLeader) {
    Field();
    Player& ada = Enter(1, {40, 60});
    ada.isArriving = false;
    std::vector<Player*> bots = AddCompanions(ada);
    EXPECT_NE(bots[0]->name, bots[1]->name);
    world->Walk(ada, ada.position, {60, 60});
    Wait(8);
    float first = bots[0]->position.y - ada.position.y, second = bots[1]->position.y - ada.position.y;
    EXPECT_NEAR(std::abs(first), 1.8f, 0.6f);
    EXPECT_NEAR(first, -second, 0.6f);
    EXPECT_NEAR(bots[0]->position.x, ada.position.x, 1);
}

TEST_F(WorldTest, CompanionsStepOutOfTheirLeaderWhereThereIsRoom) {
    Place& place = Field();
    constexpr int narrow = 20;
    for (int column : {narrow - 1, narrow, narrow + 1}) {
        for (int row : {narrow - 1, narrow, narrow + 1})
            place.grid.Set(column, row, {static_cast<uint8_t>(column != narrow || row != narrow), 0});
    }
    for (float middle : {60.5f, narrow + 0.5f}) {
        Player& ada = Enter(1, {middle, middle});
        ada.isArriving = false;
        std::vector<Player*> bots = AddCompanions(ada);
        Wait(1);
        Vector2 first = bots[0]->position - ada.position, second = bots[1]->position - ada.position;
        EXPECT_NEAR(glm::length(first), middle > narrow + 1 ? 1.8f : 0, 0.1f);
        EXPECT_NEAR(glm::length(first + second), 0, 0.1f) << "one goes to each side";
        world->Turn(ada, ada.facing + 90);
        Wait(1);
        EXPECT_EQ(bots[0]->position - ada.position, first) << "he only turns";
        world->Leave(ada);
    }
}

TEST_F(WorldTest, CompanionsStandInNobodyWhomTheirLeaderVisits) {
    Place& place = Field();
    Player& ada = Enter(1, {60, 60});
    ada.isArriving = false;
    place.people = {{61.8f, 60}, {58.2f, 60}};
    std::vector<Player*> bots = AddCompanions(ada);
    world->Send(*bots[0], World::huntingGround, place.people[0]);
    Wait(2);
    for (const Player* bot : bots) {
        EXPECT_GT(glm::distance(bot->position, ada.position), 0.9f);
        for (Vector2 person : place.people)
            EXPECT_GT(glm::distance(bot->position, person), 0.9f);
    }
}

TEST_F(WorldTest, CompanionsBesideAWallStepOutOfTheirLeaderAlsoInAFight) {
    Place& place = Field();
    constexpr int wall = 50;
    for (int row = 0; row < 128; ++row)
        place.grid.Set(wall, row, {1, 0});
    for (uint32_t away : {0, 2, 8}) { // their prey; at first there is none
        Player& ada = Enter(1 + away, {wall + 1.5f, 20 + 10 * away});
        ada.isArriving = false;
        std::vector<Player*> bots = AddCompanions(ada);
        const Monster* prey = away > 0 ? &world->AddMonster(place, boar, 0, ada.position + Vector2(0, away)) : nullptr;
        ada.target = prey ? prey->handle : 0;
        Wait(2);
        for (const Player* bot : bots)
            EXPECT_GT(glm::distance(bot->position, ada.position), 0.9f) << away;
        EXPECT_GT(glm::distance(bots[0]->position, bots[1]->position), 0.9f) << away;
        EXPECT_TRUE(!prey || prey->hp < prey->strength.maxHp) << "they strike it all the same";
    }
}

// A program of its own, since tables stay as they were first read.
TEST(WrongTables, AreToldWithTheirRowAndAllOthersAreThere) {
    constexpr int hall = 3002, vhal = 112;
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto play = [] {
        engine::UsePackedGame();
        client::test::FillTable<client::XCfgMonster>("Entityid int\tLevel int\tMaxHp long\tEntityType byte\n"
                                                     "110\t26\t100\t0\n112\t30\t100\t1\n");
        client::XCfgMonsterMgr::SP().GetConfig(vhal);
        World world;
        const Place& place = *world.FindPlace(hall);
        std::exit(place.monsters.size() == 1 && place.monsters[0]->id == vhal ? 0 : 1);
    };
    EXPECT_EXIT(play(), testing::ExitedWithCode(0), "place 3002: monster 110 can't have the EntityType 0");
}

TEST_F(WorldTest, AlliesSpareTheirTeamAndTheirGuild) {
    enum { peace, allies, everybody, justice };
    Player &ada = Enter(1, {40, 60}), &ben = Enter(2, {42, 60});
    ada.Kept().pkMode = everybody;
    EXPECT_FALSE(world->IsFoe(ada, ben)) << "he is still loading the place";
    ben.isArriving = false;
    struct Case {
        int mode;
        bool isInTeam, isInGuild, strikes;
    };
    for (const Case& one : {Case{peace, false, false, false},
                            {allies, false, false, true},
                            {allies, true, false, false},
                            {allies, false, true, false},
                            {everybody, true, true, true},
                            {justice, false, false, false}}) {
        ada.Kept().pkMode = one.mode;
        ada.team = ben.team = one.isInTeam ? 1 : 0;
        ada.Kept().guildId = ben.Kept().guildId = one.isInGuild ? 1 : 0;
        EXPECT_EQ(world->IsFoe(ada, ben), one.strikes) << one.mode;
    }
}

TEST_F(WorldTest, WhoeverComesStandsBesideThoseWhoAreThere) {
    std::vector<const Player*> all;
    for (uint32_t number = 1; number <= 12; ++number) {
        const Player& newcomer = world->Enter(number, state, &notes[number]);
        for (const Player* other : all)
            EXPECT_GT(glm::distance(other->position, newcomer.position), 1) << number;
        all.push_back(&newcomer);
    }
    EXPECT_LT(glm::distance(all.front()->position, all.back()->position), 8);
}

TEST_F(WorldTest, MonstersGoAroundWalls) {
    Place& place = Field();
    for (int row = 50; row < 70; ++row)
        place.grid.Set(62, row, {1, 0});
    Player& ada = Enter(1, {60, 60});
    ada.isArriving = false;
    Monster& monster = world->AddMonster(place, boar, 0, {66, 60});
    monster.target = ada.handle;
    bool isInWall = false;
    for (int i = 0; i < 200 && ada.hp == ada.strength.maxHp; ++i) {
        world->Step();
        isInWall |= monster.position.x > 62.3f && monster.position.x < 62.7f && monster.position.y > 51 &&
                    monster.position.y < 69;
    }
    EXPECT_LT(ada.hp, ada.strength.maxHp);
    EXPECT_FALSE(isInWall);
}

TEST_F(WorldTest, WhoeverStillStrikesInheritsTheFight) {
    Place& place = Field();
    Player& ada = Enter(1, {60, 60});
    Player& bram = Enter(2, {61, 60});
    Monster& monster = world->AddMonster(place, boar, 0, {60, 61});
    ASSERT_TRUE(world->Cast(ada, slash, monster.handle, ada.position, 0));
    Wait(0.5);
    ASSERT_TRUE(world->Cast(bram, slash, monster.handle, bram.position, 0));
    Wait(0.5);
    EXPECT_EQ(monster.owner, ada.handle);
    world->Kill(ada, &monster);
    Wait(0.5);
    EXPECT_EQ(monster.target, bram.handle);
    EXPECT_EQ(monster.owner, bram.handle);
    EXPECT_LT(monster.hp, monster.strength.maxHp);
}

TEST_F(WorldTest, GatesAskForALevelAndMayBeShut) {
    constexpr int stonehaven = 1002;
    Place& place = Field();
    auto gate = std::find_if(place.gates.begin(), place.gates.end(),
                             [](const Gate* one) { return one->row->ToSceneId() == stonehaven; });
    ASSERT_NE(gate, place.gates.end());
    Player& ada = Enter(1, {60, 60});
    auto passAt = [&](int level) {
        world->SetLevel(ada, level);
        world->Send(ada, World::huntingGround, {60, 60});
        Wait(0.1);
        world->Send(ada, World::huntingGround, (*gate)->position);
        Wait(1);
        return ada.place;
    };
    (*gate)->isOpen = false;
    EXPECT_EQ(passAt(20), World::huntingGround);
    (*gate)->isOpen = true;
    EXPECT_EQ(passAt(19), World::huntingGround);
    EXPECT_THAT(notes[1].told, testing::ElementsAre("This way is shut for now.", "Come back at Lv.20."));
    EXPECT_EQ(passAt(20), stonehaven);
    Wait(1);
    EXPECT_EQ(ada.place, stonehaven) << "he does not go back at once";
}

// Else clients put him at the end of his walk.
TEST_F(WorldTest, WhoeverStrikesOrDiesStopsFirst) {
    Place& place = Field();
    Player& ada = Enter(1, {60, 60});
    Player& bo = Enter(2, {62, 60});
    Monster& monster = world->AddMonster(place, boar, 0, {61, 61});
    Wait(1); // until they see each other
    notes[1].course.clear();
    ASSERT_TRUE(world->Walk(bo, bo.position, {62, 50}));
    Wait(0.1);
    ASSERT_TRUE(world->Cast(bo, slash, monster.handle, bo.position, 0));
    EXPECT_EQ(notes[1].course[bo.handle], "wsc");
    Wait(1);
    ASSERT_TRUE(world->Walk(bo, bo.position, {62, 50}));
    world->Kill(bo, &ada);
    EXPECT_EQ(notes[1].course[bo.handle], "wscwsd");
}

TEST_F(WorldTest, TheDeadReturnAsTheyLikeOrByThemselves) {
    Field();
    Player& ada = Enter(1, {20, 20});
    world->Kill(ada, nullptr);
    world->Revive(ada, true);
    EXPECT_EQ(ada.position, Vector2(20, 20));
    world->Kill(ada, nullptr);
    EXPECT_FALSE(world->Walk(ada, ada.position, {21, 20}));
    Wait(29);
    EXPECT_TRUE(ada.IsDead());
    Wait(2);
    EXPECT_EQ(ada.hp, ada.strength.maxHp);
    EXPECT_TRUE(ada.strength.isSafe);
    Wait(7);
    EXPECT_FALSE(ada.strength.isSafe);
}

TEST_F(WorldTest, WhoFallsHasLostAllThatHelpedHimAndLiesThereWhenTheServerEnds) {
    Field();
    Player& ada = Enter(1, {20, 20});
    for (int buff : {201, 203, 202}) // the last one takes the place of the first
        world->AddBuff(ada, buff);
    EXPECT_THAT(notes[1].buffs, testing::ElementsAre(202, 203));
    world->Kill(ada, nullptr);
    EXPECT_TRUE(notes[1].buffs.empty());
    EXPECT_LT(ada.Kept().hp, 0);
}

TEST_F(WorldTest, HealthThatIsCutIsTold) {
    Field();
    Player& ada = Enter(1, {20, 20});
    world->SetLevel(ada, 10);
    world->Step();
    notes[1].changes = 0;
    ada.level = 5; // as if he had taken something off
    world->Recount(ada);
    world->Step();
    EXPECT_EQ(ada.hp, ada.strength.maxHp);
    EXPECT_TRUE(notes[1].changes & Fighter::Hp);
    EXPECT_TRUE(notes[1].changes & Fighter::Mp);
}

TEST_F(WorldTest, LevelsBringStrengthAndSkills) {
    Field();
    Player& ada = Enter(1, {20, 20});
    world->AddExperience(ada, ExperienceFor(1) + ExperienceFor(2) + ExperienceFor(3) + ExperienceFor(4) + 7);
    EXPECT_EQ(ada.level, 5);
    EXPECT_EQ(ada.Kept().experience, 7);
    EXPECT_EQ(ada.strength.maxHp, 200);
    EXPECT_EQ(ada.strength.attack.least, 13);
    EXPECT_FALSE(world->Improve(ada, slash)) << "that is for level 6";
    world->SetLevel(ada, 6);
    EXPECT_FALSE(world->Improve(ada, slash)) << "it costs 800 coins";
    ada.Kept().coins = 1000;
    EXPECT_EQ(world->Improve(ada, slash), 2);
    EXPECT_EQ(ada.Kept().coins, 200);
}

TEST_F(WorldTest, BotsFightForTenMinutesAndLeaveNothingBehind) {
    for (int i = 0; i < 150; ++i)
        world->AddBot(World::huntingGround, 1 + i % 20);
    for (int i = 0; i < 50; ++i)
        world->AddBot(World::firstPlace, 1);
    auto memory = [] { return mallinfo2().uordblks + mallinfo2().hblkhd; };
    size_t afterTheFirst = 0;
    int64_t experience = 0;
    for (int second = 1; second <= 600; ++second) {
        Wait(1);
        for (int number : {World::huntingGround, World::firstPlace}) {
            const Place& place = *world->FindPlace(number);
            for (const auto& figure : place.figures)
                ASSERT_TRUE(KindOf(figure->handle) == Kind::Gate ||
                            place.grid.CanStand(figure->position.x, figure->position.y))
                    << figure->name << " stands in a wall at " << figure->position.x << ", " << figure->position.y;
        }
        if (second == 60)
            afterTheFirst = memory();
    }
    for (const Player* bot : world->FindPlace(World::huntingGround)->players)
        experience += bot->Kept().experience;
    EXPECT_GT(experience, 1000);
    EXPECT_LE(static_cast<double>(memory()), static_cast<double>(afterTheFirst) * 1.05);
}

} // namespace

} // namespace sandbox
