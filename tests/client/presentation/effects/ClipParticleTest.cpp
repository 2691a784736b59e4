/*
 * Hangs particle effects in clipped lists and checks which material they wear and which rectangle
 * it holds. A call to StaticClipParticle just notes the effect, and the material is swapped in the
 * frames that follow, so tests step twice before they look. Calls on a ClipParticle component work
 * at once or after a given delay. Effects start with one shared material, so comparing pointers
 * tells whether one has been swapped, put back or shared within a list.
 */
#include "client/presentation/effects/ClipParticle.h"

#include "engine/graphics/Display.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// Two lists of 200 × 100 in a window, left and right of the middle.
class ClipParticleTest : public testing::Test {
protected:
    ClipParticleTest() {
        SceneObject::Make("camera")->AddComponent<UICamera>();
        SceneObject* root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        window = SceneObject::Make("window", root);
        for (int i = 0; i < 2; ++i) {
            lists[i] = SceneObject::Make("list", window)->AddComponent<Panel>();
            lists[i]->SetClipRectangle({0, 0}, {200, 100});
            // Puts the centres at -200 and 200. With a width of 200 the lists reach from -300 to
            // -100 and from 100 to 300, and from -50 to 50 in height.
            lists[i]->Owner().SetLocalPosition({i * 400 - 200, 0, 0});
        }
    }

    SceneObject* Glitter(SceneObject* parent, ParticleLook look = ParticleLook::Billboard) const {
        SceneObject* effect = SceneObject::Make("effect", parent);
        auto* sparks = SceneObject::Make("sparks", effect)->AddComponent<ParticleSystem>();
        sparks->SetFirstMaterial(shared.get());
        sparks->look = look;
        return effect;
    }
    static Material* WornBy(const SceneObject* effect) {
        return effect->GetComponentBelow<ParticleSystem>()->FirstMaterial();
    }
    // In design pixels from the middle: left, bottom, right, top.
    static Vector4 Rectangle(const SceneObject* effect) {
        // The shader's numbers count in units of 360 design pixels: a left edge of -300 is stored
        // as about -0.833.
        const Material* material = WornBy(effect);
        return Vector4(material->Number("_MinX"), material->Number("_MinY"), material->Number("_MaxX"),
                       material->Number("_MaxY")) *
               360.0f;
    }
    static void ExpectRectangle(const SceneObject* effect, const Vector4& expected) {
        EXPECT_LT(glm::distance(Rectangle(effect), expected), 0.01f)
            << Rectangle(effect).x << " to " << Rectangle(effect).z;
    }

    CleanWorld world;
    Owned<Material> shared = Material::Make("Particles/Alpha Blended");
    SceneObject* window;
    Panel* lists[2];
};

TEST_F(ClipParticleTest, EachListCutsTheSameGlitterAtItsOwnEdge) {
    SceneObject *left = Glitter(&lists[0]->Owner()), *left2 = Glitter(&lists[0]->Owner());
    SceneObject *right = Glitter(&lists[1]->Owner()), *free = Glitter(window);
    SceneObject* gone = Glitter(&lists[1]->Owner());
    // The cast gives the list a single element type. A null effect has to be accepted, and so does
    // one that is destroyed while it waits for its turn.
    for (SceneObject* effect : {left, left2, right, free, gone, static_cast<SceneObject*>(nullptr)})
        ClipParticle::StaticClipParticle(effect);
    gone->Destroy();
    EXPECT_EQ(WornBy(left), shared.get());
    Frame::Step(0.01);
    Frame::Step(0.01);
    EXPECT_EQ(WornBy(left)->ShaderName(), "Particles/Additive ScrollView");
    // One material for each list, not for each effect, so both glitters in a list can be drawn
    // with the same one.
    EXPECT_EQ(WornBy(left), WornBy(left2));
    // Has no panel above it, so there is nothing to cut it and its material stays.
    EXPECT_EQ(WornBy(free), shared.get());
    ExpectRectangle(left, {-300, -50, -100, 50});
    ExpectRectangle(right, {100, -50, 300, 50});

    // Halved about the middle, the left list reaches from -150 to -50. The right one would reach
    // from 50 to 150, and its offset of 20 shrinks to 10, which gives 60 to 160.
    window->SetLocalScale(Vector3(0.5f)); // it is just opening
    lists[1]->SetClipOffset({20, 0});
    Frame::Step(0.01);
    ExpectRectangle(left, {-150, -25, -50, 25});
    ExpectRectangle(right, {60, -25, 160, 25});
}

TEST_F(ClipParticleTest, WhatHasLeftAListGoesOnWithoutIt) {
    SceneObject* effect = Glitter(&lists[0]->Owner());
    SceneObject* moved = Glitter(&lists[0]->Owner());
    ClipParticle::StaticClipParticle(effect);
    ClipParticle::StaticClipParticle(moved);
    Frame::Step(0.01);
    Frame::Step(0.01);
    // One effect leaves for good, the other changes lists and is registered anew. Then the first
    // list goes, and neither may be left wearing the material that belonged to it.
    effect->SetParentKeepWorld(nullptr);
    moved->SetParentKeepLocal(&lists[1]->Owner());
    ClipParticle::StaticClipParticle(moved);
    Frame::Step(0.01);
    Frame::Step(0.01);
    lists[0]->Owner().Destroy();
    Frame::Step(0.01);
    EXPECT_EQ(WornBy(effect), shared.get());
    ASSERT_TRUE(WornBy(moved));
    ExpectRectangle(moved, {100, -50, 300, 50});
}

TEST_F(ClipParticleTest, WindowsCanClipAndRefreshAListThemselves) {
    auto* clip = lists[0]->Owner().AddComponent<ClipParticle>();
    SceneObject* early = Glitter(&lists[0]->Owner(), ParticleLook::Mesh);
    // Before Init the component has no panel, so this must do nothing. It has to put up with null
    // as well.
    clip->ClipParticleInThis(nullptr);
    EXPECT_EQ(WornBy(early), shared.get()) << "it doesn't know its panel yet";
    clip->Init();
    clip->ClipParticleInThisNew(early);
    // This call leaves the look alone, while Refresh below turns Mesh into Billboard.
    EXPECT_EQ(early->GetComponentBelow<ParticleSystem>()->look, ParticleLook::Mesh);
    ExpectRectangle(early, {-300, -50, -100, 50});

    SceneObject* late = Glitter(&lists[0]->Owner(), ParticleLook::Mesh);
    // Due after half a second: at 0.3 the late effect is untouched, at 0.6 the time is up, and one
    // more short frame lets the swap happen.
    clip->Refresh(0.5f);
    Frame::Step(0.3);
    EXPECT_EQ(WornBy(late), shared.get());
    Frame::Step(0.3);
    Frame::Step(0.01);
    EXPECT_EQ(WornBy(late), WornBy(early));
    EXPECT_EQ(late->GetComponentBelow<ParticleSystem>()->look, ParticleLook::Billboard);
}

} // namespace

} // namespace client
