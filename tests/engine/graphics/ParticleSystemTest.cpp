/*
 * Runs particle systems and trails without a display, on frames of chosen length, and checks
 * counts, life and bounds against times worked out by hand. Each test sets the values first and
 * lets Frame::Step do the work, so what it expects depends on the sum of the steps taken so far.
 */
#include "engine/graphics/meshes/ParticleSystem.h"

#include "engine/graphics/meshes/TrailRenderer.h"
#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

TEST_F(NullDisplayTest, ParticlesWaitFlyAndEndAlsoWithoutADisplay) {
    auto* sparks = SceneObject::Make("sparks")->AddComponent<ParticleSystem>();
    sparks->loop = false;
    sparks->startDelay = 0.5f;
    sparks->duration = 1;
    sparks->rate = 10;
    sparks->startLifetime = 0.35f;
    Frame::Step(0.4);
    EXPECT_EQ(sparks->ParticleCount(), 0);
    EXPECT_TRUE(sparks->IsAlive());
    for (int i = 0; i < 6; ++i)
        Frame::Step(0.1);
    // One second has passed, half of it after the delay. Ten a second that live for 0.35 seconds
    // make about 3.5 at a time.
    EXPECT_NEAR(sparks->ParticleCount(), 3, 1);
    for (int i = 0; i < 6; ++i)
        Frame::Step(0.1);
    // At 1.6 seconds the emission, which ran from 0.5 to 1.5, is over, but a particle born near
    // its end lives until about 1.85.
    EXPECT_FALSE(sparks->IsPlaying());
    EXPECT_TRUE(sparks->IsAlive()) << "the last ones still fly";
    for (int i = 0; i < 4; ++i)
        Frame::Step(0.1);
    EXPECT_FALSE(sparks->IsAlive());
}

TEST_F(NullDisplayTest, ParticlesStartCleanWheneverTheyAreShown) {
    auto* smoke = SceneObject::Make("smoke")->AddComponent<ParticleSystem>();
    smoke->burst = 5;
    smoke->rate = 0;
    // Longer than the whole test, so no particle ends by age and the count shows the bursts alone.
    smoke->startLifetime = 100;
    smoke->duration = 0.5f;
    Frame::Step(0);
    Frame::Step(0);
    EXPECT_EQ(smoke->ParticleCount(), 5) << "frames may take no time";
    Frame::Step(0.1);
    Frame::Step(0.5);
    EXPECT_EQ(smoke->ParticleCount(), 10) << "one burst for each duration";
    smoke->Owner().SetActive(false);
    smoke->Owner().SetActive(true);
    EXPECT_EQ(smoke->ParticleCount(), 0);
    Frame::Step(0.1);
    EXPECT_EQ(smoke->ParticleCount(), 5);
    smoke->Stop();
    Frame::Step(1);
    EXPECT_EQ(smoke->ParticleCount(), 5);
    smoke->playsByItself = false;
    smoke->Owner().SetActive(false);
    smoke->Owner().SetActive(true);
    Frame::Step(0.1);
    EXPECT_FALSE(smoke->IsAlive());
}

TEST_F(NullDisplayTest, ParticlesFallAndMayComeAlongWithTheirObject) {
    for (bool inWorld : {true, false}) {
        auto* stone = SceneObject::Make("stone")->AddComponent<ParticleSystem>();
        stone->burst = 1;
        stone->rate = 0;
        stone->duration = stone->startLifetime = 100;
        stone->startSpeed = stone->startSize = 0;
        stone->gravity = 1;
        stone->inWorld = inWorld;
        stone->Owner().SetEuler({0, 0, 90});
        // The burst has to happen before the object moves, or both cases would end at x = 5.
        Frame::Step(0.01);
        stone->Owner().SetPosition({5, 0, 0});
        for (int i = 0; i < 100; ++i)
            Frame::Step(0.01);
        Vector3 lowest = stone->WorldBounds().min;
        EXPECT_NEAR(lowest.y, -9.81 / 2, 0.1);
        EXPECT_NEAR(lowest.x, inWorld ? 0 : 5, 0.01);
        stone->Owner().Destroy();
    }
}

TEST_F(NullDisplayTest, ATrailFollowsAndFades) {
    auto* trail = SceneObject::Make("sword")->AddComponent<TrailRenderer>();
    trail->time = 0.45f;
    for (int i = 0; i < 10; ++i) {
        trail->Owner().SetPosition({static_cast<float>(i), 0, 0});
        Frame::Step(0.1);
    }
    // Points were set at x = 0 to 9, one every 0.1 seconds. Those with ages from 0 to 0.4 remain,
    // at x = 5 to 9.
    EXPECT_EQ(trail->PointCount(), 5);
    EXPECT_NEAR(trail->WorldBounds().min.x, 5, 0.2f);
    Frame::Step(1);
    EXPECT_LE(trail->PointCount(), 1);
}

} // namespace engine
