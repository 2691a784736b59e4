// Finds the first row with a key.
#pragma once

#include <bit>
#include <cstdint>
#include <span>
#include <vector>

namespace client {

// A hash table that is built once. It stays at most half full, so that most keys are found at the first look.
template <class Key>
class KeyIndex {
public:
    // The keys in the order of the rows. Of equal ones the first counts.
    void Build(std::span<const Key> keys) {
        size_t size = std::bit_ceil(2 * keys.size() + 2);
        m_slots.assign(size, {});
        m_shift = 64 - std::countr_zero(size);
        for (size_t row = 0; row < keys.size(); ++row) {
            Slot& slot = m_slots[SlotOf(keys[row])];
            if (slot.row < 0)
                slot = {keys[row], static_cast<int32_t>(row)};
        }
    }

    // The row's position; -1 when no row has the key. Only after Build.
    int Find(Key key) const { return m_slots[SlotOf(key)].row; }

private:
    struct Slot {
        Key key{};
        int32_t row = -1;
    };

    // The slot that holds the key, or the empty one where it would stand.
    size_t SlotOf(Key key) const {
        size_t slot = Hash(key) >> m_shift;
        while (m_slots[slot].key != key && m_slots[slot].row >= 0)
            slot = (slot + 1) & (m_slots.size() - 1);
        return slot;
    }

    static uint64_t Hash(Key key) {
        constexpr uint64_t spread = 0x9E37'79B9'7F4A'7C15;
        uint64_t hash = key * spread;
        // The upper half of a pair would otherwise reach only the uppermost bits.
        return sizeof(Key) == sizeof(uint32_t) ? hash : (hash ^ hash >> 32) * spread;
    }

    std::vector<Slot> m_slots;
    int m_shift = 0;
};

} // namespace client
