/*
 * Checks how chat lines become rows on screen, both in the small strip and in the window with its
 * tabs: wrapping, colours, faces, links, voice bubbles, heads and the reuse of rows. A test calls
 * Open, then Say, and steps a frame before it looks, because messages wait in a queue until then.
 * Rows and Read give what the strip or the chosen tab shows. What the list asks of the game or
 * reports by a tap is answered by handlers that share g_tab and g_heard, so the constructor resets
 * both.
 */
#include "client/core/XEventManager.h"
#include "client/features/chat/text/ChatState.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/widgets/TouchListener.h"
#include "tests/client/features/chat/text/ChatLists.h"
#include "tests/client/features/chat/text/ChatTextTest.h"

namespace client {

namespace {

using testing::ElementsAre;

ChatTable g_tab;
std::vector<std::string> g_heard;

class ChatListTest : public ChatTextTest {
protected:
    ChatListTest() {
        g_tab = ChatTable::Table_World;
        g_heard.clear();
        // The tab is read anew at each question, so a test changes it just by setting g_tab.
        ask::selectedChatTable.AnswerWith([] { return g_tab; });
        ask::isAutoPlaySound.AnswerWith([] { return true; });
        ask::openPrivateChat.AnswerWith([](uint64_t id, const std::string& name) {
            g_heard.push_back("whisper " + std::to_string(id) + " " + name);
        });
        RichTextProcessing::EventOnClickSoundlinks.Set(
            [](const std::string& address, VoiceSignal*) { g_heard.push_back(address); });
        XObjectManager::SP().SetMainPlayer(new XMainPlayer);
        // The player is made with new, so a function that deletes it is handed over here.
        Managers::Made([] { delete XMainPlayer::Get(); });
        XMainPlayer::Get()->SetName("Ann");
    }
    ~ChatListTest() override {
        // These handlers are static and would otherwise still be called in later tests.
        RichTextProcessing::EventOnClickSoundlinks.Clear();
        RichTextProcessing::EventOnClickHyperlinks.Clear();
    }

    void Open(ChatPanelType type) {
        panel = &ChatLists::Make(*root, type);
        panel->IsLoadedAll = true;
        Frame::Step(0.03);
    }
    // The window uses time to know a message again, so two lines with the same time count as one.
    // The strip shows all channels together and gets ciChannelMax in place of the real one.
    void Say(const std::string& line, int64_t time = -1, ChatType channel = ChatType::ciChannelWorld) {
        auto message = std::make_shared<ChatVo>();
        message->Type = channel;
        message->playsItself = plays;
        bool isStrip = panel->ChatViewType == ChatPanelType::UI;
        panel->Add(line, "[ffffff]", isStrip ? ChatType::ciChannelMax : channel, time, 0, 0, message);
    }
    // The strip has one list, the window has one for each tab. In the window the result therefore
    // changes with g_tab.
    const std::vector<Ref<ChatItem>>& Rows() const {
        return panel->ChatViewType == ChatPanelType::UI ? panel->ItemList() : panel->GetContentGrid(g_tab)->_ItemList;
    }
    std::vector<std::string> Read() const {
        std::vector<std::string> texts;
        for (const Ref<ChatItem>& row : Rows()) {
            // A message that was wrapped gives one entry for each of its lines.
            for (const std::string& line : ChatLists::Read(*row))
                texts.push_back(line);
        }
        return texts;
    }

    ChatPanel* panel = nullptr;
    bool plays = false;
};

TEST_F(ChatListTest, TheStripKeepsItsLastLines) {
    Open(ChatPanelType::UI);
    panel->MaxCount = 3;
    for (int i = 1; i <= 1000; ++i)
        Say("line " + std::to_string(i));
    Frame::Step(0.03);
    EXPECT_THAT(Read(), ElementsAre("line 998", "line 999", "line 1000"));
    // This row must be used again for the next message rather than a new one made. It moves to the
    // end of the list and also among its parent's children.
    SceneObject* oldest = &Rows()[0]->Owner();
    Say("the next");
    Frame::Step(0.03);
    EXPECT_THAT(Read(), ElementsAre("line 999", "line 1000", "the next"));
    EXPECT_EQ(&Rows()[2]->Owner(), oldest);
    EXPECT_EQ(oldest->IndexInParent(), 2) << "the grid stacks them in this order";
    panel->Clear();
    Say("anew");
    Frame::Step(0.03);
    // Clear keeps the three rows and hides them. The first new line appears in the last row, so
    // the strip fills from the bottom.
    EXPECT_THAT(ChatLists::Read(*Rows()[2]), ElementsAre("anew"));
    EXPECT_FALSE(Rows()[0]->Owner().IsActive());
    // Three lines fill all the rows, so the fourth message gets a row that held words before. Its
    // link shows no text, and the old words must not remain.
    for (const char* line : {"one", "two", "three", "[link@5.x]"}) {
        Say(line);
        Frame::Step(0.03);
    }
    EXPECT_TRUE(ChatLists::Read(*Rows().back()).empty()) << "what an older message said doesn't stay";
}

TEST_F(ChatListTest, NoWordIsBrokenAroundFacesAndLinks) {
    Open(ChatPanelType::UI);
    Say("Good evening everybody[kmg@1400.14000005.22.22]extraordinary, *#select=travelling companions###3###x#* of "
        "mine");
    Frame::Step(0.03);
    // A face stays with the word before it, and a line breaks at blanks, even inside a link:
    // "travelling" ends one line and "companions" begins the next.
    EXPECT_THAT(Read(), ElementsAre("Good evening ", "everybody*", "extraordinary, travelling ", "companions of mine"));
    float right = 0;
    for (const RichLine& line : Rows()[0]->Processing()->RichLineArray()) {
        for (const RichGo& piece : line.goList) {
            auto* label = piece.go->GetComponent<Label>();
            // A piece without a label is a face and counts as 30 wide.
            right = std::max(right, piece.xPosition + (label ? label->PrintedSize().x : 30));
        }
    }
    EXPECT_LE(right, 230 + 6) << "but for a blank at the end";
    // One word that is longer than a line must break.
    Say(std::string(60, 'm'));
    Say("[Whisper]*#select=Bartholomew###1###x#*:[-]extraordinary");
    Frame::Step(0.03);
    EXPECT_GT(ChatLists::Read(*Rows()[1]).size(), 2u);
    // The colon stays on the name's line although the link ends before it.
    EXPECT_THAT(ChatLists::Read(*Rows()[2]), ElementsAre("[Whisper]Bartholomew:", "extraordinary"));
}

TEST_F(ChatListTest, ColorsGoOnInTheNextLine) {
    Open(ChatPanelType::UI);
    Say("[ff0000]one two three four five six seven eight nine ten eleven[-]");
    Frame::Step(0.03);
    const std::vector<RichLine>& lines = Rows()[0]->Processing()->RichLineArray();
    ASSERT_EQ(lines.size(), 3u);
    // Each line is a label of its own, so the colour opened in the first must be opened again in
    // the second.
    EXPECT_TRUE(lines[1].goList[0].go->GetComponent<Label>()->Text().find("[ff0000]") != std::string::npos);
}

TEST_F(ChatListTest, ColorsGoOnBehindFacesAndLinks) {
    Open(ChatPanelType::UI);
    Say("[00ff00]Boars[kmg@1400.14000005.22.22]*#select=here###3###x#*now[-] gone");
    Frame::Step(0.03);
    std::vector<std::string> texts;
    for (const RichGo& piece : Rows()[0]->Processing()->RichLineArray().front().goList) {
        // The link is a piece of another type and is passed over. Only the texts before and behind
        // it are compared, and the colour must still be open behind.
        if (piece.type == RichTextInfoType::Text)
            texts.push_back(piece.go->GetComponent<Label>()->Text());
    }
    EXPECT_THAT(texts, ElementsAre(testing::HasSubstr("[00ff00]Boars"), testing::HasSubstr("[00ff00]now[-] gone")));
}

TEST_F(ChatListTest, ATappedLinkTellsWhatItIs) {
    Open(ChatPanelType::UI);
    RichTextProcessing::EventOnClickHyperlinks.Set([](HyperlinksType kind, const std::string& data) {
        g_heard.push_back(std::to_string(static_cast<int>(kind)) + " " + data);
    });
    Say(ChatLists::Line("Bob", "hello"));
    Frame::Step(0.03);
    SceneObject* name = Rows()[0]->Processing()->RichLineArray()[0].goList[0].go.Get();
    // The driver finds objects by name, so the piece gets one that can be tapped.
    name->SetName("Name");
    WidgetDriver::Tap("Name");
    // The 1 is the number between the link's ### marks, and what follows them is passed on
    // unchanged.
    EXPECT_THAT(g_heard, ElementsAre("1 @actorHandle=12\\actorName=Bob"));
}

TEST_F(ChatListTest, EachTabHasItsOwnMessages) {
    Open(ChatPanelType::Windows);
    for (int i = 1; i <= 51; ++i)
        Say("line " + std::to_string(i), i);
    // This line has the time of the last one, so it is dropped while that one still waits. Of the
    // 51 others the first is pushed out, which leaves 2 to 51.
    Say("line 51 again", 51);
    Frame::Step(0.03);
    ASSERT_EQ(Rows().size(), 50u);
    EXPECT_EQ(ChatLists::Read(*Rows()[0])[0], "line 2");
    EXPECT_EQ(ChatLists::Read(*Rows()[49])[0], "line 51");
    Say("line 50 again", 50);
    // Time 50 is already on show, so the line doesn't even enter the queue.
    EXPECT_TRUE(panel->GetContentGrid(g_tab)->waiting.empty());

    g_tab = ChatTable::Table_Near;
    Say("near", 60);
    EXPECT_TRUE(panel->GetContentGrid(g_tab)->IsHas(60)) << "before it is shown";
    Frame::Step(0.03);
    EXPECT_THAT(Read(), ElementsAre("near"));
    panel->ShowContentType();
    EXPECT_FALSE(panel->GetContentGrid(ChatTable::Table_World)->_UIScrollView->Owner().IsActive());
}

TEST_F(ChatListTest, OthersStandOnTheLeftAndOneselfOnTheRight) {
    Open(ChatPanelType::Windows);
    Say(ChatLists::Line("Annabel", "hello"), 1);
    Say(ChatLists::Line("Ann", "hello[kmg@1400.14000005.22.22][kmg@1400.14000006.22.22]"), 2);
    Say("It rains.", 3, ChatType::ciChannelSystem);
    Frame::Step(0.03);
    // Annabel is not Ann, so the whole name decides the side. The system's line has no sender and
    // stands on neither.
    EXPECT_EQ(Rows()[0]->MyShowAnchors(), ChatItem::ShowAnchors::Left);
    EXPECT_EQ(Rows()[1]->MyShowAnchors(), ChatItem::ShowAnchors::Right);
    EXPECT_EQ(Rows()[2]->MyShowAnchors(), ChatItem::ShowAnchors::None);
    EXPECT_THAT(Read(), ElementsAre("hello", "hello**", "It rains."));

    SceneObject& own = Rows()[1]->Owner();
    auto* bubble = own.Find("OwnMsgBg")->GetComponent<Sprite>();
    SceneObject& words = *Rows()[1]->Processing()->RichLineArray()[0].goList[0].go;
    EXPECT_NEAR(words.WorldScale().x / own.WorldScale().x, 0.5f, 0.001f);
    float text = words.GetComponent<Label>()->PrintedSize().x;
    EXPECT_EQ(bubble->Height(), 44);
    // Words are drawn at half their size, so the bubble is half the printed width, 60 for two
    // faces of 30 each, and 30 more as a margin.
    EXPECT_NEAR(static_cast<float>(bubble->Width()), text / 2 + 60 + 30, 1);
    EXPECT_TRUE(own.Find("OwnHeadSprite")->IsActive());
    EXPECT_FALSE(own.Find("HeadSprite")->IsActive() || own.Find("MsgBg")->IsActive());
    EXPECT_EQ(own.Find("PlayerOwnName")->GetComponent<Label>()->Text(), "Ann");
}

TEST_F(ChatListTest, LongWordsGoOnBelowTheirFirstLine) {
    Open(ChatPanelType::Windows);
    std::string words = "a long way";
    std::vector<float> tops;
    // The += lengthens words at each turn, so message i has i + 1 lines: 2, 3, 4 and 5. The last
    // message adds two more and has 7.
    for (int i = 1; i <= 4; ++i)
        Say(ChatLists::Line("Bob", words += "\nand on"), i);
    Say(ChatLists::Line("Bob", words + "\nand on\nand on"), 5);
    Frame::Step(0.03);
    // The tops are measured within each row. From four lines on they must stay the same, so that a
    // longer message grows downwards and its first line doesn't move.
    for (const Ref<ChatItem>& row : Rows())
        tops.push_back(row->Owner().PointToLocal(row->Processing()->RichLineArray()[0].goList[0].go->Position()).y);
    EXPECT_EQ(Rows()[2]->Processing()->GetRichLineTotalLine(), 4);
    EXPECT_NEAR(tops[3], tops[2], 0.1f);
    EXPECT_NEAR(tops[4], tops[2], 0.1f);
    EXPECT_EQ(Rows()[2]->EndHeight(), 200);
    // Seven lines are three more than the four that need 200, at 60 each: 380.
    EXPECT_EQ(Rows()[4]->EndHeight(), 200 + 3 * 60);
}

TEST_F(ChatListTest, AHeadOpensAMenuOrAWhisper) {
    Open(ChatPanelType::Windows);
    auto hear = [](int, Arguments arguments) {
        g_heard.push_back("menu " + std::to_string(arguments[1].As<uint64_t>()) + " " + arguments[2].ToText());
    };
    XEventManager::SP().AddHandler(hear, {EEvent::Chat_ShowPlayerList});
    // The handle 1099511627776 doesn't fit in 32 bits, so it would be cut if any step on the way
    // were narrower.
    Say(ChatLists::Line("Bob", "hello", 1ull << 40), 1);
    Frame::Step(0.03);
    Rows()[0]->Owner().SetName("Row");
    WidgetDriver::Tap("Row/HeadSprite");
    EXPECT_THAT(g_heard, ElementsAre("menu 1099511627776 Bob"));
    g_heard.clear();
    WidgetDriver::Press("Row/HeadSprite");
    WidgetDriver::Step(12);
    WidgetDriver::Release();
    // A long press opens the whisper, and letting go afterwards must not count as a tap too.
    EXPECT_THAT(g_heard, ElementsAre("whisper 1099511627776 Bob")) << "and no menu";

    g_heard.clear();
    WidgetDriver::Press("Row/HeadSprite");
    // Rows are used again, so the text may change under a finger. The press was meant for Bob and
    // must not open a whisper to Carol.
    Rows()[0]->SetText(ChatLists::Line("Carol", "hello", 13));
    WidgetDriver::Step(12);
    WidgetDriver::Release();
    EXPECT_TRUE(g_heard.empty()) << "the head that was held has gone";

    // This link has no actorHandle, so there is nobody to open a menu for.
    Rows()[0]->SetText("*#select=Bob###1###actorName=Bob#*hello");
    WidgetDriver::Tap("Row/HeadSprite");
    EXPECT_TRUE(g_heard.empty()) << "nobody knows who he is";
}

TEST_F(ChatListTest, OnlyAMessageThatComesPlaysByItself) {
    Open(ChatPanelType::Windows);
    Say(ChatLists::Line("Bob", "[sound@3.http://old]"), 1);
    plays = true;
    Say(ChatLists::Line("Bob", "[sound@3.http://new]"), 2);
    Frame::Step(0.03);
    // The first message was added with plays still false, so only the second is heard.
    EXPECT_THAT(g_heard, ElementsAre("http://new"));
    SceneObject& bubble = *Rows()[1]->Processing()->RichVoiceSignal()->Obj();
    EXPECT_EQ(bubble.Find("TimeLabel")->GetComponent<Label>()->Text(), "3\"");
    EXPECT_TRUE(bubble.Find("Tween")->IsActiveInTree()) << "it plays";
    // Setting the same text again builds the row anew, but must not start the sound a second time.
    Rows()[1]->SetText(Rows()[1]->text());
    EXPECT_EQ(g_heard.size(), 1u) << "once";
    EXPECT_FALSE(world.log.Has("http://")) << "nobody's address is logged";

    auto* words = Rows()[1]->Owner().Find("MsgBg")->GetComponent<Sprite>();
    EXPECT_EQ(words->Width(), 120);
    Rows()[1]->SetText(ChatLists::Line("Bob", "hear [sound@3.http://new]"));
    EXPECT_GT(words->Width(), 130) << "with room for the text";

    Rows()[0]->SetText("plain words");
    // The row held a voice bubble before, and the label used for the plain words must not keep it
    // as a child.
    EXPECT_EQ(Rows()[0]->Processing()->RichLineArray()[0].goList[0].go->ChildCount(), 0) << "no bubble is left in them";
}

TEST_F(ChatListTest, PiecesCanBeAddedOneByOne) {
    Open(ChatPanelType::UI);
    Say("x");
    Frame::Step(0.03);
    ChatItem& row = *Rows()[0];
    row.Clear();
    // Height and number of children after Clear are the starting point; whatever comes beyond them
    // was made by the calls below.
    int height = row.EndHeight();
    int count = row.Owner().ChildCount();
    row.MaxLineWidth = 140;
    row.CreateTextLabel("Bob: ");
    row.CreateFace(1400, "14000005");
    row.CreateTextLabel("good evening");
    std::vector<SceneObject*> pieces(row.Owner().Children().begin() + count, row.Owner().Children().end());
    // Three calls give four pieces, as "good evening" doesn't fit in a width of 140 and is cut at
    // its blank.
    ASSERT_EQ(pieces.size(), 4u);
    EXPECT_EQ(pieces[0]->LocalPosition(), Vector3(10, 0, 0));
    auto name = static_cast<float>(pieces[0]->GetComponent<Label>()->Width());
    EXPECT_EQ(pieces[1]->LocalPosition(), Vector3(10 + name, 0, 0));
    EXPECT_EQ(pieces[3]->GetComponent<Label>()->Text(), "evening");
    // The last word stands two lines below the first, and begins behind the name's width instead
    // of at 10. The height grows by the same two lines.
    EXPECT_EQ(pieces[3]->LocalPosition(), Vector3(name + 12, -2 * row.cellHeight, 0));
    EXPECT_EQ(row.EndHeight(), height + 2 * row.cellHeight);
}

TEST_F(ChatListTest, TypesATextLetterByLetter) {
    auto* label = Add<Label>("letters", root);
    auto* rich = label->Owner().AddComponent<RichTextProcessing>();
    rich->ShowStr("é.b", ChatPanelType::UI, "", true, ChatType::ciChannelWorld, "");
    rich->StartRoutine(rich->Typewriter());
    auto* typed = rich->RichLineArray()[0].goList[0].go->GetComponent<Label>();
    std::vector<std::string> seen;
    // The limit of 100 ends the loop even if the writing doesn't.
    while (rich->IsWriting() && seen.size() < 100) {
        Frame::Step(0.025);
        seen.push_back(WithoutMarkup(typed->Text()));
    }
    // The é takes two bytes in UTF-8, so the text must grow by letters and not by bytes, or half a
    // letter would show.
    EXPECT_EQ(seen[0], "é");
    EXPECT_EQ(seen[1], "é.");
    EXPECT_EQ(seen[4], "é.") << "it rests after a sentence";
    EXPECT_EQ(seen.back(), "é.b");
    EXPECT_LT(seen.size(), 9u);
}

} // namespace

} // namespace client
