/*
 * Fills one row of a message list and fits everything around its text. SetText finds the parts of
 * the row on first use, decides whether the words stand left, right or belong to nobody, shows the
 * speaker and has the rich text laid out. Only then can the row be measured, so text position,
 * bubbles and background come last and follow the line count and widths of the finished text. A
 * row serves one message after another, so each SetText has to overwrite what the last one left.
 * The fields a list sets, such as nameText and MyChatVo, must be in place before it.
 */
#include "client/features/chat/text/ChatItem.h"

#include <algorithm>
#include <array>
#include <utility>

#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/text/ChatState.h"
#include "client/features/chat/text/RichTextProcessing.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr float longPress = 0.3f;     // seconds
constexpr float letterScale = 0.5f;   // of the labels in the chat window
constexpr int bubbleEdges = 30;       // left and right of the text together
constexpr int oneLineBubble = 44;     // its height
constexpr int twoLineBubble = 66;     // others count ChatBgHeight for each line
constexpr float rowLeft = -107;       // of the background in the chat window
constexpr float ownBubbleRight = 298; // from where the template has its left edge
constexpr float ownTextIndent = 11;

template <class T>
Ref<T> FindPart(const SceneObject& root, const std::string& path) {
    SceneObject* part = root.Find(path);
    return part ? part->GetComponent<T>() : nullptr;
}

} // namespace

// --- The row ---

void ChatItem::FindParts() {
    back = FindPart<Widget>(Owner(), "back");
    m_labelTemplate = Owner().Find("label");
    for (const char* name : {"face", "label", "sound"}) {
        SetShown(Owner().Find(name), false);
    }
    m_other = FindSpeaker("", "ChatType/PlayerName");
    m_own = FindSpeaker("Own", "PlayerOwnName");
    m_other.Show(false);
    m_own.Show(false);
    // Kept before any bubble is moved, because AlignOwnBubble overwrites the position it is
    // reckoned from.
    if (m_own.bubble)
        BgCachePosX = m_own.bubble->Owner().LocalPosition().x;
    if (!m_other.head)
        return;
    TouchListener& touches = TouchListener::Of(m_other.head->Owner());
    touches.onClick.Set([this](SceneObject*) { ClickPlayerHead(); });
    touches.onPress.Set([this](SceneObject*, bool pressed) { PressPlayerHead(pressed); });
}

ChatItem::Speaker ChatItem::FindSpeaker(std::string_view prefix, std::string_view name) const {
    std::string start(prefix);
    return {FindPart<Sprite>(Owner(), start + "HeadSprite"), FindPart<Sprite>(Owner(), start + "ChatType"),
            FindPart<Sprite>(Owner(), start + "MsgBg"), FindPart<Label>(Owner(), start + "HeadSprite/Label"),
            FindPart<Label>(Owner(), std::string(name))};
}

void ChatItem::Speaker::Show(bool isShown) const {
    for (Widget* part : std::initializer_list<Widget*>{head.Get(), channel.Get(), bubble.Get(), vip.Get(), name.Get()})
        SetShown(part, isShown);
}

void ChatItem::SetText(const std::string& text) {
    if (!m_labelTemplate)
        FindParts(); // before the row is ever seen
    m_text = text;
    m_isTap = false; // a finger on the head meant who was there before
    CancelCalls(&ChatItem::OpenPrivateChat);
    if (back)
        back->SetHeight(cellHeight);
    positionX = PositonX;
    positionY = PositonY;
    m_nameWidth = 0;
    bool isSaid = !nameText.empty() && MyChatType != ChatType::ciChannelSystem;
    const XMainPlayer* player = XMainPlayer::Get();
    // Own messages are known by the name alone; while there is no player, everybody stands on the
    // left.
    bool isOwn = isSaid && player && player->Name() == nameText;
    m_side = isOwn ? ShowAnchors::Right : isSaid ? ShowAnchors::Left : ShowAnchors::None;
    ShowSpeaker();
    ShowRichText();
}

void ChatItem::ShowSpeaker() {
    bool isShown = IsWindowItem() && MyChatVo;
    // Both sides are set each time, or a used row would keep the speaker of its former message.
    m_other.Show(isShown && m_side == ShowAnchors::Left);
    m_own.Show(isShown && m_side == ShowAnchors::Right);
    if (!isShown || m_side == ShowAnchors::None)
        return;
    const Speaker& speaker = m_side == ShowAnchors::Left ? m_other : m_own;
    if (speaker.head)
        speaker.head->SetPictureName("Head" + NumberToText(MyChatVo->Job));
    if (speaker.vip)
        speaker.vip->SetText(MyChatVo->Vip == 0 ? "" : "#" + NumberToText(MyChatVo->Vip));
    if (speaker.channel)
        speaker.channel->SetPictureName(NumberToText(static_cast<int>(MyChatVo->Type)));
    if (speaker.name)
        speaker.name->SetText(nameText);
}

// --- The text ---

void ChatItem::MakeLabel() {
    LabelGo = Copy(*m_labelTemplate, &Owner());
    LabelGo->SetActive(true);
    ProcessingScript_ = LabelGo->GetOrAddComponent<RichTextProcessing>();
    // Taken before ShowRichText widens the label for a system message, as the later return to
    // normal needs it.
    m_labelWidth = LabelGo->GetOrAddComponent<Label>()->Width();
}

void ChatItem::ShowRichText() {
    if (!LabelGo && m_labelTemplate)
        MakeLabel();
    if (!LabelGo)
        return;
    LabelGo->SetLocalPosition({PositonX, PositonY, 0});
    // A row that has served for a system message gets its width back.
    bool isWide = IsWindowItem() && m_side == ShowAnchors::None;
    LabelGo->GetComponent<Label>()->SetWidth(isWide ? SystemMsgMaxWidth : m_labelWidth);
    std::vector<LabelType> pieces = ParseSymbol(m_text);
    bool hasVoice = std::ranges::count(pieces, LabelType::InfoType::Sound, &LabelType::type) > 0;
    RichTextProcessing& rich = *ProcessingScript_;
    if (hasVoice && VoiceTemplate)
        rich.SetVoiceSignal(Copy(*VoiceTemplate, &Owner()));
    rich.spriteScale = mySpriteScale;
    rich.customOff = customOff;
    rich.firsLineOff = firsLineOff;
    // The flag lives in the shared ChatVo and is cleared as it is read, so a message laid out
    // again does not play a second time. Rows outside the chat window leave it alone.
    rich.playsItself = IsWindowItem() && MyChatVo && std::exchange(MyChatVo->playsItself, false);
    std::string markUp = ChangeFormatToRichText(pieces);
    if (markUp.empty())
        rich.Clear();
    rich.ShowStr(markUp, ChatItemType, ItemColor, false, MyChatType, nameText);
    FitRow();
}

void ChatItem::Clear() {
    if (ProcessingScript_)
        ProcessingScript_->Clear();
}

void ChatItem::FitRow() {
    int lines = ProcessingScript_->GetRichLineTotalLine();
    if (IsWindowItem()) {
        FitWindowRow(lines);
    } else {
        // With 23 for each line, three lines make 69 and four make 92 + 20 = 112.
        constexpr int moreForMany = 20;
        if (back)
            back->SetHeight(lines * backHeight + (lines > 3 ? moreForMany : 0));
        LabelGo->SetLocalPosition({PositonX, 0, 0});
    }
    if (back && back->GetComponent<BoxCollider>())
        back->FitCollider();
    ShowMsgType();
}

void ChatItem::FitWindowRow(int lines) {
    if (m_side == ShowAnchors::None)
        return FitNewsRow();
    constexpr std::array<float, 5> drops = {0, -25, -38, -50, -56}; // of the text, by its lines
    constexpr int most = static_cast<int>(drops.size()) - 1;
    int more = std::max(lines - most, 0); // they go on below: the first line stays where it is
    float drop = drops[static_cast<size_t>(std::min(lines, most))];
    // Six lines are two more than the table has: drop starts at -56 and is corrected by how far
    // the real top of the text lies from the expected one, scaled from label to row units. The
    // background becomes 200 + 2 * 2 * 30 = 320 high; half of the added 120 lies below the middle,
    // which is what two more bubble lines need.
    if (more > 0) {
        auto* label = LabelGo->GetComponent<Label>();
        float topOfMost = static_cast<float>(label->FontSize()) + label->Spacing().y + firsLineOff;
        drop += (topOfMost - ProcessingScript_->Top()) * LabelGo->LocalScale().y;
    }
    LabelGo->SetLocalPosition({15, drop, 0});
    if (back) {
        // Rows hang by their middle, so what is below it counts twice.
        back->SetHeight(lines < 3 ? 115 : lines == 3 ? 135 : 200 + 2 * more * ChatBgHeight);
        back->Owner().SetLocalPosition({rowLeft, back->Owner().LocalPosition().y, 0});
    }
    FitBubbles(lines);
}

// Its lines lie around the middle of the row, which is as much higher than for one as they need. Bubbles may reach out
// of the row above; below them it begins later.
void ChatItem::FitNewsRow() {
    // With top 20, bottom -40, a bubbleAbove of 10 and a cellHeight of 30, the text moves to y = 5
    // and the row is 100 high. The text then fills 25 to -35 between 50 and -50, which leaves 25
    // above and 15 below: the 10 more are for the bubble.
    float scale = LabelGo->LocalScale().y;
    float top = ProcessingScript_->Top() * scale, bottom = ProcessingScript_->Bottom() * scale;
    LabelGo->SetLocalPosition({-105, -(top + bottom + static_cast<float>(bubbleAbove)) / 2, 0});
    if (!back)
        return;
    back->SetHeight(cellHeight + ToInt(top - bottom) + bubbleAbove);
    back->Owner().SetLocalPosition({rowLeft, 0, 0});
}

void ChatItem::FitBubbles(int lines) {
    // The pieces of all lines are added up, so longer texts end at the cap. A label printed 200.7
    // wide and a picture of 60 give 30 + 100 + 30 = 160.
    int width = bubbleEdges;
    for (const RichLine& line : ProcessingScript_->RichLineArray()) {
        for (const RichGo& piece : line.goList) {
            auto* label = piece.go->GetComponent<Label>();
            float whole = label ? std::trunc(label->PrintedSize().x)
                                : static_cast<float>(piece.go->GetComponent<Widget>()->Width());
            width += ToInt(whole * letterScale);
        }
    }
    width = std::min(width, ChatMsgTextMaxWidth);
    int height = lines == 1 ? oneLineBubble : lines == 2 ? twoLineBubble : lines * ChatBgHeight;
    for (const Ref<Sprite>& bubble : {m_other.bubble, m_own.bubble}) {
        if (bubble)
            bubble->SetSize(width, height);
    }
    // After the sizing, since the alignment takes the bubble's new width. It starts from the
    // template's position, so a used row does not wander.
    if (m_side == ShowAnchors::Right && m_own.bubble)
        AlignOwnBubble(BgCachePosX);
}

// The right edge stays put while the left one moves: from 0 and a width of 130 give left = 168,
// and the text begins at 179. Only x changes, so the height FitWindowRow chose for the text
// remains. Callers must have checked m_own.bubble.
void ChatItem::AlignOwnBubble(float from) {
    SceneObject& bubble = m_own.bubble->Owner();
    float left = from - static_cast<float>(m_own.bubble->Width()) + ownBubbleRight;
    bubble.SetLocalPosition({left, bubble.LocalPosition().y, 0});
    LabelGo->SetLocalPosition({left + ownTextIndent, LabelGo->LocalPosition().y, 0});
}

int ChatItem::SpriteCount() const {
    int count = 0;
    if (ProcessingScript_) {
        for (const RichLine& line : ProcessingScript_->RichLineArray())
            count += static_cast<int>(std::ranges::count(line.goList, RichTextInfoType::Sprite, &RichGo::type));
    }
    return count;
}

int ChatItem::EndHeight() const {
    return back ? back->Height() : 0;
}

// Five lines give a bubble of 150; hung at y = 10 its foot is 140 below the middle, where a row of
// 260 ends at 130, so 10 reach out. The next row gets this as bubbleAbove.
int ChatItem::BubbleBelow() const {
    const Ref<Sprite>& bubble = m_side == ShowAnchors::Right ? m_own.bubble : m_other.bubble;
    if (m_side == ShowAnchors::None || !bubble)
        return 0;
    int foot = bubble->Height() - ToInt(bubble->Owner().LocalPosition().y);
    return std::max(foot - EndHeight() / 2, 0);
}

// The sign of the channel, on the first text that has one.
void ChatItem::ShowMsgType() {
    // A speaker in the window already has a channel sign from ShowSpeaker, so only system messages
    // and rows outside the window get one inside the text.
    if (!MyChatVo || (IsWindowItem() && m_side != ShowAnchors::None))
        return;
    for (const RichLine& line : ProcessingScript_->RichLineArray()) {
        for (const RichGo& piece : line.goList) {
            Ref<Sprite> sign = FindPart<Sprite>(*piece.go, "ChatType");
            if (piece.type != RichTextInfoType::Text || !sign)
                continue;
            sign->SetDepth(piece.go->GetComponent<Label>()->Depth() + 1);
            sign->SetPictureName(NumberToText(static_cast<int>(MyChatVo->Type)));
            return SetShown(sign, true);
        }
    }
}

RichTextProcessing* ChatItem::Processing() const {
    return ProcessingScript_.Get();
}

void ChatItem::RefreshRedTips() {
    if (VoiceSignal* voice = ProcessingScript_ ? ProcessingScript_->RichVoiceSignal() : nullptr)
        voice->RefreshRedTips();
}

// --- The head of another player ---

void ChatItem::ClickPlayerHead() {
    // A touch held for 0.3 seconds has already opened the private chat, which cleared m_isTap; the
    // click at its end must not bring up the player list too.
    if (!m_isTap)
        return;
    uint64_t id = ParseActorHandle(m_text);
    if (id == 0)
        return Helper::Log("Not Find Player ActorHandle !!!!!!!!!!!!!!!!!!");
    SendEvent(EEvent::Chat_ShowPlayerList, Owner().Position(), id, nameText);
}

void ChatItem::PressPlayerHead(bool pressed) {
    // Done on press and release alike: letting go in time stops the pending call but leaves
    // m_isTap set, and so the click gets through.
    CancelCalls(&ChatItem::OpenPrivateChat);
    if (!pressed)
        return;
    m_isTap = true;
    CallLater(&ChatItem::OpenPrivateChat, longPress);
}

void ChatItem::OpenPrivateChat() {
    m_isTap = false;
    ask::openPrivateChat(ParseActorHandle(m_text), nameText);
}

// Only text has a setter that lays out the row, so whoever writes these by name has to assign
// nameText, ChatItemType and MyChatType before it.
DESCRIBE(ChatItem) {
    PROPERTY(text, text, SetText);
    FIELD(nameText);
    FIELD(ChatItemType);
    FIELD(MyChatType);
    METHOD(RefreshRedTips);
    METHOD(SpriteCount);
    METHOD(CreateTextLabel);
    METHOD(CreateFace);
    METHOD(SetChatTypeSignPos);
}

} // namespace client
