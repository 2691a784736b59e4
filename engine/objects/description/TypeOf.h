// Builds the TypeInfo of every C++ type. Included by Value.h; nothing else needs to.
#pragma once

#include <array>

#include "engine/objects/description/Value.h"

namespace engine {

namespace detail {

// The type's name as written in the code, without its namespaces.
template <class T>
constexpr std::string_view TypeName() {
    // Needs the compiler's text to end in the form "T = engine::Color]", as Clang writes it. The
    // search skips past "T = " and the last character is the bracket, which leaves
    // "engine::Color".
    std::string_view text = __PRETTY_FUNCTION__;
    text = text.substr(text.find("T = ") + 4);
    text.remove_suffix(1);
    // "engine::Color" becomes "Color". A template's name stays whole, because the last "::" may
    // lie within its arguments. IsShared depends on this: it looks for "std::shared_ptr<" at the
    // start.
    if (text.find('<') == std::string_view::npos && text.rfind("::") != std::string_view::npos)
        text = text.substr(text.rfind("::") + 2);
    return text;
}

// Matches the containers themselves, not classes derived from them. Such a class is a list only if
// it has an Access function of its own.
template <class T>
inline constexpr bool isList = false;
template <class T, class A>
inline constexpr bool isList<std::vector<T, A>> = true;
template <class T, size_t length>
inline constexpr bool isList<std::array<T, length>> = true;

// A std::array is a list too, but has no insert, erase or resize. Code using those must be
// compiled out by this flag, not just skipped at run time.
template <class T>
inline constexpr bool hasFixedLength = false;
template <class T, size_t length>
inline constexpr bool hasFixedLength<std::array<T, length>> = true;

template <class T>
inline constexpr bool isMap = false;
template <class K, class V, class... Rest>
inline constexpr bool isMap<std::map<K, V, Rest...>> = true;
template <class K, class V, class... Rest>
inline constexpr bool isMap<std::unordered_map<K, V, Rest...>> = true;

// WritePlace fills these as a plain row of floats, so a type may stand here only if it consists of
// floats and nothing else.
template <class T>
inline constexpr bool isVector =
    std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> || std::is_same_v<T, Vector4> ||
    std::is_same_v<T, Quaternion> || std::is_same_v<T, Color>;

// A type that takes care of its own copying and writing, such as a list of callbacks.
template <class T>
concept SelfCopying = requires(T& to, const T& from, const CopyMap& map) { to.CopyAuthored(from, map); };

// The result of Write is handed on by WritePlace, so it must tell whether the value fitted.
template <class T>
concept SelfWriting = requires(T& to, const Value& value) { to.Write(value); };

// A class that scripts and tools see as a list.
template <class T>
concept SelfListing = requires {
    { T::Access() } -> std::same_as<const ListAccess*>;
};

bool WriteColor(Color& color, std::string_view hexadecimal);
bool WriteNumbers(float* place, size_t count, const Value& value);
void CopyFields(void* to, const void* from, const ClassInfo& described, const CopyMap& map);

// What is written into a list, as its element. A shared record must be there: whoever reads the list looks into each.
template <class Element>
std::optional<Element> ToElement(const Value& value) {
    // Empty when the value can't be converted, or when it gives a null shared pointer. Set, Insert
    // and WritePlace then refuse it.
    std::optional<Element> element = value.To<Element>();
    if constexpr (isShared<Element>) {
        if (element && !*element)
            element.reset();
    }
    return element;
}

// Lists of fixed length take no further elements and lose none.
template <class T>
struct VectorAccess {
    using Element = typename T::value_type;

    static T& Get(void* list) { return *static_cast<T*>(list); }
    static const T& Get(const void* list) { return *static_cast<const T*>(list); }

    static Value GetAt(const void* list, size_t index) {
        // The cast matters for std::vector<bool>, whose elements are read through a proxy object;
        // it makes a real bool of it. A position past the end gives an empty Value.
        return index < Get(list).size() ? Value(static_cast<Element>(Get(list)[index])) : Value();
    }
    static bool Set(void* list, size_t index, const Value& value) {
        std::optional<Element> element = ToElement<Element>(value);
        if (!element || index >= Get(list).size())
            return false;
        Get(list)[index] = std::move(*element);
        return true;
    }
    static bool Insert(void* list, size_t index, const Value& value) {
        if constexpr (hasFixedLength<T>) {
            return false;
        } else {
            std::optional<Element> element = ToElement<Element>(value);
            // The size itself is a valid position here and appends. In a list of 3, Insert takes 0
            // to 3, while Set takes 0 to 2.
            if (!element || index > Get(list).size())
                return false;
            Get(list).insert(Get(list).begin() + static_cast<ptrdiff_t>(index), std::move(*element));
            return true;
        }
    }
    static void Erase(void* list, size_t index) {
        if constexpr (!hasFixedLength<T>) {
            if (index < Get(list).size())
                Get(list).erase(Get(list).begin() + static_cast<ptrdiff_t>(index));
        }
    }
    static void Resize(void* list, size_t size) {
        if constexpr (!hasFixedLength<T>)
            Get(list).resize(size);
    }
    static void* Place(void* list, size_t index) {
        // std::vector<bool> packs its elements into bits, which have no address, so callers must
        // be ready for null even at a valid position. For other vectors the pointer lasts only
        // until an insert, erase or resize moves the elements.
        if constexpr (std::is_same_v<Element, bool>)
            return nullptr;
        else
            return index < Get(list).size() ? &Get(list)[index] : nullptr;
    }

    // The functions cast the bare pointer to T without a check, so this table may only be used
    // with a list of exactly that type. TypeInfo::list keeps the two together.
    static constexpr ListAccess access{&TypeOf<Element>(),
                                       [](const void* list) { return Get(list).size(); },
                                       GetAt,
                                       Set,
                                       Insert,
                                       Erase,
                                       Place,
                                       Resize};
};

template <class T>
struct AssociativeAccess {
    using Key = typename T::key_type;
    using Element = typename T::mapped_type;

    static T& Get(void* map) { return *static_cast<T*>(map); }
    static const T& Get(const void* map) { return *static_cast<const T*>(map); }

    static Value GetAt(const void* map, const Value& key) {
        // A key that can't be converted to the map's key type counts as absent, here as in Erase
        // and Place.
        std::optional<Key> wanted = key.To<Key>();
        if (!wanted)
            return {};
        auto found = Get(map).find(*wanted);
        return found == Get(map).end() ? Value() : Value(found->second);
    }
    static bool Set(void* map, const Value& key, const Value& value) {
        std::optional<Key> wanted = key.To<Key>();
        std::optional<Element> element = value.To<Element>();
        if (!wanted || !element)
            return false;
        // Replaces the element if the key is there already. Both conversions come first, so a
        // failing one leaves the map as it was. Unlike in lists, a null shared pointer is accepted
        // as an element.
        Get(map).insert_or_assign(std::move(*wanted), std::move(*element));
        return true;
    }
    static void Erase(void* map, const Value& key) {
        if (std::optional<Key> wanted = key.To<Key>())
            Get(map).erase(*wanted);
    }
    // Sorted for a std::map, in no particular order for a std::unordered_map.
    static std::vector<Value> Keys(const void* map) {
        std::vector<Value> keys;
        for (const auto& entry : Get(map))
            keys.emplace_back(entry.first);
        return keys;
    }

    static void* Place(void* map, const Value& key) {
        std::optional<Key> wanted = key.To<Key>();
        // An unusable key takes the same way out as a missing one, through end(). The pointer to a
        // found element stays good when other entries are added or erased, in both kinds of map.
        auto found = wanted ? Get(map).find(*wanted) : Get(map).end();
        return found == Get(map).end() ? nullptr : &found->second;
    }

    static constexpr MapAccess access{
        &TypeOf<Key>(), &TypeOf<Element>(), [](const void* map) { return Get(map).size(); }, GetAt, Set, Erase, Keys,
        Place};
};

template <class T>
constexpr ValueKind KindOf() {
    using C = typename Canonical<T>::Type;
    // The first match wins. What matches nothing is a Record, which includes shared pointers other
    // than those to a ScriptTable.
    constexpr std::pair<bool, ValueKind> kinds[] = {
        {std::is_same_v<C, bool>, ValueKind::Bool},
        {std::is_same_v<C, int8_t>, ValueKind::Int8},
        {std::is_same_v<C, uint8_t>, ValueKind::UInt8},
        {std::is_same_v<C, int16_t>, ValueKind::Int16},
        {std::is_same_v<C, uint16_t>, ValueKind::UInt16},
        {std::is_same_v<C, int32_t>, ValueKind::Int32},
        {std::is_same_v<C, uint32_t>, ValueKind::UInt32},
        {std::is_same_v<C, int64_t>, ValueKind::Int64},
        {std::is_same_v<C, uint64_t>, ValueKind::UInt64},
        {std::is_same_v<C, float>, ValueKind::Float},
        {std::is_same_v<C, double>, ValueKind::Double},
        {isText<C>, ValueKind::Text},
        {std::is_same_v<C, Vector2>, ValueKind::Vector2},
        {std::is_same_v<C, Vector3>, ValueKind::Vector3},
        {std::is_same_v<C, Vector4>, ValueKind::Vector4},
        {std::is_same_v<C, Quaternion>, ValueKind::Quaternion},
        {std::is_same_v<C, Color>, ValueKind::Color},
        {std::is_enum_v<C>, ValueKind::Enum},
        {std::is_same_v<C, const ClassInfo*>, ValueKind::Class},
        {ObjectPointer<C> || isRef<C> || DerivedFromObject<C>, ValueKind::Object},
        {std::is_same_v<C, std::shared_ptr<ScriptTable>>, ValueKind::ScriptTable},
        {isCallback<C>, ValueKind::Callback},
        {isList<C> || SelfListing<C>, ValueKind::List},
        {isMap<C>, ValueKind::Map},
        {std::is_same_v<C, Value> || std::is_void_v<C>, ValueKind::None},
    };
    for (const auto& [matches, kind] : kinds) {
        if (matches)
            return kind;
    }
    return ValueKind::Record;
}

template <class T>
constexpr const ClassInfo* DescribedBy() {
    // Looks through pointers, references and shared pointers to the class behind them. A shared
    // pointer to a described record therefore gives that record's class although its fields aren't
    // at this place, which is why HasFields rules it out.
    if constexpr (ObjectPointer<T>)
        return &ClassOf<std::remove_cv_t<std::remove_pointer_t<T>>>();
    else if constexpr (isRef<T>)
        return &ClassOf<std::remove_reference_t<decltype(*std::declval<T>())>>();
    else if constexpr (isShared<T>)
        return DescribedBy<typename T::element_type>();
    else if constexpr (std::is_class_v<T> && Described<T>)
        return &ClassOf<T>();
    else
        return nullptr;
}

template <class T>
Value ReadPlace(const void* place) {
    // Types that can't be copied read as an empty Value, since a Value needs a copy of its own.
    if constexpr (std::is_copy_constructible_v<T>)
        return Value(*static_cast<const T*>(place));
    else
        return {};
}

template <class T>
bool WritePlace(void* place, const Value& value) {
    // The first fitting way is taken: the type's own Write, then conversion for simple kinds, then
    // the exact type, and last the looser forms for colours, vectors and lists.
    T& target = *static_cast<T*>(place);
    if constexpr (SelfWriting<T>) {
        return target.Write(value);
    } else if constexpr (!std::is_copy_assignable_v<T>) {
        return false;
    } else if constexpr (KindOf<T>() < ValueKind::Vector2 || KindOf<T>() == ValueKind::Enum ||
                         KindOf<T>() == ValueKind::Object || KindOf<T>() == ValueKind::Callback || isShared<T>) {
        // The condition above relies on the order of ValueKind: None, Bool, the numbers and Text
        // stand before Vector2. A new kind put among them would be converted here as well. When
        // conversion fails, the target keeps its value.
        std::optional<T> converted = value.To<T>();
        if (converted)
            target = std::move(*converted);
        return converted.has_value();
    } else {
        if (value.Is<T>()) {
            target = value.As<T>();
            return true;
        }
        if constexpr (std::is_same_v<T, Color>) {
            if (value.Is<std::string>())
                return WriteColor(target, value.As<std::string>());
        }
        if constexpr (isVector<T>) {
            // The count comes from the size: a type of 12 bytes takes 3 floats.
            return WriteNumbers(reinterpret_cast<float*>(&target), sizeof(T) / sizeof(float), value);
        } else if constexpr (isList<T>) {
            // Reached when the list is of another type, such as whole numbers for a list of
            // floats. It is built aside and moved in at the end, so one bad element leaves the
            // target unchanged.
            const Box* box = std::get_if<Box>(&ValueAccess::Data(value));
            if (!box || !box->type->list)
                return false;
            size_t count = box->type->list->size(box->data.get());
            T list{}; // one of fixed length keeps it: what isn't given is empty
            if constexpr (!hasFixedLength<T>)
                list.resize(count);
            for (size_t i = 0; i < count; ++i) {
                auto element = ToElement<typename T::value_type>(box->type->list->get(box->data.get(), i));
                // Only a fixed length can be exceeded. An array of 4 given 2 elements keeps two
                // empty ones; given 5, it fails at i = 4.
                if (!element || i >= list.size())
                    return false;
                list[i] = std::move(*element);
            }
            target = std::move(list);
            return true;
        } else {
            // Maps and records without a Write of their own take nothing but their exact type.
            return false;
        }
    }
}

template <class T>
void CopyPlace(void* toPlace, const void* fromPlace, const CopyMap& map) {
    T& to = *static_cast<T*>(toPlace);
    const T& from = *static_cast<const T*>(fromPlace);
    if constexpr (SelfCopying<T>) {
        to.CopyAuthored(from, map);
    } else if constexpr (isRef<T>) {
        using Target = std::remove_reference_t<decltype(*std::declval<T>())>;
        // A reference into the copied tree is turned to the copy of its target; one to an object
        // outside stays as it is.
        to = static_cast<Target*>(map.Find(from.Get()));
    } else if constexpr (isList<T>) {
        // The assignment sets the length and copies plain elements. Elements with a copy function
        // are then copied again, so that references in them go through the map: of two references,
        // one into the tree and one out of it, only the first changes.
        to = from;
        if constexpr (!std::is_same_v<typename T::value_type, bool>) {
            if (auto copy = TypeOf<typename T::value_type>().copy) {
                for (size_t i = 0; i < from.size(); ++i)
                    copy(&to[i], &from[i], map);
            }
        }
    } else if constexpr (isMap<T>) {
        to = from;
        if (auto copy = TypeOf<typename T::mapped_type>().copy) {
            // Only the elements are mapped; keys stay as assigned. at() can't fail, since the keys
            // were just copied from there.
            for (auto& [key, element] : to)
                copy(&element, &from.at(key), map);
        }
    } else if constexpr (std::is_copy_assignable_v<T>) {
        // Takes over what isn't described too; CopyFields then goes through the described fields
        // with the map. A shared pointer isn't described itself, so the copy shares its record.
        to = from;
        if constexpr (std::is_class_v<T> && Described<T>)
            CopyFields(toPlace, fromPlace, ClassOf<T>(), map);
    }
}

template <class T>
constexpr TypeInfo MakeType() {
    // void and abstract types keep this state, with size 0 and no functions, as no place can hold
    // a value of them. Check read and write for null before use on such a type.
    TypeInfo type{TypeName<T>(), KindOf<T>(), 0, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr};
    if constexpr (!std::is_void_v<T> && !std::is_abstract_v<T>) {
        type.size = sizeof(T);
        type.described = DescribedBy<T>();
        if constexpr (std::is_enum_v<T>)
            type.enumeration = &EnumOf<T>();
        if constexpr (isList<T>)
            type.list = &VectorAccess<T>::access;
        else if constexpr (SelfListing<T>)
            type.list = T::Access();
        if constexpr (isMap<T>)
            type.map = &AssociativeAccess<T>::access;
        type.read = &ReadPlace<T>;
        type.write = &WritePlace<T>;
        // References and described classes get a copy function even if their bytes could be
        // copied, because the references in them must go through the CopyMap.
        if constexpr (isRef<T> || !isPlainData<T> || (std::is_class_v<T> && Described<T>))
            type.copy = &CopyPlace<T>;
    }
    return type;
}

// Built at compile time, and being inline it is one object across the whole program.
template <class T>
inline constexpr TypeInfo typeInfo = MakeType<T>();

} // namespace detail

template <class T>
constexpr const TypeInfo& TypeOf() {
    // const T and T share one TypeInfo.
    return detail::typeInfo<std::remove_cv_t<T>>;
}

} // namespace engine
