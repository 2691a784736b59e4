// One message in a list of them: its text with faces and links, and in the chat window also who said it, on the left,
// or on the right for the player's own.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/chat/text/ChatTypes.h"
#include "client/features/chat/text/MessageTokens.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
class Sprite;
class Widget;
} // namespace engine

namespace client {

class RichTextProcessing;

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
    int bubbleAbove = 0;   // how far that of the row before reaches into this one
    Ref<SceneObject> VoiceTemplate;

    const std::string& text() const { return m_text; }
    void SetText(const std::string& text);
    void Clear(); // what it shows goes

    void RefreshRedTips();
    int SpriteCount() const; // faces and other pictures
    int EndHeight() const;   // of the row, as its list counts it
    int BubbleBelow() const; // how far its bubble reaches out of it
    ShowAnchors MyShowAnchors() const { return m_side; }
    RichTextProcessing* Processing() const;

    // --- Piece by piece, without mark-up (ChatItemPieces.cpp) ---
    // They go on where the last piece ended; SetText begins anew.
    void CreateTextLabel(const std::string& text);
    void CreateFace(int atlasId, const std::string& spriteName);
    void SetChatTypeSignPos();            // the own channel's sign, left of the own name
    Routine DelaySetPosAutoRightAdjust(); // the own bubble, once its text has its size

private:
    // What stands beside the words of a player in the chat window: on the left for others, on the right for oneself.
    struct Speaker {
        Ref<Sprite> head, channel, bubble;
        Ref<Label> vip, name;

        void Show(bool isShown) const;
    };

    void FindParts();
    Speaker FindSpeaker(std::string_view prefix, std::string_view name) const;
    void ShowSpeaker();
    void ShowRichText();
    void MakeLabel();
    void FitRow();
    void FitWindowRow(int lines);
    void FitNewsRow(); // of a message that nobody said
    void FitBubbles(int lines);
    void AlignOwnBubble(float from);
    void BreakLine(int indent);
    void ShowMsgType();
    bool IsWindowItem() const { return ChatItemType == ChatPanelType::Windows; }

    void ClickPlayerHead();
    void PressPlayerHead(bool pressed);
    void OpenPrivateChat();

    std::string m_text;
    ShowAnchors m_side = ShowAnchors::None;
    Ref<Widget> back;
    Ref<SceneObject> m_labelTemplate;
    Ref<SceneObject> LabelGo; // the copy that bears the text
    Ref<RichTextProcessing> ProcessingScript_;
    Speaker m_other, m_own;
    float BgCachePosX = 0; // of the own bubble, as the template has it
    int m_labelWidth = 0;
    int positionX = 0, positionY = 0; // where the next piece goes
    int m_nameWidth = 0;              // of the first piece
    bool m_isTap = false;             // the touch of the head, until it is held too long
};

} // namespace client
