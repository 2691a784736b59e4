// Opens the tip of a thing, a piece of the wardrobe or a skill. What answers are windows of the scripts; here it is
// decided which kind they show, which buttons it has, and which worn thing it is compared with.
//
// Things go through here as values, since the store of items lies above.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/objects/description/Class.h"
#include "tables/XCfgAttrID.h"

namespace client {

enum class XTipType { XEquip = 0, XCommon = 1, XProp = 2, XSkill = 4, XSoul = 5 };

// Each bit is a button; the tip's window knows them.
enum class ETips_BtnType {
    Null = 0,
    Bag_OnlyUse = 1,
    Bag_Gem = 1,
    Bag_OnlySell = 4,
    Bag_UseItem = 5,
    Bag_Equip_2 = 6,
    Equip_TakeOff = 8,
    Bag_Equip_1 = 18,
    Equip_Strengthen = 24,
    Bag_UseSplit = 37,
    Market_Buy = 64,
    Exchange = 128,
    Market_Sell = 256,
    Prompt = 262,
    Market_Cancle = 512,
    Guild_BankIn = 1024,
    Bag_BankIn = 2048,
    Bag_BankOut = 4096
};

class XLuaRow;

class XItemTip {
public:
    static void ShowItemTip(XTipType type, const Value& item, bool showButtons, ETips_BtnType buttons,
                            const Value& compared);
    static void ShowItemTip(XTipType type, const Value& item, ETips_BtnType buttons, const Value& compared) {
        ShowItemTip(type, item, true, buttons, compared);
    }
    static void ShowItemTip(XTipType type, const Value& item) {
        ShowItemTip(type, item, false, ETips_BtnType::Null, {});
    }

    // What lies in a slot: the kind of slot is 0 for the bag, 1 for what is worn, 2 for the bank; 7 shows a thing by
    // its number.
    static void ShowXItemTip(int slotType, uint32_t slotIndex, int objIndex);
    static void ShowBagWindowItemTip(int box, uint32_t slotIndex);
    static void ShowCharInfoItemTip(int box, uint32_t slotIndex, int objIndex);
    static void ShowStorageItemTip(int box, uint32_t slotIndex, int objIndex);
    // Of something that the player need not own.
    static void ShowBaseItemTip(uint32_t itemId);
    static void ShowXLuaItemTip(int slotType, const Value& item);
    static void ShowSpecialSuitTip(const Value& item);

    static void ShowFashionEquipTip(int itemId, int putOnCount, int showType, bool isTakenOn, const Value& item);
    static void ShowSkillTip(const Value& skill, int level);
    static void ShowItemComFrom(const Value& item); // where to get it

    // As tips write it: "25%" or "120".
    static std::string GetAttrValue(const XCfgAttrID* attribute, float value);
    static std::string GetScriptAttrValue(const std::shared_ptr<XLuaRow>& attribute, float value);

    static void Describe(ClassBuilder<XItemTip>& self);
};

} // namespace client
