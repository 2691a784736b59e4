#include "client/features/bag/XBagPage.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Lessons.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/slots/BagSlots.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

struct Tab {
    XBagPage::Type type;
    const char* path;
    int text;
};
constexpr Tab tabs[] = {{XBagPage::All, "bagPanel/topToggle/all", 4004},
                        {XBagPage::Equipment, "bagPanel/topToggle/equip", 4005},
                        {XBagPage::Other, "bagPanel/topToggle/use", 4068}};

constexpr int sellButton = 71; // in the table GuideButton

bool Passes(const XUserItem& item, XBagPage::Type type) {
    const XCfgItem* row = item.CfgItem();
    if (!row)
        return false;
    return type == XBagPage::Equipment ? item.isEquipment() && !item.isDiamond() : row->CanUse() != 0;
}

} // namespace

void XBagPage::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    UITools::SetLabels(root, {{"bagPanel/btnPanel/storageBtn/label", 4064},
                              {"bagPanel/btnPanel/sellBtn/label", 13028},
                              {"bagPanel/btnPanel/tidyBtn/label", 13029},
                              {"bagPanel/btnPanel/choiceBtn/label", 4072},
                              {"bagPanel/btnPanel/tunshi/label", 15425}});
    for (size_t i = 0; i < m_tabs.size(); ++i) {
        SceneObject* object = root->Find(tabs[i].path);
        m_tabs[i] = RolePropTopButton(object, 0);
        m_tabs[i].SetLabelText(ask::text(tabs[i].text));
        OnTap(object, {this, [this, i] { Choose(tabs[i].type); }});
    }
    Callback<void(SceneObject*)> sell{this, &XBagPage::onSellBtn};
    OnTap(sellBtn, sell);
    OnTap(tidyBtn, {this, &XBagPage::onTidyBtn});
    OnTap(tunshi, {this, &XBagPage::onTunshi});
    ask::registerGuideButton(sellButton, sellBtn.Get(), sell);

    auto make = [](SceneObject& line, int column) {
        auto slot = std::make_unique<XBagActionIcon>();
        if (const XActionIcon* icon = slot->InitXActionIcon(&line))
            icon->Owner().SetName("cell" + std::to_string(column));
        return slot;
    };
    m_lines.Create(ItemList.Get(), RowCount, make, [this](XBaseActionIcon& cell, int place) { FillCell(cell, place); });
}

void XBagPage::Show() {
    XRolePage::Show();
    m_ChangedType = All;
    ShowTabs();
    ResetScroll();
    ScrollToWanted();
    SendEvent(EEvent::RolePorp_ShowEquipList, true);
}

void XBagPage::Hide() {
    XRolePage::Hide();
    m_ChangedType = All;
}

// --- What it shows ---

void XBagPage::Choose(Type type) {
    m_ChangedType = type;
    SendEvent(EEvent::BagShowItem_ChangedType, int{type});
    ShowTabs();
}

void XBagPage::ShowTabs() {
    for (size_t i = 0; i < m_tabs.size(); ++i)
        m_tabs[i].SetChosen(tabs[i].type == m_ChangedType);
}

void XBagPage::refreshCurShow() {
    m_HasChanged = true;
    m_lines.RefreshLater();
}

void XBagPage::ResetScroll() {
    m_HasChanged = true;
    m_lines.ResetScroll();
}

void XBagPage::ScrollToWanted() {
    constexpr int firstBelow = 16; // what comes before is in view
    constexpr float step = 90, above = 170;
    uint32_t wanted = XEquipManager::SP().NeddShowBagItemId;
    XItemManager::Item item = wanted != 0 ? OwnItems().GetItemByID(wanted) : nullptr;
    int number = item ? item->ItemIndex + 1 : 0;
    if (number >= firstBelow)
        m_lines.ScrollTo(static_cast<float>(number / RowCount) * step - above);
}

void XBagPage::CollectShown() {
    mTempItemList.clear();
    for (int place = 0; XItemManager::IsPosValid(XItemManager::Bag, place); ++place) {
        XItemManager::Item item = OwnItems().GetItem(XItemManager::Bag, place);
        if (item && Passes(*item, m_ChangedType))
            mTempItemList.push_back(place);
    }
}

void XBagPage::FillCell(XBaseActionIcon& cell, int place) {
    bool isOpen = place < OwnItems().GetFullSpaceCount(XItemManager::Bag);
    if (m_ChangedType != All) {
        if (std::exchange(m_HasChanged, false))
            CollectShown();
        if (place >= static_cast<int>(mTempItemList.size())) {
            cell.ResetUIAndLogic();
            cell.ShowUnOpen(isOpen);
            return;
        }
        place = mTempItemList[static_cast<size_t>(place)];
    }
    XItemManager::Item item = OwnItems().GetItem(XItemManager::Bag, place);
    bool isThing = item && item->CfgItem();
    const XActionIcon* icon = cell.GetActionIcon();
    if (!isThing || (icon && icon->GetUserItem() != item))
        cell.Reset();
    cell.SetLogicData(ActionIcon_Type::ActionIcon_Bag, place);
    cell.ShowUnOpen(isOpen);
    if (isThing)
        cell.SetSpriteByXUserItem(item, ActionIcon_Type::ActionIcon_Bag, true, false);
}

// --- Buttons ---

void XBagPage::onSellBtn(SceneObject*) {
    SendEvent(EEvent::UI_Show, EUIPanel::eBagSellItemUI);
}

void XBagPage::onTidyBtn(SceneObject*) {
    SendEvent(EEvent::Bag_Arrange);
    SendEvent(EEvent::BagShowItem_ChangedType, int{m_ChangedType});
}

void XBagPage::onTunshi(SceneObject*) {
    if (ask::isFunctionOpen(EUIPanel::ePetUI))
        SendEvent(EEvent::UI_Show, EUIPanel::ePetUI);
    else
        ask::tellWhenFunctionOpens(EUIPanel::ePetUI);
}

DESCRIBE(XBagPage) {
    CHILD(ItemList).At("bagPanel/ItemPanel/panel");
    CHILD(sellBtn).At("bagPanel/btnPanel/sellBtn");
    CHILD(tidyBtn).At("bagPanel/btnPanel/tidyBtn");
    CHILD(tunshi).At("bagPanel/btnPanel/tunshi");
}

} // namespace client
