/*
 * Keeps the bank's page in step with what the bank holds. RegisterEvent and Reset bracket the time
 * in which it hears events, while OnShow and OnHide only bring and hide the view. Events can
 * therefore come while the view is hidden, and handlers that care must ask for that themselves.
 */
#include "client/features/items/bank/XUIBagBankPage.h"

#include "client/core/XEventManager.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "protocol/Storage.h"

namespace client {

namespace {

const RolePage<XUIBagBankPage> g_page(RolePageType::StorageBank);

constexpr uint32_t pageTemplate = 6018;
constexpr int changes[] = {EEvent::BagBank_Force_Update, EEvent::Bank_SetSprite, EEvent::Bank_Update};

} // namespace

void XUIBagBankPage::RegisterEvent() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUIBagBankPage::OnChange}, {std::begin(changes), std::end(changes)});
    events.AddHandler({this, &XUIBagBankPage::OnProperty}, {EEvent::Main_PropNumber});
    events.AddHandler(Unpacked(this, &XUIBagBankPage::OnTidyBank), {EEvent::Bank_Arrange});
    events.AddHandler(Unpacked(this, &XUIBagBankPage::OnBankShowChange), {EEvent::Bank_ShowChange});
}

void XUIBagBankPage::Reset() {
    // Mirrors RegisterEvent: a handler is found again by its method and event, so whatever is
    // added there must be taken back here as well.
    XEventManager& events = XEventManager::SP();
    for (int event : changes)
        events.DelHandler({this, &XUIBagBankPage::OnChange}, event);
    events.DelHandler({this, &XUIBagBankPage::OnProperty}, EEvent::Main_PropNumber);
    events.DelHandler(Unpacked(this, &XUIBagBankPage::OnTidyBank), EEvent::Bank_Arrange);
    events.DelHandler(Unpacked(this, &XUIBagBankPage::OnBankShowChange), EEvent::Bank_ShowChange);
    XUTRolePage::Reset();
}

void XUIBagBankPage::OnShow() {
    XUTRolePage::OnShow();
    ShowView(m_view, pageTemplate, "BagBank");
}

void XUIBagBankPage::OnHide() {
    XUTRolePage::OnHide();
    m_view.Hide();
}

void XUIBagBankPage::OnProperty(int, Arguments args) {
    auto* attributes = args.empty() ? nullptr : args[0].As<XDynamicAttrMgr*>();
    // Many attributes come by this event; only a new number of bank slots changes what is drawn.
    // Empty arguments, or a first one without attributes, end here.
    if (attributes && attributes->Has(EPD::PROP_ACTOR_DEPORT_GRID_COUNT))
        m_view.refreshCurShow();
}

void XUIBagBankPage::OnTidyBank() {
    if (XItemManager* own = ask::ownItems())
        own->doTidyBag(XItemManager::Bank);
}

void XUIBagBankPage::OnBankShowChange() {
    constexpr uint8_t bank = 1;
    const XItemManager* own = ask::ownItems();
    // The contents are asked for only while the view is shown and they haven't come yet, so
    // opening a loaded bank again sends nothing.
    if (m_view.bIsShow() && own && !own->IsInitBankData)
        StorageFunction::StorageGetItems(bank);
}

DESCRIBE(XUIBagBankPage) {}

} // namespace client
