/*
 * Opens the controllers' calls and state to scripts. Calls that rely on a view go through WithView
 * first, which turns a missing view into a script error; the others are described as they are.
 */
#include "client/ui/XUICtrlBase.h"

#include "client/ui/XUIBaseLogic.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Controllers rely on their view in what the window manager calls once it is there. Scripts may call that at any time.
XUICtrlBase& WithView(void* self) {
    auto& controller = *static_cast<XUICtrlBase*>(self);
    if (!controller.IsResourceLoaded())
        throw ValueError("the window isn't loaded");
    return controller;
}

} // namespace

int XUICtrlBase::GetPanelType() const {
    return EUIPanel::eCount;
}

DESCRIBE(XUICtrlBase) {
    FIELD(IsLogicShow);
    FIELD(IsViewShow);
    FIELD(CurIndex);
    FIELD(UIMode);
    FIELD(IsValid);
    FIELD(IsLoading);
    // A lambda in place of the plain method, so that the check comes first; the call is still
    // virtual and reaches the derived controller.
    METHOD(Init).call = [](void* self, Arguments) {
        WithView(self).Init();
        return Value();
    };
    METHOD(Reset);
    METHOD(Show);
    METHOD(Hide);
    METHOD(Toggle);
    METHOD(OnShow).call = [](void* self, Arguments) {
        WithView(self).OnShow();
        return Value();
    };
    METHOD(OnHide);
    METHOD(Breathe);
    METHOD(LuaShow);
    METHOD(LuaHide);
    METHOD(OnDestroy);
    METHOD(OnCreated).call = [](void* self, Arguments view) {
        XUICtrlBase& controller = WithView(self);
        // A script may repeat the creation step for the view that the controller has already, but
        // can't put another object in its place.
        if (view[0].To<Object*>() != controller.GetLogicUI())
            throw ValueError("this is another window's view");
        controller.OnCreated(controller.GetLogicUI());
        return Value();
    };
    METHOD(ShowBillboard);
    METHOD(OnBillboardCreated);
    METHOD(IsShow);
    METHOD(IsResourceLoaded);
    METHOD(GetPanelType);
    METHOD(SetPos);
    METHOD(MovePos);
    METHOD(GetPos);
    METHOD(GetUIBounds);
    METHOD(GetLogicUI);
}

} // namespace client
