/*
 * Turns a stream of input events into a picture of the player's input that can be read throughout
 * a frame. Each event becomes a closure that Tell puts at the end of g_waiting and, when nothing
 * is ahead of it, tries at once on g_state. A closure that answers false holds up the queue until
 * EndFrame has cleared the old frame's marks and tries it again. The Input methods just read
 * g_state; no lock guards it, so events and readers must not run at the same time.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <bitset>
#include <deque>
#include <functional>
#include <vector>

#include "engine/objects/Frame.h"

namespace engine {

namespace {

constexpr size_t keyCount = static_cast<size_t>(Key::Count);

struct State {
    std::vector<Touch> touches;
    Vector2 pointer{0};
    Vector2 pointerMovement{0};
    float wheel = 0;
    std::bitset<keyCount> held, pressed, released;
    std::vector<Keystroke> keystrokes;
    std::string composition;
};

// Each event answers false when it must wait for the next frame.
using Event = std::function<bool()>;

State g_state;
std::deque<Event> g_waiting;

// Stops at the first event that refuses, so later ones never overtake it: a release behind a
// waiting move waits too.
void ApplyWaiting() {
    while (!g_waiting.empty() && g_waiting.front()())
        g_waiting.pop_front();
}

// Released touches go first, then the marks of the frame; the pointer, held keys and composition
// carry over. The waiting events come last, since the clearing would wipe out what they set.
void EndFrame() {
    State& state = g_state;
    std::erase_if(state.touches, [](const Touch& touch) { return touch.released; });
    for (Touch& touch : state.touches) {
        touch.movement = Vector2(0);
        touch.pressed = false;
    }
    state.pointerMovement = Vector2(0);
    state.wheel = 0;
    state.pressed.reset();
    state.released.reset();
    state.keystrokes.clear();
    ApplyWaiting();
}

void Tell(Event event) {
    static const JoinsFrame joined(Stage::Destroys, EndFrame);
    g_waiting.push_back(std::move(event));
    // With more than one in the queue, the front has already refused in this frame, and the new
    // event must keep its place behind it.
    if (g_waiting.size() == 1)
        ApplyWaiting();
}

Touch* Find(int id) {
    auto found = std::ranges::find(g_state.touches, id, &Touch::id);
    return found == g_state.touches.end() ? nullptr : &*found;
}

void MovePointer(const Vector2& from, const Vector2& to) {
    g_state.pointerMovement += to - from;
    g_state.pointer = to;
}

void MoveTouch(Touch& touch, const Vector2& position) {
    touch.movement += position - touch.position;
    // Only the touch put down last leads the pointer. This needs the old position, so it comes
    // before the assignment below.
    if (&touch == &g_state.touches.back())
        MovePointer(touch.position, position);
    touch.position = position;
}

bool IsOfButton(const Touch& touch, int button) {
    return touch.id == -1 - button || (button == 0 && touch.id >= 0);
}

// A key outside the range, Key::Count included, shares slot 0 with Key::None, so the bitsets are
// never indexed past their end.
size_t IndexOf(Key key) {
    size_t index = static_cast<size_t>(key);
    return index < keyCount ? index : 0;
}

bool IsAnyHeld(Key one, Key other) {
    return g_state.held[IndexOf(one)] || g_state.held[IndexOf(other)];
}

} // namespace

std::span<const Touch> Input::Touches() {
    return g_state.touches;
}
Vector2 Input::Pointer() {
    return g_state.pointer;
}
Vector2 Input::PointerMovement() {
    return g_state.pointerMovement;
}

bool Input::IsHeld(int button) {
    return std::ranges::any_of(g_state.touches,
                               [=](const Touch& touch) { return IsOfButton(touch, button) && !touch.released; });
}
bool Input::WasPressed(int button) {
    return std::ranges::any_of(g_state.touches,
                               [=](const Touch& touch) { return IsOfButton(touch, button) && touch.pressed; });
}
bool Input::WasReleased(int button) {
    return std::ranges::any_of(g_state.touches,
                               [=](const Touch& touch) { return IsOfButton(touch, button) && touch.released; });
}

float Input::Wheel() {
    return g_state.wheel;
}

bool Input::IsHeld(Key key) {
    return g_state.held[IndexOf(key)];
}
bool Input::WasPressed(Key key) {
    return g_state.pressed[IndexOf(key)];
}
bool Input::WasReleased(Key key) {
    return g_state.released[IndexOf(key)];
}

std::span<const Keystroke> Input::Keystrokes() {
    return g_state.keystrokes;
}
const std::string& Input::Composition() {
    return g_state.composition;
}

void InputEvents::Press(int touch, const Vector2& position) {
    Tell([=] {
        // True drops a duplicate; false waits until EndFrame has erased the released touch, so an
        // id is never listed twice.
        if (Touch* known = Find(touch))
            return !known->released; // pressed already, or again in the same frame
        g_state.touches.push_back({touch, position, Vector2(0), true, false});
        // The pointer jumps to a new touch without counting that as movement.
        g_state.pointer = position;
        return true;
    });
}

void InputEvents::Move(int touch, const Vector2& position) {
    Tell([=] {
        Touch* known = Find(touch);
        if (known && known->pressed)
            return false; // whoever lies under the press must get it
        if (known && !known->released)
            MoveTouch(*known, position);
        return true;
    });
}

void InputEvents::Release(int touch) {
    Tell([=] {
        if (Touch* known = Find(touch))
            known->released = true;
        return true;
    });
}

void InputEvents::MoveMouse(const Vector2& position) {
    Tell([=] {
        auto isOfMouse = [](const Touch& touch) { return touch.id < 0; };
        if (std::ranges::any_of(g_state.touches, [=](const Touch& t) { return isOfMouse(t) && t.pressed; }))
            return false;
        for (Touch& touch : g_state.touches) {
            if (isOfMouse(touch) && !touch.released)
                MoveTouch(touch, position);
        }
        // While a touch is listed, the pointer moves only through MoveTouch, so a finger put down
        // last keeps it from the mouse.
        if (g_state.touches.empty())
            MovePointer(g_state.pointer, position);
        return true;
    });
}

void InputEvents::TurnWheel(float notches) {
    Tell([=] {
        g_state.wheel += notches;
        return true;
    });
}

void InputEvents::PressKey(Key key) {
    Tell([key, index = IndexOf(key)] {
        if (g_state.released[index])
            return false;
        // A repetition finds the key held: it adds a keystroke but no second press. Held is set
        // after this test and before the keystroke, so the stroke of Shift itself has withShift.
        g_state.pressed[index] = g_state.pressed[index] || !g_state.held[index];
        g_state.held[index] = true;
        g_state.keystrokes.push_back(
            {key, {}, IsAnyHeld(Key::LeftShift, Key::RightShift), IsAnyHeld(Key::LeftControl, Key::RightControl)});
        return true;
    });
}

void InputEvents::ReleaseKey(Key key) {
    Tell([index = IndexOf(key)] {
        // A release counts only for a held key, so this must read held before the next line clears
        // it.
        g_state.released[index] = g_state.released[index] || g_state.held[index];
        g_state.held[index] = false;
        return true;
    });
}

void InputEvents::Type(std::string_view text) {
    // The viewed text may be gone before a waiting event runs, so the event owns a copy.
    Tell([text = std::string(text)] {
        g_state.keystrokes.push_back({Key::None, text});
        g_state.composition.clear();
        return true;
    });
}

void InputEvents::Compose(std::string_view text) {
    Tell([text = std::string(text)] {
        g_state.composition = text;
        return true;
    });
}

void InputEvents::ReleaseAll() {
    Tell([] {
        for (Touch& touch : g_state.touches)
            touch.released = true;
        g_state.released |= g_state.held;
        g_state.held.reset();
        return true;
    });
}

void InputEvents::Reset() {
    g_state = {};
    g_waiting.clear();
}

} // namespace engine
