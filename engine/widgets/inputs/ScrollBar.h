// A slider whose thumb is as long as the visible share of what it scrolls.
#pragma once

#include "engine/widgets/inputs/Slider.h"

namespace engine {

class ScrollBar : public Slider {
    DESCRIBED(ScrollBar, Slider)

public:
    float BarSize() const { return m_barSize; } // 0 to 1
    void SetBarSize(float size);
    // Hidden while everything can be seen.
    bool hidesWhenUnneeded = true;
    // However much there is to scroll, a finger still finds the thumb.
    int shortestThumb = 30;

protected:
    void Show() override;
    float ValueAt(const Vector3& localPoint) override;

private:
    // Of the track.
    float ThumbShare();

    float m_barSize = 1;
};

} // namespace engine
