// The base of all controllers. In its constructor a controller tells what concerns its window:
//
//     XUTBagShop::XUTBagShop() {
//         RegEventAgent_CheckCreated(EEvent::Bag_Update, Unpacked(this, &XUTBagShop::OnBagUpdate));
//     }
//
// Events that come while the window is closed wait until it opens, and reach the handlers before it is seen.
#pragma once

#include "client/ui/EventAgent.h"
#include "client/ui/XUIBaseLogic.h"
#include "client/ui/XUICtrlBase.h"

namespace client {

class XUICtrlTemplate : public XUICtrlBase {
    DESCRIBED(XUICtrlTemplate, XUICtrlBase)

public:
    XUICtrlTemplate();

    void Reset() override;
    bool Show() override;
    bool Hide() override;
    bool Toggle() override;
    void OnShow() override { IsViewShow = true; }
    void OnHide() override { IsViewShow = false; }
    // The same as UI_Show and UI_Hide with the number of the window; nothing without a view.
    void LuaShow() override;
    void LuaHide() override;
    void OnDestroy() override;
    void OnCreated(Object* view) override;
    bool ShowBillboard(Object* avatar) override;
    void OnBillboardCreated(Object* view) override;
    bool IsResourceLoaded() const override { return static_cast<bool>(BaseLogicUI); }
    // Both fade it in.
    void SetPos(const Vector3& position) override;
    void MovePos(const Vector3& start, const Vector3& end) override;
    Vector3 GetPos() const override;
    Bounds GetUIBounds() const override;
    XUIBaseLogic* GetLogicUI() const override { return BaseLogicUI.Get(); }

    virtual void RegEventAgent_CheckCreated(int evt, XEventManager::XGlobalEventHandler handler);
    // The same for the board over heads that this controller keeps the template of.
    void RegEventAgent_CheckBillboard(int evt, XEventManager::XGlobalEventHandler handler);

protected:
    Ref<XUIBaseLogic> BaseLogicUI;     // none while the window is closed for good
    Ref<XUIBaseLogic> BaseBillboardUI; // the template of a board over heads

    // Whether what comes now, while the window is closed, still counts when it opens.
    virtual bool HoldsEvents() const { return true; }

private:
    void OnCreatedEvent(int evt, Arguments args);
    void OnBillboardCreatedEvent(int evt, Arguments args);
    // False when scripts lack what they need to know of the window.
    bool TellScripts();

    EventAgent m_CheckCreatedHandler{[this] { return static_cast<bool>(BaseLogicUI); }};
    EventAgent m_CheckBillboardHandler{[this] { return static_cast<bool>(BaseBillboardUI); }};
    bool IsLoadingResource = false;
    bool m_showBillboard = false; // it was asked for
};

// A controller that knows its view: `class XUTRelive : public Controller<XReliveUI>`.
template <class View>
class Controller : public XUICtrlTemplate {
public:
    // None while there is no view.
    View* LogicUI() const { return dynamic_cast<View*>(BaseLogicUI.Get()); }
};

} // namespace client
