// The buttons with which the player fights.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/combat/skill_bar/XUTSkill.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Skill.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

constexpr int roar = 9202; // of another shape

// Checks the bar from two sides: Bar() gives the skills and slots behind the buttons, and Path()
// the widgets as the player sees and taps them. SetUp enters as ada and waits until the bar is
// open, which Bar() relies on.
class SkillBarTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        WayIn::Await("the skill bar", [] { return XUIManager::SP().IsShow(EUIPanel::eSkillUI); });
        WayIn::StepFor(1);
    }
    static XSkillUI& Bar() {
        // Nothing is checked on the way, so this may be used only while the bar's control exists.
        return *dynamic_cast<XUTSkill*>(XUIManager::SP().GetUIControl(EUIPanel::eSkillUI))->LogicUI();
    }
    // An empty button counts as skill 0, so it can be compared like the others.
    static int Shown(int slot) { return Bar().SkillAt(slot) ? Bar().SkillAt(slot)->SkillID() : 0; }
    // The lock is an object of its own on the button: while it is active, the button is locked.
    static bool IsLocked(int slot) { return Bar().GetActiveSkillSlot(slot)->Owner().IsActive(); }
    static std::string Path(int slot) { return "SkillUI/skill/skill" + std::to_string(slot); }
    static bool Announces() { return XUIManager::SP().IsShow(EUIPanel::eSkillOpenUI); }
};

// The button stays locked until the announcement has ended; before that a tap gives a notice
// instead of a cast.
TEST_F(SkillBarTest, ANewSkillFliesToItsButtonWhichThenCasts) {
    ToldNotices notices;
    ASSERT_TRUE(IsLocked(1));
    EXPECT_EQ(WidgetDriver::Text(Path(1) + "/active/label"), "5");
    WidgetDriver::Tap(Path(1));
    EXPECT_EQ(notices.Count(), 1u) << "he has yet to learn it";

    Run("level 5");
    WayIn::Await("the announcement", Announces);
    const SceneObject& icon = WidgetDriver::Find("SkillOpenUI/RootWin/icon");
    Vector3 button = WidgetDriver::Find(Path(1)).Position();
    float nearest = 1;
    // Notes how near the icon comes to the button while the announcement is up. Whether it is
    // still open is asked first, so the icon isn't read after its window has closed.
    WayIn::Await("its end", [&] {
        if (!Announces())
            return true;
        nearest = std::min(nearest, glm::distance(icon.Position(), button));
        return false;
    });
    EXPECT_LT(nearest, 0.2f) << "half the screen is 1 high";
    EXPECT_FALSE(IsLocked(1));

    Heard heard(sandbox.game);
    WidgetDriver::Tap(Path(1));
    WayIn::Await("the cast", [&] { return !heard.All<CSkillUseSkill>().empty(); });
    EXPECT_EQ(heard.All<CSkillUseSkill>()[0].skillID, Shown(1));
    WayIn::StepFor(0.2);
    EXPECT_EQ(WidgetDriver::Text(Path(1) + "/Label"), FormatText("{0}", Bar().SkillAt(1)->SkillCDTime));
    WayIn::Await("the end of its rest", [] { return !WidgetDriver::IsVisible(Path(1) + "/cd"); });
}

TEST_F(SkillBarTest, WhoClosesTheAnnouncementHasHisSkillsAtOnce) {
    Run("level 8");
    WayIn::Await("the announcement", Announces);
    // The skill is cast while its button is still locked, so its rest begins unseen. Once the lock
    // is gone, the label has to show the rest that is already running.
    XSkillSpellManager::SP().spellSkill(Bar().SkillAt(2)); // as automatic combat may
    WayIn::StepFor(0.1);
    EXPECT_FALSE(WidgetDriver::IsVisible(Path(2) + "/Label")) << "the lock stands there";
    PressBack();
    EXPECT_FALSE(Announces());
    // Level 8 brings two skills, and closing the announcement must unlock both, not just the one
    // being shown.
    EXPECT_FALSE(IsLocked(1));
    EXPECT_FALSE(IsLocked(2));
    EXPECT_TRUE(IsLocked(3));
    WayIn::StepFor(0.1);
    EXPECT_TRUE(WidgetDriver::IsVisible(Path(2) + "/Label"));
}

TEST_F(SkillBarTest, AnotherShapeLendsItsSkillsWhileHisOwnRest) {
    // Noted before the change, to recognise his own skill when it returns to the button.
    int own = Shown(1);
    Run("level 5");
    WayIn::Await("the announcement", Announces);
    PressBack();
    WidgetDriver::Tap(Path(1));
    WayIn::Await("his cast", [] { return WidgetDriver::IsVisible(Path(1) + "/cd"); });
    Run("transform");
    WayIn::Await("other buttons", [] { return Shown(2) == roar; });
    EXPECT_FALSE(IsLocked(2));
    EXPECT_TRUE(IsLocked(5)) << "it is empty";
    EXPECT_FALSE(WidgetDriver::Find(Path(1)).IsActive()) << "it would be the common attack again";
    Run("transform off");
    WayIn::Await("his own", [own] { return Shown(1) == own; });
    WayIn::StepFor(0.1);
    // The rest has to go on while he wears the other shape; swapping the skills must neither end
    // it nor hide it.
    EXPECT_TRUE(WidgetDriver::IsVisible(Path(1) + "/cd")) << "it still rests";
    EXPECT_FALSE(IsLocked(1));
    EXPECT_TRUE(IsLocked(2));
}

TEST_F(SkillBarTest, SkillsThatComeLateFillEveryButton) {
    int before = Shown(1);
    ::sandbox::Character& kept = ServersPlayer().Kept();
    // Picks a class that surely differs from the present one: 1 becomes 2, and any other becomes
    // 1.
    kept.vocation = kept.vocation == 1 ? 2 : 1;
    kept.skills.clear();
    Run("level 2");
    SkillFunction::GetSkillList();
    WayIn::Await("other skills", [before] { return Shown(1) != before; });
    // The icons may arrive after the skills themselves, so they are awaited separately.
    WayIn::Await("their icons", [] { return !Bar().GetSkillSlot(0)->PictureName().empty(); });
    EXPECT_EQ(Bar().GetSkillSlot(0)->PictureName(), XMainPlayer::Get()->CommonAttack.at(0)->IconID());
}

TEST_F(SkillBarTest, ButtonsStandWhereTheyStood) {
    for (const char* path : {"SkillUI/skill/skill3", "SkillUI/skill/commonattack"}) {
        const SceneObject& button = WidgetDriver::Find(path);
        Vector3 place = button.LocalPosition();
        // Taps so often that any shift a press left behind would add up; the place is then
        // compared exactly.
        for (int i = 0; i < 100; ++i)
            WidgetDriver::Tap(path);
        EXPECT_EQ(button.LocalPosition(), place);
    }
}

TEST_F(SkillBarTest, SkillsAreRaisedForCoins) {
    constexpr int skills = 61720; // a window
    ::sandbox::Player& player = ServersPlayer();
    // Enough for one level but not for the next, so the dot has to go out after a single raise.
    player.Kept().coins = 1000;
    player.changes |= ::sandbox::Fighter::Money;
    Run("level 12");
    WayIn::Await("the announcement", Announces);
    PressBack();
    const SceneObject& dot = WidgetDriver::Find("Functions/List/Buttons/61720/flag");
    EXPECT_TRUE(dot.IsActive());
    OpenWindow(skills);
    EXPECT_EQ(WidgetDriver::Text("Skills/Detail/State"), "Lv.1 of 3");
    WidgetDriver::Tap("Skills/Raise");
    WayIn::Await("the next level", [] { return WidgetDriver::Text("Skills/Detail/State") == "Lv.2 of 3"; });
    // The level and the coins may arrive one after the other, and the dot can be judged only when
    // both are there.
    WayIn::Await("the price", [] { return XMainPlayer::Get()->Coin() < 1000; });
    EXPECT_FALSE(dot.IsActive()) << "he has too few coins for another";
    WidgetDriver::Tap("Skills/Rows/Row5");
    EXPECT_FALSE(WidgetDriver::Find("Skills/Raise").IsActive()) << "he has yet to learn it";
}

TEST_F(SkillBarTest, TheSwitchTurnsAutomaticCombatOnAndOff) {
    for (bool isOn : {true, false}) {
        WidgetDriver::Tap("SkillUI/autofight");
        EXPECT_EQ(XAutoFightManager::SP().IsAutoFight(), isOn);
        // The part that shows names what the next tap will do: "off" while automatic combat is on,
        // and "on" while it is off.
        EXPECT_EQ(WidgetDriver::IsVisible("SkillUI/autofight/off"), isOn);
        EXPECT_EQ(WidgetDriver::IsVisible("SkillUI/autofight/on"), !isOn);
    }
}

} // namespace

} // namespace client
