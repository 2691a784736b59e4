// The application object: it takes over from the boot and drives the game from then on.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"

namespace client {

class LogicApp : public Component {
    DESCRIBED(LogicApp, Component)

public:
    void OnCreate() override;
};

} // namespace client
