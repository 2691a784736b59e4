/*
 * Drives effects frame by frame through loading, playing, pooling, hanging on figures and flying,
 * then checks what is left in the scene. The tests advance time themselves, so durations can be
 * checked to within a few frames. They watch an effect through a Ref, which turns false once the
 * effect is gone, and through callbacks that add to counters, so that a call too many shows as
 * well as a missing one. The motion tests record one effect's positions until it ends and judge
 * arc, goal and duration from that list.
 */
#include "client/presentation/effects/X3dEffect.h"

#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/toolbox/XUtil.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

// The script texts below spell 24101 and 24201 out as plain numbers, and one test names the asset
// effect_24101, so a change here has to be made there too.
constexpr uint32_t slash = 24101, aura = 24201, fireball = 24114, levelUp = 21;

// Load in this class hides the one inherited from FiguresTest, which is why the tests write
// FiguresTest::Load when they want a model.
class X3dEffectTest : public FiguresTest {
protected:
    static Ref<X3dEffect> Load(uint32_t id, bool ends = false, int cacheCount = 0) {
        Ref<X3dEffect> effect = new X3dEffect(id, ends, cacheCount);
        // A failed wait is reported but doesn't stop the test, so the caller may still get an
        // effect without its object.
        EXPECT_TRUE(StepUntil([&] { return effect->LoadDone; })) << id;
        return effect;
    }
    // Objects with particles, also those that wait in a pool.
    static size_t Shown(bool alsoPooled = false) {
        // Collects parents, not particle systems: an effect with several systems side by side
        // under one object counts once.
        std::set<const SceneObject*> found;
        for (ParticleSystem* system : Scene::FindComponents<ParticleSystem>(alsoPooled))
            if (system->Owner().IsInScene())
                found.insert(system->Owner().Parent());
        return found.size();
    }
    // How the effect's object moves, frame after frame, until the effect has ended.
    static std::vector<Vector3> Way(const Ref<X3dEffect>& effect) {
        // Each position is taken before its step, so the last entry is where the effect stood in
        // the frame before it ended, and size() / 30 is its life in seconds. The limit of 1000
        // frames, about 33 seconds, stops an effect that never ends. An effect that hasn't loaded
        // gives an empty list, on which front() and back() must not be called.
        std::vector<Vector3> way;
        while (effect && effect->LoadDone && way.size() < 1000) {
            way.push_back(effect->Position());
            Frame::Step(1.0 / 30);
        }
        return way;
    }
};

} // namespace

TEST_F(X3dEffectTest, WhatWasAskedBeforeTheLoadHoldsThen) {
    int loaded = 0, finished = 0;
    // Adds 1 only if the callback gets an effect that already counts as loaded.
    Ref<X3dEffect> effect = new X3dEffect(aura, false, 2, [&](X3dEffect* self) { loaded += self && self->LoadDone; });
    // Counts only calls that pass null, which is what listeners get from OnEffectDestroy here.
    effect->EffectFinishedEvent.Add([&](X3dEffect* self) { finished += !self; });
    // There is no scene object yet, so the effect has to remember position and scale and apply
    // them once the object arrives.
    effect->SetPosition({1, 2, 3});
    effect->SetScale(Vector3(2));
    EXPECT_TRUE(effect->IsValid);
    EXPECT_FALSE(effect->SelfObject);
    ASSERT_TRUE(StepUntil([&] { return effect->LoadDone; }));
    EXPECT_EQ(loaded, 1);
    EXPECT_TRUE(IsNear(effect->SelfObject->Position(), {1, 2, 3}));
    EXPECT_EQ(effect->SelfObject->LocalScale(), Vector3(2));
    StepFor(20);
    ASSERT_TRUE(effect) << "only its owner ends it";
    effect->OnEffectDestroy();
    // Ending twice must not tell the listeners twice: finished stays at 1.
    effect->OnEffectDestroy();
    EXPECT_EQ(finished, 1);
    // A frame of no length is enough for the destroyed effect to go, without letting time pass.
    Frame::Step(0);
    EXPECT_FALSE(effect);
    EXPECT_EQ(Shown(), 0u);

    Ref<X3dEffect> next = new X3dEffect(aura, false, 2);
    EXPECT_TRUE(next->LoadDone) << "in memory: there before the constructor returns";
}

TEST_F(X3dEffectTest, ThoseWhoWaitHearOfEffectsThatNeverCome) {
    world.Expect("effect_4711");
    int finished = 0, failed = 0;
    // This constructor takes its callback first, and the callback counts into finished like the
    // event handler below. An asset that can't be loaded must still end the effect and call it.
    Ref<X3dEffect> unknown = new X3dEffect([&](X3dEffect*) { ++finished; }, 4711, true);
    // The sum tells the cases apart: 1 means one call with null, while a call with an effect would
    // add 100.
    Ref<X3dEffect> destroyed = new X3dEffect(slash, true, 0, [&](X3dEffect* self) { failed += self ? 100 : 1; });
    destroyed->EffectFinishedEvent.Add([&](X3dEffect*) { ++finished; });
    // Destroyed while its load is still under way. The load callback and the finished event must
    // both be called all the same, or their listeners would wait forever.
    destroyed->DestroyObject(true);
    StepFor(0.5);
    EXPECT_EQ(finished, 2);
    EXPECT_EQ(failed, 1);
    EXPECT_FALSE(unknown);
    EXPECT_FALSE(destroyed);
    EXPECT_EQ(Shown(), 0u);
    // The number 0 makes an invalid effect at once, and destroying it must still be harmless.
    Ref<X3dEffect> none = new X3dEffect(0, true, 0);
    EXPECT_FALSE(none->IsValid);
    none->DestroyObject(true);
}

TEST_F(X3dEffectTest, EffectsEndWhenTheirParticlesHavePlayedOut) {
    // Measured on a loaded object, so the test follows the asset instead of repeating its length
    // as a number.
    float length = XUtil::ParticleLength(Load(slash)->SelfObject.Get());
    ASSERT_GT(length, 0);
    struct Case {
        uint32_t id;
        float seconds;
    };
    // The slash ends after the length of its particles, while the aura gets the fixed
    // NORMAL_EFFECT_DURATION.
    for (Case c : {Case{slash, length}, Case{aura, X3dEffect::NORMAL_EFFECT_DURATION}}) {
        Ref<X3dEffect> effect = Load(c.id, true);
        EXPECT_FLOAT_EQ(effect->m_duration, c.seconds);
        // Looks 0.1 seconds before the end and 0.1 seconds after it, so ending too early fails as
        // well as ending too late.
        StepFor(c.seconds - 0.1);
        EXPECT_TRUE(effect) << c.id;
        StepFor(0.2);
        EXPECT_FALSE(effect) << c.id;
    }
    // The type is set in the load callback. Although the effect was asked to end by itself,
    // XEffectForSkill must keep it until somebody destroys it.
    Ref<X3dEffect> skill =
        new X3dEffect(slash, true, 0, [](X3dEffect* self) { self->SetEffectType(XEffectType::XEffectForSkill); });
    StepFor(5);
    EXPECT_TRUE(skill) << "its skill ends it";
    skill->DestroyObject(true);

    skill = new X3dEffect(slash, true, 0); // in memory, so that its time runs already
    // Here the type comes after the load, so it has to stop an ending that is already due.
    skill->SetEffectType(XEffectType::XEffectForSkill);
    StepFor(5);
    EXPECT_TRUE(skill);
    skill->DestroyObject(true);

    // With the time scale at 0 the frames alone don't end the effect, even after its length has
    // passed. A direct call of Tick then does, so its time has run on meanwhile.
    Frame::SetTimeScale(0); // the game stands still
    Ref<X3dEffect> effect = Load(slash, true);
    StepFor(length + 0.1);
    EXPECT_TRUE(effect);
    X3dEffect::Tick();
    Frame::Step(0);
    EXPECT_FALSE(effect);
}

TEST_F(X3dEffectTest, ScriptsKeepWhatHasEnded) {
    ScriptRuntime scripts({});
    scripts.SetGlobal("body", FiguresTest::Load(warrior));
    // The handler stores the effect in a second global, so the script still holds it after it has
    // ended.
    scripts.Run(
        "effect = X3dEffect(24101, true, 0) model = X3dModel('guard', 61001, 0, EBehaviourType.e_BehaviourType_Npc)"
        " effect.EffectFinishedEvent:Add(function() ended = effect end)");
    // These Refs don't keep anything alive: they turn false when the objects end, even though the
    // script's globals still refer to them.
    Ref<X3dEffect> effect = scripts.Global("effect").As<X3dEffect*>();
    Ref<X3dModel> model = scripts.Global("model").As<X3dModel*>();
    ASSERT_TRUE(StepUntil([&] { return !effect; })) << "it has played out, and nobody else has it";
    model->DestroyObject(true);
    Frame::Step(0);
    EXPECT_FALSE(model);
    // Calls on an ended effect or model must do nothing instead of failing, and IsValid is how the
    // script can tell. The attached aura must not appear either, as the count of 0 below shows.
    EXPECT_EQ(scripts
                  .Run("effect:FollowToModel(body, ESkeleton.eBottom, Vector3(0, 0, 0), Vector3(0, 0, 0)) "
                       "effect.Scale = Vector3(2, 2, 2) effect:SetEffectShow(true) effect:OnEffectDestroy() "
                       "effect:DestroyObject(true) model:PlayAnimation(EAnimName.Run, 1, false) "
                       "model:Attach3dEffect(ESkeleton.eBottom, 24201, Vector3(0, 0, 0), Vector3(0, 0, 0)) "
                       "return not effect.IsValid and not model.IsValid")
                  .ToText(),
              "True");
    Frame::Step(0);
    EXPECT_EQ(Shown(), 0u);

    // A new number brings an ended effect back to life under the same script value.
    scripts.Run("effect:RefreshDynObject(24201, function(one) again = one end)");
    EXPECT_TRUE(StepUntil([&] { return scripts.Run("return effect.LoadDone").To<bool>() == true; }));
    EXPECT_EQ(Shown(), 1u);
    // The old Ref turned false with the first ending, so the revived effect has to be fetched
    // again.
    effect = scripts.Global("effect").As<X3dEffect*>();
    ASSERT_TRUE(effect);
    effect->DestroyObject(true);
    Frame::Step(0);
    // In Lua the names without a value of their own become nil too, so this drops all four
    // references before the collection.
    scripts.Run("effect, model, ended, again = nil collectgarbage()");
    Frame::Step(0);
    EXPECT_FALSE(effect);
}

TEST_F(X3dEffectTest, AnotherNumberTakesThePlaceOfTheFirst) {
    Ref<X3dModel> body = FiguresTest::Load(warrior);
    Ref<X3dEffect> effect = Load(aura);
    effect->FollowToModel(body.Get(), ESkeleton::eRightHand, {0, 0.1f, 0}, Vector3(0));
    // Two changes in a row, with no frame between them: only the last one may show. The bone and
    // the offset given for the aura must carry over to the slash.
    effect->RefreshDynObject(levelUp, nullptr);
    effect->RefreshDynObject(slash, nullptr);
    ASSERT_TRUE(StepUntil([&] { return effect->LoadDone; }));
    StepFor(0.1);
    EXPECT_EQ(effect->AssetObject, ResourceManager::GetAssetObject("effect/effect_24101"));
    EXPECT_EQ(effect->SelfObject->Parent(), body->GetSkeleton(ESkeleton::eRightHand));
    EXPECT_EQ(effect->SelfObject->LocalPosition(), Vector3(0, 0.1f, 0));
    EXPECT_EQ(Shown(), 1u);
}

TEST_F(X3dEffectTest, AHiddenEffectPlaysFromItsBeginningWhenItIsShown) {
    // The last argument makes the effect start hidden. It isn't asked to end by itself, so it
    // outlives its particles and can be shown again.
    Ref<X3dEffect> effect = new X3dEffect(slash, false, nullptr, 0, false);
    ASSERT_TRUE(StepUntil([&] { return effect->LoadDone; }));
    EXPECT_FALSE(effect->Visible());
    auto particles = [&] {
        int count = 0;
        for (ParticleSystem* system : effect->SelfObject->GetComponentsBelow<ParticleSystem>())
            count += system->ParticleCount();
        return count;
    };
    // After three seconds no particles are left, so a count above 0 in the second round proves
    // that showing a visible effect starts it anew.
    for (int time = 0; time < 2; ++time) { // the second time it was never hidden
        effect->SetEffectShow(true);
        StepFor(0.05);
        EXPECT_GT(particles(), 0);
        StepFor(3);
        EXPECT_EQ(particles(), 0);
    }
    SceneObject* hand = SceneObject::Make("hand");
    hand->SetPosition({4, 0, 0});
    // The offset is relative to the hand: (4, 0, 0) and (0, 1, 0) put the effect at (4, 1, 0).
    effect->AttachObject(hand, {0, 1, 0});
    EXPECT_EQ(effect->SelfObject->Parent(), hand);
    EXPECT_TRUE(IsNear(effect->Position(), {4, 1, 0}));
    effect->SetEffectShow(false);
    EXPECT_FALSE(effect->Visible());
}

TEST_F(X3dEffectTest, AnEffectOfAFigureIsSeenEachTimeAndLeavesNothingBehind) {
    Ref<X3dModel> body = FiguresTest::Load(warrior);
    size_t objects = 0;
    for (int i = 0; i < 1000; ++i) {
        body->Attach3dEffect(ESkeleton::eMainObject, levelUp, Vector3(0), Vector3(0));
        body->Attach3dEffect(ESkeleton::eMainObject, levelUp, Vector3(0), Vector3(0)); // there already
        ASSERT_TRUE(StepUntil([] { return Shown() == 1; })) << i;
        // Waits at most 100 steps of 0.25 seconds, which is 25 seconds, for the effect to end by
        // itself.
        for (int step = 0; Shown() > 0 && step < 100; ++step)
            Frame::Step(0.25);
        ASSERT_EQ(Shown(), 0u) << i;
        // Counts pooled objects too. The first round sets the number, and each later round must
        // reach exactly the same one, so even one object left behind per round fails.
        size_t now = Scene::FindComponents<ParticleSystem>(true).size();
        if (i == 0)
            objects = now;
        ASSERT_EQ(now, objects) << i;
    }
}

TEST_F(X3dEffectTest, EffectsAskedForBeforeTheBodyWaitForItUnseen) {
    Ref<X3dEffect> glow = Load(aura);
    Ref<X3dModel> body = Make(warrior); // there after some frames
    body->Attach3dEffect(ESkeleton::eRightHand, glow.Get(), Vector3(0), Vector3(0));
    // Makes sure that the body is still loading, since otherwise the check for the hidden effect
    // would say nothing.
    ASSERT_FALSE(body->LoadDone);
    EXPECT_FALSE(glow->SelfObject->IsActiveInTree());
    ASSERT_TRUE(StepUntil([&] { return body->LoadDone; }));
    EXPECT_TRUE(glow->SelfObject->IsActiveInTree());
    EXPECT_EQ(glow->SelfObject->Parent(), body->GetSkeleton(ESkeleton::eRightHand));
    // Destroying a body takes the effects hanging on it along, also one that was made elsewhere
    // and handed over.
    body->DestroyObject(true);
    Frame::Step(0);
    EXPECT_FALSE(glow);
}

TEST_F(X3dEffectTest, ScriptsMakeHangAndEndEffects) {
    ScriptRuntime scripts{{}};
    Ref<X3dModel> body = FiguresTest::Load(warrior);
    scripts.SetGlobal("body", Value(body.Get()));
    // Three of the five calls may be seen: the aura on point 0 and 24202 on points 3 and 4, where
    // the same number counts twice because the points differ. The nil body and the unknown point
    // 4711 must show nothing and raise no error.
    scripts.Run("T = LuaStaticTools "
                "aura = T.NewX3dEffect(24201, false, function(effect) loaded = effect.LoadDone end) "
                "T.Attach3dEffect(body, 0, aura, Vector3(0, 1, 0), Vector3(0, 0, 0)) "
                "T.Attach3dEffect(body, 3, 24202) "
                "T.Attach3dEffect(body, 4, 24202, Vector3(0, 0, 0), Vector3(0, 0, 0), true) "
                "T.Attach3dEffect(nil, 4, 24202) "
                "T.Attach3dEffect(body, 4711, 24101, true)"); // no such point: nobody sees it
    ASSERT_TRUE(StepUntil([&] { return scripts.Run("return loaded").ToText() == "True" && Shown() == 3; }));
    EXPECT_EQ(scripts.Run("return aura.SelfObject").To<SceneObject*>().value()->Parent(),
              body->GetSkeleton(ESkeleton::eMainObject));
    scripts.Run("T.DestroyObjectForEffect(aura, true) T.DestroyObjectForEffect(nil, true)");
    // From the three, the aura has been destroyed and one 24202 plays out by itself within this
    // time, which leaves one.
    StepFor(2.5);
    EXPECT_EQ(Shown(), 1u) << "the one that doesn't end by itself";
    scripts.Run("spark = X3dEffect(24101, true, 2) spark:FlyFromTo(Vector3(0, 0, 0), Vector3(5, 0, 0), 10, 0, 0)");
    EXPECT_EQ(scripts.Run("return spark.EffectType == XEffectType.XEffectFlying").ToText(), "True");
}

TEST_F(X3dEffectTest, NoTwoEffectsGetTheSameObject) {
    Ref<X3dEffect> effect = Load(aura, false, 4);
    Ref<SceneObject> object = effect->SelfObject;
    // Hands in an object that is still in use, and does so twice. If the pool took it each time,
    // the two effects loaded below could both receive it.
    X3dEffect::Recycle(aura, object.Get()); // a script that means well
    X3dEffect::Recycle(aura, object.Get());
    effect->DestroyObject(true);
    EXPECT_NE(Load(aura, false, 4)->SelfObject, Load(aura, false, 4)->SelfObject);
}

TEST_F(X3dEffectTest, UsedObjectsStayInTheirSceneAsNewOnesDo) {
    // Destroying it puts its object into the pool, from which the next load takes it. The reused
    // object must belong to the scene again, or it would outlive the scene's replacement.
    Load(aura, false, 1)->DestroyObject(true);
    Ref<X3dEffect> effect = Load(aura, false, 1);
    Scene::Replace([] {});
    EXPECT_FALSE(effect->SelfObject);
}

// --- Motions ---

TEST_F(X3dEffectTest, OnlyTheNewestMotionMovesAndEndsAnEffect) {
    Ref<X3dEffect> effect = Load(aura);
    effect->FlyFromTo({0, 0, 0}, {5, 0, 0}, 10, 0, 0);
    StepFor(0.1);
    uint64_t landed = 0;
    // The flight of 5 units at speed 10 would be over after about half a second. If it still
    // counted, it would pull the effect along x or end it before the jump has landed.
    effect->Parabola(77, Vector3(0), {0, 0, 4}, [&](uint64_t handle) { landed += handle; });
    std::vector<Vector3> way = Way(effect);
    EXPECT_EQ(landed, 77u);
    EXPECT_NEAR(way.back().z, 4, 0.5f);
    EXPECT_LT(way.back().x, 0.5f);
}

TEST_F(X3dEffectTest, AFlightShowsWhatWasHiddenUntilThen) {
    Ref<X3dEffect> effect = Load(fireball);
    // Hides the object behind the effect's back, so the flight itself has to make it visible.
    effect->SelfObject->SetActive(false);
    effect->FlyFromTo({0, 1, 0}, {5, 1, 0}, 10, 0, 0);
    EXPECT_TRUE(effect->Visible());
    EXPECT_LT(Way(effect).size(), 30u);
}

TEST_F(X3dEffectTest, OddNumbersSendNoEffectOutOfTheWorld) {
    constexpr float odd = std::numeric_limits<float>::quiet_NaN();
    SceneObject* target = SceneObject::Make("target");
    target->SetPosition({5, 0, 0});
    // The aura doesn't end by itself here, so the motion has to end it, within 100 frames or about
    // 3.3 seconds. Adding up the coordinates finds NaN or infinity in any of them.
    auto check = [](const char* name, auto move) {
        Ref<X3dEffect> effect = Load(aura);
        move(*effect);
        std::vector<Vector3> way = Way(effect);
        EXPECT_LT(way.size(), 100u) << name << " has no end";
        for (const Vector3& position : way)
            ASSERT_TRUE(std::isfinite(position.x + position.y + position.z)) << name;
    };
    check("speed", [&](X3dEffect& e) { e.FlyFromTo(target, target, odd, 0); });
    check("flight", [&](X3dEffect& e) { e.FlyFromTo({0, 0, 0}, {odd, 0, 0}, 10, 0, 0); });
    // At speed 0 it would never arrive, and a negative speed, as in the next line, would carry it
    // away from its goal.
    check("still", [&](X3dEffect& e) { e.FlyFromTo({0, 0, 0}, {4, 0, 0}, 0, 0, 0); });
    check("back", [&](X3dEffect& e) { e.FlyFromTo({0, 0, 0}, {4, 0, 0}, -0.2f, 1, 0); });
    uint64_t landed = 0;
    check("jump", [&](X3dEffect& e) {
        e.Parabola(7, Vector3(0), {odd, 0, 0}, [&](uint64_t item) { landed += item; });
    });
    EXPECT_EQ(landed, 7u) << "nobody waits in vain";
}

TEST_F(X3dEffectTest, FliesOnAnArcAndStaysAsLongAsWasAskedAlsoBeforeTheLoad) {
    for (bool isThere : {false, true}) {
        Ref<X3dEffect> effect = isThere ? Load(fireball, false, 2) : Ref<X3dEffect>(new X3dEffect(fireball, false, 2));
        // The arc's height is a share of the way: 0.2 of 10 units above the starting height 1
        // gives a top of 3. The last argument is the stay of one second.
        effect->FlyFromTo({0, 1, 0}, {10, 1, 0}, 10, 0.2f, 1);
        ASSERT_TRUE(StepUntil([&] { return effect->LoadDone; }));
        std::vector<Vector3> way = Way(effect);
        float top = 0;
        for (const Vector3& position : way)
            top = std::max(top, position.y);
        EXPECT_NEAR(way.front().x, 1, 0.5f) << "begins one unit on its way";
        EXPECT_NEAR(top, 3, 0.1f) << "a fifth of the way high";
        EXPECT_NEAR(way.back().x, 11, 0.7f);
        // The flight lasts 0.9 seconds because it begins one unit on its way: (10 - 1) / 10.
        EXPECT_NEAR(static_cast<double>(way.size()) / 30, 0.9 + 1, 0.2) << "flight and stay";
    }
}

TEST_F(X3dEffectTest, FollowsATargetUntilItIsHitOrGone) {
    SceneObject* source = SceneObject::Make("source");
    SceneObject* target = SceneObject::Make("target");
    // Not a whole number of steps, so at one unit a frame the effect is never exactly on the
    // target, and it arrives with the tenth step.
    target->SetPosition({9.5f, 0, 0});
    Ref<X3dEffect> effect = Load(fireball);
    effect->FlyFromTo(source, target, 30, 0); // a unit in each frame: it must not fly past
    EXPECT_NEAR(static_cast<double>(Way(effect).size()), 10, 1);

    // A monster that died waits in its pool; somebody else gets it.
    Ref<X3dModel> monster = FiguresTest::Load(wolf, EBehaviourType::e_BehaviourType_Monster, 4);
    monster->SetPosition({20, 0, 0});
    effect = Load(fireball);
    effect->FlyFromTo(source, monster->GetSkeleton(ESkeleton::eMainObject), 3, 0);
    StepFor(0.2);
    SceneObject* point = monster->RealModel();
    // The same effect is aimed anew, now at the model itself instead of one of its points. The
    // monster's end must be noticed for this target too.
    effect->FlyFromTo(source, point, 3, 0);
    StepFor(0.2);
    EXPECT_TRUE(effect);
    monster->DestroyObject(true);
    std::vector<Vector3> way = Way(effect);
    EXPECT_LE(way.size(), 2u);
    EXPECT_GT(way.back().x, 1) << "and flew towards where it was seen last";

    // It died before the flight began.
    monster = FiguresTest::Load(wolf, EBehaviourType::e_BehaviourType_Monster, 4);
    effect = new X3dEffect(levelUp, false, 0);
    effect->SetPosition({20, 0, 0});
    effect->FlyFromTo(source, monster->RealModel(), 30, 0);
    // The flight has to be still waiting for the load when its target goes.
    ASSERT_FALSE(effect->LoadDone);
    monster->DestroyObject(true);
    Vector3 end{0};
    // Reads the position through the Ref, so the effect must still exist while its listeners are
    // called.
    effect->EffectFinishedEvent.Add([&](X3dEffect*) { end = effect->Position(); });
    ASSERT_TRUE(StepUntil([&] { return !effect; }));
    EXPECT_TRUE(IsNear(end, {20, 0, 0})) << "not on its way to where the pool is";
}

TEST_F(X3dEffectTest, RisesAndGlidesToTheMainPlayer) {
    // Stands in for the game: the player is at x 12, and the ground is 5 high everywhere.
    ask::mainPlayer.AnswerWith([] { return std::optional(ask::MainPlayer{.position = {12, 5, 0}}); });
    ask::terrainHeight.AnswerWith([](float, float) { return 5.0f; });
    for (int time = 0; time < 2; ++time) { // the second one takes the first one's object
        Ref<X3dEffect> effect = Load(slash, true, 1);
        effect->SetPosition({0, 5, 0});
        effect->Follow(Vector3(0));
        std::vector<Vector3> way = Way(effect);
        float top = 0;
        for (const Vector3& position : way)
            top = std::max(top, position.y);
        // It rises 2.2 above its start at 5 and ends 1.2 above the ground, in about 1.6 seconds
        // altogether.
        EXPECT_NEAR(top, 7.2f, 0.2f);
        EXPECT_NEAR(way.back().x, 12, 1);
        EXPECT_FLOAT_EQ(way.back().y, 6.2f) << "above the ground";
        EXPECT_NEAR(static_cast<double>(way.size()) / 30, 0.66 + 0.95, 0.2);
    }
}

TEST_F(X3dEffectTest, JumpsEndOnTheGroundWhateverItsHeight) {
    struct Case {
        float height; // of the ground where it lands
        float seconds;
    };
    // The higher the ground at the goal, the later the landing: 0.68 seconds at -8, 1.36 at 0 and
    // 4 at 60. Even the last must end on the ground and report its landing.
    for (Case c : {Case{0, 1.36f}, Case{1, 1.494f}, Case{-1, 1.192f}, Case{-8, 0.68f}, Case{60, 4}}) {
        // Static, so that the lambda can read it without a capture and it still exists if the
        // question is asked after this round.
        static float landing;
        landing = c.height;
        // The ground changes its height at x 2, halfway to the goal at x 4.
        ask::terrainHeight.AnswerWith([](float x, float) { return x > 2 ? landing : 0; });
        uint64_t landed = 0;
        Ref<X3dEffect> effect = Load(aura);
        effect->Parabola(77, Vector3(0), {4, 0, 3}, [&](uint64_t handle) { landed += handle; });
        std::vector<Vector3> way = Way(effect);
        EXPECT_EQ(landed, 77u);
        // The tolerance of 0.07 seconds is about two frames.
        EXPECT_NEAR(static_cast<double>(way.size()) / 30, c.seconds, 0.07) << c.height;
        EXPECT_NEAR(way.back().y, c.height, 0.7f);
        EXPECT_GE(way.back().y, c.height - 1e-3f);
        // Takes the height from the position itself, so only the distance along the ground counts.
        EXPECT_TRUE(glm::distance(way.back(), Vector3(4, way.back().y, 3)) < 0.5f);
    }
}

} // namespace client
