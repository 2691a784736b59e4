/*
 * Joins a lasting controller to a view that comes and goes. OnCreated takes the view in and runs
 * its set-up in a fixed order, after which Show, Hide and the position calls act on it; OnDestroy
 * lets it go. Events registered through the two agents arrive here first and are handed on or
 * held, depending on whether the view or the billboard template is there.
 */
#include "client/ui/XUICtrlTemplate.h"

#include "client/script/LuaCalls.h"
#include "client/ui/Window.h"
#include "client/ui/XCommLuaUI.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Widget.h"

namespace client {

namespace {

void FadeIn(SceneObject& object, float seconds) {
    // The tween on the object is used again, so a second call restarts the fade instead of adding
    // another.
    auto* tween = object.GetOrAddComponent<AlphaTween>();
    tween->from = 0;
    tween->to = 1;
    tween->duration = seconds;
    tween->Restart();
}

} // namespace

XUICtrlTemplate::XUICtrlTemplate() {
    UIMode = ModeBits({UI_MODE_NO_OP});
}

void XUICtrlTemplate::Reset() {
    IsLoadingResource = false;
    m_showBillboard = false;
    if (BaseBillboardUI)
        BaseBillboardUI->Reset();
    // Let go together with m_showBillboard, so the next ShowBillboard answers false and the
    // template is asked for anew.
    BaseBillboardUI = nullptr;
    if (BaseLogicUI)
        BaseLogicUI->Reset();
    else
        m_CheckCreatedHandler.Replay(); // to nobody: what waited for the window is forgotten
}

bool XUICtrlTemplate::Show() {
    if (!BaseLogicUI)
        return false;
    if (!IsResourceLoaded()) {
        IsLoadingResource = true;
        return false;
    }
    if (!IsLoadingResource) {
        // Before Show, because the view passes CurIndex to its script from there.
        BaseLogicUI->CurIndex = CurIndex;
        BaseLogicUI->Show();
    }
    return true;
}

bool XUICtrlTemplate::Hide() {
    if (BaseLogicUI)
        BaseLogicUI->Hide();
    return true;
}

bool XUICtrlTemplate::Toggle() {
    // IsShow reads IsViewShow, which changes when the view's UI_OnShow or UI_OnHide comes back as
    // OnShow or OnHide.
    return IsShow() ? Hide() : Show();
}

void XUICtrlTemplate::LuaShow() {
    if (BaseLogicUI)
        SendEvent(EEvent::UI_Show, BaseLogicUI->CurPanel);
}

void XUICtrlTemplate::LuaHide() {
    if (BaseLogicUI)
        SendEvent(EEvent::UI_Hide, BaseLogicUI->CurPanel);
}

void XUICtrlTemplate::OnDestroy() {
    if (BaseLogicUI)
        BaseLogicUI->Owner().Destroy();
    BaseLogicUI = nullptr;
}

void XUICtrlTemplate::OnCreated(Object* view) {
    BaseLogicUI = dynamic_cast<XUIBaseLogic*>(view);
    if (!BaseLogicUI)
        return;
    IsLoadingResource = false;
    // Each of these may destroy the window.
    BaseLogicUI->Init();
    // The order matters: the view's Init fills its fields, the controller's Init may then use
    // them, scripts learn of the window next, and held events come last, when their handlers can
    // rely on all of it.
    if (BaseLogicUI)
        Init();
    if (BaseLogicUI && TellScripts())
        m_CheckCreatedHandler.Replay();
}

bool XUICtrlTemplate::TellScripts() {
    if (!dynamic_cast<XUTCommLua*>(this) && !BaseLogicUI->HasScript())
        return true;
    // False keeps OnCreated from replaying, so the held events stay held.
    if (!lua::UIManager::HasCreateUI())
        return false;
    if (LLuaBehaviourInterface* script = BaseLogicUI->GetLuaBehavior()) {
        // Set before CreateUI, so that the script can already reach its controller there.
        script->SetData("baseCtrl", this);
        lua::UIManager::CreateUI(BaseLogicUI->CurPanel, script->LuaTable());
        // CreateUI runs script that may destroy the window; OnUIInit is then left out.
        if (BaseLogicUI)
            script->OnUIInit();
    }
    return true;
}

bool XUICtrlTemplate::ShowBillboard(Object*) {
    // The first call answers false and notes the request; later ones answer true until the
    // template fails to come or Reset clears the note.
    if (BaseBillboardUI || m_showBillboard)
        return true;
    m_showBillboard = true;
    return false;
}

void XUICtrlTemplate::OnBillboardCreated(Object* view) {
    BaseBillboardUI = dynamic_cast<XUIBaseLogic*>(view);
    m_showBillboard = static_cast<bool>(BaseBillboardUI); // one that can't be had can be asked for again
    if (BaseBillboardUI)
        m_CheckBillboardHandler.Replay();
}

void XUICtrlTemplate::SetPos(const Vector3& position) {
    if (!BaseLogicUI)
        return;
    BaseLogicUI->Owner().SetLocalPosition(position);
    FadeIn(BaseLogicUI->Owner(), 0.15f);
}

void XUICtrlTemplate::MovePos(const Vector3& start, const Vector3& end) {
    if (!BaseLogicUI)
        return;
    auto* tween = BaseLogicUI->Owner().GetOrAddComponent<PositionTween>();
    tween->from = start;
    tween->to = end;
    tween->duration = 0.2f;
    tween->Restart();
    // The fade takes 0.3 and the move 0.2, so the window is in place before it is fully visible.
    FadeIn(BaseLogicUI->Owner(), 0.3f);
}

Vector3 XUICtrlTemplate::GetPos() const {
    return BaseLogicUI ? BaseLogicUI->Owner().LocalPosition() : Vector3(0);
}

Bounds XUICtrlTemplate::GetUIBounds() const {
    return BaseLogicUI ? WidgetBounds(BaseLogicUI->Owner(), BaseLogicUI->Owner()) : Bounds();
}

void XUICtrlTemplate::RegEventAgent_CheckCreated(int evt, XEventManager::XGlobalEventHandler handler) {
    // The event manager is given this controller's own method, not the handler, so that
    // OnCreatedEvent can decide what becomes of each event.
    if (m_CheckCreatedHandler.Register(evt, std::move(handler)))
        XEventManager::SP().AddHandler({this, &XUICtrlTemplate::OnCreatedEvent}, {evt});
}

void XUICtrlTemplate::OnCreatedEvent(int evt, Arguments args) {
    if (BaseLogicUI)
        m_CheckCreatedHandler.Tell(evt, args);
    else if (HoldsEvents())
        m_CheckCreatedHandler.Hold(evt, args);
}

void XUICtrlTemplate::RegEventAgent_CheckBillboard(int evt, XEventManager::XGlobalEventHandler handler) {
    if (m_CheckBillboardHandler.Register(evt, std::move(handler)))
        XEventManager::SP().AddHandler({this, &XUICtrlTemplate::OnBillboardCreatedEvent}, {evt});
}

void XUICtrlTemplate::OnBillboardCreatedEvent(int evt, Arguments args) {
    if (BaseBillboardUI)
        m_CheckBillboardHandler.Tell(evt, args);
    else
        m_CheckBillboardHandler.Hold(evt, args);
}

DESCRIBE(XUICtrlTemplate) {
    FIELD(BaseLogicUI).readOnly = true;
    METHOD(RegEventAgent_CheckCreated);
    METHOD(RegEventAgent_CheckBillboard);
}

} // namespace client
