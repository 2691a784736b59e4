// How many of a kind the main player's bag holds. Pieces of gear often ask for the same material, so each kind is
// counted once. Good for one call, since the bag changes.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"

namespace client {

class BagCounts {
public:
    int Of(uint32_t item) {
        for (const auto& [known, count] : m_counts) {
            if (known == item)
                return count;
        }
        return m_counts.emplace_back(item, OwnItems().GetItemCountByDataID(item)).second;
    }

private:
    std::vector<std::pair<uint32_t, int>> m_counts;
};

} // namespace client
