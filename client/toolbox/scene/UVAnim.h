// Components that let a texture flow over their object's surface. The material is the object's own from then on.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/Renderer.h"

namespace client {

// Moves the layer "_Layer1Tex".
class UVAnim : public Component {
    DESCRIBED(UVAnim, Component)

public:
    Ref<Renderer> rd; // that of its object
    Vector2 Direction{0, 0};
    float speed = 0;
    Vector2 dir{0, 0}; // how far it has come, in textures

    void OnCreate() override;
    void OnFrame() override;
};

// Moves the main texture to the right; below 0 to the left.
class uv_l_r : public Component {
    DESCRIBED(uv_l_r, Component)

public:
    float scrollSpeed = 0; // textures a second

    void OnFrame() override;
};

// Moves the main texture up; below 0 down.
class uv_u_d : public Component {
    DESCRIBED(uv_u_d, Component)

public:
    float scrollSpeed = 0; // textures a second

    void OnFrame() override;
};

} // namespace client
