#include "engine/objects/description/Value.h"

#include <charconv>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/objects/Callback.h"
#include "engine/objects/description/Class.h"

namespace engine {

namespace {

template <class... Visitors>
struct Overloaded : Visitors... {
    using Visitors::operator()...;
};
template <class... Visitors>
Overloaded(Visitors...) -> Overloaded<Visitors...>;

std::string JoinNumbers(const float* numbers, size_t count) {
    std::string text = "(";
    for (size_t i = 0; i < count; ++i)
        text += (i ? ", " : "") + NumberToText(numbers[i]);
    return text + ")";
}

std::string ObjectText(const Ref<Object>& ref) {
    const Object* object = ref.Get();
    if (!object)
        return "";
    Value name = GetField(*object, "name");
    return name.IsNone() ? std::string(object->Class().Name()) : name.ToText();
}

} // namespace

Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

Value Value::Share(std::shared_ptr<void> data, const TypeInfo& type) {
    Value value;
    value.m_data.emplace<Box>(Box{std::move(data), &type});
    return value;
}

ValueKind Value::Kind() const {
    if (const Box* box = std::get_if<Box>(&m_data))
        return box->type->kind;
    return static_cast<ValueKind>(m_data.index());
}

std::string Value::ToText() const {
    return std::visit(Overloaded{
                          [](std::monostate) { return std::string(); },
                          [](bool value) { return std::string(value ? "True" : "False"); },
                          [](const std::string& text) { return text; },
                          [](const EnumValue& member) {
                              std::string_view name = member.type->NameOf(member.number);
                              return name.empty() ? NumberToText(member.number) : std::string(name);
                          },
                          [](const ClassInfo* info) { return std::string(info->Name()); },
                          [](const Ref<Object>& object) { return ObjectText(object); },
                          [](const std::shared_ptr<CallbackNode>&) { return std::string("callback"); },
                          [](const std::shared_ptr<ScriptTable>&) { return std::string("table"); },
                          [](const Box& box) { return std::string(box.type->name); },
                          [](const Quaternion& q) { return JoinNumbers(&q.x, 4); },
                          [](const Color& c) { return JoinNumbers(&c.r, 4); },
                          [](const auto& value) {
                              if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(value)>>)
                                  return NumberToText(value);
                              else
                                  return JoinNumbers(&value.x, sizeof(value) / sizeof(float));
                          },
                      },
                      m_data);
}

bool Value::operator==(const Value& other) const {
    if (m_data.index() != other.m_data.index())
        return false;
    if (auto* callback = std::get_if<std::shared_ptr<CallbackNode>>(&m_data))
        return AnyCallback(*callback) == AnyCallback(std::get<std::shared_ptr<CallbackNode>>(other.m_data));
    if (auto* table = std::get_if<std::shared_ptr<ScriptTable>>(&m_data)) {
        const auto& otherTable = std::get<std::shared_ptr<ScriptTable>>(other.m_data);
        return *table == otherTable || (*table && otherTable && (*table)->SameAs(*otherTable));
    }
    return m_data == other.m_data;
}

void Arguments::ThrowMissing(size_t index) {
    throw ValueError(fmt::format("argument {} is missing", index + 1));
}

std::optional<int64_t> Value::Integer() const {
    return std::visit(
        []<class T>(const T& value) -> std::optional<int64_t> {
            if constexpr (std::is_integral_v<T>)
                return static_cast<int64_t>(value);
            else if constexpr (std::is_same_v<T, EnumValue>)
                return value.number;
            else
                return std::nullopt;
        },
        m_data);
}

bool Value::SameKey(const Value& other) const {
    std::optional<int64_t> number = Integer();
    std::optional<int64_t> otherNumber = other.Integer();
    if (!number || !otherNumber || Is<bool>() || other.Is<bool>())
        return *this == other;
    // The same bits are two numbers when one is a large unsigned and the other a negative one.
    return *number == *otherNumber && (*number >= 0 || Is<uint64_t>() == other.Is<uint64_t>());
}

size_t Value::KeyHash() const {
    if (std::optional<int64_t> number = Integer())
        return std::hash<int64_t>()(*number);
    if (auto* text = std::get_if<std::string>(&m_data))
        return std::hash<std::string>()(*text);
    if (auto* object = std::get_if<Ref<Object>>(&m_data))
        return std::hash<Ref<Object>>()(*object);
    if (auto* number = std::get_if<double>(&m_data))
        return std::hash<double>()(*number);
    if (auto* number = std::get_if<float>(&m_data))
        return std::hash<float>()(*number);
    if (auto* box = std::get_if<Box>(&m_data))
        return std::hash<std::shared_ptr<void>>()(box->data);
    return m_data.index();
}

const ClassInfo* Value::DescribedClass() const {
    if (auto* ref = std::get_if<Ref<Object>>(&m_data)) {
        Object* object = ref->Get();
        return object ? &object->Class() : nullptr;
    }
    const Box* box = std::get_if<Box>(&m_data);
    return box ? box->type->described : nullptr;
}

namespace detail {

std::optional<int64_t> ToInteger(const Value& value, int64_t lowest, int64_t highest) {
    std::optional<int64_t> number;
    if (value.Is<uint64_t>()) {
        if (value.As<uint64_t>() > static_cast<uint64_t>(highest))
            return {};
        number = value.Integer();
    } else if (std::optional<int64_t> integer = value.Integer()) {
        number = integer;
    } else if (value.Is<std::string>()) {
        number = ParseNumber<int64_t>(value.As<std::string>());
    } else if (std::optional<double> real = ToDouble(value)) {
        // The fraction is cut off. 2^63 itself is the first double that no longer fits.
        if (*real >= -9223372036854775808.0 && *real < 9223372036854775808.0)
            number = static_cast<int64_t>(*real);
    }
    return number && *number >= lowest && *number <= highest ? number : std::nullopt;
}

std::optional<uint64_t> ToUnsigned(const Value& value) {
    if (value.Is<uint64_t>())
        return value.As<uint64_t>();
    if (value.Is<std::string>())
        return ParseNumber<uint64_t>(value.As<std::string>());
    if (std::optional<double> real = value.Integer() ? std::nullopt : ToDouble(value))
        return *real >= 0 && *real < 18446744073709551616.0 ? std::optional(static_cast<uint64_t>(*real))
                                                            : std::nullopt;
    std::optional<int64_t> number = ToInteger(value, 0, std::numeric_limits<int64_t>::max());
    return number ? std::optional(static_cast<uint64_t>(*number)) : std::nullopt;
}

std::optional<double> ToDouble(const Value& value) {
    if (value.Is<double>())
        return value.As<double>();
    if (value.Is<float>())
        return value.As<float>();
    if (value.Is<uint64_t>())
        return static_cast<double>(value.As<uint64_t>());
    if (value.Is<std::string>())
        return ParseNumber<double>(value.As<std::string>());
    std::optional<int64_t> number = value.Integer();
    return number ? std::optional(static_cast<double>(*number)) : std::nullopt;
}

std::optional<bool> ToBool(const Value& value) {
    if (value.Is<bool>())
        return value.As<bool>();
    if (value.Is<std::string>())
        return ParseBool(value.As<std::string>());
    return {};
}

std::optional<int64_t> ToMember(const Value& value, const EnumInfo& type) {
    if (value.Is<std::string>()) {
        if (std::optional<int64_t> member = type.Find(value.As<std::string>()))
            return member;
    }
    return ToInteger(value, std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max());
}

void ThrowWrongKind(const Value& value, std::string_view wanted) {
    const ClassInfo* described = value.DescribedClass();
    std::string given = value.IsNone() ? "none"
                        : described    ? std::string(described->Name())
                                       : "\"" + value.ToText() + "\"";
    throw ValueError(fmt::format("{} is needed, not {}", wanted, given));
}

// "RRGGBB" or "RRGGBBAA".
bool WriteColor(Color& color, std::string_view hexadecimal) {
    uint32_t bits = 0;
    auto [end, error] = std::from_chars(hexadecimal.data(), hexadecimal.data() + hexadecimal.size(), bits, 16);
    bool isWhole = error == std::errc() && end == hexadecimal.data() + hexadecimal.size();
    if (!isWhole || (hexadecimal.size() != 6 && hexadecimal.size() != 8))
        return false;
    if (hexadecimal.size() == 6)
        bits = bits << 8 | 0xff;
    auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255; };
    color = {part(24), part(16), part(8), part(0)};
    return true;
}

bool WriteNumbers(float* place, size_t count, const Value& value) {
    // A lone number stands for all parts, as with a scale.
    if (std::optional<float> number = count < 4 && !value.Is<std::string>() ? value.To<float>() : std::nullopt) {
        std::fill_n(place, count, *number);
        return true;
    }
    const Box* box = std::get_if<Box>(&ValueAccess::Data(value));
    const ListAccess* list = box ? box->type->list : nullptr;
    size_t given = list ? list->size(box->data.get()) : 0;
    // A position may leave out z, a colour its opacity.
    if (given != count && !(count > 2 && given == count - 1))
        return false;
    float numbers[4] = {0, 0, 0, 1};
    for (size_t i = 0; i < given; ++i) {
        std::optional<float> number = list->get(box->data.get(), i).To<float>();
        if (!number)
            return false;
        numbers[i] = *number;
    }
    std::copy_n(numbers, count, place);
    return true;
}

} // namespace detail

} // namespace engine
