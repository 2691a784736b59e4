/*
 * Converts values from scripts to the type that a script names. Find looks the name up in a fixed
 * table, and Convert runs the conversion of the entry found. A conversion reports failure with an
 * empty optional, which Convert turns into a ValueError. The entries are constants that last as
 * long as the program, so references and pointers to them stay good.
 */
#include "client/script/ScriptType.h"

#include <bit>

#include "client/script/Offer.h"
#include "engine/base/Unicode.h"

namespace client {

namespace {

template <class T>
std::optional<Value> ToType(const Value& value) {
    std::optional<T> converted = value.To<T>();
    return converted ? std::optional<Value>(*converted) : std::nullopt;
}

// Every number but 0 is true.
std::optional<Value> ToBool(const Value& value) {
    // Booleans and texts follow the value's own conversion. The rest goes by number, so 0.5 is
    // true.
    if (value.Is<bool>() || value.Is<std::string>())
        return ToType<bool>(value);
    std::optional<double> number = value.To<double>();
    return number ? std::optional<Value>(*number != 0) : std::nullopt;
}

// Handles of entities cross as doubles with the same bits.
std::optional<Value> ToDouble(const Value& value) {
    return value.Is<uint64_t>() ? std::optional<Value>(std::bit_cast<double>(value.As<uint64_t>()))
                                : ToType<double>(value);
}

std::optional<Value> ToCharacter(const Value& value) {
    // Counts UTF-16 units, so a character that takes two of them, as most emoji do, is refused.
    // What passes stays a text.
    bool isOne = value.Is<std::string>() && engine::Utf16Length(value.As<std::string>()) == 1;
    return isOne ? std::optional(value) : std::nullopt;
}

} // namespace

const ScriptType& ScriptType::Find(std::string_view name) {
    // "object" has to stay first, because Find falls back to types[0]. The names must be in lower
    // case to match the lowered one. "string" lets none through, and "decimal" is a plain number
    // without the rule for handles.
    static constexpr ScriptType types[] = {
        {"object", [](const Value& value) { return std::optional(value); }},
        {"string",
         [](const Value& value) { return value.IsNone() ? std::optional(value) : ToType<std::string>(value); }},
        {"bool", ToBool},
        {"byte", ToType<uint8_t>},
        {"sbyte", ToType<int8_t>},
        {"short", ToType<int16_t>},
        {"ushort", ToType<uint16_t>},
        {"int", ToType<int32_t>},
        {"uint", ToType<uint32_t>},
        {"long", ToType<int64_t>},
        {"ulong", ToType<uint64_t>},
        {"float", ToType<float>},
        {"double", ToDouble},
        {"decimal", ToType<double>},
        {"char", ToCharacter},
    };
    std::string wanted = engine::Lowered(name);
    for (const ScriptType& type : types) {
        if (type.m_name == wanted)
            return type;
    }
    return types[0];
}

Value ScriptType::Convert(const Value& value) const {
    std::optional<Value> converted = m_convert(value);
    if (!converted)
        throw ValueError(Name() + " is needed, not \"" + value.ToText() + "\"");
    return *converted;
}

namespace {

const Offer<LuaStaticTools::GetTypeByString> g_type([](const std::string& type) {
    auto* found = const_cast<ScriptType*>(&ScriptType::Find(type));
    // The pointer has an empty owner, so it refers to the constant entry and never deletes it. The
    // const had to go for the void pointer; what is described below only reads.
    return Value::Share(std::shared_ptr<void>(std::shared_ptr<void>(), found), TypeOf<ScriptType>());
});

} // namespace

DESCRIBE(ScriptType) {
    self.Property<&ScriptType::Name>("Name");
}

} // namespace client
