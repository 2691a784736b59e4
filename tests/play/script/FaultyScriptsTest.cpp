// Whatever a script does with what it can reach, the client goes on: an error ends the script alone.
#include <cstring>
#include <deque>
#include <set>

#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/objects/Scene.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

using Statements = std::vector<std::string>;

const std::string aMoment = "-- a few frames";
constexpr std::string_view endings[] = {"Quit"}; // what is meant to end the game

// One thing of each class that scripts find in the running client, by the name of its class.
class Finds {
public:
    Finds() {
        for (SceneObject* root : Scene::Roots())
            Add(root);
        for (const ClassInfo* info : ClassInfo::All()) {
            for (const FieldInfo& field : info->Fields()) {
                if (field.fixedPlace)
                    Add(field.Get(nullptr));
            }
            for (const MethodInfo& method : info->Methods()) {
                if (method.isStatic && (method.name == "Sp" || method.name == "SP"))
                    Add(method.call(nullptr, {}));
            }
        }
        for (int panel : XUIManager::SP().Panels()) // most of their windows are closed
            Add(XUIManager::SP().GetUIControl(panel));
        while (!m_next.empty()) {
            Value thing = m_next.front();
            m_next.pop_front();
            LookInto(thing);
        }
    }

    const std::map<std::string_view, Value>& All() const { return m_found; }
    // Itself, or of a class derived from it.
    std::string_view NameFor(const ClassInfo& wanted) const {
        if (m_found.contains(wanted.Name()))
            return wanted.Name();
        auto found = std::ranges::find_if(m_found, [&](const auto& entry) {
            const ClassInfo* info = ClassInfo::Find(entry.first);
            return info && info->IsA(wanted);
        });
        return found == m_found.end() ? "" : found->first;
    }

private:
    void Add(const Value& value) {
        Object* object = value.Is<Object*>() ? value.As<Object*>() : nullptr;
        const Box* box = std::get_if<Box>(&ValueAccess::Data(value));
        if (box && box->type->list) {
            for (size_t i = 0; i < std::min<size_t>(box->type->list->size(box->data.get()), 3); ++i)
                Add(box->type->list->get(box->data.get(), i));
        } else if (box && box->type->map) {
            for (const Value& key : box->type->map->keys(box->data.get()))
                Add(box->type->map->get(box->data.get(), key));
        } else if (const ClassInfo* info = object ? &object->Class() : box ? value.DescribedClass() : nullptr) {
            bool isNew = m_seen.insert(info).second;
            if (isNew && !info->Name().empty())
                m_found.emplace(info->Name(), value);
            if (isNew || (dynamic_cast<SceneObject*>(object) && m_nodes.insert(object).second))
                m_next.push_back(value);
        }
    }
    void LookInto(const Value& thing) {
        auto* object = thing.Is<Object*>() ? thing.As<Object*>() : nullptr;
        if (auto* node = dynamic_cast<SceneObject*>(object)) {
            for (Component* component : node->Components())
                Add(component);
            for (SceneObject* child : node->Children())
                Add(child);
        }
        const void* self = object ? object : std::get<Box>(ValueAccess::Data(thing)).data.get();
        for (const ClassInfo* info = thing.DescribedClass(); info; info = info->Base()) {
            for (const FieldInfo& field : info->Fields()) {
                if (!field.fixedPlace)
                    Add(field.Get(self));
            }
        }
    }

    std::map<std::string_view, Value> m_found;
    std::set<const ClassInfo*> m_seen;
    std::set<const Object*> m_nodes;
    std::deque<Value> m_next;
};

// What a script may give where this type is wanted, from nothing to what would be right.
Statements GiftsFor(const TypeInfo& type, const Finds& finds) {
    switch (type.kind) {
    case ValueKind::Bool:
        return {"true", "false"};
    case ValueKind::Text:
        return {"''", "'7'", "'a;b,c|%d[-]{0}\\\\'"};
    case ValueKind::Vector2:
    case ValueKind::Vector3:
    case ValueKind::Vector4:
    case ValueKind::Quaternion:
    case ValueKind::Color:
        return {std::string(type.name) + "()", std::string(type.name) + "(0/0, 1e30, -1)"};
    case ValueKind::Class:
        return {"nil", "Component", "SceneObject"};
    case ValueKind::Callback:
        return {"nil", "print", "function() error('torn') end"};
    case ValueKind::ScriptTable:
        return {"nil", "{}"};
    case ValueKind::List: {
        Statements lists{"{}", "{nil}"};
        for (const std::string& element : GiftsFor(*type.list->element, finds))
            lists.push_back("{" + element + ", " + element + "}");
        return lists;
    }
    case ValueKind::None:
        return {"nil", "{}", "-1", "''", "ended"};
    case ValueKind::Object:
    case ValueKind::Record: {
        Statements things{"nil", "ended"};
        if (std::string_view name = type.described ? finds.NameFor(*type.described) : ""; !name.empty())
            things.push_back("found." + std::string(name));
        return things;
    }
    case ValueKind::Map:
        return {"nil", "{}"};
    default:
        return {"0", "-1", "300", "0/0"};
    }
}

// Calls with as many different arguments as the one with the most gifts needs, and one without any. A routine runs.
void AddCalls(Statements& statements, const std::string& call, const MethodInfo& method, const Finds& finds) {
    bool isRoutine = method.result->name == "Routine";
    auto add = [&](const std::string& arguments) {
        std::string whole = call + "(" + arguments + ")";
        statements.push_back(isRoutine ? "LogicApp.SP():StartRoutine(" + whole + ")" : whole);
    };
    std::vector<Statements> gifts;
    size_t most = 1;
    for (const TypeInfo* type : method.arguments) {
        gifts.push_back(GiftsFor(*type, finds));
        most = std::max(most, gifts.back().size());
    }
    if (!gifts.empty())
        add("");
    for (size_t i = 0; i < most; ++i) {
        std::string arguments;
        for (const Statements& gift : gifts)
            arguments += (arguments.empty() ? "" : ", ") + gift[i % gift.size()];
        add(arguments);
    }
}

// What can be done with the list or map that stands there, down to an element that is nothing.
void AddChanges(Statements& statements, const std::string& place, const TypeInfo& type, const Finds& finds) {
    for (const std::string& gift : GiftsFor(type.list ? *type.list->element : *type.map->element, finds)) {
        if (type.list)
            statements.push_back(place + ":Add(" + gift + ")");
        statements.push_back(place + "[0] = " + gift);
    }
}

// Handlers hear events with whatever a script sends.
Statements Events(const ClassInfo& events) {
    Statements all;
    for (const FieldInfo& event : events.Fields()) {
        for (const char* gifts : {"", "-1", "{}, {}, {}", "ended, ended, ended", "'', '', ''", "1, 1, 1, 1, 1"})
            all.push_back(fmt::format("XEventManager.Sp():SendEvent(EEvent.{}, {{{}}})", event.name, gifts));
        all.push_back(aMoment);
    }
    return all;
}

// All that can be done with a thing, or with its class itself: reading, calling, writing, and calling again.
Statements Deeds(const ClassInfo& info, const std::string& it, bool isStatic, const Finds& finds) {
    Statements all, writes, calls;
    for (const ClassInfo* part = &info; part; part = part->Base()) {
        for (const FieldInfo& field : part->Fields()) {
            if (isStatic != (field.fixedPlace != nullptr))
                continue;
            std::string place = it + "." + std::string(field.name);
            all.push_back("local read = " + place);
            if (field.type->kind == ValueKind::Record && field.type->described) {
                for (const FieldInfo& inner : field.type->described->Fields())
                    all.push_back(fmt::format("local read = {0} {0}.{1} = read.{1}", place, inner.name));
            }
            for (const std::string& gift : GiftsFor(*field.type, finds))
                writes.push_back(place + " = " + gift);
            if (field.type->list || field.type->map)
                AddChanges(writes, place, *field.type, finds);
        }
        for (const MethodInfo& method : part->Methods()) {
            bool endsGame = std::ranges::find(endings, method.name) != std::end(endings);
            if (isStatic == method.isStatic && !endsGame)
                AddCalls(calls, it + (isStatic ? "." : ":") + std::string(method.name), method, finds);
        }
    }
    for (const Statements& some : {calls, {aMoment}, writes, {aMoment}, calls, {aMoment}})
        all.insert(all.end(), some.begin(), some.end());
    return all;
}

// With one that is in use, and with new ones that nobody has prepared.
Statements AllDeeds(const ClassInfo& info, const Finds& finds) {
    std::string name(info.Name());
    if (name == "EEvent")
        return Events(info);
    Statements all = Deeds(info, name, true, finds);
    const Statements deeds = Deeds(info, "it", false, finds);
    auto add = [&](const Statements& ways) {
        all.insert(all.end(), ways.begin(), ways.end());
        all.insert(all.end(), deeds.begin(), deeds.end());
    };
    if (finds.All().contains(name))
        add({"it = found." + name});
    if (info.IsA(ClassOf<Component>()))
        add({"it = SceneObject.Make('bare'):AddComponent('" + name + "')"});
    for (const MethodInfo& constructor : info.Constructors()) {
        Statements ways;
        AddCalls(ways, "it = " + name, constructor, finds);
        add(ways);
    }
    return all;
}

class FaultyScripts : public Play {
protected:
    // Copies of this process tell it what they are doing, and what has ended them.
    struct Notes {
        char statement[300];
        char faults[20'000];
    };
    static constexpr size_t lanes = 4; // that run side by side

    // In a copy of the process, since calls sign out or change the place; without what has ended an earlier copy.
    static void Try(const ClassInfo& info, const Finds& finds, Notes& notes) {
        constexpr int mostFaults = 10;
        constexpr rlimit seconds{60, 60}; // of work: what takes longer won't end
        Statements all = AllDeeds(info, finds);
        for (int i = 0; i < mostFaults; ++i) {
            int status = InCopy([&] {
                setrlimit(RLIMIT_CPU, &seconds);
                for (const std::string& statement : all) {
                    strncpy(notes.statement, statement.c_str(), sizeof notes.statement - 1);
                    if (statement == aMoment)
                        StepFor(0.1);
                    else
                        ScriptRuntime::Current()->Run("pcall(function() " + statement + " end)");
                    if (!ScriptRuntime::Current())
                        _exit(1); // the game is over
                }
            });
            if (status == 0)
                return;
            std::string end = WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "the end of the game";
            std::string fault = fmt::format("{}: {}: {}\n", info.Name(), notes.statement, end);
            strncat(notes.faults, fault.c_str(), sizeof notes.faults - strlen(notes.faults) - 1);
            std::erase(all, std::string(notes.statement));
        }
    }

    static pid_t Fork(const std::function<void()>& act) {
        pid_t copy = fork();
        if (copy == 0) {
            act();
            _exit(0);
        }
        return copy;
    }
    static int InCopy(const std::function<void()>& act) {
        int status = -1;
        waitpid(Fork(act), &status, 0);
        return status;
    }

    Notes* notes = static_cast<Notes*>(
        mmap(nullptr, lanes * sizeof(Notes), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};

TEST_F(FaultyScripts, BringNothingDown) {
#if __has_feature(thread_sanitizer)
    GTEST_SKIP() << "the sanitizer can't follow the threads of a copied process";
#endif
    Enter("ada");
    Run("drop 40001 60");
    Run("spawn 103 1");
    StepFor(1);
    LetServersSleep(true);
    ThreadPool::Finish(); // a copy has no threads; jobs run at once from now on
    // The first copy makes all others: it has one thread, so that no lock is held by somebody who isn't there.
    int status = InCopy([&] {
        SetLogToConsole(false);
        Finds finds;
        ScriptRuntime& scripts = *ScriptRuntime::Current();
        auto found = scripts.NewTable();
        for (const auto& [name, thing] : finds.All())
            found->Set(name, thing);
        found->Set("SceneObject", SceneObject::Make("any")); // not the game's own, which ends with it
        scripts.SetGlobal("found", found);
        scripts.Run("ended = SceneObject.Make('ended') ended:Destroy()");
        StepFor(0.1);
        const std::vector<const ClassInfo*> classes = ClassInfo::All();
        std::vector<pid_t> copies;
        for (size_t lane = 0; lane < lanes; ++lane) {
            copies.push_back(Fork([&] {
                for (size_t i = lane; i < classes.size(); i += lanes)
                    Try(*classes[i], finds, notes[lane]);
            }));
        }
        for (pid_t copy : copies) {
            int end = -1;
            if (waitpid(copy, &end, 0); end != 0)
                _exit(1);
        }
    });
    EXPECT_EQ(status, 0);
    for (size_t lane = 0; lane < lanes; ++lane)
        EXPECT_STREQ(notes[lane].faults, "");
}

} // namespace

} // namespace client
