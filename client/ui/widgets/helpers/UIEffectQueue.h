// Components that put 3D effects into the order of a window's widgets. An effect below a panel stands just in front of
// it by itself; these are for those that must stand elsewhere, or that bring an order of their own.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/Renderer.h"
#include "engine/widgets/Widget.h"

namespace client {

// Draws its object's effect right behind or in front of a widget, in the same window.
class UIEffectQueue : public Component {
    DESCRIBED(UIEffectQueue, Component)

public:
    Ref<Widget> basewidget;     // that on its own object unless another is set
    int32_t rendererOffset = 0; // from the drawing call that shows the widget
    bool runOnce = false;

    void OnFrame() override;
};

// Brings all effects on its object and below it in front of their panel, or gives those in a list a fixed place.
class ParticleFrontScript : public Component {
    DESCRIBED(ParticleFrontScript, Component)

public:
    bool AutoRender = true;
    std::vector<Ref<Renderer>> m_ps; // found unless the place is fixed
    // The fixed place; the order also counts for effects below no panel.
    int32_t SortOrder = 0;
    int32_t RenderQueue = 3100;

    // After effects were added, or the numbers changed.
    void ReSet();

    void OnStart() override { ReSet(); }

private:
    void JoinPanel();

    int32_t m_CurrentSortOrder = 0;
    int32_t m_CurrentRenderQueue = 0;
};

// Tells the queue in which its widget was first drawn, for who looks at a window with `TreeText`.
class ShowRender : public Component {
    DESCRIBED(ShowRender, Component)

public:
    int32_t RQ = 0;

    void OnStart() override;
};

} // namespace client
