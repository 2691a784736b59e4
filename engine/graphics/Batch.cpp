/*
 * Lists a visible batch that has rectangles as one draw call, and hands it to the Painter when
 * that call is drawn.
 */
#include "engine/graphics/Batch.h"

#include "engine/graphics/Painter.h"

namespace engine {

Batch::Batch() {
    SetListed(true);
}

void Batch::Collect(const View& view, std::vector<DrawCall>& calls) {
    if (!visible || !RectangleCount())
        return;
    Material& used = material ? *material : Material::OfWidgets();
    // The fourth column of toWorld is the batch's origin, whose depth stands for the whole batch.
    calls.push_back(
        {this, &used, 0, sortingOrder, renderQueue, false, Painter::Blends(used), view.Depth(Vector3(toWorld[3]))});
}

void Batch::Draw(Painter& painter, const DrawCall& call) {
    painter.DrawBatch(*this, *call.material);
}

} // namespace engine
