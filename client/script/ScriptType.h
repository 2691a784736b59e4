// A type as scripts name it: "int", "ulong", "string". Scripts say with it what the client shall get instead of their
// numbers.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

class ScriptType {
public:
    // In any letter case; "object" for every name that is not known.
    static const ScriptType& Find(std::string_view name);

    // Throws a ValueError for what can't be one. An object stays what it is.
    Value Convert(const Value& value) const;

    std::string Name() const { return std::string(m_name); }

    static void Describe(engine::ClassBuilder<ScriptType>& self);

private:
    using Conversion = std::optional<Value> (*)(const Value& value);

    constexpr ScriptType(std::string_view name, Conversion convert) : m_name(name), m_convert(convert) {}

    std::string_view m_name;
    Conversion m_convert;
};

} // namespace client
