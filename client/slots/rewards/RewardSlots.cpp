/*
 * Wraps copies of a template as slots for an item and its count. Add has to come first, as a place
 * is a plain index into the slots and isn't checked. Show then fills a place, and HideFrom empties
 * and hides the rest.
 */
#include "client/slots/rewards/RewardSlots.h"

#include "client/toolbox/XUtil.h"
#include "tables/XCfgItem.h"

namespace client {

void RewardSlots::Add(SceneObject* model, SceneObject* parent) {
    SceneObject* cell = XUtil::Instantiate(model, parent);
    cell->SetActive(true);
    auto* icon = cell->AddComponent<XActionIcon>();
    icon->BindParts();
    m_slots.push_back(std::make_shared<XShowActionIcon>());
    m_slots.back()->SetUIIcon(icon);
}

SceneObject* RewardSlots::ObjectOf(size_t place) const {
    const XActionIcon* icon = m_slots[place]->GetActionIcon();
    return icon ? &icon->Owner() : nullptr;
}

void RewardSlots::Show(size_t place, const XCfgItem& row, int count) {
    XShowActionIcon& slot = *m_slots[place];
    slot.SetVisible(true);
    slot.SetLogicData(ActionIcon_Type::ActionIcon_Show, static_cast<int>(row.Index()));
    slot.SetSprite(XActionIcon::Look::Of(row, count));
}

// A place equal to Size() is allowed and hides nothing, as when all slots are filled.
void RewardSlots::HideFrom(size_t place) {
    for (; place < m_slots.size(); ++place) {
        m_slots[place]->ResetUIAndLogic();
        m_slots[place]->SetVisible(false);
    }
}

} // namespace client
