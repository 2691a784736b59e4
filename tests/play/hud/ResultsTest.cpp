// What activities tell at their end, and what the player answers.
#include "client/hud/notices/hints/MountWindow.h"
#include "client/protocol/Hear.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XFuBenManger.h"
#include "engine/graphics/meshes/LineRenderer.h"
#include "protocol/ActivitySystem.h"
#include "protocol/FuBen.h"
#include "protocol/MountsSystem.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

bool Sees(const char* part) {
    return WayIn::Sees((std::string("SystemHit/") + part).c_str());
}

// Each case tells one result, perhaps moves him to another dungeon while the panel is up, and
// counts the quit requests that follow once it has gone.
TEST_F(Play, AResultLeavesOnlyTheDungeonInWhichItAppeared) {
    Enter("ada");
    Heard heard(sandbox.game);
    auto lost = [] {
        Hear<SActivitySystemActivityEndTip>::Tell({.endSeconds = 2, .bgName = "guardfail", .desc = "The tower fell."});
    };
    auto won = [] { Hear<SActivitySystemActivityEndTip>::Tell({.endSeconds = 2, .bgName = "guardsucceed"}); };
    auto gained = [] { Hear<SActivitySystemSendPassionAreaTotalGet>::Tell({.Value1 = "+100", .endSeconds = 2}); };
    // The columns are the message, the dungeon when it came, the dungeon when the panel goes, and
    // the requests expected. A lost fight in 7 ends in one request if he is still in 7, and in
    // none if he is in 8 by then. A won one asks for nothing, and neither does a gain outside any
    // dungeon (0).
    const struct {
        void (*tell)();
        int dungeon, later;
        size_t requests;
    } cases[] = {{lost, 7, 7, 1},   {lost, 7, 8, 0},   {won, 7, 7, 0},
                 {gained, 7, 7, 1}, {gained, 7, 8, 0}, {gained, 0, 0, 0}};
    for (const auto& [tell, dungeon, later, requests] : cases) {
        // What the case before has sent must not count for this one.
        heard.Forget();
        XFuBenManger::SP().FubenId = dungeon;
        tell();
        // The cast turns the lambda into the function pointer that the table holds, so the
        // comparison tells which panel to watch.
        const char* panel = tell == static_cast<void (*)()>(gained) ? "PassionAreaTotalGet" : "ActivityEnd";
        WayIn::Await("the result", [panel] { return Sees(panel); });
        XFuBenManger::SP().FubenId = later;
        WayIn::Await("its end", [panel] { return !Sees(panel); });
        // Gives a request time to reach the server; without it, a wrong one might come after the
        // count.
        StepFor(0.3);
        std::vector<CFuBenRequestQuitFuBen> heardNow = heard.All<CFuBenRequestQuitFuBen>();
        EXPECT_EQ(heardNow.size(), requests) << panel << dungeon << later;
        // The first half guards the index, as most cases expect an empty list.
        EXPECT_TRUE(heardNow.empty() || heardNow[0].fubenId == dungeon);
    }
    // The manager is shared, so the last dungeon is taken back.
    XFuBenManger::SP().FubenId = 0;
}

TEST_F(Play, CatchingAMountTakesItsLineAway) {
    Enter("ada");
    Run("spawn 103");
    Heard heard(sandbox.game);
    Hear<SMountsSystemOpenMountWin>::Tell({.isOpen = 1, .winType = 2});
    StepFor(0.5);
    WidgetDriver::Tap("SystemHit/MountWin/btn");
    EXPECT_FALSE(Sees("MountWin"));
    auto lines = [] { return Scene::FindComponents<CatchLine>().size(); };
    WayIn::Await("the line", [&] { return lines() == 1; });
    auto* line = Scene::FindComponents<CatchLine>()[0]->GetComponent<LineRenderer>();
    WayIn::Await("both its ends", [line] { return line->points.size() == 2; });
    // The line loses what it leads to while the catch is still under way. The pointer from above
    // is still good here, because the CatchLine goes with the catch, which is awaited below.
    XObjectManager::SP().RemoveAllObject(false);
    StepFor(0.1);
    EXPECT_TRUE(line->points.empty()) << "it leads nowhere";
    WayIn::Await("the catch", [&] { return !heard.All<CMountsSystemCatchMount>().empty(); });
    EXPECT_EQ(lines(), 0u);
}

} // namespace

} // namespace client
