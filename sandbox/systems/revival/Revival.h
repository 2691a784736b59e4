// How the dead get up again.
#pragma once

#include "sandbox/systems/Session.h"

namespace sandbox {

// Asks him; there may be nobody who felled him.
void OfferRevival(Session& session, const Player& dead, const Figure* murderer);

} // namespace sandbox
