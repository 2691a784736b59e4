// Where a quest leads its player to fight: he can win there.
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/features/activities/list/XActivityWinManager.h"
#include "client/features/chat/strip/ChatLinks.h"
#include "client/slots/ItemFunc.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/XCfgMonster.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class Hunting : public Play {
protected:
    static void Script(const std::string& words) { ScriptRuntime::Current()->Run(words); }
    // He can take the one behind it.
    void HaveDone(int quest) {
        Run(fmt::format("quests {}", quest));
        WayIn::Await("the quest", [quest] {
            return ScriptRuntime::Current()->Run(fmt::format("return QuestManager.Last() == {}", quest)).To<bool>() ==
                   true;
        });
    }
    // Until he is old enough for Edda's quest.
    void Hunt(int level) {
        constexpr int crypt = 3013;
        Enter("ada");
        Run(fmt::format("level {}", level));
        HaveDone(crypt);
        Go("2001 64 60");
        GoOnHunting();
    }
    static void GoOnHunting() {
        const XAutoFightManager& fight = XAutoFightManager::SP(); // on his way there it still knows his last prey
        Script("QuestManager.Go()");
        WayIn::Await("his prey", [&] { return fight.IsAutoFight() && fight.FightMonsterID() > 0; });
    }
    const ::sandbox::Place& Around() {
        return *sandbox.game.Part<::sandbox::Sessions>().world.Standing(ServersPlayer().place);
    }
};

TEST_F(Hunting, WhoIsTooYoungForAQuestIsLedWhereAllAreBelowHisLevel) {
    constexpr int crypt = 3013, edda = 3014, levelOfEdda = 20, fields = 2001;
    constexpr float sight = 12;
    Enter("ada");
    Run("level 14");
    HaveDone(crypt);
    Go("2001 64 60");
    for (int level = 14; level < 25; ++level) {
        if (level == levelOfEdda)
            HaveDone(edda);
        Run(fmt::format("level {}", level));
        WayIn::Await("his level", [level] { return XMainPlayer::Get()->Level() == level; });
        GoOnHunting();
        EXPECT_EQ(ServersPlayer().place, fields);
        int count = 0;
        for (const ::sandbox::Monster* monster : Around().monsters) {
            if (glm::distance(monster->position, ServersPlayer().position) > sight)
                continue;
            ++count;
            EXPECT_LT(monster->level, level) << monster->row->Name();
        }
        EXPECT_GT(count, 0) << "at level " << level;
    }
}

TEST_F(Hunting, ButtonsLeadHimAwayForGoodEvenDuringABlow) {
    constexpr int boarHunt = 1;
    struct Way {
        const char* name;
        void (*tap)();
        Vector3 goal;
    };
    const Way ways[] = {
        {"an activity", [] { XActivityWinManager::SP().EnterActivity(boarHunt); }, {95, 0, 97}},
        {"a link", [] { FollowChatLink(HyperlinksType::LuaHandler, R"(@GoTo\Scene=2001\X=60\Y=20)"); }, {60, 0, 20}},
    };
    Hunt(16);
    Run("activity 1 1");
    for (const Way& way : ways) {
        auto isThere = [&] { return XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), way.goal) < 4; };
        GoOnHunting();
        WayIn::Await("his blow", [] { return XMainPlayer::Get()->IsSpelling(); });
        way.tap();
        WayIn::Await(way.name, isThere);
        WayIn::StepFor(10);
        EXPECT_TRUE(isThere()) << way.name;
    }
}

TEST_F(Hunting, AMapLeadsHimFromThereToItsTreasure) {
    auto maps = [] { return CountOf(GlobalData::DigTreasureItemID); };
    Hunt(16);
    Run("speed 12");
    Give(GlobalData::DigTreasureItemID);
    ItemFunc::UseItem(Things().GetItemByID(GlobalData::DigTreasureItemID), 1);
    WayIn::Await("the question", [] { return !WayIn::Box().empty(); });
    ASSERT_TRUE(StepUntil([] { return XMainPlayer::Get()->IsSpelling(); }));
    WayIn::ConfirmBox();
    WayIn::Await("the treasure", [&] { return maps() == 0; });
}

TEST_F(Hunting, WhoeverGrowsWhileHeReadsHuntsOnWhereHeIs) {
    constexpr int bag = EUIPanel::eRolePropUI;
    const XAutoFightManager& fight = XAutoFightManager::SP();
    Hunt(16);
    int prey = fight.FightMonsterID();
    OpenWindow(bag);
    Run("level 17");
    for (int second = 0; second < 10; ++second) {
        WayIn::StepFor(1);
        ASSERT_TRUE(fight.IsAutoFight() && fight.FightMonsterID() == prey) << "after " << second;
    }
    Send(EEvent::UI_Hide, bag);
    WayIn::Await("stronger prey", [&] { return fight.IsAutoFight() && fight.FightMonsterID() > prey; });
}

TEST_F(Hunting, AfterTheLastQuestHeReadsWhatOpensNextAndOnlyATapLeadsHim) {
    const std::string quest = "QuestList/Quest", stonehaven = "1002", hall = "3002";
    constexpr int fields = 2001;
    Enter("ada");
    for (auto [level, place] : {std::pair(27, "Duelling Ring"), {30, "Lantern Tower"}}) {
        Run(fmt::format("level {}", level));
        WayIn::Await(place, [&] { return WidgetDriver::Text(quest + "/Name") == place; });
    }
    EXPECT_EQ(WidgetDriver::Text(quest + "/State"), "Lv.30.0 of 40");
    Go("2001 60 66");
    Vector3 start = XMainPlayer::Get()->Position();
    Script("QuestManager.GoOn()");
    WayIn::StepFor(8);
    EXPECT_EQ(XMainPlayer::Get()->Position(), start);
    WidgetDriver::Tap(quest);
    WayIn::Await("his prey", [] { return XAutoFightManager::SP().FightMonsterID() > 0; });

    Run("level 40");
    WayIn::Await("that all is open", [] { return WidgetDriver::IsVisible("QuestList/Idle"); });
    Go(stonehaven);
    WidgetDriver::Tap("SkillUI/skill/commonattack"); // which keeps him for a second
    WayIn::Await("his blow", [] { return XMainPlayer::Get()->IsSpelling(); });
    WidgetDriver::Tap("QuestList/Idle");
    WayIn::Await("his prey again", [] { return XAutoFightManager::SP().IsAutoFight(); });
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, fields);

    Go(hall);
    WidgetDriver::Tap("QuestList/Idle");
    WayIn::Await("his fight", [] { return XAutoFightManager::SP().IsAutoFight(); });
    EXPECT_EQ(XSceneManager::SP().LoadedSceneId, std::stoi(hall));
}

TEST_F(Hunting, TheQuestForVhalOpensTheWayToHisHallWhereHeCanBeFought) {
    constexpr int edda = 3014, hall = 3002;
    const std::string window = "Dungeons/";
    Enter("ada");
    Run("level 25");
    HaveDone(edda);
    Go("2001 114 28");
    Script("Request('CQuestAcceptQuest', { nQid = 3015 })");
    WayIn::Await("his word",
                 [] { return ScriptRuntime::Current()->Run("return QuestManager.IsTaken()").To<bool>() == true; });
    Script("QuestManager.Go()");
    ASSERT_TRUE(Shows(62801));
    EXPECT_EQ(WidgetDriver::Text(window + "Detail/Name"), "Hall of Vhal");
    WidgetDriver::Tap(window + "Enter");
    AwaitPlace(hall);
    XAutoFightManager::SP().SetIsAutoFight(true);
    WayIn::Await("the first blow", [this] {
        return std::ranges::any_of(Around().monsters, [](const auto* one) { return one->hp < one->strength.maxHp; });
    });
}

} // namespace

} // namespace client
