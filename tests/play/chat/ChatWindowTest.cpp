// The chat as players use it: its strip on the main screen, and its window.
#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/features/chat/strip/ChatLinks.h"
#include "client/features/chat/window/XChatWindow.h"
#include "client/features/chat/XChatManager.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/UICamera.h"
#include "protocol/Chat.h"
#include "tests/client/features/chat/text/ChatLists.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using Driver = WidgetDriver;

// Plays the chat as a user would, by taps and typing, and reads it back from the rows of the two
// ChatPanels. Lines get in by two ways: Say goes through the window's input and its send button,
// so the window has to be open, while Hear hands a line straight to XChatManager. Rows appear some
// steps later, which is why the tests await a count of rows before they look at them.
class ChatPlay : public Play {
protected:
    // The window opens from the strip, so the main screen has to be showing. The tab is the name
    // of a widget such as "Table2", not a value of ChatTable.
    void Open(const char* tab) {
        Driver::Tap("ChatUI/chat/Click/bg");
        WayIn::Await("the chat window", [] { return XUIManager::SP().IsShow(EUIPanel::eChatWindow); });
        StepFor(0.5);
        Driver::Tap(std::string("ChatWindow/Table/") + tab);
        StepFor(0.2);
    }
    // Returns without waiting for an answer; whoever needs the line to have arrived awaits it
    // himself.
    static void Say(const std::string& line) {
        Driver::Type("ChatWindow/Send/Input", line);
        Driver::Tap("ChatWindow/Send/Button_Send");
    }
    // The last messages of the strip or the window's open tab, the oldest first.
    static std::vector<std::string> Lines(const std::vector<Ref<ChatItem>>& rows) {
        std::vector<std::string> lines;
        for (const Ref<ChatItem>& row : rows) {
            // A message that wraps is read back as one string, so checks don't depend on where its
            // lines break. The reference holds because nothing else is added to the list before
            // the next row.
            std::string& all = lines.emplace_back();
            for (const std::string& line : ChatLists::Read(*row))
                all += line;
            // The test for letter > 0 spares the bytes of UTF-8 beyond ASCII, which are negative
            // where char is signed and would otherwise count as control characters.
            std::erase_if(all, [](char letter) { return letter > 0 && letter < ' '; }); // they aren't drawn
        }
        return lines;
    }
    static std::vector<std::string> Strip() {
        return Lines(Driver::Find("ChatUI/chat/Content").GetComponent<ChatPanel>()->ItemList());
    }
    // Reads whichever tab is selected at the moment. A tab that has no grid yet gives an empty
    // list instead of failing, so this can be polled while the tab is still filling.
    static std::vector<std::string> Window() {
        auto* panel = Driver::Find("ChatWindow/Content").GetComponent<ChatPanel>();
        const ChatPanel::ContentGrid* list = panel->GetContentGrid(XChatManager::SP().SelectTable);
        return list ? Lines(list->_ItemList) : std::vector<std::string>();
    }
    // From somebody who stands nowhere.
    static void Hear(ChatType channel, const std::string& words) {
        // The sender is a link of its own: the name to show, then the handle and the actorName
        // that a tap on it passes on. The menu test gets its "Ann" from here.
        constexpr const char* ann = R"(*#select=[ffe44d]Ann[-]###1###@actorHandle=12\actorName=Ann#*)";
        XChatManager::SP().AddContent(channel, ann, words, 0, 1);
    }

    // Rows and their parts share their names.
    static Vector2 PointOn(const SceneObject& part) {
        // A search by path can't tell one row from another, so taps on a particular row go by the
        // middle of its collider on the screen. The part must have a Collider.
        return Vector2(UICamera::All().front()->WorldToScreen(part.GetComponent<Collider>()->WorldBounds().Center()));
    }

    // Names of the tab buttons, paired in these tests with ciChannelWorld and ciChannelNear.
    static constexpr const char *world = "Table2", *nearby = "Table6";
};

// Faces are replaced by their tags before they are sent, whereas link markup typed by hand has to
// reach the strip as plain text and not as a link.
TEST_F(ChatPlay, WhatIsTypedGoesOutAsItReads) {
    Enter("ada");
    Open(nearby);
    Heard heard(sandbox.game);
    Say("#wink #wink");
    Say(R"(*#select=Gift###3###@OpenWindow\Winid=5102#*)");
    // Both lines have to be there before the last one is looked at, or back() could still be the
    // faces.
    WayIn::Await("the strip", [] { return Strip().size() == 2; });
    EXPECT_THAT(Strip().back(), HasSubstr(R"(*#select=Gift###3###@OpenWindow\Winid=5102#*)"));
    std::vector<CChatChatContent> sent = heard.All<CChatChatContent>();
    ASSERT_EQ(sent.size(), 2u);
    std::string_view words = sent[0].ChatContent;
    // Cuts the message at its space: "#wink #wink" must have become the same tag twice, with the
    // space kept between them.
    std::string_view face = words.substr(0, words.find(' '));
    EXPECT_TRUE(face.starts_with("[kmg@1400.14"));
    EXPECT_EQ(words.substr(words.find(' ') + 1), face);

    // A message of 46 letters is refused as a whole: its text stays in the input and the count of
    // sent messages remains at the two from above.
    std::string tooLong(46, 'x');
    Say(tooLong);
    EXPECT_EQ(Driver::Text("ChatWindow/Send/Input/Text").substr(0, 1), "x");
    EXPECT_EQ(heard.All<CChatChatContent>().size(), 2u);
}

// While the list is scrolled away from its end, new lines are held back and merely counted on a
// button; a tap on that button lets them in.
TEST_F(ChatPlay, NothingMovesWhileTheListIsLocked) {
    Enter("ada");
    for (int i = 0; i < 20; ++i)
        Hear(ChatType::ciChannelWorld, "old " + std::to_string(i));
    Open(world);
    WayIn::Await("all", [] { return Window().size() == 20; });
    // This refers to the live list of the world tab, so it follows the rows as they change.
    const std::vector<Ref<ChatItem>>& rows =
        Driver::Find("ChatWindow/Content").GetComponent<ChatPanel>()->GetContentGrid(ChatTable::Table_World)->_ItemList;
    StepFor(0.2);
    // Pulls the newest row down by 200, which takes the list off its end and so locks it. The two
    // seconds afterwards let it come to rest, or its own motion would spoil the comparison of
    // positions.
    Driver::PressAt(PointOn(*rows.back()->Owner().Find("back")));
    Driver::Move({0, -200}, 5);
    Driver::Release();
    StepFor(2);
    const SceneObject& row = rows.front()->Owner();
    Vector3 before = row.Position();
    for (const char* words : {"one", "two", "three"})
        Hear(ChatType::ciChannelWorld, words);
    StepFor(0.2);
    // Neither the oldest row nor the number of rows may change, though three lines have come in;
    // the button shows them as 3.
    EXPECT_EQ(row.Position(), before);
    EXPECT_EQ(Window().size(), 20u);
    EXPECT_THAT(Driver::Text("ChatWindow/Content/NewMsgWidget/NewMsg/Label"), HasSubstr("3"));
    Driver::Tap("ChatWindow/Content/NewMsgWidget/NewMsg");
    // The 20 old rows and the 3 that were held back make 23, with the new ones at the end in the
    // order they came.
    WayIn::Await("the new ones", [] { return Window().size() == 23; });
    std::vector<std::string> lines = Window();
    EXPECT_THAT(std::vector(lines.end() - 3, lines.end()),
                ElementsAre(HasSubstr("one"), HasSubstr("two"), HasSubstr("three")));
}

TEST_F(ChatPlay, EachTabFillsWithItsOwnLines) {
    Enter("ada");
    for (int i = 0; i < 50; ++i) {
        Hear(ChatType::ciChannelWorld, "world " + std::to_string(i));
        Hear(ChatType::ciChannelNear, "near " + std::to_string(i));
    }
    Open(nearby);
    Driver::Tap("ChatWindow/Table/Table2");
    // The last line of each channel comes right after its tab is tapped, when the earlier ones may
    // still be filling in. None may be lost, doubled or put into the other tab.
    Hear(ChatType::ciChannelWorld, "world 50");
    Driver::Tap("ChatWindow/Table/Table6");
    Hear(ChatType::ciChannelNear, "near 50");
    for (const auto& [tab, words] : {std::pair(nearby, "near "), std::pair(world, "world ")}) {
        Driver::Tap(std::string("ChatWindow/Table/") + tab);
        std::string last = words + std::string("50");
        // Waits for the newest line, since rows of a tab may appear over several steps. Only the
        // end is compared because the sender stands before the words.
        WayIn::Await("the tab", [&] { return !Window().empty() && Window().back().ends_with(last); });
        std::vector<std::string> lines = Window();
        ASSERT_EQ(lines.size(), 50u);
        for (size_t i = 0; i < lines.size(); ++i)
            EXPECT_THAT(lines[i], HasSubstr(words + std::to_string(i + 1)));
    }
}

TEST_F(ChatPlay, HornsRunOneAfterTheOther) {
    Enter("ada");
    Hear(ChatType::ciChannelHorn, "One");
    XChatManager::SP().AddContent(ChatType::ciChannelHorn, "Bo", "Two", 3, 1); // a VIP
    auto shows = [](const char* words) {
        // The text may be split among several labels, so all those below are searched.
        SceneObject* row = Driver::Find("ChatUI/horn/text").Find("label");
        return std::ranges::any_of(row->GetComponentsBelow<Label>(),
                                   [&](const Label* part) { return part->Text().find(words) != std::string::npos; });
    };
    const char* name = "ChatUI/horn/namelabel";
    WayIn::Await("the first", [&] { return shows("One"); });
    // The horn adds the colon itself, and Ann's link is reduced to her name.
    EXPECT_EQ(Driver::Text(name), "Ann:");
    float seconds = 0;
    // Counts from the moment the first horn is seen, in steps of 0.1 s. If the second never comes,
    // the loop ends at 60 s and the check for less than 30 fails, instead of the test hanging.
    for (; !shows("Two") && seconds < 60; seconds += 0.1f)
        StepFor(0.1);
    EXPECT_GT(seconds, 7.9f); // 4 s at least, and the pause
    EXPECT_LT(seconds, 30);
    EXPECT_FALSE(shows("One"));
    EXPECT_EQ(Driver::Text(name), "Bo:");
}

// The message is longer than the strip can show, yet the sender's name must still be found where
// it is drawn and take the tap.
TEST_F(ChatPlay, ANameInTheStripOpensThePlayersMenu) {
    Enter("ada");
    std::string more = "than the strip can show at once, with all that happened by the river. ";
    Hear(ChatType::ciChannelWorld, "Hello! I have more to tell " + more + "There is yet more " + more);
    WayIn::Await("the line", [] { return Strip().size() == 1; });
    const ChatItem& row = *Driver::Find("ChatUI/chat/Content").GetComponent<ChatPanel>()->ItemList().front();
    // The name stands at the beginning of the message, so the first line is enough. Pieces of type
    // Select are those that were written as links.
    for (const RichGo& piece : row.Processing()->RichLineArray().front().goList) {
        if (piece.type == RichTextInfoType::Select)
            Driver::TapAt(PointOn(*piece.go));
    }
    WayIn::Await("the window", [] { return XUIManager::SP().IsShow(EUIPanel::eChatWindow); });
    // The menu belongs to the chat window, so the tap has to open that window first. Its second
    // entry, number 1, leads to the whispers and takes the name along.
    WayIn::Await("the menu", [] { return Driver::IsVisible("ChatWindow/info/bg/grid/0"); });
    EXPECT_EQ(XPlayerListManager::SP().PlayerName, "Ann");
    Driver::Tap("ChatWindow/info/bg/grid/1");
    WayIn::Await("whispers", [] { return XChatManager::SP().SelectTable == ChatTable::Table_Secret; });
    EXPECT_EQ(XChatManager::SP().WhisperName, "Ann");
}

// A short press opens or shuts the list of channels, a long one records. Sliding up before letting
// go throws the recording away.
TEST_F(ChatPlay, WhoHoldsTheButtonSpeaks) {
    Enter("ada");
    Run("level 60");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 60; });
    Heard heard(sandbox.game);
    // With up left at 0 the finger stays on the button; otherwise it slides up by that much before
    // it lets go. The half second afterwards lets the press take effect.
    auto hold = [](float seconds, float up = 0) {
        Driver::Press("ChatUI/chat/Panel/Panel/soundpanel");
        StepFor(seconds);
        if (up != 0)
            Driver::Move({0, up}, 2);
        Driver::Release();
        StepFor(0.5);
    };
    auto hasList = [] { return Driver::IsVisible("ChatUI/chat/Panel/Panel/soundpanelList"); };
    EXPECT_FALSE(hasList());
    hold(0.07f);
    EXPECT_TRUE(hasList());
    hold(0.07f);
    EXPECT_FALSE(hasList());

    hold(1, 400); // he thinks better of it
    // A recording that was thrown away must not leave the sound muted, and the extra second gives
    // a message that shouldn't exist time to show up.
    EXPECT_FALSE(XAudioManager::SP().Mute());
    StepFor(1);
    EXPECT_TRUE(heard.All<CChatChatContent>().empty());

    const char* button = "ChatUI/chat/Panel/Panel/soundpanel";
    Driver::Press(button);
    StepFor(2);
    // A second finger on the same button must neither break off the recording nor start it anew:
    // after 2 + 0.5 s the content still begins with "[sound@3.".
    Driver::Press(button, 1); // another finger
    StepFor(0.5);
    Driver::Release();
    Driver::Release(1);
    WayIn::Await("his voice", [&] { return !heard.All<CChatChatContent>().empty(); });
    std::vector<CChatChatContent> all = heard.All<CChatChatContent>();
    const CChatChatContent& sent = all.front();
    EXPECT_THAT(std::string(sent.ChatContent), testing::StartsWith("[sound@3."));
    EXPECT_EQ(static_cast<ChatType>(sent.ChannelID), ChatType::ciChannelWorld);
}

// The button shows the chosen channel and the list the two others, in an order that depends on the
// choice alone. With team chosen, the list reads guild, world, both in the second step, which
// comes from world, and in the fourth, which comes from guild.
TEST_F(ChatPlay, TheButtonSpeaksOnTheChannelThatIsChosen) {
    Enter("ada");
    Run("level 60");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 60; });
    const std::string panel = "ChatUI/chat/Panel/Panel/", first = panel + "soundpanelList/soundItem1/",
                      second = panel + "soundpanelList/soundItem2/";
    auto picture = [](const std::string& place) { return Driver::Picture(place + "MicSprite"); };
    struct {
        // Refers to first or second above, which outlive the table.
        const std::string& tapped;
        const char *before, *firstBefore, *secondBefore;
    } steps[] = {
        {second, "mic_world", "mic_guild", "mic_team"}, {first, "mic_team", "mic_guild", "mic_world"},
        {second, "mic_guild", "mic_world", "mic_team"}, {second, "mic_team", "mic_guild", "mic_world"},
        {first, "mic_world", "mic_guild", "mic_team"},
    };
    for (const auto& step : steps) {
        EXPECT_EQ(picture(panel + "soundpanel/"), step.before);
        Driver::Tap(panel + "soundpanel");
        EXPECT_EQ(picture(first), step.firstBefore);
        EXPECT_EQ(picture(second), step.secondBefore);
        Driver::Tap(step.tapped + "MicSprite");
        // Choosing a channel also shuts the list, so every step has to open it again.
        EXPECT_FALSE(Driver::IsVisible(first + "MicSprite"));
    }
}

// The three tries fail for three reasons, and each tells its own notice in this order: level 59 is
// too low, then there are no words, then he has no horn. The last one also brings up a box.
TEST_F(ChatPlay, HornsWantALevelWordsAndAHorn) {
    Enter("ada");
    ToldNotices notices;
    Heard heard(sandbox.game);
    XUIManager::SP().OpenOtherUI(0, EUIPanel::eChatWindow, {static_cast<int>(ChatTable::Table_Horn)}); // as a horn does
    ASSERT_TRUE(Shows(EUIPanel::eChatWindow));
    StepFor(0.5);
    Run("level 59");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 59; });
    Say("Boars!");
    Run("level 60");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 60; });
    // The refused words are still in the input, so it is emptied directly; otherwise the next try
    // would have something to send.
    Driver::Find("ChatWindow/Send/Input").GetComponent<TextInput>()->SetText("");
    Say("");
    Say("Boars!");
    StepFor(0.5);
    EXPECT_THAT(notices.All(), ElementsAre(ask::text(11270), ask::text(1045), ask::text(7016)));
    EXPECT_EQ(WayIn::Box(), FormatText(ask::text(11495), 1));
    EXPECT_TRUE(heard.All<CChatChatContent>().empty());
}

TEST_F(ChatPlay, ActivitiesAreCountedDown) {
    Enter("ada");
    const char* label = "ChatUI/sys/label";
    // The 3 is the time left and fills the {0} as minutes and seconds, hence "00:03". When it has
    // run out, a text of its own takes the label's place until he enters.
    Send(EEvent::Activity_Prepare, 3, std::string("Boar Hunt in {0}"), 0);
    StepFor(0.1);
    EXPECT_EQ(Driver::Text(label), "Boar Hunt in 00:03");
    WayIn::Await("its beginning", [&] { return Driver::Text(label) == ask::text(3312); });
    Send(EEvent::EnterActivity, true);
    EXPECT_FALSE(Driver::IsVisible(label));
}

TEST_F(ChatPlay, ALinkEndsWhereTheLevelIsMissing) {
    Enter("ada");
    ToldNotices notices;
    // Level=999 is beyond him, so following the link ends there with a single notice, and the
    // window stays shut.
    FollowChatLink(HyperlinksType::other, R"(@OpenCompoundItem\@OpenWindow\Winid=5102\LabelTab=2\Level=999)");
    StepFor(0.5);
    EXPECT_THAT(notices.All(), ElementsAre(ask::text(11343)));
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
}

TEST_F(ChatPlay, AForgedLinkWithManyNamesOpensOneMenu) {
    Enter("ada");
    Open("Table1");
    std::vector<uint64_t> shown;
    // Notes the handle from each request for the menu, so that the number of requests can be
    // checked and not just what is on the screen.
    XEventManager::SP().AddHandler([&](int, Arguments args) { shown.push_back(args[1].To<uint64_t>().value()); },
                                   {EEvent::Chat_ShowPlayerList});
    std::string link;
    // For i = 7 this adds "@actorHandle=7\actorName=Ann7\". Of all 3000 names only the first, with
    // handle 1, may ask for a menu.
    for (int i = 1; i <= 3000; ++i)
        link += fmt::format(R"(@actorHandle={0}\actorName=Ann{0}\)", i);
    FollowChatLink(HyperlinksType::playerName, link);
    StepFor(0.2);
    EXPECT_THAT(shown, ElementsAre(1u));
}

// Leaves something of each kind behind: a line in the strip, one horn running with another
// waiting, and a recording under way. The next player may find none of it.
TEST_F(ChatPlay, NothingIsLeftOfTheLastPlayer) {
    Enter("ada");
    Run("level 60");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 60; });
    Hear(ChatType::ciChannelWorld, "Hello!");
    Hear(ChatType::ciChannelHorn, "One");
    Hear(ChatType::ciChannelHorn, "Two");
    Driver::Press("ChatUI/chat/Panel/Panel/soundpanel");
    StepFor(1);
    XLogicWorld::SP().ReStartAccount();
    WayIn::AwaitLogin();
    // The finger is still down across the change of accounts, so this release belongs to a press
    // from the last session and must do no harm in the new one.
    Driver::Release();
    StepFor(0.5);
    Enter("bram");
    EXPECT_THAT(Strip(), testing::IsEmpty());
    EXPECT_FALSE(Driver::IsVisible("ChatUI/horn"));
    EXPECT_EQ(XAudioManager::SP().MuteType, EMuteType::EMute_None);
}

TEST_F(ChatPlay, ASharedSwordShowsItsTip) {
    Enter("ada");
    FollowChatLink(HyperlinksType::shareItem, R"(@seriesID=7\itemID=20101\strong=0\dura=300\duraMax=300)");
    WayIn::Await("the tip", [] { return XUIManager::SP().IsShow(62000); });
    std::string facts;
    // Joins all labels of the tip, so the check doesn't depend on which of them holds the
    // durability. The 300 comes from the link itself.
    for (const Label* label : Driver::Find("ToolTip/Facts").GetComponentsBelow<Label>())
        facts += label->Text() + " ";
    EXPECT_THAT(facts, HasSubstr("Durability 300"));
}

} // namespace

} // namespace client
