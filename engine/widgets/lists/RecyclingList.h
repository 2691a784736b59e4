// Lets a few row objects stand for many entries of a scroll view. It is the parent of the rows, which stand in a line
// with one distance; a row that drifts half the line's length away from the middle of the view jumps to the other end
// and is reported with the entry that it stands for now.
//
// The real index is the row's place in the line: 0, 1, 2 to the right, and 0, -1, -2 downwards.
#pragma once

#include "engine/objects/Geometry.h"
#include "engine/objects/SceneObject.h"

namespace engine {

class Layout;
class Panel;
class ScrollView;

class RecyclingList : public Component {
    DESCRIBED(RecyclingList, Component)

public:
    int itemSize = 100; // from one row to the next
    // The real indices that exist. Equal ones set no limit.
    int minIndex = 0;
    int maxIndex = 0;
    // Rows outside the view, and those beyond the real indices that exist, are deactivated.
    bool hidesOutside = true;
    // Row object, its index among the rows, real index.
    CallbackList<void(SceneObject*, int, int)> onShowRow;

    // Puts row n at place n and scrolls there; reports nothing.
    void Reset();
    // Reports every row that stands for an entry. Call it after the entries or their number have changed.
    void Refresh();
    // Moves the rows to where the view is now.
    void Wrap();

    int RealIndex(const SceneObject& row) const;

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

protected:
    // After each movement of the view.
    virtual void OnMove(Panel* panel) { Wrap(); }
    virtual void ShowRow(SceneObject& row, int index);

    // Children in the order in which they were made: row n among all stays row n.
    virtual std::vector<SceneObject*> Rows() const;
    // To the place of the next real index, along the way of the view.
    virtual float Step() const;
    virtual bool IsEndless() const { return minIndex == maxIndex; }
    // Of all that exist, in the space of the scroll view; empty when they have no limit.
    virtual Bounds BoxOfEntries();

    // Also while they are hidden.
    Panel* GetPanel() const;
    ScrollView* GetScrollView() const;
    bool IsHorizontal() const;
    bool Exists(int64_t realIndex) const { return IsEndless() || (realIndex >= minIndex && realIndex <= maxIndex); }
    void HideRowsOutside();

private:
    void HandleMove(Panel* panel) {
        if (IsEnabled())
            OnMove(panel);
    }
    void HandleLayout(Layout* layout) { Wrap(); }
    void WrapRow(SceneObject& row, int index, int count, float middle);

    Ref<ScrollView> m_view; // whose content it is
    Bounds m_firstEntry;    // the place that entry 0 takes
};

} // namespace engine
