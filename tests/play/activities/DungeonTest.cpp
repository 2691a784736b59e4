// The crypt: its bosses, encouragement for sale, and the reward for who slays one of them.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/features/activities/bosses/XChallengeBossManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XFuBenManger.h"
#include "protocol/FuBen.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// The crypt is played from four sides: the list of bosses, the tabs beside it, the offers of
// encouragement and automatic combat; a last test takes one visit from its beginning to the reward
// and back. Most tests enter by command through EnterCrypt, but the last one starts the dungeon by
// request, since it has to return to where the player stood. Server data is changed directly where
// waiting or fighting would take too long.
constexpr int crypt = 3001, fields = 2001;
constexpr const char* encouragement = "Status/FigthEncourge";
constexpr int brine = 2830, mould = 2831, vhal = 3; // rows of the table Boss

// A row's number is joined to the end of this path. It is the place in the list, counted from 0,
// and not the number of the boss.
const std::string rows = "RightActivityPanelUI/MsgPanel/win/content/content_Scroll/Grid/BossIndex*",
                  offers = "FightEncourgeUI/Grid/";

class DungeonPlay : public Play {
protected:
    void EnterCrypt() {
        Enter("ada");
        Run("level 60");
        Go("3001 10 64");
    }
    static std::string Row(int row, const char* label) {
        return WidgetDriver::Text(rows + std::to_string(row) + label);
    }
    // Asks for the state of whichever dungeon the client believes it is in, so it makes sense
    // after entering.
    static FubenState State() { return XFuBenManger::SP().GetCurFubenState(XFuBenManger::SP().FubenId); }
    // The sign has to be there before it can be tapped, so this also proves that something is
    // still for sale.
    void OpenOffers() {
        WayIn::Await("the offers", [] { return WidgetDriver::IsVisible(encouragement); });
        WidgetDriver::Tap(encouragement);
        ASSERT_TRUE(Shows(EUIPanel::eFightEncourgeUI));
    }
    void TapYes() {
        WidgetDriver::Tap("FightEncourgeUI/yes");
        WayIn::StepFor(0.5);
    }
};

// Rows are sorted by the time of return. Vhal and Mould are set in the opposite order of their
// table numbers, so the sorting can't come from those.
TEST_F(DungeonPlay, AListTellsWhenEachBossReturnsAndLeadsThere) {
    EnterCrypt();
    // A time of -10 is already past, so this boss is here. 65 seconds are 00:01:05, and 40000 are
    // 11 hours, 6 minutes and 40 seconds; the checks leave out the last digits because time goes
    // on.
    Run(fmt::format("respawn {} -10", brine));
    Run(fmt::format("respawn {} 65", vhal));
    Run(fmt::format("respawn {} 40000", mould));
    // Both names are awaited, as the rows change places while the three times come in one after
    // another.
    WayIn::Await("the list", [] {
        return WidgetDriver::IsVisible(rows + "2") && Row(2, "/Name") == "Sister Mould" &&
               Row(1, "/Name") == "Vhal, Lord of the Crypt";
    });
    EXPECT_EQ(Row(0, "/State"), "Here now ");
    EXPECT_TRUE(Row(1, "/State").starts_with("00:01:0")) << Row(1, "/State");
    EXPECT_TRUE(Row(2, "/State").starts_with("11:06:")) << Row(2, "/State");
    // The client's clock jumps over the 65 seconds, so it has to see for itself that the boss is
    // due.
    GlobalData::SetG_ServerTime(GlobalData::G_ServerTime() + 65);
    WayIn::Await("his return", [] { return Row(1, "/State").starts_with("Here now"); });
    Send(EEvent::UI_Hide, EUIPanel::eRightActivityPanelUI); // as when he falls
    Send(EEvent::UI_Show, EUIPanel::eRightActivityPanelUI);
    // Long enough for the reopened list to count on, which must not bring back the old waiting
    // time.
    WayIn::StepFor(1.5);
    EXPECT_TRUE(Row(1, "/State").starts_with("Here now"));

    WidgetDriver::Tap(rows + "2");
    const XCfgRefreshMonster& spawn = *XChallengeBossManager::SpawnOf(mould, crypt);
    // The boss appears somewhere in a rectangle, and its middle is where the row should lead. The
    // map's y is z in the world.
    Vector3 middle((spawn.Mapx1() + spawn.Mapx2()) / 2, 0, (spawn.Mapy1() + spawn.Mapy2()) / 2);
    WayIn::Await("his arrival", [&] { return XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), middle) < 6; });
    Go("1003");
    EXPECT_TRUE(XChallengeBossManager::SP().BossDatasarray.empty());
}

// Team and bosses share one place, and the tabs decide between them. The bosses' window isn't
// hidden for the team but pushed beyond -300, and 0 means that it is back.
TEST_F(DungeonPlay, TheTabOfTheTeamShowsItInPlaceOfTheBosses) {
    auto panel = [] { return WidgetDriver::Find("RightActivityPanelUI").LocalPosition().x; };
    EnterCrypt();
    WayIn::Await("the bosses", [] { return WidgetDriver::IsVisible(rows + "0"); });
    EXPECT_FALSE(WidgetDriver::IsVisible("Companions/List/Alone"));
    WidgetDriver::Tap("Task2TeamUI/task_button/team_button");
    WayIn::Await("the team", [&] { return WayIn::Sees("Companions/List/Alone") && panel() < -300; });
    WidgetDriver::Tap("Task2TeamUI/task_button");
    WayIn::Await("the bosses", [&] { return !WayIn::Sees("Companions/List/Alone") && panel() == 0; });

    // With 0 here the tab must leave the bosses where they are. The value is put back below,
    // because the manager is shared with everything that follows.
    XMainUIManager::SP().m_btnStateArray[1] = 0; // as where this tab is another page of what the place tells
    WidgetDriver::Tap("Task2TeamUI/task_button/team_button");
    WayIn::StepFor(1);
    EXPECT_FALSE(WayIn::Sees("Companions/List/Alone"));
    EXPECT_EQ(panel(), 0);
    XMainUIManager::SP().m_btnStateArray[1] = 1;

    WidgetDriver::Tap("Task2TeamUI/task_button/team_button");
    // He signs out with the team's tab still chosen. The next entry must begin with the bosses,
    // and not with a tab remembered from before.
    SignOut();
    Enter("ada");
    WayIn::Await("the bosses, to which the tabs are turned again",
                 [&] { return WidgetDriver::IsVisible(rows + "0") && panel() == 0; });
}

// Two offers are bought, the roar and the cry, and the requests are counted after each tap on yes.
// Too little bound yuanbao leads to a question, and nothing is bought until it is confirmed.
TEST_F(DungeonPlay, EncouragementIsPaidWithBoundYuanbaoFirst) {
    EnterCrypt();
    Run("money coins 5000");
    Run("money yuanbao 30");
    Run("money bound-yuanbao 10");
    // Set last, so its arrival is taken to mean that the other sums are known too.
    WayIn::Await("his money", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_BIND_YUANBAO) == 10; });
    OpenOffers();
    EXPECT_EQ(WidgetDriver::Text("FightEncourgeUI/TotalInc"), "Your damage: +0%");
    Heard heard(sandbox.game);
    auto bought = [&] { return heard.All<CFuBenFightEncourgeReq>().size(); };
    WidgetDriver::Tap(offers + "diamon/toggle");
    TapYes();
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    EXPECT_EQ(WayIn::Box(), "You have too few bound yuanbao. Pay with unbound yuanbao?");
    EXPECT_EQ(bought(), 0u);
    WayIn::ConfirmBox();
    WayIn::Await("the roar", [] { return WidgetDriver::Text("FightEncourgeUI/TotalInc") == "Your damage: +25%"; });
    EXPECT_EQ(bought(), 1u);
    // The unbound yuanbao go down from 30 to 10, which shows that the confirmation really let them
    // be used.
    WayIn::Await("the price", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_YUANBAO) == 10; });

    // The count has to stay at 1: an offer that is used up must not be asked for again.
    TapYes(); // still the roar, of which there is no more
    EXPECT_EQ(bought(), 1u);
    WidgetDriver::Tap(offers + "gold/toggle");
    TapYes();
    // With both offers used up the window closes by itself, and the sign on the screen goes too.
    WayIn::Await("the end of all offers", [] { return !XUIManager::SP().IsShow(EUIPanel::eFightEncourgeUI); });
    EXPECT_EQ(bought(), 2u);
    WayIn::StepFor(0.5);
    EXPECT_FALSE(WidgetDriver::IsVisible(encouragement));

    // Leaving the crypt and coming back makes the offers available again.
    Go("2001 60 20");
    Go("3001 10 64");
    OpenOffers();
    // The sign is hidden while its window is open and returns when that is closed; the second
    // OpenOffers relies on this.
    EXPECT_FALSE(WidgetDriver::IsVisible(encouragement));
    WidgetDriver::Tap("FightEncourgeUI/close");
    OpenOffers(); // the sign waits again
    TapYes();
    WayIn::Await("a new cry", [&] { return bought() == 3; });
}

// Twelve frames a second make long steps, with which he might get stuck at a corner. He has up to
// 200 seconds of play to reach the second hall, judged by his position on the server.
TEST_F(DungeonPlay, AutomaticCombatGetsPastAllCornersOnAWeakPhoneToo) {
    constexpr double frame = 1.0 / 12;
    constexpr float secondHall = 52; // along x
    EnterCrypt();
    ::sandbox::Player& player = ServersPlayer();
    const auto& monsters = sandbox.game.Part<::sandbox::Sessions>().world.FindPlace(crypt)->monsters;
    XAutoFightManager::SP().SetIsAutoFight(true);
    for (double left = 200; left > 0 && player.position.x < secondHall; left -= frame) {
        // Restored in each frame, so that his death can't end a test which is about finding the
        // way.
        player.hp = player.strength.maxHp;
        // One blow is to be enough for each. The smaller of the two values is taken so that a
        // monster already at 0 isn't given life again.
        for (::sandbox::Monster* monster : monsters)
            monster->hp = std::min<int64_t>(monster->hp, 1);
        Frame::Step(frame);
    }
    EXPECT_GE(player.position.x, secondHall);
}

TEST_F(DungeonPlay, WhoSlaysABossHasHisRewardAndGoesBackWhereHeCameFrom) {
    Enter("ada");
    Run("level 60");
    Go("2001 60 20");
    FuBenFunction::StartFuBen(1, 0);
    AwaitPlace(crypt);
    WayIn::Await("the offers", [] { return WidgetDriver::IsVisible(encouragement); });
    EXPECT_EQ(State(), FubenState::Begin);
    // LeftTime holds the moment when the dungeon ends, not a duration: now and 900 seconds. The 15
    // allow for what has passed since he went in.
    EXPECT_NEAR(XFuBenManger::SP().LeftTime, Frame::Time() + 900, 15);
    Go("3001 30 78");
    const auto& monsters = XObjectManager::SP().GetEntityList(tagEntityType::enMonster);
    // He has to be in the client's list of monsters before he is struck down by command.
    WayIn::Await("the boss", [&] {
        return std::ranges::any_of(monsters, [](const auto& one) { return one.second->ObjectId == brine; });
    });
    Run("hurt Captain 100000");
    WayIn::Await("his reward", [] { return State() == FubenState::NotMessageBox; });
    EXPECT_GE(CountOf(41003), 2);
    // The newly slain boss is looked for at the end of the list, where the longest wait stands,
    // and must carry the name of the player.
    WayIn::Await("his name in the list", [] {
        const auto& last = XChallengeBossManager::SP().BossDatasarray.back();
        return last->BossId == brine && !last->IsUp() && last->killerName == XMainPlayer::Get()->Name();
    });
    FuBenFunction::GetFuBenMyFinishLeastTime();
    WayIn::Await("his time", [] { return XFuBenManger::SP().GetFuBenMyFinishLeastTime(1) != nullptr; });

    WidgetDriver::Tap("ActivityUI/fuben/Leave");
    AwaitPlace(fields); // without a question
    // Within three units of 60, 20, where he stood when he asked for the dungeon.
    EXPECT_LT(XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), {60, 0, 20}), 3);
    EXPECT_FALSE(XFuBenManger::SP().IsMeInFuben());
    EXPECT_FALSE(WidgetDriver::IsVisible(encouragement));
}

} // namespace

} // namespace client
