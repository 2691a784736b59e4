/*
 * Shows a long line of entries with a few rows, the children of its object. Wrap compares each row
 * with the middle of the panel's view and moves one that is too far off by whole lengths of the
 * line, so that it comes in again at the other side. A row's position alone tells which entry it
 * stands for; onShowRow gets that number after each move and has to fill the row.
 */
#include "engine/widgets/RecyclingList.h"

#include <cmath>

#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

DESCRIBE(RecyclingList) {
    FIELD(itemSize);
    FIELD(minIndex);
    FIELD(maxIndex);
    FIELD(hidesOutside);
    FIELD(onShowRow);
    METHOD(Reset);
    METHOD(Refresh);
    METHOD(Wrap);
    METHOD(RealIndex);
}

ScrollView* RecyclingList::GetScrollView() const {
    Panel* panel = Panel::Of(Owner());
    return panel ? panel->GetComponent<ScrollView>() : nullptr;
}

bool RecyclingList::IsHorizontal() const {
    ScrollView* view = GetScrollView();
    return view && view->axis == ScrollAxis::Horizontal;
}

// A copy, so that a handler that adds or removes children can't upset the loops over the rows.
std::vector<SceneObject*> RecyclingList::Rows() const {
    return {Owner().Children().begin(), Owner().Children().end()};
}

// The nearest whole number of items from the list's origin. Vertical rows run downward, so their
// numbers are negative: with an itemSize of 100, a row at y -300 is entry -3.
int RecyclingList::RealIndex(const SceneObject& row) const {
    float place = IsHorizontal() ? row.LocalPosition().x : row.LocalPosition().y;
    return static_cast<int>(std::lround(place / static_cast<float>(std::max(itemSize, 1))));
}

void RecyclingList::OnEnable() {
    if (Panel* panel = Panel::Of(Owner()))
        panel->onClipMove.AddOnce({this, &RecyclingList::HandleMove});
}

void RecyclingList::OnStart() {
    // Wrap reports only the rows that it moves; Refresh then reports all of them at their final
    // places.
    Wrap();
    Refresh();
}

void RecyclingList::Refresh() {
    std::vector<SceneObject*> rows = Rows();
    for (size_t i = 0; i < rows.size(); ++i)
        ShowRow(*rows[i], static_cast<int>(i));
}

void RecyclingList::Reset() {
    std::vector<SceneObject*> rows = Rows();
    for (size_t i = 0; i < rows.size(); ++i) {
        float place = static_cast<float>(itemSize) * static_cast<float>(i);
        rows[i]->SetLocalPosition(IsHorizontal() ? Vector3(place, 0, 0) : Vector3(0, -place, 0));
        rows[i]->SetActive(true);
    }
    if (ScrollView* view = GetScrollView())
        view->ResetPosition();
}

void RecyclingList::Wrap() {
    Panel* panel = Panel::Of(Owner());
    std::vector<SceneObject*> rows = Rows();
    if (!panel || rows.empty() || itemSize <= 0)
        return;
    int axis = IsHorizontal() ? 0 : 1;
    std::array<Vector3, 4> corners = panel->WorldCorners();
    // Brought into the list's own space, where they can be compared with the rows' local
    // positions.
    float low = Owner().PointToLocal(corners[0])[axis];
    float high = Owner().PointToLocal(corners[2])[axis];
    float length = static_cast<float>(itemSize) * static_cast<float>(rows.size());
    bool reachedEnd = false;
    // The |= doesn't stop at the first true, so every row is wrapped even after an end was found.
    for (size_t i = 0; i < rows.size(); ++i)
        reachedEnd |= !WrapRow(*rows[i], static_cast<int>(i), (low + high) / 2, length);

    float margin = static_cast<float>(itemSize);
    for (SceneObject* row : rows) {
        float place = row->LocalPosition()[axis];
        bool inView = place > low - margin && place < high + margin;
        // A pressed row stays, or the drag that began on it would end. At the ends all stay, so that the scroll view
        // finds its way back to them.
        if (hidesOutside && !WidgetTouches::IsPressed(*row))
            row->SetActive(inView || reachedEnd);
    }
    // In the middle of the entries the rows follow the finger without end.
    if (ScrollView* view = GetScrollView(); view && minIndex != maxIndex)
        view->restricts = reachedEnd;
}

// Returns false if the row met a place without an entry, even when it could still move part of the
// way.
bool RecyclingList::WrapRow(SceneObject& row, int index, float middle, float length) {
    int axis = IsHorizontal() ? 0 : 1;
    Vector3 position = row.LocalPosition();
    float place = position[axis];
    if (std::abs(place - middle) <= length / 2)
        return true;
    // A fast flick may have passed the whole line several times. At the ends of the entries a row goes as far as it
    // can.
    float times = std::round((middle - place) / length);
    // With 10 rows of 100, a middle of -2000 and a row at 0, times is -2 and entry -20 is tried
    // first, then -10. When times gets to 0 the row stays where it is and keeps its content.
    bool exists = true;
    while (times != 0) {
        position[axis] = place + times * length;
        if (Exists(static_cast<int>(std::lround(position[axis] / static_cast<float>(itemSize)))))
            break;
        exists = false;
        times -= times > 0 ? 1 : -1;
    }
    if (times != 0) {
        // The position has to be set first, as ShowRow reads the entry's number from it.
        row.SetLocalPosition(position);
        ShowRow(row, index);
    }
    return exists;
}

void RecyclingList::ShowRow(SceneObject& row, int index) {
    onShowRow(&row, index, RealIndex(row));
}

} // namespace engine
