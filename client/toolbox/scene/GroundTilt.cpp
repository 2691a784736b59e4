/*
 * Follows its parent late in the frame: it samples the ground in the middle and at four points
 * around it, then sets its own height and lean from them. While the parent's move count stays the
 * same nothing is sampled, so a change of the ground alone isn't noticed.
 */
#include "client/toolbox/scene/GroundTilt.h"

#include <glm/gtx/quaternion.hpp>

#include "client/core/ask/Ground.h"
#include "client/core/XEventManager.h"

namespace client {

namespace {

constexpr float steepest = 1; // more is a wall, and no slope

// Cells tell the height of their first corner.
float GroundHeight(float x, float z) {
    // Blends the four corners around the point, first along x on the near and far line, then
    // between both along z.
    float left = std::floor(x), front = std::floor(z);
    auto along = [&](float line) {
        return glm::mix(ask::terrainHeight(left, line), ask::terrainHeight(left + 1, line), x - left);
    };
    return glm::mix(along(front), along(front + 1), z - front);
}

} // namespace

void GroundTilt::OnLateFrame() {
    const SceneObject* carrier = Owner().Parent();
    if (!carrier || carrier->MoveCount() == m_moveCount)
        return;
    m_moveCount = carrier->MoveCount();
    Vector3 place = carrier->Position();
    float middle = GroundHeight(place.x, place.z);
    float bulge = 0; // by how much the ground rises above the slope
    auto slope = [&](float x, float z) {
        float ahead = GroundHeight(place.x + x, place.z + z) - middle;
        float behind = GroundHeight(place.x - x, place.z - z) - middle;
        // The lower bound is the bulge found so far, so the larger one of both directions wins.
        // With 0.4 ahead and 0.2 behind it is 0.3, and the slope at a reach of 0.7 is 0.2 / 1.4,
        // about 0.14.
        bulge = std::clamp((ahead + behind) / 2, bulge, reach * steepest);
        return std::clamp((ahead - behind) / (2 * reach), -steepest, steepest);
    };
    // Both calls also fill in the bulge, so they must come before the position is set.
    Vector3 up = Normalized({-slope(reach, 0), 1, -slope(0, reach)});
    Owner().SetPosition(place + Vector3(0, bulge, 0));
    Owner().SetRotation(glm::rotation(Vector3(0, 1, 0), up) * carrier->Rotation());
}

DESCRIBE(GroundTilt) {
    FIELD(reach);
}

} // namespace client
