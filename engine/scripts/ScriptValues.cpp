#include "engine/scripts/ScriptValues.h"

#include <bit>
#include <cmath>
#include <cstring>
#include <new>

#include "engine/scripts/ScriptClasses.h"

namespace engine::scripts {

void LookUp(lua_State* L, int table) {
    constexpr int deepest = 50; // a table may stand behind itself
    lua_pushvalue(L, table);
    for (int depth = 0;; ++depth) {
        lua_pushvalue(L, -2);
        lua_rawget(L, -2);
        if (!lua_isnil(L, -1) || depth == deepest)
            break;
        lua_pop(L, 1);
        if (!luaL_getmetafield(L, -1, "__index")) {
            lua_pushnil(L);
            break;
        }
        if (!lua_istable(L, -1)) {
            lua_pop(L, 1);
            lua_pushnil(L);
            break;
        }
        lua_replace(L, -2);
    }
    lua_replace(L, -3);
    lua_pop(L, 1);
}

namespace {

const char g_linkKey = 0;

// A function or table of the runtime, held from the client's side.
class Held {
public:
    // Takes the value on top of the stack.
    explicit Held(lua_State* L) : m_link(*static_cast<std::shared_ptr<StateLink>*>(LinkPlace(L))) {
        m_reference = luaL_ref(L, LUA_REGISTRYINDEX);
    }
    ~Held() {
        if (m_link->state)
            luaL_unref(m_link->state, LUA_REGISTRYINDEX, m_reference);
    }
    Held(const Held&) = delete;
    Held& operator=(const Held&) = delete;

    // None when the runtime has ended.
    lua_State* State() const { return m_link->state; }
    void PushIt(lua_State* L) const { lua_rawgeti(L, LUA_REGISTRYINDEX, m_reference); }

    bool SameAs(const Held& other) const {
        lua_State* L = State();
        if (!L || other.State() != L)
            return this == &other;
        PushIt(L);
        other.PushIt(L);
        bool same = lua_rawequal(L, -1, -2) != 0;
        lua_pop(L, 2);
        return same;
    }

    static void* LinkPlace(lua_State* L) {
        lua_pushlightuserdata(L, const_cast<char*>(&g_linkKey));
        lua_rawget(L, LUA_REGISTRYINDEX);
        void* place = lua_touserdata(L, -1);
        lua_pop(L, 1);
        return place;
    }

private:
    std::shared_ptr<StateLink> m_link;
    int m_reference;
};

class Function final : public CallbackNode, public Held {
public:
    using Held::Held;

    Value Call(Arguments arguments, const TypeInfo& wanted) override {
        lua_State* L = State();
        if (!L)
            return {};
        if (!lua_checkstack(L, static_cast<int>(arguments.size()) + 4))
            throw ScriptError("too many script calls inside each other");
        PushIt(L);
        for (const Value& argument : arguments)
            Push(L, argument);
        if (lua_pcall(L, static_cast<int>(arguments.size()), 1, 0)) {
            const char* text = lua_tostring(L, -1);
            std::string message = text ? text : "a script raised an error without text";
            lua_pop(L, 1);
            throw ScriptError(message);
        }
        Value result = lua_isnil(L, -1) ? Value() : Pull(L, -1, wanted);
        lua_pop(L, 1);
        return result;
    }
    bool SameAs(const CallbackNode& other) const override {
        auto* function = dynamic_cast<const Function*>(&other);
        return function && Held::SameAs(*function);
    }
    bool IsAlive() const override { return State() != nullptr; }
    bool IsScript() const override { return true; }
};

class Table final : public ScriptTable, public Held {
public:
    using Held::Held;

    Value Get(const Value& key, const TypeInfo& wanted) const override {
        lua_State* L = State();
        if (!L)
            return {};
        PushIt(L);
        Push(L, key);
        if (lua_isnil(L, -1)) {
            lua_pop(L, 2);
            return {};
        }
        LookUp(L, -2);
        Value value = lua_isnil(L, -1) ? Value() : Pull(L, -1, wanted);
        lua_pop(L, 2);
        return value;
    }
    void Set(const Value& key, const Value& value) override {
        lua_State* L = State();
        if (!L)
            return;
        PushIt(L);
        Push(L, key);
        if (lua_isnil(L, -1) || (lua_isnumber(L, -1) && std::isnan(lua_tonumber(L, -1)))) {
            lua_pop(L, 2);
            throw ValueError("none can't be a key of a script table");
        }
        Push(L, value);
        lua_rawset(L, -3);
        lua_pop(L, 1);
    }
    size_t Length() const override {
        lua_State* L = State();
        if (!L)
            return 0;
        PushIt(L);
        size_t length = lua_objlen(L, -1);
        lua_pop(L, 1);
        return length;
    }
    std::vector<Value> Keys() const override {
        std::vector<Value> keys;
        lua_State* L = State();
        if (!L)
            return keys;
        PushIt(L);
        lua_pushnil(L);
        while (lua_next(L, -2)) {
            lua_pop(L, 1);
            keys.push_back(Pull(L, -1));
        }
        lua_pop(L, 1);
        return keys;
    }
    bool SameAs(const ScriptTable& other) const override {
        auto* table = dynamic_cast<const Table*>(&other);
        return table && Held::SameAs(*table);
    }
};

template <class T>
T* NewHandle(lua_State* L, HandleKind kind) {
    T* handle = new (lua_newuserdata(L, sizeof(T))) T();
    handle->kind = kind;
    return handle;
}

void PushVector(lua_State* L, const void* numbers, const TypeInfo& type) {
    auto* handle = NewHandle<VectorHandle>(L, HandleKind::Vector);
    handle->type = &type;
    std::memcpy(handle->numbers, numbers, type.size);
    PushVectorMeta(L);
    lua_setmetatable(L, -2);
}

void PushCallback(lua_State* L, const std::shared_ptr<CallbackNode>& node) {
    if (!node) {
        lua_pushnil(L);
    } else if (auto* function = dynamic_cast<const Function*>(&node->Inner()); function && function->State()) {
        function->PushIt(L);
    } else {
        NewHandle<CallbackHandle>(L, HandleKind::Callback)->callback = AnyCallback(node);
        PushCallbackMeta(L);
        lua_setmetatable(L, -2);
    }
}

void PushTable(lua_State* L, const std::shared_ptr<ScriptTable>& table) {
    auto* held = dynamic_cast<const Table*>(table.get());
    if (held && held->State())
        held->PushIt(L);
    else
        lua_pushnil(L);
}

// Whole numbers keep their low bits, as an assignment between integer types does.
int64_t ToWhole(double number) {
    if (!(number >= -9223372036854775808.0))
        return 0;
    if (number < 9223372036854775808.0)
        return static_cast<int64_t>(number);
    return number < 18446744073709551616.0 ? static_cast<int64_t>(static_cast<uint64_t>(number)) : 0;
}

// Bits that no calculation of a script gives: far below any quantity, or a not-a-number other than that of 0/0.
bool IsSurelyAnId(double number) {
    constexpr uint64_t sign = 1ull << 63;
    constexpr uint64_t usual = 0x7FF8000000000000;
    return std::fpclassify(number) == FP_SUBNORMAL ||
           (std::isnan(number) && (std::bit_cast<uint64_t>(number) & ~sign) != usual);
}

Value PullNumber(double number, const TypeInfo& wanted, bool amount) {
    switch (wanted.kind) {
    case ValueKind::Int8:
        return static_cast<int8_t>(ToWhole(number));
    case ValueKind::UInt8:
        return static_cast<uint8_t>(ToWhole(number));
    case ValueKind::Int16:
        return static_cast<int16_t>(ToWhole(number));
    case ValueKind::UInt16:
        return static_cast<uint16_t>(ToWhole(number));
    case ValueKind::Int32:
        return static_cast<int32_t>(ToWhole(number));
    case ValueKind::UInt32:
        return static_cast<uint32_t>(ToWhole(number));
    case ValueKind::Int64:
        return ToWhole(number);
    case ValueKind::UInt64:
        return amount ? static_cast<uint64_t>(ToWhole(number)) : std::bit_cast<uint64_t>(number);
    case ValueKind::Float:
        return static_cast<float>(number);
    case ValueKind::Enum: {
        Value member;
        ValueAccess::Data(member).emplace<EnumValue>(EnumValue{ToWhole(number), wanted.enumeration});
        return member;
    }
    case ValueKind::Double:
        return number;
    default:
        return IsSurelyAnId(number) ? Value(std::bit_cast<uint64_t>(number)) : Value(number);
    }
}

Value PullTable(lua_State* L, int index, const TypeInfo& wanted, bool amount) {
    if (wanted.kind == ValueKind::Class) {
        Value value;
        ValueAccess::Data(value).emplace<const ClassInfo*>(PullClass(L, index));
        return value;
    }
    if (!wanted.list && wanted.kind < ValueKind::Vector2) {
        lua_pushvalue(L, index);
        return std::shared_ptr<ScriptTable>(std::make_shared<Table>(L));
    }
    if (!wanted.list && wanted.kind == ValueKind::ScriptTable) {
        lua_pushvalue(L, index);
        return std::shared_ptr<ScriptTable>(std::make_shared<Table>(L));
    }
    std::vector<Value> list(lua_objlen(L, index));
    for (size_t i = 0; i < list.size(); ++i) {
        lua_rawgeti(L, index, static_cast<int>(i) + 1);
        list[i] = Pull(L, -1, wanted.list ? *wanted.list->element : TypeOf<Value>(), amount);
        lua_pop(L, 1);
    }
    return list;
}

Value PullHandle(Handle& handle) {
    switch (handle.kind) {
    case HandleKind::Object:
        return handle.object;
    case HandleKind::Callback:
        return static_cast<const CallbackHandle&>(handle).callback;
    case HandleKind::Vector: {
        auto& vector = static_cast<const VectorHandle&>(handle);
        return vector.type->read(vector.numbers);
    }
    case HandleKind::Place: {
        // What is shared is handed on; what stands inside an object may go with it, so it is copied.
        auto& place = static_cast<PlaceHandle&>(handle);
        if (!place.IsAlive())
            return {};
        if (place.keeper && !place.element)
            return Value::Share(std::shared_ptr<void>(place.keeper, place.place), *place.type);
        return place.type->read(place.place);
    }
    }
    return {};
}

} // namespace

void* ElementPlace::Find() const {
    void* place = outer ? outer->Find() : container;
    if (!place)
        return nullptr;
    return type->list ? type->list->place(place, key.As<size_t>()) : type->map->place(place, key);
}

StateLink& LinkOf(lua_State* L) {
    return **static_cast<std::shared_ptr<StateLink>*>(Held::LinkPlace(L));
}

void SetLink(lua_State* L, std::shared_ptr<StateLink> link) {
    lua_pushlightuserdata(L, const_cast<char*>(&g_linkKey));
    new (lua_newuserdata(L, sizeof link)) std::shared_ptr<StateLink>(std::move(link));
    lua_newtable(L);
    lua_pushcfunction(L, [](lua_State* state) {
        std::destroy_at(static_cast<std::shared_ptr<StateLink>*>(lua_touserdata(state, 1)));
        return 0;
    });
    lua_setfield(L, -2, "__gc");
    lua_setmetatable(L, -2);
    lua_rawset(L, LUA_REGISTRYINDEX);
}

void PushObject(lua_State* L, Object* object) {
    if (!object) {
        lua_pushnil(L);
        return;
    }
    // One handle for each object, so that scripts can compare them and use them as keys.
    int id = static_cast<int>(object->InstanceId());
    lua_rawgeti(L, LUA_REGISTRYINDEX, LinkOf(L).objects);
    lua_rawgeti(L, -1, id);
    if (lua_isnil(L, -1)) {
        lua_pop(L, 1);
        NewHandle<Handle>(L, HandleKind::Object)->object = object;
        PushObjectMeta(L, object->Class());
        lua_setmetatable(L, -2);
        lua_pushvalue(L, -1);
        lua_rawseti(L, -3, id);
    }
    lua_remove(L, -2);
}

bool HasHandle(lua_State* L, const Object& object) {
    lua_rawgeti(L, LUA_REGISTRYINDEX, LinkOf(L).objects);
    lua_rawgeti(L, -1, static_cast<int>(object.InstanceId()));
    bool has = !lua_isnil(L, -1);
    lua_pop(L, 2);
    return has;
}

void RenewHandle(lua_State* L, Object& object) {
    static_cast<Handle*>(lua_touserdata(L, -1))->object = &object;
    lua_rawgeti(L, LUA_REGISTRYINDEX, LinkOf(L).objects);
    lua_insert(L, -2);
    lua_rawseti(L, -2, static_cast<int>(object.InstanceId()));
    lua_pop(L, 1);
}

PlaceHandle& PushPlace(lua_State* L, Ref<Object> owner, std::shared_ptr<void> keeper, void* place,
                       const TypeInfo& type) {
    auto* handle = NewHandle<PlaceHandle>(L, HandleKind::Place);
    handle->object = owner;
    handle->keeper = std::move(keeper);
    handle->place = place;
    handle->type = &type;
    PushPlaceMeta(L, type);
    lua_setmetatable(L, -2);
    return *handle;
}

void Push(lua_State* L, const Value& value, bool amount) {
    std::visit(
        [&]<class T>(const T& content) {
            if constexpr (std::is_same_v<T, std::monostate>)
                lua_pushnil(L);
            else if constexpr (std::is_same_v<T, bool>)
                lua_pushboolean(L, content);
            else if constexpr (std::is_same_v<T, uint64_t>)
                lua_pushnumber(L, amount ? static_cast<double>(content) : std::bit_cast<double>(content));
            else if constexpr (std::is_arithmetic_v<T>)
                lua_pushnumber(L, static_cast<double>(content));
            else if constexpr (std::is_same_v<T, std::string>)
                lua_pushlstring(L, content.data(), content.size());
            else if constexpr (std::is_same_v<T, EnumValue>)
                lua_pushnumber(L, static_cast<double>(content.number));
            else if constexpr (std::is_same_v<T, const ClassInfo*>)
                content ? PushClassTable(L, *content) : lua_pushnil(L);
            else if constexpr (std::is_same_v<T, Ref<Object>>)
                PushObject(L, content.Get());
            else if constexpr (std::is_same_v<T, std::shared_ptr<CallbackNode>>)
                PushCallback(L, content);
            else if constexpr (std::is_same_v<T, std::shared_ptr<ScriptTable>>)
                PushTable(L, content);
            else if constexpr (std::is_same_v<T, Box>)
                PushPlace(L, {}, content.data, content.data.get(), *content.type);
            else
                PushVector(L, &content, TypeOf<T>());
        },
        ValueAccess::Data(value));
}

Value Pull(lua_State* L, int index, const TypeInfo& wanted, bool amount) {
    switch (lua_type(L, index)) {
    case LUA_TBOOLEAN:
        return lua_toboolean(L, index) != 0;
    case LUA_TNUMBER:
        return PullNumber(lua_tonumber(L, index), wanted, amount);
    case LUA_TSTRING: {
        size_t length;
        const char* text = lua_tolstring(L, index, &length);
        return std::string_view(text, length);
    }
    case LUA_TFUNCTION:
        lua_pushvalue(L, index);
        return AnyCallback(std::make_shared<Function>(L));
    case LUA_TTABLE:
        return PullTable(L, index < 0 ? lua_gettop(L) + index + 1 : index, wanted, amount);
    case LUA_TUSERDATA:
        return PullHandle(*static_cast<Handle*>(lua_touserdata(L, index)));
    default:
        return {};
    }
}

} // namespace engine::scripts
