// How scripts see the fields of messages: texts as texts, bytes and lists as lists that can only be read. What the
// server leaves to them they hear by its name:
//
//     HearServer("SHuntTreasureSendFreeHuntTreasure", function(message) print(message.FreeCount) end)
#pragma once

#include <memory>

#include "client/core/data/ByteBuffer.h"
#include "client/protocol/BodyReader.h"
#include "client/protocol/Message.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace detail {

template <class View>
inline constexpr engine::ListAccess messageListAccess{
    &engine::TypeOf<typename View::value_type>(),
    [](const void* list) { return static_cast<const MessageField<View>*>(list)->size(); },
    [](const void* list, size_t index) {
        const MessageField<View>& self = *static_cast<const MessageField<View>*>(list);
        return index < self.size() ? engine::Value(self[index]) : engine::Value();
    },
    [](void*, size_t, const engine::Value&) { return false; },
    [](void*, size_t, const engine::Value&) { return false; },
    [](void*, size_t) {},
    [](void*, size_t) -> void* { return nullptr; },
    [](void*, size_t) {}};

} // namespace detail

template <class View>
constexpr const engine::ListAccess* MessageField<View>::Access()
    requires(!std::same_as<View, std::string_view>)
{
    return &detail::messageListAccess<View>;
}

template <class Message>
std::shared_ptr<Message> ReadForScripts(const std::shared_ptr<ByteBuffer>& packet) {
    if (!packet)
        return nullptr;
    BodyReader reader(packet->Unread());
    const Message message = reader.Read<Message>();
    return std::make_shared<Message>(message); // a copy, which outlasts the packet
}

// What HearServer (content/luas/Basics.lua) needs to know.
template <class Message>
void LeaveToScripts(engine::ClassBuilder<Message>& self) {
    static constexpr int systemId = Message::messageId.systemId;
    static constexpr int subType = Message::messageId.subType;
    self.Constant("systemId", systemId);
    self.Constant("subType", subType);
    self.template Method<&ReadForScripts<Message>>("Read");
}

} // namespace client
