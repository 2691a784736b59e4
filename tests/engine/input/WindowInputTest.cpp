/*
 * Feeds hand-made SDL events through the queue and checks what the engine's input and display make
 * of them. The suite opens one 640 by 480 window on SDL's offscreen driver and connects its input;
 * the tests share that window, while input events and the frame are reset after each of them. A
 * test pushes events and then steps a frame, with its checks running as a step inside that frame.
 */
#include "engine/input/WindowInput.h"

#include <cstdlib>

#include <gtest/gtest.h>

#include <SDL.h>

#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"

namespace engine {

// In a window that nobody sees.
class WindowInputTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        // SDL reads this variable when its video starts, so it must be set before the window is
        // opened.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        ASSERT_TRUE(Display::Open(DisplayMode::Window, 640, 480));
        SDL_GL_LoadLibrary(nullptr); // keeps the driver, which on some processors forgets memory when it is unloaded
        WindowInput::Connect();
    }
    static void TearDownTestSuite() { Display::Close(); }

    ~WindowInputTest() override {
        InputEvents::Reset();
        Frame::Reset();
    }

    static void Send(SDL_Event event) { SDL_PushEvent(&event); }

    // Looks at the input from within a frame, since it holds no longer.
    static void StepAndLook(std::function<void()> look) {
        // The step joins the frame once, on the first call, and stays joined. It therefore calls
        // through this variable, which later calls only fill anew.
        static std::function<void()> current;
        static const JoinsFrame joined(Stage::Steps, [] { current(); });
        current = std::move(look);
        Frame::Step(0.02);
        // Other frames run the joined step too, and calling an empty std::function would throw, so
        // a function that does nothing stays behind.
        current = [] {};
    }
};

TEST_F(WindowInputTest, TheMouseIsMeasuredFromTheBottomLeft) {
    Uint32 window = SDL_GetWindowID(SDL_GetWindowFromID(1));
    SDL_Event press{};
    // SDL counts y from the top: 80 there is 480 - 80 = 400 from the bottom. SDL's right button
    // arrives as button 1.
    press.button = {.type = SDL_MOUSEBUTTONDOWN, .windowID = window, .button = SDL_BUTTON_RIGHT, .x = 100, .y = 80};
    Send(press);
    StepAndLook([] {
        ASSERT_TRUE(Input::WasPressed(1));
        EXPECT_EQ(Input::Pointer(), Vector2(100, 400));
    });
}

TEST_F(WindowInputTest, ThePictureKeepsItsShapeInTheMiddleOfTheWindow) {
    SDL_Window* window = SDL_GetWindowFromID(1);
    Display::KeepShape();
    // The 4:3 picture is limited by the height here and stays 640 wide, which leaves (1000 - 640)
    // / 2 = 180 pixels on either side. So 0.5 of the window is 500 - 180 = 320, and 0.18 is just
    // the left edge.
    SDL_SetWindowSize(window, 1000, 480);
    Frame::Step(0.02);
    EXPECT_EQ(Vector2(Display::Width(), Display::Height()), Vector2(640, 480));
    EXPECT_EQ(Display::FromWindow({0.5f, 1}), Vector2(320, 480));
    EXPECT_EQ(Display::FromWindow({0.18f, 0}), Vector2(0)) << "beside it the window is black";
    EXPECT_EQ(Display::ToWindow({320, 480}), Vector2(0.5f, 1));
    // Now the width is the limit: 320 wide gives 240 high, with 120 pixels above and below. Half
    // the window's height is 240 - 120 = 120 in the picture.
    SDL_SetWindowSize(window, 320, 480);
    Frame::Step(0.02);
    EXPECT_EQ(Vector2(Display::Width(), Display::Height()), Vector2(320, 240));
    EXPECT_EQ(Display::FromWindow({1, 0.5f}), Vector2(320, 120));
    // The window is shared, so the next test must find the usual size again.
    Display::SetSize(640, 480);
}

TEST_F(WindowInputTest, FingersGetTheSmallestFreeNumbers) {
    auto finger = [](Uint32 type, SDL_FingerID id, float x) {
        SDL_Event event{};
        event.tfinger = {.type = type, .fingerId = id, .x = x, .y = 0.25f};
        Send(event);
    };
    finger(SDL_FINGERDOWN, 7001, 0.5f);
    finger(SDL_FINGERDOWN, 7002, 0.75f);
    finger(SDL_FINGERUP, 7001, 0.5f);
    // Finger 7001 came and went before this frame and is still listed in it, so 7002 has number 1.
    // Its place is 0.75 * 640 = 480 and, from the bottom, 0.75 * 480 = 360.
    StepAndLook([] {
        ASSERT_EQ(Input::Touches().size(), 2u);
        EXPECT_EQ(Input::Touches()[1].id, 1);
        EXPECT_EQ(Input::Touches()[1].position, Vector2(480, 360));
    });
    // Number 0 is free again by now. The new finger takes it but stands behind 7002 in the list,
    // which is not sorted by number.
    finger(SDL_FINGERDOWN, 7003, 0.1f);
    StepAndLook([] {
        ASSERT_EQ(Input::Touches().size(), 2u);
        EXPECT_EQ(Input::Touches()[1].id, 0);
    });
}

TEST_F(WindowInputTest, KeysAndTextsArrive) {
    for (SDL_Keycode code : {SDLK_a, SDLK_F12, SDLK_AC_BACK, SDLK_LEFT}) {
        SDL_Event event{};
        event.key = {.type = SDL_KEYDOWN, .keysym = {.sym = code}};
        Send(event);
    }
    // Text comes as an event of its own, apart from the keys, and is sent last so that it is the
    // last keystroke.
    SDL_Event text{};
    text.text = {.type = SDL_TEXTINPUT, .text = "é"};
    Send(text);
    StepAndLook([] {
        for (Key key : {Key('a'), Key::F12, Key::Escape, Key::Left})
            EXPECT_TRUE(Input::WasPressed(key)) << static_cast<int>(key);
        EXPECT_EQ(Input::Keystrokes().back().text, "é");
    });
}

} // namespace engine
