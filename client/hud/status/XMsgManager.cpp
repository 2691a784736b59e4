/*
 * Turns requests from other players into messages for the interface. Team requests are accepted at
 * once if the player's setting says so; otherwise they go out as events, as trade and guild
 * requests do. m_msgList holds the messages still to be answered, and ShowMsg or ShowCenterMsg
 * opens its first. A routine started with the manager looks through the list about once a second
 * and refuses trade requests that have waited too long.
 */
#include "client/hud/status/XMsgManager.h"

#include <ranges>

#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Players.h"
#include "client/core/Forgets.h"
#include "client/core/time/TimeUtil.h"
#include "client/core/XEventManager.h"
#include "client/script/LuaCalls.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/text/PlainText.h"
#include "protocol/DealSystem.h"
#include "protocol/Team.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using Type = XMsgManager::MsgItemType;
using Item = XMsgManager::Item;

// A box of the team's window.
bool AcceptsTeams() {
    constexpr int autoAcceptJoinTeamApply = 1;
    return lua::XSettingManager::CIsTeamCheckInSettingUI(autoAcceptJoinTeamApply);
}

void Show(const Item& item) {
    // The window is opened first, so that it can be there to hear the message that follows.
    SendEvent(EEvent::UI_Show, EUIPanel::eCenterMsgTipUI);
    SendEvent(EEvent::CenterMsg, item);
}

// Whoever plays next was asked by nobody.
const Forgets g_offers([] {
    XMsgManager::SP().m_msgList.clear();
    ask::noteDealInviter("");
});

} // namespace

XMsgManager::XMsgManager() {
    CoroutineManager::StartCoroutine(WatchTime());
}

// --- Somebody asks ---

void XMsgManager::InviteDeal(uint64_t actorHandle, const std::string& name) {
    // The actor's ID is the lower half of the handle: 0x500000007 gives 7. The whole handle is
    // kept in the item for the reply.
    auto actorID = static_cast<uint32_t>(actorHandle);
    ask::noteDealInviter(name);
    // A repeated request from the same player makes no second item or text, but his name has
    // already been noted as the latest inviter. This only looks at the list; the new item goes out
    // with the event and isn't added here.
    bool isListed = std::ranges::any_of(m_msgList, [&](const Item& item) {
        return item->m_msgType == Type::DealMsg && item->m_actorID == actorID && item->m_name == name;
    });
    if (isListed)
        return;
    // The time must come from the same clock that RefuseLateDeals reads.
    auto item = std::make_shared<MsgItem>(Type::DealMsg, actorID, name, TimeUtil::getNowTicket(false));
    item->m_handle = actorHandle;
    SendEvent(EEvent::InviteDealTip, true, item);
    constexpr int asksText = 624001; // others may wait in the status bar before him
    Tell(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(asksText, AsPlainText(name)));
}

void XMsgManager::InviteJoinTeam(const std::string& name) {
    constexpr uint8_t accepted = 1, byItself = 1;
    if (AcceptsTeams())
        TeamFunction::ReplyInviteJoinTeam(name, accepted, byItself);
    else
        SendEvent(EEvent::TeamTip, true, std::make_shared<MsgItem>(Type::InviteJoinTeam, name));
}

void XMsgManager::ApplyJoinTeam(uint32_t actorID, const std::string& name, uint8_t level, uint8_t circle) {
    constexpr uint8_t accepted = 1;
    if (AcceptsTeams())
        TeamFunction::ReplyJoinTeam(actorID, accepted);
    else
        SendEvent(EEvent::TeamTip, true, std::make_shared<MsgItem>(Type::ApplyJoinTeam, actorID, name, level, circle));
}

void XMsgManager::ApplyJoinGuild(const std::string&, uint64_t, uint32_t) {
    // Who applied isn't passed on; the event only says that somebody did.
    SendEvent(EEvent::GuildApplyTip, true);
}

// --- The list of the scripts ---

void XMsgManager::RemoveItem(const Item& item) {
    if (!item)
        return;
    // Items are compared by pointer, so an equal copy doesn't count. Don't pass a reference to an
    // element of m_msgList itself: erasing shifts the elements, and item is still read below.
    std::erase(m_msgList, item);
    // The event concerns the whole kind. With two trade requests listed, removing the first sends
    // nothing and removing the second sends it.
    if (std::ranges::find(m_msgList, item->m_msgType, &MsgItem::m_msgType) == m_msgList.end())
        SendEvent(EEvent::BottomMsg_RemoveItem, item->m_msgType);
}

void XMsgManager::RemoveAll() {
    m_msgList.clear();
    SendEvent(EEvent::BottomMsg_RemoveAllItem);
}

void XMsgManager::ShowMsg() {
    if (m_msgList.empty())
        return;
    // Our own pointer keeps the item alive whatever the handlers of the events do to the list.
    // Only this first one is opened; the rest are dropped with the clear at the end.
    Item first = m_msgList.front();
    if (first->m_msgType == Type::GuildApply) {
        // The page is chosen before the guild window is shown, so that it can open there.
        ask::openGuildAtApplicants();
        SendEvent(EEvent::BottomMsg_RemoveAllItem);
        SendEvent(EEvent::UI_Show, EUIPanel::eGuildUI);
        SendEvent(EEvent::UI_HideMainUI);
    } else {
        Show(first);
        SendEvent(EEvent::BottomMsg_RemoveAllItem);
    }
    m_msgList.clear();
}

void XMsgManager::ShowCenterMsg() {
    if (!m_msgList.empty())
        Show(Item(m_msgList.front()));
}

Routine XMsgManager::WatchTime() {
    // Once the flag is off, the routine ends for good; setting it again doesn't restart it, as
    // only the constructor does that.
    while (m_bNeedCheckMsg) {
        co_await Seconds(1);
        RefuseLateDeals();
    }
}

void XMsgManager::RefuseLateDeals() {
    int64_t now = TimeUtil::getNowTicket(false);
    // The late ones are copied out first, because RemoveItem changes m_msgList. A request exactly
    // DEAL_MSG_VALID_TIME old still stays.
    std::vector<Item> late;
    std::ranges::copy_if(m_msgList, std::back_inserter(late), [now](const Item& item) {
        return item->m_msgType == Type::DealMsg && now - item->m_addTime > DEAL_MSG_VALID_TIME;
    });
    for (const Item& item : late | std::views::reverse) {
        // Items made without a handle have 0 there and are answered by the actor's ID.
        DealSystemFunction::cReplyDeal(item->m_handle ? item->m_handle : item->m_actorID, false);
        RemoveItem(item);
        SendEvent(EEvent::RightMsg);
    }
}

DESCRIBE(XMsgManager) {
    METHOD(Instance);
    FIELD(m_msgList);
    FIELD(m_bNeedCheckMsg);
    FIELD(DEAL_MSG_VALID_TIME);
    self.Property<&XMsgManager::GetMsgItemList>("m_msgArray");
    METHOD(GetMsgItemList);
    METHOD(InviteDeal);
    METHOD(InviteJoinTeam);
    METHOD(ApplyJoinTeam);
    METHOD(ApplyJoinGuild);
    METHOD(RemoveItem);
    METHOD(RemoveAll);
    METHOD(ShowMsg);
    METHOD(ShowCenterMsg);
}

void XMsgManager::MsgItem::Describe(ClassBuilder<MsgItem>& self) {
    // The types and their order must match MsgItem's own constructors. Trade requests use the form
    // that ends with the time, team invitations the one with only a name, and team applications
    // the one with level and circle.
    self.Constructor<MsgItemType, std::string, std::string>();
    self.Constructor<MsgItemType, std::string>();
    self.Constructor<MsgItemType, uint32_t>();
    self.Constructor<MsgItemType, uint32_t, std::string, uint8_t, uint8_t>();
    self.Constructor<MsgItemType, std::string, uint64_t, uint32_t>();
    self.Constructor<MsgItemType, uint32_t, std::string, int64_t>();
    FIELD(m_addTime);
    FIELD(m_msgType);
    FIELD(m_name);
    FIELD(m_actorID);
    FIELD(m_handle);
    FIELD(m_level);
    FIELD(m_circle);
    FIELD(m_fubenName);
}
const KnownClass<XMsgManager::MsgItem> g_msgItem("XMsgManager.MsgItem");

DESCRIBE_ENUM(XMsgManager::MsgItemType) {
    MEMBER(InviteJoinTeam);
    MEMBER(ApplyJoinTeam);
    MEMBER(DealMsg);
    MEMBER(GuildApply);
    MEMBER(InviteJoinTeamFuben);
}

} // namespace client
