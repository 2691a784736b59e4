// How the player sees the world, and steers himself through it.
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/joystick/XJoyStickUI.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr const char* stick = "JoyStickUI/stick";

// Measured from the player, so the same offsets hold wherever he stands.
Vector3 ToCamera() {
    return XCameraLogic::SP().mainCamera->Owner().Position() - XMainPlayer::Get()->Position();
}

void ExpectCameraAt(const Vector3& offset) {
    EXPECT_LT(glm::distance(ToCamera(), offset), 0.01f) << ToCamera().x << " " << ToCamera().y << " " << ToCamera().z;
}

// Offsets as ToCamera gives them, with y upwards.
const Vector3 far(-8.5f, 11.7f, -8.5f), near(-3.5f, 4.4f, -3.5f);
const Vector2 openGround(760, 300); // on the screen

TEST_F(Play, TwoFingersBringTheCameraNearer) {
    Enter("ada");
    ExpectCameraAt(far);
    // In the viewport 0.5 is the middle: the camera looks straight at the player.
    Vector3 seen = XCameraLogic::SP().mainCamera->WorldToViewport(XMainPlayer::Get()->Position());
    EXPECT_NEAR(seen.x, 0.5f, 0.01f);
    EXPECT_NEAR(seen.y, 0.5f, 0.01f);

    // A skill holds the camera for a while: the pinch 2.5 seconds later changes nothing, but the
    // one after another 0.6 seconds does.
    XMainPlayer::Get()->OnUseSkill();
    StepFor(2.5);
    WidgetDriver::Pinch(openGround, 200);
    StepFor(0.2);
    ExpectCameraAt(far);
    StepFor(0.4);
    WidgetDriver::Pinch(openGround, 200, 1);
    StepFor(0.4);
    EXPECT_GT(glm::distance(ToCamera(), near), 0.5f) << "it takes its time";
    StepFor(0.2);
    ExpectCameraAt(near);

    Send(EEvent::UI_Show, EUIPanel::eJoyStickUI);
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    // With a finger on the stick a pinch must not move the camera. After the release the same
    // distance brings it back to far.
    WidgetDriver::Press(stick);
    WidgetDriver::Pinch(openGround, -200, 5, 1);
    WidgetDriver::Release();
    StepFor(0.7);
    ExpectCameraAt(near);
    WidgetDriver::Pinch(openGround, -200);
    StepFor(0.7);
    ExpectCameraAt(far);
}

TEST_F(Play, FlatPlacesAreSeenFromAboveUpToTheirEdges) {
    Enter("ada");
    XCameraLogic& logic = XCameraLogic::SP();
    Vector3 player = XMainPlayer::Get()->Avatar()->Master()->SelfObject->Position();
    // In the place of 100 by 100 the camera shares x and z with the player. That of 2 by 3 is too
    // small for this, and the camera stays at a fixed point instead.
    struct {
        int height, width;
        Vector2 at; // x and z of the camera
    } cases[] = {{100, 100, {player.x, player.z}}, {2, 3, {18.122f, 22.123f}}};
    for (const auto& [height, width, at] : cases) {
        logic.Camera2D(height, width, {0, 0});
        StepFor(0.1);
        const SceneObject& camera = logic.mainCamera->Owner();
        EXPECT_NEAR(camera.Position().x, at.x, 0.01f);
        EXPECT_NEAR(camera.Position().z, at.y, 0.01f);
        EXPECT_NEAR(camera.Euler().x, 45, 0.01f);
    }
    // Leaving the flat view has to restore the offset from before it.
    logic.Camera3D();
    StepFor(0.5);
    ExpectCameraAt(far);
}

TEST_F(Play, TheStickLeadsWhereItPoints) {
    Enter("ada");
    Send(EEvent::UI_Show, EUIPanel::eJoyStickUI);
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    XMainPlayer& player = *XMainPlayer::Get();
    Vector3 start = player.Position();
    WidgetDriver::Press(stick);
    WidgetDriver::Move({120, 0});
    // The finger moved by 120, but the knob goes no further than 50.
    EXPECT_EQ(WidgetDriver::Find("JoyStickUI/stick/Center").LocalPosition(), Vector3(50, 0, 0));
    StepFor(0.5);
    // The camera follows the player, so he stays in the middle of the screen himself. It is the
    // spot where he started that moves to the left when he walks to the right.
    Vector3 seen = XCameraLogic::SP().mainCamera->WorldToViewport(start);
    EXPECT_LT(seen.x, 0.45f) << "he goes to the right";
    EXPECT_NEAR(seen.y, 0.5f, 0.02f);
    WidgetDriver::Release();
    // Taken anew after the release: from here on he must stand still.
    start = player.Position();
    StepFor(0.5);
    EXPECT_LT(glm::distance(start, player.Position()), 0.01f);
}

} // namespace

} // namespace client
