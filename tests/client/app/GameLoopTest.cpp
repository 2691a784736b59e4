#include "client/app/GameLoop.h"

#include "client/net/NetSession.h"
#include "client/protocol/XNetworkManager.h"
#include "protocol/Bag.h"
#include "tests/World.h"

namespace client {

namespace {

uint16_t g_used = 0;
const Hear<SBagUseItemBack> g_hears([](const SBagUseItemBack& message) { g_used = message.itemId; });

TEST(GameLoopTest, BringsWhatTheServerSaysToWhoeverHearsIt) {
    World world;
    GameLoop::Start();
    auto body = std::make_shared<ByteBuffer>();
    SBagUseItemBack message{.itemId = 42, .result = 1};
    body->append(std::vector<uint8_t>{message.messageId.systemId, message.messageId.subType, 42, 0, 1});
    XNetworkManager::Sp()->handle(body);
    Frame::Step(0.03);
    EXPECT_EQ(g_used, 42);
}

TEST(HearDeathTest, TwoPlacesThatHearOneMessageStopTheStart) {
    EXPECT_EXIT(Hear<SBagUseItemBack>([](const SBagUseItemBack&) {}), testing::ExitedWithCode(1), "SBagUseItemBack");
}

} // namespace

} // namespace client
