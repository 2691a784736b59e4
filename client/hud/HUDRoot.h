// Stands on the root of the boards over heads and of flying numbers.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"

namespace client {

class HUDRoot : public Component {
    DESCRIBED(HUDRoot, Component)
};

} // namespace client
