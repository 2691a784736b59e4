// The attribute page of the character window, and the points that one spends there.
#include "client/features/character/attributes/XUIPropertyPage.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/widgets/ProgressBar.h"
#include "protocol/ScriptMiscSystem.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

// Drives the attribute window through taps and compares its texts with the player's values on the
// client. Points are set on the server by command, planned in the window's rows, sent with one
// button, and shown as spent only when the server's answer is back. The fixture holds the widget
// paths and the waits that bridge the time until then. Since two players take turns in one client,
// the last test also checks that nothing of the first is shown to the second.
const std::string attributes = "PropertyPage/basicPanel/", points = "PropertyPage/addattrPanel/";
constexpr int warrior = 1, mage = 2;

class AttributePage : public Play {
protected:
    // The player that is in the world belongs to that class from now on.
    void Become(int vocation) {
        ::sandbox::Player& player = ServersPlayer();
        // Writes the class into the server's own record, without any message from the client. The
        // change flag on the next line marks his looks as altered, and the wait ends when the
        // client has the new class.
        player.Kept().vocation = vocation;
        player.changes |= ::sandbox::Fighter::Looks;
        WayIn::Await("his class", [=] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_VOCATION) == vocation; });
    }
    static void Open() {
        Send(EEvent::UI_Show, EUIPanel::eRolePropUI);
        WayIn::Await("the attributes", [] { return WayIn::Sees((attributes + "Grid1/0").c_str()); });
        WayIn::StepFor(0.3); // it fades in
    }
    static void OpenPoints() {
        Open();
        WidgetDriver::Tap("PropertyPage/panel/topToggle/addattr");
    }
    static std::string Counts() {
        std::string counts;
        // Each number is followed by a blank, the last one too, which is why the expected texts
        // end in a blank.
        for (int row = 0; row < 4; ++row)
            counts += WidgetDriver::Text(points + "grid/" + std::to_string(row) + "/count") + " ";
        return counts;
    }
    static std::string Row(int row, const std::string& part) {
        return WidgetDriver::Text(points + "grid/" + std::to_string(row) + "/" + part);
    }
    // Polls, because these texts change only after the server has answered. Path and text together
    // name the wait, so a failure tells which one it was.
    static void AwaitText(const std::string& path, const std::string& text) {
        WayIn::Await((path + " " + text).c_str(), [&] { return WidgetDriver::Text(path) == text; });
    }
};

TEST_F(AttributePage, APlayerSpendsHisPointsAsHisClassDoes) {
    Enter("ada");
    // The class comes first, because the proposed split and the labels below depend on it.
    Become(mage);
    Run("points 10");
    WayIn::Await("ten points", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_PROP_POINT) == 10; });
    OpenPoints();
    EXPECT_TRUE(WidgetDriver::IsVisible("PropertyPage/panel/topToggle/addattr/flag"));
    WidgetDriver::Tap(points + "grid/0/add");
    EXPECT_EQ(Counts(), "1 0 0 0 ");
    EXPECT_EQ(WidgetDriver::Text(points + "top/value"), "9");
    // The proposal replaces what was planned by hand: the 1 in the first row is gone, and 0 + 5 +
    // 4 + 1 uses all ten points.
    WidgetDriver::Tap(points + "top/btn");
    EXPECT_EQ(Counts(), "0 5 4 1 ");
    EXPECT_EQ(Row(1, "addattr/attr1/Label") + Row(1, "addattr/attr1/add"), "Magic+5-9");
    EXPECT_EQ(Row(2, "addattr/attr2/Label") + Row(2, "addattr/attr2/add"), "Mana+40");
    // Down to 4, back to 5 with the point that was freed, and then nothing is left for the second
    // add.
    WidgetDriver::Tap(points + "grid/1/sub");
    WidgetDriver::Tap(points + "grid/1/add");
    WidgetDriver::Tap(points + "grid/1/add");
    EXPECT_EQ(Counts(), "0 5 4 1 ") << "there are no more";

    Heard heard(sandbox.game);
    WidgetDriver::Tap(points + "sure");
    // A second tap right after the first must not send the points again, as the single message
    // below shows.
    WidgetDriver::Tap(points + "sure");
    // The 5 is the server's answer. Only after it can the plan be expected to stand at zero again.
    AwaitText(points + "grid/1/attr/value", "5");
    EXPECT_EQ(Row(1, "addattr/attr1/value"), "5-9");
    EXPECT_EQ(WidgetDriver::Text(points + "top/value") + " of " + Counts(), "0 of 0 0 0 0 ");
    auto sent = heard.All<CScriptMiscSystemSetBaseProp>();
    ASSERT_EQ(sent.size(), 1u);
    // The fields are compared in the order of the rows: the plan 0 5 4 1 has to arrive as exactly
    // these four values.
    EXPECT_EQ(std::tie(sent[0].physic, sent[0].brain, sent[0].sprit, sent[0].quick), std::tuple(0, 5, 4, 1));
    WayIn::Await("no dot", [] { return !WidgetDriver::IsVisible("PropertyPage/panel/topToggle/addattr/flag"); });
}

TEST_F(AttributePage, TheServerRefusesPointsThatOneDoesNotHave) {
    Enter("ada");
    Run("points 3");
    // He has 3 points. This asks for 4; the next asks for 5 and -3, whose sum of 2 would pass if
    // only the sum were checked. The third adds up to 2^32, which is 0 in 32 bits, so a sum that
    // wraps round would look free.
    ScriptMiscSystemFunction::SetBaseProp(4, 0, 0, 0);
    ScriptMiscSystemFunction::SetBaseProp(5, -3, 0, 0);
    ScriptMiscSystemFunction::SetBaseProp(INT32_MAX, INT32_MAX, 2, 0);
    // The only request he can afford. It goes last, so its effect shows that the others have been
    // dealt with, and 3 - 2 leaves the 1 point checked below.
    ScriptMiscSystemFunction::SetBaseProp(1, 0, 0, 1);
    WayIn::Await("the answer", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_QUICK) == 1; });
    EXPECT_EQ(XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_PHYSIC), 1);
    EXPECT_EQ(XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_PROP_POINT), 1);
}

TEST_F(AttributePage, FollowsAFightThatGoesOnBehindIt) {
    Enter("ada");
    Open();
    auto* bar = WidgetDriver::Find(attributes + "slider").GetComponent<ProgressBar>();
    EXPECT_EQ(bar->Value(), 0);
    // The page is already open when the level and the experience change, so every text below has
    // to be renewed without opening it again.
    int64_t before = XMainPlayer::Get()->MaxHp();
    Run("level 3");
    WayIn::Await("more health", [&] { return XMainPlayer::Get()->MaxHp() > before; });
    EXPECT_EQ(WidgetDriver::Text(attributes + "Grid1/0/value"), std::to_string(XMainPlayer::Get()->MaxHp()));
    Run("spawn 104");
    WayIn::Await("a wolf", [] { return !XObjectManager::SP().GetEntityList(tagEntityType::enMonster).empty(); });
    Run("hurt Grey 100000");
    WayIn::Await("some experience", [&] { return bar->Value() > 0; });
    EXPECT_EQ(WidgetDriver::Text(attributes + "slider/exp"),
              std::to_string(XMainPlayer::Get()->Exp()) + "/" + std::to_string(XMainPlayer::Get()->MaxExp()));
}

TEST_F(AttributePage, BelongsToWhoeverPlaysNow) {
    // The dot counts as lit while its tip has at least one reference. The manager is reached
    // through a singleton, not through a player, so a sign-out has to clear what it holds.
    auto isDotLit = [] { return XIconTipManager::SP().GetIconTipBy(tagIconTip::enRolePropAdd)->GetRef() > 0; };
    auto signOut = [] { SignOut(); };
    Enter("bea");
    Become(mage);
    Run("points 2");
    WayIn::Await("her dot", isDotLit);
    signOut();

    Enter("ada");
    Become(warrior);
    // Bea left with two unspent points and a lit dot, and none of that may reach Ada.
    EXPECT_FALSE(isDotLit());
    Run("worldlevel 21");
    Open();
    EXPECT_EQ(WidgetDriver::Text(attributes + "Grid1/2/Label"), "Attack");
    AwaitText(attributes + "Grid2/12/value", "30.0%"); // 20 levels behind, in the server's list
    for (int line = 0; line < 16; ++line) {
        std::string path = attributes + (line < 6 ? "Grid1/" : "Grid2/") + std::to_string(line);
        EXPECT_FALSE(WidgetDriver::Text(path + "/Label").empty() || WidgetDriver::Text(path + "/value").empty())
            << line;
    }
    WidgetDriver::Tap(attributes + "shijie");
    EXPECT_EQ(WidgetDriver::Text(attributes + "shijiePanel/Label3"), "You gain more experience: 30%");
    signOut();

    Enter("bea");
    // Checked without a wait: her points are still unspent, so the dot has to be lit once she is
    // in.
    EXPECT_TRUE(isDotLit());
    OpenPoints();
    WidgetDriver::Tap(points + "top/btn");
    // One point in this row gives a fifth of what five gave in the first test: 5-9 becomes 1-1.8.
    EXPECT_EQ(Row(1, "addattr/attr1/add"), "+1-1.8");
    WidgetDriver::Tap("PropertyPage/panel/topToggle/attr");
    EXPECT_EQ(WidgetDriver::Text(attributes + "Grid1/2/Label"), "Magic");
}

} // namespace

} // namespace client
