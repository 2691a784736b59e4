/*
 * Holds JSON as a tree of variants that can be searched, extended and written. For reading,
 * nlohmann's parser reports events to a builder, which keeps a stack of open containers and moves
 * each finished one into its parent, so members stay in the order of the text. Looking up a
 * missing member or the wrong kind gives a shared null or empty list, while adding to the wrong
 * kind throws. Writing walks the tree and leaves escapes and number formats to the library.
 */
#include "engine/data/Json.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"

namespace engine {

namespace {

constexpr size_t deepest = 100;

// Puts a tree together out of what the parser reports. Answering false stops it.
class TreeBuilder : public nlohmann::json_sax<nlohmann::json> {
public:
    bool null() override { return Put(nullptr); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(int64_t value) override { return Put(value); }
    // The parser reports whole numbers without a minus here and negative ones as signed; what
    // exceeds 64 bits arrives as a float.
    bool number_unsigned(uint64_t value) override { return Put(value); }
    bool number_float(double value, const std::string&) override { return Put(value); }
    bool string(std::string& value) override { return Put(std::move(value)); }
    bool binary(nlohmann::json::binary_t&) override { return false; }

    bool start_object(size_t) override { return Open(Json::Object()); }
    bool end_object() override { return Close(); }
    bool start_array(size_t) override { return Open(Json::List()); }
    bool end_array() override { return Close(); }
    bool key(std::string& name) override {
        m_open.back().nextName = std::move(name);
        return true;
    }

    // Only where, not what: answers of the account service hold secrets.
    bool parse_error(size_t position, const std::string&, const nlohmann::json::exception&) override {
        m_error = fmt::format("byte {} doesn't fit", position);
        return false;
    }

    Json TakeRoot() { return std::move(m_root); }
    const std::string& Error() const { return m_error; }

private:
    struct Part {
        Json value;
        std::string nextName;
    };

    // With nothing open the value is the root. In an object it goes under the name that key()
    // stored just before.
    bool Put(Json value) {
        if (m_open.empty())
            m_root = std::move(value);
        else if (m_open.back().value.IsList())
            m_open.back().value.Add(std::move(value));
        else
            m_open.back().value.Add(std::move(m_open.back().nextName), std::move(value));
        return true;
    }

    bool Open(Json value) {
        // Checked before pushing, so 100 open containers are allowed and the 101st stops the
        // parser. This also bounds the recursion of AppendTo for trees that were read.
        if (m_open.size() == deepest) {
            m_error = "nested too deep";
            return false;
        }
        m_open.push_back({std::move(value), {}});
        return true;
    }

    bool Close() {
        // Taken off the stack first, so that Put finds the parent on top, or an empty stack for
        // the root.
        Json value = std::move(m_open.back().value);
        m_open.pop_back();
        return Put(std::move(value));
    }

    std::vector<Part> m_open;
    Json m_root;
    std::string m_error;
};

// Text that is not valid UTF-8 gets replacement characters; with the library's default handler
// dump would throw.
std::string WriteLeaf(const nlohmann::json& value) {
    return value.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

} // namespace

Json Json::Object(std::vector<Member> members) {
    Json object;
    object.m_value = std::move(members);
    return object;
}

Json Json::List(std::vector<Json> items) {
    Json list;
    list.m_value = std::move(items);
    return list;
}

bool Json::IsWhole() const {
    return std::holds_alternative<int64_t>(m_value) || std::holds_alternative<uint64_t>(m_value);
}

const std::vector<Json::Member>& Json::Members() const {
    static const std::vector<Member> none;
    return IsObject() ? std::get<std::vector<Member>>(m_value) : none;
}

const std::vector<Json>& Json::Items() const {
    static const std::vector<Json> none;
    return IsList() ? std::get<std::vector<Json>>(m_value) : none;
}

// Searched from the back, so that the last of several members of one name wins. The shared null
// lets chains such as a["b"]["c"] work when "b" is missing.
const Json& Json::operator[](std::string_view name) const {
    static const Json null;
    const std::vector<Member>& members = Members();
    auto found =
        std::find_if(members.rbegin(), members.rend(), [&](const Member& member) { return member.first == name; });
    return found == members.rend() ? null : found->second;
}

// True also for a member whose value is null, which operator[] can't tell from a missing one.
bool Json::Has(std::string_view name) const {
    const std::vector<Member>& members = Members();
    return std::any_of(members.begin(), members.end(), [&](const Member& member) { return member.first == name; });
}

// Doesn't look for the name: an earlier member of the same name stays and is written too. std::get
// throws when this is neither null nor an object.
void Json::Add(std::string name, Json value) {
    if (IsNull())
        *this = Object();
    std::get<std::vector<Member>>(m_value).push_back({std::move(name), std::move(value)});
}

void Json::Add(Json item) {
    if (IsNull())
        *this = List();
    std::get<std::vector<Json>>(m_value).push_back(std::move(item));
}

std::optional<bool> Json::ToBool() const {
    return IsBool() ? std::optional(std::get<bool>(m_value)) : std::nullopt;
}

// Whole numbers beyond 2^53 may be rounded: 9007199254740993 becomes 9007199254740992.
std::optional<double> Json::ToDouble() const {
    if (auto* number = std::get_if<double>(&m_value))
        return *number;
    if (auto* number = std::get_if<int64_t>(&m_value))
        return static_cast<double>(*number);
    if (auto* number = std::get_if<uint64_t>(&m_value))
        return static_cast<double>(*number);
    return std::nullopt;
}

std::string Json::ToText() const {
    if (IsNull())
        return {};
    return IsText() ? std::get<std::string>(m_value) : Write();
}

std::string Json::Write() const {
    std::string text;
    AppendTo(text);
    return text;
}

void Json::AppendTo(std::string& text) const {
    if (IsObject()) {
        char separator = '{';
        for (const auto& [name, value] : Members()) {
            // Gives the opening bracket the first time and a comma from then on. An empty object
            // never gets here, so its end has to write both brackets.
            text += std::exchange(separator, ',');
            text += WriteLeaf(name) + ':';
            value.AppendTo(text);
        }
        text += Members().empty() ? "{}" : "}";
    } else if (IsList()) {
        char separator = '[';
        for (const Json& item : Items()) {
            text += std::exchange(separator, ',');
            item.AppendTo(text);
        }
        text += Items().empty() ? "[]" : "]";
    } else if (auto* words = std::get_if<std::string>(&m_value)) {
        text += WriteLeaf(*words);
    } else if (auto* number = std::get_if<uint64_t>(&m_value)) {
        text += WriteLeaf(*number);
    } else if (auto* signedNumber = std::get_if<int64_t>(&m_value)) {
        text += WriteLeaf(*signedNumber);
    } else if (auto* real = std::get_if<double>(&m_value)) {
        text += WriteLeaf(*real);
    } else {
        // Only null and bool are left here, so ToBool has a value when it is dereferenced.
        text += IsNull() ? "null" : *ToBool() ? "true" : "false";
    }
}

// Whole numbers must agree in both conversions: -1 and 18446744073709551615 differ because each
// fits only one of the types, while a signed and an unsigned 5 match in both.
bool Json::operator==(const Json& other) const {
    // 5 is 5, whether it was read or written as signed or with a fraction.
    if (IsWhole() && other.IsWhole())
        return To<int64_t>() == other.To<int64_t>() && To<uint64_t>() == other.To<uint64_t>();
    if (IsNumber() && other.IsNumber())
        return ToDouble() == other.ToDouble();
    // Objects are equal only with the same members in the same order.
    return m_value == other.m_value;
}

std::optional<Json> ReadJson(std::string_view text) {
    TreeBuilder builder;
    if (!nlohmann::json::sax_parse(text.begin(), text.end(), &builder)) {
        LogError("Bad JSON: {}", builder.Error());
        return std::nullopt;
    }
    return builder.TakeRoot();
}

} // namespace engine
