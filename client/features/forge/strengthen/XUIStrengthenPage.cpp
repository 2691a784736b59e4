#include "client/features/forge/strengthen/XUIStrengthenPage.h"

#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/Lessons.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/rules/Missing.h"
#include "client/features/forge/rules/Strengthening.h"
#include "client/slots/ItemFunc.h"
#include "client/slots/worn/BodyBonus.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/TouchListener.h"
#include "protocol/Equip.h"

namespace client {

namespace {

constexpr uint32_t coins = 10501; // the thing that stands for what a step costs
constexpr int highestText = 7003, nothingText = 625001, asksForAllText = 641500;
constexpr int guideButtons[] = {9, 27}; // rows by which lessons know the button for one step

void Bind(XItemActionIcon& slot, SceneObject* widget) {
    if (!widget)
        return;
    auto* icon = widget->AddComponent<XActionIcon>();
    icon->BindParts();
    slot.NeedCompare = false;
    slot.SetUIIcon(icon);
}

void Tell(int text) {
    Tell(ENotice_Type::ENoitce_Type_CenterRight, text);
}

// None, with a word to the developers, when the tables end there.
const XCfgStrengthenConsume* PricedStep(const XUserItem& item) {
    const XCfgStrengthenConsume* step = NextStep(item);
    if (!step)
        Helper::LogFormat("XCfgStrengthenConsume is null , index====================={0}", int{item.btStrong});
    return step;
}

} // namespace

void XUIStrengthenPage::OnCreate(SceneObject* root) {
    XPageView::OnCreate(root);
    UITools::SetLabels(root, {{"Comtent/Up/Title/title_label", 13431},
                              {"Comtent/Down/Title/title_label", 13432},
                              {"Comtent/Down/HandleBtn/name", 3016},
                              {"Comtent/Down/OneKeyHandleBtn/name", 15551},
                              {"Comtent/Mid/StaticNextLevel", 13433},
                              {"Comtent/Mid/StaticTip", 12966},
                              {"Comtent/Mid/MaxLevelTip", 12965},
                              {"Comtent/Mid/strengthen/Btn/Label", 12333}});
    Bind(EquipItemData, EquipItem.Get());
    Bind(CostItem, ItemIcon.Get());
    CostItem.SetItemData(ItemFunc::MakeItem(coins));
    show.Bind(EffestRootPoint.Get(), EffestStartPoint.Get(), EffestEndPoint.Get());
    OnTap(HandleBtn, {this, &XUIStrengthenPage::OnClickBtn11});
    OnTap(OneKeyHandleBtn, {this, &XUIStrengthenPage::OnClickOneKeyBtn});
    for (int row : guideButtons)
        ask::registerGuideButton(row, HandleBtn.Get(), {this, &XUIStrengthenPage::OnClickBtn11});
    TouchListener::Of(*StrengThenBtn).onPress.Set({this, &XUIStrengthenPage::OnPressStrengthenBtn});
}

void XUIStrengthenPage::Hide() {
    XPageView::Hide();
    EndOneKey();
    show.End();
}

// What all of his gear brings together, for as long as he holds the button.
void XUIStrengthenPage::OnPressStrengthenBtn(SceneObject*, bool isShow) {
    StrengthenTip->SetActive(isShow);
    BodyBonus bonus = BodyBonus::OfStrength();
    StrengthenTipTitle->SetText(bonus.title);
    StrengthenTipContent->SetText(bonus.content);
}

// --- Steps ---

void XUIStrengthenPage::OnClickBtn11(SceneObject*) {
    EndOneKey();
    if (!m_item || !CanGrow(*m_item))
        return Tell(m_item ? highestText : nothingText);
    if (const XCfgStrengthenConsume* step = PricedStep(*m_item); step && !CanPay(*step))
        GuideToGet(AwardType::Coins);
    else if (step)
        Send(*m_item, false);
}

// Another tap while the steps follow each other changes nothing.
void XUIStrengthenPage::OnClickOneKeyBtn(SceneObject*) {
    if (GearInOrder().empty())
        return Tell(nothingText);
    if ((oneKeyTrain && IsAwaiting()) || !NextOfAll())
        return;
    std::string purse = UITools::Sum(static_cast<uint64_t>(Owned(AwardType::Coins)));
    AskPlayer(XStringManager::SP().Format(asksForAllText, purse), {this, &XUIStrengthenPage::BeginOneKey});
}

void XUIStrengthenPage::BeginOneKey() {
    if (!IsShown())
        return;
    oneKeyTrain = true;
    if (IsAwaiting())
        return;
    m_onTheWay = 0;
    SendOneKey();
}

// An answer that has been lost with the line isn't awaited for ever.
bool XUIStrengthenPage::IsAwaiting() const {
    constexpr double patience = 3; // seconds
    return m_onTheWay > 0 && Frame::Time() - m_sentAt < patience;
}

void XUIStrengthenPage::CheckOneKeyStrong() {
    m_onTheWay = std::max(0, m_onTheWay - 1);
    if (oneKeyTrain && m_onTheWay == 0)
        SendOneKey();
}

void XUIStrengthenPage::SendOneKey() {
    if (Item item = NextOfAll())
        Send(*item, true);
    else
        EndOneKey();
}

// None when nothing can grow, or when he lacks the coins and is shown how to get some.
XUIStrengthenPage::Item XUIStrengthenPage::NextOfAll() const {
    Item item = getOneKeyStrongEquip();
    const XCfgStrengthenConsume* step = item ? PricedStep(*item) : nullptr;
    if (step && CanPay(*step))
        return item;
    if (step)
        GuideToGet(AwardType::Coins);
    return nullptr;
}

// The one with the lowest level that can grow; of several, the first in the list.
XUIStrengthenPage::Item XUIStrengthenPage::getOneKeyStrongEquip() const {
    XItemManager::Items worn = GearInOrder();
    std::erase_if(worn, [](const Item& item) { return !CanGrow(*item); });
    auto lowest = std::ranges::min_element(worn, {}, &XUserItem::btStrong);
    return lowest == worn.end() ? nullptr : *lowest;
}

void XUIStrengthenPage::Send(const XUserItem& item, bool isOneKey) {
    ++m_onTheWay;
    m_sentAt = Frame::Time();
    SendEvent(EEvent::Strengthen_ClickStrengBtn);
    EquipFunction::EquipOneKeyStrong(item.series, 0, isOneKey);
}

DESCRIBE(XUIStrengthenPage) {
    CHILD(EquipItem).At("Comtent/Mid/StrengItemIcon");
    CHILD(StaticNextLevelLabel).At("Comtent/Mid/StaticNextLevel");
    CHILD(NextLevelLabel).At("Comtent/Mid/StaticNextLevel/Label");
    CHILD(MaxLevelTip).At("Comtent/Mid/MaxLevelTip");
    CHILD(Progress).At("Comtent/Mid/SliderObj/Sliderbar");
    CHILD(StrengThenBtn).At("Comtent/Mid/strengthen/Btn");
    CHILD(StrengthenTip).At("Comtent/Mid/strengthen/Tip");
    CHILD(StrengthenTipTitle).At("Comtent/Mid/strengthen/Tip/Title");
    CHILD(StrengthenTipContent).At("Comtent/Mid/strengthen/Tip/Content");
    CHILD(AttackLabel).At("Comtent/Up/Attack/Label");
    CHILD(AttrValue).At("Comtent/Up/AttrValue");
    CHILD(AttrGrid).At("Comtent/Up/Grid");
    CHILD(ItemIcon).At("Comtent/Down/CostItem/Item/ItemIcon");
    CHILD(ItemCostLab).At("Comtent/Down/CostItem/Item/ItemCostLab");
    CHILD(HandleBtn).At("Comtent/Down/HandleBtn");
    CHILD(OneKeyHandleBtn).At("Comtent/Down/OneKeyHandleBtn");
    CHILD(EffestStartPoint).At("EffestRoot/EffestStartPoint");
    CHILD(EffestEndPoint).At("EffestRoot/EffestStartPoint/EffestEndPoint");
    CHILD(EffestRootPoint).At("EffestRoot/Root");
}

} // namespace client
