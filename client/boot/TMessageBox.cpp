#include "client/boot/TMessageBox.h"

#include "client/boot/StringTable.h"
#include "engine/widgets/TouchListener.h"

namespace client {

void TMessageBox::MessageBox(ButtonCallback onConfirm, ButtonCallback onCancel, const std::string& text,
                             const std::string& confirmText, const std::string&) {
    Init();
    Prepare(m_confirm, std::move(onConfirm), confirmText.empty() ? StringTable::STR_4 : confirmText);
    Prepare(m_cancel, std::move(onCancel), StringTable::STR_5);
    if (LabelContent)
        LabelContent->SetText(text);
    Owner().SetActive(true);
}

void TMessageBox::Init() {
    if (m_initialized)
        return;
    m_initialized = true;
    if (SceneObject* content = Owner().Find("panel/tipslab"))
        LabelContent = content->GetComponent<Label>();
    InitButton(m_confirm, "panel/confirmbtn");
    InitButton(m_cancel, "panel/cancelbtn");
}

void TMessageBox::InitButton(BoxButton& button, std::string_view path) {
    button.object = Owner().Find(path);
    if (!button.object)
        return;
    if (SceneObject* label = button.object->Find("Label"))
        button.label = label->GetComponent<Label>();
    // First in the list, so that a callback may show the box again.
    TouchListener::Of(*button.object).onClick.Add({this, &TMessageBox::Close});
}

void TMessageBox::Prepare(BoxButton& button, ButtonCallback callback, const std::string& text) {
    if (!button.object)
        return;
    CallbackList<void(SceneObject*)>& clicks = TouchListener::Of(*button.object).onClick;
    if (button.callback.Node())
        clicks.Remove(button.callback);
    button.callback = std::move(callback);
    if (button.callback.Node())
        clicks.Add(button.callback);
    if (button.label)
        button.label->SetText(text);
}

DESCRIBE(TMessageBox) {
    FIELD(LabelContent);
}

} // namespace client
