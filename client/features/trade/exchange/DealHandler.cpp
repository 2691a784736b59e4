// What the game server says about trades between players.
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/hud/status/XMsgManager.h"
#include "client/items/XUserItem.h"
#include "client/tables/XStringManager.h"
#include "engine/text/PlainText.h"
#include "protocol/DealSystem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Only passes the invitation on; the handle goes with the name, since it is what tells the asking
// player's entity apart.
const Hear<SDealSystemsDealRequest> g_asked([](const auto& message) {
    XMsgManager::SP().InviteDeal(message.handle, std::string(message.entityName));
});
// The event carries the name as it came, while the tip gets it through AsPlainText, so that signs
// in a player's name are not read as markup of the label.
const Hear<SDealSystemsDealRefused> g_refused([](const auto& message) {
    constexpr int refusedText = 638302;
    SendEvent(EEvent::Deal_DealRefused, std::string(message.entityName));
    Tell(ENotice_Type::ENoitce_Type_CenterTip,
         XStringManager::SP().Format(refusedText, AsPlainText(message.entityName)));
});
// The window is asked for first and the partner's data follows, so that there is something to
// receive them.
const Hear<SDealSystemsStartDeal> g_begins([](const auto& message) {
    SendEvent(EEvent::UI_Show, EUIPanel::eDealSystemUI);
    SendEvent(EEvent::Deal_StartDeal, message.handle, std::string(message.entityName), message.entityLevel);
});

// --- What the two lay down ---

const Hear<SDealSystemsAddDealItemRet> g_ownThing([](const auto& message) {
    // Refusals are passed on as well as successes; whoever hears the event has to look at
    // boSuccess before laying the thing down.
    SendEvent(EEvent::Deal_MyselfAddDealItem, message.boSuccess, message.series, message.pDealCount);
});
const Hear<SDealSystemsDeleteDealItemRet> g_ownThingBack([](const auto& message) {
    SendEvent(EEvent::Deal_MyselfDeleteDealItem, message.boSuccess, message.series);
});
const Hear<SDealSystemsChangeDealCoinRet> g_ownMoney([](const auto& message) {
    SendEvent(EEvent::Deal_ChangeDealMoneyBack, message.boSuccess, message.nMoneyCount, message.nMoneyType);
});

// Shared by adding and taking back, which differ only in the event. A record that yields no item
// ends here: no event is sent, and the window stays as it was.
void TellThing(int event, const MessageBytes& record) {
    if (std::shared_ptr<XUserItem> item = XUserItem::Read(record, "a trade", LogKind::Warning))
        SendEvent(event, item);
}
const Hear<SDealSystemsTargetAddDealItem> g_thing([](const auto& message) {
    TellThing(EEvent::Deal_CustomAddDealItem, message.userItemData);
});
// The partner's thing comes back as a whole item record, where the player's own is named by its
// series alone.
const Hear<SDealSystemsTargetDeleteDealItem> g_thingBack([](const auto& message) {
    TellThing(EEvent::Deal_CustomDeleteDealItem, message.userItemData);
});
// No success flag here, unlike the answer about the player's own money: this reports a change on
// the other side.
const Hear<SDealSystemsTargetChgDealCoin> g_money([](const auto& message) {
    SendEvent(EEvent::Deal_CustomChangeDealMoney, message.nMoneyCount, message.nMoneyType);
});

// --- How it goes on ---

const Hear<SDealSystemsLockDeal> g_locked([](const auto& message) {
    // Both locks come in one message, the player's own first. Keep that order, as two swapped
    // flags would go unnoticed.
    SendEvent(EEvent::Deal_LockStateChange, message.sMeLockDeal, message.sOtherLockDeal);
});
const Hear<SDealSystemsDealNotLocked> g_notLocked([](const auto&) { SendEvent(EEvent::Deal_DealHasNotLock); });
const Hear<SDealSystemsConfirmDeal> g_confirmed([](const auto& message) {
    SendEvent(EEvent::Deal_ConfirmDeal, message.boDealConfimed);
});
// Neither this nor the completed trade carries data; the event alone tells how it ended.
const Hear<SDealSystemsDealCanceled> g_cancelled([](const auto&) { SendEvent(EEvent::Deal_DealCancel); });
const Hear<SDealSystemsDealComplete> g_done([](const auto&) { SendEvent(EEvent::Deal_DealSuccess); });

} // namespace

} // namespace client
