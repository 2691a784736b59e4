// What scripts do with windows and the places that they hang on.
#include "client/script/Offer.h"
#include "client/ui/XUIBaseLogic.h"
#include "client/ui/XUIManager.h"
#include "client/ui/XWeUIRoot.h"

namespace client {

namespace {

// Without an anchor the object stays where it is.
void HangOn(SceneObject* anchor, SceneObject& object) {
    if (!anchor)
        return;
    object.SetParentKeepLocal(anchor);
    // The layer is taken over only when the move worked, so that a refused object keeps the layer
    // that fits its old place.
    if (object.Parent() == anchor) // it may be refused
        object.SetLayerOfAll(anchor->Layer());
}

const Offer<LuaStaticTools::GetUIControl> g_controller([](int panel) { return XUIManager::SP().GetUIControl(panel); });
// Null both when no controller has that number and when the controller has no view to give.
const Offer<LuaStaticTools::GetUILogic> g_view([](int panel) {
    XUICtrlBase* controller = XUIManager::SP().GetUIControl(panel);
    return controller ? controller->GetLogicUI() : nullptr;
});

const Offer<LuaStaticTools::AppendGameObjectToRoot> g_hangOnAnchor([](SceneObject& object, int anchor) {
    // Scripts pass a plain number, so its range is checked before the cast: eUnknow is the last
    // one let through, and eCount or more does nothing.
    if (anchor >= 0 && anchor < static_cast<int>(EUIAnchor::eCount))
        HangOn(XWeUIRoot::Anchor(static_cast<EUIAnchor>(anchor)), object);
});
const Offer<LuaStaticTools::AppendGameObjectToSquarePanel> g_hangOnSides([](SceneObject& object) {
    XWeUIRoot* root = XWeUIRoot::Current();
    // The root and its square panel may each be missing; null then makes HangOn leave the object
    // alone.
    HangOn(root && root->SquarePanel ? &root->SquarePanel->Owner() : nullptr, object);
});

} // namespace

} // namespace client
