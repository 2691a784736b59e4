#include "client/world/scene/joystick/XJoyStickManager.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/toolbox/GlobalData.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

TEST(XJoyStickManager, ABarStopsWhoWalksAndEndsByItself) {
    CleanWorld world;
    XJoyStickManager& manager = XJoyStickManager::SP();
    int calls = 0;
    manager.RegEvent([&](Vector2) { ++calls; });
    GlobalData::SetG_ServerTime(1000);
    manager.Steer({1, 0});
    EXPECT_EQ(manager.MoveDir(), Vector2(1, 0));
    EXPECT_TRUE(ask::isStickPushed());

    manager.SetJoyStickCanHold(false, 30);
    EXPECT_EQ(manager.MoveDir(), Vector2(0));
    EXPECT_FALSE(ask::isStickPushed());
    for (int64_t time : {1000, 1030, 1090}) { // a whole minute past its end is past it, too
        GlobalData::SetG_ServerTime(time);
        manager.Steer({1, 0});
        EXPECT_FALSE(ask::isStickPushed()) << time;
    }
    manager.Steer({1, 0});
    EXPECT_TRUE(ask::isStickPushed());
    EXPECT_EQ(calls, 2);

    manager.SetJoyStickCanHold(false, 30);
    manager.SetJoyStickCanHold(true, 0);
    manager.Steer({1, 0});
    EXPECT_EQ(calls, 3) << "the server has lifted it";
}

} // namespace

} // namespace client
