#include "client/ui/XUICtrlBase.h"

#include "client/ui/XUIBaseLogic.h"
#include "ui/EUIPanel.h"

namespace client {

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
    METHOD(Init);
    METHOD(Reset);
    METHOD(Show);
    METHOD(Hide);
    METHOD(Toggle);
    METHOD(OnShow);
    METHOD(OnHide);
    METHOD(Breathe);
    METHOD(LuaShow);
    METHOD(LuaHide);
    METHOD(OnDestroy);
    METHOD(OnCreated);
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
