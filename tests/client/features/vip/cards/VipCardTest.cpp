/*
 * Checks that a tap on a buy button asks the server for the number in that card's own table row,
 * whatever place the card has on the screen. The test fills the card table, builds by hand the
 * object tree in which the page and the panel look up their parts, then taps buttons by path and
 * compares the card numbers in the requests that were sent.
 */
#include "client/features/vip/cards/VipCard.h"

#include "client/features/vip/cards/VipSmallCardPanel.h"
#include "engine/widgets/TouchListener.h"
#include "protocol/VipRechargeSystem.h"
#include "tests/client/items/ItemsTest.h"
#include "tests/client/tables/TextTable.h"

namespace client {

namespace {

using testing::ElementsAre;

class VipCards : public ItemsTest {
protected:
    // The numbers of the cards that the server is asked for.
    std::vector<int> Asked(const std::function<void()>& action) {
        std::vector<int> keys;
        for (const auto& request : server.Sent<CVipRechargeSystemBuyMonthCard>(action))
            keys.push_back(request.CardType);
        return keys;
    }
    static void Tap(const SceneObject& root, std::string_view path) { TouchListener::Of(*root.Find(path)).OnClick(); }
    // An object with parts below each other.
    static SceneObject* Make(std::initializer_list<const char*> names, SceneObject* parent = nullptr) {
        // Each name becomes a child of the one before. The topmost new object is returned, so a
        // second call can hang another branch below it.
        SceneObject* first = nullptr;
        for (const char* name : names) {
            parent = SceneObject::Make(name, parent);
            first = first ? first : parent;
        }
        return first;
    }
};

TEST_F(VipCards, ACardIsBoughtByItsOwnNumberWhereverItStands) {
    test::FillTable<XCfgVipCard>(R"(
index int	type int	cost int	initVip int	itemId int
7	1	300	1	
3	1	900	1	
8	1	900	1	5
9	0	900	1	
)");
    VipCard page;
    SceneObject* root = Make({"vipCard", "cardItem"});
    Make({"get-btn"}, root);
    page.OnCreate(root);
    EXPECT_EQ(root->Find("3"), nullptr) << "one that needs a thing";
    EXPECT_THAT(Asked([&] {
                    // Nothing is chosen before the first purchase, so the first card, 7, is
                    // bought. After the tap on "2" it is the second row, 3.
                    Tap(*root, "get-btn");
                    Tap(*root, "2");
                    Tap(*root, "get-btn");
                }),
                ElementsAre(7, 3));

    VipSmallCardPanel panel;
    SceneObject* cards = Make({"VipCardSmallPanel", "ItemPanel", "Grid"});
    cards->Find("ItemPanel/Grid")->AddComponent<Grid>();
    Make({"VipCardItem", "BuyBtn"}, cards->Find("ItemPanel"));
    panel.OnCreate(cards);
    EXPECT_THAT(Asked([&] {
                    // The panel does offer the card with an itemId: its third button buys 8.
                    for (const char* button : {"3/BuyBtn", "1/BuyBtn", "2/BuyBtn"})
                        Tap(*cards->Find("ItemPanel/Grid"), button);
                }),
                ElementsAre(8, 7, 3));
}

} // namespace

} // namespace client
