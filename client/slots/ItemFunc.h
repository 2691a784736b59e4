// What the player can do with a thing, wherever he sees it: use it, sell it, store it, strengthen it, share it. Each
// answers his wish with a request to the server, with a window, or with a word why not.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/items/XUserItem.h"
#include "tables/XCfgAttrID.h"

namespace client {

enum class EBatchItemType { Batch_UseItem = 1, Batch_SellItem = 2 };
enum class CanotEquipReason { Other = 0, PropertyNotEnough = 1 };

class ItemFunc {
public:
    using Item = std::shared_ptr<XUserItem>;

    // --- Use: ItemFuncUse.cpp. True when something was sent or opened. ---
    // The server gets the count. With -2 or less, gear also asks for his strength, wits, spirit and quickness.
    static bool UseItem(const Item& item, int nCount);
    static void HanbleUseItem(const Item& item); // from its tip: gifts, whole stacks and jades first
    // He agrees to pay for `Item_temp`.
    static void ConfirmUseItem(SceneObject* button);
    static inline Item Item_temp;
    static inline int nCount_temp = 1;

    // --- May he: ItemFuncChecks.cpp ---
    // With `bOutput` a refusal is told.
    static bool GetCanUseUseItem(const Item& item, bool bOutput);
    static bool GetCanUseUseItem(const Item& item, int nJob, int nCircle, int nLevel, bool bOutput);
    static bool GetCanEquip(const Item& item, bool bOutput, int circle = -1);
    static bool CheckPlayerPropertyEnough(const Item& item); // true when he falls short
    static bool CanUseItem(const XCfgItem* row);
    static bool CanUseItem(int circle, int level);
    static inline CanotEquipReason Reason = CanotEquipReason::Other;
    static inline std::vector<int64_t> needData; // by how much: physic, brain, spirit, quickness
    // He carries a buff of the potion's groups already, or one of its very buffs.
    static bool HasItemBuff(uint32_t itemid);
    static bool HasItemBuffId(uint32_t itemid);

    // --- Everything else ---
    static bool SellItem(const Item& item);
    static bool ShareItem(const Item& item);
    static bool UnEquipItem(const Item& item);
    static bool StrengthItem(const Item& item);
    static void PutItemInStorage(const Item& item);
    static void PutItemBack(const Item& item);
    static void SelectItem(const Item& item);

    // --- Which is better: ItemFuncChecks.cpp ---
    static int CompareEquipPower(const Item& srcItem, const Item& tarItem); // -1, 0, 1
    // With what he wears: 1 is better, or nothing is worn there; 0 also when it isn't for him.
    static int CompareEquip(const Item& srcItem);
    static bool GetItemCanUpgrade(const Item& item);
    // What a kind of thing adds to the power of a class, and what one attribute does.
    static float GetBasicFightPower(uint32_t index, int job);
    static float GetAttrFight(int job, const XCfgAttrID& cfgAttr, float attrValue);

    // --- Things that he doesn't own; none when the tables lack them ---
    static Item MakeItem(uint32_t nItemID);
    static Item MakeItemEx(uint32_t nItemID, int starLevel, int legend1, int legend2, int legend3);
    // The kind alone, or all that XUserItem::GetDataStr tells.
    static Item MakeItemByStr(std::string_view itemData);

    static const XCfgStrengthen* GetStrengthenCfg(const XCfgItem& row, uint32_t strengthenID, uint8_t strengthenLevel);
    static std::string GetItemQualityName(const XCfgItem& row, std::string_view szExt = {});

    static void Describe(ClassBuilder<ItemFunc>& self);
};

} // namespace client
