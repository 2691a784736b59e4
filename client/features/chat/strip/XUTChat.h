// Brings the strip what happens in the chat, also what came before it was there. It also hears of all taps on links and
// voice messages, in the strip, in the chat window and wherever else such texts stand.
#pragma once

#include "client/features/chat/strip/XChatUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTChat : public Controller<XChatUI> {
    DESCRIBED(XUTChat, XUICtrlTemplate)

public:
    XUTChat();

    void OnShow() override;
    void Reset() override;

    void OnSetReadBarParam(bool isShow, float readTime, const std::string& content, bool loop);

private:
    void OnChatMsg(int, Arguments args);
    void OnPrepare(int seconds, const std::string& content, int kind);
    void OnEnterActivity(bool hasEntered);
    void OnRedTips();
    void OnChatPanel(bool isShown);
    void OnLevel(int, Arguments args);
};

} // namespace client
