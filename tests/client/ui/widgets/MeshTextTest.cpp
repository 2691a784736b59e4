/*
 * Fills meshes from short texts whose characters are pictures of an atlas, and compares corners
 * and texture coordinates with worked-out numbers. The fixture makes a small atlas, and a derived
 * class opens up the filling so that the tests can read its result without drawing.
 */
#include "client/ui/widgets/MeshText.h"

#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class MeshTextTest : public WidgetTest {
protected:
    // What it is filled with is only seen from a derived kind.
    class Seen : public MeshText {
    public:
        WidgetMesh Corners() {
            WidgetMesh mesh;
            Fill(mesh);
            return mesh;
        }
        std::vector<Vector4> Rectangles() { // left, bottom, right, top
            std::vector<Vector4> found;
            WidgetMesh mesh = Corners();
            // Four corners make one character; the first is its bottom left, the third its top
            // right.
            for (size_t i = 0; i < mesh.size(); i += 4)
                found.push_back(glm::round(Vector4(Vector2(mesh[i].position), Vector2(mesh[i + 2].position))));
            return found;
        }
    };

    MeshTextTest() {
        atlas->SetTexture(texture.get());
        atlas->SetPictures({{"d1", 0, 0, 20, 30}, {"d2", 20, 0, 20, 30}, {"7", 40, 10, 10, 20, 1, 2, 3, 4}});
        text.SetAtlas(atlas);
    }
    // The atlas sits on an object of its own that has to be destroyed here. The texture is a
    // member and goes only after this body has run.
    ~MeshTextTest() override { atlas->Owner().Destroy(); }

    Owned<Texture> texture = Texture::Make(Picture(100, 50));
    Atlas* atlas = SceneObject::MakeTemplate("digits")->AddComponent<Atlas>();
    Seen text;
    CleanWorld world;
};

TEST_F(MeshTextTest, CharactersStandCenteredSideBySide) {
    EXPECT_THAT(text.Rectangles(), testing::IsEmpty());
    text.SetText("12");
    text.SetXfloat(4);
    // Each character advances by its width less the spacing, 20 - 4 = 16. Two make 32, so the row
    // starts at -16 and the second stands at 0.
    EXPECT_EQ(text.Rectangles(), (std::vector<Vector4>{{-16, 0, 4, 30}, {0, 0, 20, 30}}));
    EXPECT_FALSE(text.ShouldBeProcessed());
    text.SetXfloat(0);
    EXPECT_TRUE(text.ShouldBeProcessed());
    EXPECT_EQ(text.Rectangles(), (std::vector<Vector4>{{-20, 0, 0, 30}, {0, 0, 20, 30}}));

    atlas->SetDensity(2);
    EXPECT_EQ(text.Rectangles(), (std::vector<Vector4>{{-10, 0, 0, 15}, {0, 0, 10, 15}})) << "in design pixels";
    text.SetWidth(300);
    EXPECT_EQ(text.Width(), 1);
}

TEST_F(MeshTextTest, OneUnknownCharacterHidesAll) {
    // "7" fails because names are looked up with a "d" in front and there is no "d7". It comes
    // last, as the lines after the loop go on with it.
    for (const char* unknown : {"12x", "x", "1 2", "1€", "7"}) {
        text.SetText(unknown);
        EXPECT_THAT(text.Rectangles(), testing::IsEmpty()) << unknown;
    }
    text.SetTextType("");
    EXPECT_EQ(text.Rectangles(), (std::vector<Vector4>{{-5, 0, 5, 20}})) << "the bare character";
    WidgetMesh mesh = text.Corners();
    // The picture covers x 40 to 50 of 100, and its borders cut this to 41 and 48. Counted from
    // below, y 20 to 40 of 50 becomes 24 and 37.
    EXPECT_NEAR(mesh[0].coordinates.x, 0.41f, 1e-6f) << "without its borders";
    EXPECT_NEAR(mesh[0].coordinates.y, 0.48f, 1e-6f);
    EXPECT_NEAR(mesh[2].coordinates.x, 0.48f, 1e-6f);
    EXPECT_NEAR(mesh[2].coordinates.y, 0.74f, 1e-6f);
    text.SetAtlas(nullptr);
    EXPECT_THAT(text.Rectangles(), testing::IsEmpty());
}

} // namespace client
