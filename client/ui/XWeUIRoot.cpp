#include "client/ui/XWeUIRoot.h"

#include "client/resources/ResourceManager.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/phone/Device.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/ScreenAnchor.h"

namespace client {

namespace {

constexpr std::string_view anchorPaths[] = {"SquarePanel/TopLeft",
                                            "SquarePanel/Top",
                                            "SquarePanel/TopRight",
                                            "SquarePanel/Left",
                                            "Center",
                                            "SquarePanel/Right",
                                            "SquarePanel/BottomLeft",
                                            "SquarePanel/Bottom",
                                            "SquarePanel/BottomRight",
                                            "Windows",
                                            ""};

constexpr float notchWidth = 88; // design pixels, on both sides
constexpr EUIAnchor leftAnchors[] = {EUIAnchor::eTop_Left, EUIAnchor::eLeft, EUIAnchor::eBottom_Left};
constexpr EUIAnchor rightAnchors[] = {EUIAnchor::eTop_Right, EUIAnchor::eRight, EUIAnchor::eBottom_Right};
constexpr int barOrder = 999; // in front of every window
constexpr const char* barName = "NotchBar";
constexpr int barAtlas = 1815;

Ref<XWeUIRoot> g_root;

void Inset(SceneObject* object, float pixels) {
    auto* anchor = object ? object->GetComponent<ScreenAnchor>() : nullptr;
    if (!anchor)
        return;
    anchor->SetLeavesNotch(false);
    anchor->SetPixelOffset({pixels, anchor->PixelOffset().y});
    anchor->SetEnabled(true);
}

// Behind the edge that the anchor now stands at, as far out as any screen goes.
void AddBar(SceneObject* anchor, float pivot) {
    if (!anchor || anchor->Find(barName))
        return;
    SceneObject* bar = SceneObject::Make(barName, anchor);
    bar->SetLayer(anchor->Layer());
    bar->AddComponent<Panel>()->SetSortingOrder(barOrder);
    auto* sprite = bar->AddComponent<Sprite>();
    // Windows that use the atlas, too, take it with them unless there is a copy of it.
    Callback<void()> keepAtlas(sprite, [bar] {
        Object* atlas = ResourceManager::GetAssetObject(AssetFilePrx::xUiatlas + std::to_string(barAtlas));
        if (SceneObject* copy = ResourceManager::CloneTemplate(dynamic_cast<SceneObject*>(atlas)))
            copy->SetParentKeepLocal(bar);
    });
    XUIDynamicAtlas::SP().SetSprite(sprite, barAtlas, "QualityBack0", false, keepAtlas);
    sprite->SetKind(SpriteKind::Sliced);
    sprite->SetPivot({pivot, 0.5f});
    sprite->SetSize(50000, 250000);
    sprite->SetColor({0, 0, 0, 1});
}

} // namespace

XWeUIRoot* XWeUIRoot::Current() {
    return g_root.Get();
}

SceneObject* XWeUIRoot::Anchor(EUIAnchor anchor) {
    auto index = static_cast<size_t>(anchor);
    return g_root && index < g_root->UIAnchors.size() ? g_root->UIAnchors[index].Get() : nullptr;
}

void XWeUIRoot::OnStart() {
    g_root = this;
    ScreenAnchor::SetNotch(0);
    if (SceneObject* square = Owner().Find("SquarePanel"))
        SquarePanel = square->GetComponent<engine::Panel>();
    hudRoot = Owner().Find("HUDRoot");
    for (size_t i = 0; i < UIAnchors.size(); ++i) {
        SceneObject* anchor = Owner().Find(anchorPaths[i]);
        UIAnchors[i] = anchor;
        if (auto* side = anchor ? anchor->GetComponent<ScreenAnchor>() : nullptr)
            side->SetEnabled(true);
        if (auto* slide = anchor ? anchor->GetComponent<PositionTween>() : nullptr)
            slide->SetEnabled(false);
    }
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XWeUIRoot::TweenPlayRevers}, {EEvent::Scene_ReadySwitch});
    events.AddHandler({this, &XWeUIRoot::TweenPlayForward}, {EEvent::Scene_LoadDone});
    events.AddHandler({this, &XWeUIRoot::IsPlayForward}, {EEvent::isPlayerForward});
}

void XWeUIRoot::SetSquarePanelActive(bool isActive) {
    SceneObject* first = UIAnchors[0].Get();
    if (first && first->Parent())
        first->Parent()->SetActive(isActive);
}

// The scene tells how far a slide goes; it ends where the object hangs on this screen.
bool XWeUIRoot::Slide(SceneObject* anchor, bool isForward) {
    auto* slide = anchor ? anchor->GetComponent<PositionTween>() : nullptr;
    if (!slide)
        return false;
    if (auto* side = anchor->GetComponent<ScreenAnchor>()) {
        Vector3 now = anchor->LocalPosition();
        side->Apply();
        Vector3 way = slide->from - slide->to;
        slide->to = anchor->LocalPosition();
        slide->from = slide->to + way;
        anchor->SetLocalPosition(now);
    }
    if (isForward)
        slide->PlayForward();
    else
        slide->PlayReverse();
    return true;
}

void XWeUIRoot::TweenPlayForward(int, Arguments) {
    for (const Ref<SceneObject>& anchor : UIAnchors)
        Slide(anchor.Get(), true);
}

void XWeUIRoot::TweenPlayRevers(int, Arguments) {
    for (const Ref<SceneObject>& anchor : UIAnchors)
        Slide(anchor.Get(), false);
}

void XWeUIRoot::IsPlayForward(int, Arguments args) {
    std::optional<uint16_t> index = args.size() > 2 ? args[0].To<uint16_t>() : std::nullopt;
    if (!index || *index >= UIAnchors.size())
        return;
    SceneObject* anchor = UIAnchors[*index].Get();
    if (Slide(anchor, !args[1].To<bool>().value_or(false)))
        anchor->SetActive(args[2].To<bool>().value_or(true));
}

void XWeUIRoot::ResetAnchorResolution() {
    if (g_root && TheDevice().notch)
        g_root->LeaveNotch();
}

void XWeUIRoot::LeaveNotch() {
    ScreenAnchor::SetNotch(notchWidth); // for what windows hang at the sides by themselves
    for (EUIAnchor left : leftAnchors)
        Inset(Anchor(left), notchWidth);
    for (EUIAnchor right : rightAnchors)
        Inset(Anchor(right), -notchWidth);
    AddBar(Anchor(EUIAnchor::eLeft), 1);
    AddBar(Anchor(EUIAnchor::eRight), 0);
}

DESCRIBE(XWeUIRoot) {
    FIELD(SquarePanel);
    FIELD(hudRoot);
    METHOD(ShowSquarePanel);
    METHOD(HideSquarePanel);
}

} // namespace client
