/*
 * Steps frames by hand and checks when things run in them: named calls of components, frame
 * timers, both clocks and the stages of a frame, with the random numbers at the end. The seconds
 * given to Frame::Step stand for the time that passed, so the results don't depend on the speed of
 * the machine. The fixture resets the frame after each test, but steps that joined a stage outlast
 * that.
 */
#include "engine/objects/Frame.h"

#include "engine/base/ThreadPool.h"
#include "engine/objects/Random.h"
#include "tests/engine/objects/Diary.h"

namespace engine {

namespace {

class Ticker : public Component {
    DESCRIBED(Ticker, Component)

public:
    // Can still be read when the tickers themselves are gone.
    static inline int ticksOfAll = 0;
    int ticks = 0;
    int limit = 100;

    void Tick() {
        ++ticksOfAll;
        // At the limit the call cancels itself while it is running.
        if (++ticks == limit)
            CancelCalls(&Ticker::Tick);
    }
};

DESCRIBE(Ticker) {
    METHOD(Tick);
}

} // namespace

TEST_F(ObjectsTest, NamedCallsComeLaterAndKeepTheirRhythm) {
    auto* ticker = SceneObject::Make()->AddComponent<Ticker>();
    // Even a delay of 0 doesn't call at once but in the next frame. Two calls of the same method
    // may be pending side by side, and both come.
    ticker->CallLater(&Ticker::Tick, 0);
    ticker->CallLater(&Ticker::Tick, 0.1);
    EXPECT_EQ(ticker->ticks, 0);
    EXPECT_TRUE(ticker->IsCallPending(&Ticker::Tick));
    Frame::Step(0.1);
    EXPECT_EQ(ticker->ticks, 2);
    EXPECT_FALSE(ticker->IsCallPending(&Ticker::Tick));

    // Due at 0.3, 0.6, 0.9 and 1.2 after now: frames of a quarter second meet all four within five frames.
    ticker->ticks = 0;
    // A repeat is counted from the time it was due, not from the frame that ran it. Otherwise the
    // calls would come at 0.5 and 1.0 and make only two.
    ticker->CallRepeating(&Ticker::Tick, 0.3, 0.3);
    ticker->Owner().SetActive(false);
    for (int i = 0; i < 5; ++i)
        Frame::Step(0.25);
    EXPECT_EQ(ticker->ticks, 4) << "they go on while the object is hidden";
    // With 4 ticks done, the next one reaches the limit and ends the repetition.
    ticker->limit = 5;
    for (int i = 0; i < 5; ++i)
        Frame::Step(1);
    EXPECT_EQ(ticker->ticks, 5) << "a call may cancel itself";

    ticker->CallRepeating("Tick", 0, 0);
    ticker->CancelCalls("Tick");
    EXPECT_FALSE(ticker->IsCallPending("Tick"));

    auto* other = ticker->Owner().AddComponent<Ticker>();
    ticker->CallRepeating(&Ticker::Tick, 0, 0);
    other->CallRepeating(&Ticker::Tick, 0, 0);
    ticker->CancelAllCalls();
    ticker->ticks = 0;
    Frame::Step(0);
    EXPECT_EQ(ticker->ticks, 0);
    EXPECT_EQ(other->ticks, 1) << "another component's calls are its own";
}

TEST_F(ObjectsTest, NamedCallsDieWithTheirComponent) {
    int before = Ticker::ticksOfAll;
    auto* removed = SceneObject::Make()->AddComponent<Ticker>();
    auto* destroyed = SceneObject::Make()->AddComponent<Ticker>();
    removed->CallRepeating(&Ticker::Tick, 0, 0);
    destroyed->CallRepeating(&Ticker::Tick, 0, 0);
    // Drops its calls at once, so this ticker never ticks. The other one ticks in the first of the
    // three frames, at whose end it dies.
    DestroyNow(*removed);
    destroyed->Owner().Destroy();
    for (int i = 0; i < 3; ++i)
        Frame::Step(1);
    EXPECT_EQ(Ticker::ticksOfAll - before, 1) << "one still stands until the end of its last frame";
}

TEST_F(ObjectsTest, AFrameTimerFiresExactlyThatManyFramesLater) {
    int fired = 0;
    Frame::CallAfter(3, [&] { ++fired; });
    int cancelled = Frame::CallAfter(1, [&] { fired += 100; });
    Frame::Cancel(cancelled);
    Frame::Step(0);
    // Frames are counted, not seconds: five seconds in one frame bring the timer no closer than a
    // frame of none.
    Frame::Step(5);
    EXPECT_EQ(fired, 0);
    Frame::Step(0);
    EXPECT_EQ(fired, 1);
    Frame::Step(0);
    EXPECT_EQ(fired, 1);
}

TEST_F(ObjectsTest, GameTimeScalesAndRealTimeDoesNot) {
    Frame::SetTimeScale(0.5);
    Frame::Step(1);
    EXPECT_EQ(Frame::Time(), 0.5);
    EXPECT_EQ(Frame::RealTime(), 1);
    // Game time stands still now, while real time and the number of frames go on.
    Frame::SetTimeScale(0);
    Frame::Step(1);
    EXPECT_EQ(Frame::Delta(), 0);
    EXPECT_EQ(Frame::RealDelta(), 1);
    EXPECT_EQ(Frame::Number(), 2);
}

TEST_F(ObjectsTest, AFrameRunsInItsOrder) {
    static bool isWatched = false; // what has joined a stage stays there
    isWatched = true;
    // Joined in another order than they run in, so the result can't come from the order of
    // joining.
    const std::pair<Stage, char> stages[] = {{Stage::Draw, 'D'},      {Stage::Layout, 'L'}, {Stage::Triggers, 'G'},
                                             {Stage::Springs, 'S'},   {Stage::Clips, 'C'},  {Stage::Tweens, 'T'},
                                             {Stage::Particles, 'P'}, {Stage::Input, 'I'}};
    for (auto [stage, letter] : stages) {
        Frame::Join(stage, [letter = letter] {
            if (isWatched)
                Diary::text += letter;
        });
    }
    // With an empty mark the diary writes bare letters. Write also clears the text, so creation
    // and enabling don't show up below.
    Diary* diary = Write("");
    Frame::CallAfter(1, [] { Diary::text += 't'; });
    RunOnMainThread([] { Diary::text += 'A'; });
    diary->Owner().Destroy();
    Frame::Step(0);
    isWatched = false;
    // First the call for the main thread and the input, then start, frame step and timer, the
    // stages from clips to triggers, the late step, layout and drawing. The destroyed diary lives
    // through all of it and ends last.
    EXPECT_EQ(Diary::Take(), "AIs f tCTPSGl LDd x ");
}

TEST_F(ObjectsTest, TheRateOfFramesIsMeasured) {
    // Frames of 0.05 seconds make 1 / 0.05 = 20 in a second.
    for (int i = 0; i < 100; ++i)
        Frame::Step(0.05);
    EXPECT_NEAR(Frame::MeasuredRate(), 20, 0.1);
}

TEST_F(ObjectsTest, ChanceRepeatsWithItsSeedAndKeepsItsBounds) {
    Random::Seed(1);
    std::vector<int> first;
    for (int i = 0; i < 1000; ++i) {
        // The upper bound is left out, so this gives -2 to 2. Equal bounds, as in the check below,
        // give that one number.
        first.push_back(Random::Range(-2, 3));
        EXPECT_GE(first.back(), -2);
        EXPECT_LT(first.back(), 3);
        EXPECT_LE(glm::length(Random::InSphere()), 1);
        EXPECT_LE(glm::length(Random::InDisc()), 1);
        float unit = Random::Unit();
        EXPECT_TRUE(unit >= 0 && unit <= 1);
    }
    Random::Seed(1);
    EXPECT_EQ(Random::Range(-2, 3), first[0]);
    EXPECT_EQ(Random::Range(4, 4), 4);
    EXPECT_NE(Random::UniqueId(), Random::UniqueId());
}

} // namespace engine
