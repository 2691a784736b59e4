// Has the clip rectangle of the panel on its object reach as far up and down as a widget, which edges may stretch.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

class Widget;

class ClipToWidget : public Component {
    DESCRIBED(ClipToWidget, Component)

public:
    Ref<Widget> widget;
    float margin = 0; // above and below

    void OnFrame() override;
};

} // namespace engine
