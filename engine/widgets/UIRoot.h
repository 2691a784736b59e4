// The top of all widgets. Below it one unit is a design pixel: `manualHeight` of them fill the height of the screen,
// whatever its real size. The camera of the widgets sees a height of 2, so this object is scaled to that, and world
// positions of widgets are not design pixels.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

class UIRoot : public Component {
    DESCRIBED(UIRoot, Component)

public:
    int ManualHeight() const { return m_manualHeight; }
    void SetManualHeight(int height);

    // Design pixels that the screen is high and wide now.
    int ActiveHeight() const { return m_manualHeight; }
    float ActiveWidth() const;

    // The root above an object, or else the first in the scene; none without one.
    static UIRoot* Of(const SceneObject& object);

    void OnEnable() override { Apply(); }

private:
    void Apply();

    int m_manualHeight = 720;
};

} // namespace engine
