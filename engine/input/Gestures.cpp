/*
 * Turns the touches of each frame into calls of the gesture callbacks. Run lets FollowFingers
 * bring g_fingers up to date, then hands a single finger to Swipe and a pair to Pinch; with three
 * or more, nothing is called. What lies under a finger is looked up once, when it is put down, and
 * stays with it.
 */
#include "engine/input/Gestures.h"

#include <algorithm>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/physics/Physics.h"

namespace engine {

namespace {

constexpr float swipeThreshold = 10; // pixels that a resting finger may tremble

struct Finger {
    Touch touch;
    Vector2 start;
    Ref<SceneObject> object;
    bool isOnWidget;
    bool swipes;
};

std::vector<Finger> g_fingers; // while they are on the screen, in the order in which they came
bool g_enabled = false;

Ref<SceneObject> ObjectAt(const Vector2& position) {
    Camera* camera = Camera::Main();
    std::optional<RayHit> hit;
    if (camera)
        hit = Physics::CastRay(camera->RayThrough(position), camera->layers & Gestures::objectLayers);
    return hit ? &hit->Object() : nullptr;
}

void Swipe(Finger& finger) {
    const Touch& touch = finger.touch;
    Gesture gesture{.position = touch.position,
                    .movement = touch.movement,
                    .way = touch.position - finger.start,
                    .object = finger.object,
                    .isOnWidget = finger.isOnWidget};
    // Once set, this holds until the finger is gone, even if it returns to its start. A way of (6,
    // 8) is 10 long and not enough yet.
    finger.swipes = finger.swipes || glm::length(gesture.way) > swipeThreshold;
    if (finger.swipes && touch.movement != Vector2(0))
        Gestures::onSwipe(gesture);
    // A finger that never left its place is let go without a call.
    if (finger.swipes && touch.released)
        Gestures::onSwipeEnd(gesture);
}

void Pinch(const Finger& a, const Finger& b) {
    // Taking off the movement gives the positions one frame ago: fingers now at 100 and 300 that
    // each moved 10 outwards were 180 apart and are 200 now, so pinch is 20.
    float before = glm::distance(a.touch.position - a.touch.movement, b.touch.position - b.touch.movement);
    Gesture gesture{.position = (a.touch.position + b.touch.position) / 2.0f,
                    .movement = (a.touch.movement + b.touch.movement) / 2.0f,
                    .pinch = glm::distance(a.touch.position, b.touch.position) - before,
                    .object = a.object ? a.object : b.object,
                    .isOnWidget = a.isOnWidget || b.isOnWidget};
    if (gesture.pinch < 0)
        Gestures::onPinchIn(gesture);
    else if (gesture.pinch > 0)
        Gestures::onPinchOut(gesture);
}

void FollowFingers() {
    // Released fingers go one frame late, so that Swipe still sees the release and can call
    // onSwipeEnd.
    std::erase_if(g_fingers, [](const Finger& finger) { return finger.touch.released; });
    for (const Touch& touch : Input::Touches()) {
        auto known = std::ranges::find(g_fingers, touch.id, [](const Finger& finger) { return finger.touch.id; });
        if (known != g_fingers.end())
            known->touch = touch;
        else if (touch.pressed && touch.id >= -1)
            g_fingers.push_back(
                {touch, touch.position, ObjectAt(touch.position), Gestures::isWidgetAt(touch.position), false});
    }
}

void Run() {
    if (!g_enabled)
        return;
    FollowFingers();
    if (g_fingers.size() == 1)
        Swipe(g_fingers[0]);
    else if (g_fingers.size() == 2)
        Pinch(g_fingers[0], g_fingers[1]);
}

} // namespace

bool Gestures::IsEnabled() {
    return g_enabled;
}

void Gestures::SetEnabled(bool enabled) {
    // Being static, this joins the frame once, however often it is called. Run stays joined after
    // disabling and returns at once.
    static const JoinsFrame joined(Stage::Input, Run);
    g_enabled = enabled;
    g_fingers.clear();
}

} // namespace engine
