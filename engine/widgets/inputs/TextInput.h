// A text that the player edits while its object has the focus. A drag or the shift key selects a part, a double click
// all of it; the usual keys copy, cut and paste.
#pragma once

#include <algorithm>
#include <optional>
#include <string>

#include "engine/input/Key.h"
#include "engine/objects/SceneObject.h"

namespace engine {

class Label;
class TextMark;
struct Keystroke;

enum class InputKind { Text, WholeNumber, Password };

class TextInput : public Component {
    DESCRIBED(TextInput, Component)

public:
    Ref<Label> label;        // shows the text; the first one on the object or below unless it is set
    std::string placeholder; // shown while there is no text; with mark-up
    Color placeholderColor{0.6f, 0.6f, 0.6f, 1};
    InputKind kind = InputKind::Text;
    int limit = 0;         // of characters; 0 is none
    bool hasLines = false; // Return begins a new one instead of submitting

    const std::string& Text() const { return m_text; }
    // The label shows it before the notice, which comes only when it changed.
    void SetText(const std::string& text);
    CallbackList<void(TextInput*)> onChange;
    // Return was pressed.
    CallbackList<void(TextInput*)> onSubmit;

    bool IsEditing() const { return m_isEditing; }
    // The one that takes what is typed; none when nobody types.
    static TextInput* Editing() { return s_editing && s_editing->m_isEditing ? s_editing.Get() : nullptr; }
    // Return has taken what stood here, and nothing new has been begun. The field stays his for the next line.
    bool IsSubmitted() const { return m_isSubmitted && m_text.empty() && m_composition.empty(); }
    std::string SelectedText() const;
    void SelectAll();
    void Submit();

    void OnSelect(bool selected);
    void OnPress(bool pressed);
    void OnDrag();
    void OnDoubleClick();
    void OnFrame() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Label* FindLabel();
    void Take(const Keystroke& stroke);
    bool TakeCommand(Key key);
    void MoveCaret(size_t caret, bool selects);
    void Insert(std::string_view text);
    void Erase(size_t from, size_t to);
    size_t Before(size_t caret) const;
    size_t After(size_t caret) const;
    std::string Accept(std::string_view text) const;
    void Change(std::string text, size_t caret);
    void Show();
    void ShowCaret();
    void ShowSelection();
    void StopEditing();
    size_t SelectionStart() const { return std::min(m_caret, m_anchor); }
    size_t SelectionEnd() const { return std::max(m_caret, m_anchor); }
    bool HasSelection() const { return m_caret != m_anchor; }
    // Where a place in the text lies in what the label shows.
    size_t ShownPlace(size_t place) const;
    std::optional<size_t> TouchedPlace();

    static inline Ref<TextInput> s_editing;

    std::string m_text;
    size_t m_caret = 0;      // in bytes
    size_t m_anchor = 0;     // the other end of what is selected; with the caret, nothing is
    size_t m_firstShown = 0; // what doesn't fit one line is left out at the front
    bool m_isEditing = false;
    bool m_isSubmitted = false; // since he has had the focus
    Color m_labelColor;
    bool m_showsPlaceholder = false;
    std::string m_composition;
    Ref<TextMark> m_caretMark;
    Ref<TextMark> m_selectionMark;
};

} // namespace engine
