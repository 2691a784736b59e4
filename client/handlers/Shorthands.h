// What the handlers of messages write often.
#pragma once

#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"

namespace client {

// The main player's things.
inline XItemManager& Own() {
    return XMainPlayer::Get()->ItemManager();
}

// Who or what of that kind the client knows by the handle.
template <class T = XCharacter>
T* Find(uint64_t handle) {
    return XObjectManager::SP().GetObject<T>(handle);
}

} // namespace client
