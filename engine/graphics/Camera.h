// Shows what stands in front of its object, on the screen or in a texture. It looks along the object's forward
// direction.
#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/Light.h"
#include "engine/graphics/textures/RenderTexture.h"
#include "engine/graphics/View.h"
#include "engine/objects/Component.h"

namespace engine {

enum class CameraClear {
    Color,  // to `background`
    Depth,  // keeps the picture of the cameras before
    Nothing // keeps what hides and is hidden, too
};

class Camera : public Component {
    DESCRIBED(Camera, Component)

public:
    bool orthographic = false;
    float halfHeight = 5;   // of what an orthographic camera sees
    float fieldOfView = 60; // from top to bottom, in degrees
    float nearClip = 0.3f;  // may be negative when orthographic
    float farClip = 1000;
    float depth = 0; // cameras with a higher one draw later
    uint32_t layers = ~0u;
    CameraClear clear = CameraClear::Color;
    Color background{0.19f, 0.3f, 0.47f, 1};
    Ref<RenderTexture> target;          // none: the screen. It rests while nobody looks at its texture.
    std::optional<Light::Values> light; // on all that it sees; none: the scene's

    // Width by height: that of the picture, until it is set. 0 sets it free again.
    float Aspect() const;
    void SetAspect(float aspect) { m_aspect = aspect; }

    // From the world to the camera, which looks along -z there. It follows the object until it is overridden.
    Matrix4 ViewMatrix() const;
    void OverrideViewMatrix(const Matrix4& matrix) { m_viewMatrix = matrix; }
    void HandBackViewMatrix() { m_viewMatrix.reset(); }
    View GetView() const;

    // A viewport runs from 0 to 1, a screen in pixels, both from the bottom left; z is the distance in front of the
    // camera, negative behind it.
    Vector3 WorldToViewport(const Vector3& point) const;
    Vector3 ViewportToWorld(const Vector3& point) const;
    Vector3 WorldToScreen(const Vector3& point) const { return ViewportToScreen(WorldToViewport(point)); }
    Vector3 ScreenToWorld(const Vector3& point) const { return ViewportToWorld(ScreenToViewport(point)); }
    Vector3 ViewportToScreen(const Vector3& point) const;
    Vector3 ScreenToViewport(const Vector3& point) const;
    Ray RayThrough(const Vector2& screenPoint) const;

    bool SeesLayer(int layer) const { return layers >> layer & 1; }

    // The first active one with the tag "MainCamera"; none when there is none.
    static Camera* Main();
    // The active one that draws this layer on the screen, the last of several.
    static Camera* Of(int layer);
    // The active ones, in the order in which they draw.
    static std::vector<Camera*> All();

    void OnEnable() override;
    void OnDisable() override;

private:
    // With z as the distance in front of the camera.
    Vector3 WorldToCamera(const Vector3& point) const;
    Vector3 CameraToWorld(const Vector3& point) const;
    Matrix4 Projection() const;
    Vector2 PictureSize() const;

    float m_aspect = 0;
    std::optional<Matrix4> m_viewMatrix;
};

} // namespace engine
