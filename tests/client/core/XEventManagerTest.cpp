#include "client/core/XEventManager.h"

#include <thread>

#include <gmock/gmock.h>

#include "client/core/ask/Places.h"
#include "engine/objects/Frame.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Handler = XEventManager::XGlobalEventHandler;

bool g_readying = false;

class XEventManagerTest : public testing::Test {
protected:
    XEventManagerTest() {
        Frame::Reset();
        ask::isReadyingScene.AnswerWith([] { return g_readying; });
    }
    ~XEventManagerTest() override {
        ask::isReadyingScene.AnswerWith(nullptr);
        g_readying = false;
    }

    // Notes its name and the event's first argument.
    Handler Note(std::string name) {
        return [this, name](int, Arguments args) { heard.push_back(name + (args.empty() ? "" : args[0].ToText())); };
    }
    void StepFrames(int count) {
        for (int i = 0; i < count; ++i)
            Frame::Step(0.025);
    }

    XEventManager events;
    std::vector<std::string> heard;
};

TEST_F(XEventManagerTest, CallsEveryHandlerOnceInOrder) {
    Handler a = Note("a"), b = Note("b");
    events.AddHandler(a, {1000, 2300, -1, 1001});
    events.AddHandler(b, {1000});
    events.AddHandler(a, {1000});
    events.AddDelayHandler(a, 1000, 30);
    events.SendEvent(1000, 5);
    events.SendEvent(1001);
    EXPECT_THAT(heard, ElementsAre("a5", "b5", "a"));

    events.DelHandler(a, 1000);
    events.SendEvent(1000, 6);
    EXPECT_THAT(heard, ElementsAre("a5", "b5", "a", "b6"));
}

TEST_F(XEventManagerTest, HandlersSeeWhatTheOneBeforeChanged) {
    events.AddHandler([](int, Arguments args) { args[0] = "changed"; }, {1000});
    events.AddHandler(Note(""), {1000});
    events.SendEvent(1000, 1);
    EXPECT_THAT(heard, ElementsAre("changed"));
}

TEST_F(XEventManagerTest, HandlersChangeTheListWhileItIsSent) {
    Handler b = Note("b"), c = Note("c"), d = Note("d");
    events.AddHandler(
        [&](int, Arguments) {
            heard.push_back("a");
            events.DelHandler(b, 1000);
            for (int i = 0; i < 100; ++i)
                events.AddHandler(Note("later"), {1000});
            if (heard.size() == 1)
                events.SendEvent(1000);
            events.AddHandler(d, {1000});
        },
        {1000});
    events.AddHandler(b, {1000});
    events.AddHandler(c, {1000});
    events.SendEvent(1000);
    EXPECT_EQ(heard[1], "a");
    EXPECT_EQ(heard[2], "c");
    EXPECT_EQ(heard[3], "later") << "the inner send begins after the first hundred were added";
    EXPECT_EQ(heard.back(), "c");
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "b"), 0);
    EXPECT_EQ(std::count(heard.begin(), heard.end(), "d"), 0);
}

TEST_F(XEventManagerTest, RefusesUnknownNumbersAndGoesOnAfterAFailure) {
    LogNotes log;
    events.SendEvent(EEvent::End);
    EXPECT_THAT(log.All(), ElementsAre("ErrorId =2200 is Too large"));

    events.AddHandler([](int, Arguments) { throw std::runtime_error("no such slot"); }, {1000});
    events.AddHandler(Note("b"), {1000});
    events.QueueEvent(1000, 1);
    events.QueueEvent(1000, 2);
    events.Breathe();
    EXPECT_THAT(heard, ElementsAre("b1", "b2"));
    ASSERT_EQ(log.All().size(), 3u);
    EXPECT_THAT(log.All()[1], HasSubstr("no such slot"));
}

TEST_F(XEventManagerTest, ADelayedHandlerHearsTheFirstOfABurst) {
    LogNotes log;
    Handler note = Note("");
    events.AddDelayHandler(
        [&](int e, Arguments args) {
            note(e, args);
            throw std::runtime_error("fails every time");
        },
        1000, 30);
    for (int i = 1; i <= 5; ++i) {
        events.SendEvent(1000, i);
        StepFrames(5);
    }
    StepFrames(4);
    EXPECT_TRUE(heard.empty());
    StepFrames(1);
    EXPECT_THAT(heard, ElementsAre("1"));
    StepFrames(60);
    events.SendEvent(1000, 6);
    StepFrames(30);
    EXPECT_THAT(heard, ElementsAre("1", "6"));
    EXPECT_EQ(log.Errors().size(), 2u);
}

TEST_F(XEventManagerTest, InterfaceEventsWaitForTheScene) {
    events.AddHandler(Note("general "), {1000});
    events.AddHandler(Note("interface "), {1001});
    g_readying = true;
    std::thread([&] {
        for (int i = 0; i < 3; ++i) {
            events.QueueUIEvent(1001, i);
            events.QueueEvent(1000, i);
        }
    }).join();
    events.Breathe();
    EXPECT_THAT(heard, ElementsAre("general 0", "general 1", "general 2"));
    heard.clear();
    g_readying = false;
    events.QueueEvent(1000, 3);
    events.Breathe();
    EXPECT_THAT(heard, ElementsAre("general 3", "interface 0", "interface 1", "interface 2"));
}

TEST_F(XEventManagerTest, TheLimitLeavesEventsForTheNextFrame) {
    Frame::Step(0.2);
    events.LimitQueueProcesing = true;
    events.AddHandler(Note(""), {1000});
    for (int i = 0; i < 3; ++i)
        events.QueueEvent(1000, i);
    events.QueueUIEvent(1000, 3);
    events.Breathe();
    EXPECT_THAT(heard, ElementsAre("0", "1"));
    events.Breathe();
    EXPECT_THAT(heard, ElementsAre("0", "1", "2", "3"));
}

class Window : public Object {
    DESCRIBED(Window, Object)

public:
    void OnUpdate(int slot, const std::string& name) { seen += std::to_string(slot) + name + " "; }
    std::string seen;
};

DESCRIBE(Window) {}

TEST_F(XEventManagerTest, ArgumentsBecomeParameters) {
    Window window;
    events.AddHandler(Unpacked(&window, &Window::OnUpdate), {1000});
    events.AddHandler(Unpacked(&window, &Window::OnUpdate), {1000});
    events.SendEvent(1000, uint16_t{5}, "a");
    events.SendEvent(1000, 6.0, "b");
    EXPECT_EQ(window.seen, "5a 6b ");
    LogNotes log;
    events.SendEvent(1000, 7);
    EXPECT_THAT(log.All(), ElementsAre(HasSubstr("argument 2 is missing")));
    events.DelHandler(Unpacked(&window, &Window::OnUpdate), 1000);
    events.SendEvent(1000, 8, "c");
    EXPECT_EQ(window.seen, "5a 6b ");
}

TEST_F(XEventManagerTest, ScriptsSendAndHear) {
    ScriptRuntime scripts([](std::string_view) { return std::nullopt; });
    XEventManager::SP().AddHandler(Note("client "), {1000});
    scripts.Run(R"(
        local events = XEventManager.Sp()
        events:AddHandler(function(e, args) args[0] = args[0] + 1 end, {1000, 1001})
        events:AddHandler(function(e, args) heard = args[0] .. " of " .. #args end, {1000, 1001})
        events:SendEvent(1000, {5, "more"})
    )");
    EXPECT_EQ(scripts.Global("heard").ToText(), "6 of 2");
    Value args[] = {7};
    XEventManager::SP().SendEvent(1001, args);
    EXPECT_EQ(scripts.Global("heard").ToText(), "8 of 1");
    EXPECT_EQ(args[0].ToText(), "8");

    XEventManager::SP().ClearAllLuaHandler();
    XEventManager::SP().SendEvent(1000, 9);
    EXPECT_EQ(scripts.Global("heard").ToText(), "8 of 1");
    EXPECT_THAT(heard, ElementsAre("client 5", "client 9"));

    XEventManager::SP().AddHandler([](int, Arguments given) { given[1] = given[0]; }, {1002});
    LogNotes log;
    scripts.Run("XEventManager.Sp():SendEvent(1002, {})");
    EXPECT_THAT(log.All(), ElementsAre(HasSubstr("is missing")));
    XEventManager::SP().ClearAllHandler();
}

} // namespace

} // namespace client
