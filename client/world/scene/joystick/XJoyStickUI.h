// The window with the stick. It makes room for the chat.
#pragma once

#include "client/ui/widgets/UIJoystick.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

// Moves the main player.
class UIJoystick2 : public UIJoystick {
    DESCRIBED(UIJoystick2, UIJoystick)

public:
    UIJoystick2();
    // Whether the player holds a stick, barred or not.
    static bool IsHolding() { return s_isHolding; }

    void OnFrame() override;

protected:
    void TellMoveStart() override { s_isHolding = true; }
    void TellHolding() override;
    void TellMoveEnd() override;

private:
    static inline bool s_isHolding = false;
};

class XJoyStickUI : public XUIBaseLogic {
    DESCRIBED(XJoyStickUI, XUIBaseLogic)

public:
    Ref<UIJoystick2> joyStick;
};

class XUTJoyStick : public Controller<XJoyStickUI> {
    DESCRIBED(XUTJoyStick, XUICtrlTemplate)

public:
    XUTJoyStick();

protected:
    bool HoldsEvents() const override { return false; }

private:
    void OnReset(int, Arguments);
    void OnChat(bool isShown);
};

} // namespace client
