/*
 * Edits a text by keystrokes while its object has the focus. OnSelect starts and ends the editing,
 * and OnFrame hands the strokes of the frame to Take. Typing, erasing and moving the caret all end
 * in Change, which stores text and caret, shows them and reports a changed text. Show builds what
 * the label displays from the text, the unfinished composition and the caret, and ShowCaret then
 * places the blinking line by the label's layout. Positions are UTF-8 bytes and must lie between
 * characters.
 */
#include "engine/widgets/TextInput.h"

#include <cmath>
#include <utility>

#include "engine/base/Unicode.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/GlyphTexture.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/MeshBuilder.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

// The line where the next character goes. It is drawn with the letters.
class TextCaret : public Widget {
    DESCRIBED(TextCaret, Widget)

protected:
    Surface GetSurface() const override { return {&GlyphTexture::GetTexture(), nullptr}; }
    bool IsText() const override { return true; }
    void Fill(WidgetMesh& mesh) override {
        Vector2 spot = GlyphTexture::GetAtlas().SolidSpot();
        // The atlas and the mesh count the height from opposite ends. Both corners of the cut are
        // this one spot, so the whole line is filled from a single point of the glyph texture.
        spot.y = 1 - spot.y;
        Vector2 low = BottomLeft();
        MeshBuilder(mesh, m_color).Add({low, low + Vector2(m_width, m_height)}, {spot, spot});
    }
};

DESCRIBE(TextCaret) {}

DESCRIBE_ENUM(InputKind) {
    MEMBER(Text);
    MEMBER(WholeNumber);
    MEMBER(Password);
}

DESCRIBE(TextInput) {
    FIELD(label);
    FIELD(placeholder);
    FIELD(placeholderColor);
    FIELD(kind);
    FIELD(limit);
    FIELD(hasLines);
    self.Field<&TextInput::m_text, &TextInput::SetText>("text");
    FIELD(onChange);
    FIELD(onSubmit);
    METHOD(Submit);
    METHOD(OnSelect);
    METHOD(OnPress);
}

Label* TextInput::FindLabel() {
    if (!label)
        label = Owner().GetComponentBelow<Label>(true);
    return label.Get();
}

void TextInput::OnEnable() {
    // While the placeholder shows, the label has the placeholder's color, which must not be
    // remembered as that of the text.
    if (Label* shown = FindLabel(); shown && !m_showsPlaceholder)
        m_labelColor = shown->GetColor();
    Show();
}

void TextInput::OnDisable() {
    // Without the focus, the next tap gives it anew.
    if (WidgetTouches::Focus() == &Owner())
        WidgetTouches::SetFocus(nullptr);
    // Giving up the focus may already have ended the editing through OnSelect; a second call does
    // nothing.
    StopEditing();
}

// --- Editing ---

void TextInput::SetText(const std::string& text) {
    // Accept may drop characters, so this caret can lie past the end; Change brings it back.
    Change(Accept(text), text.size());
}

std::string TextInput::Accept(std::string_view text) const {
    std::string accepted;
    int count = 0;
    for (char32_t character : Characters(text)) {
        bool isDigit = character >= '0' && character <= '9';
        bool isLineBreak = character == '\n' && hasLines;
        if ((character < ' ' && !isLineBreak) || (kind == InputKind::WholeNumber && !isDigit))
            continue;
        // Only accepted characters count: with a limit of 3, a whole number given as "a1b2c3d4"
        // becomes "123".
        if (limit > 0 && ++count > limit)
            break;
        AppendCharacter(accepted, character);
    }
    return accepted;
}

void TextInput::Change(std::string text, size_t caret) {
    m_caret = std::min(caret, text.size());
    bool changed = text != m_text;
    m_text = std::move(text);
    // A template only stores the text: it neither touches its label nor calls listeners.
    if (Owner().IsTemplate())
        return;
    Show();
    // This comes last, so that a listener that sets the text again finds text, caret and label in
    // agreement. Mere caret moves pass the same text and stay silent.
    if (changed)
        onChange(this);
}

void TextInput::Insert(std::string_view text) {
    std::string before = m_text.substr(0, m_caret);
    std::string after = m_text.substr(m_caret);
    // Old and new text are filtered together so that the limit counts both. With a limit of 5 and
    // "abcd", typing "xy" at the end gives "abcdx"; between b and c it would give "abxyc", which
    // has lost the "cd", and nothing is inserted.
    std::string all = Accept(before + std::string(text) + after);
    // What no longer fits is left out of the new part, not of the old.
    if (limit > 0 && !all.ends_with(after))
        return;
    // Counted from the end, because Accept may have dropped some of the new characters.
    size_t caret = all.size() - after.size();
    Change(std::move(all), caret);
}

void TextInput::Erase(size_t from, size_t to) {
    // An empty range is Backspace at the start or Delete at the end, and changes nothing.
    if (from < to)
        Change(m_text.substr(0, from) + m_text.substr(to), from);
}

size_t TextInput::Before(size_t caret) const {
    if (caret == 0)
        return 0;
    --caret;
    // Bytes of the form 10xxxxxx continue a UTF-8 character. From behind a two-byte letter at the
    // start, the caret goes from 2 past byte 1 to 0, never into the letter.
    while (caret > 0 && (m_text[caret] & 0xC0) == 0x80)
        --caret;
    return caret;
}

size_t TextInput::After(size_t caret) const {
    if (caret < m_text.size())
        NextCharacter(m_text, caret);
    return caret;
}

void TextInput::Take(const Keystroke& stroke) {
    // A stroke that carries text is typed, whatever its key.
    if (!stroke.text.empty())
        return Insert(stroke.text);
    switch (stroke.key) {
    case Key::Backspace:
        return Erase(Before(m_caret), m_caret);
    case Key::Delete:
        return Erase(m_caret, After(m_caret));
    case Key::Left:
        return Change(m_text, Before(m_caret));
    case Key::Right:
        return Change(m_text, After(m_caret));
    case Key::Home:
        return Change(m_text, 0);
    case Key::End:
        return Change(m_text, m_text.size());
    case Key::Return:
        return hasLines ? Insert("\n") : Submit();
    default:
        return;
    }
}

void TextInput::Submit() {
    onSubmit(this);
}

void TextInput::OnFrame() {
    if (!m_isEditing)
        return;
    // Take runs listeners, so the strokes are copied first. A listener may also end the editing,
    // and the remaining strokes are then dropped.
    std::vector<Keystroke> strokes(Input::Keystrokes().begin(), Input::Keystrokes().end());
    for (const Keystroke& stroke : strokes) {
        if (m_isEditing)
            Take(stroke);
    }
    if (m_composition != Input::Composition()) {
        m_composition = Input::Composition();
        Show();
    }
    ShowCaret();
}

void TextInput::OnSelect(bool selected) {
    if (!selected)
        return StopEditing();
    if (!IsRunning())
        return;
    // This is set before Show, which otherwise would leave the placeholder of an empty text in
    // place.
    m_isEditing = true;
    m_caret = m_text.size();
    Show();
    if (Camera* camera = Camera::Of(Owner().Layer()))
        WindowInput::StartTyping(Vector2(camera->WorldToScreen(Owner().Position())));
}

void TextInput::StopEditing() {
    // Clearing the flag first makes repeated calls harmless and lets Show see that the editing is
    // over.
    if (!std::exchange(m_isEditing, false))
        return;
    WindowInput::StopTyping();
    m_composition.clear();
    Show();
}

// A tap puts the caret between the letters there.
void TextInput::OnPress(bool pressed) {
    Label* shown = FindLabel();
    const WidgetTouch* touch = WidgetTouches::Current();
    // A password shows stars, whose positions say nothing about the bytes of the text.
    if (!pressed || !m_isEditing || !shown || !touch || kind == InputKind::Password)
        return;
    Vector2 point = Vector2(shown->Owner().PointToLocal(touch->worldPoint)) - shown->TextOrigin();
    // The label holds only what follows m_firstShown, so its byte position is shifted by that
    // much.
    m_caret = std::min(m_firstShown + shown->GetLayout().ByteAt(point), m_text.size());
    Show();
}

// --- Showing ---

void TextInput::Show() {
    Label* shown = FindLabel();
    if (!shown)
        return;
    m_showsPlaceholder = m_text.empty() && m_composition.empty() && !m_isEditing;
    shown->SetColor(m_showsPlaceholder ? placeholderColor : m_labelColor);
    m_firstShown = 0;
    if (m_showsPlaceholder)
        return shown->SetText(placeholder);
    // The composition is shown at the caret but is not part of m_text until it arrives as a
    // keystroke.
    std::string text = m_text.substr(0, m_caret) + m_composition + m_text.substr(m_caret);
    size_t caret = m_caret + m_composition.size();
    if (kind == InputKind::Password) {
        text.assign(Utf16Length(text), '*');
        caret = text.size();
    }
    bool isBox = shown->Fit() == TextFit::Clamp || shown->Fit() == TextFit::Shrink;
    if (!hasLines && isBox && m_isEditing) {
        // The end that is being written stays in sight.
        while (m_firstShown < caret &&
               shown->Measure(text.substr(m_firstShown, caret - m_firstShown)).x > static_cast<float>(shown->Width()))
            NextCharacter(text, m_firstShown);
        text.erase(0, m_firstShown);
    }
    shown->SetText(text);
    ShowCaret();
}

void TextInput::ShowCaret() {
    Label* shown = FindLabel();
    // The caret object is made at the first editing and is kept afterwards, hidden.
    if (!shown || (!m_isEditing && !m_caretWidget))
        return;
    if (!m_caretWidget) {
        m_caretWidget = SceneObject::Make("caret", &shown->Owner())->AddComponent<TextCaret>();
        m_caretWidget->SetPivot({0.5f, 1});
        m_caretWidget->SetDepth(shown->Depth() + 1);
    }
    // The place within the label's text: caret 5 with a composition of 2 bytes and 3 bytes left
    // out gives 4. For a password it is the end of the stars.
    size_t caret = kind == InputKind::Password ? shown->Text().size() : m_caret + m_composition.size() - m_firstShown;
    const TextLayout& layout = shown->GetLayout();
    m_caretWidget->SetSize(2, static_cast<int>(std::lround(layout.letterSize)));
    Vector2 place = shown->TextOrigin() + layout.CaretAt(caret);
    m_caretWidget->Owner().SetLocalPosition(Vector3(glm::round(place), 0));
    // OnFrame comes here on each frame of editing, which keeps the line blinking: on for the first
    // 0.6 of each whole step of RealTime, off for the rest.
    bool blinks = std::fmod(Frame::RealTime(), 1.0) < 0.6;
    m_caretWidget->SetEnabled(m_isEditing && blinks);
}

} // namespace engine
