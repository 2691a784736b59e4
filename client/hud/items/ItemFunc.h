// What the player can do with a thing, wherever he sees it: use it, sell it, store it, strengthen it, share it. Each
// answers his wish with a request to the server, with a window, or with a word why not.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "client/items/XUserItem.h"

namespace client {

class ItemFunc {
public:
    using Item = std::shared_ptr<XUserItem>;

    // --- Use. True when something was sent or opened. ---
    static bool UseItem(const Item& item, int nCount);
    static void HanbleUseItem(const Item& item); // from its tip: gifts, whole stacks and jades first
    // With `bOutput` a refusal is told.
    static bool GetCanUseUseItem(const Item& item, bool bOutput);
    static bool GetCanUseUseItem(const Item& item, int nJob, int nCircle, int nLevel, bool bOutput);
    static bool GetCanEquip(const Item& item, bool bOutput, int circle = -1);
    static bool CheckPlayerPropertyEnough(const Item& item); // true when he falls short
    static bool CanUseItem(const XCfgItem* row);
    static bool CanUseItem(int circle, int level);

    // --- Everything else ---
    static bool SellItem(const Item& item);
    static bool ShareItem(const Item& item);
    static bool UnEquipItem(const Item& item);
    static bool StrengthItem(const Item& item);
    static void PutItemInStorage(const Item& item);
    static void PutItemBack(const Item& item);
    static void SelectItem(const Item& item);

    // --- Which is better ---
    static int CompareEquipPower(const Item& srcItem, const Item& tarItem); // -1, 0, 1
    // With what he wears: 1 is better, or nothing is worn there; 0 also when it isn't for him.
    static int CompareEquip(const Item& srcItem);
    static bool GetItemCanUpgrade(const Item& item);

    // --- Things that he doesn't own; none when the tables lack them ---
    static Item MakeItem(uint32_t nItemID);
    static Item MakeItemEx(uint32_t nItemID, int starLevel, int legend1, int legend2, int legend3);
    static Item MakeItemByStr(std::string_view itemData);

    static std::string GetItemQualityName(const XCfgItem& row, std::string_view szExt);

    static void Describe(ClassBuilder<ItemFunc>& self);
};

} // namespace client
