/*
 * Translates message bodies to JSON and back, led by the field layouts. JsonReader takes the
 * fields from a BodyReader in layout order, JsonWriter puts them into a BodyWriter in the same
 * order, and both call themselves again for the records of a list. The two must use the same type
 * for each FieldKind, so a new kind needs a case in ReadField, WriteField and SmallestSize. Values
 * that don't fit are reported by exceptions that name the place.
 */
#include "client/protocol/layout/MessageJson.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <utility>

#include <fmt/format.h>

#include "client/protocol/BodyReader.h"
#include "client/protocol/BodyWriter.h"

namespace client {

using engine::Json;

namespace {

// JSON has no numbers for these, so they travel as texts. FloatToJson and PutFloat share the
// table, which keeps both directions in step.
constexpr std::pair<float, const char*> numbersWithoutDigits[] = {
    {std::numeric_limits<float>::infinity(), "Infinity"},
    {-std::numeric_limits<float>::infinity(), "-Infinity"},
    {std::numeric_limits<float>::quiet_NaN(), "NaN"},
};

Json FloatToJson(float value) {
    for (const auto& [number, name] : numbersWithoutDigits) {
        // NaN is not equal even to itself, so it needs a test of its own; the infinities are found
        // by comparison.
        if (value == number || (std::isnan(value) && std::isnan(number)))
            return name;
    }
    return value;
}

// The fewest bytes that one record can take, given to ReadLongLength along with the request for a
// count. Lists add only their length, as they may be empty: a record of a UInt32, a Text and a
// List gives 4 + 3 + 1 = 8.
size_t SmallestSize(std::span<const FieldLayout> fields) {
    size_t size = 0;
    for (const FieldLayout& field : fields) {
        switch (field.kind) {
        case FieldKind::UInt8:
        case FieldKind::Int8:
        case FieldKind::Bool:
        case FieldKind::List:
            size += 1;
            break;
        case FieldKind::UInt16:
        case FieldKind::Int16:
        case FieldKind::Bytes:
            size += 2;
            break;
        case FieldKind::Text:
            size += 3;
            break;
        case FieldKind::UInt32:
        case FieldKind::Int32:
        case FieldKind::Float:
        case FieldKind::LongList:
            size += 4;
            break;
        case FieldKind::UInt64:
        case FieldKind::Int64:
            size += 8;
            break;
        }
    }
    return size;
}

class JsonReader {
public:
    JsonReader(std::span<const uint8_t> body, Secrets secrets) : m_body(body), m_secrets(secrets) {}

    Json ReadFields(std::span<const FieldLayout> fields) {
        Json result = Json::Object();
        for (const FieldLayout& field : fields) {
            // Read even when it will be hidden, because reading is what moves the position on to
            // the next field.
            Json value = ReadField(field);
            bool isHidden = field.isSecret && m_secrets == Secrets::Hide;
            // Records in lists come through here as well, so secrets inside them are hidden too. A
            // secret list is replaced as a whole.
            result.Add(std::string(field.name), isHidden ? "(secret)" : std::move(value));
        }
        return result;
    }

private:
    Json ReadField(const FieldLayout& field) {
        switch (field.kind) {
        case FieldKind::UInt8:
            return Take<uint8_t>();
        case FieldKind::Int8:
            return Take<int8_t>();
        case FieldKind::UInt16:
            return Take<uint16_t>();
        case FieldKind::Int16:
            return Take<int16_t>();
        case FieldKind::UInt32:
            return Take<uint32_t>();
        case FieldKind::Int32:
            return Take<int32_t>();
        case FieldKind::UInt64:
            return Take<uint64_t>();
        case FieldKind::Int64:
            return Take<int64_t>();
        case FieldKind::Float:
            return FloatToJson(Take<float>());
        case FieldKind::Bool:
            return Take<bool>();
        case FieldKind::Text: {
            MessageText text = Take<MessageText>();
            // The pointer is tested and not the length, so an empty text that has a pointer stays
            // a text instead of becoming null.
            return text.data() ? Json(std::string_view(text)) : Json();
        }
        case FieldKind::Bytes: {
            MessageBytes bytes = Take<MessageBytes>();
            return bytes.data() ? Json(BytesToHex(bytes)) : Json();
        }
        case FieldKind::List:
            // The length is an argument and so is read before the call, just as it stands before
            // the records in the body.
            return ReadRecords(field.record, m_body.ReadLength());
        case FieldKind::LongList:
            return ReadRecords(field.record, m_body.ReadLongLength(SmallestSize(field.record)));
        }
        return {};
    }

    Json ReadRecords(std::span<const FieldLayout> fields, size_t length) {
        Json list = Json::List();
        for (size_t i = 0; i < length; ++i)
            list.Add(ReadFields(fields));
        return list;
    }

    // The type picks the overload of Read, and with it how the field is taken from the body.
    template <class T>
    T Take() {
        T value;
        m_body.Read(value);
        return value;
    }

    BodyReader m_body;
    Secrets m_secrets;
};

// Checks JSON values against the layout and writes them one by one. Earlier fields are already in
// the body when a later one throws, so the caller must then discard the body.
class JsonWriter {
public:
    explicit JsonWriter(BodyWriter& body) : m_body(body) {}

    // `where` leads to the fields, for example "data[2].".
    void WriteFields(std::span<const FieldLayout> fields, const Json& values, const std::string& where) {
        if (!values.IsObject())
            throw std::runtime_error(
                fmt::format("{} must be an object with the fields", where.empty() ? "fields" : where));
        // Unknown names are looked for before this record's fields are written. A misspelled field
        // is thus reported by the name that was given, not as a missing one.
        for (const auto& [name, value] : values.Members()) {
            auto isNamed = [&](const FieldLayout& field) { return field.name == name; };
            if (std::none_of(fields.begin(), fields.end(), isNamed))
                throw std::runtime_error(fmt::format("there is no field {}{}", where, name));
        }
        for (const FieldLayout& field : fields) {
            // With "data[2]." before it, the field "id" is reported as "data[2].id".
            std::string place = where + std::string(field.name);
            if (!values.Has(field.name))
                throw std::runtime_error(fmt::format("the field {} is missing", place));
            WriteField(field, values[field.name], place);
            // The writer keeps its error instead of throwing it, so it is asked after each field,
            // while the place is still known. Inside a list the inner call throws first and names
            // the innermost field.
            if (!m_body.Error().empty())
                throw std::runtime_error(fmt::format("{} is too long: {}", place, m_body.Error()));
        }
    }

private:
    void WriteField(const FieldLayout& field, const Json& value, const std::string& place) {
        switch (field.kind) {
        case FieldKind::UInt8:
            return PutWhole<uint8_t>(value, place);
        case FieldKind::Int8:
            return PutWhole<int8_t>(value, place);
        case FieldKind::UInt16:
            return PutWhole<uint16_t>(value, place);
        case FieldKind::Int16:
            return PutWhole<int16_t>(value, place);
        case FieldKind::UInt32:
            return PutWhole<uint32_t>(value, place);
        case FieldKind::Int32:
            return PutWhole<int32_t>(value, place);
        case FieldKind::UInt64:
            return PutWhole<uint64_t>(value, place);
        case FieldKind::Int64:
            return PutWhole<int64_t>(value, place);
        case FieldKind::Float:
            return PutFloat(value, place);
        case FieldKind::Bool:
            Expect(value.IsBool(), place, "true or false", value);
            m_body.Write(*value.ToBool());
            return;
        case FieldKind::Text:
            Expect(value.IsText(), place, "a text", value);
            m_body.Write(MessageText(value.ToText())); // which lives as long as the call
            return;
        case FieldKind::Bytes:
            Expect(value.IsText(), place, "bytes in hexadecimal", value);
            // The vector is a temporary that ends with this statement, so Write has to be done
            // with the bytes by then.
            m_body.Write(MessageBytes(BytesFromHex(value.ToText())));
            return;
        case FieldKind::List:
        case FieldKind::LongList:
            return PutRecords(field, value, place);
        }
    }

    template <class T>
    void PutWhole(const Json& value, const std::string& place) {
        std::optional<T> number = value.To<T>();
        // Tested apart from Expect so that the text with the range is only formatted on failure.
        // For uint8_t it reads "a whole number from 0 to 255". Expect throws here, so the write
        // below has a number.
        if (!number) {
            Expect(false, place,
                   fmt::format("a whole number from {} to {}", std::numeric_limits<T>::min(),
                               std::numeric_limits<T>::max()),
                   value);
        }
        m_body.Write(*number);
    }

    void PutFloat(const Json& value, const std::string& place) {
        // The three names are tried first, since they are texts and the check for a number below
        // is not meant for them.
        for (const auto& [number, name] : numbersWithoutDigits) {
            if (value == Json(name)) {
                m_body.Write(number);
                return;
            }
        }
        std::optional<double> number = value.ToDouble();
        // Refuses what a float can't hold before the cast: 1e39 is above the largest float, about
        // 3.4e38. Within the range the cast may still round, as it does for 0.1.
        Expect(number && std::abs(*number) <= std::numeric_limits<float>::max(), place, "a number of single precision",
               value);
        m_body.Write(static_cast<float>(*number));
    }

    void PutRecords(const FieldLayout& field, const Json& value, const std::string& place) {
        Expect(value.IsList(), place, "a list of records", value);
        const std::vector<Json>& records = value.Items();
        // The kind decides how the length is written, and must match the choice between ReadLength
        // and ReadLongLength in ReadField.
        if (field.kind == FieldKind::LongList)
            m_body.WriteLongLength(records.size());
        else
            m_body.WriteLength(records.size());
        // When the length itself was refused, the loop doesn't start, and the WriteFields that
        // called for this list reports the error with the list's name.
        for (size_t i = 0; i < records.size() && m_body.Error().empty(); ++i)
            WriteFields(field.record, records[i], fmt::format("{}[{}].", place, i));
    }

    // Throws unless the condition holds, so callers go on without a test. At most 40 characters of
    // the given value are quoted, which keeps a long list from filling the message.
    static void Expect(bool isSo, const std::string& place, std::string_view wanted, const Json& given) {
        if (!isSo)
            throw std::runtime_error(fmt::format("{} takes {}, not {}", place, wanted, given.Write().substr(0, 40)));
    }

    BodyWriter& m_body;
};

// The value of a digit from 0 to 15, or -1 for any other character.
int HexDigit(char c) {
    if (c >= '0' && c <= '9')
        return c - '0';
    // Setting this bit turns a capital into its small letter, 'A' (0x41) into 'a' (0x61), and
    // leaves small letters as they are.
    c = static_cast<char>(c | 0x20);
    return c >= 'a' && c <= 'f' ? c - 'a' + 10 : -1;
}

} // namespace

Json FieldsToJson(const MessageLayout& message, std::span<const uint8_t> body, Secrets secrets) {
    return JsonReader(body, secrets).ReadFields(message.fields);
}

std::string FieldsToText(const MessageLayout& message, std::span<const uint8_t> body, Secrets secrets) {
    return FieldsToJson(message, body, secrets).Write();
}

void FieldsFromJson(const MessageLayout& message, const Json& fields, ByteBuffer& body) {
    // The writer must outlive the JsonWriter, which only refers to it. The empty place makes the
    // outermost fields appear under their plain names in errors.
    BodyWriter writer(body, message.systemId, message.subType);
    JsonWriter(writer).WriteFields(message.fields, fields, "");
}

std::string BytesToHex(std::span<const uint8_t> bytes) {
    std::string text;
    text.reserve(bytes.size() * 2);
    for (uint8_t byte : bytes) {
        // The upper four bits come first: 0x3c gives '3' and then 'c', for 12.
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::vector<uint8_t> BytesFromHex(std::string_view text) {
    std::vector<uint8_t> bytes;
    while (!text.empty()) {
        // Blanks are skipped only where a byte could begin: "01 ff" gives 1 and 255, while "0 1"
        // is refused.
        if (text[0] == ' ') {
            text.remove_prefix(1);
            continue;
        }
        int high = HexDigit(text[0]);
        // A single digit at the end has no partner and gets -1, so "abc" is refused after its
        // first byte.
        int low = text.size() > 1 ? HexDigit(text[1]) : -1;
        if (high < 0 || low < 0)
            throw std::runtime_error(fmt::format("\"{}\" are no whole bytes in hexadecimal", text.substr(0, 40)));
        bytes.push_back(static_cast<uint8_t>(high << 4 | low));
        text.remove_prefix(2);
    }
    return bytes;
}

} // namespace client
