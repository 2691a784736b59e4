/*
 * Shows a slider's value as a thumb that covers a share of the track. Setting the share redraws
 * it, except on a template, and ValueAt undoes the placing that Show does.
 */
#include "engine/widgets/ScrollBar.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/Widget.h"

namespace engine {

DESCRIBE(ScrollBar) {
    self.Field<&ScrollBar::m_barSize, &ScrollBar::SetBarSize>("barSize");
    FIELD(hidesWhenUnneeded);
}

void ScrollBar::SetBarSize(float size) {
    size = size > 0 ? std::min(size, 1.0f) : 0;
    if (size == m_barSize)
        return;
    m_barSize = size;
    if (!Owner().IsTemplate())
        Show();
}

void ScrollBar::Show() {
    Track track = GetTrack();
    if (!thumb)
        return;
    thumb->SetEnabled(m_barSize < 1 || !hidesWhenUnneeded);
    Vector3 way = track.to - track.from;
    int length = static_cast<int>(std::lround(glm::length(way) * m_barSize));
    if (IsVertical())
        thumb->SetHeight(length);
    else
        thumb->SetWidth(length);
    // The middle of the thumb travels only over what its length leaves free: with a bar size of
    // 0.25 and value 1 it lies at 0.125 + 0.75 = 0.875, so the thumb ends exactly at track.to.
    Vector3 middle = track.from + way * (m_barSize / 2 + (1 - m_barSize) * Value());
    Vector2 offset = (Vector2(0.5f) - thumb->Pivot()) * Vector2(thumb->Width(), thumb->Height());
    thumb->Owner().SetPosition(Owner().PointToWorld(middle - Vector3(offset, 0)));
}

float ScrollBar::ValueAt(const Vector3& localPoint) {
    return m_barSize < 1 ? (Slider::ValueAt(localPoint) - m_barSize / 2) / (1 - m_barSize) : 0;
}

} // namespace engine
