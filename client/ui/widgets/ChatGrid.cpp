/*
 * Places the child rows one below another, then moves the whole stack so that it sits properly in
 * its view, and tells onReposition. A request through RepositionNow sets a flag and enables the
 * component; the next OnFrame does the work and disables it again, so an idle grid costs no
 * frames. Until OnStart has run, Reposition only keeps the request, which OnStart then fulfils.
 */
#include "client/ui/widgets/ChatGrid.h"

#include <utility>

#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Spring.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace client {

namespace {

// A row without that widget counts as 0 high, so the next row moves up to the edge of the one
// before.
int HeightOf(const SceneObject& row) {
    SceneObject* back = row.Find("back");
    auto* widget = back ? back->GetComponent<Widget>() : nullptr;
    return widget ? widget->Height() : 0;
}

} // namespace

void ChatGrid::RepositionNow(bool now) {
    if (!now)
        return;
    mReposition = true;
    SetEnabled(true);
}

void ChatGrid::Init() {
    if (std::exchange(mInitDone, true))
        return;
    mPanel = Owner().GetComponentAbove<Panel>();
    mDrag = Owner().GetComponentAbove<ScrollView>();
}

void ChatGrid::OnStart() {
    mStarted = true;
    // The first placing is done without springs, whatever the field says; the field gets its value
    // back afterwards.
    bool isSmooth = std::exchange(animateSmoothly, false);
    Reposition();
    animateSmoothly = isSmooth;
    SetEnabled(false);
}

void ChatGrid::OnFrame() {
    if (mReposition)
        Reposition();
    SetEnabled(false);
}

void ChatGrid::Reposition() {
    // Before the start this leaves the request standing; later it clears it, so OnFrame doesn't
    // repeat the work.
    mReposition = !mStarted;
    if (!mStarted)
        return;
    Init();
    PlaceRows();
    KeepInView();
    for (SceneObject* row : Owner().Children())
        row->SetLocalPosition(row->LocalPosition() + Vector3(0, 1, 0));
    onReposition();
}

// Rows hang by their middle.
void ChatGrid::PlaceRows() {
    constexpr float strength = 15;
    int way = 0;
    int heightBefore = 0;
    for (int i = 0; i < Owner().ChildCount(); ++i) {
        SceneObject* row = Owner().Child(i);
        if (hideInactive && !row->IsActive())
            continue;
        int height = HeightOf(*row);
        // Adds half of this row and half of the one before, so their edges meet. Heights 40 and 20
        // give 40, then 40 + 10 + 20 = 70: the first row spans 20 to 60, the second 60 to 80.
        // Subtracting the half rounds odd heights up.
        way += i == 0 ? height : height - height / 2 + heightBefore / 2;
        heightBefore = height;
        Vector3 place(0, -way, row->LocalPosition().z);
        if (animateSmoothly)
            Spring::Begin(*row, place, strength);
        else
            row->SetLocalPosition(place);
    }
}

void ChatGrid::KeepInView() {
    if (mDrag) {
        mDrag->UpdateBars();
        return mDrag->PullInside();
    }
    Bounds rows = mPanel ? WidgetBounds(Owner(), mPanel->Owner()) : Bounds();
    if (rows.IsEmpty() || !mPanel->Clips())
        return;
    std::array<Vector3, 4> view = mPanel->LocalCorners();
    // What is larger than the view must fill it, what is smaller must lie in it.
    Vector3 toLow = view[0] - rows.min, toHigh = view[2] - rows.max;
    // The smallest move that is enough. On one axis, with a view from 0 to 100, rows from -30 to
    // 50 give 30 and 50, so they move by 30; rows from 20 to 60 give -20 and 40, so they stay.
    Vector3 way = glm::clamp(Vector3(0), glm::min(toLow, toHigh), glm::max(toLow, toHigh));
    way.z = 0;
    const SceneObject& panel = mPanel->Owner();
    Owner().SetPosition(Owner().Position() + panel.PointToWorld(way) - panel.Position());
}

int ChatGrid::SortByName(const SceneObject& a, const SceneObject& b) {
    // Compares character by character, so "row10" comes before "row2".
    return a.Name().compare(b.Name());
}

DESCRIBE(ChatGrid) {
    FIELD(hideInactive);
    FIELD(animateSmoothly);
    FIELD(onReposition);
    PROPERTY(repositionNow, IsRepositionAsked, RepositionNow);
    METHOD(Reposition);
    METHOD(SortByName);
}

} // namespace client
