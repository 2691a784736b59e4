// Looks at the game's places as players will see them.
#include <algorithm>

#include <gtest/gtest.h>

#include "client/world/grid/WalkGrid.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "tests/support/PackedGame.h"
#include "tools/gallery/PlaceView.h"

namespace tools {

namespace {

using engine::Vector2;

class PlacesTest : public testing::Test {
protected:
    // As wide as the widest phones, and small, since much is drawn.
    static void SetUpTestSuite() { ASSERT_TRUE(engine::Display::Open(engine::DisplayMode::Offscreen, 390, 180)); }
    static void TearDownTestSuite() { engine::Display::Close(); }

    PlacesTest() { engine::UsePackedGame(); }
    ~PlacesTest() override { engine::Scene::Clear(); }
};

} // namespace

TEST_F(PlacesTest, NowhereDoesTheLandEnd) {
    constexpr engine::Color nothing{1, 0, 1, 1};
    auto& view = *engine::SceneObject::Make("Place")->AddComponent<PlaceView>();
    for (int scene : PlaceView::Scenes()) {
        ASSERT_TRUE(view.Open(scene));
        auto grid = client::WalkGrid::Read(FindPacked<engine::DataAsset>("terrain", scene)->Bytes());
        auto look = [&](int x, int z) {
            if (!grid->CanStand(static_cast<float>(x) + 0.5f, static_cast<float>(z) + 0.5f))
                return false;
            view.LookAt({x, z});
            view.GetCamera().background = nothing;
            engine::Frame::Step(0);
            engine::Picture picture = engine::Display::Screenshot();
            int bare = 0;
            for (size_t i = 0; i < picture.pixels.size(); i += 4)
                bare += picture.pixels[i] == 255 && picture.pixels[i + 1] == 0 && picture.pixels[i + 2] == 255;
            EXPECT_EQ(bare, 0) << "pixels show nothing at " << x << ", " << z << " in " << scene;
            return true;
        };
        // From the outermost spots of lines through the whole map.
        constexpr int apart = 12;
        for (int line = apart / 2; line < grid->Columns(); line += apart) {
            for (int i = 0; i < grid->Rows() && !look(line, i); ++i) {
            }
            for (int i = grid->Rows() - 1; i >= 0 && !look(line, i); --i) {
            }
        }
        for (int line = apart / 2; line < grid->Rows(); line += apart) {
            for (int i = 0; i < grid->Columns() && !look(i, line); ++i) {
            }
            for (int i = grid->Columns() - 1; i >= 0 && !look(i, line); --i) {
            }
        }
    }
}

// So many of them stand in a place that each has to be cheap.
TEST_F(PlacesTest, NoFigureCostsTooMuch) {
    constexpr int gate = 901; // an effect, as the tables have it
    OpenAllPacked();          // their clips, too
    for (int model : PackedNumbers("model")) {
        auto* figure = FindPacked<engine::SceneObject>("model", model);
        ASSERT_TRUE(figure) << model;
        size_t triangles = 0, joints = 0;
        for (engine::JointedMeshRenderer* renderer : figure->GetComponentsBelow<engine::JointedMeshRenderer>(true)) {
            joints = std::max(joints, renderer->joints.size());
            for (const engine::MeshData::Part& part : renderer->mesh->Data().parts)
                triangles += part.indices.size() / 3;
        }
        EXPECT_TRUE(triangles > 0 || model == gate) << model;
        EXPECT_LE(triangles, 2000u) << model;
        EXPECT_LE(joints, 30u) << model;
    }
}

} // namespace tools
