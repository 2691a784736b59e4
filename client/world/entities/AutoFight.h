// Automatic combat, for whoever starts it, stops it or comes between.
#pragma once

#include "client/core/Question.h"

namespace client {

class XDropItem;

namespace ask {

inline constinit Question<bool()> isAutoFighting{"isAutoFighting"};
// With monsters of that number; 0 is whoever is near.
inline constinit Question<void(int monster)> startAutoFight{"startAutoFight"};
inline constinit Question<void()> stopAutoFight{"stopAutoFight"};
// It goes on by itself once a walk is done.
inline constinit Question<void(bool isDone)> noteAutoMove{"noteAutoMove"};
// It lets the player's own moves be, and goes on a moment later.
inline constinit Question<void()> noteOwnAction{"noteOwnAction"};
// It would pick that up.
inline constinit Question<bool(const XDropItem& drop)> isItemNeed{"isItemNeed"};

// --- What it needs to know ---
// One of the bosses that come again and again is there.
inline constinit Question<bool()> isBossUp{"isBossUp"};
// Brings the main player to it.
inline constinit Question<void(int boss)> seekBoss{"seekBoss"};
// His health or mana has changed: the settings may have him drink something.
inline constinit Question<void()> careForHealth{"careForHealth"};

} // namespace ask

} // namespace client
