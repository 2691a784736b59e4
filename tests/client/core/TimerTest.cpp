#include <gmock/gmock.h>

#include "client/core/time/TimerManager.h"
#include "client/core/time/XTimerManager.h"
#include "engine/objects/Frame.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;

class XTimerManagerTest : public testing::Test {
protected:
    // The frames, counted from 1, in which the timer calls.
    void Add(float delay, int interval) {
        timers.AddTimer(delay, interval, [this] { called.push_back(frame); });
    }
    void StepFrames(int count) {
        for (int i = 0; i < count; ++i) {
            ++frame;
            Frame::Step(0.125);
            timers.Breathe();
        }
    }

    XTimerManager timers;
    std::vector<int> called;
    int frame = 0;
};

TEST_F(XTimerManagerTest, CallsInAsManyFramesAsAsked) {
    Add(0.5f, 0);
    StepFrames(8);
    EXPECT_THAT(called, ElementsAre(4));
    called.clear();
    Add(0.25f, 2);
    Add(0, -1);
    StepFrames(8);
    EXPECT_THAT(called, ElementsAre(10, 11, 12));
}

TEST_F(XTimerManagerTest, ATimerMayAddOthersAndFail) {
    LogNotes log;
    timers.AddTimer(0, 0, [this] {
        for (int i = 0; i < 50; ++i)
            Add(0, 0);
        throw std::runtime_error("fails");
    });
    Add(0, 0);
    StepFrames(2);
    EXPECT_EQ(called, std::vector<int>(51, 1));
    EXPECT_EQ(log.Errors().size(), 1u);
}

TEST_F(XTimerManagerTest, ATimerThatSetsItselfAgainLetsTheFrameEnd) {
    std::function<void()> again = [&] {
        called.push_back(frame);
        if (called.size() < 100)
            timers.AddTimer(0, 0, again);
    };
    timers.AddTimer(0, 0, again);
    StepFrames(2);
    EXPECT_THAT(called, ElementsAre(1, 1, 2, 2)) << "what it adds is due at once, what that adds a frame later";
}

class TimerManagerTest : public testing::Test {
protected:
    std::shared_ptr<Timer> Make(const char* name, bool isOnce, float delay, float period) {
        auto timer = TimerManager::SP().CreateTimer(isOnce, delay, period, true);
        timer->AddListener([this, name](Timer&, float) { fired += name; });
        made.push_back(timer);
        return timer;
    }
    ~TimerManagerTest() override {
        for (auto& timer : made)
            timer->Release();
    }

    std::string fired;
    std::vector<std::shared_ptr<Timer>> made;
};

TEST_F(TimerManagerTest, RepeatsOrStops) {
    Make("r", false, 0, 1);
    auto once = Make("o", true, 2, 2);
    for (int i = 0; i < 5; ++i)
        TimerManager::SP().Update(0.5f);
    EXPECT_EQ(fired, "rror") << "at 0.5, 1.5, 2 and 2.5 s";
    EXPECT_FALSE(once->IsPlaying());
    once->Start();
    TimerManager::SP().Update(0.5f);
    EXPECT_EQ(fired, "rroro") << "without a new Init it fires at once";
    TimerManager::SP().Update(10);
    EXPECT_EQ(fired, "rroror") << "never twice in one update";
}

TEST_F(TimerManagerTest, OneThatStopsLeavesTheTimeOfTheNextAlone) {
    LogNotes log;
    Make("a", true, 1, 1)->AddListener([](Timer&, float) { throw std::runtime_error("fails"); });
    Make("b", true, 1, 1);
    auto c = Make("c", true, 1, 1);
    made[1]->AddListener([&](Timer&, float) { c->Stop(); });
    Make("d", true, 1, 1);
    TimerManager::SP().Update(1);
    EXPECT_EQ(fired, "abd");
    EXPECT_FALSE(made[0]->IsPlaying());
    EXPECT_EQ(log.Errors().size(), 1u);
}

} // namespace

} // namespace client
