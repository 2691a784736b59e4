// What the server does when a message arrives. Each game system has one file of them in sandbox/systems:
//
//   const Answer<CLoginRandName> g_randomName([](Visitor& visitor, const CLoginRandName& request) {
//       visitor.Send(SLoginRetRandName{.sex = request.sex, .name = "Ada"});
//   });
//
// What the server shall remember for it lies in `visitor.server.state` (State.h). What happens by itself, such as a
// monster's walk, is a routine or joins the frame; what people make happen is a command (Command.h). Both reach the
// clients through `server.Visitors()`.
#pragma once

#include <functional>

#include "client/protocol/BodyReader.h"
#include "sandbox/server/GameServer.h"
#include "sandbox/server/Visitor.h"

namespace sandbox {

using BodyAnswer = std::function<void(Visitor& visitor, client::BodyReader& fields)>;

void AddAnswer(const client::MessageId& message, BodyAnswer answer);
// None when nobody has taught the server this message.
const BodyAnswer* FindAnswer(uint8_t systemId, uint8_t subType);

template <class Message>
struct Answer {
    using Function = void (*)(Visitor& visitor, const Message& message);

    explicit Answer(Function answer) {
        AddAnswer(Message::messageId,
                  [answer](Visitor& visitor, client::BodyReader& fields) { answer(visitor, fields.Read<Message>()); });
    }
};

} // namespace sandbox
