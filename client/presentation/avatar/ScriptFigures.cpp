// Models and avatars as scripts make and handle them.
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/script/Offer.h"

namespace client {

namespace {

using enum EBehaviourType;

const Offer<LuaStaticTools::NewX3dAvatar> g_avatar([] { return new X3dAvatar(e_BehaviourType_Base, Value()); });
const Offer<LuaStaticTools::HandleModelFunc> g_event([](X3dAvatar& avatar, EAvatarEvent event, int modelId) {
    avatar.HandleEvent(event, static_cast<uint32_t>(modelId));
});
const Offer<LuaStaticTools::HandleModelWingFunc> g_wingEvent([](X3dAvatar& avatar, EAvatarEvent event, int modelId,
                                                                bool isOn) {
    avatar.HandleEvent(event, modelId, isOn);
});

X3dModel* MakeModel(const std::string& name, uint32_t id, X3dAsset::OnAssetLoadDone loaded, EBehaviourType type) {
    return new X3dModel(name, id, std::move(loaded), 0, type);
}
const Offer<LuaStaticTools::NewX3dModel> g_model([](const std::string& name, uint32_t id,
                                                    X3dAsset::OnAssetLoadDone loaded) {
    return MakeModel(name, id, std::move(loaded), e_BehaviourType_Base);
});
const Offer<LuaStaticTools::NewX3dModel> g_modelOfKind([](const std::string& name, uint32_t id,
                                                          X3dAsset::OnAssetLoadDone loaded, EBehaviourType type) {
    return MakeModel(name, id, std::move(loaded), type);
});
const Offer<LuaStaticTools::NewX3dItemModel> g_itemModel([](const std::string& name, uint32_t id,
                                                            X3dAsset::OnAssetLoadDone loaded) {
    return new X3dItemModel(name, id, std::move(loaded), 0);
});

float Play(X3dModel* model, EAnimName clip, float speed, bool isPushed) {
    if (!model || !XAnimationManager::IsClip(clip))
        return 0;
    model->PlayAnimation(clip, speed, isPushed);
    return model->AnimLength(clip);
}
const Offer<LuaStaticTools::HanledAnimation> g_play([](X3dModel* model, int clip, float speed, bool isPushed) {
    return Play(model, static_cast<EAnimName>(clip), speed, isPushed);
});
const Offer<LuaStaticTools::HanledAnimation> g_playNamed([](X3dModel* model, const std::string& clip, float speed,
                                                            bool isPushed) {
    std::optional<EAnimName> known = Value(clip).To<EAnimName>();
    if (!known)
        throw ValueError("there is no clip " + clip);
    return Play(model, *known, speed, isPushed);
});
const Offer<LuaStaticTools::AnimationLength> g_length([](X3dModel* model, int clip) {
    auto name = static_cast<EAnimName>(clip);
    return model && XAnimationManager::IsClip(name) ? model->AnimLength(name) : 0;
});

const Offer<LuaStaticTools::DestroyObjectForModel> g_destroy([](X3dModel& model, bool all) {
    model.DestroyObject(all);
});
const Offer<LuaStaticTools::DestroyObjectForItemModel> g_destroyItem([](X3dItemModel& model, bool all) {
    model.DestroyObject(all);
});

} // namespace

} // namespace client
