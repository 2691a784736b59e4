/*
 * Puts a list that reuses eight row objects for far more entries through scrolling, resizing,
 * restarting and extreme settings. Open builds the view, the rows and the list, whose handlers
 * note what it last reported in entries, indices, arrows and ends. Seen combines the real places
 * of the rows with those notes, and CheckNoGap judges the result, so a wrong place and a wrong
 * fill both show. Flick and Rest run that check between frames and so catch gaps that later close
 * again.
 */
#include "client/ui/widgets/UIRecycleListExtend.h"
#include "engine/widgets/inputs/ScrollBar.h"
#include "engine/widgets/lists/ScrollView.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

// A view 300 long with eight rows, each 46 of its 50 long.
class RecycleListTest : public WidgetTest {
protected:
    void Open(ScrollAxis axis, int count, int rows = 8) {
        SceneObject* object = Make("view", root, 30, 20);
        clip = object->AddComponent<Panel>();
        clip->SetClipRectangle({0, 0}, {300, 300});
        view = object->AddComponent<ScrollView>();
        view->axis = axis;
        SceneObject* content = Make("content", object);
        for (int i = 0; i < rows; ++i) {
            Sprite* row = Add(std::to_string(i), content);
            row->SetSize(46, 46);
            row->FitCollider();
            // Lets a press on a row drag the view. Flick presses 10 from the middle of the view,
            // which in a list that has just opened falls on a picture and not between two.
            row->Owner().AddComponent<DragScroll>();
        }
        list = content->AddComponent<UIRecycleListExtend>();
        list->itemSize = 50;
        list->maxIndex = count - 1;
        list->onInitializeItem = [this](SceneObject* row, int index, int entry) {
            // Judged at each fill, also of rows out of view, which Seen skips. Entries of a loop
            // may pass both limits.
            EXPECT_TRUE(list->isLoop || (entry >= list->minIndex && entry <= list->maxIndex)) << entry;
            entries[row] = entry;
            indices[row] = index;
        };
        list->onScrollUpdateVisible = [this](uint8_t end, bool show) { arrows[end] = show; };
        list->onScrollUpdateVisible2 = [this](uint8_t end, bool, int entry) { ends[end] = entry; };
        list->TryKeepPosition(); // nothing stands anywhere yet, so it changes nothing
        Frame::Step(0);
    }

    void Resize(int count) {
        list->maxIndex = count - 1;
        list->ReStart();
        Frame::Step(0.02);
    }

    // Of the view, from its start; each with the entry that it was filled with.
    std::map<float, int> Seen() const {
        std::map<float, int> seen;
        bool isHorizontal = view->axis == ScrollAxis::Horizontal;
        for (SceneObject* row : list->Owner().Children()) {
            // A row's place is its middle, taken from the middle of the view at (30, 20). Adding
            // 150 counts from the edge and taking off 25, half a cell, gives the start of the
            // cell: -125 becomes 0. Vertical places are negated because y grows upwards.
            Vector3 place = root->PointToLocal(row->Position()) - Vector3(30, 20, 0);
            float start = (isHorizontal ? place.x : -place.y) + 150 - 25;
            // Cells that show 1 or less are left out, so rounding can't add a seventh to the six
            // that fill the view.
            if (row->IsActive() && start > -49 && start < 299)
                seen[std::round(start)] = entries.at(row);
        }
        return seen;
    }
    // The entries in view follow each other from edge to edge.
    void CheckNoGap() const {
        std::map<float, int> seen = Seen();
        // Ends the check before begin() is read from an empty map, so lists without entries can't
        // use it.
        ASSERT_FALSE(seen.empty());
        float place = seen.begin()->first;
        int entry = seen.begin()->second;
        for (auto [nextPlace, nextEntry] : seen) {
            EXPECT_NEAR(nextPlace, place, 1.01f);
            EXPECT_EQ(nextEntry, entry);
            place += 50;
            ++entry;
        }
        // An edge may stay bare only where the entries end. Three centred ones start at 75 with
        // entry 0, and stop at 225 with entry at 3, which is maxIndex + 1.
        EXPECT_TRUE(seen.begin()->first <= 1 || seen.begin()->second == 0) << seen.begin()->first;
        EXPECT_TRUE(place >= 299 || entry == list->maxIndex + 1) << place;
    }

    // A positive way pulls the content left or up, towards later entries. The list may still coast
    // afterwards, so Rest comes before exact places are compared.
    void Flick(float way) {
        bool isHorizontal = view->axis == ScrollAxis::Horizontal;
        auto at = [&](float share) {
            return isHorizontal ? ToScreen(40 - way * share, 20) : ToScreen(30, 30 + way * share);
        };
        InputEvents::Press(0, at(0));
        Frame::Step(0.02);
        InputEvents::Move(0, at(1));
        Frame::Step(0.02);
        CheckNoGap();
        InputEvents::Release(0);
        Frame::Step(0.02);
        CheckNoGap();
    }
    void Rest() const {
        for (int i = 0; i < 200; ++i) {
            Frame::Step(0.02);
            CheckNoGap();
        }
    }

    Panel* clip = nullptr;
    ScrollView* view = nullptr;
    UIRecycleListExtend* list = nullptr;
    // A refill replaces the old value, so a test that clears this first can count the rows filled
    // since then.
    std::map<SceneObject*, int> entries;
    std::map<SceneObject*, int> indices;
    std::map<int, bool> arrows;
    std::map<int, int> ends;
    CleanWorld world;
};

class RecycleListAxisTest : public RecycleListTest, public testing::WithParamInterface<ScrollAxis> {};
INSTANTIATE_TEST_SUITE_P(, RecycleListAxisTest, testing::Values(ScrollAxis::Horizontal, ScrollAxis::Vertical));

TEST_P(RecycleListAxisTest, AFlickThroughAThousandEntriesLeavesNoGap) {
    using Seen = std::map<float, int>;
    Open(GetParam(), 1000);
    EXPECT_EQ(RecycleListTest::Seen(), (Seen{{0, 0}, {50, 1}, {100, 2}, {150, 3}, {200, 4}, {250, 5}}));
    EXPECT_FALSE(arrows[0]);
    EXPECT_TRUE(arrows[1]);
    for (int i = 0; i < 5; ++i)
        Flick(280);
    EXPECT_TRUE(arrows[0]) << "mid-way, there is an arrow at each end";
    EXPECT_TRUE(arrows[1]);
    // The 155 pulls of 280 make 43400, but the end is 50000 - 300 = 49700 away, so coasting has to
    // bring the rest.
    for (int i = 0; i < 150; ++i)
        Flick(280);
    Rest();
    EXPECT_EQ(RecycleListTest::Seen(), (Seen{{0, 994}, {50, 995}, {100, 996}, {150, 997}, {200, 998}, {250, 999}}));
    EXPECT_TRUE(arrows[0]);
    EXPECT_FALSE(arrows[1]);
    EXPECT_EQ(ends[1], 999);

    for (int count : {3, 1}) {
        Resize(count);
        // Half the view less half the entries: 150 - 75 = 75 for three, 150 - 25 = 125 for one.
        float start = 150.0f - 25.0f * static_cast<float>(count);
        EXPECT_EQ(RecycleListTest::Seen().size(), static_cast<size_t>(count));
        EXPECT_EQ(RecycleListTest::Seen().begin()->first, start) << "in the middle";
        EXPECT_EQ(std::count_if(list->Owner().Children().begin(), list->Owner().Children().end(),
                                [](SceneObject* row) { return row->IsActive(); }),
                  count);
        Flick(200);
        Frame::Step(1);
        EXPECT_EQ(RecycleListTest::Seen().begin()->first, start) << "nothing scrolls";
        EXPECT_FALSE(arrows[0] || arrows[1]);
    }
    list->isCenter = false;
    Resize(3);
    EXPECT_EQ(RecycleListTest::Seen(), (Seen{{0, 0}, {50, 1}, {100, 2}}));

    Resize(1000);
    EXPECT_EQ(RecycleListTest::Seen(), (Seen{{0, 0}, {50, 1}, {100, 2}, {150, 3}, {200, 4}, {250, 5}}));
    Flick(280);
    Rest();
    EXPECT_GT(RecycleListTest::Seen().begin()->second, 0);
}

TEST_P(RecycleListAxisTest, ItOpensAtAnEntryAndKeepsItsPlace) {
    Open(GetParam(), 100);
    const struct {
        int asked, first;
    } cases[] = {{40, 40}, {92, 92}, {93, 93}, {99, 93}, {0, 0}};
    for (auto [asked, first] : cases) {
        list->SetIndexForStartPos(asked);
        list->ReStart();
        EXPECT_EQ(Seen().begin()->second, first) << asked;
        EXPECT_EQ(Seen().begin()->first, 0) << asked;
        CheckNoGap();
    }
    // 1015 is 20 cells and 15 more, so entry 20 starts at -15, and the rest shows whether a place
    // is kept exactly.
    view->MoveBy(GetParam() == ScrollAxis::Horizontal ? Vector3(-1015, 0, 0) : Vector3(0, 1015, 0));
    auto before = Seen();
    EXPECT_EQ(before.begin()->second, 20);
    entries.clear();
    list->TryKeepPosition();
    list->ReStart();
    EXPECT_EQ(Seen(), before);
    EXPECT_EQ(entries.size(), 8u) << "all are filled again";
    list->TryKeepPosition();
    Resize(12);
    EXPECT_EQ(Seen().begin()->second, 4) << "as near as the entries reach";
}

TEST_P(RecycleListAxisTest, ButtonsPageByOneAndAlignAtTheEnds) {
    Open(GetParam(), 10);
    // How far the content has moved: entry 3 at -40 gives -150 - 40 = -190.
    auto place = [&] { return -50.0f * static_cast<float>(Seen().begin()->second) + Seen().begin()->first; };
    auto press = [&](void (UIRecycleListExtend::*button)()) {
        (list->*button)();
        Rest();
        return place();
    };
    EXPECT_EQ(press(&UIRecycleListExtend::ScrollLeft), 0) << "nothing before the first entry";
    EXPECT_EQ(press(&UIRecycleListExtend::ScrollRight), -50);
    EXPECT_EQ(press(&UIRecycleListExtend::ScrollRight), -100);
    EXPECT_EQ(press(&UIRecycleListExtend::ScrollLeft), -50);
    // Goes from -50 to -190. Ten entries can move no further than 300 - 500 = -200, so a full step
    // of 50 would overshoot.
    view->MoveBy(GetParam() == ScrollAxis::Horizontal ? Vector3(-140, 0, 0) : Vector3(0, 140, 0));
    EXPECT_EQ(press(&UIRecycleListExtend::ScrollRight), -200) << "only as far as the edge of the last one";
    EXPECT_EQ(press(&UIRecycleListExtend::ScrollRight), -200);
}

TEST_F(RecycleListTest, ItIsFilledWhileItsWindowIsHidden) {
    Open(ScrollAxis::Vertical, 1000);
    // The rows now hold entries near 100, which the list of five no longer has.
    view->MoveBy({0, 5000, 0});
    root->SetActive(false);
    entries.clear();
    list->maxIndex = 4;
    list->ReStart();
    root->SetActive(true);
    Frame::Step(0.02);
    EXPECT_EQ(Seen().size(), 5u);
    EXPECT_EQ(entries.size(), 5u);
}

TEST_F(RecycleListTest, ItsBarSpansAllEntries) {
    Open(ScrollAxis::Vertical, 1000);
    auto* bar = Add("bar", root, 400)->Owner().AddComponent<ScrollBar>();
    view->verticalBar = bar;
    // The bar came after the list had opened, so it is updated by hand; it shows 300 of 50000, or
    // 0.006.
    view->UpdateBars();
    EXPECT_NEAR(bar->BarSize(), 0.006f, 1e-4f);
    bar->SetValue(1);
    CheckNoGap();
    EXPECT_EQ(Seen().rbegin()->second, 999);
    Resize(3);
    EXPECT_EQ(bar->Value(), 0);
    EXPECT_EQ(bar->BarSize(), 1);
}

TEST_P(RecycleListAxisTest, ItShrinksUnderAFingerAndWhileItCoasts) {
    Open(GetParam(), 1000);
    bool isHorizontal = GetParam() == ScrollAxis::Horizontal;
    auto at = [&](float way) { return isHorizontal ? ToScreen(100 - way, 20) : ToScreen(30, -60 + way); };
    for (int i = 0; i < 5; ++i)
        Flick(280);
    Resize(3); // while it coasts
    float start = 75;
    EXPECT_EQ(RecycleListTest::Seen().begin()->first, start);
    Frame::Step(0.1);
    EXPECT_EQ(RecycleListTest::Seen().begin()->first, start);

    // 20 comes last because Rest below checks for gaps, which fails on an empty view.
    for (int count : {3, 0, 20}) {
        Resize(1000);
        InputEvents::Press(0, at(0));
        Frame::Step(0.02);
        InputEvents::Move(0, at(90));
        Frame::Step(0.02);
        Frame::Step(0.02);
        // An untouched list shows 0 to 5, so this proves that the drag had begun before the
        // resize.
        EXPECT_GT(RecycleListTest::Seen().rbegin()->second, 5);
        Resize(count);
        InputEvents::Move(0, at(180));
        Frame::Step(0.02);
        if (count == 3) {
            EXPECT_EQ(RecycleListTest::Seen().begin()->first, start);
        }
        if (count == 0) {
            EXPECT_TRUE(RecycleListTest::Seen().empty());
            EXPECT_FALSE(arrows[0] || arrows[1]);
        }
        InputEvents::Release(0);
        Frame::Step(0.02);
        EXPECT_EQ(RecycleListTest::Seen().size() > 5, count == 20);
    }
    Rest();
}

// As a script or a damaged template may set them.
TEST_F(RecycleListTest, ItBearsNumbersOfAnySize) {
    Open(ScrollAxis::Vertical, 1000);
    constexpr int least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    list->onInitializeItem = nullptr;
    // Nothing is expected inside these loops; the calls just have to return for all 150 settings.
    // From least to most there are 2^32 entries, more than an int can count.
    for (bool isLoop : {false, true}) {
        list->isLoop = isLoop;
        for (int size : {0, -50, most, least, 50}) {
            for (auto [first, last] :
                 {std::pair(least, most), {most, most}, {least, least}, {most, least}, {0, most}}) {
                for (int start : {least, most, 0}) {
                    list->itemSize = size;
                    list->minIndex = first;
                    list->maxIndex = last;
                    list->SetIndexForStartPos(start);
                    list->ReStart();
                    Frame::Step(0.02);
                    view->MoveBy({0, 1e9f, 0});
                    list->TryKeepPosition();
                    list->ReStart();
                    list->ScrollRight();
                    list->ScrollLeft();
                    Frame::Step(0.02);
                }
            }
        }
    }
    list->isLoop = false;
    list->minIndex = 0;
    Resize(4);
    // Only the number is compared, as entries still holds what Open left.
    EXPECT_EQ(RecycleListTest::Seen().size(), 4u);
}

TEST_F(RecycleListTest, ALoopHasNoEnd) {
    Open(ScrollAxis::Horizontal, 1);
    EXPECT_EQ(Seen().size(), 1u);
    // The single entry now fills six cells with numbers that run on unwrapped: 5000 / 50 leads to
    // 100, and 130 cells back to -30.
    list->isLoop = true;
    list->ReStart();
    EXPECT_EQ(Seen().size(), 6u);
    view->MoveBy({-100 * 50, 0, 0});
    EXPECT_EQ(Seen().begin()->second, 100);
    view->MoveBy({130 * 50, 0, 0});
    EXPECT_EQ(Seen().begin()->second, -30);
    EXPECT_TRUE(arrows[0] && arrows[1]);
}

// Windows count on the number of a row to find what they keep for it.
TEST_F(RecycleListTest, ARowKeepsItsNumberWhileItScrolls) {
    Open(ScrollAxis::Vertical, 1000);
    auto before = indices;
    // 60 cells on, the rows hold other entries, but the number passed beside the entry must stay
    // with its object.
    view->MoveBy({0, 3000, 0});
    EXPECT_EQ(indices, before);
}

TEST_F(RecycleListTest, WithoutARangeThePlainListStaysAsItIs) {
    Open(ScrollAxis::Vertical, 1000);
    list->SetEnabled(false);
    auto* plain = list->Owner().AddComponent<XUIRecycleList>();
    plain->itemSize = 50;
    for (int i = 0; i < 8; ++i)
        plain->Owner().Child(i)->SetLocalPosition({0, -50 * i, 0});
    view->MoveBy({0, 1000, 0});
    EXPECT_EQ(plain->Owner().Child(0)->LocalPosition().y, 0);
    // With a range, the next move has to bring row 0 along to a view that stands 1010 down.
    plain->minIndex = -99;
    view->MoveBy({0, 10, 0});
    EXPECT_LT(plain->Owner().Child(0)->LocalPosition().y, -500);
}

} // namespace client
