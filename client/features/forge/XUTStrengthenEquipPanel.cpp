#include "client/features/forge/XUTStrengthenEquipPanel.h"

#include "client/items/OwnThings.h"
#include "client/ui/Parts.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/lists/ScrollView.h"
#include "tables/XCfgItem.h"

namespace client {

void XUTStrengthenEquipPanel::OnCreated(XUIStrengthenEquipPanel* view) {
    m_view = view;
    m_listening.Add(Unpacked(this, &XUTStrengthenEquipPanel::OnChooseAgain), {EEvent::Strengthen_ReChoosenCurItem});
    m_listening.Add(Unpacked(this, &XUTStrengthenEquipPanel::OnClickSecond), {EEvent::Strengthen_ClickEquipItem});
    m_listening.Add(Unpacked(this, &XUTStrengthenEquipPanel::OnClickStrengthen), {EEvent::Strengthen_ClickStrengBtn});
}

void XUTStrengthenEquipPanel::Reset() {
    m_listening.End();
    EquipActionIcon.clear();
    m_view = nullptr;
}

void XUTStrengthenEquipPanel::SetPage(XUTStrengthenPageBase* page) {
    m_isNewPage = true;
    m_page = page;
}

void XUTStrengthenEquipPanel::StrengthenAnimatiom(bool isPlay) {
    if (m_view)
        m_view->rings.Turn(isPlay);
}

// --- Cells ---

void XUTStrengthenEquipPanel::UpdateEquipCell() {
    if (!m_view)
        return;
    XItemManager::Items items = getEquipList();
    m_view->CreateEquipItemCell(items.size());
    EquipActionIcon.resize(std::min(EquipActionIcon.size(), items.size()));
    while (EquipActionIcon.size() < m_view->mEquipList.size()) {
        size_t cell = EquipActionIcon.size();
        auto& slot = EquipActionIcon.emplace_back(std::make_unique<XStrengthenActionIcon>());
        slot->SetUIIcon(m_view->mEquipList[cell]->ActionIcon.Get());
        OnTap(m_view->mEquipList[cell]->Root(), {this, [this, cell] { ClickCell(cell); }});
    }
    std::vector<int> missing = MissingParts(items);
    size_t next = 0;
    bool hasAny = false;
    for (size_t cell = 0; cell < EquipActionIcon.size(); ++cell) {
        ResetCell(cell);
        if (items[cell]) {
            Fill(cell, items[cell]);
            hasAny |= m_view->mEquipList[cell]->Root()->IsActive(); // some pages hide what they have no use for
        } else if (next < missing.size()) {
            m_page->ShowMissing(*m_view->mEquipList[cell], missing[next++]);
        }
    }
    SetShown(m_view->nothing, !hasAny);
    if (auto* grid = m_view->Content ? m_view->Content->GetComponent<Layout>() : nullptr)
        grid->Reposition();
    if (auto* scroll = m_view->ScrollView ? m_view->ScrollView->GetComponent<engine::ScrollView>() : nullptr) {
        constexpr size_t inView = 6;
        scroll->SetEnabled(items.size() > inView);
        if (std::exchange(m_isNewPage, false)) // else the chosen cell would slip away
            scroll->ResetPosition();
    }
}

std::vector<int> XUTStrengthenEquipPanel::MissingParts(const XItemManager::Items& worn) const {
    if (!m_page)
        return {};
    std::vector<int> missing =
        m_page->OrderOfMissing(std::ranges::any_of(worn, [](const auto& item) { return item != nullptr; }));
    std::erase_if(missing, [&worn](int part) {
        return std::ranges::any_of(worn,
                                   [part](const auto& item) { return item && item->CfgItem()->ItemType() == part; });
    });
    return missing;
}

void XUTStrengthenEquipPanel::ResetCell(size_t cell) {
    EquipActionIcon[cell]->ResetUIAndLogic();
    EquipActionIcon[cell]->SetIsActionIconOpen(true, "");
    SetShown(m_view->mEquipList[cell]->SelectImg, false);
}

void XUTStrengthenEquipPanel::Fill(size_t cell, const XItemManager::Item& item) {
    XEquipItemCell& widgets = *m_view->mEquipList[cell];
    XStrengthenActionIcon& slot = *EquipActionIcon[cell];
    slot.SetLogicData(ActionIcon_Type::ActionIcon_Equip, item->ItemIndex);
    slot.SetSpriteByXUserItem(item, ActionIcon_Type::ActionIcon_Strengthen, false, true);
    if (XActionIcon* icon = slot.GetActionIcon())
        icon->SetNewItemShow(false); // that is for the bag
    if (!m_page)
        return;
    SetShown(widgets.flag, m_page->CheckRedPoint(item));
    m_page->ShowPiece(widgets, *item);
}

void XUTStrengthenEquipPanel::SetCellDate(size_t cell, int box, int index) {
    XItemManager::Item item = OwnItems().GetItem(box, index);
    if (item && cell < EquipActionIcon.size() && m_view)
        Fill(cell, item);
}

void XUTStrengthenEquipPanel::OnItemDataChange(int box, int index) {
    auto slot = std::ranges::find_if(EquipActionIcon, [box, index](const auto& slot) {
        return static_cast<int>(slot->IconType) == box && slot->IconData == index;
    });
    if (slot != EquipActionIcon.end())
        SetCellDate(static_cast<size_t>(slot - EquipActionIcon.begin()), box, index);
}

// --- The choice ---

void XUTStrengthenEquipPanel::SetSeleCell(int box, int index) {
    CurrItemType = box;
    CurrItemIndex = index;
    for (size_t cell = 0; cell < EquipActionIcon.size() && m_view; ++cell) {
        const XStrengthenActionIcon& slot = *EquipActionIcon[cell];
        SetShown(m_view->mEquipList[cell]->SelectImg.Get(),
                 static_cast<int>(slot.IconType) == box && slot.IconData == index);
    }
}

void XUTStrengthenEquipPanel::ShowSeleCell() {
    if (!m_view || !m_view->ScrollView)
        return;
    auto* scroll = m_view->ScrollView->GetComponent<engine::ScrollView>();
    for (const auto& cell : m_view->mEquipList) {
        if (scroll && cell->SelectImg && cell->SelectImg->IsActive())
            scroll->CenterOn(*cell->Root());
    }
}

void XUTStrengthenEquipPanel::ClickCell(size_t cell) {
    if (cell < EquipActionIcon.size())
        EquipActionIcon[cell]->ClickIcon(nullptr);
}

void XUTStrengthenEquipPanel::OnChooseAgain() {
    SendEvent(EEvent::Strengthen_ChoosenGemItem, 0, CurrItemIndex);
}

void XUTStrengthenEquipPanel::OnClickSecond() {
    if (EquipActionIcon.size() > 1)
        SendEvent(EEvent::Strengthen_ClickItem, int{XItemManager::Equip}, EquipActionIcon[1]->IconData);
}

DESCRIBE(XUTStrengthenEquipPanel) {}

} // namespace client
