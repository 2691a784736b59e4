// Rows that somebody has taken out of their tables: the log names them, and the game goes on without them.
#include "protocol/ActivitySystem.h"
#include "protocol/HuntTreasure.h"
#include "sandbox/systems/activities/Dungeon.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgDart.h"
#include "tables/XCfgFubenConfig.h"
#include "tables/XCfgHuntShow.h"
#include "tables/XCfgPrisonScene.h"
#include "tests/client/tables/TextTable.h"
#include "tests/sandbox/systems/PlayTest.h"

namespace sandbox {

namespace {

using namespace client;

class MissingRows : public PlayTest {};

// A program of its own, since tables stay as they were first read.
TEST_F(MissingRows, AreToldAndEndNothing) {
    static constexpr int crypt = 3001;
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    auto play = [this] {
        GameData::LoadTables();
        test::FillTable<XCfgPrisonScene>("id int\n");
        test::FillTable<XCfgFubenConfig>("FbId int\tFbTime int\n2\t1200\n");
        test::FillTable<XCfgHuntShow>("libId int\topenserverDays int[]\n1\t5,6\n");
        test::FillTable<XCfgDart>("Quality int\n");
        Traveller& ada = SignIn(1);
        Tell("level 30");
        Tell(fmt::format("go {}", crypt));
        Wait(1);
        ada.Send(CHuntTreasureHuntTreasureReq{.huntID = 1});
        Wait(1);
        ada.Send(CActivitySystemStartActorDart{});
        Wait(1);
        const Player& player = *server->Part<Sessions>().All().back()->player;
        std::exit(ada.place == crypt && VisitOf(player).dungeon == 0 ? 0 : 1);
    };
    EXPECT_EXIT(
        play(), testing::ExitedWithCode(0),
        "PrisonScene has no row 1(.|\n)*FubenConfig has no row 1(.|\n)*HuntShow: no row has prizes for day 1(.|\n)*"
        "Dart has no rows");
}

} // namespace

} // namespace sandbox
