#include "client/features/forge/refining/XUTJingLiang.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/items/XEquipManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const ForgePages::Known<XUTJingLiang> g_page(ForgePageType::JingLiang, {6027, "jingliang", "StrengthenJingLiang"},
                                             {"jingliang", 12968, EUIPanel::eJinlianPage, tagIconTip::enCompound});

} // namespace

void XUTJingLiang::OnShow() {
    XEventManager::SP().AddHandler({this, &XUTJingLiang::JinglianResult}, {EEvent::EquipJingliangResult});
    PageWith::OnShow();
}

void XUTJingLiang::OnHide() {
    m_redraw.Stop();
    PageWith::OnHide();
}

void XUTJingLiang::Reset() {
    m_redraw.Stop();
    XEventManager::SP().DelHandler({this, &XUTJingLiang::JinglianResult}, EEvent::EquipJingliangResult);
    XUTStrengthenPageBase::Reset();
}

void XUTJingLiang::OnViewShown() {
    m_equipPanel->Show();
    Items worn = GearInOrder();
    OnUpdateSeleItem(XItemManager::Equip, worn.empty() ? 0 : worn.front()->ItemIndex);
}

bool XUTJingLiang::CheckRedPoint(const Item& item) {
    BagCounts bag;
    return item && CanRefine(*item, bag);
}

void XUTJingLiang::OnUpdateSeleItem(int BoxType, int nIndex) {
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
    if (!LogicUI.IsMade())
        return;
    if (Item piece = CurrItem(); piece && RefineRowOf(*piece))
        return LogicUI.ShowPiece(piece);
    LogicUI.ShowNothing();
    LogicUI.SetAttackLabelValue();
}

void XUTJingLiang::OnItemDataChange(int nBox, int nIndex, const Item&) {
    if (nBox == CurrItemType && nIndex == CurrItemIndex)
        OnUpdateSeleItem(nBox, nIndex);
}

// --- The server's answer ---

// It may come when he has gone on to another page, which then keeps its piece and its list.
void XUTJingLiang::JinglianResult(int, Arguments args) {
    XEquipManager::SP().SetIconTip();
    if (!IsViewShow || !LogicUI.IsMade())
        return;
    if (!args.empty())
        LogicUI.PlayResult(args[0].To<uint8_t>().value_or(~uint8_t{0}));
    if (!m_redraw.IsRunning())
        m_redraw = CoroutineManager::StartCoroutine(ResultLogicCoroutine());
}

Routine XUTJingLiang::ResultLogicCoroutine() {
    constexpr float afterTheFlash = 0.1f;
    co_await Seconds(afterTheFlash);
    LogicUI.UpdateData();
    m_equipPanel->UpdateEquipCell();
    m_equipPanel->SetSeleCell(CurrItemType, CurrItemIndex);
}

void XUTJingLiang::ShowPiece(XEquipItemCell& cell, const XUserItem& item) {
    constexpr int neededGrade = 15299; // behind it
    XUTStrengthenPageBase::ShowPiece(cell, item);
    const XCfgJingLiang* line = XCfgJingLiangMgr::SP().GetConfig(item.CfgItem()->ItemType());
    int grade = line ? static_cast<int>(line->NeedCircle()) : 0;
    ShowCondition(cell, item.CfgItem()->EquipLevel() >= grade, std::to_string(grade) + ask::text(neededGrade));
}

std::vector<int> XUTJingLiang::OrderOfMissing(bool wearsAny) {
    return wearsAny ? XUTStrengthenPageBase::OrderOfMissing(true) : PartsInOrder();
}

DESCRIBE(XUTJingLiang) {}

} // namespace client
