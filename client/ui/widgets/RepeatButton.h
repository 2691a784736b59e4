// Calls its handler in every frame in which it is held.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class RepeatButton : public Component {
    DESCRIBED(RepeatButton, Component)

public:
    Callback<void()> onPressing;

    void OnPress(bool isPressed) { mIsPress = isPressed; }
    void OnFrame() override;

private:
    bool mIsPress = false;
};

} // namespace client
