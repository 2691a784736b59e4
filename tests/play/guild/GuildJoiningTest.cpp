// How one gets into a guild: founds one, or looks for one and asks; and how its officers answer.
#include <gmock/gmock.h>

#include "client/core/ask/OwnCharacter.h"
#include "core/EPD.h"
#include "engine/widgets/text/Label.h"
#include "tests/play/guild/GuildPlay.h"

namespace client {

namespace {

using testing::ElementsAre;

// These end in a slash so that a widget's name can simply be added. The later paths are built from
// the earlier ones, so their order here matters.
const std::string guilds = "6042/", founding = guilds + "CreateGuild/", applicants = "6043/",
                  conditions = applicants + "check-setting/";

// Works the windows by widget paths and checks what is drawn, what the player was told and which
// requests went out. Lists come from Run commands, or straight through GuildManager where a test
// needs exact contents or order.
class GuildJoining : public GuildPlay {
protected:
    // --- All guilds ---
    static void OpenGuilds() {
        OpenWindow(EUIPanel::eGuildUI);
        WayIn::Await("all guilds", [] { return WayIn::Sees("6042/scroll/Grid/row0"); });
        StepFor(0.3); // what the server says at first has come
    }
    // The rank is just the number, so guilds 1, 2 and 3 with powers 100, 300 and 200 tell an order
    // by power from one by rank. With 50 members a guild is full.
    static GuildManager::Guild Guild(uint32_t number, const char* name, uint32_t power, int members = 1) {
        return {.guildID = number,
                .rank = number,
                .memeberNum = members,
                .maxMemeberNum = 50,
                .guildName = name,
                .fightPower = power};
    }
    // Plays the server's answer by calling its handler, so the given list replaces the one before.
    // The step lets the page draw it.
    static void Tell(const std::vector<GuildManager::Guild>& list) {
        GuildManager::SP().GetGuildListResp({.guildInfo = list});
        StepFor(0.1);
    }

    // --- Who wants to join ---
    void OpenApplicants(int count) {
        Run("guild Lanterns");
        Run("apply " + std::to_string(count));
        WayIn::Await("who applies", [count] { return std::ssize(Waiting()) == count && Known().IsMeLeader(); });
        OpenWindow(EUIPanel::eGuildUI);
        Send(EEvent::GuildStateChange, EGuildState::GuildCheck);
        WayIn::Await("their page", [] { return WayIn::Sees("6043/scroll/Grid/row0"); });
        StepFor(0.3);
    }
    static const std::vector<GuildManager::Applicant>& Waiting() { return Known().GetApplyList(); }

    // --- What is seen ---
    static std::string Row(const std::string& page, size_t i) {
        return page + "scroll/Grid/row" + std::to_string(i) + "/";
    }
    // Of the first rows, top down.
    static std::vector<std::string> Names(const std::string& page) {
        std::vector<std::string> names;
        // Stops at the first row without a visible name, and after six rows at the latest. On a
        // longer list back() is therefore the sixth name, not the last guild of all.
        for (size_t i = 0; i < 6 && WidgetDriver::IsVisible(Row(page, i) + "name"); ++i)
            names.push_back(WidgetDriver::Text(Row(page, i) + "name"));
        return names;
    }
    // The row that has it; -1 is none.
    static int Where(const std::string& page, const std::string& mark) {
        for (size_t i = 0; i < 6; ++i) {
            if (WidgetDriver::IsVisible(Row(page, i) + mark))
                return static_cast<int>(i);
        }
        return -1;
    }
    static void Type(const std::string& path, const std::string& text) {
        WidgetDriver::Type(path, text);
        StepFor(0.1);
    }
};

TEST_F(GuildJoining, AGuildIsFoundedByWhoHasANameAndTheMoney) {
    // 40000 coins are below the price of 50K and 200 yuanbao are just enough, so the first price
    // is expected in ff3600 and the second in 00dc00.
    Run("money coins 40000");
    Run("money yuanbao 200");
    WayIn::Await("his money", [] { return ask::ownAttribute(EPD::PROP_ACTOR_YUANBAO) == 200; });
    OpenGuilds();
    EXPECT_EQ(WidgetDriver::Picture(guilds + "applyjoin-btn"), "button_gold");
    Tap(guilds + "create-btn");
    std::vector<std::string> prices;
    for (const SceneObject* cost : WidgetDriver::Find(founding + "create/CostView/Grid").Children())
        prices.push_back(cost->Find("countLab")->GetComponent<Label>()->Text());
    EXPECT_THAT(prices, ElementsAre("[ff3600]50K", "[00dc00]200"));

    // Blanks are no name. He lacks coins here too, so answer 5080 also shows that the name is
    // checked before the money.
    Type(founding + "create/input-bg", "  ");
    Tap(founding + "create/create-btn");
    EXPECT_EQ(told.Last(), TextOf(5080));
    Type(founding + "create/input-bg", "The Lanterns ");
    Tap(founding + "create/create-btn");
    EXPECT_EQ(told.Last(), TextOf(13638));
    EXPECT_TRUE(Asked<CGuildCreateGuild>().empty());

    // The amount is set, not added: 40000 becomes 50000. The typed name is still there, so the
    // same button now succeeds, and the guild's name has lost its trailing blank.
    Run("money coins 50000");
    WayIn::Await("his coins", [] { return ask::ownAttribute(EPD::PROP_ACTOR_COIN) == 50000; });
    Tap(founding + "create/create-btn");
    WayIn::Await("his members", [] { return WayIn::Sees("6046"); });
    ASSERT_EQ(Asked<CGuildCreateGuild>().size(), 1u);
    EXPECT_EQ(Known().GetGuildInfo()->m_guildName, "The Lanterns");

    Tap("GuildUI/ToggleList/GuildToggle");
    EXPECT_FALSE(WidgetDriver::IsVisible(founding + "Title"));
    Tap(guilds + "create-btn");
    EXPECT_EQ(told.Last(), TextOf(5100)) << "one is enough";
    EXPECT_EQ(WidgetDriver::Picture(guilds + "applyjoin-btn"), "button_off");
}

TEST_F(GuildJoining, WhatHeChoseAndAskedStaysWithTheGuild) {
    OpenGuilds();
    Tell({Guild(1, "Owls", 100), Guild(2, "[ff0000]Boars", 300, 50), Guild(3, "Herons", 200)});
    EXPECT_THAT(Names(guilds), ElementsAre("[ff0000]Boars", "Herons", "Owls")) << "names are no mark-up";
    EXPECT_EQ(WidgetDriver::Picture(Row(guilds, 1) + "medal"), "two");
    Tap(guilds + "applyjoin-btn");
    EXPECT_TRUE(Asked<CGuildJoinGuildApply>().empty()) << "nobody is chosen yet";
    EXPECT_EQ(told.Last(), TextOf(627019));

    Tap(Row(guilds, 1));
    Tap(guilds + "applyjoin-btn");
    EXPECT_EQ(Where(guilds, "ApplyState"), 1);
    // Hiding the full Boars moves Herons from row 1 to row 0. The application mark and the
    // highlight belong to the guild, so both have to move along.
    Tap(guilds + "check");
    EXPECT_THAT(Names(guilds), ElementsAre("Herons", "Owls")) << "those that have room";
    EXPECT_EQ(Where(guilds, "ApplyState"), 0);
    EXPECT_EQ(Where(guilds, "highlight"), 0);

    // Owls now lead with 900, so the chosen Herons go to row 1. The fresh list overrules the
    // client's own mark, and he can ask a second time.
    Tell({Guild(1, "Owls", 900), Guild(3, "Herons", 200)});
    EXPECT_EQ(Where(guilds, "highlight"), 1);
    EXPECT_EQ(Where(guilds, "ApplyState"), -1) << "the server knows better";
    Tap(guilds + "applyjoin-btn");
    std::vector<CGuildJoinGuildApply> asked = Asked<CGuildJoinGuildApply>();
    ASSERT_EQ(asked.size(), 2u);
    EXPECT_EQ(asked[1].guildID, 3u);

    // Herons are missing from this list. The choice has to go with them, or the tap would ask for
    // a guild that is no longer listed.
    Tell({Guild(1, "Owls", 900)});
    Tap(guilds + "applyjoin-btn");
    EXPECT_EQ(Asked<CGuildJoinGuildApply>().size(), 2u) << "who was chosen is gone";
    Tell({});
    EXPECT_TRUE(Names(guilds).empty() && WidgetDriver::IsVisible(guilds + "None/Label1"));
}

TEST_F(GuildJoining, AListOnItsWayKnowsNothingOfHisApplication) {
    OpenGuilds();
    // The search is sent before the application, but with the lag its answer comes after it. Such
    // a list can't tell whether he applied, so the mark has to outlast it.
    Run("lag 600");
    Type(guilds + "inputlabel", Names(guilds)[0]);
    Tap(guilds + "search-btn");
    Tap(Row(guilds, 0));
    Tap(guilds + "applyjoin-btn");
    // Makes sure the answer hasn't come yet; otherwise the test would pass without having tried
    // the case.
    ASSERT_GT(Known().Guilds().size(), 1u);
    WayIn::Await("that guild", [] { return Known().Guilds().size() == 1; });
    EXPECT_EQ(Where(guilds, "ApplyState"), 0);
}

TEST_F(GuildJoining, LooksForGuildsAndGoesBackToAll) {
    OpenGuilds();
    size_t all = Known().Guilds().size();
    ASSERT_GT(all, 1u);
    std::string last = Names(guilds).back();
    // One button does both: with nothing typed it refuses with 5058, and after a search it brings
    // all guilds back. The single request counted at the end shows that neither of these sends a
    // search.
    Tap(guilds + "search-btn");
    EXPECT_EQ(told.Last(), TextOf(5058));
    Type(guilds + "inputlabel", last);
    Tap(guilds + "search-btn");
    WayIn::Await("that guild", [] { return Known().Guilds().size() == 1; });
    EXPECT_THAT(Names(guilds), ElementsAre(last));
    EXPECT_EQ(WidgetDriver::Text(guilds + "search-btn"), TextOf(5060));
    Tap(guilds + "search-btn");
    WayIn::Await("all of them", [all] { return Known().Guilds().size() == all; });
    EXPECT_EQ(WidgetDriver::Text(guilds + "search-btn"), TextOf(5059));
    EXPECT_EQ(Asked<CGuildGuildSearch>().size(), 1u);
}

TEST_F(GuildJoining, OfficersAnswerWhomTheyMean) {
    OpenApplicants(3);
    std::vector<GuildManager::Applicant> all = Waiting();
    EXPECT_FALSE(Known().isHasNewJoin) << "he has seen them";
    EXPECT_EQ(Where(applicants, "highlight"), 0);
    Tap(Row(applicants, 2) + "AcceptBtn");
    EXPECT_EQ(Names(applicants).size(), 2u);
    EXPECT_EQ(Where(applicants, "highlight"), 0);
    std::vector<CGuildJoinGuildCheckResult> answers = Asked<CGuildJoinGuildCheckResult>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].id, all[2].nActorId);
    EXPECT_EQ(answers[0].handle, all[2].hHandle);
    EXPECT_EQ(answers[0].result, 1);
    // Two rows are left, so this tap does hit somebody. Coming right after an answer it has to be
    // ignored; the half second below lets that pause run out.
    Tap(Row(applicants, 1) + "AcceptBtn");
    EXPECT_EQ(Names(applicants).size(), 2u) << "a second quick tap means nobody else";
    StepFor(0.5);

    Tap(Row(applicants, 1));
    // The chosen all[1] moves from row 1 to row 0. The highlight follows the person, and the
    // refusal carries his id.
    GuildManager::SP().ApplyJoinGuildResp({.data = std::vector{all[1], all[0]}}); // in another order
    StepFor(0.1);
    EXPECT_EQ(Where(applicants, "highlight"), 0);
    Tap(applicants + "refuse-btn");
    answers = Asked<CGuildJoinGuildCheckResult>();
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_EQ(answers[1].id, all[1].nActorId);
    EXPECT_EQ(answers[1].result, 0);

    std::vector<GuildManager::Applicant> absent(3, all[0]); // who all have no handle
    // With handle 0 three times, the ids 100, 101 and 102 are all that tells them apart. Refusing
    // row 1 has to take out 101 alone.
    for (uint32_t i = 0; i < 3; ++i)
        absent[i].hHandle = 0, absent[i].nActorId = 100 + i;
    GuildManager::SP().ApplyJoinGuildResp({.data = absent});
    StepFor(0.5);
    WidgetDriver::Tap(Row(applicants, 1) + "RefuseBtn");
    EXPECT_EQ(Waiting().size(), 2u);
    EXPECT_EQ(Asked<CGuildJoinGuildCheckResult>().back().id, 101u);

    Tap(applicants + "onekeyRefuse-btn");
    EXPECT_TRUE(Names(applicants).empty() && WidgetDriver::IsVisible(applicants + "Empty"));
    Tap(applicants + "accept-btn");
    EXPECT_EQ(Asked<CGuildJoinGuildCheckResult>().size(), 3u) << "nobody is left";
    ASSERT_EQ(Asked<CGuildOneKeyCheckReq>().size(), 1u);
    EXPECT_EQ(Asked<CGuildOneKeyCheckReq>()[0].flag, 0);
}

TEST_F(GuildJoining, OfficersSayWhomTheGuildTakes) {
    OpenApplicants(1);
    Tap(applicants + "check");
    EXPECT_TRUE(WidgetDriver::IsVisible(applicants + "check/mark"));
    WayIn::Await("the guild's word", [] { return Known().GetGuildInfo()->m_isAutoJoin == 1; });
    EXPECT_TRUE(WidgetDriver::IsVisible(applicants + "check/mark"));

    Tap(applicants + "setting-btn");
    const std::string level = conditions + "level/", power = conditions + "power/";
    // The level stays within 0 and 1000: btn-1 stops at 0, btn-2 leaves 1000 alone, and one step
    // down gives the 999 that is sent. Too large a power becomes 99999999 and isn't cut to its
    // first digits.
    Tap(level + "btn-1");
    EXPECT_EQ(WidgetDriver::Text(level + "sprite/Label"), "0");
    Type(level + "sprite/Label", "1000");
    Tap(level + "btn-2");
    EXPECT_EQ(WidgetDriver::Text(level + "sprite/Label"), "1000");
    Tap(level + "btn-1");
    Type(power + "sprite/Label", "123456789");
    EXPECT_EQ(WidgetDriver::Text(power + "sprite/Label"), "99999999");
    Tap(conditions + "confirm-bg/btn");
    EXPECT_FALSE(WidgetDriver::IsVisible(conditions + "title"));
    std::vector<CGuildSetJoinGuildCondition> asked = Asked<CGuildSetJoinGuildCondition>();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].level, 999);
    EXPECT_EQ(asked[0].fightPower, 99999999);
    WayIn::Await("the guild's answer", [] { return Known().GetGuildInfo()->m_joinNeedLevel == 999; });
    Tap(applicants + "setting-btn");
    EXPECT_EQ(WidgetDriver::Text(level + "sprite/Label"), "999");

    // The info arrives while another page is open. On the way back the tick has to come from it,
    // not from his earlier tap.
    Send(EEvent::GuildStateChange, EGuildState::GuildMember);
    GuildManager::SP().GuildInfoResp({.isAutoJoin = 0});
    Send(EEvent::GuildStateChange, EGuildState::GuildCheck);
    EXPECT_FALSE(WidgetDriver::IsVisible(applicants + "check/mark")) << "others may have changed it";
}

} // namespace

} // namespace client
