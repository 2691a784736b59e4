// The guild's window as players come to it: newcomers, officers, and whoever is sent away.
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tests/play/Leftovers.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Checks which page of the guild window a player lands on, and what becomes of it when his guild
// changes. Commands alter the guild on the server, events and taps move between pages, and the
// tests wait until the expected page is seen. Without a guild the window shows the list of guilds
// and one tab; with one it shows the members and four tabs. Several tests close the window or take
// the guild away at an awkward moment, to see that nothing late or outdated appears.
const std::string tabs = "GuildUI/ToggleList/", pages = "GuildUI/RootWin/";
const std::string guilds = pages + "6042", applicants = pages + "6043", members = pages + "6046",
                  warehouse = pages + "6047", back = pages + "close-btn";
constexpr int warRanks = EUIPanel::eGuildMatcheRankListUI;

class GuildWindow : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    static void Open() { OpenWindow(EUIPanel::eGuildUI); }
    void Found() {
        Run("guild Lanterns");
        AwaitGuild();
    }
    // Asks for both the guild's data and his membership, since one can be known before the other.
    static void AwaitGuild() {
        WayIn::Await("his guild", [] { return GuildManager::SP().GetGuildInfo() && GuildManager::SP().IsMeInGuild(); });
    }
    static bool Sees(const std::string& path) { return WayIn::Sees(path.c_str()); }
    static void AwaitPage(const std::string& path) {
        WayIn::Await(path.c_str(), [&path] { return Sees(path); });
    }
    // Counts the visible ones among five tabs, each adding 0 or 1.
    static int TabCount() {
        int count = 0;
        for (const char* tab : {"HallToggle", "GuildToggle", "MemberToggle", "MatchToggle", "KuFuToggle"})
            count += Sees(tabs + tab);
        return count;
    }
};

TEST_F(GuildWindow, ANewcomerSeesTheMembersAndWhoIsSentAwayTheGuilds) {
    Run("guilds 1"); // of others, who are glad of everybody
    Open();
    AwaitPage(guilds);
    EXPECT_EQ(TabCount(), 1);
    // The other guild takes everybody, so applying is enough: he becomes a member with nobody's
    // consent, and the open window changes to the members by itself.
    GuildFunction::OneKeyApply();
    AwaitPage(members);
    EXPECT_FALSE(Sees(guilds));
    EXPECT_EQ(TabCount(), 4);
    EXPECT_FALSE(Sees(back)) << "it would lead nowhere";

    std::string name(XMainPlayer::Get()->Name());
    Run("expel " + name);
    AwaitPage(guilds);
    EXPECT_FALSE(Sees(members));
    EXPECT_EQ(TabCount(), 1);
    Tap(back);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eGuildUI));

    GuildFunction::OneKeyApply();
    AwaitGuild();
    Open();
    AwaitPage(members);
    // This time he is expelled while the window is hidden. The news has to arrive before it opens
    // again, and then it must not show the members' page it was left on.
    Send(EEvent::UI_Hide, EUIPanel::eGuildUI);
    Run("expel " + name);
    WayIn::Await("the news", [] { return !GuildManager::SP().GetGuildInfo(); });
    Open();
    AwaitPage(guilds);
    EXPECT_EQ(TabCount(), 1);
}

TEST_F(GuildWindow, WhoOpensItBeforeTheNewsOfHisGuildComesToTheMembersWithThem) {
    Found();
    SGuildGuildInfoResp news = {.guildName = "Lanterns"};
    for (bool hasChosen : {false, true}) {
        // Makes the client forget the guild while the server still has it, so the window opens as
        // for a player without one. The news is then handed over by hand, at a moment the test
        // chooses.
        GuildManager::SP().Reset();
        Open();
        AwaitPage(guilds);
        if (hasChosen)
            Tap(tabs + "GuildToggle");
        GuildManager::SP().GuildInfoResp(news);
        AwaitPage(hasChosen ? guilds : members);
        // Half a second in which a late change of page would show itself. In the first round the
        // members stay, in the second the guilds he tapped.
        StepFor(0.5);
        EXPECT_EQ(Sees(guilds), hasChosen) << "nobody is led away from what he chose";
        // Destroyed and not just hidden, so the next round starts with a new window that knows
        // nothing of an earlier choice.
        Send(EEvent::UI_Destory, EUIPanel::eGuildUI);
    }
}

TEST_F(GuildWindow, ApplicantsLieOverTheMembersUntilOneGoesBack) {
    Found();
    Run("apply 1");
    WayIn::Await("the icon", [] { return Sees("Status/GuildApply"); });
    Tap("Status/GuildApply");
    AwaitPage(applicants);
    // Both waits have to succeed together: the applicants' page lies on top, and the members' page
    // stays visible beneath it.
    AwaitPage(members);
    Tap(back);
    EXPECT_TRUE(Sees(members) && !Sees(applicants));
    Send(EEvent::GuildStateChange, EGuildState::GuildCheck);
    StepFor(0.1);
    EXPECT_TRUE(Sees(applicants) && Sees(back));
    Tap(applicants + "/CloseBtn");
    EXPECT_FALSE(Sees(applicants) || Sees(back)) << "it would lead nowhere";
    Send(EEvent::GuildStateChange, EGuildState::GuildCheck);
    StepFor(0.1);
    // The members' tab is already the chosen one, so this tap changes no tab, yet it must still
    // take the applicants' page away.
    Tap(tabs + "MemberToggle");
    EXPECT_TRUE(Sees(members) && !Sees(applicants)) << "its tab was lit all the time";
}

TEST_F(GuildWindow, TheWarHasAWindowBesideTheTabs) {
    Found();
    Run("activity 9 0 600");
    // Sent before the window is open, so the wish for the ranking has to be kept until then. It is
    // used up by that opening: the second one, further down, comes to the members.
    Send(EEvent::Guild_ShowGuildRankList);
    Open();
    ASSERT_TRUE(Shows(warRanks));
    EXPECT_FALSE(Sees(members));
    Tap("GuildWarRanks/SignUp");
    WayIn::Await("the guild in the list", [] { return Sees("GuildWarRanks/Scroll/Grid/Row"); });
    Tap(tabs + "MemberToggle");
    AwaitPage(members);
    EXPECT_FALSE(XUIManager::SP().IsShow(warRanks));
    Send(EEvent::UI_Hide, EUIPanel::eGuildUI);
    Open();
    EXPECT_TRUE(Sees(members)) << "it opens at the ranking only once";
}

TEST_F(GuildWindow, TheWarsWindowDoesntComeAfterItHasClosed) {
    Found();
    Open();
    AwaitPage(members);
    // The two events follow each other without a step between them, so the window is hidden while
    // the war's window is still to come. Two seconds are then given in which it could wrongly
    // appear.
    Send(EEvent::GuildStateChange, EGuildState::GuildMatches);
    Send(EEvent::UI_Hide, EUIPanel::eGuildUI);
    StepFor(2);
    EXPECT_FALSE(XUIManager::SP().IsShow(warRanks));
}

TEST_F(GuildWindow, NewsOfAGuildEndWithIt) {
    Found();
    Run("apply 1");
    Run("join 1");
    Run("guildboss on");
    WayIn::Await("the news", [] {
        const GuildManager& guild = GuildManager::SP();
        return guild.isHasNewJoin && guild.isGuildBossChallenging() && Sees("Status/GuildApply");
    });
    // Opened before he is expelled, because a window that is already up has to close as well, not
    // only the icons that lead to it.
    OpenWindow(EUIPanel::eGuildWelcomeUI);
    Run("expel " + XMainPlayer::Get()->Name());
    WayIn::Await("no guild", [] { return !GuildManager::SP().GetGuildInfo(); });
    StepFor(0.2);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eGuildWelcomeUI));
    EXPECT_FALSE(Sees("Status/GuildApply") || Sees("Status/GuildWelcomeTip")) << "they would lead to nothing";
    EXPECT_FALSE(GuildManager::SP().isGuildBossChallenging());
}

TEST_F(GuildWindow, AWarehouseThatComesLateStaysClosed) {
    Found();
    Open();
    AwaitPage(members);
    Send(EEvent::GuildStateChange, EGuildState::GuildStore);
    Send(EEvent::UI_Hide, EUIPanel::eGuildUI);
    StepFor(2);
    EXPECT_FALSE(GuildManager::SP().IsGuildStoreOpen());
    Open();
    EXPECT_TRUE(Sees(members) && !Sees(warehouse));
    // An ordinary request afterwards must still work, so the one that was cut short may not leave
    // the page blocked.
    Send(EEvent::GuildStateChange, EGuildState::GuildStore);
    AwaitPage(warehouse);
    EXPECT_TRUE(GuildManager::SP().IsGuildStoreOpen());
}

TEST_F(GuildWindow, ThoseOfOneGuildSpareEachOther) {
    Run("guild Riverguard");
    AwaitGuild();
    XMainPlayer& player = *XMainPlayer::Get();
    Run("bots 5"); // of whom one belongs to it
    // Points to an entity that the object manager's list holds, so it is good only as long as that
    // bot stays in the world.
    XCharacter* friendly = nullptr;
    WayIn::Await("one of his guild", [&] {
        for (const auto& [handle, entity] : XObjectManager::SP().GetEntityList(tagEntityType::enActor)) {
            if (GuildManager::IsHeInMyGuild(entity.get()))
                friendly = dynamic_cast<XCharacter*>(entity.get());
        }
        return friendly != nullptr;
    });
    // Sets the mode anew on each call, so both answers are given under the same rule and differ
    // only by the guild.
    auto isEnemy = [&] { // where everybody fights whom he wants
        constexpr int allButFriends = 1;
        player.DynSet(EPD::PROP_ACTOR_PK_MOD, allButFriends);
        return XSkillSpellManager::SP().CheckTargetIsEnermy(friendly);
    };
    EXPECT_FALSE(isEnemy());
    Run("expel " + player.Name());
    // Waits for the guild number on the player himself to become 0, not just for the manager to
    // forget the guild.
    WayIn::Await("the news", [&] { return player.DynGet(EPD::PROP_ACTOR_GUILD_ID) == 0; });
    EXPECT_TRUE(isEnemy());
}

TEST_F(GuildWindow, AnotherCharacterKnowsNothingOfIt) {
    Found();
    Run("apply 1");
    WayIn::Await("who applies", [] { return GuildManager::SP().isHasNewJoin; });
    Run("kick ada");
    WayIn::ConfirmBox();
    WayIn::AwaitLogin();
    // Checked at the login, before the next character enters, so it is leaving that clears the
    // manager and not the second character's own news.
    EXPECT_FALSE(GuildManager::SP().GetGuildInfo() || GuildManager::SP().isHasNewJoin);
    Enter("bea");
    EXPECT_FALSE(Sees("Status/GuildApply"));
    Open();
    AwaitPage(guilds);
    EXPECT_EQ(TabCount(), 1);
    EXPECT_FALSE(GuildManager::SP().IsMeInGuild());
}

TEST_F(GuildWindow, LeavesNothingBehind) {
    Found();
    // Waits for each page before going on, so both have been built in full when the window is
    // destroyed.
    auto openAndClose = [] {
        Open();
        AwaitPage(members);
        Send(EEvent::GuildStateChange, EGuildState::GuildStore);
        AwaitPage(warehouse);
        Send(EEvent::UI_Destory, EUIPanel::eGuildUI);
        StepFor(0.1);
    };
    Leftovers::ExpectNoneOf(openAndClose);
}

} // namespace

} // namespace client
