// Rows of a list of any length. As many as can be seen stand for all; the page fills them whenever the list asks.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "client/ui/widgets/UIRecycleListExtend.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Panel.h"

namespace client {

// Makes them from a template, each as a Row around its object (XUIItemBase).
template <class Row>
std::vector<std::unique_ptr<Row>> MakeRows(UIRecycleListExtend& list, const SceneObject& rowTemplate) {
    constexpr int atBothEdges = 2;
    std::vector<std::unique_ptr<Row>> rows;
    const Panel* panel = list.Owner().GetComponentAbove<Panel>();
    int height = panel ? ToInt(panel->ClipSize().y) : 0;
    for (int i = 0; i < height / std::max(list.itemSize, 1) + atBothEdges; ++i) {
        SceneObject* object = Copy(rowTemplate, &list.Owner());
        object->SetName("row" + std::to_string(i));
        object->SetActive(true);
        rows.push_back(std::make_unique<Row>());
        rows.back()->initUI(object);
    }
    list.isCenter = false;
    return rows;
}

template <class Row>
Row* RowAround(const std::vector<std::unique_ptr<Row>>& rows, const SceneObject* object) {
    auto row = std::ranges::find_if(rows, [object](const auto& one) { return one->gameObject == object; });
    return row == rows.end() ? nullptr : row->get();
}

// After the entries have changed. The list stays where it is scrolled to, or goes back to its start.
inline void ShowEntries(UIRecycleListExtend& list, int count, bool keepsPlace) {
    bool wasFull = list.maxIndex + 1 >= list.Owner().ChildCount(); // fewer stand elsewhere
    list.minIndex = 0;
    list.maxIndex = count - 1;
    list.SetIndexForStartPos(0);
    if (keepsPlace && wasFull)
        list.TryKeepPosition();
    list.ReStart();
}

} // namespace client
