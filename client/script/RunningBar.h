// A bar that runs to its value, as scripts let it (LuaStaticTools::PlaySlider).
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/ProgressBar.h"

namespace client {

// From where it stands up to the value, after it has been filled `rounds` times; each round takes that time, in so many
// steps. A bar obeys only whoever moved it last.
void PlaySlider(ProgressBar& bar, float value, float time, int rounds, int steps);

} // namespace client
