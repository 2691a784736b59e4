// A line to the sandbox that does what a client's does: shakes hands, sends messages and cuts out what comes.
#pragma once

#include <memory>
#include <vector>

#include "client/net/NetPacket.h"
#include "client/protocol/BodyWriter.h"
#include "sandbox/server/GameServer.h"

namespace sandbox {

// The server's salt and the caller's make the keys, so nothing can be encrypted until both are
// known. Messages sent earlier wait and leave in order once Receive has ended the handshake.
// Receive has to be called again and again, for nothing is read otherwise.
class Caller {
public:
    explicit Caller(const GameServer& server) {
        m_socket.Connect("127.0.0.1", server.Port());
        // The caller's salt goes first and unencrypted.
        uint32_t salt = m_keys.genSalt();
        m_socket.Write({reinterpret_cast<const uint8_t*>(&salt), sizeof salt});
    }
    virtual ~Caller() = default;

    template <class Message>
    void Send(const Message& message) {
        client::ByteBuffer body;
        client::BodyWriter writer(body, Message::messageId.systemId, Message::messageId.subType);
        message.fill(writer);
        // Leaves room for the header in front of the body; the packet is only finished in Flush.
        std::vector<uint8_t> packet(client::PacketHeader::size);
        packet.insert(packet.end(), body.Unread().begin(), body.Unread().end());
        m_waiting.push_back(std::move(packet));
        Flush();
    }

    void Receive() {
        while (std::optional<size_t> size = m_socket.Read(m_stream.Room())) {
            if (*size == 0)
                break;
            m_stream.Filled(*size);
        }
        // The first four bytes from the server are its salt; with fewer, this waits for the next
        // call. The checksum of the key must go out before any packet, so Flush comes last. Bytes
        // behind the salt stay in the stream and are cut below.
        if (!m_isReady && m_stream.length() >= sizeof(uint32_t)) {
            m_keys.setTargetSalt(m_stream.readUint());
            uint16_t check = m_keys.getKeyCrc16();
            m_socket.Write({reinterpret_cast<const uint8_t*>(&check), sizeof check});
            m_isReady = true;
            Flush();
        }
        if (!m_isReady)
            return;
        std::vector<std::shared_ptr<client::ByteBuffer>> bodies;
        client::NetPacket::CutPackets(m_stream, bodies, {});
        for (std::shared_ptr<client::ByteBuffer>& body : bodies) {
            uint8_t system = body->readByte();
            uint8_t type = body->readByte();
            // The fields lie in the body, which is released right after, so whoever overrides Hear
            // must copy what it wants to keep.
            Hear(system, type, body->Unread());
            client::ByteBuffer::release(body);
        }
    }

protected:
    virtual void Hear(uint8_t system, uint8_t type, std::span<const uint8_t> fields) = 0;

private:
    void Flush() {
        if (!m_isReady)
            return;
        for (std::vector<uint8_t>& packet : m_waiting) {
            // Changes the packet in place, so each may pass here only once; that is why the list
            // is cleared.
            client::NetPacket::encryptPacket(packet, m_keys);
            m_socket.Write(packet);
        }
        m_waiting.clear();
    }

    engine::TcpClient m_socket;
    client::Encrypt m_keys;
    client::ByteBuffer m_stream{1 << 20};
    std::vector<std::vector<uint8_t>> m_waiting; // for the handshake
    bool m_isReady = false;
};

} // namespace sandbox
