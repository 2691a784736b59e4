// Reads a text of the game's content that is written in Lua. The words that it may use are methods of the class that
// reads it; they take their arguments from the state, and mistakes are Lua's errors, which tell file and line.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include <lua.hpp>

namespace tools {

class WordReader {
public:
    virtual ~WordReader() = default;
    // Returns the first mistake, "file:line: what is wrong"; empty if there is none.
    std::string Read();

protected:
    WordReader() : L(luaL_newstate()), m_state(L, lua_close) {}

    // Adds the words and runs the text. Lua's own libraries for numbers, texts and tables are there.
    virtual void Run() = 0;

    template <auto method>
    void Word(const char* name) {
        lua_pushlightuserdata(L, this);
        lua_pushcclosure(L, &Call<method>, 1);
        lua_setglobal(L, name);
    }
    // What the text returns is left on the stack.
    void RunText(std::string_view text, const std::string& file);

    std::string Where(); // the word that is being read: "file:line"
    float ToNumber(int index, float least = -1e6f);

    lua_State* const L;

private:
    template <class T>
    static T OwnerOf(int (T::*)());
    template <auto method>
    static int Call(lua_State* state) {
        using Reader = decltype(OwnerOf(method));
        auto* reader = static_cast<WordReader*>(lua_touserdata(state, lua_upvalueindex(1)));
        return (static_cast<Reader*>(reader)->*method)();
    }
    static int Start(lua_State* state);

    std::unique_ptr<lua_State, void (*)(lua_State*)> m_state;
};

} // namespace tools
