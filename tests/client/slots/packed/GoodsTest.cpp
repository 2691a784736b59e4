// Rewards, goals and the chooser of the settings, in the window where developers try them.
#include <gmock/gmock.h>

#include "client/core/ask/Things.h"
#include "client/script/PlayerSettings.h"
#include "client/slots/chooser/ChooseItemUI.h"
#include "client/slots/rewards/GoalState.h"
#include "client/slots/rewards/RewardItemList.h"
#include "client/slots/rewards/XRowAwardItem.h"
#include "client/slots/XSpringActivity.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/widgets/SliderInfoUI.h"
#include "engine/physics/BoxCollider.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

using testing::ElementsAre;

// Fills reward lists, goal rows, the item chooser and display slots inside one window, then checks
// what their widgets show and which events go out. SetUp opens the window anew for each test, At
// and Text resolve paths below its Goods root, and SlotsOf turns a row of slots into strings that
// are compared as a whole. Slots may need some frames to show a new thing, so most fills are
// followed by StepUntil instead of one direct look.
constexpr int window = 62060, festival = 401, dayTwo = 502, reunion = 601;
constexpr int potion = 40001, stone = 10078, sword = 20111, nothing = 999;

class GoodsWindow : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        OpenWindow(window);
    }
    static SceneObject& At(const std::string& path) { return WidgetDriver::Find("Goods/" + path); }
    static std::string Text(const std::string& path) { return WidgetDriver::Text("Goods/" + path); }

    // What the visible slots below an object show.
    static std::vector<std::string> SlotsOf(const SceneObject& parent) {
        // A slot gives its picture, an x and its count, as in item_40001x5. A count label without
        // text leaves the bare x at the end, as in item_20111x.
        std::vector<std::string> shown;
        for (SceneObject* slot : parent.Children()) {
            if (slot->IsActive() && slot->Find("imageSprite"))
                shown.push_back(slot->GetComponent<XActionIcon>()->ItemIcon->PictureName() + "x" +
                                slot->Find("countLab")->GetComponent<Label>()->Text());
        }
        return shown;
    }
};

TEST_F(GoodsWindow, ARewardListIsRefilledInItsSlots) {
    RewardItemList list;
    SceneObject& parent = At("Rewards/List");
    parent.Find("item")->SetName("old");
    // SlotsOf passes over inactive children, so hiding these leaves the slots that the list fills
    // itself as the only ones to compare.
    for (SceneObject* slot : parent.Children())
        slot->SetActive(false); // those of the window itself
    list.OnCreate(parent.Find("old"));
    // Counts belong to ids by position. 999 yields no slot but still uses up its 1, so the stone
    // gets the 2. The sword and the second potion have no count left and stay blank, and the last
    // potion is beyond the four.
    list.ReSetRewardItemList({potion, nothing, stone, sword, potion, potion}, {5, 1, 2});
    auto shows = [&](const std::vector<std::string>& expected) {
        return StepUntil([&] { return SlotsOf(parent) == expected; });
    };
    EXPECT_TRUE(shows({"item_40001x5", "item_10078x2", "item_20111x", "item_40001x"})) << "four at most";
    // Taken after the larger fill: if the number is the same after the smaller one, slots were
    // hidden and used again, neither destroyed nor added.
    size_t made = parent.Children().size();
    list.ReSetRewardItemList({stone}, {});
    EXPECT_TRUE(shows({"item_10078x"}));
    EXPECT_EQ(parent.Children().size(), made);
}

TEST_F(GoodsWindow, AGoalsButtonDoesWhatItSays) {
    auto* row = At("Goals/Rows/1").GetComponent<XRowAwardItem>();
    std::string button = "Goals/Rows/1/BtnExcute";
    // A state gives the claims left, whether the goal is reached, whether it was claimed, and the
    // progress. Festival at progress 1 reads "2 to go", so its target is 3. With -1 claims left a
    // reached goal can still be claimed, with 0 it can't. Unreached goals differ: festival's
    // button leads to a window and stays touchable, reunion's leads nowhere and is off.
    struct {
        int goal;
        GoalState state;
        std::string words, claims, missing;
        bool isTouchable;
    } cases[] = {
        {festival, {-1, false, false, 1}, "To the forge", "", "2 to go", true},
        {festival, {2, true, false, 3}, "Claim", "2 left", "", true},
        {festival, {-1, true, false, 3}, "Claim", "", "", true},
        {festival, {0, true, false, 3}, "All gone", "0 left", "", false},
        {reunion, {1, false, false, 0}, "Not yet", "1 left", "", false},
    };
    for (const auto& expected : cases) {
        row->UpdateData(XCfgAchieveMgr::SP().GetConfig(expected.goal), &At("Goals/Slot"));
        row->ShowState(expected.state);
        EXPECT_EQ(Text(button + "/name"), expected.words);
        EXPECT_THAT(Text("Goals/Rows/1/LeftCount"), testing::HasSubstr(expected.claims));
        EXPECT_EQ(Text("Goals/Rows/1/myCount"), expected.missing);
        EXPECT_EQ(At(button).GetComponent<BoxCollider>()->IsEnabled(), expected.isTouchable);
    }
    // Once claimed, the button gives way to the finished mark, although claims are left.
    row->ShowState({2, true, true, 3});
    EXPECT_FALSE(WidgetDriver::IsVisible("Goods/" + button));
    EXPECT_TRUE(WidgetDriver::IsVisible("Goods/Goals/Rows/1/hasFinsh_Btn"));

    // Every event adds two entries, its number and its first argument, or -1 if that is no int.
    // Four entries therefore mean two events, and their order counts: the window is shown before
    // its page is selected.
    std::vector<int> told;
    XEventManager::SP().AddHandler(Callback<void(int, Arguments)>([&told](int event, Arguments args) {
                                       told.push_back(event);
                                       told.push_back(args[0].To<int>().value_or(-1));
                                   }),
                                   {EEvent::UI_Show, EEvent::Strengthen_SelectPageFromItem});
    row->UpdateData(XCfgAchieveMgr::SP().GetConfig(festival), nullptr);
    row->ShowState({-1, false, false, 1});
    WidgetDriver::Press("Goods/" + button);
    WidgetDriver::Release();
    EXPECT_THAT(told,
                ElementsAre(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI, EEvent::Strengthen_SelectPageFromItem, 0));
}

TEST_F(GoodsWindow, AnotherGoalLeavesNothingOfTheLastOne) {
    auto* row = At("Goals/Rows/1").GetComponent<XRowAwardItem>();
    const SceneObject& grid = At("Goals/Rows/1/itemGrid");
    row->UpdateData(XCfgAchieveMgr::SP().GetConfig(dayTwo), nullptr);
    // Waits for both rewards of the first goal, so that the next update really has something to
    // replace.
    EXPECT_TRUE(StepUntil([&] { return SlotsOf(grid).size() == 2; }));
    row->UpdateData(XCfgAchieveMgr::SP().GetConfig(festival), nullptr);
    EXPECT_TRUE(StepUntil([&] { return SlotsOf(grid) == std::vector<std::string>{"item_10078x10"}; }));
    // The grid holds its full set of cells whatever the goal gives; the unused ones are hidden, so
    // a change of goal adds none.
    EXPECT_EQ(grid.Children().size(), XRowAwardItem::mostRewards);
}

TEST_F(GoodsWindow, TheChosenThingGoesIntoItsSlot) {
    // Static, so that the lambda can write to it without a capture.
    static std::pair<int, int> s_setting;
    ask::setSettingValue.AnswerWith([](int setting, int value) { s_setting = {setting, value}; });
    SceneObject& box = At("Choice/tipBox");
    SceneObject& slot = At("Choice/Slot");
    auto open = [&](const std::vector<int>& items) {
        // Choosing a thing hides the box, so it has to be shown again before every use.
        box.SetActive(true);
        ask::chooseItem(&box, items, &slot);
        StepFor(0.1);
        // Inactive rows are not skipped here. Going from five things to two must therefore remove
        // the other rows, not just hide them.
        std::vector<std::string> names;
        for (SceneObject* row : box.Find("scroll")->Children())
            names.push_back(row->Find("name")->GetComponent<Label>()->Text());
        return names;
    };
    EXPECT_THAT(open({potion, stone}), ElementsAre("Small Healing Potion", "Strengthening Stone"));
    EXPECT_EQ(open({potion, stone, sword, potion, stone}).size(), 5u);
    EXPECT_TRUE(box.Find("scroll")->GetComponent<ScrollView>()->IsEnabled());
    // The fifth row has four above it, 60 units each, which makes -240.
    EXPECT_EQ(box.Find("scroll")->Children()[4]->LocalPosition().y, -240);
    EXPECT_THAT(open({sword, potion}), ElementsAre("Steel Sword", "Small Healing Potion"));
    EXPECT_FALSE(box.Find("scroll")->GetComponent<ScrollView>()->IsEnabled());

    // The last call to open put the sword first, so the sword must reach both the slot and the
    // setting.
    WidgetDriver::Tap("Goods/Choice/tipBox/scroll/item"); // the first one
    EXPECT_FALSE(box.IsActive());
    EXPECT_EQ(slot.GetComponent<SliderInfoUI>()->m_itemId, sword);
    EXPECT_EQ(s_setting.second, sword);
}

// Windows and scripts fill slots with what nobody owns.
TEST_F(GoodsWindow, ASlotForDisplayGetsItsWidgetAndKeepsNothingOfTheLastThing) {
    SceneObject& parent = At("Rewards/List");
    for (SceneObject* old : parent.Children())
        old->SetActive(false);
    SceneObject& cell = *XUtil::Instantiate(&At("Goals/Slot"), &parent, {}, {});
    cell.SetName("shown");
    cell.SetActive(true);
    // The cell has no XActionIcon yet. Both calls must cope with that and must not add one
    // themselves.
    XSpringActivity::SetActionIconItemNum(&cell, 9);
    XSpringActivity::EnableActionIconEffect(&cell, 1, false);
    EXPECT_FALSE(cell.GetComponent<XActionIcon>());

    // The arguments as a script passes them: 5 comes back as the label +5, and 70000 as the count
    // 70K.
    std::vector<Value> words{Value(&cell), Value(sword), Value(5), Value(1), Value(70000), Value(2), Value(0)};
    const MethodInfo* fill = ClassInfo::Find("XSpringActivity")->FindMethod("MakeNewActionIcon", words);
    ASSERT_TRUE(fill) << "scripts call it, too";
    // The method is static, so it is called without an object.
    fill->call(nullptr, words);
    EXPECT_TRUE(StepUntil([&] { return SlotsOf(parent) == std::vector<std::string>{"item_20111x70K"}; }));
    EXPECT_EQ(Text("Rewards/List/shown/strongLab"), "+5");
    std::vector<int> tips;
    XEventManager::SP().AddHandler(
        Callback<void(int, Arguments)>([&tips](int event, Arguments) { tips.push_back(event); }), {EEvent::TipsShow});
    WidgetDriver::Tap("Goods/Rewards/List/shown");
    EXPECT_EQ(tips.size(), 1u);

    // Strengthening 0 must clear the +5 of the sword before.
    XSpringActivity::MakeActionIcon(&cell, potion, 0, 0, 3);
    EXPECT_TRUE(StepUntil([&] { return SlotsOf(parent) == std::vector<std::string>{"item_40001x3"}; }));
    EXPECT_EQ(Text("Rewards/List/shown/strongLab"), "");
    // An id without a thing empties the slot. The tap below then adds no tip, and the number stays
    // at the one from the sword.
    XSpringActivity::MakeActionIcon(&cell, nothing, 0, 0, 1);
    EXPECT_FALSE(WidgetDriver::IsVisible("Goods/Rewards/List/shown/imageSprite"));
    WidgetDriver::Tap("Goods/Rewards/List/shown");
    EXPECT_EQ(tips.size(), 1u) << "an empty slot has no tip";
}

} // namespace

} // namespace client
