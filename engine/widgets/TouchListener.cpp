/*
 * Makes the callback lists, the sound and the handlers known by name. WidgetTouches looks the
 * handlers up this way in an object's components, and they pass the event on to the lists.
 */
#include "engine/widgets/TouchListener.h"

namespace engine {

CallbackList<void(SceneObject*, int, int)> TouchListener::onSound;

DESCRIBE(TouchListener) {
    FIELD(onClick);
    FIELD(onDoubleClick);
    FIELD(onPress);
    FIELD(onNudge);
    FIELD(onDragStart);
    FIELD(onDrag);
    FIELD(onDragEnd);
    FIELD(onDrop);
    FIELD(onHover);
    FIELD(onTip);
    FIELD(onSelect);
    FIELD(sound);
    METHOD(Of);
    METHOD(ClickSound);
    METHOD(OnClick);
    METHOD(OnDoubleClick);
    METHOD(OnPress);
    METHOD(OnNudge);
    METHOD(OnDragStart);
    METHOD(OnDrag);
    METHOD(OnDragEnd);
    METHOD(OnDrop);
    METHOD(OnHover);
    METHOD(OnTip);
    METHOD(OnSelect);
}

} // namespace engine
