// One message in a list of them: its text with faces and links, and in the chat window also who said it, on the left,
// or on the right for the player's own.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/Question.h"
#include "client/features/chat/text/ChatTypes.h"
#include "client/features/chat/text/MessageTokens.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
class Sprite;
class Widget;
} // namespace engine

namespace client {

class RichTextProcessing;

namespace ask {
// Begins a private chat.
inline constinit Question<void(uint64_t id, const std::string& name)> whisperTo{"whisperTo"};
} // namespace ask

class ChatItem : public Component {
    DESCRIBED(ChatItem, Component)

public:
    enum class ShowAnchors { None, Left, Right };

    // --- What the list says before each text ---
    int cellHeight = 30;
    int backHeight = 23; // for each line, in the strip
    int MaxLineWidth = 650;
    int SystemMsgMaxWidth = 900; // of messages that nobody said, in the chat window
    int PositonX = 10, PositonY = 0;
    std::string infoColor, nameColor;
    std::string nameText; // the sender's plain name
    float mySpriteScale = 1, customOff = 0, firsLineOff = 0;
    ChatPanelType ChatItemType = ChatPanelType::None;
    ChatType MyChatType = ChatType::ciChannelMax;
    std::shared_ptr<ChatVo> MyChatVo;
    std::string ItemColor;
    int Job = 0, VipLevel = 0;
    int64_t tickTime = 0; // which message it is
    int ChatMsgTextMaxWidth = 348;
    int ChatBgHeight = 30; // of the bubble, for each line
    Ref<SceneObject> VoiceTemplate;

    const std::string& text() const { return m_text; }
    void SetText(const std::string& text);
    void Clear(); // what it shows goes

    void RefreshRedTips();
    int SpriteCount() const;
    int EndHeight() const { return m_endHeight; }
    ShowAnchors MyShowAnchors() const { return m_side; }
    RichTextProcessing* Processing() const;

    void OnCreate() override;
    void OnFrame() override;

private:
    std::string m_text;
    int m_endHeight = 0;
    ShowAnchors m_side = ShowAnchors::None;
};

} // namespace client
