#include "client/features/chat/horns/ChatReadSlider.h"

#include <algorithm>

#include "engine/objects/Frame.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/text/Label.h"

namespace client {

void ChatReadSlider::SetReadParam(bool isShow, float readTime, const std::string& content, bool loop) {
    m_ContentLabel->SetText(content);
    isLoop = loop;
    m_ReadSeconds = readTime;
    m_ReadTick = Frame::Time() + readTime;
    m_ShowReadBar = isShow;
    setSliderValue(0, readTime);
    SetShow(isShow);
}

void ChatReadSlider::UpdateSlider() {
    if (!m_ShowReadBar)
        return;
    double left = m_ReadTick - Frame::Time();
    if (left > 0)
        return setSliderValue(m_ReadSeconds - left, m_ReadSeconds);
    setSliderValue(m_ReadSeconds, m_ReadSeconds);
    if (isLoop)
        return;
    m_ShowReadBar = false;
    SetShow(false);
}

void ChatReadSlider::setSliderValue(double value, double maxValue) {
    if (maxValue > 0 && value <= maxValue)
        m_ReadSlider->SetValue(static_cast<float>(std::max(value, 0.0) / maxValue));
}

DESCRIBE(ChatReadSlider) {
    CHILD(m_ReadSlider).At("ReadSlider");
    CHILD(m_ContentLabel).At("ContentDesc");
}

} // namespace client
