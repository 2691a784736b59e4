#include "client/features/forge/gems/JewelUpGradePanel.h"

#include "client/core/ask/Notices.h"
#include "client/features/forge/rules/Missing.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/objects/Frame.h"
#include "protocol/Equip.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJewelCost.h"

namespace client {

namespace {

enum Text { title = 13110, upgrade = 13111 };
constexpr double patience = 5; // seconds for the server's answer

} // namespace

void XUIStrengthenJewelUpGradePanelItem::initUI(SceneObject* item) {
    XUIItemBase::initUI(item);
    FillFromChildren(*this, *item);
    _item->SetActive(false);
}

void XUIStrengthenJewelUpGradePanelItem::setData(const XCfgItem& gem) {
    XUIDynamicAtlas::SP().SetSprite(_icon.Get(), static_cast<int>(gem.IconAtlasID()), std::string(gem.IconID()), true,
                                    {});
    ShowAttributes(gem, _jewelPanelProItems, _grid, _item);
}

void XUIStrengthenJewelUpGradePanel::initUI(SceneObject* panel) {
    XUIItemBase::initUI(panel);
    FillFromChildren(*this, *panel);
    UITools::SetLabels(panel, {{"Background/Label", title}, {"UpGradeButton/Label", upgrade}});
    OnTap(_closeBtn, {this, &XUIStrengthenJewelUpGradePanel::onCloseBtnClick});
    OnTap(_upGradeBtn, {this, &XUIStrengthenJewelUpGradePanel::onUpGradeBtnClick});
    for (SceneObject* item : m_items->Children()) {
        _jewelPanelUpGradePanelItems.push_back(std::make_unique<XUIStrengthenJewelUpGradePanelItem>());
        _jewelPanelUpGradePanelItems.back()->initUI(item);
    }
}

void XUIStrengthenJewelUpGradePanel::refreshInfo(uint32_t gem, uint64_t piece, int socket) {
    m_shown = {piece, socket, gem};
    const XCfgJewelCost* row = XCfgJewelCostMgr::SP().GetConfig(static_cast<int>(gem));
    if (!row)
        return;
    const uint32_t shown[] = {gem, row->NextLevelJewelId()};
    for (size_t i = 0; i < std::min(std::size(shown), _jewelPanelUpGradePanelItems.size()); ++i) {
        if (const XCfgItem* item = XCfgItemMgr::SP().GetConfig(static_cast<int>(shown[i])))
            _jewelPanelUpGradePanelItems[i]->setData(*item);
    }
    m_cost = row->UpGradeCost();
    _costLab->SetText(UITools::Sum(static_cast<uint64_t>(m_cost)));
}

void XUIStrengthenJewelUpGradePanel::onUpGradeBtnClick(SceneObject*) {
    setActive(false);
    if (Owned(AwardType::Yuanbao) < m_cost)
        return GuideToGet(AwardType::Yuanbao);
    if (m_shown == m_asked && Frame::Time() < m_askedAt + patience)
        return; // it is on its way, and once more would pay for the next level
    m_asked = m_shown;
    m_askedAt = Frame::Time();
    EquipFunction::JewelUpGrade(m_shown.piece, m_shown.socket);
}

DESCRIBE(XUIStrengthenJewelUpGradePanelItem) {
    CHILD(_icon).At("Icon");
    CHILD(_grid).At("ProGrid");
    CHILD(_item).At("ProItem");
}

DESCRIBE(XUIStrengthenJewelUpGradePanel) {
    CHILD(_closeBtn).At("CloseBtn");
    CHILD(_upGradeBtn).At("UpGradeButton");
    CHILD(_costLab).At("Cost/Label");
    CHILD(m_items).At("Item");
}

} // namespace client
