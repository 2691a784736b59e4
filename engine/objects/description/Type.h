// What the engine knows of a C++ type at run time: how to read, write and copy a value of it in place.
#pragma once

#include <cstring>
#include <map>
#include <memory>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "engine/objects/Object.h"

namespace engine {

class ClassInfo;
class CopyMap;
class EnumInfo;
class Value;
struct TypeInfo;

enum class ValueKind : uint8_t {
    None,
    Bool,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double,
    Text,
    Vector2,
    Vector3,
    Vector4,
    Quaternion,
    Color,
    Enum,
    Class,
    Object,
    Callback,
    ScriptTable,
    List,
    Map,
    Record
};

// How a list behind a pointer is read and changed in place. Positions count from 0 and are checked.
struct ListAccess {
    const TypeInfo* element;
    size_t (*size)(const void* list);
    Value (*get)(const void* list, size_t index);
    bool (*set)(void* list, size_t index, const Value& value);
    bool (*insert)(void* list, size_t index, const Value& value);
    void (*erase)(void* list, size_t index);
    void* (*place)(void* list, size_t index);
    void (*resize)(void* list, size_t size);
};

struct MapAccess {
    const TypeInfo* key;
    const TypeInfo* element;
    size_t (*size)(const void* map);
    Value (*get)(const void* map, const Value& key); // none when absent
    bool (*set)(void* map, const Value& key, const Value& value);
    void (*erase)(void* map, const Value& key);
    std::vector<Value> (*keys)(const void* map);
    void* (*place)(void* map, const Value& key); // null when absent
};

struct TypeInfo {
    std::string_view name;
    ValueKind kind;
    size_t size;
    const ClassInfo* described; // the class of an object, a reference to one, or a record
    const EnumInfo* enumeration;
    const ListAccess* list;
    const MapAccess* map;
    Value (*read)(const void* place);
    bool (*write)(void* place, const Value& value);           // false when the value doesn't fit
    void (*copy)(void* to, const void* from, const CopyMap&); // null: the bytes can be copied
};

// While a tree is copied: finds the copy of an object of that tree; others stand for themselves.
class CopyMap {
public:
    virtual Object* Find(Object* object) const { return object; }

protected:
    ~CopyMap() = default;
};

// The only instance for each type.
template <class T>
constexpr const TypeInfo& TypeOf();

template <class T>
constexpr const ClassInfo& ClassOf();

template <class T>
constexpr const EnumInfo& EnumOf();

template <class T>
class ClassBuilder;

template <class T>
concept DerivedFromObject = std::is_base_of_v<Object, std::remove_cv_t<T>>;

// A class with a Describe function of its own, not an inherited one.
template <class T>
concept Described = requires(ClassBuilder<T>& self) { T::Describe(self); };

} // namespace engine
