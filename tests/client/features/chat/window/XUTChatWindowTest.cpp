/*
 * Drives the chat window by events, as other parts of the client would, and checks what the
 * managers hold afterwards. SetUp names the player Ann, so that the tests can tell her from
 * others. Open is left to each test, because the one about clearing the chat must work with the
 * window closed.
 */
#include "client/features/chat/window/XUTChatWindow.h"

#include <gmock/gmock.h>

#include "client/features/chat/XChatManager.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

class ChatWindowEvents : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        XMainPlayer::Get()->SplitNames("Ann");
    }
    static void Open() { OpenWindow(EUIPanel::eChatWindow); }
};

TEST_F(ChatWindowEvents, AnEmptyLineGoesNowhere) {
    Open();
    int notices = 0;
    XEventManager::SP().AddHandler([&notices](int, Arguments) { ++notices; }, {EEvent::Chat_Notice});
    // Without an argument nothing happens at all; a line of mere blanks is answered with one
    // notice.
    Send(EEvent::Chat_SendChatMsg);
    EXPECT_EQ(notices, 0);
    Send(EEvent::Chat_SendChatMsg, std::string("  "));
    EXPECT_EQ(notices, 1);
}

TEST_F(ChatWindowEvents, OnlyTheNameOfAnotherPlayerOpensHisMenu) {
    Open();
    Vector3 place(0);
    // Three events that must do nothing: the player's own name, no name, and a further argument of
    // 1. The same event for Bo without that argument then opens the menu.
    Send(EEvent::Chat_ShowPlayerList, place, uint64_t{1}, std::string("Ann"));
    Send(EEvent::Chat_ShowPlayerList, place, uint64_t{2});
    Send(EEvent::Chat_ShowPlayerList, place, uint64_t{2}, std::string("Bo"), 1);
    EXPECT_EQ(XPlayerListManager::SP().PlayerName, "");
    EXPECT_FALSE(WidgetDriver::IsVisible("ChatWindow/info"));
    Send(EEvent::Chat_ShowPlayerList, place, uint64_t{2}, std::string("Bo"));
    EXPECT_EQ(XPlayerListManager::SP().PlayerId, 2u);
    EXPECT_TRUE(WidgetDriver::IsVisible("ChatWindow/info"));
}

TEST_F(ChatWindowEvents, AnotherWorldForgetsTheChatEvenWhileTheWindowIsClosed) {
    XChatManager& chat = XChatManager::SP();
    chat.AddContent(ChatType::ciChannelWorld, "Ann", "hi", 0, 1);
    chat.PrepareWhisper("Bo");
    Send(EEvent::Chat_Clear);
    // The channel gives null after the clearing, not an empty list.
    EXPECT_EQ(chat.GetCurChannelContents(ChatType::ciChannelWorld), nullptr);
    EXPECT_TRUE(chat.IsCanChat(ChatType::ciChannelWorld));
    EXPECT_EQ(chat.WhisperName, "");
}

TEST_F(ChatWindowEvents, ItClosesWhenItIsMeant) {
    Open();
    Send(EEvent::Chat_ExitUI, 1); // the strip's
    // Half a second gives a closing window time to go; without it the check would also pass for
    // one that had just begun to close.
    StepFor(0.5);
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eChatWindow));
    Send(EEvent::Chat_ExitUI, 0);
    StepFor(0.5);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eChatWindow));
}

} // namespace

} // namespace client
