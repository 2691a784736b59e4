// Stands on the root of all windows.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"

namespace client {

class XWeUIRoot : public Component {
    DESCRIBED(XWeUIRoot, Component)
};

} // namespace client
