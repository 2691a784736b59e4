/*
 * Edits a line or block of text that a label shows. Focus starts and ends the editing; while it
 * lasts, OnFrame feeds the keystrokes to Take, and whatever alters the text goes through Change,
 * which shows it and then calls onChange. Caret and anchor are byte offsets into the UTF-8 text
 * and must stand between characters; the selection lies between them. Show builds what the label
 * displays, which can differ from the text by a composition, stars or a cut front, and ShownPlace
 * translates offsets into it.
 */
#include "engine/widgets/inputs/TextInput.h"

#include <cmath>
#include <utility>

#include "engine/base/Unicode.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Frame.h"
#include "engine/phone/Clipboard.h"
#include "engine/widgets/MeshBuilder.h"
#include "engine/widgets/text/GlyphTexture.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

// Plain areas that are drawn with the letters of a label: the caret, and what is selected.
class TextMark : public Widget {
    DESCRIBED(TextMark, Widget)

public:
    static TextMark* Make(Label& label, const Color& color) {
        auto* mark = SceneObject::Make("mark", &label.Owner())->AddComponent<TextMark>();
        mark->SetDepth(label.Depth() + 1);
        mark->SetColor(color);
        return mark;
    }

    // In the space of the label.
    void SetAreas(const Label& label, std::vector<Rectangle> areas) {
        // Pivot and size follow the label, so that points in the label's space fit the mark
        // unchanged.
        SetPivot(label.Pivot());
        SetSize(label.Width(), label.Height());
        // ShowCaret comes here in each frame of editing; an unchanged caret must not cause a
        // rebuild.
        if (areas == m_areas)
            return;
        m_areas = std::move(areas);
        MarkChanged();
    }

protected:
    Surface GetSurface() const override { return {&GlyphTexture::GetTexture(), nullptr}; }
    bool IsText() const override { return true; }
    void Fill(WidgetMesh& mesh) override {
        // Both texture corners are this one spot, so the whole area takes the solid colour from
        // the texture of the letters.
        Vector2 spot = GlyphTexture::GetAtlas().SolidSpot();
        spot.y = 1 - spot.y;
        for (const Rectangle& area : m_areas)
            MeshBuilder(mesh, m_color).Add(area, {spot, spot});
    }

private:
    std::vector<Rectangle> m_areas;
};

DESCRIBE(TextMark) {}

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
    METHOD(OnDrag);
    METHOD(OnDoubleClick);
    METHOD(SelectAll);
    METHOD(SelectedText);
    METHOD(Editing);
    self.Property<&TextInput::IsSubmitted>("isSubmitted");
}

Label* TextInput::FindLabel() {
    if (!label)
        label = Owner().GetComponentBelow<Label>(true);
    return label.Get();
}

void TextInput::OnEnable() {
    // While the placeholder is shown, the label has the placeholder's colour, which must not be
    // stored as that of the text.
    if (Label* shown = FindLabel(); shown && !m_showsPlaceholder)
        m_labelColor = shown->GetColor();
    Show();
}

void TextInput::OnDisable() {
    // Without the focus, the next tap gives it anew.
    if (WidgetTouches::Focus() == &Owner())
        WidgetTouches::SetFocus(nullptr);
    StopEditing();
}

// --- Editing ---

void TextInput::SetText(const std::string& text) {
    // The size of the raw text may exceed what is accepted; Change cuts the caret back to the end.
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
        // Only accepted characters count, and characters, not bytes. With a limit of 3, "a", a tab
        // and "bcd" give "abc".
        if (limit > 0 && ++count > limit)
            break;
        AppendCharacter(accepted, character);
    }
    return accepted;
}

void TextInput::Change(std::string text, size_t caret) {
    // Caret and anchor fall together, so each change of the text also drops the selection.
    m_caret = m_anchor = std::min(caret, text.size());
    bool changed = text != m_text;
    m_text = std::move(text);
    if (Owner().IsTemplate())
        return;
    Show();
    if (changed)
        onChange(this);
}

void TextInput::Insert(std::string_view text) {
    std::string before = m_text.substr(0, SelectionStart());
    std::string after = m_text.substr(SelectionEnd());
    std::string all = Accept(before + std::string(text) + after);
    // What no longer fits is left out of the new part, not of the old.
    if (limit > 0 && !all.ends_with(after))
        return;
    // Counted from the end, since Accept may have shortened the new part. Putting "x", a tab and
    // "y" between "ab" and "cd" gives "abxycd" and a caret at 6 - 2 = 4.
    size_t caret = all.size() - after.size();
    Change(std::move(all), caret);
}

void TextInput::Erase(size_t from, size_t to) {
    // An empty range does nothing, so Backspace at the start and Delete at the end call no
    // onChange.
    if (from < to)
        Change(m_text.substr(0, from) + m_text.substr(to), from);
}

size_t TextInput::Before(size_t caret) const {
    if (caret == 0)
        return 0;
    --caret;
    // Bytes of the form 10xxxxxx continue a UTF-8 character. Before a caret at 3 behind a
    // three-byte character, this passes 2 and 1 and stops at 0.
    while (caret > 0 && (m_text[caret] & 0xC0) == 0x80)
        --caret;
    return caret;
}

size_t TextInput::After(size_t caret) const {
    if (caret < m_text.size())
        NextCharacter(m_text, caret);
    return caret;
}

void TextInput::MoveCaret(size_t caret, bool selects) {
    m_caret = caret;
    // With the anchor left in place, the caret's move stretches or shrinks the selection.
    if (!selects)
        m_anchor = caret;
    Show();
}

std::string TextInput::SelectedText() const {
    return m_text.substr(SelectionStart(), SelectionEnd() - SelectionStart());
}

void TextInput::SelectAll() {
    m_anchor = 0;
    m_caret = m_text.size();
    Show();
}

// False when the key is none of the commands.
bool TextInput::TakeCommand(Key key) {
    bool copies = key == Key('c') || key == Key('x');
    if (copies && HasSelection() && kind != InputKind::Password) {
        Clipboard::SetText(SelectedText());
        if (key == Key('x'))
            Erase(SelectionStart(), SelectionEnd());
    } else if (key == Key('v')) {
        Insert(Clipboard::Text());
    } else if (key == Key('a')) {
        SelectAll();
    } else {
        // Copy and cut count as handled even with nothing selected or in a password, where they do
        // nothing. Other keys go on to the switch in Take, so Left with Control still moves the
        // caret.
        return copies;
    }
    return true;
}

void TextInput::Take(const Keystroke& stroke) {
    if (!stroke.text.empty())
        return Insert(stroke.text);
    if (stroke.withControl && TakeCommand(stroke.key))
        return;
    // Without Shift, an arrow first collapses a selection to its edge: from a selection of 2 to 5,
    // Left goes to 2 and Right to 5.
    bool replaces = HasSelection() && !stroke.withShift;
    switch (stroke.key) {
    case Key::Backspace:
        return Erase(HasSelection() ? SelectionStart() : Before(m_caret), SelectionEnd());
    case Key::Delete:
        return Erase(SelectionStart(), HasSelection() ? SelectionEnd() : After(m_caret));
    case Key::Left:
        return MoveCaret(replaces ? SelectionStart() : Before(m_caret), stroke.withShift);
    case Key::Right:
        return MoveCaret(replaces ? SelectionEnd() : After(m_caret), stroke.withShift);
    case Key::Home:
        return MoveCaret(0, stroke.withShift);
    case Key::End:
        return MoveCaret(m_text.size(), stroke.withShift);
    case Key::Return:
        return hasLines ? Insert("\n") : Submit();
    default:
        return;
    }
}

void TextInput::Submit() {
    // Set before the call, so handlers already see it; the next OnSelect(true) clears it.
    m_isSubmitted = true;
    onSubmit(this);
}

void TextInput::OnFrame() {
    if (!m_isEditing)
        return;
    // A stroke can run handlers of onChange or onSubmit, which may take the focus away. Hence the
    // copy, and the question before each stroke whether the editing still goes on.
    std::vector<Keystroke> strokes(Input::Keystrokes().begin(), Input::Keystrokes().end());
    for (const Keystroke& stroke : strokes) {
        if (m_isEditing)
            Take(stroke);
    }
    // The composition is text that the input method has not finished. It is only shown at the
    // caret and enters m_text when it arrives as a stroke.
    if (m_composition != Input::Composition()) {
        m_composition = Input::Composition();
        Show();
    }
    // Called in each frame for the blinking.
    ShowCaret();
}

void TextInput::OnSelect(bool selected) {
    if (!selected)
        return StopEditing();
    if (!IsRunning())
        return;
    m_isEditing = true;
    m_isSubmitted = false;
    s_editing = this;
    // The caret starts at the end; a press can then move it, as TouchedPlace answers only while
    // m_isEditing is set.
    m_caret = m_anchor = m_text.size();
    Show();
    if (Camera* camera = Camera::Of(Owner().Layer()))
        WindowInput::StartTyping(Vector2(camera->WorldToScreen(Owner().Position())));
}

void TextInput::StopEditing() {
    // OnDisable gives up the focus and then calls this itself, so it may come twice. The second
    // call must not stop the typing again, which could by then belong to another field.
    if (!std::exchange(m_isEditing, false))
        return;
    WindowInput::StopTyping();
    m_composition.clear();
    Show();
}

// The one between the letters under the finger.
std::optional<size_t> TextInput::TouchedPlace() {
    Label* shown = FindLabel();
    const WidgetTouch* touch = WidgetTouches::Current();
    if (!m_isEditing || !shown || !touch || kind == InputKind::Password)
        return {};
    Vector2 point = Vector2(shown->Owner().PointToLocal(touch->worldPoint)) - shown->TextOrigin();
    // The label's text begins at m_firstShown. With 5 bytes cut off in front, byte 3 of the label
    // is byte 8 of the text.
    return std::min(m_firstShown + shown->GetLayout().ByteAt(point), m_text.size());
}

void TextInput::OnPress(bool pressed) {
    if (std::optional<size_t> place = pressed ? TouchedPlace() : std::nullopt)
        MoveCaret(*place, Input::IsHeld(Key::LeftShift) || Input::IsHeld(Key::RightShift));
}

void TextInput::OnDrag() {
    if (std::optional<size_t> place = TouchedPlace()) {
        // The anchor stays where the press put it, so the drag selects from there to the finger.
        m_caret = *place;
        Show();
    }
}

void TextInput::OnDoubleClick() {
    if (m_isEditing)
        SelectAll();
}

// --- Showing ---

void TextInput::Show() {
    Label* shown = FindLabel();
    if (!shown)
        return;
    m_showsPlaceholder = m_text.empty() && m_composition.empty() && !m_isEditing;
    shown->SetMarkup(m_showsPlaceholder); // players see what they write
    shown->SetColor(m_showsPlaceholder ? placeholderColor : m_labelColor);
    // ShownPlace subtracts this, so it must be 0 until the caret's place in the whole text has
    // been found below.
    m_firstShown = 0;
    if (m_showsPlaceholder)
        return shown->SetText(placeholder);
    std::string text = m_text.substr(0, m_caret) + m_composition + m_text.substr(m_caret);
    // One star for each UTF-16 unit, the same count that ShownPlace uses; otherwise the caret
    // would stand beside its star.
    if (kind == InputKind::Password)
        text.assign(Utf16Length(text), '*');
    size_t caret = ShownPlace(m_caret);
    bool isBox = shown->Fit() == TextFit::Clamp || shown->Fit() == TextFit::Shrink;
    // Characters leave the front until the part before the caret fits. With letters 10 wide, a
    // width of 50 and the caret behind the eighth, the first three go.
    if (!hasLines && isBox && m_isEditing) {
        // The end that is being written stays in sight.
        while (m_firstShown < caret &&
               shown->Measure(text.substr(m_firstShown, caret - m_firstShown)).x > static_cast<float>(shown->Width()))
            NextCharacter(text, m_firstShown);
        text.erase(0, m_firstShown);
    }
    shown->SetText(text);
    ShowCaret();
    ShowSelection();
}

size_t TextInput::ShownPlace(size_t place) const {
    // The composition stands in front of the caret's place. With the caret at 2 and a composition
    // of 3 bytes, place 2 becomes 5, while place 1 stays 1.
    size_t composed = place >= m_caret ? m_composition.size() : 0;
    size_t shown = kind == InputKind::Password ? Utf16Length(m_text.substr(0, place)) : place + composed;
    // The minimum keeps the unsigned difference from wrapping: places in the cut front become 0.
    return shown - std::min(shown, m_firstShown);
}

void TextInput::ShowCaret() {
    Label* shown = FindLabel();
    // The mark is made on first editing. Once it exists, it is still updated after the editing
    // ends, so that it gets hidden.
    if (!shown || (!m_isEditing && !m_caretMark))
        return;
    if (!m_caretMark)
        m_caretMark = TextMark::Make(*shown, Color());
    const TextLayout& layout = shown->GetLayout();
    Vector2 top = glm::round(shown->CaretAt(ShownPlace(m_caret)));
    // A bar 2 wide and one letter size high, centred on the caret's place.
    m_caretMark->SetAreas(*shown, {{top - Vector2(1, std::round(layout.letterSize)), top + Vector2(1, 0)}});
    // Shown for the first 0.6 of each second.
    bool blinks = std::fmod(Frame::RealTime(), 1.0) < 0.6;
    m_caretMark->SetEnabled(m_isEditing && blinks);
}

void TextInput::ShowSelection() {
    Label* shown = FindLabel();
    bool isSeen = m_isEditing && HasSelection();
    if (!shown || (!isSeen && !m_selectionMark))
        return;
    if (!m_selectionMark)
        m_selectionMark = TextMark::Make(*shown, {0.35f, 0.6f, 1, 0.4f});
    // The letters of the layout count bytes in the shown text, so both ends are translated first.
    size_t start = ShownPlace(SelectionStart());
    size_t end = ShownPlace(SelectionEnd());
    const TextLayout& layout = shown->GetLayout();
    std::vector<Rectangle> areas;
    Vector2 lineTop = shown->TextOrigin();
    for (const TextLayout::Line& line : layout.lines) {
        for (size_t i = line.first; i < line.end; ++i) {
            const TextLayout::Letter& letter = layout.letters[i];
            // The end is exclusive: with "abcd" and a selection from 1 to 3, "b" and "c" are
            // marked, each by its own rectangle.
            if (letter.begin < start || letter.begin >= end)
                continue;
            Vector2 corner = lineTop + Vector2(line.x + letter.x, 0);
            areas.push_back(
                {corner - Vector2(0, layout.letterSize), corner + Vector2(letter.advance * layout.letterSize, 0)});
        }
        // The y axis points up, so the next line lies lower by the line height.
        lineTop.y -= layout.lineHeight;
    }
    m_selectionMark->SetAreas(*shown, std::move(areas));
    m_selectionMark->SetEnabled(isSeen);
}

} // namespace engine
