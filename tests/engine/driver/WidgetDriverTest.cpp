/*
 * Drives widgets through WidgetDriver as a player would: it taps, types and drags at paths of
 * object names, and reads back texts, pictures and visibility. The fixture builds a window with
 * two buttons whose clicks collect in one string, which shows what taps arrived and in what order.
 * What can't be done comes as a DriverError, whose text the tests compare.
 */
#include "engine/driver/WidgetDriver.h"

#include "engine/input/Input.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/lists/ScrollView.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

class WidgetDriverTest : public WidgetTest {
protected:
    WidgetDriverTest() {
        window = Make("Window", root);
        window->AddComponent<Panel>();
        AddButton("Close", 100);
        AddButton("Open", -100);
    }

    Button* AddButton(std::string_view name, float x) {
        Sprite* sprite = Add(name, window, x);
        sprite->FitCollider();
        auto* label = Add<Label>("Label", &sprite->Owner());
        // The colour tag must not show in what the driver reads: "[ff0000]Close" comes back as
        // "Close".
        label->SetText("[ff0000]" + std::string(name));
        auto* button = sprite->Owner().AddComponent<Button>();
        button->onClick.Add([this](SceneObject* object) { clicked += object->Name() + " "; });
        return button;
    }

    template <class Call>
    static std::string ErrorOf(Call&& call) {
        // Other exceptions pass through and fail the test.
        try {
            call();
        } catch (const DriverError& error) {
            return error.what();
        }
        return "no error";
    }

    SceneObject* window;
    std::string clicked;
};

TEST_F(WidgetDriverTest, TapsLikeAPlayerAndReadsWhatHeSees) {
    WidgetDriver::Tap("Window/Close");
    WidgetDriver::Tap("root/Window/Open");
    EXPECT_EQ(clicked, "Close Open ");
    EXPECT_EQ(WidgetDriver::Text("Window/Close"), "Close");
    EXPECT_EQ(WidgetDriver::Picture("Window/Close"), "plain");
    EXPECT_TRUE(WidgetDriver::IsVisible("Window/Close"));
    EXPECT_EQ(WidgetDriver::TakerAt(WidgetDriver::ScreenPoint("Window/Open")), "root/Window/Open");
    // Taken as centre and size, this spans x from -150 to -50: Open at -100 stays in view, Close
    // at 100 falls outside.
    window->GetComponent<Panel>()->SetClipRectangle({-100, 0}, {100, 100});
    EXPECT_FALSE(WidgetDriver::IsVisible("Window/Close"));
    EXPECT_TRUE(WidgetDriver::IsVisible("Window/Open"));
}

TEST_F(WidgetDriverTest, AScriptHearsTapsUntilItTakesItsFunctionBack) {
    ScriptRuntime scripts({});
    scripts.Run(R"(
        heard = ""
        button = SceneObject.FindActive("Close"):GetComponent("Button")
        function hear(object) heard = heard .. object.name end
        button.onClick:Add(hear))");
    WidgetDriver::Tap("Window/Close");
    // Both runs share the script's globals, so Remove gets the very function that Add got. The
    // second tap then reaches the C++ listener alone: heard stays at one "Close" while clicked
    // gets two.
    scripts.Run("button.onClick:Remove(hear)");
    WidgetDriver::Tap("Window/Close");
    EXPECT_EQ(scripts.Global("heard").ToText(), "Close");
    EXPECT_EQ(clicked, "Close Close ");
}

TEST_F(WidgetDriverTest, SaysWhatIsThereInstead) {
    EXPECT_EQ(ErrorOf([] { WidgetDriver::Tap("Window/Shut"); }), "\"Window\" has no \"Shut\"; below it: Close, Open");
    EXPECT_EQ(ErrorOf([] { WidgetDriver::Find("Door"); }),
              "there is no \"Door\" in the scene; at its top: camera, root");
    // Cover lies where Close is and the window's panel moves back, so a touch there ends on Cover.
    // Tap names what took the touch instead of clicking through it.
    Widget* cover = Add<Widget>("Cover", root, 100);
    cover->SetDepth(5);
    cover->FitCollider();
    window->GetComponent<Panel>()->SetDepth(-1);
    EXPECT_EQ(ErrorOf([] { WidgetDriver::Tap("Window/Close"); }),
              "a finger on \"Window/Close\" touches \"root/Cover\"");
    // The path is still found while the window is inactive, hence "hidden" and not "there is no".
    window->SetActive(false);
    EXPECT_EQ(ErrorOf([] { WidgetDriver::Tap("Window/Open"); }), "\"Window/Open\" is hidden");
}

TEST_F(WidgetDriverTest, TypesAndDrags) {
    Sprite* field = Add("Field", window, 0, 200);
    field->FitCollider();
    Add<Label>("Label", &field->Owner());
    field->Owner().AddComponent<TextInput>();
    WidgetDriver::Type("Window/Field", "你好");
    EXPECT_EQ(WidgetDriver::Text("Window/Field"), "你好");

    window->AddComponent<ScrollView>()->restricts = false;
    window->Find("Open")->AddComponent<DragScroll>();
    // The finger goes down on Open, yet it is the window that has to follow, by more than 80 of
    // the 100 units, and the drag must not count as a click.
    WidgetDriver::Drag("Window/Open", {0, 100}, 10);
    EXPECT_GT(window->LocalPosition().y, 80);
    EXPECT_EQ(clicked, "");
}

} // namespace engine
