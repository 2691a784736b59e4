// The red dots on buttons. A dot at the end of a branch stands for one reason to look there; every dot above it shines
// with it. Whoever finds a reason raises the dot by its number, whoever builds a button binds what shows the dot:
//
//     XIconTipManager::SP().AddRef(tagIconTip::enRoleTitle);   // and RelRef when it has been seen
//     XIconTipManager::SP().Add(tagIconTip::enRole, dot);
//
// schema/ui/IconTips.txt tells which belong together; scripts add their own.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/objects/SceneObject.h"
#include "ui/IconTips.h"

namespace client {

class IconTip : public Object {
    DESCRIBED(IconTip, Object)

public:
    int m_Count = 0;
    Ref<SceneObject> Go; // what shows it
    int tag = 0;

    void AddChild(IconTip* child);
    void SetParent(IconTip* parent);
    void ShowGo();
    int GetRef() const { return m_Count; }
    // A dot at the end of a branch holds one reference at most, and gives one to each above.
    void AddRef();
    void RelRef();
    // Hides it and those right below; the counts stay.
    void Reset();
    IconTip* GetParent() const { return m_Parent.Get(); }
    std::vector<IconTip*> GetParents(); // itself, then up to the top
    std::vector<IconTip*> GetChildrenArray() const;

private:
    Ref<IconTip> m_Parent;
    std::vector<Ref<IconTip>> m_Children;
};

class XIconTipManager : public XSingleton<XIconTipManager> {
    DESCRIBED(XIconTipManager, Object)

public:
    void Init();
    // All dots dark, as at the start of a login.
    void Reset();

    // A new dot, below another one if that is not enBegin.
    void add(int it, int parent);
    // The same for scripts, where enCShapEND is none.
    void LuaAdd(int it, int parent);

    // The first object that is bound stays, as long as it lives. It pulses.
    void Add(int t, SceneObject* go);
    void AddNotAddAnim(int t, SceneObject* go);
    void AddIconTipAnim(SceneObject* go, float scale);

    IconTip* GetIconTipBy(int it) const;
    IconTip* GetIconTipByInt(int it) const { return GetIconTipBy(it); }

    // Nothing happens while the function behind the dot, or behind one above it, is closed.
    void AddRef(int t);
    void RelRef(int t);
    void Light(int t, bool isLit) { isLit ? AddRef(t) : RelRef(t); }
    void LuaAddRef(int t);
    void LuaRelRef(int t) { RelRef(t); }

    void DebugShowIconCount(int t) const;
    std::map<int, Ref<IconTip>> IconTips() const;

private:
    IconTip& Make(int it);
    void Bind(IconTip& tip, SceneObject* go);
    bool IsOpen(IconTip& tip) const;

    std::map<int, std::unique_ptr<IconTip>> m_IconTip;
    std::map<int, int> m_GuideList; // the window whose function must be open
};

} // namespace client
