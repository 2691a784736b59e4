/*
 * Sizes and places the thumb for the visible share and turns a touched point back into a value.
 * ThumbShare gives both directions the same length, so Show and ValueAt stay each other's inverse.
 */
#include "engine/widgets/inputs/ScrollBar.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/Widget.h"

namespace engine {

DESCRIBE(ScrollBar) {
    self.Field<&ScrollBar::m_barSize, &ScrollBar::SetBarSize>("barSize");
    FIELD(hidesWhenUnneeded);
    FIELD(shortestThumb);
}

void ScrollBar::SetBarSize(float size) {
    size = size > 0 ? std::min(size, 1.0f) : 0;
    if (size == m_barSize)
        return;
    m_barSize = size;
    if (!Owner().IsTemplate())
        Show();
}

float ScrollBar::ThumbShare() {
    Track track = GetTrack();
    float length = std::max(glm::length(track.to - track.from), 1.0f);
    // The share never falls below the bar size. On a track of 200 with a shortest thumb of 30, a
    // bar size of 0.05 becomes 0.15.
    return std::clamp(static_cast<float>(shortestThumb) / length, m_barSize, 1.0f);
}

void ScrollBar::Show() {
    Track track = GetTrack();
    if (!thumb)
        return;
    bool isNeeded = m_barSize < 1 || !hidesWhenUnneeded;
    thumb->SetEnabled(isNeeded);
    if (auto* groove = GetComponent<Widget>())
        groove->SetEnabled(isNeeded);
    Vector3 way = track.to - track.from;
    float share = ThumbShare();
    int length = ToInt(std::round(glm::length(way) * share));
    if (IsVertical())
        thumb->SetHeight(length);
    else
        thumb->SetWidth(length);
    // The middle travels only the part that the thumb leaves free. With a share of 0.2, values 0
    // and 1 put it at 0.1 and 0.9 of the track.
    Vector3 middle = track.from + way * (share / 2 + (1 - share) * Value());
    Vector2 offset = (Vector2(0.5f) - thumb->Pivot()) * Vector2(thumb->Width(), thumb->Height());
    thumb->Owner().SetPosition(Owner().PointToWorld(middle - Vector3(offset, 0)));
}

float ScrollBar::ValueAt(const Vector3& localPoint) {
    float share = ThumbShare();
    return share < 1 ? (Slider::ValueAt(localPoint) - share / 2) / (1 - share) : 0;
}

} // namespace engine
