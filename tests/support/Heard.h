// What the sandbox hears of its clients from now on, for tests of what the client sends:
//
//     Heard heard(sandbox.game);
//     …
//     EXPECT_EQ(heard.All<CMoveStop>().size(), 1u);
#pragma once

#include "client/protocol/BodyReader.h"
#include "sandbox/server/GameServer.h"

namespace client {

class Heard {
public:
    explicit Heard(sandbox::GameServer& server) : m_server(server) {
        server.onMessage = [this](uint8_t systemId, uint8_t subType, std::span<const uint8_t> fields) {
            m_messages.push_back({systemId, subType, {fields.begin(), fields.end()}});
        };
    }
    Heard(const Heard&) = delete;
    Heard& operator=(const Heard&) = delete;
    ~Heard() { m_server.onMessage = nullptr; }

    // In the order in which they came.
    template <class Message>
    std::vector<Message> All() const {
        std::vector<Message> all;
        for (const Body& body : m_messages) {
            if (body.systemId == Message::messageId.systemId && body.subType == Message::messageId.subType)
                all.push_back(BodyReader(body.fields).Read<Message>());
        }
        return all;
    }
    void Forget() { m_messages.clear(); }

private:
    struct Body {
        uint8_t systemId, subType;
        std::vector<uint8_t> fields;
    };

    sandbox::GameServer& m_server;
    std::vector<Body> m_messages;
};

} // namespace client
