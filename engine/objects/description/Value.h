// The one open type: event arguments, script calls, table cells and small maps.
#pragma once

#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <variant>

#include "engine/objects/description/Type.h"
#include "engine/objects/Math.h"

namespace engine {

class AnyCallback;
class CallbackNode;

// A member of an enumeration that is known only at run time.
struct EnumValue {
    int64_t number = 0;
    const EnumInfo* type = nullptr;

    bool operator==(const EnumValue& other) const { return number == other.number && type == other.type; }
};

// A record, list or map of any C++ type, shared by all values that hold it: a change is seen through each.
struct Box {
    std::shared_ptr<void> data;
    const TypeInfo* type = nullptr;

    bool operator==(const Box& other) const { return data == other.data; }
};

// A table of the script runtime, held from the client's side. The runtime derives from it.
class ScriptTable {
public:
    virtual ~ScriptTable() = default;
    // What stands there, as a value of the wanted type where it can be one; none when absent.
    virtual Value Get(const Value& key, const TypeInfo& wanted) const = 0;
    virtual void Set(const Value& key, const Value& value) = 0;
    virtual size_t Length() const = 0;
    virtual std::vector<Value> Keys() const = 0;
    virtual bool SameAs(const ScriptTable& other) const = 0;

    template <class T>
    T Read(const Value& key, T otherwise = {}) const;
};

class ValueError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    // Not inline: it is much code, which nearly every file would compile again.
    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();

    // Any type: numbers keep their width, objects are looked on, records and lists are copied into a shared box.
    template <class T>
        requires(!std::is_same_v<std::remove_cvref_t<T>, Value>)
    Value(T&& value);

    // Shares a box of another holder, so that changes are seen on both sides.
    static Value Share(std::shared_ptr<void> data, const TypeInfo& type);

    ValueKind Kind() const;
    bool IsNone() const { return m_data.index() == 0; }

    // Whether it holds exactly this type.
    template <class T>
    bool Is() const;

    // What it holds, of exactly this type; throws a ValueError when it is another one. Text, records and
    // lists come by reference.
    template <class T>
    decltype(auto) As() const;

    // What it holds as another type, when it fits without loss of range: numbers and enumeration members
    // into each other, texts into numbers and bools, anything into its text form.
    template <class T>
    std::optional<T> To() const;

    // `True`, `7`, `0.5`, a member's name; a double 5 is `5`; none is an empty text.
    std::string ToText() const;

    // The same kind with the same content; objects, callbacks, records and lists by identity.
    bool operator==(const Value& other) const;

    // As a key of a map, integers and enumeration members match by number, whatever their width.
    bool SameKey(const Value& other) const;
    size_t KeyHash() const;

    // The number of any integer, bool or enumeration member; unsigned 64-bit ones keep their bits.
    std::optional<int64_t> Integer() const;

    // The class of the object, the record's or list's type; none for the plain kinds.
    const ClassInfo* DescribedClass() const;

private:
    friend struct ValueAccess;

    using Data =
        std::variant<std::monostate, bool, int8_t, uint8_t, int16_t, uint16_t, int32_t, uint32_t, int64_t, uint64_t,
                     float, double, std::string, Vector2, Vector3, Vector4, Quaternion, Color, EnumValue,
                     const ClassInfo*, Ref<Object>, std::shared_ptr<CallbackNode>, std::shared_ptr<ScriptTable>, Box>;

    template <class Given>
    static Data MakeData(Given&& value);

    Data m_data;
};

// Arguments go by reference: each handler sees what the one before changed. Reading one that wasn't given throws a
// ValueError.
class Arguments : public std::span<Value> {
public:
    using span::span;
    Arguments() = default;
    Arguments(std::span<Value> all) : span(all) {}

    Value& operator[](size_t index) const {
        if (index >= size())
            ThrowMissing(index);
        return span::operator[](index);
    }

private:
    [[noreturn]] static void ThrowMissing(size_t index);
};

struct ValueKeyHash {
    size_t operator()(const Value& value) const { return value.KeyHash(); }
};

struct ValueKeyEqual {
    bool operator()(const Value& a, const Value& b) const { return a.SameKey(b); }
};

// How the variant inside a Value is reached by the conversions in ValueConversion.h.
struct ValueAccess {
    static const auto& Data(const Value& value) { return value.m_data; }
    static auto& Data(Value& value) { return value.m_data; }

    template <class T>
    static constexpr bool holds = []<class... Ts>(std::type_identity<std::variant<Ts...>>) {
        return (std::is_same_v<T, Ts> || ...);
    }(std::type_identity<Value::Data>{});
};

} // namespace engine

#include "engine/objects/description/ValueConversion.h"

#include "engine/objects/description/TypeOf.h"
