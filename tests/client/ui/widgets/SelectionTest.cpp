/*
 * Taps, holds and sets the selection widgets and compares what they show with what their handlers
 * were told. Widgets of several parts are built on an inactive object, which is activated once the
 * parts are in place, so they don't start half built. Strings such as "-x-" stand for the look of
 * three options, and the collected reports show both their order and that nothing was told twice.
 * Reports from the start of a widget count too, and differ from one kind to the next.
 */
#include "client/ui/widgets/helpers/UIRadioButton.h"
#include "client/ui/widgets/helpers/UISliderHelp.h"
#include "client/ui/widgets/helpers/UISpriteGroup.h"
#include "client/ui/widgets/RepeatButton.h"
#include "client/ui/widgets/UICheckBoxColor.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class SelectionTest : public WidgetTest {
protected:
    CleanWorld world;
};

// --- Radio buttons ---

class RadioTest : public SelectionTest {
protected:
    // With `group`, the toggles exclude each other already.
    UIRadioButton* MakeRadio(int group = 0) {
        SceneObject* object = Make("radio", root);
        object->SetActive(false);
        auto* radio = object->AddComponent<UIRadioButton>();
        for (int i = 0; i < 3; ++i) {
            auto* toggle = Make("option", object)->AddComponent<Toggle>();
            // Both cases must act alike: with 0 the radio alone has to switch the others off,
            // otherwise the toggles do so among themselves too.
            toggle->group = group;
            radio->m_CheckBoxArr.emplace_back(toggle);
        }
        object->SetActive(true);
        return radio;
    }
    static void Tap(const UIRadioButton* radio, size_t index) {
        WidgetTouches::Click(radio->m_CheckBoxArr[index]->Owner());
    }
    // Which toggles are on.
    static std::string Shown(const UIRadioButton* radio) {
        std::string shown;
        for (const Ref<Toggle>& toggle : radio->m_CheckBoxArr)
            shown += toggle->IsOn() ? 'x' : '-';
        return shown;
    }
};

TEST_F(RadioTest, OneIsAlwaysChosen) {
    for (int group : {0, 5}) {
        UIRadioButton* radio = MakeRadio(group);
        std::vector<int> told;
        radio->onRadioChanged = [&](int index) { told.push_back(index); };
        Frame::Step(0);
        EXPECT_EQ(told, std::vector{0}) << "in the first frame, when the window listens";
        EXPECT_EQ(Shown(radio), "x--");
        Tap(radio, 0);
        EXPECT_EQ(Shown(radio), "x--") << "a tap can't take it back";
        Tap(radio, 2);
        EXPECT_EQ(Shown(radio), "--x");
        // 5 and -1 name no toggle and must change nothing, so 2 is followed by 1 in the reports.
        radio->SetCurrentSelect(5);
        radio->SetCurrentSelect(-1);
        radio->SetCurrentSelect(1);
        EXPECT_EQ(Shown(radio), "-x-");
        EXPECT_EQ(radio->CurrentSelect(), 1);
        EXPECT_EQ(told, (std::vector{0, 2, 1}));
        radio->RandSelect();
        EXPECT_EQ(std::ranges::count(Shown(radio), 'x'), 1);
        // The handler refers to told, which ends with this pass of the loop, so the radio goes
        // first.
        radio->Owner().Destroy();
    }
}

TEST_F(RadioTest, TheHandlerOfOneMayChooseInAnother) {
    UIRadioButton* first = MakeRadio();
    UIRadioButton* second = MakeRadio();
    // Replaces the choice of 0 that a radio makes by itself in its first frame; the frame then
    // tells nothing.
    second->SetCurrentSelect(1); // before the first frame
    std::vector<int> told;
    second->onRadioChanged = [&](int index) { told.push_back(index); };
    Frame::Step(0);
    EXPECT_TRUE(told.empty());
    // This choice is made while first is still handling its tap. The tap on second below shows
    // that the nesting left it working.
    first->onRadioChanged = [&](int) { second->SetCurrentSelect(2); };
    Tap(first, 1);
    EXPECT_EQ(Shown(second), "--x");
    EXPECT_EQ(told, std::vector{2});
    Tap(second, 0);
    EXPECT_EQ(Shown(second), "x--");
}

// --- Coloured check boxes ---

class CheckBoxColorTest : public SelectionTest {
protected:
    UICheckBoxColor* MakeBox(bool starts) {
        SceneObject* object = Make("box", root);
        object->SetActive(false);
        auto* box = object->AddComponent<UICheckBoxColor>();
        box->startsChecked = starts;
        box->checkLabel = Add<engine::Label>("text", object);
        box->checkSprite = Add("mark", object);
        box->SelectText = "on";
        box->NormalText = "off";
        box->SelectType = TextEffect::Outline;
        box->SelectColor = {1, 0, 0, 1};
        box->SelectFontColor = {0, 1, 0, 1};
        box->onStateChange = [this, box](bool state) {
            // current is set just for the time of a call; after it, the test finds it empty.
            EXPECT_EQ(UICheckBoxColor::current, box);
            told += state ? '+' : '-';
        };
        return box;
    }
    static void Tap(UICheckBoxColor* box) { WidgetTouches::Click(box->Owner()); }

    std::string told;
};

TEST_F(CheckBoxColorTest, ItsLabelFollowsTheState) {
    UICheckBoxColor* box = MakeBox(false);
    box->Owner().SetActive(true);
    Frame::Step(0);
    EXPECT_EQ(box->checkLabel->Text(), "off");
    Tap(box);
    EXPECT_EQ(box->checkLabel->Text(), "on");
    EXPECT_EQ(box->checkLabel->Effect(), TextEffect::Outline);
    EXPECT_EQ(box->checkLabel->EffectColor(), Color(1, 0, 0, 1));
    EXPECT_EQ(box->checkLabel->GetColor(), Color(0, 1, 0, 1));
    // The fade isn't over after 0.05 s but is after 0.25 s. With instantTween the mark changes
    // within the tap, without a frame.
    Frame::Step(0.05);
    EXPECT_LT(box->checkSprite->Alpha(), 1) << "it fades in";
    Frame::Step(0.1);
    Frame::Step(0.1);
    EXPECT_EQ(box->checkSprite->Alpha(), 1);
    box->instantTween = true;
    Tap(box);
    EXPECT_EQ(box->checkSprite->Alpha(), 0);
    box->SetEnabled(false);
    Tap(box);
    // The first minus comes from the start of the box, the other two marks from taps; the tap on
    // the disabled box adds none.
    EXPECT_EQ(told, "-+-");
    EXPECT_FALSE(UICheckBoxColor::current);
}

TEST_F(CheckBoxColorTest, OnlyOneOfAGroupIsChecked) {
    UICheckBoxColor* first = MakeBox(true);
    UICheckBoxColor* second = MakeBox(false);
    for (UICheckBoxColor* box : {first, second}) {
        box->option = true;
        box->Owner().SetActive(true);
        EXPECT_EQ(box->radioButtonRoot, root);
    }
    Frame::Step(0);
    told.clear();
    // A tap can't uncheck the only chosen box, and it tells nothing, since told holds two marks
    // after the next tap.
    Tap(first);
    EXPECT_TRUE(first->isChecked());
    Tap(second);
    EXPECT_EQ(told, "-+") << "the other one goes first";
    EXPECT_FALSE(first->isChecked());
    // Set on the box that is tapped: it may now be unchecked and leave the group with none.
    second->optionCanBeNone = true;
    Tap(second);
    EXPECT_FALSE(second->isChecked());
}

// --- Pictures to choose from ---

TEST_F(SelectionTest, OnePictureOfAGroupIsPressed) {
    SceneObject* object = Make("group", root);
    object->SetActive(false);
    auto* group = object->AddComponent<UISpriteGroup>();
    group->m_PressSpriteName = "framed";
    for (int i = 0; i < 3; ++i) {
        group->m_GOArray.emplace_back(Make("entry", object));
        Add("picture", group->m_GOArray.back().Get());
        Add<engine::Label>("text", group->m_GOArray.back().Get());
    }
    std::vector<int> told;
    group->mModify = [&](int index) { told.push_back(index); };
    object->SetActive(true);
    auto pressed = [&] {
        std::string shown;
        for (int i = 0; i < 3; ++i)
            shown += group->GetSprite(i)->PictureName() == "framed" ? 'x' : '-';
        return shown;
    };
    EXPECT_EQ(pressed(), "x--");
    WidgetTouches::Click(group->GetSprite(1)->Owner());
    EXPECT_EQ(pressed(), "-x-");
    // 7 is out of range for three entries: both ways of choosing ignore it, and told goes from 1
    // to 2.
    group->SetCurrentSelect(7);
    group->Select(7);
    group->SetCurrentSelect(2);
    EXPECT_EQ(told, (std::vector{1, 2}));
    // -1 takes the choice back without a report, as the count of two further down shows.
    group->Select(-1);
    EXPECT_EQ(pressed(), "---");
    group->SetSelect(0, true);
    EXPECT_EQ(pressed(), "x--");
    EXPECT_EQ(group->CurrentSelect(), -1) << "only the look";
    group->ReSet();
    EXPECT_EQ(told.size(), 2u);
    group->SetText(5, "none");
    EXPECT_EQ(group->GetSprite(5), nullptr);
    // The number is a count from the front: 2 hides the third entry, and 9, more than there are,
    // shows it again.
    group->SetVisible(2);
    EXPECT_FALSE(group->m_GOArray[2]->IsActive());
    group->SetVisible(9);
    EXPECT_TRUE(group->m_GOArray[2]->IsActive());
}

// --- Buttons that are held, and sliders ---

TEST_F(SelectionTest, AHeldButtonCallsInEveryFrame) {
    Sprite* sprite = Add("button", root);
    sprite->FitCollider();
    auto* button = sprite->Owner().AddComponent<RepeatButton>();
    int calls = 0;
    button->onPressing = [&] { ++calls; };
    Frame::Step(0.02);
    InputEvents::Press(0, ToScreen(0, 0));
    // The calls come from the frames and not from the press itself: five frames make five calls,
    // and the frames after the release add none.
    for (int i = 0; i < 5; ++i)
        Frame::Step(0.02);
    EXPECT_EQ(calls, 5);
    InputEvents::Release(0);
    Frame::Step(0.02);
    Frame::Step(0.02);
    EXPECT_EQ(calls, 5);
}

TEST_F(SelectionTest, ASlidersValueReachesAllWhoAsked) {
    auto* slider = Add("slider", root)->Owner().AddComponent<Slider>();
    auto* help = slider->Owner().AddComponent<UISliderHelp>();
    Frame::Step(0);
    std::vector<float> told;
    for (int i = 0; i < 2; ++i)
        help->RegesterSliderChange([&](float value) { told.push_back(value); });
    // An empty handler among the others must not stop the report or be called.
    help->RegesterSliderChange(nullptr);
    slider->SetValue(0.5f);
    EXPECT_EQ(told, (std::vector{0.5f, 0.5f}));
}

} // namespace client
