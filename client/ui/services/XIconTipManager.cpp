/*
 * Keeps trees of counted dots and shows or hides the objects bound to them. A raise or release
 * enters through the manager, which finds the dot by number; the dot then passes it to its parent
 * before changing its own count, so the top of a branch changes first. Each change sends events,
 * and a listener may rebuild the trees in the middle of such a walk. Binding and counting are
 * independent: a dot raised before it has an object lights that object as soon as it is bound.
 */
#include "client/ui/services/XIconTipManager.h"

#include "client/core/ask/Functions.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/script/LuaCalls.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Widget.h"

namespace client {

// --- One dot ---

void IconTip::AddChild(IconTip* child) {
    if (child)
        m_Children.push_back(child);
}

// The walk starts at the new parent itself, so a dot cannot become its own parent either. AddRef,
// RelRef and GetParents climb without a limit and rely on this refusal to come to an end.
void IconTip::SetParent(IconTip* parent) {
    for (const IconTip* above = parent; above; above = above->GetParent()) {
        if (above == this)
            return; // two dots of a script would raise each other for ever
    }
    m_Parent = parent;
    if (parent)
        parent->AddChild(this);
}

void IconTip::ShowGo() {
    if (Go)
        Go->SetActive(m_Count > 0);
}

// Take two end dots A and B below P. Raising A gives A 1 and P 1, raising A again changes nothing,
// and raising B gives P 2. So P counts the lit ends below it, not the calls.
void IconTip::AddRef() {
    bool isEnd = m_Children.empty();
    if (isEnd && m_Count == 1)
        return;
    // The parent's events run before this dot has changed. If a listener resets the manager, this
    // dot is destroyed and the Ref turns null, so no member may be touched before the check.
    Ref<IconTip> self = this;
    if (m_Parent)
        m_Parent->AddRef();
    if (!self)
        return; // whoever heard of it has made all dots anew
    m_Count = isEnd ? 1 : m_Count + 1;
    ShowGo();
    SendEvent(EEvent::SendIconTipState, tag, true);
}

void IconTip::RelRef() {
    Ref<IconTip> self = this;
    // A dot already at 0 gives nothing back to its parent; otherwise a second release of A would
    // take away the reference that B holds in P.
    if (m_Count > 0 && m_Parent)
        m_Parent->RelRef();
    if (!self)
        return;
    m_Count = std::max(0, m_Count - 1);
    ShowGo();
    // False says that a reason went, not that the dot is dark: at a fall from 2 to 1 it still
    // shines.
    SendEvent(EEvent::SendIconTipState, tag, false);
}

void IconTip::Reset() {
    for (const Ref<IconTip>& child : m_Children) {
        if (child && child->Go)
            child->Go->SetActive(false);
    }
    if (Go)
        Go->SetActive(false);
}

std::vector<IconTip*> IconTip::GetParents() {
    std::vector<IconTip*> parents;
    for (IconTip* tip = this; tip; tip = tip->GetParent())
        parents.push_back(tip);
    return parents;
}

// Entries can be null where a child no longer lives, so callers check each one.
std::vector<IconTip*> IconTip::GetChildrenArray() const {
    std::vector<IconTip*> children;
    for (const Ref<IconTip>& child : m_Children)
        children.push_back(child.Get());
    return children;
}

// --- The tree ---

void XIconTipManager::Init() {
    for (const IconTipPair& pair : iconTipParents)
        add(pair.dot, pair.other);
    for (const IconTipPair& gate : iconTipGates)
        m_GuideList[gate.dot] = gate.other;
}

// The objects are hidden first, because once the map is cleared nothing here can reach them. The
// new dots have count 0 and no object, so buttons must bind again. Scripts follow last, since
// their dots went with the map.
void XIconTipManager::Reset() {
    for (const auto& [number, tip] : m_IconTip) {
        if (tip->Go)
            tip->Go->SetActive(false);
    }
    m_IconTip.clear();
    m_GuideList.clear();
    Init();
    lua::LuaIconTipManager::Init();
}

IconTip& XIconTipManager::Make(int it) {
    std::unique_ptr<IconTip>& tip = m_IconTip[it];
    if (!tip)
        tip = std::make_unique<IconTip>();
    return *tip;
}

void XIconTipManager::add(int it, int parent) {
    IconTip& tip = Make(it);
    tip.tag = it;
    // Make creates a parent that is not there yet, so a pair may name a parent before that
    // parent's own pair comes.
    if (parent != tagIconTip::enBegin)
        tip.SetParent(&Make(parent));
}

void XIconTipManager::LuaAdd(int it, int parent) {
    IconTip& tip = Make(it);
    tip.tag = it;
    if (parent != tagIconTip::enCShapEND)
        tip.SetParent(&Make(parent));
}

IconTip* XIconTipManager::GetIconTipBy(int it) const {
    auto tip = m_IconTip.find(it);
    return tip == m_IconTip.end() ? nullptr : tip->second.get();
}

std::map<int, Ref<IconTip>> XIconTipManager::IconTips() const {
    std::map<int, Ref<IconTip>> tips;
    for (const auto& [number, tip] : m_IconTip)
        tips.emplace(number, tip.get());
    return tips;
}

// --- What shows them ---

void XIconTipManager::Bind(IconTip& tip, SceneObject* go) {
    if (auto* picture = go->GetComponent<Widget>())
        picture->TakeOwnSize();
    tip.Go = go;
    tip.ShowGo();
}

void XIconTipManager::Add(int t, SceneObject* go) {
    if (!go) {
        std::string_view name = tagIconTip::NameOf(t);
        Helper::LogWarning((name.empty() ? std::to_string(t) : std::string(name)) + "所设的对象为空");
        return;
    }
    IconTip* tip = GetIconTipBy(t);
    if (!tip || tip->Go)
        return;
    if (t != tagIconTip::enMount)
        AddIconTipAnim(go, 0.8f);
    Bind(*tip, go);
}

void XIconTipManager::AddNotAddAnim(int t, SceneObject* go) {
    IconTip* tip = GetIconTipBy(t);
    // The order matters: tip->Go is read only once the dot is known to exist, and the last branch
    // may use both pointers because each null was refused before.
    const char* refusal = !go ? "所设的对象为空" : !tip ? "不存在" : tip->Go ? "已经赋值" : nullptr;
    if (refusal)
        Helper::LogWarning(std::to_string(t) + refusal);
    else
        Bind(*tip, go);
}

void XIconTipManager::AddIconTipAnim(SceneObject* go, float scale) {
    // A second tween would pull at the same scale, so an object that has one keeps it with its own
    // range.
    if (!go || go->GetComponent<ScaleTween>())
        return;
    auto* pulse = go->AddComponent<ScaleTween>();
    pulse->from = Vector3(1);
    pulse->to = Vector3(scale);
    pulse->style = TweenStyle::PingPong;
}

// --- Reasons ---

bool XIconTipManager::IsOpen(IconTip& tip) const {
    // GetParents begins with the dot itself, so its own gate counts as well as those above it. A
    // dot without an entry in m_GuideList closes nothing.
    for (const IconTip* above : tip.GetParents()) {
        auto gate = m_GuideList.find(above->tag);
        if (gate != m_GuideList.end() && !ask::isFunctionOpen(gate->second))
            return false;
    }
    return true;
}

void XIconTipManager::AddRef(int t) {
    IconTip* tip = GetIconTipBy(t);
    if (tip && IsOpen(*tip))
        LuaAddRef(t);
}

void XIconTipManager::LuaAddRef(int t) {
    if (IconTip* tip = GetIconTipBy(t)) {
        tip->AddRef();
        // Uses t and not the dot, which the events inside AddRef may have destroyed.
        SendEvent(EEvent::SetBeStrongerTip, t, 1);
    }
}

void XIconTipManager::RelRef(int t) {
    if (IconTip* tip = GetIconTipBy(t)) {
        tip->RelRef();
        SendEvent(EEvent::SetBeStrongerTip, t, -1);
    }
}

void XIconTipManager::DebugShowIconCount(int t) const {
    const IconTip* tip = GetIconTipBy(t);
    if (!tip)
        return;
    std::string text = FormatText("IconTip[{0}] RefCount: {1} \t", t, tip->GetRef());
    for (const IconTip* child : tip->GetChildrenArray()) {
        if (child && child->GetRef() > 0)
            text += FormatText("children {0} RefCount: {1} \n", child->tag, child->GetRef());
    }
    Helper::Log(text);
}

DESCRIBE(IconTip) {
    FIELD(m_Count);
    FIELD(Go);
    FIELD(tag);
    METHOD(AddChild);
    METHOD(SetParent);
    METHOD(ShowGo);
    METHOD(GetRef);
    METHOD(AddRef);
    METHOD(RelRef);
    METHOD(Reset);
    METHOD(GetParent);
    METHOD(GetParents);
    METHOD(GetChildrenArray);
}

DESCRIBE(XIconTipManager) {
    METHOD(Sp);
    // Goes through IconTips because m_IconTip holds unique_ptr, which cannot be copied out.
    self.Property<&XIconTipManager::IconTips>("ICON_TIP");
    METHOD(Init);
    METHOD(DebugShowIconCount);
    METHOD(Add);
    METHOD(AddNotAddAnim);
    METHOD(AddIconTipAnim);
    METHOD(GetIconTipBy);
    METHOD(GetIconTipByInt);
    METHOD(AddRef);
    METHOD(RelRef);
    METHOD(LuaAdd);
    METHOD(LuaAddRef);
    METHOD(LuaRelRef);
    METHOD(Reset);
}

} // namespace client
