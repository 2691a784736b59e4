// Points, what hangs on them, clips and touches of a model.
#include "client/presentation/assets/Makers.h"
#include "client/resources/Makers.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

using enum EBehaviourType;
using enum ESkeleton;

// An effect that needs no loading: its object exists as soon as it is made, so tests can follow
// where it hangs and when it goes.
class Spark final : public EffectHandle {
    DESCRIBED(Spark, EffectHandle)

public:
    explicit Spark(uint32_t id) {
        m_ID = id;
        SelfObject = SceneObject::Make("spark");
        ++made;
    }
    void FollowToModel(X3dModel* model, ESkeleton ske, const Vector3& position, const Vector3& rotation) override {
        model->AttachGameObject(ske, SelfObject.Get(), position, rotation);
    }
    void OnEffectDestroy() override {
        // The object may already have gone with the model it hung on, but the effect itself must
        // end in either case.
        if (SelfObject)
            SelfObject->Destroy();
        End();
    }
    void LoadCompleted(SceneObject*) override {}

    // Static, so it counts across models. The fixture sets it back to 0 for each test.
    static inline int made = 0;
};

DESCRIBE(Spark) {}

// Notes touches in the order they come. With ends set, it destroys that model from inside the
// call, which is how a test ends a model in the middle of a touch.
class Hand final : public Object, public IBehaviourListener {
    DESCRIBED(Hand, Object)

public:
    void OnTouchDown(const Vector3&) override { felt += "touched "; }
    void OnCancelSelect() override {
        felt += "left ";
        if (ends)
            ends->DestroyObject(true);
    }
    Object& ListeningObject() override { return *this; }

    std::string felt;
    Ref<X3dModel> ends;
};

DESCRIBE(Hand) {}

class ModelLinksTest : public FiguresTest {
protected:
    ModelLinksTest() {
        Spark::made = 0;
        // Answers the request for a new effect, so that attaching by number gives a Spark that the
        // tests can count.
        ask::newEffect.AnswerWith([](uint32_t id, bool, int) -> EffectHandle* { return new Spark(id); });
    }
};

} // namespace

TEST_F(ModelLinksTest, AnEffectIsHungAgainByItsNumberOnceItHasEnded) {
    Ref<X3dModel> body = Load(warrior);
    int points = body->GetSkeleton(eChest)->ChildCount();
    for (int i = 1; i <= 100; ++i) {
        body->Attach3dEffect(eChest, 21, Vector3(0), Vector3(0));
        // The same number on the same point a second time must make nothing new, as the two checks
        // below show.
        body->Attach3dEffect(eChest, 21, Vector3(0), Vector3(0));
        EXPECT_EQ(Spark::made, i);
        EXPECT_EQ(body->GetSkeleton(eChest)->ChildCount(), points + 1);
        body->Delete3dEffect(21);
        // Destroyed objects leave at the step, so without it the next round would still count the
        // old one.
        Frame::Step(0);
    }
    EXPECT_EQ(body->GetSkeleton(eChest)->ChildCount(), points);

    body->AttachShow3dEffect(eChest, 22, Vector3(0), Vector3(0));
    body->Hide3dEffect(22);
    EXPECT_FALSE(SceneObject::FindActive("spark"));
    body->AttachShow3dEffect(eChest, 22, Vector3(0), Vector3(0));
    EXPECT_TRUE(SceneObject::FindActive("spark"));
    // One more than the hundred of the loop: showing after hiding brings back the same effect.
    EXPECT_EQ(Spark::made, 101);
}

TEST_F(ModelLinksTest, AnEffectGoesWithTheFigureThatCarriesItLast) {
    Ref<X3dModel> first = Load(warrior);
    Ref<X3dModel> second = Load(mage);
    Ref<Spark> spark = new Spark(21);
    first->Attach3dEffect(eChest, spark.Get(), Vector3(0), Vector3(0));
    // The effect now hangs on the second model, although the first was given it, too. Neither a
    // new look nor the end of the first may take it along.
    second->Attach3dEffect(eChest, spark.Get(), Vector3(0), Vector3(0));
    first->RefreshDynObject(mage, nullptr);
    ASSERT_TRUE(StepUntil([&] { return first->LoadDone; }));
    EXPECT_EQ(spark->SelfObject->Parent(), second->GetSkeleton(eChest));
    first->DestroyObject(true);
    Frame::Step(0);
    // ASSERT, because the next line reaches through the reference, which turns empty once the
    // effect has ended.
    ASSERT_TRUE(spark);
    EXPECT_TRUE(spark->SelfObject->IsActiveInTree());
    second->DestroyObject(true);
    Frame::Step(0);
    EXPECT_FALSE(spark);
}

TEST_F(ModelLinksTest, OnlyWhatHangsOnThatPointMovesOver) {
    Ref<X3dModel> from = Load(warrior);
    Ref<X3dModel> to = Load(mage);
    SceneObject* ring = SceneObject::Make("ring");
    SceneObject* hat = SceneObject::Make("hat");
    SceneObject* lost = SceneObject::Make("lost");
    from->AttachGameObject(eRightHand, ring, {0, 0.1f, 0}, Vector3(0));
    from->AttachGameObject(eHeadCenter, hat);
    from->AttachGameObject(eRightHand, lost);
    lost->SetParentKeepLocal(nullptr); // somebody else took it
    // Moves what hangs on the right hand of one model to the left hand of the other. The ring
    // keeps its offset, the hat is on another point, and lost has left the hand by now, although
    // it was once attached there.
    to->SyncChildObject(from.Get(), eRightHand, eLeftHand);
    EXPECT_EQ(ring->Parent(), to->GetSkeleton(eLeftHand));
    EXPECT_EQ(ring->LocalPosition(), Vector3(0, 0.1f, 0));
    EXPECT_EQ(hat->Parent(), from->GetSkeleton(eHeadCenter));
    EXPECT_FALSE(lost->Parent());
}

TEST_F(ModelLinksTest, EveryPointLeadsSomewhere) {
    Ref<X3dModel> body = Load(warrior);
    // Numbers outside the list give null, whereas a listed point without a place of its own, such
    // as eTemp50, leads to the model's own object.
    EXPECT_EQ(body->GetSkeleton(eCount), nullptr);
    EXPECT_EQ(body->GetSkeleton(static_cast<ESkeleton>(-1)), nullptr);
    EXPECT_EQ(body->GetSkeleton(eTemp50), body->SelfObject.Get());
    EXPECT_EQ(body->GetSkeleton(eCapsuleTop)->Name(), "CapsuleTop");
    EXPECT_TRUE(IsNear(body->GetSkeleton(eCameraBind)->LocalPosition(), {0, 1.2f, 0}));
    EXPECT_TRUE(body->GetSkeleton(eRightHand)->IsBelow(*body->RealModel()));

    Vector3 top = body->GetSkeleton(eCapsuleTop)->LocalPosition();
    // Twice on purpose: the scale counts from the original size, so the second call gives 1.2
    // again and not 1.44.
    for (int i = 0; i < 2; ++i) {
        body->ReSetSkeletonScale(1.2f);
        EXPECT_TRUE(IsNear(body->GetSkeleton(eCapsuleTop)->LocalPosition(), top * 1.2f));
    }

    Ref<X3dModel> rider = Load(mage);
    body->SetPosition({5, 0, 0});
    // The rider gets a point of its own under the same number, set to where the body stands, here
    // at x = 5.
    rider->SyncSkeleton(body.Get(), eTemp40);
    EXPECT_EQ(rider->GetSkeleton(eTemp40)->Name(), "eTemp40");
    EXPECT_TRUE(IsNear(rider->GetSkeleton(eTemp40)->Position(), {5, 0, 0}));
    body->SetPosition({7, 0, 0});
    body->RefreshDynObject(mage, nullptr); // brings the lent point to where it is now
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));
    EXPECT_TRUE(IsNear(rider->GetSkeleton(eTemp40)->Position(), {7, 0, 0}));
}

TEST_F(ModelLinksTest, PointsServeTheNextModelWithNothingOnThem) {
    Ref<X3dModel> first = Load(warrior);
    // Leaves the point scaled and with a child on it, the two things a later user must not
    // inherit.
    first->GetSkeleton(eBottom)->SetLocalScale(Vector3(3));
    SceneObject::Make("left behind", first->GetSkeleton(eBottom));
    first->DestroyObject(true);
    Frame::Step(0);
    // Three loads, so the check does not depend on which of them gets the used point.
    for (int i = 0; i < 3; ++i) {
        SceneObject* point = Load(warrior)->GetSkeleton(eBottom);
        EXPECT_EQ(point->ChildCount(), 0);
        EXPECT_EQ(point->LocalScale(), Vector3(1));
    }
}

TEST_F(ModelLinksTest, WhatWaitsForAModelMayBeTakenElsewhereMeanwhile) {
    Ref<X3dModel> other = Load(warrior);
    Ref<X3dModel> blade = Load(sword, e_BehaviourType_Weapon);
    Ref<X3dModel> body = Make(wolf);
    SceneObject* shelf = SceneObject::Make("shelf");
    SceneObject* hat = SceneObject::Make("hat");
    SceneObject* lost = SceneObject::Make("lost");
    // The body is still loading, so these three attachments have to wait for it.
    body->AttachGameObject(eChest, hat);
    body->AttachGameObject(eChest, lost);
    body->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    // Guards the premise: with the model already there, nothing would wait and the test would show
    // nothing.
    ASSERT_FALSE(body->LoadDone);
    // By the time the body stands, the hat is on a shelf, lost no longer exists and the blade is
    // in another hand. Loading must not pull them back or stumble over the missing one.
    hat->SetParentKeepLocal(shelf);
    lost->Destroy();
    other->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));
    EXPECT_EQ(hat->Parent(), shelf);
    EXPECT_EQ(blade->Parent(), other->GetSkeleton(eRightHand));

    Ref<X3dModel> early = Make(horse);
    early->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    ASSERT_FALSE(early->LoadDone);
    // Something that waits for a model is hidden meanwhile, so it does not stand about in the
    // scene.
    EXPECT_FALSE(blade->SelfObject->IsActiveInTree());
    early->DestroyObject(true);
    EXPECT_TRUE(blade->SelfObject->IsActiveInTree()) << "it waits for nobody any more";
}

TEST_F(ModelLinksTest, OfTwoThatLoadTheLastGetsWhatBothWereGiven) {
    Ref<X3dModel> blade = Load(sword, e_BehaviourType_Weapon);
    Ref<X3dModel> first = Make(wolf);
    Ref<X3dModel> last = Make(mage);
    SceneObject* ring = SceneObject::Make("ring");
    first->AttachGameObject(eChest, ring);
    last->AttachGameObject(eChest, ring);
    first->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    last->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    ASSERT_FALSE(first->LoadDone || last->LoadDone);
    // Which of the two finishes first is left open. The later attachment decides, not the later
    // loading.
    ASSERT_TRUE(StepUntil([&] { return first->LoadDone && last->LoadDone; }));
    EXPECT_EQ(ring->Parent(), last->GetSkeleton(eChest));
    EXPECT_EQ(blade->Parent(), last->GetSkeleton(eRightHand));
}

TEST_F(ModelLinksTest, NothingStaysBehindOnAModelThatHasEnded) {
    Ref<X3dModel> body = Load(warrior);
    Ref<X3dModel> blade = Load(sword, e_BehaviourType_Weapon);
    Ref<Spark> spark = new Spark(21);
    SceneObject* hat = SceneObject::Make("hat");
    // The model ends before anything is attached. The effect then has no carrier and ends as well,
    // while the hat and the blade belong to others and must stay visible.
    body->DestroyObject(true);
    body->Attach3dEffect(eChest, spark.Get(), Vector3(0), Vector3(0));
    body->AttachGameObject(eChest, hat);
    body->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    Frame::Step(0);
    EXPECT_FALSE(spark);
    EXPECT_TRUE(hat->IsActiveInTree());
    EXPECT_TRUE(blade->SelfObject->IsActiveInTree());
}

TEST_F(ModelLinksTest, WhoAsksForAModelGetsOneThatTellsWhenItStands) {
    SceneObject* parent = SceneObject::Make("parent");
    X3dAsset* told = nullptr;
    // The call returns the model at once and the function is called later, so told has to live
    // until the wait is over.
    Ref<X3dAsset> model = ask::model(warrior, parent, [&](X3dAsset* asset) { told = asset; });
    ASSERT_TRUE(StepUntil([&] { return told; }));
    EXPECT_EQ(told, model.Get());
    EXPECT_EQ(model->Parent(), parent);
}

TEST_F(ModelLinksTest, ClipsFollowEachOtherAsTheTableTells) {
    // The seconds are how long the old clip fades out beside the new one, and 0 means a hard
    // change.
    struct Case {
        EAnimName from, to;
        float seconds;
    };
    using enum EAnimName;
    Ref<X3dModel> body = Load(warrior);
    Animation& animation = *body->GetAnimation();
    for (const Case& c : {Case{Run, Idle, 0.3f}, {Idle, Run, 0}, {Attack2, Skill3, 0.2f}, {Attack5, Skill1, 0}}) {
        std::string from(XAnimationManager::SP().AnimationName(c.from));
        // Not every model has every clip, so a case without its first clip is passed over.
        if (!animation.State(from))
            continue;
        // Ends what the case before has left running, which would otherwise mix with this one.
        animation.Stop();
        body->PlayAnimation(c.from, 1, false);
        StepFor(0.1);
        body->PlayAnimation(c.to, 0, false);
        // The speed was given as 0, which counts as normal speed and does not hold the clip still.
        EXPECT_EQ(animation.State(XAnimationManager::SP().AnimationName(c.to))->speed, 1);
        Frame::Step(0.05);
        // After 0.05 seconds a clip with a fade of 0.2 or 0.3 still plays, one without is gone.
        // The next step brings the total to 0.31, past the longest fade.
        EXPECT_EQ(animation.IsPlaying(from), c.seconds > 0.05f) << from;
        Frame::Step(0.26);
        EXPECT_FALSE(animation.IsPlaying(from)) << from;
    }

    body->PlayAnimation(Attack1, 1, false);
    StepFor(0.2);
    body->PlayAnimation(Attack1, 1, false);
    EXPECT_EQ(body->GetAnimaTime(Attack1), 0) << "a one-shot that is asked for again begins anew";
    // The message has to be announced before the call that causes it.
    world.Expect("play Animation 54 out of range");
    body->PlayAnimation(eAnimNameCount, 1, false);
    // A number out of range leaves the current clip as it was.
    EXPECT_EQ(body->CurAnimName, Attack1);
    world.Expect("no animation named :nonsense");
    body->LuaPlayAnimation("nonsense", 1);

    WrapMode wrap = animation.State("die")->wrap;
    // Looping "die" twice must not save Loop as its original mode, and going on to "run" must give
    // "die" its own mode back. Both end with the value read before the loop.
    for (const char* second : {"die", "run"}) {
        body->PlayLoopAnimation("die", 1);
        EXPECT_EQ(animation.State("die")->wrap, WrapMode::Loop);
        body->PlayLoopAnimation(second, 1);
        EXPECT_EQ(animation.State(second)->wrap, WrapMode::Loop);
        body->StopLoopAnimation();
        EXPECT_EQ(animation.State("die")->wrap, wrap) << second;
    }
    EXPECT_TRUE(animation.IsPlaying("idle"));
}

TEST_F(ModelLinksTest, NumbersThatAreNoneDoNotStopAClipForGood) {
    Ref<X3dModel> body = Load(warrior);
    for (float odd : {std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::infinity()}) {
        body->PlayAnimation(EAnimName::Run, odd, false);
        StepFor(0.1);
        body->SetAnimaTime(EAnimName::Run, odd);
        body->PlayAnimation(EAnimName::Run, 1, false);
        float before = body->GetAnimaTime(EAnimName::Run);
        Frame::Step(0.01);
        // A time that is no number would stay so through each addition, and an infinite one would
        // not move. Either way the difference is no number, and EXPECT_NEAR fails on that.
        EXPECT_NEAR(body->GetAnimaTime(EAnimName::Run), before + 0.01f, 1e-4f) << odd;
    }
}

TEST_F(ModelLinksTest, TouchingOneLeavesTheOther) {
    Hand first, second;
    Ref<X3dModel> body = Make(warrior);
    body->AddBehaviourListener(e_BehaviourType_OtherPlayer, &first); // counts as soon as there is something to touch
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));
    Ref<X3dModel> other = Load(mage);
    other->AddBehaviourListener(e_BehaviourType_Npc, &second);
    // Only one model is touched at a time: touching the second makes the first hear that it was
    // left.
    body->ManualTouch();
    other->ManualTouch();
    EXPECT_EQ(first.felt, "touched left ");
    EXPECT_EQ(second.felt, "touched ");
    // The listener was added to the old look and must carry over to the new one without being
    // added again.
    other->RefreshDynObject(warrior, nullptr);
    ASSERT_TRUE(StepUntil([&] { return other->LoadDone; }));
    Frame::Step(0); // the old one goes
    other->ManualTouch();
    EXPECT_EQ(second.felt, "touched touched ") << "the new look feels it, too";
    // Touching the body makes the other model's listener hear that it was left, and that listener
    // destroys the body while its own ManualTouch is still running.
    second.ends = body;
    EXPECT_NO_THROW(body->ManualTouch());
}

TEST_F(ModelLinksTest, ScriptsMakeAnimateAndEndModels) {
    ScriptRuntime scripts{{}};
    // The function sets a global of the script when the model stands, and the test asks for that
    // global between frames.
    scripts.Run("T = LuaStaticTools "
                "model = T.NewX3dModel('guard', 61001, function(asset) loaded = asset.LoadDone end)");
    ASSERT_TRUE(StepUntil([&] { return scripts.Run("return loaded").ToText() == "True"; }));
    // Expressions and the text they must give. Playing a clip returns its length, and an unknown
    // number or a missing model gives 0 instead of an error.
    const std::pair<const char*, const char*> cases[] = {
        {"T.HanledAnimation(model, 2, 1, false) == T.AnimationLength(model, 2)", "True"},
        {"T.AnimationLength(model, 2) > 0", "True"},
        {"T.HanledAnimation(model, 'Run', 1, false) > 0", "True"},
        {"T.HanledAnimation(model, 99, 1, false)", "0"},
        {"T.HanledAnimation(nil, 2, 1, false)", "0"},
        {"model.SelfObject.name", "guard"},
    };
    for (auto [code, expected] : cases)
        EXPECT_EQ(scripts.Run("return " + std::string(code)).ToText(), expected) << code;
    Hand hand;
    scripts.SetGlobal("hand", Value(static_cast<Object*>(&hand)));
    // The pieces join into one line of script, so the space at the end of each keeps the
    // statements apart.
    scripts.Run("flower = SceneObject.Make('flower') "
                "model:AttachGameObject(ESkeleton.eRightHand, flower) "
                "model:AddBehaviourListener(EBehaviourType.e_BehaviourType_Npc, hand) "
                "model:ManualTouch()");
    EXPECT_TRUE(SceneObject::FindActive("flower")->IsBelow(*SceneObject::FindActive("guard")));
    EXPECT_EQ(hand.felt, "touched ");
    scripts.Run("T.DestroyObjectForModel(model, true)");
    // The object leaves the scene with the step, so the search has to come after it.
    Frame::Step(0);
    EXPECT_FALSE(SceneObject::FindActive("guard"));
}

} // namespace client
