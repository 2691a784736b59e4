// How scripts send a message by its name: as Request, which content/luas/Basics.lua tells about.
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include <fmt/format.h>

#include "client/core/Prelude.h"
#include "client/protocol/layout/MessageJson.h"
#include "client/protocol/SendToServer.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

using Table = std::shared_ptr<ScriptTable>;

// What a field doesn't take is refused when the message is written.
Json PlainToJson(const Value& value) {
    // Passed on as a whole number, because a double is exact only up to 2 to the power of 53 and
    // would change large ids.
    if (value.Is<uint64_t>()) // an id
        return value.As<uint64_t>();
    if (value.Is<bool>())
        return value.As<bool>();
    if (value.Is<std::string>())
        return value.As<std::string>();
    if (!value.Is<double>())
        return {};
    // This is 2 to the power of 63, the first double beyond int64_t, where the cast would be
    // undefined. So 3.0 becomes the whole number 3, while 2.5, infinity and NaN stay doubles.
    constexpr double tooLarge = 9223372036854775808.0;
    double number = value.As<double>();
    bool isWhole = std::abs(number) < tooLarge && number == std::trunc(number);
    return isWhole ? Json(static_cast<int64_t>(number)) : Json(number);
}

Json RecordToJson(const Value& record, std::span<const FieldLayout> fields);

Json FieldToJson(const ScriptTable& record, const FieldLayout& field) {
    // Scripts carry ids as the doubles with the same bits.
    const TypeInfo& wanted = field.kind == FieldKind::UInt64 ? TypeOf<uint64_t>() : TypeOf<Value>();
    Value value = record.Get(field.name, wanted);
    // A script's string holds the raw bytes, but JsonWriter expects hexadecimal here: the two
    // bytes 1 and 255 become "01ff".
    if (field.kind == FieldKind::Bytes && value.Is<std::string>()) {
        const std::string& bytes = value.As<std::string>();
        return BytesToHex({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
    }
    if (!value.Is<Table>())
        return PlainToJson(value);
    Json list = Json::List();
    const Table& records = value.As<Table>();
    // Scripts count from 1 and the JSON list from 0, so an error about "data[0]" means the
    // script's first record.
    for (int i = 1, count = static_cast<int>(records->Length()); i <= count; ++i)
        list.Add(RecordToJson(records->Get(i, TypeOf<Value>()), field.record));
    return list;
}

// Goes by the keys of the table and not by the layout, so that a misspelled name reaches the
// writer and is reported there.
Json RecordToJson(const Value& record, std::span<const FieldLayout> fields) {
    if (!record.Is<Table>())
        return PlainToJson(record);
    Json result = Json::Object();
    for (const Value& key : record.As<Table>()->Keys()) {
        std::string name = key.ToText();
        auto field =
            std::find_if(fields.begin(), fields.end(), [&](const FieldLayout& one) { return one.name == name; });
        // For an unknown name the null is only a placeholder; the name alone makes WriteFields
        // refuse the record.
        result.Add(name, field == fields.end() ? Json() : FieldToJson(*record.As<Table>(), *field));
    }
    return result;
}

// What is thrown here is an error of the script in the line that asks.
void Send(const std::string& name, const Value& fields) {
    const MessageLayout* message = MessageLayout::Find(name);
    // Find also knows the server's messages, so the first letter has to be checked as well.
    if (!message || name[0] != 'C')
        throw std::invalid_argument(fmt::format("the client sends no message {}", name));
    std::shared_ptr<ByteBuffer> body = ByteBuffer::allocate();
    try {
        // No fields count as an empty record. That suits a message without fields, and for another
        // one the first missing field is named.
        FieldsFromJson(*message, fields.IsNone() ? Json::Object() : RecordToJson(fields, message->fields), *body);
    } catch (const std::exception& error) {
        throw std::invalid_argument(fmt::format("{} is not sent: {}", name, error.what()));
    }
    // Reached only with a complete body, since a failed conversion has thrown before.
    SendBody(std::move(body), name, {});
}

struct ServerRequest {
    static void Describe(ClassBuilder<ServerRequest>& self);
};

DESCRIBE(ServerRequest) {
    self.Function("Send", [](const std::string& name, const Value& fields) { Send(name, fields); });
    self.Function("Send", [](const std::string& name) { Send(name, {}); });
}

} // namespace

} // namespace client
