// A scroll view's list of any length on a few row objects, which are its children. It counts entries 0, 1, 2 to the
// right or downwards. The owner sets the range and what fills a row, then calls ReStart, and again whenever the data
// has changed:
//
//     list->minIndex = 0;
//     list->maxIndex = count - 1;
//     list->onInitializeItem = Callback<void(SceneObject*, int, int)>(this, &GuildList::FillRow);
//     list->ReStart();
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/widgets/lists/RecyclingList.h"

namespace client {

class UIRecycleListExtend : public engine::RecyclingList {
    DESCRIBED(UIRecycleListExtend, engine::RecyclingList)

public:
    // Without an end when minIndex and maxIndex are equal, too. Otherwise that is a single entry.
    bool isLoop = false;
    bool isCenter = true; // rows that don't fill the view stand in its middle, not at its start

    // Row, its number among the rows, entry. It takes the place of onShowRow.
    Callback<void(SceneObject* item, int wrapIndex, int realIndex)> onInitializeItem;
    // After each movement, for either end: whether entries lie beyond it, where the owner shows an arrow. The second
    // one also tells the entry of the last row there.
    static constexpr uint8_t startEnd = 0; // left or top
    static constexpr uint8_t farEnd = 1;
    Callback<void(uint8_t end, bool show)> onScrollUpdateVisible;
    Callback<void(uint8_t end, bool show, int index)> onScrollUpdateVisible2;

    bool leftVisilble = false; // as last told
    bool rightVisible = false;

    int indexForStartPos = 0; // the entry that a start shows first

    // Lays the rows out from there and fills them.
    void ReStart();
    virtual void Start();

    // The next start begins with this entry, or leaves the rows where they are.
    void SetIndexForStartPos(int index);
    void TryKeepPosition();
    void UpdateCacheFirstIndex();

    // Brings the rows to where the view is now.
    void WrapContent();
    // Takes the children in the order in which they stand.
    void SortBasedOnScrollMovement();
    // Rows in the order of their names, from entry 0 on.
    void SortAlphabetically();

    // One entry back or on; at the last one only as far as its edge. For the buttons of a template.
    void ScrollLeft() { ScrollByOne(-1); }
    void ScrollRight() { ScrollByOne(1); }

    int GetRealIndex(const SceneObject& item) const;
    // Without the limits of a single entry, and downwards below 0.
    int GetRealIndex(const Vector3& position) const;
    int GetRealIndex_abs(const Vector3& position) const;
    // The length of the view in the list's own units.
    float GetPanelWidth() const;

    void OnStart() override { Start(); }
    void OnMove(Panel* panel) override;

protected:
    virtual void UpdateItem(SceneObject* item, int index);
    void ShowRow(SceneObject& row, int index) override { UpdateItem(&row, index); }

    std::vector<SceneObject*> Rows() const override;
    float Step() const override;
    bool IsEndless() const override { return isLoop && minIndex == maxIndex; }
    Bounds BoxOfEntries() override;

private:
    // The way of the view runs from its start to its far end, whichever way that is.
    float Way(const Vector3& position) const { return IsHorizontal() ? position.x : -position.y; }
    Vector3 AlongWay(float way) const { return IsHorizontal() ? Vector3(way, 0, 0) : Vector3(0, -way, 0); }
    struct Span {
        float start, end;
    };
    Span ViewSpan() const;

    int RowCount() const { return static_cast<int>(mChildren.size()); }
    // Of the rows that stand for an entry.
    int64_t UsedLength() const;
    // The last entry that the first row can stand for while all others have one, too.
    int LastStart() const;
    bool IsShort() const { return GetPanelWidth() > static_cast<float>(UsedLength()); }
    float Half() const { return static_cast<float>(itemSize / 2); }

    void UpdatePosition();
    int ChooseStart();
    void PlaceRows(int start);
    void UpdateWrapContentPosition();
    void UpdateScrollViewPosition();
    void UpdateEnable();
    void UpdateScrollVisible();
    void ScrollByOne(int direction);

    std::vector<Ref<SceneObject>> mChildren;
    int cacheFirstIndex = -1;
    int indexForStartPos_original = 0; // as it was asked for
    bool tryKeepPosition = false;
    bool mFirstTime = true;
    bool m_isPlacing = false; // the view moves only because the rows are laid out
};

// A list with the engine's own count (0, -1, -2 downwards) that leaves its rows alone as long as it has no range.
class XUIRecycleList : public engine::RecyclingList {
    DESCRIBED(XUIRecycleList, engine::RecyclingList)

public:
    void MyWrapContent() {
        if (minIndex != maxIndex)
            Wrap();
    }
    void OnMove(Panel* panel) override { MyWrapContent(); }
};

} // namespace client
