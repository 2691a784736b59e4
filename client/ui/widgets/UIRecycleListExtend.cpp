/*
 * Makes a few row objects stand for whatever part of a long list is in view. Start collects the
 * children, chooses the first entry, places and fills the rows and scrolls to them; after that
 * OnMove lets the rows follow the view. A row's place tells its entry, so rows are placed before
 * they are filled. Distances are reckoned along the scroll direction, which Way and AlongWay
 * translate from and to x or negated y.
 */
#include "client/ui/widgets/UIRecycleListExtend.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Spring.h"
#include "engine/widgets/Panel.h"

namespace client {

namespace {

constexpr float pagingStrength = 20;
constexpr float nearlyThere = 0.5f; // less than that of an entry isn't seen

// Ranges and sizes come from templates and scripts, so they may be as large as an int can be.
int ToIndex(int64_t index) {
    return static_cast<int>(
        std::clamp<int64_t>(index, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// Widened before std::abs, since the smallest int has no positive counterpart: -2147483648 becomes
// 2147483648 and is then held at 2147483647.
int Absolute(int index) {
    return ToIndex(std::abs(int64_t{index}));
}

} // namespace

// --- Where rows and view are ---

std::vector<SceneObject*> UIRecycleListExtend::Rows() const {
    std::vector<SceneObject*> rows;
    rows.reserve(mChildren.size());
    for (const Ref<SceneObject>& child : mChildren) {
        if (child && child->Parent() == &Owner())
            rows.push_back(child.Get());
    }
    return rows;
}

// Signed for the local axis: 100 becomes -100 in a vertical list, where y falls from entry to
// entry.
float UIRecycleListExtend::Step() const {
    float size = RecyclingList::Step();
    return IsHorizontal() ? size : -size;
}

int UIRecycleListExtend::GetRealIndex(const Vector3& position) const {
    return ToInt(std::round((IsHorizontal() ? position.x : position.y) / RecyclingList::Step()));
}

int UIRecycleListExtend::GetRealIndex_abs(const Vector3& position) const {
    int index = GetRealIndex(position);
    return IsHorizontal() ? index : Absolute(index);
}

int UIRecycleListExtend::GetRealIndex(const SceneObject& item) const {
    int index = GetRealIndex(item.LocalPosition());
    // Folds the index into 0 to minIndex; with both limits at 0 the count is 1 and each place
    // gives entry 0. The count is added before the second % because the first keeps the sign of a
    // negative index.
    if (int64_t count = int64_t{minIndex} + 1; !isLoop && minIndex == maxIndex && count > 0)
        index = static_cast<int>((index % count + count) % count);
    return IsHorizontal() ? index : Absolute(index);
}

// In the owner's local space, to be comparable with row positions. Which of the two opposite
// corners comes first depends on the direction, hence min and max.
UIRecycleListExtend::Span UIRecycleListExtend::ViewSpan() const {
    Panel* panel = GetPanel();
    if (!panel)
        return {0, 0};
    std::array<Vector3, 4> corners = panel->WorldCorners();
    float low = Way(Owner().PointToLocal(corners[0]));
    float high = Way(Owner().PointToLocal(corners[2]));
    return {std::min(low, high), std::max(low, high)};
}

float UIRecycleListExtend::GetPanelWidth() const {
    Span view = ViewSpan();
    return view.end - view.start;
}

// Six rows of 100 give 600 for entries 0 to 49 but 400 for entries 0 to 3, and 0 when maxIndex
// lies below minIndex.
int64_t UIRecycleListExtend::UsedLength() const {
    int64_t entries = int64_t{maxIndex} - minIndex + 1;
    return itemSize * (IsEndless() ? RowCount() : std::clamp<int64_t>(entries, 0, RowCount()));
}

int UIRecycleListExtend::LastStart() const {
    return ToIndex(int64_t{maxIndex} - RowCount() + 1);
}

// Covers the whole range, not just the rows at hand, with half a row beyond the outermost centres:
// entries 0 to 9, 100 long and 100 apart, reach from -50 to 950.
Bounds UIRecycleListExtend::BoxOfEntries() {
    if (IsEndless() || maxIndex < minIndex)
        return {};
    Bounds box;
    box.Add(AlongWay(static_cast<float>(minIndex) * RecyclingList::Step() - Half()));
    box.Add(AlongWay(static_cast<float>(maxIndex) * RecyclingList::Step() + Half()));
    return box.Transformed(GetScrollView()->Owner().WorldToLocal() * Owner().LocalToWorld());
}

// --- Starting ---

void UIRecycleListExtend::ReStart() {
    SetEnabled(true);
    if (!mFirstTime)
        Start();
}

// The sort comes first because the later steps count and place what it collected. mFirstTime falls
// last, so that OnMove stays idle during the first layout; without a scroll view it remains set.
void UIRecycleListExtend::Start() {
    if (!GetScrollView())
        return;
    SortBasedOnScrollMovement();
    UpdatePosition();
    WrapContent();
    UpdateEnable();
    mFirstTime = false;
}

// Reads the children anew, so rows added or removed count from here on. Being stable, the sort
// leaves rows that share one place in their order as children.
void UIRecycleListExtend::SortBasedOnScrollMovement() {
    mChildren.assign(Owner().Children().begin(), Owner().Children().end());
    std::stable_sort(mChildren.begin(), mChildren.end(), [this](const auto& a, const auto& b) {
        return Way(a->LocalPosition()) < Way(b->LocalPosition());
    });
}

void UIRecycleListExtend::SortAlphabetically() {
    mChildren.assign(Owner().Children().begin(), Owner().Children().end());
    std::stable_sort(mChildren.begin(), mChildren.end(),
                     [](const auto& a, const auto& b) { return a->Name() < b->Name(); });
    PlaceRows(0);
}

// Kept twice because a start may lower indexForStartPos to what the rows can cover, while
// UpdateScrollViewPosition still needs to know what was asked for.
void UIRecycleListExtend::SetIndexForStartPos(int index) {
    indexForStartPos = index;
    indexForStartPos_original = index;
    tryKeepPosition = false;
}

void UIRecycleListExtend::TryKeepPosition() {
    tryKeepPosition = !mFirstTime; // before that, the rows stand nowhere
    UpdateCacheFirstIndex();
}

void UIRecycleListExtend::UpdateCacheFirstIndex() {
    SortBasedOnScrollMovement();
    cacheFirstIndex = mChildren.empty() ? -1 : GetRealIndex(*mChildren.front());
}

void UIRecycleListExtend::UpdatePosition() {
    // ChooseStart goes first, as it may drop the wish to keep the position; the exchange then uses
    // that wish up, so it holds for one start. m_isPlacing keeps OnMove from wrapping a
    // half-finished layout. Rows that stay in place are filled again, too.
    indexForStartPos = ChooseStart();
    if (!std::exchange(tryKeepPosition, false)) {
        m_isPlacing = true;
        PlaceRows(indexForStartPos);
        UpdateWrapContentPosition();
        UpdateScrollViewPosition();
        m_isPlacing = false;
    }
    std::vector<SceneObject*> rows = Rows();
    for (int i = 0; i < static_cast<int>(rows.size()); ++i) {
        SceneObject* row = rows[static_cast<size_t>(i)];
        int entry = ToIndex(int64_t{indexForStartPos} + i);
        row->SetActive(Exists(entry));
        if (Exists(entry))
            onInitializeItem(row, i, entry);
    }
}

// As near to what was asked for as entries are left to fill the rows.
int UIRecycleListExtend::ChooseStart() {
    int last = IsEndless() ? std::numeric_limits<int>::max() : LastStart();
    int start = tryKeepPosition ? std::max(cacheFirstIndex, 0) : indexForStartPos;
    // Had the first of six rows stood at 20 and maxIndex shrunk to 22, the last start would be 17:
    // the rows can't stay and are laid out from there.
    tryKeepPosition = tryKeepPosition && cacheFirstIndex >= 0 && cacheFirstIndex < last;
    start = std::min(start, last);
    // minIndex is applied after last because it must win when rows outnumber entries: 0 to 3 on
    // six rows make last -2, and the start 0.
    return IsEndless() ? start : std::max(start, minIndex);
}

void UIRecycleListExtend::PlaceRows(int start) {
    float place = static_cast<float>(start) * RecyclingList::Step();
    for (SceneObject* row : Rows()) {
        row->SetLocalPosition(AlongWay(place));
        place += RecyclingList::Step();
    }
}

// Unscrolled, entry 0 stands at the start of the view, or all entries in its middle.
void UIRecycleListExtend::UpdateWrapContentPosition() {
    float length = std::min(GetPanelWidth(), static_cast<float>(UsedLength()));
    // Reckoned from the middle of the view. With rows of 100 in a view of 500, a long list gets 50
    // - 250 = -200, so entry 0 begins at -250; three entries get 50 - 150 = -100 and stand at
    // -100, 0 and 100.
    Owner().SetLocalPosition(AlongWay(Half() - length * 0.5f));
}

void UIRecycleListExtend::UpdateScrollViewPosition() {
    ScrollView& view = *GetScrollView();
    view.Stop();
    float length = GetPanelWidth();
    int64_t rows = UsedLength();
    // Entries 0 to 49 on six rows of 100, asked for 47: the start is 44 and the target -4400. The
    // rows exceed a view of 500 by a whole row, so it becomes -4500 and 45 to 49 are seen.
    float target = -static_cast<float>(itemSize) * static_cast<float>(indexForStartPos);
    if (IsShort() && !isCenter) {
        target = static_cast<float>(rows / 2) - length * 0.5f;
    } else if (int last = LastStart(); indexForStartPos == last && indexForStartPos_original > last &&
                                       static_cast<float>(rows) - length >= static_cast<float>(itemSize))
        target -= static_cast<float>(itemSize); // what was asked for lies farther on than the first row can
    // The clip offset is how far it is scrolled, wherever the template has the view.
    Vector2 scrolled = GetPanel()->ClipOffset() * Vector2(view.Owner().LocalScale());
    // The move is relative, so what is already scrolled counts: at 300, a target of -4400 takes a
    // move of -4100.
    view.MoveBy(AlongWay(target + Way(Vector3(scrolled, 0))));
}

void UIRecycleListExtend::UpdateEnable() {
    ScrollView& view = *GetScrollView();
    view.SetEnabled(!IsShort());
    if (!IsHorizontal())
        view.restricts = !IsEndless();
    view.UpdateBars();
}

// --- Scrolling ---

void UIRecycleListExtend::OnMove(Panel*) {
    if (!mFirstTime && !m_isPlacing)
        WrapContent();
}

void UIRecycleListExtend::WrapContent() {
    if (IsShort())
        HideRowsOutside();
    else
        Wrap();
    UpdateScrollVisible();
}

void UIRecycleListExtend::UpdateItem(SceneObject* item, int index) {
    onInitializeItem(item, index, GetRealIndex(*item));
}

void UIRecycleListExtend::UpdateScrollVisible() {
    if (!onScrollUpdateVisible && !onScrollUpdateVisible2)
        return;
    // Crossed over on purpose: first stays above last if no row stands for an entry.
    int first = std::numeric_limits<int>::max();
    int last = std::numeric_limits<int>::min();
    for (const SceneObject* row : Rows()) {
        if (int entry = RealIndex(*row); Exists(entry)) {
            first = std::min(first, entry);
            last = std::max(last, entry);
        }
    }
    bool isEmpty = first > last;
    Span view = ViewSpan();
    // An arrow appears once the outermost entry is wholly out of view. With rows of 100, entry 0
    // ends at 50: a view that starts at 40 still shows some of it, one that starts at 50 doesn't.
    float farEdgeOfFirst = static_cast<float>(minIndex) * RecyclingList::Step() + Half();
    float nearEdgeOfLast = static_cast<float>(maxIndex) * RecyclingList::Step() - Half();
    leftVisilble = !isEmpty && (IsEndless() || farEdgeOfFirst < view.start + nearlyThere);
    rightVisible = !isEmpty && (IsEndless() || nearEdgeOfLast > view.end - nearlyThere);
    onScrollUpdateVisible(startEnd, leftVisilble);
    onScrollUpdateVisible2(startEnd, leftVisilble, isEmpty ? 0 : Absolute(first));
    onScrollUpdateVisible(farEnd, rightVisible);
    onScrollUpdateVisible2(farEnd, rightVisible, isEmpty ? 0 : Absolute(last));
}

void UIRecycleListExtend::ScrollByOne(int direction) {
    ScrollView* scrollView = GetScrollView();
    if (!scrollView)
        return;
    scrollView->Stop();
    Span view = ViewSpan();
    float edge = direction < 0 ? view.start : view.end;
    // Of two rows that are equally near to the edge, the one inside the view.
    const SceneObject* nearest = nullptr;
    std::pair<float, float> least;
    for (const SceneObject* row : Rows()) {
        float place = Way(row->LocalPosition());
        // Pairs compare by distance, then by place times direction. Going on with the edge at 500,
        // rows at 450 and 550 are equally near, and 450 wins; going back with the edge at 0, 50
        // beats -50.
        std::pair distance(std::abs(place - edge), place * static_cast<float>(direction));
        if (Exists(RealIndex(*row)) && (!nearest || distance < least)) {
            nearest = row;
            least = distance;
        }
    }
    if (!nearest)
        return;
    float way = static_cast<float>(itemSize);
    // With no entry beyond, only the hidden rest of the row is scrolled: centre 920, edge 900 and
    // half 50 make 70. A centre at 850 makes 0, and nothing moves.
    if (!Exists(int64_t{RealIndex(*nearest)} + direction))
        way = (Way(nearest->LocalPosition()) - edge) * static_cast<float>(direction) + Half();
    if (way <= 0)
        return;
    Vector3 target = scrollView->Owner().LocalPosition() - AlongWay(way * static_cast<float>(direction));
    Spring::Begin(scrollView->Owner(), target, pagingStrength);
}

DESCRIBE(UIRecycleListExtend) {
    self.Field<&UIRecycleListExtend::hidesOutside>("cullContent");
    FIELD(isLoop);
    FIELD(isCenter);
    FIELD(indexForStartPos);
    FIELD(onInitializeItem);
    FIELD(onScrollUpdateVisible);
    FIELD(onScrollUpdateVisible2);
    METHOD(ReStart);
    METHOD(SetIndexForStartPos);
    METHOD(TryKeepPosition);
    METHOD(UpdateCacheFirstIndex);
    METHOD(WrapContent);
    METHOD(SortBasedOnScrollMovement);
    METHOD(SortAlphabetically);
    METHOD(ScrollLeft);
    METHOD(ScrollRight);
    // The type picks one of two overloads.
    OVERLOAD(GetRealIndex, int(UIRecycleListExtend::*)(const SceneObject&) const);
}

DESCRIBE(XUIRecycleList) {
    METHOD(MyWrapContent);
}

} // namespace client
