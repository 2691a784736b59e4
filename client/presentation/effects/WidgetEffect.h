// An effect that stands in front of a widget, and goes with its owner.
#pragma once

#include "client/presentation/effects/X3dEffect.h"

namespace client {

class WidgetEffect {
public:
    // One that lasts is there until it is hidden.
    explicit WidgetEffect(uint32_t id, bool lasts = true) : m_id(id), m_lasts(lasts) {}
    WidgetEffect(const WidgetEffect&) = delete;
    WidgetEffect& operator=(const WidgetEffect&) = delete;
    ~WidgetEffect() { Hide(); }

    // Nothing happens when it is so already. `place` is counted from the widget's object.
    void SetShown(bool isShown, SceneObject& widget, const Vector3& place = Vector3(0)) {
        if (!isShown)
            Hide();
        else if (!m_effect)
            Show(widget, place);
    }
    // From its beginning.
    void Show(SceneObject& widget, const Vector3& place = Vector3(0)) {
        constexpr int waiting = 5; // for the next time
        Hide();
        m_effect = new X3dEffect(m_id, !m_lasts, waiting);
        m_effect->SetParent(&widget);
        m_effect->SetLocalPosition(place);
        m_effect->SetLayer(widget.Layer());
    }
    void Hide() {
        if (Ref<X3dEffect> effect = std::exchange(m_effect, nullptr))
            effect->DestroyObject(true);
    }

private:
    uint32_t m_id;
    bool m_lasts;
    Ref<X3dEffect> m_effect;
};

} // namespace client
