// Flies a camera through a place, from one waypoint to the next and round again, to look for what is slow or broken.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

// Its object and the active ones below it are the waypoints, in this order.
class WaypointCam : public Component {
    DESCRIBED(WaypointCam, Component)

public:
    static inline std::vector<Ref<SceneObject>> waypoints;

    void OnCreate() override;
};

class FlyCam : public Component {
    DESCRIBED(FlyCam, Component)

public:
    int32_t currentWaypoint = 0;
    float rotateSpeed = 1;   // how much of the turn it makes in a second
    float moveSpeed = 10;    // a second
    float magnitudeMax = 10; // the distance at which a waypoint is reached

    void OnFrame() override;
};

} // namespace client
