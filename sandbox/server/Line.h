// One client's connection, seen from the server: shakes hands, checks every packet and frames the answers.
#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client/core/data/ByteBuffer.h"
#include "client/net/Encrypt.h"
#include "engine/net/TcpClient.h"

namespace sandbox {

class Line {
public:
    explicit Line(std::unique_ptr<engine::TcpClient> socket);

    // Appends the bodies that have arrived, and shakes hands.
    void Receive(std::vector<std::shared_ptr<client::ByteBuffer>>& bodies);
    // Sends as much as the client takes at the moment.
    void Flush();
    // Bytes that have come from the client.
    size_t Received() const { return m_receivedBytes; }
    // Bytes that the client has not taken yet, and those that it has.
    size_t Unsent() const { return m_toSend.size(); }
    size_t Sent() const { return m_sent; }

    // At most 65,535 bytes. What is sent before the handshake waits for it.
    void Send(std::span<const uint8_t> body);
    // Bytes as they stand, which need be no packet.
    void SendRaw(std::span<const uint8_t> bytes);
    void Cut() { m_hasEnded = true; }
    // On either side.
    bool HasEnded() const { return m_hasEnded; }

    // Keeps every answer to itself, the handshake included.
    bool isSilent = false;
    // Sends every byte on its own.
    bool isSplit = false;
    // What is sent leaves so many seconds later.
    double lag = 0;

    bool IsReady() const { return m_stage == Stage::Packets; }
    size_t PacketCount() const { return m_packetCount; }
    // What the client did wrong: a foreign key, a wrong checksum, bytes that are no packet.
    const std::vector<std::string>& Faults() const { return m_faults; }

private:
    enum class Stage { Salt, KeyCheck, Packets };

    void ReadSocket();
    void ShakeHands();
    size_t DueBytes();
    void CheckPacket(std::span<const uint8_t> packet);

    std::unique_ptr<engine::TcpClient> m_socket;
    Stage m_stage = Stage::Salt;
    bool m_hasEnded = false;
    client::Encrypt m_sendingKeys; // each direction counts its own packets
    client::Encrypt m_receivingKeys;
    client::ByteBuffer m_received;
    size_t m_receivedBytes = 0;
    struct Delay {
        double end;
        size_t bytes;
    };

    std::vector<uint8_t> m_toSend;
    size_t m_sent = 0;
    std::deque<Delay> m_delays; // of the bytes at the end of those to send
    std::vector<std::vector<uint8_t>> m_beforeHandshake;
    size_t m_packetCount = 0;
    std::vector<std::string> m_faults;
};

} // namespace sandbox
