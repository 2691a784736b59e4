/*
 * Checks how the bosses of a place are listed, counted down and walked to. The fixture fills small
 * tables and gives the player ways that note his goals instead of moving him. Tests pass return
 * times in with Report and load a place with EnterPlace, then read the outcome through Order, the
 * events of the side panel and the noted goals. Times are relative to the server's clock, which
 * the tests move by hand. A new order is in the list at once, but the rows on the panel follow
 * with the next Update.
 */
#include "client/features/activities/bosses/XChallengeBossManager.h"

#include <gmock/gmock.h>

#include "client/core/ask/SidePanel.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/XCfgMonster.h"
#include "tests/client/features/activities/NoWays.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;

constexpr int crypt = 3001, fields = 2001;

class Ways : public NoWays {
public:
    bool LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action) override {
        taken.push_back(fmt::format("{} {} in {} for {}", target.x, target.z, sceneId, action.m_nID));
        return true;
    }

    static inline std::vector<std::string> taken;
};

class XChallengeBossManagerTest : public testing::Test {
protected:
    XChallengeBossManagerTest() {
        test::FillTexts("11358\tBosses\n6037\tHere\n");
        // Bosses 2, 3 and 4 are the ones listed in crypt. Boss 5 stands there too but has another
        // BossType and stays out, as does boss 1 in fields. Monsters 7 and 8 belong to two bosses
        // each, so a monster's number alone doesn't tell which boss is meant.
        test::FillTable<XCfgBoss>("BossId int\tEntityID uint\tSceneId ushort\tBossType ushort\n"
                                  "1\t7\t2001\t2\n2\t7\t3001\t8\n3\t8\t3001\t8\n4\t9\t3001\t8\n5\t8\t3001\t2\n");
        test::FillTable<XCfgMonster>(
            "Entityid int\tName string\tLevel int\n7\tTusker\t15\n8\tVhal\t30\n9\tBrine\t16\n");
        // A boss is sought in the middle of his area: 10 to 20 and 20 to 40 give the goal 15 30.
        // Monster 9 has two areas in crypt, and the tests expect him to be sought in the first, at
        // 75 75.
        test::FillTable<XCfgRefreshMonster>(
            "SceneId int\tEntityId int\tMapx1 float\tMapy1 float\tMapx2 float\tMapy2 float\n"
            "2001\t7\t0\t0\t2\t2\n3001\t7\t10\t20\t20\t40\n3001\t8\t50\t50\t60\t60\n3001\t9\t70\t70\t80\t80\n"
            "3001\t9\t1\t1\t2\t2\n");
        // The first argument is 0 when the text holds complete rows, and 1 when it holds changes
        // to rows already shown.
        XEventManager::SP().AddHandler(
            [this](int, Arguments args) { told.push_back(args[0].ToText() + " " + args[1].As<std::string>()); },
            {EEvent::Activity_RightPanelInfo});
        ask::newWays.AnswerWith(
            [](XMainPlayer&) -> std::unique_ptr<IMainPlayerWays> { return std::make_unique<Ways>(); });
        player = std::make_unique<XMainPlayer>();
        XObjectManager::SP().SetMainPlayer(player.get());
        Ways::taken.clear();
    }

    // From now on in so many seconds, by boss.
    void Report(const std::vector<std::pair<int, int64_t>>& returns) const {
        // The short leftSecondFlush can't hold every time used here: 40'000 wraps to -25'536. The
        // list is expected to show 11:06:40 all the same, so it has to go by nFlushLongtime.
        std::vector<SBossSendBossInfo::BossesInfo_t> list;
        for (auto [boss, seconds] : returns)
            list.push_back({.leftSecondFlush = static_cast<int16_t>(seconds),
                            .BossId = boss,
                            .nFlushLongtime = static_cast<uint64_t>(GlobalData::G_ServerTime() + seconds)});
        bosses.HandleSendBossInfo({.BossesInfo = list});
    }
    static void EnterPlace(int scene) {
        // The id is set before the event, so handlers that ask the scene manager get the same
        // place as the event names.
        XSceneManager::SP().LoadedSceneId = scene;
        SendEvent(EEvent::Scene_LoadDone, scene);
    }
    std::vector<int> Order() const {
        std::vector<int> order;
        for (const auto& boss : bosses.BossDatasarray)
            order.push_back(boss->BossId);
        return order;
    }
    // What the side panel asks for once a second.
    std::vector<std::string> Update() {
        // Forgets earlier events, so that the result holds what this one update told.
        told.clear();
        ask::updateBossRows();
        return told;
    }

    CleanWorld world;
    XChallengeBossManager& bosses = XChallengeBossManager::SP();
    std::unique_ptr<XMainPlayer> player;
    std::vector<std::string> told;
};

TEST_F(XChallengeBossManagerTest, ListsThoseOfAPlaceInTheOrderOfTheirReturn) {
    Report({{2, 40'000}, {3, -10}, {4, 65}});
    EnterPlace(crypt);
    // Boss 3 is back already, 4 returns in 65 seconds and 2 in 40'000. The rows follow that order,
    // each 34 lower than the one before.
    EXPECT_THAT(Order(), ElementsAre(3, 4, 2));
    EXPECT_THAT(told,
                ElementsAre("0 0_label_-5.9_-13.1_[F0E6DC]Vhal$[F0E6DC]LV30[-]$[00FF00]Here[-] &BossIndex*0|"
                            "1_label_-5.9_-47.1_[F0E6DC]Brine$[F0E6DC]LV16[-]$[FF0000]00:01:05[-] &BossIndex*1|"
                            "2_label_-5.9_-81.1_[F0E6DC]Tusker$[F0E6DC]LV15[-]$[FF0000]11:06:40[-] &BossIndex*2|"));
    EXPECT_TRUE(ask::hasBossRows() && ask::isBossUp());
    // No load event has come yet, but the rows of the old place must already be gone.
    XSceneManager::SP().LoadedSceneId = fields; // which begins to load
    EXPECT_FALSE(ask::hasBossRows());
    EnterPlace(fields);
    EXPECT_FALSE(ask::hasBossRows() || ask::isBossUp());
}

TEST_F(XChallengeBossManagerTest, CountsOnWithoutAWordFromTheServer) {
    Report({{2, -10}, {3, -10}, {4, 2}});
    EnterPlace(crypt);
    GlobalData::SetG_ServerTime(GlobalData::G_ServerTime() + 1);
    // The change names row 2 by its key and has no position. The two bosses that are there already
    // need no change, so they are left out.
    EXPECT_THAT(Update(), ElementsAre("1 2_label_[F0E6DC]Brine$[F0E6DC]LV16[-]$[FF0000]00:00:01[-]|"));
    GlobalData::SetG_ServerTime(GlobalData::G_ServerTime() + 1);
    EXPECT_THAT(Update(), ElementsAre("1 2_label_[F0E6DC]Brine$[F0E6DC]LV16[-]$[00FF00]Here[-]|"));
    EXPECT_THAT(Update(), ElementsAre()) << "all are there";
}

TEST_F(XChallengeBossManagerTest, OneOfWhomNobodyKnowsIsNotThereAndStandsLast) {
    Report({{3, 100}});
    EnterPlace(crypt);
    // Bosses without a report keep the order of the table among themselves, behind one whose time
    // is known, even if he is still away.
    EXPECT_THAT(Order(), ElementsAre(3, 2, 4));
    EXPECT_THAT(told[0], testing::HasSubstr("$[BEB4AE]--:--:--[-] &BossIndex*1"));
    EXPECT_FALSE(bosses.CanShow() || ask::isBossUp());
    Report({{2, -1}, {3, -1}, {4, -1}});
    EXPECT_TRUE(bosses.CanShow() && ask::isBossUp());
    EXPECT_THAT(Update(), ElementsAre(testing::StartsWith("0 0_label_"))) << "all rows are new, though all are there";
}

TEST_F(XChallengeBossManagerTest, AFallIsThatOfTheBossAndNotOfItsKind) {
    Report({{1, -9}, {2, -9}, {3, -9}, {4, -9}});
    EnterPlace(crypt);
    auto fall = [this](int boss, int monster) {
        // The return lies so far ahead that the fallen boss must drop to the end of the list.
        bosses.HandlesSendBossStateChange(
            {.nBossId = boss, .nMonsterId = monster, .killerName = "Ann", .nFlushLongTime = uint64_t{1} << 40});
    };
    auto slain = [this] {
        std::vector<int> all;
        for (const auto& boss : bosses.MapBossDatasList) {
            if (boss->killerName == "Ann")
                all.push_back(boss->BossId);
        }
        return all;
    };
    fall(2, 7);
    // Boss 1 has the same monster and comes earlier in the table, so a search by monster would
    // have marked him.
    EXPECT_THAT(slain(), ElementsAre(2)) << "the first of its kind lives elsewhere";
    EXPECT_THAT(Order(), ElementsAre(3, 4, 2));
    EXPECT_THAT(Update(), ElementsAre(testing::StartsWith("0 0_label_-5.9_-13.1_[F0E6DC]Vhal")));
    fall(99, 9);
    // With an unknown boss number the monster decides: 9 belongs to boss 4. If that is unknown
    // too, as with 98, nothing changes.
    EXPECT_THAT(slain(), ElementsAre(2, 4)) << "a boss that the table lacks";
    fall(99, 98);
    EXPECT_THAT(slain(), ElementsAre(2, 4));
}

TEST_F(XChallengeBossManagerTest, ATapLeadsToWhomTheRowNamesAlsoAfterANewOrder) {
    Report({{2, 10}, {3, 20}, {4, 30}});
    EnterPlace(crypt);
    Report({{2, 40}});
    EXPECT_THAT(Order(), ElementsAre(3, 4, 2));
    // The list already starts with boss 3, but the panel still shows boss 2 in this row, so the
    // tap leads to monster 7. After Update the same row leads to monster 8. Row 3 doesn't exist
    // and is ignored, while seekBoss(1) takes the second of the new order, boss 4.
    ask::goToBossInRow(0);
    Update();
    ask::goToBossInRow(0);
    ask::goToBossInRow(3);
    ask::seekBoss(1);
    EXPECT_THAT(Ways::taken, ElementsAre("15 30 in 3001 for 7", "55 55 in 3001 for 8", "75 75 in 3001 for 9"));
}

TEST_F(XChallengeBossManagerTest, SeeksABossOnArrivalInItsPlaceAndNowhereElse) {
    EnterPlace(fields);
    // This list spans all places and follows the table, so boss 3 is found at index 2 although the
    // player is in fields.
    const auto& vhal = bosses.MapBossDatasList[2];
    // He is in another place, so the search waits for an arrival. Coming to 1003 drops it, and
    // reaching crypt afterwards starts nothing.
    bosses.ToFindBoss(vhal);
    EnterPlace(1003);
    EnterPlace(crypt);
    EXPECT_THAT(Ways::taken, ElementsAre()) << "he came elsewhere first";
    EnterPlace(fields);
    bosses.ToFindBoss(vhal);
    EnterPlace(crypt);
    bosses.ToFindBoss(vhal);
    bosses.FindMonsters(9, 1, vhal);
    EnterPlace(crypt);
    // Three requests give three ways: one on arrival, one made while already in crypt, and one for
    // monster 9. Loading crypt once more repeats none of them.
    EXPECT_THAT(Ways::taken, ElementsAre("55 55 in 3001 for 8", "55 55 in 3001 for 8", "75 75 in 3001 for 9"));
    EXPECT_EQ(bosses.nFindMonsterId, -1);

    EnterPlace(fields);
    Ways::taken.clear();
    bosses.ToFindBoss(vhal);
    // A waiting search lapses with time, so a late arrival in the right place no longer starts it.
    Frame::Step(61); // the server hasn't let him in
    EnterPlace(crypt);
    EXPECT_THAT(Ways::taken, ElementsAre()) << "he came by himself";
}

TEST_F(XChallengeBossManagerTest, ScriptsCountThePlacesOfAMonster) {
    EnterPlace(crypt);
    bosses.FindMonsters(9, -1, nullptr);
    // The length is the number of areas the table has for the monster, but just the first entry is
    // filled. Code that walks the array must expect empty entries. An unknown monster leaves it
    // with none.
    ASSERT_EQ(bosses.m_refreshMonsterarray.size(), 2u);
    EXPECT_EQ(bosses.m_refreshMonsterarray[0], bosses.NearestMonster);
    EXPECT_FALSE(bosses.m_refreshMonsterarray[1]);
    bosses.FindMonsters(99, -1, nullptr);
    EXPECT_TRUE(bosses.m_refreshMonsterarray.empty());
}

} // namespace

} // namespace client
