// Who or what of some kind the client knows by the server's handle; none when it has gone.
#pragma once

#include "client/world/entities/XCharacter.h"
#include "client/world/entities/XObjectManager.h"

namespace client {

template <class T = XCharacter>
T* Find(uint64_t handle) {
    return XObjectManager::SP().GetObject<T>(handle);
}

} // namespace client
