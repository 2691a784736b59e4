// A newcomer's first quests, played by tapping only where the finger points.
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class Newcomer : public Play {
protected:
    static int LastQuest() {
        return ScriptRuntime::Current()->Run("return QuestManager.Last()").To<int>().value_or(-1);
    }
    static bool Points() {
        return XUIManager::SP().IsShow(EUIPanel::eGuideUI) && WidgetDriver::IsVisible("GuideUI/arrow");
    }
    static bool Announces() { return XUIManager::SP().IsShow(EUIPanel::eFunctionOpenUI); }

    // Until that quest is done.
    void FollowTheFinger(int quest) {
        constexpr int longestWay = 300; // seconds
        for (int waited = 0; LastQuest() < quest; ++waited) {
            ASSERT_LT(waited, longestWay) << "nothing points the way to the end of " << quest;
            StepFor(1);
            if (!Announces() && !Points())
                continue;
            WidgetDriver::Tap(Announces() ? "FunctionOpenUI/bg" : "GuideUI/click/Sprite");
            waited = 0;
        }
    }
};

TEST_F(Newcomer, IsLedThroughHisFirstQuests) {
    Enter("ada");
    Run("quests 0");
    WayIn::Await("his first quest", [] { return LastQuest() == 0; });
    for (int quest = 3001; quest <= 3006 && !HasFatalFailure(); ++quest) {
        FollowTheFinger(quest);
        EXPECT_GE(XMainPlayer::Get()->Level(), quest - 2999);
    }
}

} // namespace

} // namespace client
