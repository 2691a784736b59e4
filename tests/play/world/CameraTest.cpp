// How the player sees the world, and steers himself through it.
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "client/world/scene/joystick/XJoyStickUI.h"
#include "protocol/Move.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr const char* stick = "JoyStickUI/stick";

Vector3 ToCamera() {
    return XCameraLogic::SP().mainCamera->Owner().Position() - XMainPlayer::Get()->Position();
}

void ExpectCameraAt(const Vector3& offset) {
    EXPECT_LT(glm::distance(ToCamera(), offset), 0.01f) << ToCamera().x << " " << ToCamera().y << " " << ToCamera().z;
}

const Vector3 far(-8.5f, 11.7f, -8.5f), near(-3.5f, 4.4f, -3.5f);
const Vector2 openGround(760, 300); // on the screen

TEST_F(Play, TwoFingersBringTheCameraNearer) {
    Enter("ada");
    ExpectCameraAt(far);
    Vector3 seen = XCameraLogic::SP().mainCamera->WorldToViewport(XMainPlayer::Get()->Position());
    EXPECT_NEAR(seen.x, 0.5f, 0.01f);
    EXPECT_NEAR(seen.y, 0.5f, 0.01f);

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

    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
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
    logic.Camera3D();
    StepFor(0.5);
    ExpectCameraAt(far);
}

TEST_F(Play, TheStickLeadsWhereItPoints) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    XMainPlayer& player = *XMainPlayer::Get();
    Vector3 start = player.Position();
    Heard heard(sandbox.game);
    WidgetDriver::Press(stick);
    WidgetDriver::Move({120, 0});
    EXPECT_LT(glm::distance(WidgetDriver::Find("JoyStickUI/stick/Center").LocalPosition(), {50, 0, 0}), 0.01f);
    StepFor(0.5);
    Vector3 seen = XCameraLogic::SP().mainCamera->WorldToViewport(start);
    EXPECT_LT(seen.x, 0.45f) << "he goes to the right";
    EXPECT_NEAR(seen.y, 0.5f, 0.02f);
    EXPECT_TRUE(heard.All<CMoveStop>().empty());
    WidgetDriver::Release();
    start = player.Position();
    StepFor(0.5);
    EXPECT_LT(glm::distance(start, player.Position()), 0.01f);
    EXPECT_EQ(heard.All<CMoveStop>().size(), 1u);
}

TEST_F(Play, WhoWalksByTheStickStopsWhenItIsForbidden) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eJoyStickUI));
    auto* joystick = WidgetDriver::Find(stick).GetComponent<UIJoystick2>();
    const std::function<void()> ends[] = {[] { XJoyStickManager::SP().SetJoyStickCanHold(false, 30); },
                                          [&] { joystick->ForbidJosystick(); }};
    for (const auto& end : ends) {
        WidgetDriver::Press(stick);
        WidgetDriver::Move({0, 50});
        StepFor(0.3);
        EXPECT_TRUE(XMainPlayer::Get()->IsMoving());
        end();
        StepFor(0.1);
        EXPECT_FALSE(XMainPlayer::Get()->IsMoving());
        WidgetDriver::Release();
        XJoyStickManager::SP().SetJoyStickCanHold(true, 0);
    }
}

TEST_F(Play, TapsOnTheWorldTakeThePlayerThere) {
    Enter("ada");
    XMainPlayer& player = *XMainPlayer::Get();
    Vector3 goal = player.Position() + Vector3(2, 0, -2);
    TapGround(goal.x, goal.z);
    WayIn::Await("the end of the way", [&] { return XUtil::CalcDistanceXZ(player.Position(), goal) < 0.2f; });
    StepFor(0.2);
    EXPECT_FALSE(player.IsMoving());
    EXPECT_NO_THROW(TapGround(player.Position().x, player.Position().z)) << "his own body is in nobody's way";

    XGameObject* elder = nullptr;
    WayIn::Await("the elder", [&] {
        elder = XObjectManager::SP().GetNearestEntity(tagEntityType::enNpc, 50, [](XGameObject&) { return true; });
        return elder && elder->Visible();
    });
    Tap(*elder);
    EXPECT_EQ(XBehaviour::CurBehaviour->Listener(), elder);
    EXPECT_THROW(TapGround(player.Position().x + 500, 0), DriverError);
}

} // namespace

} // namespace client
