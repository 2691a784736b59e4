/*
 * Checks what objects hear of fingers that press, move and lift. Down, Move and Up each send one
 * input event and step a frame, in which WidgetTouches finds the topmost object and tells it. An
 * Ear writes what it is told into one shared string, so the expectations fix the order across
 * objects too. Further tests look at windows, sounds, listeners and press boxes, which build on
 * the same touches.
 */
#include "engine/graphics/Camera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/PressBox.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

namespace {

// Writes down what an object hears.
class Ear : public Component {
    DESCRIBED(Ear, Component)

public:
    // One string for all ears keeps messages to different objects in the order they came. It
    // outlives a test, which is why the constructor of TouchTest clears it.
    static inline std::string heard;

    void Write(std::string_view text) { heard += Owner().Name() + std::string(text) + " "; }
    void OnPress(bool pressed) { Write(pressed ? ":down" : ":up"); }
    void OnClick() { Write(":click"); }
    void OnDoubleClick() { Write(":double"); }
    void OnDragStart() { Write(":drag"); }
    // The distance is left out: a drag of a reads "a+", however far it goes.
    void OnDrag(Vector2 movement) { Write("+"); }
    void OnDragEnd() { Write(":end"); }
    void OnDrop(SceneObject* dropped) { Write("<" + dropped->Name()); }
    void OnHover(bool inside) { Write(inside ? ":in" : ":out"); }
    void OnTip(bool shown) { Write(shown ? ":tip" : ":untip"); }
    void OnSelect(bool selected) { Write(selected ? ":focus" : ":blur"); }
};

DESCRIBE(Ear) {
    METHOD(OnPress);
    METHOD(OnClick);
    METHOD(OnDoubleClick);
    METHOD(OnDragStart);
    METHOD(OnDrag);
    METHOD(OnDragEnd);
    METHOD(OnDrop);
    METHOD(OnHover);
    METHOD(OnTip);
    METHOD(OnSelect);
}

} // namespace

class TouchTest : public WidgetTest {
protected:
    TouchTest() { Ear::heard.clear(); }

    // A widget of 100 × 100 that can be touched.
    Widget* AddTarget(std::string_view name, SceneObject* parent, float x = 0, float y = 0) {
        Widget* widget = Add<Widget>(name, parent, x, y);
        // The widget has no picture; the collider is what a touch finds.
        widget->FitCollider();
        return widget;
    }
    Widget* AddEar(std::string_view name, SceneObject* parent, float x = 0, float y = 0) {
        Widget* widget = AddTarget(name, parent, x, y);
        widget->Owner().AddComponent<Ear>();
        return widget;
    }

    static std::string Taker(float x, float y) {
        SceneObject* object = WidgetTouches::ObjectAt(ToScreen(x, y));
        return object ? object->Name() : "-";
    }

    static void Down(float x, float y, int finger = 0) {
        // The event takes effect in the frame that follows. At 0.03 s a frame, two taps in a row
        // are close enough for a double click.
        InputEvents::Press(finger, ToScreen(x, y));
        Frame::Step(0.03);
    }
    static void Move(float x, float y, int finger = 0) {
        InputEvents::Move(finger, ToScreen(x, y));
        Frame::Step(0.03);
    }
    static void Up(int finger = 0) {
        InputEvents::Release(finger);
        Frame::Step(0.03);
    }
    // Reading empties the record, so an expectation covers just what came since the last call.
    // Called alone, it throws away what the test doesn't look at.
    static std::string Heard() { return std::exchange(Ear::heard, {}); }
};

TEST_F(TouchTest, TheTopmostTakesATouch) {
    Widget* a = AddTarget("a", root);
    Widget* b = AddTarget("b", root);
    EXPECT_EQ(Taker(0, 0), "b");
    a->SetDepth(1);
    EXPECT_EQ(Taker(0, 0), "a");
    auto* higher = Make("higher", root)->AddComponent<Panel>();
    // A depth of -5 would lose against a and b in one panel, but the panels are compared first.
    AddTarget("c", &higher->Owner())->SetDepth(-5);
    EXPECT_EQ(Taker(0, 0), "c") << "the later panel";
    higher->SetDepth(-1);
    EXPECT_EQ(Taker(0, 0), "a") << "panel depth goes before widget depth";
    higher->SetSortingOrder(1);
    EXPECT_EQ(Taker(0, 0), "c") << "sorting order goes before panel depth";

    // The rectangle spans x from 20 to 40, so the same collider is cut off at 0 and can be touched
    // at 30.
    higher->SetClipRectangle({30, 0}, {20, 100});
    EXPECT_EQ(Taker(0, 0), "a") << "what is cut off takes nothing";
    EXPECT_EQ(Taker(30, 0), "c");
    // From here the one in front drops out in turn: by alpha, by a collider that is off, and by a
    // layer that the camera leaves out.
    higher->SetAlpha(0);
    EXPECT_EQ(Taker(30, 0), "a");
    higher->Owner().SetActive(false);
    a->Owner().GetComponent<BoxCollider>()->SetEnabled(false);
    EXPECT_EQ(Taker(30, 0), "b");
    b->Owner().SetLayer(7);
    Scene::FindComponents<UICamera>()[0]->GetComponent<Camera>()->layers = ~(1u << 7);
    EXPECT_EQ(Taker(30, 0), "-") << "only layers that the camera of the widgets draws";
}

TEST_F(TouchTest, AWindowIsOneBlock) {
    // A window with a list in it, whose panel has an order of its own.
    auto makeWindow = [&](std::string_view name) {
        auto* window = Make(name, root)->AddComponent<Panel>();
        window->SetBlock(true);
        window->SetDepth(10);
        AddTarget(std::string(name) + "Ground", &window->Owner());
        auto* inner = Make("inner", &window->Owner())->AddComponent<Panel>();
        inner->SetSortingOrder(3);
        Widget* list = AddTarget(std::string(name) + "List", &inner->Owner());
        // The list is 50 wide and the ground 100, so x = 40 meets the ground alone and x = 0 meets
        // both.
        list->SetSize(50, 50);
        list->FitCollider();
        return window;
    };
    Panel* a = makeWindow("a");
    Panel* b = makeWindow("b");
    EXPECT_EQ(Taker(0, 0), "bList");
    EXPECT_EQ(Taker(40, 0), "bGround") << "the list behind doesn't shine through";
    a->Owner().SetActive(false);
    a->Owner().SetActive(true);
    EXPECT_EQ(Taker(40, 0), "aGround") << "the one that was shown last";
    EXPECT_EQ(Taker(0, 0), "aList") << "a list is in front of its own frame";
    // Order 1 on this window beats the order 3 of the list inside the other one, because a block
    // is compared as a whole.
    b->SetSortingOrder(1);
    EXPECT_EQ(Taker(0, 0), "bList");

    auto* raised = a->Owner().Find("inner/aList")->AddComponent<Panel>();
    raised->SetSortingOrder(2);
    EXPECT_EQ(Taker(0, 0), "bList") << "an order inside a window counts only there";
    // As a block of its own its order 2 is compared with the 1 of window b and wins. Without a
    // sorting order it falls behind again.
    raised->SetBlock(true);
    EXPECT_EQ(Taker(0, 0), "aList") << "raised out of its window";
    raised->SetUseSortingOrder(false);
    EXPECT_EQ(Taker(0, 0), "bList");
    DestroyNow(*raised);

    Frame::Step(0.03);
    Panel* innerA = a->Owner().Find("inner")->GetComponent<Panel>();
    EXPECT_EQ(innerA->BlockOrder(), 0) << "it is drawn where the window is";
    // Drawing has to agree with touching: window a, then its list, then window b in front of both.
    EXPECT_LT(a->FirstQueue(), innerA->FirstQueue());
    EXPECT_LT(innerA->FirstQueue(), b->FirstQueue());
}

TEST_F(TouchTest, ATapSoundsOnceWhoeverHearsIt) {
    std::string sounds;
    // The event belongs to the class and the handler refers to a local string, so it has to be
    // cleared before the test ends.
    TouchListener::onSound.Add([&](SceneObject*, int, int sound) { sounds += std::to_string(sound) + " "; });
    SceneObject& target = AddTarget("target", root)->Owner();
    auto tap = [&] {
        Down(0, 0);
        // Held for a whole second, it still counts as a tap.
        Frame::Step(1);
        Up();
        return std::exchange(sounds, "");
    };
    // The listener exists from here on, but without handlers it makes no sound.
    TouchListener& listener = TouchListener::Of(target);
    EXPECT_EQ(tap(), "") << "nobody hears it";
    auto* button = target.AddComponent<Button>();
    EXPECT_EQ(tap(), "0 ");
    int clicks = 0;
    button->onClick.Add([&](SceneObject*) { ++clicks; });
    listener.onClick.Add([&](SceneObject*) { ++clicks; });
    EXPECT_EQ(tap(), "0 ");
    EXPECT_EQ(clicks, 2);
    target.AddComponent<Toggle>();
    listener.sound = 7;
    EXPECT_EQ(tap(), "7 ") << "its own sound goes before the usual one of the others";
    TouchListener::onSound.Clear();
}

TEST_F(TouchTest, ATapIsPressReleaseAndClick) {
    AddEar("a", root);
    AddEar("b", root, 200);
    Down(0, 0);
    EXPECT_EQ(Heard(), "a:focus a:in a:down ");
    EXPECT_EQ(WidgetTouches::Focus()->Name(), "a");
    // Three pixels are too little for a drag, so the click still follows.
    Move(3, 0);
    Up();
    EXPECT_EQ(Heard(), "a:up a:out a:click ");
    Down(0, 0);
    Up();
    // No focus is told, as a still has it, and the double click comes after the ordinary click.
    EXPECT_EQ(Heard(), "a:in a:down a:up a:out a:click a:double ");
    Down(200, 0);
    EXPECT_EQ(Heard(), "a:blur b:focus b:in b:down ");
    Up();
    Down(0, 300);
    Up();
    EXPECT_EQ(Heard(), "b:up b:out b:click b:blur ") << "a tap elsewhere takes the focus away";
    EXPECT_EQ(WidgetTouches::Focus(), nullptr);
}

TEST_F(TouchTest, ThePressedObjectGetsDragsAndReleaseWhereverTheFingerIs) {
    AddEar("a", root);
    AddEar("b", root, 200);
    Down(0, 0);
    Heard();
    // The finger ends over b, but b hears nothing until the drop.
    Move(200, 0);
    EXPECT_EQ(Heard(), "a:drag a+ ");
    EXPECT_EQ(WidgetTouches::Current()->wholeMovement, Vector2(200, 0));
    Up();
    EXPECT_EQ(Heard(), "b<a a:end a:up a:out ") << "a drag is no click, but a drop, which comes before its end";
    Down(0, 0);
    // 40 is still inside a, which reaches to 50. It counts as a drag all the same, with no click
    // and no drop on itself.
    Move(40, 0);
    Up();
    EXPECT_EQ(Heard(), "a:in a:down a:drag a+ a:end a:up a:out ") << "not even where it began";
}

TEST_F(TouchTest, HidingThePressedObjectReleasesItAtOnce) {
    Widget* a = AddEar("a", root);
    Down(0, 0);
    Heard();
    a->Owner().SetActive(false);
    // The release is told within SetActive(), with no frame between, so lifting the finger later
    // leaves just the out message.
    EXPECT_EQ(Heard(), "a:up ");
    a->Owner().SetActive(true);
    Up();
    EXPECT_EQ(Heard(), "a:out ") << "and no click follows";
}

TEST_F(TouchTest, AButtonThatShrinksUnderTheFingerIsStillClicked) {
    AddTarget("window", root)->SetSize(400, 400);
    Widget* a = AddEar("a", root);
    a->SetDepth(1);
    Down(48, 0);
    // At 0.8 the button reaches to 40, so the finger at 48 is now over the window behind it. That
    // window was there before and doesn't spoil the click.
    a->Owner().SetLocalScale(Vector3(0.8f));
    Up();
    EXPECT_THAT(Heard(), testing::HasSubstr("a:click"));
    a->Owner().SetLocalScale(Vector3(1));
    Down(0, 0);
    // The mask appears above a after the press, so neither of the two may be clicked.
    AddEar("mask", root)->SetDepth(2);
    Up();
    EXPECT_THAT(Heard(), testing::Not(testing::HasSubstr("click"))) << "something came in front of it";
}

TEST_F(TouchTest, ALongPressShowsATipAndIsAClick) {
    AddEar("a", root);
    Down(0, 0);
    Heard();
    Frame::Step(0.7);
    Frame::Step(0.7);
    // The tip is told once, although the finger stays for 1.4 s over two frames.
    EXPECT_EQ(Heard(), "a:tip ");
    Up();
    EXPECT_EQ(Heard(), "a:untip a:up a:out a:click ");
}

TEST_F(TouchTest, ListenersHearEveryTouchWithTheirObject) {
    SceneObject* a = &AddTarget("a", root)->Owner();
    std::string heard;
    TouchListener& listener = TouchListener::Of(*a);
    listener.sound = 7;
    auto sound = [&](SceneObject*, int kind, int number) { heard += fmt::format("sound{}-{} ", kind, number); };
    TouchListener::onSound.Add(sound);
    listener.onClick.Add([&](SceneObject* object) { heard += object->Name() + "1 "; });
    listener.onClick.Add([&](SceneObject* object) {
        heard += "2 ";
        // Destroying the object here must not cut short the round of handlers that is running, nor
        // free the next one.
        object->Destroy(); // the rest still runs
    });
    listener.onClick.Add([&](SceneObject*) { heard += "3 "; });
    // A click without a finger. The sound is told before the handlers, one of which destroys the
    // object.
    WidgetTouches::Click(*a);
    TouchListener::onSound.Clear();
    EXPECT_EQ(heard, "sound1-7 a1 2 3 ");
}

TEST_F(TouchTest, TwoFingersDoTwoThings) {
    AddEar("stick", root, -300);
    AddEar("attack", root, 300);
    Down(-300, 0, 0);
    Down(300, 0, 1);
    Heard();
    Move(-200, 0, 0);
    // Finger 0 moved, but finger 1 is seen to after it in the same frame and so stays the current
    // one.
    EXPECT_EQ(WidgetTouches::Current()->id, 1) << "the latest that was seen to";
    Up(1);
    Move(-250, 0, 0);
    EXPECT_THAT(Heard(), testing::AllOf(testing::HasSubstr("stick:drag stick+"), testing::HasSubstr("attack:click"),
                                        testing::Not(testing::HasSubstr("attack+"))));
    EXPECT_TRUE(WidgetTouches::IsPressed(*root->Find("stick")));
    Up(0);
    EXPECT_FALSE(WidgetTouches::IsPressed(*root->Find("stick")));
}

TEST_F(TouchTest, TouchCanBeSwitchedOff) {
    AddEar("a", root);
    Down(0, 0);
    Heard();
    UICamera* camera = Scene::FindComponents<UICamera>()[0];
    // Switching the camera off lets go of the pressed object at once. The focus remains, so after
    // switching on again a hears in and down but no focus.
    camera->SetEnabled(false);
    EXPECT_EQ(Heard(), "a:up a:out ");
    Up();
    Down(0, 0);
    Up();
    EXPECT_EQ(Heard(), "");
    camera->SetEnabled(true);
    Down(0, 0);
    EXPECT_EQ(Heard(), "a:in a:down ");
}

TEST_F(TouchTest, APressBoxHearsThroughWidgetsAndOnAnyLayer) {
    Widget* box = AddTarget("box", root);
    std::string heard;
    box->Owner().AddComponent<PressBox>()->onPress.Add(
        [&](SceneObject* object, bool pressed, Vector3 place) { heard += fmt::format("{}{} ", pressed, place.x > 0); });
    AddEar("above", root)->SetDepth(9);
    box->Owner().SetLayer(7);
    // The camera no longer draws the layer of the box, and another widget covers it; the box has
    // to hear the press in spite of both.
    Scene::FindComponents<UICamera>()[0]->GetComponent<Camera>()->layers = ~(1u << 7);
    Down(10, 0);
    EXPECT_EQ(heard, "truetrue ");
    EXPECT_THAT(Heard(), testing::HasSubstr("above:down"));
    // The release is reported although the finger has left the box, with its place at -200, hence
    // the second false. A press at 200 misses the box, which reaches to 50, so neither that press
    // nor its release is heard.
    Move(-200, 0);
    Up();
    EXPECT_EQ(heard, "truetrue falsefalse ");
    Down(200, 0);
    Up();
    EXPECT_EQ(heard, "truetrue falsefalse ");
}

} // namespace engine
