/*
 * Carries events between the chat and its window in both directions: a message that comes goes to
 * the open list, and a typed line goes to XChatManager. Handlers added in the constructor stay
 * when the view is reset, while those in m_listening last from Init to Reset. The first kind can
 * thus be called with no view, so whatever needs one asks LogicUI() before using it.
 */
#include "client/features/chat/window/XUTChatWindow.h"

#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/XChatManager.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/TextParts.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Pairs the controller and the logic class with their panel by being constructed; nothing below
// uses it by name.
const Window<XUTChatWindow, XChatWindow> g_window(EUIPanel::eChatWindow, EUIAnchor::eLeft);

// MayUseHorn tells the same number for an empty line.
constexpr int nothingTypedText = 1045;

} // namespace

// These aren't put into m_listening, so Reset doesn't end them.
XUTChatWindow::XUTChatWindow() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTChatWindow::OnChatMsg}, {EEvent::Chat_OnChatMsg});
    events.AddHandler(Unpacked(this, &XUTChatWindow::OnClear), {EEvent::Chat_Clear});
    events.AddHandler(Unpacked(this, &XUTChatWindow::OnTableOutsize), {EEvent::Change_Chat_Table_Outsize});
}

void XUTChatWindow::Init() {
    m_listening.Add(Unpacked(this, &XUTChatWindow::OnRedTips), {EEvent::Refresh_ChatUI_RedTips});
    m_listening.Add({this, &XUTChatWindow::OnShowPlayerList}, {EEvent::Chat_ShowPlayerList});
    m_listening.Add(Unpacked(this, &XUTChatWindow::OnExitUI), {EEvent::Chat_ExitUI});
    m_listening.Add({this, &XUTChatWindow::SendChatMsg}, {EEvent::Chat_SendChatMsg});
    m_listening.Add(Unpacked(this, &XUTChatWindow::OnChatLog), {EEvent::Chat_ChannelChatLog});
    // Comes last, so that an event raised in there already finds its handler. Reset goes the other
    // way round and stops listening first.
    XUICtrlTemplate::Init();
}

void XUTChatWindow::Reset() {
    m_listening.End();
    XUICtrlTemplate::Reset();
}

// --- For the whole run ---

// Broadcasts come by the same event, with other arguments.
void XUTChatWindow::OnChatMsg(int, Arguments args) {
    // The type is tested before As, which keeps broadcasts out. Without a view nothing is done
    // here; Display later fills the tab from what XChatManager holds.
    if (LogicUI() && !args.empty() && args[0].Is<XChatWindow::Message>())
        LogicUI()->UpdateCurTable(args[0].As<XChatWindow::Message>());
}

void XUTChatWindow::OnClear() {
    XChatManager::SP().Reset();
}

void XUTChatWindow::OnTableOutsize(int table) {
    if (!LogicUI())
        return;
    // Without a view the mark is left as it was; with one it is cleared before the tab changes.
    XChatManager::SP().IsOutSize = false;
    LogicUI()->ChangeTableOutsize(static_cast<ChatTable>(table));
}

// --- While there is a view ---

void XUTChatWindow::OnRedTips() {
    Helper::LogFormat("ChatWindow{0}", LogicUI() ? "True" : "False");
    if (LogicUI())
        LogicUI()->RefreshRedTips();
}

void XUTChatWindow::OnShowPlayerList(int, Arguments args) {
    // Position, id and name, in this order; with any other number of arguments no menu opens.
    if (!LogicUI() || args.size() != 3)
        return;
    std::optional<Vector3> position = args[0].To<Vector3>();
    std::optional<uint64_t> id = args[1].To<uint64_t>();
    std::string name = args[2].ToText();
    const XMainPlayer* player = XMainPlayer::Get();
    // A value that doesn't convert ends it, and so does the player's own name, as he gets no menu
    // for himself.
    if (!position || !id || (player && player->Name() == name))
        return;
    // The player is chosen and the place set before the menu shows.
    XPlayerListManager::SP().Choose(*id, name);
    LogicUI()->setInfoPosition(*position);
    LogicUI()->setInfo(true);
}

void XUTChatWindow::OnExitUI(int window) {
    constexpr int chatWindow = 0; // others are the strip's
    if (window == chatWindow && LogicUI())
        LogicUI()->Exit();
}

void XUTChatWindow::SendChatMsg(int, Arguments args) {
    if (args.empty())
        return;
    // Trimmed only for the test: the text goes out with its spaces. An argument that is no string
    // ends in the notice, just as a blank one does.
    if (args[0].Is<std::string>() && !Trimmed(args[0].As<std::string>()).empty())
        XChatManager::SP().SendContent(args[0].As<std::string>(), ChatType::ciChannelMax);
    else
        SendEvent(EEvent::Chat_Notice, std::string(XStringManager::SP().GetString(nothingTypedText)));
}

void XUTChatWindow::OnChatLog() {
    if (LogicUI())
        LogicUI()->UpdateLogChat();
}

DESCRIBE(XUTChatWindow) {}

} // namespace client
