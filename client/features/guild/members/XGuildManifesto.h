// Where officers write what their guild says about itself to everybody else.
#pragma once

#include "client/ui/XUIBase.h"
#include "engine/widgets/inputs/TextInput.h"

namespace client {

class XGuildManifesto : public XUIBase {
    DESCRIBED(XGuildManifesto, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void OnClickBtn(SceneObject*);

private:
    Ref<TextInput> m_textInput;
    Ref<SceneObject> m_button;
};

} // namespace client
