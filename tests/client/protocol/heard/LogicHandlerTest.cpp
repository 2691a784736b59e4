// What the client makes of messages of the world, without a server.
#include "client/core/ask/Ground.h"
#include "client/core/XEventManager.h"
#include "client/protocol/Hear.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Logic.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Each test gets a fresh player with ID 1 on ground of height 0 and listens for five kinds of
// events. Other events leave no trace in sent, so an empty list speaks only for those five.
class LogicHandlerTest : public testing::Test {
protected:
    LogicHandlerTest() {
        FakeBody::Provide();
        ask::terrainHeight.AnswerWith([](float, float) { return 0.0f; });
        registry.SetMainPlayer(&player);
        player.ID = 1;
        XEventManager::SP().AddHandler(
            [this](int event, Arguments args) {
                // The numbers of the events pile up in order, while last keeps the arguments of
                // the latest one alone.
                sent.push_back(event);
                last.assign(args.begin(), args.end());
            },
            {EEvent::UI_Show, EEvent::UI_Hide, EEvent::MessageBox, EEvent::NpcDialog_NpcTalkBack,
             EEvent::Boss_Vest_Change});
    }
    template <class Message>
    void Hears(const Message& message) {
        sent.clear();
        last.clear();
        Hear<Message>::Tell(message);
    }

    CleanWorld world;
    XMainPlayer player;
    XObjectManager& registry = XObjectManager::SP();
    std::vector<int> sent;
    std::vector<Value> last; // arguments
};

TEST_F(LogicHandlerTest, OnlyNoticesAndPlainQuestionsBecomeBoxes) {
    std::vector<SLogicShowDialog::buttonStrArray_t> buttons(3);
    SLogicShowDialog message{.title = "Hear!", .buttonStrArray = buttons, .msgPos = 10};
    Hears(message);
    ASSERT_EQ(last.size(), 9u);
    EXPECT_EQ(last[2].ToText(), "Hear!");
    EXPECT_TRUE(last[8].As<bool>()) << "with one button in the middle";
    // At position 10 three buttons made a notice of nine arguments; at position 0 they make
    // nothing. With one button, position 0 gives three arguments, the callback first. The
    // shortened vector is assigned again because the message still counts three buttons.
    message.msgPos = 0;
    Hears(message);
    EXPECT_TRUE(sent.empty());
    buttons.resize(1);
    message.buttonStrArray = buttons;
    Hears(message);
    ASSERT_EQ(last.size(), 3u);
    EXPECT_TRUE(last[0].Is<AnyCallback>());
}

TEST_F(LogicHandlerTest, WhoTalksOpensHisWindowAndSilenceClosesIt) {
    Hears(SLogicNPCTalk{.flag = 1, .handle = 5, .talkStr = "Hello"});
    EXPECT_EQ(sent, (std::vector<int>{EEvent::UI_Hide, EEvent::UI_Show, EEvent::NpcDialog_NpcTalkBack}));
    EXPECT_EQ(last[1].ToText(), "Hello");
    // Without flag and text a second UI_Hide stands where the talk had UI_Show; the talk-back
    // event still comes last.
    Hears(SLogicNPCTalk{.handle = 5});
    EXPECT_EQ(sent, (std::vector<int>{EEvent::UI_Hide, EEvent::UI_Hide, EEvent::NpcDialog_NpcTalkBack}));
}

TEST_F(LogicHandlerTest, ATargetThatBecomesAnotherPlayersIsLetGo) {
    constexpr uint64_t boss = uint64_t{1} << 32 | 7;
    registry.EntityAppear({.entityHandle = boss, .entityName = "Tusker"});
    // Both rounds start with the boss as target and end with 0, even when the message names boss +
    // 1, which never appeared. Only the first round sends an event.
    for (uint64_t handle : {boss, boss + 1}) {
        player.AutoFightHandle = boss;
        Hears(SLogicSendBossVestName{.handler = handle, .vestName = "Bo", .onwerHandler = 9});
        EXPECT_EQ(player.AutoFightHandle, 0u);
        EXPECT_EQ(sent.size(), handle == boss ? 1u : 0u) << "only of bosses that are there";
    }
    auto* tusker = registry.GetObject<XCharacter>(tagEntityType::enMonster, boss);
    EXPECT_EQ(tusker->VestName, "Bo");
    EXPECT_EQ(tusker->VestHandel(), 9u);
}

} // namespace

} // namespace client
