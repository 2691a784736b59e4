// Describes a class once, beside the class, for everything that reaches it by name: copying, stored templates,
// fields filled from children, components by class name, calls by method name and scripts.
//
//   class Door : public Component {
//       DESCRIBED(Door, Component)
//   public:
//       float openAngle = 90;
//       Ref<SceneObject> hinge;
//       void Open();
//   };
//
//   DESCRIBE(Door) {               // in Door.cpp
//       FIELD(openAngle);
//       CHILD(hinge);              // filled from the child of that name
//       METHOD(Open);
//   }
//
// A CHILD stands anywhere below the root. Further words say more; they can be combined:
//
//       CHILD(title).At("head/title");    // from the root, step by step
//       CHILD(count).FirstBelow();        // the first component of its kind at the child or below, hidden ones too
//       CHILD(mark).Optional();           // nobody is told when the tree lacks it
//
// Other files may add to a class: `ClassBuilder<Door>().Function("Ring", [](int times) { … })`. A StandIn of the
// description answers until one does.
//
// A record, which is no Object, declares `static void Describe(engine::ClassBuilder<Item>& self);` instead of
// DESCRIBED. An enumeration is described with DESCRIBE_ENUM(Color) { MEMBER(Red); MEMBER(Green); }.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/objects/description/Value.h"

namespace engine {

class Component;
class SceneObject;

struct FieldInfo {
    std::string_view name;
    const TypeInfo* type = nullptr;
    size_t offset = 0;
    bool stored = true; // false for a property, which has no place of its own

    // What a CHILD asks for.
    bool filledByChild = false;
    bool firstBelow = false;
    bool optional = false;
    std::string_view childPath; // empty: named like the field, at any depth

    void* fixedPlace = nullptr;                            // of a static field
    Value (*get)(const void* self) = nullptr;              // null: read in place
    bool (*set)(void* self, const Value& value) = nullptr; // null: written in place
    bool readOnly = false;
    bool amount = false;                 // scripts see an unsigned 64-bit value as a number, not as an id
    void* (*lent)(void* self) = nullptr; // of a property: where the list that its getter returns by reference stands

    void* Place(void* self) const {
        if (lent)
            return lent(self);
        return fixedPlace ? fixedPlace : static_cast<char*>(self) + offset;
    }
    const void* Place(const void* self) const { return Place(const_cast<void*>(self)); }
    Value Get(const void* self) const { return get ? get(self) : type->read(Place(self)); }

    // False when the value doesn't fit.
    bool Set(void* self, const Value& value) const {
        if (readOnly)
            return false;
        return set ? set(self, value) : type->write(Place(self), value);
    }

    FieldInfo& AsChild() {
        filledByChild = true;
        return *this;
    }
    FieldInfo& At(std::string_view path) {
        childPath = path;
        return *this;
    }
    FieldInfo& FirstBelow() {
        firstBelow = true;
        return *this;
    }
    FieldInfo& Optional() {
        optional = true;
        return *this;
    }
};

struct MethodInfo {
    std::string_view name;
    std::span<const TypeInfo* const> arguments;
    const TypeInfo* result;
    uint32_t results; // bit n: argument n is a reference whose new value comes back
    bool isStatic;
    Value (*call)(void* self, Arguments arguments); // throws a ValueError when they don't fit
    bool amounts = false;                           // as with FieldInfo::amount, for the result and all arguments
    bool standsIn = false;                          // gives way to any other of its name
};

// What has been described of one class. The described object's address is also that of its first base.
class ClassInfo {
public:
    std::string_view Name() const { return m_name; }
    const ClassInfo* Base() const { return m_base; }
    bool IsA(const ClassInfo& other) const {
        for (const ClassInfo* info = this; info; info = info->m_base) {
            if (info == &other)
                return true;
        }
        return false;
    }

    // Own ones, in the order of the description.
    std::span<const FieldInfo> Fields() const;
    std::span<const MethodInfo> Methods() const;
    std::span<const MethodInfo> Constructors() const;

    // Own or inherited; none when it is not described.
    const FieldInfo* FindField(std::string_view name) const;
    const MethodInfo* FindMethod(std::string_view name) const;
    // Chosen among overloads by number and kind of the arguments.
    const MethodInfo* FindMethod(std::string_view name, Arguments arguments) const;
    std::vector<const MethodInfo*> FindMethods(std::string_view name) const;

    // A new object or component; none for classes without a default constructor and for records.
    Object* Create() const { return m_create ? m_create() : nullptr; }
    bool IsObject() const { return m_isObject; }

    // Copies the stored fields, inherited ones too; references inside a copied tree point into the copy.
    void CopyFields(void* to, const void* from, const CopyMap& map) const;

    // Which steps of a component's life the class or a base declares; see Component.h.
    uint32_t Steps() const { return m_steps; }

    static const ClassInfo* Find(std::string_view name);
    static std::vector<const ClassInfo*> All();

private:
    template <class T>
    friend class ClassBuilder;
    template <class T>
    friend class KnownClass;

    struct Members;
    struct CopyStep;

    const Members& Get() const;
    Members& Make();
    void Begin(std::string_view name, const ClassInfo* base);
    FieldInfo& Add(const FieldInfo& field);
    MethodInfo& Add(const MethodInfo& method);
    void AddConstructor(const MethodInfo& constructor);

    std::string_view m_name;
    const ClassInfo* m_base = nullptr;
    Members* m_members = nullptr; // made once, never given back
    Object* (*m_create)() = nullptr;
    uint32_t m_steps = 0;
    bool m_isObject = false;
};

class EnumInfo {
public:
    std::string_view Name() const { return m_name; }

    // The member's name, the first of several; empty for a number without a name.
    std::string_view NameOf(int64_t number) const;
    std::optional<int64_t> Find(std::string_view name) const;
    std::span<const std::pair<std::string_view, int64_t>> Members() const;

    static const EnumInfo* FindType(std::string_view name);
    static std::vector<const EnumInfo*> All();

    void Begin(std::string_view name);
    void Add(std::string_view name, int64_t number);

private:
    struct Index;

    std::string_view m_name;
    Index* m_index = nullptr; // made once, never given back
};

namespace detail {

template <class T>
inline constinit ClassInfo classInfo;

template <class E>
inline constinit EnumInfo enumInfo;

template <class M>
struct MemberOf;
template <class C, class M>
struct MemberOf<M C::*> {
    using Class = C;
    using Type = M;
};

template <class C, auto member>
size_t OffsetOf() {
    alignas(C) static char room[sizeof(C)];
    return static_cast<size_t>(reinterpret_cast<char*>(&(reinterpret_cast<C*>(room)->*member)) - room);
}

// How an argument is kept during the call: objects by pointer, open arguments as a list, all else as a value of its
// own.
template <class P>
struct ParameterOf {
    using Plain = std::remove_cvref_t<P>;
    using Type = std::conditional_t<DerivedFromObject<Plain>, Plain*, Plain>;
};
template <>
struct ParameterOf<Arguments> {
    using Type = std::vector<Value>;
};
template <class P>
using Parameter = typename ParameterOf<P>::Type;

template <class P>
P Pass(Parameter<P>& kept) {
    if constexpr (DerivedFromObject<std::remove_cvref_t<P>>) {
        if (!kept)
            throw ValueError("an object is needed, not none");
        return static_cast<P>(*kept);
    } else if constexpr (!std::is_reference_v<P> && !std::is_copy_constructible_v<P>) {
        return std::move(kept);
    } else {
        return static_cast<P>(kept);
    }
}

template <class P>
inline constexpr bool isResult = std::is_lvalue_reference_v<P> && !std::is_const_v<std::remove_reference_t<P>> &&
                                 !DerivedFromObject<std::remove_cvref_t<P>>;

template <class P>
Parameter<P> TakeArgument(Arguments arguments, size_t index) {
    if constexpr (isResult<P> || std::is_same_v<P, Arguments>) {
        if (index >= arguments.size() || arguments[index].IsNone())
            return {};
    }
    const Value& value = arguments[index];
    if constexpr (std::is_same_v<Parameter<P>, Value>) {
        return value;
    } else if constexpr (!std::is_copy_constructible_v<Parameter<P>>) { // a routine changes hands
        return std::move(value.As<Parameter<P>>());
    } else {
        if (value.Is<Parameter<P>>())
            return value.As<Parameter<P>>();
        std::optional<Parameter<P>> converted = value.To<Parameter<P>>();
        if (!converted)
            ThrowWrongKind(value, TypeOf<Parameter<P>>().name);
        return std::move(*converted);
    }
}

// Calls any function with arguments taken from values, and puts the results of reference arguments back.
template <class R, class... P, size_t... i, class Function>
Value CallWithValues(Function&& function, Arguments arguments, std::index_sequence<i...>, std::type_identity<R(P...)>) {
    std::tuple<Parameter<P>...> given{TakeArgument<P>(arguments, i)...};
    auto putBack = [&] {
        (
            [&] {
                if constexpr (isResult<P>) {
                    if (i < arguments.size())
                        arguments[i] = Value(std::get<i>(given));
                } else if constexpr (std::is_same_v<P, Arguments>) {
                    // What was changed in open arguments, others see too.
                    if (i < arguments.size() && arguments[i].Is<std::vector<Value>>())
                        arguments[i].As<std::vector<Value>>() = std::get<i>(given);
                }
            }(),
            ...);
    };
    if constexpr (std::is_void_v<R>) {
        function(Pass<P>(std::get<i>(given))...);
        putBack();
        return {};
    } else if constexpr (std::is_lvalue_reference_v<R> && (isList<Parameter<R>> || isMap<Parameter<R>>)) {
        // A list of the client goes out as it stands, without being owned; it lives as long as whoever returned it.
        const void* place = &function(Pass<P>(std::get<i>(given))...);
        putBack();
        return Value::Share(std::shared_ptr<void>(std::shared_ptr<void>(), const_cast<void*>(place)),
                            TypeOf<Parameter<R>>());
    } else {
        Value result(function(Pass<P>(std::get<i>(given))...));
        putBack();
        return result;
    }
}

template <class F>
struct FunctionTraits;
template <class R, class... P>
struct FunctionTraits<R (*)(P...)> {
    using Signature = R(P...);
    using Class = void;
};
template <class R, class... P>
struct FunctionTraits<R (*)(P...) noexcept> : FunctionTraits<R (*)(P...)> {};
template <class C, class R, class... P>
struct FunctionTraits<R (C::*)(P...)> {
    using Signature = R(P...);
    using Class = C;
};
template <class C, class R, class... P>
struct FunctionTraits<R (C::*)(P...) const> : FunctionTraits<R (C::*)(P...)> {};
template <class C, class R, class... P>
struct FunctionTraits<R (C::*)(P...) noexcept> : FunctionTraits<R (C::*)(P...)> {};
template <class C, class R, class... P>
struct FunctionTraits<R (C::*)(P...) const noexcept> : FunctionTraits<R (C::*)(P...)> {};

template <class Signature>
struct SignatureInfo;
template <class R, class... P>
struct SignatureInfo<R(P...)> {
    static constexpr std::array<const TypeInfo*, sizeof...(P)> arguments{&TypeOf<Parameter<P>>()...};
    static constexpr const TypeInfo* result = &TypeOf<Parameter<R>>();
    static constexpr uint32_t Results() {
        uint32_t bits = 0, bit = 1;
        ((bits |= isResult<P> ? bit : 0, bit <<= 1), ...);
        return bits;
    }
    template <class Function>
    static Value Call(Function&& function, Arguments given) {
        return CallWithValues(function, given, std::index_sequence_for<P...>{}, std::type_identity<R(P...)>{});
    }
};

} // namespace detail

template <class T>
constexpr const ClassInfo& ClassOf() {
    return detail::classInfo<std::remove_cv_t<T>>;
}

template <class E>
constexpr const EnumInfo& EnumOf() {
    return detail::enumInfo<E>;
}

// What a Describe function fills in. The macros below name each member once.
template <class T>
class ClassBuilder {
public:
    using Class = T;

    explicit ClassBuilder(ClassInfo& info) : m_info(info) {}
    ClassBuilder() : m_info(detail::classInfo<T>) {}

    // A member variable, of the class or static. Returns it for further words, such as `.Named("text")`.
    template <auto member>
    FieldInfo& Field(std::string_view name) {
        FieldInfo field;
        field.name = name;
        if constexpr (std::is_member_pointer_v<decltype(member)>) {
            field.type = &TypeOf<typename detail::MemberOf<decltype(member)>::Type>();
            field.offset = detail::OffsetOf<T, member>();
        } else {
            using Static = std::remove_pointer_t<decltype(member)>;
            field.type = &TypeOf<Static>();
            field.fixedPlace = const_cast<std::remove_const_t<Static>*>(member);
            field.readOnly = std::is_const_v<Static>;
            field.stored = false;
        }
        return m_info.Add(field);
    }

    // A number of a long, perhaps generated list. It must stay where it is.
    FieldInfo& Constant(std::string_view name, const int& number) {
        FieldInfo field;
        field.name = name;
        field.type = &TypeOf<int>();
        field.fixedPlace = const_cast<int*>(&number);
        field.readOnly = true;
        field.stored = false;
        return m_info.Add(field);
    }

    // Read and written through functions; without a setter it can only be read. It is not copied: what it
    // stands for is, when the member behind it is described too.
    template <auto getter, auto setter = nullptr>
    FieldInfo& Property(std::string_view name) {
        using Result = detail::Parameter<decltype((std::declval<const T&>().*getter)())>;
        FieldInfo field;
        field.name = name;
        field.type = &TypeOf<Result>();
        field.stored = false;
        field.get = [](const void* self) { return Value((static_cast<const T*>(self)->*getter)()); };
        field.readOnly = std::is_null_pointer_v<decltype(setter)>;
        if constexpr (!std::is_null_pointer_v<decltype(setter)>)
            field.set = &SetThrough<setter>;
        if constexpr (std::is_lvalue_reference_v<decltype((std::declval<T&>().*getter)())> &&
                      (detail::isList<Result> || detail::isMap<Result>)) {
            field.lent = [](void* self) {
                return const_cast<void*>(static_cast<const void*>(&(static_cast<T*>(self)->*getter)()));
            };
        }
        return m_info.Add(field);
    }

    // A stored member whose changes go through a function, so that scripts and tools trigger what it triggers.
    template <auto member, auto setter>
    FieldInfo& Field(std::string_view name) {
        FieldInfo& field = Field<member>(name);
        field.set = &SetThrough<setter>;
        return field;
    }

    template <auto method>
    MethodInfo& Method(std::string_view name) {
        using Traits = detail::FunctionTraits<decltype(method)>;
        using Info = detail::SignatureInfo<typename Traits::Signature>;
        constexpr bool isStatic = std::is_void_v<typename Traits::Class>;
        return m_info.Add(MethodInfo{name, Info::arguments, Info::result, Info::Results(), isStatic,
                                     [](void* self, Arguments arguments) {
                                         if constexpr (isStatic) {
                                             return Info::Call(method, arguments);
                                         } else {
                                             T* object = static_cast<T*>(self);
                                             return Info::Call(
                                                 [object]<class... P>(P&&... given) -> decltype(auto) {
                                                     return (object->*method)(std::forward<P>(given)...);
                                                 },
                                                 arguments);
                                         }
                                     }});
    }

    // A static method that is no member: a function without captures.
    template <class F>
        requires std::is_empty_v<F>
    MethodInfo& Function(std::string_view name, F) {
        using Info = detail::SignatureInfo<typename detail::FunctionTraits<decltype(+F())>::Signature>;
        return m_info.Add(MethodInfo{name, Info::arguments, Info::result, Info::Results(), true,
                                     [](void*, Arguments arguments) { return Info::Call(F(), arguments); }});
    }

    // Answers for a static method as long as no file describes one, whatever the arguments.
    void StandIn(std::string_view name, Value (*answer)(void*, Arguments)) {
        m_info.Add(MethodInfo{name, {}, &TypeOf<Value>(), 0, true, answer, false, true});
    }

    // Scripts can make one with these arguments.
    template <class... P>
    void Constructor() {
        using Info = detail::SignatureInfo<void(P...)>;
        m_info.AddConstructor(MethodInfo{"", Info::arguments, &TypeOf<T>(), 0, true, [](void*, Arguments arguments) {
                                             Value made;
                                             Info::Call(
                                                 [&made](P... given) {
                                                     if constexpr (DerivedFromObject<T>)
                                                         made = Value(new T(std::forward<P>(given)...));
                                                     else
                                                         made = Value(std::make_shared<T>(std::forward<P>(given)...));
                                                 },
                                                 arguments);
                                             return made;
                                         }});
    }

private:
    template <auto setter>
    static bool SetThrough(void* self, const Value& value) {
        using Signature = typename detail::FunctionTraits<decltype(setter)>::Signature;
        Value argument = value;
        return [&]<class R, class P>(std::type_identity<R(P)>) {
            auto converted = value.To<detail::Parameter<P>>();
            if (!converted)
                return false;
            (static_cast<T*>(self)->*setter)(std::move(*converted));
            return true;
        }(std::type_identity<Signature>{});
    }

    ClassInfo& m_info;
};

// Makes a described class known under its name. DESCRIBE leaves one behind for each class; a record has its own:
//
//     const KnownClass<Item> g_item("Item");
template <class T>
class KnownClass {
public:
    explicit KnownClass(std::string_view name) {
        ClassInfo& info = detail::classInfo<T>;
        const ClassInfo* base = nullptr;
        if constexpr (DerivedFromObject<T> && !std::is_same_v<T, Object>) {
            static_assert(std::is_same_v<typename T::Self, T>, "DESCRIBED(Class, Base) is missing in the class");
            base = &ClassOf<typename T::Base>();
        } else if constexpr (requires { typename T::Base; }) {
            base = &ClassOf<typename T::Base>();
        }
        info.Begin(name, base);
        info.m_isObject = DerivedFromObject<T>;
        if constexpr (DerivedFromObject<T> && std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
            info.m_create = []() -> Object* { return new T; };
        if constexpr (requires { T::template StepsOf<T>(); }) {
            static_assert(std::is_default_constructible_v<T> || std::is_abstract_v<T>,
                          "templates and copies make components without arguments");
            info.m_steps = T::template StepsOf<T>();
        }
        ClassBuilder<T> builder(info);
        T::Describe(builder);
    }
};

// Goes on with a class's description in another file:
//
//     const DescribesMore<Door> g_lock([](ClassBuilder<Door>& self) { METHOD(Lock); });
template <class T>
class DescribesMore {
public:
    explicit DescribesMore(void (*describe)(ClassBuilder<T>& self)) {
        ClassBuilder<T> builder(detail::classInfo<T>);
        describe(builder);
    }
};

struct EnumRegistration {
    EnumRegistration(EnumInfo& info, std::string_view name, void (*describe)(EnumInfo&)) {
        info.Begin(name);
        describe(info);
    }
};

// Reads, writes and calls by name, on any described object. What is not described answers none.
Value GetField(const Object& object, std::string_view name);
bool SetField(Object& object, std::string_view name, const Value& value);
Value CallMethod(Object& object, std::string_view name, Arguments arguments = {});

// Fills every CHILD field, inherited ones too, from the tree below the root, inactive objects included: with the child
// itself or its component of the field's kind. A field whose child is missing stays as it is. The answer names the
// children, or their paths, that the tree lacks though they are not optional.
std::vector<std::string_view> FillFromChildren(Object& object, SceneObject& root);
// The same for the static fields of a class itself.
std::vector<std::string_view> FillFromChildren(const ClassInfo& info, SceneObject& root);
// What a tree lacks of all that a class asks for; for the packer, and for tests of templates.
std::vector<std::string_view> MissingChildren(const ClassInfo& info, const SceneObject& root);

} // namespace engine

#define DESCRIBED(Type, BaseType)                                                                                      \
public:                                                                                                                \
    using Base = BaseType;                                                                                             \
    using Self = Type;                                                                                                 \
    static void Describe(::engine::ClassBuilder<Type>& self);                                                          \
    const ::engine::ClassInfo& Class() const override {                                                                \
        return ::engine::ClassOf<Type>();                                                                              \
    }                                                                                                                  \
                                                                                                                       \
private:

#define ENGINE_JOIN_(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN_(a, b)

#define DESCRIBE(Type)                                                                                                 \
    static const ::engine::KnownClass<Type> ENGINE_JOIN(g_describe, __LINE__)(#Type);                                  \
    void Type::Describe([[maybe_unused]] ::engine::ClassBuilder<Type>& self)

#define ENGINE_MEMBER(member) &std::remove_reference_t<decltype(self)>::Class::member

#define FIELD(member) self.template Field<ENGINE_MEMBER(member)>(#member)
#define CHILD(member) FIELD(member).AsChild()
#define METHOD(member) self.template Method<ENGINE_MEMBER(member)>(#member)
// One of several methods of that name, for example OVERLOAD(Turn, void (Door::*)(int)).
#define OVERLOAD(member, ...) self.template Method<static_cast<__VA_ARGS__>(ENGINE_MEMBER(member))>(#member)
#define PROPERTY(name, getter, setter) self.template Property<ENGINE_MEMBER(getter), ENGINE_MEMBER(setter)>(#name)

#define DESCRIBE_ENUM(Type)                                                                                            \
    static void ENGINE_JOIN(DescribeEnum, __LINE__)(::engine::EnumInfo & self, std::type_identity<Type>);              \
    [[maybe_unused]] static const ::engine::EnumRegistration ENGINE_JOIN(g_describe, __LINE__)(                        \
        ::engine::detail::enumInfo<Type>, #Type, [](::engine::EnumInfo& info) {                                        \
            ENGINE_JOIN(DescribeEnum, __LINE__)(info, {});                                                             \
        });                                                                                                            \
    static void ENGINE_JOIN(DescribeEnum, __LINE__)([[maybe_unused]] ::engine::EnumInfo & self,                        \
                                                    [[maybe_unused]] std::type_identity<Type> type)

#define MEMBER(member) self.Add(#member, static_cast<int64_t>(decltype(type)::type::member))
