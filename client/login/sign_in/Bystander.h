// Somebody who stands about on the stage behind the login window: the model of that number, in the clip that it plays
// over and over.
//
//     object "Mira" { position = { 64, 0, 70 }, rotation = { 0, 200, 0 }, Bystander { model = 302 } },
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"

namespace client {

class Bystander : public Component {
    DESCRIBED(Bystander, Component)

public:
    int model = 0;
    std::string clip = "idle";

    void OnStart() override;
};

} // namespace client
