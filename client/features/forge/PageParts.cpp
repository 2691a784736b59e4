#include "client/features/forge/PageParts.h"

#include "client/slots/ItemFunc.h"
#include "client/ui/Parts.h"

namespace client {

void PageSlot::Bind(SceneObject* cell) {
    m_cell = cell;
    if (!cell)
        return;
    auto* icon = cell->AddComponent<XActionIcon>();
    icon->BindParts();
    m_slot.NeedCompare = false;
    m_slot.SetUIIcon(icon);
}

void PageSlot::Show(const XItemManager::Item& item) {
    SetShown(m_cell, item != nullptr);
    m_slot.SetItemData(item);
    m_slot.SetSpecLevel(item ? item->CfgItem() : nullptr);
}

void PageSlot::Show(uint32_t itemId) {
    Show(ItemFunc::MakeItem(itemId));
}

X3dEffect* PlayEffectOn(SceneObject* place, uint32_t id, bool endsByItself) {
    constexpr int waiting = 2; // for the next time
    if (!place)
        return nullptr;
    auto* effect = new X3dEffect(id, endsByItself, waiting);
    effect->SetParent(place);
    effect->SetLocalPosition(Vector3(0));
    effect->SetLayer(place->Layer());
    return effect;
}

} // namespace client
