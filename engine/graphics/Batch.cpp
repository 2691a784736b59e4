#include "engine/graphics/Batch.h"

#include "engine/graphics/Painter.h"

namespace engine {

namespace {

Material& UsualMaterial() {
    static Ref<Material> material;
    if (!material)
        material = Material::Make("UI/Transparent Colored");
    return *material;
}

} // namespace

Batch::Batch() {
    SetListed(true);
}

void Batch::Collect(const View& view, std::vector<DrawCall>& calls) {
    if (!visible || !RectangleCount())
        return;
    Material& used = material ? *material : UsualMaterial();
    calls.push_back(
        {this, &used, 0, sortingOrder, renderQueue, false, Painter::Blends(used), view.Depth(Vector3(toWorld[3]))});
}

void Batch::Draw(Painter& painter, const DrawCall& call) {
    painter.DrawBatch(*this, *call.material);
}

} // namespace engine
