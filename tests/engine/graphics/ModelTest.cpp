#include "engine/bundles/Bundle.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/files/Files.h"
#include "engine/graphics/JointedMeshRenderer.h"
#include "engine/graphics/ModelTemplate.h"
#include "engine/graphics/ParticleSystem.h"
#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

TEST_F(NullDisplayTest, ABundledModelLendsItsPartsToItsCopies) {
    std::vector<uint8_t> file = *Files::Read("tests/engine/readers/data/arm.gltf");
    std::vector<uint8_t> bytes = WriteBundle("model/model_7", {{"arm", "model", file}}, {});
    Bundle* bundle = Bundle::Open(bytes, "model_7");
    auto* model = bundle->Get<SceneObject>("Arm");
    ASSERT_TRUE(model);
    SceneObject* copies[] = {Copy(*model), Copy(*model)};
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

TEST_F(NullDisplayTest, EffectsAreStoredWithAllTheirValues) {
    auto* effect = SceneObject::MakeTemplate("effect")->AddComponent<ParticleSystem>();
    effect->shape = ParticleShape::Disc;
    effect->sizeOverLife = Curve::Eased(0, 1, 1, 0);
    std::vector<BundleReference> references;
    std::vector<uint8_t> bytes = WriteTemplate(effect->Owner(), "effect", references);
    std::vector<uint8_t> file = WriteBundle("effect", {{"sparks", "template", bytes}}, references);
    auto* read = Bundle::Open(file, "effect")->Get<SceneObject>("sparks")->GetComponent<ParticleSystem>();
    EXPECT_EQ(read->shape, ParticleShape::Disc);
    EXPECT_EQ(read->sizeOverLife, effect->sizeOverLife);
}

} // namespace engine
