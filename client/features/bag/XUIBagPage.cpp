#include "client/features/bag/XUIBagPage.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUIBagPage> g_page(RolePageType::Pack, {6001, "BagPage", "BagPage"},
                                          {"pack", 4056, EUIPanel::eRolePropBag, tagIconTip::enRolePack});

} // namespace

void XUIBagPage::RegisterEvent() {
    // Whatever changes what lies in a slot, or how it is drawn.
    Listen({this, &XUIBagPage::OnChange},
           {EEvent::Bag_Update, EEvent::Bag_SetSprite, EEvent::Bag_ForceUpdate, EEvent::Bag_UpdateNum,
            EEvent::Bag_ItemCool, EEvent::Item_ItemDataChange, EEvent::Equip_TakeOn, EEvent::Equip_TakeOff});
    Listen(OfAttribute(EPD::PROP_ACTOR_BAG_GRID_COUNT, {&LogicUI, &XBagPage::refreshCurShow}),
           {EEvent::Main_PropNumber});
    Listen(Unpacked(this, &XUIBagPage::OnArrange), {EEvent::Bag_Arrange});
    Listen(Unpacked(this, &XUIBagPage::OnFilter), {EEvent::BagShowItem_ChangedType});
    Listen(Unpacked(this, &XUIBagPage::OnStrengthReplaced), {EEvent::ItemStrongValueReplaceTip});
}

void XUIBagPage::OnArrange() {
    OwnItems().doTidyBag(XItemManager::Bag);
}

void XUIBagPage::OnStrengthReplaced() {
    constexpr int text = 13207;
    Value none;
    SendEvent(EEvent::MessageBox, none, none, ask::text(text), none, none, none, none, none, true);
}

DESCRIBE(XUIBagPage) {}

} // namespace client
