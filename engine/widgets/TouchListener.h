// Hands what an object hears of touches on to callbacks, each with the object. Add them to the lists, or replace with
// Set what stands there.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

class TouchListener : public Component {
    DESCRIBED(TouchListener, Component)

public:
    // The object's listener, made when there is none.
    static TouchListener& Of(SceneObject& object) { return *object.GetOrAddComponent<TouchListener>(); }

    CallbackList<void(SceneObject*)> onClick;
    CallbackList<void(SceneObject*)> onDoubleClick; // after the second click
    CallbackList<void(SceneObject*, bool)> onPress;
    CallbackList<void(SceneObject*, Vector2)> onNudge; // the first pixels, which don't make it a drag yet
    CallbackList<void(SceneObject*)> onDragStart;
    CallbackList<void(SceneObject*, Vector2)> onDrag; // by so many pixels of the screen
    CallbackList<void(SceneObject*)> onDragEnd;
    CallbackList<void(SceneObject*, SceneObject*)> onDrop; // with what was dropped here
    CallbackList<void(SceneObject*, bool)> onHover;
    CallbackList<void(SceneObject*, bool)> onTip;    // after a long press, and at its end
    CallbackList<void(SceneObject*, bool)> onSelect; // the focus

    // Which sound a click plays; what the number means is up to who plays it.
    int sound = 0;
    static constexpr int clickKind = 1;
    // Called once before each tap that somebody hears, here or on another component: object, kind, sound.
    static CallbackList<void(SceneObject*, int, int)> onSound;

    Value ClickSound() const { return onClick.IsEmpty() ? Value() : Value(sound); }
    void OnClick() { onClick(&Owner()); }
    void OnDoubleClick() { onDoubleClick(&Owner()); }
    void OnPress(bool pressed) { onPress(&Owner(), pressed); }
    void OnNudge(Vector2 movement) { onNudge(&Owner(), movement); }
    void OnDragStart() { onDragStart(&Owner()); }
    void OnDrag(Vector2 movement) { onDrag(&Owner(), movement); }
    void OnDragEnd() { onDragEnd(&Owner()); }
    void OnDrop(SceneObject* dropped) { onDrop(&Owner(), dropped); }
    void OnHover(bool inside) { onHover(&Owner(), inside); }
    void OnTip(bool shown) { onTip(&Owner(), shown); }
    void OnSelect(bool selected) { onSelect(&Owner(), selected); }
};

} // namespace engine
