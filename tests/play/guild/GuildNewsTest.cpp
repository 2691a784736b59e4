// What members of a guild hear of it: who is new and waits for a greeting, and what stands in the log.
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "core/EPD.h"
#include "protocol/Chat.h"
#include "sandbox/systems/guild/Guilds.h"
#include "tests/play/guild/GuildPlay.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Plays a guild member's view of four things: newcomers to greet, the guild log, alliance with
// other members, and the call to the boss. Each test starts with a player who has just founded a
// guild, changes that guild through commands, and waits until the client's managers show the
// change. Only then does it tap widgets or send UI events and read back the screen, the manager or
// the messages the server heard. The waits carry the order: a tap before the news has come in
// would meet the old state.
const std::string welcome = "GuildWelcomeUI/Root/", list = welcome + "WelcomeList/ScrollView/ListWrapContent/",
                  heart = "Status/GuildWelcomeTip", guildLog = "GuildUI/RootWin/6044/";

class GuildNews : public GuildPlay {
protected:
    // The guild can only be founded once the base class has entered the player. Founding ends by
    // forgetting what was heard and told, so the counts in a test start from zero.
    void SetUp() override {
        GuildPlay::SetUp();
        FoundGuild();
    }
    // Waits for exactly the old number plus the count, so nothing else may add or remove newcomers
    // meanwhile. The short step afterwards gives the widgets time to follow the manager.
    void Join(int count) {
        size_t before = NewMembers().size();
        Run(fmt::format("join {}", count));
        WayIn::Await("the newcomers", [&] { return NewMembers().size() == before + static_cast<size_t>(count); });
        StepFor(0.1);
    }
    static std::vector<MemberNode>& NewMembers() { return GuildManager::SP().NewMemberArray(); }
    static void Tap(const std::string& path) {
        WidgetDriver::Tap(path);
        StepFor(0.2);
    }
    // Counts only the active children, since a row that is switched off is still a child. The path
    // loses its last character because the list's prefix ends in a slash.
    static size_t Rows() {
        size_t rows = 0;
        for (const SceneObject* row : WidgetDriver::Find(list.substr(0, list.size() - 1)).Children())
            rows += row->IsActive();
        return rows;
    }
};

TEST_F(GuildNews, EachNewcomerIsGreetedOnce) {
    Join(8);
    Tap(heart);
    ASSERT_TRUE(Shows(EUIPanel::eGuildWelcomeUI));
    EXPECT_FALSE(WidgetDriver::IsVisible(heart));
    EXPECT_EQ(Rows(), 5u) << "the list moves them along";
    // Copied before the tap, because greeting the first newcomer takes him out of the list and
    // moves the others up: of eight, seven remain and the second stands at index 0.
    std::string second = NewMembers()[1].Name;
    Tap(list + "WelcomeItem/Btn");
    WayIn::Await("the greeting", [&] { return !heard.All<CChatChatContent>().empty(); });
    EXPECT_EQ(heard.All<CChatChatContent>()[0].ChannelID, 3);
    ASSERT_EQ(NewMembers().size(), 7u);
    EXPECT_EQ(NewMembers()[0].Name, second);
    Tap(welcome + "OneKey");
    EXPECT_EQ(NewMembers().size(), 7u) << "he has just spoken, so nobody would hear it";
    EXPECT_TRUE(Shows(EUIPanel::eGuildWelcomeUI));

    // Eleven seconds let the pause after his last line run out. Without them the button would
    // leave the list as it is, as it did just before.
    StepFor(11);
    Join(1);
    Tap(welcome + "OneKey");
    EXPECT_TRUE(NewMembers().empty());
    EXPECT_FALSE(Shows(EUIPanel::eGuildWelcomeUI) || WidgetDriver::IsVisible(heart));
    Join(1);
    Tap(heart);
    EXPECT_EQ(Rows(), 1u);
    Tap(welcome + "CloseBtn");
    // Closing the window also empties the list, but says nothing in chat. That leaves two lines
    // for the whole test: one for the single greeting and one for the eight greeted together.
    EXPECT_TRUE(NewMembers().empty());
    EXPECT_EQ(heard.All<CChatChatContent>().size(), 2u);
}

TEST_F(GuildNews, MembersAreAlliesUntilOneHasToLeave) {
    constexpr uint32_t riverguard = 1;
    XMainPlayer& player = *XMainPlayer::Get();
    std::string name = player.Name();
    Run("bots 5"); // one of them belongs to it
    // The first bot that belongs to Riverguard decides. While there is none the answer is false
    // whatever is expected, so waiting for "not allies" can't succeed merely because nobody has
    // arrived.
    auto areAllies = [&](bool isExpected) {
        for (const auto& [handle, bot] : XObjectManager::SP().GetEntityList(tagEntityType::enActor)) {
            if (bot->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_GUILD_ID) == riverguard)
                return XSkillSpellManager::IsAlly(player, *bot) == isExpected;
        }
        return false;
    };
    WayIn::Await("others", [&] { return areAllies(false); });
    Run("guild Riverguard");
    WayIn::Await("friends", [&] { return areAllies(true); });
    Run("expel " + name);
    WayIn::Await("others again", [&] { return areAllies(false); });
}

TEST_F(GuildNews, TheLogShowsWhatThereWasWhenItOpened) {
    auto rows = [] { return WidgetDriver::Find(guildLog + "scroll/Grid").Children().size(); };
    auto open = [] {
        Send(EEvent::GuildStateChange, EGuildState::GuildEvent);
        WayIn::Await("the log", [] {
            // The page may not exist yet when the event has just been sent, so it is looked up
            // anew on each try and checked for null before it is asked whether it is active.
            SceneObject* page = WidgetDriver::Find("GuildUI/RootWin").Find("6044");
            return page && page->IsActive();
        });
        StepFor(0.1);
    };
    Join(3);
    // Three newcomers but four entries: the log held one before they came.
    WayIn::Await("what happened", [] { return GuildManager::SP().GetLogList().size() == 4; });
    Send(EEvent::UI_Show, EUIPanel::eGuildUI);
    StepFor(0.5);
    open();
    EXPECT_EQ(rows(), 4u);
    EXPECT_EQ(WidgetDriver::Text(guildLog + "scroll/Grid/eventitem/content"), NewMembers()[2].Name + " joined.");
    Run("join 1");
    WayIn::Await("more", [] { return GuildManager::SP().GetLogList().size() == 5; });
    // The manager already holds five entries while the open page still shows four. Only closing
    // and opening it again brings the fifth row.
    EXPECT_EQ(rows(), 4u);
    Tap(guildLog + "CloseBtn");
    EXPECT_FALSE(WidgetDriver::IsVisible(guildLog + "CloseBtn"));
    open();
    EXPECT_EQ(rows(), 5u);
}

TEST_F(GuildNews, MembersAreCalledToTheBoss) {
    auto isCalled = [] { return XUIManager::SP().IsShow(EUIPanel::eMessageBox); };
    Run("guildboss on");
    // That something doesn't appear can't be waited for, so the box gets half a second in which it
    // could have come.
    StepFor(0.5);
    EXPECT_FALSE(isCalled()) << "the leader has begun it himself";
    Run("guild Riverguard");
    // Compares the name, because the guild he founded is still known at first and a mere check for
    // any guild would pass at once.
    WayIn::Await("another guild", [] {
        GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
        return guild && guild->m_guildName == "Riverguard";
    });
    Run("guildboss on");
    WayIn::Await("the call", isCalled);
    WayIn::ConfirmBox();
    EXPECT_TRUE(Shows(EUIPanel::eGuildBossUI));
}

// Changes things on the server while the player's line is broken, then checks that the client
// catches up once it is back, without repeating the call or the pay he has already had. The later
// breaks take the boss away, add to the warehouse, expel him, and give him another guild with two
// applicants.
TEST_F(GuildNews, WhoseLineWasBrokenHearsOnlyWhatHasChanged) {
    const std::string name = XMainPlayer::Get()->Name();
    Run("guild Riverguard");
    WayIn::Await("another guild", [] { return Known().IsMeInGuild() && !Known().IsMeLeader(); });
    GuildFunction::getOffLineTime();
    WayIn::Await("the pay", [] { return Known().offLineTimeIsGeted(); });
    Run("guildboss on");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    WayIn::ConfirmBox();
    // From here an empty last notice means that nothing was told since, so the pay and the call
    // must both be over before this.
    told.Forget();
    size_t members = Known().GetMemberList().size();
    WhileHisLineIsBroken([this] { Run("join 1"); });
    WayIn::Await("the newcomer", [=] { return Known().GetMemberList().size() == members + 1; });
    StepFor(0.5);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eMessageBox)) << "he was called already";
    EXPECT_EQ(told.Last(), "") << "and paid";

    int things = Known().getStoreLength();
    WhileHisLineIsBroken([this] {
        Run("guildboss off");
        ::sandbox::Item bow{.series = 777, .id = 20411};
        // Goes straight into the sandbox guild's warehouse, past any request of the client, so the
        // client can learn of it only from what it gets after the break.
        sandbox.game.Part<::sandbox::Guilds>().Find("Riverguard")->warehouse.push_back({bow, 1, "Bea"});
    });
    WayIn::Await("peace", [] { return !Known().isGuildBossChallenging(); });
    WayIn::Await("a gift", [=] { return Known().getStoreLength() == things + 1; });

    WhileHisLineIsBroken([&] { Run("expel " + name); });
    WayIn::Await("no guild", [] { return !Known().GetGuildInfo() && !Known().IsMeInGuild(); });
    WhileHisLineIsBroken([this] {
        Run("guild Oaks");
        Run("apply 2");
    });
    WayIn::Await("a guild of his own", [] { return Known().GetGuildInfo() && Known().IsMeLeader(); });
    WayIn::Await("who applies there", [] { return Known().GetApplyList().size() == 2 && Known().isHasNewJoin; });
}

TEST_F(GuildNews, TheLogHidesTheWarehouseBehindIt) {
    OpenWindow(EUIPanel::eGuildUI);
    Send(EEvent::GuildStateChange, EGuildState::GuildStore);
    const std::string slot = "6047/store/ItemPanel/panel/List3/cell0";
    WayIn::Await("the warehouse", [&] { return WayIn::Sees(slot.c_str()); });
    Tap("6047/store/operRecord");
    WayIn::Await("the log", [] { return WayIn::Sees("6044/CloseBtn"); });
    // The slot is still in its place beneath the log. What counts is who would take a touch there,
    // and that has to be something within the log's page.
    EXPECT_NE(WidgetDriver::TakerAt(WidgetDriver::ScreenPoint(slot)).find("/6044/"), std::string::npos);
}

} // namespace

} // namespace client
