// Windows that are written in script, from number 5200 on: all of them have this view and this controller. What they do
// stands in a global script class of the window's name.
#pragma once

#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XCommLuaUI : public XUIBaseLogic {
    DESCRIBED(XCommLuaUI, XUIBaseLogic)

public:
    Ref<SceneObject> root; // "WinBg", if the window has one
    Ref<Label> titleLogo;

    // In place of the inherited step: these scripts don't hear "Start".
    void OnStart() override { OnShowTitle(); }
    void OnShowTitle();
};

class XUTCommLua : public Controller<XCommLuaUI> {
    DESCRIBED(XUTCommLua, XUICtrlTemplate)

public:
    bool OnBackKey() override; // as its script answers
};

} // namespace client
