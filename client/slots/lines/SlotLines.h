// The slots of a whole box in a scroll view, of which six lines stand for all. The template has a RecyclingList with
// the first line, "List0"; the window makes the slots of a line, and fills each with what lies at its place:
//
//     m_lines.Create(page->Find("ItemPanel/panel"), 5, MakeSlot, [this](XBaseActionIcon& slot, int place) { … });
//     m_lines.RefreshLater(); // whatever has changed
//     m_lines.Update();       // in each frame
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "client/slots/XBaseActionIcon.h"
#include "engine/widgets/lists/RecyclingList.h"

namespace client {

class SlotLines : public Object {
    DESCRIBED(SlotLines, Object)

public:
    static constexpr int LineCount = 6;

    using MakeSlot = std::function<std::unique_ptr<XBaseActionIcon>(SceneObject& line, int column)>;
    // Places count from 0, line after line.
    using Fill = std::function<void(XBaseActionIcon& slot, int place)>;

    void Create(SceneObject* list, int rowCount, const MakeSlot& make, Fill fill);

    void Refresh();
    // However often this is asked for, the slots are filled once.
    void RefreshLater() { m_isStale = true; }
    void Update() {
        if (m_isStale)
            Refresh();
    }
    // Back to the first line, filled.
    void ResetScroll();
    // Gently, by so many design pixels from the start, as far as the lines reach.
    void ScrollTo(float way);

private:
    void FillLine(SceneObject* line, int index, int realIndex);

    Ref<engine::RecyclingList> m_list;
    Fill m_fill;
    int m_rowCount = 0;
    std::vector<std::unique_ptr<XBaseActionIcon>> m_slots; // line by line
    bool m_isStale = false;
};

} // namespace client
