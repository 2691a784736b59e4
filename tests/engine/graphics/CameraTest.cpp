/*
 * Checks how Camera converts points between world, viewport and screen, how its view matrix can be
 * replaced, and how cameras are found by tag and layer. The expected values follow from where the
 * camera stands. The z of a converted point is its distance along the view, negative behind the
 * camera.
 */
#include "engine/graphics/Camera.h"

#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

namespace {

void ExpectNear(const Vector3& a, const Vector3& b, float distance = 1e-3f) {
    EXPECT_LT(glm::distance(a, b), distance) << a.x << ", " << a.y << ", " << a.z;
}

} // namespace

TEST_F(NullDisplayTest, PointsGoToTheScreenAndBack) {
    auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
    camera->Owner().SetPosition({10, 0, 0});
    camera->Owner().SetEuler({0, 90, 0});
    camera->fieldOfView = 90;

    // It looks along +x, so that -z is on its right.
    ExpectNear(camera->WorldToViewport({12, 0, 0}), {0.5f, 0.5f, 2});
    // At 90 degrees the view reaches as far up as it is deep: 2 units ahead its upper edge is at y
    // 2, hence viewport 1. On a screen of 1280 by 720 that gives 640, 720 below.
    ExpectNear(camera->WorldToViewport({12, 2, 0}), {0.5f, 1, 2});
    EXPECT_GT(camera->WorldToViewport({12, 0, -1}).x, 0.5f);
    EXPECT_FLOAT_EQ(camera->WorldToViewport({7, 0, 0}).z, -3) << "behind the camera";
    ExpectNear(camera->WorldToScreen({12, 2, 0}), {640, 720, 2});

    for (bool orthographic : {false, true}) {
        camera->orthographic = orthographic;
        for (const Vector3& point : {Vector3(15, 1, 2), Vector3(11, -0.5f, 0.1f)})
            ExpectNear(camera->ScreenToWorld(camera->WorldToScreen(point)), point);
        Ray ray = camera->RayThrough(Vector2(camera->WorldToScreen({15, 1, 2})));
        // The ray is followed by a plain distance, so its direction must have length 1 to meet the
        // point.
        ExpectNear(ray.At(glm::distance(ray.origin, Vector3(15, 1, 2))), {15, 1, 2});
    }
}

TEST_F(NullDisplayTest, TheViewCanBeOverriddenAndHandedBack) {
    auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
    camera->Owner().SetPosition({1, 2, 3});
    camera->Owner().SetLocalScale({5, 5, 5});
    // The scale of 5 must not enter the view: a point 10 ahead lies at -10, not at -2. View space
    // looks along -z.
    ExpectNear(camera->ViewMatrix() * Vector4(1, 2, 13, 1), {0, 0, -10});
    camera->OverrideViewMatrix(Matrix4(1));
    ExpectNear(camera->WorldToViewport({0, 0, -4}), {0.5f, 0.5f, 4});
    camera->HandBackViewMatrix();
    ExpectNear(camera->WorldToViewport({1, 2, 7}), {0.5f, 0.5f, 4});
}

TEST_F(NullDisplayTest, CamerasAreFoundByTagAndLayer) {
    Camera* world = MakeFlatCamera(1 << 0 | 1 << 5);
    Camera* widgets = MakeFlatCamera(1 << 5);
    Camera* preview = MakeFlatCamera(1 << 12);
    EXPECT_EQ(Camera::Main(), nullptr);
    world->Owner().SetTag("MainCamera");
    widgets->depth = 10;
    preview->target = RenderTexture::Take(16, 16);
    EXPECT_EQ(Camera::Main(), world);
    // Two cameras draw layer 5; the one with the greater depth is taken until it is disabled.
    EXPECT_EQ(Camera::Of(0), world);
    EXPECT_EQ(Camera::Of(5), widgets);
    EXPECT_EQ(Camera::Of(12), nullptr) << "it draws into a texture";
    widgets->SetEnabled(false);
    EXPECT_EQ(Camera::Of(5), world);
    preview->target->GiveBack();
}

} // namespace engine
