/*
 * Checks animations that move, scale, turn, fade and resize objects over time, by stepping frames
 * of chosen length and comparing the result with hand-worked numbers. Begin puts a tween on an
 * object or takes up the one already there, Frame::Step advances it, and the finished list is
 * called when it ends. A new tween spends its first frame starting its clock, which is why many
 * tests step once, often by 0, before they measure. The spring is the exception and moves in its
 * first frame.
 */
#include "engine/widgets/motion/CurveAnimation.h"
#include "engine/widgets/motion/Spring.h"
#include "engine/widgets/motion/Tweens.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

class TweenTest : public WidgetTest {
protected:
    // Made after the base constructor has run, so root already exists here.
    SceneObject* object = Make("a", root);
    float X() const { return object->LocalPosition().x; }
};

TEST_F(TweenTest, EnabledMeansRunning) {
    auto* tween = PositionTween::Begin(*object, 1, {100, 0, 0});
    Frame::Step(0.25); // the time of a new tween begins in its first frame
    EXPECT_EQ(X(), 0);
    Frame::Step(0.25);
    EXPECT_FLOAT_EQ(X(), 25);
    object->SetActive(false);
    Frame::Step(0.25);
    object->SetActive(true);
    EXPECT_FLOAT_EQ(X(), 25) << "it rests while its object is hidden";
    int finished = 0;
    // The tween is switched off before its list is called, so a handler can start it again and
    // that start holds. Only the first ending turns it round; the second leaves it at rest.
    tween->onFinished.Add([&](Tween* ended) {
        EXPECT_FALSE(ended->IsEnabled());
        if (++finished == 1)
            ended->PlayReverse();
    });
    Frame::Step(0.1);
    Frame::Step(5);
    EXPECT_EQ(X(), 100);
    EXPECT_TRUE(tween->IsEnabled()) << "started again by its finished list";
    // A restart from rest costs a starting frame again: this 0.1 doesn't count, and the 0.5 after
    // it leads from 100 back to 50.
    Frame::Step(0.1);
    Frame::Step(0.5);
    EXPECT_FLOAT_EQ(X(), 50);
    // Turning a tween that is still running costs no such frame: 0.25 seconds lead straight from
    // 50 to 75.
    tween->PlayForward();
    Frame::Step(0.25);
    EXPECT_FLOAT_EQ(X(), 75) << "from where it stands";
    Frame::Step(5);
    EXPECT_EQ(finished, 2);
    EXPECT_FALSE(tween->IsEnabled());
    tween->Reset();
    EXPECT_EQ(X(), 0) << "the start value is put on at once";
    // With a duration of 0 the end value is put on inside Begin, without a frame, and the tween
    // stays off.
    EXPECT_EQ(PositionTween::Begin(*object, 0, {7, 0, 0}), tween) << "one of a kind on each object";
    EXPECT_EQ(X(), 7);
    EXPECT_FALSE(tween->IsEnabled());
}

TEST_F(TweenTest, StylesAndDelay) {
    auto* tween = PositionTween::Begin(*object, 1, {100, 0, 0});
    tween->style = TweenStyle::PingPong;
    tween->delay = 0.5f;
    Frame::Step(0);
    Frame::Step(0.4);
    EXPECT_EQ(X(), 0);
    // 0.4 + 0.35 = 0.75 seconds, less the delay of 0.5, leave a quarter of the way.
    Frame::Step(0.35);
    EXPECT_NEAR(X(), 25, 0.01f);
    // A quarter and one whole second make 1.25: the end is passed and 0.25 of the way back is
    // done, so 75.
    Frame::Step(1);
    EXPECT_NEAR(X(), 75, 0.01f);
    EXPECT_FALSE(tween->IsForward());
    tween->style = TweenStyle::Loop;
    tween->PlayForward();
    tween->delay = 0;
    // Loop goes on from 0.75: another 0.5 makes 1.25, which wraps to 0.25 instead of turning back.
    Frame::Step(0.5);
    EXPECT_NEAR(X(), 25, 0.01f);
    // The curve maps time to the blend, so a constant 0.5 holds the middle whatever the time.
    tween->curve = Curve::Constant(0.5f);
    Frame::Step(0.1);
    EXPECT_NEAR(X(), 50, 0.01f);
}

TEST_F(TweenTest, AnyDurationEndsTheFrame) {
    auto* tween = PositionTween::Begin(*object, 1, {100, 0, 0});
    tween->style = TweenStyle::PingPong;
    // With such durations one frame holds an enormous or undefined number of passes. Step must
    // still return, and the position must stay between the ends; a NaN position would fail both
    // comparisons.
    for (float duration : {1e-30f, 1e-45f, 0.0f, -1.0f, std::numeric_limits<float>::quiet_NaN()}) {
        tween->duration = duration;
        for (int i = 0; i < 5; ++i)
            Frame::Step(0.1);
        EXPECT_GE(X(), 0) << duration;
        EXPECT_LE(X(), 100) << duration;
    }
    tween->duration = 1;
    tween->Restart();
    Frame::Step(0);
    Frame::Step(3.25);
    EXPECT_NEAR(X(), 75, 0.01f) << "there, back, there, and on the way back";
    EXPECT_FALSE(tween->IsForward());
}

TEST_F(TweenTest, TheClockIsGameOrRealTime) {
    PositionTween::Begin(*object, 1, {100, 0, 0});
    auto* scale = ScaleTween::Begin(*object, 1, {2, 2, 2});
    // Only the scale follows real time, so with a time scale of 0 it gets halfway from 1 to 2
    // while the position stays put.
    scale->usesRealTime = true;
    Frame::Step(0);
    Frame::SetTimeScale(0);
    Frame::Step(0.5);
    EXPECT_EQ(X(), 0);
    EXPECT_FLOAT_EQ(object->LocalScale().x, 1.5f);
}

TEST_F(TweenTest, RotationBlendsTheNumbersOfTheAngles) {
    // 0 and 360 degrees are the same orientation, so a blend of orientations would not move at
    // all. Blending the numbers makes a full turn.
    RotationTween::Begin(*object, 1, {0, 0, 360});
    Frame::Step(0);
    Frame::Step(0.25);
    EXPECT_NEAR(object->LocalEuler().z, 90, 0.01f);
    Frame::Step(0.5);
    EXPECT_NEAR(object->LocalEuler().z, 270, 0.01f);
}

TEST_F(TweenTest, EachKindMovesWhatItNames) {
    Sprite* sprite = Add("b", root);
    AlphaTween::Begin(sprite->Owner(), 1, 0);
    SizeTween::Begin(sprite->Owner(), 1, {200, 50});
    // The root carries a panel and no sprite, so here the panel's alpha is what fades: halfway
    // from 1 to 0.5 is 0.75.
    AlphaTween::Begin(*root, 1, 0.5f);
    std::vector<float> values;
    ValueTween::Begin(*object, 1, 1, 3, [&](float value) { values.push_back(value); });
    // Progress goes by length, not by number of points: the legs are 10 and 30 long, so half of 40
    // is the whole first leg and 10 of the second.
    PathTween::Begin(*object, 1, {{0, 0, 0}, {10, 0, 0}, {10, 30, 0}});
    Frame::Step(0);
    Frame::Step(0.5);
    EXPECT_FLOAT_EQ(sprite->Alpha(), 0.5f);
    EXPECT_EQ(sprite->Width(), 150);
    EXPECT_EQ(sprite->Height(), 75);
    EXPECT_FLOAT_EQ(panel->Alpha(), 0.75f);
    EXPECT_EQ(values.back(), 2);
    EXPECT_EQ(object->LocalPosition(), Vector3(10, 10, 0));
}

TEST_F(TweenTest, ASpringArrivesAndStops) {
    int arrived = 0;
    Spring* spring = Spring::Begin(*object, {100, 0, 0}, 10);
    spring->onFinished.Add([&](Spring*) { ++arrived; });
    Frame::Step(0.1);
    // The distance left shrinks by e^(-strength × time): 100 × (1 - e^-1) is about 63.2.
    EXPECT_NEAR(X(), 63.2f, 0.1f);
    for (int i = 0; i < 20; ++i)
        Frame::Step(0.1);
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(arrived, 1);
    EXPECT_FALSE(spring->IsEnabled());
}

TEST_F(TweenTest, ACurveAnimationPlaysItsSwitchedOnCurvesAndStartsAnew) {
    auto* animation = object->AddComponent<CurveAnimation>();
    animation->curves = {{CurveTarget::MoveY, Curve::Straight(0, 0, 1, 1), 50},
                         {CurveTarget::Scale, Curve::Straight(0, 1, 1, 2)},
                         {CurveTarget::MoveX, Curve::Straight(0, 0, 9, 9)}};
    // The switched-off curve runs to 9 seconds, yet the animation ends after 1, so it counts
    // neither for the movement nor for the length.
    animation->SetCurveOn(2, false);
    int ended = 0;
    animation->onFinished.Add([&](CurveAnimation*) { ++ended; });
    object->SetLocalPosition({5, 5, 0}); // placed in the frame that started it
    Frame::Step(0);
    Frame::Step(0.5);
    // Moves are added to the place found in the first frame, not when the component was added: 5 +
    // 0.5 × 50 = 30.
    EXPECT_EQ(object->LocalPosition(), Vector3(5, 30, 0));
    EXPECT_FLOAT_EQ(object->LocalScale().x, 1.5f);
    // This goes to 1.1 seconds, past the end; the values stop at those of time 1, so y is 5 + 50.
    Frame::Step(0.6);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(object->LocalPosition(), Vector3(5, 55, 0));
    EXPECT_FALSE(animation->IsEnabled());
    animation->destroysAtEnd = true;
    animation->SetEnabled(true);
    Frame::Step(0);
    EXPECT_FLOAT_EQ(object->LocalScale().x, 1);
    Ref<SceneObject> gone = object;
    Frame::Step(2);
    EXPECT_FALSE(gone);
}

} // namespace engine
