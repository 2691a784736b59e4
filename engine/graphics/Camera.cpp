/*
 * Keeps the list of active cameras and converts points between the world, the camera's space, the
 * viewport from 0 to 1 and the screen in pixels. WorldToCamera and WorldToViewport lead one way,
 * ViewportToWorld and CameraToWorld back, and the screen is the viewport times PictureSize. In the
 * camera's space z grows away from the camera, but the matrices look along negative z, so its sign
 * changes wherever the two meet. A view matrix that was set takes the place of the owner's
 * position and rotation.
 */
#include "engine/graphics/Camera.h"

#include <algorithm>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/graphics/Display.h"
#include "engine/graphics/Drawing.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

std::vector<Camera*> g_cameras; // the active ones, in the order in which they became so

} // namespace

void Camera::OnEnable() {
    g_cameras.push_back(this);
    Drawing::Start();
}

void Camera::OnDisable() {
    std::erase(g_cameras, this);
}

// A new list, so callers can go through it while cameras come and go. The stable sort keeps
// cameras of equal depth in the order in which they became active.
std::vector<Camera*> Camera::All() {
    std::vector<Camera*> cameras;
    std::copy_if(g_cameras.begin(), g_cameras.end(), std::back_inserter(cameras),
                 [](const Camera* camera) { return camera->Owner().IsInScene(); });
    std::stable_sort(cameras.begin(), cameras.end(), [](Camera* a, Camera* b) { return a->depth < b->depth; });
    return cameras;
}

// The one that has been active longest wins; depth doesn't matter here.
Camera* Camera::Main() {
    for (Camera* camera : g_cameras) {
        if (camera->Owner().Tag() == "MainCamera" && camera->Owner().IsInScene())
            return camera;
    }
    return nullptr;
}

Camera* Camera::Of(int layer) {
    if (layer < 0 || layer >= 32)
        return nullptr;
    std::vector<Camera*> cameras = All();
    // Searched from the back, so the greatest depth wins, and among equals the one that became
    // active last. Cameras that draw into a texture are passed over.
    auto found = std::find_if(cameras.rbegin(), cameras.rend(), [layer](const Camera* camera) {
        return camera->SeesLayer(layer) && !camera->target.Id();
    });
    return found == cameras.rend() ? nullptr : *found;
}

Vector2 Camera::PictureSize() const {
    return target ? Vector2(target->Width(), target->Height()) : Vector2(Display::Width(), Display::Height());
}

float Camera::Aspect() const {
    Vector2 size = PictureSize();
    return m_aspect > 0 ? m_aspect : size.x / size.y;
}

Matrix4 Camera::ViewMatrix() const {
    if (m_viewMatrix)
        return *m_viewMatrix;
    // The object's scale doesn't count. The last step turns our left-handed space into the right-handed one of views.
    Matrix4 turn = glm::mat4_cast(glm::conjugate(Owner().Rotation()));
    // Applied from right to left: the point moves relative to the camera, is turned back, and then
    // z is flipped. The conjugate of a unit rotation is its inverse.
    return glm::scale(Matrix4(1), Vector3(1, 1, -1)) * glm::translate(turn, -Owner().Position());
}

Matrix4 Camera::Projection() const {
    float aspect = Aspect();
    // With a half height of 5 and an aspect of 2, the view is 20 wide and 10 high.
    if (orthographic)
        return glm::orthoRH_NO(-halfHeight * aspect, halfHeight * aspect, -halfHeight, halfHeight, nearClip, farClip);
    // The limits keep the projection finite: it would break down at an angle of 0 or 180 degrees,
    // or with a near distance of 0.
    return glm::perspectiveRH_NO(glm::radians(std::clamp(fieldOfView, 1.0f, 179.0f)), aspect,
                                 std::max(nearClip, 0.001f), farClip);
}

View Camera::GetView() const {
    Vector2 size = PictureSize();
    return {ViewMatrix(), Projection(), static_cast<int>(size.x), static_cast<int>(size.y)};
}

Vector3 Camera::WorldToCamera(const Vector3& point) const {
    // The set matrix gives negative z in front, so z is flipped to agree with the other branch.
    if (m_viewMatrix)
        return Vector3(1, 1, -1) * Vector3(*m_viewMatrix * Vector4(point, 1));
    return glm::conjugate(Owner().Rotation()) * (point - Owner().Position());
}

Vector3 Camera::CameraToWorld(const Vector3& point) const {
    if (m_viewMatrix)
        return glm::inverse(*m_viewMatrix) * Vector4(point.x, point.y, -point.z, 1);
    return Owner().Position() + Owner().Rotation() * point;
}

Vector3 Camera::WorldToViewport(const Vector3& point) const {
    Vector3 seen = WorldToCamera(point);
    Vector4 shown = Projection() * Vector4(seen.x, seen.y, -seen.z, 1);
    // In perspective w is the distance along the view, which is 0 in the camera's own plane; the
    // tiny number avoids dividing by it.
    float w = shown.w == 0 ? 1e-6f : shown.w;
    // Maps -1 to 0, 0 to 0.5 and 1 to 1. z stays the distance from the camera, which
    // ViewportToWorld needs for the way back.
    return {shown.x / w * 0.5f + 0.5f, shown.y / w * 0.5f + 0.5f, seen.z};
}

Vector3 Camera::ViewportToWorld(const Vector3& point) const {
    Matrix4 projection = Projection();
    // In perspective the view widens with the distance. At 90 degrees projection[1][1] is 1, so
    // the upper edge at a distance of 10 lies 10 above the middle. An orthographic view is equally
    // wide everywhere.
    float spread = orthographic ? 1 : point.z;
    return CameraToWorld(
        {(point.x * 2 - 1) * spread / projection[0][0], (point.y * 2 - 1) * spread / projection[1][1], point.z});
}

Vector3 Camera::ViewportToScreen(const Vector3& point) const {
    return point * Vector3(PictureSize(), 1);
}
Vector3 Camera::ScreenToViewport(const Vector3& point) const {
    return point / Vector3(PictureSize(), 1);
}

// Two points one unit of depth apart give the direction in both projections: rays spread in
// perspective and are parallel otherwise. The ray begins at the near plane, not at the camera.
Ray Camera::RayThrough(const Vector2& screenPoint) const {
    Vector3 begin = ScreenToWorld(Vector3(screenPoint, nearClip));
    Vector3 further = ScreenToWorld(Vector3(screenPoint, nearClip + 1));
    return {begin, Normalized(further - begin)};
}

DESCRIBE_ENUM(CameraClear) {
    MEMBER(Color);
    MEMBER(Depth);
    MEMBER(Nothing);
}

DESCRIBE(Camera) {
    FIELD(orthographic);
    FIELD(halfHeight);
    FIELD(fieldOfView);
    FIELD(nearClip);
    FIELD(farClip);
    FIELD(depth);
    FIELD(layers);
    FIELD(clear);
    FIELD(background);
    FIELD(target);
    // Described through its methods, because without a set value above 0 the aspect comes from the
    // picture's size.
    PROPERTY(aspect, Aspect, SetAspect);
    METHOD(Main);
    METHOD(Of);
    METHOD(WorldToViewport);
    METHOD(ViewportToWorld);
    METHOD(WorldToScreen);
    METHOD(ScreenToWorld);
    METHOD(ViewportToScreen);
    METHOD(ScreenToViewport);
}

} // namespace engine
