// The strip of the main screen: the last lines of the chat, a button to speak, and what runs above them.
#pragma once

#include "client/features/chat/horns/ChatReadSlider.h"
#include "client/features/chat/strip/HornBanner.h"
#include "client/features/chat/strip/PreparationBanner.h"
#include "client/features/chat/strip/TalkChannels.h"
#include "client/features/chat/text/ChatPanel.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XChatUI : public XUIBaseLogic {
    DESCRIBED(XChatUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void OnFrame() override;

    void UpdateChatMsg(const std::shared_ptr<ChatVo>& vo);
    void RefreshRedTips() { m_lines->RefreshRedTips(); }

    HornBanner horns;
    PreparationBanner preparation;
    ChatReadSlider readBar;
    TalkChannels talk;

private:
    void FadeWhileEmpty();

    bool m_isFaded = false;
    Ref<SceneObject> m_content, m_back, m_talkTip;
    Ref<ChatPanel> m_lines;
};

} // namespace client
