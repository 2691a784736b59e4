// The suits' page shows one kind of suit at a time; the equipment list goes by it.
#pragma once

#include "client/core/Question.h"

namespace client {

enum class suitType;

namespace ask {
inline constinit Question<suitType()> shownSuits{"shownSuits"};
// There is something to forge among the others.
inline constinit Question<void()> markOtherSuits{"markOtherSuits"};
} // namespace ask

} // namespace client
