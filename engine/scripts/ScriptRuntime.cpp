#include "engine/scripts/ScriptRuntime.h"

#include "engine/base/Log.h"
#include "engine/objects/LifeCycle.h"
#include "engine/scripts/ScriptClasses.h"
#include "engine/scripts/ScriptValues.h"

namespace engine {

namespace {

using scripts::LookUp;
using scripts::Pull;
using scripts::Push;

ScriptRuntime* g_current = nullptr;

// What touches files, processes or native code, or loads anything but source text.
constexpr const char* removedNames[] = {"dofile", "loadfile", "load", "loadstring", "newproxy", "module", "package"};
constexpr const char* allowedOfOs[] = {"time", "clock", "date", "difftime"};

std::string TakeError(lua_State* L) {
    const char* text = lua_tostring(L, -1);
    std::string message = text ? text : "a script raised an error without text";
    lua_pop(L, 1);
    return message;
}

bool LoadText(lua_State* L, std::string_view text, const std::string& name) {
    if (text.starts_with(LUA_SIGNATURE[0])) {
        lua_pushfstring(L, "%s: only source text is loaded", name.c_str());
        return false;
    }
    return luaL_loadbuffer(L, text.data(), text.size(), ("@" + name).c_str()) == 0;
}

int LoadString(lua_State* L) {
    size_t length;
    const char* text = luaL_checklstring(L, 1, &length);
    if (LoadText(L, {text, length}, luaL_optstring(L, 2, "text")))
        return 1;
    lua_pushnil(L);
    lua_insert(L, -2);
    return 2;
}

int Print(lua_State* L) {
    std::string line;
    lua_getglobal(L, "tostring");
    for (int i = 1, count = lua_gettop(L); i < count; ++i) {
        lua_pushvalue(L, -1);
        lua_pushvalue(L, i);
        lua_call(L, 1, 1);
        line += (i > 1 ? "\t" : "") + std::string(lua_tostring(L, -1) ? lua_tostring(L, -1) : "?");
        lua_pop(L, 1);
    }
    LogLine(LogKind::Message, line);
    return 0;
}

int IsAlive(lua_State* L) {
    auto* handle = static_cast<scripts::Handle*>(lua_touserdata(L, 1));
    lua_pushboolean(L, handle && handle->kind == scripts::HandleKind::Object && handle->object);
    return 1;
}

// require(name): runs each script once and gives what it returned.
int Require(lua_State* L) {
    auto& loader = *static_cast<ScriptRuntime::Loader*>(lua_touserdata(L, lua_upvalueindex(1)));
    std::string name = luaL_checkstring(L, 1);
    lua_pushvalue(L, 1);
    lua_rawget(L, lua_upvalueindex(2));
    if (!lua_isnil(L, -1))
        return 1;
    std::optional<std::string> text;
    int failed = scripts::Guarded(L, [&] {
        text = loader ? loader(name) : std::nullopt;
        return text ? 0 : 1;
    });
    if (failed)
        return luaL_error(L, "there is no script '%s'", name.c_str());
    if (!LoadText(L, *text, name))
        return lua_error(L);
    text.reset();
    // Two scripts that require each other see true for the one that has not ended.
    lua_pushvalue(L, 1);
    lua_pushboolean(L, 1);
    lua_rawset(L, lua_upvalueindex(2));
    lua_call(L, 0, 1);
    if (lua_isnil(L, -1)) {
        lua_pop(L, 1);
        lua_pushboolean(L, 1);
    }
    lua_pushvalue(L, 1);
    lua_pushvalue(L, -2);
    lua_rawset(L, lua_upvalueindex(2));
    return 1;
}

void OpenLibraries(lua_State* L) {
    for (lua_CFunction open : {luaopen_base, luaopen_table, luaopen_string, luaopen_math, luaopen_os, luaopen_debug}) {
        lua_pushcfunction(L, open);
        lua_call(L, 0, 0);
    }
    for (const char* name : removedNames) {
        lua_pushnil(L);
        lua_setglobal(L, name);
    }
    lua_newtable(L);
    lua_getglobal(L, "os");
    for (const char* name : allowedOfOs) {
        lua_getfield(L, -1, name);
        lua_setfield(L, -3, name);
    }
    lua_pop(L, 1);
    lua_setglobal(L, "os");
    lua_getglobal(L, "debug");
    lua_newtable(L);
    lua_getfield(L, -2, "traceback");
    lua_setfield(L, -2, "traceback");
    lua_setglobal(L, "debug");
    lua_pop(L, 1);
    lua_getglobal(L, "string");
    lua_pushnil(L);
    lua_setfield(L, -2, "dump");
    lua_pop(L, 1);
    lua_register(L, "loadstring", LoadString);
    lua_register(L, "print", Print);
    lua_register(L, "IsAlive", IsAlive);
}

} // namespace

ScriptRuntime::ScriptRuntime(Loader loader)
    : m_loader(std::move(loader)), m_state(luaL_newstate()), m_previous(g_current) {
    lua_State* L = m_state;
    auto link = std::make_shared<scripts::StateLink>();
    link->state = L;
    lua_newtable(L);
    lua_newtable(L);
    lua_pushliteral(L, "v");
    lua_setfield(L, -2, "__mode");
    lua_setmetatable(L, -2);
    link->objects = luaL_ref(L, LUA_REGISTRYINDEX);
    scripts::SetLink(L, link);
    OpenLibraries(L);
    lua_pushlightuserdata(L, &m_loader);
    lua_newtable(L);
    lua_pushcclosure(L, Require, 2);
    lua_setglobal(L, "require");
    scripts::InstallNames(L);
    g_current = this;
}

ScriptRuntime::~ScriptRuntime() {
    scripts::LinkOf(m_state).state = nullptr;
    lua_close(m_state);
    g_current = m_previous;
}

ScriptRuntime* ScriptRuntime::Current() {
    return g_current;
}

bool ScriptRuntime::IsHeld(const Object& object) {
    return g_current && scripts::HasHandle(g_current->m_state, object);
}

bool ScriptRuntime::Keep(Object& object) {
    if (!IsHeld(object))
        return false;
    lua_State* L = g_current->m_state;
    scripts::PushObject(L, &object);
    LifeCycle::Renew(object);
    scripts::RenewHandle(L, object);
    return true;
}

bool ScriptRuntime::Start(std::string_view name) {
    lua_getglobal(m_state, "require");
    lua_pushlstring(m_state, name.data(), name.size());
    if (lua_pcall(m_state, 1, 0, 0)) {
        LogError("{}", TakeError(m_state));
        return false;
    }
    return true;
}

Value ScriptRuntime::Run(const std::string& text, const std::string& name) {
    if (!LoadText(m_state, text, name) || lua_pcall(m_state, 0, 1, 0)) {
        LogError("{}", TakeError(m_state));
        return {};
    }
    Value result = Pull(m_state, -1);
    lua_pop(m_state, 1);
    return result;
}

Value ScriptRuntime::Global(const std::string& name) {
    lua_pushlstring(m_state, name.data(), name.size());
    lua_rawget(m_state, LUA_GLOBALSINDEX);
    Value value = Pull(m_state, -1);
    lua_pop(m_state, 1);
    return value;
}

void ScriptRuntime::SetGlobal(const std::string& name, const Value& value) {
    Push(m_state, value);
    lua_setglobal(m_state, name.c_str());
}

// The client calls them for each of a crowd, so the table isn't held for it.
AnyCallback ScriptRuntime::FindFunction(const std::string& table, const std::string& function) {
    lua_pushlstring(m_state, table.data(), table.size());
    lua_rawget(m_state, LUA_GLOBALSINDEX);
    Value found;
    if (lua_istable(m_state, -1)) {
        lua_pushlstring(m_state, function.data(), function.size());
        LookUp(m_state, -2);
        found = Pull(m_state, -1);
        lua_pop(m_state, 1);
    }
    lua_pop(m_state, 1);
    return found.Is<AnyCallback>() ? found.As<AnyCallback>() : AnyCallback();
}

std::shared_ptr<ScriptTable> ScriptRuntime::NewTable() {
    lua_newtable(m_state);
    Value table = Pull(m_state, -1);
    lua_pop(m_state, 1);
    return table.As<std::shared_ptr<ScriptTable>>();
}

Value ScriptRuntime::CallIn(const std::string& table, const std::string& function, Arguments arguments, bool asMethod) {
    AnyCallback found = FindFunction(table, function);
    if (!found)
        return {};
    std::vector<Value> all;
    if (asMethod)
        all.push_back(Global(table));
    all.insert(all.end(), arguments.begin(), arguments.end());
    try {
        return found(all);
    } catch (const std::exception& error) {
        LogException(table + "." + function, error);
        return {};
    }
}

Value ScriptRuntime::Call(const std::string& table, const std::string& function, Arguments arguments) {
    return CallIn(table, function, arguments, false);
}

Value ScriptRuntime::CallMethod(const std::string& table, const std::string& function, Arguments arguments) {
    return CallIn(table, function, arguments, true);
}

} // namespace engine
