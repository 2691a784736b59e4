/*
 * Drives the window that shows the player's chosen target and reads its widgets back. Entities are
 * made in XObjectManager, a selection is sent as an event and the window is opened, after which
 * further events change hit points, loot claims or the scene. The checks cover the layered bar of
 * a boss, which target the window listens to, when it closes and returns, and the list of actions
 * for a player.
 */
#include "client/core/ask/Players.h"
#include "client/hud/target/XUTCreature.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

class TargetFrame : public GameTest {
protected:
    static constexpr int panel = EUIPanel::eCreatureUI;
    static constexpr int slime = 101, vhal = 112; // numbers of monsters

    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
    }
    // The entities belong to a manager shared by all tests, not to the fixture, so they have to be
    // taken out here.
    void TearDown() override { XObjectManager::SP().RemoveAllObject(false); }

    // The handle carries the kind in its upper 32 bits and a running number in the lower, 101 for
    // the first entity. That number has nothing to do with `monster`, which goes into ObjectId.
    // The cast to a reference throws if the kind yields something other than an XCharacter.
    XCharacter& Add(int monster, tagEntityType kind = tagEntityType::enMonster) {
        uint64_t handle = static_cast<uint64_t>(kind) << 32 | ++m_last;
        auto& added = dynamic_cast<XCharacter&>(*XObjectManager::SP().createEntity(handle));
        added.ObjectId = monster;
        return added;
    }
    // The event comes before the window opens, so the window must pick up a target chosen while it
    // was closed. The final `true` is what makes this frame take the target; TellsOnlyOfTheOneInIt
    // sends `false` to show the contrast.
    static void Select(XCharacter& who, int64_t hp, int64_t maxHp) {
        Send(EEvent::Select_Target, &who, "Somebody", nullptr, hp, maxHp, 0, 0, true);
        OpenWindow(panel);
    }
    static void SetHp(XCharacter& who, int64_t hp, int64_t maxHp) { Send(EEvent::Attr_Hp, &who, hp, maxHp, 0l); }
    // Call it after Select, which opens the panel; the control is dereferenced without a check.
    static XCreatureUI& Frame() { return *dynamic_cast<XUTCreature&>(*XUIManager::SP().GetUIControl(panel)).LogicUI(); }

    static std::string Text(const char* part) { return WidgetDriver::Text(std::string("CreatureUI/boss/") + part); }
    static float Bar() { return ValueOf("CreatureUI/boss/bosshp_slider"); }
    static float BarBehind() { return ValueOf("CreatureUI/boss/bosshp_slider/virtual"); }
    static constexpr const char* next = "CreatureUI/boss/bosshp_slider/nextbloodcolor";

private:
    static float ValueOf(const char* bar) { return WidgetDriver::Find(bar).GetComponent<ProgressBar>()->Value(); }

    uint64_t m_last = 100;
};

TEST_F(TargetFrame, WhatABlowTakesFromABossSlidesAway) {
    // 240000 shown as x12 means 20000 to a layer. 230000 is then 11 full layers and 10000 of the
    // twelfth, so the bar stands at 0.5.
    constexpr int64_t maxHp = 240000;
    constexpr float exact = 0.001f;
    XCharacter& boss = Add(vhal);
    Select(boss, maxHp, maxHp);
    EXPECT_EQ(Text("bloodcount"), "x12");
    EXPECT_EQ(Text("bosshplabel"), "240000/240000");
    EXPECT_NEAR(Bar(), 1, exact);

    SetHp(boss, 230000, maxHp);
    EXPECT_NEAR(Bar(), 0.5f, exact);
    // The bar behind is still on its way from 1 to 0.5 here, hence the wide bounds. After 0.45
    // seconds in all it must have arrived.
    StepFor(0.2);
    EXPECT_GT(BarBehind(), 0.55f);
    EXPECT_LT(BarBehind(), 0.95f);
    StepFor(0.25);
    EXPECT_NEAR(BarBehind(), 0.5f, exact);

    // 224000 leaves 4000 in the twelfth layer, a share of 0.2. The healing to 235000 arrives
    // during that slide and gives 15000 / 20000 = 0.75; a slide still running would pull the bar
    // behind away from that value.
    SetHp(boss, 224000, maxHp);
    StepFor(0.1);
    SetHp(boss, 235000, maxHp); // a healing, which also ends the slide
    StepFor(0.1);
    EXPECT_NEAR(Bar(), 0.75f, exact);
    EXPECT_EQ(BarBehind(), Bar());

    // Exactly one layer is left, so it counts as a full x1 and not as an empty x2, and no colour
    // lies behind it.
    SetHp(boss, 20000, maxHp);
    EXPECT_EQ(Text("bloodcount"), "x1");
    EXPECT_FALSE(WidgetDriver::IsVisible(next));
}

TEST_F(TargetFrame, TheUppermostLayerMayHoldLess) {
    Select(Add(vhal), 1, 1);
    Frame().SetPerHpNumber(100000);
    // With 100000 to a layer, 250000 makes three layers, the uppermost holding 50000; 225000
    // therefore fills half of it. The rows fit picture (count - 1) % 5: x8 gives 7 % 5 = 2, with
    // picture 1 behind it.
    const struct {
        int64_t hp, maxHp;
        const char *count, *picture, *next; // none behind the last layer
        float share;
    } cases[] = {
        {250000, 250000, "x3", "bossblood2", "bossblood1", 1},
        {225000, 250000, "x3", "bossblood2", "bossblood1", 0.5f},
        {200000, 250000, "x2", "bossblood1", "bossblood0", 1},
        {100000, 250000, "x1", "bossblood0", nullptr, 1},
        {750000, 900000, "x8", "bossblood2", "bossblood1", 0.5f},
        {100'000'000'000'000'000, 100'000'000'000'000'000, "x1000000000000", "bossblood4", "bossblood3", 1},
        {30000, 40000, "x1", "bossblood0", nullptr, 0.75f},
        {0, 250000, "x1", "bossblood0", nullptr, 0},
        {9, 0, "x1", "bossblood0", nullptr, 0}, // stays
    };
    // The order of the rows matters. A maximum of 0 leaves the frame as it was, so the last row
    // expects what the row before it produced.
    for (const auto& expected : cases) {
        Frame().SetBossHp(expected.hp, expected.maxHp);
        EXPECT_EQ(Text("bloodcount"), expected.count) << expected.hp;
        EXPECT_EQ(WidgetDriver::Picture("CreatureUI/boss/bosshp_slider/Foreground"), expected.picture) << expected.hp;
        ASSERT_EQ(WidgetDriver::IsVisible(next), expected.next != nullptr) << expected.hp;
        if (expected.next)
            EXPECT_EQ(WidgetDriver::Picture(next), expected.next) << expected.hp;
        EXPECT_NEAR(Bar(), expected.share, 0.001f) << expected.hp;
    }
}

TEST_F(TargetFrame, TellsOnlyOfTheOneInIt) {
    XCharacter& boss = Add(vhal);
    XCharacter& other = Add(vhal);
    Select(boss, 100, 100);
    EXPECT_EQ(Text("vestname"), "Nobody has a claim yet");
    boss.VestName = "Bo";
    other.VestName = "Ada";
    // VestName has already changed on both, yet the label follows only when Boss_Vest_Change comes
    // for the target in the frame. Events about the other one must leave both labels alone.
    Send(EEvent::Select_Target, &other, "Ada", nullptr, 7l, 7l, 0, 0, false); // has a frame of his own
    SetHp(other, 5, 7);
    Send(EEvent::Boss_Vest_Change, &other);
    EXPECT_EQ(Text("bosshplabel"), "100/100");
    EXPECT_EQ(Text("vestname"), "Nobody has a claim yet");
    SetHp(boss, 60, 100);
    Send(EEvent::Boss_Vest_Change, &boss);
    EXPECT_EQ(Text("bosshplabel"), "60/100");
    EXPECT_EQ(Text("vestname"), "Bo takes the loot");

    Send(EEvent::Scene_LoadDone, 1003);
    EXPECT_FALSE(XUIManager::SP().IsShow(panel));
    // Closing must also forget the target, or choosing the same one again could pass for no change
    // and leave old numbers.
    Select(boss, 50, 100); // the same one again
    EXPECT_EQ(Text("bosshplabel"), "50/100");
}

TEST_F(TargetFrame, ReturnsWithTheMainScreenUnlessItsTargetHasGone) {
    XCharacter& boss = Add(vhal);
    // The entity's own maximum equals the one in the event, so 40/100 holds whichever of the two
    // the reopened frame reads.
    boss.DynApply(EPD::PROP_CREATURE_MAXHP, 100);
    Select(boss, 100, 100);
    XMainPlayer::Take(boss);
    Send(EEvent::UI_HideMainUI, true); // somebody talks to him
    EXPECT_FALSE(XUIManager::SP().IsShow(panel));
    boss.SetHp(40);
    Send(EEvent::UI_ShowMainUI);
    EXPECT_TRUE(XUIManager::SP().IsShow(panel));
    EXPECT_EQ(Text("bosshplabel"), "40/100");

    Send(EEvent::UI_HideMainUI, true);
    XMainPlayer::LetGo(true);
    Send(EEvent::UI_ShowMainUI);
    EXPECT_FALSE(XUIManager::SP().IsShow(panel));
}

TEST_F(TargetFrame, NamesOfPlayersHaveNoColours) {
    XCharacter& boss = Add(vhal);
    // The name is set before the selection, so the claim shows without a Boss_Vest_Change. The
    // bracketed part must stay as plain text.
    boss.VestName = "[ff0000]Eve";
    Select(boss, 100, 100);
    EXPECT_EQ(Text("vestname"), "[ff0000]Eve takes the loot");
}

TEST_F(TargetFrame, OpensAlsoWhenThoseWhoWereHurtBeforeAreGone) {
    // This event names an entity that is removed before the window first opens. Anything kept from
    // it must not be followed later.
    SetHp(Add(slime), 5, 9);
    XObjectManager::SP().RemoveAllObject(false);
    Select(Add(vhal), 60, 100);
    EXPECT_EQ(Text("bosshplabel"), "60/100");
}

TEST_F(TargetFrame, OnlyTheTowerShowsPlainMonstersAndHitPointsOfPeople) {
    constexpr const char* section = "CreatureUI/enemy";
    constexpr const char* hp = "CreatureUI/enemy/enemyhplabel";
    XCharacter& monster = Add(slime);
    XCharacter& person = Add(0, tagEntityType::enNewHumanoid);
    person.DynSet(EPD::PROP_ACTOR_VOCATION, 2);
    // A boss comes first so that its section is on show and the next selection has something to
    // hide.
    Select(Add(vhal), 9, 9);
    Select(monster, 60, 60);
    EXPECT_FALSE(WidgetDriver::IsVisible("CreatureUI/boss"));
    EXPECT_FALSE(WidgetDriver::IsVisible(section));
    Select(person, 70, 70);
    EXPECT_TRUE(WidgetDriver::IsVisible(section));
    EXPECT_FALSE(WidgetDriver::IsVisible(hp));
    EXPECT_EQ(WidgetDriver::Picture("CreatureUI/enemy/head"), "Icon_lttx1");

    // The scene type is read when a target is chosen, so both are selected again. The label holds
    // the current points alone, "60" and not "60/60".
    XSceneManager::SP().curSceneType = ESceneType::FightScenePata;
    Select(monster, 60, 60);
    EXPECT_EQ(WidgetDriver::Text(hp), "60");
    Select(person, 70, 70);
    EXPECT_EQ(WidgetDriver::Text(hp), "70");
}

TEST_F(TargetFrame, AListOffersWhatCanBeDoneWithAPlayer) {
    constexpr const char* list = "CreatureUI/info";
    // Static, so that the lambda can write to it without a capture. It is set to -1 on every run
    // because a static outlives the test.
    static int done;
    done = -1;
    ask::actOnChosenPlayer.AnswerWith([](int row) { done = row; });
    Select(Add(vhal), 9, 9);
    Frame().SwitchHeadType(HeadType::Actor);
    WidgetDriver::Tap("CreatureUI/actor/name_bg");
    EXPECT_FALSE(WidgetDriver::IsVisible(list)) << "he is out of sight";
    ask::isChosenPlayerHere.AnswerWith([] { return true; });
    WidgetDriver::Tap("CreatureUI/actor/name_bg");
    WidgetDriver::Tap("CreatureUI/info/grid/row2");
    EXPECT_EQ(done, 2);
    EXPECT_FALSE(WidgetDriver::IsVisible(list));
    WidgetDriver::Tap("CreatureUI/actor/name_bg");
    // The list closes by itself between 4.5 and 5.5 seconds after the tap that opened it.
    StepFor(4.5);
    EXPECT_TRUE(WidgetDriver::IsVisible(list));
    StepFor(1);
    EXPECT_FALSE(WidgetDriver::IsVisible(list));
}

} // namespace

} // namespace client
