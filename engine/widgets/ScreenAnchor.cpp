/*
 * Keeps an object at the middle, a side or a corner of the screen. Apply works out the place anew
 * from the side, the two offsets and the notch, without regard to where the object stood, so it
 * can be called at any time. Setters call it only while the anchor runs; otherwise the new setting
 * waits for OnEnable. A resize of the display or a new notch width goes to all running anchors
 * through ApplyAll.
 */
#include "engine/widgets/ScreenAnchor.h"

#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace engine {

DESCRIBE_ENUM(ScreenSide) {
    MEMBER(Center);
    MEMBER(Left);
    MEMBER(Right);
    MEMBER(Top);
    MEMBER(Bottom);
    MEMBER(TopLeft);
    MEMBER(TopRight);
    MEMBER(BottomLeft);
    MEMBER(BottomRight);
}

DESCRIBE(ScreenAnchor) {
    self.Field<&ScreenAnchor::m_side, &ScreenAnchor::SetSide>("side");
    self.Field<&ScreenAnchor::m_pixelOffset, &ScreenAnchor::SetPixelOffset>("pixelOffset");
    self.Field<&ScreenAnchor::m_shareOffset, &ScreenAnchor::SetShareOffset>("shareOffset");
    self.Field<&ScreenAnchor::m_leavesNotch, &ScreenAnchor::SetLeavesNotch>("leavesNotch");
    METHOD(Apply);
}

void ScreenAnchor::SetSide(ScreenSide side) {
    m_side = side;
    if (IsRunning())
        Apply();
}

void ScreenAnchor::SetPixelOffset(const Vector2& offset) {
    m_pixelOffset = offset;
    if (IsRunning())
        Apply();
}

void ScreenAnchor::SetShareOffset(const Vector2& offset) {
    m_shareOffset = offset;
    if (IsRunning())
        Apply();
}

void ScreenAnchor::SetLeavesNotch(bool leaves) {
    m_leavesNotch = leaves;
    if (IsRunning())
        Apply();
}

namespace {

// From the middle of the screen, where 1 is its edge.
Vector2 Direction(ScreenSide side) {
    switch (side) {
    case ScreenSide::Center:
        return {0, 0};
    case ScreenSide::Left:
        return {-1, 0};
    case ScreenSide::Right:
        return {1, 0};
    case ScreenSide::Top:
        return {0, 1};
    case ScreenSide::Bottom:
        return {0, -1};
    case ScreenSide::TopLeft:
        return {-1, 1};
    case ScreenSide::TopRight:
        return {1, 1};
    case ScreenSide::BottomLeft:
        return {-1, -1};
    case ScreenSide::BottomRight:
        return {1, -1};
    }
    // Reached only with a value outside the enumeration, which then counts as the center.
    return {0, 0};
}

} // namespace

void ScreenAnchor::Apply() {
    UIRoot* root = UIRoot::Of(Owner());
    if (!root)
        return;
    // The camera of the widgets looks at the world's origin, wherever the root stands.
    Vector2 direction = Direction(m_side);
    float pixel = root->Owner().WorldScale().y;
    // The pixel offset is measured in units of the parent, so it grows with the parent's scale;
    // the notch below is measured in units of the root.
    float pixelAround = Owner().Parent() ? Owner().Parent()->WorldScale().y : pixel;
    // The share is doubled because it counts in whole views, while HalfView gives half of one.
    // With a half width of 2, the left side and a share of 0.25, x is 2 * (-1 + 0.5) = -1, a
    // quarter of the width in from the edge.
    Vector2 place =
        UICamera::HalfView(Owner().Layer()) * (direction + 2.0f * m_shareOffset) + m_pixelOffset * pixelAround;
    // Moves inward from the left or right; direction.x is 0 for Center, Top and Bottom, which stay
    // in place.
    if (m_leavesNotch)
        place.x -= direction.x * s_notch * pixel;
    Owner().SetPosition({place, Owner().Position().z});
}

void ScreenAnchor::ApplyAll() {
    for (ScreenAnchor* anchor : Scene::FindComponents<ScreenAnchor>()) {
        if (anchor->IsRunning())
            anchor->Apply();
    }
}

void ScreenAnchor::SetNotch(float width) {
    s_notch = width;
    ApplyAll();
}

void ScreenAnchor::OnEnable() {
    // A static is set up only once, so the first anchor enabled registers ApplyAll on behalf of
    // all; one entry per anchor would place them all many times over.
    [[maybe_unused]] static const bool joined = (Display::OnResize(ApplyAll), true);
    Apply();
}

} // namespace engine
