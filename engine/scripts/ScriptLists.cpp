// Lists and maps of the client as scripts see them.
#include "engine/scripts/ScriptClasses.h"
#include "engine/scripts/ScriptMeta.h"

namespace engine::scripts {

namespace {

PlaceHandle& LivingPlace(lua_State* L) {
    auto* handle = static_cast<PlaceHandle*>(lua_touserdata(L, 1));
    if (!handle || handle->kind != HandleKind::Place || !(handle->type->list || handle->type->map))
        luaL_error(L, "a list is called with a colon: list:Add(...)");
    if (!handle->IsAlive())
        luaL_error(L, "the object that held this is gone");
    return *handle;
}

PlaceHandle& LivingList(lua_State* L) {
    PlaceHandle& list = LivingPlace(L);
    if (!list.type->list)
        luaL_error(L, "a map is no list");
    return list;
}

PlaceHandle& LivingMap(lua_State* L) {
    PlaceHandle& map = LivingPlace(L);
    if (!map.type->map)
        luaL_error(L, "a list is no map");
    return map;
}

Value Element(lua_State* L, int index, const PlaceHandle& list) {
    return Pull(L, index, list.type->list ? *list.type->list->element : *list.type->map->element);
}

size_t Position(lua_State* L, int index) {
    double position = luaL_checknumber(L, index);
    return position >= 0 && position < 1e15 ? static_cast<size_t>(position) : ~size_t(0);
}

// A list or map goes out as it stands, all else as a value.
void PushElement(lua_State* L, const PlaceHandle& container, Value key) {
    const TypeInfo& type = *container.type;
    const TypeInfo& element = type.list ? *type.list->element : *type.map->element;
    if (!element.list && !element.map)
        return Push(L, type.list ? type.list->get(container.place, key.As<size_t>())
                                 : type.map->get(container.place, key));
    auto place = std::make_shared<ElementPlace>(
        ElementPlace{container.element, container.place, container.type, std::move(key)});
    if (void* found = place->Find())
        PushPlace(L, container.object, container.keeper, found, element).element = std::move(place);
    else
        lua_pushnil(L);
}

int Refuse(lua_State* L) {
    return luaL_error(L, "the list doesn't take this value or position");
}

int IndexOf(const PlaceHandle& list, const Value& wanted) {
    for (size_t i = 0, count = list.type->list->size(list.place); i < count; ++i) {
        if (list.type->list->get(list.place, i) == wanted)
            return static_cast<int>(i);
    }
    return -1;
}

const luaL_Reg g_listMethods[] = {
    {"Add",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         const ListAccess& access = *list.type->list;
         return Guarded(L, [&] { return access.insert(list.place, access.size(list.place), Element(L, 2, list)); })
                    ? 0
                    : Refuse(L);
     }},
    {"Insert",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         size_t position = Position(L, 2);
         return Guarded(L, [&] { return list.type->list->insert(list.place, position, Element(L, 3, list)); })
                    ? 0
                    : Refuse(L);
     }},
    {"Remove",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         int index = IndexOf(list, Element(L, 2, list));
         if (index >= 0)
             list.type->list->erase(list.place, static_cast<size_t>(index));
         lua_pushboolean(L, index >= 0);
         return 1;
     }},
    {"RemoveAt",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         list.type->list->erase(list.place, Position(L, 2));
         return 0;
     }},
    {"Clear",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         list.type->list->resize(list.place, 0);
         return 0;
     }},
    {"IndexOf",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         lua_pushinteger(L, IndexOf(list, Element(L, 2, list)));
         return 1;
     }},
    {"Contains",
     [](lua_State* L) {
         PlaceHandle& list = LivingList(L);
         lua_pushboolean(L, IndexOf(list, Element(L, 2, list)) >= 0);
         return 1;
     }},
    {nullptr, nullptr},
};

// The keys or values of a map as they were when a script asked. Nothing can be put in: it would never reach the map,
// and a list within itself would never be freed.
struct Entries {
    std::vector<Value> values;

    static const ListAccess access;
    static constexpr const ListAccess* Access() { return &access; }
    static const std::vector<Value>& In(const void* list) { return static_cast<const Entries*>(list)->values; }
};
constexpr ListAccess Entries::access{
    .element = &TypeOf<Value>(),
    .size = [](const void* list) { return In(list).size(); },
    .get = [](const void* list, size_t index) { return index < In(list).size() ? In(list)[index] : Value(); },
    .set = [](void*, size_t, const Value&) { return false; },
    .insert = [](void*, size_t, const Value&) { return false; },
    .erase = [](void*, size_t) {},
    .place = [](void*, size_t) -> void* { return nullptr; },
    .resize = [](void*, size_t) {},
};

int SetInMap(lua_State* L) {
    PlaceHandle& map = LivingMap(L);
    Value key = Pull(L, 2, *map.type->map->key);
    if (lua_isnil(L, 3))
        map.type->map->erase(map.place, key);
    else if (!map.type->map->set(map.place, key, Element(L, 3, map)))
        return luaL_error(L, "the map doesn't take this key or value");
    return 0;
}

int GetFromMap(lua_State* L) {
    PlaceHandle& map = LivingMap(L);
    PushElement(L, map, Pull(L, 2, *map.type->map->key));
    return 1;
}

int IsInMap(lua_State* L) {
    PlaceHandle& map = LivingMap(L);
    lua_pushboolean(L, map.type->map->place(map.place, Pull(L, 2, *map.type->map->key)) != nullptr);
    return 1;
}

// Count, Keys and Values are no methods: IndexMap answers them.
const luaL_Reg g_mapMethods[] = {
    {"Add", SetInMap},
    {"Item", GetFromMap},
    {"getItem", GetFromMap},
    {"ContainsKey", IsInMap},
    {"TryGetValue",
     [](lua_State* L) {
         int results = IsInMap(L);
         return results + GetFromMap(L);
     }},
    {"Remove",
     [](lua_State* L) {
         PlaceHandle& map = LivingMap(L);
         map.type->map->erase(map.place, Pull(L, 2, *map.type->map->key));
         return 0;
     }},
    {"Clear",
     [](lua_State* L) {
         PlaceHandle& map = LivingMap(L);
         for (const Value& key : map.type->map->keys(map.place))
             map.type->map->erase(map.place, key);
         return 0;
     }},
    {nullptr, nullptr},
};

// The methods are the upvalue.
int IndexList(lua_State* L) {
    if (lua_type(L, 2) != LUA_TNUMBER) {
        lua_pushvalue(L, 2);
        lua_rawget(L, lua_upvalueindex(1));
        return 1;
    }
    auto& list = static_cast<PlaceHandle&>(HandleAt(L, 1));
    if (!list.IsAlive())
        return 0;
    PushElement(L, list, Position(L, 2));
    return 1;
}

int CountPlace(lua_State* L) {
    PlaceHandle& place = LivingPlace(L);
    size_t count = place.type->list ? place.type->list->size(place.place) : place.type->map->size(place.place);
    lua_pushinteger(L, static_cast<lua_Integer>(count));
    return 1;
}

int SetInList(lua_State* L) {
    PlaceHandle& list = LivingList(L);
    return list.type->list->set(list.place, Position(L, 2), Element(L, 3, list)) ? 0 : Refuse(L);
}

int IndexMap(lua_State* L) {
    auto& map = static_cast<PlaceHandle&>(HandleAt(L, 1));
    if (!map.IsAlive())
        return 0;
    PushElement(L, map, Pull(L, 2, *map.type->map->key));
    if (!lua_isnil(L, -1))
        return 1;
    std::string_view name = lua_type(L, 2) == LUA_TSTRING ? lua_tostring(L, 2) : "";
    if (name == "Count")
        return CountPlace(L);
    if (name == "Keys" || name == "Values") {
        Entries entries{map.type->map->keys(map.place)};
        if (name == "Values") {
            for (Value& entry : entries.values)
                entry = map.type->map->get(map.place, entry);
        }
        Push(L, Value(std::move(entries)));
        return 1;
    }
    lua_pushvalue(L, 2);
    lua_rawget(L, lua_upvalueindex(1));
    return 1;
}

} // namespace

void SetContainerFunctions(lua_State* L, const TypeInfo& type) {
    SetFunction(L, "__len", CountPlace);
    SetFunction(L, "__newindex", type.list ? SetInList : SetInMap);
    lua_newtable(L);
    luaL_register(L, nullptr, type.list ? g_listMethods : g_mapMethods);
    lua_pushcclosure(L, type.list ? IndexList : IndexMap, 1);
    lua_setfield(L, -2, "__index");
}

} // namespace engine::scripts
