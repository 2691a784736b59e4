// The status bar while somebody plays.
#include "protocol/Skill.h"
#include "tests/play/Heard.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Checks two things on the status bar: the delay it shows follows the lag of the server, and
// gathering starts by itself with a single request.
TEST_F(Play, TheStatusBarTellsHowSlowTheLineIs) {
    constexpr const char* label = "Status/systeminfo/qiangdu";
    Enter("ada");
    WayIn::Await("an answer", [] { return !WidgetDriver::Text(label).empty(); });
    // Reads the leading digits and stops at the unit.
    auto shown = [] { return std::stoi(WidgetDriver::Text(label)); };
    EXPECT_LT(shown(), 200);
    Run("lag 600");
    WayIn::Await("a slower one", [&] { return shown() >= 200; });
    EXPECT_NEAR(shown(), 600, 100);
    Run("lag 20000");
    StepFor(30);
    // Taken from the label itself, so the colour mark is compared too. The number stays at 1996
    // though the lag is 20000.
    EXPECT_EQ(WidgetDriver::Find(label).GetComponent<Label>()->Text(), "[C80000]1996ms");
}

// It takes longer than the button waits.
TEST_F(Play, AHerbIsGatheredByItselfButOnce) {
    Enter("ada");
    Run("go 2001 40 28");
    WayIn::Await("a herb", [] { return WidgetDriver::IsVisible("Status/GatherIcon"); });
    Heard heard(sandbox.game);
    StepFor(4.5);
    EXPECT_EQ(heard.All<CSkillStartGather>().size(), 0u);
    WayIn::Await("his work", [] { return WidgetDriver::IsVisible("Status/gather/slider"); });
    Send(EEvent::Show_Gather, true, 8.0f); // as if this one took longer
    // Still within the 8 s just set, and no second request may have gone out.
    StepFor(7.5);
    EXPECT_EQ(heard.All<CSkillStartGather>().size(), 1u);
}

} // namespace

} // namespace client
