/*
 * Checks the services that windows lean on, from the counters behind icon dots and the agent that
 * holds events back to pooled list entries, text helpers, slides, item tips and prompts. Where a
 * service needs a fact about the game, AnswerWith sets what an ask:: function returns. Results are
 * read from return values, from scene objects or from events caught by a handler. Managers and
 * static settings are shared, so a test resets them first or puts them back at its end.
 */
#include "client/core/ask/Functions.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Things.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XStringManager.h"
#include "client/ui/EventAgent.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/services/XPopManager.h"
#include "client/ui/XUIBase.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

// Raising a leaf adds one to the dots above it, so two lit leaves give enSys and enRole 2 each.
// Raising enRoleTitle again adds nothing: one release takes both counts from 2 to 1, and releasing
// it once more must not use up the share of enRoleBank.
TEST(IconTipTest, ADotShinesWhileOneBelowItDoes) {
    CleanWorld world;
    XIconTipManager& dots = XIconTipManager::SP();
    dots.Reset();
    SceneObject* shown = SceneObject::Make("dot");
    dots.Add(tagIconTip::enRole, shown);
    EXPECT_FALSE(shown->IsActive());
    auto counts = [&] {
        return std::pair(dots.GetIconTipBy(tagIconTip::enSys)->GetRef(),
                         dots.GetIconTipBy(tagIconTip::enRole)->GetRef());
    };
    dots.AddRef(tagIconTip::enRoleTitle);
    dots.AddRef(tagIconTip::enRoleBank);
    EXPECT_EQ(counts(), std::pair(2, 2));
    dots.AddRef(tagIconTip::enRoleTitle);
    dots.RelRef(tagIconTip::enRoleTitle);
    EXPECT_EQ(counts(), std::pair(1, 1));
    EXPECT_TRUE(shown->IsActive());
    dots.RelRef(tagIconTip::enRoleTitle);
    EXPECT_EQ(counts(), std::pair(1, 1)) << "released already";
    dots.RelRef(tagIconTip::enRoleBank);
    EXPECT_FALSE(shown->IsActive());

    ask::isFunctionOpen.AnswerWith([](int panel) { return panel != EUIPanel::eStrengthenWindowUI; });
    dots.AddRef(tagIconTip::enGem);
    EXPECT_EQ(dots.GetIconTipBy(tagIconTip::enStrengthen)->GetRef(), 0) << "the forge is closed";

    // The same pair is linked in both directions. Were the second link kept, raising 901 would
    // climb between the two without end.
    dots.LuaAdd(901, 902);
    dots.LuaAdd(902, 901);
    dots.LuaAddRef(901);
    EXPECT_EQ(dots.GetIconTipBy(902)->GetRef(), 1) << "scripts can't make dots that raise each other";

    // Reset runs while AddRef is still telling of its change, so AddRef must cope with counts that
    // vanish under it. std::exchange lets the first event alone reset.
    bool isFirst = true;
    XEventManager::SP().AddHandler(XEventManager::XGlobalEventHandler([&](int, Arguments) {
                                       if (std::exchange(isFirst, false))
                                           dots.Reset();
                                   }),
                                   {EEvent::SendIconTipState});
    dots.AddRef(tagIconTip::enRoleTitle);
    EXPECT_EQ(counts(), std::pair(0, 0)) << "whoever hears of a dot may begin anew";
}

// The limit applies per event. heard packs event and number together, so event 2 with 7 is 2 *
// 10000 + 7 = 20007. Of 1500 held for event 1 the last 1000 remain, 500 to 1499, heard as 10500 to
// 11499. The older event 2 keeps its place in front, which makes 1001.
TEST(EventAgentTest, HoldsTheNewestOfEachEventInTheirOrder) {
    CleanWorld world;
    EventAgent agent([] { return true; });
    std::vector<int> heard;
    EventAgent::Handler handler([&](int evt, Arguments args) { heard.push_back(evt * 10000 + args[0].As<int>()); });
    EXPECT_TRUE(agent.Register(1, handler));
    EXPECT_FALSE(agent.Register(1, handler));
    agent.Register(2, handler);
    auto hold = [&](int evt, int number) {
        Value args[] = {number};
        agent.Hold(evt, args);
    };
    hold(2, 7);
    for (int i = 0; i < 1500; ++i)
        hold(1, i);
    agent.Replay();
    ASSERT_EQ(heard.size(), 1001u);
    EXPECT_EQ(heard[0], 20007);
    EXPECT_EQ(heard[1], 10500);
    EXPECT_EQ(heard.back(), 11499);
}

// Handlers run in the order of registration, and one that throws doesn't stop the rest. In Tell
// the third handler sees a size of 1 and leaves the window there, so b follows. In Replay the text
// grows to aba, the size of 3 ends isThere, and b is skipped. Hence the error is expected once for
// two held events.
TEST(EventAgentTest, TellsNobodyOnceAHandlerHasClosedTheWindow) {
    CleanWorld world;
    bool isThere = true;
    std::string heard;
    EventAgent agent([&] { return isThere; });
    agent.Register(1, EventAgent::Handler([](int, Arguments) { throw std::runtime_error("no bag"); }));
    agent.Register(1, EventAgent::Handler([&](int, Arguments) { heard += "a"; }));
    agent.Register(1, EventAgent::Handler([&](int, Arguments) { isThere = heard.size() < 2; }));
    agent.Register(1, EventAgent::Handler([&](int, Arguments) { heard += "b"; }));
    world.Expect("no bag");
    agent.Tell(1, {});
    EXPECT_EQ(heard, "ab");
    world.Expect("no bag");
    agent.Hold(1, {});
    agent.Hold(1, {});
    agent.Replay();
    EXPECT_EQ(heard, "aba") << "the second one held has nobody to hear it";
}

// Entries are pooled: after a call for 3, those for 1 and 2 still return all three and switch the
// surplus off. With 2, entries 0 and 1 are active.
TEST(XUIItemSetDataUtilTest, KeepsTheEntriesThatAreTooMany) {
    CleanWorld world;
    struct Entry : XUIItemBase {};
    SceneObject* list = SceneObject::Make("list");
    SceneObject* source = SceneObject::Make("entry");
    std::vector<std::unique_ptr<Entry>> entries;
    XUIItemBase* tapped = nullptr;
    for (int count : {3, 1, 2}) {
        std::vector<Entry*> all =
            XUIItemSetDataUtil::Create<Entry>(count, entries, list, source, [&](XUIItemBase* item) { tapped = item; });
        ASSERT_EQ(all.size(), 3u);
        EXPECT_EQ(list->ChildCount(), 3);
        for (int i = 0; i < 3; ++i)
            EXPECT_EQ(all[static_cast<size_t>(i)]->gameObject->IsActive(), i < count);
    }
    list->Child(1)->Call("OnClick");
    EXPECT_EQ(tapped, entries[1].get());
}

TEST(UIToolsTest, WritesMoneyAsPlayersReadIt) {
    CleanWorld world;
    // The unit is chosen before rounding to two decimals: 999'999'999 counts as 999.999999
    // millions and becomes 1000M, and 99'999'999 as 9999.9999 ten-thousands, which becomes
    // 10000{0}. The string table fills in {0} and {1}.
    const struct {
        const char* language;
        uint64_t amount;
        const char* text;
    } cases[] = {{"EU", 999, "999"},
                 {"EU", 1000, "1K"},
                 {"EU", 1500, "1.5K"},
                 {"EU", 2'000'000, "2M"},
                 {"EU", 999'999'999, "1000M"},
                 {"zh-CN", 999'999, "999999"},
                 {"zh-CN", 1'234'567, "123.46{0}"},
                 {"zh-CN", 100'000'000, "1{1}"},
                 {"zh-CN", 99'999'999, "10000{0}"}};
    std::string before = AppLoader::m_language;
    XStringManager& texts = XStringManager::SP();
    for (const auto& [language, amount, text] : cases) {
        AppLoader::m_language = language;
        std::string money = FormatText(text, texts.GetString(3159), texts.GetString(13030));
        EXPECT_EQ(UITools::GetCoinString(amount), money);
        EXPECT_EQ(UITools::Sum(amount, "elsewhere"), language == std::string("EU") ? money : "elsewhere");
    }
    AppLoader::m_language = before;
}

TEST(UIToolsTest, TellsHowFarSomebodyHasCome) {
    CleanWorld world;
    EXPECT_EQ(UITools::PeakdnessLevel(3, 400), -1) << "only the fourth rebirth opens the peak";
    EXPECT_EQ(UITools::PeakdnessLevelString(3, 400), "400");
    EXPECT_EQ(UITools::PeakdnessLevel(-1, -1), -1);
    // Until this answer is set there is no own character, which gave -1 above. Now each -1 is
    // replaced separately, so (-1, 400) means circle 4 with level 400, one below the own 401.
    ask::mainPlayer.AnswerWith([] { return std::optional(ask::MainPlayer{.circle = 4, .level = 401}); });
    EXPECT_EQ(UITools::PeakdnessLevel(-1, 400), UITools::PeakdnessLevel(-1, -1) - 1);
    // Past 15 the number begins again at 1 and gains an S every 15 levels: 16 - 15, 31 - 30 and 46
    // - 45.
    const std::tuple<int, const char*, const char*> cases[] = {
        {0, "0", "star"}, {15, "15", "star"}, {16, "1S", "moon"}, {31, "1SS", "sun"}, {46, "1SSS", "sun"}};
    for (const auto& [level, number, sign] : cases) {
        EXPECT_EQ(UITools::GetStrongNumString(level), number);
        EXPECT_EQ(UITools::GetStrongSpriteName(level), sign) << level;
    }
}

TEST(UIToolsTest, TurnsMarksOfTablesIntoColourCodes) {
    // A mark needs its brackets in the right order, so a>b<c stays as it is. Without a colour of
    // its own it gets FF0000. The literal x\\y holds one backslash, which becomes a line break.
    const std::pair<const char*, const char*> cases[] = {{"a<b>c", "a[FF0000]b[-]c"},
                                                         {"a>b<c", "a>b<c"},
                                                         {"x\\y", "x\ny"},
                                                         {"<#12/name>", "12"},
                                                         {"</x>", ""},
                                                         {"<(cFFCC00)gold>", "[FFCC00]gold[-]"},
                                                         {"<(nRowan)>", "[00BA1A]Rowan[-]"},
                                                         {"<(s1)plain>", "plain"}};
    for (const auto& [text, result] : cases)
        EXPECT_EQ(UICommonTool::Translate(text, false), result) << text;
    EXPECT_EQ(UICommonTool::colorRGBtoHx16(240, 230, 220), "[F0E6DC]");
    EXPECT_EQ(UICommonTool::TimeFormattedString(360059), "100:00:59");
    EXPECT_EQ(UICommonTool::GetWashRefineColor(-1, 5, 99999), "[F0E6DC]");
}

TEST(UIToolsTest, ASlideStartsWhereTheObjectStands) {
    CleanWorld world;
    SceneObject* object = SceneObject::Make("page");
    // A length of 0 moves the object at once. The 40 frames below last 1.33 seconds, longer than
    // the slide of 1.
    UITools::BeginTweenPosition(object, 0, {5, 0, 0});
    EXPECT_EQ(object->LocalPosition().x, 5);
    object->SetLocalPosition({100, 0, 0});
    UITools::BeginTweenPosition(object, 1, {200, 0, 0});
    EXPECT_EQ(object->LocalPosition().x, 100);
    for (int i = 0; i < 40; ++i)
        Frame::Step(1.0 / 30);
    EXPECT_EQ(object->LocalPosition().x, 200);
}

TEST(XItemTipTest, DecidesHowAThingIsShown) {
    CleanWorld world;
    static ask::ItemFacts facts;
    ask::itemFacts.AnswerWith([](const Value&) { return facts; });
    ask::wardrobeCount.AnswerWith([](int list, int) { return list == 2 ? std::optional(5) : std::nullopt; });
    std::string told;
    // Keeps the latest event as its number followed by its arguments; an empty argument shows as
    // two spaces in a row.
    XEventManager::SP().AddHandler(XEventManager::XGlobalEventHandler([&](int evt, Arguments args) {
                                       told = std::to_string(evt);
                                       for (const Value& arg : args)
                                           told += " " + arg.ToText();
                                   }),
                                   {EEvent::TipsShow, EEvent::ShowFashionEquipTips});
    facts = {.id = 9, .isEquipment = true};
    XItemTip::ShowItemTip(XTipType::XEquip, 9, ETips_BtnType::Prompt, {});
    EXPECT_EQ(told, "1185 XEquip 9 Prompt  True");
    // A thing that isn't equipment is shown as XProp although XEquip was asked for, whereas XSoul
    // is left as the caller gave it.
    facts = {.id = 9};
    XItemTip::ShowItemTip(XTipType::XEquip, 9);
    EXPECT_EQ(told, "1185 XProp 9 Null  False");
    XItemTip::ShowItemTip(XTipType::XSoul, 9);
    EXPECT_EQ(told, "1185 XSoul 9 Null  False");
    facts = {.id = 9, .isWardrobe = true};
    XItemTip::ShowItemTip(XTipType::XEquip, 9);
    EXPECT_EQ(told, "2131 9 5 2 False 9");
    XItemTip::ShowItemTip(XTipType::XEquip, 9, ETips_BtnType::Bag_BankIn, {});
    EXPECT_EQ(told, "1185 XProp 9 Bag_BankIn  True") << "it can be laid down in a trade";
    told = "nothing";
    XItemTip::ShowItemTip(XTipType::XEquip, Value());
    XItemTip::ShowXItemTip(0, 3, 0);
    EXPECT_EQ(told, "nothing") << "for what is not there";
}

// The choice is kept per topic and outlives the test, so the last step clears it again; otherwise
// a second run would fail at its first line.
TEST(NotPromptTest, RemembersWhatIsNotAskedAgain) {
    EXPECT_TRUE(NotPromptManager::GetIsNeedPrompt(eNotPrompt::eWashRefine));
    NotPromptManager::SetNotPrompt(eNotPrompt::eWashRefine, true);
    EXPECT_FALSE(NotPromptManager::GetIsNeedPrompt(eNotPrompt::eWashRefine));
    EXPECT_TRUE(NotPromptManager::GetIsNeedPrompt(eNotPrompt::eSellItem));
    NotPromptManager::SetNotPrompt(eNotPrompt::eWashRefine, false);
    EXPECT_TRUE(NotPromptManager::GetIsNeedPrompt(eNotPrompt::eWashRefine));
}

} // namespace

} // namespace client
