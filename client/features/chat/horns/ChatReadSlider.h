// The bar that fills while the player prepares something.
#pragma once

#include <string>

#include "client/ui/XUIBase.h"

namespace engine {
class Label;
class ProgressBar;
} // namespace engine

namespace client {

class ChatReadSlider : public XUIBase {
    DESCRIBED(ChatReadSlider, XUIBase)

public:
    // A loop stays when it is full, until the next call hides it.
    void SetReadParam(bool isShow, float readTime, const std::string& content, bool loop);
    void UpdateSlider(); // each frame

private:
    void setSliderValue(double value, double maxValue);

    Ref<ProgressBar> m_ReadSlider;
    Ref<Label> m_ContentLabel;
    bool m_ShowReadBar = false;
    bool isLoop = true;
    float m_ReadSeconds = 0;
    double m_ReadTick = 0; // when it is full
};

} // namespace client
