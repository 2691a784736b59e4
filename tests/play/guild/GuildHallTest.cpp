// What members of a guild do together: the doors of its hall, gifts, activities, and their own place in it.
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/inputs/TextInput.h"
#include "sandbox/systems/guild/Guilds.h"
#include "tests/play/guild/GuildPlay.h"
#include "tests/play/Leftovers.h"

namespace client {

namespace {

const std::string pages = "GuildUI/RootWin/", hall = pages + "6045/", own = pages + "62700/", mine = own + "my-page/",
                  gifts = mine + "donate-bg/", activities = pages + "62701/", members = pages + "6046/";

class GuildHall : public GuildPlay {
protected:
    void SetUp() override {
        GuildPlay::SetUp();
        FoundGuild();
    }

    static bool Sees(const std::string& path) {
        return WayIn::Sees(path.substr(0, path.find_last_not_of('/') + 1).c_str());
    }
    static void Await(const std::string& path) {
        WayIn::Await(path.c_str(), [&path] { return Sees(path); });
    }
    static void Open(EGuildState page, const std::string& path) {
        OpenWindow(EUIPanel::eGuildUI);
        Await(members); // pages that come late would cover those that are asked for
        Send(EEvent::GuildStateChange, page);
        Await(path);
        StepFor(0.2);
    }
    static std::string Text(const std::string& path) { return WidgetDriver::Text(path); }
    void OwnMoney(int coins, int boundCoins, int yuanbao) {
        Run(fmt::format("money coins {}", coins));
        Run(fmt::format("money bound-coins {}", boundCoins));
        Run(fmt::format("money yuanbao {}", yuanbao));
        WayIn::Await("the money", [=] {
            XMainPlayer& player = *XMainPlayer::Get();
            return player.DynGet(EPD::PROP_ACTOR_COIN) == coins && player.BindCoin() == boundCoins &&
                   static_cast<int>(player.YuanBao()) == yuanbao;
        });
    }
};

TEST_F(GuildHall, ItsDoorsLeadToAllThatMembersDo) {
    Open(EGuildState::GuildHall, hall);
    const std::pair<const char*, int> doors[] = {{"Bossbtn", 5213}, {"Skillbtn", 5216}};
    for (const auto& [door, window] : doors) {
        Tap(hall + door);
        EXPECT_TRUE(Shows(window)) << door;
        Send(EEvent::UI_Hide, window);
        StepFor(0.5);
    }
    Tap(hall + "CangKubtn");
    Await(pages + "6047");
    Send(EEvent::GuildStateChange, EGuildState::GuildHall);
    StepFor(0.1);
    EXPECT_FALSE(Sees(pages + "6047"));
    ScriptRuntime& scripts = *ScriptRuntime::Current();
    scripts.Run(
        "QuestManager.COpenGuildQuestUI = function() isAsked = true end"); // which work there is, is up to scripts
    Tap(hall + "Taskbtn");
    EXPECT_EQ(scripts.Global("isAsked"), Value(true));
}

TEST_F(GuildHall, ItsMarksFollowTheBossAndTheScripts) {
    const std::string boss = hall + "Bossbtn/Flag", skills = hall + "Skillbtn/Flag";
    ScriptRuntime& scripts = *ScriptRuntime::Current();
    Run("guildboss on");
    WayIn::Await("the news", [] { return Known().isGuildBossChallenging(); });
    Open(EGuildState::GuildHall, hall);
    EXPECT_TRUE(WidgetDriver::IsVisible(boss));
    EXPECT_FALSE(WidgetDriver::IsVisible(skills));
    Run("guildboss off");
    WayIn::Await("peace", [&] { return !WidgetDriver::IsVisible(boss); });

    scripts.Run("asked = 0; GuildActivityManager.isShowSkillRedTip = function() asked = asked + 1 return true end");
    for (int i = 0; i < 100; ++i)
        Send(EEvent::Main_PropNumber);
    WayIn::Await("what could be learnt", [&] { return WidgetDriver::IsVisible(skills); });
    EXPECT_EQ(scripts.Global("asked").ToText(), "1") << "for all changes of a frame";
}

TEST_F(GuildHall, HisOwnPlaceLeadsEverywhere) {
    Run("join 4");
    WayIn::Await("what happened", [] { return Known().GetLogList().size() == 5; });
    Open(EGuildState::GuildMember, members);
    Await(members + "myinfo-btn");
    Tap(members + "myinfo-btn");
    Await(own);
    EXPECT_EQ(Text(mine + "mypos"), GuildManager::GetMemberPosStr(GuildMemberPos::GuildLeader));
    std::string lines;
    for (size_t i = 0; i < 4; ++i)
        lines += std::string(Known().GetLogList()[i].desc) + "\n";
    EXPECT_EQ(Text(mine + "eventLabel"), lines);
    Run("contribution 320");
    WayIn::Await("his contribution", [] { return Text(mine + "mycontribute") == "320"; });

    const std::string boss = own + "btn-page/627010"; // from a table
    EXPECT_EQ(Text(boss + "/Label"), "Guild boss");
    Tap(boss);
    EXPECT_TRUE(Shows(EUIPanel::eGuildBossUI));
    Send(EEvent::UI_Hide, EUIPanel::eGuildBossUI);
    StepFor(0.5);
    const std::pair<std::string, std::string> ways[] = {
        {"btn-page/roleinfo-btn", "6046"},  {"btn-page/event-btn", "6044"}, {"btn-page/store-btn", "6047"},
        {"btn-page/activity-btn", "62701"}, {"my-page/check-btn", "6043"},  {"my-page/list-btn", "6042"}};
    for (const auto& [button, page] : ways) {
        Send(EEvent::GuildStateChange, EGuildState::MyGuildInfo);
        StepFor(0.1);
        heard.Forget();
        Tap(own + button);
        Await(pages + page);
        size_t lists = Asked<CGuildMemberListReq>().size() + Asked<CGuildGetGuildList>().size();
        EXPECT_EQ(lists, page == "6046" || page == "6042" ? 1u : 0u) << page;
    }
}

TEST_F(GuildHall, OnlyOfficersSeeWhoAppliesAndOnlyOthersLeaveAtOnce) {
    Open(EGuildState::MyGuildInfo, own);
    EXPECT_TRUE(Sees(mine + "check-btn"));
    float height = WidgetDriver::Find(mine + "donate-btn").LocalPosition().y;
    Tap(mine + "GuideBtn");
    EXPECT_TRUE(Sees(mine + "NoticePanel"));
    Tap(mine + "NoticePanel/Touch");
    EXPECT_FALSE(Sees(mine + "NoticePanel"));

    Run("guild Riverguard");
    WayIn::Await("others", [] { return Known().GetMemberList().size() > 1 && !Known().IsMeLeader(); });
    Send(EEvent::GuildStateChange, EGuildState::MyGuildInfo);
    StepFor(0.1);
    EXPECT_EQ(Text(mine + "mypos"), GuildManager::GetMemberPosStr(GuildMemberPos::GuildCommon));
    EXPECT_FALSE(Sees(mine + "check-btn"));
    EXPECT_LT(WidgetDriver::Find(mine + "donate-btn").LocalPosition().y, height);
    Tap(own + "btn-page/leave-btn");
    Tap(own + "leaveguild/confirm-btn");
    WayIn::Await("no guild", [] { return !Known().GetGuildInfo(); });
}

TEST_F(GuildHall, NobodyGivesMoreThanHeHas) {
    OwnMoney(5'000, 20'000, 0);
    Open(EGuildState::MyGuildInfo, own);
    Tap(mine + "donate-btn");
    const std::string coins = gifts + "donate-coin/", number = coins + "inputlabel";
    TextInput& input = *WidgetDriver::Find(number).GetComponent<TextInput>();
    auto raised = [funds = Known().GetGuildInfo()->m_guildFund](int gain) {
        return UITools::GetCoinString(static_cast<uint64_t>(funds + gain));
    };
    EXPECT_EQ(input.Text(), "0");

    WidgetDriver::Type(number, "5");
    EXPECT_EQ(input.Text(), "2");
    EXPECT_EQ(Text(gifts + "guildCoin"), raised(0) + "  +20");
    EXPECT_EQ(Text(gifts + "guildDonate"), "0  +2");
    const std::pair<const char*, const char*> typed[] = {{"007", "2"}, {"01", "1"}, {"", "0"}, {"12abc", "2"}};
    for (const auto& [text, kept] : typed) {
        input.SetText(text);
        EXPECT_EQ(input.Text(), kept) << text;
    }
    input.kind = InputKind::Text; // as other templates may have it
    input.limit = 0;
    for (const char* text : {"-5", "1x", "99999999999"}) {
        input.SetText("1");
        input.SetText(text);
        EXPECT_EQ(input.Text(), "0") << text;
    }
    Tap(coins + "sub-btn");
    EXPECT_EQ(input.Text(), "0");
    EXPECT_EQ(told.Last(), "");
    Tap(coins + "add-btn");
    EXPECT_EQ(Text(gifts + "guildCoin"), raised(0) + "  +10");
    Tap(coins + "max-btn");
    EXPECT_EQ(input.Text(), "2");
    Tap(gifts + "donate-diamond/add-btn");
    EXPECT_EQ(told.Last(), TextOf(3230));

    Tap(gifts + "donate-btn");
    std::vector<CGuildDonateReq> asked = Asked<CGuildDonateReq>();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(std::vector<int>({asked[0].ntype1, asked[0].nCount, asked[0].ntype2, asked[0].nCount2}),
              std::vector<int>({6, 2, 15, 0}));
    EXPECT_EQ(input.Text(), "0");
    WayIn::Await("the funds", [&] { return Text(gifts + "guildCoin") == raised(20); });
    WayIn::Await("his contribution", [] { return Text(gifts + "guildDonate") == "2"; });
    EXPECT_EQ(Text(gifts + "alreadyDonate"), "20K");
    EXPECT_EQ(Text(gifts + "canDonate"), "980K");
}

TEST_F(GuildHall, ADayHasItsLimits) {
    OwnMoney(2'000'000, 0, 1'000);
    Open(EGuildState::MyGuildInfo, own);
    Tap(mine + "donate-btn");
    auto give = [] {
        Tap(gifts + "donate-coin/max-btn");
        Tap(gifts + "donate-diamond/max-btn");
        Tap(gifts + "donate-btn");
    };
    give();
    WayIn::Await("the news", [] { return Known().GetGuildInfo()->m_todayMyDonateYB == 50; });
    EXPECT_EQ(Text(gifts + "canDonate"), "0");
    give();
    EXPECT_EQ(told.Last(), TextOf(3231));
    EXPECT_EQ(Asked<CGuildDonateReq>().size(), 1u);
    Clock::SetUtcTicks(Clock::UtcTicks() + 86'400 * Clock::ticksPerSecond);
    WayIn::Await("the next day", [] { return Text(gifts + "canDonate") == "1M"; });
    Tap(gifts + "close-btn");
    EXPECT_FALSE(Sees(gifts));
}

TEST_F(GuildHall, WhatGoesOnLetsMembersIn) {
    const std::string war = activities + "activity-1/", hunt = activities + "activity-2/",
                      feast = activities + "activity-3/";
    Run("activity 9 1 600");
    Open(EGuildState::GuildActivity, activities);
    EXPECT_FALSE(Sees(war + "itembg/label"));
    auto left = [&war] { return Text(war + "itembg/enter-btn/lefttime"); };
    WayIn::Await("the time", [&] { return left() != ""; });
    std::string before = left();
    WayIn::Await("it to pass", [&] { return left() < before; });
    EXPECT_EQ(left().substr(0, 4), "00:0");
    Tap(war + "itembg/enter-btn");
    EXPECT_EQ(Asked<CGuildRequestEnterGuildWar>().size(), 1u);

    EXPECT_FALSE(Sees(hunt + "itembg/enter-btn"));
    EXPECT_EQ(Text(hunt + "itembg/label/openTipLabel"), "Every day\n12:00");
    EXPECT_EQ(Text(war + "itembg/label/openTipLabel"), "Once it has a place");
    Tap(activities + "activity-2");
    EXPECT_EQ(told.Last(), TextOf(10011));
    Run("activity 1 1 60");
    WayIn::Await("its beginning", [&] {
        Send(EEvent::GuildStateChange, EGuildState::GuildActivity); // it looks anew each time
        return Sees(hunt + "itembg/enter-btn");
    });
    EXPECT_TRUE(Sees(feast + "wait"));
    EXPECT_FALSE(Sees(feast + "itembg/rewardTitle") || Sees(feast + "itembg/label"));
    told.Forget();
    Tap(activities + "activity-3");
    EXPECT_EQ(told.Last(), "") << "nothing is known of it yet";

    Tap(hunt + "itembg/enter-btn");
    std::vector<CGuildEnterGuildActivity> entered = Asked<CGuildEnterGuildActivity>();
    ASSERT_EQ(entered.size(), 1u);
    EXPECT_EQ(entered[0].activityId, 2);
    AwaitPlace(2001);
}

TEST_F(GuildHall, ActivitiesBeyondTheEdgeCanBeDraggedIntoView) {
    Open(EGuildState::GuildActivity, activities);
    const std::string third = activities + "activity-3", fourth = activities + "activity-4";
    float left = WidgetDriver::ScreenPoint(third).x;
    WidgetDriver::Drag(third, {-300, 0});
    StepFor(1);
    EXPECT_EQ(WidgetDriver::ScreenPoint(third).x, left) << "three have room";

    SceneObject& last = WidgetDriver::Find(third);
    SceneObject& card = *Copy(last, last.Parent());
    card.SetName("activity-4");
    card.SetLocalPosition(last.LocalPosition() + Vector3(318, 0, 0));
    StepFor(0.1);
    WidgetDriver::Drag(third, {-300, 0});
    StepFor(1);
    EXPECT_LT(WidgetDriver::ScreenPoint(fourth).x, left + 318 / 2) << "all of it";
}

TEST_F(GuildHall, DetailsStandBesideTheMembers) {
    const std::string details = members + "guild-detailinfo/";
    Open(EGuildState::GuildMember, members);
    EXPECT_EQ(Text(details + "guild-name"), "Testers");
    EXPECT_EQ(Text(details + "guild-member"), "1/50");
    EXPECT_EQ(Text(details + "guild-level"), "1" + TextOf(3005));
    auto& guilds = sandbox.game.Part<sandbox::Guilds>();
    sandbox::GuildMember stranger = guilds.MakeStranger();
    stranger.name = "[b]Bea";
    guilds.Join(*guilds.Find("Testers"), stranger);
    WayIn::Await("one more", [&] { return Text(details + "guild-member") == "2/50"; });
    GuildFunction::LeaderChangeReq(stranger.id);
    WayIn::Await("her name", [&] { return Text(details + "guild-leader") == "[b]Bea"; });
    Tap(details + "GuideBtn");
    EXPECT_TRUE(Sees(details + "NoticePanel"));
    Tap(details + "NoticePanel/Touch");
    EXPECT_FALSE(Sees(details + "NoticePanel"));
}

TEST_F(GuildHall, PartsWithoutAWindowWorkForScripts) {
    const std::string window = "GuildEntry/";
    OpenWindow(62780);
    WayIn::Await("a guild",
                 [&] { return Text(window + "Page1/title/name/Label") == Known().Guilds().at(0).guildName; });
    Tap(window + "Tab2");
    EXPECT_FALSE(Sees(window + "Page1"));
    Tap(window + "Page2/btn-bg/btn");
    ASSERT_EQ(Asked<CGuildJoinGuildApply>().size(), 1u);
    EXPECT_EQ(heard.All<CGuildJoinGuildApply>()[0].guildID, Known().Guilds().at(1).guildID);
    Tap(window + "Other1");
    EXPECT_TRUE(!Sees(window + "Other1/flag") && Sees(window + "Other2/flag"));
}

TEST_F(GuildHall, LeavesNothingBehind) {
    auto openAndClose = [] {
        Open(EGuildState::MyGuildInfo, own);
        Tap(mine + "donate-btn");
        for (auto [state, page] : {std::pair(EGuildState::GuildHall, hall), {EGuildState::GuildActivity, activities}}) {
            Send(EEvent::GuildStateChange, state);
            Await(page);
        }
        Send(EEvent::UI_Destory, EUIPanel::eGuildUI);
        StepFor(0.1);
    };
    Leftovers::ExpectNoneOf(openAndClose, 6);
}

} // namespace

} // namespace client
