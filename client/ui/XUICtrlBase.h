// The lasting half of a window: it is there for the whole run, hears what concerns the window and knows how it stands,
// while the view comes and goes. Derive from XUICtrlTemplate.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Geometry.h"
#include "engine/objects/SceneObject.h"

namespace client {

class XUIBaseLogic;

class XUICtrlBase : public Object {
    DESCRIBED(XUICtrlBase, Object)

public:
    // The window manager keeps these.
    bool IsLogicShow = false; // it should be seen
    bool IsViewShow = false;  // it is
    Value CurIndex = -1;      // what came along with the last UI_Show
    int UIMode = 0;           // a bit for each UI_MODE
    bool IsValid = false;     // there is a view
    bool IsLoading = false;   // the view was asked for; stays once it is there
    bool IsClosing = false;   // the view is being destroyed

    bool Has(int mode) const { return (UIMode >> (mode & 31) & 1) != 0; }

    virtual void Init() {} // each time that a view is there
    virtual void Reset() {}
    // False when there is nothing to show yet.
    virtual bool Show() { return true; }
    virtual bool Hide() { return true; }
    virtual bool Toggle() { return true; }
    virtual void OnShow() {}
    virtual void OnHide() {}
    virtual void Breathe() {} // each frame
    virtual void LuaShow() {}
    virtual void LuaHide() {}
    virtual void OnDestroy() {}
    virtual void OnCreated(Object* view) {}
    // Whether the template of a board over heads is there or under way.
    virtual bool ShowBillboard(Object* avatar) { return true; }
    virtual void OnBillboardCreated(Object* view) {} // none when it can't be had
    virtual bool IsShow() const { return IsViewShow; }
    virtual bool IsResourceLoaded() const { return false; }
    virtual int GetPanelType() const;
    virtual void SetPos(const Vector3& position) {}
    virtual void MovePos(const Vector3& start, const Vector3& end) {}
    virtual Vector3 GetPos() const { return Vector3(0); }
    virtual Bounds GetUIBounds() const { return {}; }
    virtual XUIBaseLogic* GetLogicUI() const { return nullptr; }

    // The back key was pressed while the window is in front. True when it has taken care of it; else it is destroyed.
    virtual bool OnBackKey() { return false; }
};

} // namespace client
