// Making metatables. Internal to engine/scripts.
#pragma once

#include "engine/scripts/ScriptValues.h"

namespace engine::scripts {

inline Handle& HandleAt(lua_State* L, int index) {
    return *static_cast<Handle*>(lua_touserdata(L, index));
}

// What a metatable stands for is kept at 1, the members that were already looked up are its upvalues' business.
template <class Fill>
void PushCached(lua_State* L, const void* key, Fill&& fill) {
    lua_pushlightuserdata(L, const_cast<void*>(key));
    lua_rawget(L, LUA_REGISTRYINDEX);
    if (!lua_isnil(L, -1))
        return;
    lua_pop(L, 1);
    lua_newtable(L);
    lua_pushlightuserdata(L, const_cast<void*>(key));
    lua_pushvalue(L, -2);
    lua_rawset(L, LUA_REGISTRYINDEX);
    fill();
}

inline void SetFunction(lua_State* L, const char* name, lua_CFunction function) {
    lua_pushcfunction(L, function);
    lua_setfield(L, -2, name);
}

// Scripts can't reach the functions of a metatable, which trust in what they are called with.
inline void Protect(lua_State* L) {
    lua_pushboolean(L, 0);
    lua_setfield(L, -2, "__metatable");
}

} // namespace engine::scripts
