/*
 * Follows one ornament from loading to destruction by the position of its scene node. A target far
 * off is reached at once, a nearer one at the set move speed while Breathe runs after each frame
 * step. Releasing the pointer takes the node out of the scene by the next frame step.
 */
#include "client/world/entities/XMagicObject.h"

#include "client/toolbox/XUtil.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

TEST_F(FiguresTest, AnOrnamentFliesAfterItsOwner) {
    constexpr int gem = 702;
    ask::exactHeight.AnswerWith([](float, float) { return 2.0f; });
    bool isLoaded = false;
    std::unique_ptr<IMagicObject> ornament = ask::newMagicObject(gem, [&] { isLoaded = true; });
    ASSERT_TRUE(World::Until([&] { return isLoaded; }));
    Ref<SceneObject> node = SceneObject::FindActive("magicCenterNode");
    ASSERT_TRUE(node);
    auto fly = [&](double seconds) {
        // The bound of 0.01 absorbs rounding, so 0.4 gives four steps of 0.1; at speed 5 that is 2
        // units, from x 21 to 23.
        for (; seconds > 0.01; seconds -= 0.1) {
            Frame::Step(0.1);
            ornament->Breathe();
        }
        return node->Position();
    };
    ornament->SetMoveSpeed(5);
    ornament->SetTargetPos({20, 2, 0});
    EXPECT_EQ(node->Position(), Vector3(21, 3.8f, 0)) << "from so far off it jumps";
    ornament->SetTargetPos({26, 2, 0});
    EXPECT_NEAR(fly(0.4).x, 23, 0.01) << "at its owner's speed";
    EXPECT_NEAR(fly(2).x, 24.5f, 0.51f) << "and rests beside him";
    ornament->SetVisible(false);
    EXPECT_FALSE(node->IsActive());
    ornament = nullptr;
    Frame::Step(0);
    EXPECT_FALSE(SceneObject::FindActive("magicCenterNode"));
}

} // namespace

} // namespace client
