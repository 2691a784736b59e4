// How C++ types go into a Value and come out of it. Included by Value.h; nothing else needs to.
#pragma once

#include <cmath>
#include <limits>

#include "engine/objects/description/Value.h"

namespace engine {

template <class Signature>
class Callback;

namespace detail {

template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;

template <class T>
inline constexpr bool isShared = false;
template <class T>
inline constexpr bool isShared<std::shared_ptr<T>> = true;

template <class T>
inline constexpr bool isOptional = false;
template <class T>
inline constexpr bool isOptional<std::optional<T>> = true;

template <class T>
inline constexpr bool isCallback = std::is_same_v<T, AnyCallback>;
template <class Signature>
inline constexpr bool isCallback<Callback<Signature>> = true;

template <class T>
inline constexpr bool isText = std::is_convertible_v<std::add_lvalue_reference_t<const T>, std::string_view>;

template <class T>
concept ObjectPointer = std::is_pointer_v<T> && DerivedFromObject<std::remove_pointer_t<T>>;

// The 64-bit integer types that the variant lacks, such as `long long`, count as the one of the same width.
template <class T>
struct Canonical {
    using Type = T;
};
template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
struct Canonical<T> {
    using Signed = std::conditional_t<
        sizeof(T) == 1, int8_t,
        std::conditional_t<sizeof(T) == 2, int16_t, std::conditional_t<sizeof(T) == 4, int32_t, int64_t>>>;
    using Type = std::conditional_t<std::is_signed_v<T>, Signed, std::make_unsigned_t<Signed>>;
};

// Number, bool, text and enumeration conversions behind Value::To.
std::optional<int64_t> ToInteger(const Value& value, int64_t lowest, int64_t highest);
std::optional<uint64_t> ToUnsigned(const Value& value);
std::optional<double> ToDouble(const Value& value);
std::optional<bool> ToBool(const Value& value);
std::optional<int64_t> ToMember(const Value& value, const EnumInfo& type);
[[noreturn]] void ThrowWrongKind(const Value& value, std::string_view wanted);

} // namespace detail

template <class Given>
    requires(!std::is_same_v<std::remove_cvref_t<Given>, Value>)
Value::Value(Given&& value) : m_data(MakeData(std::forward<Given>(value))) {}

template <class Given>
Value::Data Value::MakeData(Given&& value) {
    using T = typename detail::Canonical<std::remove_cvref_t<std::decay_t<Given>>>::Type;
    if constexpr (ValueAccess::holds<T>) {
        return Data(std::in_place_type<T>, std::forward<Given>(value));
    } else if constexpr (std::is_enum_v<T>) {
        return Data(std::in_place_type<EnumValue>, EnumValue{static_cast<int64_t>(value), &EnumOf<T>()});
    } else if constexpr (detail::isText<T>) {
        return Data(std::in_place_type<std::string>, std::string_view(value));
    } else if constexpr (detail::ObjectPointer<T>) {
        return Data(std::in_place_type<Ref<Object>>, const_cast<std::remove_cv_t<std::remove_pointer_t<T>>*>(value));
    } else if constexpr (detail::isRef<T>) {
        return Data(std::in_place_type<Ref<Object>>, value);
    } else if constexpr (DerivedFromObject<T>) {
        return Data(std::in_place_type<Ref<Object>>, const_cast<T*>(&value));
    } else if constexpr (detail::isCallback<T>) {
        return Data(std::in_place_type<std::shared_ptr<CallbackNode>>, value.Node());
    } else if constexpr (detail::isOptional<T>) {
        return value ? std::move(Value(*std::forward<Given>(value)).m_data) : Data();
    } else if constexpr (std::is_same_v<T, Arguments>) {
        // They belong to whoever calls, so others get a list of their own.
        return MakeData(std::vector<Value>(value.begin(), value.end()));
    } else if constexpr (detail::isShared<T>) {
        return value ? Data(std::in_place_type<Box>, Box{value, &TypeOf<typename T::element_type>()}) : Data();
    } else {
        static_assert(!std::is_pointer_v<T>, "a value looks only on classes derived from Object; share others");
        return Data(std::in_place_type<Box>, Box{std::make_shared<T>(std::forward<Given>(value)), &TypeOf<T>()});
    }
}

template <class Wanted>
bool Value::Is() const {
    using T = typename detail::Canonical<std::remove_cvref_t<Wanted>>::Type;
    if constexpr (std::is_same_v<T, Value>) {
        return true;
    } else if constexpr (ValueAccess::holds<T>) {
        return std::holds_alternative<T>(m_data);
    } else if constexpr (std::is_enum_v<T>) {
        const EnumValue* member = std::get_if<EnumValue>(&m_data);
        return member && member->type == &EnumOf<T>();
    } else if constexpr (detail::isText<T>) {
        return std::holds_alternative<std::string>(m_data);
    } else if constexpr (detail::ObjectPointer<T> || detail::isRef<T>) {
        using Class = std::remove_cvref_t<decltype(*std::declval<T>())>;
        const Ref<Object>* object = std::get_if<Ref<Object>>(&m_data);
        return object && dynamic_cast<const Class*>(object->Get());
    } else if constexpr (detail::isCallback<T>) {
        return std::holds_alternative<std::shared_ptr<CallbackNode>>(m_data);
    } else if constexpr (detail::isShared<T>) {
        const Box* box = std::get_if<Box>(&m_data);
        return box && box->type == &TypeOf<typename T::element_type>();
    } else {
        const Box* box = std::get_if<Box>(&m_data);
        return box && box->type == &TypeOf<T>();
    }
}

template <class Wanted>
decltype(auto) Value::As() const {
    using T = typename detail::Canonical<std::remove_cvref_t<Wanted>>::Type;
    if constexpr (std::is_same_v<T, Value>) {
        return (*this);
    } else if constexpr (detail::ObjectPointer<T>) {
        // None and an object that is gone are both a null pointer; another class is a mistake.
        if (IsNone())
            return static_cast<T>(nullptr);
        const Ref<Object>* object = std::get_if<Ref<Object>>(&m_data);
        Object* target = object ? object->Get() : nullptr;
        T wanted = dynamic_cast<T>(target);
        if (!object || (target && !wanted))
            detail::ThrowWrongKind(*this, TypeOf<T>().name);
        return wanted;
    } else if constexpr (detail::isRef<T>) {
        using Pointer = std::remove_reference_t<decltype(*std::declval<T>())>*;
        return T(As<Pointer>());
    } else if constexpr (detail::isCallback<T>) {
        if (IsNone())
            return T();
        if (!Is<T>())
            detail::ThrowWrongKind(*this, "callback");
        return T(std::get<std::shared_ptr<CallbackNode>>(m_data));
    } else if constexpr (detail::isShared<T> && !ValueAccess::holds<T>) {
        if (IsNone())
            return T();
        if (!Is<T>())
            detail::ThrowWrongKind(*this, TypeOf<typename T::element_type>().name);
        return std::static_pointer_cast<typename T::element_type>(std::get<Box>(m_data).data);
    } else {
        if (!Is<T>())
            detail::ThrowWrongKind(*this, TypeOf<T>().name);
        if constexpr (ValueAccess::holds<T>) {
            return static_cast<const T&>(*std::get_if<T>(&m_data));
        } else if constexpr (std::is_enum_v<T>) {
            return static_cast<T>(std::get_if<EnumValue>(&m_data)->number);
        } else if constexpr (detail::isText<T>) {
            return T(std::get<std::string>(m_data));
        } else {
            return static_cast<T&>(*static_cast<T*>(std::get<Box>(m_data).data.get()));
        }
    }
}

template <class Wanted>
std::optional<Wanted> Value::To() const {
    using T = typename detail::Canonical<Wanted>::Type;
    if constexpr (std::is_same_v<T, Value>) {
        return *this;
    } else if constexpr (std::is_same_v<T, bool>) {
        return detail::ToBool(*this);
    } else if constexpr (std::is_same_v<T, uint64_t>) {
        return detail::ToUnsigned(*this);
    } else if constexpr (std::is_integral_v<T>) {
        std::optional<int64_t> number =
            detail::ToInteger(*this, std::numeric_limits<T>::min(), std::numeric_limits<T>::max());
        return number ? std::optional<Wanted>(static_cast<Wanted>(*number)) : std::nullopt;
    } else if constexpr (std::is_floating_point_v<T>) {
        std::optional<double> number = detail::ToDouble(*this);
        if (number && std::isfinite(*number) && std::abs(*number) > std::numeric_limits<T>::max())
            return std::nullopt;
        return number ? std::optional<Wanted>(static_cast<Wanted>(*number)) : std::nullopt;
    } else if constexpr (std::is_enum_v<T>) {
        std::optional<int64_t> number = detail::ToMember(*this, EnumOf<T>());
        return number ? std::optional<Wanted>(static_cast<Wanted>(*number)) : std::nullopt;
    } else if constexpr (std::is_same_v<T, std::string>) {
        return ToText();
    } else if constexpr (detail::isText<T>) {
        return Is<T>() ? std::optional<Wanted>(As<T>()) : std::nullopt;
    } else if constexpr (detail::ObjectPointer<T> || detail::isRef<T> || detail::isCallback<T> || detail::isShared<T>) {
        return IsNone() || Is<T>() ? std::optional<Wanted>(As<T>()) : std::nullopt;
    } else {
        if (Is<T>())
            return As<T>();
        // A list of open values fills vectors, colours and lists of one kind.
        T result{};
        if (TypeOf<T>().write(&result, *this))
            return result;
        return std::nullopt;
    }
}

template <class T>
T ScriptTable::Read(const Value& key, T otherwise) const {
    std::optional<T> value = Get(key, TypeOf<T>()).template To<T>();
    return value ? std::move(*value) : std::move(otherwise);
}

} // namespace engine
