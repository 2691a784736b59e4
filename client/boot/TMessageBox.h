// A message box with one or two buttons; its template decides which.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/text/Label.h"

namespace client {

class TMessageBox : public Component {
    DESCRIBED(TMessageBox, Component)

public:
    using ButtonCallback = Callback<void(SceneObject* button)>;

    Ref<Label> LabelContent;

    // Shows it. The callbacks replace those of the last time; the cancel button always reads "cancel".
    void MessageBox(ButtonCallback onConfirm, ButtonCallback onCancel, const std::string& text,
                    const std::string& confirmText = {}, const std::string& cancelText = {});

private:
    // A button with its text; none of both where the box has no such button.
    struct BoxButton {
        Ref<SceneObject> object;
        Ref<Label> label;
        ButtonCallback callback;
    };

    void Init();
    void InitButton(BoxButton& button, std::string_view path);
    static void Prepare(BoxButton& button, ButtonCallback callback, const std::string& text);
    void Close(SceneObject*) { Owner().SetActive(false); }

    bool m_initialized = false;
    BoxButton m_confirm;
    BoxButton m_cancel;
};

} // namespace client
