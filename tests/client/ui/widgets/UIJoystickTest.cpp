/*
 * Sends a UIJoystick simulated touches through WidgetDriver and checks the thumb's place, the
 * axis, the fading and the order of its callbacks. The fixture copies the stick from a template
 * into a corner of half scale and has the three callback lists write a word each into heard. Tests
 * press, move and release in that order and clear heard before the part they want to read.
 */
#include "client/ui/widgets/UIJoystick.h"

#include "engine/driver/WidgetDriver.h"
#include "engine/templates/TemplateText.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

// A stick as a window has it, in a corner that is drawn at half its size.
class UIJoystickTest : public WidgetTest {
protected:
    UIJoystickTest() {
        SceneObject* read = ReadTemplate(R"(
return object "Corner" {
    object "Stick" {
        position = { 50, 20 },
        Widget { width = 200, height = 200 },
        UIJoystick { bg = ref "Ground", thumb = ref "Thumb" },
        object "Ground" { Sprite {} },
        object "Thumb" { position = { 9, 9 }, Sprite {} },
    },
})",
                                         "stick.lua");
        SceneObject* corner = Copy(*read, root);
        read->Destroy();
        corner->SetLocalPosition({-300, -100, 0});
        corner->SetLocalScale({0.5f, 0.5f, 1});
        stick = corner->GetComponentBelow<UIJoystick>();
        thumb = corner->Find("stick/Thumb");
        Write(UIJoystick::On_JoystickMoveStart, "start ");
        Write(UIJoystick::On_JoystickHolding, "hold ");
        Write(UIJoystick::On_JoystickMoveEnd, "end ");
        // Lets the stick start up first: the template puts the thumb at (9, 9), and the first test
        // expects it at 0.
        WidgetDriver::Step(2);
    }
    ~UIJoystickTest() override {
        // The lists are static and their handlers hold this fixture, so they must not outlast it.
        for (auto* list :
             {&UIJoystick::On_JoystickMoveStart, &UIJoystick::On_JoystickHolding, &UIJoystick::On_JoystickMoveEnd})
            list->Clear();
    }

    void Write(CallbackList<void(UIJoystick*)>& list, const char* word) {
        list.Add([this, word](UIJoystick*) { heard += word; });
    }
    Vector2 Thumb() const { return thumb->LocalPosition(); }
    float Alpha() const { return stick->GetComponent<Widget>()->Alpha(); }

    UIJoystick* stick = nullptr;
    SceneObject* thumb = nullptr;
    std::string heard;
    CleanWorld world;
};

TEST_F(UIJoystickTest, TheThumbFollowsTheFingerWithinItsCircle) {
    EXPECT_EQ(Thumb(), Vector2(0));
    EXPECT_FLOAT_EQ(Alpha(), 0.3f);
    WidgetDriver::Press("stick");
    EXPECT_EQ(Alpha(), 1);
    EXPECT_EQ(heard, "start hold ");
    // 25 on the screen is 50 in a corner of scale 0.5, and 50 of a radius of 100 makes an axis of
    // 0.5.
    WidgetDriver::Move({25, 0});
    EXPECT_NEAR(Thumb().x, 50, 0.01f) << "design pixels of the corner, not of the screen";
    EXPECT_NEAR(stick->JoystickAxis().x, 0.5f, 1e-4f);
    // 75 on the screen is 150 here, beyond the radius, so the thumb stops at 100.
    WidgetDriver::Move({75, 0});
    EXPECT_NEAR(Thumb().x, 100, 0.01f);
    EXPECT_NEAR(stick->JoystickAxis().x, 1, 1e-4f);
    EXPECT_NEAR(stick->LastJoystickAxis().x, 0.5f, 1e-4f);
    EXPECT_NEAR(stick->Axis2Angle(true), 90, 0.01f);
    heard.clear();
    WidgetDriver::Release();
    EXPECT_EQ(heard, "end ");
    EXPECT_EQ(Thumb(), Vector2(0));
    EXPECT_NEAR(stick->JoystickAxis().x, 1, 1e-4f) << "it stays";
    WidgetDriver::Step(8);
    EXPECT_LT(Alpha(), 0.95f);
    WidgetDriver::Step(10);
    EXPECT_FLOAT_EQ(Alpha(), 0.3f);

    SetField(*stick, "isLimitInCircle", Value(false));
    // 100 down the screen is 200 in the corner; without the limit the axis goes on to -2. 180
    // degrees is down, as 90 was right.
    WidgetDriver::Drag("stick", {0, -100});
    EXPECT_NEAR(stick->JoystickAxis().y, -2, 1e-4f);
    EXPECT_NEAR(stick->Axis2Angle(true), 180, 0.01f);
}

TEST_F(UIJoystickTest, LocksStopItAndAReleaseEndsTheHoldAllTheSame) {
    WidgetDriver::Press("stick");
    WidgetDriver::Move({10, 0});
    // Two locks, two keys: the stick stays locked until both have come back.
    std::string first = stick->ForbidJosystick(), second = stick->ForbidJosystick();
    heard.clear();
    WidgetDriver::Move({10, 0});
    EXPECT_EQ(heard, "");
    WidgetDriver::Release();
    stick->ActivizeJosystick(first);
    stick->ActivizeJosystick("a key of somebody else");
    EXPECT_TRUE(stick->IsForBid());
    // Pressed while the second lock still holds, so this touch counts for nothing, even after the
    // lock is gone.
    WidgetDriver::Press("stick");
    stick->ActivizeJosystick(second);
    EXPECT_FALSE(stick->IsForBid());
    WidgetDriver::Move({10, 0});
    WidgetDriver::Release();
    EXPECT_EQ(heard, "end ");
    EXPECT_EQ(Thumb(), Vector2(0));
    stick->Reset();
    EXPECT_EQ(heard, "end ") << "nobody holds it";
}

TEST_F(UIJoystickTest, ItsPicturesTakeAnySize) {
    auto* ground = stick->GetComponent<Widget>();
    stick->SetJoystickSize(75);
    EXPECT_EQ(ground->Width(), 150);
    EXPECT_EQ(thumb->GetComponent<Widget>()->Width(), 60);
    // Twice this size doesn't fit into 32 bits, and the width must still not wrap round.
    stick->SetJoystickSize(std::numeric_limits<int32_t>::max());
    EXPECT_GT(ground->Width(), 150);
    // The pictures grow, the reach of the thumb doesn't.
    EXPECT_EQ(stick->Radius(), 100);
}

TEST_F(UIJoystickTest, HidingItLetsGo) {
    WidgetDriver::Press("stick");
    heard.clear();
    stick->Owner().SetActive(false);
    EXPECT_EQ(heard, "end ");
    // The finger is still down, but the hold is over and doesn't come back with the stick.
    stick->Owner().SetActive(true);
    WidgetDriver::Move({10, 0});
    WidgetDriver::Release();
    EXPECT_EQ(heard, "end ");

    WidgetDriver::Press("stick");
    stick->Owner().Destroy();
    WidgetDriver::Step();
    EXPECT_TRUE(heard.ends_with("end ")) << heard;
    WidgetDriver::Release();
}

} // namespace client
