/*
 * Changes the main player or sends notices to his panel, then reads the labels, pictures and
 * colours of its widgets. Attributes reach the panel through the player, while notices and some
 * VIP levels are handed to the panel directly. The fixture also counts the event that tells that
 * the middle notice has gone.
 */
#include "client/hud/player/XMainPlayerInfo.h"
#include "client/ui/widgets/TweenColorEx.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/graphics/Display.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

class MainPlayerPanel : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        // Before the window opens, so that 340 is its first value and not a change that flashes.
        GiveYuanbao(340);
        OpenWindow(panel);
    }
    // The handler holds this, so it must be taken off before the fixture dies. It runs after tests
    // that never added it, too.
    void TearDown() override { XEventManager::SP().DelHandler(m_hear, EEvent::Notice_SystemMidFinish); }

    static void GiveYuanbao(uint32_t amount) {
        XDynamicAttrMgr changes;
        changes.Set(EPD::PROP_ACTOR_YUANBAO, amount);
        XMainPlayer::Get()->UpdateDynAttrs(changes);
    }
    static XUTMainPlayerInfo& Panel() {
        // The panel must exist by now; one of another type makes the cast throw.
        return dynamic_cast<XUTMainPlayerInfo&>(*XUIManager::SP().GetUIControl(panel));
    }
    static bool Flashes(const char* label) {
        return WidgetDriver::Find(label).GetComponent<TweenColorEx>()->IsEnabled();
    }
    // How often the middle notice has gone.
    void CountFaded() { XEventManager::SP().AddHandler(m_hear, {EEvent::Notice_SystemMidFinish}); }

    static constexpr int panel = EUIPanel::eMainPlayerInfo;
    static constexpr const char* line = "MainPlayerInfo/Line";
    int faded = 0;

private:
    // A member, because the same handler is needed to add it and to take it off.
    XEventManager::XGlobalEventHandler m_hear = [this](int, Arguments) { ++faded; };
};

TEST_F(MainPlayerPanel, FollowsHimAndFlashesWhatChanges) {
    XMainPlayer& player = *XMainPlayer::Get();
    constexpr const char* gold = "MainPlayerInfo/Gold";
    EXPECT_EQ(WidgetDriver::Text(gold), "340");
    EXPECT_FALSE(Flashes(gold)) << "he had it before";
    GiveYuanbao(360);
    EXPECT_EQ(WidgetDriver::Text(gold), "360");
    EXPECT_TRUE(Flashes(gold));

    // He changes while the panel is hidden, so showing it must fetch everything anew, and without
    // touching his health.
    Send(EEvent::UI_Hide, panel);
    player.SetName("Aelwen");
    player.SetLevel(32);
    player.VIPLevel = 3;
    int64_t hp = player.Hp();
    Send(EEvent::UI_Show, panel);
    EXPECT_EQ(player.Hp(), hp);
    EXPECT_EQ(WidgetDriver::Text("MainPlayerInfo/Name"), "Aelwen");
    EXPECT_EQ(WidgetDriver::Text("MainPlayerInfo/Level"), "32");
    EXPECT_EQ(WidgetDriver::Picture("MainPlayerInfo/SpriteVIP"), "11000192");
    // A level without a badge keeps the last picture; 0 hides it.
    Panel().LogicUI()->SetVIPLevel(7); // there is no badge for it
    EXPECT_EQ(WidgetDriver::Picture("MainPlayerInfo/SpriteVIP"), "11000192");
    Panel().LogicUI()->SetVIPLevel(0);
    EXPECT_FALSE(WidgetDriver::IsVisible("MainPlayerInfo/SpriteVIP"));
}

TEST_F(MainPlayerPanel, NoticesRunByAndAreGone) {
    // The line has children of its own, so the notices are counted on top of them.
    int alone = WidgetDriver::Find(line).ChildCount();
    Panel().SendSystemTopNotice("The ferry leaves at dusk.");
    Panel().SendSystemTopNotice("Mind the wolves.");
    StepFor(4);
    EXPECT_EQ(WidgetDriver::Find(line).ChildCount(), alone + 2);
    StepFor(14);
    EXPECT_EQ(WidgetDriver::Find(line).ChildCount(), alone);
}

TEST_F(MainPlayerPanel, NoticesStandInTheMiddleOfEveryScreen) {
    for (int width : {2340, 1280}) {
        Display::SetSize(width, width == 1280 ? 720 : 1080);
        // Gives the layout time to follow the new size before the notices are placed.
        StepFor(0.1);
        Panel().SendSystemTopNotice("Mind the wolves.");
        Panel().SendSystemMidNotice("Old Tusker stirs.", false);
        for (const char* notice : {line, "MainPlayerInfo/LabelSystemMidNotice"})
            EXPECT_NEAR(WidgetDriver::Find(notice).Position().x, 0, 0.01) << notice << " " << width;
    }
}

TEST_F(MainPlayerPanel, ANoticeThatComesWhileTheLastOneFadesStays) {
    constexpr const char* notice = "MainPlayerInfo/LabelSystemMidNotice";
    CountFaded();
    Panel().SendSystemMidNotice("Old Tusker stirs.", false);
    StepFor(5);
    // After 5 seconds the first notice is already fading; the second has to stop that and start at
    // full strength.
    EXPECT_LT(WidgetDriver::ColorOf(notice).a, 0.9f);
    Panel().SendSystemMidNotice("Old Tusker is here.", false);
    StepFor(3.5);
    EXPECT_EQ(WidgetDriver::Text(notice), "Old Tusker is here.");
    EXPECT_EQ(WidgetDriver::ColorOf(notice).a, 1);
    // The fade that was broken off must not report its end. The event comes once, for the second
    // notice, within 6.5 seconds of its start.
    EXPECT_EQ(faded, 0);
    StepFor(3);
    EXPECT_EQ(faded, 1);
}

} // namespace

} // namespace client
