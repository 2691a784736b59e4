/*
 * Checks how an Animation component moves the nodes below its object, with time moved on by hand
 * through Frame::Step. The fixture builds model/arm/hand and two clips that move the hand along x:
 * run loops over 1 second up to 1, hit plays once over 0.5 seconds up to 10. So x tells which clip
 * stands where: run gives its time in seconds, hit twenty times its time, and a blend the weighted
 * sum. Scene and frame state are static, so the fixture clears them after each test.
 */
#include "engine/animation/Animation.h"

#include <gtest/gtest.h>

#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

// Clip events reach these methods by the names given in DESCRIBE; OnHit takes the event's value as
// its text, the others take nothing.
class Listener : public Component {
    DESCRIBED(Listener, Component)

public:
    std::string heard;

    void OnHit(const std::string& how) { heard += how + " "; }
    void OnStep() { heard += "step "; }
    void EndIt() { Owner().Destroy(); }
};

DESCRIBE(Listener) {
    METHOD(OnHit);
    METHOD(OnStep);
    METHOD(EndIt);
}

// Moves "hand" along x from 0 to `reach`.
Clip* MakeClip(std::string_view name, float length, WrapMode wrap, float reach) {
    Clip* clip = Clip::Make(name, length, wrap).release();
    clip->tracks.push_back({"hand", Clip::Target::Position, false, {0, length}, {{0, 0, 0, 0}, {reach, 0, 0, 0}}});
    return clip;
}

class AnimationTest : public testing::Test {
protected:
    AnimationTest() {
        object = SceneObject::Make("model");
        // The object stays inactive until the clips are in place and playsByItself is off, since
        // becoming active may start a clip.
        object->SetActive(false);
        hand = SceneObject::Make("hand", SceneObject::Make("arm", object));
        animation = object->AddComponent<Animation>();
        animation->playsByItself = false;
        animation->clips = {MakeClip("run", 1, WrapMode::Loop, 1), MakeClip("hit", 0.5f, WrapMode::Once, 10)};
        object->SetActive(true);
    }
    ~AnimationTest() override {
        Scene::Clear();
        Frame::Reset();
    }

    float HandX() const { return hand->LocalPosition().x; }

    SceneObject* object;
    SceneObject* hand;
    Animation* animation;
};

} // namespace

TEST_F(AnimationTest, AFinishedOneShotStandsAtTheBeginningAndKeepsItsLastPose) {
    ClipState* hit = animation->State("hit");
    EXPECT_TRUE(animation->Play("hit"));
    Frame::Step(0.25);
    EXPECT_FLOAT_EQ(HandX(), 5);
    EXPECT_TRUE(hit->IsPlaying());
    // 0.25 + 0.3 passes the end at 0.5, so the clip stops and its time goes back to 0, while the
    // hand stays at 10.
    Frame::Step(0.3);
    EXPECT_FALSE(animation->IsPlaying());
    EXPECT_EQ(hit->NormalizedTime(), 0);
    EXPECT_FLOAT_EQ(HandX(), 10);
    EXPECT_FALSE(animation->Play("dance"));
    EXPECT_EQ(animation->State("dance"), nullptr);
    EXPECT_EQ(animation->States().size(), 2u);
    EXPECT_EQ(animation->States()[1], hit);
}

TEST_F(AnimationTest, AFinishedOneShotStandsAtItsEndWhileAQueuedClipTakesOver) {
    animation->Play("hit");
    animation->Queue("run", 0.2f);
    // This step ends exactly where hit ends, so run starts at time 0 with its fade of 0.2 seconds
    // still ahead.
    Frame::Step(0.5);
    EXPECT_EQ(animation->State("hit")->NormalizedTime(), 1);
    EXPECT_TRUE(animation->IsPlaying("run"));
    Frame::Step(0.1);
    // Half of the fade is over: hit holds 10, run has come to 0.1, and equal weights give 5.05.
    EXPECT_NEAR(HandX(), 10 * 0.5 + 0.1 * 0.5, 1e-4);
    Frame::Step(0.1);
    EXPECT_NEAR(HandX(), 0.2, 1e-4);
    EXPECT_EQ(animation->State("hit")->NormalizedTime(), 0);
}

// Play and CrossFade must both leave the time of a clip that already plays alone; a restart would
// throw x back to 0.
TEST_F(AnimationTest, ALoopAskedForAgainDoesNotJerk) {
    animation->Play("run");
    for (int i = 1; i < 30; ++i) {
        Frame::Step(0.1);
        ASSERT_NEAR(HandX(), std::fmod(i * 0.1, 1), 1e-3);
        if (i % 2)
            animation->Play("run");
        else
            animation->CrossFade("run", 0.3f);
    }
}

// A step only leaves a pose waiting, and the first question about a place applies it. Each way of
// asking, and of ending the animation, has to do so, or the answer would be out of date.
TEST_F(AnimationTest, NodesMoveWhenSomebodyAsksWhereTheyAre) {
    SceneObject* ring = SceneObject::Make("ring", hand);
    animation->Play("run");
    Frame::Step(0.25);
    ASSERT_TRUE(object->WaitingPose());
    EXPECT_FLOAT_EQ(ring->Position().x, 0.25f);
    EXPECT_FALSE(object->WaitingPose());
    Frame::Step(0.25);
    EXPECT_FLOAT_EQ(ring->PointToLocal({0, 0, 0}).x, -0.5f);
    Frame::Step(0.25);
    // HandX applies the waiting 0.75 before 1 is added, so no older pose is left to overwrite the
    // 1.75.
    hand->SetLocalPosition({HandX() + 1, 0, 0}); // stands until the clip goes on
    EXPECT_FLOAT_EQ(ring->Position().x, 1.75f);
    Frame::Step(0.125);
    animation->Stop();
    EXPECT_FLOAT_EQ(ring->Position().x, 0.875f) << "it stops in the pose of its last moment";
    Frame::Step(0.125);
    animation->Play("run");
    Frame::Step(0.5);
    // The pose for 0.5 still waits when the component goes and must not be lost with it.
    DestroyNow(*animation);
    EXPECT_FLOAT_EQ(ring->Position().x, 0.5f);
}

TEST_F(AnimationTest, SettingTheTimePosesAtOnce) {
    animation->State("hit")->SetNormalizedTime(0.5f);
    EXPECT_FLOAT_EQ(HandX(), 5);
    animation->Play("run");
    animation->State("run")->SetTime(2.25f);
    EXPECT_FLOAT_EQ(HandX(), 0.25f);
    // A start from a time that was set, as those who wait for an end do.
    animation->State("hit")->SetNormalizedTime(0.01f);
    animation->Play("hit");
    EXPECT_FLOAT_EQ(animation->State("hit")->NormalizedTime(), 0.01f);
    Frame::Step(0.1);
    // 0.01 of 0.5 seconds is 0.005; with the step this makes 0.105 seconds, times 20 gives 2.1.
    EXPECT_FLOAT_EQ(HandX(), 2.1f);
}

TEST_F(AnimationTest, HidingStopsClipsAndShowingStartsTheUsualOneAnew) {
    animation->Play("run");
    Frame::Step(0.3);
    object->SetActive(false);
    EXPECT_FALSE(animation->IsPlaying());
    object->SetActive(true);
    Frame::Step(0.1);
    EXPECT_FALSE(animation->IsPlaying());

    animation->playsByItself = true;
    // The second round must give 0.3 again, not 0.6: the clip starts from its beginning.
    for (int i = 0; i < 2; ++i) {
        object->SetActive(false);
        object->SetActive(true);
        Frame::Step(0.3);
        EXPECT_TRUE(animation->IsPlaying("run"));
        EXPECT_FLOAT_EQ(HandX(), 0.3f);
    }
}

TEST_F(AnimationTest, CrossFadesBlendFromOneClipToTheOther) {
    animation->Play("run");
    Frame::Step(0.5);
    animation->State("run")->speed = 0;
    animation->CrossFade("hit", 0.2f);
    Frame::Step(0.05);
    // 0.05 of the 0.2 seconds gives hit a weight of 0.25 at x = 1, while run stands still at 0.5.
    EXPECT_NEAR(HandX(), 0.5 * 0.75 + 1 * 0.25, 1e-4);
    EXPECT_TRUE(animation->IsPlaying("run"));
    Frame::Step(0.2);
    EXPECT_FALSE(animation->IsPlaying("run"));
    EXPECT_NEAR(HandX(), 5, 1e-4);
}

TEST_F(AnimationTest, ClipsRunBackAndForth) {
    ClipState* hit = animation->State("hit");
    // Played backwards from time 0, a clip starts at its end: 0.5 - 0.1 = 0.4 seconds gives 8.
    hit->speed = -1;
    animation->Play("hit");
    Frame::Step(0.1);
    EXPECT_FLOAT_EQ(HandX(), 8);
    Frame::Step(1);
    EXPECT_FLOAT_EQ(HandX(), 0);
    EXPECT_FALSE(hit->IsPlaying());

    hit->speed = 1;
    hit->wrap = WrapMode::PingPong;
    animation->Play("hit");
    // PingPong turns at 0.5, so 0.6 seconds stand at 0.4; at 1.1 it has turned again at 1.0 and
    // stands at 0.1.
    Frame::Step(0.6);
    EXPECT_NEAR(HandX(), 8, 1e-4);
    Frame::Step(0.5);
    EXPECT_NEAR(HandX(), 2, 1e-4);
}

TEST_F(AnimationTest, EventsCallDescribedMethodsOnceInPassing) {
    auto* listener = object->AddComponent<Listener>();
    Clip* run = animation->clips[0].Get();
    // No component has a method Nobody, yet the events after it must still be called. In 1.5
    // seconds the loop passes 0 and 0.5 twice and its end once.
    run->events = {{0, "OnStep", {}}, {0.5f, "OnHit", Value("fist")}, {0.7f, "Nobody", {}}, {1, "OnHit", Value("end")}};
    animation->Play("run");
    for (int i = 0; i < 15; ++i)
        Frame::Step(0.1);
    EXPECT_EQ(listener->heard, "step fist end step fist ");
    // The model may end itself.
    run->events = {{0.6f, "EndIt", {}}};
    Ref<SceneObject> model = object;
    // The step goes from 0.5 past 0.6, so EndIt asks for the end of the object in the middle of
    // its own animation's update.
    Frame::Step(0.3);
    EXPECT_FALSE(model);
}

} // namespace engine
