// The notice that a guild has for its members. Officers can write another one.
#pragma once

#include <string>

#include "client/core/Listening.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XGuildNotice : public XUIBase {
    DESCRIBED(XGuildNotice, XUIBase)

public:
    std::string tips; // stands in place of an empty notice

    void OnCreate(SceneObject* root) override;
    void Destroy() override;
    void SetShowInfo();

private:
    void initEvent();
    void onAlterBtn(SceneObject*);
    void OnSureClickBtn(SceneObject*);
    void OnConfirmStr(TextInput*); // Return was pressed
    void onInPanelCloseBtn(SceneObject*) { _inputPanelObj->SetActive(false); }
    // Whether it went to the server. What doesn't go there is told by a notice.
    bool Send(const std::string& notice);

    Ref<Label> m_tex;
    Ref<SceneObject> btn; // opens the panel in which it is written
    Ref<SceneObject> _inputPanelObj, _inputPanelCloseBtn, _sureBtn, _BgClickObj;
    Ref<TextInput> m_textInput;
    Listening m_listening;
};

} // namespace client
