// What holds for every message of the protocol, and the bodies in bodies.txt.
#include <fstream>
#include <random>

#include <gtest/gtest.h>

#include "client/protocol/layout/MessageJson.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/Bag.h"
#include "protocol/Chat.h"
#include "protocol/Misc.h"
#include "tests/client/protocol/AllMessages.h"

namespace client {

namespace {

using engine::Json;

std::string BodyOf(const MessageLayout& message, const Json& fields) {
    ByteBuffer body;
    FieldsFromJson(message, fields, body);
    return BytesToHex(body.Unread());
}

// What is behind the system id and the sub-type.
std::vector<uint8_t> FieldsOf(std::string_view body) {
    return BytesFromHex(body.substr(4));
}

// The body that the message's class writes after it has read these fields.
std::string Passed(const MessageClass& message, std::span<const uint8_t> fields) {
    ByteBuffer body;
    EXPECT_EQ(message.pass(fields, body), "");
    return BytesToHex(body.Unread());
}

class RandomFields {
public:
    Json Of(std::span<const FieldLayout> fields) {
        Json values = Json::Object();
        for (const FieldLayout& field : fields)
            values.Add(std::string(field.name), Of(field));
        return values;
    }

private:
    Json Of(const FieldLayout& field) {
        uint64_t bits = m_random();
        switch (field.kind) {
        case FieldKind::UInt8:
            return static_cast<uint8_t>(bits);
        case FieldKind::Int8:
            return static_cast<int8_t>(bits);
        case FieldKind::UInt16:
            return static_cast<uint16_t>(bits);
        case FieldKind::Int16:
            return static_cast<int16_t>(bits);
        case FieldKind::UInt32:
            return static_cast<uint32_t>(bits);
        case FieldKind::Int32:
            return static_cast<int32_t>(bits);
        case FieldKind::UInt64:
            return bits;
        case FieldKind::Int64:
            return static_cast<int64_t>(bits);
        case FieldKind::Float:
            return std::ldexp(static_cast<float>(static_cast<int32_t>(bits)), static_cast<int>(bits >> 60) - 16);
        case FieldKind::Bool:
            return bits % 2 == 0;
        case FieldKind::Text: {
            static constexpr std::string_view texts[] = {"", "a", "任务", "a name of more than sixteen letters"};
            return texts[bits % 4];
        }
        case FieldKind::Bytes:
            return std::string(bits % 100 * 2, '7');
        case FieldKind::List:
        case FieldKind::LongList: {
            Json list = Json::List();
            for (uint64_t i = bits % 4; i > 0; --i)
                list.Add(Of(field.record));
            return list;
        }
        }
        return {};
    }

    std::mt19937_64 m_random;
};

// What the mended reader gives for texts and bytes that run past the end, as it is written again.
Json WithoutNulls(const Json& value) {
    if (value.IsNull())
        return "";
    Json whole = value.IsObject() ? Json::Object() : value.IsList() ? Json::List() : value;
    for (const auto& [name, member] : value.Members())
        whole.Add(name, WithoutNulls(member));
    for (const Json& item : value.Items())
        whole.Add(WithoutNulls(item));
    return whole;
}

TEST(Messages, BodiesReadAndWriteExactly) {
    std::ifstream file("tests/client/protocol/bodies.txt");
    int bodies = 0;
    for (std::string said, line; std::getline(file, said);) {
        if (said.starts_with("#"))
            continue;
        SCOPED_TRACE(said);
        ASSERT_TRUE(std::getline(file, line));
        std::string body = BytesToHex(BytesFromHex(line));
        std::string name = said.substr(0, said.find(' '));
        Json fields = *engine::ReadJson(said.substr(name.size()));
        const MessageLayout* message = MessageLayout::Find(name);
        ASSERT_TRUE(message);
        EXPECT_EQ(FieldsToJson(*message, FieldsOf(body), Secrets::Show), fields);
        EXPECT_EQ(BodyOf(*message, fields), body);
        for (const MessageClass& known : allMessages) {
            if (known.id.name == name)
                EXPECT_EQ(Passed(known, FieldsOf(body)), body);
        }
        ++bodies;
    }
    EXPECT_GT(bodies, 90);
}

TEST(Messages, EachSideReadsWhatTheOtherWrites) {
    RandomFields random;
    EXPECT_FALSE(allMessages.empty());
    for (const MessageClass& message : allMessages) {
        SCOPED_TRACE(message.id.name);
        const MessageLayout& layout = *MessageLayout::Find(message.id.name);
        EXPECT_EQ(layout.systemId, message.id.systemId);
        EXPECT_EQ(layout.subType, message.id.subType);
        for (int i = 0; i < 20; ++i) {
            Json fields = random.Of(layout.fields);
            std::string body = BodyOf(layout, fields);
            ASSERT_EQ(FieldsToJson(layout, FieldsOf(body), Secrets::Show), fields);
            ASSERT_EQ(Passed(message, FieldsOf(body)), body);
        }
    }
}

TEST(Messages, ShortenedBodiesReadAsEmptyWhereTheyEnd) {
    RandomFields random;
    for (const MessageClass& message : allMessages) {
        SCOPED_TRACE(message.id.name);
        const MessageLayout& layout = *MessageLayout::Find(message.id.name);
        std::vector<uint8_t> whole = FieldsOf(BodyOf(layout, random.Of(layout.fields)));
        for (size_t length = 0; length < whole.size(); ++length) {
            // A copy of its own lets the address sanitizer see a step too far.
            std::vector<uint8_t> fields(whole.begin(), whole.begin() + static_cast<ptrdiff_t>(length));
            Json read;
            try {
                read = FieldsToJson(layout, fields, Secrets::Show);
            } catch (const std::exception&) {
                ByteBuffer body;
                EXPECT_ANY_THROW(message.pass(fields, body));
                continue;
            }
            ASSERT_EQ(Passed(message, fields), BodyOf(layout, WithoutNulls(read)));
        }
    }
}

TEST(Messages, ShortBodiesReadByWholeFields) {
    struct Case {
        const char* name;
        const char* fields;
        const char* read;
    };
    constexpr Case cases[] = {
        // A number that the body ends within is 0, and so is all behind it.
        {"SBagUseItemBack", "2A", R"({"itemId":0,"result":0})"},
        {"SBagUseItemBack", "2A00", R"({"itemId":42,"result":0})"},
        // A text that runs past the end is none, and its bytes are not taken for what follows.
        {"SChatSystemMsg", "0100 0500 616263", R"({"position":1,"massage":null})"},
        {"SChatPrivateChat", "0900 0100 4100 01 01", R"({"PlayerName":null,"Content":"","sex":0,"circle":0})"},
        {"SChatSystemMsg", "0100 0200 6F6B", R"({"position":1,"massage":"ok"})"}, // only the closing 0 is missing
        {"SAwardGetAwardResult", "07 0300 0102", R"({"bResult":true,"continueLoginAward":null})"},
        // One byte says how many records there are, whatever the body reaches.
        {"STitleRspondTitle", "02 0700 01000000 08",
         R"({"titlearr":[{"titleid":7,"remaintime":1},{"titleid":0,"remaintime":0}]})"},
        {"SLogicSubordinateProps", "0100000000000000 05 02 FFFF",
         R"({"subordinateHandle":1,"propsNum":5,"updateAttriList":[{},{}]})"},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.fields);
        const MessageLayout& message = *MessageLayout::Find(test.name);
        EXPECT_EQ(FieldsToJson(message, BytesFromHex(test.fields), Secrets::Show), *engine::ReadJson(test.read));
    }
}

TEST(Messages, LongListsMustFitWhatIsLeft) {
    const MessageLayout& message = *MessageLayout::Find("SGuildGetGuildStoreListResp");
    const char* record = "01000000 02 03000000 000000 0000";
    EXPECT_EQ(
        FieldsToJson(message, BytesFromHex("01000000" + std::string(record)), Secrets::Show)["data"].Items().size(),
        1u);
    for (const char* length : {"FFFFFFFF", "02000000", "FFFFFF7F"})
        EXPECT_ANY_THROW(FieldsToJson(message, BytesFromHex(length + std::string(record)), Secrets::Show)) << length;
}

TEST(Messages, WhatDoesNotFitItsLengthIsRefused) {
    ByteBuffer body;
    std::vector<CBagSellItem::data_t> items(256);
    auto error = [&](const auto& message) {
        BodyWriter writer(body, 8, 29);
        message.fill(writer);
        return writer.Error();
    };
    EXPECT_EQ(error(CBagSellItem{1, std::span(items).first(255)}), "");
    EXPECT_EQ(error(CBagSellItem{1, items}), "256 records are more than the 255 that fit");
    std::vector<uint8_t> bytes(65536);
    EXPECT_EQ(error(SBagAddItem{std::span(bytes).first(65535)}), "");
    EXPECT_EQ(error(SBagAddItem{bytes}), "65536 bytes are more than the 65535 that fit");
}

TEST(Messages, CopiesOwnWhatTheyHold) {
    std::vector<uint8_t> fields = BytesFromHex("02 0300 010203 0100 04");
    auto reader = std::make_unique<BodyReader>(fields);
    SBagInitBag copy;
    {
        const SBagInitBag read = reader->Read<SBagInitBag>();
        EXPECT_EQ(read.ItemArr[0].data.data(), fields.data() + 3); // no copy was made so far
        copy = read;
    }
    reader.reset();
    fields.assign(fields.size(), 0xFF);
    ASSERT_EQ(copy.ItemArr.size(), 2u);
    EXPECT_EQ(BytesToHex(copy.ItemArr[0].data), "010203");
    EXPECT_EQ(BytesToHex(copy.ItemArr[1].data), "04");
}

TEST(Messages, FieldsOwnWhatWouldNotStay) {
    std::string name = "a name of more than sixteen letters";
    const SChatSystemMsg looking{.massage = name};
    EXPECT_EQ(looking.massage.data(), name.data());
    const SChatSystemMsg owning{.massage = name + "!"};
    const SBagInitBag bag{.ItemArr = std::vector<SBagInitBag::ItemArr_t>(3)};
    std::string other = std::string(36, 'x'); // takes the place of what is gone
    EXPECT_EQ(owning.massage, name + "!");
    EXPECT_EQ(bag.ItemArr.size(), 3u);
}

TEST(Messages, ScriptsReadTheirFields) {
    const uint8_t bytes[] = {7, 8};
    const SMiscGetOtherRankActorEquip::equipAttr_t equipment[] = {{}, {bytes}};
    engine::ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    scripts.SetGlobal("message", SMiscGetOtherRankActorEquip{.roleName = "Li", .level = 7, .equipAttr = equipment});
    EXPECT_EQ(scripts
                  .Run("return message.roleName .. message.level .. #message.equipAttr ..\n"
                       "  #message.equipAttr[0].userItemData .. message.equipAttr[1].userItemData[1]")
                  .ToText(),
              "Li7208");
}

} // namespace

} // namespace client
