// What scripts do with pictures and red dots.
#include "client/script/Offer.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"

namespace client {

namespace {

const Offer<LuaStaticTools::SetTexture> g_picture([](SceneObject& object, int textureId) {
    if (auto* widget = object.GetComponent<TextureWidget>())
        UITools::SetUITexture(widget, textureId, false);
});

const Offer<LuaStaticTools::ShowIconTip> g_dot([](bool isShown, int dot) {
    XIconTipManager::SP().Light(dot, isShown);
});

} // namespace

} // namespace client
