// A manager, or another answer of a class itself, that scripts read without a call: `SkillManager.SP.SkillInit`.
#pragma once

#include <string_view>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace detail {

// A static field has a place. This one only tells its kind.
template <class T>
inline T placeOfProperty{};

} // namespace detail

// In a class's description: DescribeStatic<&SkillManager::SP>(self, "SP"). Objects are told by reference.
template <auto getter, class T>
void DescribeStatic(ClassBuilder<T>& self, std::string_view name) {
    using Result = std::remove_cvref_t<decltype(getter())>;
    constexpr bool isObject = std::is_base_of_v<Object, Result>;
    using Kind = std::conditional_t<isObject, Ref<Object>, Result>;
    engine::FieldInfo& field = self.template Field<&detail::placeOfProperty<Kind>>(name);
    field.readOnly = true;
    field.get = [](const void*) {
        if constexpr (isObject)
            return Value(static_cast<Object*>(&getter()));
        else
            return Value(getter());
    };
}

} // namespace client
