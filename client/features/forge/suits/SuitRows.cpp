#include "client/features/forge/suits/SuitRows.h"

#include "client/items/OwnThings.h"
#include "client/tables/XStringManager.h"

namespace client {

namespace {

constexpr int piecesNeeded = 13089; // a text

} // namespace

void XUIStrengthenSuitPanelCostItem::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
    m_slot.Bind(row);
}

void XUIStrengthenSuitPanelCostItem::setData(uint32_t item, int needed) {
    m_slot.Show(item);
    int has = OwnItems().GetItemCountByDataID(item);
    _countLab->SetText(has < needed ? FormatText("[ff3600]{0}[-]/[00dc00]{1}[-]", has, needed)
                                    : FormatText("[00dc00]{0}/{1}[-]", has, needed));
}

void XUIStrengthenSuitPanelProItem::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
}

void XUIStrengthenSuitPanelProItem::setData(const XCfgAttrID& attribute, float given, bool isOpen, bool isFirst,
                                            int needed) {
    constexpr size_t asWideAsThat = 11;
    attrID = static_cast<uint32_t>(attribute.AttrID());
    value = given;
    _name->SetText((isOpen ? "[00dc00]" : "") +
                   (isFirst ? XStringManager::SP().Format(piecesNeeded, needed) : std::string(asWideAsThat, ' ')) +
                   " " + std::string(attribute.bufftypeName()) + "：" + XItemTip::GetAttrValue(&attribute, given));
    _icon->SetEnabled(isFirst);
}

DESCRIBE(XUIStrengthenSuitPanelCostItem) {
    CHILD(_countLab).At("countLab");
}

DESCRIBE(XUIStrengthenSuitPanelProItem) {
    CHILD(_name).At("Name");
    CHILD(_icon).At("Sprite");
}

} // namespace client
