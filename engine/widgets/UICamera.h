// Makes the camera on its object that of the widgets: it stands at the origin, sees a height of 2 and clips 10 units
// to both sides. While it is enabled, what the camera draws can be touched.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

class Camera;

class UICamera : public Component {
    DESCRIBED(UICamera, Component)

public:
    static constexpr int layer = 8; // where widgets of templates stand
    static constexpr float halfHeight = 1;
    static constexpr float clip = 10;

    // Running ones, the last drawn first.
    static std::vector<Camera*> All();

    // Half the width and height of what the camera of a layer sees, in the world. Its half height is 1 unless somebody
    // changed it, and also when there is no camera.
    static Vector2 HalfView(int layer);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace engine
