// Lifts a button out of its window, in front of all others, and puts it back.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Panel.h"

namespace client {

class RaisedTarget {
public:
    RaisedTarget() = default;
    RaisedTarget(const RaisedTarget&) = delete;
    RaisedTarget& operator=(const RaisedTarget&) = delete;
    ~RaisedTarget() { Lower(); }

    void Raise(SceneObject& target);
    void Lower();
    bool IsRaised() const { return m_isRaised; }
    SceneObject* Get() const { return m_target.Get(); } // none once it is gone

private:
    Ref<SceneObject> m_target;
    Ref<Panel> m_panel;
    bool m_isRaised = false;
    bool m_isOwnPanel = false; // the button had it before, with what follows
    bool m_usedOrder = false, m_wasBlock = false;
    int m_order = 0, m_depth = 0;
};

} // namespace client
