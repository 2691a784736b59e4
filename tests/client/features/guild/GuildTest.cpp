/*
 * Hands GuildManager the server's answers by direct calls and checks what it then knows, which
 * events it sends and which notices it gives. The fixture registers a main player whose id is
 * self, so that a message can concern either him or somebody else. Much here depends on order:
 * answers may come in any sequence, some count only when they change something, and Reset must
 * forget the character's data but keep the manager listening. Events are gathered by handlers that
 * write into the fixture or into the test's own variables.
 */
#include <algorithm>
#include <array>
#include <functional>

#include <gmock/gmock.h>

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/CheckItem.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/StoreFilters.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/widgets/TouchListener.h"
#include "tables/XCfgGuildWarConfig.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr uint32_t self = 7;

class GuildTest : public testing::Test {
protected:
    GuildTest() {
        XObjectManager::SP().SetMainPlayer(&player);
        player.DynSet(EPD::PROP_ENTITY_ID, self);
    }
    std::vector<int>& HearPages() {
        // An argument that is no int is written down as -1, so a wrong event shows in the list and
        // isn't lost.
        XEventManager::SP().AddHandler([this](int, Arguments args) { pages.push_back(args[0].To<int>().value_or(-1)); },
                                       {EEvent::GuildStateChange});
        return pages;
    }

    // Declared before the player, so it is made first and destroyed after him.
    CleanWorld world;
    XMainPlayer player;
    GuildManager& guild = GuildManager::SP();
    std::vector<int> pages;
};

TEST_F(GuildTest, ACheckBoxTellsOfEachTapAndShowsHowItStands) {
    std::vector<int> told;
    XEventManager::SP().AddHandler([&told](int, Arguments args) { told.push_back(args[0].As<int>()); },
                                   {EEvent::Guild_ClickCheckBox});
    SceneObject* box = SceneObject::Make("check_1");
    const SceneObject* mark = SceneObject::Make("mark", box);
    CheckItem item(GuildStoreCheckFlag::ShowOnlineActor, *box);
    EXPECT_FALSE(item.IsCheck() || mark->IsActive());
    TouchListener::Of(*box).OnClick();
    EXPECT_TRUE(item.IsCheck() && mark->IsActive());
    // A call without a tapped object leaves the mark as it is but still sends the event. That is
    // why three events are expected below after only two taps.
    item.OnClickCheck(nullptr);
    EXPECT_TRUE(item.IsCheck() && mark->IsActive()) << "nobody has tapped it";
    TouchListener::Of(*box).OnClick();
    EXPECT_FALSE(item.IsCheck() || mark->IsActive());
    EXPECT_THAT(told, ElementsAre(3, 3, 3));
}

TEST_F(GuildTest, KnowsItsMembers) {
    // Status 5 marks the head of the guild and 4 the rank below: Ann counts as a leader but not as
    // the main one. State 0 means offline.
    const std::vector<GuildManager::Member> members = {{.id = self, .socialStatus = 4, .state = 1, .name = "Ann"},
                                                       {.id = 8, .socialStatus = 5, .state = 0, .name = "Bea"},
                                                       {.id = 9, .socialStatus = 0, .state = 1, .name = "Cid"}};
    EXPECT_EQ(guild.getCutLeaderName(), "");
    guild.MemberListResp({.memeberAttr = members});
    EXPECT_EQ(guild.getCutLeaderName(), "Bea") << "also before his guild is known";
    EXPECT_TRUE(guild.isMemOnLine(self));
    // Bea is known but offline, and 10 is no member at all; both read as not online.
    EXPECT_FALSE(guild.isMemOnLine(8) || guild.isMemOnLine(10));
    EXPECT_TRUE(guild.IsMeLeader() && !guild.IsMeGuildMainLeader());
    guild.GuildInfoResp({.leaderID = 1});
    guild.MemberListResp({.memeberAttr = members});
    EXPECT_EQ(guild.GetGuildInfo()->m_status, 4);
    EXPECT_EQ(guild.getCutLeaderName(), "Bea");
    // The guild's own answer named 1 as the leader; the member list corrects this to Bea's 8.
    EXPECT_EQ(guild.GetGuildInfo()->m_leaderID, 8);
}

TEST_F(GuildTest, WhoHasNoGuildAnyMoreForgetsIt) {
    HearPages();
    const std::vector<GuildManager::Member> members = {{.id = self}};
    const std::vector<GuildManager::Applicant> applicants = {{.nActorId = 9}};
    const std::vector<GuildManager::LogEntry> log = {{.desc = "Ann joined."}};
    // Fills the guild, the members, the applicants and the log, so that the check below can show
    // that nothing of them is left.
    auto join = [&] {
        guild.GuildInfoResp({.guildName = "Lanterns"});
        guild.MemberListResp({.memeberAttr = members});
        guild.ApplyJoinGuildResp({.data = applicants});
        guild.EventLogResp({.logData = log});
    };
    auto knowsNothing = [&] {
        return !guild.GetGuildInfo() && !guild.IsMeInGuild() && guild.GetApplyList().empty() &&
               guild.GetLogList().empty();
    };
    // Here isExist = 1 is the answer for someone without a guild. Of the three such answers only
    // the second, which takes a guild away, sends the page event; the first and the third change
    // nothing.
    guild.GuildInfoResp({.isExist = 1});
    EXPECT_THAT(pages, IsEmpty()) << "he never had one";
    join();
    guild.GuildInfoResp({.isExist = 1});
    EXPECT_TRUE(knowsNothing());
    guild.GuildInfoResp({.isExist = 1});
    EXPECT_THAT(pages, ElementsAre(static_cast<int>(EGuildState::AddGuild)));
    join();
    // With false the guild stays known; only true makes the player forget it.
    guild.OnLeaveGuild(false);
    EXPECT_FALSE(knowsNothing());
    guild.OnLeaveGuild(true);
    EXPECT_TRUE(knowsNothing());
}

TEST_F(GuildTest, AnotherCharacterBeginsAnew) {
    guild.GuildInfoResp({.guildName = "Lanterns"});
    guild.isHasNewJoin = true;
    const std::vector<GuildManager::WarRank> ranks = {{.rank = 1}};
    guild.SetGuildWarDonationRank({.ranks = ranks, .myRank = 1, .donation = 20, .state = 2});
    EXPECT_TRUE(guild.m_IsShowGuildMainIcon);
    guild.SetGuildWarDonationRank({.state = 2});
    EXPECT_FALSE(guild.m_IsShowGuildMainIcon) << "he knows already";
    // The answer before this one had no ranks, so they are given again. Otherwise the empty list
    // after Reset might not be the work of Reset.
    guild.SetGuildWarDonationRank({.ranks = ranks, .state = 1});
    guild.SetGuildWarDonationRank({.ranks = ranks, .state = 2});
    guild.Reset();
    EXPECT_FALSE(guild.GetGuildInfo() || guild.isHasNewJoin || guild.m_IsShowGuildMainIcon);
    EXPECT_THAT(guild.GetGuildWarRank(), IsEmpty());
    XEventManager::SP().SendEvent(EEvent::Guild_ShowGuildRankList);
    EXPECT_TRUE(guild.IsShowGuildWarRanklist) << "it still hears what windows tell";
}

TEST_F(GuildTest, GuildsOfOneRankAllStayInTheList) {
    // The list is keyed by rank, and A and C both have 0. C must not replace A, so it gets the key
    // 3, behind B.
    const std::vector<GuildManager::Guild> guilds = {
        {.rank = 0, .guildName = "A"}, {.rank = 2, .guildName = "B"}, {.rank = 0, .guildName = "C"}};
    guild.GetGuildListResp({.guildInfo = guilds});
    NewDictionary list = guild.GetGulidList();
    std::vector<std::string> shown;
    for (int i = 0; i < list.Count(); ++i) {
        shown.push_back(list.Keys()[static_cast<size_t>(i)].ToText() + " " +
                        std::string(list.Values()[static_cast<size_t>(i)].As<GuildManager::Guild>().guildName));
    }
    EXPECT_THAT(shown, ElementsAre("0 A", "2 B", "3 C"));
}

TEST_F(GuildTest, OnlyOthersAreGreetedAndOnce) {
    // In turn the player himself, a new member, the same one again and one who isn't joining. Only
    // the second is kept, and her level of 30 shows that the repeated message, which has none,
    // didn't overwrite her.
    for (const SGuildAddOrDelMemInfoResp& message : {SGuildAddOrDelMemInfoResp{.type = 1, .id = self, .name = "Ann"},
                                                     {.type = 1, .id = 8, .name = "Bea", .level = 30},
                                                     {.type = 1, .id = 8, .name = "Bea"},
                                                     {.type = 0, .id = 9, .name = "Cid"}})
        guild.AddOrDelMemInfo(message);
    ASSERT_EQ(guild.NewMemberArray().size(), 1u);
    EXPECT_EQ(guild.NewMemberArray()[0].Name, "Bea");
    EXPECT_EQ(guild.NewMemberArray()[0].Level, 30);
}

TEST_F(GuildTest, ADotShinesWhileThePayWaits) {
    ToldNotices notices;
    XIconTipManager& dots = XIconTipManager::SP();
    auto shines = [&dots] { return dots.GetIconTipBy(tagIconTip::enGuild)->GetRef() > 0; };
    // The dot must be added before shines may ask for it, since its result is used without a check
    // for null. Reset of the dots takes it away, so it is added again below.
    dots.LuaAdd(tagIconTip::enGuild, tagIconTip::enSys);
    guild.SetOffLineTime(0);
    EXPECT_TRUE(shines());
    dots.Reset();
    dots.LuaAdd(tagIconTip::enGuild, tagIconTip::enSys);
    // The manager remembers that the pay waits and lights the new dot on this event, without
    // another SetOffLineTime.
    XEventManager::SP().SendEvent(EEvent::MainPlayer_EnterGame);
    EXPECT_TRUE(shines()) << "all dots are new then";
    guild.SetOffLineTime(1);
    EXPECT_FALSE(shines());
    // Going from 0 to 1 puts the dot out and gives one notice. After the guild's Reset a 1 comes
    // with no 0 before it, and the count stays at one.
    EXPECT_EQ(notices.Count(), 1u);
    guild.SetOffLineTime(0);
    guild.Reset();
    EXPECT_FALSE(shines());
    guild.SetOffLineTime(1);
    EXPECT_EQ(notices.Count(), 1u) << "he has fetched it before he signed in";
}

TEST_F(GuildTest, TheBossIsAwakeInTheEvening) {
    // The time from 20:00 up to, but not including, 22:00 counts as open.
    for (auto [hour, minute, isAwake] :
         {std::tuple(19, 59, false), {20, 0, true}, {21, 59, true}, {22, 0, false}, {8, 0, false}}) {
        GlobalData::SetG_ServerTime(static_cast<int64_t>(DateTime::Local(2026, 7, 1, hour, minute).UnixTime()));
        EXPECT_EQ(guild.isTimeToOpenBoss(), isAwake) << hour << ":" << minute;
    }
}

TEST_F(GuildTest, MembersAreCalledToTheBossOnceWhateverIsKnownFirst) {
    int calls = 0;
    XEventManager::SP().AddHandler([&calls](int, Arguments) { ++calls; }, {EEvent::MessageBox});
    // The call needs all three: the boss's state, the guild with its leader, and the player being
    // ready. Whichever comes last has to set it off.
    const std::function<void()> news[] = {[this] { guild.SetGuildBossState(1); },
                                          [this] { guild.GuildInfoResp({.leaderID = 8}); },
                                          [] { XEventManager::SP().SendEvent(EEvent::Main_Player_Inited); }};
    // The order must begin sorted: next_permutation then goes through all six and reports found as
    // false when it returns to the first.
    std::array order = {0, 1, 2};
    do {
        guild.Reset();
        // Set to zero after Reset, so that only the news of this round counts.
        calls = 0;
        for (int i : order)
            news[i]();
        // The same answer once more must not call the members a second time.
        guild.GuildInfoResp({.leaderID = 8});
        EXPECT_EQ(calls, 1) << order[0] << ", " << order[1] << ", " << order[2];
    } while (std::ranges::next_permutation(order).found);
    guild.GuildInfoResp({.leaderID = self});
    guild.SetGuildBossState(1);
    EXPECT_EQ(calls, 1) << "the leader has begun it himself";
}

TEST_F(GuildTest, NamesTheNextWar) {
    // The row sets wars on the third day after the server's opening, on the fifth after a merger,
    // and on the weekdays 0 and 6, Sunday and Saturday, at 20:00.
    test::FillTable<XCfgGuildWarConfig>("ID int\tOpenSvrSingDays byte\tCombineSvrSingDays byte\tWarOfWeeks byte[]\t"
                                        "FistTime string\n1\t3\t5\t0,6\t20:00\n");
    // The pattern takes month, day, time and weekday as {0} to {3}, so the fourth of July gives
    // "Sat 4/7 20:00". The names of the days skip 11263, which is the pattern itself.
    test::FillTexts("11263\t{3} {1}/{0} {2}\n11262\tSun\n11264\tMon\n11265\tTue\n11266\tWed\n11267\tThu\n11268\tFri\n"
                    "11269\tSat\n");
    ask::text.AnswerWith([](int id) { return std::string(XStringManager::SP().GetString(id)); });
    struct Case {
        int day, hour, openDay, combineDays; // of July 2026, which begins on a Wednesday
        const char* next;
        bool isToday;
    };
    // At 20:00 sharp the war of that day is no longer the next one: on Saturday the 4th the answer
    // turns to Sunday, yet the day still counts as a day of war. On the 1st, opening day 2 puts
    // the third day on the 2nd, and merger day 3 puts the fifth on the 3rd. Opening day 50 is long
    // past the third, so only the weekdays matter.
    const Case cases[] = {
        {1, 12, 50, 0, "Sat 4/7 20:00", false}, {4, 19, 50, 0, "Sat 4/7 20:00", true},
        {4, 20, 50, 0, "Sun 5/7 20:00", true},  {5, 21, 50, 0, "Sat 11/7 20:00", true},
        {1, 12, 2, 0, "Thu 2/7 20:00", false},  {1, 12, 3, 0, "Wed 1/7 20:00", true},
        {1, 12, 50, 3, "Fri 3/7 20:00", false},
    };
    for (const Case& one : cases) {
        GlobalData::SetG_ServerTime(static_cast<int64_t>(DateTime::Local(2026, 7, one.day, one.hour).UnixTime()));
        GlobalData::SetOpenDay(one.openDay);
        GlobalData::SetCombineDays(one.combineDays);
        EXPECT_EQ(guild.GetOpenTime(), one.next) << one.day << ", " << one.hour;
        EXPECT_EQ(guild.IsTodayOpenGuildWar(), one.isToday) << one.day;
    }
    // These values are global and would otherwise shift the days of war for whatever runs next.
    GlobalData::SetOpenDay(0);
    GlobalData::SetCombineDays(0);
}

} // namespace

} // namespace client
