// Brings the chat window what happens in the chat, and sends what is typed there.
#pragma once

#include "client/core/Listening.h"
#include "client/features/chat/window/XChatWindow.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTChatWindow : public Controller<XChatWindow> {
    DESCRIBED(XUTChatWindow, XUICtrlTemplate)

public:
    XUTChatWindow();

    void Init() override;
    void Reset() override;

private:
    // --- For the whole run ---
    void OnChatMsg(int, Arguments args);
    void OnClear();
    void OnTableOutsize(int table);

    // --- While there is a view ---
    void OnRedTips();
    void OnShowPlayerList(int, Arguments args);
    void OnExitUI(int window);
    void SendChatMsg(int, Arguments args);
    void OnChatLog();

    Listening m_listening;
};

} // namespace client
