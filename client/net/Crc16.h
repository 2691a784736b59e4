// The checksum of packets and keys: CRC-16/KERMIT.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace client {

class Crc16 {
public:
    static const Crc16& Instance();

    uint16_t toCrc16(std::span<const uint8_t> data) const;
    // Of a part of the data; throws std::out_of_range when it leads outside.
    uint32_t toCrc16(std::span<const uint8_t> data, int32_t start, int32_t length) const;

    void printCrcTable() const;

    // The low bits in reverse order.
    static constexpr uint32_t reflectBits(uint32_t data, int32_t nBits) {
        uint32_t reflected = 0;
        for (int32_t i = 0; i < nBits; ++i)
            reflected = reflected << 1 | (data >> i & 1);
        return reflected;
    }

private:
    Crc16();

    std::array<uint16_t, 256> m_table;
};

} // namespace client
