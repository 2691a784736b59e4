/*
 * Builds a chat text out of separate objects below its label: copies of the label for words and
 * links, sprites for pictures and voice messages. ShowStr clears the old pieces, has the text
 * split into runs, and lets CreateAll turn these into pieces, which Place appends to the last line
 * while PositionX_ moves to the right. Sort sets their heights afterwards, since these depend on
 * the number of lines. With the typewriter on, pieces begin hidden until Typewriter shows them.
 * Clicks on links and voices leave through the two events.
 */
#include "client/features/chat/text/RichTextProcessing.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/Helper.h"
#include "client/features/chat/text/ChatState.h"
#include "client/features/chat/text/ChatTabs.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/objects/Frame.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr int usualPicture = 30; // the size of a face, until its atlas is there
constexpr int voiceWidth = 180, voiceHeight = 70;
constexpr int redDotSize = 30;
constexpr int redDotAtlas = 1603;

} // namespace

// --- A new text ---

void RichTextProcessing::ShowStr(const std::string& str, ChatPanelType type, const std::string& itemColor,
                                 bool bTypewriter, ChatType chatType, const std::string& name) {
    // An empty text returns early and leaves the former one standing. The type, the hiding and
    // m_isOwn are set before CreateAll, which reads them while it makes the pieces.
    ItemColor = itemColor;
    m_host = GetComponent<Label>();
    if (str.empty() || !m_host)
        return;
    const XMainPlayer* player = XMainPlayer::Get();
    m_isOwn = player && player->Name() == name;
    m_typesLater = bTypewriter;
    ChatRichType = type;
    Reset();
    RichTextlist_ = AnalyzeRichText(str, type, chatType);
    CreateAll();
    Sort();
    // The wish to play holds for one text; a row that is filled again must not play by itself.
    playsItself = false;
}

void RichTextProcessing::Clear() {
    if (!TextLabelTemplate_)
        return; // nothing was shown; what stands here belongs to the template
    // A list of their own, so that the loop doesn't depend on Children() staying the same while
    // pieces are destroyed.
    std::vector<SceneObject*> pieces(Owner().Children().begin(), Owner().Children().end());
    for (SceneObject* piece : pieces) {
        if (piece->Name() != "ui_rabbit")
            piece->Destroy();
    }
    PositionX_ = m_top = m_bottom = 0;
    RichTextlist_.clear();
    RichLineList.clear();
}

void RichTextProcessing::Reset() {
    // Made once, before the first piece exists, so that no pieces get copied along with the label.
    // This component is removed from the template at once, or each copy would carry one too.
    if (!TextLabelTemplate_) {
        TextLabelTemplate_ = CopyAsTemplate(Owner());
        TextLabelTemplate_->SetName("Label");
        TextLabelTemplate_->SetActive(true);
        TextLabelTemplate_->SetLocalScale(Vector3(1)); // its copies hang below the label, which has that scale
        DestroyNow(*TextLabelTemplate_->GetComponent<RichTextProcessing>());
        auto* label = TextLabelTemplate_->GetComponent<Label>();
        label->SetText("");
        label->SetFit(TextFit::GrowHeight);
        label->SetMaxLines(1);
    }
    Clear();
    // Place and Sort work on the last line and the first, so one must exist before a piece is
    // made.
    AddLine();
    m_color.clear();
    LineWidth_ = static_cast<float>(m_host->Width());
    LabelSpacingX_ = m_host->Spacing().x;
}

RichTextProcessing::~RichTextProcessing() {
    if (TextLabelTemplate_)
        TextLabelTemplate_->Destroy();
}

void RichTextProcessing::CreateAll() {
    for (const RichTextStruct& run : RichTextlist_) {
        // Asked first, because the run of a line break has the type Text as well.
        if (run.bNewLine)
            AddLine();
        else if (run.type == RichTextInfoType::Text)
            AddText(run.info);
        else if (run.type == RichTextInfoType::Select)
            AddLink(run);
        else if (run.type == RichTextInfoType::Sprite)
            AddPicture(run.info);
        else if (run.type == RichTextInfoType::Sound)
            AddVoice(run.info);
    }
}

void RichTextProcessing::AddLine() {
    PositionX_ = 0;
    // Sort steps down by the height of the line it comes to, and the first has nothing above it,
    // hence 0.
    RichLineList.push_back({RichLineList.empty() ? 0 : m_host->FontSize(), {}});
}

void RichTextProcessing::Place(SceneObject& piece, RichTextInfoType type, float width) {
    // The piece keeps the x where it begins; then the next position moves on by its width and the
    // label's letter spacing. Callers therefore break the line before this, not after.
    RichLineList.back().goList.push_back({PositionX_, &piece, type});
    PositionX_ += width + LabelSpacingX_;
    if (m_typesLater)
        piece.SetActive(false);
}

// --- Texts and links ---

void RichTextProcessing::BreakBefore(const std::string& text) {
    // At the start of a line a break would only leave an empty one; a word too long for a line is
    // cut by FitOneLine instead.
    if (PositionX_ > 0 && !m_host->FirstWordFits(text, Room()))
        AddLine();
}

Label& RichTextProcessing::AddLabel(const std::string& text, float room, RichTextInfoType type) {
    SceneObject* piece = Copy(*TextLabelTemplate_, &Owner());
    auto* label = piece->GetComponent<Label>();
    label->SetDepth(m_host->Depth() + 1);
    // The width is set before the text, as the printed size used for the collider and the next
    // position is that of the text laid out in this room.
    label->SetWidth(ToInt(room));
    label->SetText(text);
    Vector2 size = label->PrintedSize();
    auto* box = piece->GetComponent<BoxCollider>();
    if (!box && type == RichTextInfoType::Select)
        box = piece->AddComponent<BoxCollider>();
    if (box) {
        box->SetCenter({size.x / 2, type == RichTextInfoType::Select ? 0 : -size.y / 2, 0});
        box->SetSize(Vector3(size, 0));
    }
    Place(*piece, type, size.x);
    return *label;
}

void RichTextProcessing::AddText(std::string text) {
    // The one behind a sender's name stays there when his words go on below.
    constexpr std::string_view colon = ":[-]";
    // The inner call is not split again, since the colon fits there. It also updates m_color with
    // the "[-]", so the words that follow take the right colour.
    if (text.starts_with(colon) && !m_host->FirstWordFits(text, Room()) && m_host->FirstWordFits(":", Room())) {
        AddText(std::string(colon));
        text.erase(0, colon.size());
    }
    // Labels don't share colours, so one left open goes on here: after "[ff0000]a", a picture and
    // "b[-]", the second label gets "[ff0000]b[-]". m_color is updated before the test for empty
    // text, because a run of bare codes makes no label but still changes the colour.
    text.insert(0, m_color);
    m_color = GetStrColor(text);
    if (WithoutMarkup(text).empty())
        return;
    while (!text.empty()) {
        // A remainder that has taken ItemColor over from the line before contains it already and
        // isn't wrapped twice.
        if (!ItemColor.empty() && text.find(ItemColor) == text.npos)
            text = ItemColor + text + "[-]";
        BreakBefore(text);
        float room = Room();
        std::string fitted = m_host->FitOneLine(text, room);
        AddLabel(fitted + "[-]", room, RichTextInfoType::Text);
        if (fitted.size() >= text.size())
            return;
        // The rest opens again with the colour that was open at the cut: "[ff0000]ab cd" cut
        // behind "ab " goes on as "[ff0000]cd".
        text = GetStrColor(fitted) + text.substr(fitted.size());
        AddLine();
    }
}

void RichTextProcessing::AddLink(const RichTextStruct& run) {
    std::string text = run.info;
    while (!text.empty()) {
        BreakBefore(text);
        float room = Room();
        std::string fitted = m_host->FitOneLine(text, room);
        Label& label = AddLabel("[u]" + fitted + "[/u]", room, RichTextInfoType::Select);
        // A link that runs over several lines has a label for each, and all of them carry the same
        // target, so it can be clicked on every line.
        auto* click = label.Owner().AddComponent<RichTextClickEvent>();
        click->processing = this;
        click->link = run.hyperlinksType + "/" + run.data;
        if (fitted.size() >= text.size())
            return;
        text = GetStrColor(fitted) + text.substr(fitted.size());
        AddLine();
    }
}

void RichTextClickEvent::OnClick() {
    if (processing)
        processing->ClickHyperLinks(link);
}

void RichTextProcessing::ClickHyperLinks(const std::string& data) {
    // Takes apart what AddLink has joined: "1/abc" raises the event with playerName and "abc".
    // Without a number in front nothing is raised.
    std::vector<std::string_view> parts = SplitAt(data, "/");
    std::optional<int> kind = ParseNumber<int>(parts[0]);
    if (parts.size() > 1 && kind)
        EventOnClickHyperlinks(static_cast<HyperlinksType>(*kind), std::string(parts[1]));
}

// --- Pictures ---

Sprite& RichTextProcessing::MakeSprite(SceneObject& parent, std::string_view name, int depth) {
    SceneObject* object = SceneObject::Make(name, &parent);
    object->SetLayer(parent.Layer());
    auto* sprite = object->AddComponent<Sprite>();
    sprite->SetDepth(depth);
    return *sprite;
}

void RichTextProcessing::AddPicture(const std::string& value) {
    std::optional<RichPicture> picture = ReadRichPicture(value);
    if (!picture || picture->name.find("VIP") != std::string::npos)
        return;
    Sprite* sprite = &MakeSprite(Owner(), "Sprite", m_host->Depth() + 1);
    sprite->SetPivot({0, 0.5f});
    int size = ToInt(usualPicture * spriteScale);
    sprite->SetSize(size, size);
    auto takeSize = [sprite, scale = spriteScale] {
        if (!sprite->Picture())
            return;
        sprite->TakeOwnSize();
        Vector2 own = Vector2(sprite->Width(), sprite->Height()) * scale;
        sprite->SetSize(ToInt(own.x), ToInt(own.y));
    };
    XUIDynamicAtlas::SP().SetSprite(sprite, picture->atlas, picture->name, false, takeSize);
    // The width is what the sprite has by now. If takeSize runs later, the sprite changes its
    // size, but the pieces behind it keep their places.
    auto width = static_cast<float>(sprite->Width());
    if (PositionX_ > 0 && width > Room())
        AddLine();
    Place(sprite->Owner(), RichTextInfoType::Sprite, width);
}

// --- Voice messages ---

VoiceSignal* RichTextProcessing::SetVoiceSignal(SceneObject* go) {
    // A new object replaces the former one, which is destroyed with it; null changes nothing and
    // just returns the current signal.
    if (go && _VoiceSignal && _VoiceSignal->Obj())
        _VoiceSignal->Obj()->Destroy();
    if (go)
        _VoiceSignal = std::make_unique<VoiceSignal>(go);
    return _VoiceSignal.get();
}

void RichTextProcessing::AddVoice(const std::string& command) {
    std::optional<RichVoice> voice = ReadRichVoice(command);
    if (!voice)
        return;
    bool isStrip = ChatRichType == ChatPanelType::UI;
    Sprite& bubble = MakeSprite(Owner(), "Sprite", m_host->Depth() + 1);
    SceneObject& object = bubble.Owner();
    bubble.SetPivot({0, 0.5f});
    bubble.SetKind(SpriteKind::Sliced);
    // In the strip it is drawn at half its size, and must not cover the lines beside its own.
    int height = isStrip ? 2 * (m_host->FontSize() + ToInt(m_host->Spacing().y)) - 2 : voiceHeight;
    bubble.SetSize(voiceWidth, height);
    XUIDynamicAtlas::SP().SetSprite(&bubble, voice->picture.atlas, voice->picture.name);
    auto* box = object.AddComponent<BoxCollider>();
    box->SetCenter({voiceWidth / 2, 0, 0});
    box->SetSize({voiceWidth, height, 0});
    if (isStrip)
        object.SetLocalScale(Vector3(0.5f));
    if (PositionX_ > 0 && static_cast<float>(isStrip ? voiceWidth / 2 : voiceWidth) > Room())
        AddLine();
    Place(object, RichTextInfoType::Sprite, voiceWidth);

    Sprite& redDot = MakeSprite(object, "NewVoice", m_host->Depth() + 2);
    redDot.SetPivot({1, 1});
    redDot.SetSize(redDotSize, redDotSize);
    // The bubble hangs at the middle of its left side, so this is its upper right corner, where
    // the dot's own upper right corner goes.
    redDot.Owner().SetLocalPosition({voiceWidth, height / 2, 0});
    XUIDynamicAtlas::SP().SetSprite(&redDot, redDotAtlas, "voiceRed");

    VoiceSignal* signal = _VoiceSignal.get();
    if (signal)
        signal->SetParentFunc(&object, &redDot.Owner(), voice->seconds, ChatRichType, voice->address, m_isOwn);
    // The signal is looked up at the click and not kept from now, as SetVoiceSignal may have put
    // another in its place.
    auto play = [this, address = voice->address](SceneObject*) { OnClickVoice(address, _VoiceSignal.get()); };
    object.AddComponent<Button>()->onClick.Add(play);
    if (playsItself && ask::isAutoPlaySound())
        play(nullptr);
}

void RichTextProcessing::OnClickVoice(const std::string& address, VoiceSignal* vs) {
    Helper::Log("点击下载。。。。");
    // With nobody listening the voice can't be played, so the signal doesn't start either.
    if (EventOnClickSoundlinks.IsEmpty())
        return;
    if (vs)
        vs->PlayRecordFunc();
    EventOnClickSoundlinks(address, vs);
}

bool RichTextProcessing::PlaysVoice(const ChatTab& tab) {
    // The world tab asks for setting 11 on Wi-Fi and 15 otherwise. A tab with 0, such as the
    // horn's, doesn't play by itself.
    int setting = MobileUtil::IsWifi() ? tab.wifiVoice : tab.otherVoice;
    return setting != 0 && lua::XSettingManager::CIsChatCheckInSettingUI(setting);
}

bool RichTextProcessing::IsAutoPlaySound() {
    // The selected tab decides, not the channel of the message; when the selection is no tab, the
    // answer is no.
    int tab = FindTab(ask::selectedChatTable());
    return tab >= 0 && PlaysVoice(TabAt(tab));
}

// --- Where the lines lie ---

void RichTextProcessing::Sort() {
    // Lines are stacked downwards from y. With the pivot at the middle of the left side and 24
    // from line to line, three lines lie at 24, 0 and -24, two at 12 and -12. With other pivots
    // the first line is at 0. The offsets come on top: firsLineOff for the first of several lines,
    // customOff for those below it.
    int count = GetRichLineTotalLine();
    int height = m_host->FontSize();
    int spacing = ToInt(m_host->Spacing().y);
    Vector2 pivot = m_host->Pivot();
    bool isWindow = ChatRichType == ChatPanelType::Windows;
    float y = 0;
    // Four lines begin as high as three: rows of the window are placed for that.
    if (pivot == Vector2(0, 0.5f) && count > 1)
        y = static_cast<float>(count % 2 == 1 ? (count - 1) * (height + spacing) / 2 : (height + spacing) * count / 4);
    for (int i = 0; i < count; ++i) {
        const RichLine& line = RichLineList[static_cast<size_t>(i)];
        if (i > 0)
            y -= static_cast<float>(line.maxHeight + spacing);
        float off = i > 0 ? customOff + (isWindow ? 14 : 0) : count > 1 ? firsLineOff : 0;
        if (i == 0)
            m_top = y + off;
        m_bottom = y + off;
        for (const RichGo& piece : line.goList) {
            // Sprites hang at their middle, but texts have the pivot of the label. When that is
            // the upper left corner, sprites go lower by the font size times the label's scale.
            bool hangsLower = piece.type == RichTextInfoType::Sprite && pivot == Vector2(0, 1);
            float drop = hangsLower ? Owner().LocalScale().x * static_cast<float>(height) : 0;
            // A voice message has been moved aside already.
            piece.go->SetLocalPosition({piece.xPosition + piece.go->LocalPosition().x, y + off - drop, 0});
        }
    }
}

// --- Letter by letter ---

Routine RichTextProcessing::Typewriter() {
    constexpr int speed = 40; // letters a second
    bIsWriting = true;
    // A copy, because a new text may replace RichLineList while this waits for a frame.
    std::vector<RichLine> lines = RichLineList;
    for (const RichLine& line : lines) {
        for (const RichGo& piece : line.goList) {
            co_await NextFrame();
            if (!piece.go)
                continue; // another text has come
            // Place has hidden the piece. Pictures, voices and links appear whole; plain text is
            // then written out letter by letter before the next piece has its turn.
            piece.go->SetActive(true);
            if (piece.type != RichTextInfoType::Text)
                continue;
            Ref<Label> label = piece.go->GetComponent<Label>();
            co_await TypewriterDialog(label, label->Text(), speed);
        }
    }
    bIsWriting = false;
}

Routine RichTextProcessing::TypewriterDialog(Ref<Label> label, std::string content, int charsPerSecond) {
    constexpr std::string_view pauses = "\n!.?"; // after them it rests four times as long
    double delay = 1.0 / std::max(charsPerSecond, 1);
    double next = 0;
    // The whole text is laid out first to learn where letters end. As codes count with the letter
    // behind them, a cut can't fall inside one: "[ff0000]ab" shows "[ff0000]a" first.
    label->SetText(content);
    std::vector<size_t> ends; // of each letter, with the codes before it
    for (const TextLayout::Letter& letter : label->GetLayout().letters)
        ends.push_back(letter.end);
    label->SetText("");
    for (size_t i = 0; i < ends.size() && label;) {
        // At 40 letters a second the wait is 0.025 seconds, or 0.1 after a pause mark. One letter
        // at most comes in a frame, so a low frame rate slows the writing down.
        if (next <= Frame::Time()) {
            next = Frame::Time() + (pauses.find(content[ends[i] - 1]) == pauses.npos ? delay : delay * 4);
            label->SetText(content.substr(0, ends[i]));
            ++i;
        }
        co_await NextFrame();
    }
    // Brings back the codes behind the last letter, which the cuts left out. The label may be gone
    // by now, as in the loop.
    if (label)
        label->SetText(content);
}

DESCRIBE(RichTextProcessing) {
    FIELD(spriteScale);
    FIELD(customOff);
    FIELD(firsLineOff);
    METHOD(ShowStr);
    METHOD(Clear);
    METHOD(GetRichLineTotalLine);
    METHOD(Length);
    METHOD(IsWriting);
    METHOD(IsAutoPlaySound);
    METHOD(ClickHyperLinks);
}

DESCRIBE(RichTextClickEvent) {
    METHOD(OnClick);
}

} // namespace client
