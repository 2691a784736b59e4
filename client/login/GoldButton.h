// The button for which the player came, when it rests.
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

namespace client {

// Its dark letters would vanish on the grey of a button that is off.
inline void SetGoldEnabled(engine::Button& button, bool isEnabled) {
    const Color onGold{0.23f, 0.13f, 0.06f, 1}, onGrey{0.56f, 0.5f, 0.42f, 1};
    button.SetEnabled(isEnabled);
    if (auto* caption = button.Owner().GetComponentBelow<Label>(true))
        caption->SetColor(isEnabled ? onGold : onGrey);
}

} // namespace client
