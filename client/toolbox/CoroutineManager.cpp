#include "client/toolbox/CoroutineManager.h"

#include "client/toolbox/AnimationNames.h"
#include "engine/objects/SceneObject.h"

namespace client {

namespace {

Routine CallAfter(float time, Callback<void()> fun) {
    co_await Seconds(time);
    fun();
}

// Close before its end a clip is taken for finished, so that the next one can blend in.
Routine CallAtEnd(Ref<ClipState> state, Callback<void()> fun) {
    auto hasEnded = [&] { return state->NormalizedTime() >= 1 || state->NormalizedTime() == 0; };
    while (state && !hasEnded()) {
        co_await EndOfFrame();
        if (state && state->NormalizedTime() >= 0.95f)
            break;
    }
    if (state)
        state->SetNormalizedTime(0.99f);
    fun();
}

} // namespace

void CoroutineManager::Init(Component& main) {
    s_main = &main;
}

// None when the private host is asked for but does not exist.
Component* CoroutineManager::Host(bool isPrivate) {
    return isPrivate || !s_main ? static_cast<Component*>(s_private.Get()) : s_main.Get();
}

RoutineHandle CoroutineManager::StartCoroutine(Routine routine, bool bDestroyWhenLoadLevel, std::string_view name) {
    Component* host = Host(bDestroyWhenLoadLevel);
    if (!host) {
        s_private = SceneObject::Make("CoroutineManager")->AddComponent<CoroutineBehaviour>();
        host = s_private.Get();
    }
    RoutineHandle handle = host->StartRoutine(std::move(routine), name);
    MiniszieRoutineList();
    if (handle.IsRunning())
        s_routines.push_back({host->Owner().Name() + ": " + std::string(name), handle});
    return handle;
}

void CoroutineManager::StopCoroutine(std::string_view name, bool bFlag) {
    if (Component* host = Host(bFlag))
        host->StopRoutines(name);
}

void CoroutineManager::DelayFunction(float time, Callback<void()> fun) {
    StartCoroutine(CallAfter(time, std::move(fun)), false, "DelayFunction");
}

void CoroutineManager::PlayAnimEndCallFunction(Animation* animation, EAnimName eName, Callback<void()> fun) {
    std::string name = ask::animationName(eName);
    ClipState* state = animation ? animation->State(name) : nullptr;
    if (!state) {
        fun();
        return;
    }
    state->speed = 1;
    state->SetNormalizedTime(0.01f);
    animation->Play(name);
    StartCoroutine(CallAtEnd(state, std::move(fun)), false, "PlayAnimEndCallFunction");
}

int CoroutineManager::DebugGetCoroutineCount() {
    MiniszieRoutineList();
    return static_cast<int>(s_routines.size());
}

std::string CoroutineManager::DumpCoroutines() {
    MiniszieRoutineList();
    std::string text = "DumpCoroutines\n";
    for (const CoroutineInfo& routine : s_routines)
        text += " " + routine.desc + "\n";
    return text + "  count: " + std::to_string(s_routines.size()) + "\n";
}

void CoroutineManager::MiniszieRoutineList() {
    std::erase_if(s_routines, [](const CoroutineInfo& routine) { return !routine.obj.IsRunning(); });
}

DESCRIBE(CoroutineBehaviour) {}

} // namespace client
