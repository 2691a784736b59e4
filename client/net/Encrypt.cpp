#include "client/net/Encrypt.h"

#include <atomic>
#include <cstring>
#include <stdexcept>

#include "client/net/Crc16.h"
#include "client/net/Wrand.h"

namespace client {

namespace {

std::atomic<uint32_t> g_handshakeConstant = 0;

} // namespace

void Encrypt::SetHandshakeConstant(uint32_t value) {
    g_handshakeConstant = value;
}

void Encrypt::reset() {
    *this = Encrypt();
}

uint32_t Encrypt::genSalt() {
    do {
        m_nSelfSalt = Wrand::Instance().wrand_value();
    } while (m_nSelfSalt == 0);
    return m_nSelfSalt;
}

void Encrypt::setSelfSalt(uint32_t salt) {
    if (salt != 0)
        m_nSelfSalt = salt;
}

void Encrypt::setTargetSalt(uint32_t salt) {
    m_nTargetSalt = salt;
    if (m_nSelfSalt == 0)
        genSalt();
    if (salt == 0)
        return;
    m_nKey = m_nSelfSalt + (m_nSelfSalt ^ salt) + g_handshakeConstant;
    std::memcpy(m_sKeybuff.data(), &m_nKey, sizeof(m_nKey));
}

uint16_t Encrypt::getKeyCrc16() const {
    return Crc16::Instance().toCrc16(m_sKeybuff);
}

uint32_t Encrypt::getCrc16(std::span<const uint8_t> buffer, uint32_t offset, uint32_t size) {
    return Crc16::Instance().toCrc16(buffer, static_cast<int32_t>(offset), static_cast<int32_t>(size));
}

bool Encrypt::encode(std::span<const uint8_t> inBuff, uint32_t inOffset, uint32_t len, uint32_t outOffset,
                     std::span<uint8_t> outBuff) const {
    if (m_nSelfSalt == 0 || m_nTargetSalt == 0)
        return false;
    if (uint64_t(inOffset) + len > inBuff.size() || uint64_t(outOffset) + len > outBuff.size())
        throw std::out_of_range("no room for the bytes to scramble");
    for (uint32_t i = 0; i < len; ++i)
        outBuff[outOffset + i] = inBuff[inOffset + i] ^ m_sKeybuff[i % m_sKeybuff.size()];
    return true;
}

} // namespace client
