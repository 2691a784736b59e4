/*
 * Fills one entry of the wardrobe's list from a table row and from what the player owns. OnCreate
 * makes the icon and hooks up the tap; SetLook can then run again and again with another row, so
 * it sets or hides the marks, the sign and the dot each time. The row is kept as a pointer, so Row
 * and Key need a SetLook before them.
 */
#include "client/features/wardrobe/FashionListItem.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/XComponentUtil.h"
#include "client/ui/Parts.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int usedText = 14250;

} // namespace

void FashionListItem::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    Write(m_usedLabel, ask::text(usedText));
    if (m_actionIcon) {
        m_icon = m_actionIcon->AddComponent<XActionIcon>();
        m_icon->BindParts();
    }
    OnTap(root, {this, &FashionListItem::OnClickItem});
}

void FashionListItem::SetLook(const XCfgAlmirah& row, const Looks::Items& useful) {
    m_row = &row;
    const XCfgItem* item = XCfgItemMgr::SP().GetConfig(row.itemid());
    Write(m_nameLabel, std::string(item ? item->Name() : row.name()));
    if (m_icon) {
        m_icon->Owner().SetName(std::to_string(Key()));
        m_icon->Reset();
    }
    // With no config for the thing, the icon stays as Reset left it.
    if (m_icon && item) {
        XActionIcon::Look look = XActionIcon::Look::Of(*item, 1);
        look.isTouchable = false; // all of the entry is
        m_icon->SetSprite(look);
    }
    Looks::Node node = Looks::Find(row.type(), Key());
    for (uint32_t use = 0; use < Looks::MaxActivateCount; ++use) {
        std::string mark = "Grid/" + std::to_string(use) + "/showsprite";
        // With nCount 2, marks 0 and 1 are shown and 2 is hidden.
        SetShown(XComponentUtil::Find(m_root.Get(), mark), node && use < node->nCount);
    }
    SetShown(m_putInSign, node && node->btTakeOn != 0);
    bool hasUse =
        std::ranges::any_of(useful, [&](const auto& thing) { return node && thing->wItemId == node->nItemId; });
    SetShown(m_redPoint, hasUse);
}

DESCRIBE(FashionListItem) {
    CHILD(m_actionIcon).At("ActionIcon");
    CHILD(m_selectImg).At("ActionIcon/selectImg");
    CHILD(m_putInSign).At("putinsign");
    CHILD(m_redPoint).At("RedPoint");
    CHILD(m_usedLabel).At("StaticLabel1");
    CHILD(m_nameLabel).At("NameLabel");
}

} // namespace client
