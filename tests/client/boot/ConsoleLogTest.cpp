#include "client/boot/helpers/ConsoleLog.h"

#include "tests/client/boot/BootTest.h"

namespace client {

class Console : public BootTest {};

TEST_F(Console, ListsTheLogAndCollapsesWhatRepeats) {
    Boot({{EUpdateStatus::eUpdateReady}});
    StepUntil([] { return TinyUIManager::Instance().LoadingUI()->HasBackground(); });
    auto* console = SceneObject::Make("developer")->AddComponent<ConsoleLog>();
    for (const char* line : {"same", "same", "same", "other"})
        LogMessage("{}", line);
    LogError("broken");
    InputEvents::PressKey(Key::BackQuote);
    Frame::Step(0.1);
    EXPECT_EQ(console->entries.size(), 5u);
    EXPECT_EQ(WidgetDriver::Text("ConsoleLog/List/Content/Entries"), "same\nsame\nsame\nother\nbroken\n");
    WidgetDriver::Tap("ConsoleLog/Collapse");
    EXPECT_EQ(WidgetDriver::Text("ConsoleLog/List/Content/Entries"), "same\nother\nbroken\n");
    WidgetDriver::Drag("ConsoleLog/Handle", {100, -20});
    EXPECT_GT(WidgetDriver::Find("ConsoleLog").LocalPosition().x, 50);
    WidgetDriver::Tap("ConsoleLog/Clear");
    EXPECT_TRUE(console->entries.empty());
}

} // namespace client
