// What the player can answer to somebody who talks to him: a button, or an underlined line of text. A script fills them
// in, and hears of a tap by NpcDialog_Send, with the words that it has given for that:
//
//     button:GetComponent("XNpcBtnItem"):SetData("I'll do it", "accept")
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XNpcAnswer : public Component {
    DESCRIBED(XNpcAnswer, Component)

public:
    std::string SendServiceContent;

protected:
    void Listen(const std::string& content);

private:
    void OnClick(SceneObject*);
};

class XNpcBtnItem : public XNpcAnswer {
    DESCRIBED(XNpcBtnItem, XNpcAnswer)

public:
    Ref<Label> BtnLabel; // its child "Label"
    std::string BtnLabeltext;

    void SetData(const std::string& btnLabel, const std::string& sendContent);
};

class XNpcLinkItem : public XNpcAnswer {
    DESCRIBED(XNpcLinkItem, XNpcAnswer)

public:
    Ref<Label> BtnLabel; // its own

    void SetData(const std::string& btnLabel, const std::string& sendContent);
};

} // namespace client
