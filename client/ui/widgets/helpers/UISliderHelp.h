// Hands the value of the slider on its object on to callbacks.
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/inputs/Slider.h"

namespace client {

class UISliderHelp : public Component {
    DESCRIBED(UISliderHelp, Component)

public:
    CallbackList<void(float value)> m_callback;

    void RegesterSliderChange(Callback<void(float)> callback);

    void OnStart() override;

private:
    void OnSliderChange(ProgressBar* slider, float value) { m_callback(value); }
};

} // namespace client
