// JSON that keeps the order of members and whole 64-bit numbers:
//
//   Json order = Json::Object({{"productId", "gold60"}, {"price", 6}});
//   Send(order.Write());
//
//   if (std::optional<Json> answer = ReadJson(text))
//       token = (*answer)["token"].ToText();
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

class Json {
public:
    using Member = std::pair<std::string, Json>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : m_value(value) {}
    template <std::signed_integral T>
    Json(T value) : m_value(static_cast<int64_t>(value)) {}
    template <std::unsigned_integral T>
    Json(T value) : m_value(static_cast<uint64_t>(value)) {}
    Json(double value) : m_value(value) {}
    Json(std::string value) : m_value(std::move(value)) {}
    Json(std::string_view value) : m_value(std::string(value)) {}
    Json(const char* value) : m_value(std::string(value)) {}

    static Json Object(std::vector<Member> members = {});
    static Json List(std::vector<Json> items = {});

    bool IsNull() const { return m_value.index() == 0; }
    bool IsBool() const { return std::holds_alternative<bool>(m_value); }
    bool IsWhole() const; // a number without a fraction that fits 64 bits
    bool IsNumber() const { return IsWhole() || std::holds_alternative<double>(m_value); }
    bool IsText() const { return std::holds_alternative<std::string>(m_value); }
    bool IsObject() const { return std::holds_alternative<std::vector<Member>>(m_value); }
    bool IsList() const { return std::holds_alternative<std::vector<Json>>(m_value); }

    // Empty for other kinds.
    const std::vector<Member>& Members() const;
    const std::vector<Json>& Items() const;

    // The member of that name; null when there is none. Of several the last one counts.
    const Json& operator[](std::string_view name) const;
    bool Has(std::string_view name) const;

    // Appends to an object or a list; null becomes one first.
    void Add(std::string name, Json value);
    void Add(Json item);

    // None when it is no whole number, or too large for the type.
    template <std::integral T>
    std::optional<T> To() const {
        if (auto* number = std::get_if<int64_t>(&m_value); number && std::in_range<T>(*number))
            return static_cast<T>(*number);
        if (auto* number = std::get_if<uint64_t>(&m_value); number && std::in_range<T>(*number))
            return static_cast<T>(*number);
        return std::nullopt;
    }
    std::optional<bool> ToBool() const;
    std::optional<double> ToDouble() const; // of any number

    // A text as it is, null as an empty one, anything else as Write does.
    std::string ToText() const;

    // Compact: no blanks and line breaks between the parts.
    std::string Write() const;

    bool operator==(const Json& other) const;

private:
    void AppendTo(std::string& text) const;

    std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, std::vector<Json>, std::vector<Member>>
        m_value;
};

// None, with one error line, when the text is no JSON or nested more than 100 deep.
std::optional<Json> ReadJson(std::string_view text);

} // namespace engine
