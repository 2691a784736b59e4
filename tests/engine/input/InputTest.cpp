/*
 * Feeds presses, moves, keys and wheel turns into InputEvents and checks what Input reports in
 * each frame. Events show at once, before any step, while Frame::Step ends the frame and clears
 * what belonged to it alone, such as presses, releases and the wheel. The state is shared by all
 * tests, so the fixture resets it after each one.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/objects/Frame.h"

namespace engine {

class InputTest : public testing::Test {
protected:
    ~InputTest() override {
        InputEvents::Reset();
        Frame::Reset();
    }

    // What a per-frame step would see of one touch: pressed, held, released.
    static std::string See(int id) {
        // Looks first and steps afterwards, so each call tells about one frame and the next call
        // about the following one. A touch that is released is still listed in that frame, so a
        // short tap gives "phr".
        std::string seen;
        for (const Touch& touch : Input::Touches()) {
            if (touch.id == id)
                seen += std::string(touch.pressed ? "p" : "") + "h" + (touch.released ? "r" : "");
        }
        Frame::Step(0.02);
        return seen;
    }
};

TEST_F(InputTest, AShortTapHasItsPressAndReleaseInOneFrame) {
    InputEvents::Press(0, {10, 20});
    InputEvents::Release(0);
    EXPECT_TRUE(Input::WasPressed());
    EXPECT_TRUE(Input::WasReleased());
    // Held means still down now, so it is false although the press was in this frame.
    EXPECT_FALSE(Input::IsHeld());
    EXPECT_EQ(Input::Pointer(), Vector2(10, 20));
    EXPECT_EQ(See(0), "phr");
    EXPECT_EQ(See(0), "");
    EXPECT_FALSE(Input::WasPressed());
}

TEST_F(InputTest, NothingGetsLostWhenAFrameIsSlow) {
    for (int tap = 0; tap < 2; ++tap) {
        InputEvents::Press(0, {10, 20});
        InputEvents::Move(0, {50, 20});
        InputEvents::Release(0);
    }
    EXPECT_EQ(Input::Pointer(), Vector2(10, 20)) << "the press is seen where it fell";
    // The move waits for the next frame, so that the press is seen at its own place. The release
    // comes along with it, and the second tap waits until the first is over. Two taps thus take
    // four frames.
    EXPECT_EQ(See(0), "ph");
    EXPECT_EQ(Input::Touches()[0].movement, Vector2(40, 0));
    EXPECT_EQ(See(0), "hr");
    EXPECT_EQ(See(0), "ph");
    EXPECT_EQ(See(0), "hr");
    EXPECT_EQ(See(0), "");
}

TEST_F(InputTest, FingersKeepApartAndThePointerIsTheLastOne) {
    InputEvents::Press(0, {100, 100}); // holds the joystick
    Frame::Step(0.02);
    InputEvents::Press(1, {900, 500});
    InputEvents::Move(0, {130, 100});
    EXPECT_TRUE(Input::WasPressed());
    EXPECT_EQ(Input::Pointer(), Vector2(900, 500));
    ASSERT_EQ(Input::Touches().size(), 2u);
    EXPECT_EQ(Input::Touches()[0].movement, Vector2(30, 0));
    // This finger went down a frame earlier. The press reported above is the other one's.
    EXPECT_FALSE(Input::Touches()[0].pressed);
    InputEvents::Release(1);
    Frame::Step(0.02);
    EXPECT_TRUE(Input::IsHeld());
    EXPECT_FALSE(Input::WasReleased());
    InputEvents::Move(0, {140, 100});
    // Counts from 130, the same finger's last place, and not from 900, where the pointer was
    // before.
    EXPECT_EQ(Input::PointerMovement(), Vector2(10, 0)) << "no jump from the other finger";
}

TEST_F(InputTest, TheMouseHoversAndItsButtonsAreTouches) {
    InputEvents::MoveMouse({5, 5});
    InputEvents::MoveMouse({8, 5});
    EXPECT_EQ(Input::Pointer(), Vector2(8, 5));
    EXPECT_TRUE(Input::Touches().empty());
    // Mouse buttons have negative touch ids: -2 is button 1.
    InputEvents::Press(-2, {8, 5});
    EXPECT_TRUE(Input::WasPressed(1));
    EXPECT_FALSE(Input::WasPressed(0));
    Frame::Step(0.02);
    InputEvents::MoveMouse({9, 9});
    InputEvents::TurnWheel(1);
    InputEvents::TurnWheel(-3);
    // From (8, 5) to (9, 9). The wheel adds up its turns within a frame, 1 - 3 = -2, and starts
    // from zero in the next.
    EXPECT_EQ(Input::Touches()[0].movement, Vector2(1, 4));
    EXPECT_EQ(Input::Wheel(), -2);
    Frame::Step(0.02);
    EXPECT_EQ(Input::Wheel(), 0);
}

TEST_F(InputTest, KeysHaveStatesAndStrokes) {
    InputEvents::PressKey(Key('a'));
    InputEvents::Type("花");
    InputEvents::PressKey(Key('a'));
    EXPECT_TRUE(Input::WasPressed(Key('a')));
    // Each key press and each piece of text is a stroke, in the order they came, also when the key
    // is already down.
    ASSERT_EQ(Input::Keystrokes().size(), 3u);
    EXPECT_EQ(Input::Keystrokes()[1].text, "花");
    Frame::Step(0.02);
    // A key that is still down gives another stroke but no new press.
    InputEvents::PressKey(Key('a')); // repeats
    EXPECT_TRUE(Input::IsHeld(Key('a')));
    EXPECT_FALSE(Input::WasPressed(Key('a')));
    EXPECT_EQ(Input::Keystrokes().size(), 1u);
    InputEvents::ReleaseKey(Key('a'));
    EXPECT_TRUE(Input::WasReleased(Key('a')));
    EXPECT_FALSE(Input::IsHeld(Key('a')));
}

TEST_F(InputTest, LosingTheWindowReleasesEverything) {
    InputEvents::Press(0, {1, 1});
    InputEvents::PressKey(Key::Escape);
    Frame::Step(0.02);
    // The releases are reported in this frame as if fingers and keys had been lifted, so whoever
    // waits for one isn't left hanging.
    InputEvents::ReleaseAll();
    EXPECT_TRUE(Input::WasReleased());
    EXPECT_TRUE(Input::WasReleased(Key::Escape));
    Frame::Step(0.02);
    EXPECT_FALSE(Input::IsHeld());
    EXPECT_FALSE(Input::IsHeld(Key::Escape));
}

} // namespace engine
