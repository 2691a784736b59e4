// Finds the first row with a key.
#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <vector>

namespace client {

// A hash table that is built once, for keys of one or two numbers. It stays at most half full, so that most keys are
// found at the first look.
template <size_t numbers>
class KeyIndex {
public:
    using Key = std::array<uint32_t, numbers>;

    KeyIndex() : m_slots(3) {}

    // Takes the key of each row from a function. Of equal ones the first counts.
    template <class KeyOf>
    void Build(size_t rows, KeyOf keyOf) {
        size_t size = std::bit_ceil(2 * rows + 2);
        m_shift = 64 - std::countr_zero(size);
        m_slots.assign(size + 1, {});
        for (size_t row = 0; row < rows; ++row) {
            Key key = keyOf(row);
            size_t slot = Hash(key) >> m_shift;
            while (m_slots[slot].row >= 0 && m_slots[slot].key != key)
                ++slot;
            if (m_slots[slot].row < 0)
                m_slots[slot] = {key, static_cast<int32_t>(row)};
            if (slot + 1 == m_slots.size())
                m_slots.emplace_back(); // the last one stays empty, so that every search ends
        }
    }

    // The row's position; -1 when no row has the key.
    int Find(Key key) const {
        const Slot* slot = &m_slots[Hash(key) >> m_shift];
        // Nearly all keys stand in the first or second slot. Choosing between these two without a branch spares the
        // processor most of its wrong guesses.
        slot += slot->key != key;
        while (slot->key != key && slot->row >= 0)
            ++slot;
        return slot->row;
    }

private:
    struct Slot {
        Key key{};
        int32_t row = -1;
    };

    static uint64_t Hash(Key key) {
        constexpr uint64_t spread = 0x9E37'79B9'7F4A'7C15;
        if constexpr (numbers == 1)
            return key[0] * spread;
        // One multiplication would leave the upper half of the pair in the uppermost bits alone.
        uint64_t hash = (static_cast<uint64_t>(key[0]) << 32 | key[numbers - 1]) * spread;
        return (hash ^ hash >> 32) * spread;
    }

    std::vector<Slot> m_slots;
    int m_shift = 63;
};

} // namespace client
