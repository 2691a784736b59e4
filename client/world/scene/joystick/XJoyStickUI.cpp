#include "client/world/scene/joystick/XJoyStickUI.h"

#include "client/ui/Window.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "engine/widgets/motion/Tweens.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTJoyStick, XJoyStickUI> g_window(EUIPanel::eJoyStickUI, EUIAnchor::eLeft,
                                                {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

} // namespace

// --- The stick ---

UIJoystick2::UIJoystick2() {
    radius = 50;
    minAlpha = 0.8f;
}

void UIJoystick2::OnFrame() {
    UIJoystick::OnFrame();
    if (IsForBid() && XJoyStickManager::SP().IsJoyStickPushed())
        XJoyStickManager::SP().Stop();
}

void UIJoystick2::TellHolding() {
    XJoyStickManager::SP().Steer(JoystickAxis());
}

void UIJoystick2::TellMoveEnd() {
    s_isHolding = false;
    XJoyStickManager::SP().Stop();
    ask::noteOwnAction();
}

// --- Its window ---

XUTJoyStick::XUTJoyStick() {
    RegEventAgent_CheckCreated(EEvent::ResetJoyStick, {this, &XUTJoyStick::OnReset});
    RegEventAgent_CheckCreated(EEvent::ChatPanelisShow, Unpacked(this, &XUTJoyStick::OnChat));
}

void XUTJoyStick::OnReset(int, Arguments) {
    if (UIJoystick2* stick = LogicUI()->joyStick.Get())
        stick->Reset();
}

// The template says where to.
void XUTJoyStick::OnChat(bool isShown) {
    auto* slide = BaseLogicUI->GetComponent<PositionTween>();
    if (slide && isShown)
        slide->PlayForward();
    else if (slide)
        slide->PlayReverse();
}

DESCRIBE(UIJoystick2) {}

DESCRIBE(XJoyStickUI) {
    CHILD(joyStick).At("stick");
}

DESCRIBE(XUTJoyStick) {}

} // namespace client
