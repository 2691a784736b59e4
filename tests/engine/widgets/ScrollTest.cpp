/*
 * Checks scrolling with simulated fingers on a clipped view whose rows have colliders and buttons.
 * Presses, moves and releases go in through InputEvents and take effect as frames are stepped; the
 * view then moves its own object while the clip offset goes the other way. RecyclingListTest hangs
 * twelve rows into the same view and checks that they stand for a thousand entries. Many
 * expectations build on where the flicks before them left the view.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/ScrollBar.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/RecyclingList.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Spring.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

// A view of 200 × 300 in the middle of the screen.
class ScrollTest : public WidgetTest {
protected:
    ScrollTest() {
        SceneObject* object = Make("view", root);
        clip = object->AddComponent<Panel>();
        clip->SetClipRectangle({0, 0}, {200, 300});
        view = object->AddComponent<ScrollView>();
    }

    // Rows of 200 × 50 from the top down; each can be tapped and dragged.
    void AddRows(int count, SceneObject* parent) {
        for (int i = 0; i < count; ++i) {
            // Row 0 is centred on its parent and row i hangs 50 * i below it, the same spacing
            // that the recycling list gets as its itemSize.
            Sprite* row = Add(std::to_string(i), parent, 0, static_cast<float>(-50 * i));
            row->SetSize(200, 50);
            row->FitCollider();
            row->Owner().AddComponent<DragScroll>();
            row->Owner().AddComponent<Button>()->onClick.Add([this](SceneObject*) { ++clicks; });
        }
    }
    // 125 is half the view less half a row, 150 - 25, so the top of the first row meets the upper
    // edge of the view.
    SceneObject* MakeContent() { return Make("content", &view->Owner(), 0, 125); }

    // Moves a finger within a few frames and lifts it.
    static void Flick(float way, int frames = 3) {
        InputEvents::Press(0, ToScreen(0, 0));
        Frame::Step(0.02);
        for (int i = 1; i <= frames; ++i) {
            InputEvents::Move(0, ToScreen(0, way * static_cast<float>(i) / static_cast<float>(frames)));
            Frame::Step(0.02);
        }
        // The finger is lifted without a still frame after its last move, so the view keeps its
        // speed. Flick(100) passes 33, 67 and 100 on the way.
        InputEvents::Release(0);
        Frame::Step(0.02);
    }
    // 300 frames of 0.02 s are six seconds, which inertia and springs need to have ended by.
    static void Rest() {
        for (int i = 0; i < 300; ++i)
            Frame::Step(0.02);
    }
    float Scrolled() const { return view->Owner().LocalPosition().y; }

    Panel* clip;
    ScrollView* view;
    int clicks = 0;
};

TEST_F(ScrollTest, ScrollingMovesThePanelAndItsClipOffsetTheOtherWay) {
    AddRows(20, MakeContent());
    Vector3 corner = clip->WorldCorners()[0];
    view->MoveBy({0, 30, 0});
    EXPECT_EQ(view->Owner().LocalPosition(), Vector3(0, 30, 0));
    EXPECT_EQ(clip->ClipOffset(), Vector2(0, -30));
    EXPECT_NEAR(clip->WorldCorners()[0].y, corner.y, 1e-5f) << "the visible area stays";
}

TEST_F(ScrollTest, ADragByAButtonScrollsAndDoesntClick) {
    AddRows(20, MakeContent());
    int starts = 0, ends = 0, stops = 0;
    view->onDragStart.Add([&](ScrollView*) { ++starts; });
    view->onDragEnd.Add([&](ScrollView*) { ++ends; });
    view->onStopped.Add([&](ScrollView*) { ++stops; });
    Flick(100);
    float atRelease = Scrolled();
    EXPECT_GT(atRelease, 50);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(ends, 1);
    Rest();
    EXPECT_GT(Scrolled(), atRelease + 20) << "inertia carries on";
    // The view has to come to rest on a whole pixel.
    EXPECT_EQ(Scrolled(), std::round(Scrolled()));
    EXPECT_EQ(stops, 1);
    float rest = Scrolled();
    Rest();
    EXPECT_EQ(Scrolled(), rest) << "and runs out";
    InputEvents::Press(0, ToScreen(0, 0));
    Frame::Step(0.02);
    InputEvents::Release(0);
    Frame::Step(0.02);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(stops, 1) << "a tap is no movement";
}

TEST_F(ScrollTest, AListStandsStillUnderAFingerThatCarriesSomething) {
    SceneObject* content = MakeContent();
    AddRows(20, content);
    std::string heard;
    SceneObject* row = WidgetTouches::ObjectAt(ToScreen(0, 0));
    TouchListener& listener = TouchListener::Of(*row);
    listener.onNudge.Add([&](SceneObject*, Vector2 movement) {
        heard += fmt::format("nudge{} ", movement.y);
        // Said in answer to the nudge, this gives the touch to the row: its drag starts at once
        // and the list no longer follows the finger.
        WidgetTouches::Carry();
    });
    listener.onDragStart.Add([&](SceneObject*) { heard += "start "; });
    listener.onDrag.Add([&](SceneObject*, Vector2) { heard += "drag "; });
    listener.onDragEnd.Add([&](SceneObject*) { heard += "end "; });

    InputEvents::Press(0, ToScreen(0, 0));
    Frame::Step(0.02);
    for (float way : {1.0f, 100.0f}) {
        InputEvents::Move(0, ToScreen(0, way));
        Frame::Step(0.02);
    }
    InputEvents::Release(0);
    Rest();
    EXPECT_EQ(heard, "nudge1 start drag end ");
    EXPECT_EQ(Scrolled(), 0);

    heard.clear();
    // A single pixel is enough for a start and an end once something is carried. It has no drag
    // report between them, and it still counts as a drag, so the button isn't clicked.
    Flick(1, 1);
    EXPECT_EQ(heard, "nudge1 start end ");
    EXPECT_EQ(clicks, 0) << "however short the way";
    listener.onNudge.Clear();
    Flick(100);
    EXPECT_GT(Scrolled(), 50) << "the next finger scrolls again";
}

TEST_F(ScrollTest, ItSpringsBackAtTheEnds) {
    AddRows(20, MakeContent()); // 1000 high
    Flick(-200);
    EXPECT_LT(Scrolled(), -20) << "beyond the start it follows less far";
    Rest();
    EXPECT_EQ(Scrolled(), 0);
    // The way is 1000 - 300 = 700. Ten flicks of 300 ask for far more, and the view must settle on
    // exactly that value.
    for (int i = 0; i < 10; ++i)
        Flick(300);
    Rest();
    EXPECT_EQ(Scrolled(), 700);
    view->ResetPosition();
    EXPECT_EQ(Scrolled(), 0);
    view->SetEnabled(false);
    Flick(200);
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ScrollTest, ContentThatFitsStaysAtTheStart) {
    AddRows(3, MakeContent());
    // Three rows are 150 high in a view of 300.
    EXPECT_FALSE(view->NeedsScrolling());
    Flick(200);
    Rest();
    EXPECT_EQ(Scrolled(), 0);
}

TEST_F(ScrollTest, BarsReachExactlyOneAtTheEnd) {
    AddRows(20, MakeContent());
    auto* bar = Add("bar", root, 300)->Owner().AddComponent<ScrollBar>();
    bar->direction = BarDirection::TopToBottom;
    view->verticalBar = bar;
    std::vector<float> values;
    bar->onChange.Add([&](ProgressBar*, float value) { values.push_back(value); });
    Frame::Step(0);
    EXPECT_EQ(bar->Value(), 0);
    // The size of a bar is the visible share of the content, 300 / 1000.
    EXPECT_NEAR(bar->BarSize(), 0.3f, 0.001f);
    InputEvents::Press(0, ToScreen(0, 0));
    Frame::Step(0.02);
    InputEvents::Move(0, ToScreen(0, 50));
    Frame::Step(0.02);
    InputEvents::Move(0, ToScreen(0, 120));
    Frame::Step(0.02);
    EXPECT_FALSE(values.empty()) << "they report during the drag";
    InputEvents::Release(0);
    for (int i = 0; i < 10; ++i)
        Flick(300);
    Rest();
    EXPECT_EQ(bar->Value(), 1);
    bar->SetValue(0);
    EXPECT_NEAR(Scrolled(), 0, 0.01f) << "a bar that is moved scrolls";
}

TEST_F(ScrollTest, ItFollowsContentThatGrowsAndShrinks) {
    SceneObject* content = MakeContent();
    AddRows(20, content);
    auto* bar = Add("bar", root, 300)->Owner().AddComponent<ScrollBar>();
    view->verticalBar = bar;
    view->ScrollToShare({0, 1});
    EXPECT_EQ(Scrolled(), 700);
    for (int i = 10; i < 20; ++i)
        content->Child(i)->SetActive(false);
    // Ten rows are left, 500 high. The bar shows 300 / 500, and the furthest place shrinks from
    // 700 to 200.
    Frame::Step(0);
    EXPECT_NEAR(bar->BarSize(), 0.6f, 0.001f);
    EXPECT_EQ(Scrolled(), 200) << "the view never stays empty";
    // Row 9 is now 25 high, so the content ends 12.5 earlier and the furthest place would be
    // 187.5. The view must leave so small a change alone, or a pulsing row would shake the list.
    content->Child(9)->SetLocalScale({1, 0.5f, 1});
    Frame::Step(0);
    EXPECT_EQ(Scrolled(), 200) << "what beats at the end must not shake it";
    // The content reaches from the first active row to the last, gaps included, so this one row
    // makes it 1000 high again. The view stays at 200, which is now a share of 700.
    content->Child(19)->SetActive(true);
    Frame::Step(0);
    EXPECT_NEAR(bar->BarSize(), 0.3f, 0.001f);
    EXPECT_NEAR(bar->Value(), 200.0f / 700, 0.001f);
}

TEST_F(ScrollTest, WhoHearsTheEndOfADragMaySendItElsewhereOrHideIt) {
    AddRows(20, MakeContent());
    // The handler runs while the view is ending the drag. The reset has to win over the speed of
    // the finger, or the view would drift away from 0 during Rest().
    view->onDragEnd.Add([](ScrollView* ended) { ended->ResetPosition(); });
    Flick(200);
    Rest();
    EXPECT_EQ(Scrolled(), 0);
    view->onDragEnd.Set([](ScrollView* ended) { ended->Owner().Destroy(); });
    // The reference turns empty when the view is destroyed, where the plain pointer would dangle.
    Ref<ScrollView> gone = view;
    Flick(200);
    Rest();
    EXPECT_FALSE(gone);
}

TEST_F(ScrollTest, AnObjectIsCentredAsFarAsTheContentReaches) {
    SceneObject* content = MakeContent();
    AddRows(20, content);
    view->CenterOn(*content->Child(10), 0);
    // Row 10 lies 500 below row 0, which stands 125 above the middle. Row 19 would need 950 - 125
    // = 825 and row 0 would need -125; both are held within 0 to 700.
    EXPECT_NEAR(Scrolled(), 500 - 125, 0.01f);
    view->CenterOn(*content->Child(19), 0);
    EXPECT_NEAR(Scrolled(), 700, 0.01f);
    view->CenterOn(*content->Child(0));
    Rest();
    EXPECT_NEAR(Scrolled(), 0, 0.01f);
}

class RecyclingListTest : public ScrollTest {
protected:
    RecyclingListTest() {
        SceneObject* content = MakeContent();
        AddRows(12, content);
        list = content->AddComponent<RecyclingList>();
        list->itemSize = 50;
        // Indices run downwards from 0 to -999, which makes 1000 entries; entry -3 belongs at y =
        // -150.
        list->minIndex = -999;
        list->maxIndex = 0;
        // Added before the first frame, in which the list starts and reports its rows. Added
        // later, it would miss them and the map would stay empty.
        list->onShowRow.Add([this](SceneObject* row, int index, int realIndex) {
            EXPECT_EQ(row->IndexInParent(), index);
            shown[row] = realIndex;
            ++reports;
        });
        Frame::Step(0);
    }

    // What stands at each place of the view is the entry of that place.
    void CheckRows() {
        int seen = 0;
        for (SceneObject* row : list->Owner().Children()) {
            // For a row that was not reported, operator[] adds the entry 0, so the row fails here
            // unless it stands at 0.
            EXPECT_EQ(shown[row] * 50, row->LocalPosition().y);
            seen += row->IsActive() && clip->IsVisibleAt(row->Position());
        }
        // Six rows fit into 300. Four is the least, because the view may stand beyond an end just
        // after a flick.
        EXPECT_GE(seen, 4);
    }

    RecyclingList* list;
    std::map<SceneObject*, int> shown;
    int reports = 0;
};

TEST_F(RecyclingListTest, ADozenRowsStandForAThousandEntries) {
    EXPECT_EQ(shown[list->Owner().Child(3)], -3) << "downwards it runs 0, -1, -2";
    CheckRows();
    Flick(250, 5);
    Rest();
    EXPECT_GT(Scrolled(), 250);
    CheckRows();
    for (int i = 0; i < 300; ++i) {
        // Each flick covers more than the height of the view in a single move. 300 of them make
        // 96000, against 49700 to go, so the end is reached with the rows checked all along the
        // way.
        Flick(320, 1);
        CheckRows();
    }
    Rest();
    CheckRows();
    EXPECT_EQ(Scrolled(), 50 * 1000 - 300) << "the end of the entries";
    for (int i = 0; i < 300; ++i)
        Flick(-320, 1);
    Rest();
    CheckRows();
    EXPECT_EQ(Scrolled(), 0);
    EXPECT_EQ(list->Owner().ChildCount(), 12);
}

TEST_F(RecyclingListTest, ARowThatIsNowhereNearStaysThere) {
    SceneObject* row = list->Owner().Child(0);
    // Casting a float to int is undefined when the value is out of range or no number. Inside the
    // loop the calls just have to return; Reset() and Refresh() must then put the row back in
    // order.
    for (float place :
         {1e9f, -1e30f, std::numeric_limits<float>::infinity(), std::numeric_limits<float>::quiet_NaN()}) {
        row->SetLocalPosition({0, place, 0});
        list->Wrap();
        list->RealIndex(*row);
    }
    list->Reset();
    list->Refresh();
    CheckRows();
}

TEST_F(RecyclingListTest, BarsMeasureAllEntries) {
    auto* bar = Add("bar", root, 300)->Owner().AddComponent<ScrollBar>();
    view->verticalBar = bar;
    view->UpdateBars();
    // All 1000 entries count, 50000 high, and not just the 600 of the twelve rows. The way is
    // 50000 - 300 = 49700, and half of it 24850.
    EXPECT_NEAR(bar->BarSize(), 300.0f / 50000, 1e-4f);
    bar->SetValue(0.5f);
    EXPECT_NEAR(Scrolled(), 24850, 1);
    CheckRows();
    bar->SetValue(1);
    EXPECT_EQ(Scrolled(), 49700);
    CheckRows();

    // Most entries go while the player stands at the end.
    list->minIndex = -9;
    list->Refresh();
    // Ten entries are 500 high, so the end moves from 49700 to 200 and the view must come back
    // with it.
    EXPECT_EQ(Scrolled(), 200);
    EXPECT_NEAR(bar->BarSize(), 0.6f, 1e-3f);
    CheckRows();
}

TEST_F(RecyclingListTest, RowsWithoutAnEntryAreHiddenAndNotReported) {
    list->minIndex = -2;
    // The reports from the constructor are dropped, so the map holds just the rows that the three
    // remaining entries report.
    shown.clear();
    list->Reset();
    list->Refresh();
    EXPECT_EQ(shown.size(), 3u);
    for (SceneObject* row : list->Owner().Children())
        EXPECT_EQ(row->IsActive(), row->IndexInParent() <= 2);
    EXPECT_FALSE(view->NeedsScrolling());
}

TEST_F(RecyclingListTest, AGridMayPlaceTheRowsAnew) {
    auto* grid = list->Owner().AddComponent<Grid>();
    grid->cellHeight = 50;
    grid->limit = 1;
    grid->skipInactive = false;
    list->SetEnabled(false);
    list->SetEnabled(true);
    view->ScrollToShare({0, 1});
    // The grid stacks the rows from 0 down to -550, far from a view at 49700. The list has to
    // bring them back into sight and give each the entry of its new place.
    grid->Reposition();
    EXPECT_EQ(Scrolled(), 49700);
    CheckRows();
}

TEST_F(RecyclingListTest, BackAtTheStartRowNShowsEntryNWithoutAReport) {
    view->MoveBy({0, 5000, 0});
    CheckRows();
    reports = 0;
    // Row i gets entry -i silently here; the reports for all twelve come with Refresh().
    list->Reset();
    EXPECT_EQ(reports, 0);
    EXPECT_EQ(Scrolled(), 0);
    for (int i = 0; i < 12; ++i)
        EXPECT_EQ(list->RealIndex(*list->Owner().Child(i)), -i);
    list->Refresh();
    EXPECT_EQ(reports, 12);
    CheckRows();
}

TEST_F(ScrollTest, TheThumbOfALongWayCanStillBeDragged) {
    Sprite* track = Add("bar", root, 0, 200);
    track->SetSize(300, 10);
    track->FitCollider();
    auto* bar = track->Owner().AddComponent<ScrollBar>();
    bar->thumb = Add("thumb", &track->Owner());
    // A thousandth of 300 would be a thumb of 0.3 pixels; it is held at 30. With 15 on either
    // side, its centre runs from -135 to 135.
    bar->SetBarSize(0.001f);
    EXPECT_EQ(bar->thumb->Width(), 30);
    EXPECT_NEAR(bar->thumb->Owner().LocalPosition().x, -135, 0.01f) << "wholly on the track";
    bar->SetValue(1);
    EXPECT_NEAR(bar->thumb->Owner().LocalPosition().x, 135, 0.01f);
    // A press on the track away from the thumb sets the value by its place, here the middle.
    InputEvents::Press(0, ToScreen(0, 200));
    Frame::Step(0.02);
    EXPECT_NEAR(bar->Value(), 0.5f, 0.01f);
}

} // namespace engine
