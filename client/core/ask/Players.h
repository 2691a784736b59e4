// Other players, and the team.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<void(const std::string& name, uint32_t actorId)> lookAtPlayer{"lookAtPlayer"};
// What the player does next with others concerns this one.
inline constinit Question<void(uint64_t id, const std::string& name)> choosePlayer{"choosePlayer"};
inline constinit Question<bool()> isChosenPlayerHere{"isChosenPlayerHere"};
// What he can do with him, by its row in the list.
inline constinit Question<void(int row)> actOnChosenPlayer{"actOnChosenPlayer"};
// Who waits for an answer to his offer to trade; an empty name is nobody.
inline constinit Question<void(const std::string& name)> noteDealInviter{"noteDealInviter"};

// --- The team ---
// Somebody has come who may be of it.
inline constinit Question<void(uint64_t player)> noteTeamMate{"noteTeamMate"};
// One in which he is alone has no use for the dungeon that he chose for it.
inline constinit Question<void()> forgetDungeonOfEmptyTeam{"forgetDungeonOfEmptyTeam"};

} // namespace client::ask
