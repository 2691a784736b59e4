#include "client/features/wardrobe/XFashionStoreUI.h"

#include <algorithm>

#include "client/items/XEquipManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/Layout.h"
#include "protocol/AlmirahSystem.h"
#include "tables/XCfgAlmirah.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

enum Text { wardrobe = 11580, title = 11647, putIn = 11648, worth = 11649 };

int ValueOf(int itemId) {
    int value = 0;
    for (const XCfgAlmirah* row : XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::itemid>(itemId))
        value += row->useAddValue();
    return value;
}

} // namespace

void XFashionStoreUI::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    fashionShowList.clear();
    const XStringManager& texts = XStringManager::SP();
    if (m_titleLabel)
        m_titleLabel->SetText(texts.Format(title, texts.GetString(wardrobe)));
    if (m_handleLabel)
        m_handleLabel->SetText(std::string(texts.GetString(putIn)));
    OnTap(m_exitBtn, {this, &XFashionStoreUI::OnClickExitBtn});
    OnTap(m_handleBtn, {this, &XFashionStoreUI::OnClickHandleBtn});
}

void XFashionStoreUI::Show() {
    XUIBase::Show();
    XEquipManager::Wardrobe deposit = XEquipManager::SP().GetAllFashionItemList();
    if (!deposit)
        return;
    MatchCount(std::max(CellCount, deposit->size()));
    for (size_t i = 0; i < fashionShowList.size(); ++i)
        Fill(fashionShowList[i], i < deposit->size() ? static_cast<int>((*deposit)[i]->nItemId) : 0);
    UpdateItem();
    if (auto* layout = m_grid ? m_grid->GetComponent<Layout>() : nullptr)
        layout->Reposition();
    if (m_scroll)
        m_scroll->ResetPosition();
}

// --- Cells ---

void XFashionStoreUI::MatchCount(size_t count) {
    for (; fashionShowList.size() > count; fashionShowList.pop_back()) {
        SceneObject& last = fashionShowList.back().icon->Owner();
        last.SetActive(false); // the grid counts it no more
        last.Destroy();
    }
    while (m_cell && m_grid && fashionShowList.size() < count) {
        SceneObject* object = Copy(*m_cell, m_grid.Get());
        object->SetActive(true);
        auto* icon = object->AddComponent<XActionIcon>();
        icon->BindParts();
        OnTap(object, {this, &XFashionStoreUI::OnClickItem});
        fashionShowList.push_back({.icon = icon, .selectImg = object->Find("selectImg")});
    }
}

void XFashionStoreUI::Fill(Cell& cell, int itemId) {
    bool isKnown = XCfgItemMgr::SP().GetConfig(itemId);
    cell.itemId = isKnown ? itemId : 0;
    cell.icon->Reset();
    cell.icon->Owner().SetName(isKnown ? std::to_string(itemId) : "ActionIcon");
    if (isKnown)
        cell.icon->SetSpriteByID(static_cast<uint32_t>(itemId));
    Choose(cell, isKnown);
}

void XFashionStoreUI::Choose(Cell& cell, bool isChosen) {
    cell.isChosen = isChosen;
    SetShown(cell.selectImg, isChosen);
}

void XFashionStoreUI::OnClickItem(SceneObject* icon) {
    auto cell = std::ranges::find_if(fashionShowList, [icon](const Cell& one) { return &one.icon->Owner() == icon; });
    if (cell == fashionShowList.end() || cell->itemId == 0)
        return;
    Choose(*cell, !cell->isChosen);
    UpdateItem();
}

void XFashionStoreUI::UpdateItem() {
    int value = 0;
    for (const Cell& cell : fashionShowList)
        value += cell.isChosen ? ValueOf(cell.itemId) : 0;
    if (m_tipLabel)
        m_tipLabel->SetText(
            UICommonTool::colorRGBtoHx16(230, 190, 110) +
            XStringManager::SP().Format(worth, UICommonTool::colorRGBtoHx16(240, 230, 220) + std::to_string(value)));
}

void XFashionStoreUI::OnClickHandleBtn(SceneObject*) {
    std::vector<CAlmirahSystemPutInStoreReq::itemArray_t> items;
    for (const Cell& cell : fashionShowList) {
        if (cell.isChosen)
            items.push_back({.itemId = static_cast<uint32_t>(cell.itemId)});
    }
    if (!items.empty())
        AlmirahSystemFunction::PutInStoreReq(0, items);
    Hide();
}

DESCRIBE(XFashionStoreUI) {
    CHILD(m_titleLabel).At("title");
    CHILD(m_tipLabel).At("tipLabel").Optional();
    CHILD(m_handleBtn).At("HandleBtn").Optional();
    CHILD(m_handleLabel).At("HandleBtn/label").Optional();
    CHILD(m_exitBtn).At("ExitBtn").Optional();
    CHILD(m_scroll).At("Scroll View");
    CHILD(m_grid).At("Scroll View/Grid");
    CHILD(m_cell).At("Scroll View/ActionIcon");
}

} // namespace client
