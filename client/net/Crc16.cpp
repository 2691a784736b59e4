#include "client/net/Crc16.h"

#include <stdexcept>

#include <fmt/format.h>

namespace client {

const Crc16& Crc16::Instance() {
    static const Crc16 instance;
    return instance;
}

Crc16::Crc16() {
    constexpr uint16_t polynomial = reflectBits(0x1021, 16);
    for (uint16_t byte = 0; byte < 256; ++byte) {
        uint16_t value = byte;
        for (int bit = 0; bit < 8; ++bit)
            value = static_cast<uint16_t>(value & 1 ? value >> 1 ^ polynomial : value >> 1);
        m_table[byte] = value;
    }
}

uint16_t Crc16::toCrc16(std::span<const uint8_t> data) const {
    uint16_t sum = 0;
    for (uint8_t byte : data)
        sum = static_cast<uint16_t>(sum >> 8 ^ m_table[(sum ^ byte) & 0xFF]);
    return sum;
}

uint32_t Crc16::toCrc16(std::span<const uint8_t> data, int32_t start, int32_t length) const {
    if (start < 0 || length < 0 || static_cast<size_t>(start) + static_cast<size_t>(length) > data.size())
        throw std::out_of_range(fmt::format("no {} bytes at {} to sum up", length, start));
    return toCrc16(data.subspan(static_cast<size_t>(start), static_cast<size_t>(length)));
}

void Crc16::printCrcTable() const {
    for (size_t i = 0; i < m_table.size(); ++i)
        fmt::print("{:04X}{}", m_table[i], i % 16 == 15 ? '\n' : ' ');
}

} // namespace client
