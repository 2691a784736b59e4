/*
 * Raise gives the target a panel in front, its own or an added one, and Lower undoes exactly that.
 * Each Raise lowers the previous target first, so one at most is up.
 */
#include "client/features/tutorial/RaisedTarget.h"

namespace client {

namespace {

constexpr int raisedOrder = 30, raisedDepth = 10001;

}

void RaisedTarget::Raise(SceneObject& target) {
    Lower();
    m_target = &target;
    m_isRaised = true;
    m_panel = target.GetComponent<Panel>();
    m_isOwnPanel = static_cast<bool>(m_panel);
    if (!m_panel)
        m_panel = target.AddComponent<Panel>();
    m_usedOrder = m_panel->UsesSortingOrder();
    m_order = m_panel->SortingOrder();
    m_depth = m_panel->Depth();
    m_wasBlock = m_panel->IsBlock();
    m_panel->SetBlock(true); // or it would stay within its window
    m_panel->SetSortingOrder(raisedOrder);
    m_panel->SetUseSortingOrder(true);
    m_panel->SetDepth(raisedDepth);
}

void RaisedTarget::Lower() {
    m_isRaised = false;
    m_target = nullptr;
    Ref<Panel> panel = std::exchange(m_panel, nullptr);
    if (!panel)
        return;
    // An added panel goes at once, so that a Raise of the same target right behind this doesn't
    // find it and take it for the button's own.
    if (!m_isOwnPanel)
        return DestroyNow(*panel);
    panel->SetSortingOrder(m_order);
    panel->SetUseSortingOrder(m_usedOrder);
    panel->SetDepth(m_depth);
    panel->SetBlock(m_wasBlock);
}

} // namespace client
