// Who fought the wrong people sits in the prison for his level, and everybody sees it by the colour of his name.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

// Out of the prison, if he is in one. False when he isn't.
bool Release(Session& session);

} // namespace sandbox
