// Avatars as scripts make and handle them.
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/script/Offer.h"

namespace client {

namespace {

const Offer<LuaStaticTools::NewX3dAvatar> g_make([] {
    // Nobody needs to delete it: this constructor enters the avatar in ScriptAvatars, which owns
    // it. The empty Value leaves it without a listener.
    return new X3dAvatar(EBehaviourType::e_BehaviourType_Base, Value());
});
const Offer<LuaStaticTools::HandleModelFunc> g_tell([](X3dAvatar& avatar, EAvatarEvent event, int modelId) {
    // The number goes on as unsigned, the type in which doModelID takes it.
    avatar.HandleEvent(event, static_cast<uint32_t>(modelId));
});
const Offer<LuaStaticTools::HandleModelWingFunc> g_tellOfWings([](X3dAvatar& avatar, EAvatarEvent event, int modelId,
                                                                  bool isOn) {
    avatar.HandleEvent(event, modelId, isOn);
});

} // namespace

} // namespace client
