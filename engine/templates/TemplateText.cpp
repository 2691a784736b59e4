/*
 * Runs a template's Lua text and builds the tree of objects that its result describes. The words
 * of the prelude make marked tables, so no object exists until the text has run; then Fill walks
 * the tables from the root, and AddComponent and SetFields make and set what they name. The
 * reading methods work on the value on top of the Lua stack and leave the stack as they found it.
 * References wait in m_references until the whole tree stands. A mistake ends the reading with a
 * TemplateError, and a tree already begun is destroyed.
 */
#include "engine/templates/TemplateText.h"

#include <memory>
#include <sstream>

#include <fmt/format.h>
#include <lua.hpp>

#include "engine/objects/Callback.h"
#include "engine/objects/description/HasFields.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

// The words of a template. `where` is the place in the text, kept for messages about fields and references.
constexpr const char* prelude = R"lua(
local where, isComponent, include = ...
local words = {
    math = math, string = string, table = table, pairs = pairs, ipairs = ipairs, next = next, type = type,
    tostring = tostring, tonumber = tonumber, select = select, unpack = unpack, error = error, assert = assert,
}
function words.object(name)
    local at = where()
    return function(body) return { kind = "object", name = name, body = body, where = at } end
end
function words.ref(path) return { kind = "ref", path = path, where = where() } end
function words.call(path, method) return { kind = "call", path = path, method = method, where = where() } end
function words.include(name) return include(name, words) end
setmetatable(words, { __index = function(_, name)
    if not isComponent(name) then
        error("there is no component, word or variable '" .. tostring(name) .. "'", 2)
    end
    return function(body) return { kind = "component", name = name, body = body or {}, where = where() } end
end })
return words
)lua";

// Counts the root too: 200 objects inside each other pass, the next one fails.
constexpr int maxDepth = 200;

bool StandsOnScreen(const ClassInfo& component) {
    return component.IsA(ClassOf<Widget>()) || component.IsA(ClassOf<Panel>()) || component.IsA(ClassOf<UIRoot>());
}

// Lives for one template. After a failure its Lua stack and m_depth are left as they are, since
// nothing reads on with it.
class Reader {
public:
    Reader(const TemplateSource& source) : m_source(source), m_state(luaL_newstate(), lua_close) {
        lua_State* L = m_state.get();
        // The state gets these four libraries and no others, so there is no io or os in it. The
        // text itself sees still less, because LoadText gives it the words as its globals.
        for (lua_CFunction open : {luaopen_base, luaopen_table, luaopen_string, luaopen_math}) {
            lua_pushcfunction(L, open);
            lua_call(L, 0, 0);
        }
    }

    SceneObject* Read(const std::string& text, const std::string& fileName) {
        lua_State* L = m_state.get();
        Run([&] {
            if (luaL_loadbuffer(L, prelude, std::char_traits<char>::length(prelude), "=template words"))
                lua_error(L);
            // The three functions arrive in the order of the prelude's first line: where,
            // isComponent, include. The last two carry this reader as an upvalue, because Lua
            // calls them as plain C functions.
            lua_pushcfunction(L, &Where);
            lua_pushlightuserdata(L, this);
            lua_pushcclosure(L, &IsComponent, 1);
            lua_pushlightuserdata(L, this);
            lua_pushcclosure(L, &Include, 1);
            lua_call(L, 3, 1);
            LoadText(text, fileName);
        });
        if (KindOf(-1) != "object")
            throw TemplateError(fileName + ": the text must return an object");
        SceneObject* root = SceneObject::MakeTemplate();
        // Known only now, as IsComponent notes widgets while the text runs. It is set before Fill,
        // so that the children start from the right layer and a field of the root can still change
        // it.
        root->SetLayer(m_hasWidgets ? UICamera::layer : 0);
        try {
            Fill(*root);
            for (const Reference& reference : m_references)
                Resolve(reference, *root);
        } catch (...) {
            // The caller never sees this root, so nobody else could destroy the half-made tree.
            root->Destroy();
            throw;
        }
        return root;
    }

private:
    // A reference is set when all objects are there.
    struct Reference {
        // Where the search for the path begins: the object that has the field, or whose component
        // has it.
        SceneObject* from;
        // May point straight into a field or a list element, so that storage must not move before
        // Resolve has run.
        std::function<bool(const Value&)> set;
        const ClassInfo* wanted; // of the target: an object or component; null for a callback
        std::string path;
        // Empty for a plain reference; a name makes it a callback.
        std::string method;
        std::string where;
    };

    // Runs code that leaves one result on the stack; its Lua errors become ours.
    template <class Code>
    void Run(Code&& code) {
        // The code is passed by its address, which stays valid because lua_pcall returns before
        // this method does. Inside, the stack is emptied first, so the code begins at a clean
        // stack and its last value is the one that is returned.
        lua_State* L = m_state.get();
        lua_pushcfunction(L, [](lua_State* state) {
            auto* inner = static_cast<std::remove_reference_t<Code>*>(lua_touserdata(state, 1));
            lua_settop(state, 0);
            (*inner)();
            return 1;
        });
        lua_pushlightuserdata(L, &code);
        if (lua_pcall(L, 1, 1, 0)) {
            // Null when the text raised something that is no string, such as error({}).
            const char* text = lua_tostring(L, -1);
            throw TemplateError(text ? text : "unknown error");
        }
    }

    // With the words on top of the stack: replaces them by what the text returns.
    void LoadText(const std::string& text, const std::string& fileName) {
        lua_State* L = m_state.get();
        // Kept for PlaceOf, which searches the text for the line of a field.
        m_texts[fileName] = text;
        // luaL_loadbuffer takes compiled chunks as well as text and tells them apart by this first
        // character.
        if (text.starts_with(LUA_SIGNATURE[0]))
            luaL_error(L, "%s: only text is read, no compiled code", fileName.c_str());
        // The "@" marks the name as that of a file, so Lua's own messages begin with "file:line:".
        // Where skips this character again.
        if (luaL_loadbuffer(L, text.data(), text.size(), ("@" + fileName).c_str()))
            lua_error(L);
        // Puts the chunk below the words, as lua_setfenv takes the new globals from the top.
        // Included texts get the same table, so a variable that one of them sets without "local"
        // is seen by the others too.
        lua_insert(L, -2);
        lua_setfenv(L, -2);
        lua_call(L, 0, 1);
    }

    static int Where(lua_State* L) {
        // Level 0 is this function, 1 the word, 2 the text that used it.
        lua_Debug info;
        if (lua_getstack(L, 2, &info)) {
            lua_getinfo(L, "Sl", &info);
            lua_pushfstring(L, "%s:%d", info.source + 1, info.currentline);
        } else {
            // It has no colon and names no text, so PlaceOf hands it back unchanged. It isn't
            // empty either, which KindOf relies on.
            lua_pushliteral(L, "?");
        }
        return 1;
    }

    // Asked by the prelude for a name that is not among the words. Besides answering, it notes
    // widgets, so a text counts as one with widgets as soon as it mentions such a component.
    static int IsComponent(lua_State* L) {
        const char* name = lua_tostring(L, 1);
        const ClassInfo* info = name ? ClassInfo::Find(name) : nullptr;
        bool isComponent = info && info->IsA(ClassOf<Component>());
        if (isComponent && StandsOnScreen(*info))
            static_cast<Reader*>(lua_touserdata(L, lua_upvalueindex(1)))->m_hasWidgets = true;
        lua_pushboolean(L, isComponent);
        return 1;
    }

    static int Include(lua_State* L) {
        auto* reader = static_cast<Reader*>(lua_touserdata(L, lua_upvalueindex(1)));
        std::string name = luaL_checkstring(L, 1);
        std::optional<std::string> text = reader->m_source.include ? reader->m_source.include(name) : std::nullopt;
        if (!text)
            return luaL_error(L, "there is no text '%s' to include", name.c_str());
        // Leaves the words, the second argument, on top, where LoadText expects them. The text
        // runs anew at each include, so two includes of one name give separate tables.
        lua_settop(L, 2);
        reader->LoadText(*text, name);
        return 1;
    }

    // --- Reading the tables; the one in question is on top of the stack ---

    std::string TextOf(const char* key) {
        lua_State* L = m_state.get();
        lua_getfield(L, -1, key);
        // The type is checked first because lua_tostring would also turn a number into text; here
        // a number counts as no text. The copy is made before the pop, after which Lua may free
        // the string.
        const char* text = lua_type(L, -1) == LUA_TSTRING ? lua_tostring(L, -1) : nullptr;
        std::string result = text ? text : "";
        lua_pop(L, 1);
        return result;
    }

    // "object", "component", "ref" or "call"; empty for anything else.
    std::string KindOf(int index) {
        lua_State* L = m_state.get();
        if (!lua_istable(L, index))
            return {};
        // TextOf reads from the top, so the table is brought there whatever its index is.
        lua_pushvalue(L, index);
        std::string kind = TextOf("kind");
        // The words put a place into their tables. A plain record that happens to have a field
        // "kind" has none and stays an ordinary value.
        bool isOurs = !TextOf("where").empty();
        lua_pop(L, 1);
        return isOurs ? kind : "";
    }

    [[noreturn]] static void Fail(const std::string& where, const std::string& text) {
        throw TemplateError(where + ": " + text);
    }

    void Fill(SceneObject& object) {
        lua_State* L = m_state.get();
        // Lua doesn't grow its stack for C++ code by itself, so each level asks for its slots
        // before it pushes anything.
        if (++m_depth > maxDepth || !lua_checkstack(L, 20))
            Fail(TextOf("where"), "objects hang too deep in each other");
        std::string where = TextOf("where");
        object.SetName(TextOf("name"));
        lua_getfield(L, -1, "body");
        if (!lua_istable(L, -1))
            Fail(where, "an object is written as object \"Name\" { ... }");
        // The named entries are fields of the object; the numbered ones, read below, are its
        // components and children. Fields come first, and the rest is made in the order of the
        // text.
        SetFields(object, object, where);
        for (size_t i = 1, count = lua_objlen(L, -1); i <= count; ++i) {
            lua_rawgeti(L, -1, static_cast<int>(i));
            std::string kind = KindOf(-1);
            // The child is made nameless under its parent; the inner Fill then gives it its name
            // from its own table.
            if (kind == "object")
                Fill(*SceneObject::Make({}, &object));
            else if (kind == "component")
                AddComponent(object);
            else
                Fail(where, fmt::format("entry {} of \"{}\" is neither a component nor an object", i, object.Name()));
            lua_pop(L, 1);
        }
        lua_pop(L, 1);
        --m_depth;
    }

    void AddComponent(SceneObject& object) {
        std::string where = TextOf("where");
        Component* component = object.AddComponent(TextOf("name"));
        if (!component)
            Fail(where, TextOf("name") + " can't be made");
        lua_getfield(m_state.get(), -1, "body");
        // The prelude has already turned a missing body into an empty table, so Panel() passes,
        // while Label "Shop" ends here.
        if (!lua_istable(m_state.get(), -1))
            Fail(where, "a component is written as Name { field = value }");
        SetFields(object, *component, where);
        lua_pop(m_state.get(), 1);
    }

    // All named entries of the table, in the order of the description, so that the result never depends on chance.
    void SetFields(SceneObject& owner, Object& target, const std::string& where) {
        lua_State* L = m_state.get();
        std::vector<const FieldInfo*> given;
        lua_pushnil(L);
        while (lua_next(L, -2)) {
            // Drops the value and keeps the key, which the next lua_next needs to go on.
            lua_pop(L, 1);
            // Numbers belong to the list part. They must not reach lua_tostring, which would
            // change the key in place and confuse lua_next.
            if (lua_type(L, -1) != LUA_TSTRING)
                continue;
            const FieldInfo* field = target.Class().FindField(lua_tostring(L, -1));
            // A read-only field is reported like an unknown one.
            if (!field || field->readOnly)
                Fail(PlaceOf(lua_tostring(L, -1), where),
                     fmt::format("{} has no field \"{}\"", target.Class().Name(), lua_tostring(L, -1)));
            given.push_back(field);
        }
        // lua_next follows no fixed order, so the fields are first gathered and then set in one
        // that is fixed.
        SetInOrder(owner, target, target.Class(), given, where);
    }

    // Base classes first, each in the order of its description.
    void SetInOrder(SceneObject& owner, Object& target, const ClassInfo& info, std::span<const FieldInfo* const> given,
                    const std::string& where) {
        if (info.Base())
            SetInOrder(owner, target, *info.Base(), given, where);
        for (const FieldInfo& field : info.Fields()) {
            // Compared by address: `given` holds pointers that FindField gave, not names.
            if (std::find(given.begin(), given.end(), &field) == given.end())
                continue;
            lua_getfield(m_state.get(), -1, std::string(field.name).c_str());
            SetField(owner, target, field, where);
            lua_pop(m_state.get(), 1);
        }
    }

    // The line on which a field stands: the runtime tells only where its table begins.
    std::string PlaceOf(std::string_view field, const std::string& tableBegin) const {
        size_t colon = tableBegin.rfind(':');
        auto text = m_texts.find(tableBegin.substr(0, colon));
        if (text == m_texts.end())
            return tableBegin;
        int first = std::atoi(tableBegin.c_str() + colon + 1);
        std::istringstream lines(text->second);
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number) {
            size_t found = line.find(field);
            if (number < first || found == std::string::npos)
                continue;
            // The name must be followed by "=", with at most blanks between, so a mention of it in
            // other text is passed over. When no line fits, the beginning of the table has to do.
            size_t next = line.find_first_not_of(" \t", found + field.size());
            if (next != std::string::npos && line[next] == '=')
                return fmt::format("{}:{}", text->first, number);
        }
        return tableBegin;
    }

    void SetField(SceneObject& owner, Object& target, const FieldInfo& field, const std::string& where) {
        std::string kind = KindOf(-1);
        bool written;
        // Counts as written for now; whether the field takes the target shows in Resolve.
        if (kind == "ref" || kind == "call") {
            Remember(owner, *field.type, [&target, &field](const Value& value) { return field.Set(&target, value); });
            // A field with functions of its own gets one whole value through them. Any other is
            // written in place, which lets lists and records hold references deep inside.
            written = true;
        } else if (field.set || field.get) {
            written = field.Set(&target, ToValue(*field.type));
        } else {
            written = Write(owner, *field.type, field.Place(&target));
        }
        if (!written)
            Fail(PlaceOf(field.name, where),
                 fmt::format("\"{}\" of {} doesn't take this value", field.name, target.Class().Name()));
    }

    void Remember(SceneObject& owner, const TypeInfo& type, std::function<bool(const Value&)> set) {
        std::string method = TextOf("method");
        // The kind and the path are copied out now, as the table is gone from the stack when the
        // reference is resolved.
        m_references.push_back({&owner, std::move(set), method.empty() ? type.described : nullptr, TextOf("path"),
                                method, TextOf("where")});
    }

    // The value on top of the stack into a place of the given type; lists and records part by part.
    bool Write(SceneObject& owner, const TypeInfo& type, void* place) {
        lua_State* L = m_state.get();
        std::string kind = KindOf(-1);
        if (kind == "ref" || kind == "call") {
            Remember(owner, type, [&type, place](const Value& value) { return type.write(place, value); });
            return true;
        }
        if (type.list && lua_istable(L, -1)) {
            size_t count = lua_objlen(L, -1);
            // Sized once before any element is written: references remember the places of
            // elements, and a later change of size could move them.
            type.list->resize(place, count);
            for (size_t i = 0; i < count; ++i) {
                lua_rawgeti(L, -1, static_cast<int>(i) + 1);
                // A list that gives no place for an element takes it as a value through `set`, and
                // there a reference can't stand.
                void* element = type.list->place(place, i);
                bool written = element ? Write(owner, *type.list->element, element)
                                       : type.list->set(place, i, ToValue(*type.list->element));
                lua_pop(L, 1);
                if (!written)
                    return false;
            }
            return true;
        }
        if (HasFields(type) && lua_istable(L, -1)) {
            bool written = true;
            lua_pushnil(L);
            while (written && lua_next(L, -2)) {
                const char* key = lua_type(L, -2) == LUA_TSTRING ? lua_tostring(L, -2) : "";
                const FieldInfo* field = type.described->FindField(key);
                written = field && Write(owner, *field->type, field->Place(place));
                lua_pop(L, 1);
            }
            // When lua_next comes to the end it removes the key itself; after an early stop the
            // key is still there and has to go.
            if (!written)
                lua_pop(L, 1);
            return written;
        }
        return type.write(place, ToValue(type));
    }

    // Nothing takes a table in tables without end.
    Value ToValue(const TypeInfo& type, int depth = 0) {
        constexpr int deepest = 8;
        lua_State* L = m_state.get();
        // Depths 0 to 8 are read and anything deeper becomes an empty value, so a table that
        // contains itself comes to an end.
        if (depth > deepest || !lua_checkstack(L, 4))
            return {};
        switch (lua_type(L, -1)) {
        case LUA_TBOOLEAN:
            return lua_toboolean(L, -1) != 0;
        case LUA_TNUMBER:
            return static_cast<double>(lua_tonumber(L, -1));
        case LUA_TSTRING: {
            std::string text = lua_tostring(L, -1);
            // Text names an asset only where the field wants an object and the caller can look
            // assets up; otherwise it stays text.
            if (type.kind == ValueKind::Object && type.described && m_source.asset)
                return m_source.asset(*type.described, text);
            return text;
        }
        case LUA_TTABLE: {
            std::vector<Value> list;
            // Takes the list part alone, as in { 0, 40 }; named entries are left out. The type
            // stays the same, so texts in a list can name assets too.
            for (size_t i = 1, count = lua_objlen(L, -1); i <= count; ++i) {
                lua_rawgeti(L, -1, static_cast<int>(i));
                list.push_back(ToValue(type, depth + 1));
                lua_pop(L, 1);
            }
            return list;
        }
        default:
            return {};
        }
    }

    // --- References ---

    static SceneObject* FindFrom(SceneObject& from, const std::string& path) {
        // With "Window/Close" asked from Title, a child of Window, the search climbs to Window,
        // finds its name equal to the first part and looks for "Close" below it. The path "Window"
        // alone gives that object itself.
        std::string first = path.substr(0, path.find('/'));
        for (SceneObject* object = &from; object; object = object->Parent()) {
            if (SceneObject* found = object->Find(path))
                return found;
            // The nearest object above with this name decides: when the rest of the path is not
            // below it, the search ends with nothing.
            if (object->Name() == first)
                return first.size() == path.size() ? object : object->Find(path.substr(first.size() + 1));
        }
        return nullptr;
    }

    static void Resolve(const Reference& reference, SceneObject& root) {
        // An empty path means the root of the template.
        SceneObject* target = reference.path.empty() ? &root : FindFrom(*reference.from, reference.path);
        if (!target)
            Fail(reference.where, fmt::format("there is no object \"{}\"", reference.path));
        Value value;
        if (!reference.method.empty()) {
            bool heard = false;
            // Checked while reading, so that a misspelt method is told with its line and not first
            // noticed when the callback is used.
            for (Component* component : target->Components())
                heard |= component->Class().FindMethod(reference.method) != nullptr;
            if (!heard)
                Fail(reference.where,
                     fmt::format("no component of \"{}\" has a method {}", target->Name(), reference.method));
            value = CallByName(target, reference.method);
        } else if (reference.wanted && reference.wanted->IsA(ClassOf<Component>())) {
            Component* component = target->GetComponent(*reference.wanted);
            if (!component)
                Fail(reference.where, fmt::format("\"{}\" has no {}", target->Name(), reference.wanted->Name()));
            value = component;
        } else {
            // Also taken when the field's type names no class; then `set` decides whether an
            // object fits.
            value = target;
        }
        if (!reference.set(value))
            Fail(reference.where, "this field takes no reference");
    }

    // Only referred to, so it must outlive the reader; in ReadTemplate it lives until the call
    // ends.
    const TemplateSource& m_source;
    std::unique_ptr<lua_State, void (*)(lua_State*)> m_state;
    std::vector<Reference> m_references;
    std::map<std::string, std::string> m_texts; // by file name
    bool m_hasWidgets = false;
    int m_depth = 0;
};

} // namespace

SceneObject* ReadTemplate(const std::string& text, const std::string& fileName, const TemplateSource& source) {
    return Reader(source).Read(text, fileName);
}

} // namespace engine
