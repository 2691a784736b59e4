/*
 * Fits effects into the drawing order of the widgets around them. UIEffectQueue follows its
 * widget's render queue frame by frame, or for one frame with runOnce; ParticleFrontScript sets a
 * whole group of renderers when ReSet is called; ShowRender just notes the queue of its widget at
 * the start.
 */
#include "client/ui/widgets/helpers/UIEffectQueue.h"

#include "engine/widgets/Panel.h"

namespace client {

void UIEffectQueue::OnFrame() {
    if (!basewidget)
        basewidget = GetComponent<Widget>();
    auto* renderer = GetComponent<Renderer>();
    // A queue of 0 leaves the renderer untouched. Otherwise the offset is added: 3004 and an
    // offset of 1 give 3005.
    int drawn = basewidget ? basewidget->RenderQueue() : 0;
    if (renderer && drawn && drawn + rendererOffset > 0) {
        // In another window's order it would shine through that one.
        renderer->sortingOrder = basewidget->GetPanel()->BlockOrder();
        if (Material* material = renderer->OwnMaterial())
            material->SetRenderQueue(drawn + rendererOffset);
    }
    if (runOnce)
        SetEnabled(false);
}

void ParticleFrontScript::ReSet() {
    if (AutoRender) {
        m_ps.clear();
        for (Renderer* renderer : Owner().GetComponentsBelow<Renderer>(true))
            m_ps.push_back(renderer);
        // Under a panel the fixed SortOrder is not used at all.
        if (Panel::Of(Owner()))
            return JoinPanel();
    }
    // RenderQueue matters only without AutoRender, so a change of it alone doesn't count
    // otherwise.
    bool isQueueNew = !AutoRender && RenderQueue != m_CurrentRenderQueue;
    if (m_ps.empty() || (SortOrder == m_CurrentSortOrder && !isQueueNew))
        return;
    for (const Ref<Renderer>& renderer : m_ps) {
        if (!renderer)
            continue;
        renderer->sortingOrder = SortOrder;
        // With AutoRender this loop gets an empty list, and materials keep their queues.
        for (const Ref<Material>& material : AutoRender ? std::vector<Ref<Material>>() : renderer->OwnMaterials()) {
            if (material)
                material->SetRenderQueue(RenderQueue);
        }
    }
    m_CurrentSortOrder = SortOrder;
    m_CurrentRenderQueue = RenderQueue;
}

// Without an order of their own the engine has them stand in front of their panel, and behind the next window.
void ParticleFrontScript::JoinPanel() {
    for (const Ref<Renderer>& renderer : m_ps) {
        renderer->sortingOrder = 0;
        for (size_t i = 0; i < renderer->Materials().size(); ++i) {
            // Only materials with a queue of their own are reset to their shader's; the others
            // need no OwnMaterial call.
            if (const Ref<Material>& material = renderer->Materials()[i]; material && material->HasOwnQueue())
                renderer->OwnMaterial(static_cast<int>(i))->SetRenderQueue(Material::fromShader);
        }
    }
}

void ShowRender::OnStart() {
    auto* widget = GetComponent<Widget>();
    // With no widget or a queue of 0, RQ keeps its value.
    if (int queue = widget ? widget->RenderQueue() : 0)
        RQ = queue;
}

DESCRIBE(UIEffectQueue) {
    FIELD(basewidget);
    FIELD(rendererOffset);
    FIELD(runOnce);
}

DESCRIBE(ParticleFrontScript) {
    FIELD(AutoRender);
    FIELD(m_ps);
    FIELD(SortOrder);
    FIELD(RenderQueue);
    METHOD(ReSet);
}

DESCRIBE(ShowRender) {
    FIELD(RQ);
}

} // namespace client
