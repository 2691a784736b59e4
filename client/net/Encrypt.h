// What both ends of a connection derive from the two salts they exchange: the key that scrambles packet headers,
// and the number of packets sent.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace client {

class Encrypt {
public:
    // A number that goes into every key. Client and server must be set to the same one.
    static void SetHandshakeConstant(uint32_t value);

    // Forgets salts, key and count, as every new connection does.
    void reset();

    // Draws the client's salt, never 0.
    uint32_t genSalt();
    void setSelfSalt(uint32_t salt);
    // Takes the server's salt and derives the key. With a salt of 0 there is no key, and nothing is scrambled.
    void setTargetSalt(uint32_t salt);
    uint32_t getSelfSalt() const { return m_nSelfSalt; }
    uint32_t getTargetSalt() const { return m_nTargetSalt; }
    uint32_t getKey() const { return m_nKey; }

    // With this the client proves that it derived the same key.
    uint16_t getKeyCrc16() const;
    bool isValidCrcKey(uint16_t check) const { return check == getKeyCrc16(); }

    static uint32_t getCrc16(std::span<const uint8_t> buffer, uint32_t offset, uint32_t size);

    // Mixes the key into bytes, or takes it out again, from one array to another or in place. False, and nothing
    // done, when there is no key; throws std::out_of_range when a place lies outside its array.
    bool encode(std::span<const uint8_t> inBuff, uint32_t inOffset, uint32_t len, uint32_t outOffset,
                std::span<uint8_t> outBuff) const;
    bool decode(std::span<const uint8_t> inBuff, uint32_t inOffset, uint32_t len, uint32_t outOffset,
                std::span<uint8_t> outBuff) const {
        return encode(inBuff, inOffset, len, outOffset, outBuff);
    }

    // Packets since the handshake, modulo 65,536.
    uint16_t getCheckSum() const { return m_wCheckSum; }
    void increaseCheckSum() { ++m_wCheckSum; }

private:
    uint32_t m_nSelfSalt = 0;
    uint32_t m_nTargetSalt = 0;
    uint32_t m_nKey = 0;
    std::array<uint8_t, 4> m_sKeybuff{}; // the key, little-endian
    uint16_t m_wCheckSum = 0;
};

} // namespace client
