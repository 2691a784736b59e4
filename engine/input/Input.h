// What the player's fingers, mouse and keys do. All answers hold for a whole frame. Positions are in pixels from
// the bottom left of the screen.
#pragma once

#include <span>
#include <string>

#include "engine/input/Key.h"
#include "engine/objects/Math.h"

namespace engine {

// A finger on the screen or a pressed mouse button, until the end of the frame in which it is released.
struct Touch {
    int id = 0; // fingers count from 0; the mouse has -1 (left), -2 (right) and -3 (middle)
    Vector2 position{0};
    Vector2 movement{0};   // in this frame
    bool pressed = false;  // in this frame
    bool released = false; // in this frame; a short tap has both
};

// A key that was struck, or text that came from the keyboard or an input method.
struct Keystroke {
    Key key = Key::None;
    std::string text;
    bool withShift = false; // held at that moment
    bool withControl = false;
};

class Input {
public:
    // In the order in which they were pressed.
    static std::span<const Touch> Touches();

    // The pointer is the mouse, or the finger that was put down last.
    static Vector2 Pointer();
    static Vector2 PointerMovement();

    // Buttons count from 0 (left, right, middle). Every finger counts as button 0.
    static bool IsHeld(int button = 0);
    static bool WasPressed(int button = 0);
    static bool WasReleased(int button = 0);

    // Notches that the wheel turned in this frame; away from the player is positive.
    static float Wheel();

    static bool IsHeld(Key key);
    static bool WasPressed(Key key);
    static bool WasReleased(Key key);

    // All strokes of this frame in order, those of a held key repeated, for whoever edits a text.
    static std::span<const Keystroke> Keystrokes();
    // What an input method shows before the player accepts it.
    static const std::string& Composition();
};

// How the window, and tests, tell what the player does. It is seen from the next stage of the frame on; what would
// hide something else in the same frame, such as the second press of a double tap, waits for the next one.
class InputEvents {
public:
    static void Press(int touch, const Vector2& position);
    static void Move(int touch, const Vector2& position);
    static void Release(int touch);
    // The mouse, whether a button is pressed or not.
    static void MoveMouse(const Vector2& position);
    static void TurnWheel(float notches);

    static void PressKey(Key key); // again for every repetition
    static void ReleaseKey(Key key);
    static void Type(std::string_view text);
    static void Compose(std::string_view text);

    // The window lost the player's attention.
    static void ReleaseAll();
    // Tests: nothing pressed, nothing waiting.
    static void Reset();
};

} // namespace engine
