// What a camera sees, as numbers.
#pragma once

#include <array>

#include "engine/objects/Geometry.h"
#include "engine/objects/Math.h"

namespace engine {

struct View {
    Matrix4 view{1};       // from the world to the camera, which looks along -z
    Matrix4 projection{1}; // on to the picture, -1 to 1
    Matrix4 both{1};
    Vector3 eye{0};
    int width = 1; // of the picture in pixels
    int height = 1;

    View() = default;
    View(const Matrix4& view, const Matrix4& projection, int width, int height);

    // Whether all looks the same at any distance.
    bool IsFlat() const { return projection[3][3] != 0; }

    Vector3 Right() const { return {view[0][0], view[1][0], view[2][0]}; }
    Vector3 Up() const { return {view[0][1], view[1][1], view[2][1]}; }

    // How far in front of the camera, negative behind it.
    float Depth(const Vector3& point) const { return -(view * Vector4(point, 1)).z; }

    // False only when nothing of the box can be seen.
    bool Sees(const Bounds& bounds) const;

private:
    std::array<Vector4, 6> m_sides; // planes that point inwards
};

} // namespace engine
