/*
 * Checks how the chat manager stores what arrives, decides where a typed line goes and turns
 * server messages into notices or channel entries. Lines that come in go through AddContent or
 * AddSystemMessage, or through Hear as if the server had sent them, and are read back by channel
 * or caught as events. Lines that go out pass through SendContent, inside a server.Sent call that
 * gathers what reached the server. The clock matters too, since her own message closes a channel
 * for some seconds.
 */
#include "client/features/chat/XChatManager.h"

#include "client/features/chat/ChatFormat.h"
#include "protocol/ActivitySystem.h"
#include "tests/client/features/chat/ChatTest.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Builds a sender's name as a link: the coloured name to show, the kind 1, then the data. For Ann
// this is *#select=[ffe44d]Ann[-]###1###@actorHandle=12\actorName=Ann#*, so the name stands in it
// twice.
std::string LinkOf(const std::string& name) {
    return R"(*#select=[ffe44d])" + name + R"([-]###1###@actorHandle=12\actorName=)" + name + "#*";
}

// A channel that has no messages yet is a null pointer, which counts as 0 here.
int CountOf(const ChannelMsg* channel) {
    return channel ? channel->Count() : 0;
}

TEST_F(ChatTest, EachChannelKeepsItsLastFiftyMessages) {
    std::vector<std::string> told;
    XEventManager::SP().AddHandler([&told](int, Arguments args) { told.push_back(args[0].As<Message>()->Content); },
                                   {EEvent::Chat_OnChatMsg});
    for (int i = 1; i <= 51; ++i)
        chat.AddContent(ChatType::ciChannelWorld, "Bo", std::to_string(i), 0, 1);
    chat.AddContent(ChatType::ciChannelNear, "Bo", "here", 3, 2);

    const ChannelMsg* world = chat.GetCurChannelContents(ChatType::ciChannelWorld);
    ASSERT_EQ(CountOf(world), 50);
    // With 51 messages the first is pushed out, so index 0 holds "2" and index 50 lies past the
    // end.
    EXPECT_EQ(world->GetMsgByIndex(0)->Content, "2");
    EXPECT_EQ(world->GetMsgByIndex(50), nullptr);
    // The event comes for each message, 51 and 1, even though one of them is no longer kept.
    EXPECT_EQ(told.size(), 52u);
    // The 3 given to AddContent comes back as a VIP3 picture before the name; the link and the
    // name are stored as one sender.
    EXPECT_EQ(chat.GetCurChannelContents(ChatType::ciChannelNear)->GetMsgByIndex(0)->Sender, "[kmg@1603.VIP3]Bo");
    EXPECT_EQ(chat.GetCurChannelContents(ChatType::ciChannelTeam), nullptr);

    chat.WhisperName = "Bo";
    chat.Reset();
    EXPECT_EQ(chat.GetCurChannelContents(ChatType::ciChannelWorld), nullptr);
    EXPECT_EQ(chat.WhisperName, "");
}

TEST_F(ChatTest, OnlyHerOwnMessageClosesAChannelForAWhile) {
    // Annabel begins with Ann, so names must be compared whole. In the next line Ann is the text
    // and not the sender, which closes nothing either.
    chat.AddContent(ChatType::ciChannelWorld, LinkOf("Annabel"), "hi", 0, 1);
    chat.AddContent(ChatType::ciChannelWorld, "", "Ann", 0, 0);
    EXPECT_TRUE(chat.IsCanChat(ChatType::ciChannelWorld));
    // Her name may come as a link or plain, and both must be known as hers.
    for (const std::string& sender : {LinkOf("Ann"), std::string("Ann")}) {
        chat.Reset();
        GlobalData::SetG_ServerTime(1000);
        chat.AddContent(ChatType::ciChannelWorld, sender, "hi", 0, 1);
        EXPECT_TRUE(chat.IsCanChat(ChatType::ciChannelNear));
        // Spoken at 1000, the channel is still closed when ten seconds have passed and opens at
        // the eleventh.
        GlobalData::SetG_ServerTime(1010);
        EXPECT_FALSE(chat.IsCanChat(ChatType::ciChannelWorld));
        GlobalData::SetG_ServerTime(1011);
        EXPECT_TRUE(chat.IsCanChat(ChatType::ciChannelWorld));
    }
}

TEST_F(ChatTest, TheChannelAskedForDecidesWhereALineGoes) {
    chat.WhisperName = "Bo";
    auto said = server.Sent<CChatChatContent>([this] {
        chat.SendType = ChatType::ciChannelSecret;
        // The guild named in the call wins over the whisper channel chosen in SendType.
        EXPECT_TRUE(chat.SendContent("welcome", ChatType::ciChannelGuild));
        chat.SendType = ChatType::ciChannelSystem;
        // ciChannelMax leaves the choice to SendType. That is the system channel here, so the line
        // goes to number 10, the world, and loses its colour tags on the way.
        EXPECT_TRUE(chat.SendContent("[ff0000]red[-]", ChatType::ciChannelMax));
    });
    ASSERT_EQ(said.size(), 2u);
    EXPECT_EQ(said[0].ChannelID, 3);
    EXPECT_EQ(said[0].PlayerName, "Ann");
    EXPECT_EQ(said[1].ChannelID, 10) << "nobody speaks for the system";
    EXPECT_EQ(said[1].ChatContent, "red");

    auto whispered = server.Sent<CChatPrivateChat>([this] {
        EXPECT_TRUE(chat.SendContent("psst", ChatType::ciChannelSecret));
        chat.WhisperName = "";
        // Without a receiver the whisper isn't sent, and she is told why.
        EXPECT_FALSE(chat.SendContent("psst", ChatType::ciChannelSecret));
    });
    ASSERT_EQ(whispered.size(), 1u);
    EXPECT_EQ(whispered[0].PlayerName, "Bo");
    EXPECT_THAT(s_told, ElementsAre("5 to whom?"));
}

TEST_F(ChatTest, SomeLinesGoNowhere) {
    // Her own message at 1000 closes the world channel, and the clock stands still for the rest of
    // the test.
    chat.AddContent(ChatType::ciChannelWorld, "Ann", "hi", 0, 1);
    EXPECT_THAT(server.Sent<CChatChatContent>([this] {
        EXPECT_FALSE(chat.SendContent("", ChatType::ciChannelNear));
        EXPECT_FALSE(chat.SendContent("/gm level 9", ChatType::ciChannelNear));
        // The empty line and the command are dropped without a notice; only the closed channel
        // below gives one.
        EXPECT_THAT(s_told, IsEmpty());
        EXPECT_FALSE(chat.SendContent("again", ChatType::ciChannelWorld));
    }),
                IsEmpty());
    EXPECT_THAT(s_told, ElementsAre("5 [ff0000]wait[-]"));
    // The world channel is still closed, but the wait is asked for only when the call names the
    // channel. Through ciChannelMax the line goes out.
    EXPECT_EQ(server.Sent<CChatChatContent>([this] { chat.SendContent("typed", ChatType::ciChannelMax); }).size(), 1u)
        << "the channel that she speaks on is never closed";
}

TEST_F(ChatTest, UnseemlyWordsAreMarked) {
    struct {
        std::string line;
        int mark;
    } cases[] = {{"hello", 0},
                 {"cheap gold", 111},
                 {"call 12345678", 111},
                 {"[kmg@1400.14000001.22.22]", 0},
                 {"[sound@3.http://voice/123456789]", 0},
                 {"[sound@3.http://voice/1] cheap", 111}};
    // The patterns mark "cheap" and eight or more digits in a row. The digits inside a picture or
    // sound token don't count, or each picture would be marked, but words beside a token do. A
    // mark doesn't hold the line back: all six are sent, with their text unchanged.
    auto said = server.Sent<CChatChatContent>([&] {
        for (const auto& expected : cases)
            chat.SendContent(expected.line, ChatType::ciChannelMax);
    });
    // Sent lines and cases are matched by index below, so their numbers must agree first.
    ASSERT_EQ(said.size(), std::size(cases));
    for (size_t i = 0; i < said.size(); ++i) {
        EXPECT_EQ(said[i].nType, cases[i].mark) << cases[i].line;
        EXPECT_EQ(said[i].ChatContent, cases[i].line);
    }
    EXPECT_FALSE(world.log.Has("cheap gold")) << "what players say is nobody's business";
}

TEST_F(ChatTest, TheServerNamesWhereItsWordsShow) {
    struct {
        int places;
        std::vector<std::string> told;
        int system, party; // messages of their channels
    } cases[] = {
        {1 << 0 | 1 << 8, {"5 x", "5 x"}, 0, 0},
        {1 << 1, {"1 x"}, 0, 0},
        {1 << 3 | 1 << 5, {"4 x"}, 0, 0},
        {1 << 4 | 1 << 10, {}, 0, 0},
        {1 << 9 | 1 << 11, {"6 x", "7 x"}, 0, 0},
        {1 << 7, {}, 1, 0},
        {1 << 14, {}, 0, 1},
    };
    // Each bit of places stands for a place, and several may be set at once. Bits 0 and 8,
    // together 257, give two notices of kind 5, while bits 3 and 5, together 40, give a single one
    // of kind 4. Bit 7 writes to the system channel and bit 14 to the party's, without a notice.
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.places);
        s_told.clear();
        chat.Reset();
        chat.AddSystemMessage(expected.places, "x");
        EXPECT_EQ(s_told, expected.told);
        EXPECT_EQ(CountOf(chat.GetCurChannelContents(ChatType::ciChannelSystem)), expected.system);
        EXPECT_EQ(CountOf(chat.GetCurChannelContents(ChatType::ciChannelGetTeam)), expected.party);
    }
    s_told.clear();
    // The mark _imgwarn is cut out wherever it stands, and the whole line turns red once, not once
    // for each mark.
    chat.AddSystemMessage(1, "be_imgwarn careful_imgwarn");
    EXPECT_THAT(s_told, ElementsAre("5 [ff0000]be careful[-]"));
}

TEST_F(ChatTest, TheLogKeepsFiveDifferentLines) {
    int changes = 0;
    XEventManager::SP().AddHandler([&changes](int, Arguments) { ++changes; }, {EEvent::Chat_ChannelChatLog});
    for (const char* line : {"1", "2", "1", "3", "4", "5", "6"})
        chat.AddLogContent(line);
    // The second "1" is ignored and doesn't move the first one to the end. So the log holds 1 to 5
    // when "6" comes, and "1" is the line that goes.
    EXPECT_THAT(chat.LogContents, ElementsAre("2", "3", "4", "5", "6"));
    EXPECT_EQ(changes, 6);
}

TEST_F(ChatTest, LinesBearTheirChannel) {
    // One message goes through all the formats: the function called picks the channel's label, not
    // the Type in the message. The strip sets a colon behind the name, the window doesn't, and the
    // system's line leaves the sender out.
    ChatVo vo{.Type = ChatType::ciChannelGuild, .Sender = "Bo", .Content = "hi"};
    EXPECT_EQ(ChatFormat::FormatGuildText(vo, ChatPanelType::Windows), "[fff45c][Guild][-][ffffff]Bo[-][ffffff]hi[-]");
    EXPECT_EQ(ChatFormat::FormatWhisper(vo, ChatPanelType::UI), "[e5004f][Whisper][-][ffffff]Bo:[-][ffffff]hi[-]");
    EXPECT_EQ(ChatFormat::FormatSystem(vo), "[f39800][World][-][f39800]hi[-]");
    EXPECT_EQ(ChatFormat::FormatShotMsg(vo), "[fff45c]hi[-]");
    EXPECT_EQ(ChatFormat::GetColorTableByChannel(ChatType::ciChannelTeam), "[fff45c]");
}

// --- What the server says ---

TEST_F(ChatTest, WhoUntickedWhispersReadsOnlyHerOwn) {
    Hear<SChatPrivateChat>::Tell({.PlayerName = LinkOf("Annabel"), .Content = "psst"});
    EXPECT_EQ(chat.GetCurChannelContents(ChatType::ciChannelSecret), nullptr);
    Hear<SChatPrivateChat>::Tell({.PlayerName = LinkOf("Ann"), .Content = "psst", .circle = 2});
    // The circle of the server's message is kept as the Vip of the stored one.
    EXPECT_EQ(chat.GetCurChannelContents(ChatType::ciChannelSecret)->GetMsgByIndex(0)->Vip, 2);
}

TEST_F(ChatTest, ABroadcastOpensAWindowOrIsShown) {
    std::vector<std::string> heard;
    XEventManager::SP().AddHandler(
        [&heard](int event, Arguments args) {
            heard.push_back(std::to_string(event) + " " + args[0].ToText());
            if (event == EEvent::Chat_OnChatMsg)
                heard.emplace_back(args[1].As<SChatGmBroadCast>().BCContent);
        },
        {EEvent::UI_Hide, EEvent::UI_Show, EEvent::Chat_OnChatMsg});
    // At position -100 a number is the window to open: 5007 is hidden first, then 5102 shown. Text
    // that is no number does nothing there. At another position the broadcast goes out as a chat
    // event, with the whole message as its second argument.
    Hear<SChatGmBroadCast>::Tell({.BCContent = "5102", .BCPosition = -100});
    Hear<SChatGmBroadCast>::Tell({.BCContent = "soon", .BCPosition = -100});
    Hear<SChatGmBroadCast>::Tell({.BCContent = "soon", .BCPosition = 1});
    EXPECT_THAT(heard, ElementsAre("1075 5007", "1074 5102", "1118 4", "soon"));
}

} // namespace

} // namespace client
