// What the handlers of messages write often.
#pragma once

#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

// The main player's things.
inline XItemManager& Own() {
    return XMainPlayer::Get()->ItemManager();
}

} // namespace client
