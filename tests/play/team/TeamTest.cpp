// Playing together: how a team comes about, and what it is good for.
#include "protocol/Team.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/features/team/XTeamManager.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "sandbox/systems/team/Teams.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Plays teams from the invitation to the parting, with bots as companions. An invitation raises an
// icon, the icon opens a box, and the answer goes to the server, whose word then changes the count
// in XTeamManager and the label on the tab. Tests therefore wait for the count and do not read it
// right after a tap. Where the request itself matters, Heard keeps what the server received. The
// later tests cover the two tabs beside the quests, which turn, open windows or change pages,
// depending on the place.
constexpr const char *icon = "Status/ApplyJoinTeam", *accept = "TeamInvitation/panel/Accept",
                     *refuse = "TeamInvitation/panel/Refuse", *words = "TeamInvitation/panel/Words";
constexpr const char *quests = "Task2TeamUI/task_button", *team = "Task2TeamUI/task_button/team_button",
                     *teamLabel = "Task2TeamUI/task_button/team_button/team_label";

// Holds the two steps that the tests share, answering an invitation and waiting for the number of
// members.
class Team : public Play {
protected:
    static int Count() { return XTeamManager::SP().GetTeamMemberCount(); }
    // Waits for exactly this number. A wait for 0 is met at once by somebody without a team, so it
    // tells something only after a team was there.
    static void AwaitCount(int count) {
        WayIn::Await("the team", [count] { return Count() == count; });
    }
    // Goes the whole way from the invitation to the answer, with accept or refuse as the button.
    // The assertion leaves just this method when it fails, not the test that called it.
    void Answer(const std::string& who, const char* button) {
        ASSERT_EQ(Run("team " + who), "");
        WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
        StepFor(0.3);
        WidgetDriver::Tap(icon);
        WayIn::Await("the box", [button] { return WayIn::Sees(button); });
        StepFor(0.3);
        // The name must stand there as it is written, even one such as [b]Ann that looks like
        // markup.
        EXPECT_TRUE(WidgetDriver::Text(words).starts_with(who)) << WidgetDriver::Text(words);
        WidgetDriver::Tap(button);
        // Without this wait, the next call could take the old icon for its own.
        WayIn::Await("no icon", [] { return !WayIn::Sees(icon); });
    }
};

TEST_F(Team, BotsComeAndFightForWhoLeadsThem) {
    Enter("ada");
    Run("level 20");
    Go("2001");
    EXPECT_EQ(Count(), 0);
    // A refusal comes first, so that the next invitation also shows that refusing left nothing
    // behind.
    Answer("Bo", refuse);
    EXPECT_EQ(Count(), 0);
    Answer("[b]Ann", accept);
    AwaitCount(2);
    EXPECT_TRUE(XTeamManager::SP().IsMeCaptain()) << "bots would rather follow";
    Answer("Cid", accept);
    AwaitCount(3);
    WayIn::Await("the tab", [] { return WidgetDriver::Text(teamLabel) == "Team x3"; });
    std::optional<std::vector<lua::PlayerInfo>> members = XTeamManager::SP().GetTeamList();
    ASSERT_TRUE(members);
    // Ann was the first to join him and so stands at index 1.
    EXPECT_EQ((*members)[1].m_name, "[b]Ann");
    EXPECT_TRUE(XTeamManager::SP().IsHeInMyTeam((*members)[1].m_handle));
    EXPECT_FALSE(XTeamManager::SP().IsHeInMyTeam(5));

    // They fight whatever has turned on him, and it counts for him.
    int64_t before = XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_EXP);
    Run("spawn 105 10");
    WayIn::Await("the prize", [&] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_EXP) != before; });
    Go("1003");
    WayIn::Await("the tab", [] { return WidgetDriver::Text(teamLabel) == "Team x3"; });
    // The handle comes from the list read before the journey, so she has to be the same entity to
    // the client in the new place.
    WayIn::Await("Ann to follow", [&] { return XObjectManager::SP().GetPlayer((*members)[1].m_handle) != nullptr; });
}

TEST_F(Team, WhatBecomesOfItWhileHisLineIsBrokenIsToldAfterwards) {
    Enter("ada");
    Answer("Ann", accept);
    AwaitCount(2);
    // He leaves on the server's side while nothing can reach the client. The count still stands at
    // 2 there, and falls to 0 only if he is told after his return.
    WhileHisLineIsBroken([this] { sandbox.game.Part<::sandbox::Teams>().Leave(ServersPlayer()); });
    AwaitCount(0);
}

// A client that starts afresh knows no team, so both the count and the label must come from what
// the server tells it on entry.
TEST_F(Team, WhoStartsAnewReadsHowManyTheyAre) {
    Enter("ada");
    Answer("Ann", accept);
    AwaitCount(2);
    StartAgain();
    Enter("ada");
    AwaitCount(2);
    // Read without another wait: the label has to be right as soon as the count is.
    EXPECT_EQ(WidgetDriver::Text(teamLabel), "Team x2");
}

// Two ask at once, and one asks again while the box is open. Which of them the box names is left
// open; the answer must carry that same name.
TEST_F(Team, TheAnswerGoesToWhoeverIsNamed) {
    Enter("ada");
    Heard heard(sandbox.game);
    Run("team Bo");
    Run("team Ann");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    StepFor(0.3);
    WidgetDriver::Tap(icon);
    WayIn::Await("the box", [] { return WayIn::Sees(accept); });
    Run("team Bo"); // he asks once more
    StepFor(0.3);
    // Read directly before the tap, with no frame in between, so it is what the player agreed to.
    std::string named = WidgetDriver::Text(words);
    WidgetDriver::Tap(accept);
    WayIn::Await("the answer", [&] { return !heard.All<CTeamReplyInviteJoinTeam>().empty(); });
    std::string answered(heard.All<CTeamReplyInviteJoinTeam>()[0].name);
    EXPECT_TRUE(named.starts_with(answered)) << named << " " << answered;
}

// The icon must still be there after 50 seconds and go by itself later. Its going counts as a
// refusal, which is sent so that whoever asked does not wait.
TEST_F(Team, AnInvitationLapses) {
    Enter("ada");
    Heard heard(sandbox.game);
    Run("team Ann");
    WayIn::Await("the icon", [] { return WayIn::Sees(icon); });
    StepFor(50);
    EXPECT_TRUE(WayIn::Sees(icon));
    WayIn::Await("its end", [] { return !WayIn::Sees(icon); });
    WayIn::Await("an answer", [&] { return !heard.All<CTeamReplyInviteJoinTeam>().empty(); });
    EXPECT_EQ(heard.All<CTeamReplyInviteJoinTeam>()[0].isAccept, 0);
}

TEST_F(Team, ItsWindowDoesWhatItsButtonsSay) {
    Enter("ada");
    Heard heard(sandbox.game);
    Run("bots 1");
    OpenWindow(EUIPanel::eTeamMainUI);
    // Waits until the button can be seen and then a little longer, since several of them appear
    // only after the server has answered the tap before.
    auto tap = [](const char* button) {
        WayIn::Await(button, [button] { return WayIn::Sees(button); });
        StepFor(0.3);
        WidgetDriver::Tap(button);
    };
    tap("Team/Begin");
    AwaitCount(1);
    tap("Team/Strangers/Row1/Invite");
    AwaitCount(2);
    tap("Team/Members/Row2");
    tap("Team/Appoint");
    WayIn::Await("the request", [&] { return heard.All<CTeamSetToBeCaptain>().size() == 1; });
    // Rows count from 1 and the list from 0, so Row2 is the member at index 1.
    EXPECT_EQ(heard.All<CTeamSetToBeCaptain>()[0].actorID, XTeamManager::SP().GetTeamList()->at(1).m_actorID);
    // The row chosen above still holds. That he can dismiss her also shows that he leads the team
    // after all.
    tap("Team/Dismiss");
    AwaitCount(1);
    // Leaving asks first, so the count may fall only after the box is confirmed.
    tap("Team/Leave");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    StepFor(0.3);
    WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    AwaitCount(0);
}

// The first tap on a tab turns to it, and a tap on the one already turned to opens its large
// window. The same is tried with both tabs.
TEST_F(Team, TheTabsTurnAndThenOpen) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eTaskAndTeamUI));
    ASSERT_TRUE(Shows(EUIPanel::eTaskUI));
    WidgetDriver::Tap(team);
    WayIn::Await("no quests", [] { return !XUIManager::SP().IsShow(EUIPanel::eTaskUI); });
    WayIn::Await("the companions", [] { return WayIn::Sees("Companions/List/Alone"); });
    StepFor(0.3);
    WidgetDriver::Tap(team);
    ASSERT_TRUE(Shows(EUIPanel::eTeamMainUI));
    StepFor(0.3);
    WidgetDriver::Tap("Team/close-btn");
    StepFor(0.5);
    WidgetDriver::Tap(quests);
    ASSERT_TRUE(Shows(EUIPanel::eTaskUI));
    StepFor(0.3);
    WidgetDriver::Tap(quests);
    EXPECT_TRUE(Shows(EUIPanel::eQuestUI));
}

TEST_F(Team, NoQuestsStandBesideATalk) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eTaskUI));
    // The reference follows the list as it fills, so the wait below sees people who arrive later.
    const auto& people = XObjectManager::SP().GetEntityList(tagEntityType::enNpc);
    WayIn::Await("somebody", [&] { return !people.empty(); });
    dynamic_cast<XNpc&>(*people.begin()->second).ClickNpcCallBack();
    ASSERT_TRUE(Shows(EUIPanel::eNpcDialog));
    // This event makes the tabs anew and could bring the quests back over the talk. The half
    // second gives them time to appear wrongly.
    Send(EEvent::Activity_BtnState_Change); // as when he comes back after a broken line
    StepFor(0.5);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eTaskUI));
    Send(EEvent::UI_Hide, EUIPanel::eNpcDialog);
    EXPECT_TRUE(Shows(EUIPanel::eTaskUI));
}

TEST_F(Team, TheTabsTurnPagesWhereThePlaceTellsSomething) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eTaskUI));
    // Two named pages take the place of quests and team. The second name lands on the team's
    // label, which has no number then.
    XMainUIManager::SP().m_btnStateArray = {1, 0};
    XMainUIManager::SP().m_btnNameArray = {"Bosses", "Hints"};
    Send(EEvent::Activity_BtnState_Change);
    WayIn::Await("no quests", [] { return !XUIManager::SP().IsShow(EUIPanel::eTaskUI); });
    EXPECT_EQ(WidgetDriver::Text(teamLabel), "Hints");
    // Static because the handler stays registered when the test is over, and must not write into a
    // local that is gone. It is cleared in case the test runs more than once.
    static std::vector<std::string> sent;
    sent.clear();
    // Both events write their first argument into the same list, so their order among each other
    // is checked too.
    XEventManager::SP().AddHandler([](int, Arguments args) { sent.push_back(args[0].ToText()); },
                                   {EEvent::Activity_Page_Show, EEvent::TweenPos});
    constexpr const char* arrow = "Task2TeamUI/task_button/task_icon";
    // Taps on quests, team, team, quests give the pages 0, 1, 1, 0, and the two on the arrow give
    // True and then False.
    for (const char* button : {quests, team, team, quests, arrow, arrow}) {
        WidgetDriver::Tap(button);
        StepFor(0.8);
    }
    EXPECT_EQ(sent, (std::vector<std::string>{"0", "1", "1", "0", "True", "False"}));
    // A second tap on the same tab opens the team's window in other places; here it must just show
    // its page again.
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eTeamMainUI));
}

TEST_F(Team, WhoLeadsInvitesAndAllOthersApply) {
    Enter("ada");
    Heard heard(sandbox.game);
    XPlayerListManager& players = XPlayerListManager::SP();
    // Does what choosing a player and then the team entry of his menu does. The same choice must
    // lead to different requests, depending on whether he has a team.
    auto act = [&](const std::string& name) {
        players.Choose(0, name);
        players.Process(static_cast<int>(PlayerAction::Team));
    };
    act("Bea");
    WayIn::Await("16/3", [&] { return heard.All<CTeamApplyJoinTeam>().size() == 1; });
    Answer("Ann", accept);
    AwaitCount(2);
    act("Bea");
    WayIn::Await("16/1", [&] { return heard.All<CTeamInviteJoinTeam>().size() == 1; });
    // The second choice has become an invitation and nothing else, so the number of applications
    // stays at one.
    EXPECT_EQ(heard.All<CTeamApplyJoinTeam>().size(), 1u);

    // Another character knows nothing of it, and an open window goes quietly.
    Run("bots 3");
    OpenWindow(EUIPanel::eTeamMainUI);
    WayIn::Await("strangers", [] { return WayIn::Sees("Team/Strangers/Row1"); });
    // The window is open and full of strangers when the account is left, so it has to close
    // without stumbling over lists that are being emptied.
    XLogicWorld::SP().ReStartAccount();
    EXPECT_EQ(Count(), 0);
    Enter("bram");
    EXPECT_FALSE(WayIn::Sees(icon));
    // No number beside the word: nothing of the first character's team may remain for the second.
    EXPECT_EQ(WidgetDriver::Text(teamLabel), "Team");
}

} // namespace

} // namespace client
