/*
 * Plays taps and drags on a button that unfolds a list of levels, and checks the chosen text, the
 * scale of the panel and the turn of the arrow. The fixture prepares the answers to the level
 * questions and the scene objects first, then adds the popup and steps once, after which the
 * current level is shown. Folding after a choice or a tap elsewhere comes with a delay, so most
 * tests let time pass with Rest before they look.
 */
#include "client/ui/widgets/PopupList.h"
#include "client/core/ask/PickUpLevels.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

// The button is in the middle of the screen, its list 200 below, an input line far to the right.
class PopupListTest : public WidgetTest {
protected:
    PopupListTest() {
        // Both answers have to be in place before the popup exists and runs. The keys are not
        // positions: the third entry has the key 1001.
        ask::pickUpLevels.AnswerWith([] {
            NewDictionary levels;
            levels.Add(30, "Level 30");
            levels.Add(60, "Level 60");
            levels.Add(1001, "Circle 1");
            return levels;
        });
        ask::pickUpLevel.AnswerWith([] { return 60; });
        SceneObject* object = MakeBox("popup", root, 0, 0, 200, 40);
        object->AddComponent<Button>();
        text = Add<engine::Label>("Label", object);
        arrow = Make("symbol", object);
        SceneObject* item = MakeBox("list-item", object, 0, 0, 200, 50);
        Add<engine::Label>("Label", item);
        item->AddComponent<DragScroll>();
        item->SetActive(false);
        panel = Make("listpanel", object, 0, -200);
        list = Make("listbg", panel);
        list->AddComponent<engine::Panel>()->SetClipRectangle({0, 0}, {200, 360});
        list->AddComponent<ScrollView>()->restricts = false;
        popup = object->AddComponent<PopupList>();
        line = MakeBox("line", root, 400, 0, 200, 40);
        line->AddComponent<TextInput>();
        Frame::Step(0);
    }

    SceneObject* MakeBox(std::string_view name, SceneObject* parent, float x, float y, int width, int height) {
        Sprite* sprite = Add(name, parent, x, y);
        sprite->SetSize(width, height);
        sprite->FitCollider();
        return &sprite->Owner();
    }
    // Press and release each get a step of their own, so a tap takes 0.04 seconds in all.
    static void Tap(float x, float y) {
        InputEvents::Press(0, ToScreen(x, y));
        Frame::Step(0.02);
        InputEvents::Release(0);
        Frame::Step(0.02);
    }
    // 15 steps of 0.02 make 0.3 seconds, enough for a pending fold and its movement to end.
    static void Rest() {
        for (int i = 0; i < 15; ++i)
            Frame::Step(0.02);
    }
    // The scale of the panel runs between 0 and 1, so during the movement neither this nor
    // IsFolded holds.
    bool IsOpen() const { return panel->LocalScale().y == 1; }
    bool IsFolded() const { return panel->LocalScale().y == 0; }
    // The panel's middle is at -200 and the first entry 155 above it: 180 to the upper edge less
    // half an entry, 25. Entries are 50 high and 55 apart, so their middles are at -45, -100 and
    // -155.
    static constexpr float entryY(int index) { return -200 + 155 - 55.0f * static_cast<float>(index); }

    engine::Label* text;
    SceneObject* arrow;
    SceneObject* panel;
    SceneObject* list;
    SceneObject* line;
    PopupList* popup;
    CleanWorld world;
};

TEST_F(PopupListTest, AnEntryIsChosenByItsKey) {
    EXPECT_EQ(text->Text(), "Level 60");
    EXPECT_TRUE(IsFolded());
    Tap(0, entryY(0));
    EXPECT_EQ(text->Text(), "Level 60") << "a folded list takes no tap";
    Tap(0, 0);
    Rest();
    EXPECT_TRUE(IsOpen());
    EXPECT_NEAR(arrow->LocalEuler().z, 90, 0.01f);
    Tap(0, entryY(2));
    EXPECT_EQ(text->Text(), "Circle 1");
    EXPECT_TRUE(IsOpen()) << "a moment longer";
    EXPECT_EQ(list->Child(2)->GetComponent<Sprite>()->PictureName(), "bg1");
    Rest();
    EXPECT_TRUE(IsFolded());
    // The angle may be reported as 270 instead of -90; the remainder by 360 turns both into -90.
    EXPECT_NEAR(std::remainder(arrow->LocalEuler().z, 360), -90, 0.01f);
    Tap(0, 0);
    Rest();
    Tap(0, entryY(0));
    EXPECT_EQ(list->Child(2)->GetComponent<Sprite>()->PictureName(), "bg2");
    // No Rest comes between this tap and the check: the button folds the list at once, without the
    // delay that follows a choice.
    Tap(0, 0);
    EXPECT_TRUE(IsFolded()) << "the button folds it, too";
    popup->SetChoosenItemName(7);
    EXPECT_EQ(text->Text(), "Level 30") << "there is no such key";
}

TEST_F(PopupListTest, ATapBesideItFoldsAndStaysFolded) {
    Tap(0, 0);
    Rest();
    // This spot is empty: the button ends at x -100. The tap starts a delayed fold, and the next
    // one on the button comes before it is due.
    Tap(-400, 200);
    Tap(0, 0);
    EXPECT_TRUE(IsFolded());
    Rest();
    EXPECT_TRUE(IsFolded()) << "what was to fold it must not open it again";
    Tap(0, 0);
    Rest();
    EXPECT_TRUE(IsOpen());
    Tap(400, 0);
    EXPECT_EQ(WidgetTouches::Focus(), line);
    Rest();
    EXPECT_TRUE(IsFolded());
    EXPECT_EQ(WidgetTouches::Focus(), line) << "others can be typed in";
}

TEST_F(PopupListTest, ADraggedListStaysOpen) {
    Tap(0, 0);
    Rest();
    InputEvents::Press(0, ToScreen(0, entryY(1)));
    Frame::Step(0.02);
    // The finger goes from -100 to -60, far enough for a drag, so letting go must not count as
    // choosing an entry.
    InputEvents::Move(0, ToScreen(0, entryY(1) + 40));
    Frame::Step(0.02);
    Frame::Step(0.02);
    InputEvents::Release(0);
    Rest();
    EXPECT_TRUE(IsOpen());
    Tap(-400, 200);
    Rest();
    EXPECT_TRUE(IsFolded());
}

TEST_F(PopupListTest, HiddenWithItsWindowItFoldsAllTheSame) {
    Tap(0, 0);
    Rest();
    Tap(-400, 200);
    // The delayed fold is still pending here and time passes while everything is hidden. The list
    // must nevertheless be folded once the window is back, and the button must open it again.
    root->SetActive(false); // before the moment is over
    Rest();
    root->SetActive(true);
    Rest();
    EXPECT_TRUE(IsFolded());
    EXPECT_NEAR(std::remainder(arrow->LocalEuler().z, 360), -90, 0.01f);
    Tap(0, 0);
    Rest();
    EXPECT_TRUE(IsOpen());
}

} // namespace client
