/*
 * Checks when the coroutines that a component hosts go on and what ends them. Routines write their
 * progress into one shared text. Step runs frames of a tenth of a second, then returns that text
 * and empties it, so an expectation shows what was written since the last look, including anything
 * written directly at the start. Stopping, hiding or destroying the host and failing are seen by
 * what is missing from the text.
 */
#include "engine/objects/Routine.h"

#include "engine/base/Log.h"
#include "tests/engine/objects/Diary.h"

namespace engine {

namespace {

std::string g_steps;

Routine Walk(std::string mark, double seconds) {
    g_steps += mark + "1 ";
    co_await Seconds(seconds);
    g_steps += mark + "2 ";
    co_await NextFrame();
    g_steps += mark + "3 ";
}

Routine WaitForText(std::string text, const bool* open) {
    // The condition owns its copy of the text, and 40 letters are too long for the room inside a
    // usual string object, so the copy needs memory of its own. The flag is only pointed to and
    // must outlive the routine.
    co_await Until([text, open] { return *open && text.size() == 40; });
    g_steps += text.substr(0, 1);
}

Routine WalkTwice() {
    co_await Walk("a", 0);
    co_await Walk("b", 0.15);
    g_steps += "end ";
}

// Taken by value, so the suspended routine holds a share of the thing, which the test can count.
Routine Hold(std::shared_ptr<int> thing) {
    co_await Seconds(10);
    ++*thing;
}

Routine Fail() {
    co_await NextFrame();
    throw std::runtime_error("stumbled");
}

Routine Catch() {
    try {
        // An exception in an awaited routine comes out here, in the one that awaits it.
        co_await Fail();
    } catch (const std::exception& error) {
        g_steps += error.what();
    }
}

Routine SwitchOff(SceneObject* object) {
    // Ends the routine it is called from, but the stretch up to the next co_await still runs. The
    // same holds for stopping itself by handle below.
    object->SetActive(false);
    g_steps += "off ";
    co_await NextFrame();
    g_steps += "never ";
}

Routine StopItself(RoutineHandle* handle) {
    co_await NextFrame();
    handle->Stop();
    g_steps += "rest ";
    co_await NextFrame();
    g_steps += "never ";
}

Routine WaitFor(std::string mark, Wait wait) {
    co_await std::move(wait);
    g_steps += mark + " ";
}

Routine Join(RoutineHandle other) {
    co_await other;
    g_steps += "joined ";
}

Routine TakeAnswer(Answer<std::string> answer) {
    g_steps += co_await answer;
}

} // namespace

class RoutineTest : public ObjectsTest {
protected:
    // The text is global and would otherwise still hold what the last test left.
    RoutineTest() { g_steps.clear(); }

    Diary* host = Write("host");

    std::string Step(int frames = 1) {
        for (int i = 0; i < frames; ++i)
            Frame::Step(0.1);
        return std::exchange(g_steps, {});
    }
};

TEST_F(RoutineTest, TheFirstStretchRunsInsideTheStart) {
    host->StartRoutine(Walk("a", 0.25));
    EXPECT_EQ(g_steps, "a1 ");
    // At frames of 0.1 the wait of 0.25 is over in the third, at 0.3. The a1 comes from the start,
    // not from these two frames.
    EXPECT_EQ(Step(2), "a1 ");
    EXPECT_EQ(Step(), "a2 ");
    EXPECT_EQ(Step(3), "a3 ");
}

TEST_F(RoutineTest, RoutinesAwaitEachOther) {
    RoutineHandle handle = host->StartRoutine(WalkTwice());
    EXPECT_EQ(Step(), "a1 a2 ");
    // Walk b begins in the very frame in which a ends, at 0.2. Its 0.15 seconds are over at 0.35,
    // which the fourth frame meets, and the fifth brings the rest.
    EXPECT_EQ(Step(), "a3 b1 ");
    EXPECT_EQ(Step(5), "b2 b3 end ");
    EXPECT_FALSE(handle.IsRunning());
    host->StartRoutine(Catch());
    EXPECT_EQ(Step(), "stumbled");
}

TEST_F(RoutineTest, ARoutineEndsWithItsHostsActivity) {
    host->StartRoutine(SwitchOff(&host->Owner()));
    // Showing the host again doesn't bring the routine back.
    host->Owner().SetActive(true);
    EXPECT_EQ(Step(3), "off ");
    host->StartRoutine(Walk("a", 0));
    host->SetEnabled(false);
    EXPECT_EQ(Step(3), "a1 a2 a3 ") << "a disabled host goes on";
    host->StartRoutine(Walk("b", 0));
    host->Owner().Destroy();
    EXPECT_EQ(Step(3), "b1 b2 ") << "the end of the frame is the end of the host";

    Diary* below = Write("below", SceneObject::Make("window"));
    RoutineHandle handle = below->StartRoutine(Walk("c", 0));
    // Hidden and shown again without a frame in between: the routine has ended all the same.
    below->Owner().Parent()->SetActive(false);
    below->Owner().Parent()->SetActive(true);
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_EQ(Step(3), "c1 ") << "a hidden window ends the routines of all its parts";
    below->Owner().SetActive(false);
    SetLogToConsole(false);
    // On a hidden host a routine doesn't begin at all, so not even d1 is written.
    EXPECT_FALSE(below->StartRoutine(Walk("d", 0)).IsRunning());
    SetLogToConsole(true);
    EXPECT_EQ(Step(3), "");
}

TEST_F(RoutineTest, EachWaitEndsAtItsTime) {
    // Game time stands still, so the wait called "game" can't end before the scale is 1 again, in
    // the third frame. The one for 0.15 real seconds ends in the second, at 0.2.
    Frame::SetTimeScale(0);
    host->during['f'] = [] { g_steps += "frame "; };
    host->during['l'] = [] { g_steps += "late "; };
    host->StartRoutine(WaitFor("game", Seconds(0.05)));
    host->StartRoutine(WaitFor("real", RealSeconds(0.15)));
    host->StartRoutine(WaitFor("end", EndOfFrame()));
    // A time already past still waits for the next frame.
    host->StartRoutine(WaitFor("next", Seconds(-1)));
    host->StartRoutine(WaitFor("now", Until([] { return true; })));
    EXPECT_EQ(Step(), "frame next now late end ");
    EXPECT_EQ(Step(), "frame real late ");
    Frame::SetTimeScale(1);
    EXPECT_EQ(Step(), "frame game late ");
}

TEST_F(RoutineTest, SeveralMayWaitForOne) {
    RoutineHandle walk = host->StartRoutine(Walk("a", 0));
    host->StartRoutine(Join(walk));
    host->StartRoutine(Join(walk));
    EXPECT_EQ(Step(), "a1 a2 ");
    EXPECT_EQ(Step(), "a3 joined joined ");
    // The routine waited for has ended long ago, and this must not wait for ever.
    host->StartRoutine(Join(walk));
    EXPECT_EQ(Step(), "joined ") << "its end is past";
}

TEST_F(RoutineTest, StoppingByHandleNameAndItself) {
    RoutineHandle handle;
    // A handle without a routine may be stopped, too.
    handle.Stop();
    // The first stretch runs before the handle is assigned, so the routine uses it only after its
    // first wait.
    handle = host->StartRoutine(StopItself(&handle));
    EXPECT_EQ(Step(3), "rest ");
    host->StartRoutine(Walk("a", 0), "walk");
    host->StartRoutine(Walk("b", 0), "run");
    host->StopRoutines("walk");
    EXPECT_EQ(Step(), "a1 b1 b2 ");
    host->StopAllRoutines();
    EXPECT_EQ(Step(), "");
}

TEST_F(RoutineTest, ConditionsKeepWhatTheyCapture) {
    bool open = false;
    host->StartRoutine(WaitForText(std::string(40, 'x'), &open));
    EXPECT_EQ(Step(2), "");
    open = true;
    EXPECT_EQ(Step(), "x");
}

TEST_F(RoutineTest, AnswersAreAwaitedLikeAnythingElse) {
    Answer<std::string> answer;
    // The routine gets a copy, and both stand for the same answer: what is given to one reaches
    // the other.
    host->StartRoutine(TakeAnswer(answer));
    EXPECT_EQ(Step(), "");
    answer.Give("here");
    EXPECT_EQ(g_steps, "") << "an answer never arrives inside the call that gives it";
    EXPECT_EQ(Step(), "here");
    // The answer is already there, so the routine takes it without waiting, inside the start.
    host->StartRoutine(TakeAnswer(answer));
    EXPECT_EQ(g_steps, "here");
}

TEST_F(RoutineTest, WhatTheyHoldGoesWithTheScene) {
    auto thing = std::make_shared<int>();
    host->StartRoutine(Hold(thing));
    EXPECT_EQ(thing.use_count(), 2);
    // Clearing the scene frees the routine with all it holds, at once and without another frame.
    Scene::Clear();
    EXPECT_EQ(thing.use_count(), 1);
}

TEST_F(RoutineTest, AFailingRoutineEndsAloneWithALine) {
    SetLogToConsole(false);
    host->StartRoutine(Fail());
    // Started after the failing one, and must go on when that one throws in the next frame.
    host->StartRoutine(Walk("a", 0));
    EXPECT_EQ(Step(2), "a1 a2 a3 ");
    SetLogToConsole(true);
}

} // namespace engine
