// How scripts see the fields of messages: texts as texts, bytes and lists as lists that can only be read. What is left
// to them they read out of the packet that their handler gets:
//
//     XNetworkManager.Sp():LuaRegister(36, function(packet, number)
//         if number == 9 then print(SHuntTreasureSendFreeHuntTreasure.Read(packet).FreeCount) end
//     end)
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

} // namespace client
