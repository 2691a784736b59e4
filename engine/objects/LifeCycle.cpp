/*
 * Takes components through creation, enabling, start, frame steps and their end, steered by flags
 * on the objects and by the lists below. Refresh settles activity down a tree and puts components
 * that begin to run on the lists, which the frame stages then work through. Destroying goes in
 * stages: Destroy queues an object, RunDestroys ends its tree and buries it, and FreeBuried
 * releases the Refs before it deletes. A flag is set before the step that belongs to it is called,
 * so nested calls see the new state.
 */
#include "engine/objects/LifeCycle.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// A component that stops running stays listed until the next frame stage sorts it out.
// m_inFrameList tells that it is still here, so that switching it off and on doesn't list it
// twice.
std::vector<Component*> g_frameList;
std::vector<Component*> g_lateList;
std::vector<Component*> g_toStart;
std::vector<SceneObject*> g_destroyed; // gone from the tree, their end is due at the end of the frame
// Ended, their memory stands until the end of the frame, and longer when hundreds go at once. The list outlives the
// statics that end others as the program closes.
std::vector<Object*>& g_buried = *new std::vector<Object*>;
size_t g_released = 0, g_freed = 0; // of those, from the first one on
SceneObject* g_application = nullptr;

// Components that the current changes touch. Nested changes use the room behind the outer ones.
std::vector<Component*> g_touched;

// A std::exception from a step ends here in the log, so the caller goes on with its next component
// and its own bookkeeping.
void CallStep(Component& component, void (Component::*step)(), const char* name) {
    try {
        (component.*step)();
    } catch (const std::exception& error) {
        LogLine(LogKind::Exception, fmt::format("{} of {} on \"{}\" failed: {}", name, component.Class().Name(),
                                                component.Owner().Name(), error.what()));
    }
}

} // namespace

// Made on first use and never deleted, so the list can still be asked while statics are being
// destroyed.
std::vector<SceneObject*>& LifeCycle::Roots() {
    static auto* roots = new std::vector<SceneObject*>;
    return *roots;
}

// Reads the parent's stored state, so parents must be updated before their children. The result
// tells whether anything changed.
bool LifeCycle::UpdateActivity(SceneObject& object) {
    bool above = object.m_parent ? object.m_parent->m_activeInTree : true;
    bool active = object.m_active && above && !object.m_template;
    if (active == object.m_activeInTree)
        return false;
    object.m_activeInTree = active;
    return true;
}

// An object whose state stays as it was ends the descent, since its children take nothing but that
// state from above.
void LifeCycle::Collect(SceneObject& object) {
    if (!UpdateActivity(object))
        return;
    g_touched.insert(g_touched.end(), object.m_components.begin(), object.m_components.end());
    for (SceneObject* child : object.m_children)
        Collect(*child);
}

void LifeCycle::Refresh(SceneObject& object) {
    // What is hung below an object whose end is over goes after it.
    if (object.m_parent && object.m_parent->m_ended)
        return Destroy(object);
    // Remembers where this call's part begins. If it holds entries 0 to 2, a Refresh nested in a
    // step appends from 3 on and cuts the list back to 3 before it returns. The loops go by index
    // because such growth may move the list.
    size_t begin = g_touched.size();
    Collect(object);
    size_t end = g_touched.size();
    for (size_t i = begin; i < end; ++i)
        Create(*g_touched[i]);
    // A second round, so that all components touched here have had their OnCreate before the first
    // OnEnable among them.
    for (size_t i = begin; i < end; ++i)
        UpdateRunning(*g_touched[i]);
    g_touched.resize(begin);
}

void LifeCycle::Refresh(Component& component) {
    Create(component);
    UpdateRunning(component);
}

void LifeCycle::Create(Component& component) {
    if (component.m_created || component.m_destroyed || !component.m_owner->m_activeInTree)
        return;
    // Set before the step: a Refresh from within OnCreate would otherwise create the component
    // again.
    component.m_created = true;
    if (component.Class().Steps() & Component::HasCreate)
        CallStep(component, &Component::OnCreate, "OnCreate");
}

void LifeCycle::UpdateRunning(Component& component) {
    bool active = component.m_owner->m_activeInTree && !component.m_destroyed;
    // Routines end with the activity of the object or with the component itself. Merely disabling
    // the component leaves them going.
    if (!active && component.m_hasRoutines)
        component.StopAllRoutines();
    bool running = active && component.m_enabled && component.m_created;
    if (running == component.m_running)
        return;
    // Set before OnEnable or OnDisable, so that a nested change compares with the new state and
    // calls the opposite step if it has to.
    component.m_running = running;
    uint32_t steps = component.Class().Steps();
    if (!running) {
        if (steps & Component::HasDisable)
            CallStep(component, &Component::OnDisable, "OnDisable");
        return;
    }
    // Queued once before its first start. If it is switched off again before its turn, RunStarts
    // passes over it, and the next time it runs it is queued anew.
    if (!component.m_started && !component.m_waitsForStart) {
        component.m_waitsForStart = true;
        g_toStart.push_back(&component);
    }
    if ((steps & Component::HasFrame) && !component.m_inFrameList) {
        component.m_inFrameList = true;
        g_frameList.push_back(&component);
    }
    if ((steps & Component::HasLateFrame) && !component.m_inLateList) {
        component.m_inLateList = true;
        g_lateList.push_back(&component);
    }
    if (steps & Component::HasEnable)
        CallStep(component, &Component::OnEnable, "OnEnable");
}

void LifeCycle::RunStarts() {
    // Starting one may add others; they start in the same round.
    for (size_t i = 0; i < g_toStart.size(); ++i) {
        // Refers to the component, not to the place in the list, so it holds when OnStart makes
        // the list grow.
        Component& component = *g_toStart[i];
        component.m_waitsForStart = false;
        if (!component.m_running || component.m_started)
            continue;
        component.m_started = true;
        if (component.Class().Steps() & Component::HasStart)
            CallStep(component, &Component::OnStart, "OnStart");
    }
    g_toStart.clear();
}

namespace {

// Steps the application object's components first. What joins the list meanwhile waits for the next frame.
void RunList(std::vector<Component*>& list, void (Component::*step)(), const char* name) {
    size_t count = list.size();
    for (bool applicationsTurn : {true, false}) {
        if (applicationsTurn && !g_application)
            continue;
        for (size_t i = 0; i < count; ++i) {
            Component& component = *list[i];
            // Asked when its turn comes, not before the round, so a component that an earlier step
            // switched off is left out.
            if (component.IsRunning() && (&component.Owner() == g_application) == applicationsTurn)
                CallStep(component, step, name);
        }
    }
}

} // namespace

void LifeCycle::RunFrameSteps() {
    // The single = is meant: it stores the running state in the flag and drops those that don't
    // run. Flag and list thus agree, and UpdateRunning can list a component again later.
    std::erase_if(g_frameList, [](Component* c) { return !(c->m_inFrameList = c->m_running); });
    RunList(g_frameList, &Component::OnFrame, "OnFrame");
}

void LifeCycle::RunLateSteps() {
    std::erase_if(g_lateList, [](Component* c) { return !(c->m_inLateList = c->m_running); });
    RunList(g_lateList, &Component::OnLateFrame, "OnLateFrame");
}

// Takes the object out of the tree and queues it; OnDestroy follows when RunDestroys reaches it.
// The flag keeps an object from being queued twice.
void LifeCycle::Destroy(SceneObject& object) {
    if (object.m_destroyed)
        return;
    object.LeaveTree();
    object.m_destroyed = true;
    g_destroyed.push_back(&object);
    object.TellPlaceChanged();
}

void LifeCycle::End(Component& component) {
    if (component.m_destroyed)
        return;
    // Comes first because UpdateRunning reads it: the component then counts as inactive, its
    // routines stop, and OnDisable is called if it was running. OnDestroy follows after that, and
    // only for a component that was created.
    component.m_destroyed = true;
    if (component.m_hasCalls)
        component.CancelAllCalls();
    UpdateRunning(component);
    if (component.m_created && (component.Class().Steps() & Component::HasDestroy))
        CallStep(component, &Component::OnDestroy, "OnDestroy");
}

void LifeCycle::EndTree(SceneObject& object) {
    // Makes a Destroy of this object from one of the steps below return at once.
    object.m_destroyed = true;
    // Steps may add, remove and reorder parts, so the round is repeated until it finds nothing more to end.
    for (bool isOver = false; !isOver;) {
        isOver = true;
        for (size_t i = 0; i < object.m_components.size(); ++i) {
            if (object.m_components[i]->m_destroyed)
                continue;
            isOver = false;
            End(*object.m_components[i]);
        }
        for (size_t i = 0; i < object.m_children.size(); ++i) {
            if (object.m_children[i]->m_destroyed)
                continue;
            isOver = false;
            EndTree(*object.m_children[i]);
        }
    }
    // Set after the last step. From now on Refresh sends whatever is hung below this object to
    // Destroy, as no further round would find it here.
    object.m_ended = true;
    object.m_activeInTree = false;
    Bury(object);
}

void LifeCycle::Bury(Object& object) {
    g_buried.push_back(&object);
}

void LifeCycle::RunDestroys() {
    // Goes by index and asks the size anew: a step may destroy further objects, which then end in
    // this same call.
    for (size_t i = 0; i < g_destroyed.size(); ++i)
        EndTree(*g_destroyed[i]);
    g_destroyed.clear();
    if (!g_buried.empty())
        FreeBuried();
}

// From now on every reference to them reads as none.
void LifeCycle::ReleaseBuried() {
    // The lists hold bare pointers, so ended components must leave them before any memory is
    // freed.
    auto isDestroyed = [](Component* c) { return c->m_destroyed; };
    std::erase_if(g_frameList, isDestroyed);
    std::erase_if(g_lateList, isDestroyed);
    std::erase_if(g_toStart, isDestroyed);
    for (; g_released < g_buried.size(); ++g_released) {
        Object* object = g_buried[g_released];
        object->ReleaseRefs();
        if (object == g_application)
            g_application = nullptr;
        // EndTree buries the object but not its components, so their Refs are released through
        // their owner.
        if (auto* sceneObject = dynamic_cast<SceneObject*>(object)) {
            for (Component* component : sceneObject->m_components)
                component->ReleaseRefs();
        }
    }
}

void LifeCycle::FreeBuried() {
    // Bounds the time spent deleting in one call. What is left waits for the next RunDestroys,
    // which goes on from g_freed.
    constexpr double mostSeconds = 0.002;
    double end = Clock::Seconds() + mostSeconds;
    if (g_released < g_buried.size())
        ReleaseBuried(); // all at once, so that no destructor finds another object half gone
    // A destructor may destroy assets of its own.
    while (g_freed < g_buried.size() && Clock::Seconds() < end)
        delete g_buried[g_freed++];
    // A destructor may bury another object, which the loop can free before ReleaseBuried has seen
    // it. With 5 released and 6 freed, g_released moves up to 6; otherwise the next release would
    // touch freed memory.
    g_released = std::max(g_released, g_freed);
    if (g_freed < g_buried.size())
        return;
    g_buried.clear();
    g_released = g_freed = 0;
}

// A scene object takes its own way through the queue. A component ends here and now, while its
// memory waits in g_buried. For other objects a Ref that already reads as none shows that they
// were released before.
void LifeCycle::DestroyNow(Object& object) {
    if (auto* sceneObject = dynamic_cast<SceneObject*>(&object))
        return sceneObject->Destroy();
    if (auto* component = dynamic_cast<Component*>(&object)) {
        if (component->m_destroyed)
            return;
        End(*component);
        // Left in the owner's list, it would be reached through the owner after its memory is
        // gone.
        std::erase(component->m_owner->m_components, component);
    } else if (!Ref<Object>(&object)) {
        return; // it is on its way already
    }
    object.ReleaseRefs();
    Bury(object);
}

void LifeCycle::SetApplication(SceneObject* object) {
    g_application = object;
}
SceneObject* LifeCycle::Application() {
    return g_application;
}

// Gathers the listeners before calling the first one, so steps may change the tree freely. Held as
// Refs, those released meanwhile read as none and are skipped.
void LifeCycle::Tell(uint32_t step, void (Component::*method)(), const char* name) {
    std::vector<Ref<Component>> listeners;
    auto collect = [&](SceneObject& root) {
        root.VisitComponentsBelow(ClassOf<Component>(), false, [&](Component& component) {
            if (component.m_running && (component.Class().Steps() & step))
                listeners.push_back(&component);
        });
    };
    if (g_application)
        collect(*g_application);
    for (SceneObject* root : Roots()) {
        if (root != g_application)
            collect(*root);
    }
    for (const Ref<Component>& listener : listeners) {
        if (Component* component = listener.Get())
            CallStep(*component, method, name);
    }
}

void LifeCycle::FindSurvivors(SceneObject& object, std::vector<SceneObject*>& survivors) {
    if (object.m_survives) {
        survivors.push_back(&object);
        // What hangs below a survivor goes with it, so there is no need to look further down.
        return;
    }
    for (SceneObject* child : object.m_children)
        FindSurvivors(*child, survivors);
}

void LifeCycle::EndScene() {
    std::vector<SceneObject*> survivors;
    for (SceneObject* root : Roots())
        FindSurvivors(*root, survivors);
    // Moved only after the search is complete, since moving changes the lists of children it
    // walks.
    for (SceneObject* survivor : survivors)
        survivor->SetParentKeepWorld(nullptr);
    // A copy, because Destroy takes roots out of the original.
    std::vector<SceneObject*> roots = Roots();
    for (SceneObject* root : roots) {
        if (!root->m_survives)
            Destroy(*root);
    }
    RunDestroys();
}

void LifeCycle::TellSceneLoaded() {
    Tell(Component::HasSceneLoaded, &Component::OnSceneLoaded, "OnSceneLoaded");
}
void LifeCycle::TellQuit() {
    Tell(Component::HasQuit, &Component::OnQuit, "OnQuit");
}

void LifeCycle::DestroyAll() {
    while (!Roots().empty())
        Destroy(*Roots().back());
    // One call may run out of its time for deleting, so it is repeated until nothing is buried.
    do {
        RunDestroys();
    } while (!g_buried.empty());
}

} // namespace engine
