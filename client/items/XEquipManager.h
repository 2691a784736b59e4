// What the server tells of the player's gear apart from the things themselves: how far its places are strengthened, the
// gems in them, and his wardrobe. Windows also leave notes for each other here, such as the page that the next one
// opens.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"

namespace client {

class XEquipManager : public XSingleton<XEquipManager> {
    DESCRIBED(XEquipManager, Object)

public:
    // --- The wardrobe. Lists are 1 clothes, 0 weapons, else second weapons. ---
    struct AlmirahNode {
        uint8_t btTakeOn = 0; // 1 is worn
        uint16_t nModelId = 0;
        uint32_t nTime = 0; // seconds left
        uint32_t nItemId = 0;
        uint32_t nCount = 0;

        static void Describe(ClassBuilder<AlmirahNode>& self);
    };
    const AlmirahNode* GetAlmirahItem(int type, int itemId) const;

    // --- Notes between windows ---
    // The page at which the character window opens next; -1 is its first.
    void SetRolePropPage(int page) { m_curRolePropPage = page; }
    int GetRolePropPage() const { return m_curRolePropPage; }
    uint32_t NeddShowBagItemId = 0; // the bag scrolls to it when it opens

    // --- What he has taken off himself, which isn't new when it returns to the bag ---
    void UnEquipList(uint64_t series);
    bool IsInUnEquipList(uint64_t series) const;

private:
    int m_curRolePropPage = -1;
};

} // namespace client
