// Puts its object at a side or corner of the screen: when it is enabled, when it is changed and when the screen
// changes. In between others may move the object.
#pragma once

#include "engine/objects/SceneObject.h"

namespace engine {

enum class ScreenSide { Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight };

class ScreenAnchor : public Component {
    DESCRIBED(ScreenAnchor, Component)

public:
    ScreenSide Side() const { return m_side; }
    void SetSide(ScreenSide side);
    // From there to the right and up: in design pixels of what is around, and by a share of the screen's width and
    // height.
    const Vector2& PixelOffset() const { return m_pixelOffset; }
    void SetPixelOffset(const Vector2& offset);
    const Vector2& ShareOffset() const { return m_shareOffset; }
    void SetShareOffset(const Vector2& offset);

    // Whether it stands beside a notch; false for whoever sees to that himself.
    bool LeavesNotch() const { return m_leavesNotch; }
    void SetLeavesNotch(bool leaves);

    void Apply();
    // After the screen or its height in design pixels has changed.
    static void ApplyAll();
    // How many design pixels a notch takes, left and right.
    static void SetNotch(float width);

    void OnEnable() override;

private:
    ScreenSide m_side = ScreenSide::Center;
    Vector2 m_pixelOffset{0, 0};
    Vector2 m_shareOffset{0, 0};
    bool m_leavesNotch = true;
    static inline float s_notch = 0;
};

} // namespace engine
