/*
 * Puts the chat strip together and drives it. Init creates the parts on their objects and sets up
 * the line panel; afterwards OnFrame updates the read bar, the horns and the preparation banner,
 * which have no frame call of their own here. New messages come through UpdateChatMsg, which
 * filters them by channel, formats them and adds them to the lines.
 */
#include "client/features/chat/strip/XChatUI.h"

#include "client/features/chat/ChatChannels.h"
#include "client/features/chat/ChatFormat.h"
#include "client/features/chat/XChatManager.h"
#include "client/ui/Parts.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

bool XChatUI::Init() {
    XUIBaseLogic::Init();
    for (uint32_t atlas : {1603u, 1400u, 1806u}) // VIP marks, faces, voice messages
        XUIDynamicAtlas::SP().PreLoadAtlas(atlas);
    readBar.OnCreate(Owner().Find("ReadBar"));
    readBar.SetShow(false);
    horns.OnCreate(Owner().Find("horn"));
    preparation.OnCreate(Owner().Find("sys"));
    talk.OnCreate(Owner().Find("chat/Panel"));
    // Must follow talk.OnCreate, which makes the button that takes the tip.
    talk.SetTip(m_talkTip.Get());
    m_talkTip->SetActive(false);
    OnTap(m_back, [] { XChatManager::SP().OpenWindow(); });

    // The panel is made in code, so its measures are set here and not in the layout. It is told to
    // hold 3 lines.
    m_lines = m_content->AddComponent<ChatPanel>();
    m_lines->Init();
    m_lines->ChatViewType = ChatPanelType::UI;
    m_lines->MaxCount = 3;
    m_lines->CellHeight = 20;
    m_lines->MaxLineWidth = 230;
    m_lines->PositionX = 10;
    m_lines->PositionY = -11;
    m_lines->item_spriteScale = 1;
    m_lines->item_CustomOff = -4;
    m_lines->item_FirsLineOff = -4;
    ReadStripChannels();
    return true;
}

void XChatUI::Show() {
    XUIBaseLogic::Show();
    m_lines->UpdatePanel();
}

void XChatUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    FadeWhileEmpty();
    readBar.UpdateSlider();
    horns.Update();
    preparation.Update();
}

// A tap there still opens the window.
void XChatUI::FadeWhileEmpty() {
    constexpr float faded = 0.15f, seconds = 0.6f;
    bool isEmpty = m_lines->ItemList().empty();
    // The tween starts when the state changes, not in each frame, which would begin it anew all
    // the time. As m_isFaded is false at first, a strip without lines fades in its first frame.
    if (std::exchange(m_isFaded, isEmpty) != isEmpty)
        AlphaTween::Begin(*m_back, seconds, isEmpty ? faded : 1);
}

void XChatUI::UpdateChatMsg(const std::shared_ptr<ChatVo>& vo) {
    const ChatChannel* channel = FindChatChannel(vo->Type);
    // isInStrip is a pointer to the setting, read for each message, so a change holds from the
    // next message on. Lines already shown stay.
    if (!channel || !*channel->isInStrip)
        return;
    std::string line = FormatMessage(*vo, ChatPanelType::UI);
    // A message may format to nothing, and then it takes none of the few lines.
    if (!line.empty())
        m_lines->Add(line, ChatFormat::GetColorTableByChannel(vo->Type), ChatType::ciChannelMax, -1, 0, -1, vo);
}

DESCRIBE(XChatUI) {
    CHILD(m_content).At("chat/Content");
    CHILD(m_back).At("chat/Click/bg");
    CHILD(m_talkTip).At("TipsWindow");
    METHOD(RefreshRedTips);
}

} // namespace client
