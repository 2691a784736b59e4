/*
 * Attaches a tap listener to an object and, when tapped, announces the sound before passing the
 * sender to onClick.
 */
#include "client/ui/XUIEventLister.h"

#include "engine/widgets/TouchListener.h"

namespace client {

XUIEventLister* XUIEventLister::Get(SceneObject* object, const Value& sender) {
    if (!object)
        return nullptr;
    auto* listener = object->GetOrAddComponent<XUIEventLister>();
    // An object has one listener, so a later Get replaces the sender for its taps.
    listener->sender = sender;
    return listener;
}

void XUIEventLister::OnClick() {
    // Without a handler the tap makes no sound either.
    if (!onClick.Node())
        return;
    On_XUIEventListerAudio(&Owner(), TouchListener::clickKind, m_AudioID);
    onClick(sender);
}

DESCRIBE(XUIEventLister) {
    METHOD(Get);
    FIELD(sender);
    FIELD(onClick);
    FIELD(m_AudioID);
    FIELD(On_XUIEventListerAudio);
    METHOD(OnClick);
    METHOD(ClickSound);
}

} // namespace client
