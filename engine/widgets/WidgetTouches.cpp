/*
 * Turns touches into calls on objects: press, drag, drop, click, tip, focus and hover, told by
 * name to the components that have such a method. Run follows the touches of a frame, each with a
 * Finger that is kept until its release and remembers the pressed object; ObjectAt finds what is
 * in front at a point. Handlers may hide or destroy objects at any time, so these are held in
 * Refs, and a PressMark ends the press of an object that is disabled. While handlers run,
 * g_current tells whose touch it is.
 */
#include "engine/widgets/WidgetTouches.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/input/Gestures.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/physics/Physics.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/WidgetTree.h"

namespace engine {

// Releases a pressed object at once when it is hidden: stands on it from the press to the release.
class PressMark : public Component {
    DESCRIBED(PressMark, Component)

public:
    void OnDisable() override;
};

DESCRIBE(PressMark) {}

namespace {

// A finger trembles; what moves farther is a drag. As a share of the screen's height.
constexpr float dragShare = 12.0f / 720;
constexpr double doubleClickTime = 0.35;
constexpr double tipTime = 0.6;

struct Finger : WidgetTouch {
    Ref<PressMark> mark;
    bool tipAsked = false;
    bool tipShown = false;

    void Begin() {
        wholeMovement = Vector2(0);
        isDrag = isCarry = tipAsked = tipShown = false;
    }
};

std::deque<Finger> g_fingers; // stay where they are while handlers look at them
std::vector<int> g_taken;     // whose press an object took in this frame
WidgetTouch g_last;           // for who asks outside of any touch
const WidgetTouch* g_current = nullptr;
Ref<SceneObject> g_focus;
Ref<SceneObject> g_hovered;

Ref<SceneObject> g_clicked; // for the double click
double g_clickTime = 0;

// Makes a touch the current one for as long as the scope lives. Scopes can lie within each other,
// as when a handler hides an object that another finger presses, so the one before is put back. A
// copy goes to g_last, because the Finger itself is erased after its release.
class CurrentScope {
public:
    explicit CurrentScope(const WidgetTouch& touch) : m_before(std::exchange(g_current, &touch)) {}
    ~CurrentScope() {
        if (g_current)
            g_last = *g_current;
        g_current = m_before;
    }

private:
    const WidgetTouch* m_before;
};

void Send(const Ref<SceneObject>& object, std::string_view method, std::initializer_list<Value> arguments = {}) {
    std::vector<Value> values(arguments);
    // Objects that are none or already gone hear nothing, so callers needn't check.
    if (object)
        WidgetTouches::Tell(*object, method, values);
}

void SetHovered(SceneObject* object) {
    if (g_hovered == object)
        return;
    // The new object is stored before anybody is told, so handlers already see it as hovered. If
    // the first handler changes it again, the second call goes to whatever is hovered then.
    Ref<SceneObject> before = std::exchange(g_hovered, object);
    Send(before, "OnHover", {false});
    Send(g_hovered, "OnHover", {true});
}

void Place(Finger& finger, const Vector2& position) {
    finger.position = position;
    SceneObject* under = WidgetTouches::ObjectAt(position);
    finger.under = under;
    for (Camera* camera : UICamera::All()) {
        // Takes the frontmost camera that sees the object, or simply the frontmost when nothing is
        // there. When none fits, the finger keeps its earlier camera and point.
        if (!under || camera->SeesLayer(under->Layer())) {
            finger.camera = camera;
            finger.worldPoint = camera->ScreenToWorld(Vector3(position, 0));
            break;
        }
    }
}

void Press(Finger& finger) {
    finger.pressed = finger.under;
    finger.pressTime = Frame::RealTime();
    WidgetTouches::SetFocus(finger.pressed.Get());
    SetHovered(finger.pressed.Get());
    // Asked only here, as the handlers of focus and hover have run by now and may have destroyed
    // the object.
    if (!finger.pressed)
        return;
    // From here until the next Run, HasTaken is true for this finger.
    g_taken.push_back(finger.id);
    // Added before OnPress is sent, so that a handler that hides the object already ends the
    // press.
    finger.mark = finger.pressed->AddComponent<PressMark>();
    Send(finger.pressed, "OnPress", {true});
}

void HideTip(Finger& finger) {
    // The flag is cleared before the call, so the end of a tip is told once.
    if (std::exchange(finger.tipShown, false))
        Send(finger.pressed, "OnTip", {false});
}

void StartDrag(Finger& finger) {
    // Set before the handlers run, so that one of them may call Carry without starting the drag a
    // second time.
    finger.isDrag = true;
    HideTip(finger);
    Send(finger.pressed, "OnDragStart");
}

void Drag(Finger& finger) {
    // The length is that of the summed movement, so trembling to and fro doesn't add up to a drag.
    // Once begun, a drag stays one even when the finger comes back.
    if (!finger.isDrag && glm::length(finger.wholeMovement) > WidgetTouches::DragLimit())
        StartDrag(finger);
    if (finger.movement != Vector2(0))
        Send(finger.pressed, finger.isDrag ? "OnDrag" : "OnNudge", {finger.movement});
}

void AskForTip(Finger& finger) {
    if (finger.tipAsked || finger.isDrag || !finger.pressed || finger.Duration() < tipTime)
        return;
    finger.tipAsked = true;
    Value show = true;
    // Tell says whether a component has OnTip at all; only then does HideTip send the end of it.
    finger.tipShown = WidgetTouches::Tell(*finger.pressed, "OnTip", {&show, 1});
}

void ClickOnce(const Ref<SceneObject>& object) {
    WidgetTouches::Click(*object);
    double now = Frame::RealTime();
    if (object == g_clicked && now - g_clickTime <= doubleClickTime) {
        // Forgotten, so that a third quick click begins a new pair: clicks at 0, 0.2 and 0.4
        // seconds make one double click, not two.
        g_clicked = nullptr;
        Send(object, "OnDoubleClick");
        return;
    }
    g_clicked = object;
    g_clickTime = now;
}

// What the pressed object hears last, whether the finger went up or the object was hidden.
void EndPress(Finger& finger) {
    // The mark is taken from the finger first. Destroying it may run PressMark::OnDisable, which
    // would otherwise find the finger and end the press twice.
    if (PressMark* mark = std::exchange(finger.mark, nullptr).Get())
        DestroyNow(*mark);
    HideTip(finger);
    if (finger.isDrag)
        Send(finger.pressed, "OnDragEnd");
    Send(finger.pressed, "OnPress", {false});
}

// What stands in front of what: the widget of an object, or the hindmost of those below it.
const Widget* RankingWidget(const SceneObject& object) {
    auto* own = object.GetComponent<Widget>();
    if (own && own->IsRunning())
        return own;
    const Widget* hindmost = nullptr;
    object.VisitComponentsBelow(ClassOf<Widget>(), false, [&](Component& component) {
        auto& widget = static_cast<Widget&>(component);
        if (widget.IsRunning() && (!hindmost || Widget::IsBehind(widget, *hindmost)))
            hindmost = &widget;
    });
    return hindmost;
}

struct Touched {
    SceneObject* object = nullptr;
    const Panel* panel = nullptr;
    const Widget* widget = nullptr;

    bool IsBehind(const Touched& other) const {
        // The panels decide first, and widgets are compared only within the same one. What has no
        // panel is behind what has one.
        if (panel != other.panel)
            return !panel || (other.panel && Panel::IsBehind(*panel, *other.panel));
        return !widget || (other.widget && Widget::IsBehind(*widget, *other.widget));
    }
};

Touched RankOf(SceneObject& object) {
    return {&object, Panel::Of(object), RankingWidget(object)};
}

// None when that part of the object is cut off or all of it has faded away.
std::optional<Touched> FindTouched(const RayHit& hit) {
    Touched touched = RankOf(hit.Object());
    if (touched.panel && !touched.panel->IsVisibleAt(hit.point))
        return {};
    if (AlphaAt(touched.object) <= 0)
        return {};
    return touched;
}

// A button that shrinks under the finger is still the one that is tapped, unless something else came in front of it.
bool IsCovered(const Finger& finger) {
    // With nothing under the finger the tap still counts. The caller must make sure that there is
    // a pressed object.
    return finger.under && finger.under != finger.pressed && RankOf(*finger.pressed).IsBehind(RankOf(*finger.under));
}

void Release(Finger& finger) {
    Ref<SceneObject> pressed = finger.pressed;
    // A drop is told before the drag ends, and a click only after the release. The object may be
    // destroyed on the way; then the Ref is none and there is no click.
    if (pressed && finger.isDrag && finger.under && finger.under != pressed)
        Send(finger.under, "OnDrop", {pressed});
    EndPress(finger);
    if (finger.id >= 0)
        SetHovered(nullptr);
    if (pressed && !finger.isDrag && !IsCovered(finger))
        ClickOnce(pressed);
}

Finger& FindFinger(int id) {
    auto found = std::ranges::find(g_fingers, id, &Finger::id);
    if (found != g_fingers.end())
        return *found;
    g_fingers.emplace_back().id = id;
    return g_fingers.back();
}

void Follow(const Touch& touch) {
    Finger& finger = FindFinger(touch.id);
    CurrentScope scope(finger);
    finger.movement = touch.movement;
    if (touch.pressed) {
        finger.Begin();
        // A quick finger may have moved before the frame; the press counts where it began.
        Place(finger, touch.position - touch.movement);
        Press(finger);
    }
    // A finger now at (100, 200) that moved by (5, 0) in its first frame was pressed at (95, 200),
    // and those 5 pixels already count towards a drag.
    finger.wholeMovement += touch.movement;
    Place(finger, touch.position);
    if (finger.pressed)
        Drag(finger);
    AskForTip(finger);
    if (touch.released)
        Release(finger);
}

} // namespace

void PressMark::OnDisable() {
    for (Finger& finger : g_fingers) {
        if (finger.mark != this)
            continue;
        CurrentScope scope(finger);
        // This mark is ending already, so EndPress must not destroy it. The pressed object is
        // cleared last, as EndPress still has to tell it; after that the finger causes no drag,
        // drop, tip or click.
        finger.mark = nullptr;
        EndPress(finger);
        finger.pressed = nullptr;
    }
}

void WidgetTouches::Describe(ClassBuilder<WidgetTouches>& self) {
    METHOD(ObjectAt);
    METHOD(Focus);
    METHOD(SetFocus);
    METHOD(Hovered);
    METHOD(IsPressed);
    METHOD(FingerOn);
    METHOD(Click);
}
const KnownClass<WidgetTouches> g_touches("WidgetTouches");
[[maybe_unused]] static const bool g_gestures = [] {
    // Lets the gestures ask whether a widget lies at a point.
    Gestures::isWidgetAt = [](const Vector2& position) { return WidgetTouches::ObjectAt(position) != nullptr; };
    return true;
}();

double WidgetTouch::Duration() const {
    return Frame::RealTime() - pressTime;
}

const WidgetTouch* WidgetTouches::Current() {
    if (g_current)
        return g_current;
    // Before the first touch that found a camera there is nothing to give.
    return g_last.camera.Id() ? &g_last : nullptr;
}

SceneObject* WidgetTouches::ObjectAt(const Vector2& screenPoint) {
    for (Camera* camera : UICamera::All()) {
        Touched front;
        // The rank among panels and widgets decides, not the distance along the ray. A camera
        // farther back is asked only when this one finds nothing visible.
        for (const RayHit& hit : Physics::CastRayAll(camera->RayThrough(screenPoint), camera->layers)) {
            std::optional<Touched> touched = FindTouched(hit);
            if (touched && (!front.object || front.IsBehind(*touched)))
                front = *touched;
        }
        if (front.object)
            return front.object;
    }
    return nullptr;
}

bool WidgetTouches::HasTaken(int finger) {
    return std::ranges::find(g_taken, finger) != g_taken.end();
}

SceneObject* WidgetTouches::Focus() {
    return g_focus.Get();
}

void WidgetTouches::SetFocus(SceneObject* object) {
    if (g_focus == object)
        return;
    Ref<SceneObject> before = std::exchange(g_focus, object);
    Send(before, "OnSelect", {false});
    Send(g_focus, "OnSelect", {true});
}

SceneObject* WidgetTouches::Hovered() {
    return g_hovered.Get();
}

bool WidgetTouches::IsPressed(const SceneObject& object) {
    return std::ranges::any_of(g_fingers,
                               [&](const Finger& finger) { return finger.pressed && finger.pressed->IsBelow(object); });
}

Vector3 WidgetTouches::FingerOn(const SceneObject& object) {
    auto finger = std::ranges::find_if(g_fingers, [&](const Finger& one) { return one.pressed == &object; });
    return finger == g_fingers.end() ? object.Position() : finger->worldPoint;
}

float WidgetTouches::DragLimit() {
    // On a screen 1080 pixels high this is 1080 * 12 / 720 = 18 pixels.
    return dragShare * static_cast<float>(Display::Height());
}

void WidgetTouches::Carry() {
    // Outside of a touch no finger matches and nothing happens. Otherwise the drag starts at once,
    // without waiting for the limit.
    auto finger = std::ranges::find_if(g_fingers, [](const Finger& one) { return &one == g_current; });
    if (finger == g_fingers.end())
        return;
    finger->isCarry = true;
    if (!finger->isDrag)
        StartDrag(*finger);
}

// None when nobody would hear the click. Who asks for a sound of his own goes before the usual one.
static std::optional<int> ClickSoundOf(const SceneObject& object) {
    std::optional<int> sound;
    for (Component* component : object.Components()) {
        if (!component->Class().FindMethod("ClickSound"))
            continue;
        // A 0 gives way to a later sound, and the first other one stays: 0 and then 3 gives 3, 0
        // alone gives 0.
        if (Value own = CallMethod(*component, "ClickSound"); !own.IsNone() && sound.value_or(0) == 0)
            sound = own.As<int>();
    }
    return sound;
}

void WidgetTouches::Click(SceneObject& object) {
    // The sound's callbacks or OnTap may destroy the object; the Ref is none then, and what
    // follows isn't sent.
    Ref<SceneObject> clicked = &object;
    if (std::optional<int> sound = ClickSoundOf(object))
        TouchListener::onSound(&object, TouchListener::clickKind, *sound);
    Send(clicked, "OnTap");
    Send(clicked, "OnClick");
}

bool WidgetTouches::Tell(SceneObject& object, std::string_view method, Arguments arguments) {
    bool heard = false;
    // Copied, because a handler may add components to the object while the list is walked through.
    std::vector<Component*> components(object.Components().begin(), object.Components().end());
    for (Component* component : components) {
        if (!component->Class().FindMethod(method))
            continue;
        // Having the method is enough; a handler that throws has heard it too, and the other
        // components are still called.
        heard = true;
        try {
            CallMethod(*component, method, arguments);
        } catch (const std::exception& error) {
            LogException(fmt::format("{} of {} on \"{}\" failed", method, component->Class().Name(), object.Name()),
                         error);
        }
    }
    return heard;
}

void WidgetTouches::ReleaseAll() {
    // Ends each press without a drop or click.
    for (Finger& finger : g_fingers) {
        CurrentScope scope(finger);
        EndPress(finger);
        finger.pressed = nullptr;
    }
    SetHovered(nullptr);
}

void WidgetTouches::Run() {
    // Cleared even when there is no camera, so that no press of an earlier frame counts as taken.
    g_taken.clear();
    if (UICamera::All().empty())
        return;
    std::vector<Touch> touches(Input::Touches().begin(), Input::Touches().end());
    for (const Touch& touch : touches)
        Follow(touch);
    // Waits until all touches are followed, as erasing may move the other fingers in memory while
    // handlers still refer to them.
    std::erase_if(g_fingers, [&](const Finger& finger) {
        auto touch = std::ranges::find(touches, finger.id, &Touch::id);
        return touch == touches.end() || touch->released;
    });
    if (Input::Wheel() != 0)
        Send(ObjectAt(Input::Pointer()), "OnWheel", {Input::Wheel()});
    // While a touch is there, Press and Release decide what is hovered.
    bool mouseMoved = touches.empty() && Input::PointerMovement() != Vector2(0);
    if (mouseMoved)
        SetHovered(ObjectAt(Input::Pointer()));
}

} // namespace engine
