/*
 * Lets six lines of slots stand for a box of any length. Create copies the template's first line,
 * makes the slots of all lines and listens to the recycling list. When the list moves a line to
 * another row, FillLine works out which places its slots now show and calls the window's fill
 * function for each.
 */
#include "client/slots/lines/SlotLines.h"

#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Spring.h"
#include "engine/widgets/Panel.h"

namespace client {

void SlotLines::Create(SceneObject* list, int rowCount, const MakeSlot& make, Fill fill) {
    m_list = list ? list->GetComponent<engine::RecyclingList>() : nullptr;
    SceneObject* first = list ? list->Find("List0") : nullptr;
    m_slots.clear();
    m_rowCount = rowCount;
    m_fill = std::move(fill);
    if (!m_list || !first)
        return;
    // Counting starts at 1 because the template brings "List0" itself; five copies make six lines.
    for (int line = 1; line < LineCount; ++line)
        Copy(*first, list)->SetName("List" + std::to_string(line));
    for (SceneObject* line : list->Children()) {
        for (int column = 0; column < rowCount; ++column)
            m_slots.push_back(make(*line, column));
        if (auto* grid = line->GetComponent<engine::Grid>())
            grid->Reposition();
    }
    m_list->onShowRow.Add({this, &SlotLines::FillLine});
}

void SlotLines::FillLine(SceneObject*, int index, int realIndex) {
    // With 5 columns, index 1 and realIndex -7 fill slots 5 to 9 with places 35 to 39.
    int line = std::abs(realIndex); // downwards it counts below 0
    for (int column = 0; column < m_rowCount; ++column) {
        auto slot = static_cast<size_t>(index * m_rowCount + column);
        if (slot < m_slots.size())
            m_fill(*m_slots[slot], line * m_rowCount + column);
    }
}

void SlotLines::Refresh() {
    // Cleared before the refresh, so a RefreshLater that comes while the list refreshes still
    // counts for the next Update.
    m_isStale = false;
    if (m_list)
        m_list->Refresh();
}

void SlotLines::ResetScroll() {
    if (!m_list)
        return;
    m_list->Reset();
    Refresh();
}

void SlotLines::ScrollTo(float way) {
    auto* view = m_list ? m_list->Owner().GetComponentAbove<ScrollView>() : nullptr;
    const Panel* panel = view ? view->GetComponent<Panel>() : nullptr;
    if (!panel)
        return;
    Vector3 start = view->Owner().LocalPosition();
    float furthest = std::max(0.0f, view->ContentBounds().Size().y - panel->ClipSize().y);
    Spring::Begin(view->Owner(), {start.x, std::min(way, furthest), start.z});
}

DESCRIBE(SlotLines) {}

} // namespace client
