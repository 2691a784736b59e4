// Brings fingers and the mouse to the objects under them. Each object with a running collider on a layer that the
// camera of the widgets draws can be touched; the one in front takes it, parts that a panel cuts off take nothing.
// Switching off the UICamera component switches off all touch on widgets.
//
// An object hears of it through the described methods of its components, each with the arguments it declares:
//   OnPress(bool), OnTap(), OnClick(), OnDoubleClick(), OnNudge(Vector2 movement) for the first pixels, after which it
//   may still be a click, OnDragStart(), OnDrag(Vector2 movement), OnDragEnd(), before which the object under the
//   finger hears OnDrop(SceneObject* dropped), OnHover(bool), OnTip(bool) after a long press, OnSelect(bool) for the
//   focus, OnWheel(float notches).
// A click is first told as OnTap, for what changes its own state; who hears OnClick finds it changed. Before both it
// sounds once, if the method ClickSound of a component answers a number; none says that it would do nothing.
// A TouchListener hands them on to callbacks.
#pragma once

#include <span>
#include <string_view>

#include "engine/objects/SceneObject.h"

namespace engine {

class Camera;

struct WidgetTouch {
    int id = 0;               // fingers from 0; mouse buttons -1 (left), -2 (right), -3 (middle)
    Vector2 position{0};      // in pixels from the bottom left
    Vector2 movement{0};      // in this frame
    Vector2 wholeMovement{0}; // since the press
    double pressTime = 0;     // by the real time of the frame
    Ref<SceneObject> pressed; // gets the drags and the release, wherever the finger is
    Ref<SceneObject> under;   // what is under the finger now
    Ref<Camera> camera;
    Vector3 worldPoint{0};
    bool isDrag = false;  // it has gone too far for a click
    bool isCarry = false; // it takes something along, see WidgetTouches::Carry

    double Duration() const;
};

class WidgetTouches {
public:
    static void Describe(ClassBuilder<WidgetTouches>& self);

    // The touch that a handler is called for; outside of one the latest. None before the first.
    static const WidgetTouch* Current();

    // The object that would take a touch there.
    static SceneObject* ObjectAt(const Vector2& screenPoint);

    // Whether an object took the press of that finger in this frame. It may be gone by now.
    static bool HasTaken(int finger);

    // One object has the focus. A touch gives it to what it presses, or takes it away.
    static SceneObject* Focus();
    static void SetFocus(SceneObject* object);

    static SceneObject* Hovered();
    // Whether a finger holds the object or something below it.
    static bool IsPressed(const SceneObject& object);

    // Where the finger is that holds the object, in the world; the object's own place when none does.
    static Vector3 FingerOn(const SceneObject& object);

    // How many pixels a finger may move and still click.
    static float DragLimit();

    // For who hears a nudge or a drag: the finger takes something along from now on. That is a drag, however short the
    // way, and no list scrolls with it.
    static void Carry();

    // As a finger would: the object's components and listeners hear it.
    static void Click(SceneObject& object);
    // Whether any component heard it. Their errors are logged.
    static bool Tell(SceneObject& object, std::string_view method, Arguments arguments = {});

private:
    friend class UICamera;

    static void Run();
    static void ReleaseAll();
};

} // namespace engine
