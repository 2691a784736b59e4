// How values of the client look in the script runtime, and back. Internal to engine/scripts.
#pragma once

#include <lua.hpp>

#include "engine/objects/Callback.h"

namespace engine::scripts {

// What stands behind every userdata of the runtime.
enum class HandleKind : uint32_t { Object, Place, Vector, Callback };

struct Handle {
    HandleKind kind;
    Ref<Object> object; // itself, or the owner of a place
};

// A list or map inside another one, which may move its elements: looked up at each use, null when it is gone.
struct ElementPlace {
    std::shared_ptr<const ElementPlace> outer; // when the other one is an element itself
    void* container;
    const TypeInfo* type;
    Value key; // or position

    void* Find() const;
};

// A record, list or map, where it stands: kept alive by its keeper, or readable as long as its owner lives.
struct PlaceHandle : Handle {
    std::shared_ptr<void> keeper;
    std::shared_ptr<const ElementPlace> element;
    void* place;
    const TypeInfo* type;

    // To be asked before each use of the place.
    bool IsAlive() {
        if (element && (keeper || object))
            place = element->Find();
        return place && (keeper || object);
    }
};

// Vectors, rotations and colours are plain values.
struct VectorHandle : Handle {
    const TypeInfo* type;
    float numbers[4];
};

struct CallbackHandle : Handle {
    AnyCallback callback;
};

// An error that leaves a script function.
class ScriptError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// One link for each runtime: what still holds a function or table after its end reads none.
struct StateLink {
    lua_State* state = nullptr;
    int objects = 0; // the registry's table of handles by instance id
};
StateLink& LinkOf(lua_State* L);
void SetLink(lua_State* L, std::shared_ptr<StateLink> link);

void Push(lua_State* L, const Value& value, bool amount = false);
void PushObject(lua_State* L, Object* object);
bool HasHandle(lua_State* L, const Object& object);
// The handle on top of the stack is taken off it, and stands for the object from now on.
void RenewHandle(lua_State* L, Object& object);
PlaceHandle& PushPlace(lua_State* L, Ref<Object> owner, std::shared_ptr<void> keeper, void* place,
                       const TypeInfo& type);
// Keeps what is never given back, such as a static list.
inline std::shared_ptr<void> Forever(void* place) {
    return {std::shared_ptr<void>(), place};
}

// The key on top gives way to what a script reads under it: the table's own field, or that of a table behind it, as
// classes written in script have them. Functions behind a table are not asked.
void LookUp(lua_State* L, int table);

// The value at a stack index as the client wants it: numbers in the declared kind, whole ones wrapped; tables as
// lists; functions as callbacks. What can't be converted comes as it is, for the caller to refuse.
Value Pull(lua_State* L, int index, const TypeInfo& wanted = TypeOf<Value>(), bool amount = false);

// Runs client code for a script: its exceptions become script errors.
template <class Code>
int Guarded(lua_State* L, Code&& code) {
    std::string message;
    try {
        return code();
    } catch (const std::exception& error) {
        message = error.what();
    }
    luaL_where(L, 1);
    lua_pushlstring(L, message.data(), message.size());
    lua_concat(L, 2);
    message = {};
    return lua_error(L);
}

} // namespace engine::scripts
