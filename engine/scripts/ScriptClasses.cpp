/*
 * Gives Lua scripts access to the described classes, through metatables for objects, places and
 * callbacks and a table for each class. Reading or writing a member goes through `LookUp`, which
 * keeps what it found in a table that the function carries as an upvalue. A call picks an overload
 * by its arguments, turns them into values, runs the method and pushes the result and any
 * arguments that serve as results. Class and enum names are resolved when a script first uses them
 * as globals, for which `InstallNames` must have run.
 */
#include "engine/scripts/ScriptClasses.h"

#include <array>
#include <cstring>

#include <fmt/format.h>

#include "engine/objects/Component.h"
#include "engine/objects/description/HasFields.h"
#include "engine/scripts/ScriptMeta.h"

namespace engine::scripts {

namespace {

// Arguments on the stack of the call, made one by one: no allocation and nothing that isn't used.
class ArgumentRoom {
public:
    // Arguments past this number are not handed over.
    static constexpr size_t most = 32;

    // Only the values that were made are destroyed; the rest of the room is raw bytes.
    ~ArgumentRoom() { std::destroy_n(First(), m_count); }
    // The room doesn't grow, so callers must stop at `most`.
    void Add(Value value) { new (First() + m_count++) Value(std::move(value)); }
    Arguments Get() { return {First(), m_count}; }

private:
    Value* First() { return std::launder(reinterpret_cast<Value*>(m_room)); }

    size_t m_count = 0;
    alignas(Value) std::byte m_room[most * sizeof(Value)];
};

// A function with a table for what it has looked up, and the class it looks in.
void SetLookUp(lua_State* L, const char* name, lua_CFunction function, const void* info) {
    // Takes the table to fill on top of the stack and leaves it there. The function's first
    // upvalue is the look-up table, the second the class; `LookUp` and the functions around it
    // count on that order.
    lua_newtable(L);
    lua_pushlightuserdata(L, const_cast<void*>(info));
    lua_pushcclosure(L, function, 2);
    lua_setfield(L, -2, name);
}

// --- Methods ---

// Whether the value needs no conversion.
bool IsExactly(lua_State* L, int index, const TypeInfo& wanted) {
    switch (lua_type(L, index)) {
    case LUA_TNUMBER:
        // Relies on the order of `ValueKind`: the kinds after Bool up to Double are the ones a
        // number fits.
        return (wanted.kind > ValueKind::Bool && wanted.kind <= ValueKind::Double) || wanted.kind == ValueKind::Enum;
    case LUA_TBOOLEAN:
        return wanted.kind == ValueKind::Bool;
    case LUA_TSTRING:
        return wanted.kind == ValueKind::Text;
    case LUA_TFUNCTION:
        return wanted.kind == ValueKind::Callback;
    case LUA_TTABLE:
        return wanted.kind == ValueKind::List || wanted.kind == ValueKind::ScriptTable ||
               wanted.kind == ValueKind::Class;
    case LUA_TNIL:
        // This too rests on the order of the kinds: nil suits Class and all that stand after it.
        return wanted.kind >= ValueKind::Class;
    default:
        break;
    }
    const Handle& handle = HandleAt(L, index);
    switch (handle.kind) {
    case HandleKind::Object:
        return wanted.kind == ValueKind::Object && handle.object && wanted.described &&
               handle.object->Class().IsA(*wanted.described);
    case HandleKind::Place:
        // Places are compared by kind alone, vectors below by their very type.
        return static_cast<const PlaceHandle&>(handle).type->kind == wanted.kind;
    case HandleKind::Vector:
        return static_cast<const VectorHandle&>(handle).type == &wanted;
    default:
        return wanted.kind == ValueKind::Callback;
    }
}

// How well the arguments on the stack suit a method; 0 when they don't.
int Suits(lua_State* L, int first, const MethodInfo& method) {
    int given = lua_gettop(L) - first + 1;
    if (given != static_cast<int>(method.arguments.size()))
        return 0;
    // Starts at 1 so that a method without arguments, called with none, still differs from one
    // that doesn't suit.
    int score = 1;
    for (int i = 0; i < given; ++i) {
        const TypeInfo& wanted = *method.arguments[static_cast<size_t>(i)];
        bool isExact = IsExactly(L, first + i, wanted);
        if (!isExact && wanted.kind != ValueKind::None)
            return 0;
        // An argument of kind None takes anything but counts less than an exact match. Two exact
        // arguments give 1 + 2 + 2 = 5, one exact and one None give 4, so the more specific
        // overload wins.
        score += isExact ? 2 : 1;
    }
    return score;
}

// A single overload is taken without a look at the arguments, which leaves room for conversions in
// `Pull`. Of several with equal scores the first one stays, and if none suits, the first of all is
// called.
const MethodInfo& Choose(lua_State* L, int first, std::span<const MethodInfo* const> overloads) {
    if (overloads.size() == 1)
        return *overloads[0];
    const MethodInfo* best = overloads[0];
    int bestScore = 0;
    for (const MethodInfo* method : overloads) {
        if (int score = Suits(L, first, *method); score > bestScore) {
            best = method;
            bestScore = score;
        }
    }
    return *best;
}

// What a member is read from or called on, and what keeps it alive: an object, a keeper, or nothing for static ones.
struct Holder {
    void* self = nullptr;
    Ref<Object> owner;
    std::shared_ptr<void> keeper;
};

// The object that a static method was given first: it may answer with a part of it.
Object* FirstObject(lua_State* L, int first) {
    bool isHandle = lua_type(L, first) == LUA_TUSERDATA;
    return isHandle && HandleAt(L, first).kind == HandleKind::Object ? HandleAt(L, first).object.Get() : nullptr;
}

// Calls the method with the arguments from `first` on and returns how many results it has pushed.
// Surplus arguments are ignored, and missing ones are left out of the list rather than filled in,
// except where results need them.
int CallWith(lua_State* L, const Holder& holder, int first, const MethodInfo& method) {
    return Guarded(L, [&] {
        ArgumentRoom arguments;
        size_t given = static_cast<size_t>(std::max(0, lua_gettop(L) - first + 1));
        size_t wanted = std::min(method.arguments.size(), ArgumentRoom::most);
        for (size_t i = 0; i < std::min(given, wanted); ++i)
            arguments.Add(Pull(L, first + static_cast<int>(i), *method.arguments[i], method.amounts));
        // Room for results that scripts need not provide.
        for (size_t i = given; i < wanted && (method.results >> i); ++i)
            arguments.Add({});
        // A static method has no object of its own, so a place in its answer is tied to the object
        // it was given first, if there is one.
        Object* firstObject = holder.self ? nullptr : FirstObject(L, first);
        Ref<Object> owner = firstObject ? Ref<Object>(firstObject) : holder.owner;
        Value result = method.call(holder.self, arguments.Get());
        const Box* box = std::get_if<Box>(&ValueAccess::Data(result));
        // A pointer that is set but counted by no one owns nothing: the method answered with a
        // part of something else, not with a value of its own. The script gets a place there
        // instead of a copy.
        if (box && box->data && box->data.use_count() == 0) {
            // Stands inside whatever was asked.
            bool isForever = !holder.self && !firstObject;
            PushPlace(L, owner, isForever ? Forever(box->data.get()) : holder.keeper, box->data.get(), *box->type);
        } else {
            Push(L, result, method.amounts);
        }
        int results = 1;
        // The method may have changed these arguments, so they are pushed behind its own result.
        // With bits 10 and two arguments the script receives two values: the result and the second
        // argument.
        for (size_t i = 0; i < arguments.Get().size(); ++i) {
            if (method.results >> i & 1) {
                Push(L, arguments.Get()[i], method.amounts);
                ++results;
            }
        }
        return results;
    });
}

// Upvalues: the overloads, the class.
std::span<const MethodInfo* const> OverloadsOf(lua_State* L) {
    // The block holds nothing but pointers, so its size tells their number: 16 bytes are two
    // overloads where a pointer has 8.
    return {static_cast<const MethodInfo* const*>(lua_touserdata(L, lua_upvalueindex(1))),
            lua_objlen(L, lua_upvalueindex(1)) / sizeof(MethodInfo*)};
}

// Whether that argument is an object or a place of the class; also one that is gone, which is an error of its own.
bool IsOf(lua_State* L, int index, const ClassInfo& info) {
    if (lua_type(L, index) != LUA_TUSERDATA)
        return false;
    Handle& handle = HandleAt(L, index);
    if (handle.kind == HandleKind::Object)
        return !handle.object || handle.object->Class().IsA(info);
    // A place must be of this very class, while an object may also be of a derived one.
    return handle.kind == HandleKind::Place && static_cast<PlaceHandle&>(handle).type->described == &info;
}

// Components may end by themselves, and scripts aren't told: what they still ask of such a one does nothing.
bool MayBeGone(const ClassInfo& info) {
    return info.IsA(ClassOf<Component>());
}

// Static methods may be called on an object, too, with a colon or a dot.
int CallMethodOfObject(lua_State* L) {
    auto overloads = OverloadsOf(L);
    auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
    // The first overload speaks for all of them. If no object of the class stands first, the
    // method was called with a dot and its arguments start at 1; otherwise the object is skipped
    // and they start at 2.
    if (overloads[0]->isStatic && !IsOf(L, 1, info))
        return CallWith(L, {}, 1, Choose(L, 1, overloads));
    if (lua_type(L, 1) != LUA_TUSERDATA)
        return luaL_error(L, "%s is called with a colon: object:%s(...)", overloads[0]->name.data(),
                          overloads[0]->name.data());
    Handle& handle = HandleAt(L, 1);
    const MethodInfo& method = Choose(L, 2, overloads);
    if (handle.kind == HandleKind::Object) {
        Object* object = handle.object.Get();
        if (!object)
            return MayBeGone(info) ? 0 : luaL_error(L, "%s is called on an object that is gone", method.name.data());
        // A script can keep a method's function and call it on anything, so the class is checked
        // on each call.
        if (!object->Class().IsA(info))
            return luaL_error(L, "%s belongs to another class", method.name.data());
        return CallWith(L, {object, object, nullptr}, 2, method);
    }
    auto* place = static_cast<PlaceHandle*>(&handle);
    // The kind is tested first, because the other tests read members that only a place has.
    if (handle.kind != HandleKind::Place || !place->IsAlive() || place->type->described != &info)
        return luaL_error(L, "%s belongs to another class", method.name.data());
    return CallWith(L, {place->place, place->object, place->keeper}, 2, method);
}

int CallStatic(lua_State* L) {
    // A colon hands over the class itself, which no static method wants.
    int first = PullClass(L, 1) ? 2 : 1;
    return CallWith(L, {}, first, Choose(L, first, OverloadsOf(L)));
}

// Pushes a function for all overloads of the name, or nothing when it returns false. Without an
// object only static methods are left to choose from.
bool PushMethods(lua_State* L, const ClassInfo& info, std::string_view name, bool isStatic) {
    std::vector<const MethodInfo*> overloads = info.FindMethods(name);
    std::erase_if(overloads, [isStatic](const MethodInfo* method) { return isStatic && !method->isStatic; });
    if (overloads.empty())
        return false;
    size_t size = overloads.size() * sizeof(MethodInfo*);
    // The pointers are copied into memory that Lua owns, since the function outlives this list.
    std::memcpy(lua_newuserdata(L, size), overloads.data(), size);
    lua_pushlightuserdata(L, const_cast<ClassInfo*>(&info));
    lua_pushcclosure(L, isStatic ? CallStatic : CallMethodOfObject, 2);
    return true;
}

// --- Fields ---

void PushField(lua_State* L, const FieldInfo& field, const Holder& holder) {
    // A field that is lent or has no getter has an address. Lists, maps and records at such an
    // address are handed out as places, so that `object.list[1] = x` changes the object itself.
    // Other values are read and pushed.
    bool standsThere = field.lent || !field.get;
    bool isPlace = field.type->list || field.type->map || HasFields(*field.type);
    if (standsThere && isPlace)
        PushPlace(L, holder.owner, holder.self ? holder.keeper : Forever(field.fixedPlace), field.Place(holder.self),
                  *field.type);
    else
        Push(L, field.Get(holder.self), field.amount);
}

// Looks a member up once and keeps it: a field as its description, a method as a function.
const FieldInfo* LookUp(lua_State* L, bool isStatic) {
    // Leaves one value on top of the stack in each case. When a field is returned, that is its
    // pointer; when null is returned, it is a method's function or nil, which the callers can hand
    // to the script as it is.
    lua_pushvalue(L, 2);
    lua_rawget(L, lua_upvalueindex(1));
    // Only fields are kept as light userdata, so the type alone tells them from methods.
    if (lua_type(L, -1) == LUA_TLIGHTUSERDATA)
        return static_cast<const FieldInfo*>(lua_touserdata(L, -1));
    if (!lua_isnil(L, -1) || lua_type(L, 2) != LUA_TSTRING)
        return nullptr;
    auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
    size_t length;
    const char* text = lua_tolstring(L, 2, &length);
    const FieldInfo* field = info.FindField({text, length});
    // Without an object only fields with a fixed place can be reached.
    if (field && isStatic && !field->fixedPlace)
        field = nullptr;
    if (field)
        lua_pushlightuserdata(L, const_cast<FieldInfo*>(field));
    else if (!PushMethods(L, info, {text, length}, isStatic))
        return nullptr;
    // Only what was found is kept; an unknown name is searched again each time.
    lua_pushvalue(L, 2);
    lua_pushvalue(L, -2);
    lua_rawset(L, lua_upvalueindex(1));
    return field;
}

// A class may answer keys that it does not describe, by methods of these names: a name, a number and the length.
constexpr std::string_view byName = "op_luaIndex";
constexpr std::string_view byNumber = "getItem";
constexpr std::string_view length = "op_Len";

// With nil on top of the stack: replaces it by the class's own answer.
int AskClass(lua_State* L, const Holder& holder) {
    auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
    const MethodInfo* method = info.FindMethod(lua_type(L, 2) == LUA_TNUMBER ? byNumber : byName);
    // A method that `LookUp` found is left on the stack as the answer; only nil goes on to the
    // class.
    if (!method || !lua_isnil(L, -1))
        return 1;
    // Drops the nil, which leaves the key at 2 as the only argument.
    lua_settop(L, 2);
    return CallWith(L, holder, 2, *method);
}

// With the object first on the stack and the other operand, if any, behind it.
int CallOperator(lua_State* L, std::string_view name) {
    auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
    const Handle* handle = lua_isuserdata(L, 1) ? &HandleAt(L, 1) : nullptr;
    Holder holder;
    if (handle && handle->kind == HandleKind::Object) {
        Object* object = handle->object.Get();
        if (object && object->Class().IsA(info))
            holder = {object, object, nullptr};
    } else if (handle && handle->kind == HandleKind::Place) {
        PlaceHandle place = static_cast<const PlaceHandle&>(*handle);
        if (place.IsAlive() && place.type->described == &info)
            holder = {place.place, place.object, place.keeper};
    }
    const MethodInfo* method = info.FindMethod(name);
    // In `5 - record` the number stands first and no holder is set, so this raises an error. An
    // object that is gone ends here as well, even a component.
    if (!holder.self || !method)
        return luaL_error(L, "%s has no %s, or doesn't stand first", std::string(info.Name()).c_str(),
                          std::string(name).c_str());
    return CallWith(L, holder, 2, *method);
}

int CountOf(lua_State* L) {
    // Whatever Lua passes behind the object is dropped, so the method gets no arguments.
    lua_settop(L, 1);
    return CallOperator(L, length);
}

int Subtract(lua_State* L) {
    return CallOperator(L, "op_Subtraction");
}

int IndexObject(lua_State* L) {
    Handle& handle = HandleAt(L, 1);
    Object* object = handle.object.Get();
    const FieldInfo* field = LookUp(L, false);
    // The look-up comes first because a component that is gone still gives out its methods, whose
    // call then does nothing. Its fields read as nil, and so does every member of other objects
    // that are gone.
    if (!object) {
        auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
        return !field && MayBeGone(info) ? 1 : 0; // a method, or nil
    }
    if (!field)
        return AskClass(L, {object, object, nullptr});
    return Guarded(L, [&] {
        PushField(L, *field, {object, object, nullptr});
        return 1;
    });
}

int SetIn(lua_State* L, void* self) {
    // Without an object, as for a class table, only static fields are looked for.
    const FieldInfo* field = LookUp(L, !self);
    if (!field) {
        auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
        return luaL_error(L, "%s has no field '%s'", std::string(info.Name()).c_str(), luaL_checkstring(L, 2));
    }
    return Guarded(L, [&] {
        // The value is converted to the field's type first; the field can still refuse it.
        if (!field->Set(self, Pull(L, 3, *field->type, field->amount)))
            throw ValueError(fmt::format("{} doesn't take this value", field->name));
        return 0;
    });
}

int SetInObject(lua_State* L) {
    if (Object* object = HandleAt(L, 1).object.Get())
        return SetIn(L, object);
    auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(2)));
    // Writing to a component that is gone is ignored, while for other classes it is an error.
    return MayBeGone(info) ? 0 : luaL_error(L, "the object is gone");
}

int ObjectText(lua_State* L) {
    std::string text = Value(HandleAt(L, 1).object).ToText();
    lua_pushlstring(L, text.data(), text.size());
    return 1;
}

// --- Records ---

int IndexRecord(lua_State* L) {
    auto& record = static_cast<PlaceHandle&>(HandleAt(L, 1));
    // Reading from a record that is gone gives nil, but writing to it, below, is an error.
    if (!record.IsAlive())
        return 0;
    const FieldInfo* field = LookUp(L, false);
    if (!field)
        return AskClass(L, {record.place, record.object, record.keeper});
    return Guarded(L, [&] {
        PushField(L, *field, {record.place, record.object, record.keeper});
        return 1;
    });
}

int SetInRecord(lua_State* L) {
    auto& record = static_cast<PlaceHandle&>(HandleAt(L, 1));
    return record.IsAlive() ? SetIn(L, record.place) : luaL_error(L, "the object is gone");
}

// Compares addresses, not contents: two handles to one record are equal, two records with the same
// values are not.
int SamePlace(lua_State* L) {
    Handle& a = HandleAt(L, 1);
    Handle& b = HandleAt(L, 2);
    lua_pushboolean(L, a.kind == HandleKind::Place && b.kind == HandleKind::Place &&
                           static_cast<PlaceHandle&>(a).place == static_cast<PlaceHandle&>(b).place);
    return 1;
}

int FreePlace(lua_State* L) {
    // Lua frees the memory itself, so only the destructor is run.
    std::destroy_at(static_cast<PlaceHandle*>(lua_touserdata(L, 1)));
    return 0;
}

// --- Classes ---

const char g_callbackKey = 0;

int Construct(lua_State* L) {
    auto& info = *static_cast<const ClassInfo*>(lua_touserdata(L, lua_upvalueindex(1)));
    std::vector<const MethodInfo*> constructors;
    for (const MethodInfo& constructor : info.Constructors())
        constructors.push_back(&constructor);
    if (constructors.empty())
        return luaL_error(L, "%s can't be made by scripts", std::string(info.Name()).c_str());
    // Lua passes the called class table at 1, so the constructor's arguments start at 2.
    return CallWith(L, {}, 2, Choose(L, 2, constructors));
}

int IndexClass(lua_State* L) {
    const FieldInfo* field = LookUp(L, true);
    // A method or nil already lies on top.
    if (!field)
        return 1;
    PushField(L, *field, {});
    return 1;
}

int SetInClass(lua_State* L) {
    return SetIn(L, nullptr);
}

// Lua calls this when a global is missing. A class comes before an enum of the same name, and an
// enum becomes a plain table from member names to numbers. Any other name reads as nil.
int FindName(lua_State* L) {
    // (globals, name)
    if (lua_type(L, 2) != LUA_TSTRING)
        return 0;
    std::string_view name = lua_tostring(L, 2);
    if (const ClassInfo* info = ClassInfo::Find(name)) {
        PushClassTable(L, *info);
    } else if (const EnumInfo* info = EnumInfo::FindType(name)) {
        lua_newtable(L);
        for (const auto& [member, number] : info->Members()) {
            lua_pushlstring(L, member.data(), member.size());
            lua_pushnumber(L, static_cast<double>(number));
            lua_rawset(L, -3);
        }
    } else {
        return 0;
    }
    lua_pushvalue(L, 2);
    lua_pushvalue(L, -2);
    // Stored in the globals themselves, so the next use of the name finds it without coming here.
    lua_rawset(L, 1);
    return 1;
}

} // namespace

void PushObjectMeta(lua_State* L, const ClassInfo& info) {
    // The address of the class is the key, so each class has a metatable of its own, with look-up
    // tables that no other class shares.
    PushCached(L, &info, [&] {
        SetLookUp(L, "__index", IndexObject, &info);
        SetLookUp(L, "__newindex", SetInObject, &info);
        SetLookUp(L, "__len", CountOf, &info);
        SetLookUp(L, "__sub", Subtract, &info);
        SetFunction(L, "__tostring", ObjectText);
        Protect(L);
    });
}

void PushPlaceMeta(lua_State* L, const TypeInfo& type) {
    PushCached(L, &type, [&] {
        SetFunction(L, "__gc", FreePlace);
        SetFunction(L, "__eq", SamePlace);
        Protect(L);
        // Lists and maps get functions of their own kind; everything else is treated as a record,
        // whose members come from its class.
        if (!type.list && !type.map) {
            const ClassInfo* info = type.described ? type.described : &ClassOf<void>(); // has no members
            SetLookUp(L, "__index", IndexRecord, info);
            SetLookUp(L, "__newindex", SetInRecord, info);
            SetLookUp(L, "__len", CountOf, info);
            SetLookUp(L, "__sub", Subtract, info);
            return;
        }
        SetContainerFunctions(L, type);
    });
}

void PushCallbackMeta(lua_State* L) {
    PushCached(L, &g_callbackKey, [&] {
        Protect(L);
        SetFunction(L, "__gc", [](lua_State* state) {
            std::destroy_at(static_cast<CallbackHandle*>(lua_touserdata(state, 1)));
            return 0;
        });
        SetFunction(L, "__eq", [](lua_State* state) {
            // Both sides are compared as values, so two handles to equal callbacks are equal.
            lua_pushboolean(state, Pull(state, 1) == Pull(state, 2));
            return 1;
        });
        SetFunction(L, "__call", [](lua_State* state) {
            AnyCallback callback = static_cast<CallbackHandle*>(lua_touserdata(state, 1))->callback;
            return Guarded(state, [&] {
                ArgumentRoom arguments;
                std::span<const TypeInfo* const> types =
                    callback ? callback.Node()->Parameters() : std::span<const TypeInfo* const>();
                // The callback itself is at 1, so one is taken off and the arguments start at 2.
                int given = std::min(lua_gettop(state) - 1, static_cast<int>(ArgumentRoom::most));
                for (int i = 0; i < given; ++i) {
                    size_t position = static_cast<size_t>(i);
                    // Arguments beyond the declared parameters are passed on as plain values, not
                    // dropped.
                    arguments.Add(Pull(state, i + 2, position < types.size() ? *types[position] : TypeOf<Value>()));
                }
                Push(state, callback(arguments.Get()));
                return 1;
            });
        });
    });
}

// The key points into the description itself, so it can't meet the address of another class or
// type.
void PushClassTable(lua_State* L, const ClassInfo& info) {
    // Its key lies one byte beside that of the objects' metatable.
    PushCached(L, reinterpret_cast<const char*>(&info) + 1, [&] {
        // This second table becomes the metatable of the class table that lies below it on the
        // stack.
        lua_newtable(L);
        lua_pushlightuserdata(L, const_cast<ClassInfo*>(&info));
        // Slot 1 of the metatable marks the table as a class; `PullClass` reads it back from
        // there.
        lua_rawseti(L, -2, 1);
        SetLookUp(L, "__index", IndexClass, &info);
        SetLookUp(L, "__newindex", SetInClass, &info);
        lua_pushlightuserdata(L, const_cast<ClassInfo*>(&info));
        lua_pushcclosure(L, Construct, 1);
        lua_setfield(L, -2, "__call");
        Protect(L);
        lua_setmetatable(L, -2);
    });
}

// Null for anything but a class table. The stack is left as it was: a table without a metatable
// pushes nothing, and otherwise the metatable and its slot are both popped.
const ClassInfo* PullClass(lua_State* L, int index) {
    if (lua_type(L, index) != LUA_TTABLE || !lua_getmetatable(L, index))
        return nullptr;
    lua_rawgeti(L, -1, 1);
    auto* info = lua_type(L, -1) == LUA_TLIGHTUSERDATA ? static_cast<const ClassInfo*>(lua_touserdata(L, -1)) : nullptr;
    lua_pop(L, 2);
    return info;
}

// Gives the globals a metatable that asks `FindName` for missing names, so classes are set up only
// when a script mentions them. It takes the place of any metatable the globals had.
void InstallNames(lua_State* L) {
    InstallVectors(L);
    lua_newtable(L);
    SetFunction(L, "__index", FindName);
    lua_pushvalue(L, LUA_GLOBALSINDEX);
    // Moves the globals below the new table, as `lua_setmetatable` takes the metatable from the
    // top.
    lua_insert(L, -2);
    lua_setmetatable(L, -2);
    lua_pop(L, 1);
}

} // namespace engine::scripts
