// From the first word to the fall of Old Tusker, by tapping only where the finger points.
#include "client/features/tutorial/XGuideManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Plays quests 3001 to 3012 using only taps that the screen asks for. For each quest
// FollowTheFinger steps a second at a time and taps the announcement or the finger until LastQuest
// reaches its number. A death on the way goes through GetUp, and Situation describes the state
// when the time runs out.
class Newcomer : public Play {
protected:
    static int LastQuest() {
        // An answer that is no number becomes -1, which is below every quest, so the waiting goes
        // on.
        return ScriptRuntime::Current()->Run("return QuestManager.Last()").To<int>().value_or(-1);
    }
    static bool Points() {
        // The guide window can be open while its arrow is hidden, and only a visible arrow counts.
        return XUIManager::SP().IsShow(EUIPanel::eGuideUI) && WidgetDriver::IsVisible("GuideUI/arrow");
    }
    static bool Announces() { return XUIManager::SP().IsShow(EUIPanel::eFunctionOpenUI); }

    // What he was about, for whoever has to find out why nothing went on.
    static std::string Situation() {
        const XMainPlayer& player = *XMainPlayer::Get();
        std::string open;
        for (int panel : XUIManager::SP().Panels())
            open += XUIManager::SP().IsShow(panel) ? std::to_string(panel) + " " : "";
        const XCfgGuide* step = XGuideManager::SP().GetCurGudieCfg();
        return fmt::format("step {} in {} at {:.0f}, {:.0f} with {} hit points, {}, windows {}", step ? step->id() : 0,
                           XSceneManager::SP().LoadedSceneId, player.Position().x, player.Position().z, player.Hp(),
                           ScriptRuntime::Current()->Run("return QuestManager.State()").ToText(), open);
    }

    // Wolves sometimes win. Whoever pays goes on where he fell.
    void GetUp() {
        constexpr const char* here = "ReliveUI/anniulv";
        // The money comes first, because the button used below has its price.
        Run("money yuanbao 20");
        WayIn::Await("his return", [] {
            if (WayIn::Sees(here))
                WidgetDriver::Tap(here);
            return !XMainPlayer::Get()->IsDead() && !WayIn::Sees(here);
        });
    }

    // Until that quest is done.
    void FollowTheFinger(int quest) {
        constexpr int longestWay = 300; // seconds
        // Counts the seconds since the last tap or return. Both set it to 0, so a long quest
        // passes as long as no single pause reaches 300.
        for (int waited = 0; LastQuest() < quest; ++waited) {
            WayIn::Await("the place", [] { return !ask::isLoadingScene(); });
            ASSERT_LT(waited, longestWay) << "nothing points the way to the end of " << quest << ": " << Situation();
            StepFor(1);
            if (XMainPlayer::Get()->IsDead()) {
                GetUp();
                waited = 0;
            }
            if (!Announces() && !Points())
                continue;
            // When both are there, the announcement is tapped first.
            WidgetDriver::Tap(Announces() ? "FunctionOpenUI/bg" : "GuideUI/click/Sprite");
            waited = 0;
        }
    }
};

TEST_F(Newcomer, FindsHisWayToOldTuskerByTheFingerAlone) {
    Enter("ada");
    Run("quests 0");
    WayIn::Await("his first quest", [] { return LastQuest() == 0; });
    // A failed ASSERT_LT leaves only FollowTheFinger, so the loop itself has to check for it.
    for (int quest = 3001; quest <= 3012 && !HasFatalFailure(); ++quest) {
        FollowTheFinger(quest);
        // Quest 3005, for example, must leave him at level 5 or higher.
        EXPECT_GE(XMainPlayer::Get()->Level(), quest - 3000);
    }
}

} // namespace

} // namespace client
