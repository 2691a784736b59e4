#include "client/features/bag/bank/XUIBagBankPage.h"

#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "protocol/Storage.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUIBagBankPage> g_page(RolePageType::StorageBank, {6018, "BagBank", "BagBank"},
                                              {"bank", 4064, EUIPanel::eRolePropBagBank, tagIconTip::enRoleBank});

} // namespace

void XUIBagBankPage::RegisterEvent() {
    Listen({this, &XUIBagBankPage::OnChange},
           {EEvent::BagBank_Force_Update, EEvent::Bank_SetSprite, EEvent::Bank_Update});
    Listen(OfAttribute(EPD::PROP_ACTOR_DEPORT_GRID_COUNT, {&LogicUI, &XBankBagPanel::refreshCurShow}),
           {EEvent::Main_PropNumber});
    Listen(Unpacked(this, &XUIBagBankPage::OnTidyBank), {EEvent::Bank_Arrange});
    Listen(Unpacked(this, &XUIBagBankPage::OnBankShowChange), {EEvent::Bank_ShowChange});
}

void XUIBagBankPage::OnTidyBank() {
    OwnItems().doTidyBag(XItemManager::Bank);
}

void XUIBagBankPage::OnBankShowChange() {
    constexpr uint8_t bank = 1;
    if (LogicUI.bIsShow() && !OwnItems().IsInitBankData)
        StorageFunction::StorageGetItems(bank);
}

DESCRIBE(XUIBagBankPage) {}

} // namespace client
