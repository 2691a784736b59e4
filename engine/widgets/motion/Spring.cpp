#include "engine/widgets/motion/Spring.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Frame.h"
#include "engine/widgets/lists/ScrollView.h"

namespace engine {

namespace {

// Nobody sees less than that.
constexpr float arrived = 0.1f;

std::vector<Spring*> g_running;

} // namespace

DESCRIBE(Spring) {
    FIELD(target);
    FIELD(strength);
    FIELD(usesRealTime);
    FIELD(onFinished);
    METHOD(Begin);
}

Spring* Spring::Begin(SceneObject& object, const Vector3& target, float strength) {
    auto* spring = object.GetOrAddComponent<Spring>();
    spring->target = target;
    spring->strength = strength;
    spring->onFinished.Clear();
    spring->SetEnabled(true);
    return spring;
}

void Spring::OnEnable() {
    static const JoinsFrame joined(Stage::Springs, RunAll);
    g_running.push_back(this);
}

void Spring::OnDisable() {
    std::erase(g_running, this);
}

void Spring::RunAll() {
    std::vector<Spring*> running = g_running;
    for (Spring* spring : running) {
        if (spring->IsRunning())
            spring->Advance(static_cast<float>(spring->usesRealTime ? Frame::RealDelta() : Frame::Delta()));
    }
}

void Spring::Advance(float seconds) {
    Vector3 position = Owner().LocalPosition();
    Vector3 next = position + (target - position) * (1 - std::exp(-strength * seconds));
    if (glm::distance(next, target) > arrived)
        return MoveTo(next);
    MoveTo(target);
    SetEnabled(false);
    onFinished(this);
}

void Spring::MoveTo(const Vector3& position) {
    if (auto* view = GetComponent<ScrollView>())
        view->MoveBy(position - Owner().LocalPosition());
    else
        Owner().SetLocalPosition(position);
}

} // namespace engine
