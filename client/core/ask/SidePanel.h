// The panel beside the main screen, which tells about the place where the player is.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

// It follows XMainUIManager::m_rightActivityPanelState.
inline constinit Question<void()> updateSidePanel{"updateSidePanel"};
// The player has turned to his team, which stands in the same place, or back.
inline constinit Question<void(bool isTurned)> turnToTeam{"turnToTeam"};

// --- Its rows about bosses ---
// The player is where one is shown, also after the layout of the main screen would hide the panel.
inline constinit Question<bool()> hasBossRows{"hasBossRows"};
// Once a second, while the panel is seen: tells the rows whose times have changed.
inline constinit Question<void()> updateBossRows{"updateBossRows"};
// Brings him to the boss that stands in that row, counted from 0, as the rows were told last.
inline constinit Question<void(int row)> goToBossInRow{"goToBossInRow"};

} // namespace client::ask
