// Models as scripts make, animate and end them.
#include "client/presentation/assets/X3dItemModel.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/script/Offer.h"

namespace client {

namespace {

using OnAssetLoadDone = X3dAsset::OnAssetLoadDone;

// The count of 0 makes no pool, so the instance is destroyed after use unless someone else has set
// up a pool for the same number. The handle owns itself and ends with DestroyObject.
const Offer<LuaStaticTools::NewX3dItemModel> g_makeItem([](const std::string& strName, uint32_t modelId,
                                                           const OnAssetLoadDone& LogicDone) {
    return new X3dItemModel(strName, modelId, LogicDone, 0);
});

// The base kind gets no top object: the instance itself is what gets placed and named.
const Offer<LuaStaticTools::NewX3dModel> g_make([](const std::string& name, uint32_t modelId,
                                                   const OnAssetLoadDone& LogicDone) {
    return new X3dModel(name, modelId, LogicDone, 0, EBehaviourType::e_BehaviourType_Base);
});
// Here the script gives the number of an EBehaviourType, which decides on the top object, the
// bundle and the way of hiding.
const Offer<LuaStaticTools::NewX3dModel> g_makeOfKind([](const std::string& name, uint32_t modelId,
                                                         const OnAssetLoadDone& LogicDone, int entityType) {
    return new X3dModel(name, modelId, LogicDone, 0, static_cast<EBehaviourType>(entityType));
});

// Starts the clip and answers its length. Without a model, or for a number that is no clip,
// nothing plays and the answer is 0.
float Play(X3dModel* model, int clip, float speed, bool isPushed) {
    auto name = static_cast<EAnimName>(clip);
    if (!model || !XAnimationManager::IsClip(name))
        return 0;
    model->PlayAnimation(name, speed, isPushed);
    return model->AnimLength(name);
}

const Offer<LuaStaticTools::HanledAnimation> g_play([](X3dModel* model, int clip, float speed, bool isPushed) {
    return Play(model, clip, speed, isPushed);
});
// The name is looked up among the described members of EAnimName. An unknown one throws, while an
// unknown number only gives 0.
const Offer<LuaStaticTools::HanledAnimation> g_playNamed([](X3dModel* model, const std::string& clip, float speed,
                                                            bool isPushed) {
    std::optional<int64_t> number = EnumOf<EAnimName>().Find(clip);
    if (!number)
        throw ValueError("there is no clip \"" + clip + "\"");
    return Play(model, static_cast<int>(*number), speed, isPushed);
});
const Offer<LuaStaticTools::AnimationLength> g_length([](X3dModel* model, int clip) {
    auto name = static_cast<EAnimName>(clip);
    return model && XAnimationManager::IsClip(name) ? model->AnimLength(name) : 0;
});

const Offer<LuaStaticTools::DestroyObjectForModel> g_destroy([](X3dModel* model, bool all) {
    if (model)
        model->DestroyObject(all);
});
// An item model pays no heed to `all`: it ends either way.
const Offer<LuaStaticTools::DestroyObjectForItemModel> g_destroyItem([](X3dItemModel* model, bool all) {
    if (model)
        model->DestroyObject(all);
});

} // namespace

} // namespace client
