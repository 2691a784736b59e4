// Guilds as the server sees them: who gets in, who may do what, and what members are told.
#include "protocol/Guild.h"
#include "engine/base/Clock.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using engine::Json;

// Sent as destPos. The numbers have a gap, and a request for 2 is refused, as the test of ranks
// shows.
enum : uint8_t { common = 0, captain = 1, deputy = 4, leader = 5 };

class GuildTest : public PlayTest {
protected:
    template <class Message>
    void Ask(Traveller& who, const Message& message) {
        who.Send(message);
        Wait();
    }
    // Gives the latest answer of that kind. If the server keeps silent, that is an earlier one, so
    // silence alone doesn't show.
    template <class Answer, class Message>
    Json Ask(Traveller& who, const Message& message) {
        Ask(who, message);
        return who.Last<Answer>();
    }
    // The messages name a character by the low 32 bits of his handle.
    static uint32_t Id(const Traveller& who) { return static_cast<uint32_t>(who.self); }

    // And their positions.
    std::map<uint32_t, int> Members(Traveller& who) {
        std::map<uint32_t, int> members;
        Json list = Ask<SGuildMemberListResp>(who, CGuildMemberListReq{});
        for (const Json& one : list["memeberAttr"].Items())
            members[*one["id"].To<uint32_t>()] = *one["socialStatus"].To<int>();
        return members;
    }
    std::vector<uint32_t> Applicants(Traveller& who) {
        std::vector<uint32_t> ids;
        Json list = Ask<SGuildApplyJoinGuildResp>(who, CGuildShowUserJoinGuildApply{});
        for (const Json& one : list["data"].Items())
            ids.push_back(*one["nActorId"].To<uint32_t>());
        return ids;
    }
    Json Info(Traveller& who) { return Ask<SGuildGuildInfoResp>(who, CGuildGuildInfoReq{}); }
    // A field that is missing or holds no number gives -1, which can't be mistaken for a 0 that a
    // test expects.
    static int Number(const Json& message, const char* field) { return message[field].To<int>().value_or(-1); }

    Traveller& ada = SignIn(1);
};

// One and the same event is read in two languages here, so its words must depend on the reader and
// not on whoever caused it.
TEST_F(GuildTest, EachMemberReadsAndHearsItInHisLanguage) {
    Traveller& ben = SignIn(2);
    Tell("guild Oaks"); // for who signed in last
    Ask(ada, CGuildJoinGuildApply{.guildID = *Info(ben)["guildID"].To<uint32_t>()});
    Ask(ben, CGuildJoinGuildCheckResult{.result = 1, .id = Id(ada)});
    Ask(ada, CLoginRandName{.langId = 6});
    Ask(ben, CLoginRandName{.langId = 23});
    Ask(ben, CGuildChangeMemberGuildPos{.roleID = Id(ada), .destPos = captain});
    // The log comes along with the guild's info, so that is asked for first. The latest event
    // stands at index 0.
    auto latest = [this](Traveller& who) {
        Info(who);
        return who.Last<SGuildEventLogResp>()["logData"].Items()[0]["desc"].ToText();
    };
    EXPECT_EQ(latest(ada), "Newcomer 1现在是队长了。");
    EXPECT_EQ(latest(ben), "Newcomer 1님이 대장이 되었습니다.");
    Ask(ada, CGuildLeaderChangeReq{.actorId = Id(ben)});
    EXPECT_THAT(ada.told, testing::Contains("只有会长和副会长可以。"));
}

TEST_F(GuildTest, FoundingTakesAFreeNameAndItsPrice) {
    // She is too poor for every case here, so 2 and 3 show that the name is judged before the
    // price, and 4 that the name was good. The longest name has 17 characters, and riverguard
    // counts as taken by Riverguard, whatever the case of its letters.
    const struct {
        const char* name;
        int error;
    } cases[] = {{"", 2},           {" Oaks", 2}, {"[ff0000]Oaks", 2}, {"Oaks\\Elms", 2}, {"The Seventeen Oak", 2},
                 {"riverguard", 3}, {"Oaks", 4}};
    for (const auto& [name, error] : cases)
        EXPECT_EQ(Number(Ask<SGuildCreateGuildResp>(ada, CGuildCreateGuild{.name = name}), "errCode"), error) << name;
    // Whatever the field's name suggests, 1 is what someone without a guild gets.
    EXPECT_EQ(Number(Info(ada), "isExist"), 1);

    // Founding costs 50000 coins and 200 yuanbao. The attempt with 199 must take no coins, or
    // fewer than 10000 would be left in the end.
    Tell("money coins 60000");
    Tell("money yuanbao 199");
    EXPECT_EQ(Number(Ask<SGuildCreateGuildResp>(ada, CGuildCreateGuild{.name = "Oaks"}), "errCode"), 4);
    Tell("money yuanbao 200");
    EXPECT_EQ(Number(Ask<SGuildCreateGuildResp>(ada, CGuildCreateGuild{.name = "Oaks"}), "errCode"), 0);
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_COIN), 10000);
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_YUANBAO), 0);
    EXPECT_GT(ada.Own(EPD::PROP_ACTOR_GUILD_ID), 0);
    Json info = Info(ada);
    EXPECT_EQ(info["guildName"].ToText(), "Oaks");
    EXPECT_EQ(Number(info, "leaderID"), static_cast<int>(Id(ada)));
    EXPECT_EQ(Number(info, "guildFund"), 10000);
    EXPECT_EQ(Number(Ask<SGuildCreateGuildResp>(ada, CGuildCreateGuild{.name = "Elms"}), "errCode"), 1);
}

TEST_F(GuildTest, WhoAppliesWaitsForAnOfficer) {
    Tell("guild Oaks");
    Traveller& bea = SignIn(2);
    auto oaks = static_cast<uint32_t>(ada.Own(EPD::PROP_ACTOR_GUILD_ID));
    Ask(ada, CGuildSetJoinGuildCondition{.level = 5, .fightPower = 0});
    Ask(bea, CGuildJoinGuildApply{.guildID = oaks});
    EXPECT_THAT(Applicants(ada), testing::IsEmpty()) << "she is no match for the guild yet";
    // This reaches Bea, who signed in last. She then applies twice but is listed once.
    Tell("level 5");
    Ask(bea, CGuildJoinGuildApply{.guildID = oaks});
    Ask(bea, CGuildJoinGuildApply{.guildID = oaks});
    EXPECT_EQ(ada.Last<SGuildActorApplyJoinGuildMsg>()["id"].To<uint32_t>(), Id(bea));
    EXPECT_THAT(Applicants(ada), testing::ElementsAre(Id(bea)));
    EXPECT_THAT(Applicants(bea), testing::IsEmpty()) << "that is for officers";

    // Both send the same message: from Bea, who would let herself in, it does nothing, and from
    // Ada it works, so the sender's rank decides.
    const CGuildJoinGuildCheckResult yes{.handle = bea.self, .result = 1, .id = Id(bea)};
    Ask(bea, yes);
    EXPECT_EQ(bea.Own(EPD::PROP_ACTOR_GUILD_ID), 0);
    Ask(ada, yes);
    EXPECT_EQ(bea.Own(EPD::PROP_ACTOR_GUILD_ID), oaks);
    EXPECT_EQ(bea.Last<SGuildGuildGroupMsgResp>()["id"].To<uint32_t>(), Id(bea));
    EXPECT_EQ(ada.Last<SGuildAddOrDelMemInfoResp>()["id"].To<uint32_t>(), Id(bea));
    EXPECT_EQ(Members(ada).size(), 2u);
    EXPECT_THAT(Applicants(ada), testing::IsEmpty());

    Ask(ada, CGuildSetAutoJoinGuildReq{.autoJoinGuild = 1});
    Tell("apply 1");
    Wait();
    EXPECT_EQ(Members(ada).size(), 3u) << "nobody has to ask any more";
}

TEST_F(GuildTest, AllOfficersKnowWhoStillWaits) {
    // For Ada the command founds Oaks; given again for Bea, it makes her a member with the lowest
    // rank.
    Tell("guild Oaks");
    Traveller& bea = SignIn(2);
    Tell("guild Oaks");
    Tell("apply 3");
    // Asks for nothing, so it shows what the server sends by itself when ranks or applicants
    // change.
    auto waiting = [&](Traveller& who) { // as he was told last
        Wait();
        Json list = who.Last<SGuildApplyJoinGuildResp>();
        return list["data"].Items();
    };
    EXPECT_EQ(waiting(bea).size(), 0u);
    Ask(ada, CGuildChangeMemberGuildPos{.roleID = Id(bea), .destPos = deputy});
    std::vector<Json> all = waiting(bea);
    ASSERT_EQ(all.size(), 3u);
    // First all[1] is taken in, which leaves 1 + 1 = 2 waiting, then all[0] is turned down, which
    // leaves 1 + 0 = 1. Ada hears of both, though Bea decides.
    for (uint8_t result : {1, 0}) {
        Ask(bea, CGuildJoinGuildCheckResult{.result = result, .id = *all[result]["nActorId"].To<uint32_t>()});
        EXPECT_EQ(waiting(ada).size(), 1u + result);
    }
    Traveller& cid = SignIn(3);
    Ask(cid, CGuildJoinGuildApply{.guildID = static_cast<uint32_t>(ada.Own(EPD::PROP_ACTOR_GUILD_ID))});
    EXPECT_EQ(Applicants(ada).size(), 2u);
    // He logs out before his character is deleted. His application has to go with the character,
    // so that 2 waiting become 1.
    cid.Send(CLogicLogout{});
    Ask(cid, CLoginDelActor{.actorid = Id(cid)});
    EXPECT_EQ(waiting(ada).size(), 1u) << "nobody can take in who doesn't exist any more";
    Ask(ada, CGuildChangeMemberGuildPos{.roleID = Id(bea), .destPos = common});
    EXPECT_EQ(waiting(bea).size(), 0u);
}

TEST_F(GuildTest, WhoIsRemovedHearsOfItNowOrLater) {
    constexpr const char* words = "Newcomer 1 removed you from the guild.";
    Tell("guild Oaks");
    Traveller& bea = SignIn(2);
    Tell("guild Oaks");
    Ask(ada, CGuildDeleteMember{.roleID = Id(bea)});
    EXPECT_THAT(bea.told, testing::ElementsAre(words));

    Tell("guild Oaks");
    // Copied now, because taking the traveller out of the list destroys what bea refers to.
    uint32_t id = Id(bea);
    travellers.pop_back();
    // Waits until the server has let go of her session, which may outlast the broken line for as
    // long as Sessions::patience; before that, the removal would not be one in her absence.
    Until([this] { return server->Part<Sessions>().All().size() == 1; }, Sessions::patience + 1);
    Ask(ada, CGuildDeleteMember{.roleID = id});
    Traveller& back = *travellers.emplace_back(std::make_unique<Traveller>(*server, 2));
    EXPECT_TRUE(Until([&] { return !back.told.empty(); }, 5));
    EXPECT_THAT(back.told, testing::Contains(words));
}

TEST_F(GuildTest, WhoRisesHearsItAndTheLogNamesWhoeverRemovesOthers) {
    Tell("guild Oaks");
    Traveller& bea = SignIn(2);
    Tell("guild Oaks");
    // A third member stands behind Bea in the list. When Ada, who is before her, goes, the places
    // shift, and a remover looked up by place afterwards would be Newcomer 3.
    SignIn(3);
    Tell("guild Oaks");
    Ask(ada, CGuildChangeMemberGuildPos{.roleID = Id(bea), .destPos = deputy});
    Ask(ada, CGuildLeaderChangeReq{.actorId = Id(bea)});
    EXPECT_THAT(bea.told, testing::ElementsAre("You are a deputy of your guild now.", "You lead your guild now."));
    Ask(bea, CGuildDeleteMember{.roleID = Id(ada)}); // who stands before her in the list
    Info(bea);
    EXPECT_EQ(bea.Last<SGuildEventLogResp>()["logData"].Items()[0]["desc"].ToText(),
              "Newcomer 1 was removed by Newcomer 2.");
}

TEST_F(GuildTest, OnlyAsManyApplyAsCanWait) {
    Tell("guild Oaks");
    Ask(ada, CGuildSetAutoJoinGuildReq{.autoJoinGuild = 1});
    Ask(ada, CGuildSetJoinGuildCondition{.level = 999});
    // Taking in everybody at once doesn't override the conditions: with level 999 asked for, the
    // applicant is turned away and the command answers with words instead of nothing.
    EXPECT_NE(RunCommand(*server, "apply 1"), "");
    EXPECT_EQ(Members(ada).size(), 1u) << "the guild's conditions hold for everybody";
    Ask(ada, CGuildSetAutoJoinGuildReq{.autoJoinGuild = 0});
    Ask(ada, CGuildSetJoinGuildCondition{});
    // With these 49, Bea is the 50th and still fits, while Cid would be the 51st.
    Tell("apply 49");
    auto oaks = static_cast<uint32_t>(ada.Own(EPD::PROP_ACTOR_GUILD_ID));
    Traveller &bea = SignIn(2), &cid = SignIn(3);
    Ask(bea, CGuildJoinGuildApply{.guildID = oaks});
    Ask(cid, CGuildJoinGuildApply{.guildID = oaks});
    EXPECT_THAT(bea.told, testing::Not(testing::Contains("That guild doesn't take you yet.")));
    EXPECT_THAT(cid.told, testing::Contains("That guild doesn't take you yet."));
}

TEST_F(GuildTest, OthersAcceptOneAfterAWhile) {
    // One message applies to several guilds. None takes her at once, so the info still shows her
    // without one; Riverguard follows within 5.
    Ask(ada, CGuildOneKeyApply{});
    EXPECT_EQ(Number(Info(ada), "isExist"), 1);
    ASSERT_TRUE(Until([&] { return ada.Own(EPD::PROP_ACTOR_GUILD_ID) != 0; }, 5));
    EXPECT_EQ(Info(ada)["guildName"].ToText(), "Riverguard");
    Json all = Ask<SGuildGetGuildListResp>(ada, CGuildGetGuildList{.showNum = 9999});
    for (const Json& guild : all["guildInfo"].Items())
        EXPECT_EQ(Number(guild, "applyState"), 0) << "the rest forget about her";
}

TEST_F(GuildTest, NobodyRulesOverHisEquals) {
    Tell("guild Oaks");
    Traveller& bea = SignIn(2);
    Tell("guild Oaks");
    Traveller& cid = SignIn(3);
    Tell("guild Oaks");
    // The cases build on each other, so their order matters. As a common member Bea can raise
    // nobody; as a deputy she can make Cid a captain, but not her equal, and she can touch neither
    // the leader nor, later, Cid as a deputy. Ada gives and takes the ranks below her own, while 2
    // and leader are refused even to her. becomes is the rank that whom has afterwards, changed or
    // not.
    const struct {
        Traveller &who, &whom;
        uint8_t position, becomes;
    } cases[] = {
        {bea, cid, captain, common}, {ada, bea, deputy, deputy},   {ada, cid, 2, common},
        {bea, cid, deputy, common},  {bea, cid, captain, captain}, {bea, ada, common, leader},
        {ada, cid, deputy, deputy},  {bea, cid, common, deputy},   {ada, cid, leader, deputy},
        {ada, cid, common, common},
    };
    for (const auto& [who, whom, position, becomes] : cases) {
        Ask(who, CGuildChangeMemberGuildPos{.roleID = Id(whom), .destPos = position});
        EXPECT_EQ(Members(ada)[Id(whom)], becomes) << Id(who) << " makes " << Id(whom) << " " << int{position};
    }

    // Four requests that are refused: a common member removes a deputy, a deputy removes the
    // leader, a deputy makes herself leader, and the leader leaves while others remain.
    Ask(cid, CGuildDeleteMember{.roleID = Id(bea)});
    Ask(bea, CGuildDeleteMember{.roleID = Id(ada)});
    Ask(bea, CGuildLeaderChangeReq{.actorId = Id(bea)});
    Ask(ada, CGuildLeaveGuild{});
    EXPECT_EQ(Members(ada).size(), 3u);
    Ask(ada, CGuildLeaderChangeReq{.actorId = Id(bea)});
    EXPECT_EQ(Members(ada)[Id(bea)], leader);
    Ask(ada, CGuildLeaveGuild{});
    EXPECT_EQ(Number(ada.Last<SGuildLeaveGuild>(), "result"), 1);
    Ask(bea, CGuildDeleteMember{.roleID = Id(cid)});
    EXPECT_EQ(cid.Own(EPD::PROP_ACTOR_GUILD_ID), 0);
    EXPECT_EQ(Members(bea).size(), 1u);
    Info(bea); // with which comes the log
    Json log = bea.Last<SGuildEventLogResp>();
    ASSERT_FALSE(log["logData"].Items().empty());
    EXPECT_THAT(log["logData"].Items()[0]["desc"].ToText(), testing::HasSubstr("was removed"));
    // A leader may leave once nobody else is left, and the guild ends with that.
    Ask(bea, CGuildLeaveGuild{});
    Json found = Ask<SGuildGetGuildListResp>(bea, CGuildGuildSearch{.keyword = "oak", .maxNum = 9});
    EXPECT_TRUE(found["guildInfo"].Items().empty()) << "it ended with its last member";
}

TEST_F(GuildTest, MembersHearWhoComesAndGoes) {
    Tell("guild Oaks");
    Traveller& bea = SignIn(2);
    Tell("guild Oaks");
    uint32_t id = Id(bea);
    // Gives -1 if she isn't in the list at all, which tells a member who is merely away, 0, from
    // one who is no longer a member.
    auto state = [&] { // by what ada was told unasked
        Wait();
        Json list = ada.Last<SGuildMemberListResp>();
        for (const Json& one : list["memeberAttr"].Items()) {
            if (one["id"].To<uint32_t>() == id)
                return Number(one, "state");
        }
        return -1;
    };
    bea.Send(CLogicLogout{});
    EXPECT_EQ(state(), 0);
    SignIn(2);
    EXPECT_EQ(state(), 1);
    travellers.pop_back(); // his line breaks
    EXPECT_EQ(state(), 0);
}

TEST_F(GuildTest, ADayHasItsLimits) {
    constexpr uint8_t coins = 6, yuanbao = 15; // as the table calls them
    Tell("guild Oaks");
    Tell("money bound-coins 15000");
    Tell("money coins 2000000");
    Tell("money yuanbao 100");
    // Two donations cost 20000: the 15000 bound coins go first, then 5000 of the others. They add
    // 20 to the 10000 in the fund. The negative count does nothing.
    Ask(ada, CGuildDonateReq{.ntype1 = coins, .nCount = 2, .ntype2 = yuanbao, .nCount2 = -5});
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_BIND_COIN), 0);
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_COIN), 1'995'000);
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_YUANBAO), 100);
    EXPECT_EQ(Number(Info(ada), "guildFund"), 10020);
    // Of the 999, 98 are taken, which with the 2 from before make the day's 100. Eleven donations
    // of yuanbao cost more than the 100 she has, so none is made.
    Ask(ada, CGuildDonateReq{.ntype1 = coins, .nCount = 999, .ntype2 = yuanbao, .nCount2 = 11});
    Json info = Info(ada);
    EXPECT_EQ(Number(info, "todayMyDonateCoin"), 100);
    EXPECT_EQ(Number(info, "todayMyDonateYb"), 0) << "he can't pay for so many";
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_GUILDEXP), 100);

    auto pay = [&] {
        int64_t before = ada.Own(EPD::PROP_ACTOR_COIN);
        Ask(ada, CGuildgetOffLineTime{});
        return ada.Own(EPD::PROP_ACTOR_COIN) - before;
    };
    // She has this answer before she first asks for her pay: 0 means that it is still to be had, 1
    // that she has had it today.
    EXPECT_EQ(Number(ada.Last<SGuildgetOffLineTimeBack>(), "result"), 0);
    EXPECT_EQ(pay(), 5000);
    EXPECT_EQ(pay(), 0);
    EXPECT_EQ(Number(ada.Last<SGuildgetOffLineTimeBack>(), "result"), 1);
    // Moves the clock on by a day of 86,400 seconds, after which she is paid again and her
    // donations count from 0.
    engine::Clock::SetUtcTicks(engine::Clock::UtcTicks() + 86'400 * engine::Clock::ticksPerSecond);
    EXPECT_EQ(pay(), 5000);
    EXPECT_EQ(Number(Info(ada), "todayMyDonateCoin"), 0);
}

TEST_F(GuildTest, OnlyGuildsThatSignedUpGoToWar) {
    enum { notSignedUp, goesOn = 2 };
    constexpr int hunt = 2, huntingGround = 2001;
    auto state = [&] {
        return Number(Ask<SGuildSendGuildWarDonationRank>(ada, CGuildGetGuildWarDonationRank{}), "state");
    };
    Tell("guild Oaks");
    Tell("money yuanbao 500");
    Ask(ada, CGuildEnterGuildActivity{.activityId = hunt});
    EXPECT_NE(ada.place, huntingGround) << "it hasn't begun";
    // Without a war neither signing up nor donating does anything, and the 500 yuanbao stay.
    Ask(ada, CGuildApplyGuildWar{});
    Ask(ada, CGuildGuildWarDonation{.donation = 300});
    EXPECT_EQ(state(), notSignedUp) << "there is no war";
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_YUANBAO), 500);
    Tell("activity 9 1 20");
    Tell("activity 1 1 20"); // the boar hunt
    EXPECT_EQ(state(), notSignedUp);
    Ask(ada, CGuildApplyGuildWar{});
    EXPECT_EQ(state(), goesOn);
    // Of the 300 offered 100 are taken, so 500 yuanbao become 400.
    Ask(ada, CGuildGuildWarDonation{.donation = 300});
    EXPECT_EQ(Number(ada.Last<SGuildSendGuildWarDonationRank>(), "donation"), 100) << "a day's limit";
    EXPECT_EQ(ada.Own(EPD::PROP_ACTOR_YUANBAO), 400);
    Json times = Ask<SGuildGetActivityItemLeftTimeResp>(ada, CGuildGetActivityItemLeftTimeReq{});
    EXPECT_EQ(times["data"].Items().size(), 2u);
    Ask(ada, CGuildEnterGuildActivity{.activityId = hunt});
    EXPECT_EQ(ada.place, huntingGround);
    // The war ends meanwhile, and the guild is no longer signed up.
    Wait(20);
    EXPECT_EQ(state(), notSignedUp) << "after a war, all begin anew";
}

TEST_F(GuildTest, TheListHoldsWhatAMessageCan) {
    // With those that were there before, there are 259 guilds. The first page takes 255, the most
    // that a byte can count, and the second the other 4. Pages count from 0, so curPage 1 is the
    // second.
    Tell("guilds 256");
    Json all = Ask<SGuildGetGuildListResp>(ada, CGuildGetGuildList{.showNum = 9999});
    ASSERT_EQ(all["guildInfo"].Items().size(), 255u);
    EXPECT_EQ(all["guildInfo"].Items()[0]["guildName"].ToText(), "Riverguard") << "the mightiest";
    EXPECT_EQ(Number(all, "totalPage"), 2);
    Json rest = Ask<SGuildGetGuildListResp>(ada, CGuildGetGuildList{.curPage = 1, .showNum = 9999});
    EXPECT_EQ(rest["guildInfo"].Items().size(), 4u);
}

TEST_F(GuildTest, OutlastsARestart) {
    Tell("guild Oaks");
    Tell("join 2");
    Tell("apply 1");
    Ask(ada, CGuildChangeGuildMemo{.type = 1, .content = "Bring cake."});
    // Kept from before the restart, ranks included, so the comparison also covers that Ada still
    // leads; without an officer's rank she would see no applicants either.
    auto members = Members(ada);
    StartServerAgain();
    Traveller& again = SignIn(1);
    EXPECT_EQ(Members(again), members);
    EXPECT_EQ(Applicants(again).size(), 1u);
    EXPECT_EQ(Info(again)["innterNotice"].ToText(), "Bring cake.");
}

} // namespace

} // namespace sandbox
