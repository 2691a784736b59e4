/*
 * Covers the shops from their data to what may be shown. Tab texts are parsed into names and
 * numbered labels; server messages replace or change the stored goods and limits, and events
 * announce it. A purchase blocks the next one until its answer comes or some seconds pass. Goods
 * are followed through several tables to the item itself, and whatever breaks off on the way is
 * dropped.
 */
#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/features/trade/mall/beside_bag/XShopPage.h"
#include "client/features/trade/mall/MallTabs.h"
#include "client/features/trade/mall/points/ShopItemList.h"
#include "client/features/trade/mall/XShopSystemManager.h"
#include "client/features/trade/treasure/XTreasureManager.h"
#include "tables/XCfgBagShop.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ServerWithLine.h"

namespace client {

namespace {

using testing::ElementsAre;

// "Goods[Gems 3, Potions 4]"
std::vector<std::string> Parsed(std::string_view text) {
    std::vector<std::string> tabs;
    for (const MallTab& tab : MallTab::Parse(text)) {
        std::string& words = tabs.emplace_back(tab.name + "[");
        // A bracket at the end of the words means that no label was written yet, so the first one
        // gets no comma before it.
        for (const MallTab::Label& label : tab.labels)
            words += (words.back() == '[' ? "" : ", ") + label.name + " " + std::to_string(label.classType);
        words += "]";
    }
    return tabs;
}

TEST(MallTab, IsReadFromOneText) {
    // A full stop parts the tabs, a colon ends a tab's name, commas part the labels and a hyphen
    // comes before each number.
    EXPECT_THAT(Parsed("Goods:Gems-3,Potions-4.VIP:Gifts-6"), ElementsAre("Goods[Gems 3, Potions 4]", "VIP[Gifts 6]"));
    EXPECT_THAT(Parsed("Goods:Gems-three,Potions,Looks-2.Empty"), ElementsAre("Goods[Looks 2]", "Empty[]"))
        << "what can't be chosen is left out";
    // An empty text still gives one tab, without a name or labels.
    EXPECT_THAT(Parsed(""), ElementsAre("[]"));
}

class MallState : public testing::Test {
protected:
    MallState() {
        // Events are kept in the order they come, which the end of the test compares, and UI_Show
        // is heard to prove that no window opened.
        XEventManager::SP().AddHandler([this](int event, Arguments) { heard.push_back(event); },
                                       {EEvent::Shop_LoadDymicData, EEvent::ShopSystemShowLimit, EEvent::UI_Show});
    }
    static XShopSystemManager& Known() { return XShopSystemManager::SP(); }

    CleanWorld world;
    std::vector<int> heard;
};

TEST_F(MallState, KeepsWhatTheServerToldLast) {
    // Merchandise 7 is listed twice; both entries are kept, so an id doesn't point to a single
    // place in the lists.
    std::vector<SShopSystemSSendDynamicStoreData::dynamicMerchan_t> goods{{7, 5, 1}, {9, 2, 0}, {7, 4, 1}};
    Hear<SShopSystemSSendDynamicStoreData>::Tell({.nCount = 200, .dynamicMerchan = goods});
    EXPECT_EQ(Known().AllCount(), 3) << "whatever the message counts";
    EXPECT_THAT(Known().M_DataCountLeft(), ElementsAre(5, 2, 4));
    EXPECT_TRUE(Known().M_refreshStorelist().empty()) << "the table has none of them";

    // The new count reaches both entries of merchandise 7, turning 5, 2, 4 into 1, 2, 1, while the
    // list of counts as sent stays untouched.
    Hear<SShopSystemSMerchanCountChange>::Tell({.nMerchanID = 7, .nCount = 1});
    std::vector<int> left;
    for (const auto& good : Known().M_DymicDataList())
        left.push_back(good->uCount);
    EXPECT_THAT(left, ElementsAre(1, 2, 1));
    EXPECT_THAT(Known().M_DataCountLeft(), ElementsAre(5, 2, 4)) << "as they were sent";

    std::vector<SShopSystemSendBuyLitmitCoun::datas_t> limits{{7, 3}, {7, 2}};
    Hear<SShopSystemSendBuyLitmitCoun>::Tell({.datas = limits});
    EXPECT_EQ(Known().LimitData.size(), 2u);
    // An empty message clears what was stored before, and it is announced like a full one.
    Hear<SShopSystemSendBuyLitmitCoun>::Tell({});
    Hear<SShopSystemSSendDynamicStoreData>::Tell({});
    EXPECT_TRUE(Known().LimitData.empty());
    EXPECT_EQ(Known().AllCount(), 0);
    // An unknown id opens nothing, so no UI_Show may follow in the list below.
    Known().PopShopItemUI(12345);
    EXPECT_THAT(heard, ElementsAre(EEvent::Shop_LoadDymicData, EEvent::Shop_LoadDymicData, EEvent::ShopSystemShowLimit,
                                   EEvent::ShopSystemShowLimit, EEvent::Shop_LoadDymicData));
}

TEST_F(MallState, APurchaseWithoutAnAnswerHoldsUpNoOtherForLong) {
    ServerWithLine silent;
    // Counts just the purchase messages sent while the given call runs, so each use makes one
    // attempt to buy.
    auto purchases = [&silent] { return silent.Sent<CShopSystemBuyItemFromStore>([] { Known().Buy(7, 1); }).size(); };
    silent.Sent<CShopSystemBuyItemFromStore>([] {}); // the line is there
    EXPECT_EQ(purchases(), 1u);
    EXPECT_EQ(purchases(), 0u) << "a second tap";
    // No answer ever comes here, so the purchase is let through by time alone.
    StepFor(6);
    EXPECT_EQ(purchases(), 1u);
}

// They would bear the name of whatever stood in their row before.
TEST(Goods, OfThingsThatNobodyKnowsAreLeftOut) {
    CleanWorld world;
    test::FillTable<XCfgItem>(R"(
Index uint	Name string
1	Potion
3	Plum
)");
    test::FillTable<XCfgShopItem>(R"(
ID int	Item int
101	1
102	2
103	3
)");
    test::FillTable<XCfgBagShop>(R"(
index int	ID int	Pos int	Count int
1	102	0	5
2	103	0	10
3	101	1	1
4	199	0	1
5	101	0	2
)");
    test::FillTable<XCfgHuntShop>(R"(
index int	itemid int	itemType ushort
1	2	1
2	3	1
3	1	2
4	1	1
)");
    std::vector<int> packs, goods;
    // On page 0, row 1 leads to offer 102, whose item 2 is unknown, and row 4 names offer 199,
    // which doesn't exist. Rows 2 and 5 remain, each giving its offer and count.
    for (const XShopPage::Pack& pack : XShopPage::PacksOf(0)) {
        packs.push_back(pack.offer->ID());
        packs.push_back(pack.count);
    }
    EXPECT_THAT(packs, ElementsAre(103, 10, 101, 2));
    XTreasureManager::SP().InitialCfg();
    // Of the rows with type 1, the first names the unknown item 2, so rows 2 and 4 are left.
    for (const XCfgHuntShop* good : ShopItemList::GoodsOf(1))
        goods.push_back(good->index());
    EXPECT_THAT(goods, ElementsAre(2, 4));
}

} // namespace

} // namespace client
