#include "engine/widgets/lists/Table.h"

#include <algorithm>

#include "engine/widgets/Widget.h"

namespace engine {

DESCRIBE(Table) {
    FIELD(columns);
    FIELD(padding);
    FIELD(growsUp);
    FIELD(pivot);
}

namespace {

// The box around all widgets below a child that it shows itself, also while all of it is hidden.
void AddWidgets(Bounds& bounds, const SceneObject& object, const Matrix4& toTable) {
    for (Component* component : object.Components()) {
        if (component->IsEnabled() && component->Class().IsA(ClassOf<Widget>())) {
            auto& widget = static_cast<Widget&>(*component);
            bounds.Add(widget.LocalBounds().Transformed(toTable * object.LocalToWorld()));
        }
    }
    for (const SceneObject* child : object.Children()) {
        if (child->IsActive())
            AddWidgets(bounds, *child, toTable);
    }
}

} // namespace

void Table::PlaceChildren(const std::vector<SceneObject*>& children) {
    size_t count = children.size();
    size_t across = columns > 0 ? std::min(static_cast<size_t>(columns), count) : count;
    if (across == 0)
        return;
    Matrix4 toTable = Owner().WorldToLocal();
    std::vector<Bounds> boxes(count);
    std::vector<float> widths(across);
    std::vector<float> heights((count + across - 1) / across);
    for (size_t i = 0; i < count; ++i) {
        AddWidgets(boxes[i], *children[i], toTable);
        if (boxes[i].IsEmpty())
            boxes[i].Add(children[i]->LocalPosition());
        widths[i % across] = std::max(widths[i % across], boxes[i].Size().x + padding.x * 2);
        heights[i / across] = std::max(heights[i / across], boxes[i].Size().y + padding.y * 2);
    }
    float width = 0;
    float height = 0;
    for (float one : widths)
        width += one;
    for (float one : heights)
        height += one;

    float top = height * (1 - pivot.y);
    float y = growsUp ? top - height : top;
    for (size_t row = 0; row < heights.size(); ++row) {
        float x = -width * pivot.x;
        if (growsUp)
            y += heights[row];
        for (size_t i = row * across; i < std::min((row + 1) * across, count); ++i) {
            // Boxes hang at the top left of their cells.
            Vector3 position = children[i]->LocalPosition();
            position.x += x + padding.x - boxes[i].min.x;
            position.y += y - padding.y - boxes[i].max.y;
            children[i]->SetLocalPosition(position);
            x += widths[i % across];
        }
        if (!growsUp)
            y -= heights[row];
    }
}

} // namespace engine
