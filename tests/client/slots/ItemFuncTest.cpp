// What the player may do with things, and what he is told when he may not.
#include "client/slots/ItemFunc.h"

#include <gmock/gmock.h>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/tables/XStringManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/XCfgBuff.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgItemUpgrade.h"
#include "tests/client/tables/TextTable.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using testing::ElementsAre;
using Item = ItemFunc::Item;

// These numbers are the Index values of the rows that the fixture writes into XCfgItem, so both
// must change together.
constexpr int sword = 1, betterSword = 2, staff = 3, heavySword = 4, ring = 5;
constexpr int scroll = 20, lateScroll = 21, earlyScroll = 22, beginnersScroll = 23, oneCircleScroll = 24, map = 25;
constexpr int chest = 30, potion = 40, otherPotion = 41, jade = 50, ore = 60;

// Gives each test a small set of tables and a main player of class 1, circle 0 and level 25 with
// 40 bag cells. The numbers of the watched events gather in sent in their order, and the notices
// shown to the player in told.
class ItemFuncTest : public testing::Test {
protected:
    ItemFuncTest() {
        // In the heading, what follows "=" is the default of a column. A row gives the columns
        // without a default by position and the others by name, so a row without MaxUseLevel gets
        // -1, which means no limit.
        test::FillTable<XCfgItem>(R"(
Index uint	ItemType ushort	UseLevel short =	UseVocation byte =	EquipCircle byte =	UseCircle byte =	AttrTypes byte[] =	AttrValues float[] =	MaxUseLevel short = -1	MaxUseCircle short = -1	EquipPhysic uint =	EquipQuick uint =	CanBatchUse byte =	ShowWin string =	Dura uint =	Name string =	QualityLevel byte =
1	1	UseLevel=10	UseVocation=1	AttrTypes=15	AttrValues=10	Name=Sword	QualityLevel=1
2	1	UseLevel=10	AttrTypes=15	AttrValues=20
3	1	UseVocation=2	AttrTypes=15	AttrValues=30
4	1	UseLevel=60	UseVocation=1	EquipCircle=2	EquipPhysic=50	EquipQuick=3000000000
5	9	EquipCircle=1
20	102	UseLevel=30
21	102	UseLevel=30	UseCircle=1
22	102	MaxUseLevel=80	MaxUseCircle=2
23	102	MaxUseLevel=50
24	102	MaxUseCircle=1
25	102	ShowWin=5102:2
30	102	CanBatchUse=1
40	103	AttrValues=7,8
41	103	AttrValues=9
50	113	UseLevel=20	Dura=65541
60	114
)");
        // A point of attribute 15 is worth 2 for class 1 and 1 for class 2.
        test::FillTable<XCfgAttrID>("\nAttrID int\tValuation1 float\tValuation2 float\n15\t2\t1\n");
        // Buffs 8 and 10 share group 2, which lets a test tell a match by group from a match by
        // buff.
        test::FillTable<XCfgBuff>("\nId int\tGroup ushort\n7\t1\n8\t2\n9\t3\n10\t2\n");
        // Thing 1 needs ore twice, 2 and 1, so 3 in all. Thing 2 needs another one of its own
        // kind.
        test::FillTable<XCfgItemUpgrade>(R"(
ID uint	MaterialID uint	MaterialNum uint	Material2ID uint	Material2Num uint
1	60	2	60	1
2	2	1
)");
        // Text 13203 lists the class names by circle, counted from 0. For circle 2 the notice is
        // put together as "needs " + "2" + ". circle, " + "Warlord".
        test::FillTexts(R"(404	. circle,\s
4019	wait
4021	for $VALUE$
4022	level $VALUE$
4023	circle $VALUE$
4043	up to level $VALUE$
4044	up to circle $VALUE$
11383	needs {0}
13203	Warrior,Champion,Warlord
3010	mages
3143	jade level
3227	not full
)");
        FakeBody::Provide();
        // The answers look up the main player only when asked, so they can be given before
        // SetMainPlayer.
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        ask::ownAttribute.AnswerWith([](int id) { return XMainPlayer::Get()->DynGet(id); });
        XObjectManager::SP().SetMainPlayer(&player);
        player.DynSet(EPD::PROP_ACTOR_VOCATION, 1);
        player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 40);
        SetRank(0, 25);
        XEventManager::SP().AddHandler([this](int event, Arguments) { sent.push_back(event); },
                                       {EEvent::UI_Show, EEvent::UI_Hide, EEvent::MessageBox, EEvent::Bag_BatchUseItem,
                                        EEvent::Bag_UseExpJade, EEvent::Before_Use_Fun_Item,
                                        EEvent::NotifyEquipPropertyNotEnough, EEvent::Deal_AddDealItem});
    }

    void SetRank(int circle, int level) {
        player.DynSet(EPD::PROP_ACTOR_CIRCLE, circle);
        player.DynSet(EPD::PROP_CREATURE_LEVEL, level);
    }
    static Item Make(int id, uint16_t count = 1) {
        Item item = std::make_shared<XUserItem>(static_cast<uint16_t>(id));
        // Each thing gets a series number of its own; the counter is static and goes on through
        // all tests of a run.
        item->series = ++s_last;
        item->btCount = count;
        return item;
    }
    Item Has(int id, uint16_t count = 1) {
        Item item = Make(id, count);
        player.ItemManager().SetItem(XItemManager::Bag, player.ItemManager().GetEmptyPosNoPile(XItemManager::Bag),
                                     item);
        return item;
    }
    Item Wears(int id) {
        Item item = Make(id);
        // The place on the body is the item type less one, so both swords, of type 1, go to place
        // 0 and the later one replaces the earlier.
        player.ItemManager().SetItem(XItemManager::Equip, item->CfgItem()->ItemType() - 1, item);
        return item;
    }

    CleanWorld world;
    XMainPlayer player;
    std::vector<int> sent;
    ToldNotices told;
    static inline uint64_t s_last = 0;
};

TEST_F(ItemFuncTest, ARefusalTellsEachLimitThatIsNotMet) {
    // The circle outweighs the level. A sword for level 10 may be used at circle 1, level 1, and a
    // limit of circle 2, level 80 still allows circle 1, level 200. An upper level without an
    // upper circle counts for circle 0, so beginnersScroll is refused at circle 1, level 1. For
    // scrolls a refusal names both limits only where the circle is at fault too, or where both
    // upper limits are set.
    struct {
        int item, circle, level;
        std::string told; // empty when he may
    } cases[] = {
        {scroll, 0, 25, "level 30"},
        {scroll, 0, 30, ""},
        {lateScroll, 0, 25, "circle 1、level 30"},
        {lateScroll, 1, 25, "level 30"},
        {earlyScroll, 1, 200, ""},
        {earlyScroll, 2, 80, ""},
        {earlyScroll, 2, 81, "up to circle 2、up to level 80"},
        {earlyScroll, 3, 1, "up to circle 2、up to level 80"},
        {beginnersScroll, 0, 50, ""},
        {beginnersScroll, 1, 1, "up to level 50"},
        {oneCircleScroll, 1, 99, ""},
        {oneCircleScroll, 2, 1, "up to circle 1"},
        {staff, 0, 99, "for mages"},
        {sword, 0, 9, "level 10"},
        {sword, 1, 1, ""},
        {heavySword, 2, 59, "level 60"},
        {heavySword, 3, 1, ""},
        {heavySword, 1, 99, "needs 2. circle, Warlord"},
        {ring, 0, 99, "needs 1. circle, Champion"},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(testing::Message() << expected.item << " " << expected.circle << " " << expected.level);
        SetRank(expected.circle, expected.level);
        told.Forget();
        EXPECT_EQ(ItemFunc::GetCanUseUseItem(Make(expected.item), true), expected.told.empty());
        if (expected.told.empty())
            EXPECT_EQ(told.Count(), 0u);
        else
            EXPECT_THAT(told.All(), ElementsAre(expected.told));
        told.Forget();
        // Without the wish to tell, the answer must be the same and no notice may appear.
        EXPECT_EQ(ItemFunc::GetCanUseUseItem(Make(expected.item), false), expected.told.empty());
        EXPECT_EQ(told.Count(), 0u);
    }
    EXPECT_FALSE(ItemFunc::GetCanUseUseItem(nullptr, true));
}

TEST_F(ItemFuncTest, OnlyACountBelowMinusOneAsksForHisStrength) {
    // Circle 3 is above the sword's circle 2, so its level 60 doesn't matter and only the strength
    // can refuse.
    SetRank(3, 1);
    player.DynSet(EPD::PROP_ACTOR_PHYSIC, 20);
    ItemFunc::UseItem(Make(heavySword), -1);
    EXPECT_TRUE(sent.empty());
    EXPECT_FALSE(ItemFunc::UseItem(Make(heavySword), -2));
    EXPECT_THAT(sent, ElementsAre(EEvent::NotifyEquipPropertyNotEnough));
    // What is missing, not what is needed: 50 - 20 = 30 of the first property. The last value is
    // larger than a signed 32-bit number can hold.
    EXPECT_THAT(ItemFunc::needData, ElementsAre(30, 0, 0, 3'000'000'000));
}

TEST_F(ItemFuncTest, WhatIsBetterGoesByHisClass) {
    EXPECT_EQ(ItemFunc::CompareEquip(Make(sword)), 1) << "nothing is worn there";
    Item worn = Wears(sword);
    EXPECT_EQ(ItemFunc::CompareEquip(worn), 0);
    EXPECT_EQ(ItemFunc::CompareEquip(Make(betterSword)), 1) << "for everybody";
    EXPECT_EQ(ItemFunc::CompareEquip(Make(staff)), 0) << "not for him";
    EXPECT_EQ(ItemFunc::CompareEquip(Make(scroll)), 0);
    // Takes the place of the worn sword, so the plain one, with 10 points against 20, is now the
    // worse.
    Wears(betterSword);
    EXPECT_EQ(ItemFunc::CompareEquip(Make(sword)), -1);
    // For class 2 the sword's 10 points count once each; for class 1 they would give 20.
    EXPECT_EQ(ItemFunc::GetBasicFightPower(sword, 2), 10);
}

TEST_F(ItemFuncTest, MaterialsOfTheSameKindAreCountedTogether) {
    Item inBag = Has(sword);
    Has(ore, 2);
    // Two pieces would satisfy each of the two entries, 2 and 1, taken alone. Only their sum of 3
    // refuses here, and the third piece settles it.
    EXPECT_FALSE(ItemFunc::GetItemCanUpgrade(inBag));
    Has(ore);
    EXPECT_TRUE(ItemFunc::GetItemCanUpgrade(inBag));

    Item own = Has(betterSword);
    EXPECT_FALSE(ItemFunc::GetItemCanUpgrade(own)) << "it can't be its own material";
    // A worn sword may use up the one in the bag, since that is a different thing.
    EXPECT_TRUE(ItemFunc::GetItemCanUpgrade(Wears(betterSword)));
    EXPECT_FALSE(ItemFunc::GetItemCanUpgrade(Make(ore)));
    EXPECT_TRUE(world.log.Has("get item upgrade config error,ID:60"));
}

TEST_F(ItemFuncTest, APotionLooksForBuffsOfItsGroups) {
    // The potion names buffs 7 and 8. Buff 10 is neither, but it shares group 2 with 8;
    // otherPotion names 9, which is in group 3.
    player.BuffOper().AddBuff(10, 60, 1);
    EXPECT_TRUE(ItemFunc::HasItemBuff(potion));
    EXPECT_FALSE(ItemFunc::HasItemBuffId(potion)) << "the group is the same, the buff isn't";
    EXPECT_FALSE(ItemFunc::HasItemBuff(otherPotion));
    EXPECT_FALSE(ItemFunc::HasItemBuff(scroll));
    // The use isn't carried out while such a buff runs: a message box asks first.
    EXPECT_FALSE(ItemFunc::UseItem(Has(potion), 1));
    EXPECT_THAT(sent, ElementsAre(EEvent::MessageBox));
}

TEST_F(ItemFuncTest, ATipOffersStacksAndFullJades) {
    ItemFunc::HanbleUseItem(Has(chest, 5));
    EXPECT_THAT(sent, ElementsAre(EEvent::Bag_BatchUseItem, EEvent::UI_Show));
    sent.clear();
    ItemFunc::HanbleUseItem(Has(map));
    EXPECT_THAT(sent, ElementsAre(EEvent::Before_Use_Fun_Item, EEvent::UI_Hide, EEvent::UI_Show));
    sent.clear();

    Item stone = Has(jade);
    // The jade's Dura of 65541 is 1 * 65536 + 5. With wDuraMax as the upper 16 bits and wDura as
    // the lower ones, 4 is one short and 5 is full.
    stone->wDuraMax = 1;
    stone->wDura = 4;
    ItemFunc::HanbleUseItem(stone);
    stone->wDura = 5;
    ItemFunc::HanbleUseItem(stone);
    EXPECT_THAT(sent, ElementsAre(EEvent::Bag_UseExpJade));
    SetRank(0, 19);
    ItemFunc::HanbleUseItem(stone);
    // The level is still 19, too low for this jade, but only "wait" is told: the waiting time is
    // checked before the level.
    stone->CDEndTick = Frame::Time() + 1;
    ItemFunc::HanbleUseItem(stone);
    EXPECT_THAT(told.All(), ElementsAre("not full", "jade level", "wait"));
    EXPECT_EQ(sent.size(), 1u);
}

TEST_F(ItemFuncTest, ThingsAreMadeByKindAndByText) {
    EXPECT_EQ(ItemFunc::MakeItem(999), nullptr);
    // A negative number of stars becomes 0.
    Item made = ItemFunc::MakeItemEx(sword, -3, 1, 2, 3);
    EXPECT_EQ(made->starLevel, 0);
    EXPECT_THAT(made->legendAttrs, ElementsAre(1, 2, 3));
    made->btStrong = 7;
    // The text of a thing holds enough to make an equal one, here with its strength of 7.
    Item copy = ItemFunc::MakeItemByStr(made->GetDataStr());
    EXPECT_EQ(copy->btStrong, 7);
    EXPECT_EQ(copy->wItemId, sword);
    EXPECT_EQ(ItemFunc::MakeItemByStr("1,7,7")->btStrong, 0) << "too short to tell more than the kind";
    world.Expect("an item begins with its kind, not with \"x\"");
    EXPECT_EQ(ItemFunc::MakeItemByStr("x"), nullptr);
    EXPECT_EQ(ItemFunc::GetItemQualityName(*made->CfgItem(), "+7"), "[46A0FF]Sword+7[-]");
}

} // namespace

} // namespace client
