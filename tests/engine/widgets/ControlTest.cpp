// Buttons, toggles, inputs, sliders and lists to choose from.
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/DropDown.h"
#include "engine/widgets/inputs/ScrollBar.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

// Drives controls the way a player would: pointer and key events are queued, a frame is stepped so
// that the engine takes them in, and then the control's state, its look and the calls its handlers
// received are compared. A control shares its object with a sprite, which shows the state, and
// with a collider, which the touch must hit. Places are given in design units around the middle of
// the screen. A press stays down until it is released, so a test can look at the state in between
// or let other things run meanwhile.
class ControlTest : public WidgetTest {
protected:
    // The collider is fitted to the sprite's size at this moment. A test that resizes the sprite
    // afterwards has to fit it again, as the slider test does.
    template <class T>
    T* AddControl(std::string_view name, float x = 0, float y = 0) {
        Sprite* sprite = Add(name, root, x, y);
        sprite->FitCollider();
        return sprite->Owner().AddComponent<T>();
    }
    // The event takes effect in the stepped frame, so callers may check results right after the
    // call. The pointer stays pressed until Up.
    static void Down(float x, float y) {
        InputEvents::Press(0, ToScreen(x, y));
        Frame::Step(0.03);
    }
    static void Up() {
        InputEvents::Release(0);
        Frame::Step(0.03);
    }
    // Press and release fall into two separate frames, 0.06 seconds together, so that the pressed
    // state really exists for a frame.
    static void Tap(float x, float y) {
        Down(x, y);
        Up();
    }
};

TEST_F(ControlTest, AButtonShowsItsStateByPictureAndColour) {
    auto* button = AddControl<Button>("a");
    auto* sprite = button->GetComponent<Sprite>();
    sprite->SetColor({1, 0.5f, 1, 1});
    button->pressedPicture = "framed";
    button->pressedScale = 0.5f;
    Down(0, 0);
    EXPECT_EQ(sprite->PictureName(), "framed");
    // The pressed look is worked out from the colour that was set: green 0.5 is shown as 0.4,
    // which is 0.8 of it. After the release the set colour must come back exactly.
    EXPECT_FLOAT_EQ(sprite->ShownColor().g, 0.4f);
    EXPECT_EQ(button->Owner().LocalScale().x, 0.5f);
    Up();
    EXPECT_EQ(sprite->PictureName(), "plain");
    EXPECT_EQ(sprite->ShownColor(), (Color{1, 0.5f, 1, 1}));
    EXPECT_EQ(button->Owner().LocalScale().x, 1);
    button->SetNormalPicture("framed");
    EXPECT_EQ(sprite->PictureName(), "framed");
}

TEST_F(ControlTest, AButtonWithoutItsBehaviourOnlyLooksDisabled) {
    auto* button = AddControl<Button>("a");
    int clicks = 0, heard = 0;
    button->onClick.Add([&](SceneObject*) { ++clicks; });
    // This listener sits on the same object but doesn't belong to the button. It goes on hearing
    // taps when the button is disabled, so the counts part ways after the second tap: 1 click, 2
    // heard.
    TouchListener::Of(button->Owner()).onClick.Add([&](SceneObject*) { ++heard; });
    Tap(0, 0);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(heard, 1);
    button->SetEnabled(false);
    EXPECT_FLOAT_EQ(button->GetComponent<Sprite>()->ShownColor().r, 0.5f);
    Tap(0, 0);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(heard, 2);
    button->SetEnabled(true);
    EXPECT_EQ(button->GetComponent<Sprite>()->ShownColor().r, 1);
    // Touches find the object through its collider. Without it even the independent listener hears
    // nothing.
    button->GetComponent<BoxCollider>()->SetEnabled(false);
    Tap(0, 0);
    EXPECT_EQ(heard, 2);
}

TEST_F(ControlTest, AButtonSwitchedOffWhileHiddenLooksDisabledWhenShown) {
    auto* button = AddControl<Button>("a");
    auto* sprite = button->GetComponent<Sprite>();
    button->disabledPicture = "framed";
    for (bool on : {false, true}) {
        // The state changes while the parent is inactive, so the button has to take on the right
        // look when it is shown again, in both directions.
        root->SetActive(false);
        button->SetEnabled(on);
        root->SetActive(true);
        EXPECT_EQ(sprite->PictureName(), on ? "plain" : "framed");
        EXPECT_EQ(sprite->ShownColor().r, on ? 1 : 0.5f);
    }
    button->SetEnabled(false);
    // A new normal picture must not push aside the disabled one while the button is off.
    button->SetNormalPicture("other");
    EXPECT_EQ(sprite->PictureName(), "framed");
    button->SetNormalPicture("");
    // A cell is often made from one that stands there already, whatever it looks like.
    SceneObject* copy = Copy(button->Owner());
    // The original is disabled when it is copied, so the copy starts out looking disabled.
    // Enabling it must bring back the normal picture and full red; a copy that took the look it
    // found for its normal one would stay framed and dark.
    copy->GetComponent<Button>()->SetEnabled(true);
    EXPECT_EQ(copy->GetComponent<Sprite>()->PictureName(), "plain");
    EXPECT_EQ(copy->GetComponent<Sprite>()->ShownColor().r, 1);
}

TEST_F(ControlTest, APressLeavesAloneWhatATweenChangesMeanwhile) {
    auto* button = AddControl<Button>("a");
    button->pressedScale = 0.9f;
    button->Owner().SetLocalScale(Vector3(0.5f));
    // Both tweens last 0.1 seconds and are still under way when the press arrives. The press and
    // the five frames after it take 0.18 seconds, so they have finished before the release. A
    // button that restored what it remembered from the press would undo their end values, 1 and
    // 0.25.
    ScaleTween::Begin(button->Owner(), 0.1f, Vector3(1));
    AlphaTween::Begin(button->Owner(), 0.1f, 0.25f);
    Down(0, 0);
    for (int i = 0; i < 5; ++i)
        Frame::Step(0.03);
    Up();
    EXPECT_EQ(button->Owner().LocalScale().x, 1);
    EXPECT_EQ(button->GetComponent<Sprite>()->ShownColor().a, 0.25f);
}

TEST_F(ControlTest, InAGroupTheOthersGoOffFirst) {
    std::string heard;
    Toggle* toggles[3];
    for (int i = 0; i < 3; ++i) {
        toggles[i] = AddControl<Toggle>(std::to_string(i), static_cast<float>(i) * 200);
        toggles[i]->group = 5;
        // The log holds the name and then + or -, in the order of the reports. "0+0-1+" therefore
        // says that toggle 0 went off before toggle 1 reported being on.
        toggles[i]->onChange.Add([&](Toggle* toggle, bool on) { heard += toggle->Owner().Name() + (on ? "+" : "-"); });
    }
    EXPECT_EQ(Toggle::OnInGroup(5), nullptr) << "none on is legal";
    Tap(0, 0);
    Tap(200, 0);
    EXPECT_EQ(heard, "0+0-1+");
    Tap(200, 0);
    EXPECT_EQ(heard, "0+0-1+") << "the one that is on stays on";
    toggles[1]->SetOn(true);
    EXPECT_EQ(heard, "0+0-1+") << "nothing changed";
    EXPECT_EQ(Toggle::OnInGroup(5), toggles[1]);
    // With this set, a tap on the toggle that is on may switch it off and leave the group with
    // none.
    toggles[1]->canBeNone = true;
    Tap(200, 0);
    EXPECT_EQ(heard, "0+0-1+1-");
}

TEST_F(ControlTest, ATabChosenBeforeItsWindowOpensIsTheOnlyOne) {
    SceneObject* window = Make("window", root);
    auto* first = Add("a", window)->Owner().AddComponent<Toggle>();
    auto* second = Add("b", window)->Owner().AddComponent<Toggle>();
    auto* elsewhere = AddControl<Toggle>("c");
    for (Toggle* toggle : {first, second, elsewhere})
        toggle->group = 3;
    first->SetOn(true);
    window->SetActive(false);
    elsewhere->SetOn(true);
    // Toggle b is hidden at this point and c is visible. Switching b on must leave a, in the same
    // hidden window, off, yet c keeps its state although it is in the same group.
    second->SetOn(true);
    EXPECT_FALSE(first->IsOn());
    EXPECT_TRUE(elsewhere->IsOn()) << "what is hidden changes nothing that is seen";
}

TEST_F(ControlTest, WhatAToggleHandlerSetsReportsNothing) {
    auto* a = AddControl<Toggle>("a");
    auto* b = AddControl<Toggle>("b", 200);
    int reports = 0;
    b->onChange.Add([&](Toggle*, bool) { ++reports; });
    // Tapping a sets b from inside a's handler. That changes b silently, which keeps handlers that
    // set each other from calling back and forth. The same call made from outside a handler does
    // report.
    a->onChange.Add([&](Toggle*, bool on) { b->SetOn(on); });
    Tap(0, 0);
    EXPECT_TRUE(b->IsOn());
    EXPECT_EQ(reports, 0);
    b->SetOn(false);
    EXPECT_EQ(reports, 1);
}

TEST_F(ControlTest, AClickListenerSeesTheTogglesNewValue) {
    Sprite* sprite = Add("a", root);
    sprite->FitCollider();
    bool seen = false;
    // The listener stands before the toggle.
    TouchListener::Of(sprite->Owner()).onClick.Add([&](SceneObject* object) {
        seen = object->GetComponent<Toggle>()->IsOn();
    });
    sprite->Owner().AddComponent<Toggle>();
    Tap(0, 0);
    EXPECT_TRUE(seen);
}

TEST_F(ControlTest, AnInputShowsTheNewTextBeforeItTells) {
    auto* input = AddControl<TextInput>("a");
    Label* label = Add<Label>("label", &input->Owner());
    label->SetFit(TextFit::GrowFreely);
    input->placeholder = "[ff0000]name[-]";
    input->SetText("[ff0000]x");
    EXPECT_FALSE(label->HasMarkup()) << "players see what they write";
    input->SetText("");
    EXPECT_EQ(label->Text(), "[ff0000]name[-]");
    EXPECT_TRUE(label->HasMarkup());
    std::string heard;
    // Writes down the input's text and the label's text side by side. The two halves match only if
    // the label is brought up to date before the handlers are called.
    input->onChange.Add([&](TextInput* changed) { heard += changed->Text() + "/" + label->Text() + " "; });
    input->onSubmit.Add([&](TextInput* changed) { heard += "!" + changed->Text(); });
    // The tap gives the input the focus, and the placeholder makes way although nothing has been
    // typed.
    Tap(0, 0);
    EXPECT_EQ(label->Text(), "");
    auto type = [](std::string_view text) {
        InputEvents::Type(text);
        Frame::Step(0.03);
    };
    auto strike = [](Key key) {
        InputEvents::PressKey(key);
        InputEvents::ReleaseKey(key);
        Frame::Step(0.03);
    };
    type("中");
    type("b");
    // Reading the log through std::exchange also empties it, so the next check sees just what came
    // after.
    EXPECT_EQ(std::exchange(heard, {}), "中/中 中b/中b ");
    // The caret moves between the two characters, and the backspace removes the one before it.
    // That one takes three bytes in UTF-8 and has to go as a whole.
    strike(Key::Left);
    strike(Key::Backspace);
    EXPECT_EQ(std::exchange(heard, {}), "b/b ");
    input->limit = 3;
    // One character is there and the limit is 3, so four more would make 5 and are refused
    // together. The two typed next fit exactly and go in at the caret, in front of the b.
    type("1234");
    EXPECT_EQ(input->Text(), "b") << "what doesn't fit is not taken in part";
    type("12");
    EXPECT_EQ(input->Text(), "12b");
    input->SetText("12b");
    strike(Key::Return);
    EXPECT_EQ(std::exchange(heard, {}), "12b/12b !12b") << "the same text again is no change";
    Tap(0, 300);
    type("z");
    EXPECT_EQ(input->Text(), "12b") << "without the focus";
    Tap(0, 0);
    input->Owner().SetActive(false);
    input->Owner().SetActive(true);
    Frame::Step(1); // no double click
    Tap(0, 0);
    type("!");
    EXPECT_EQ(input->Text(), "12b") << "the limit is reached";
    strike(Key::Backspace);
    EXPECT_EQ(input->Text(), "1b") << "after it was hidden; the tap put the caret into the middle";
    // Setting text from code is filtered by kind as well: the letter and the line break drop out,
    // and the three digits left just meet the limit.
    input->kind = InputKind::WholeNumber;
    input->SetText("1a2\n3");
    EXPECT_EQ(input->Text(), "123");
}

TEST_F(ControlTest, AnInputSelectsCopiesAndReplaces) {
    auto* input = AddControl<TextInput>("a");
    Label* label = Add<Label>("label", &input->Owner());
    label->SetFit(TextFit::GrowFreely);
    // The text now starts at x 0, which gives the drag at the end of the test known letter edges.
    label->SetPivot({0, 0.5f});
    Tap(0, 0);
    // Keys go down in the given order and come up again within one frame. A modifier to be held
    // over several strikes is pressed outside this helper.
    auto strike = [](std::initializer_list<Key> keys) {
        for (Key key : keys)
            InputEvents::PressKey(key);
        for (Key key : keys)
            InputEvents::ReleaseKey(key);
        Frame::Step(0.03);
    };
    auto type = [](std::string_view text) {
        InputEvents::Type(text);
        Frame::Step(0.03);
    };
    type("中[b]文");
    EXPECT_FALSE(label->HasMarkup()) << "players see what they write";
    InputEvents::PressKey(Key::LeftShift);
    strike({Key::Left});
    strike({Key::Left});
    InputEvents::ReleaseKey(Key::LeftShift);
    Frame::Step(0.03);
    EXPECT_EQ(input->SelectedText(), "]文");
    InputEvents::PressKey(Key::LeftControl);
    // Cutting puts the selected two characters on the clipboard, where the paste further down
    // finds them.
    strike({Key('x')});
    EXPECT_EQ(input->Text(), "中[b");
    strike({Key('a')});
    EXPECT_EQ(input->SelectedText(), "中[b");
    InputEvents::PressKey(Key('v'));
    // Control comes up before the frame is stepped. The paste still has to happen, so the modifier
    // counts as it was when v went down, not as it is at the end of the frame.
    InputEvents::ReleaseKey(Key::LeftControl); // in the same frame
    InputEvents::ReleaseKey(Key('v'));
    Frame::Step(0.03);
    EXPECT_EQ(input->Text(), "]文");
    input->SelectAll();
    type("new");
    EXPECT_EQ(input->Text(), "new");
    input->SelectAll();
    strike({Key::Backspace});
    EXPECT_EQ(input->Text(), "");

    input->SetText("中文中文");
    // Letters are 20 wide, so a drag from 1 to 41 runs from the edge at 0 to the edge at 40 and
    // takes in two of them.
    Down(1, 0);
    InputEvents::Move(0, ToScreen(41, 0));
    Frame::Step(0.03);
    Up();
    EXPECT_EQ(input->SelectedText(), "中文") << "by a drag";
}

TEST_F(ControlTest, ACopyOfABarInUseKnowsItsFullLength) {
    auto* bar = AddControl<ProgressBar>("a");
    bar->filled = Add("filled", &bar->Owner());
    bar->SetValue(0.2f);
    EXPECT_EQ(bar->filled->Width(), 20);
    // The bar is copied while its filled part is 20 wide. The copy must still take 100 as the full
    // length, and must change its own child, not the one of the original.
    auto* copy = Copy(bar->Owner())->GetComponent<ProgressBar>();
    copy->SetValue(1);
    EXPECT_EQ(copy->filled->Width(), 100);
    EXPECT_EQ(bar->filled->Width(), 20);
}

TEST_F(ControlTest, SlidersStayInTheirRangeAndTellTheEndOfADrag) {
    auto* slider = AddControl<Slider>("a");
    slider->GetComponent<Sprite>()->SetWidth(200);
    slider->GetComponent<Sprite>()->FitCollider();
    Sprite* filled = Add("filled", &slider->Owner());
    filled->SetWidth(200);
    slider->filled = filled;
    slider->Refresh();
    std::vector<float> values;
    int ends = 0;
    slider->onChange.Add([&](ProgressBar*, float value) { values.push_back(value); });
    slider->onDragEnd.Add([&](Slider*) { ++ends; });
    Down(50, 0);
    // The slider reaches from -100 to 100, so a press at 50 gives (50 + 100) / 200 = 0.75. The
    // filled part is then 150 wide, and with its left edge held at -100 its middle lies at -25.
    EXPECT_NEAR(slider->Value(), 0.75f, 0.001f);
    EXPECT_EQ(filled->Width(), 150);
    EXPECT_NEAR(filled->Owner().LocalPosition().x, -25, 0.01f) << "it grows from the left";
    InputEvents::Move(0, ToScreen(500, 0));
    Frame::Step(0.03);
    EXPECT_EQ(slider->Value(), 1);
    EXPECT_EQ(ends, 0);
    Up();
    EXPECT_EQ(ends, 1);
    size_t told = values.size();
    // Values are cut to the range from 0 to 1 before they are compared with the old one, so 7 is
    // the 1 it already has and isn't reported.
    slider->SetValue(7);
    EXPECT_EQ(values.size(), told) << "still 1";
    slider->SetValue(-1);
    EXPECT_EQ(values.back(), 0);
    // At 0 the filled sprite is switched off instead of being drawn with no width.
    EXPECT_FALSE(filled->IsEnabled());
    // For this kind of sprite the value goes into the fill amount.
    filled->SetKind(SpriteKind::Filled);
    slider->SetValue(0.25f);
    EXPECT_EQ(filled->FillAmount(), 0.25f);
}

TEST_F(ControlTest, ADropDownOpensTakesAndCloses) {
    auto* drop = AddControl<DropDown>("a");
    drop->label = Add<Label>("label", &drop->Owner());
    drop->list = Make("list", &drop->Owner());
    Sprite* item = Add("item", drop->list.Get(), 0, -100);
    item->FitCollider();
    Add<Label>("text", &item->Owner());
    drop->item = &item->Owner();
    // Rows are made from the item, which stands at -100 and is 100 high. The second one is
    // therefore found at -200, where the tap below lands.
    drop->SetItems({{"one", 10}, {"two", 20}, {"three", 30}});
    int chosen = -1;
    drop->onChange.Add([&](DropDown*, int index) { chosen = index; });
    Frame::Step(0);
    EXPECT_FALSE(drop->IsOpen());
    EXPECT_TRUE(drop->ChooseValue(10));
    EXPECT_EQ(drop->label->Text(), "one");
    Tap(0, 0);
    EXPECT_TRUE(drop->IsOpen());
    Tap(0, -200);
    EXPECT_FALSE(drop->IsOpen());
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(drop->label->Text(), "two");
    EXPECT_TRUE(drop->ChosenValue() == Value(20));
    Tap(0, 0);
    Tap(400, 300);
    EXPECT_FALSE(drop->IsOpen()) << "a tap elsewhere";
    // A value that isn't among the items is refused by returning false.
    EXPECT_FALSE(drop->ChooseValue(77));
}

} // namespace engine
