#include "client/features/forge/washing/XUTWashRefine.h"

#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/text/WithLines.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/rules/Missing.h"
#include "client/features/forge/washing/WashRules.h"
#include "client/features/forge/XUTStrengthenEquipPanel.h"
#include "client/items/XEquipManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/XPopManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "protocol/Equip.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const ForgePages::Known<XUTWashRefine> g_page(ForgePageType::WashRefine, {6022, "WashRefine", "WashRefine"},
                                              {"washrefine", 13043, EUIPanel::eWashRefinPage, tagIconTip::enWashRefine},
                                              &XUTWashRefine::Watch);

enum Text { neededLevel = 13062, asksToOpen = 13107, asksToOpenFree = 641501, asksToRisk = 14492 };

int OwnLevel() {
    return ask::ownAttribute(EPD::PROP_CREATURE_LEVEL);
}

// The next slot that can be opened; -1 when all are.
int FirstClosed(const XUserItem& piece) {
    for (int i = 0; i < static_cast<int>(piece.smithAttrs.size()); ++i) {
        if (piece.GetAttrID(piece.smithAttrs, i) == 0)
            return i;
    }
    return -1;
}

bool IsOpenToHim(const XUserItem& piece) {
    const XCfgWashRefine* rules = WashRules::Of(piece);
    return rules && OwnLevel() >= WashRules::OpensAt(piece, *rules);
}

// For a part that he doesn't wear, the first piece of the table speaks.
int LevelForPart(int part) {
    auto&& rows = XCfgWashRefineMgr::SP().Rows();
    return WashRules::OpensAt(part, rows.begin() == rows.end() ? nullptr : &*rows.begin());
}

} // namespace

void XUTWashRefine::Watch() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler([](int, Arguments) { EquipFunction::RequestWashfine(); }, {EEvent::Main_Player_Inited});
    events.AddHandler(
        [](int, Arguments args) {
            if (args.empty())
                return; // it is about a boss
            WashRules::WashRefineNumber = args[0].To<int>().value_or(0);
            XEquipManager::SP().SetIconTip();
        },
        {EEvent::Strengthen_WashRefineResult});
    events.AddHandler(OfAttribute(EPD::PROP_CREATURE_LEVEL, [] { XEquipManager::SP().SetIconTip(); }),
                      {EEvent::Main_PropLevel});
}

// --- The page ---

XUTWashRefine::XUTWashRefine() {
    LogicUI.onWash = {this, &XUTWashRefine::OnWash};
    LogicUI.onKeep = {this, &XUTWashRefine::OnKeep};
    LogicUI.onOpen = {this, &XUTWashRefine::OnOpen};
}

void XUTWashRefine::OnShow() {
    m_listening.Add({this, &XUTWashRefine::OnWashed},
                    {EEvent::Strengthen_WashRefineResult, EEvent::Strengthen_WashResult});
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_WASHFINE_POWER, {this, &XUTWashRefine::ShowPower}),
                    {EEvent::Main_PropBase, EEvent::Main_PropNumber});
    PageWith::OnShow();
}

void XUTWashRefine::OnHide() {
    m_listening.End();
    PageWith::OnHide();
}

void XUTWashRefine::Reset() {
    m_listening.End();
    XUTStrengthenPageBase::Reset();
}

void XUTWashRefine::OnViewShown() {
    m_equipPanel->Show();
    Items worn = GearInOrder();
    OnUpdateSeleItem(XItemManager::Equip, worn.empty() ? 0 : worn.front()->ItemIndex);
    ShowPower();
}

XUTWashRefine::Items XUTWashRefine::GetEquips() {
    Items worn = GearInOrder();
    std::ranges::stable_partition(worn, [](const Item& piece) { return IsOpenToHim(*piece); });
    worn.resize(XUTStrengthenEquipPanel::ItemTypeIndex.size());
    return worn;
}

bool XUTWashRefine::CheckRedPoint(const Item& item) {
    BagCounts bag;
    return item && WashRules::CheckRed(*item, bag);
}

// --- The piece ---

void XUTWashRefine::OnUpdateSeleItem(int BoxType, int nIndex) {
    XUTStrengthenPageBase::OnUpdateSeleItem(BoxType, nIndex);
    SendEvent(EEvent::Strengthen_SelectedItem, BoxType, nIndex);
    m_locksOnTheWay = 0;
    m_washed = Washed();
    Refresh();
}

std::vector<int> XUTWashRefine::Washed() const {
    Item piece = CurrItem();
    return piece ? std::vector<int>(piece->smithAttrs.begin(), piece->smithAttrs.end()) : std::vector<int>();
}

void XUTWashRefine::OnItemDataChange(int nBox, int nIndex, const Item&) {
    XEquipManager::SP().SetIconTip();
    if (nBox != CurrItemType || nIndex != CurrItemIndex)
        return;
    // Other values come from a wash or a new slot, whose answer says nothing about a lock that was sent meanwhile.
    std::vector<int> before = std::exchange(m_washed, Washed());
    if (before == m_washed)
        m_locksOnTheWay = std::max(m_locksOnTheWay - 1, 0);
    Refresh();
}

void XUTWashRefine::Refresh() {
    Item piece = CurrItem();
    const XCfgWashRefine* rules = piece && IsOpenToHim(*piece) ? WashRules::Of(*piece) : nullptr;
    if (!LogicUI.IsMade())
        return;
    if (!rules)
        return LogicUI.ShowNothing();
    if (m_locksOnTheWay == 0)
        Lockproperty = piece->locksmith;
    LogicUI.ShowPiece(piece, *rules, Lockproperty);
    LogicUI.SetWashNumber(FormatText("{0}/{1}", WashRules::FreeWashes(*rules), rules->WashNumber()));
    LogicUI.ShowMaterial(BagCounts().Of(rules->MaterialID()), WashRules::MaterialFor(*rules, Lockproperty));
}

void XUTWashRefine::OnWashed(int evt, Arguments args) {
    if (args.empty())
        return; // it is about a boss
    Refresh();
    if (evt == EEvent::Strengthen_WashResult)
        LogicUI.PlayResult();
}

void XUTWashRefine::ShowPower() {
    if (LogicUI.IsMade())
        LogicUI.SetAttackLabelValue(ask::ownAttribute(EPD::PROP_ACTOR_WASHFINE_POWER));
}

// --- What he does ---

void XUTWashRefine::OnKeep(int slot, bool isKept) {
    Item piece = CurrItem();
    if (!piece)
        return;
    int bit = 1 << slot;
    Lockproperty = isKept ? Lockproperty | bit : Lockproperty & ~bit;
    ++m_locksOnTheWay;
    EquipFunction::LockWashRefine(piece->series, static_cast<uint8_t>(Lockproperty));
    Refresh();
}

void XUTWashRefine::OnOpen() {
    Item piece = CurrItem();
    const XCfgWashRefine* rules = piece ? WashRules::Of(*piece) : nullptr;
    if (!rules)
        return;
    int slot = FirstClosed(*piece);
    int price = slot < 0 ? 0 : rules->SlotConsume()[static_cast<size_t>(slot)];
    // What he agreed to: that slot of that piece, at that price.
    auto agreed = [guid = piece->series, slot] {
        Item named = WornPiece(guid);
        if (named && slot >= 0 && FirstClosed(*named) == slot)
            EquipFunction::OpenSmith(guid, slot);
    };
    AskPlayer(WithLines(XStringManager::SP().Format(price > 0 ? asksToOpen : asksToOpenFree, price), "\\"), agreed);
    if (Owned(AwardType::Yuanbao) + Owned(AwardType::BoundYuanbao) < price)
        GuideToGet(AwardType::Yuanbao);
}

void XUTWashRefine::OnWash() {
    Item piece = CurrItem();
    const XCfgWashRefine* rules = piece ? WashRules::Of(*piece) : nullptr;
    if (!rules)
        return;
    bool isForced = LogicUI.IsForced();
    if (isForced && Owned(AwardType::Yuanbao) < rules->ForceCount())
        return GuideToGet(AwardType::Yuanbao);
    if (WashRules::FreeWashes(*rules) == 0 &&
        BagCounts().Of(rules->MaterialID()) < WashRules::MaterialFor(*rules, Lockproperty))
        return GuideToGet(AwardType::Item, static_cast<int>(rules->MaterialID()));
    SendEvent(EEvent::Strengthen_ClickStrengBtn);

    uint64_t guid = piece->series;
    constexpr int withChoice = 2; // open slots
    bool isRisky = WashRules::CountOpen(*piece) >= withChoice && LogicUI.RisksGoodValue(*rules, Lockproperty);
    if (!isRisky || !NotPromptManager::GetIsNeedPrompt(eNotPrompt::eWashRefine))
        return EquipFunction::WashRefine(guid, isForced, Lockproperty);
    auto agreed = [guid, isForced, kept = Lockproperty](SceneObject*) {
        if (WornPiece(guid))
            EquipFunction::WashRefine(guid, isForced, kept);
    };
    auto askNoMore = [](bool isOn) { NotPromptManager::SetNotPrompt(eNotPrompt::eWashRefine, isOn); };
    SendEvent(EEvent::MessageBox, Callback<void(SceneObject*)>(agreed), Value(), ask::text(asksToRisk), Value(),
              Callback<void(bool)>(askNoMore));
}

// --- Cells of the list ---

void XUTWashRefine::ShowPiece(XEquipItemCell& cell, const XUserItem& item) {
    constexpr int countOfAttributes = 13106; // behind it
    XUTStrengthenPageBase::ShowPiece(cell, item);
    int level = WashRules::OpensAt(item.CfgItem()->ItemType(), WashRules::Of(item));
    if (OwnLevel() < level)
        return ShowCondition(cell, false, XStringManager::SP().Format(neededLevel, level));
    int attributes = 0;
    for (int i = 0; i < static_cast<int>(item.smithAttrs.size()); ++i)
        attributes += item.GetAttrID(item.smithAttrs, i) != 0;
    if (attributes > 0)
        cell.SetSecondLine(std::to_string(attributes) + ask::text(countOfAttributes), {1, 1, 1, 1}, false);
}

std::vector<int> XUTWashRefine::OrderOfMissing(bool wearsAny) {
    std::vector<int> parts = XUTStrengthenPageBase::OrderOfMissing(wearsAny);
    if (wearsAny)
        std::ranges::stable_partition(parts, [](int part) { return OwnLevel() >= LevelForPart(part); });
    return parts;
}

void XUTWashRefine::ShowMissing(XEquipItemCell& cell, int part) {
    constexpr int partNames = 13060;
    cell.ShowMissing(NameOfPart(partNames, part));
    if (int level = LevelForPart(part); OwnLevel() < level)
        ShowCondition(cell, false, XStringManager::SP().Format(neededLevel, level));
}

DESCRIBE(XUTWashRefine) {}

} // namespace client
