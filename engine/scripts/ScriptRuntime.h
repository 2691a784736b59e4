// The script runtime: one Lua 5.1 state in which everything described is reachable under its own name.
//
// Scripts see objects, records, lists and maps of the client as they are, not as copies:
//
//   local door = SceneObject.Make("door")            -- static and instance methods, by a dot and a colon
//   local hinge = door:AddComponent("Hinge")
//   hinge.angle = 45                                 -- fields and properties
//   hinge.others:Add(hinge)                          -- lists: #list, list[0], Add, Insert, Remove, RemoveAt, Clear,
//   hinge.onTurn:Add(function(angle) ... end)        --   IndexOf, Contains
//   hinge.prices:Add("sword", 12)                    -- maps: #map, map[key], Count, Keys, Values, Add, Remove, Clear,
//                                                         ContainsKey, TryGetValue
//   local item = Item(5, "sword")                    -- described constructors
//   if side == Side.Left then ... end                -- enumeration members are numbers
//
// Numbers are doubles. An unsigned 64-bit value is an id: it crosses as the double with the same bits, so it can be
// kept, compared and given back, but neither printed nor counted with. Where the client takes values of any kind, such
// bits are known as an id's. Methods and fields whose description says `amount` give a number instead.
//
// A record that stands in a list comes as a copy, because lists move their elements; a list of shared pointers gives
// the record itself. A field of an object that is gone reads as nil, and a component that is gone
// does nothing more; `IsAlive(object)` tells.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Callback.h"

struct lua_State;

namespace engine {

class ScriptRuntime {
public:
    // The text of a script by the name that `require` or Start gives; none when there is none. Only source text
    // is accepted.
    using Loader = std::function<std::optional<std::string>(std::string_view name)>;

    explicit ScriptRuntime(Loader loader);
    ~ScriptRuntime();
    ScriptRuntime(const ScriptRuntime&) = delete;
    ScriptRuntime& operator=(const ScriptRuntime&) = delete;

    // The latest one that lives; none before scripts start.
    static ScriptRuntime* Current();

    // Leaves an object that has ended to the scripts that still hold it: they go on with it, while every Ref reads as
    // none. False when no script holds it, now or any more.
    static bool Keep(Object& object);
    static bool IsHeld(const Object& object);

    // Runs a script to its end. False, with an error line, when it is missing or fails.
    bool Start(std::string_view name = "main");

    // Runs a text of our own, for tools and tests; its result, or none with an error line.
    Value Run(const std::string& text, const std::string& name = "console");

    // A global; none when it doesn't exist.
    Value Global(const std::string& name);
    void SetGlobal(const std::string& name, const Value& value);
    // A function of a global table; none when either doesn't exist.
    AnyCallback FindFunction(const std::string& table, const std::string& function);
    std::shared_ptr<ScriptTable> NewTable();

    // Calls a function of a global table, plainly or with the table itself first. A missing table or function and
    // an error inside all answer none; only the error is logged.
    Value Call(const std::string& table, const std::string& function, Arguments arguments = {});
    Value CallMethod(const std::string& table, const std::string& function, Arguments arguments = {});

private:
    Value CallIn(const std::string& table, const std::string& function, Arguments arguments, bool asMethod);

    Loader m_loader;
    lua_State* m_state;
    ScriptRuntime* m_previous;
};

} // namespace engine
