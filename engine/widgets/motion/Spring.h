// Draws its object to a place, fast at first and gently at the end; a scroll view scrolls there. Enabled means
// running: it disables itself when it has arrived.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

class Spring : public Component {
    DESCRIBED(Spring, Component)

public:
    Vector3 target{0};   // in the parent's space
    float strength = 10; // how much of the way it makes in a second, as an exponent
    bool usesRealTime = true;
    CallbackList<void(Spring*)> onFinished;

    // One for each object; a new target replaces the old one.
    static Spring* Begin(SceneObject& object, const Vector3& target, float strength = 10);

    void OnEnable() override;
    void OnDisable() override;

private:
    void Advance(float seconds);
    void MoveTo(const Vector3& position);
    static void RunAll();
};

} // namespace engine
