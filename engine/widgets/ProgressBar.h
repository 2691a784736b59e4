// Shows a value from 0 to 1 by how much of a widget is seen: a filled sprite by its amount, any other by its size.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

class Widget;

enum class BarDirection { LeftToRight, RightToLeft, BottomToTop, TopToBottom };

class ProgressBar : public Component {
    DESCRIBED(ProgressBar, Component)

public:
    Ref<Widget> filled; // what grows with the value
    Ref<Widget> thumb;  // what stands at its end
    BarDirection direction = BarDirection::LeftToRight;

    float Value() const { return m_value; }
    // Stays within 0 and 1. The bar shows the new value before the notice, which comes only when it changed.
    void SetValue(float value);
    CallbackList<void(ProgressBar*, float)> onChange;

    // Puts the value on the widgets again, for example after their size changed.
    void Refresh();

    void OnEnable() override;

protected:
    bool IsVertical() const { return direction == BarDirection::BottomToTop || direction == BarDirection::TopToBottom; }
    bool IsInverted() const { return direction == BarDirection::RightToLeft || direction == BarDirection::TopToBottom; }
    // The full length of the bar, in the space of its object: from the end where the value is 0.
    struct Track {
        Vector3 from, to;
    };
    Track GetTrack();
    // Puts the widgets where they belong; the value has changed.
    virtual void Show();

private:
    void Measure();
    void ShowFilled();

    float m_value = 0;
    bool m_isMeasured = false;
    Vector3 m_trackStart{0};
    Vector3 m_trackEnd{0};
    Vector2 m_fullSize{0, 0}; // of the widget that grows
};

} // namespace engine
