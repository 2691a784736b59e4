// Plays the part of the player: taps, drags and types on widgets by their path, through the same input as a finger,
// pinches, and reads what widgets show. For tests and tools; frames are stepped as needed.
//
// A path is "Window/Page/Close". Its first step may stand anywhere in the scene, the others are children. A path that
// leads nowhere, and a tap that another object would take, throw a DriverError that says what is there instead.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/objects/SceneObject.h"

namespace engine {

class DriverError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class WidgetDriver {
public:
    // Of the frames that the calls below step.
    static inline double frameTime = 1.0 / 30;
    static void Step(int frames = 1);

    static SceneObject& Find(std::string_view path);

    static void Tap(std::string_view path, int finger = 0);
    // The finger stays there until it is released.
    static void Press(std::string_view path, int finger = 0);
    static void PressAt(const Vector2& screenPoint, int finger = 0);
    static void TapAt(const Vector2& screenPoint, int finger = 0);
    static void Move(const Vector2& pixels, int frames = 1, int finger = 0);
    static void Release(int finger = 0);
    // Presses, moves by design pixels within some frames, and releases.
    static void Drag(std::string_view path, const Vector2& way, int frames = 5, int finger = 0);
    // Two fingers go so many pixels apart around a point of the screen, or come closer when it is below 0.
    static void Pinch(const Vector2& middle, float pixels, int frames = 5, int finger = 0);
    // Taps a text input and writes into it.
    static void Type(std::string_view path, std::string_view text);

    // The phone's back key, pressed and released.
    static void PressBack();

    // The middle of what can be touched, in pixels of the screen, and the path of what would take a tap there; empty
    // for nothing.
    static Vector2 ScreenPoint(std::string_view path);
    static std::string TakerAt(const Vector2& screenPoint);

    // What a player sees: the first label's text without codes, the first sprite's picture.
    static std::string Text(std::string_view path);
    static std::string Picture(std::string_view path);
    static Color ColorOf(std::string_view path);
    // Active, not faded away, and not cut off by a panel.
    static bool IsVisible(std::string_view path);
};

} // namespace engine
