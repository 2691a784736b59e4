// Lays a text with mark-up (RichText.h) out below a label: texts, links, pictures and voice messages, broken into lines
// as wide as the label. The label itself gives font, size and spacing; its own text stays as it is.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/chat/text/RichText.h"
#include "client/features/chat/text/VoiceSignal.h"
#include "engine/objects/Routine.h"

namespace engine {
class Label;
class Sprite;
} // namespace engine

namespace client {

struct ChatTab;

struct RichGo {
    float xPosition = 0; // where the line had got to
    Ref<SceneObject> go;
    RichTextInfoType type = RichTextInfoType::Text;
};

struct RichLine {
    int maxHeight = 0;
    std::vector<RichGo> goList;
};

class RichTextProcessing : public Component {
    DESCRIBED(RichTextProcessing, Component)

public:
    ~RichTextProcessing() override;

    static inline CallbackList<void(HyperlinksType, const std::string&)> EventOnClickHyperlinks;
    static inline CallbackList<void(const std::string&, VoiceSignal*)> EventOnClickSoundlinks;

    // Of pictures, and of lines beside where they would lie; to be set before the text.
    float spriteScale = 1;
    float customOff = 0;      // for all but the first line
    float firsLineOff = 0;    // for the first of several
    bool playsItself = false; // the voice message in the next text, if the player wants that

    // An empty text leaves what is there. `name` is the sender's; `itemColor` the code that colours the texts.
    void ShowStr(const std::string& str, ChatPanelType type, const std::string& itemColor, bool bTypewriter,
                 ChatType chatType, const std::string& name);
    // What is shown goes.
    void Clear();

    int GetRichLineTotalLine() const { return static_cast<int>(RichLineList.size()); }
    float Length() const { return PositionX_; } // of the last line
    // Where the first and the last line lie, seen from the label.
    float Top() const { return m_top; }
    float Bottom() const { return m_bottom; }
    const std::vector<RichTextStruct>& RichTextArray() const { return RichTextlist_; }
    const std::vector<RichLine>& RichLineArray() const { return RichLineList; }

    // Takes a bubble, which stands outside the label, for the voice message of the next text. Without one it only tells
    // which there is.
    VoiceSignal* SetVoiceSignal(SceneObject* go);
    VoiceSignal* RichVoiceSignal() const { return _VoiceSignal.get(); }

    // Reveals what ShowStr has laid out for typing, letter by letter.
    Routine Typewriter();
    static Routine TypewriterDialog(Ref<Label> label, std::string content, int charsPerSecond);
    bool IsWriting() const { return bIsWriting; }

    // Whether voice messages play by themselves there, as the settings say for this kind of network.
    static bool PlaysVoice(const ChatTab& tab);
    static bool IsAutoPlaySound(); // in the tab that is open

    // "KIND/DATA"
    void ClickHyperLinks(const std::string& data);
    void OnClickVoice(const std::string& address, VoiceSignal* vs);

private:
    void Reset();
    void CreateAll();
    void AddLine();
    // Goes on in the next line where the first word would be broken.
    void BreakBefore(const std::string& text);
    Label& AddLabel(const std::string& text, float room, RichTextInfoType type);
    void AddText(std::string text);
    void AddLink(const RichTextStruct& run);
    void AddPicture(const std::string& value);
    void AddVoice(const std::string& command);
    static Sprite& MakeSprite(SceneObject& parent, std::string_view name, int depth);
    void Place(SceneObject& piece, RichTextInfoType type, float width);
    void Sort();
    float Room() const { return LineWidth_ - PositionX_; }

    Ref<Label> m_host;
    Ref<SceneObject> TextLabelTemplate_; // its own; of the texts
    std::unique_ptr<VoiceSignal> _VoiceSignal;
    std::vector<RichTextStruct> RichTextlist_;
    std::vector<RichLine> RichLineList;
    std::string m_color; // still open: it goes on behind a picture or link
    float PositionX_ = 0;
    float LineWidth_ = 0;
    float m_top = 0, m_bottom = 0;
    float LabelSpacingX_ = 0;
    ChatPanelType ChatRichType = ChatPanelType::None;
    std::string ItemColor;
    bool m_isOwn = false;
    bool m_typesLater = false;
    bool bIsWriting = false;
};

// Stands on the pieces of a link, and tells the text that one was tapped.
class RichTextClickEvent : public Component {
    DESCRIBED(RichTextClickEvent, Component)

public:
    Ref<RichTextProcessing> processing;
    std::string link; // "KIND/DATA"

    void OnClick();
};

} // namespace client
