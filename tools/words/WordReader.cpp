#include "tools/words/WordReader.h"

namespace tools {

std::string WordReader::Read() {
    lua_pushcfunction(L, &Start);
    lua_pushlightuserdata(L, this);
    if (!lua_pcall(L, 1, 0, 0))
        return "";
    const char* mistake = lua_tostring(L, -1);
    return mistake ? mistake : "unknown error";
}

int WordReader::Start(lua_State* state) {
    auto* self = static_cast<WordReader*>(lua_touserdata(state, 1));
    for (lua_CFunction open : {luaopen_base, luaopen_table, luaopen_string, luaopen_math}) {
        lua_pushcfunction(state, open);
        lua_call(state, 0, 0);
    }
    for (const char* name : {"dofile", "loadfile", "load", "loadstring", "print"}) {
        lua_pushnil(state);
        lua_setglobal(state, name);
    }
    self->Run();
    return 0;
}

void WordReader::RunText(std::string_view text, const std::string& file) {
    if (text.starts_with(LUA_SIGNATURE[0]))
        luaL_error(L, "%s:1: only text is read, no compiled code", file.c_str());
    if (luaL_loadbuffer(L, text.data(), text.size(), ("@" + file).c_str()))
        lua_error(L);
    lua_call(L, 0, 1);
}

std::string WordReader::Where() {
    luaL_where(L, 1);
    std::string where = lua_tostring(L, -1);
    lua_pop(L, 1);
    return where.substr(0, where.rfind(": "));
}

float WordReader::ToNumber(int index, float least) {
    constexpr double most = 1e6; // what goes on from there ends in nonsense
    double number = luaL_checknumber(L, index);
    if (!(number >= least && number <= most))
        luaL_error(L, "%f is too little or too much here", number);
    return static_cast<float>(number);
}

} // namespace tools
