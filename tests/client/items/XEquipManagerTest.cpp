/*
 * Checks what the client keeps about worn gear: the server's lists of levels and gems, jewels in
 * sockets, the wardrobe, and the best gear the player could wear. Most tests hand a server message
 * straight to the manager and then read its getters or the events in `told`. The managers are
 * singletons, so what one call stores is there for the next until XUIManager's Reset clears it.
 * Gems laid in for strengthening belong to XStrengthenManager, which is tested alongside.
 */
#include "client/items/XEquipManager.h"

#include "client/core/ask/Forge.h"
#include "client/core/ask/Things.h"
#include "client/items/XStrengthenManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/items/ItemsTest.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class XEquipManagerTest : public ItemsTest {
protected:
    // Puts the event numbers alone into `told`, in order of arrival. That is enough to check that
    // a change of data is announced before the success that caused it.
    XEquipManagerTest() {
        XEventManager::SP().AddHandler([this](int event, Arguments) { told.push_back(event); },
                                       {EEvent::Strengthen_TakeOnOffDiamond, EEvent::Equip_TakeOff,
                                        EEvent::Item_ItemDataChange, EEvent::EQUIP_SET_JEWEL_SUCCESS,
                                        EEvent::EQUIP_DOWN_JEWEL_SUCCESS, EEvent::EQUIP_FORGE_SUCCESS});
    }
    // Look 62 comes before 61, the reverse of the table's order, and the counts differ. A search
    // that took the first look in this message would answer 4 instead of 5.
    void ToldOfWardrobe() {
        using Wardrobe = SAlmirahSystemInitDressesDataResp;
        std::vector<Wardrobe::consumeArray_t> clothes{{.nModelId = 62, .nItemId = 11, .nCount = 4},
                                                      {.nModelId = 61, .btTakeOn = 1, .nItemId = 11, .nCount = 5}};
        gear.HandleInitDressesDataResp(clothes, {}, {}, {});
    }

    XEquipManager& gear = XEquipManager::SP();
    std::vector<int> told;
};

TEST_F(XEquipManagerTest, WhatTheServersListsLackIsNothing) {
    std::vector<uint8_t> bytes{1, 2, 3, 4, 5, 6, 7, 8};
    // The bless list takes two bytes a slot, the low one first: slot 1 reads bytes 3 and 4 as
    // 0x0403. With five bytes, slot 2 has half a value and must read as 0.
    gear.StrongListResp({.strengthenData = bytes, .blessData = std::span(bytes).first(5), .gemData = bytes});
    struct Case {
        int slot, strong, bless, gem;
    };
    // The extreme slots guard the arithmetic: doubling INT32_MAX to find a pair of bytes would
    // overflow an int.
    for (auto [slot, strong, bless, gem] : {Case{1, 2, 0x0403, 2},
                                            {2, 3, 0, 3},
                                            {8, 0, 0, 0},
                                            {-1, 0, 0, 0},
                                            {INT32_MIN, 0, 0, 0},
                                            {INT32_MAX, 0, 0, 0}}) {
        EXPECT_EQ(gear.GetStrongData(slot), strong) << slot;
        EXPECT_EQ(gear.GetBlessData(slot), bless) << slot;
        EXPECT_EQ(gear.GetGemDataBySlot(slot), gem) << slot;
    }
    // Six places make a part, so part 1 begins at index 6 and finds 7 and 8, which add up to 15.
    // The total of all eight bytes is 36.
    EXPECT_EQ(gear.GetTotalLevelByPart(1), 15);
    EXPECT_EQ(gear.GetTotalLevelByPart(-1) + gear.GetTotalLevelByPart(INT32_MAX), 0);
    EXPECT_EQ(gear.GetTotalLevel(), 36);
    EXPECT_EQ(gear.GetGemDataByPart(1, {}).at(1), 8);
    // A list passed in replaces the stored one, while an empty Value falls back to it. In 72
    // bytes, part 11 covers indexes 66 to 71, the very end.
    EXPECT_EQ(gear.GetGemDataByPart(0, Value(std::vector<uint8_t>{9})).at(0), 9);
    EXPECT_EQ(gear.GetGemDataByPart(11, Value(std::vector<uint8_t>(72, 4))).at(5), 4);

    // One value cannot be set before there is a list, nor one place past its end: index 2 is
    // ignored for a list of two.
    gear.SetLegendEquipOneData(0, 3);
    EXPECT_FALSE(gear.GetLegendEquipData());
    gear.SetLegendEquipData({1, 2});
    gear.SetLegendEquipOneData(2, 3);
    gear.SetLegendEquipOneData(1, 3);
    EXPECT_THAT(*gear.GetLegendEquipData(), ElementsAre(1, 3));
}

TEST_F(XEquipManagerTest, ScriptsMayTellOfPlacesWithoutAList) {
    std::vector<uint8_t> bytes{7};
    gear.StrongListResp({.strengthenData = bytes});
    int updates = 0;
    // Added after the first response, so it counts the script's call alone. A nil message still
    // sends the update but leaves the stored 7 in place.
    XEventManager::SP().AddHandler([&updates](int, Arguments) { ++updates; }, {EEvent::StrengthenListUpdate});
    ScriptRuntime scripts{{}};
    EXPECT_EQ(scripts.Run("XEquipManager.Sp():StrongListResp(nil) return XEquipManager.Sp():GetStrongData(0)").ToText(),
              "7");
    EXPECT_EQ(updates, 1);
}

TEST_F(XEquipManagerTest, AJewelGoesOnlyIntoASocketOfWhatHeWears) {
    Item item = Put(XItemManager::Equip, 0, blade, 5);
    Put(XItemManager::Bag, 0, blade, 6);
    // Three refusals: the blade with GUID 6 lies in the bag, and a socket must be 0 to 3, so 4 and
    // -1 are both outside. The forge message for the bag's blade is ignored as well.
    gear.equipSetJewelSuccess({.equipGuid = 6, .jewelId = ruby, .pos = 1});
    gear.equipSetJewelSuccess({.equipGuid = 5, .jewelId = ruby, .pos = 4});
    gear.equipSetJewelSuccess({.equipGuid = 5, .jewelId = ruby, .pos = -1});
    gear.equipForgeSuccess({.itemGuid = 6, .suitLevel = 2});
    EXPECT_THAT(told, IsEmpty());
    gear.equipSetJewelSuccess({.equipGuid = 5, .jewelId = ruby, .pos = 3});
    EXPECT_THAT(item->wHoles, ElementsAre(0, 0, 0, ruby));
    gear.equipDownJewelSuccess({.pos = 3, .equipGuid = 5});
    EXPECT_EQ(item->GetGemNum(), 0);
    EXPECT_THAT(told, ElementsAre(EEvent::Item_ItemDataChange, EEvent::EQUIP_SET_JEWEL_SUCCESS,
                                  EEvent::Item_ItemDataChange, EEvent::EQUIP_DOWN_JEWEL_SUCCESS));
}

TEST_F(XEquipManagerTest, TheWardrobeIsSearchedByLookAndByItem) {
    // Before the server has spoken there is no list at all. Afterwards a kind without entries is
    // an empty list, as the weapons show below, so callers can tell the two apart.
    EXPECT_FALSE(gear.GetConsumeArray() || gear.GetConsumePutOnItem() || gear.IsConsumeActive(62));
    EXPECT_FALSE(ask::wardrobeCount(1, dress));
    ToldOfWardrobe();
    EXPECT_EQ(gear.GetConsumePutOnItem()->nModelId, 61);
    EXPECT_EQ(ask::wardrobeCount(1, dress), 5) << "of the first look that the tables name";
    EXPECT_EQ(gear.GetAlmirahItemCount(1, dress), 2);
    EXPECT_EQ(gear.GetAlmirahItem(0, dress), nullptr);
    EXPECT_TRUE(gear.GetweaponArray() && gear.GetweaponArray()->empty());
    // 61 is now the look he has on, which makes 62 active and 61 not.
    s_attributes[EPD::PROP_ENTITY_MODELID] = 61;
    EXPECT_TRUE(gear.IsConsumeActive(62) && !gear.IsConsumeActive(61) && gear.IsPrePutOnFashionCloth(61));
    EXPECT_FALSE(gear.IsItemCanActive(1));
    // Place 7 has empty places before it, so the search of the bag must not stop at the first gap.
    Put(XItemManager::Bag, 7, dress);
    EXPECT_TRUE(gear.IsItemCanActive(1));
}

TEST_F(XEquipManagerTest, AGemStaysWhereItIsUntilItIsTakenOff) {
    XStrengthenManager::SP().AddDiamondList(30, Make(ruby, 1));
    // Place 30 is taken, so the opal is refused without an event. Taking off series 2 then finds
    // nothing, and `told` still holds the one entry from the ruby.
    XStrengthenManager::SP().AddDiamondList(30, Make(opal, 2));
    EXPECT_EQ(XStrengthenManager::SP().GetDiamondItem(30)->wItemId, ruby);
    XStrengthenManager::SP().TakeOffDiamond(2);
    EXPECT_THAT(told, ElementsAre(EEvent::Strengthen_TakeOnOffDiamond));
    XStrengthenManager::SP().TakeOffDiamond(1);
    EXPECT_THAT(told, ElementsAre(EEvent::Strengthen_TakeOnOffDiamond, EEvent::Equip_TakeOff,
                                  EEvent::Strengthen_TakeOnOffDiamond));
    EXPECT_EQ(XStrengthenManager::SP().GetDiamondItem(30), nullptr);
    // The level is cut to a byte: 258 becomes 2, which finds the row with StrengthenID 7 and level
    // 2. StrengthenID 8 has no row for level 1.
    EXPECT_EQ(XStrengthenManager::SP().GetStrengthenCfg(1, 7, 256 + 2)->index(), 3);
    EXPECT_EQ(XStrengthenManager::SP().GetStrengthenCfg(1, 8, 1), nullptr);
}

TEST_F(XEquipManagerTest, AnotherCharacterBeginsWithNothing) {
    XStrengthenManager::SP().AddDiamondList(30, Make(ruby, 1));
    ToldOfWardrobe();
    std::vector<uint8_t> bytes{9};
    gear.StrongListResp({.strengthenData = bytes, .gemData = bytes});
    gear.UnEquipList(7);
    // Entering the same number twice must not take it out again.
    gear.UnEquipList(7);
    ask::setCharacterPage(5);
    EXPECT_TRUE(gear.IsInUnEquipList(7));
    EXPECT_EQ(gear.GetRolePropPage(), 5);
    XUIManager::SP().Reset();
    EXPECT_EQ(XStrengthenManager::SP().GetDiamondItem(30), nullptr);
    EXPECT_EQ(gear.GetConsumeArray(), nullptr);
    EXPECT_EQ(gear.GetStrongData(0) + gear.GetTotalLevel(), 0);
    EXPECT_FALSE(gear.IsInUnEquipList(7));
    EXPECT_EQ(gear.GetRolePropPage(), -1);
}

TEST_F(XEquipManagerTest, KnowsTheBestThatHeCouldWear) {
    Put(XItemManager::Bag, 0, blade);
    Put(XItemManager::Bag, 1, wand);
    Put(XItemManager::Equip, 0, fineBlade);
    // The value is stored by UpdateBestPowerEquips and not worked out on reading. 200 comes from
    // the worn Fine Blade, 20 * 10; the wand has more points but is for another class.
    EXPECT_EQ(gear.GetBestPower(1), 0);
    gear.UpdateBestPowerEquips();
    EXPECT_EQ(gear.GetBestPower(1), 200);
    // Things need level 1 by default, so at level 0 nothing fits. The stored best must fall back
    // to 0 and not keep the highest value seen.
    s_attributes[EPD::PROP_CREATURE_LEVEL] = 0;
    gear.UpdateBestPowerEquips();
    EXPECT_EQ(gear.GetBestPower(1), 0);
}

TEST_F(XEquipManagerTest, SomeGearComesWithTheServersAge) {
    // The bounds match the two values in the game parameter table: legends open from day 3 on, and
    // the merged state lasts through day 14 but does not hold on day 0.
    for (auto [days, hasLegends, hasMerged] :
         {std::tuple(0, false, false), {2, false, true}, {3, true, true}, {14, true, true}, {15, true, false}}) {
        GlobalData::SetOpenDay(days);
        GlobalData::SetCombineDays(days);
        EXPECT_EQ(gear.IsLegendEquipOpen(), hasLegends) << days;
        EXPECT_EQ(gear.IsCombineOpen(), hasMerged) << days;
    }
}

TEST_F(XEquipManagerTest, NewThingsLightTheForgesDotsOnce) {
    XIconTipManager::SP().Init();
    static int s_asked;
    s_asked = 0;
    ask::canWashGear.AnswerWith([] { return ++s_asked > 0; });
    gear.Init();
    // A second Init must not double the work, and sixty changes of the bag are gathered into one
    // later check. The answer counts its calls, so both would show in s_asked.
    gear.Init();
    for (int i = 0; i < 60; ++i)
        XEventManager::SP().SendEvent(EEvent::Bag_CountChange);
    EXPECT_TRUE(StepUntil([] { return s_asked > 0; }));
    EXPECT_EQ(s_asked, 1);
    EXPECT_EQ(XIconTipManager::SP().GetIconTipBy(tagIconTip::enWashRefine)->GetRef(), 1);
    EXPECT_EQ(XIconTipManager::SP().GetIconTipBy(tagIconTip::enCompound)->GetRef(), 0);
}

} // namespace

} // namespace client
