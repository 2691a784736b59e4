// What the client's events say when a message has come. A table names each message with its events, in their order,
// and with the types that receivers want:
//
//     TEST_F(EventCases, OfTrade) {
//         Check({
//             {SDealSystemsDealRefused{.entityName = "Ann"}, "Deal_DealRefused(string Ann)"},
//             {SDealSystemsDealCanceled{}, "Deal_DealCancel()"},
//         });
//     }
//
// Texts are written with their content, messages, records and objects by the names of their types, and lists in [].
#pragma once

#include "client/core/ask/Ground.h"
#include "client/core/XEventManager.h"
#include "client/net/NetSession.h"
#include "client/protocol/SendToServer.h"
#include "client/protocol/XNetworkManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

class EventCases : public testing::Test {
protected:
    struct Case {
        template <class Message>
        Case(const Message& message, std::string events)
            : id(Message::messageId), body(ByteBuffer::allocate()), events(std::move(events)) {
            BodyWriter writer(*body, id.systemId, id.subType);
            message.fill(writer);
        }

        MessageId id;
        std::shared_ptr<ByteBuffer> body;
        std::string events;
    };

    EventCases() {
        FakeBody::Provide();
        ask::terrainHeight.AnswerWith([](float, float) { return 0.0f; });
        XObjectManager::SP().SetMainPlayer(&player);
        player.ID = 1;
        network.Init();
        std::vector<int> all;
        for (const FieldInfo& event : ClassInfo::Find("EEvent")->Fields())
            all.push_back(event.Get(nullptr).As<int>());
        XEventManager::SP().AddHandler([this](int event, Arguments args) { Note(event, args); }, all);
    }
    ~EventCases() override { NetSession::Instance().Dispose(); }

    // Each goes the way of a message from the server, up to the scripts.
    void Check(std::initializer_list<Case> cases) {
        for (const Case& one : cases) {
            events.clear();
            std::string beforeScripts = "scripts didn't hear it";
            network.ClearLuaRegister();
            network.LuaRegister(one.id.systemId, [&](const std::shared_ptr<ByteBuffer>&, uint8_t subType) {
                if (subType == one.id.subType)
                    beforeScripts = events;
            });
            network.handle(one.body);
            EXPECT_EQ(beforeScripts, one.events) << one.id.name;
        }
        network.ClearLuaRegister();
    }

    CleanWorld world;
    XMainPlayer player;
    XNetworkManager network;
    std::string events; // since the last message

private:
    void Note(int event, Arguments args) {
        std::string text;
        for (const Value& argument : args)
            text += (text.empty() ? "" : ", ") + TextOf(argument);
        events += (events.empty() ? "" : ", ") + std::string(NameOf(event)) + "(" + text + ")";
    }
    static std::string_view NameOf(int event) {
        std::span<const FieldInfo> events = ClassInfo::Find("EEvent")->Fields();
        return std::ranges::find(events, event, [](const FieldInfo& one) { return one.Get(nullptr).As<int>(); })->name;
    }
    static std::string TextOf(const Value& value) {
        static const std::map<ValueKind, std::string> names{
            {ValueKind::Bool, "bool"},       {ValueKind::UInt8, "byte"},      {ValueKind::Int8, "sbyte"},
            {ValueKind::Int16, "short"},     {ValueKind::UInt16, "ushort"},   {ValueKind::Int32, "int"},
            {ValueKind::UInt32, "uint"},     {ValueKind::Int64, "long"},      {ValueKind::UInt64, "ulong"},
            {ValueKind::Float, "float"},     {ValueKind::Double, "double"},   {ValueKind::Text, "string"},
            {ValueKind::Vector2, "Vector2"}, {ValueKind::Vector3, "Vector3"},
        };
        if (value.IsNone())
            return "none";
        if (auto name = names.find(value.Kind()); name != names.end())
            return name->second + " " + value.ToText();
        if (const Box* box = std::get_if<Box>(&ValueAccess::Data(value)); box && box->type->list) {
            std::string text;
            for (size_t i = 0; i < box->type->list->size(box->data.get()); ++i)
                text += (i ? ", " : "") + TextOf(box->type->list->get(box->data.get(), i));
            return "[" + text + "]";
        }
        return value.DescribedClass() ? std::string(value.DescribedClass()->Name()) : value.ToText();
    }
};

} // namespace client
