#include "client/world/scene/CameraControl.h"

#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XCameraLogic.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class CameraControlTest : public testing::Test {
protected:
    CameraControlTest() {
        SceneObject* app = SceneObject::Make("app");
        app->SetLocalPosition({100, 0, 0});
        SceneObject* object = SceneObject::Make("Camera_Main", app);
        camera = object->AddComponent<Camera>();
        control = object->AddComponent<CameraControl>();
    }
    static void StepFor(double seconds) { engine::StepFor(seconds, 0.02); }
    SceneObject& Object() const { return camera->Owner(); }
    // How far the picture is from where the camera stands.
    float Shift() const {
        return glm::length(camera->WorldToViewport(Object().Position() + Object().Forward()) - usual);
    }

    CleanWorld world;
    Camera* camera;
    CameraControl* control;
    const Vector3 usual{0.5f, 0.5f, 1};
    int done = 0;
    const Callback<void()> count = [this] { ++done; };
};

TEST_F(CameraControlTest, MovesTheShortWayAndEndsAtItsGoal) {
    Object().SetEuler({0, 10, 0});
    CameraControl::CameraDamp({5, 6, 7}, {20, 350, 0}, 1, 0.5f, count);
    StepFor(0.2);
    EXPECT_LT(Object().Euler().y, 10) << "through 0";
    StepFor(0.78);
    EXPECT_EQ(done, 0);
    StepFor(0.04);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(Object().Position(), Vector3(5, 6, 7));
    EXPECT_NEAR(Object().Euler().x, 20, 0.001f);
    EXPECT_NEAR(Object().Euler().y, 350, 0.001f);
}

TEST_F(CameraControlTest, TheNextMoveBeginsAtRest) {
    CameraControl::CameraDamp({150, 0, 0}, {}, 0.3f, 0.3f);
    StepFor(0.4);
    CameraControl::CameraDamp({150, 0, 10}, {}, 0.3f, 0.3f);
    StepFor(0.02);
    EXPECT_EQ(Object().Position().x, 150);
}

TEST_F(CameraControlTest, MovesThatMeetBothEnd) {
    CameraControl::CameraDamp({1, 0, 0}, {}, 0.5f, 0, count);
    StepFor(0.1);
    CameraControl::CameraDamp({2, 0, 0}, {}, 5, 5, count);
    StepFor(0.5);
    EXPECT_EQ(done, 2);
    EXPECT_EQ(Object().Position().x, 1);
}

TEST_F(CameraControlTest, NobodyWaitsForACameraThatIsNotThere) {
    Object().Parent()->Destroy();
    StepFor(0.02);
    CameraControl::CameraDamp({}, {}, 1, 1, count);
    CameraControl::Shake(count);
    EXPECT_EQ(done, 2);
    CameraControl::StoryStart();
    CameraControl::NormalCamera();
}

TEST_F(CameraControlTest, ThePlayersSideIsLeftFromTheFirstMoveOn) {
    XMainPlayer player;
    XObjectManager::SP().SetMainPlayer(&player);
    XCameraLogic& follow = XCameraLogic::SP();
    follow.mainCamera = camera;
    follow.Init();
    auto step = [&](float x) {
        player.SetPosition({x, 0, 0});
        follow.Breathe();
        Frame::Step(0.02);
        return Object().Position().x - x;
    };
    float beside = step(0);
    CameraControl::StoryStart();
    EXPECT_NEAR(step(10), beside, 0.001f);
    CameraControl::CameraDamp({50, 1, 2}, {}, 0.01f, 0.01f, count);
    step(20);
    step(30);
    EXPECT_EQ(Object().Position(), Vector3(50, 1, 2)) << "also when the move is over";
    CameraControl::NormalCamera();
    EXPECT_NEAR(Object().Position().x, beside, 0.001f) << "where the story began";
    EXPECT_NEAR(step(40), beside, 0.001f);
    EXPECT_EQ(done, 1);
}

TEST_F(CameraControlTest, ShakesThePictureAndNotTheCamera) {
    control->cameraShakeStarted.Add(count);
    control->allCameraShakesCompleted.Add(count);
    Vector3 place = Object().Position();
    CameraControl::Shake(1, {1, 1, 0}, {0, 0, 0}, 0.1f, 30, 0.2f, true, count);
    CameraControl::Shake(0.5f, {1, 1, 0}, {1, 1, 0}, 0.1f, 30, 0.2f, true, count);
    StepFor(0.1);
    EXPECT_EQ(done, 1) << "both begin as one";
    EXPECT_GT(Shift(), 0.001f);
    EXPECT_EQ(Object().Position(), place);
    StepFor(0.5);
    EXPECT_EQ(done, 2);
    EXPECT_TRUE(CameraControl::isShaking());
    StepFor(0.5);
    EXPECT_EQ(done, 4);
    EXPECT_FALSE(CameraControl::isShaking());
    EXPECT_NEAR(Shift(), 0, 1e-5f);
}

TEST_F(CameraControlTest, AShakeFadesWhenItIsCalledOff) {
    CameraControl::Shake(10, {1, 1, 0}, {1, 1, 0}, 0.5f, 30, 0.2f, true, count);
    StepFor(0.1);
    float before = Shift();
    CameraControl::CancelShake(1);
    StepFor(0.5);
    EXPECT_TRUE(CameraControl::isCancelling());
    EXPECT_GT(Shift(), 0.2f * before);
    EXPECT_LT(Shift(), 0.8f * before);
    StepFor(0.6);
    EXPECT_FALSE(CameraControl::isShaking());
    EXPECT_NEAR(Shift(), 0, 1e-5f);
    EXPECT_EQ(done, 0);
}

} // namespace

} // namespace client
