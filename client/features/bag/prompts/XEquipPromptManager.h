// What the player has just got: what he can wear or use is offered to him, one thing after the other, and the icon of
// everything flies to his bag. What was offered and better than what he wears is put on by itself while he is new.
#pragma once

#include <deque>
#include <vector>

#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"

namespace client {

class XDynamicAttrMgr;
class XUTEquipPrompt;

struct EquipCellItem {
    std::shared_ptr<XUserItem> item;
    bool isCanotWear = false; // he lacks strength, wits, spirit or quickness for it

    static void Describe(ClassBuilder<EquipCellItem>& self);
};

class XEquipPromptManager : public XSingleton<XEquipPromptManager> {
    DESCRIBED(XEquipPromptManager, Object)

public:
    using Item = std::shared_ptr<XUserItem>;

    struct FlyItem {
        std::shared_ptr<XUserItem> Item;
        uint64_t Count = 0;
    };

    static inline float ShowPromptTime = 5; // seconds
    static constexpr size_t mostFlying = 50;

    XEquipPromptManager();

    void Breathe();
    // He has got so many of it, or may use it only now.
    void DoPrompt(const Item& item, bool newItem, uint64_t count);
    // The next one, unless one shows.
    void ShowEquipPrompt();
    void ShowEquipPromptSeconds();
    void ShowItemPrompt(const Item& item, uint64_t count);
    void ShowSpecialFrist();
    void Reset(); // somebody else plays

    // Somebody's first weapon, with which he learns to dress.
    static bool IsSpecial(const XUserItem& item);

    std::vector<EquipCellItem> EquipLists; // that wait, the oldest first
    std::deque<FlyItem> ItemLists;         // icons that are still to fly

private:
    static XUTEquipPrompt* Window();
    bool Offer(const Item& item);
    bool Outdoes(const Item& item);
    void OnBodyEquipChange();
    void onPlayerLevelChange(const XDynamicAttrMgr* changes);

    double LastUpdateTick = 0, LastFlyTick = 0; // by the game's clock
    float LeftTime = 0;
    int LastPlayerCircle = -1, LastPlayerLevel = -1;
};

} // namespace client
