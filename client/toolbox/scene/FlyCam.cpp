/*
 * WaypointCam collects a tree of objects into one static list, and FlyCam steers its own object
 * along that list, frame by frame. The list is shared by all cameras, and the WaypointCam created
 * last decides what is in it.
 */
#include "client/toolbox/scene/FlyCam.h"

#include "engine/objects/Frame.h"

namespace client {

namespace {

// Parents come before their children. An inactive object also keeps out everything below it.
void AddWithBelow(SceneObject& object, std::vector<Ref<SceneObject>>& list) {
    if (!object.IsActive())
        return;
    list.push_back(&object);
    for (SceneObject* child : object.Children())
        AddWithBelow(*child, list);
}

} // namespace

void WaypointCam::OnCreate() {
    waypoints.clear();
    AddWithBelow(Owner(), waypoints);
}

void FlyCam::OnFrame() {
    std::vector<Ref<SceneObject>>& waypoints = WaypointCam::waypoints;
    std::erase(waypoints, nullptr); // those of a place that was left
    if (waypoints.empty())
        return;
    // The list may have become shorter since the last frame, so the index is checked before it is
    // used.
    if (currentWaypoint < 0 || currentWaypoint >= static_cast<int32_t>(waypoints.size()))
        currentWaypoint = 0;
    Vector3 target = waypoints[static_cast<size_t>(currentWaypoint)]->Position();
    // Measured in the camera's own space before it turns and moves, so reaching a waypoint is
    // noticed from where the frame began.
    Vector3 seen = Owner().PointToLocal(target);

    auto seconds = static_cast<float>(Frame::Delta());
    Quaternion before = Owner().Rotation();
    Owner().LookAt(target);
    // LookAt has already turned fully; this goes back to a part of that turn, 2% for 0.02 seconds
    // at speed 1. The clamp keeps a long frame from turning past the target.
    Owner().SetRotation(glm::slerp(before, Owner().Rotation(), std::clamp(seconds * rotateSpeed, 0.0f, 1.0f)));
    Owner().SetPosition(Owner().Position() + Owner().Forward() * moveSpeed * seconds);

    if (glm::length(seen) < magnitudeMax)
        currentWaypoint = (currentWaypoint + 1) % static_cast<int32_t>(waypoints.size());
}

DESCRIBE(WaypointCam) {
    FIELD(waypoints);
}

DESCRIBE(FlyCam) {
    FIELD(currentWaypoint);
    FIELD(rotateSpeed);
    FIELD(moveSpeed);
    FIELD(magnitudeMax);
}

} // namespace client
