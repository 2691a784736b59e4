/*
 * Subscribes to the slider on its own object in OnStart and passes the value of each change to the
 * registered callbacks, leaving out the slider itself.
 */
#include "client/ui/widgets/helpers/UISliderHelp.h"

namespace client {

void UISliderHelp::OnStart() {
    if (auto* slider = GetComponent<Slider>())
        slider->onChange.Add({this, &UISliderHelp::OnSliderChange});
}

void UISliderHelp::RegesterSliderChange(Callback<void(float)> callback) {
    if (callback)
        m_callback.Add(std::move(callback));
}

DESCRIBE(UISliderHelp) {
    FIELD(m_callback);
    METHOD(RegesterSliderChange);
}

} // namespace client
