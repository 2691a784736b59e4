/*
 * Writes models, surfaces and effects into bundles held in memory, opens them again and compares
 * what comes out with what went in. Each test goes from plain data through WriteBundle to
 * Bundle::Open and Get. The first also follows how long a mesh lives once its bundle is unloaded,
 * which takes a frame step after each Destroy.
 */
#include "engine/bundles/Bundle.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/files/Files.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/graphics/meshes/ModelTemplate.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

TEST_F(NullDisplayTest, ABundledModelLendsItsPartsToItsCopies) {
    std::vector<uint8_t> file = *Files::Read("tests/engine/readers/data/arm.gltf");
    std::vector<uint8_t> bytes = WriteBundle("model/model_7", {{"arm", "model", file}}, {});
    Bundle* bundle = Bundle::Open(bytes, "model_7");
    // The entry was written as "arm" but is asked for as "Arm", and still has to be found.
    auto* model = bundle->Get<SceneObject>("Arm");
    ASSERT_TRUE(model);
    SceneObject* copies[] = {Copy(*model), Copy(*model)};
    // A Ref doesn't keep the mesh alive. It turns false once the last copy is gone, so it can
    // serve as a probe.
    Ref<Mesh> mesh = copies[0]->GetComponentBelow<JointedMeshRenderer>()->mesh;
    EXPECT_EQ(mesh, copies[1]->GetComponentBelow<JointedMeshRenderer>()->mesh);
    bundle->Unload(true);
    copies[0]->Destroy();
    Frame::Step(0);
    EXPECT_TRUE(mesh) << "one copy is still there";
    copies[1]->Destroy();
    Frame::Step(0);
    EXPECT_FALSE(mesh);
}

TEST_F(NullDisplayTest, LargeSurfacesComeBackAlmostAsTheyWere) {
    MeshData land{.positions = {{-20, 0.25f, 300}, {-12.3f, 1, 308}, {-19.9f, -7, 301.77f}},
                  .colors = {{1, 0.5f, 0, 1}, {0.2f, 0.4f, 0.6f, 0.8f}, {0, 1, 1, 0}},
                  .parts = {{.indices = {2, 0, 1}}}};
    // These follow from x and z alone: x = -12.3 and z = 308 give 7.7 / 80 = 0.09625 and 8 / 80 =
    // 0.1.
    for (const Vector3& position : land.positions) // a map that lies over it
        land.lightMapCoordinates.emplace_back((position.x + 20) / 80, (position.z - 300) / 80);
    MeshData wall = land;
    wall.lightMapCoordinates = {{0.1f, 0.9f}, {0.4f, 0.3f}, {0.7f, 0.8f}}; // that follow from nothing
    std::vector<uint8_t> bytes =
        WriteBundle("places", {{"land", "surface", Mesh::Pack(land)}, {"wall", "surface", Mesh::Pack(wall)}}, {});
    Bundle* bundle = Bundle::Open(bytes, "places");
    for (auto [name, made] : {std::pair("land", &land), {"wall", &wall}}) {
        const MeshData& read = bundle->Get<Mesh>(name)->Data();
        EXPECT_EQ(read.parts[0].indices, made->parts[0].indices);
        for (size_t i = 0; i < 3; ++i) {
            EXPECT_LT(glm::length(read.positions[i] - made->positions[i]), 0.004f) << name << i;
            // Rounding to eight bits is off by up to 0.002 in a channel, or 0.004 over all four,
            // which this bound allows.
            EXPECT_LT(glm::length(read.colors[i] - made->colors[i]), 0.005f) << name << i;
            EXPECT_LT(glm::length(read.lightMapCoordinates[i] - made->lightMapCoordinates[i]), 0.0002f) << name << i;
        }
    }
}

TEST_F(NullDisplayTest, EffectsAreStoredWithAllTheirValues) {
    auto* effect = SceneObject::MakeTemplate("effect")->AddComponent<ParticleSystem>();
    effect->shape = ParticleShape::Disc;
    effect->sizeOverLife = Curve::Eased(0, 1, 1, 0);
    std::vector<BundleReference> references;
    // WriteTemplate fills the references that WriteBundle takes, so it has to run first.
    std::vector<uint8_t> bytes = WriteTemplate(effect->Owner(), "effect", references);
    std::vector<uint8_t> file = WriteBundle("effect", {{"sparks", "template", bytes}}, references);
    auto* read = Bundle::Open(file, "effect")->Get<SceneObject>("sparks")->GetComponent<ParticleSystem>();
    EXPECT_EQ(read->shape, ParticleShape::Disc);
    EXPECT_EQ(read->sizeOverLife, effect->sizeOverLife);
}

} // namespace engine
