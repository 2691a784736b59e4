// Figures in a place of the game, with the window in which developers try them out.
#include <set>

#include "client/core/ask/Ground.h"
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int stage = 61120;

class StagePlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        OpenWindow(stage);
        ASSERT_TRUE(StepUntil([] { return Bodies().size() == 1; }));
    }

    // All that stand on the ground of their own.
    static std::vector<SceneObject*> Bodies() {
        std::vector<SceneObject*> bodies;
        for (Animation* animation : Scene::FindComponents<Animation>()) {
            SceneObject* top = animation->Owner().Parent();
            if (top && top->Parent() == &X3dAvatar::ObjectParent() && animation->Owner().IsActiveInTree())
                bodies.push_back(top);
        }
        return bodies;
    }
};

TEST_F(StagePlay, ACrowdWalksOnTheGroundAndNobodyStandsAtTheOrigin) {
    WidgetDriver::Tap("Stage/Crowd");
    ASSERT_TRUE(StepUntil([] { return Bodies().size() == 201; }));
    StepFor(2);
    size_t armed = 0;
    for (SceneObject* body : Bodies()) {
        Vector3 place = body->Position();
        EXPECT_GT(glm::length(place), 10);
        EXPECT_NEAR(place.y, ask::terrainHeight(place.x, place.z), 0.01f);
        armed += body->GetComponentsBelow<Animation>().size() > 1;
    }
    EXPECT_GT(armed, 190u);
    for (Animation* animation : Scene::FindComponents<Animation>()) {
        if (animation->Owner().IsActiveInTree())
            EXPECT_GT(glm::length(animation->Owner().Position()), 10) << animation->Owner().Path();
    }
    WidgetDriver::Tap("Stage/Crowd");
    EXPECT_TRUE(StepUntil([] { return Bodies().size() == 1; }));
}

TEST_F(StagePlay, AMonsterFallsSinksAndIsGone) {
    WidgetDriver::Tap("Stage/Monster");
    ASSERT_TRUE(StepUntil([] { return Bodies().size() == 2; }));
    WidgetDriver::Tap("Stage/Fall");
    StepFor(1);
    EXPECT_EQ(Bodies().size(), 2u);
    StepFor(7);
    EXPECT_EQ(Bodies().size(), 1u);
}

TEST_F(StagePlay, WhoLivesThereMakesRoomUntilItCloses) {
    EXPECT_FALSE(XMainPlayer::Get()->Visible());
    WidgetDriver::Tap("Stage/Close");
    EXPECT_TRUE(StepUntil([] { return XMainPlayer::Get()->Visible(); }));
}

// An error in the log would fail the test.
TEST_F(StagePlay, EveryEventOfTheListCanBeTold) {
    SceneObject& list = WidgetDriver::Find("Stage/Events/Content/Grid");
    ASSERT_GT(list.ChildCount(), 40);
    for (SceneObject* entry : list.Children()) {
        WidgetTouches::Click(*entry);
        StepFor(0.3);
    }
    EXPECT_EQ(world.log.Count("can't take"), 0);
    EXPECT_TRUE(Bodies().empty()) << "the last one ends the figure";
}

} // namespace

} // namespace client
