// A text that the player edits while its object has the focus.
#pragma once

#include <string>

#include "engine/objects/SceneObject.h"

namespace engine {

class Label;
class Widget;
struct Keystroke;

enum class InputKind { Text, WholeNumber, Password };

class TextInput : public Component {
    DESCRIBED(TextInput, Component)

public:
    Ref<Label> label;        // shows the text; the first one on the object or below unless it is set
    std::string placeholder; // shown while there is no text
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
    void Submit();

    void OnSelect(bool selected);
    void OnPress(bool pressed);
    void OnFrame() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    Label* FindLabel();
    void Take(const Keystroke& stroke);
    void Insert(std::string_view text);
    void Erase(size_t from, size_t to);
    size_t Before(size_t caret) const;
    size_t After(size_t caret) const;
    std::string Accept(std::string_view text) const;
    void Change(std::string text, size_t caret);
    void Show();
    void ShowCaret();
    void StopEditing();

    std::string m_text;
    size_t m_caret = 0;      // in bytes
    size_t m_firstShown = 0; // what doesn't fit one line is left out at the front
    bool m_isEditing = false;
    Color m_labelColor;
    bool m_showsPlaceholder = false;
    std::string m_composition;
    Ref<Widget> m_caretWidget;
};

} // namespace engine
