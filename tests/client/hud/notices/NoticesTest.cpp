/*
 * Says notices of several kinds and reads the labels below the window of hints, or the line that
 * runs across the screen, to see where a text appears, how long it stays and what waits for its
 * turn. Time passes in steps, so the expected texts hang on the sum of the steps before them. The
 * last test sends battle power instead and follows the number that counts up the gain.
 */
#include "client/hud/notices/XNoticeManager.h"

#include "client/core/ask/Notices.h"
#include "client/core/Forgets.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/text/Label.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

constexpr auto center = ENotice_Type::ENoitce_Type_CenterTip, news = ENotice_Type::ENotice_Type_SystemTop,
               marquee = ENotice_Type::ENotice_Type_SystemMid;

class Notices : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        OpenWindow(EUIPanel::eSystemHitUI);
    }

    template <class... Args>
    static void Say(ENotice_Type kind, const std::string& text, Args... args) {
        // One element more than there are arguments, as an array of none is not allowed; the true
        // count goes along separately.
        Value values[sizeof...(Args) + 1] = {Value(args)...};
        XNoticeManager::SP().Notice(kind, text, Arguments(values, sizeof...(Args)));
    }
    // What can be read below there, in its order.
    static std::string Read(const std::string& part = "") {
        std::string texts;
        // Each label ends with a semicolon, so "Two;One;" tells both the number and the order of
        // labels, and an empty string means that no label is left.
        for (const Label* label : WidgetDriver::Find("SystemHit" + part).GetComponentsBelow<Label>())
            texts += label->Text() + ";";
        return texts;
    }
};

TEST_F(Notices, EachKindHasItsPlace) {
    // Without a place the kind must show nothing here. Kinds 0 and 5 share one.
    const struct {
        int kind;
        const char* place;
    } cases[] = {{0, "/systemtip"}, {1, "/worldtip"}, {2, nullptr}, {3, nullptr},  {5, "/systemtip"},
                 {6, "/resExp"},    {7, "/resMoney"}, {8, nullptr}, {10, nullptr}, {-1, nullptr}};
    for (const auto& [kind, place] : cases) {
        Say(static_cast<ENotice_Type>(kind), "{0} of {1}", kind, 10);
        StepFor(0.4);
        std::string text = place ? std::to_string(kind) + " of 10;" : "";
        // The whole window and the place must read the same, which proves that the text stands
        // there and nowhere else. For kind 5 both are "5 of 10;".
        EXPECT_EQ(Read(), text);
        EXPECT_EQ(Read(place ? place : ""), text);
        StepFor(4);
        EXPECT_EQ(Read(), "") << kind << " doesn't go";
    }
    // For this kind the numbers are the position and don't fill the text, so "{0}" stays as it is.
    Say(ENotice_Type::ENotice_Type_CustomPos_Tip, "{0}", 100.0, -50.0);
    StepFor(0.2);
    EXPECT_EQ(Read("/resCustomPosTip"), "{0};");
    EXPECT_EQ(WidgetDriver::Find("SystemHit/resCustomPosTip/grid").LocalPosition(), Vector3(100, -50, 0));
}

TEST_F(Notices, WhatCanStillBeReadIsNotSaidAgain) {
    // The second "No mana" is dropped while the first can be read. "Resting" has to wait, as two
    // texts already stand there.
    for (const char* text : {"No mana", "No mana", "Too far", "Resting"})
        ask::showNotice(center, text);
    StepFor(0.3);
    EXPECT_EQ(Read("/systemtip"), "No mana;Too far;");
    ASSERT_TRUE(StepUntil([] { return Read("/systemtip").find("Resting") != std::string::npos; }));
    // By now the first "No mana" has gone, so the same words are accepted again.
    StepFor(3);
    ask::showNotice(center, "No mana");
    StepFor(0.1);
    EXPECT_EQ(Read("/systemtip"), "No mana;");
}

TEST_F(Notices, TheNewestNewsStandFirst) {
    for (const char* text : {"One", "Two", "Three"})
        Say(news, text);
    StepFor(1);
    // Two stand at a time, the newer one above. "Three" comes when both have gone, not in place of
    // the older.
    EXPECT_EQ(Read("/worldtip"), "Two;One;");
    StepFor(2.5);
    EXPECT_EQ(Read("/worldtip"), "Three;");
}

TEST_F(Notices, LongNewsAreReadToTheirEnd) {
    std::string text = "The server rests tonight";
    for (int hour = 1; hour <= 20; ++hour)
        text += fmt::format(" and at {} o'clock", hour);
    Say(news, text);
    std::string read;
    // At most 20 seconds, 600 steps of a thirtieth, so that a text that never gets to its end
    // fails instead of hanging.
    for (int i = 0; i < 600 && read != text; ++i) {
        StepFor(1.0 / 30);
        for (const Label* label : WidgetDriver::Find("SystemHit/worldtip").GetComponentsBelow<Label>()) {
            // The text must come in parts at full size and not be shrunk until it fits.
            EXPECT_EQ(label->GetLayout().letterSize, label->FontSize());
            std::string part = label->Text();
            std::erase(part, '\n'); // behind a blank
            // The same part is seen in many steps and must be added once; an empty one adds
            // nothing, as every string ends with it. A blank is put in where the cut between two
            // parts swallowed it.
            if (!read.ends_with(part))
                read += (read.empty() || read.ends_with(' ') ? "" : " ") + part;
        }
    }
    EXPECT_EQ(read, text);
}

TEST_F(Notices, WhatComesBeforeThereIsAWindowIsSaidLater) {
    Send(EEvent::UI_Destory, EUIPanel::eSystemHitUI);
    StepFor(0.1);
    // Said before he enters the game, so it is dropped. The two after that event are kept until
    // the window opens.
    Say(center, "To whom was here before");
    Send(EEvent::MainPlayer_EnterGame);
    Say(center, "One");
    Say(ENotice_Type::ENotice_Type_CustomPos_Tip, "Two", 1.0, 2.0);
    OpenWindow(EUIPanel::eSystemHitUI);
    EXPECT_EQ(Read(), "One;Two;");
}

TEST_F(Notices, TextsThatRunAcrossTheScreenOutliveTheirWindow) {
    for (const char* text : {"One", "Two", "Three"})
        Say(marquee, text);
    ASSERT_TRUE(Shows(EUIPanel::eSystemNoticeUI));
    StepFor(5);
    Send(EEvent::UI_Destory, EUIPanel::eSystemNoticeUI);
    StepFor(20);
    OpenWindow(EUIPanel::eSystemNoticeUI);
    // "One" had run for 5 seconds when its window went, yet it starts over with its full time: it
    // still stands after 14 seconds and has made way after 15.1.
    for (const char* text : {"One", "Two", "Three"}) {
        EXPECT_EQ(WidgetDriver::Text("SystemNotice/Label"), text);
        StepFor(14);
        EXPECT_EQ(WidgetDriver::Text("SystemNotice/Label"), text);
        StepFor(1.1);
    }
    EXPECT_FALSE(WidgetDriver::IsVisible("SystemNotice/Background"));
}

TEST_F(Notices, MorePowerIsCountedUp) {
    auto setLevel = [](int level) {
        XDynamicAttrMgr changes;
        changes.Set(EPD::PROP_CREATURE_LEVEL, level);
        XMainPlayer::Get()->UpdateDynAttrs(changes);
    };
    // Tells whether the label is visible right after the event, before any time passes.
    auto setPower = [](uint32_t power) {
        Send(EEvent::UpdateBattlePower, power);
        return WidgetDriver::IsVisible("SystemHit/PowerValueLabel");
    };
    auto shown = [] { return std::stoi(WidgetDriver::Text("SystemHit/PowerValueLabel/bg/label")); };
    setLevel(10);
    // The first value is merely what later ones are compared with.
    EXPECT_FALSE(setPower(100)) << "nobody has gained that";
    ASSERT_TRUE(setPower(250));
    StepFor(0.75);
    // The gain of 150 is about half counted after 0.75 seconds and complete by 1.6; then it stays
    // for a while.
    EXPECT_NEAR(shown(), 75, 5);
    StepFor(0.85);
    EXPECT_EQ(shown(), 150);
    StepFor(1.8);
    EXPECT_EQ(shown(), 150);
    StepFor(0.2);
    // A loss shows nothing but becomes the new base: the 270 that follows gives 30, not 20.
    EXPECT_FALSE(setPower(240));
    OpenWindow(EUIPanel::eSettingUI);
    EXPECT_FALSE(setPower(260)) << "he reads";
    EXPECT_FALSE(setPower(270));
    Send(EEvent::UI_Destory, EUIPanel::eSettingUI);
    StepFor(1.6);
    EXPECT_EQ(shown(), 30);
    StepFor(2);
    EXPECT_TRUE(setPower(280));
    OpenWindow(EUIPanel::eSettingUI);
    EXPECT_FALSE(WidgetDriver::IsVisible("SystemHit/PowerValueLabel")) << "it would cover the window";
    Send(EEvent::UI_Destory, EUIPanel::eSettingUI);
    StepFor(1.6);
    // The gain that the window cut short is shown again from its start, 280 - 270 = 10.
    EXPECT_EQ(shown(), 10);
    StepFor(2);
    OpenWindow(EUIPanel::eSettingUI);
    // While a window is open just the last value counts against the base: 430 - 280 = 150, not the
    // sum of the rises.
    for (uint32_t power : {600, 400, 700, 430}) // he tries things on
        setPower(power);
    Send(EEvent::UI_Destory, EUIPanel::eSettingUI);
    StepFor(1.6);
    EXPECT_EQ(shown(), 150) << "what is left of it";
    StepFor(2);
    OpenWindow(EUIPanel::eSettingUI);
    setPower(500);
    setPower(430);
    Send(EEvent::UI_Destory, EUIPanel::eSettingUI);
    StepFor(0.1);
    EXPECT_FALSE(WidgetDriver::IsVisible("SystemHit/PowerValueLabel")) << "nothing is left";
    // Takes the base away, so 900 is a first value again and no gain of 470.
    Forgets::All(Forgetting::Rest);
    EXPECT_FALSE(setPower(900)) << "somebody else";
    setLevel(9);
    EXPECT_FALSE(setPower(1000)) << "a beginner";
}

} // namespace

} // namespace client
