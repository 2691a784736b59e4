/*
 * Runs a UIFollowTarget frame by frame and checks where it puts its board and whether it shows its
 * head. The fixture sets up a camera for the world, a target and the board; the tests change one
 * of them, call Frame::Step and compare the board's local position with Seen(), which projects the
 * target through the same camera. TestHead counts how often it is told to show or hide. The last
 * test takes the plain WidgetTest fixture and checks the two pages of a UWorldPanelUI.
 */
#include "client/ui/widgets/UIFollowTarget.h"

#include "client/core/XEventManager.h"
#include "client/ui/widgets/helpers/UWorldPanelUI.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class TestHead : public Component, public FollowingHead {
    DESCRIBED(TestHead, Component)

public:
    bool IsOriginalShow() const override { return isShown; }
    void SetVisible(bool visible) override {
        isShown = visible;
        ++changes;
    }

    bool isShown = true;
    int changes = 0;
};

DESCRIBE(TestHead) {}

} // namespace

class UIFollowTargetTest : public WidgetTest {
protected:
    UIFollowTargetTest() {
        // The masks share no bit: eye has layer 0, the window's camera layer 5, so a search by
        // layer tells them apart.
        eye->layers = 1;
        SceneObject::FindActive("camera")->GetComponent<Camera>()->layers = 1 << screenLayer;
        figure->SetPosition({0, 0, 10});
        board->SetLayer(screenLayer);
        follower = board->AddComponent<UIFollowTarget>();
        follower->target = figure;
        follower->SelfHead = head;
    }

    // Where the head is seen, in design pixels from the middle.
    Vector2 Seen() const { return Vector2(eye->WorldToScreen(figure->Position())) - Vector2(640, 360); }

    static constexpr int screenLayer = 5;
    Camera* eye = SceneObject::Make("eye")->AddComponent<Camera>();
    SceneObject* figure = SceneObject::Make("figure");
    SceneObject* board = Make("board", root, 7, 7);
    TestHead* head = board->AddComponent<TestHead>();
    UIFollowTarget* follower = nullptr;
    CleanWorld world;
};

TEST_F(UIFollowTargetTest, ABoardStaysAboveItsHeadWhileTheCameraTurnsOnce) {
    int shown = 0;
    for (int turn = 0; turn <= 360; turn += 5) {
        eye->Owner().SetLocalEuler({0, turn, 0});
        // The target moves along with the turn, so a place kept from an earlier frame would not
        // match.
        figure->SetPosition({turn * 0.01f, 0, 10});
        Frame::Step(0.03);
        // Behind the camera a point can still project to an x within 640, so the depth has to be
        // positive too.
        bool isInView = std::abs(Seen().x) < 640 && eye->WorldToViewport(figure->Position()).z > 0;
        EXPECT_EQ(head->isShown, isInView) << turn;
        if (isInView) {
            ++shown;
            EXPECT_EQ(board->LocalPosition(), Vector3(glm::floor(Seen()), 20)) << turn;
            EXPECT_EQ(board->LocalScale(), Vector3(1));
        }
    }
    // Without this the loop could pass with the head out of sight at nearly every turn.
    EXPECT_GT(shown, 10);
    EXPECT_LE(head->changes, 4) << "told only of changes";
}

TEST_F(UIFollowTargetTest, BeyondTheEdgeItShowsOnlyWhenItShall) {
    Frame::Step(0.03);
    Vector3 before = board->LocalPosition();
    figure->SetPosition({30, 0, 10});
    Frame::Step(0.03);
    EXPECT_FALSE(head->isShown);
    EXPECT_EQ(board->LocalPosition(), before) << "what nobody sees stays where it is";
    follower->disableIfInvisible = false;
    Frame::Step(0.03);
    EXPECT_TRUE(head->isShown);
    EXPECT_GT(board->LocalPosition().x, 640);
    figure->SetPosition({0, 0, -10});
    Frame::Step(0.03);
    EXPECT_FALSE(head->isShown) << "behind the camera";
    eye->orthographic = true; // it stands among those whom it sees
    // The target's depth is -10, which a near plane of -20 takes in.
    eye->nearClip = -20;
    Frame::Step(0.03);
    EXPECT_TRUE(head->isShown);
}

TEST_F(UIFollowTargetTest, ABoardGoesWithItsTarget) {
    Frame::Step(0.03);
    EXPECT_TRUE(head->isShown);
    figure->Destroy();
    Frame::Step(0.03);
    Frame::Step(0.03);
    EXPECT_FALSE(head->isShown);
    // Nobody enables the follower again, so losing a destroyed target must not have switched it
    // off.
    follower->target = SceneObject::Make("another");
    follower->target->SetPosition({0, 0, 10});
    Frame::Step(0.03);
    EXPECT_TRUE(head->isShown);
}

TEST_F(UIFollowTargetTest, ANewCameraTakesOver) {
    Frame::Step(0.03);
    eye->Owner().Destroy();
    Frame::Step(0.03);
    eye = SceneObject::Make("eye")->AddComponent<Camera>();
    eye->layers = 1;
    figure->SetPosition({1, 0, 10});
    Frame::Step(0.03);
    EXPECT_TRUE(head->isShown);
    EXPECT_EQ(board->LocalPosition(), Vector3(glm::floor(Seen()), 20));
}

// A target that is null from the start switches the follower off in its first frame; (7, 7, 0) is
// where Make put the board.
TEST_F(UIFollowTargetTest, WithoutATargetItRests) {
    follower->target = nullptr;
    Frame::Step(0.03);
    EXPECT_FALSE(follower->IsEnabled());
    EXPECT_EQ(board->LocalPosition(), Vector3(7, 7, 0));
}

TEST_F(WidgetTest, TheMapHasTwoPages) {
    CleanWorld world;
    for (const char* page : {"Container", "worldmapshow"}) {
        SceneObject* object = Make(page, root);
        for (const char* button : {"world-btn", "area-btn"})
            Make(button, object);
    }
    Make("closeBtn", root);
    root->AddComponent<UWorldPanelUI>();
    auto click = [&](const char* path) {
        WidgetTouches::Click(*root->Find(path));
        return std::pair(root->Find("worldmapshow")->IsActive(), root->Find("Container")->IsActive());
    };
    const std::pair world_(true, false), area(false, true);
    EXPECT_TRUE(root->Find("worldmapshow")->IsActive());
    EXPECT_EQ(click("worldmapshow/area-btn"), area);
    // A button names its page and doesn't toggle: area-btn leaves the area shown, whichever page
    // it is clicked on.
    EXPECT_EQ(click("Container/area-btn"), area);
    EXPECT_EQ(click("Container/world-btn"), world_);
    EXPECT_EQ(click("worldmapshow/world-btn"), world_);
    int asked = 0;
    XEventManager::SP().AddHandler([&](int, Arguments) { ++asked; }, {EEvent::UI_ShowMainUI});
    EXPECT_EQ(click("closeBtn"), world_);
    EXPECT_EQ(asked, 1);
    // Closing asks through the event; the panel itself stays active.
    EXPECT_TRUE(root->IsActive());
}

} // namespace client
