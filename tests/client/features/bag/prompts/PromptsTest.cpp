/*
 * Plays through the offers of better gear and the icons that fly to the bag, in a running game
 * with the prompt window open. Gets puts a thing into the bag and then tells the prompt manager of
 * it. The tests read the offer from the window's controller, the waiting entries from the
 * manager's lists, and what was put on from the events of used things. Countdown and flights move
 * on as a test steps time, so the stepped seconds have to match those of the window.
 */
#include <gmock/gmock.h>

#include "client/core/ask/Things.h"
#include "client/features/bag/prompts/XUTEquipPrompt.h"
#include "client/items/XItemManager.h"
#include "client/script/PlayerSettings.h"
#include "client/slots/ItemFunc.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

using testing::ElementsAre;
using Item = ItemFunc::Item;

constexpr int trainingSword = 20101, steelSword = 20111, steelShield = 20211, firstSword = 1021, potion = 40001;

class Prompts : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        XMainPlayer& player = *XMainPlayer::Get();
        player.DynSet(EPD::PROP_ACTOR_VOCATION, 1);
        player.DynSet(EPD::PROP_CREATURE_LEVEL, 10);
        player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 40);
        // Icons fly to this point, given in the window's own coordinates, so the flight test can
        // turn an icon's place back with PointToLocal and compare it.
        ask::bagButtonPlace.AnswerWith([] { return std::optional(Window().Owner().PointToWorld({100, -200, 0})); });
        OpenWindow(EUIPanel::eEquipPromptUI);
        XEventManager::SP().AddHandler(Callback<void(int, Arguments)>([this](int, Arguments args) {
                                           used.push_back(args[0].To<int>().value_or(0));
                                       }),
                                       {EEvent::Bag_UseItemSuccess});
    }

    static XItemManager& Things() { return XMainPlayer::Get()->ItemManager(); }
    static XUTEquipPrompt& Controller() {
        return dynamic_cast<XUTEquipPrompt&>(*XUIManager::SP().GetUIControl(EUIPanel::eEquipPromptUI));
    }
    static XEquipPromptUI& Window() { return *Controller().LogicUI(); }
    static XEquipPromptManager& Manager() { return XEquipPromptManager::SP(); }

    // Into the bag.
    Item Gets(int id, uint64_t count = 1) {
        // A fresh series for each thing keeps two swords of the same id apart. The thing lies in
        // the bag before DoPrompt hears of it.
        Item item = ItemFunc::MakeItem(static_cast<uint32_t>(id));
        item->series = ++m_last;
        Things().SetItem(XItemManager::Bag, Things().GetEmptyPosNoPile(XItemManager::Bag), item);
        Manager().DoPrompt(item, true, count);
        return item;
    }
    static int Offered() { return Controller().TargetItem() ? Controller().TargetItem()->wItemId : 0; }
    // Flying icons are recognised by sharing the name of the template cell and being active.
    static std::vector<SceneObject*> Flying() {
        std::vector<SceneObject*> flying;
        for (SceneObject* child : Window().Owner().Children()) {
            if (child->IsActive() && child->Name() == Window().ItemPromptCell->Name())
                flying.push_back(child);
        }
        return flying;
    }

    std::vector<int> used;

private:
    uint64_t m_last = 0;
};

TEST_F(Prompts, OnlyTheBestOfEachPartIsOffered) {
    Gets(trainingSword);
    EXPECT_EQ(Offered(), trainingSword);
    Gets(steelShield);
    Gets(steelSword);
    EXPECT_EQ(Offered(), steelShield) << "the next one, since the sword's offer is over";
    EXPECT_EQ(Manager().EquipLists.size(), 1u);
    // Taken right before the weaker sword comes, because the things before it may have left icons
    // in the list.
    size_t flying = Manager().ItemLists.size();
    Gets(trainingSword);
    EXPECT_EQ(Manager().EquipLists.size(), 1u);
    EXPECT_EQ(Manager().ItemLists.size(), flying) << "a weaker one isn't even told";

    Gets(firstSword);
    EXPECT_EQ(Manager().EquipLists.size(), 1u);
}

TEST_F(Prompts, WhatIsOfferedIsWornWhenTheTimeIsOver) {
    Gets(steelSword);
    EXPECT_TRUE(WidgetDriver::IsVisible("EquipPromptUI/EquipCell"));
    EXPECT_EQ(WidgetDriver::Text("EquipPromptUI/EquipCell/HandleBtn/seconds"), "( 5 ) ");
    // 3.9 and 1.2 make 5.1 seconds, just past the five that the button counts down.
    StepFor(3.9);
    EXPECT_TRUE(used.empty());
    StepFor(1.2);
    EXPECT_THAT(used, ElementsAre(steelSword));
    EXPECT_FALSE(WidgetDriver::IsVisible("EquipPromptUI/EquipCell"));

    Gets(steelShield);
    Frame::Step(7); // jumps over the last second
    EXPECT_THAT(used, ElementsAre(steelSword, steelShield));
}

TEST_F(Prompts, WhoIsOldEnoughDecidesHimself) {
    XMainPlayer::Get()->DynSet(EPD::PROP_CREATURE_LEVEL, 51);
    Gets(steelSword);
    StepFor(5.2);
    EXPECT_EQ(Offered(), 0);
    EXPECT_TRUE(used.empty());
}

TEST_F(Prompts, NothingThatCostsHimPowerIsWornByItself) {
    constexpr int attack = 13;
    Item worn = ItemFunc::MakeItem(trainingSword);
    // The attribute's number sits in the low eight bits and its value above them: 100 << 8 | 13 is
    // 25613.
    worn->smithAttrs[0] = 100 << 8 | attack;
    Things().SetItem(XItemManager::Equip, 0, worn);
    Gets(steelSword);
    EXPECT_EQ(Offered(), steelSword) << "he may want to look at it";
    StepFor(5.2);
    EXPECT_TRUE(used.empty());
}

TEST_F(Prompts, WhatIsSoldByItselfBlocksNothing) {
    // Fills 36 of the 40 cells from SetUp, so the sword still finds a free one.
    for (int i = 0; i < 36; ++i)
        Things().SetItem(XItemManager::Bag, i, std::make_shared<XUserItem>(potion));
    ask::isSettingTicked.AnswerWith([](CheckFlag) { return true; });
    Gets(trainingSword);
    EXPECT_EQ(Offered(), 0);
    EXPECT_TRUE(Manager().EquipLists.empty());
    StepFor(6);
    EXPECT_TRUE(used.empty());
}

TEST_F(Prompts, WhatHeTakesOffIsNotOfferedAgain) {
    Item sword = Gets(steelSword);
    // Ends the offer made by Gets, so that the 0 below can only mean that the second DoPrompt was
    // turned down.
    Controller().DoClearEquip();
    ItemFunc::UnEquipItem(sword);
    Manager().DoPrompt(sword, true, 1);
    EXPECT_EQ(Offered(), 0);
}

TEST_F(Prompts, FiftyIconsFlyToTheBagOneAfterTheOther) {
    // The counts 0 to 59 serve as labels. With room for 50, the first ten fall out and the front
    // one is number 10.
    for (int i = 0; i < 60; ++i)
        Gets(potion, static_cast<uint64_t>(i));
    EXPECT_EQ(Manager().ItemLists.size(), 50u);
    EXPECT_EQ(Manager().ItemLists.front().Count, 10u);
    // At one start every 0.2 seconds, 1.25 seconds give about six.
    StepFor(1.25);
    EXPECT_NEAR(static_cast<double>(Flying().size()), 6, 1);
    SceneObject* first = Flying().front();
    Vector3 place{0};
    // The place is noted before each step, so after the loop it is the last one seen while the
    // icon was still active.
    for (int i = 0; i < 20 && first->IsActive(); ++i) {
        place = first->Find("ActionIcon")->Position();
        StepFor(1.0 / 30);
    }
    EXPECT_LT(glm::distance(Window().Owner().PointToLocal(place), Vector3(100, -200, 0)), 20);
    StepFor(10); // one started every 0.2 seconds
    EXPECT_TRUE(Manager().ItemLists.empty());
    EXPECT_TRUE(Flying().empty());
}

TEST_F(Prompts, AnotherPlayerBeginsWithoutThem) {
    Gets(steelSword);
    Gets(steelShield);
    Manager().Reset();
    EXPECT_EQ(Offered(), 0);
    EXPECT_TRUE(Manager().ItemLists.empty());
    // Longer than the countdown, so a timer that outlived the reset would show itself in used.
    StepFor(6);
    EXPECT_TRUE(used.empty());
}

} // namespace

} // namespace client
