// What takes a player a while: his client shows a bar, and he stands still. Who walks on or is struck gets nothing.
#pragma once

#include <functional>
#include <string_view>

#include "sandbox/systems/Session.h"

namespace sandbox {

void BeginProgress(Session& session, int seconds, std::string_view words, std::function<void(Session& session)> done);

} // namespace sandbox
