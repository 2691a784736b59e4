/*
 * Checks how the settings manager joins three sources: a script module that knows which boxes are
 * ticked, tables that list what can be picked up, and events from outside. The fixture fills the
 * tables before the manager exists, and a test starts the script module only if it needs one. A
 * ticked box is set in the script first and then told to the manager, which applies it to
 * monsters, players or sound.
 */
#include "client/features/settings/XSettingManager.h"

#include <gmock/gmock.h>

#include "client/app/PlatformSDKInterface.h"
#include "client/core/ask/PickUpLevels.h"
#include "client/core/XEventManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/world/entities/AutoFight.h"
#include "engine/phone/ScriptedPhone.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/XCfgSetting.h"
#include "tests/client/combat/casting/Fighting.h"
#include "tests/client/tables/TextTable.h"

namespace client {

namespace {

using testing::ElementsAre;

class SettingsTest : public Fighting {
protected:
    // Before the manager is made, which reads them.
    static bool FillTables() {
        test::FillTable<XCfgSetting>("id int\titemclass int\titemid int\tjob int\tlevel int\tzhuan int\n"
                                     "1\t5\t\t\t1\n2\t5\t\t\t5\t2\n3\t7\t40001\t1\t10\t1\n4\t7\t40001\n");
        test::FillTexts("3063\tLevel {0}\n3064\tCircle {0}\n3306\tf|e|d|c|b|a\n");
        return true;
    }
    // The phone side is global, so the scripted one must not stay behind for the next test.
    ~SettingsTest() override { Phone::SetSide(nullptr); }

    // As the game's scripts would have them, with boxes in `on`.
    void StartModule(const std::string& more = "") {
        scripts = std::make_unique<engine::ScriptRuntime>([](std::string_view) { return std::nullopt; });
        // A box that was not set is nil in the table, and "or false" turns that into a real
        // boolean, since other types are not taken as an answer. Further functions in `more`
        // follow the comma inside the same module table.
        scripts->Run("on = {} XSettingManager = { CIsCheckInSettingUI = function(box) return on[box] or false end," +
                     more + "}");
    }
    void Tick(CheckFlag box, bool isOn) {
        // The script gets the new state first, so the manager finds it if it asks the module
        // during the call below.
        scripts->Run("on[" + std::to_string(static_cast<int>(box)) + "] = " + (isOn ? "true" : "false"));
        settings.SetGameFunctionOpen(box, isOn);
    }

    std::unique_ptr<engine::ScriptRuntime> scripts;
    // Must stay declared above settings: members are initialised in this order, and SP() may
    // create the manager.
    [[maybe_unused]] const bool m_isFilled = FillTables();
    XSettingManager& settings = XSettingManager::SP();
};

TEST_F(SettingsTest, WithoutAModuleNothingIsSet) {
    EXPECT_FALSE(settings.IsCheckInSettingUI(CheckFlag::AllAutoPickUp));
    EXPECT_FALSE(settings.IsChatCheckInSettingUI(ChatCheckFlag::WorldChat));
    EXPECT_FALSE(settings.IsCheckInTeamUI(TeamCheckFlag::AutoAcceptTeamApply));
    EXPECT_FALSE(settings.IsEntityNeedToHide(Add(slime, 3)));
    // Without a module the slider reads below zero, so callers can't take it for a share between 0
    // and 1.
    EXPECT_EQ(settings.GetSliderValue(SettingFlag::HpSetting), -0.01f);
    EXPECT_EQ(settings.GetQualityBySliderValue(), 5);
    StartModule("CIsTeamCheckInSettingUI = function() return 1 end");
    EXPECT_FALSE(settings.IsCheckInTeamUI(TeamCheckFlag::AutoAcceptTeamApply)) << "a number is no answer";
}

TEST_F(SettingsTest, HiddenMonstersLeaveBossesAndPlayersInSight) {
    StartModule();
    XMonster &monster = Add(slime, 3), &king = Add(boss, 4), &image = Add(slime, 5);
    // A monster of this race stands for an absent player: it follows the box for other players and
    // ignores the one for monsters.
    image.SetRace(XMonster::offlinePlayer);
    auto& ann = Add<XPlayer>(0, 6, tagEntityType::enActor);
    auto seen = [&] {
        return std::vector{monster.AttVisible(), king.AttVisible(), image.AttVisible(), ann.AttVisible()};
    };
    Tick(CheckFlag::HideMonster, true);
    EXPECT_THAT(seen(), ElementsAre(false, true, true, true));
    // Asking for visibility must not override the box that hides the monster.
    monster.SetVisible(true);
    EXPECT_FALSE(monster.AttVisible()) << "whoever comes back stays hidden";
    Tick(CheckFlag::CloseOtherPlayer, true);
    EXPECT_THAT(seen(), ElementsAre(false, true, false, false));
    EXPECT_TRUE(player->AttVisible());
    // Each box frees only its own kind: the monster returns while the image and Ann stay hidden.
    Tick(CheckFlag::HideMonster, false);
    EXPECT_THAT(seen(), ElementsAre(true, true, false, false));
    Tick(CheckFlag::CloseOtherPlayer, false);
    EXPECT_THAT(seen(), ElementsAre(true, true, true, true));
}

TEST_F(SettingsTest, MusicAndSoundsFallSilentApart) {
    auto silent = [] { return static_cast<int>(XAudioManager::SP().MuteType); };
    settings.SetGameFunctionOpen(CheckFlag::CloseYinXiao, true);
    settings.SetGameFunctionOpen(CheckFlag::CloseMusic, true);
    // The mute state is a sum of bits, music 1 and sounds 2, so both give 3 and turning music back
    // on leaves 2. The box for other effects changes neither bit.
    EXPECT_EQ(silent(), 3);
    settings.SetGameFunctionOpen(CheckFlag::CloseMusic, false);
    EXPECT_EQ(silent(), 2);
    settings.SetGameFunctionOpen(CheckFlag::CloseOtherEffect, true);
    EXPECT_EQ(silent(), 2);
}

TEST_F(SettingsTest, ListsWhatItsTableOffers) {
    NewDictionary levels = ask::pickUpLevels();
    // Levels come first, then circles as 1000 plus their number, each in table order. Rows 2 and 3
    // thus give 5 and 10, then 1002 and 1001; level 1 of the first row is not offered.
    EXPECT_THAT(levels.Keys(), ElementsAre(Value(5), Value(10), Value(1002), Value(1001)));
    EXPECT_EQ(levels[1001].ToText(), "Circle 1");
    // The class list holds one entry per row, so an item with two rows appears twice, but its
    // details come from row 3 alone.
    EXPECT_THAT(settings.m_itemClassDic[7], ElementsAre(40001, 40001));
    EXPECT_EQ(settings.m_itemInfoDic[40001].id, 3) << "the first row counts";
}

TEST_F(SettingsTest, EachLossOfHealthHasTheModuleLookOnce) {
    StartModule("CAutoEatMedicine = function() looks = (looks or 0) + 1 end");
    auto looks = [this] { return scripts->Global("looks").To<int>().value_or(0); };
    // The losses come at 0 and 0.5 seconds. There is no look at 1.4, one by 1.7 and two by 2.2, so
    // the second loss neither restarts nor swallows the wait of the first.
    ask::careForHealth();
    StepFor(0.5);
    ask::careForHealth();
    StepFor(0.9);
    EXPECT_EQ(looks(), 0);
    StepFor(0.3);
    EXPECT_EQ(looks(), 1);
    StepFor(0.5);
    EXPECT_EQ(looks(), 2);
}

TEST_F(SettingsTest, AGuestBindsHisAccountWithoutATraceInTheLog) {
    auto phone = std::make_shared<ScriptedPhone>();
    std::vector<std::string> asked;
    phone->Answer("openActivity", [&](Arguments args) {
        asked.push_back(args[0].ToText());
        return Value();
    });
    Phone::SetSide(phone);
    // The text is split at the bars. Fewer than three parts start nothing, and a fourth part is
    // ignored, so just the last text reaches the phone.
    for (const char* text : {"", "bind|guest", "bind|guest|g-4711|more"})
        SendEvent(EEvent::GetInfoToBindAccount, text);
    EXPECT_THAT(asked, ElementsAre(R"({"type":"bind","login_type":"guest","guest_id":"g-4711"})"));
    EXPECT_TRUE(world.log.Has("login_type = guest"));
    // Looks for a piece of the id, so that a partly logged id would be noticed as well.
    EXPECT_FALSE(world.log.Has("4711"));
}

} // namespace

} // namespace client
