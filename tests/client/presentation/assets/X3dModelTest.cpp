/*
 * Follows the handle of a figure from the first request to its end. What is asked of it before
 * loading is kept and applied later, a new number replaces the old look only when the new one can
 * stand, and an ended handle gives its instance to a pool or destroys it. The tests move time by
 * hand: StepUntil waits for a load, and Step(0) carries out what was left for the end of a frame.
 * Handles of one number share the pool when they are made with a cache count above 0, so several
 * tests check that nothing passes from one user to the next.
 */
#include "client/presentation/assets/ModelTurns.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

using enum EBehaviourType;
using enum ESkeleton;

class X3dModelTest : public FiguresTest {
protected:
    // Instances, not templates, of any model.
    static size_t Figures() {
        // Animations stand for figures here. Those outside the scene belong to templates and add
        // 0.
        size_t count = 0;
        for (Animation* animation : Scene::FindComponents<Animation>())
            count += animation->Owner().IsInScene();
        return count;
    }
};

} // namespace

TEST_F(X3dModelTest, WhatWasAskedBeforeTheLoadIsAppliedThen) {
    SceneObject* parent = SceneObject::Make("all figures");
    int calls = 0;
    // An Npc is made next to another player because the two differ in structure: the Npc's model
    // is its own top object, while the player's hangs below one.
    Ref<X3dModel> model = new X3dModel(
        "Ann", warrior, parent, [&](X3dAsset* asset) { calls += asset && asset->LoadDone; }, 0, e_BehaviourType_Npc);
    Ref<X3dModel> body = Make(warrior, e_BehaviourType_OtherPlayer);
    body->SetPosition({3, 1, 2});
    body->SetScale(Vector3(2));
    body->SetModelDirection({0, 90, 0});
    body->PlayAnimation(EAnimName::Run, 1.5f, false);
    // There is no model yet, so place, scale, direction and animation have to be remembered by the
    // handle.
    EXPECT_FALSE(body->RealModel());
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone && model->LoadDone; }));

    EXPECT_EQ(calls, 1);
    EXPECT_EQ(model->RealModel(), model->SelfObject.Get());
    EXPECT_EQ(model->SelfObject->Name(), "Ann");
    EXPECT_EQ(model->SelfObject->Parent(), parent);
    EXPECT_EQ(body->RealModel()->Parent(), body->SelfObject.Get()) << "bodies have an object above them";
    // The scale is set on the model only. If the object above took it as well, the figure would be
    // 4 times its size instead of 2.
    EXPECT_EQ(body->SelfObject->LocalScale(), Vector3(1));
    EXPECT_EQ(body->RealModel()->LocalScale(), Vector3(2));
    EXPECT_TRUE(IsNear(body->RealModel()->Position(), {3, 1, 2}));
    EXPECT_TRUE(IsNear(body->RealModel()->LocalEuler(), {0, 90, 0}));
    EXPECT_EQ(body->RealModel()->Layer(), 9);
    EXPECT_TRUE(body->GetAnimation()->IsPlaying("run"));
    EXPECT_EQ(body->GetAnimation()->State("run")->speed, 1.5f);
}

TEST_F(X3dModelTest, OfSeveralNumbersTheNewestStands) {
    int calls = 0;
    auto loadDone = [&](X3dAsset*) { ++calls; };
    Ref<X3dModel> model = new X3dModel("", warrior, loadDone, 0, e_BehaviourType_OtherPlayer);
    model->RefreshDynObject(mage, loadDone);
    model->RefreshDynObject(wolf, loadDone);
    // The wolf is already on its way with a callback of its own. This second one is dropped, or it
    // would add 100.
    model->RefreshDynObject(wolf, [&](X3dAsset*) { calls += 100; });
    ASSERT_TRUE(StepUntil([&] { return model->LoadDone; }));
    // The loads of warrior and mage may end late. They get a second in which they could wrongly
    // show a figure or call back.
    StepFor(1);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(Figures(), 1u);
    EXPECT_TRUE(model->RealModel()->FindBelow("tail") || model->AnimLength(EAnimName::Run) > 0);
}

TEST_F(X3dModelTest, TheOldLookStaysWithAllThatHangsOnItUntilTheNewOneStands) {
    Ref<X3dModel> body = Load(warrior);
    Ref<X3dModel> blade = Load(sword, e_BehaviourType_Weapon);
    body->SetPosition({5, 0, 5});
    body->Attach3dModel(eRightHand, blade.Get(), eMainObject);
    SceneObject* flower = SceneObject::Make("flower");
    body->AttachGameObject(eHeadCenter, flower, {0, 0.1f, 0}, Vector3(0));
    // The handle lets go of its old model as soon as a new number is asked for, so the test has to
    // watch the object itself.
    Ref<SceneObject> old = body->RealModel();

    body->RefreshDynObject(mage, nullptr);
    EXPECT_FALSE(body->LoadDone);
    // Between two looks the handle has no model to offer, although the old one is still seen and
    // still carries what hangs on it.
    EXPECT_FALSE(body->RealModel());
    EXPECT_TRUE(old->IsActiveInTree());
    EXPECT_TRUE(flower->IsBelow(*old));
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));

    EXPECT_FALSE(old);
    // The flower moves to the same point of the new skeleton and keeps its offset of 0.1. Had it
    // stayed where it was, it would have been destroyed with the old model.
    EXPECT_EQ(flower->Parent(), body->GetSkeleton(eHeadCenter));
    EXPECT_TRUE(flower->IsBelow(*body->RealModel()));
    EXPECT_EQ(flower->LocalPosition(), Vector3(0, 0.1f, 0));
    EXPECT_EQ(blade->Parent(), body->GetSkeleton(eRightHand));
    EXPECT_TRUE(IsNear(blade->SelfObject->LocalPosition(), Vector3(0)));
    EXPECT_TRUE(IsNear(body->Position(), {5, 0, 5}));

    // Now the carried one is exchanged. The new blade has to find the hand by itself, since nobody
    // attaches it again.
    blade->RefreshDynObject(sword + 10, nullptr); // the other side changes
    ASSERT_TRUE(StepUntil([&] { return blade->LoadDone; }));
    EXPECT_EQ(blade->Parent(), body->GetSkeleton(eRightHand));
    EXPECT_TRUE(IsNear(blade->SelfObject->LocalPosition(), Vector3(0)));
}

TEST_F(X3dModelTest, AnUnknownNumberLeavesTheOldLookAndNeverCallsBack) {
    Ref<X3dModel> body = Load(warrior);
    bool isCalled = false;
    world.Expect("model_4711");
    body->RefreshDynObject(4711, [&](X3dAsset*) { isCalled = true; });
    StepFor(0.5);
    EXPECT_FALSE(isCalled);
    // The handle stays valid but unloaded, with the warrior still in the scene. It is not stuck:
    // the next known number loads as usual.
    EXPECT_FALSE(body->LoadDone);
    EXPECT_TRUE(body->IsValid);
    EXPECT_EQ(Figures(), 1u);
    body->RefreshDynObject(mage, nullptr);
    EXPECT_TRUE(StepUntil([&] { return body->LoadDone; }));
}

TEST_F(X3dModelTest, WhoEndsBeforeHisTurnLeavesNothingBehind) {
    Load(warrior); // so that both can be shown in one frame
    size_t before = Figures();
    // Handles of number 0 have nothing to load yet, so both can be put in line before either gets
    // its model.
    Ref<X3dModel> first = Make(0), second = Make(0);
    for (const Ref<X3dModel>& one : {first, second})
        ModelTurns::LetWait(*one);
    // The first one's callback ends the second while that one is waiting for its turn. Whoever
    // hands out the turns must not go on to show a figure for a handle that has just ended.
    first->RefreshDynObject(warrior, [second](X3dAsset*) { second->DestroyObject(true); });
    second->RefreshDynObject(warrior, nullptr);
    ASSERT_TRUE(StepUntil([&] { return first->LoadDone; }));
    StepFor(0.5);
    // Besides the warrior loaded at the start, only the first one's figure may be there.
    EXPECT_EQ(Figures(), before + 1);
}

TEST_F(X3dModelTest, AHandleIsFreedAtTheEndOfTheFrameInWhichItEnds) {
    Ref<X3dModel> loaded = Load(wolf);
    bool isCalled = false;
    Ref<X3dModel> loading = new X3dModel(
        "", mage, [&](X3dAsset*) { isCalled = true; }, 0, e_BehaviourType_Monster);
    loaded->DestroyObject(true);
    loading->DestroyObject(true);
    // Ending a handle twice before the frame is over must do no more than ending it once.
    loaded->DestroyObject(true);
    // The handle is invalid but not yet freed, so code that still holds it in this frame can ask
    // for IsValid.
    ASSERT_TRUE(loaded);
    EXPECT_FALSE(loaded->IsValid);
    Frame::Step(0);
    EXPECT_FALSE(loaded);
    EXPECT_FALSE(loading);
    // The mage's load may finish only now. Its handle is gone, so it must neither call back nor
    // leave a figure.
    StepFor(1);
    EXPECT_FALSE(isCalled);
    EXPECT_EQ(Figures(), 0u);
}

TEST_F(X3dModelTest, ThePoolGivesInstancesBackAsAuthored) {
    Ref<X3dModel> first = Load(wolf, e_BehaviourType_Monster, 2);
    Ref<SceneObject> instance = first->RealModel();
    std::string name = instance->Name();
    // Components are counted with those of inactive objects, which shows later whether something
    // was left on the instance or taken from it.
    size_t parts = instance->GetComponentsBelow<Component>(true).size();
    // From here on the instance is changed in each way that could outlast its user: scale, colour,
    // opacity, the wrap mode of an animation and a foreign child.
    first->SetScale(Vector3(3));
    first->ChangeMatColor({1, 0, 0, 1});
    first->FadeOut(1);
    first->PlayLoopAnimation("die", 0.1f);
    SceneObject* arrow = SceneObject::Make("arrow");
    first->AttachGameObject(eChest, arrow);
    first->DestroyObject(true);
    Frame::Step(0);
    ASSERT_TRUE(instance);
    EXPECT_FALSE(instance->IsActiveInTree());

    Ref<X3dModel> second = Load(wolf, e_BehaviourType_Monster, 2);
    EXPECT_EQ(second->RealModel(), instance.Get());
    EXPECT_EQ(instance->Name(), name);
    EXPECT_EQ(instance->LocalScale(), Vector3(1));
    EXPECT_FALSE(instance->FindBelow("arrow"));
    EXPECT_EQ(instance->GetComponentsBelow<Component>(true).size(), parts);
    EXPECT_NE(second->GetAnimation()->State("die")->wrap, WrapMode::Loop);

    // The waiting instance is in use by the second handle, so the third gets a new one. Once that
    // has been given back, it is the only one ClearPool may destroy.
    Ref<X3dModel> third = Load(wolf, e_BehaviourType_Monster, 1);
    third->DestroyObject(true);
    X3dModel::ClearPool();
    Frame::Step(0);
    EXPECT_EQ(Figures(), 1u) << "only what waits is cleared";
}

TEST_F(X3dModelTest, AnInstanceThatHasWaitedGoesWithItsScene) {
    Ref<X3dModel> first = Load(wolf, e_BehaviourType_Monster, 1);
    Ref<SceneObject> instance = first->RealModel();
    first->DestroyObject(true);
    // The scene is about to be replaced, and the second load further down still needs this object.
    SceneObject::FindActive("LoaderSteps")->SurviveSceneLoads();
    Scene::Replace([] {});
    ASSERT_TRUE(instance) << "the pool outlives scenes";
    Ref<X3dModel> second = Load(wolf, e_BehaviourType_Monster, 1);
    // Having left the pool, the instance belongs to the scene of its new user and is no longer
    // spared when that scene goes.
    ASSERT_EQ(second->RealModel(), instance.Get());
    Scene::Replace([] {});
    EXPECT_FALSE(instance);
}

TEST_F(X3dModelTest, ALookThatWentWithItsSceneLeavesNothingToTheNext) {
    X3dModel::InitXRayMaterial(Material::Make("Effects/Seen Through Walls").get());
    Ref<X3dModel> body = Load(warrior);
    body->SetMaterial(EXRayMatType::EXRayMatType_MainPlayer);
    // The object is destroyed behind the handle's back, as when its scene goes, so the handle
    // cannot put the materials back first.
    body->SelfObject->Destroy();
    Frame::Step(0);
    body->RefreshDynObject(mage, nullptr);
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));
    // The outline belonged to the lost look. If its type were carried over, the mage would count
    // as outlined without having asked for it.
    EXPECT_EQ(body->XRayType(), EXRayMatType::EXRayMatType_None);
}

TEST_F(X3dModelTest, AnotherKindChangesTheObjectsOfTheNextLook) {
    Ref<X3dModel> model = Load(warrior, e_BehaviourType_Monster);
    // The new kind counts from the next load on. The Npc then has its model as its top object,
    // with nothing above it.
    model->SetModelBehaType(e_BehaviourType_Npc);
    model->RefreshDynObject(mage, nullptr);
    ASSERT_TRUE(StepUntil([&] { return model->LoadDone; }));
    EXPECT_EQ(model->SelfObject.Get(), model->RealModel());
    EXPECT_FALSE(model->Parent());
}

TEST_F(X3dModelTest, AUsedGateIsNoBodyOfTheSameNumber) {
    Ref<X3dModel> gate = Load(warrior, e_BehaviourType_TransPoint, 1);
    Ref<SceneObject> instance = gate->RealModel();
    gate->DestroyObject(true);
    Frame::Step(0);
    ASSERT_TRUE(instance);
    // Number and cache count are those of the gate, only the kind differs. The pool must tell
    // kinds apart, or the body would get an instance that was set up as a gate.
    Ref<X3dModel> body = Load(warrior, e_BehaviourType_Monster, 1);
    EXPECT_NE(body->RealModel(), instance.Get());
    EXPECT_TRUE(body->GetAnimation());
}

TEST_F(X3dModelTest, AHiddenPlayerHidesWhatHangsOnHisPoints) {
    Ref<X3dModel> body = Load(warrior);
    SceneObject* aura = SceneObject::Make("aura");
    SceneObject* camera = SceneObject::Make("camera");
    SceneObject* halo = SceneObject::Make("halo");
    body->AttachGameObject(eBottom, aura);
    // What is meant for a missing point is still taken in by the figure, so it has to vanish and
    // come back with it.
    body->AttachGameObject(eTemp50, halo); // there is no such point
    EXPECT_TRUE(body->AttachCamera(eCameraBind, {0, 1, -3}, camera));
    body->SetVisible(false);
    EXPECT_FALSE(aura->IsActiveInTree());
    EXPECT_FALSE(halo->IsActiveInTree());
    // The camera hangs on the figure too, but must go on showing the scene while the player is
    // hidden. For the same reason it outlives him below.
    EXPECT_TRUE(camera->IsActiveInTree());
    body->SetVisible(true);
    EXPECT_TRUE(aura->IsActiveInTree());
    body->DestroyObject(true);
    Frame::Step(0);
    EXPECT_TRUE(camera->IsInScene());
}

TEST_F(X3dModelTest, WhatIsHungBeforeTheLoadIsUnseenUntilThen) {
    Ref<X3dModel> body = Make(warrior);
    SceneObject* lamp = SceneObject::Make("lamp");
    // The hand does not exist yet. Shown right away, the lamp would hang somewhere without a
    // figure.
    body->AttachGameObject(eLeftHand, lamp);
    EXPECT_FALSE(lamp->IsActiveInTree());
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));
    EXPECT_TRUE(lamp->IsActiveInTree());
    EXPECT_EQ(lamp->Parent(), body->GetSkeleton(eLeftHand));
}

} // namespace client
