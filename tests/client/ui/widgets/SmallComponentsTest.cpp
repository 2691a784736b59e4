/*
 * Drives small scene and chat components through single frames and compares places, drawing order,
 * texture offsets and directions with values worked out by hand. The widget fixtures build the
 * parts before the first frame, in which the components begin to act; some of them then switch
 * themselves off, so later changes need a new call. Rendering is checked through collected draw
 * calls and materials, also to show that a material shared with other objects stays as it was.
 */
#include "client/core/ask/Ground.h"
#include "client/toolbox/scene/FlyCam.h"
#include "client/toolbox/scene/GroundTilt.h"
#include "client/toolbox/scene/SimpleShadow.h"
#include "client/toolbox/scene/UVAnim.h"
#include "client/ui/widgets/ChatGrid.h"
#include "client/ui/widgets/helpers/UIEffectQueue.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class ChatGridTest : public WidgetTest {
protected:
    // With rows of 40 and 60.
    ChatGridTest() {
        for (int height : {40, 60}) {
            SceneObject* row = Make("row", &grid->Owner());
            Add("back", row)->SetHeight(height);
            rows.push_back(row);
        }
    }
    float Y(size_t row) const { return rows[row]->LocalPosition().y; }

    ChatGrid* grid = Make("grid", root)->AddComponent<ChatGrid>();
    std::vector<SceneObject*> rows;
    CleanWorld world;
};

TEST_F(ChatGridTest, RowsHangBelowEachOther) {
    int told = 0;
    grid->onReposition = [&] { ++told; };
    grid->Reposition();
    EXPECT_EQ(Y(1), 0) << "it waits for its first frame";
    Frame::Step(0.03);
    // The middles lie 50 apart, half of 40 plus half of 60, so the rows touch. A plain pass leaves
    // them 1 higher than a smooth one, hence -89 here and -90 at the end.
    EXPECT_EQ(Y(0), -39);
    EXPECT_EQ(Y(1), -89);
    EXPECT_EQ(told, 1);
    // The grid rests after a pass. RepositionNow(true) wakes it for one more, after which told
    // stays at 2.
    EXPECT_FALSE(grid->IsEnabled());

    rows[0]->SetActive(false);
    grid->RepositionNow(true);
    Frame::Step(0.03);
    EXPECT_EQ(Y(1), -29);
    EXPECT_EQ(Y(0), -38) << "hidden rows take no place, but are lifted";
    EXPECT_EQ(told, 2);
    Frame::Step(0.03);
    EXPECT_EQ(told, 2);

    rows[0]->SetActive(true);
    grid->animateSmoothly = true;
    grid->Reposition();
    EXPECT_GT(Y(1), -40);
    for (int i = 0; i < 60; ++i)
        Frame::Step(0.03);
    EXPECT_EQ(Y(1), -90);
}

TEST_F(ChatGridTest, WithoutAScrollViewItStaysWithinItsPanel) {
    // The panel reaches from 100 down to -100. With the grid at -60 the rows end at -180, 80 too
    // low, so the grid has to rise to 20.
    panel->SetClipRectangle({0, 0}, {400, 200});
    grid->Owner().SetLocalPosition({0, -60, 0});
    Frame::Step(0.03);
    // The last row reaches from -60 to -120 below the grid.
    EXPECT_FLOAT_EQ(grid->Owner().LocalPosition().y, 20);
}

class EffectOrderTest : public WidgetTest {
protected:
    EffectOrderTest() {
        for (int i = 0; i < 2; ++i) {
            windows[i] = Make("window", root);
            auto* window = windows[i]->AddComponent<Panel>();
            window->SetBlock(true);
            window->SetSortingOrder(10);
            Add("ground", windows[i])->SetAtlas(GetAtlas(i));
        }
        effect = Make("effect", windows[0])->AddComponent<MeshRenderer>();
        effect->mesh = mesh.get();
        effect->SetFirstMaterial(material.get());
    }

    // Its order and queue in the drawing.
    std::pair<int, int> Place() {
        std::vector<DrawCall> calls;
        effect->Collect(View(), calls);
        // Without a draw call the answer is (0, 0), which none of the tests expects.
        return calls.empty() ? std::pair(0, 0) : std::pair(calls[0].sortingOrder, calls[0].renderQueue);
    }
    int QueueOf(int window) const { return windows[window]->GetComponentBelow<Widget>()->RenderQueue(); }

    SceneObject* windows[2];
    Owned<Mesh> mesh = Mesh::Make({.positions = {{0, 0, 0}}, .parts = {{{0, 0, 0}}}});
    Owned<Material> material = Material::Make("Unlit/Texture");
    MeshRenderer* effect = nullptr;
    CleanWorld world;
};

TEST_F(EffectOrderTest, EffectsStandInFrontOfTheirWindowAndBehindTheNext) {
    // 4000 and 77 are there to be overruled: the order comes from the window and the queue from
    // between the two grounds.
    material->SetRenderQueue(4000);
    effect->sortingOrder = 77;
    auto* front = windows[0]->AddComponent<ParticleFrontScript>();
    Frame::Step(0.03);
    EXPECT_EQ(Place().first, 10);
    EXPECT_GT(Place().second, QueueOf(0));
    EXPECT_LT(Place().second, QueueOf(1));
    EXPECT_EQ(material->RenderQueue(), 4000) << "shared with others";

    front->AutoRender = false;
    front->SortOrder = 12;
    front->RenderQueue = 3200;
    front->ReSet();
    EXPECT_EQ(Place(), std::pair(12, 3200));
}

TEST_F(EffectOrderTest, AnEffectKeepsItsDistanceToAWidget) {
    auto* queue = effect->Owner().AddComponent<UIEffectQueue>();
    queue->basewidget = windows[0]->GetComponentBelow<Widget>();
    queue->rendererOffset = -1;
    Frame::Step(0.03);
    Frame::Step(0.03);
    EXPECT_EQ(Place(), std::pair(10, QueueOf(0) - 1));
    // The far offset must leave the place as it was, while runOnce has the component switch itself
    // off.
    queue->rendererOffset = -99999;
    queue->runOnce = true;
    Frame::Step(0.03);
    EXPECT_EQ(Place(), std::pair(10, QueueOf(0) - 1));
    EXPECT_FALSE(queue->IsEnabled());
}

class SceneComponentsTest : public testing::Test {
protected:
    CleanWorld world;
};

TEST_F(SceneComponentsTest, TexturesFlow) {
    Owned<Material> water = Material::Make("Unlit/Texture");
    auto* renderer = SceneObject::Make("river")->AddComponent<MeshRenderer>();
    renderer->SetFirstMaterial(water.get());
    auto* flow = renderer->Owner().AddComponent<UVAnim>();
    flow->Direction = {1, -0.5f};
    flow->speed = 40;
    renderer->Owner().AddComponent<uv_l_r>()->scrollSpeed = 0.5f;
    auto offset = [&](const char* texture) { return renderer->FirstMaterial()->TextureOffset(texture); };
    Frame::Step(1);
    // Direction times speed times one second: 1 * 40 and -0.5 * 40. The steps add up to (80, -40),
    // and the frame after that starts from 0 again.
    EXPECT_EQ(offset("_Layer1Tex"), Vector2(40, -20));
    EXPECT_NEAR(offset("_MainTex").x, -Frame::Time() / 2, 1e-4);
    Frame::Step(1);
    EXPECT_EQ(offset("_Layer1Tex"), Vector2(80, -40)) << "shown for one frame";
    Frame::Step(1);
    EXPECT_EQ(offset("_Layer1Tex"), Vector2(40, -20));
    // Added late, yet its offset follows the whole Frame::Time() and not the time since it was
    // added. The minus of the speed turns the offset positive.
    renderer->Owner().AddComponent<uv_u_d>()->scrollSpeed = -2;
    Frame::Step(1);
    EXPECT_NEAR(offset("_MainTex").y, Frame::Time() * 2, 1e-4);
    EXPECT_EQ(water->TextureOffset("_MainTex"), Vector2(0)) << "of others";
}

TEST_F(SceneComponentsTest, AShadowIsASquareSeenFromAbove) {
    auto* renderer = SceneObject::Make("shadow")->AddComponent<MeshRenderer>();
    // 3 is beyond the range of an alpha and ends up as 1 in the corners.
    renderer->Owner().AddComponent<SimpleShadow>()->ShadowAlpha = 3;
    Frame::Step(0.03);
    ASSERT_TRUE(renderer->mesh);
    const MeshData& data = renderer->mesh->Data();
    EXPECT_EQ(data.colors, std::vector<Vector4>(4, {1, 1, 1, 1}));
    EXPECT_EQ(renderer->mesh->GetBounds().Size(), Vector3(1, 0, 1));
    for (size_t i = 0; i < 6; i += 3) {
        const auto& index = data.parts[0].indices;
        Vector3 a = data.positions[index[i]], b = data.positions[index[i + 1]], c = data.positions[index[i + 2]];
        EXPECT_GT(glm::cross(b - a, c - a).y, 0) << "clockwise from above";
    }
}

TEST_F(SceneComponentsTest, FlatThingsLeanAsTheGroundDoes) {
    // A slope that rises by half to the east, with a ledge in the north; each cell tells the height of its corner.
    ask::terrainHeight.AnswerWith([](float x, float z) { return std::floor(x) / 2 + (z >= 20 ? 9.0f : 0.0f); });
    SceneObject* figure = SceneObject::Make("figure");
    SceneObject* ring = SceneObject::Make("ring", figure);
    ring->AddComponent<GroundTilt>();
    for (float heading : {0.0f, 70.0f}) {
        // Height 2.65 is half of 5.3, but the ground answers 2.5 there, the height of the corner.
        // The lean has to come from neighbouring corners, which rise by 0.5 per cell and give the
        // normal (-0.5, 1, 0).
        figure->SetPosition({5.3f, 2.65f, 5});
        figure->SetEuler({0, heading, 0});
        Frame::Step(0);
        EXPECT_LT(glm::distance(ring->Position(), figure->Position()), 1e-4f);
        EXPECT_LT(glm::distance(ring->Up(), Normalized({-0.5f, 1, 0})), 1e-4f) << heading;
        // Leaning by atan(0.5), about 26.6 degrees, leaves at least cos = 0.894 of the old
        // direction.
        EXPECT_GT(glm::dot(ring->Forward(), figure->Forward()), 0.89f) << "it still turns with the figure";
    }
    // Here the corners of the cell differ by 9 towards the north. Followed fully, that would give
    // an up of about 0.11, so 0.65 needs a limit.
    figure->SetPosition({5, 2.5f, 19.9f});
    Frame::Step(0);
    EXPECT_GT(ring->Up().y, 0.65f) << "no wall is a slope";
}

TEST_F(SceneComponentsTest, ACameraFliesRoundItsWaypoints) {
    SceneObject* way = SceneObject::Make("way");
    for (const Vector3& place : {Vector3(0, 0, 100), Vector3(100, 0, 100), Vector3(50, 0, 50)})
        SceneObject::Make("point", way)->SetPosition(place);
    // An inactive waypoint still counts: its number 2 is expected in visited.
    way->Child(2)->SetActive(false);
    way->AddComponent<WaypointCam>();
    auto* camera = SceneObject::Make("camera")->AddComponent<FlyCam>();
    std::string visited;
    for (int i = 0; i < 2000; ++i) {
        int before = camera->currentWaypoint;
        Frame::Step(0.05);
        if (camera->currentWaypoint != before)
            visited += std::to_string(before);
    }
    EXPECT_EQ(visited.substr(0, 6), "012012");
    way->Destroy();
    // The first frame after the loss may still move the camera; the two places that are compared
    // come later.
    Frame::Step(0.05);
    Vector3 last = camera->Owner().Position();
    Frame::Step(0.05);
    EXPECT_EQ(camera->Owner().Position(), last);
}

} // namespace client
