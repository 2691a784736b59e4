// What casts of the sample game show.
#include "client/core/ask/Ground.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/presentation/avatar/Makers.h"
#include "client/presentation/effects/EffectMotions.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/world/entities/XMonster.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "tests/client/presentation/Figures.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tools/tables/TableWriter.h"

namespace client {

namespace {

// Casts skills of the sample game's own tables and looks at the scene for what they show: particle
// systems for effects, motion components for missiles. Effects take real time to load, so most
// tests first call Prepare, which casts until something was seen; after that the timing within a
// cast can be checked. Time goes on in frames of a thirtieth of a second, in which the mage
// breathes and the wolf merely serves as a target.
constexpr uint16_t fireball = 18, ringOfFrost = 20, comet = 2004, whirl = 6, hammerfall = 7;
constexpr double frame = 1.0 / 30;

// Every point of it is where it stands.
class Figure : public FakeBody {
public:
    SceneObject* GetSkeleton(ESkeleton) const override { return point.Get(); }
    // Public so that a test can take it away: with an empty Ref the body has no point to show an
    // effect at.
    Ref<SceneObject> point = SceneObject::Make("figure");
};

class SkillDisplayTest : public FiguresTest {
protected:
    SkillDisplayTest() {
        // The tables are written and read before SkillManager is initialised, and the answer for
        // new bodies is in place before anybody appears; the wolf's point, used below, belongs to
        // such a body.
        tools::TableWriter writer("content/tables");
        XCfgSkillBaseMgr::SP().GetBase().Init(writer.Write("SkillBase"), "SkillBase");
        XCfgSkillLevelMgr::SP().GetBase().Init(writer.Write("SkillLevel"), "SkillLevel");
        SkillManager::SP().Init();
        ask::terrainHeight.AnswerWith([](float, float) { return 0.0f; });
        ask::newBody.AnswerWith([](EBehaviourType, IAvatarListener* listener) -> std::shared_ptr<IBody> {
            auto body = std::make_shared<Figure>();
            body->listener = listener;
            return body;
        });
        for (XMonster* who : {&mage, &wolf}) {
            who->SetHp(100);
            who->Appear();
            who->OnServerAppear({});
        }
        // Moves the point on the body, not the wolf himself, since that is what the missiles are
        // aimed at. It stands 8 units ahead along z.
        Point(wolf)->SetPosition({0, 0, 8});
    }
    static SceneObject* Point(XCharacter& who) { return who.GetSkeleton(ESkeleton::eChest); }
    void StepFor(double seconds) {
        engine::StepFor(seconds, frame, [this] { mage.Breathe(); });
    }
    bool Until(const std::function<bool()>& condition) {
        return StepUntil(condition, [this] { StepFor(frame); });
    }
    // Casts it until what it shows has been loaded.
    void Prepare(uint16_t skill) {
        bool wasSeen = false;
        // A cast gets 200 frames, nearly 7 seconds of game time, and the sleep gives loading at
        // least 200 ms of real time. wasSeen ends only the outer loop, so the successful cast also
        // runs to its end and leaves the scene empty for the test.
        for (int cast = 0; cast < 20 && !wasSeen; ++cast) {
            mage.StartSkill(skill, 1, {0, 0, 8}, &wolf);
            for (int i = 0; i < 200; ++i) {
                StepFor(frame);
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                wasSeen = wasSeen || !Shown().empty();
            }
        }
        EXPECT_TRUE(wasSeen);
        EXPECT_TRUE(Shown().empty());
    }
    static std::vector<SceneObject*> Shown() {
        std::vector<SceneObject*> found;
        for (const ParticleSystem* system : Scene::FindComponents<ParticleSystem>(false)) {
            // Systems under the same parent belong to one effect, so the parent stands for them
            // and is listed once. A system without a parent stands for itself.
            SceneObject* top = system->Owner().Parent() ? system->Owner().Parent() : &system->Owner();
            if (std::ranges::find(found, top) == found.end())
                found.push_back(top);
        }
        return found;
    }
    template <class Motion>
    static SceneObject* Flying() {
        // Gives the first missile found or null, so a test must let one missile end before it asks
        // for the next.
        std::vector<Motion*> found = Scene::FindComponents<Motion>(false);
        return found.empty() ? nullptr : &found[0]->Owner();
    }

    XMonster mage{uint64_t{1} << 32 | 1}, wolf{uint64_t{1} << 32 | 2};
};

TEST_F(SkillDisplayTest, AFireballFliesToItsTargetWhereverThatGoes) {
    Prepare(fireball);
    mage.StartSkill(fireball, 1, {}, &wolf);
    StepFor(0.25);
    // The cast has a wind-up. At 10 units a second, 3.3 units take a third of a second, so of the
    // 0.65 s passed at the next check about 0.32 s went by before the launch.
    EXPECT_FALSE(Flying<MotionEffectFlyingFollow>());
    StepFor(0.4);
    SceneObject* ball = Flying<MotionEffectFlyingFollow>();
    ASSERT_TRUE(ball);
    EXPECT_NEAR(ball->Position().z, 3.3, 0.7) << "10 units a second";
    // The target leaves the straight line in mid-flight. Only a missile that steers gains x after
    // that.
    Point(wolf)->SetPosition({5, 0, 5});
    StepFor(0.3);
    EXPECT_GT(ball->Position().x, 1);
    StepFor(1);
    EXPECT_FALSE(Flying<MotionEffectFlyingFollow>());
    EXPECT_TRUE(Shown().empty());
}

TEST_F(SkillDisplayTest, WhoDiesInHisCastThrowsNothing) {
    Prepare(fireball);
    mage.StartSkill(fireball, 1, {}, &wolf);
    StepFor(0.1);
    mage.SetHp(0);
    // One second, well past the moment of launch. Looking in each frame also catches a missile
    // that would be gone again by the end.
    for (int i = 0; i < 30; ++i) {
        StepFor(frame);
        ASSERT_FALSE(Flying<MotionEffectFlyingFollow>());
    }
    EXPECT_TRUE(Shown().empty());
}

TEST_F(SkillDisplayTest, WithoutATargetItFliesAsFarAsItReaches) {
    Prepare(fireball);
    // 90 degrees is +x, the axis measured below. Without a target the missile has another motion,
    // MotionEffectFlying, which doesn't follow anybody.
    mage.SetDir(90);
    mage.StartSkill(fireball, 1, {}, nullptr);
    float farthest = 0;
    // Two seconds are enough: 12 units at 10 a second and about 0.3 s of wind-up make 1.5 s. The
    // maximum is kept because the missile is gone by the end.
    for (int i = 0; i < 60; ++i) {
        StepFor(frame);
        if (SceneObject* ball = Flying<MotionEffectFlying>())
            farthest = std::max(farthest, ball->Position().x);
    }
    EXPECT_NEAR(farthest, 12, 1.5);
}

TEST_F(SkillDisplayTest, ABlastIsSeenWhereTheCastIsAimedUntilItIsOver) {
    Prepare(ringOfFrost);
    mage.StartSkill(ringOfFrost, 1, {3, 0, 4}, nullptr);
    auto isThere = [] {
        return std::ranges::any_of(Shown(), [](SceneObject* effect) { return IsNear(effect->Position(), {3, 0, 4}); });
    };
    // The blast belongs to a later moment of the cast, so nothing may stand at the aimed place
    // yet.
    StepFor(0.3);
    EXPECT_FALSE(isThere());
    EXPECT_TRUE(Until(isThere));
    EXPECT_TRUE(Until([&] { return !isThere(); }));
}

TEST_F(SkillDisplayTest, ALargeMissileIsAsLargeEachTimeWithItsParticles) {
    Prepare(comet);
    float size = 0;
    for (int cast = 0; cast < 2; ++cast) {
        mage.StartSkill(comet, 1, {}, &wolf);
        ASSERT_TRUE(Until([] { return Flying<MotionEffectFlyingFollow>() != nullptr; }));
        SceneObject* ball = Flying<MotionEffectFlyingFollow>();
        EXPECT_NEAR(ball->LocalScale().x, 1.6, 1e-3);
        float now = ball->GetComponentsBelow<ParticleSystem>().at(0)->startSize;
        // The first cast has nothing to compare with. On the second, a factor applied again to a
        // used effect would show as 1.6 * 1.6 = 2.56 times the size.
        if (cast > 0)
            EXPECT_FLOAT_EQ(now, size);
        size = now;
        StepFor(3);
    }
    mage.StartSkill(fireball, 1, {}, &wolf); // the same effect, as it is
    ASSERT_TRUE(Until([] { return Flying<MotionEffectFlyingFollow>() != nullptr; }));
    SceneObject* ball = Flying<MotionEffectFlyingFollow>();
    // The fireball must get the effect back unscaled, so the comet's particles are 1.6 times as
    // large as its own.
    EXPECT_NEAR(size / ball->GetComponentsBelow<ParticleSystem>().at(0)->startSize, 1.6, 1e-3);
}

TEST_F(SkillDisplayTest, TheEndOfACastLeavesTheSoundOfTheNextOne) {
    // The sound that both casts below play, which is why the end of the first could silence the
    // second.
    constexpr uint32_t both = 202;
    class Hero : public XMonster {
    public:
        using XMonster::XMonster;
        bool IsMainPlayer() const override { return true; }
    } hero{uint64_t{1} << 32 | 3};
    hero.SetHp(100);
    hero.Appear();
    hero.OnServerAppear({});
    // The fixture's StepFor lets the mage breathe; here it is the hero whose casts must go on.
    auto stepFor = [&](double seconds) { engine::StepFor(seconds, frame, [&] { hero.Breathe(); }); };
    XAudioManager& audio = XAudioManager::SP();
    audio.Init();
    audio.PlayAudio(both);
    ASSERT_TRUE(StepUntil([&] { return audio.IsPlayingAudio(both); })) << "it is loaded";
    // Played once to have it loaded, then stopped, so that what is heard at the end comes from the
    // casts.
    audio.CancelPlay(both);

    hero.StartSkill(whirl, 1, {}, nullptr);
    stepFor(1.2);
    hero.StartSkill(hammerfall, 1, {}, nullptr);
    stepFor(0.5);
    EXPECT_TRUE(audio.IsPlayingAudio(both));
}

TEST_F(SkillDisplayTest, WhatCantBeShownInTheCastIsNotShownLater) {
    Prepare(whirl);
    // A reference into the mage's own body: assigning to it changes what GetSkeleton returns. The
    // Ref taken out of it keeps the object alive meanwhile.
    Ref<SceneObject>& point = dynamic_cast<Figure&>(*mage.Avatar()).point;
    Ref<SceneObject> body = std::exchange(point, nullptr);
    mage.StartSkill(whirl, 1, {}, nullptr);
    StepFor(0.5);
    EXPECT_TRUE(Shown().empty());
    // The point returns while the cast is still going on, so the effect may still appear.
    point = body;
    StepFor(0.1);
    EXPECT_TRUE(Until([] { return !Shown().empty(); })) << "the body has come";
    StepFor(3);
    point = nullptr;
    mage.StartSkill(whirl, 1, {}, nullptr);
    // This time the cast is over before the point returns. An effect that has waited until then
    // must be dropped, not shown late.
    StepFor(1.5);
    point = body;
    StepFor(0.1);
    EXPECT_TRUE(Shown().empty());
}

} // namespace

} // namespace client
