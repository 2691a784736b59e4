/*
 * Checks how the root, its panels and their widgets work together: the root scales design pixels
 * to world units, and a panel gathers the widgets below it into drawing calls with rising render
 * queues. Counts, queues and owning panels are read right after a change, mostly without a frame
 * between, so they must be up to date when asked. Callbacks on drawing and later moves of a
 * followed edge need Frame::Step().
 */
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawing.h"
#include "engine/widgets/TextureWidget.h"
#include "tests/engine/widgets/WidgetTest.h"

namespace engine {

TEST_F(WidgetTest, TheRootMapsDesignPixelsToACameraOfHalfHeightOne) {
    auto* camera = Scene::FindComponents<Camera>().front();
    EXPECT_EQ(camera->Owner().Position(), Vector3(0));
    EXPECT_EQ(Vector3(camera->halfHeight, camera->nearClip, camera->farClip), Vector3(1, -10, 10));
    EXPECT_EQ(root->GetComponent<UIRoot>()->ActiveHeight(), 720);
    EXPECT_EQ(root->GetComponent<UIRoot>()->ActiveWidth(), 1280);
    // 720 design pixels fill the camera's height of 2, so a unit is 360 of them and 360,180
    // becomes 1,0.5. With a manual height of 1440 a unit is 720 pixels and both halve.
    Widget* widget = Add("a", root, 360, 180);
    EXPECT_EQ(widget->Owner().Position(), Vector3(1, 0.5f, 0));
    root->GetComponent<UIRoot>()->SetManualHeight(1440);
    EXPECT_EQ(widget->Owner().Position(), Vector3(0.5f, 0.25f, 0));
}

TEST_F(WidgetTest, NeighboursInDepthShareADrawingCall) {
    Add("a", root)->SetDepth(1);
    Add("b", root)->SetDepth(1);
    EXPECT_EQ(panel->DrawCallCount(), 1);
    Sprite* other = Add("c", root);
    other->SetAtlas(GetAtlas(1));
    other->SetDepth(1);
    EXPECT_EQ(panel->DrawCallCount(), 2);
    // Without SetDepth() it lies below depth 1 and joins a and b in the first call. At depth 2 the
    // other picture stands between them, so it needs a third call.
    Sprite* last = Add("d", root);
    EXPECT_EQ(panel->DrawCallCount(), 2) << "behind the others, with their picture";
    last->SetDepth(2);
    EXPECT_EQ(panel->DrawCallCount(), 3);
    EXPECT_EQ(last->RenderQueue(), 3002);
    EXPECT_EQ(other->RenderQueue(), 3001);
    // A sprite whose picture isn't found keeps the name but takes no drawing call, and its queue
    // reads 0.
    last->SetPictureName("unknown");
    EXPECT_EQ(panel->DrawCallCount(), 2);
    EXPECT_EQ(last->RenderQueue(), 0);
    EXPECT_EQ(last->PictureName(), "unknown");
    last->Owner().Destroy();
    other->Owner().SetActive(false);
    EXPECT_EQ(panel->DrawCallCount(), 1);
}

TEST_F(WidgetTest, TextsStandBeforePicturesOfTheSameDepth) {
    Label* label = Add<Label>("text", root);
    Sprite* sprite = Add("a", root);
    EXPECT_EQ(panel->DrawCallCount(), 1) << "an empty text is none";
    // The label was added first and has the same depth, yet once it has text it gets the queue
    // after the sprite's.
    label->SetText("x");
    EXPECT_EQ(sprite->RenderQueue(), 3000);
    EXPECT_EQ(root->Find("text")->GetComponent<Label>()->RenderQueue(), 3001);
}

TEST_F(WidgetTest, PanelsCountTheirQueuesByDepth) {
    Sprite* sprites[3];
    for (int i = 0; i < 3; ++i) {
        auto* inner = Make("panel", root)->AddComponent<Panel>();
        // The depths are 3, 2, 1, against the order of creation, so queues that merely followed
        // creation would fail.
        inner->SetDepth(3 - i);
        sprites[i] = Add("a", &inner->Owner());
    }
    EXPECT_GT(sprites[0]->RenderQueue(), sprites[1]->RenderQueue());
    EXPECT_GT(sprites[1]->RenderQueue(), sprites[2]->RenderQueue());
    EXPECT_GE(sprites[2]->RenderQueue(), 3000);
    sprites[1]->GetPanel()->SetStartingQueue(3110);
    EXPECT_EQ(sprites[1]->RenderQueue(), 3110);
    // The panel has a single drawing call, so the next queue is 3110 + 1.
    EXPECT_EQ(sprites[1]->GetPanel()->QueueInFront(), 3111);
    std::optional<Drawing::Place> effect = Drawing::PlaceOf(*Make("effect", &sprites[1]->Owner()));
    ASSERT_TRUE(effect) << "what shows no place of its own stands just in front of its panel";
    EXPECT_EQ(effect->renderQueue, 3111);

    int heard = 0;
    sprites[1]->SetOnDrawn([&](Widget* widget, int queue) {
        // The queue is stored before the callback takes itself away, as the captures may be gone
        // after that.
        heard = queue;
        widget->SetOnDrawn(nullptr);
    });
    Frame::Step(0);
    EXPECT_EQ(heard, 3110);
    heard = 0;
    Frame::Step(0);
    EXPECT_EQ(heard, 0);
}

TEST_F(WidgetTest, WidgetsFindTheirPanelInTheSameCall) {
    SceneObject* group = Make("group", root);
    Widget* widget = Add("a", Make("inner", group));
    EXPECT_EQ(widget->GetPanel(), panel);
    auto* nearer = group->AddComponent<Panel>();
    EXPECT_EQ(widget->GetPanel(), nearer);
    EXPECT_EQ(panel->DrawCallCount(), 0);
    nearer->SetEnabled(false);
    EXPECT_EQ(widget->GetPanel(), panel);
    nearer->SetEnabled(true);
    DestroyNow(*nearer);
    EXPECT_EQ(widget->GetPanel(), panel);

    auto* other = Make("other", root)->AddComponent<Panel>();
    group->SetParentKeepLocal(&other->Owner());
    EXPECT_EQ(widget->GetPanel(), other);
    group->Destroy();
    // The widget is still read after Destroy(), so the component has to outlive that call.
    EXPECT_EQ(widget->GetPanel(), nullptr) << "what is destroyed is not drawn any more";
    EXPECT_EQ(other->DrawCallCount(), 0);
}

TEST_F(WidgetTest, OpacityCountsForEverythingBelow) {
    Widget* above = Add("a", root);
    Widget* below = Add("b", Make("between", &above->Owner()));
    above->SetAlpha(0.5f);
    // Alpha multiplies down the tree, also across an object without a widget: 0.5 * 0.5 = 0.25,
    // and the panel halves it again. Red stays 2; colours aren't cut to 1.
    below->SetColor({2, 1, 1, 0.5f});
    EXPECT_EQ(below->GetColor().r, 2);
    EXPECT_FLOAT_EQ(below->FinalAlpha(), 0.25f);
    panel->SetAlpha(0.5f);
    EXPECT_FLOAT_EQ(below->FinalAlpha(), 0.125f);
}

TEST_F(WidgetTest, APanelTellsItsClipCornersClockwiseFromTheBottomLeft) {
    EXPECT_EQ(panel->LocalCorners()[2], Vector3(640, 360, 0)) << "without a clip rectangle the whole screen";
    panel->SetClipRectangle({10, 20}, {100, 200});
    panel->SetClipOffset({1, 2});
    // The centre is 10 + 1, 20 + 2 and half the size is 50,100, so x runs from -39 to 61 and y
    // from -78 to 122.
    std::array<Vector3, 4> corners = panel->LocalCorners();
    EXPECT_EQ(corners[0], Vector3(-39, -78, 0));
    EXPECT_EQ(corners[1], Vector3(-39, 122, 0));
    EXPECT_EQ(corners[2], Vector3(61, 122, 0));
    EXPECT_EQ(corners[3], Vector3(61, -78, 0));
    EXPECT_FLOAT_EQ(panel->WorldCorners()[2].y, 122.0f / 360);

    // A panel inside is cut off by both.
    auto* inner = Make("inner", root, 50, 0)->AddComponent<Panel>();
    inner->SetClipRectangle({0, 0}, {100, 100});
    // Seen from the root, the inner rectangle covers x from 0 to 100 and the outer one from -39 to
    // 61, which leaves 0 to 61. For the inner panel at 50 that is -50 to 11, with its centre at
    // -19.5.
    std::optional<ClipRectangle> area = inner->VisibleArea();
    ASSERT_TRUE(area);
    EXPECT_NEAR(area->center.x, -19.5f, 0.001f);
    EXPECT_NEAR(area->size.x, 61, 0.001f);
    EXPECT_NEAR(area->size.y, 100, 0.001f);
}

TEST_F(WidgetTest, TheBoxAroundWidgetsLeavesHiddenOnesOut) {
    SceneObject* group = Make("group", root, 100, 0);
    Add("a", group);
    Add("b", group, 200, 0);
    Add("c", group, 900, 0)->Owner().SetActive(false);
    // Widgets are 100 wide here, so a and b reach from -50 to 250. Without a second object the box
    // is in world units: (100 - 50) / 360.
    Bounds bounds = WidgetBounds(*group, *group);
    EXPECT_NEAR(bounds.Size().x, 300, 0.01f);
    EXPECT_NEAR(bounds.Size().y, 100, 0.01f);
    EXPECT_NEAR(WidgetBounds(*group).min.x, 50.0f / 360, 1e-5f);
    EXPECT_TRUE(WidgetBounds(*Make("empty", root)).IsEmpty());
}

TEST_F(WidgetTest, EdgesFollowAnotherWidget) {
    Widget* frame = Add("frame", root);
    Widget* follower = Add("follower", root);
    follower->SetPivot({0, 0.5f});
    // An edge names an object, a share of its width and pixels to add: -50 + 10 and 50 - 10 leave
    // a width of 80. The pivot on the left makes the position the left edge, -40.
    follower->leftEdge = {&frame->Owner(), 0, 10};
    follower->rightEdge = {&frame->Owner(), 1, -10};
    follower->FollowEdges();
    EXPECT_EQ(follower->Width(), 80);
    EXPECT_EQ(follower->Owner().LocalPosition(), Vector3(-40, 0, 0));
    frame->SetWidth(300);
    frame->Owner().SetLocalPosition({100, 0, 0});
    Frame::Step(0);
    EXPECT_EQ(follower->Width(), 280);
    EXPECT_EQ(follower->Height(), 100);
    EXPECT_NEAR(follower->Owner().LocalPosition().x, -40, 0.01f);

    // A row of followers moves in one frame, whichever was there first.
    Widget* last = Add("last", root);
    Widget* middle = Add("middle", root);
    // This one follows a widget that begins to follow later, so going by order of registration
    // would leave it a frame behind. The frame ends at 150 and middle at 250, and with half its
    // own width last stands at 300.
    last->leftEdge = {&middle->Owner(), 1, 0};
    last->FollowEdges();
    middle->leftEdge = {&frame->Owner(), 1, 0};
    middle->FollowEdges();
    frame->Owner().SetLocalPosition({0, 0, 0});
    Frame::Step(0);
    EXPECT_NEAR(last->Owner().LocalPosition().x, 300, 0.01f);
}

} // namespace engine
