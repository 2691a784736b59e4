// A few made-up things, a player who owns some of them, and a server that hears what is sent.
#pragma once

#include <map>

#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "tables/XCfgAlmirah.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgStrengthen.h"
#include "tables/XCfgStrengthenConsume.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ServerWithLine.h"

namespace client {

// These ids must match the Index column of the item table in LoadTables.
constexpr uint16_t blade = 1, fineBlade = 2, wand = 3, ring = 4, goodRing = 5, ruby = 6, opal = 7, potion = 8, ore = 9,
                   charm = 10, dress = 11, cloth = 12;

// The tables are shared by all tests of the process, while the player's things and attributes
// start afresh for each one.
class ItemsTest : public testing::Test {
protected:
    using Item = XItemManager::Item;

    ItemsTest() {
        // A static local is set once, by the first fixture built, so the tables are filled a
        // single time. Tests must not change them.
        static bool isLoaded = LoadTables();
        EXPECT_TRUE(isLoaded);
        s_own = &things;
        // Assigned anew for each test, so a changed level or bag size does not leak into the next
        // one. An id that is not listed reads as 0.
        s_attributes = {{EPD::PROP_ACTOR_VOCATION, 1},
                        {EPD::PROP_ACTOR_BAG_GRID_COUNT, 40},
                        {EPD::PROP_ACTOR_DEPORT_GRID_COUNT, 40},
                        {EPD::PROP_CREATURE_LEVEL, 10}};
        // The pointer is read at the time of the question, so a test can set s_own to null and be
        // a player who is not there yet.
        ask::ownItems.AnswerWith([] { return s_own; });
        ask::ownAttribute.AnswerWith([](int id) { return s_attributes[id]; });
        ask::text.AnswerWith([](int id) { return std::to_string(id) + " "; });
    }

    static Item Make(uint16_t id, uint64_t series = 0, int count = 1) {
        auto item = std::make_shared<XUserItem>(id);
        item->series = series;
        item->btCount = static_cast<uint16_t>(count);
        return item;
    }
    // The box and the caller share one object, so a change made through the returned pointer is a
    // change to the thing in the box.
    Item Put(int box, int pos, uint16_t id, uint64_t series = 0, int count = 1) {
        Item item = Make(id, series, count);
        things.SetItem(box, pos, item);
        return item;
    }
    // Ids in the first places of the bag.
    std::vector<int> InBag() const {
        std::vector<int> ids;
        // Stops at the first empty place; things behind a gap are not listed.
        for (int pos = 0; things.GetItem(XItemManager::Bag, pos); ++pos)
            ids.push_back(things.GetItem(XItemManager::Bag, pos)->wItemId);
        return ids;
    }

    // Declared first, so it is built before the other members and destroyed after them.
    CleanWorld world;
    XItemManager things;
    ServerWithLine server;
    static inline XItemManager* s_own = nullptr;
    static inline std::map<int, int> s_attributes;

private:
    static bool LoadTables();
};

// Cloth is as good as a thing can be strengthened: its cap is above 255.
inline bool ItemsTest::LoadTables() {
    // A default stands after "=" in the header, and a cell such as PileAmount=20 sets its column
    // by name.
    test::FillTable<XCfgItem>(R"(
Index uint	Name string	ItemType ushort	QualityLevel byte	UseVocation byte	SortValue ushort	AttrTypes byte[]	AttrValues float[]	PileAmount ushort = 1	EquipLevel byte = 3	MaxStrongLevel byte =	StrengthenID uint =	UseLevel short = 1	DealType byte =	Price int =	DealType1 byte =	Price1 int =	DenySell byte =
1	Blade	1	1	1	5	5,6	9.9,10	StrengthenID=7	DealType=1	Price=30	DealType1=2	Price1=3
2	Fine Blade	1	2	1	5	5	20
3	Wand	1	2	2	1	5	90
4	Ring	9	1	0	3	5	5
5	Good Ring	9	1	0	3	5	50
6	Ruby	21	1	0	2	5	7
7	Opal	21	3	0	1	5,6	8
8	Potion	103	0	0	1			PileAmount=20	DenySell=1
9	Ore	114	0	0	9			PileAmount=99	DealType=9	Price=10
10	Charm	25	1	0	4
11	Dress	13	4	0	6
12	Cloth	3	3	0	6			EquipLevel=9
)");
    // For the usual player, of vocation 1, a point of attribute 5 is worth 10: Fine Blade with 20
    // points comes to 200.
    test::FillTable<XCfgAttrID>(R"(
AttrID int	PercentShow byte	Valuation1 float	Valuation2 float	Valuation3 float	Valuation4 float
5		10	20	30	40
6	1	1	1	1	1
)");
    // The rows of StrengthenID 7 are split by one of 8, so a search has to compare both keys.
    test::FillTable<XCfgStrengthen>(R"(
index int	StrengthenID uint	StrengthenLevel byte	AttrTypes byte[]	AttrValues float[]
1	7	1	5	1
2	8	2	5	100
3	7	2	5	3
)");
    test::FillTable<XCfgStrengthenConsume>(R"(
StrengthenLevel byte	EquipLevel int[]	QualityLevel int[]
2	1,2,3,4	5,6,7,8
10	1,2,3,100	100,6,7,50
30	1,2,3,4	5,6,7,8
)");
    // Two looks, 61 and 62, lead to one item; the third row names an item that the item table
    // lacks.
    test::FillTable<XCfgAlmirah>(R"(
index int	type int	id int	itemid int
1	1	61	11
2	1	62	11
3	0	63	99
)");
    test::FillTable<XCfgGameParam>(R"(
ID int	Value float
43	3
60	14
)");
    return true;
}

} // namespace client
