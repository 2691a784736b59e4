// The forge: its pages, and gear that grows there.
#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/features/forge/ForgePages.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/slots/ItemFunc.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Equip.h"
#include "tests/play/Leftovers.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

constexpr int forge = EUIPanel::eStrengthenWindowUI;
constexpr int helmet = 20811, ring = 20911;
const std::string page = "StrengthenWindow/StrengPage/", content = page + "Comtent/";
const std::string oneStep = content + "Down/HandleBtn", oneKey = content + "Down/OneKeyHandleBtn";

class Forge : public Play {
protected:
    using Step = CEquipEquipOneKeyStrong;

    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        Run("level 60");
        Run("money coins 1000000");
        WayIn::Await("his level and his purse", [] {
            XMainPlayer& player = *XMainPlayer::Get();
            return player.Level() == 60 && player.DynGet(EPD::PROP_ACTOR_COIN) == 1000000;
        });
        told.Listen();
        sword = Weapon(1);
    }
    // Of his class, and of a grade from 0 on.
    static int Weapon(int grade) { return 20100 + 10 * grade + XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_VOCATION); }
    static XItemManager::Item Worn(int id) {
        return XMainPlayer::Get()->ItemManager().GetEquipByItemID(static_cast<uint32_t>(id));
    }
    void Wear(int id, int strength = 0) {
        Run(fmt::format("wear {} {}", id, strength));
        WayIn::Await("him to wear it", [&] { return Worn(id) != nullptr; });
    }
    static void Open() {
        Send(EEvent::UI_Show, forge);
        AwaitPage();
    }
    static void AwaitPage() {
        WayIn::Await("the page", [] { return WayIn::Sees(oneStep.c_str()); });
        StepFor(0.3); // it fades in
    }
    // To all his coins.
    static void AgreeToAll() {
        WidgetDriver::Tap(oneKey);
        ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
        WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    }
    size_t Steps() const { return heard.All<Step>().size(); }

    Heard heard{sandbox.game};
    int sword = 0;
    ToldNotices told;
};

TEST_F(Forge, EachTapIsOneStepUntilThePieceCanGrowNoFurther) {
    int dragonSword = Weapon(3);
    Wear(dragonSword, 10);
    Open();
    EXPECT_EQ(WidgetDriver::Text(content + "Mid/StaticNextLevel/Label"), "11");
    int power = XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_BATTLE_POWER);
    constexpr size_t needed = 5;
    for (size_t i = 1; i <= needed; ++i) {
        WidgetDriver::Tap(oneStep);
        WayIn::Await("the answer", [&] { return Steps() == i && (i == needed || Worn(dragonSword)->btStrongExp > 0); });
        StepFor(0.3);
        EXPECT_EQ(Steps(), i);
    }
    WayIn::Await("the level", [&] { return Worn(dragonSword)->btStrong == 11; });
    WayIn::Await("his power", [&] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_BATTLE_POWER) > power; });
    told.Forget();
    WidgetDriver::Tap(oneStep);
    StepFor(0.3);
    EXPECT_EQ(told.Last(), ask::text(7003));
    EXPECT_EQ(Steps(), needed);
}

TEST_F(Forge, WhoWearsNothingIsToldSo) {
    Open();
    for (const std::string& button : {oneStep, oneKey}) {
        told.Forget();
        WidgetDriver::Tap(button);
        EXPECT_EQ(told.Last(), "There is nothing to strengthen yet.");
    }
    EXPECT_EQ(Steps(), 0u);
}

TEST_F(Forge, OneKeyRaisesTheWeakestPieceUntilThePageGoes) {
    Wear(sword, 2);
    Wear(helmet, 1);
    Wear(ring, 1);
    Open();
    WidgetDriver::Tap(oneKey);
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/tipslab"), "You have 1M coins.\nSpend all of them on your gear?");
    WidgetDriver::Tap("MessageBox/panel/cancelbtn");
    StepFor(0.5);
    EXPECT_EQ(Steps(), 0u);
    AgreeToAll();
    WidgetDriver::Tap(oneKey); // the first one is still on its way
    WayIn::Await("all to have grown", [&] { return Worn(sword)->btStrongExp > 0; });
    std::vector<uint64_t> order;
    for (const Step& step : heard.All<Step>()) {
        if (order.empty() || order.back() != step.userGuid)
            order.push_back(step.userGuid);
    }
    EXPECT_EQ(order, (std::vector{Worn(helmet)->series, Worn(ring)->series, Worn(sword)->series}));
    Send(EEvent::UI_Hide, forge);
    StepFor(0.5);
    size_t steps = Steps();
    StepFor(1);
    EXPECT_EQ(Steps(), steps);
}

TEST_F(Forge, OneKeyEndsWithARefusalAndWithAnEmptyPurse) {
    Wear(sword);
    Open();
    Run("refuse");
    AgreeToAll();
    StepFor(1);
    EXPECT_EQ(Steps(), 1u);
    EXPECT_EQ(Worn(sword)->btStrongExp, 0u);

    Run("money coins 120");
    WayIn::Await("what is left", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_COIN) == 120; });
    AgreeToAll(); // a step costs 50
    StepFor(1);
    EXPECT_EQ(Steps(), 3u);
    constexpr int waysToCoins = 62901;
    EXPECT_TRUE(Shows(waysToCoins));
}

TEST_F(Forge, TheAnvilIsHeardOnceHoweverManyStepsComeMeanwhile) {
    constexpr uint32_t anvil = 20004;
    auto secondsHeard = [] {
        auto isHeard = [] { return XAudioManager::SP().IsPlayingAudio(anvil); };
        WayIn::Await("the anvil", isHeard);
        double start = Frame::RealTime();
        WayIn::Await("its end", [&] { return !isHeard(); });
        return Frame::RealTime() - start;
    };
    Wear(sword);
    Open();
    WidgetDriver::Tap(oneStep);
    double once = secondsHeard();
    WidgetDriver::Tap(oneStep);
    StepFor(0.5);
    WidgetDriver::Tap(oneStep);
    StepFor(0.1);
    EXPECT_NEAR(secondsHeard(), once - 0.1, 0.05) << "each of his own blows is heard to its end";
    Run("money coins 500"); // for four more
    WayIn::Await("what is left", [] { return XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_COIN) == 500; });
    AgreeToAll();
    EXPECT_NEAR(secondsHeard(), once, 0.05);
    EXPECT_EQ(Steps(), 7u);
}

TEST_F(Forge, OnlyTheLastPageOfAHastyPlayerIsSeen) {
    Wear(sword);
    Send(EEvent::UI_Show, forge);
    WayIn::Await("the window", [] { return XUIManager::SP().IsShow(forge); });
    StepFor(0.3); // it fades in
    for (const char* tab : {"jewel", "suit", "washrefine", "strengthen", "jingliang"})
        WidgetDriver::Tap(std::string("StrengthenWindow/RootWin/scrollbg/left-scroll/grid/") + tab);
    WayIn::Await("the last page", [] { return WayIn::Sees("StrengthenWindow/jingliang"); });
    StepFor(1);
    std::map<std::string, int> pages{
        {"StrengPage", 0}, {"JewelPage", 0}, {"SuitPage", 0}, {"WashRefine", 0}, {"jingliang", 0}};
    for (SceneObject* child : WidgetDriver::Find("StrengthenWindow").Children()) {
        auto page = pages.find(child->Name());
        if (page == pages.end())
            continue;
        EXPECT_EQ(++page->second, 1) << child->Name();
        EXPECT_EQ(child->IsActive(), child->Name() == "jingliang") << child->Name();
    }
}

TEST_F(Forge, OpensWithThePieceThatAnotherWindowNames) {
    Wear(sword);
    Wear(ring);
    Open();
    auto isMarked = [](int cell) {
        return WidgetDriver::Find("StrengthenWindow/EquipPanel/CommonPanel/Scroll View/Grid/" + std::to_string(cell) +
                                  "/SelectImg")
            .IsActive();
    };
    EXPECT_TRUE(isMarked(0));
    Send(EEvent::UI_Show, EUIPanel::eRolePropUI);
    WayIn::Await("the bag", [] { return XUIManager::SP().IsShow(EUIPanel::eRolePropUI); });
    ItemFunc::StrengthItem(Worn(ring));
    AwaitPage();
    EXPECT_TRUE(isMarked(1));
    EXPECT_FALSE(isMarked(0));
}

TEST_F(Forge, DotsTellWhatThereIsToDo) {
    auto isLit = [](int dot) { return XIconTipManager::SP().GetIconTipBy(dot)->GetRef() > 0; };
    StepFor(1);
    EXPECT_FALSE(isLit(tagIconTip::enStrengthenPage));
    Wear(sword);
    WayIn::Await("its dot", [&] { return isLit(tagIconTip::enStrengthenPage); });
    Run("money coins 0");
    WayIn::Await("it to go out", [&] { return !isLit(tagIconTip::enStrengthenPage); });
}

TEST_F(Forge, DotsAreThoseOfWhoeverPlaysNow) {
    auto isLit = [] { return XIconTipManager::SP().GetIconTipBy(tagIconTip::enStrengthenPage)->GetRef() > 0; };
    auto signIn = [](const std::string& account) {
        SignOut();
        Enter(account);
    };
    Wear(sword);
    WayIn::Await("his dot", isLit);
    signIn("bea");
    StepFor(1);
    EXPECT_FALSE(isLit()) << "she has no money";
    signIn("ada");
    WayIn::Await("his dot again", isLit);
}

TEST_F(Forge, OpensAtTheLastPageThatAThingHasNamed) {
    Wear(sword);
    auto sees = [](const char* part) { return [part] { return WayIn::Sees(part); }; };
    Open();
    Send(EEvent::UI_Hide, forge);
    Send(EEvent::UI_Show, forge); // it is still in memory, and shows at once
    Send(EEvent::Strengthen_SelectPageFromItem, static_cast<int>(ForgePageType::JingLiang));
    WayIn::Await("the page for refining", sees("StrengthenWindow/jingliang"));
    Send(EEvent::UI_Destory, forge);
    Send(EEvent::UI_Show, forge);
    WayIn::Await("it again", sees("StrengthenWindow/jingliang"));
    Send(EEvent::UI_Destory, forge);

    ask::isFunctionOpen.AnswerWith([](int function) { return function != EUIPanel::eSuitPage; });
    Send(EEvent::UI_Show, forge);
    Send(EEvent::Strengthen_SelectPage, static_cast<int>(ForgePageType::Suit));
    WayIn::Await("it instead of one that is closed", sees("StrengthenWindow/jingliang"));
}

TEST_F(Forge, OpensAtStrengtheningForWhoeverHasNoUseForTheGems) {
    Wear(sword);
    auto opensAt = [](const std::string& part, const std::function<void()>& open) {
        open();
        WayIn::Await(part.c_str(), [&part] { return WayIn::Sees(part.c_str()); });
        Send(EEvent::UI_Destory, forge);
        StepFor(0.2);
    };
    auto show = [] { Send(EEvent::UI_Show, forge); };
    const std::string gems = "StrengthenWindow/JewelPage";
    Send(EEvent::Strengthen_SelectPageFromItem, static_cast<int>(ForgePageType::Jewel));
    opensAt(gems, show);
    opensAt(oneStep, [this] { ItemFunc::StrengthItem(Worn(sword)); });
    opensAt(gems, show);
    Run("level 59");
    WayIn::Await("his level", [] { return XMainPlayer::Get()->Level() == 59; });
    opensAt(oneStep, show);
    Run("level 60");
    SignOut();
    Enter("ada");
    opensAt(oneStep, show);
}

TEST_F(Forge, LeavesNothingBehind) {
    Wear(sword);
    auto openAndClose = [] {
        Open();
        Send(EEvent::UI_Destory, forge);
        StepFor(0.5);
    };
    Leftovers::ExpectNoneOf(openAndClose);
}

} // namespace

} // namespace client
