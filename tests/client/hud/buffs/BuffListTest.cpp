/*
 * Fills the player's buff list, opens the buff window and compares the rows, arrows and visibility
 * that the widgets end up with. Buffs come and go through the player's buff operations, uses left
 * come by event, and StepFor lets time pass in between. A test has to step after it changes buffs
 * under an open window, before it reads the rows again.
 */
#include <gmock/gmock.h>

#include "client/hud/buffs/XUTBuff.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

using testing::ElementsAre;

// Constant expressions, so that int16_t{harvest} below compiles without counting as narrowing.
constexpr int healing = 201, stunned = 302, battleCry = 401, battleRoar = 402, harvest = 403;

class BuffWindow : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        StepFor(3); // nothing may depend on the clock's start
    }
    static XBuffOper& Buffs() { return XMainPlayer::Get()->BuffOper(); }
    static void Open() { OpenWindow(EUIPanel::eBuffUI); }
    // Of all rows, from above.
    static std::vector<std::string> All(const char* part) {
        std::vector<std::string> texts;
        for (SceneObject* row : WidgetDriver::Find("BuffUI/scrollview/grid").Children()) {
            // Children() can still hold rows that are marked as destroyed; they would show up as
            // doubles or leftovers.
            if (!row->IsDestroyed())
                texts.push_back(row->Find(part)->GetComponent<Label>()->Text());
        }
        return texts;
    }
};

TEST_F(BuffWindow, TheListFollowsThePlayersBuffs) {
    Buffs().AddBuff(battleRoar, 100, 1);
    Buffs().AddBuff(healing, 65, 3);
    Buffs().AddBuff(battleCry, 0, 1);
    Buffs().AddBuff(stunned, 5, 1);
    Open();
    EXPECT_THAT(All("title"), ElementsAre("Stunned", "Healing", "Battle cry", "Battle roar"));
    EXPECT_EQ(All("desc")[1], "Restores 20 health a second. (3 times)");
    // The texts are already one second down: 65 seconds read 01:04 and 100 read 01:39. A duration
    // of 0 gives no time.
    EXPECT_THAT(All("lefttime"), ElementsAre("Ends in 00:04", "Ends in 01:04", "", "Ends in 01:39"));
    StepFor(10);
    testing::Matcher<std::string> aboutNow = testing::AnyOf("Ends in 00:54", "Ends in 00:55");
    // Stunned ran out after 5 seconds, but its row stays at 00:00 until RemoveBuff takes it away.
    EXPECT_THAT(All("lefttime"), ElementsAre("Ends in 00:00", aboutNow, "", testing::StartsWith("Ends in 01:")));

    for (int buff : {stunned, healing, battleCry, battleRoar}) {
        EXPECT_FALSE(WidgetDriver::IsVisible("BuffUI/other/nothing"));
        Buffs().RemoveBuff(static_cast<uint16_t>(buff));
    }
    StepFor(0.1);
    EXPECT_TRUE(All("title").empty());
    EXPECT_TRUE(WidgetDriver::IsVisible("BuffUI/other/nothing"));
}

TEST_F(BuffWindow, UsesLeftBelongToTheirBuff) {
    Buffs().AddBuff(harvest, 0, 1);
    Open();
    Send(EEvent::Buff_RereshLeftCount, int16_t{harvest}, 4);
    EXPECT_THAT(All("desc"), ElementsAre("4 more monsters give twice the experience."));
    // Neither a count for a buff he doesn't have nor a negative one may leave a trace: harvest
    // keeps its 4, and healing comes with its plain text.
    Send(EEvent::Buff_RereshLeftCount, int16_t{healing}, 9);
    Send(EEvent::Buff_RereshLeftCount, int16_t{harvest}, -1);
    Buffs().AddBuff(healing, 60, 1); // makes the list anew
    StepFor(0.1);
    EXPECT_THAT(All("desc"), ElementsAre("Restores 20 health a second.", "4 more monsters give twice the experience."));
}

TEST_F(BuffWindow, ArrowsTellThatTheListGoesOn) {
    for (int buff : {healing, 202, 203, 301, stunned, battleCry, battleRoar, 501, 502})
        Buffs().AddBuff(static_cast<uint16_t>(buff), 0, 1);
    Open();
    auto drag = [](float pixels) {
        WidgetDriver::PressAt({640, 360});
        WidgetDriver::Move({0, pixels}, 10);
        StepFor(0.3); // so that it doesn't coast
        WidgetDriver::Release();
        StepFor(0.5);
    };
    // After 100 pixels the list still counts as being at its top, after 400 it is in between, and
    // after 700 at its end.
    drag(100);
    EXPECT_FALSE(WidgetDriver::IsVisible("BuffUI/other/uparrow"));
    EXPECT_TRUE(WidgetDriver::IsVisible("BuffUI/other/downarrow"));
    drag(300);
    EXPECT_TRUE(WidgetDriver::IsVisible("BuffUI/other/uparrow"));
    drag(300);
    EXPECT_FALSE(WidgetDriver::IsVisible("BuffUI/other/downarrow"));
}

TEST_F(BuffWindow, APressBesideItClosesIt) {
    Open();
    WidgetDriver::TapAt({640, 400});
    StepFor(0.2);
    EXPECT_TRUE(XUIManager::SP().IsShow(EUIPanel::eBuffUI));
    WidgetDriver::TapAt({60, 400});
    StepFor(0.2);
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eBuffUI));
}

} // namespace

} // namespace client
