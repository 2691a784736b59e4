// What the player does on the forge's pages for gems, suits, washing and refining.
#include "client/features/forge/ForgePages.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/text/Label.h"
#include "protocol/Equip.h"
#include "sandbox/systems/forge/Forge.h"
#include "tests/play/Leftovers.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr int ruby = 30101, fineRuby = 30102;

class ForgePagesPlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        Run("level 60");
        WayIn::Await("his new skills", [] { return XUIManager::SP().IsShow(EUIPanel::eSkillOpenUI); });
        WayIn::Await("the end of that", [] { return !XUIManager::SP().IsShow(EUIPanel::eSkillOpenUI); });
        heard.Forget();
    }

    // With so many stars.
    void Wear(uint32_t item, int stars = 0) {
        Run(fmt::format("wear {} 0 {}", item, stars));
        WayIn::Await("it on him", [item] { return Things().GetEquipByItemID(item) != nullptr; });
    }
    // As the server keeps it. Tell(piece) has the client know.
    sandbox::Session& Server() { return *sandbox.game.Part<sandbox::Sessions>().All().back(); }
    sandbox::Item& Piece(uint32_t item) {
        return *sandbox::FindWorn(*Server().player, Things().GetEquipByItemID(item)->series);
    }

    static void Open(ForgePageType page, const char* part) {
        Send(EEvent::UI_Show, EUIPanel::eStrengthenWindowUI);
        Send(EEvent::Strengthen_SelectPage, static_cast<int>(page));
        WayIn::Await("the forge", [] { return XUIManager::SP().IsShow(EUIPanel::eStrengthenWindowUI); });
        Await(part);
        WayIn::StepFor(0.3); // it fades in
    }
    static void Await(const char* part) {
        WayIn::Await(part, [part] { return Sees(part); });
    }
    static bool Sees(const char* path) { return WayIn::Sees(path); }
    static std::string Written(const std::string& path) { // with its codes
        return WidgetDriver::Find(path).GetComponentBelow<Label>(true)->Text();
    }
    static void ChooseCell(int cell) {
        WidgetDriver::Tap(fmt::format("EquipPanel/CommonPanel/Scroll View/Grid/{}", cell));
    }
    template <class Message>
    size_t Count() const {
        return heard.All<Message>().size();
    }

    Heard heard{sandbox.game};
};

TEST_F(ForgePagesPlay, AGemIsSetAndUpgraded) {
    Wear(20911); // a ring
    Wear(20811); // a helmet
    Run("give 30101 5 bound");
    Run("give 30101 7");
    WayIn::Await("all rubies", [] { return CountOf(ruby) == 12; });
    Open(ForgePageType::Jewel, "JewelPage/JewelFrame/Frame1/Add");
    EXPECT_EQ(WidgetDriver::Text("JewelPage/JewelFrame/Frame3/TipLab1"), "3+ grade needed");
    WidgetDriver::Tap("JewelPage/JewelFrame/Frame3");
    EXPECT_FALSE(Sees("JewelPage/SetPanel")) << "it is locked";

    const std::string entries = "JewelPage/SetPanel/ScrollView/Grid";
    const std::string entry = entries + "/-24981"; // of level 1
    WidgetDriver::Tap("JewelPage/JewelFrame/Frame1");
    Await(entry.c_str());
    EXPECT_EQ(WidgetDriver::Text(entry + "/NumLab"), "12");
    EXPECT_EQ(WidgetDriver::Find(entries).Children().size(), 2u) << "the gem, and the way to the mall";
    ChooseCell(0);
    WayIn::StepFor(0.2);
    EXPECT_FALSE(Sees("JewelPage/SetPanel")) << "it was about the ring";
    ChooseCell(1);
    WidgetDriver::Tap("JewelPage/JewelFrame/Frame1");
    Await(entry.c_str());
    WidgetDriver::Step(2);
    WidgetDriver::Tap(entry);
    WayIn::Await("the gem", [] { return Things().GetEquipByItemID(20911)->wHoles[0] == ruby; });
    EXPECT_FALSE(Sees("JewelPage/SetPanel"));
    EXPECT_EQ(WidgetDriver::Text("JewelPage/JewelFrame/Frame1/TipLab"), "Ruby Lv.1");

    auto upgrade = [&](uint32_t yuanbao) {
        Run(fmt::format("money yuanbao {}", yuanbao));
        WayIn::Await("his money", [=] { return XMainPlayer::Get()->YuanBao() == yuanbao; });
        WidgetDriver::Tap("JewelPage/JewelFrame/Frame1");
        Await((entries + "/000").c_str());
        WidgetDriver::Step(2);
        WidgetDriver::Tap(entries + "/000");
        Await("JewelPage/UpGradePanel/UpGradeButton");
        EXPECT_EQ(WidgetDriver::Text("JewelPage/UpGradePanel/Cost/Label"), "45");
        WidgetDriver::Tap("JewelPage/UpGradePanel/UpGradeButton");
        WayIn::StepFor(0.5);
        if (!WayIn::Box().empty()) // he may buy yuanbao
            WidgetDriver::Tap("MessageBox/panel/cancelbtn");
        if (Sees("JewelPage/SetPanel"))
            WidgetDriver::Tap("JewelPage/SetPanel/CloseBtn");
    };
    upgrade(44);
    EXPECT_EQ(Count<CEquipJewelUpGrade>(), 0u);
    upgrade(45);
    WayIn::Await("a better one", [] { return Things().GetEquipByItemID(20911)->wHoles[0] == fineRuby; });
    EXPECT_EQ(Count<CEquipJewelUpGrade>(), 1u);

    WidgetDriver::Tap("JewelPage/JewelFrame/Frame2");
    Await((entries + "/101").c_str());
    WidgetDriver::Step(2);
    WidgetDriver::Tap(entries + "/101");
    WayIn::Await("the mall", [] { return XUIManager::SP().IsShow(EUIPanel::eShopSystemUI); });
}

// 45 yuanbao lead to level 2, and 180 from there on.
TEST_F(ForgePagesPlay, NobodyPaysForAnUpgradeThatHeDoesntSee) {
    const std::string panel = "JewelPage/UpGradePanel/";
    Wear(20911);
    sandbox::Item& ring = Piece(20911);
    auto set = [&](int gem) {
        ring.gems = {gem, 0, 0, 0};
        sandbox::TellChanged(Server(), ring);
        WayIn::Await("the gem", [gem] { return Things().GetEquipByItemID(20911)->wHoles[0] == gem; });
    };
    auto choose = [] {
        WidgetDriver::Tap("JewelPage/SetPanel/ScrollView/Grid/000");
        WidgetDriver::Step(2);
    };
    set(ruby);
    Run("money yuanbao 1000");
    WayIn::Await("his money", [] { return XMainPlayer::Get()->YuanBao() == 1000; });
    Open(ForgePageType::Jewel, "JewelPage/JewelFrame/Frame1");
    WidgetDriver::Tap("JewelPage/JewelFrame/Frame1");
    WidgetDriver::Step(2);
    choose();
    WhileHisLineIsBroken([&] { ring.gems[0] = fineRuby; }); // he had asked for it
    WayIn::Await("the gem that he has", [] {
        return WayIn::Sees("JewelPage/JewelFrame/Frame1") &&
               WidgetDriver::Text("JewelPage/JewelFrame/Frame1/TipLab") == "Ruby Lv.2";
    });
    EXPECT_FALSE(Sees((panel + "UpGradeButton").c_str())) << "it names the former price";

    set(ruby);
    heard.Forget();
    Run("lag 1000");
    WidgetDriver::Tap("JewelPage/JewelFrame/Frame1");
    WidgetDriver::Step(2);
    for (int tap = 0; tap < 2; ++tap) {
        choose();
        WidgetDriver::Tap(panel + "UpGradeButton");
    }
    WayIn::Await("the upgrade", [] { return Things().GetEquipByItemID(20911)->wHoles[0] == fineRuby; });
    WayIn::StepFor(1.5);
    EXPECT_EQ(Count<CEquipJewelUpGrade>(), 1u);
}

TEST_F(ForgePagesPlay, WhoWearsNothingToWorkOnReadsSo) {
    constexpr const char *words = "EquipPanel/CommonPanel/Nothing", *socket = "JewelPage/JewelFrame/Frame1";
    Open(ForgePageType::Jewel, words);
    EXPECT_FALSE(Sees(socket)) << "of what?";
    Send(EEvent::UI_Destory, EUIPanel::eStrengthenWindowUI);
    Wear(20911);
    Open(ForgePageType::Jewel, socket);
    EXPECT_FALSE(Sees(words));
}

TEST_F(ForgePagesPlay, TwoPiecesOfASuitBringItsFirstBonus) {
    Wear(20421, 2);
    Wear(20521, 1);
    Give(41005, 30);
    Give(41003, 10);
    Open(ForgePageType::Suit, "SuitPage/ForgeBtn");
    EXPECT_EQ(WidgetDriver::Text("SuitPage/GradeObj/Value"), "Storied Riverguard (0/6)");
    Run("lag 1000");
    WidgetDriver::Tap("SuitPage/ForgeBtn");
    WidgetDriver::Tap("SuitPage/ForgeBtn");
    ChooseCell(1);
    WidgetDriver::Step(2);
    WidgetDriver::Tap("SuitPage/ForgeBtn");
    EXPECT_EQ(Things().GetEquipByItemID(20421)->suitLevel, 0) << "its answer is on the way";
    for (uint32_t piece : {20421, 20521})
        WayIn::Await("both pieces", [piece] { return Things().GetEquipByItemID(piece)->suitLevel == 1; });
    Run("lag 0");
    WayIn::StepFor(0.3);
    EXPECT_EQ(Count<CEquipequipForge>(), 2u) << "a second tap on one would pay for its next suit";
    WidgetDriver::Step(2);
    EXPECT_EQ(WidgetDriver::Text("SuitPage/GradeObj/Value"), "Storied Riverguard (2/6)");
    const std::string grid = "SuitPage/PropertyView/Grid";
    std::span<SceneObject* const> rows = WidgetDriver::Find(grid).Children();
    ASSERT_EQ(rows.size(), 3u);
    auto text = [](const SceneObject* row) { return row->Find("Name")->GetComponent<Label>()->Text(); };
    EXPECT_TRUE(text(rows[0]).starts_with("[00dc00]")) << text(rows[0]);
    EXPECT_FALSE(text(rows[1]).starts_with("[00dc00]"));
    EXPECT_TRUE(text(rows[2]).ends_with("8%")) << text(rows[2]);
}

TEST_F(ForgePagesPlay, WashingTakesOnlyWhatOneLetsGo) {
    constexpr int health = 9, fine = 550, plain = 150;
    Wear(20901);
    Give(41002, 3);
    sandbox::Item& ring = Piece(20901);
    auto set = [&](std::vector<int> washed, int kept) {
        ring.washed = std::move(washed);
        ring.keptByWash = kept;
        sandbox::TellChanged(Server(), ring);
        WayIn::Await("the change", [=] { return Things().GetEquipByItemID(20901)->locksmith == kept; });
        WidgetDriver::Step(2);
    };
    auto kept = [] { return Things().GetEquipByItemID(20901)->locksmith; };
    int word = plain << 8 | health;
    set({word, word, word, 0}, 0b11);
    Open(ForgePageType::WashRefine, "WashRefine/Right/TotalNG_Desc/LevelUp_btn");
    auto check = [](int slot) { return fmt::format("WashRefine/Right/TotalNG_Desc/PropGrid/{}/Check", slot); };
    EXPECT_TRUE(Sees(check(1).c_str()));
    EXPECT_FALSE(Sees(check(3).c_str())) << "one has to stay free";
    const char* material = "WashRefine/Right/Expend/value";
    EXPECT_EQ(WidgetDriver::Text(material), "3/4");
    EXPECT_EQ(WidgetDriver::ColorOf(material), Color(1, 0, 0, 1));
    EXPECT_EQ(Count<CEquipLockWashRefine>(), 0u) << "what is only drawn asks for nothing";

    set({word, word, word, 0}, 0);
    Run("lag 300");
    WidgetDriver::Tap(check(1));
    WidgetDriver::Tap(check(2));
    WayIn::StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Text(material), "3/4") << "both count at once";
    WayIn::Await("both locks", [&] { return kept() == 0b11; });
    Run("lag 0");
    WayIn::StepFor(0.5);

    set({word, fine << 8 | health, word, 0}, 0b1);
    heard.Forget();
    Run("lag 1000");
    WidgetDriver::Tap(check(3));
    WidgetDriver::Tap("WashRefine/Right/TotalNG_Desc/LevelUp_btn");
    EXPECT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    WayIn::StepFor(0.3);
    EXPECT_EQ(Count<CEquipWashRefine>(), 0u);
    EXPECT_TRUE(WayIn::Box().starts_with("A fine value isn't kept")) << WayIn::Box();
    WayIn::ConfirmBox();
    WayIn::Await("the wash", [&] { return Count<CEquipWashRefine>() == 1; });
    EXPECT_EQ(heard.All<CEquipWashRefine>()[0].locksmith, 0b101) << "a lock counts from the tap on";
    WayIn::StepFor(0.2);
    EXPECT_EQ(ring.washed[0], word);
    EXPECT_EQ(ring.washed[2], word);
}

TEST_F(ForgePagesPlay, WhatIsKeptDuringAWashStaysKept) {
    constexpr int health = 9, plain = 150, word = plain << 8 | health;
    Wear(20901);
    Give(41002, 9);
    sandbox::Item& ring = Piece(20901);
    ring.washed = {word, word, word, 0};
    sandbox::TellChanged(Server(), ring);
    auto washed = [] {
        auto words = Things().GetEquipByItemID(20901)->smithAttrs;
        return std::vector<int>(words.begin(), words.end());
    };
    WayIn::Await("the ring", [&] { return washed()[0] == word; });
    Open(ForgePageType::WashRefine, "WashRefine/Right/TotalNG_Desc/LevelUp_btn");
    heard.Forget();
    Run("lag 1000");
    const char* wash = "WashRefine/Right/TotalNG_Desc/LevelUp_btn";
    std::vector<int> before = washed();
    WidgetDriver::Tap(wash);
    WayIn::StepFor(0.5);
    WidgetDriver::Tap("WashRefine/Right/TotalNG_Desc/PropGrid/1/Check");
    WayIn::Await("the first wash", [&] { return washed() != before; });
    EXPECT_EQ(Things().GetEquipByItemID(20901)->locksmith, 0) << "the server hasn't agreed yet";
    WidgetDriver::Tap(wash);
    WayIn::Await("the second wash", [&] { return Count<CEquipWashRefine>() == 2; });
    EXPECT_EQ(heard.All<CEquipWashRefine>()[1].locksmith, 0b1);
}

TEST_F(ForgePagesPlay, ThePieceAndItsGemsAreRefinedApart) {
    Wear(20911);
    Give(41003, 2);
    Open(ForgePageType::JingLiang, "jingliang/Right/Expend/LevelUp_btn");
    WidgetDriver::Tap("jingliang/Right/Expend/LevelUp_btn");
    WayIn::Await("a finer piece", [] { return Things().GetEquipByItemID(20911)->godequiplv == 1; });
    WayIn::StepFor(0.3);
    EXPECT_EQ(WidgetDriver::Text("jingliang/Right/TotalNG_Desc/prop"), "Damage +1%");
    EXPECT_EQ(WidgetDriver::Text("jingliang/Right/Expend/value"), "1/2");
    WidgetDriver::Tap("jingliang/Right/btn2");
    EXPECT_EQ(WidgetDriver::Text("jingliang/Right/TotalNG_Desc/name"), "Its gems +0");
    WidgetDriver::Tap("jingliang/Right/Expend/LevelUp_btn");
    WayIn::Await("finer gems", [] { return Things().GetEquipByItemID(20911)->diamonlv == 1; });
    WidgetDriver::Tap("jingliang/Right/Expend/LevelUp_btn");
    WayIn::StepFor(0.3);
    EXPECT_EQ(Count<CEquipEquipJingLiang>(), 2u) << "nothing is left";
}

TEST_F(ForgePagesPlay, ALateAnswerLeavesTheNextPageAlone) {
    constexpr int belt = 20421, boots = 20521; // as the list has them
    Wear(belt, 1);
    Wear(boots, 1);
    Give(41003, 1);
    Give(41005, 10);
    auto goOn = [] {
        Open(ForgePageType::Jewel, "JewelPage/JewelFrame/Frame1");
        ChooseCell(1);
    };
    Run("lag 3000");
    Open(ForgePageType::JingLiang, "jingliang/Right/Expend/LevelUp_btn");
    WidgetDriver::Tap("jingliang/Right/Expend/LevelUp_btn");
    goOn();
    WayIn::Await("a finer belt", [] { return Things().GetEquipByItemID(belt)->godequiplv == 1; });
    WayIn::StepFor(0.3);
    EXPECT_TRUE(Sees("EquipPanel/CommonPanel/Scroll View/Grid/1/SelectImg")) << "it works on the boots";

    Open(ForgePageType::Suit, "SuitPage/ForgeBtn");
    WidgetDriver::Tap("SuitPage/ForgeBtn");
    goOn();
    WayIn::Await("the belt", [] { return Things().GetEquipByItemID(belt)->suitLevel == 1; });
    Run("lag 0");
    Open(ForgePageType::Suit, "SuitPage/ForgeBtn");
    ChooseCell(1);
    WidgetDriver::Step(2);
    WidgetDriver::Tap("SuitPage/ForgeBtn");
    WayIn::Await("the boots", [] { return Things().GetEquipByItemID(boots)->suitLevel == 1; });
}

TEST_F(ForgePagesPlay, NoPageLeavesAnythingBehind) {
    Wear(20421, 2);
    auto visitAll = [] {
        Open(ForgePageType::Jewel, "JewelPage/JewelFrame/Frame1");
        WidgetDriver::Tap("JewelPage/JewelFrame/Frame1");
        Open(ForgePageType::WashRefine, "WashRefine/Right/TotalNG_Desc/LevelUp_btn");
        Open(ForgePageType::JingLiang, "jingliang/Right/Expend/LevelUp_btn");
        Open(ForgePageType::Suit, "SuitPage/ShowEffectBtn");
        WidgetDriver::Tap("SuitPage/ShowEffectBtn");
        WayIn::StepFor(0.5);
        Send(EEvent::UI_Destory, EUIPanel::eStrengthenWindowUI);
        WayIn::StepFor(0.5);
    };
    visitAll(); // what is asked for only once
    Leftovers::ExpectNoneOf(visitAll);
}

} // namespace

} // namespace client
