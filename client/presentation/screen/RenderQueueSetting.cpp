#include "client/presentation/screen/RenderQueueSetting.h"

#include "engine/objects/SceneObject.h"

namespace client {

void RenderQueueSetting::FindRenderers() {
    if (!m_render.empty())
        return;
    for (Renderer* renderer : Owner().GetComponentsBelow<Renderer>(true))
        m_render.push_back(renderer);
}

void RenderQueueSetting::UpdateQueue() {
    FindRenderers();
    for (const Ref<Renderer>& renderer : m_render) {
        if (!renderer)
            continue;
        renderer->sortingOrder = SortOrder;
        const Material* shared = renderer->FirstMaterial();
        if (shared && shared->RenderQueue() != RenderQueue)
            renderer->OwnMaterial()->SetRenderQueue(RenderQueue);
    }
}

DESCRIBE(RenderQueueSetting) {
    FIELD(SortOrder);
    FIELD(RenderQueue);
    METHOD(UpdateQueue);
}

} // namespace client
