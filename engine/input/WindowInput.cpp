/*
 * Translates SDL events into calls of InputEvents. Connect hands Take to Display; Take sorts
 * events by type to the handlers for mouse, fingers and keys, which convert positions to pixels
 * and key codes to Key. The only state kept between events is g_fingers, which gives a finger a
 * small number for as long as it is down. Typing is switched on and off apart from this, and only
 * in window mode.
 */
#include "engine/input/WindowInput.h"

#include <algorithm>
#include <vector>

#include <SDL.h>

#include "engine/graphics/Display.h"
#include "engine/input/Input.h"

namespace engine {

namespace {

// The system's numbers of the fingers on the screen, each at the place that is its own number for us.
constexpr SDL_FingerID noFinger = -1;
std::vector<SDL_FingerID> g_fingers;

// A known finger keeps its place; a new one takes the first free place, or else one added at the
// end. With fingers 70 and 80 at 0 and 1, lifting 70 frees 0; finger 90 then gets 0 while 80 stays
// 1.
int NumberOf(SDL_FingerID finger) {
    auto place = std::ranges::find(g_fingers, finger);
    if (place == g_fingers.end())
        place = std::ranges::find(g_fingers, noFinger);
    if (place == g_fingers.end())
        place = g_fingers.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - g_fingers.begin());
}

// Windows count from the top, and on fine screens not in pixels.
Vector2 ToPixels(SDL_Window* window, int x, int y) {
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    // Both stay 0 when SDL fills in no size, and the shares below would divide by zero.
    if (width == 0 || height == 0)
        return Vector2(0);
    // In a window of 800 by 600, x 200 and y 150 from the top become the shares 0.25 and 0.75.
    return Display::FromWindow({float(x) / width, float(height - y) / height});
}

Vector2 ToPixels(const SDL_TouchFingerEvent& finger) {
    return Display::FromWindow({finger.x, 1 - finger.y});
}

int ButtonId(Uint8 button) {
    return button == SDL_BUTTON_LEFT ? -1 : button == SDL_BUTTON_RIGHT ? -2 : -3;
}

Key ToKey(SDL_Keycode code) {
    static constexpr std::pair<SDL_Keycode, Key> others[] = {
        {SDLK_UP, Key::Up},
        {SDLK_DOWN, Key::Down},
        {SDLK_RIGHT, Key::Right},
        {SDLK_LEFT, Key::Left},
        {SDLK_INSERT, Key::Insert},
        {SDLK_HOME, Key::Home},
        {SDLK_END, Key::End},
        {SDLK_PAGEUP, Key::PageUp},
        {SDLK_PAGEDOWN, Key::PageDown},
        {SDLK_RSHIFT, Key::RightShift},
        {SDLK_LSHIFT, Key::LeftShift},
        {SDLK_RCTRL, Key::RightControl},
        {SDLK_LCTRL, Key::LeftControl},
        {SDLK_RALT, Key::RightAlt},
        {SDLK_LALT, Key::LeftAlt},
        {SDLK_KP_ENTER, Key::Return},
        {SDLK_AC_BACK, Key::Escape},
    };
    // These codes are the same in SDL and Key: 'a' stays 97. The function keys lie in a row in
    // both, so SDLK_F5, 4 after SDLK_F1, gives 282 + 4 = 286.
    if (code < 128)
        return static_cast<Key>(code);
    if (code >= SDLK_F1 && code <= SDLK_F12)
        return static_cast<Key>(static_cast<int>(Key::F1) + code - SDLK_F1);
    auto found = std::ranges::find(others, code, &std::pair<SDL_Keycode, Key>::first);
    return found == std::end(others) ? Key::None : found->second;
}

void TakeMouse(const SDL_Event& event) {
    if (event.type == SDL_MOUSEMOTION) {
        InputEvents::MoveMouse(ToPixels(SDL_GetWindowFromID(event.motion.windowID), event.motion.x, event.motion.y));
    } else if (event.type == SDL_MOUSEWHEEL) {
        InputEvents::TurnWheel(event.wheel.preciseY);
    } else {
        Vector2 position = ToPixels(SDL_GetWindowFromID(event.button.windowID), event.button.x, event.button.y);
        if (event.type == SDL_MOUSEBUTTONDOWN)
            InputEvents::Press(ButtonId(event.button.button), position);
        else
            InputEvents::Release(ButtonId(event.button.button));
    }
}

void TakeFinger(const SDL_TouchFingerEvent& event) {
    int number = NumberOf(event.fingerId);
    if (event.type == SDL_FINGERDOWN)
        return InputEvents::Press(number, ToPixels(event));
    if (event.type == SDL_FINGERMOTION)
        return InputEvents::Move(number, ToPixels(event));
    InputEvents::Release(number);
    // Freed only after the release was told under this number. A new finger may get it within the
    // same frame; its press then waits in InputEvents until the old touch is gone.
    g_fingers[static_cast<size_t>(number)] = noFinger;
}

void TakeKey(const SDL_KeyboardEvent& event) {
    Key key = ToKey(event.keysym.sym);
    if (key == Key::None)
        return;
    if (event.type == SDL_KEYDOWN)
        InputEvents::PressKey(key);
    else
        InputEvents::ReleaseKey(key);
}

void Take(const SDL_Event& event) {
    switch (event.type) {
    case SDL_MOUSEMOTION:
    case SDL_MOUSEWHEEL:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return TakeMouse(event);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        return TakeFinger(event.tfinger);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return TakeKey(event.key);
    case SDL_TEXTINPUT:
        return InputEvents::Type(event.text.text);
    case SDL_TEXTEDITING:
        return InputEvents::Compose(event.edit.text);
    case SDL_WINDOWEVENT:
        // Releases may go to another window from now on, and without this the keys would stay
        // held.
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            InputEvents::ReleaseAll();
        return;
    default:
        return;
    }
}

} // namespace

// Without the hint SDL also reports a finger as a mouse, and one tap would be listed both under
// its number and as id -1.
void WindowInput::Connect() {
    // A finger is a finger, and no mouse besides.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    Display::OnEvent(Take);
}

void WindowInput::StartTyping(const Vector2& place) {
    SDL_Window* window = Display::Mode() == DisplayMode::Window ? SDL_GetKeyboardFocus() : nullptr;
    if (!window)
        return;
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    Vector2 share = Display::ToWindow(place);
    // SDL counts from the top: a share of 0.25 in a height of 600 gives 600 - 150 = 450.
    SDL_Rect area{ToInt(share.x * float(width)), height - ToInt(share.y * float(height)), 1, 1};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

void WindowInput::StopTyping() {
    if (Display::Mode() == DisplayMode::Window)
        SDL_StopTextInput();
}

} // namespace engine
