// What the program has on a developer's desk: servers of its own, and a finger that taps by itself (desk/). The release
// for players is built without.
#pragma once

#include <memory>

#include "client/core/Question.h"

namespace client {

struct Options;

namespace ask {

// They run until the answer is let go of. Unless --config names others, the client uses them.
inline constinit Question<std::shared_ptr<void>()> openServers{"openServers"};
// As far as the options say, and then what they have the sandbox do, the window and the taps that they name. Gives the
// exit code.
inline constinit Question<int(const Options& options)> goIn{"goIn"};

} // namespace ask

} // namespace client
