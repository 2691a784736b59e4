// What can be used, taken or talked to, each by its own rules.
#include <gmock/gmock.h>

#include "client/core/ask/Ground.h"
#include "client/core/ask/Sound.h"
#include "client/world/entities/actors/XStoryManManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/things/XDropItem.h"
#include "client/world/entities/things/XGatherObject.h"
#include "client/world/entities/things/XLandscape.h"
#include "client/world/entities/things/XTransPoint.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Loot.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgNpcData.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "tools/tables/TableWriter.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// What the main player is asked to do.
class Wishes : public IMainPlayerOperations {
public:
    // Notes the event and does nothing about it, so the player stays where a test puts him.
    bool OnEvent(EStateEvent evt, Arguments) override {
        s_heard.push_back(evt);
        return true;
    }
    bool ChangeState(EStateId, Arguments) override { return false; }
    EStateId CurrentState() const override { return EStateId::esMainPlayerNone; }
    void Breathe() override {}
    void StopWalk(bool) override {}

    // Static, because the player owns the Wishes object and a test has no way to it.
    static inline std::vector<EStateEvent> s_heard;
};

// One main player with number 1 and the registry he is in. Things come into the world through
// Appear or the drop packets, time passes with StepFor, and told and Wishes::s_heard hold what
// came of it.
class KindsTest : public testing::Test {
protected:
    KindsTest() {
        tools::TableWriter writer("content/tables");
        XCfgItemMgr::SP().GetBase().Init(writer.Write("XCfgItem"), "XCfgItem");
        XCfgNpcDataMgr::SP().GetBase().Init(writer.Write("XCfgNpcData"), "XCfgNpcData");
        FakeBody::Provide();
        ask::exactHeight.AnswerWith([](float, float) { return 0.0f; });
        ask::playSound.AnswerWith([](int) {});
        // Answered before the player is made, so that it is there whenever he asks for his
        // operations.
        ask::newOperations.AnswerWith(
            [](XMainPlayer&) -> std::unique_ptr<IMainPlayerOperations> { return std::make_unique<Wishes>(); });
        player = std::make_unique<XMainPlayer>();
        player->ID = 1;
        player->DynSet(EPD::PROP_ENTITY_ID, 1);
        registry.SetMainPlayer(player.get());
        registry.Init();
        // Static, so a test that ended while gathering would keep the next one from asking.
        XGatherObject::IsGathering = false;
        Wishes::s_heard.clear();
        XEventManager::SP().AddHandler(
            [this](int evt, Arguments) { told.push_back(evt); },
            {EEvent::UI_Show, EEvent::Statue_Show_GatherBtn, EEvent::DropItem_DisAppear, EEvent::Quest_SetNpc});
    }
    // Lets something appear as the server would: kind in the upper half of the handle, number in
    // the lower. id goes in as one byte and has to stay below 256. The registry must then hold an
    // object of type T, or the cast throws.
    template <class T = XGameObject>
    T& Appear(tagEntityType kind, uint32_t number, Vector2 place = {0, 0}, int id = 7, int nAux1 = 0) {
        std::vector<uint8_t> attributes{uint8_t{EPD::PROP_ENTITY_ID},
                                        0,
                                        static_cast<uint8_t>(id),
                                        0,
                                        0,
                                        0,
                                        uint8_t{EPD::PROP_CREATURE_HP},
                                        0,
                                        1,
                                        0,
                                        0,
                                        0};
        SLogicEntityAppear message{.entityHandle = static_cast<uint64_t>(kind) << 32 | number, .entityName = "Bo"};
        message.posX = place.x;
        message.posY = place.y;
        message.nAux1 = nAux1;
        message.properties = attributes;
        registry.EntityAppear(message);
        Wishes::s_heard.clear(); // he may have waited for it
        return dynamic_cast<T&>(*registry.GetObject(message.entityHandle));
    }
    void StepFor(double seconds) {
        engine::StepFor(seconds, 0.1, [this] { registry.Breathe(); });
    }
    long Count(int evt) const { return std::ranges::count(told, evt); }

    CleanWorld world;
    XObjectManager& registry = XObjectManager::SP();
    std::unique_ptr<XMainPlayer> player;
    std::vector<int> told;
};

TEST_F(KindsTest, ATapFromAfarOnlyWalksUpToPeople) {
    auto& ilse = Appear<XNpc>(tagEntityType::enNpc, 4, {5, 0}, 4);
    ilse.OnTouchDown({});
    EXPECT_EQ(Wishes::s_heard, std::vector{EStateEvent::evAutoMoveToObj});
    EXPECT_EQ(Count(EEvent::Quest_SetNpc), 0);
    // 1 away instead of 5: now he talks, and s_heard gets no second walk.
    player->SetPosition({4, 0, 0});
    ilse.OnTouchDown({});
    EXPECT_EQ(told, (std::vector<int>{EEvent::Quest_SetNpc, EEvent::UI_Show}));
    EXPECT_EQ(Wishes::s_heard.size(), 1u);
}

TEST_F(KindsTest, TheDeadLetTapsThroughUntilTheyGetUp) {
    world.Expect("effect_22516"); // there are none in a test
    auto& boss = Appear<XMonster>(tagEntityType::enMonster, 4);
    auto takesTaps = [&] { return dynamic_cast<FakeBody&>(*boss.Avatar()).takesTaps; };
    EXPECT_TRUE(takesTaps());
    // At 0 hit points the body is given no listener, which takesTaps shows as false.
    boss.SetHp(0);
    EXPECT_FALSE(takesTaps());
    boss.SetHp(1);
    EXPECT_TRUE(takesTaps());
}

TEST_F(KindsTest, PeopleInSightAreFoundByTheirNumber) {
    auto& first = Appear<XNpc>(tagEntityType::enNpc, 1, {}, 4);
    auto& second = Appear<XNpc>(tagEntityType::enNpc, 2, {}, 4);
    // Both have number 4 in the index. The one that leaves must not take out the entry, which is
    // the other's by now.
    registry.EntityDisappear(first.ID);
    EXPECT_EQ(XNpc::GetByKindIndex(4), &second) << "another of his kind has left";
    registry.EntityDisappear(second.ID);
    EXPECT_EQ(XNpc::GetByKindIndex(4), nullptr);
    // The same handle brings back the same object, so leaving must not have thrown it away.
    Appear(tagEntityType::enNpc, 2, {}, 4);
    EXPECT_EQ(XNpc::GetByKindIndex(4), &second) << "he is back";
}

TEST_F(KindsTest, WhatLiesUnderfootIsAskedForAFewTimesASecond) {
    constexpr uint64_t handle = uint64_t{3} << 32 | 1;
    // The player and the drop are in the same cell, (10, 3), though not at the same spot.
    player->SetPosition({10.9f, 0, 3.1f});
    registry.doCreateDropPacket(
        {.ItemHandle = handle, .ItemID = 40001, .posX = 10.2f, .posY = 3.8f, .ownTime = 5, .owerId = 2});
    auto& drop = dynamic_cast<XDropItem&>(*registry.GetObject(handle));
    EXPECT_FALSE(drop.CanPickUp()) << "it is somebody else's";
    // Ten steps of 0.1 s, but just two to four events: the asking is slower than the steps.
    StepFor(1);
    EXPECT_THAT(Count(EEvent::DropItem_DisAppear), testing::AllOf(testing::Ge(2), testing::Le(4)));
    told.clear();
    // Less than a unit away, but in cell 11, so the drop isn't underfoot.
    player->SetPosition({11, 0, 3.5f});
    StepFor(1);
    EXPECT_EQ(Count(EEvent::DropItem_DisAppear), 0);
    ask::isItemNeed.AnswerWith([](const XDropItem&) { return true; }); // and it is near enough
    // Together 6 s have passed after this, more than the ownTime of 5.
    StepFor(4);
    EXPECT_GT(Count(EEvent::DropItem_DisAppear), 0);
    EXPECT_TRUE(drop.CanPickUp()) << "its time is over";

    registry.doLootSucceed({.ItemHandle = handle});
    registry.Breathe();
    EXPECT_FALSE(registry.GetObject(handle));
    world.Expect("doCreateDropPacket item id not find  cfgitem9");
    registry.doCreateDropPacket({.ItemHandle = handle, .ItemID = 9});
    EXPECT_FALSE(registry.GetObject(handle));
}

TEST_F(KindsTest, OfThingsOfOneKindThatLieTogetherOneIsNamed) {
    // The second lies 1 from the first and is of its kind, so it stays without a name. The third
    // is another kind and the fourth lies 20 off, so both get theirs.
    const std::pair<uint32_t, float> drops[] = {{40001, 0}, {40001, 1}, {40002, 1}, {40001, 20}};
    for (uint32_t i = 0; const auto& [item, x] : drops)
        registry.doCreateDropPacket(
            {.ItemHandle = uint64_t{3} << 32 | ++i, .ItemID = item, .posX = 50 + x, .posY = 50});
    auto named = [] {
        std::string names;
        // A dash is a body that is gone, an x one with its name shown, a dot one without.
        for (const Ref<FakeBody>& body : FakeBody::s_all)
            names += !body ? '-' : body->isNamed ? 'x' : '.';
        return names;
    };
    EXPECT_EQ(named(), "x.xx");
    registry.doLootSucceed({.ItemHandle = uint64_t{3} << 32 | 1});
    StepFor(1);
    EXPECT_EQ(named(), "-xxx");
}

TEST_F(KindsTest, OneHerbAfterTheOther) {
    ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    // With the answer 2 he asks by himself, and no button is shown, as the last line checks.
    scripts.Run("answer = 2 QuestManager = { CIsHasQuestGather = function() return answer end }");
    Appear(tagEntityType::enGatherMonster, 1, {0.3f, 0});
    Appear(tagEntityType::enGatherMonster, 2, {-0.3f, 0});
    // He turns to what he asks for.
    auto hasAsked = [&](double seconds) {
        // Turned back first, so that a direction other than 0 can only come from these seconds.
        player->SetDir(0);
        StepFor(seconds);
        return player->Direction().y != 0;
    };
    EXPECT_TRUE(hasAsked(1));
    EXPECT_TRUE(XGatherObject::IsGathering);
    // Two herbs are in reach, but IsGathering holds him back from the second. After more than 8 s
    // without an answer he asks again.
    EXPECT_FALSE(hasAsked(8)) << "the server may still answer";
    EXPECT_TRUE(hasAsked(2)) << "it never did";
    EXPECT_FALSE(hasAsked(1));
    // Clearing the flag ends the wait at once, without the long pause.
    XGatherObject::IsGathering = false; // it is done
    EXPECT_TRUE(hasAsked(1));
    EXPECT_EQ(Count(EEvent::Statue_Show_GatherBtn), 0);
}

TEST_F(KindsTest, QuestsOfferHerbsByNumberOrYes) {
    ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.Run("QuestManager = { CIsHasQuestGather = function() return answer end }");
    auto& herb = Appear<XGatherObject>(tagEntityType::enGatherMonster, 1, {0.3f, 0});
    // The function reads answer when it is called, so setting the global is enough for each round.
    for (auto [answer, isOffered] : {std::pair("1", true), {"true", true}, {"0", false}, {"false", false}}) {
        SCOPED_TRACE(answer);
        scripts.Run(std::string("answer = ") + answer);
        told.clear();
        herb.OnTouchDown({});
        // The bool counts as a number: exactly one event when offered, none otherwise.
        EXPECT_EQ(Count(EEvent::Statue_Show_GatherBtn), isOffered);
        StepFor(0.6);
        EXPECT_EQ(Count(EEvent::Statue_Show_GatherBtn) > 1, isOffered) << "by itself";
    }
}

TEST_F(KindsTest, ACountdownGoesOnWhileNobodySeesIt) {
    auto& cart = Appear<XLandscape>(tagEntityType::enLandscape, 1, {}, 7, 5);
    EXPECT_EQ(cart.DisAppearTick(), 5);
    // 3.6 s pass until the check below; 1.4 of 5 s are left, which shows as 2.
    registry.EntityDisappear(cart.ID);
    StepFor(3.5);
    Appear(tagEntityType::enLandscape, 1, {}, 7, 5);
    StepFor(0.1);
    EXPECT_EQ(cart.DisAppearTick(), 2);
    EXPECT_THAT(cart.Name(), testing::HasSubstr("00:00:02"));
    // 5.6 s since the start: the count stands at 0. The cart goes after the sixth second, which
    // the next step passes with 6.6.
    StepFor(2);
    EXPECT_FALSE(cart.IsDisappeared()) << "0 shows for a second, too";
    StepFor(1);
    EXPECT_TRUE(cart.IsDisappeared());

    // nAux1 is 0 here, and that means no end rather than one already reached.
    auto& rock = Appear<XLandscape>(tagEntityType::enLandscape, 2);
    StepFor(5);
    EXPECT_FALSE(rock.IsDisappeared()) << "it has no countdown";
}

TEST_F(KindsTest, WhoIsToldToTalkDoesUnlessHeIsGone) {
    XGameObject& pet = Appear(tagEntityType::enPet, 1);
    Ref<FakeBody> body = FakeBody::s_all.back();
    XEventManager::SP().SendEvent(EEvent::Monster_Talk, pet.ID, "Are we there yet?");
    pet.Destroy();
    XEventManager::SP().SendEvent(EEvent::Monster_Talk, pet.ID, "No.");
    EXPECT_EQ(body->Count(EAvatarEvent::evtMonsterTalk), 1);
}

TEST_F(KindsTest, AGateIsWalkedToOnce) {
    auto& gate = Appear<XTransPoint>(tagEntityType::enTransfer, 1, {5, 0});
    gate.OnMouseUpAsButton(0);
    // Half a unit away the click brings no second walk.
    player->SetPosition({4.5f, 0, 0});
    gate.OnMouseUpAsButton(0); // he has arrived
    EXPECT_EQ(Wishes::s_heard, std::vector{EStateEvent::evAutoMoveToObj});
}

TEST_F(KindsTest, GatesOfOurOwnStandBesideThoseOfTheServer) {
    XTransPointAppearInfo info(3);
    XTransPoint* gate = registry.AppearTransPoint(info);
    EXPECT_EQ(registry.GetObject(tagEntityType::enTransfer, info.ID), gate);
    // The same ID gives back the gate that stands there; a new info for the same 3 gets an ID of
    // its own.
    EXPECT_EQ(registry.AppearTransPoint(info), gate);
    EXPECT_NE(XTransPointAppearInfo(3).ID, info.ID);
}

TEST_F(KindsTest, AnActorsNameIsFreeOnceHeIsSentAway) {
    XStoryManManager& men = XStoryManManager::SP();
    auto first = XStoryMan::Create(301), second = XStoryMan::Create(302);
    Ref<XStoryMan> old = first.get(), next = second.get();
    EXPECT_TRUE(men.AddMan("Rowan", std::move(first)));
    world.Expect("has a same story man in list : Rowan");
    // A name in use refuses the man and leaves the pointer with the caller, or he could not be
    // added further down.
    EXPECT_FALSE(men.AddMan("Rowan", std::move(second)));
    ASSERT_TRUE(second) << "he stays ours";
    // The name is free at once, the man himself goes with the next Breathe.
    men.RemoveMan("Rowan");
    EXPECT_EQ(men.FindMan("Rowan"), nullptr);
    EXPECT_TRUE(old) << "until the next frame";
    EXPECT_TRUE(men.AddMan("Rowan", std::move(second)));
    men.Breathe();
    EXPECT_FALSE(old);
    EXPECT_EQ(men.FindMan("Rowan"), next.Get());
    men.RemoveAllObject();
    men.Breathe();
    EXPECT_FALSE(next);
}

} // namespace

} // namespace client
