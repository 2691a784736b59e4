/*
 * Turns widget paths into points on the screen, sends finger and key events there through
 * InputEvents, and steps frames so that the scene can react to them. Find resolves a path,
 * ScreenPoint projects the object's middle through a camera that sees its layer, and Press asks
 * WidgetTouches who would take the touch before PressAt sends it. The place of a finger that is
 * down is kept in g_fingers between calls, so Move belongs between a press and a Release. Text,
 * Picture, ColorOf and IsVisible read the widgets' present state and step no frame.
 */
#include "engine/driver/WidgetDriver.h"

#include <map>

#include <fmt/format.h>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

namespace {

// PressAt sets the place, Move adds to it and Release removes it. Move takes its start from here.
std::map<int, Vector2> g_fingers; // where those that are down are

std::string Names(std::span<SceneObject* const> objects) {
    std::string names;
    for (const SceneObject* object : objects)
        names += (names.empty() ? "" : ", ") + object->Name();
    return names.empty() ? "nothing" : names;
}

// Two passes, so that an object at the top wins over one of the same name deeper in an earlier
// tree.
SceneObject* FindFirstStep(std::string_view name) {
    for (SceneObject* root : Scene::Roots()) {
        if (root->Name() == name)
            return root;
    }
    for (SceneObject* root : Scene::Roots()) {
        if (SceneObject* found = root->FindBelow(name))
            return found;
    }
    throw DriverError(fmt::format("there is no \"{}\" in the scene; at its top: {}", name, Names(Scene::Roots())));
}

// The first camera in the order of UICamera::All that sees the object's layer.
Camera& CameraOf(const SceneObject& object) {
    for (Camera* camera : UICamera::All()) {
        if (camera->SeesLayer(object.Layer()))
            return *camera;
    }
    throw DriverError(fmt::format("no camera for widgets sees \"{}\" on layer {}", object.Path(), object.Layer()));
}

// The collider comes first, as the bounds of the widgets may have another middle than the area
// that takes touches. Without a collider and with empty bounds, the object's own position has to
// do.
Vector3 Middle(const SceneObject& object) {
    if (auto* collider = object.GetComponent<Collider>())
        return collider->WorldBounds().Center();
    Bounds bounds = WidgetBounds(object);
    return bounds.IsEmpty() ? object.Position() : bounds.Center();
}

// Throws instead of answering null, so that Text, Picture and ColorOf can use the result at once.
template <class T>
T& Part(std::string_view path) {
    SceneObject& object = WidgetDriver::Find(path);
    if (T* found = object.GetComponentBelow<T>(true))
        return *found;
    throw DriverError(fmt::format("there is no {} on \"{}\" or below it", ClassOf<T>().Name(), path));
}

} // namespace

void WidgetDriver::Step(int frames) {
    while (frames-- > 0)
        Frame::Step(frameTime);
}

SceneObject& WidgetDriver::Find(std::string_view path) {
    size_t end = path.find('/');
    SceneObject* object = FindFirstStep(path.substr(0, end));
    while (end != std::string_view::npos) {
        size_t start = end + 1;
        end = path.find('/', start);
        // For "Window/Page/Close" the first slash is at 6, so start is 7, end becomes 11 and the
        // step is the 4 letters "Page". In the next round no slash is left, and the step is
        // everything from 12 on, "Close".
        std::string_view step = path.substr(start, end == std::string_view::npos ? end : end - start);
        SceneObject* next = object->Find(step);
        // The message quotes the path up to the last step that was found, without its slash, and
        // lists the children to choose from.
        if (!next)
            throw DriverError(fmt::format("\"{}\" has no \"{}\"; below it: {}", path.substr(0, start - 1), step,
                                          Names(object->Children())));
        object = next;
    }
    return *object;
}

Vector2 WidgetDriver::ScreenPoint(std::string_view path) {
    SceneObject& object = Find(path);
    return Vector2(CameraOf(object).WorldToScreen(Middle(object)));
}

std::string WidgetDriver::TakerAt(const Vector2& screenPoint) {
    SceneObject* taker = WidgetTouches::ObjectAt(screenPoint);
    return taker ? taker->Path() : std::string();
}

void WidgetDriver::Press(std::string_view path, int finger) {
    SceneObject& object = Find(path);
    // Tested before the touch, so that the message names the real reason and not whatever lies at
    // that point instead.
    if (!object.IsActiveInTree())
        throw DriverError(fmt::format("\"{}\" is hidden", path));
    Vector2 point = ScreenPoint(path);
    SceneObject* taker = WidgetTouches::ObjectAt(point);
    // Nothing has been sent yet, so an error here leaves no finger down.
    if (!taker || !taker->IsBelow(object))
        throw DriverError(fmt::format("a finger on \"{}\" touches {}", path,
                                      taker ? "\"" + taker->Path() + "\"" : std::string("nothing")));
    PressAt(point, finger);
}

void WidgetDriver::PressAt(const Vector2& screenPoint, int finger) {
    g_fingers[finger] = screenPoint;
    InputEvents::Press(finger, screenPoint);
    // The press gets a frame of its own, so a Release that follows at once comes in a later frame.
    Step();
}

void WidgetDriver::TapAt(const Vector2& screenPoint, int finger) {
    PressAt(screenPoint, finger);
    Release(finger);
}

void WidgetDriver::Move(const Vector2& pixels, int frames, int finger) {
    for (int i = 0; i < frames; ++i) {
        // Equal parts: 100 pixels in 5 frames are 20 in each. With 0 frames the loop doesn't run,
        // so nothing is divided by 0.
        g_fingers[finger] += pixels / static_cast<float>(frames);
        InputEvents::Move(finger, g_fingers[finger]);
        Step();
    }
}

void WidgetDriver::Release(int finger) {
    g_fingers.erase(finger);
    InputEvents::Release(finger);
    Step();
}

void WidgetDriver::Tap(std::string_view path, int finger) {
    Press(path, finger);
    Release(finger);
}

// The way is in the units of the UIRoot. On a display 1920 high with an active height of 960 the
// scale is 2, and a way of 100 moves the finger by 200 pixels. Without a root the way counts as
// screen pixels.
void WidgetDriver::Drag(std::string_view path, const Vector2& way, int frames, int finger) {
    UIRoot* root = UIRoot::Of(Find(path));
    float scale = root ? static_cast<float>(Display::Height()) / static_cast<float>(root->ActiveHeight()) : 1;
    Press(path, finger);
    Move(way * scale, frames, finger);
    Release(finger);
}

// Uses the given finger and the next number, so both must be free.
void WidgetDriver::Pinch(const Vector2& middle, float pixels, int frames, int finger) {
    constexpr float closest = 40; // that two fingers come
    // When the fingers are to come closer, they start further apart by that much. For -100 half is
    // 20 + 50, so they go from 140 apart to 40; for 100 they go from 40 to 140.
    Vector2 half(closest / 2 + std::max(-pixels, 0.0f) / 2, 0);
    Vector2 step(pixels / 2 / static_cast<float>(frames), 0);
    PressAt(middle - half, finger);
    PressAt(middle + half, finger + 1);
    for (int i = 0; i < frames; ++i) {
        // The fingers move in turn, with opposite steps, so the middle between them is the same
        // again after both.
        Move(-step, 1, finger);
        Move(step, 1, finger + 1);
    }
    Release(finger);
    Release(finger + 1);
}

void WidgetDriver::PressBack() {
    InputEvents::PressKey(Key::Escape);
    Step();
    InputEvents::ReleaseKey(Key::Escape);
    Step();
}

// InputEvents::Type takes no path: the tap before it decides who gets the text.
void WidgetDriver::Type(std::string_view path, std::string_view text) {
    Tap(path);
    InputEvents::Type(text);
    Step();
}

std::string WidgetDriver::Text(std::string_view path) {
    Label& label = Part<Label>(path);
    // Codes are taken out only when the label reads them as such; otherwise the player sees them
    // as plain text.
    return label.HasMarkup() ? WithoutMarkup(label.Text()) : label.Text();
}

std::string WidgetDriver::Picture(std::string_view path) {
    return Part<Sprite>(path).PictureName();
}

Color WidgetDriver::ColorOf(std::string_view path) {
    return Part<Widget>(path).ShownColor();
}

// A missing path throws, but an object without a widget is just not visible. The panel is asked
// about the middle alone, so a widget that is partly cut off counts by that point.
bool WidgetDriver::IsVisible(std::string_view path) {
    SceneObject& object = Find(path);
    auto* widget = object.GetComponentBelow<Widget>();
    if (!widget || !widget->IsRunning() || widget->FinalAlpha() <= 0 || !widget->GetPanel())
        return false;
    return widget->GetPanel()->IsVisibleAt(Middle(object));
}

} // namespace engine
