// What the forge judges by its tables: those of the sample game, as the build has packed them.
#include <gtest/gtest.h>

#include "client/core/ask/OwnCharacter.h"
#include "client/features/forge/refining/RefineRules.h"
#include "client/features/forge/rules/Gems.h"
#include "client/features/forge/rules/Suits.h"
#include "client/features/forge/washing/WashRefinePropertyItem.h"
#include "client/features/forge/washing/WashRules.h"
#include "client/items/OwnThings.h"
#include "client/ui/services/WashGrades.h"
#include "core/EPD.h"
#include "sandbox/world/GameData.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace client {

namespace {

// Checks the rules for gems, suits, washing and refining against the packed tables, so these item
// numbers must exist there with the properties the tests expect. The rules ask for the character's
// things and attributes through ask, and the fixture answers from its own bag and from s_vip and
// s_level. A test therefore fills the bag with Has, sets those values and only then asks a rule.
// Forget empties the bag between the cases of one test.
constexpr uint16_t plainRing = 20901, steelSword = 20111, belt = 20421, sigil = 41005, powder = 41002, iron = 41003,
                   ruby = 30101, fineRuby = 30102, emerald = 30201;

class ForgeRules : public testing::Test {
protected:
    ForgeRules() {
        UsePackedGame();
        sandbox::GameData::LoadTables();
        // The answers below capture nothing, so they reach the fixture only through static
        // members. These outlive a test, which is why the constructor sets each of them anew.
        s_own = &things;
        s_vip = 0;
        s_level = 60;
        ask::ownItems.AnswerWith([] { return s_own; });
        ask::ownAttribute.AnswerWith([](int id) {
            // Any other attribute reads as 1.
            return id == EPD::PROP_ACTOR_VIP_GRADE ? s_vip : id == EPD::PROP_CREATURE_LEVEL ? s_level : 1;
        });
    }

    void Has(uint16_t item, int count = 1) {
        auto thing = std::make_shared<XUserItem>(item);
        thing->btCount = static_cast<uint16_t>(count);
        // Each call fills the next place, so a second call with the same item makes a second stack
        // and doesn't replace the first.
        things.SetItem(XItemManager::Bag, m_next++, thing);
    }
    void Forget() {
        things.ClearBagData();
        m_next = 0;
    }

    CleanWorld world;
    XItemManager things;
    static inline int s_vip = 0, s_level = 0;

private:
    int m_next = 0;
    static inline XItemManager* s_own = nullptr;
};

TEST_F(ForgeRules, AGemIsOfUseWhereItFitsOrIsBetter) {
    struct Case {
        uint16_t piece;
        std::vector<uint16_t> sockets; // that hold something
        uint16_t gem;
        int vip;
        bool hasUse;
    };
    const Case cases[] = {
        {steelSword, {}, ruby, 0, true},
        {steelSword, {}, emerald, 0, false},
        {steelSword, {ruby, ruby}, ruby, 0, false},    // the third wants a better sword
        {20121, {ruby, ruby}, ruby, 0, true},          // such as this one
        {steelSword, {ruby, ruby}, ruby, 4, true},     // the fourth wants a better customer
        {steelSword, {ruby, ruby}, fineRuby, 0, true}, // in place of another
        {steelSword, {fineRuby, fineRuby}, ruby, 0, false},
        {belt, {ruby, ruby, ruby, ruby}, fineRuby, 0, true}, // whoever set them there
        {belt, {1, 1, 1, 1}, emerald, 0, false},             // nobody knows what that is
    };
    for (const auto& [piece, sockets, gem, vip, hasUse] : cases) {
        Forget();
        Has(gem);
        s_vip = vip;
        XUserItem item(piece);
        // The gems fill the holes from the first on and the rest stay as they were made. A case
        // must not list more gems than the item has holes, since the copy doesn't check.
        std::ranges::copy(sockets, item.wHoles.begin());
        EXPECT_EQ(GemsInBag().HasUseFor(item), hasUse) << piece << " with " << sockets.size() << ", gem " << gem;
    }
}

TEST_F(ForgeRules, TheNextForgeWantsStarsAndAllItsGoods) {
    struct Case {
        uint16_t piece;
        uint8_t stars, suit;
        int sigils, iron;
        bool canForge;
    };
    // The first step wants one star and 5 sigils, and no iron: 4 sigils fail even with 99 iron.
    // The second wants two stars and, with 20 sigils, 10 iron, so 9 fail. After suit level 2
    // nothing more can be forged, and the ring can't be at all.
    for (auto [piece, stars, suit, sigils, irons, canForge] : {Case{belt, 1, 0, 5, 0, true},
                                                               {belt, 0, 0, 99, 99, false},
                                                               {belt, 1, 0, 4, 99, false},
                                                               {belt, 1, 1, 99, 99, false},
                                                               {belt, 2, 1, 20, 9, false},
                                                               {belt, 2, 1, 20, 10, true},
                                                               {belt, 3, 2, 99, 99, false},
                                                               {plainRing, 3, 0, 99, 99, false}}) {
        Forget();
        Has(sigil, sigils);
        Has(iron, irons);
        XUserItem item(piece);
        item.starLevel = stars;
        item.suitLevel = suit;
        // The counts are made after the bag is filled, anew for each case.
        BagCounts bag;
        EXPECT_EQ(CanForge(item, bag), canForge) << piece << " " << int{stars} << " " << int{suit};
    }

    auto old = std::make_shared<XUserItem>(belt), legend = std::make_shared<XUserItem>(uint16_t{20521});
    old->suitLevel = 1;
    legend->suitLevel = 2;
    // The suit levels are 1, none, 2 and 0. The empty place is passed over, the plain belt counts
    // for neither suit, and each of the two forged pieces counts only for its own.
    XItemManager::Items worn{old, nullptr, legend, std::make_shared<XUserItem>(belt)};
    EXPECT_EQ(getCountBySuitId(worn, 2), 1) << "a legend is no part of the old suit any more";
    EXPECT_EQ(getCountBySuitId(worn, 3), 1);
}

TEST_F(ForgeRules, AWashedValueHasTheGradeInWhoseBoundsItLies) {
    const XCfgWashRefine* rules = XCfgWashRefineMgr::SP().GetConfig(1);
    struct Case {
        int value, grade, least;
    };
    // A grade begins at its least value: 299 still has grade 2 from 200 on, and 300 already has
    // grade 3. Below 100 and from 600 on there is no grade, and both numbers are 0.
    for (auto [value, grade, least] :
         {Case{99, 0, 0}, {100, 1, 100}, {299, 2, 200}, {300, 3, 300}, {599, 5, 500}, {600, 0, 0}}) {
        WashGrade found = WashGrade::Of(rules, 0, value);
        EXPECT_EQ(found.grade, grade) << value;
        EXPECT_EQ(found.least, least) << value;
    }
    EXPECT_EQ(WashGrade::Of(rules, 9, 100).grade, 0);
    const XCfgAttrID *health = XCfgAttrIDMgr::SP().GetConfig(9), *share = XCfgAttrIDMgr::SP().GetConfig(10);
    EXPECT_EQ(WashRefinePropertyItem::PercentShow(*health, 1234), "1234");
    // The value is in hundredths of a percent and shown with at most one decimal: 1234 is 12.34
    // and becomes 12.3%, 500 loses its zero and becomes 5%, and 25 is 0.25, just between 0.2 and
    // 0.3.
    EXPECT_EQ(WashRefinePropertyItem::PercentShow(*share, 1234), "12.3%");
    EXPECT_EQ(WashRefinePropertyItem::PercentShow(*share, 500), "5%");
    EXPECT_EQ(WashRefinePropertyItem::PercentShow(*share, 25), "0.2%") << "a half goes to the even digit";
}

TEST_F(ForgeRules, AWashTakesPowderOnceNoneIsFree) {
    XUserItem ring(plainRing);
    // Two bits are set, which costs 4 powder once powder is needed; the four bits asked about
    // further down cost 16.
    ring.locksmith = 0b11;
    auto canWash = [&ring] {
        // Counted anew at each call, so that powder added between two checks is seen.
        BagCounts bag;
        return WashRules::CheckRed(ring, bag);
    };
    // At 2 the wash still needs no powder, and the bag is empty here; at 3 it does.
    WashRules::WashRefineNumber = 2;
    EXPECT_TRUE(canWash());
    s_level = 20;
    EXPECT_FALSE(canWash()) << "it begins at that level";
    s_level = 21;
    WashRules::WashRefineNumber = 3;
    Has(powder, 3);
    EXPECT_FALSE(canWash());
    // The second stack brings the powder from 3 to 4, just enough, so the stacks are added up.
    Has(powder, 1);
    EXPECT_TRUE(canWash());
    EXPECT_EQ(WashRules::MaterialFor(*WashRules::Of(ring), 0b1111), 16);
    EXPECT_EQ(WashRules::Of(XUserItem(ruby)), nullptr);
}

TEST_F(ForgeRules, OnlyGoodPiecesAreRefinedAndNoneForEver) {
    Has(iron, 16);
    // One count serves all the checks, as the bag doesn't change in this test.
    BagCounts bag;
    XUserItem sword(steelSword);
    EXPECT_FALSE(CanRefine(XUserItem(plainRing), bag));
    EXPECT_TRUE(CanRefine(sword, bag));
    // Two levels can be raised. With godequiplv at its end diamonlv is still open, and only when
    // that has reached 200 too is the sword refused, though the iron is still there.
    sword.godequiplv = 5;
    EXPECT_TRUE(CanRefine(sword, bag)) << "its gems can still be";
    sword.diamonlv = 200;
    EXPECT_FALSE(CanRefine(sword, bag));
}

} // namespace

} // namespace client
