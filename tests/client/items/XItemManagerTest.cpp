/*
 * Checks the player's boxes of things: where a place lies, how things are found, tidied, stacked,
 * marked for sale and compared with worn gear. Some operations change the local boxes, while
 * others send the server a message and leave the counts for it to tell. The tests therefore look
 * either into `things` or at what `server` caught during a call. Static functions reach the same
 * boxes through the answer to ask::ownItems.
 */
#include "client/items/XItemManager.h"

#include <limits>

#include "client/core/ask/Vip.h"
#include "client/script/PlayerSettings.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/items/ItemsTest.h"

namespace client {

namespace {

using testing::ElementsAre;

constexpr int Bag = XItemManager::Bag, Equip = XItemManager::Equip, Bank = XItemManager::Bank;

// Both helpers boil messages down to plain numbers, so that a whole run of them can be compared in
// one line.
class XItemManagerTest : public ItemsTest {
protected:
    using Merge = std::pair<uint64_t, uint64_t>;
    // Gathers the merges sent while the box is tidied, as pairs of source and target GUID in the
    // order of sending.
    std::vector<Merge> MergesOfTidying(int box) {
        std::vector<Merge> merges;
        for (const auto& message : server.Sent<CBagSendMergeItem>([&] { things.doTidyBag(box); }))
            merges.emplace_back(message.srcGUID, message.tarGUID);
        return merges;
    }
    // Packs GUID and kind of sale into one number: 42 is GUID 4 sold with oprType 2. This stays
    // readable while oprType is below 10.
    std::vector<uint64_t> Sold(std::vector<CBagSellItem> messages) {
        std::vector<uint64_t> sold;
        for (const auto& message : messages) {
            for (const auto& item : message.data)
                sold.push_back(item.itemGUID * 10 + message.oprType);
        }
        return sold;
    }
};

TEST_F(XItemManagerTest, PlacesOutsideABoxHoldNothing) {
    struct Case {
        uint16_t slot;
        int box;
        uint16_t pos;
    };
    // One flat numbering runs through the boxes: 0 to 99 the bag, 100 to 123 worn gear, 124 to 243
    // the bank. From 244 on the answer is box 0, place 0.
    for (auto [slot, box, pos] : {Case{99, Bag, 99},
                                  {100, Equip, 0},
                                  {123, Equip, 23},
                                  {124, Bank, 0},
                                  {243, Bank, 119},
                                  {244, 0, 0},
                                  {250, 0, 0}}) {
        // Start values that no case expects, so an output left unwritten would show.
        int type = -1;
        uint16_t index = 9;
        XItemManager::GetContainerType(slot, type, index);
        EXPECT_EQ(std::pair(type, index), std::pair(box, pos)) << slot;
    }
    Put(Bank, 0, ring, 1);
    // Each place is just past an end or in a box that holds nothing here. The blade must vanish,
    // which is why the search for GUID 2 fails below and sets both outputs to -1.
    for (auto [box, pos] : {std::pair(Equip, 24), {Bag, -1}, {Bank, 120}, {int{XItemManager::PetEquip}, 0}, {9, 0}}) {
        Put(box, pos, blade, 2);
        EXPECT_EQ(things.GetItem(box, pos), nullptr);
    }
    int box = 0, index = 0;
    EXPECT_FALSE(things.GetItemBoxIndex(2, box, index));
    EXPECT_EQ(box + index, -2);
    EXPECT_TRUE(things.GetItemBoxIndex(1, box, index));
    EXPECT_EQ(things.GetItem(Bank, 0)->wItemId, ring);
}

TEST_F(XItemManagerTest, NobodyHasAnythingBeforeHeIsThere) {
    s_own = nullptr;
    // OwnItems asks for the boxes at each call: a write without a player is dropped, and the same
    // calls work as soon as there is one.
    OwnItems().SetItem(Bag, 0, Make(blade));
    EXPECT_EQ(OwnItems().GetItem(Bag, 0), nullptr);
    s_own = &things;
    Put(Bag, 0, blade);
    EXPECT_NE(OwnItems().GetItem(Bag, 0), nullptr);
}

TEST_F(XItemManagerTest, OnlyOpenCellsAreFree) {
    // The bag has 100 places but just three are open to him, and those alone count as free. The
    // bank has 40 open, so 35 potions leave 5.
    s_attributes[EPD::PROP_ACTOR_BAG_GRID_COUNT] = 3;
    for (int pos = 0; pos < 35; ++pos)
        Put(Bank, pos, potion);
    EXPECT_EQ(things.GetEmptyPosNum(Bank), 5);
    EXPECT_EQ(things.GetCurItemSpaceCount(Bank), 35);
    for (int pos = 0; pos < 3; ++pos) {
        EXPECT_EQ(things.GetEmptyPosNoPile(Bag), pos);
        EXPECT_FALSE(things.IsBagFull());
        Put(Bag, pos, potion);
    }
    EXPECT_EQ(things.GetEmptyPosNoPile(Bag), -1);
    EXPECT_TRUE(things.IsBagFull());
}

TEST_F(XItemManagerTest, ScriptsFindThingsByTheBitsOfTheirNumber) {
    // Scripts get a GUID as a double with the same bits. The first pattern is not a number, which
    // is unequal even to itself, and the second is minus zero, which equals the potion's 0.
    // Comparing doubles would miss the ore and find the potion instead of the ruby.
    constexpr uint64_t noNumber = 0x7FF8'0000'0000'0001, minusZero = uint64_t{1} << 63;
    Put(Bag, 0, potion, 0);
    Put(Bag, 1, ruby, minusZero);
    Item item = Put(Bag, 2, ore, noNumber);
    EXPECT_EQ(things.GetItemByLuaGUID(item->LuaGUID()), item);
    EXPECT_EQ(things.GetItemByLuaGUID(-0.0)->wItemId, ruby);
    EXPECT_EQ(things.GetEquipByLuaGUID(item->LuaGUID()), nullptr);
}

TEST_F(XItemManagerTest, ScriptsKnowTheBoxesByName) {
    ScriptRuntime scripts{{}};
    scripts.SetGlobal("things", &things);
    Put(Bank, 0, ring);
    EXPECT_EQ(scripts.Run("return things:GetItem(EItemBoxType.Bank, 0).wItemId").ToText(), "4");
    EXPECT_EQ(scripts.Run("return things:IsCanSwapItem(2, 0, 2, 0) == ESWAP_ERROR.ESWAP_ERROR_OTHER").ToText(), "True");
    // The 1 comes back only if the call with nil returns without raising an error.
    EXPECT_EQ(scripts.Run("things:UpdateItemData(nil) return 1").ToText(), "1");
}

TEST_F(XItemManagerTest, TidyingSorts) {
    // Starts at place 3, so tidying also has to close the gap at the front.
    int pos = 3;
    for (uint16_t id : {potion, ore, ruby, wand, blade, opal, ring, charm, fineBlade, dress})
        Put(Bag, pos++, id);
    things.doTidyBag(Bag);
    EXPECT_THAT(InBag(), ElementsAre(dress, fineBlade, wand, blade, ring, charm, opal, ruby, ore, potion))
        << "gear by quality, then for his class; gems; all else";
    // The ring moved to place 4, and its own ItemIndex must follow.
    EXPECT_EQ(things.GetItem(Bag, 4)->ItemIndex, 4);

    things.ClearAllData();
    Put(Bag, 0, blade)->btStrong = 3;
    // 200 would be negative in a signed byte and would sort behind 3.
    Put(Bag, 1, blade)->btStrong = 200;
    things.doTidyBag(Bag);
    EXPECT_EQ(things.GetItem(Bag, 0)->btStrong, 200);
}

TEST_F(XItemManagerTest, TidyingMergesWhatFitsTogether) {
    // Empties the boxes and puts potions into the bank with GUIDs 1, 2, 3 and so on, so the pairs
    // below can be read as positions in the list. A pile holds 20.
    auto fill = [this](std::initializer_list<int> counts) {
        things.ClearAllData();
        for (uint64_t series = 1; int count : counts)
            Put(Bank, static_cast<int>(series), potion, series, count), ++series;
    };
    // Works from the back: 2 goes onto 3 for 10, then 1 onto 3 for 15. Piles of 15 stay, since 30
    // would not fit and no pile is split.
    fill({5, 5, 5});
    EXPECT_THAT(MergesOfTidying(Bank), ElementsAre(Merge(2, 3), Merge(1, 3)));
    fill({15, 15, 15});
    EXPECT_THAT(MergesOfTidying(Bank), ElementsAre());
    // 4 joins 5 for 18, which leaves room for none of the others. The full pile is passed over,
    // and 1 joins 2 for 15.
    fill({5, 10, 20, 8, 10});
    EXPECT_THAT(MergesOfTidying(Bank), ElementsAre(Merge(4, 5), Merge(1, 2)));
    EXPECT_EQ(things.GetItemByBinkGUID(5)->btCount, 10) << "the server tells the new numbers";
    fill({5, 5});
    // A differing btFlag keeps two piles apart even though their counts would fit.
    things.GetItem(Bank, 1)->btFlag = 1;
    EXPECT_THAT(MergesOfTidying(Bank), ElementsAre());
}

TEST_F(XItemManagerTest, AStackGoesOntoOneThatHasRoom) {
    Put(Bag, 0, potion, 1, 7);
    Put(Bag, 1, potion, 2, 9);
    Put(Bag, 2, ore, 3, 9);
    Put(Bank, 0, potion, 4, 1);
    EXPECT_EQ(things.IsCanSwapItem(Bag, 0, Bag, 5), XItemManager::ESWAP_ERROR_OTHER);
    EXPECT_EQ(things.IsCanSwapItem(Bank, 0, Bag, 0), XItemManager::ESWAP_ERROR_OTHER);
    EXPECT_EQ(things.IsCanSwapItem(Bag, 5, Bag, 0), XItemManager::ESWAP_ERROR_SRC_EMPTY);
    // True does not mean that anything was merged: ore and potion differ, so both counts stay. The
    // next call adds 7 to 9 and empties the source.
    EXPECT_TRUE(things.SwapItem(Bag, 0, Bag, 2));
    EXPECT_EQ(things.GetItem(Bag, 2)->btCount, 9);
    EXPECT_TRUE(things.SwapItem(Bag, 0, Bag, 1));
    EXPECT_EQ(things.GetItem(Bag, 1)->btCount, 16);
    EXPECT_EQ(things.GetItem(Bag, 0), nullptr);
    auto merges = server.Sent<CBagSendMergeItem>([] {
        // The potion from the bank, GUID 4, is merged onto GUID 2, although the check above
        // refuses a swap between the boxes. Unlike things and an empty source send nothing.
        XItemManager::CharSwapItem(Bank, 0, Bag, 1);
        XItemManager::CharSwapItem(Bag, 2, Bag, 1);
        XItemManager::CharSwapItem(Bag, 7, Bag, -3);
    });
    ASSERT_EQ(merges.size(), 1u);
    EXPECT_EQ(merges[0].srcGUID * 10 + merges[0].tarGUID, 42u);
}

TEST_F(XItemManagerTest, MarkingByLevelLeavesWhatIsBetterThanHisOwn) {
    Put(Equip, 8, ring, 1);
    Put(Equip, 0, fineBlade, 2);
    int pos = 0;
    for (uint16_t id : {goodRing, ring, blade, ruby, potion, ore})
        Put(Bag, pos++, id, id, 4);
    EXPECT_TRUE(things.CheckIsHigherThanMyEquip(*Make(goodRing)));
    EXPECT_FALSE(things.CheckIsHigherThanMyEquip(*Make(wand))) << "of another class";
    things.SetLevelRecalaimSele(1, 2, true);
    things.SetMineRecalaimSele(true);
    things.ChangeRecalaimSele(3);
    things.ChangeRecalaimSele(-1);
    // Ring, blade and ore go, in the order of the bag. The good ring stays because its 50 points
    // beat the 5 of the ring he wears.
    EXPECT_THAT(Sold(server.Sent<CBagSellItem>([this] { things.DoRecalaimHandle(); })), ElementsAre(42, 12, 92));
    // The answer has a sum for each currency asked for, then the VIP bonus. The blade gives 30 and
    // 3, and four pieces of ore at 10 give 40.
    EXPECT_THAT(things.GetSelectRecalaimVaule({1, 2, 9}), ElementsAre(30, 3, 40, 0)) << "the pile once";
    EXPECT_THAT(things.GetSelectRecalaimVaule({2}), ElementsAre(3, 0));
    ask::vipLevel.AnswerWith([] { return 3; });
    ask::vipPrivilege.AnswerWith([](int privilege, int level) { return privilege == 13 && level == 3 ? 0.25f : 0; });
    // A quarter more on 30 is 37.5, cut to 37; the extra 7.5 is reported as 7.
    EXPECT_THAT(things.GetSelectRecalaimVaule({1, 2}), ElementsAre(37, 3, 7));
    things.SetLevelRecalaimSele(1, 2, false);
    things.SetMineRecalaimSele(false);
    EXPECT_TRUE(server.Sent<CBagSellItem>([this] { things.DoRecalaimHandle(); }).empty());
    things.SetItem(Equip, 8, nullptr);
    things.SetLevelRecalaimSele(1, 2, true);
    EXPECT_THAT(Sold(server.Sent<CBagSellItem>([this] { things.DoRecalaimHandle(); })), ElementsAre(12))
        << "he wears no ring, so he keeps both";
}

// KeepsPower weighs the new blade, worth 20 * 10 = 200, against the worn one with all that was
// done to it. Plain, that one is worth about 109.
TEST_F(XItemManagerTest, WhatTheForgeHasDoneCountsBeforeHeChangesGear) {
    Item better = Make(fineBlade);
    EXPECT_TRUE(things.KeepsPower(*better)) << "his hands are empty";
    // Strengthening to 2 adds 3 * 10, still below 200. The smith's value holds attribute 5 in its
    // low byte and 50 above it, adding 500. Two rubies add 2 * 7 * 10 = 140, enough to pass 200,
    // where one would not be.
    struct {
        void (*work)(XUserItem& worn);
        bool isWorked, isKept;
    } cases[] = {{[](XUserItem&) {}, false, true},
                 {[](XUserItem& worn) { worn.starLevel = 2; }, false, true}, // it was found like that
                 {[](XUserItem& worn) { worn.btStrong = 2; }, true, true},
                 {[](XUserItem& worn) { worn.smithAttrs[1] = 50 << 8 | 5; }, true, false},
                 {[](XUserItem& worn) { worn.wHoles[0] = worn.wHoles[1] = ruby; }, true, false},
                 {[](XUserItem& worn) { worn.suitLevel = 1; }, true, false},
                 {[](XUserItem& worn) { worn.diamonlv = 1; }, true, false}};
    for (auto& one : cases) {
        // A fresh blade for each case, so work from the case before does not add up.
        Item worn = Put(Equip, 0, blade);
        one.work(*worn);
        EXPECT_EQ(worn->IsWorked(), one.isWorked) << &one - cases;
        EXPECT_EQ(things.KeepsPower(*better), one.isKept) << &one - cases;
    }
}

TEST_F(XItemManagerTest, PlainGearSellsItselfIfHeWants) {
    int pos = 0;
    for (uint16_t id : {blade, fineBlade, ruby, potion})
        Put(Bag, pos++, id, id);
    Put(Bag, pos, blade, 7)->btStrong = 1; // he has paid for that
    // While the setting has no answer, nothing is sold.
    EXPECT_TRUE(server.Sent<CBagSellItem>([this] { things.AutoSellBagItem(); }).empty());
    ask::isSettingTicked.AnswerWith([](CheckFlag box) { return box == CheckFlag::AutoSell; });
    // Blade and ruby go, with oprType 0. The Fine Blade has a higher quality, the potion carries
    // DenySell, and the last blade has been strengthened.
    EXPECT_THAT(Sold(server.Sent<CBagSellItem>([this] { things.AutoSellBagItem(); })), ElementsAre(10, 60));
}

TEST_F(XItemManagerTest, AddsUpWhatHeWears) {
    Put(Equip, 0, blade)->btStrong = 5;
    Put(Equip, 8, ring)->btStrong = 7;
    Put(Equip, 12, dress)->btStrong = 9;
    // 5 + 7: the dress in place 12 is left out here, and again in the count of things at level 6
    // or more, where the ring alone remains.
    EXPECT_EQ(XItemManager::GetMainPlayerStrongLv(), 12);
    EXPECT_EQ(things.GetMeetStrongLevCount(6), 1);
    // The answer is in the flat numbering, 100 + 8, and -1 if nothing of that type is worn.
    EXPECT_EQ(things.GetEquipPosByType(9), 108);
    EXPECT_EQ(things.GetEquipPosByType(2), -1);
    Put(Bag, 0, opal);
    EXPECT_TRUE(things.IsCanFindDiamondBetter(Make(ruby)));
    // An equal gem is not a better one.
    EXPECT_FALSE(things.IsCanFindDiamondBetter(Make(opal)));
}

} // namespace

} // namespace client
