#include "client/features/forge/gems/JewelSetPanel.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/ForgePages.h"
#include "client/items/OwnThings.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/base/FormatText.h"
#include "engine/widgets/lists/ScrollView.h"
#include "protocol/Equip.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJewelCost.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

enum Text { title = 13109, upgrade = 13183, buy = 13184, takeOut = 13194 };
constexpr int mallGems = 3; // a page of the mall
constexpr int mallAtlas = 1919;

const XCfgJewelCost* CostOf(uint32_t gem) {
    return XCfgJewelCostMgr::SP().GetConfig(static_cast<int>(gem));
}

} // namespace

// --- An entry ---

void XUIStrengthenJewelSetPanelItem::initUI(SceneObject* entry) {
    XUIItemBase::initUI(entry);
    FillFromChildren(*this, *entry);
    _item->SetActive(false);
}

void XUIStrengthenJewelSetPanelItem::resetUI(Kind look) {
    kind = look;
    userItem = nullptr;
    bool isGem = look == Kind::Gem;
    _flag->SetEnabled(false);
    _up->SetEnabled(false);
    _numLab->SetEnabled(isGem);
    _grid->SetActive(isGem);
    _tipLab1->SetEnabled(!isGem);
    _tipLab2->SetEnabled(!isGem);
}

void XUIStrengthenJewelSetPanelItem::ShowIcon(const XCfgItem& gem) {
    XUIDynamicAtlas::SP().SetSprite(_icon.Get(), static_cast<int>(gem.IconAtlasID()), std::string(gem.IconID()), true,
                                    {});
    _qualitySprite->SetPictureName(UITools::GetItemQualityString(gem.QualityLevel()));
}

void XUIStrengthenJewelSetPanelItem::setData(const XItemManager::Item& gem, uint32_t socketed) {
    resetUI(Kind::Gem);
    userItem = gem;
    goodId = gem->wItemId;
    const XCfgItem& row = *gem->CfgItem();
    ShowIcon(row);
    ShowAttributes(row, _jewelPanelProItems, _grid, _item);
    _numLab->SetText(std::to_string(OwnItems().GetItemCountByDataID(goodId)));
    _flag->SetEnabled(IsBetterGem(goodId, socketed));
}

void XUIStrengthenJewelSetPanelItem::setUpGradeItem(const XUIStrengthenJewelPanelJewelFrame& frame) {
    resetUI(Kind::Upgrade);
    goodId = frame.goodId();
    if (frame.Gem())
        ShowIcon(*frame.Gem());
    const XCfgJewelCost* row = CostOf(goodId);
    _tipLab1->SetText(ask::text(upgrade));
    _tipLab2->SetText(row ? std::string(row->NextLevelDesc()) : "");
    _up->SetEnabled(row);
}

void XUIStrengthenJewelSetPanelItem::setGoItem() {
    resetUI(Kind::Go);
    goodId = 0;
    XUIDynamicAtlas::SP().SetSprite(_icon.Get(), mallAtlas, "Icon_hdsch", true, {});
    _qualitySprite->SetPictureName("itembg_normal");
    _tipLab1->SetText(ask::text(buy));
    _tipLab2->SetText("");
}

// --- The panel ---

void XUIStrengthenJewelSetPanel::initUI(SceneObject* panel) {
    XUIItemBase::initUI(panel);
    FillFromChildren(*this, *panel);
    UITools::SetLabels(panel, {{"Background/Label", title}, {"DownButton/Label", takeOut}});
    _item->SetActive(false);
    OnTap(_closeBtn, {this, &XUIStrengthenJewelSetPanel::onCloseBtnClick});
    OnTap(_downBtn, {this, &XUIStrengthenJewelSetPanel::onDownBtnClick});
}

void XUIStrengthenJewelSetPanel::setActive(bool isShown, XUIStrengthenJewelPanelJewelFrame* frame, const Item& piece) {
    _curJewelFrame = frame;
    m_piece = piece ? piece->series : 0;
    XUIItemBase::setActive(isShown);
    refreshInfo();
}

XItemManager::Items XUIStrengthenJewelSetPanel::getCanSetJewels(const XUserItem& piece) {
    XItemManager::Items gems;
    const XCfgItem* kind = piece.CfgItem();
    if (!kind)
        return gems;
    for (const Item& gem : OwnItems().GetItemListByType(gemItemType)) {
        bool isNew = std::ranges::none_of(gems, [&gem](const Item& one) { return one->wItemId == gem->wItemId; });
        if (isNew && IsGemFor(kind->ItemType(), gem->wItemId))
            gems.push_back(gem);
    }
    return gems;
}

void XUIStrengthenJewelSetPanel::refreshInfo() {
    Item piece = WornPiece(m_piece);
    if (!_curJewelFrame || !piece)
        return;
    _downBtn->SetActive(_curJewelFrame->isHasGood());
    if (_curJewelFrame->isHasGood())
        refreshItem(*piece);
    else
        refreshItem1(*piece);
    Reposition(_grid.Get());
    if (auto* scroll = _scrollView->GetComponent<ScrollView>())
        scroll->ResetPosition();
}

std::vector<XUIStrengthenJewelSetPanelItem*> XUIStrengthenJewelSetPanel::MakeEntries(size_t count) {
    std::vector<XUIStrengthenJewelSetPanelItem*> entries =
        XUIItemSetDataUtil::Create(static_cast<int>(count), _jewelPanelSetPanelItems, _grid.Get(), _item.Get(),
                                   {this, &XUIStrengthenJewelSetPanel::onClick});
    entries.resize(std::min(entries.size(), count)); // the others are hidden
    return entries;
}

// Better ones have lower numbers, for grids that sort by name.
void XUIStrengthenJewelSetPanel::ShowGems(std::span<XUIStrengthenJewelSetPanelItem* const> entries,
                                          const XItemManager::Items& gems) {
    constexpr int behindAll = 5120;
    for (size_t i = 0; i < std::min(entries.size(), gems.size()); ++i) {
        entries[i]->setData(gems[i], _curJewelFrame->goodId());
        entries[i]->gameObject->SetName(FormatText("{0:D3}", behindAll - gems[i]->wItemId));
    }
}

// With an upgrade of what is in the socket before all others.
void XUIStrengthenJewelSetPanel::refreshItem(const XUserItem& piece) {
    const XCfgJewelCost* row = CostOf(_curJewelFrame->goodId());
    if (!row)
        return;
    size_t upgrades = row->NextLevelJewelId() != 0;
    XItemManager::Items gems = getCanSetJewels(piece);
    std::vector<XUIStrengthenJewelSetPanelItem*> entries = MakeEntries(upgrades + gems.size());
    if (upgrades > 0 && !entries.empty()) {
        entries[0]->setUpGradeItem(*_curJewelFrame);
        entries[0]->gameObject->SetName("000");
    }
    ShowGems(std::span(entries).subspan(std::min(upgrades, entries.size())), gems);
}

// With the way to the mall behind all others.
void XUIStrengthenJewelSetPanel::refreshItem1(const XUserItem& piece) {
    XItemManager::Items gems = getCanSetJewels(piece);
    std::vector<XUIStrengthenJewelSetPanelItem*> entries = MakeEntries(gems.size() + 1);
    if (entries.empty())
        return;
    ShowGems(entries, gems);
    entries.back()->setGoItem();
    entries.back()->gameObject->SetName("101");
}

// --- Taps ---

void XUIStrengthenJewelSetPanel::onClick(XUIItemBase* sender) {
    const auto* entry = dynamic_cast<XUIStrengthenJewelSetPanelItem*>(sender);
    if (!entry || !_curJewelFrame || m_piece == 0)
        return;
    if (entry->kind == XUIStrengthenJewelSetPanelItem::Kind::Go)
        onGoItemClick();
    else if (entry->kind == XUIStrengthenJewelSetPanelItem::Kind::Upgrade)
        onUpGradeItemClick();
    else if (entry->userItem)
        EquipFunction::SetJewel(m_piece, entry->userItem->series, _curJewelFrame->pos);
}

void XUIStrengthenJewelSetPanel::onUpGradeItemClick() {
    if (!_upGradePanel)
        return;
    _upGradePanel->setActive(true);
    _upGradePanel->refreshInfo(_curJewelFrame->goodId(), m_piece, _curJewelFrame->pos);
}

void XUIStrengthenJewelSetPanel::onGoItemClick() {
    XUIItemBase::setActive(false);
    SendEvent(EEvent::UI_Show, EUIPanel::eShopSystemUI);
    SendEvent(EEvent::Shop_LabelChange, mallGems);
}

void XUIStrengthenJewelSetPanel::onDownBtnClick(SceneObject*) {
    if (_curJewelFrame && m_piece != 0)
        EquipFunction::DownJewel(_curJewelFrame->pos, m_piece);
}

DESCRIBE(XUIStrengthenJewelSetPanelItem) {
    CHILD(_icon).At("Icon");
    CHILD(_qualitySprite).At("BG");
    CHILD(_flag).At("Flag");
    CHILD(_up).At("up");
    CHILD(_tipLab1).At("TipLab1");
    CHILD(_tipLab2).At("TipLab2");
    CHILD(_numLab).At("NumLab");
    CHILD(_grid).At("ProGrid");
    CHILD(_item).At("ProItem");
}

DESCRIBE(XUIStrengthenJewelSetPanel) {
    CHILD(_closeBtn).At("CloseBtn");
    CHILD(_downBtn).At("DownButton");
    CHILD(_grid).At("ScrollView/Grid");
    CHILD(_scrollView).At("ScrollView");
    CHILD(_item).At("Item");
}

} // namespace client
