// Runs the steps of all components at their time, and ends what was destroyed. Only the engine uses it; how a
// component sees its life is told in Component.h.
//
// Every change, whoever causes it, ends in the same two questions for each component touched: must it be created,
// and should it be running? Steps may therefore change anything, themselves included: what a nested change has
// already settled, the outer one finds settled. Memory stands until the end of the frame, so nobody who is in the
// middle of a step loses the ground.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace engine {

class Component;
class Object;
class SceneObject;

class LifeCycle {
public:
    static std::vector<SceneObject*>& Roots();

    // After a change of activity or parent: brings the object and all below it to their right state.
    static void Refresh(SceneObject& object);
    static void Refresh(Component& component);

    static void Destroy(SceneObject& object);
    static void DestroyNow(Object& object);

    // The stages of a frame.
    static void RunStarts();
    static void RunFrameSteps();
    static void RunLateSteps();
    static void RunDestroys();

    static void SetApplication(SceneObject* object);
    static SceneObject* Application();
    // Destroys all objects but the surviving ones, which move to the root when their parents go.
    static void EndScene();
    static void TellSceneLoaded();
    static void TellQuit();

    // Ends everything in the scene at once, survivors too; for the end of the program and between tests.
    static void DestroyAll();

private:
    static bool UpdateActivity(SceneObject& object);
    static void Collect(SceneObject& object);
    static void Create(Component& component);
    static void UpdateRunning(Component& component);
    static void End(Component& component);
    static void EndTree(SceneObject& object);
    static void Tell(uint32_t step, void (Component::*method)(), const char* name);
    static void Bury(Object& object);
    static void ReleaseBuried();
    static void FreeBuried();
    static void FindSurvivors(SceneObject& object, std::vector<SceneObject*>& survivors);
};

} // namespace engine
