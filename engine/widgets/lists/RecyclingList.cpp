/*
 * Makes a few rows pass for a long line of entries. A row's position alone says which entry it
 * stands for, so no index is stored that could fall out of step. Movements of the panel and
 * placings by a layout lead to Wrap, which shifts far rows by whole line lengths and reports them
 * through ShowRow. Refresh reports the rows where they stand, and Reset lays them out anew. The
 * scroll view gets its content's size from BoxOfEntries, since the rows cover only a part of it.
 */
#include "engine/widgets/lists/RecyclingList.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/Layout.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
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

Panel* RecyclingList::GetPanel() const {
    return Owner().GetComponentAbove<Panel>();
}

ScrollView* RecyclingList::GetScrollView() const {
    Panel* panel = GetPanel();
    return panel ? panel->GetComponent<ScrollView>() : nullptr;
}

bool RecyclingList::IsHorizontal() const {
    ScrollView* view = GetScrollView();
    return view && view->axis == ScrollAxis::Horizontal;
}

std::vector<SceneObject*> RecyclingList::Rows() const {
    return {Owner().Children().begin(), Owner().Children().end()};
}

int RecyclingList::RealIndex(const SceneObject& row) const {
    float place = IsHorizontal() ? row.LocalPosition().x : row.LocalPosition().y;
    // With a step of 100, a row at y = -300 is entry -3; rounding absorbs small offsets.
    return ToInt(std::round(place / Step()));
}

float RecyclingList::Step() const {
    // At least 1, because RealIndex divides by it.
    return static_cast<float>(std::max(itemSize, 1));
}

void RecyclingList::OnEnable() {
    if (Panel* panel = GetPanel())
        panel->onClipMove.AddOnce({this, &RecyclingList::HandleMove});
    // A grid that places the rows knows nothing of how far the view is scrolled.
    if (auto* layout = GetComponent<Layout>())
        layout->onPlaced.AddOnce({this, &RecyclingList::HandleLayout});
    m_view = GetScrollView();
    if (m_view)
        m_view->wholeContent = [this] { return BoxOfEntries(); };
}

void RecyclingList::OnDisable() {
    // The function captured this object, so the view must not keep it after the list is disabled.
    if (m_view)
        m_view->wholeContent = nullptr;
}

// All entries are as large as the rows that were seen last.
Bounds RecyclingList::BoxOfEntries() {
    // An empty box tells the view that there are no ends to pull back to.
    if (IsEndless())
        return {};
    int axis = IsHorizontal() ? 0 : 1;
    Bounds first;
    for (const SceneObject* row : Owner().Children()) {
        Bounds box = WidgetBounds(*row, Owner());
        if (box.IsEmpty())
            continue;
        // Each box is shifted back by its row's own place, so all of them lie on entry 0 and the
        // sum is as large as the largest.
        Vector3 toFirst(0);
        toFirst[axis] = -row->LocalPosition()[axis];
        first.Add(Bounds{box.min + toFirst, box.max + toFirst});
    }
    // When no row has a size now, the box measured last stands in.
    if (first.IsEmpty())
        first = m_firstEntry;
    if (first.IsEmpty())
        return {};
    m_firstEntry = first;
    // With indices from -9 to 0 and a size of 100, the low end moves down by 900 and the high end
    // stays.
    first.min[axis] += static_cast<float>(minIndex) * static_cast<float>(itemSize);
    first.max[axis] += static_cast<float>(maxIndex) * static_cast<float>(itemSize);
    return first.Transformed(m_view->Owner().WorldToLocal() * Owner().LocalToWorld());
}

void RecyclingList::OnStart() {
    Wrap();
    Refresh();
}

void RecyclingList::Refresh() {
    HideRowsOutside();
    // The view adjusts to the new length before the indices are read, because moving it can give
    // rows other places.
    if (m_view)
        m_view->FollowContent();
    std::vector<SceneObject*> rows = Rows();
    for (size_t i = 0; i < rows.size(); ++i) {
        if (Exists(RealIndex(*rows[i])))
            ShowRow(*rows[i], static_cast<int>(i));
    }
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
    // Comes last, since resetting the view changes which rows lie inside.
    HideRowsOutside();
}

void RecyclingList::Wrap() {
    Panel* panel = GetPanel();
    std::vector<SceneObject*> rows = Rows();
    if (!panel || rows.empty() || itemSize <= 0)
        return;
    int axis = IsHorizontal() ? 0 : 1;
    std::array<Vector3, 4> corners = panel->WorldCorners();
    // Taken into the list's own space, where the rows' local positions can be compared with it.
    float middle = Owner().PointToLocal((corners[0] + corners[2]) / 2.0f)[axis];
    for (size_t i = 0; i < rows.size(); ++i)
        WrapRow(*rows[i], static_cast<int>(i), static_cast<int>(rows.size()), middle);
    HideRowsOutside();
}

void RecyclingList::HideRowsOutside() {
    Panel* panel = GetPanel();
    if (!panel || !hidesOutside)
        return;
    int axis = IsHorizontal() ? 0 : 1;
    std::array<Vector3, 4> corners = panel->WorldCorners();
    // One item more on each side, so a row whose origin has just left the view but which still
    // reaches into it stays active.
    auto margin = static_cast<float>(itemSize);
    float low = Owner().PointToLocal(corners[0])[axis] - margin;
    float high = Owner().PointToLocal(corners[2])[axis] + margin;
    for (SceneObject* row : Rows()) {
        float place = row->LocalPosition()[axis];
        // A pressed row stays, or the drag that began on it would end.
        if (!WidgetTouches::IsPressed(*row))
            row->SetActive(place > low && place < high && Exists(RealIndex(*row)));
    }
}

void RecyclingList::WrapRow(SceneObject& row, int index, int count, float middle) {
    int axis = IsHorizontal() ? 0 : 1;
    Vector3 position = row.LocalPosition();
    float length = static_cast<float>(itemSize) * static_cast<float>(count);
    float distance = middle - position[axis];
    if (std::abs(distance) <= length / 2 || !std::isfinite(distance))
        return;
    // An override of Step may be negative; the sign then keeps positive times pointing to higher
    // real indices.
    length *= Step() < 0 ? -1.0f : 1.0f;
    // A fast flick may have passed the whole line several times. At the ends of the entries a row goes as far as it
    // can.
    auto times = static_cast<int64_t>(std::round(std::clamp(distance / length, -1e9f, 1e9f)));
    // Ten rows of 100 make a line of 1000. A row at 0 with the middle at 2600 goes round(2.6) = 3
    // lines on, to entry 30; with a maxIndex of 25 it goes (25 - 0) / 10 = 2 lines, to entry 20.
    int64_t entry = RealIndex(row);
    bool isForwards = times > 0;
    if (!IsEndless())
        times = isForwards ? std::min(times, (maxIndex - entry) / count) : std::max(times, (minIndex - entry) / count);
    // For a row already beyond an end the limit can turn the direction round; such a row stays
    // where it is.
    bool isBackwards = (times > 0) != isForwards;
    if (times == 0 || isBackwards || !Exists(entry + times * count))
        return;
    position[axis] += static_cast<float>(times) * length;
    row.SetLocalPosition(position);
    ShowRow(row, index);
}

void RecyclingList::ShowRow(SceneObject& row, int index) {
    onShowRow(&row, index, RealIndex(row));
}

} // namespace engine
