#include "client/features/character/ranks/XTouxianPage.h"

#include "client/core/ask/Notices.h"
#include "client/core/XComponentUtil.h"
#include "client/core/XEventManager.h"
#include "client/features/character/ranks/Ranks.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/slots/ItemFunc.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Touxian.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int tooWeakText = 13037, highestText = 14273;
constexpr int powerWindow = 5310; // tells how to gain power; a window of the scripts

// Red as long as it isn't enough.
template <class Number>
std::string OwnedOfNeeded(Number owned, Number needed) {
    return FormatText(owned < needed ? "[e60000]{0}[-]/[F0E6DC]{1}[-]" : "[00E600]{0}[-]/[F0E6DC]{1}[-]", owned,
                      needed);
}

void Write(const Ref<Sprite>& sprite, std::string_view picture) {
    if (sprite)
        sprite->SetPictureName(std::string(picture));
}

} // namespace

void XTouxianPage::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    UITools::SetLabels(root, {{"top/Label", 13046},
                              {"top/now/Label", 13047},
                              {"top/next/Label", 13048},
                              {"botton/Label", 13049},
                              {"botton/btn/Label1", 13050},
                              {"botton/Label2", 13051},
                              {"upbtn/Label", 13052},
                              {"top/dingji/Label", highestText}});
    for (size_t i = 0; i < m_cells.size(); ++i) {
        SceneObject* cell = root->Find("botton/grid/item" + std::to_string(i + 1));
        if (!cell)
            continue;
        m_cells[i] = {cell, XComponentUtil::FindChildComponent<Sprite>(cell, "qulity"),
                      XComponentUtil::FindChildComponent<Sprite>(cell, "item"),
                      XComponentUtil::FindChildComponent<Label>(cell, "name"),
                      XComponentUtil::FindChildComponent<Label>(cell, "count")};
        OnTap(cell, {this, [this, i] { ShowItemTip(i); }});
    }
    OnTap(m_upButton, {this, &XTouxianPage::OnClickUp});
    OnTap(mTishengObj, {this, &XTouxianPage::OnClickTisheng});
}

void XTouxianPage::Show() {
    XRolePage::Show();
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    if (player->TouxianId() < 1)
        TouxianFunction::UpTouxian(); // the first rank is free
    ShowData(player->TouxianId());
}

// --- What it shows ---

void XTouxianPage::ShowData(int id) {
    for (const Ref<Grid>& grid : {mGrid1, mGrid2}) {
        if (grid)
            XUtil::DestoryChildren(&grid->Owner());
    }
    const XCfgTouxian* rank = XCfgTouxianMgr::SP().GetConfig(id);
    const XCfgTouxian* next = rank ? ranks::After(*rank) : nullptr;
    if (rank) {
        Write(mPicNow, rank->Name());
        for (size_t i = 0; i < m_cells.size(); ++i)
            ShowCell(*rank, i);
        if (mItemGrid)
            mItemGrid->Reposition();
        SetShown(mTishengObj, false);
        ShowOwned();
        ShowBonuses(mGrid1.Get(), rowItem.Get(), *rank);
    }
    if (next) {
        Write(mPicNext, next->Name());
        ShowBonuses(mGrid2.Get(), nextrowItem.Get(), *next);
    }
    bool isHighest = rank && !next;
    SetShown(dingjiObj, isHighest);
    SetShown(nextObj, !isHighest);
    SetShown(m_costs, !isHighest);
}

void XTouxianPage::ShowCell(const XCfgTouxian& rank, size_t number) {
    const Cell& cell = m_cells[number];
    bool isShown = number < rank.CostItemId().size() && number < rank.CostItemCount().size();
    SetShown(cell.root, isShown);
    const XCfgItem* item = isShown ? XCfgItemMgr::SP().GetConfig(rank.CostItemId()[number]) : nullptr;
    if (!item)
        return;
    Write(cell.mItemName, ItemFunc::GetItemQualityName(*item));
    Write(cell.mItemQuality, UITools::GetItemQualityString(item->QualityLevel()));
    if (cell.mItemSp)
        XUIDynamicAtlas::SP().SetSprite(cell.mItemSp.Get(), static_cast<int>(item->IconAtlasID()),
                                        std::string(item->IconID()));
}

void XTouxianPage::ShowOwned() {
    const XCfgTouxian* rank = ranks::Own();
    if (!rank || !IsSeen())
        return;
    for (size_t i = 0; i < m_cells.size(); ++i)
        Write(m_cells[i].mItemCount,
              OwnedOfNeeded(OwnItems().GetItemCountByDataID(static_cast<uint32_t>(rank->CostItemId()[i])),
                            rank->CostItemCount()[i]));
    Write(mFightValue, OwnedOfNeeded(ranks::OwnPower(), static_cast<uint32_t>(rank->NeedFight())));
}

void XTouxianPage::ShowBonuses(Grid* grid, const SceneObject* row, const XCfgTouxian& rank) {
    if (!grid || !row)
        return;
    for (size_t i = 0; i < rank.AttrTypes().size(); ++i) {
        int id = rank.AttrTypes()[i];
        const XCfgAttrID* attribute = id != 0 ? XCfgAttrIDMgr::SP().GetConfig(id) : nullptr;
        if (!attribute)
            continue;
        SceneObject* line = XUtil::Instantiate(row, &grid->Owner());
        line->SetActive(true);
        Write(line, "desc", std::string(attribute->bufftype()) + "：");
        Write(line, "value", "+" + Value(rank.AttrValues()[i]).ToText());
    }
    grid->Reposition();
}

// --- Taps ---

void XTouxianPage::ShowItemTip(size_t number) {
    const XCfgTouxian* rank = ranks::Own();
    if (rank && number < rank->CostItemId().size())
        XItemTip::ShowItemTip(XTipType::XEquip, ItemFunc::MakeItem(static_cast<uint32_t>(rank->CostItemId()[number])));
}

void XTouxianPage::OnClickUp(SceneObject*) {
    const XCfgTouxian* rank = ranks::Own();
    if (!rank)
        return;
    if (!ranks::After(*rank))
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, highestText);
    if (!ranks::HasPowerToLeave(*rank))
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, tooWeakText);
    if (int missing = ranks::FirstMissing(*rank))
        return ask::guideToGet(AwardType::Item, EUIPanel::eRolePropUI, missing);
    TouxianFunction::UpTouxian();
}

void XTouxianPage::OnClickTisheng(SceneObject*) {
    SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    SendEvent(EEvent::UI_Show, powerWindow);
}

DESCRIBE(XTouxianPage) {
    CHILD(mPicNow).At("top/now/Sprite");
    CHILD(mPicNext).At("top/next/Sprite");
    CHILD(nextObj).At("top/next");
    CHILD(dingjiObj).At("top/dingji");
    CHILD(mGrid1).At("top/scroll1/Grid");
    CHILD(mGrid2).At("top/scroll2/Grid");
    CHILD(rowItem).At("row");
    CHILD(nextrowItem).At("nextrow");
    CHILD(mItemGrid).At("botton/grid");
    CHILD(mFightValue).At("botton/Label3");
    CHILD(mTishengObj).At("botton/btn");
    CHILD(m_costs).At("botton");
    CHILD(m_upButton).At("upbtn");
}

} // namespace client
