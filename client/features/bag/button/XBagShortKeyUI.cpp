#include "client/features/bag/button/XBagShortKeyUI.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Things.h"
#include "client/core/XEventManager.h"
#include "client/features/character/RolePages.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/ui/Parts.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTBagShortKey, XBagShortKeyUI> g_window(EUIPanel::eBagShortKeyUI, EUIAnchor::eBottom,
                                                      {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

constexpr int bagText = 3308, fullText = 6031;

const Answers g_bagButtonPlace(ask::bagButtonPlace, []() -> std::optional<Vector3> {
    const auto* button = dynamic_cast<XUTBagShortKey*>(XUIManager::SP().GetUIControl(EUIPanel::eBagShortKeyUI));
    return button && button->IsSeen() ? std::optional(button->GetBagPos()) : std::nullopt;
});

} // namespace

bool XBagShortKeyUI::Init() {
    XUIBaseLogic::Init();
    BagFullLab->Owner().SetActive(false);
    SetBagNewItemShow(false);
    BagLabel->SetText(ask::text(bagText));
    OnTap(Bag, {this, &XBagShortKeyUI::ClickBagBtn});
    return true;
}

void XBagShortKeyUI::ClickBagBtn(SceneObject*) {
    XEquipManager::SP().SetRolePropPage(static_cast<int>(RolePageType::Pack));
    SendEvent(EEvent::UI_Show, EUIPanel::eRolePropUI);
}

void XBagShortKeyUI::SetFreeCells(int count) {
    bool isNearlyFull = count <= XItemManager::PromptBagFullCount;
    bool wasHidden = !BagFullLab->Owner().IsActive();
    BagFullLab->Owner().SetActive(isNearlyFull);
    if (isNearlyFull)
        BagFullLab->SetText(count > 0 ? std::to_string(count) : ask::text(fullText));
    if (isNearlyFull && wasHidden && BagFullTween)
        BagFullTween->Restart();
}

void XBagShortKeyUI::SetBagNewItemShow(bool isShown) {
    SetShown(BagNewItem, isShown);
}

DESCRIBE(XBagShortKeyUI) {
    CHILD(Bag).At("bag/bag");
    CHILD(BagLabel).At("bag/bag/label");
    CHILD(BagFullLab).At("bag/bag/FullLab");
    CHILD(BagFullTween).At("bag/bag/FullLab").Optional();
    CHILD(BagNewItem).At("bag/bag/newItem").Optional();
}

// --- What it hears ---

XUTBagShortKey::XUTBagShortKey() {
    // Wearing something and opening cells make room, too.
    for (int event : {EEvent::Bag_DataInit, EEvent::Bag_AddItem, EEvent::Bag_DeleteItem, EEvent::Equip_TakeOn})
        RegEventAgent_CheckCreated(event, Unpacked(this, &XUTBagShortKey::OnBagCountChange));
    RegEventAgent_CheckCreated(EEvent::Main_PropNumber,
                               OfAttribute(EPD::PROP_ACTOR_BAG_GRID_COUNT, {this, &XUTBagShortKey::OnBagCountChange}));
    RegEventAgent_CheckCreated(EEvent::Show_NewItem, Unpacked(this, &XUTBagShortKey::ShowNewItem));
    XEventManager::SP().AddHandler(Unpacked(this, &XUTBagShortKey::HideButton), {EEvent::bagBtnisShow});
}

void XUTBagShortKey::Init() {
    XUICtrlTemplate::Init();
    OnBagCountChange();
}

bool XUTBagShortKey::IsSeen() const {
    const XBagShortKeyUI* view = LogicUI();
    return view && view->IsBagSeen();
}

Vector3 XUTBagShortKey::GetBagPos() const {
    const XBagShortKeyUI* view = LogicUI();
    return view ? view->BagPosition() : Vector3(0);
}

void XUTBagShortKey::OnBagCountChange() {
    const XItemManager& own = OwnItems();
    if (!LogicUI())
        return;
    LogicUI()->SetFreeCells(own.GetFullSpaceCount(XItemManager::Bag) - own.GetCurItemSpaceCount(XItemManager::Bag));
}

void XUTBagShortKey::HideButton(bool isHidden) {
    if (XBagShortKeyUI* view = LogicUI())
        view->SetBagShow(!isHidden);
}

DESCRIBE(XUTBagShortKey) {
    METHOD(GetBagPos);
}

} // namespace client
