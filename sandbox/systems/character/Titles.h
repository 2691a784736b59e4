// The titles that players hold, some of them for a time only. Which one somebody wears, everybody sees.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

// For so many seconds from now on, or for good with 0. One that he holds already begins anew.
void GrantTitle(Session& session, int title, int64_t seconds);

} // namespace sandbox
