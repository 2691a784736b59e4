/*
 * Keeps one chosen player, an id and a name, and carries out what a menu wants done with them.
 * Choose has to come first, because Process and the methods behind it read the stored pair instead
 * of taking a player. The answers registered below let other modules reach the singleton through
 * ask. A reply about somebody's gear arrives later as a message and is passed on as an event, so
 * nothing here waits for it.
 */
#include "client/features/players/XPlayerListManager.h"

#include "client/core/ask/Chat.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Players.h"
#include "client/core/time/TimeUtil.h"
#include "client/core/XEventManager.h"
#include "client/hud/status/XMsgManager.h"
#include "client/script/LuaCalls.h"
#include "client/tables/XStringManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/phone/Clipboard.h"
#include "engine/text/PlainText.h"
#include "protocol/DealSystem.h"
#include "protocol/Equip.h"
#include "protocol/Team.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int lookAtYourself = 15311, invitedToTeam = 3164, askedToJoin = 3081, tradeWithYourself = 6084,
              askedToTrade = 11241;
constexpr int whispers = 3; // the page of the chat window

// The name goes through AsPlainText before it is put into the text, since a player has chosen it
// and it could hold formatting marks.
void Tell(ENotice_Type place, int text, const std::string& name) {
    Tell(place, XStringManager::SP().Format(text, AsPlainText(name)));
}

// Also false while there is no main player, so the checks for oneself then let the action pass.
bool IsMe(const std::string& name) {
    const XMainPlayer* me = XMainPlayer::Get();
    return me && me->Name() == name;
}

const Answers g_choosePlayer(ask::choosePlayer,
                             [](uint64_t id, const std::string& name) { XPlayerListManager::SP().Choose(id, name); });
const Answers g_isChosenPlayerHere(ask::isChosenPlayerHere,
                                   [] { return XPlayerListManager::SP().SelectPlayer() != nullptr; });
const Answers g_actOnChosenPlayer(ask::actOnChosenPlayer, [](int row) { XPlayerListManager::SP().Process(row); });
const Answers g_lookAtPlayer(ask::lookAtPlayer, [](const std::string& name, uint32_t actorId) {
    XPlayerListManager::SP().ReqOtherEquip(name, actorId);
});
const Answers g_noteDealInviter(ask::noteDealInviter,
                                [](const std::string& name) { XPlayerListManager::SP().DealInviterName = name; });

// Sends the same event as ShowOtherEquip, which scripts can call with a message.
const Hear<SEquipOtherPlayerEquip> g_others([](const SEquipOtherPlayerEquip& message) {
    SendEvent(EEvent::TargetInfo_LookEquip, message);
});

} // namespace

void XPlayerListManager::Choose(uint64_t id, const std::string& name) {
    PlayerId = id;
    PlayerName = name;
}

// Looks the actor up anew at each call, so no pointer is kept that could outlive him. The cast
// gives null for an actor that isn't a player.
XPlayer* XPlayerListManager::SelectPlayer() const {
    return dynamic_cast<XPlayer*>(XObjectManager::SP().GetObject(tagEntityType::enActor, PlayerId));
}

void XPlayerListManager::Process(int action) {
    switch (static_cast<PlayerAction>(action)) {
    case PlayerAction::ViewEquipment:
        return ViewEquipment();
    case PlayerAction::PrivateChat:
        return PrivateChat();
    case PlayerAction::Team:
        return Team();
    case PlayerAction::Trade:
        return DirectTrade(PlayerName);
    }
}

void XPlayerListManager::ViewEquipment() {
    if (IsMe(PlayerName))
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, lookAtYourself);
    EquipFunction::GetOtherEquip(PlayerName, PlayerId);
}

// Names the partner first, then opens the chat window and turns it to the page for whispers.
void XPlayerListManager::PrivateChat() {
    ask::whisperTo(PlayerName);
    SendEvent(EEvent::UI_Show, EUIPanel::eChatWindow);
    SendEvent(EEvent::Change_Chat_Table_Outsize, whispers);
}

// A captain invites the chosen player, anybody else applies to him. The notice tells only that the
// request goes out, not how it is answered.
void XPlayerListManager::Team() {
    if (lua::TeamManager::IsCaptain()) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, invitedToTeam, PlayerName);
        InviteJoinTeam(PlayerName);
    } else {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, askedToJoin, PlayerName);
        JoinTeam(PlayerName);
    }
}

void XPlayerListManager::DirectTrade(const std::string& name) {
    // A request that follows the last one within DEAL_MSG_VALID_TIME is dropped without a notice.
    // Only a request that is really sent starts this wait, so the two refusals below don't delay a
    // trade with somebody else.
    if (TimeUtil::getNowTicket(false) - m_inviteDealTime <= XMsgManager::DEAL_MSG_VALID_TIME)
        return;
    if (IsMe(name))
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, tradeWithYourself);
    // This player has already offered a trade himself, so a notice takes the place of a second
    // request.
    if (name == DealInviterName)
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, askedToTrade, name);
    DealSystemFunction::cRequestDeal(name);
    m_inviteDealTime = TimeUtil::getNowTicket(false);
}

void XPlayerListManager::ReqOtherEquip(const std::string& name, uint64_t id) {
    // Chosen as well, so that the buttons of the window which shows the reply act on the same
    // player.
    Choose(id, name);
    EquipFunction::GetOtherEquip(name, id);
}

void XPlayerListManager::ShowOtherEquip(const SEquipOtherPlayerEquip& message) {
    SendEvent(EEvent::TargetInfo_LookEquip, message);
}

void XPlayerListManager::JoinTeam(const std::string& name) {
    TeamFunction::ApplyJoinTeam(name, true);
}

void XPlayerListManager::InviteJoinTeam(const std::string& name) {
    TeamFunction::InviteJoinTeam(name);
}

void XPlayerListManager::NameCopy(const std::string& name) {
    Clipboard::SetText(name);
}

DESCRIBE(XPlayerListManager) {
    METHOD(Sp);
    FIELD(PlayerName);
    FIELD(DealInviterName);
    FIELD(PlayerId);
    self.Property<&XPlayerListManager::SelectPlayer>("SelectPlayer");
    METHOD(Process);
    METHOD(PrivateChat);
    METHOD(DirectTrade);
    METHOD(ReqOtherEquip);
    METHOD(ShowOtherEquip);
    METHOD(JoinTeam);
    METHOD(InviteJoinTeam);
    METHOD(NameCopy);
    // Scripts may call these, and nothing comes of it.
    for (const char* name : {"AddFriend", "DelFriend", "AddShield", "enDelShield", "LeaveTeam", "AddEnemy", "DelEnemy"})
        self.Method<&XPlayerListManager::DoNothing>(name);
}

} // namespace client
