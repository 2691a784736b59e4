#include "client/world/scene/XCameraLogic.h"

#include "client/core/ask/Camera.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class XCameraLogicTest : public testing::Test {
protected:
    XCameraLogicTest() {
        XObjectManager::SP().SetMainPlayer(&player);
        player.SetPosition({50, 1, 70});
        camera = SceneObject::Make("camera")->AddComponent<Camera>();
        camera->fieldOfView = 33;
        logic.mainCamera = camera;
        logic.Init();
    }
    void StepFor(double seconds) {
        engine::StepFor(seconds, 0.02, [this] { logic.Breathe(); });
    }
    Vector3 Offset() const { return camera->Owner().Position() - player.Position(); }

    CleanWorld world;
    XMainPlayer player;
    XCameraLogic& logic = XCameraLogic::SP();
    Camera* camera;
};

TEST_F(XCameraLogicTest, KeepsThePlayerInTheMiddle) {
    StepFor(0.5);
    player.SetPosition({20, 1, 90});
    StepFor(0.02);
    Vector3 seen = camera->WorldToViewport(player.Position());
    EXPECT_NEAR(seen.x, 0.5f, 0.001f);
    EXPECT_NEAR(seen.y, 0.5f, 0.001f);
}

TEST_F(XCameraLogicTest, MountsWidenTheViewUntilTheyAreLeft) {
    ask::strengthenCamera(5);
    StepFor(1);
    EXPECT_GT(camera->fieldOfView, 35);
    EXPECT_LT(camera->fieldOfView, 37) << "gently";
    StepFor(10);
    EXPECT_NEAR(camera->fieldOfView, 38, 0.01f);
    ask::strengthenCamera(-5);
    StepFor(10);
    EXPECT_NEAR(camera->fieldOfView, 33, 0.01f);
}

TEST_F(XCameraLogicTest, ShakesOnceAndFollowsAgain) {
    StepFor(0.5);
    camera->Owner().SetRotation(Quaternion(1, 0, 0, 0));
    Vector3 before = camera->Owner().Position();
    logic.SetCameraShake(1, 0.1f, 0, -0.2f, 12.5f, 0, 0.5f); // the first is at its edge in each frame
    logic.SetCameraShake(9, 5, 5, 5, 1, 1, 1);
    StepFor(0.02);
    Vector3 way = camera->Owner().Position() - before;
    EXPECT_NEAR(way.x, 0.1f, 1e-4f);
    EXPECT_NEAR(way.z, -0.2f * 4 * 0.01f, 1e-4f);
    StepFor(0.02);
    EXPECT_NEAR(camera->Owner().Position().x, before.x + 0.1f, 1e-4f) << "there and back within two frames";
    player.SetPosition({20, 1, 90});
    StepFor(0.9);
    EXPECT_GT(glm::length(Offset()), 20) << "it doesn't follow meanwhile";
    StepFor(0.1);
    EXPECT_LT(glm::length(Offset()), 20);
}

} // namespace

} // namespace client
