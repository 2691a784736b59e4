// What players, monsters and the main player have of their own.
#include "client/core/ask/Ground.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Things.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/XCfgMonster.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Notes what the interface is told.
class Ear : public Object {
    DESCRIBED(Ear, Object)

public:
    explicit Ear(std::vector<int> events) { XEventManager::SP().AddHandler({this, &Ear::Hear}, events); }
    void Hear(int evt, Arguments) {
        heard.push_back(evt);
        act();
    }
    std::vector<int> heard;
    // Runs after the event is noted, so heard.size() already counts the event being handled. A
    // test may replace it to act in the middle of an event.
    std::function<void()> act = [] {};
};
DESCRIBE(Ear) {}

// Sets up a main player with ID 1 on flat ground at height 0, with fake bodies in place of loaded
// ones. Others join him through Appear, by way of the same registry.
class PeopleTest : public testing::Test {
protected:
    PeopleTest() {
        FakeBody::Provide();
        ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
        registry.SetMainPlayer(&player);
        player.ID = 1;
    }
    // Lets someone appear through a server message. The handle has the kind in its upper 32 bits
    // and the number in the lower, so a monster 7 and a player 7 are two entities. The cast is to
    // a reference, so an object of another type throws std::bad_cast instead of giving a null
    // pointer.
    template <class T>
    T& Appear(tagEntityType kind, uint32_t number) {
        // An entry takes six bytes: the attribute in two and its value in four, low byte first,
        // here 50 hit points. The braces around the attribute make the compiler refuse a number
        // that doesn't fit into one byte.
        std::vector<uint8_t> alive{uint8_t{EPD::PROP_CREATURE_HP}, 0, 50, 0, 0, 0};
        SLogicEntityAppear message{.entityHandle = static_cast<uint64_t>(kind) << 32 | number, .entityName = "Bo"};
        // A monster shows this number as its weapon model, while a player given the same number
        // keeps a scale of 1.
        message.nAux1 = 31;
        message.properties = alive;
        registry.EntityAppear(message);
        return dynamic_cast<T&>(*registry.GetObject(message.entityHandle));
    }

    // Declared before the player, so it is constructed before him and destroyed after him.
    CleanWorld world;
    XMainPlayer player;
    XObjectManager& registry = XObjectManager::SP();
};

TEST_F(PeopleTest, WhoIsGoneIsNoTargetAnyMore) {
    Ear ear({EEvent::Hide_TargetUI});
    auto& wolf = Appear<XMonster>(tagEntityType::enMonster, 7);
    auto& bo = Appear<XPlayer>(tagEntityType::enActor, 7);
    // Each ending belongs to the entry of who at the same index. The same wolf and bo are touched
    // again in later rounds, so wolf and bo have to stay usable after EntityDisappear.
    const std::function<void()> ends[] = {[&] { registry.EntityDisappear(wolf.ID); },
                                          [&] { registry.EntityDisappear(bo.ID); }, [&] { wolf.OnCancelSelect(); },
                                          [&] { bo.OnCancelSelect(); }, [&] { wolf.SetHp(0); }};
    XGameObject* const who[] = {&wolf, &bo, &wolf, &bo, &wolf};
    for (size_t i = 0; i < std::size(ends); ++i) {
        SCOPED_TRACE(i);
        who[i]->OnTouchDown({});
        EXPECT_EQ(player.TargetID, who[i]->ID);
        // Forgets what the touch itself may have raised, so that the one event counted below comes
        // from the ending.
        ear.heard.clear();
        ends[i]();
        EXPECT_EQ(player.TargetID, 0u);
        EXPECT_EQ(ear.heard.size(), 1u);
    }
}

TEST_F(PeopleTest, DeadMonstersLeaveTheRegistry) {
    // A Ref turns empty when its object is destroyed, which tells destruction apart from removal
    // from the registry. The first Breathe does the removal, the second the destruction.
    Ref<XMonster> wolf = &Appear<XMonster>(tagEntityType::enMonster, 7);
    wolf->SetHp(0);
    registry.Breathe();
    EXPECT_FALSE(registry.GetObject(uint64_t{1} << 32 | 7));
    registry.Breathe();
    EXPECT_FALSE(wolf) << "nobody is in one of its functions any more";
}

TEST_F(PeopleTest, EachSignInBeginsAfresh) {
    constexpr uint8_t vocation = 2;
    std::vector<uint8_t> block{
        EPD::PROP_ACTOR_VOCATION,    0, vocation, 0, 0, 0, EPD::PROP_CREATURE_HP,  0, 9, 0, 0, 0,
        EPD::PROP_ACTOR_RIDE_USE_ID, 0, 3,        0, 0, 0, EPD::PROP_ACTOR_CIRCLE, 0, 1, 0, 0, 0};
    XDynamicAttrMgr attributes;
    attributes.UpdateDynAttrs(block);
    Ear ear({EEvent::UI_Show});
    // Both rounds use the same attributes, so anything OnLogin left behind from the first session
    // would show up in the second.
    for (int i = 0; i < 2; ++i) {
        SCOPED_TRACE(i);
        player.IsServerInit = true;
        // The circle rises from nothing to 1 here, but as part of the sign-in, so it must not
        // raise UI_Show as a rise during play might.
        player.UpdateDynAttrs(attributes);
        // The literal holds two backslashes between the names, as each is escaped.
        player.SplitNames("Ada\\\\Guild");
        EXPECT_EQ(player.Vocation, vocation);
        EXPECT_EQ(player.MountIndex(), 3);
        EXPECT_TRUE(ear.heard.empty()) << "he was reborn long ago";
        player.OnMainPlayerAppear();
        EXPECT_TRUE(player.IsEnter());

        player.OnLogin();
        EXPECT_FALSE(player.IsEnter() || player.IsServerInit);
        EXPECT_TRUE(player.DynamicAttrs().AllAttr().empty());
        EXPECT_EQ(player.MountIndex(), 0);
        EXPECT_EQ(player.Vocation, 0);
        EXPECT_EQ(player.Name(), "");
    }
}

TEST_F(PeopleTest, WhoSignsInDeadLiesThere) {
    player.IsServerInit = true;
    player.SetHp(0);
    player.OnMainPlayerAppear();
    EXPECT_EQ(player.GetCurrentBehaviourStateID(), EStateId::esDead);
}

TEST_F(PeopleTest, OnlyWhoRevivesIsToldSo) {
    Ear ear({EEvent::Main_Revive});
    // OnLogin comes first, so hit points of the session before are no longer there to compare
    // with. That is why going from 0 to 9 across two sign-ins is no revival, while the same change
    // within one session raises Main_Revive once.
    auto signIn = [this](int64_t hp) {
        player.OnLogin();
        player.IsServerInit = true;
        player.SetHp(hp);
        player.OnMainPlayerAppear();
    };
    signIn(0);
    signIn(9);
    EXPECT_EQ(player.GetCurrentBehaviourStateID(), EStateId::esIdle);
    signIn(0);
    EXPECT_TRUE(ear.heard.empty());
    world.Expect("effect_22516"); // there are none in a test
    player.SetHp(9);
    EXPECT_EQ(ear.heard.size(), 1u);
}

TEST_F(PeopleTest, NobodySignsInInMidAirOrCasting) {
    player.IsServerInit = true;
    player.SetHp(9);
    player.OnMainPlayerAppear();
    // Neither the jump nor the spell is finished before OnLogin, which therefore has to end both
    // itself.
    player.Jump(0, 0, 0.1f);
    player.SpellFinishTick = 5;
    player.OnLogin();
    player.IsServerInit = true;
    player.SetHp(9);
    player.OnMainPlayerAppear();
    EXPECT_EQ(player.GetCurrentBehaviourStateID(), EStateId::esIdle);
    EXPECT_EQ(player.SpellFinishTick, 0);
    EXPECT_TRUE(player.Jump(0, 0, 0)) << "no jump is open any more";
}

TEST_F(PeopleTest, GainsAreShownButNotWhatHeSignsInWith) {
    // Static, so that the lambda reaches it without a capture. It outlives the test, so it is
    // cleared before use in case the test runs again in the same process.
    static std::vector<std::pair<int, int>> shown;
    shown.clear();
    ask::promptGain.AnswerWith([](int item, int count) { shown.emplace_back(item, count); });
    auto tell = [this](int attribute, uint32_t value) {
        XDynamicAttrMgr changes;
        changes.Set(attribute, value);
        player.UpdateDynAttrs(changes);
    };
    // Reading the value before it was ever told must not leave a 0 behind that would turn the 7
    // told next into a gain.
    player.YuanBao(); // a window that asks too early
    tell(EPD::PROP_ACTOR_YUANBAO, 7);
    tell(EPD::PROP_ACTOR_COIN, 100);
    player.OnMainPlayerAppear();
    EXPECT_TRUE(shown.empty());
    // Coins go from 100 to 150, which shows 50 of item 5418, and then down to 20, which shows
    // nothing. The other currency goes from 7 to 8 and shows 1 of item 5419.
    tell(EPD::PROP_ACTOR_COIN, 150);
    tell(EPD::PROP_ACTOR_COIN, 20);
    tell(EPD::PROP_ACTOR_YUANBAO, 8);
    EXPECT_EQ(shown, (std::vector<std::pair<int, int>>{{5418, 50}, {5419, 1}}));
    EXPECT_EQ(player.Gained(EPD::PROP_ACTOR_YUANBAO), 1);
    EXPECT_EQ(player.Gained(EPD::PROP_ACTOR_COIN), 0) << "that was before";
    player.OnLogin();
    // After OnLogin the first value is a new starting point, so going from 8 to 1000 is no gain of
    // 992.
    tell(EPD::PROP_ACTOR_YUANBAO, 1000);
    EXPECT_EQ(shown.size(), 2u);
}

TEST_F(PeopleTest, ScriptsKeepTheAccountAndWindowsHearOfIt) {
    ScriptRuntime scripts({});
    scripts.SetGlobal("player", Value(&player));
    Ear ear({EEvent::Attr_GameMoney, EEvent::Attr_Power, EEvent::CharInfo_UpdateLingDan});
    // A GameMoney of -10 is kept as 0 but still raises its event. The second Power = 5 changes
    // nothing and raises none, so Attr_Power is heard once.
    scripts.Run("player.GameMoney = -10 player.Power = 5 player.Power = 5 player.WuLi = 1 player.BagSize = 40 "
                "player.Level = 7");
    EXPECT_EQ(player.Level(), 7);
    EXPECT_EQ(player.GameMoney, 0);
    EXPECT_EQ(player.BagSize, 40u);
    EXPECT_EQ(ear.heard,
              (std::vector<int>{EEvent::Attr_GameMoney, EEvent::Attr_Power, EEvent::CharInfo_UpdateLingDan}));
    player.OnLogin();
    EXPECT_EQ(player.Power + player.BagSize, 0u);
}

TEST_F(PeopleTest, AMarkStandsOverTheOwnerOfABoss) {
    auto withBoard = [this](uint32_t number) {
        return dynamic_cast<FakeBody&>(*Appear<XPlayer>(tagEntityType::enActor, number).Avatar()).MakeBoard();
    };
    // Frees the number 1 for the player whom the boss gets as its owner below.
    player.ID = 99;
    auto& boss = Appear<XMonster>(tagEntityType::enMonster, 7);
    const FakeBoard &bo = *withBoard(1), &ivy = *withBoard(2);
    boss.SetVestHandel(1);
    EXPECT_TRUE(bo.isOwner);
    boss.SetVestHandel(2);
    EXPECT_TRUE(!bo.isOwner && ivy.isOwner);
    auto& other = Appear<XMonster>(tagEntityType::enMonster, 8);
    // Ivy now owns two bosses. Her mark must last until the second of them dies, so the death of
    // one may not simply clear it.
    other.SetVestHandel(2);
    other.SetHp(0);
    EXPECT_TRUE(ivy.isOwner) << "the first one is still his";
    boss.SetHp(0);
    EXPECT_FALSE(ivy.isOwner);
    // With a dungeon ID of 3 the boss still gets its owner, but no mark is shown.
    ask::dungeonId.AnswerWith([] { return 3; });
    boss.SetVestHandel(1);
    EXPECT_FALSE(bo.isOwner);
}

TEST_F(PeopleTest, NobodySignsInWithThePoseOfWhoWasHereBefore) {
    player.IsServerInit = true;
    player.SetHp(9);
    player.StartProduct();
    // The pose is still held here, so OnLogin has to end it: the next body begins with Idle, and
    // StartProduct is accepted again instead of being taken for already running.
    player.OnLogin();
    player.OnMainPlayerAppear();
    EXPECT_EQ(dynamic_cast<FakeBody&>(*player.Avatar()).clips.back(), EAnimName::Idle);
    EXPECT_TRUE(player.StartProduct());
}

TEST_F(PeopleTest, ChangesOfThePlayerAreToldByTheirGroups) {
    Ear ear({EEvent::Main_PropLevel, EEvent::Main_PropHpMp, EEvent::Main_PropMoney});
    XDynamicAttrMgr changes;
    // Hit points and their maximum belong to one group, so the three changes raise two events.
    // Money is listened for but not changed, and the same changes on another player raise nothing.
    for (int id : {EPD::PROP_CREATURE_LEVEL, EPD::PROP_CREATURE_HP, EPD::PROP_CREATURE_MAXHP})
        changes.Set(id, 5);
    Appear<XPlayer>(tagEntityType::enActor, 7).UpdateDynAttrs(changes);
    EXPECT_TRUE(ear.heard.empty());
    player.UpdateDynAttrs(changes);
    EXPECT_EQ(ear.heard, (std::vector<int>{EEvent::Main_PropLevel, EEvent::Main_PropHpMp}));
}

TEST_F(PeopleTest, WhatOnlyPlayersHaveIsAnErrorOnOthers) {
    XDynamicAttrMgr changes;
    changes.Set(EPD::PROP_ACTOR_CIRCLE, 1);
    Appear<XPlayer>(tagEntityType::enActor, 7).UpdateDynAttrs(changes);
    // The player before took the attribute without a message; only the monster reports it, naming
    // the index and the value.
    world.Expect("index=44value= 1");
    Appear<XMonster>(tagEntityType::enMonster, 7).UpdateDynAttrs(changes);
}

TEST_F(PeopleTest, PlayersHaveOneSizeAndMonstersTheirOwnWeapons) {
    EXPECT_EQ(Appear<XPlayer>(tagEntityType::enActor, 7).Scale(), 1);
    EXPECT_EQ(Appear<XMonster>(tagEntityType::enMonster, 7).WeaponModelID(), 31u);
}

TEST_F(PeopleTest, WhoeverHearsOfABodyMayDestroyIt) {
    // Keeps the bodies waiting until LoadAll, so that they arrive when the listener is already in
    // place.
    FakeBody::s_loadsAtOnce = false;
    XCharacter* const all[] = {&Appear<XPlayer>(tagEntityType::enActor, 7),
                               &Appear<XMonster>(tagEntityType::enMonster, 7), &player};
    player.OnMainPlayerAppear();
    Ear ear({EEvent::Entity_Appear});
    // The first event destroys all[0], the second all[1] and so on, which fits only if bodies
    // finish in the order they were asked for. Each owner is destroyed while its own event is
    // still being handled.
    ear.act = [&] { all[ear.heard.size() - 1]->Destroy(); };
    FakeBody::LoadAll();
    EXPECT_EQ(ear.heard.size(), 3u);
    for (XCharacter* one : all)
        EXPECT_FALSE(one->Avatar());
}

TEST_F(PeopleTest, CritsHaveMarksAsFarAsThereAreSome) {
    using enum MonsterFlyStringType;
    auto& wolf = Appear<XMonster>(tagEntityType::enMonster, 7);
    wolf.InjuredFlyString(eCritial, 12, 2); // without a board it is lost
    const FakeBoard* head = dynamic_cast<FakeBody&>(*wolf.Avatar()).MakeBoard();
    wolf.InjuredFlyString(eCritial, 12, 2);
    wolf.InjuredFlyString(eLostHp, 12, 2);
    wolf.InjuredFlyString(ePetHurt, 12, 9);
    wolf.InjuredFlyString2(tagDropFlyType::tagDropFlyType1, 12);
    // Four numbers for the four calls made after the board exists; the one before it isn't made up
    // for later. Of the InjuredFlyString calls only the critical hit has a mark in front, while
    // InjuredFlyString2 puts its own.
    EXPECT_EQ(head->numbers, (std::vector<std::string>{"@-12", "-12", "-12", "!-12"}));
}

} // namespace

} // namespace client
