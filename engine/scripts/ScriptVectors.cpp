// Vectors, rotations and colours in scripts.
#include <algorithm>

#include "engine/scripts/ScriptClasses.h"
#include "engine/scripts/ScriptMeta.h"

namespace engine::scripts {

namespace {

// Only the address matters: PushVectorMeta passes it as the key of the metatable.
const char g_vectorKey = 0;

// The pointers go into Lua closures as light userdata, which Lua neither owns nor frees, so each
// TypeInfo must outlive the runtime.
const std::pair<std::string_view, const TypeInfo*> g_vectorTypes[] = {
    {"Vector2", &TypeOf<Vector2>()},       {"Vector3", &TypeOf<Vector3>()}, {"Vector4", &TypeOf<Vector4>()},
    {"Quaternion", &TypeOf<Quaternion>()}, {"Color", &TypeOf<Color>()},
};

VectorHandle& VectorAt(lua_State* L, int index) {
    auto* handle = static_cast<VectorHandle*>(lua_touserdata(L, index));
    if (!handle || handle->kind != HandleKind::Vector)
        luaL_error(L, "a vector is needed");
    return *handle;
}

// The letter's place in the names is the index into numbers, and the size of the type bounds it.
// With two floats, "z" is found at 2, which is not below 2, so the answer is -1, as for a longer
// or unknown name. The type check comes first because lua_tostring would also turn a number key
// into text.
int PartOf(lua_State* L, const VectorHandle& vector) {
    std::string_view name = lua_type(L, 2) == LUA_TSTRING ? lua_tostring(L, 2) : "";
    std::string_view names = vector.type->kind == ValueKind::Color ? "rgba" : "xyzw";
    size_t part = name.size() == 1 ? names.find(name[0]) : std::string_view::npos;
    return part < vector.type->size / sizeof(float) ? static_cast<int>(part) : -1;
}

// Part by part; a number stands for a vector of that number.
template <class Operation>
int Combine(lua_State* L, Operation operation) {
    // The type comes from an operand that is a vector, so a number may stand on either side: 2 *
    // Vector3(1, 2, 3) takes it from the second and gives (2, 4, 6). Unary minus fits in here too,
    // as Lua 5.1 passes its operand twice.
    const TypeInfo& type = *VectorAt(L, lua_type(L, 1) == LUA_TNUMBER ? 2 : 1).type;
    float result[4] = {};
    for (size_t i = 0; i < type.size / sizeof(float); ++i) {
        auto part = [&](int index) {
            return lua_type(L, index) == LUA_TNUMBER ? static_cast<float>(lua_tonumber(L, index))
                                                     : VectorAt(L, index).numbers[i];
        };
        result[i] = operation(part(1), part(2));
    }
    Push(L, type.read(result));
    return 1;
}

const luaL_Reg g_vectorMeta[] = {
    {"__index",
     [](lua_State* L) {
         VectorHandle& vector = VectorAt(L, 1);
         int part = PartOf(L, vector);
         // Without a result the script reads nil; only writing to an unknown part is an error.
         if (part < 0)
             return 0;
         lua_pushnumber(L, vector.numbers[part]);
         return 1;
     }},
    {"__newindex",
     [](lua_State* L) {
         VectorHandle& vector = VectorAt(L, 1);
         int part = PartOf(L, vector);
         if (part < 0)
             return luaL_error(L, "a vector has no part '%s'", lua_tostring(L, 2));
         // Changes the userdata itself, so every script variable that refers to it sees the new
         // number. A value that is no number raises the error before anything is written.
         vector.numbers[part] = static_cast<float>(luaL_checknumber(L, 3));
         return 0;
     }},
    {"__add", [](lua_State* L) { return Combine(L, [](float a, float b) { return a + b; }); }},
    {"__sub", [](lua_State* L) { return Combine(L, [](float a, float b) { return a - b; }); }},
    {"__mul", [](lua_State* L) { return Combine(L, [](float a, float b) { return a * b; }); }},
    {"__div", [](lua_State* L) { return Combine(L, [](float a, float b) { return a / b; }); }},
    {"__unm", [](lua_State* L) { return Combine(L, [](float a, float) { return -a; }); }},
    {"__eq",
     [](lua_State* L) {
         VectorHandle& a = VectorAt(L, 1);
         VectorHandle& b = VectorAt(L, 2);
         // Exact comparison of the parts the type has; different types are unequal even with the
         // same numbers.
         lua_pushboolean(L, a.type == b.type &&
                                std::equal(a.numbers, a.numbers + a.type->size / sizeof(float), b.numbers));
         return 1;
     }},
    {"__tostring",
     [](lua_State* L) {
         VectorHandle& vector = VectorAt(L, 1);
         lua_pushstring(L, vector.type->read(vector.numbers).ToText().c_str());
         return 1;
     }},
    {nullptr, nullptr},
};

int MakeVector(lua_State* L) {
    const TypeInfo& type = *static_cast<const TypeInfo*>(lua_touserdata(L, lua_upvalueindex(1)));
    // The fourth part starts at 1 for two types: Color(1, 0, 0) is opaque, and Quaternion() is the
    // rotation that turns nothing.
    float numbers[4] = {0, 0, 0, type.kind == ValueKind::Quaternion || type.kind == ValueKind::Color ? 1.0f : 0.0f};
    // The first nil ends the list: Vector3(1, nil, 3) becomes (1, 0, 0).
    for (int i = 0; i < 4 && !lua_isnoneornil(L, i + 1); ++i)
        numbers[i] = static_cast<float>(luaL_checknumber(L, i + 1));
    Push(L, type.read(numbers));
    return 1;
}

} // namespace

void PushVectorMeta(lua_State* L) {
    PushCached(L, &g_vectorKey, [&] {
        // Without a library name, luaL_register fills the table on top of the stack, so one must
        // lie there when this runs.
        luaL_register(L, nullptr, g_vectorMeta);
        Protect(L);
    });
}

void InstallVectors(lua_State* L) {
    for (const auto& [name, type] : g_vectorTypes) {
        lua_pushlightuserdata(L, const_cast<TypeInfo*>(type));
        // The closure takes the type off the stack as its upvalue, which is how one MakeVector
        // serves all the names.
        lua_pushcclosure(L, MakeVector, 1);
        lua_setglobal(L, std::string(name).c_str());
    }
}

} // namespace engine::scripts
