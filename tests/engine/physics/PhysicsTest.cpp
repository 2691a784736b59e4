/*
 * Checks rays, overlaps and triggers against box, capsule and mesh colliders, with expected
 * numbers that follow from plain geometry. Add puts each collider on an object of its own, and
 * Down casts a ray straight down, so a surface at height y is met at a distance of 10 - y unless
 * another height is given. Rays and Overlaps answer at once from the present poses, whereas
 * onEnter of a trigger is called during Frame::Step. A collider does not keep its mesh alive, so
 * tests that make one with new destroy it themselves.
 */
#include "engine/physics/Physics.h"

#include <gtest/gtest.h>

#include "engine/bundles/Bundle.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"

namespace engine {

class PhysicsTest : public testing::Test {
protected:
    ~PhysicsTest() override {
        Scene::Clear();
        Frame::Reset();
    }

    template <class T>
    static T* Add(const Vector3& position, SceneObject* parent = nullptr) {
        SceneObject* object = SceneObject::Make("collider", parent);
        object->SetLocalPosition(position);
        return object->AddComponent<T>();
    }

    static std::optional<float> Down(float x, float z, float height = 10) {
        std::optional<RayHit> hit = Physics::CastRay({{x, height, z}, {0, -1, 0}});
        return hit ? std::optional(hit->distance) : std::nullopt;
    }

    // A square of 2 by 2 on the ground.
    static CollisionMesh* MakeGround() {
        const Vector3 points[] = {{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {1, 0, -1}};
        const uint32_t indices[] = {0, 1, 2, 0, 2, 3};
        return new CollisionMesh(points, indices);
    }
};

TEST_F(PhysicsTest, RaysMeetBoxesUnderEveryTurnAndScale) {
    // A unit box around height 1 has its top at 1.5, so 8.5 from height 10, and ends at 0.5 to the
    // sides.
    auto* box = Add<BoxCollider>({0, 1, 0});
    EXPECT_FLOAT_EQ(*Down(0.4f, 0.4f), 8.5f);
    EXPECT_FALSE(Down(0.6f, 0));
    // A negative scale counts by its size: half of 2 puts the top at 2, and half of 4 reaches out
    // to x = 2.
    box->Owner().SetLocalScale({4, -2, 1});
    EXPECT_FLOAT_EQ(*Down(1.9f, 0), 8);
    box->Owner().SetLocalEuler({0, 90, 0});
    EXPECT_FALSE(Down(1.9f, 0));
    EXPECT_FLOAT_EQ(*Down(0, 1.9f), 8);
    // Half of 0.5 times 4 reaches only 1. The center then shifts it by 0.4 times 4, so it covers
    // 0.6 to 2.6 on one side; the test leaves open which.
    box->SetSize({0.5f, 1, 1});
    EXPECT_FALSE(Down(0, 1.9f));
    box->SetCenter({0.4f, 0, 0});
    EXPECT_TRUE(Down(0, -1.9f) || Down(0, 1.9f));
}

TEST_F(PhysicsTest, AFlatBoxIsMetAsAWidgetsAreaIs) {
    SceneObject* root = SceneObject::Make("root");
    root->SetLocalScale(Vector3(2.0f / 720));
    // In widget units it covers x from 260 to 340 and y from 80 to 120; touch turns such units
    // into world ones with the root's scale.
    auto* area = Add<BoxCollider>({300, 100, 0}, root);
    area->SetSize({80, 40, 0});
    auto touch = [](float x, float y) {
        return Physics::CastRay({{x * 2 / 720, y * 2 / 720, -10}, {0, 0, 1}}).has_value();
    };
    EXPECT_TRUE(touch(339, 119));
    EXPECT_FALSE(touch(341, 119));
    area->Owner().SetLocalScale({1, 1, 0});
    area->SetSize({80, 40, 1});
    EXPECT_TRUE(touch(261, 81));
    // No width is left facing the ray, unlike the box before, which was flat along it.
    area->Owner().SetLocalScale({0, 1, 1});
    EXPECT_FALSE(touch(300, 100));
}

TEST_F(PhysicsTest, RaysMeetCapsulesExactlyEvenFromFarAway) {
    auto* body = Add<CapsuleCollider>({0, 1, 0}); // from 0 to 2, half a unit wide
    // Squares of such distances are near 20 million, where floats lie 2 apart, so a plain
    // quadratic in float would lose the radius of 0.5.
    EXPECT_NEAR(*Down(0, 0, 4444), 4442, 0.01);
    EXPECT_NEAR(*Down(0.3f, 0, 4444), 4444 - 1.9, 0.01); // on the round top
    EXPECT_FALSE(Down(0.51f, 0, 4444));
    std::optional<RayHit> side = Physics::CastRay({{-5, 1, 0}, {1, 0, 0}});
    ASSERT_TRUE(side);
    EXPECT_NEAR(side->point.x, -0.5, 1e-4);
    body->Owner().SetLocalScale({2, 1, 1});
    EXPECT_NEAR(Physics::CastRay({{-5, 1, 0}, {1, 0, 0}})->point.x, -1, 1e-4);
    body->Owner().SetLocalScale({1, 1, 1});
    body->Owner().SetLocalEuler({0, 0, 90});
    // It lies along x now. The round end is centred at 0.5, and 0.4 beyond that its height is 0.3,
    // so the top is at 1.3.
    EXPECT_NEAR(*Down(0.9f, 0), 8.7, 0.01);
}

TEST_F(PhysicsTest, RaysMeetTheNearestTriangleOfAMeshFromBothSides) {
    auto* ground = Add<MeshCollider>({0, 1, 0});
    EXPECT_FALSE(Down(0, 0));
    Ref<CollisionMesh> mesh = MakeGround();
    ground->SetMesh(mesh);
    EXPECT_FLOAT_EQ(*Down(0.9f, -0.9f), 9);
    EXPECT_FLOAT_EQ(Physics::CastRay({{0.5f, 0, 0}, {0, 1, 0}})->distance, 1);
    // A scale of 0 cannot be undone, so the ray can't just be carried into the mesh's own space.
    ground->Owner().SetLocalScale({3, 0, 3});
    EXPECT_FLOAT_EQ(*Down(2.9f, 2.9f), 9);
    DestroyNow(*mesh);
    EXPECT_FALSE(Down(0, 0));
}

TEST_F(PhysicsTest, MeshesComeOutOfBundles) {
    const Vector3 points[] = {{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}};
    const uint32_t indices[] = {0, 1, 2};
    std::vector<uint8_t> packed = CollisionMesh::Pack(points, indices);
    // One byte short: Get has to give null for it rather than a half-read mesh.
    std::vector<uint8_t> cut(packed.begin(), packed.end() - 1);
    std::vector<uint8_t> bytes = WriteBundle("roads", {{"road", "collision", packed}, {"cut", "collision", cut}}, {});
    Bundle* bundle = Bundle::Open(bytes, "roads.asset");
    Add<MeshCollider>({0, 1, 0})->SetMesh(bundle->Get<CollisionMesh>("road"));
    EXPECT_FLOAT_EQ(*Down(-0.9f, 0.5f), 9);
    EXPECT_EQ(bundle->Get<CollisionMesh>("cut"), nullptr);
    bundle->Unload(true);
    EXPECT_FALSE(Down(-0.9f, 0.5f));
}

TEST_F(PhysicsTest, ABigMeshAnswersAsItsTrianglesDo) {
    std::vector<Vector3> points;
    std::vector<uint32_t> indices;
    for (uint32_t z = 0; z <= 50; ++z) {
        for (uint32_t x = 0; x <= 50; ++x)
            points.emplace_back(x, (x * 7 + z * 3) % 5, z);
    }
    // One triangle for each cell, at the corner of point i; the last column is skipped, since i +
    // 1 would be in the next row.
    for (uint32_t i = 0; i + 52 < points.size(); ++i) {
        if (i % 51 != 50)
            indices.insert(indices.end(), {i, i + 1, i + 51});
    }
    indices.insert(indices.end(), {0, 1, 99'999}); // leads nowhere
    auto* mesh = new CollisionMesh(points, indices);
    Add<MeshCollider>({0, 0, 0})->SetMesh(mesh);
    for (uint32_t x = 0; x < 50; x += 3) {
        // A hair inside the triangle of that corner, where the height differs from the corner's by
        // far less than 0.01.
        for (uint32_t z = 0; z < 50; z += 3)
            EXPECT_NEAR(*Down(float(x) + 1e-4f, float(z) + 1e-4f), 10 - points[z * 51 + x].y, 0.01);
    }
    DestroyNow(*mesh);
}

TEST_F(PhysicsTest, OnlyWhatStandsThereOnTheAskedLayersIsMet) {
    auto* upper = Add<BoxCollider>({0, 5, 0});
    auto* lower = Add<BoxCollider>({0, 1, 0});
    upper->Owner().SetLayer(8);
    Ray ray{{0, 10, 0}, {0, -1, 0}};
    std::vector<RayHit> all = Physics::CastRayAll(ray);
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0].collider, upper);
    EXPECT_EQ(&all[1].Object(), &lower->Owner());
    EXPECT_EQ(Physics::CastRay(ray, Physics::LayerBit(0))->collider, lower);
    // The upper top is 4.5 away, the lower one 8.5 and so beyond the limit of 5.
    EXPECT_EQ(Physics::CastRayAll(ray, Physics::usualLayers, 5).size(), 1u);
    EXPECT_FALSE(Physics::CastRay({{0, 5, 0}, {0, 1, 0}})) << "begins inside";

    upper->SetEnabled(false);
    EXPECT_EQ(Physics::CastRay(ray)->collider, lower);
    // The usual layers leave this one out; a mask with its bit set still asks for it.
    lower->Owner().SetLayer(Physics::ignoreRaysLayer);
    EXPECT_FALSE(Physics::CastRay(ray));
    EXPECT_TRUE(Physics::CastRay(ray, ~0u));
    lower->Owner().SetActive(false);
    EXPECT_FALSE(Physics::CastRay(ray, ~0u));
    upper->SetEnabled(true);
    upper->Owner().Destroy();
    EXPECT_FALSE(Physics::CastRay(ray, ~0u)) << "destroyed, though it still stands until the end of the frame";
}

TEST_F(PhysicsTest, ShapesOverlapOnlyWhereTheyTouch) {
    auto* box = Add<BoxCollider>({0, 0, 0});
    auto* turned = Add<BoxCollider>({1.3f, 0, 0});
    auto* body = Add<CapsuleCollider>({0, 0, 0});
    auto* ground = Add<MeshCollider>({0, 0, 0});
    CollisionMesh* mesh = MakeGround();
    ground->SetMesh(mesh);

    EXPECT_FALSE(box->Overlaps(*turned));
    turned->Owner().SetLocalEuler({0, 45, 0}); // its corner now reaches to 0.59
    EXPECT_FALSE(box->Overlaps(*turned));
    turned->Owner().SetPosition({1.2f, 0, 0}); // to 0.49
    EXPECT_TRUE(box->Overlaps(*turned));
    EXPECT_TRUE(turned->Overlaps(*box));
    turned->Owner().SetPosition({1.2f, 0, 0.6f}); // past the box's edge, though the bounds still overlap
    // Only an axis of the turned box separates them here: the corner (0.5, 0.5) is 0.7 + 0.1 from
    // its centre, more than its half diagonal of 0.71.
    EXPECT_FALSE(box->Overlaps(*turned));

    body->Owner().SetPosition({0.84f, 0, 0.84f}); // the corner is 0.48 away
    EXPECT_TRUE(body->Overlaps(*box));
    body->Owner().SetPosition({0.9f, 0, 0.9f}); // 0.57
    EXPECT_FALSE(body->Overlaps(*box));
    EXPECT_TRUE(body->Overlaps(*ground));
    body->Owner().SetPosition({0, 1.01f, 0});
    EXPECT_FALSE(ground->Overlaps(*body));
    DestroyNow(*mesh);
}

TEST_F(PhysicsTest, ATriggerReportsEachEntryOnce) {
    auto* trigger = Add<BoxCollider>({0, 0, 0});
    trigger->SetTrigger(true);
    auto* player = Add<CapsuleCollider>({5, 0, 0});
    Add<BoxCollider>({0, 0, 0})->SetTrigger(true); // triggers don't notice each other
    std::vector<Collider*> entered;
    trigger->onEnter.Add([&entered](Collider* other) { entered.push_back(other); });

    auto step = [&](float x) {
        player->Owner().SetPosition({x, 0, 0});
        Frame::Step(0.03);
        return std::exchange(entered, {}).size();
    };
    EXPECT_EQ(step(5), 0u);
    EXPECT_EQ(step(0.5f), 1u);
    EXPECT_EQ(step(0.2f), 0u);
    EXPECT_EQ(step(5), 0u);
    EXPECT_EQ(step(0), 1u) << "came back";

    // Being switched off counts as leaving, so switching it on again makes a new entry.
    player->SetEnabled(false);
    EXPECT_EQ(step(0), 0u);
    player->SetEnabled(true);
    EXPECT_EQ(step(0), 1u);
    trigger->Owner().SetPosition({9, 0, 0});
    EXPECT_EQ(step(0), 0u);
    trigger->Owner().SetPosition({0, 0, 0});
    EXPECT_EQ(step(0), 1u) << "the trigger itself moved";
}

TEST_F(PhysicsTest, ATriggerMayDestroyWhatEntersAndItself) {
    int entries = 0;
    for (int i = 0; i < 3; ++i) {
        auto* trigger = Add<BoxCollider>({0, 0, 0});
        trigger->SetTrigger(true);
        // Each trigger would report the box, but the first callback removes it along with the
        // trigger whose list is being run; the others find nothing left, so one entry is counted.
        trigger->onEnter.Add([&entries, trigger](Collider* other) {
            ++entries;
            DestroyNow(*other);
            DestroyNow(*trigger);
        });
    }
    Add<BoxCollider>({0, 0, 0});
    Frame::Step(0.03);
    EXPECT_EQ(entries, 1);
}

} // namespace engine
