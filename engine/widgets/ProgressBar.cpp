/*
 * Turns a value into the fill amount or size of one widget and the place of another. SetValue
 * limits and stores the value, then Show asks GetTrack for the two ends of the bar, fits the
 * filled widget and puts the thumb at the matching point between the ends. Ends and full size are
 * measured once, before the bar first changes a size, and later sizes are worked out from them,
 * not from the widget's present size.
 */
#include "engine/widgets/ProgressBar.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/widgets/Sprite.h"

namespace engine {

DESCRIBE_ENUM(BarDirection) {
    MEMBER(LeftToRight);
    MEMBER(RightToLeft);
    MEMBER(BottomToTop);
    MEMBER(TopToBottom);
}

DESCRIBE(ProgressBar) {
    FIELD(filled);
    FIELD(thumb);
    FIELD(direction);
    FIELD(onChange);
    self.Field<&ProgressBar::m_value, &ProgressBar::SetValue>("value");
    // A copy of a bar in use can't measure its full length any more.
    self.Field<&ProgressBar::m_isMeasured>("isMeasured");
    self.Field<&ProgressBar::m_trackStart>("trackStart");
    self.Field<&ProgressBar::m_trackEnd>("trackEnd");
    self.Field<&ProgressBar::m_fullSize>("fullSize");
    METHOD(Refresh);
}

void ProgressBar::OnEnable() {
    Show();
}

void ProgressBar::SetValue(float value) {
    value = value > 0 ? std::min(value, 1.0f) : 0; // what is no number is 0
    if (value == m_value)
        return;
    m_value = value;
    // A template only keeps the value: no widget is touched and no notice is sent.
    if (Owner().IsTemplate())
        return;
    Show();
    onChange(this, m_value);
}

// Takes the present size as the full one. A bar 200 wide that shows 0.5 at a width of 100 would
// count as 100 long from then on, so the widget needs its full size before this call.
void ProgressBar::Refresh() {
    m_isMeasured = false;
    Show();
}

// The widgets are measured once, while they still have their full size.
ProgressBar::Track ProgressBar::GetTrack() {
    if (!std::exchange(m_isMeasured, true))
        Measure();
    return {m_trackStart, m_trackEnd};
}

void ProgressBar::Measure() {
    auto* own = GetComponent<Widget>();
    Widget* measured = filled ? filled.Get() : own;
    if (!measured)
        return;
    m_fullSize = Vector2(measured->Width(), measured->Height());
    std::array<Vector3, 4> corners = measured->WorldCorners();
    for (Vector3& corner : corners)
        corner = Owner().PointToLocal(corner);
    // The middles of the two edges that end the bar: left and right, or bottom and top when it is
    // vertical.
    Vector3 low = (corners[0] + corners[IsVertical() ? 3 : 1]) / 2.0f;
    Vector3 high = (corners[2] + corners[IsVertical() ? 1 : 3]) / 2.0f;
    m_trackStart = IsInverted() ? high : low;
    m_trackEnd = IsInverted() ? low : high;
}

void ProgressBar::Show() {
    Track track = GetTrack();
    if (filled)
        ShowFilled();
    if (thumb)
        thumb->Owner().SetPosition(Owner().PointToWorld(track.from + (track.to - track.from) * m_value));
}

void ProgressBar::ShowFilled() {
    auto* sprite = dynamic_cast<Sprite*>(filled.Get());
    if (sprite && sprite->Kind() == SpriteKind::Filled)
        return sprite->SetFillAmount(m_value);
    int axis = IsVertical() ? 1 : 0;
    Vector2 size = m_fullSize;
    size[axis] = std::round(size[axis] * m_value);
    filled->SetEnabled(size[axis] > 0);
    filled->SetSize(ToInt(size.x), ToInt(size.y));
    // The end where the value is 0 stays in its place.
    float pivot = IsInverted() ? 1 - filled->Pivot()[axis] : filled->Pivot()[axis];
    // Uses the rounded size, so that the place fits what is drawn. With a track from 200 to 0, a
    // size of 50 and a pivot of 0.5, way is -50 and the pivot lands at 175.
    Vector3 way = m_fullSize[axis] > 0 ? (m_trackEnd - m_trackStart) * (size[axis] / m_fullSize[axis]) : Vector3(0);
    Vector3 place = filled->Owner().Position();
    Vector3 local = Owner().PointToLocal(place);
    local[axis] = m_trackStart[axis] + way[axis] * pivot;
    filled->Owner().SetPosition(Owner().PointToWorld(local));
}

} // namespace engine
