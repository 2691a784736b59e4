// Teams as the server keeps them, where bots lend a hand.
#include "sandbox/systems/team/Teams.h"
#include "protocol/Team.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;
using testing::ElementsAre;

// Signs in and takes his time to choose a character.
class Chooser : public Caller {
public:
    Chooser(const GameServer& server, const std::string& account) : Caller(server) {
        Send(CLoginCheckPassword{.accountName = account, .rawSrvId = 1});
    }
    bool hasCharacters = false;

private:
    void Hear(uint8_t system, uint8_t type, std::span<const uint8_t>) override {
        hasCharacters = hasCharacters ||
                        (SLoginRetActors::messageId.systemId == system && SLoginRetActors::messageId.subType == type);
    }
};

class TeamsTest : public PlayTest {
protected:
    using Names = std::vector<std::string>;

    template <class Message>
    void Ask(Traveller& who, const Message& message) {
        who.Send(message);
        Wait();
    }
    void Answer(Traveller& who, const char* name, bool isYes) {
        Ask(who, CTeamReplyInviteJoinTeam{.name = name, .isAccept = isYes});
        Wait(1.5); // teams are looked after every second
    }
    // As he was told last, the captain first.
    static Names Members(Traveller& who) {
        Names names;
        engine::Json team = who.Last<STeamTeamInfo>();
        for (const engine::Json& member : team["members"].Items())
            names.push_back(member["name"].ToText());
        return names;
    }

    Traveller& ada = SignIn(1);
};

TEST_F(TeamsTest, ABotFollowsOneCaptainAtATime) {
    Tell("team Ann");
    Answer(ada, "Ann", true);
    EXPECT_THAT(Members(ada), ElementsAre("Newcomer 1", "Ann"));
    Traveller& ben = SignIn(2);
    Tell("team Ann"); // now it is he who signed in last
    Answer(ben, "Ann", true);
    EXPECT_THAT(Members(ben), ElementsAre("Newcomer 2", "Ann"));
    EXPECT_THAT(Members(ada), ElementsAre("Newcomer 1"));
    Ask(ada, CTeamExitTeam{});
    Wait(1.5);
    EXPECT_THAT(Members(ben), ElementsAre("Newcomer 2", "Ann"));
}

TEST_F(TeamsTest, WhoStartsHisClientAnewIsBackInHisTeam) {
    Traveller& ben = SignIn(2);
    Ask(ada, CTeamInviteJoinTeam{.name = "Newcomer 2"});
    Answer(ben, "Newcomer 1", true);
    ASSERT_THAT(Members(ada), ElementsAre("Newcomer 1", "Newcomer 2"));
    travellers.pop_back(); // without a word
    Wait(60);
    Chooser chooser(*server, "traveller 2");
    Until([&] {
        chooser.Receive();
        return chooser.hasCharacters;
    });
    Wait(10);
    Traveller& again = SignIn(2);
    Wait(1.5);
    EXPECT_THAT(Members(again), ElementsAre("Newcomer 1", "Newcomer 2"));
    EXPECT_EQ(again.Own(EPD::PROP_ACTOR_TEAM_ID), ada.Own(EPD::PROP_ACTOR_TEAM_ID));
    Ask(again, CTeamCreateTeam{});
    Wait(1.5);
    EXPECT_THAT(Members(again), ElementsAre("Newcomer 1", "Newcomer 2")) << "he stands in one team only";
}

TEST_F(TeamsTest, FriendsComeTogetherWhomeverTheyHaveHuntedWith) {
    Traveller& ben = SignIn(2);
    auto comeTogether = [&] {
        Ask(ada, CTeamInviteJoinTeam{.name = "Newcomer 2"});
        Answer(ben, "Newcomer 1", true);
        EXPECT_THAT(Members(ada), ElementsAre("Newcomer 1", "Newcomer 2"));
        EXPECT_EQ(Members(ben), Members(ada));
    };
    for (Traveller* who : {&ada, &ben})
        Ask(*who, CTeamCreateTeam{});
    comeTogether();
    Ask(ben, CTeamExitTeam{}); // and ada stays behind in her team
    comeTogether();

    Ask(ben, CTeamExitTeam{});
    auto& teams = server->Part<Teams>();
    World& there = server->Part<Sessions>().world;
    std::vector<Player*> companions;
    for (const Traveller* who : {&ada, &ben}) {
        auto& leader = *there.Find<Player>(who->self);
        while (teams.SizeOf(leader) < Teams::mostMembers)
            teams.Invite(leader, *companions.emplace_back(&there.AddBot(leader.place, 1)));
    }
    Ask(ben, CTeamApplyJoinTeam{.name = "Newcomer 1"});
    Ask(ada, CTeamReplyJoinTeam{.actorID = static_cast<uint32_t>(ben.self), .result = 1});
    Wait(1.5);
    EXPECT_THAT(Members(ben), ElementsAre("Newcomer 1", "Newcomer 2"));
    for (const Player* companion : companions)
        EXPECT_EQ(companion->team, 0u) << "they go";

    Traveller& cid = SignIn(3);
    Ask(cid, CTeamInviteJoinTeam{.name = "Newcomer 2"});
    EXPECT_THAT(cid.told, ElementsAre("Newcomer 2 is in a team already."));
}

TEST_F(TeamsTest, FriendsWhoHaveAskedEachOtherHearNoRefusalOnceTheyAreTogether) {
    Traveller& ben = SignIn(2);
    for (bool isYes : {false, true}) {
        Ask(ada, CTeamInviteJoinTeam{.name = "Newcomer 2"});
        Ask(ben, CTeamInviteJoinTeam{.name = "Newcomer 1"});
        Ask(ben, CTeamApplyJoinTeam{.name = "Newcomer 1"});
        Answer(ben, "Newcomer 1", true);
        Answer(ada, "Newcomer 2", isYes);
        Ask(ada, CTeamReplyJoinTeam{.actorID = static_cast<uint32_t>(ben.self), .result = isYes});
        EXPECT_THAT(Members(ben), ElementsAre("Newcomer 1", "Newcomer 2"));
        for (const Traveller* who : {&ada, &ben})
            EXPECT_THAT(who->told, testing::IsEmpty());
        Ask(ben, CTeamExitTeam{});
    }
}

TEST_F(TeamsTest, WhoAsksSomebodyWhoseLineIsBrokenHearsIt) {
    SignIn(2);
    travellers.pop_back(); // without a word
    Wait(1);
    Ask(ada, CTeamInviteJoinTeam{.name = "Newcomer 2"});
    Ask(ada, CTeamApplyJoinTeam{.name = "Newcomer 2"});
    Ask(ada, CDealSystemcRequestDeal{.entityName = "Newcomer 2"});
    EXPECT_THAT(ada.told, testing::AllOf(testing::SizeIs(3), testing::Each("Newcomer 2 is away for the moment.")));
}

TEST_F(TeamsTest, TheOneWhoHasAskedComesAndNotHisNamesake) {
    Tell("go 2001");
    Wait(1);
    Tell("team Ann");
    Answer(ada, "Ann", false);
    Tell("go 1003");
    Wait(1);
    Tell("team Ann");
    Answer(ada, "Ann", true);
    EXPECT_THAT(Members(ada), ElementsAre("Newcomer 1", "Ann"));
    EXPECT_NE(RunCommand(*server, "team Newcomer 1"), "") << "nobody invites himself";
}

} // namespace

} // namespace sandbox
