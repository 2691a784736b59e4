// Starts routines for code that is no component itself.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/animation/Animation.h"
#include "engine/objects/Routine.h"

namespace client {

enum class EAnimName : int;

// What routines run on that end with their scene.
class CoroutineBehaviour : public Component {
    DESCRIBED(CoroutineBehaviour, Component)
};

class CoroutineManager {
public:
    // The host of all routines that outlive scenes: the application object.
    static void Init(Component& main);

    // With the flag, and also before Init, the routine ends when the next scene is loaded.
    static RoutineHandle StartCoroutine(Routine routine, bool bDestroyWhenLoadLevel = false,
                                        std::string_view name = {});
    static void StopCoroutine(std::string_view name, bool bFlag = false);
    // A handle knows its host, whatever the flag says.
    static void StopCoroutine(RoutineHandle routine, bool bFlag = false) { routine.Stop(); }

    // Once, after so many seconds of game time.
    static void DelayFunction(float time, Callback<void()> fun);
    // Once, when the animation has played to its end, was stopped or can't be played.
    static void PlayAnimEndCallFunction(Animation* animation, EAnimName eName, Callback<void()> fun);

    // The routines that run now.
    static int DebugGetCoroutineCount();
    static std::string DumpCoroutines();
    static void MiniszieRoutineList();

private:
    struct CoroutineInfo {
        std::string desc;
        RoutineHandle obj;
    };

    static Component* Host(bool isPrivate);

    static inline Ref<Component> s_main;
    static inline Ref<CoroutineBehaviour> s_private;
    static inline std::vector<CoroutineInfo> s_routines;
};

} // namespace client
