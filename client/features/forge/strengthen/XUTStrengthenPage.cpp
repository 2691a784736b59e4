#include "client/features/forge/strengthen/XUTStrengthenPage.h"

#include <algorithm>

#include "client/core/ask/Forge.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/forge/rules/Strengthening.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/slots/ItemFunc.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "protocol/Bag.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgStrengthen.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const ForgePages::Known<XUTStrengthenPage> g_page(ForgePageType::Strengthen, {6017, "StrengPage", "StrengthenPage"},
                                                  {"strengthen", 3206, EUIPanel::eStrengthenPage,
                                                   tagIconTip::enStrengthenPage});

const Answers g_restartForge(ask::restartForge, [] { XUTStrengthenPage::isInit = false; });

constexpr uint32_t successSound = 20004;

// How much that level adds to the power of his class.
int GetPowerValue(const XCfgItem& item, int level) {
    const XCfgStrengthen* row = ItemFunc::GetStrengthenCfg(item, item.StrengthenID(), static_cast<uint8_t>(level));
    int vocation = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    float power = 0;
    for (size_t i = 0; row && i < std::min(row->AttrTypes().size(), row->AttrValues().size()); ++i) {
        if (const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(row->AttrTypes()[i]))
            power += ItemFunc::GetAttrFight(vocation, *attribute, row->AttrValues()[i]);
    }
    return static_cast<int>(power);
}

} // namespace

XUTStrengthenPage::XUTStrengthenPage() {
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_COIN, {this, &XUTStrengthenPage::OnCoins}), {EEvent::Main_PropMoney});
    m_listening.Add(Unpacked(this, &XUTStrengthenPage::OnAnswer), {EEvent::StrongEquipBack});
}

void XUTStrengthenPage::Reset() {
    m_listening.End();
    XUTStrengthenPageBase::Reset();
}

void XUTStrengthenPage::OnViewShown() {
    isNeedPlaySlider = false;
    ChooseEquipDefault();
    AttackHanddle();
}

// --- The piece ---

void XUTStrengthenPage::ChooseEquipDefault() {
    m_equipPanel->UpdateEquipCell();
    if (!std::exchange(isInit, true) && CurrItem()) {
        OnUpdateSeleItem(CurrItemType, CurrItemIndex);
        return m_equipPanel->ShowSeleCell();
    }
    Items worn = GearInOrder();
    auto chosen = std::ranges::find_if(worn, [](const Item& item) { return CanStrengthen(*item); });
    if (chosen == worn.end())
        chosen = std::ranges::find_if(worn, [](const Item& item) { return CanGrow(*item); });
    if (chosen == worn.end())
        chosen = worn.begin();
    OnUpdateSeleItem(XItemManager::Equip, chosen == worn.end() ? 0 : int{(*chosen)->ItemIndex});
}

void XUTStrengthenPage::OnUpdateSeleItem(int BoxType, int nIndex) {
    bool isSame = BoxType == CurrItemType && nIndex == CurrItemIndex;
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    if (!LogicUI.IsMade())
        return;
    LogicUI.ShowItem(CurrItem(), isSame && isNeedPlaySlider);
    isNeedPlaySlider = true;
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
}

void XUTStrengthenPage::OnItemDataChange(int nBox, int nIndex, const Item&) {
    if (!LogicUI.IsMade())
        return;
    if (nBox == CurrItemType && nIndex == CurrItemIndex)
        OnUpdateSeleItem(nBox, nIndex);
    AttackHanddle();
}

XUTStrengthenPage::Items XUTStrengthenPage::GetEquips() {
    Items worn = GearInOrder();
    std::ranges::stable_partition(worn, [](const Item& item) { return CanGrow(*item); });
    worn.resize(XUTStrengthenEquipPanel::ItemTypeIndex.size());
    return worn;
}

bool XUTStrengthenPage::CheckRedPoint(const Item& item) {
    return item && CanStrengthen(*item);
}

// --- Steps ---

void XUTStrengthenPage::OnResultback(const SBagEquipEnhanceRes& Res) {
    bool isSuccess = Res.nFlag != 0;
    if (!isSuccess)
        LogicUI.EndOneKey();
    if (!LogicUI.IsMade())
        return;
    LogicUI.show.Play(isSuccess);
    Item item = CurrItem();
    if (isSuccess && item && !CanGrow(*item))
        ChooseEquipDefault();
    if (isSuccess && LogicUI.IsOneKey()) // they follow each other faster than the anvil fades
        XAudioManager::SP().PlayContinusAudio(successSound);
    else if (isSuccess)
        XAudioManager::SP().PlayAudio(successSound);
}

void XUTStrengthenPage::OnCoins() {
    if (LogicUI.IsMade())
        LogicUI.RefreshCurMoney();
}

void XUTStrengthenPage::AttackHanddle() {
    int power = 0;
    for (const Item& item : GearInOrder())
        power += GetPowerValue(*item->CfgItem(), item->GetItemStrongLevel());
    LogicUI.SetAttackLabelValue(power);
}

void XUTStrengthenPage::ShowPiece(XEquipItemCell& cell, const XUserItem& item) {
    XUTStrengthenPageBase::ShowPiece(cell, item);
    cell.NameLab->SetText(item.Name() + PlusLevel(std::min<int>(item.btStrong, item.GetItemMaxStrongLevel())));
}

DESCRIBE(XUTStrengthenPage) {}

} // namespace client
