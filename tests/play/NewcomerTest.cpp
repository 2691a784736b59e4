// A newcomer's first quests, played by tapping only where the finger points.
#include "client/features/tutorial/XGuideUI.h"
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
    static bool PointsSomewhere() {
        return WidgetDriver::IsVisible("GuideUI/arrow") || WidgetDriver::IsVisible("FunctionOpenUI/bg");
    }
    // Until that quest is done.
    void FollowTheFinger(int quest) {
        while (LastQuest() < quest) {
            WayIn::Await("the finger", [&] { return PointsSomewhere() || LastQuest() >= quest; });
            StepFor(0.6);
            if (WidgetDriver::IsVisible("FunctionOpenUI/bg"))
                WidgetDriver::Tap("FunctionOpenUI/bg");
            else if (WidgetDriver::IsVisible("GuideUI/arrow"))
                WidgetDriver::Tap("GuideUI/click/Sprite");
            StepFor(0.2);
        }
    }
};

TEST_F(Newcomer, IsLedThroughHisFirstQuests) {
    Enter("ada");
    Run("quests 0");
    FollowTheFinger(3001);
    EXPECT_EQ(XMainPlayer::Get()->Level(), 2);
    FollowTheFinger(3002);
    EXPECT_EQ(XMainPlayer::Get()->Level(), 3);
}

} // namespace

} // namespace client
