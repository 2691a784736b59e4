// The members of described classes, lists, maps and vectors as scripts see them. Internal to engine/scripts.
#pragma once

#include "engine/scripts/ScriptValues.h"

namespace engine::scripts {

// Leaves the metatable on the stack; made when it is first asked for.
void PushObjectMeta(lua_State* L, const ClassInfo& info);
void PushPlaceMeta(lua_State* L, const TypeInfo& type);
// What a list or map can do, into the metatable on the stack.
void SetContainerFunctions(lua_State* L, const TypeInfo& type);
void PushVectorMeta(lua_State* L);
void PushCallbackMeta(lua_State* L);

// The table behind a class name: constructors, static members. PullClass finds the class behind it.
void PushClassTable(lua_State* L, const ClassInfo& info);
const ClassInfo* PullClass(lua_State* L, int index);

// Makes every described name a global of its own when a script first uses it.
void InstallNames(lua_State* L);
void InstallVectors(lua_State* L); // their constructors, for InstallNames

} // namespace engine::scripts
