/*
 * Checks materials, which hold a shader and the values set over that shader's own, and how
 * renderers share them. What was set stays when the shader changes; what was not set comes from
 * the current shader. A renderer uses the material it was given until OwnMaterial makes it a copy,
 * which is destroyed together with that renderer.
 */
#include "engine/graphics/materials/Material.h"

#include "engine/graphics/materials/MaterialText.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

TEST(MaterialTest, ValuesOutliveTheirShader) {
    EXPECT_EQ(Shader::Find("Lit/Nonsense"), nullptr);
    Material* material = Material::Make("Particles/Additive").release();
    EXPECT_TRUE(material->Has("_Color"));
    EXPECT_FALSE(material->Has("_MinX"));
    EXPECT_EQ(material->GetColor("_Color"), Color());
    material->SetMainColor({1, 0.5f, 0, 1});
    // Kept although Particles/Additive has no _MinX: once the copy's shader knows the name, 7 is
    // found there, while _MaxX was not set and gives the shader's 1e9.
    material->SetNumber("_MinX", 7);

    Material* copy = Material::Copy(*material).release();
    copy->SetShader(Shader::Find("Particles/Additive ScrollView"));
    EXPECT_TRUE(copy->Has("_MinX"));
    EXPECT_EQ(copy->Number("_MinX"), 7);
    EXPECT_EQ(copy->Number("_MaxX"), 1e9f) << "the shader's own value";
    EXPECT_EQ(copy->MainColor(), material->MainColor());
    copy->SetMainColor({0, 0, 0, 1});
    EXPECT_EQ(material->MainColor().r, 1);
}

TEST(MaterialTest, TheQueueIsTheShadersUntilItIsSet) {
    Material* material = Material::Make("Unlit/Texture").release();
    EXPECT_EQ(material->RenderQueue(), 2000);
    material->SetShaderName("Unlit/Transparent");
    EXPECT_EQ(material->RenderQueue(), 3000);
    material->SetRenderQueue(3100);
    material->SetShaderName("Unlit/Texture");
    // Without the number set by hand, this shader would give 2000 again.
    EXPECT_EQ(material->RenderQueue(), 3100);
}

TEST(MaterialTest, TextsNameTheirMistakes) {
    Texture* spark = Texture::Make(4, 4).release();
    auto find = [&](std::string_view name) { return name == "spark" ? spark : nullptr; };
    // A shader's name runs to the end of its line, spaces included, and both \r\n and empty lines
    // are accepted. Six digits leave alpha at 1, and 80 in hex is 128 / 255 = 0.502, hence the
    // tolerance for green.
    Material* material = ReadMaterial("shader Particles/Additive ScrollView\r\nqueue 3100\n\ncolor _Color FF8000\n"
                                      "number _MinX -0.5\ntexture _MainTex spark\nscale _MainTex 2 3",
                                      "sparks", find);
    ASSERT_TRUE(material);
    EXPECT_EQ(material->ShaderName(), "Particles/Additive ScrollView");
    EXPECT_EQ(material->RenderQueue(), 3100);
    EXPECT_NEAR(material->MainColor().g, 0.5f, 0.01f);
    EXPECT_EQ(material->MainColor().a, 1);
    EXPECT_EQ(material->Number("_MinX"), -0.5f);
    EXPECT_EQ(material->MainTexture(), spark);
    EXPECT_EQ(material->TextureScale("_MainTex"), Vector2(2, 3));
    // One mistake refuses the whole text: an unknown shader, a queue that is no number, a colour
    // without hex digits, a misspelled keyword, too few numbers.
    for (const char* wrong :
         {"shader Nonsense", "queue soon", "color _Color red", "colour _Color FFFFFF", "vector _A 1"})
        EXPECT_EQ(ReadMaterial(wrong, "wrong", find), nullptr) << wrong;
}

TEST_F(NullDisplayTest, RenderersShareTheirMaterialUntilOneAsksForItsOwn) {
    Ref<Material> shared = Material::Make("Lit/Texture").release();
    MeshRenderer* renderers[3];
    for (MeshRenderer*& renderer : renderers) {
        renderer = SceneObject::Make("model")->AddComponent<MeshRenderer>();
        renderer->SetFirstMaterial(shared.Get());
    }
    // The first call copies the shared material and puts the copy in the renderer's first place,
    // so the red doesn't reach the other two renderers. Later calls return that same copy.
    renderers[0]->OwnMaterial()->SetMainColor({1, 0, 0, 1});
    EXPECT_EQ(renderers[0]->OwnMaterial(), renderers[0]->FirstMaterial()) << "made only once";
    EXPECT_EQ(renderers[1]->FirstMaterial(), shared.Get());
    EXPECT_EQ(shared->MainColor(), Color());
    EXPECT_EQ(renderers[1]->OwnMaterial(1), nullptr);

    // The own one comes back unharmed after another list took its place.
    std::vector<Ref<Material>> before = renderers[0]->Materials();
    renderers[0]->SetMaterials({shared});
    ASSERT_TRUE(before[0]);
    renderers[0]->SetMaterials(before);
    EXPECT_EQ(renderers[0]->FirstMaterial()->MainColor(), (Color{1, 0, 0, 1}));

    // A copied renderer looks the same and depends on nobody.
    auto* copy = Copy(renderers[0]->Owner())->GetComponent<MeshRenderer>();
    Ref<Material> own = renderers[0]->FirstMaterial();
    renderers[0]->Owner().Destroy();
    // Destroy takes effect at the end of the frame, so a step is needed before the Ref turns
    // false. The copied renderer must have got a material of its own by then, or it would lose its
    // red here; a renderer that still shares goes on sharing when copied.
    Frame::Step(0);
    EXPECT_FALSE(own);
    ASSERT_TRUE(copy->FirstMaterial());
    EXPECT_EQ(copy->FirstMaterial()->MainColor(), (Color{1, 0, 0, 1}));
    EXPECT_EQ(Copy(renderers[1]->Owner())->GetComponent<MeshRenderer>()->FirstMaterial(), shared.Get());
}

} // namespace engine
