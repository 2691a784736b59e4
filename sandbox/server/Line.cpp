/*
 * Turns the bytes of one socket into message bodies and back. A line passes through three stages:
 * it swaps salts, compares a check value of the keys, and then carries packets. Receive drives
 * these stages, while Send holds bodies back until the last one is reached. Outgoing bytes gather
 * in one buffer, whose end may still be delayed, and Flush writes the part that is due.
 */
#include "sandbox/server/Line.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/net/NetPacket.h"
#include "engine/base/Clock.h"

namespace sandbox {

using client::ByteBuffer;
using client::NetPacket;
using client::PacketHeader;

namespace {

constexpr int receiveRoom = 1024 * 1024;

} // namespace

Line::Line(std::unique_ptr<engine::TcpClient> socket) : m_socket(std::move(socket)), m_received(receiveRoom) {}

void Line::Receive(std::vector<std::shared_ptr<ByteBuffer>>& bodies) {
    ReadSocket();
    if (m_stage != Stage::Packets)
        ShakeHands();
    while (m_stage == Stage::Packets) {
        int32_t size =
            NetPacket::CheckPacketBuff(m_received, [this](const std::string& line) { m_faults.push_back(line); });
        if (size < 0)
            break;
        // CheckPacketBuff has moved past the header, which still lies just before the unread
        // bytes. The check must come before SkipReadData gives up what has been read.
        CheckPacket({m_received.Unread().data() - PacketHeader::size, PacketHeader::size + static_cast<size_t>(size)});
        std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
        body->ensureMemory(size);
        m_received.copyBytesTo(*body, size);
        bodies.push_back(std::move(body));
    }
    m_received.SkipReadData();
}

void Line::ReadSocket() {
    // Stops when the socket has nothing more or the buffer is full; the rest waits for the next
    // call. Bytes that came before the end of the connection are still handled by Receive.
    while (m_received.space() > 0) {
        std::optional<size_t> size = m_socket->Read(m_received.Room());
        if (!size)
            m_hasEnded = true;
        if (!size || *size == 0)
            return;
        m_received.Filled(*size);
        m_receivedBytes += *size;
    }
}

void Line::ShakeHands() {
    if (m_stage == Stage::Salt && m_received.length() >= sizeof(uint32_t)) {
        m_receivingKeys.setSelfSalt(m_received.readUint());
        client::Encrypt own;
        uint32_t salt = own.genSalt();
        m_receivingKeys.setTargetSalt(salt);
        // Copied once both salts are set, so that both directions start from the same keys and
        // then go on separately.
        m_sendingKeys = m_receivingKeys;
        // Goes out raw, as Send would hold it back until the handshake is over.
        SendRaw(ByteBuffer::intToArray(static_cast<int32_t>(salt)));
        m_stage = Stage::KeyCheck;
    }
    if (m_stage == Stage::KeyCheck && m_received.length() >= sizeof(uint16_t)) {
        if (!m_receivingKeys.isValidCrcKey(m_received.readUshort())) {
            m_faults.push_back("the client has another key");
            Cut();
            return;
        }
        // Must be set before the loop: in an earlier stage Send would append to the very list that
        // is being walked.
        m_stage = Stage::Packets;
        for (const std::vector<uint8_t>& body : m_beforeHandshake)
            Send(body);
        m_beforeHandshake.clear();
    }
}

// Frames the body once more: what comes out must be what came in.
void Line::CheckPacket(std::span<const uint8_t> packet) {
    std::vector<uint8_t> expected(packet.begin(), packet.end());
    NetPacket::encryptPacket(expected, m_receivingKeys);
    ++m_packetCount;
    // Bytes 4 and 5 hold the checksum of the body, 6 and 7 that of the header. A difference is
    // only noted, and the body is delivered all the same.
    if (!std::equal(packet.begin() + 4, packet.begin() + 6, expected.begin() + 4))
        m_faults.push_back(fmt::format("packet {}: wrong checksum of the body", m_packetCount));
    if (!std::equal(packet.begin() + 6, packet.begin() + 8, expected.begin() + 6))
        m_faults.push_back(fmt::format("packet {}: wrong checksum of the header", m_packetCount));
}

void Line::Send(std::span<const uint8_t> body) {
    if (body.size() > UINT16_MAX)
        throw std::length_error(fmt::format("a packet can't carry {} bytes", body.size()));
    if (m_stage != Stage::Packets) {
        m_beforeHandshake.emplace_back(body.begin(), body.end());
        return;
    }
    std::vector<uint8_t> packet(PacketHeader::size);
    packet.insert(packet.end(), body.begin(), body.end());
    NetPacket::encryptPacket(packet, m_sendingKeys);
    SendRaw(packet);
}

void Line::SendRaw(std::span<const uint8_t> bytes) {
    if (isSilent)
        return;
    m_toSend.insert(m_toSend.end(), bytes.begin(), bytes.end());
    // Delays describe the end of the buffer, so bytes behind delayed ones need an entry even
    // without lag. With 10 bytes delayed and 5 added without an entry, DueBytes would count 15 -
    // 10 = 5 and release the first five of the delayed ones.
    if (lag > 0 || !m_delays.empty()) // the order stays
        m_delays.push_back({engine::Clock::Seconds() + lag, bytes.size()});
}

size_t Line::DueBytes() {
    while (!m_delays.empty() && m_delays.front().end <= engine::Clock::Seconds())
        m_delays.pop_front();
    // With 30 bytes to send and entries of 10 and 5 still waiting, the first 15 may go.
    size_t bytes = m_toSend.size();
    for (const Delay& delay : m_delays)
        bytes -= delay.bytes;
    return bytes;
}

void Line::Flush() {
    size_t sent = 0;
    std::span<const uint8_t> due = std::span(m_toSend).first(DueBytes());
    while (sent < due.size()) {
        std::span<const uint8_t> rest = due.subspan(sent);
        std::optional<size_t> written = m_socket->Write(isSplit ? rest.first(1) : rest);
        if (!written)
            m_hasEnded = true;
        // The socket takes nothing more now; what is left stays in the buffer for the next Flush.
        if (!written || *written == 0)
            break;
        sent += *written;
    }
    m_toSend.erase(m_toSend.begin(), m_toSend.begin() + static_cast<ptrdiff_t>(sent));
    m_sent += sent;
}

} // namespace sandbox
