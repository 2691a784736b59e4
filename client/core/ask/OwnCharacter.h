// The main player, for whoever stands too low to know XMainPlayer.
#pragma once

#include <optional>

#include "client/core/Question.h"
#include "engine/objects/Math.h"

namespace client::ask {

struct MainPlayer {
    Vector3 position;
    int circle = 0;
    int level = 0;
};
inline constinit Question<std::optional<MainPlayer>()> mainPlayer{"mainPlayer"};
inline constinit Question<int(int id)> ownAttribute{"ownAttribute"};
inline constinit Question<bool(uint32_t actorId)> isMainPlayer{"isMainPlayer"};
inline constinit Question<bool()> isStickPushed{"isStickPushed"};
// On the ground, between him and the person of the table, if he is there.
inline constinit Question<std::optional<float>(int npc)> distanceToNpc{"distanceToNpc"};
// The cart that he escorts; 0 is none.
inline constinit Question<uint64_t()> escortedCart{"escortedCart"};

// --- From sign-in to sign-out ---
// He is signed in, and may now be created anew.
inline constinit Question<void()> mainPlayerLogsIn{"mainPlayerLogsIn"};
inline constinit Question<void()> showMainPlayer{"showMainPlayer"};
// Stands still and forgets where he was going.
inline constinit Question<void()> haltMainPlayer{"haltMainPlayer"};
inline constinit Question<void()> endMainPlayer{"endMainPlayer"};

} // namespace client::ask
