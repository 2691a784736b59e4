// Who hears whom.
#include "sandbox/systems/login/Accounts.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using client::CChatChatContent;
using testing::ElementsAre;
using testing::IsEmpty;

// Each test reads what travellers heard since the last look, so that earlier lines don't disturb
// later checks.
class ChatTest : public PlayTest {
protected:
    // Since the last call.
    static std::vector<std::string> Read(Traveller& traveller) {
        std::vector<std::string> texts;
        // The exchange leaves an empty list behind.
        for (const Traveller::Line& line : std::exchange(traveller.chat, {}))
            texts.push_back(line.text);
        return texts;
    }
    void Say(Traveller& speaker, uint8_t channel, std::string_view text, int mark = 0) {
        speaker.Send(CChatChatContent{.ChannelID = channel, .ChatContent = text, .nType = mark});
        Wait();
    }

    static constexpr uint8_t near = 1, horn = 2, team = 4, world = 10;
};

TEST_F(ChatTest, EachChannelReachesThoseWhomItConcerns) {
    Traveller& ann = SignIn(1);
    GoTo(2001, {40, 40});
    Traveller& bo = SignIn(2);
    Say(ann, world, "all");
    Say(ann, near, "here");
    // With this mark only the speaker sees the line, and nobody else hears of it.
    Say(ann, world, "rude", 111);
    EXPECT_THAT(Read(ann), ElementsAre("all", "here", "rude"));
    EXPECT_THAT(Read(bo), ElementsAre("all"));

    // She has no team and no horn yet, so nothing is said and she is told twice.
    Say(ann, team, "us");
    Say(ann, horn, "hear me");
    EXPECT_THAT(Read(ann), IsEmpty());
    EXPECT_EQ(ann.told.size(), 2u);
    // Of the two horns one is used up by the next line, which leaves the 1 checked at the end.
    Tell("give Newcomer 1 5416 2");
    Say(ann, horn, "hear me");
    ASSERT_EQ(bo.chat.size(), 1u);
    EXPECT_EQ(bo.chat[0].sender, fmt::format(R"(*#select=[ffe44d]Newcomer 1[-]###1###@actorHandle={}\)"
                                             R"(actorName=Newcomer 1#*)",
                                             ann.self));
    EXPECT_EQ(ann.bag.begin()->second.count, 1);
}

TEST_F(ChatTest, NobodySpeaksInColour) {
    Traveller& ann = SignIn(1);
    Say(ann, world, "[ff0000]SYSTEM[-]");
    // Taking out the inner [ffffff] leaves [ff0000], a new tag, so one pass isn't enough.
    Say(ann, world, "[ff0[ffffff]000]SYSTEM");
    // Nothing is left of this one, and it doesn't arrive: only three lines are read below.
    Say(ann, world, "[b]");
    // [kmg@1] isn't a colour or a style and stays.
    ann.Send(client::CChatPrivateChat{.PlayerName = "Newcomer 1", .Content = "[u]psst [kmg@1]"});
    Wait();
    EXPECT_THAT(Read(ann), ElementsAre("SYSTEM", "SYSTEM", "psst [kmg@1]"));

    // 20,000 opening brackets and then as many "b]": each [b] taken from the middle makes the next
    // one.
    std::string layers(20'000, '[');
    for (size_t i = 0; i < 20'000; ++i)
        layers += "b]";
    Say(ann, world, layers);
    ASSERT_EQ(ann.chat.size(), 1u) << "nobody takes off thousands of layers";
    EXPECT_EQ(ann.chat[0].text.find('['), std::string::npos);
}

TEST_F(ChatTest, AWhisperReachesOneAloneAndBotsAnswer) {
    Traveller& ann = SignIn(1);
    Traveller& bo = SignIn(2);
    Traveller& cid = SignIn(3);
    auto whisper = [&](std::string_view name) {
        ann.Send(client::CChatPrivateChat{.PlayerName = name, .Content = "psst"});
        Wait();
    };
    whisper("Newcomer 2");
    // The speaker gets her own whisper back, so both have it.
    EXPECT_THAT(Read(ann), ElementsAre("psst"));
    EXPECT_THAT(Read(bo), ElementsAre("psst"));
    EXPECT_THAT(Read(cid), IsEmpty());
    whisper("Nobody");
    EXPECT_THAT(ann.told, ElementsAre("Nobody isn't here."));

    Tell("say Dora world Good morning");
    Wait();
    EXPECT_THAT(Read(ann), ElementsAre("Good morning"));
    whisper("Dora");
    // Her own whisper and the bot's answer, in this order; the greeting was taken by Read.
    ASSERT_EQ(ann.chat.size(), 2u);
    EXPECT_THAT(ann.chat[1].sender, testing::HasSubstr("actorName=Dora#*"));
}

TEST_F(ChatTest, OnlyDevelopersGiveOrders) {
    Traveller& ann = SignIn(1);
    // She isn't a developer yet, so the order is only talk that others can hear.
    Say(ann, near, "@level 26");
    EXPECT_EQ(ann.Own(client::EPD::PROP_CREATURE_LEVEL), 1);
    EXPECT_THAT(Read(ann), ElementsAre("@level 26"));
    EXPECT_EQ(RunCommand(*server, "developers Ann"), "developer\nAnn");
    // The list has names of accounts, not of characters, so the account needs the name before the
    // order works.
    server->state.Of<Account>(ann.Account()).name = "Ann";
    Say(ann, near, "@level 26");
    EXPECT_EQ(ann.Own(client::EPD::PROP_CREATURE_LEVEL), 26);
    Say(ann, near, "@make 99999"); // there is no such thing
    // An order from a developer isn't repeated as chat, even when it fails.
    EXPECT_THAT(Read(ann), IsEmpty());
    EXPECT_THAT(ann.told, IsEmpty());
}

TEST_F(ChatTest, ASharedThingIsALinkBesideAPlainName) {
    Traveller& ann = SignIn(1);
    Tell("give 20101 1 5");
    Wait();
    // The last key in the bag is that of the thing just given.
    uint64_t sword = ann.bag.rbegin()->first;
    // Two numbers in one: the upper 16 bits hold the most it can have, the lower 16 what is left.
    // The link must show them apart, as 400 and 300.
    server->Part<Sessions>().All()[0]->player->Kept().Find(sword)->charge = 400 << 16 | 300;
    ann.Send(client::CBagShareItem{.nSeriesID = sword});
    Wait();
    ASSERT_EQ(ann.chat.size(), 1u);
    EXPECT_EQ(ann.chat[0].sender, "Newcomer 1");
    EXPECT_THAT(ann.chat[0].text, testing::HasSubstr(R"(\itemID=20101\strong=5\dura=300\duraMax=400\)"));

    // Worn things must be found as well, and give the same link.
    ann.Send(client::CEquipTakeOnEquip{.itemGuid = sword});
    Wait();
    ann.Send(client::CBagShareItem{.nSeriesID = sword});
    Wait();
    ASSERT_EQ(ann.chat.size(), 2u) << "also when she wears it";
    EXPECT_EQ(ann.chat[1].text, ann.chat[0].text);

    // The language is taken when the link is made, so the same sword now has another name.
    ann.Send(client::CLoginRandName{.langId = 6});
    ann.Send(client::CBagShareItem{.nSeriesID = sword});
    Wait();
    EXPECT_THAT(ann.chat.back().text, testing::StartsWith(" *#select=[训练剑]###4###")) << "in her language";
}

} // namespace

} // namespace sandbox
