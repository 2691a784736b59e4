#include "client/combat/autofight/XAutoFightManager.h"

#include <gmock/gmock.h>

#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/script/PlayerSettings.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/things/XDropItem.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/FuBen.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgRefreshMonster.h"
#include "tests/client/combat/casting/Fighting.h"

namespace client {

namespace {

using testing::ElementsAre;

constexpr int whiteBelt = 1, blueBelt = 2, wings = 3, gem = 4, herb = 5, money = 6;

class XAutoFightManagerTest : public Fighting {
protected:
    XAutoFightManagerTest() {
        test::FillTable(XCfgItem::schema, {{{"Index", float(whiteBelt)}, {"ItemType", 4.0f}},
                                           {{"Index", float(blueBelt)}, {"ItemType", 4.0f}, {"QualityLevel", 2.0f}},
                                           {{"Index", float(wings)}, {"ItemType", 10.0f}, {"QualityLevel", 2.0f}},
                                           {{"Index", float(gem)}, {"ItemType", 105.0f}},
                                           {{"Index", float(herb)}, {"ItemType", 110.0f}, {"PileAmount", 5.0f}},
                                           {{"Index", float(money)}}});
        ask::isSettingTicked.AnswerWith([](CheckFlag box) { return (s_boxes >> static_cast<int>(box) & 1) != 0; });
        ask::ownAttribute.AnswerWith([](int) { return s_cells; });
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        s_boxes = ~0u;
        s_cells = 2;
        fight.RegisterEvent();
        XEventManager::SP().SendEvent(EEvent::Skill_Init);
    }
    XDropItem& Drop(int item, float distance) {
        auto* drop = static_cast<XDropItem*>(
            XObjectManager::SP().createEntity(uint64_t{3} << 32 | static_cast<uint64_t>(++m_lastDrop)));
        drop->ObjectId = item;
        drop->SetPosition(player->Position() + Vector3(0, 0, distance));
        drop->Appear();
        return *drop;
    }
    void Fill(int item, int count) {
        for (int pos = 0; pos < s_cells; ++pos) {
            auto thing = std::make_shared<XUserItem>(static_cast<uint16_t>(item));
            thing->btCount = static_cast<uint16_t>(count);
            player->ItemManager().SetItem(XItemManager::Bag, pos, thing);
        }
    }
    void Step(double seconds = 0.2) {
        StepFor(seconds);
        fight.Breathe();
    }

    static inline uint32_t s_boxes = 0;
    static inline int s_cells = 0;
    XAutoFightManager& fight = XAutoFightManager::SP();

private:
    int m_lastDrop = 0;
};

// --- What he wants ---

TEST_F(XAutoFightManagerTest, WantsWhatItsBoxesTell) {
    enum : uint32_t { White = 1 << 10, Blue = 1 << 11, Gem = 1 << 12, Two = 1 << 14, Other = 1 << 16, All = 1 << 17 };
    struct {
        const char* what;
        int item;
        uint32_t needs;
    } cases[] = {{"a white belt", whiteBelt, All | White | Other},
                 {"a blue one", blueBelt, All | Blue | Other},
                 {"wings", wings, All | Two},
                 {"a gem", gem, All | Gem},
                 {"a herb", herb, All | Other},
                 {"money", money, All | Other}};
    for (const auto& [what, item, needs] : cases) {
        XDropItem& drop = Drop(item, 5);
        s_boxes = needs;
        EXPECT_TRUE(fight.isItemNeed(&drop)) << what;
        for (uint32_t box = White; box <= All; box <<= 1) {
            s_boxes = ~box;
            EXPECT_EQ(fight.isItemNeed(&drop), !(needs & box)) << what << " without " << box;
        }
    }
    EXPECT_TRUE(fight.isItemNeed(player.get())) << "no drop";
}

TEST_F(XAutoFightManagerTest, TheSliderLeavesLesserGearOnTheGround) {
    XDropItem &white = Drop(whiteBelt, 5), &better = Drop(blueBelt, 5), &plant = Drop(herb, 5);
    auto wanted = [&](float share) {
        static float s_share;
        s_share = share;
        ask::sliderValue.AnswerWith([](SettingFlag) { return s_share; });
        return std::vector{fight.isItemNeed(&white), fight.isItemNeed(&better), fight.isItemNeed(&plant)};
    };
    EXPECT_THAT(wanted(-0.01f), ElementsAre(true, true, true)) << "nothing is set";
    EXPECT_THAT(wanted(0.4f), ElementsAre(false, true, true));
    EXPECT_THAT(wanted(1), ElementsAre(false, false, true));
}

TEST_F(XAutoFightManagerTest, AFullBagTakesOnlyWhatFitsInAPile) {
    constexpr uint32_t gold = 1 << 15;
    XDropItem &belt = Drop(whiteBelt, 5), &plant = Drop(herb, 5), &coins = Drop(money, 5);
    Fill(herb, 4);
    EXPECT_FALSE(fight.isItemNeed(&belt));
    EXPECT_FALSE(fight.canPickup(&belt));
    EXPECT_TRUE(fight.canPickup(&plant));
    EXPECT_TRUE(fight.canPickup(&coins));
    Fill(herb, 5);
    s_boxes = ~gold;
    EXPECT_FALSE(fight.canPickup(&plant));
    EXPECT_FALSE(fight.canPickup(&coins));
    s_cells = 3;
    EXPECT_TRUE(fight.canPickup(&belt));
    belt.OnwerId = 99;
    belt.CanPickUpTick = Frame::Time() + 1;
    EXPECT_FALSE(fight.canPickup(&belt)) << "somebody else's";
}

// --- What he does ---

TEST_F(XAutoFightManagerTest, GoesToTheNearestDropBeforeHeFights) {
    Add(slime, 8);
    fight.SetIsAutoFight(true);
    Drop(herb, 9);
    XDropItem& nearest = Drop(herb, 6);
    Drop(herb, 0.4f); // at his feet
    Step();
    EXPECT_EQ(Runs::place.z, nearest.Position().z);
    Runs::Arrive();
    nearest.Destroy();
    XEventManager::SP().SendEvent(EEvent::DropItem_DisAppear, nearest.ID);
    Step();
    EXPECT_EQ(Runs::count, 2);
    EXPECT_EQ(Runs::place.z - player->Position().z, 3);
}

TEST_F(XAutoFightManagerTest, ComesBackForWhatTheServerRefusedAsHeRanPast) {
    fight.SetIsAutoFight(true);
    XDropItem& drop = Drop(herb, 6);
    SendEvent(EEvent::DropItem_DisAppear, drop.ID);
    Step();
    EXPECT_EQ(Runs::count, 0);
    Step(1);
    EXPECT_EQ(Runs::place.z, drop.Position().z);
}

TEST_F(XAutoFightManagerTest, SeesWhatFellBeforeHeGoesBackToHisCart) {
    player->EscortTargetID = 999;
    player->EscortPosX = player->EscortPosY = 60;
    fight.SetIsAutoFight(true);
    player->ShowSkill(player->GetSkill(T::slash));
    Step();
    ASSERT_TRUE(player->IsSpelling());
    EXPECT_FALSE(player->IsAboutToGo());
}

TEST_F(XAutoFightManagerTest, RunsUpAndStrikesUntilHeDoesSomethingHimself) {
    Add(slime, 8);
    fight.ActorActionTime = Frame::Time() - 2;
    fight.Breathe();
    EXPECT_EQ(Runs::count, 0) << "it is off";
    fight.SetIsAutoFight(true);
    fight.Breathe();
    EXPECT_EQ(Runs::count, 1);
    Runs::Arrive();
    EXPECT_EQ(LastCast(), T::slash);
    StepFor(1.5);
    player->CurrentSkill = nullptr;
    fight.ActorActionTime = Frame::Time();
    Step(0.95);
    EXPECT_EQ(LastCast(), 0);
    Step(0.1);
    EXPECT_NE(LastCast(), 0);
}

TEST_F(XAutoFightManagerTest, WhoIsTakenAwayFromWhatHeGathersFightsOn) {
    ask::noteAutoMove.AnswerWith([](bool isDone) { XAutoFightManager::SP().IsAutoMoveDone = isDone; });
    Add(slime, 8);
    fight.SetIsAutoFight(true);
    player->StartProduct();
    Step();
    EXPECT_EQ(Runs::count, 0);
    player->ForceSetPosition(player->Position(), player->Direction(), false);
    Step();
    EXPECT_EQ(Runs::count, 1);
}

TEST_F(XAutoFightManagerTest, OnlyInDungeonsHeGoesToTheGroupThatTheServerNames) {
    constexpr int crypt = 3001;
    auto group = [](int batch, float x) -> std::map<std::string, float> {
        return {{"SceneId", float(crypt)}, {"EntityId", float(slime)}, {"Batch", float(batch)}, {"Mapx1", x - 5},
                {"Mapx2", x + 5},          {"Mapy1", 10.5f},           {"Mapy2", 10.5f}};
    };
    test::FillTable(XCfgRefreshMonster::schema, {group(1, 40), group(2, 90), group(2, 70), group(0, 60)});
    XSceneManager::SP().LoadedSceneId = crypt;
    fight.SetIsAutoFight(true);
    Step();
    EXPECT_EQ(Runs::count, 0);
    XFuBenManger::SP().FubenId = 1;
    for (auto [batch, x] : {std::pair(0, 58), {1, 38}, {2, 68}, {9, 58}}) {
        XEventManager::SP().SendEvent(EEvent::Scene_BatchRefresh, crypt, batch);
        Step();
        EXPECT_NEAR(Runs::place.x, x, 0.01f) << batch;
    }
}

TEST_F(XAutoFightManagerTest, PicksUpWhatLiesThereAndGoesOnWithTheQuest) {
    std::vector<std::string> told;
    XEventManager::SP().AddHandler(
        [&](int evt, Arguments args) { told.push_back(std::to_string(evt) + " " + args[0].ToText()); },
        {EEvent::Battle_AutoFight, EEvent::Quest_ExcuteQuest});
    Add(slime, 8);
    XDropItem& drop = Drop(herb, 5);
    fight.SetIsAutoFight(true);
    fight.OnTargetComplete(4);
    StepFor(0.5);
    fight.OnTargetComplete(5); // it begins anew
    told.clear();
    StepFor(0.7);
    EXPECT_THAT(told, ElementsAre("1735 False"));
    Step();
    EXPECT_THAT(told, ElementsAre("1735 False", "1735 True"));
    EXPECT_EQ(Runs::place.z, drop.Position().z);
    drop.Destroy();
    XEventManager::SP().SendEvent(EEvent::DropItem_DisAppear, drop.ID);
    StepFor(0.3);
    EXPECT_THAT(told, ElementsAre("1735 False", "1735 True", "1735 False", "2120 5"));
    EXPECT_FALSE(fight.IsAutoFight());
}

TEST_F(XAutoFightManagerTest, LooksForOneBossAtATimeAndOnlyWhileItIsOn) {
    static std::vector<int> sought;
    sought.clear();
    ask::isBossUp.AnswerWith([] { return true; });
    ask::seekBoss.AnswerWith([](int row) { sought.push_back(row); });
    Add(slime, 2);
    fight.IsNeedAutoFindBoss = true;
    fight.SetIsAutoFight(true);
    for (int i = 0; i < 3; ++i)
        Step();
    fight.SetIsAutoFight(false);
    StepFor(2);
    EXPECT_THAT(sought, ElementsAre());
    fight.SetIsAutoFight(true);
    for (int i = 0; i < 10; ++i)
        Step();
    EXPECT_THAT(sought, ElementsAre(0));
    EXPECT_FALSE(fight.IsAutoFight());
    EXPECT_EQ(LastCast(), 0);
}

} // namespace

} // namespace client
