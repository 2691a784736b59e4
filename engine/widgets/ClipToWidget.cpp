/*
 * Fits the panel's clip rectangle to a widget's height in each frame, leaves its horizontal place
 * and width alone, and resets the scroll view when the fit changes.
 */
#include "engine/widgets/ClipToWidget.h"

#include <cmath>

#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

DESCRIBE(ClipToWidget) {
    FIELD(widget);
    FIELD(margin);
}

void ClipToWidget::OnFrame() {
    auto* panel = GetComponent<Panel>();
    if (!panel || !widget)
        return;
    // While it is scrolled, the panel's object moves one way and the clip's offset the other.
    Bounds area = widget->LocalBounds().Transformed(Owner().WorldToLocal() * widget->Owner().LocalToWorld());
    // The panel adds the offset to the centre itself, so it is taken out here.
    Vector2 center(panel->ClipCenter().x, area.Center().y - panel->ClipOffset().y);
    Vector2 size(panel->ClipSize().x, area.Size().y - 2 * margin);
    // Smaller differences are left, since a change also resets the scrolling.
    constexpr float rounding = 0.5f;
    if (std::abs(center.y - panel->ClipCenter().y) < rounding && std::abs(size.y - panel->ClipSize().y) < rounding)
        return;
    panel->SetClipRectangle(center, size);
    if (auto* view = GetComponent<ScrollView>())
        view->ResetPosition();
}

} // namespace engine
