// Hears a tap on its object and hands it on, together with whoever stands behind the object.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class XUIEventLister : public Component {
    DESCRIBED(XUIEventLister, Component)

public:
    Value sender;
    Callback<void(Value sender)> onClick;
    int m_AudioID = 0; // 0 is the usual click, below 0 is silence

    // The object's own, made when there is none.
    static XUIEventLister* Get(SceneObject* object, const Value& sender);

    // Before each tap that somebody hears: object, kind, sound.
    static inline CallbackList<void(SceneObject*, int, int)> On_XUIEventListerAudio;

    void OnClick();
    Value ClickSound() const { return onClick.Node() ? Value(m_AudioID) : Value(); }
};

} // namespace client
