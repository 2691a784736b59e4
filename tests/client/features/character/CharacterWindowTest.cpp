/*
 * Runs the character window with pages of the tests' own, which write down each call they get, and
 * also checks its texts, header, buttons and equipment cells. The fixture swaps the list of known
 * pages for its own before the game starts and puts the old list back at the end. Open chooses the
 * page first and then opens the window, and Heard hands over the notes and empties them, so a
 * check sees only what came since the last one. LoadedPage stands for a page whose view arrives
 * some frames after it was asked for.
 */
#include <set>

#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include "client/core/ask/Functions.h"
#include "client/features/character/RolePropTopButton.h"
#include "client/features/character/XUTRoleProp.h"
#include "client/items/XEquipManager.h"
#include "client/items/XStrengthenManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

using testing::ElementsAre;

// Shared by all the noted pages, so that it keeps the order of calls between them and not just
// within one page.
std::vector<std::string> g_heard;

// Writes down what the window calls, such as "show5" and "hide1".
template <int number>
class NotedPage : public XUTRolePage {
public:
    void RegisterEvent() override { Note("register"); }
    void CheckRed() override { Note("red"); }
    void CheckRedPoint(XDynamicAttrMgr& changes) override {
        // A set sorts the numbers, so the note doesn't depend on the order in which the changes
        // are stored: 254 and 14 become "14 254 of ".
        std::set<int> attributes;
        for (const auto& [id, value] : changes.AllAttr())
            attributes.insert(id);
        Note(fmt::format("{} of ", fmt::join(attributes, " ")));
    }
    void OnItemCheckIconTip(int item) override { Note(fmt::format("item {} of ", item)); }
    void OnPageShow(int page) override { Note("show" + std::to_string(page) + "of"); }
    void OnHide() override { Note("hide"); }
    void Reset() override { Note("reset"); }
    // Only counted, since it comes again and again as time passes and would drown the other notes.
    void Breathe() override { ++steps; }
    void ResetLogicUI() override { Note("forget"); }

    // Each number makes a class of its own, so NotedPage<4> counts apart from NotedPage<5>.
    static inline int steps = 0;

private:
    // The page's number goes last, which is why some notes end in "of": page 5 shown as page 5
    // reads "show5of5".
    static void Note(const std::string& what) { g_heard.push_back(what + std::to_string(number)); }
};

class LoadedPage : public XUTRolePage {
public:
    void OnShow() override {
        XUTRolePage::OnShow();
        // Read anew at each showing and set before ShowView, so a test can change the template
        // between two taps.
        From.number = wanted;
        ShowView(m_view);
    }
    void OnHide() override {
        XUTRolePage::OnHide();
        m_view.Hide();
    }

    static inline uint32_t wanted = 0; // which template

private:
    XRolePage m_view;
};

// The number given to NotedPage is the one by which the tests open that page, and the order of the
// Add calls is the order in which the notes are expected.
class CharacterWindow : public GameTest {
protected:
    // The game's own pages stay out of it, but for their buttons.
    CharacterWindow() : m_kept(std::exchange(RolePages::All(), {})) {
        Add<NotedPage<0>>(RolePageType::RoleProp);
        Add<NotedPage<1>>(RolePageType::Pack);
        Add<NotedPage<4>>(RolePageType::Title);
        Add<NotedPage<5>>(RolePageType::StorageBank);
        Add<NotedPage<6>>(RolePageType::BagShop);
    }
    // The list is static and outlives the test, so whoever runs next needs the game's own pages
    // back in it.
    ~CharacterWindow() override { RolePages::All() = std::move(m_kept); }

    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        // Throws away what the pages wrote while the game started.
        Heard();
    }
    static std::vector<std::string> Heard() { return std::exchange(g_heard, {}); }
    // Takes -1 when no page is asked for; the window then begins with page 0.
    static void Open(int page) {
        XEquipManager::SP().SetRolePropPage(page);
        OpenWindow(EUIPanel::eRolePropUI);
    }
    static std::string Button(const std::string& name) {
        return "RolePropUI/RootWin/scrollbg/left-scroll/grid/" + name;
    }

    template <class Page>
    void Add(RolePageType number) {
        // The number has to be among the game's own entries, because the tab, which decides the
        // column of the button, is copied from there.
        auto own = std::ranges::find(m_kept, number, &RolePages::Entry::number);
        RolePages::All().push_back(
            {number, {.object = "LoadedPage", .script = "LoadedPage"}, own->tab, &RolePages::New<Page>, nullptr});
    }

private:
    std::vector<RolePages::Entry> m_kept;
};

class LoadedPageTest : public CharacterWindow {
protected:
    // Runs after the base has set its five pages, so this one comes last in the list.
    LoadedPageTest() { Add<LoadedPage>(RolePageType::Touxian); }

    // Gives null until the template has arrived under the window.
    static SceneObject* Find() { return WidgetDriver::Find("RolePropUI").Find("LoadedPage"); }
};

TEST_F(CharacterWindow, TellsItsPagesInOrderWhatHappens) {
    Open(-1);
    EXPECT_THAT(Heard(), ElementsAre("register0", "register1", "register4", "register5", "register6", "red0", "red1",
                                     "red4", "red5", "red6", "show0of0", "hide1", "hide4", "hide5", "hide6"));
    // Pages 4 and 6 are told to hide although they were hidden already, so OnHide has to bear
    // being called twice in a row.
    Send(EEvent::Role_SelectPage, 5);
    EXPECT_THAT(Heard(), ElementsAre("hide0", "hide1", "hide4", "show1of1", "show5of5", "hide6"))
        << "the bag stands beside the bank";
    int before = NotedPage<4>::steps;
    StepFor(0.1);
    EXPECT_GT(NotedPage<4>::steps, before) << "also one that isn't seen";
    // All pages are reset before the first of them is hidden.
    Send(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    EXPECT_THAT(Heard(), ElementsAre("reset0", "reset1", "reset4", "reset5", "reset6", "hide0", "hide1", "hide4",
                                     "hide5", "hide6"));
    Send(EEvent::UI_Destory, EUIPanel::eRolePropUI);
    // Only asks that each page was told to forget its view; the order and further notes are left
    // open here.
    EXPECT_THAT(Heard(), testing::IsSupersetOf({"forget0", "forget1", "forget4", "forget5", "forget6"}));
}

TEST_F(CharacterWindow, TellsItsPagesOfEachChangeAlsoWhileItIsClosed) {
    XDynamicAttrMgr fight, points;
    fight.Set(EPD::PROP_CREATURE_STATE, 1);
    points.Set(EPD::PROP_ACTOR_PROP_POINT, 5);
    // The two sets of changes come 0.2 seconds apart and are told as one, with both attributes in
    // it. The item counts are gathered likewise: 40001 is sent twice but told once, at the place
    // of its first mention.
    Send(EEvent::Main_PropFight, &fight);
    StepFor(0.2);
    Send(EEvent::Main_PropFight, &points);
    Send(EEvent::SetMineCount, uint16_t{40001});
    Send(EEvent::SetMineCount, uint16_t{10078});
    Send(EEvent::SetMineCount, uint16_t{40001});
    // Nothing may be passed on at once; the notes come after the wait of 1.1 seconds.
    EXPECT_THAT(Heard(), ElementsAre());
    StepFor(1.1);
    EXPECT_THAT(Heard(), ElementsAre("14 254 of 0", "14 254 of 1", "14 254 of 4", "14 254 of 5", "14 254 of 6",
                                     "item 40001 of 0", "item 40001 of 1", "item 40001 of 4", "item 40001 of 5",
                                     "item 40001 of 6", "item 10078 of 0", "item 10078 of 1", "item 10078 of 4",
                                     "item 10078 of 5", "item 10078 of 6"));
    // These two events are not gathered: the red dots are checked before any time has passed.
    for (int event : {EEvent::MainPlayer_EnterGame, EEvent::Bag_DataInit}) {
        Send(event);
        EXPECT_THAT(Heard(), ElementsAre("red0", "red1", "red4", "red5", "red6"));
    }
}

TEST_F(LoadedPageTest, ComesOnceAndIsSeenOnlyIfItIsStillWanted) {
    Open(0);
    LoadedPage::wanted = 6018;
    // Page 2 is asked for twice while its template is still under way and is then left for page 0.
    // What arrives must stay hidden, and must not arrive twice.
    for (int page : {2, 4, 2, 0}) // all before it can be there
        Send(EEvent::RolePorp_ClickLeftBtn, page);
    ASSERT_TRUE(StepUntil([] { return Find() != nullptr; }));
    EXPECT_FALSE(Find()->IsActive());
    StepFor(0.5);
    WidgetDriver::Tap(Button("touxian"));
    EXPECT_TRUE(Find()->IsActive());
    // With the found one gone, a second of the same name would turn up in the next search.
    Find()->Destroy();
    StepFor(0.1);
    EXPECT_FALSE(Find()) << "there was a second one";
}

TEST_F(LoadedPageTest, IsAskedForAgainAfterAFailure) {
    Open(0);
    LoadedPage::wanted = 6099;
    // The second round expects the same three messages again, which shows that a failed load is
    // tried anew. The tap on "prop" leaves the page, so that the next tap on "touxian" shows it
    // once more.
    for (int i = 0; i < 2; ++i) {
        for (const char* line : {"prefab_6099.asset", "prefab_6099.asset", "Load prefab is null: 6099"})
            world.Expect(line);
        WidgetDriver::Tap(Button("touxian"));
        StepFor(0.5);
        WidgetDriver::Tap(Button("prop"));
    }
    // After two failures a template that exists must still get through.
    LoadedPage::wanted = 6018;
    WidgetDriver::Tap(Button("touxian"));
    EXPECT_TRUE(StepUntil([] { return Find() && Find()->IsActive(); }));
}

TEST_F(CharacterWindow, TellsWhatAllOfHisGearBringsTogether) {
    constexpr int warrior = 1, mage = 2, weaponPlace = 0, trainingSword = 20101;
    const std::string strength = "RolePropUI/RootWin/EquipPanel/strengthen/";
    // The weapon is the only gear the test puts on, so its strength and stars alone make up the
    // sums in the texts. The class is set with it, because the bonus depends on it.
    auto wear = [](int vocation, uint8_t strong, uint8_t stars) {
        auto item = std::make_shared<XUserItem>(uint16_t{trainingSword});
        item->btStrong = strong;
        item->starLevel = stars;
        XMainPlayer::Get()->DynSet(EPD::PROP_ACTOR_VOCATION, vocation);
        XMainPlayer::Get()->ItemManager().SetItem(XItemManager::Equip, weaponPlace, item);
    };
    struct Case {
        int vocation;
        uint8_t strong, stars;
        std::string strength, starText;
    };
    // A text has up to three parts: the tier reached or "No bonus yet", the sum he has, and the
    // next tier if there is one.
    const std::string none = "[B2B2B2]No bonus yet[-]\n", all = "\n[00ff00]All that you wear counts.[-]\n";
    auto has = [&](int sum) { return fmt::format("[F0B00F]You have +{}[-]\n{}", sum, all); };
    for (const Case& given : {
             // Neither sum reaches a first tier. The bonuses grow evenly with the tier: 10 brings
             // 100 health, so 5 brings 50, and least attack falls from 5 to 2.5.
             Case{warrior, 0, 4,
                  none + has(0) + "[00ff00]Strength +10[-]\nHealth+100\nAttack, least+5\nAttack, most+8\n",
                  none + has(4) + "[00ff00]Stars +5[-]\nHealth+50\nAttack, least+2.5\nAttack, most+4\n"},
             Case{mage, 10, 99,
                  "[00ff00]Strength +10[-]\nHealth+100\nMagic, least+5\nMagic, most+8\n" + has(10) +
                      "[00ff00]Strength +30[-]\nHealth+300\nMagic, least+15\nMagic, most+24\n",
                  "[00ff00]Stars +30[-]\nHealth+300\nMagic, least+15\nMagic, most+24\n" + has(99)},
             Case{warrior, 200, 12,
                  "[00ff00]Strength +90[-]\nHealth+900\nAttack, least+45\nAttack, most+72\n" + has(200),
                  "[00ff00]Stars +10[-]\nHealth+100\nAttack, least+5\nAttack, most+8\n" + has(12) +
                      "[00ff00]Stars +20[-]\nHealth+200\nAttack, least+10\nAttack, most+16\n"},
         }) {
        wear(given.vocation, given.strong, given.stars);
        EXPECT_EQ(BodyBonus::OfStrength().content, given.strength);
        EXPECT_EQ(BodyBonus::OfStars().content, given.starText);
    }

    Open(0);
    EXPECT_FALSE(WidgetDriver::IsVisible(strength + "Btn")) << "it belongs to his things";
    Open(1);
    EXPECT_FALSE(WidgetDriver::IsVisible(strength + "Tip"));
    // The tip is there only while the button is held, hence Press and Release and not Tap.
    WidgetDriver::Press(strength + "Btn");
    EXPECT_TRUE(WidgetDriver::IsVisible(strength + "Tip"));
    EXPECT_EQ(WidgetDriver::Text(strength + "Tip/Title"), "Strength of all your gear");
    WidgetDriver::Release();
    EXPECT_FALSE(WidgetDriver::IsVisible(strength + "Tip"));
}

TEST_F(CharacterWindow, EachClassHasTiersOfStrengthOfItsOwn) {
    struct Case {
        uint32_t vocation, sum, front, next; // 0 is none
    };
    // Null means that no tier was found and is turned into the 0 of the table.
    auto level = [](const XCfgStrongAttr* tier) { return tier ? tier->StrengthenLevel() : 0; };
    const XStrengthenManager& tiers = XStrengthenManager::SP();
    // At sum 0 the front tier is already 10, though it isn't reached yet, so a caller has to
    // compare the sum before it speaks of a bonus. 29 still belongs to tier 10. At 90 there is no
    // next tier, at 91 neither is found, and class 9 has no tiers at all.
    for (const Case& given : {Case{2, 0, 10, 10}, Case{2, 10, 10, 30}, Case{2, 29, 10, 30}, Case{1, 90, 90, 0},
                              Case{1, 91, 0, 0}, Case{9, 10, 0, 0}}) {
        EXPECT_EQ(level(tiers.GetFrontStrongCfg(given.vocation, given.sum)), given.front) << given.sum;
        EXPECT_EQ(level(tiers.GetNextStrongCfg(given.vocation, given.sum)), given.next) << given.sum;
    }
}

TEST_F(CharacterWindow, ItsHeaderFollowsHim) {
    const std::string header = "RolePropUI/RootWin/EquipPanel/attr/";
    // The player gets the new value before the event goes out, so that a listener who reads it
    // from him finds it there.
    auto tell = [](int event, int attribute, int value) {
        XDynamicAttrMgr changes;
        changes.Set(attribute, value);
        XMainPlayer::Get()->DynamicAttrs().UpdataDynAttrs(changes);
        Send(event, &changes);
    };
    XMainPlayer::Get()->IsServerInit = true;
    tell(EEvent::Main_PropLevel, EPD::PROP_CREATURE_LEVEL, 11);
    Open(0);
    EXPECT_EQ(WidgetDriver::Text(header + "lv"), "Lv.11");
    EXPECT_FALSE(WidgetDriver::IsVisible(header + "touxian"));
    tell(EEvent::Main_PropLevel, EPD::PROP_CREATURE_LEVEL, 380);
    EXPECT_EQ(WidgetDriver::Text(header + "lv"), "Lv.380");
    // Only the rebirth is told here, and still the level has to be written anew: 380 becomes 10,
    // which is 370 less.
    tell(EEvent::Main_PropFight, EPD::PROP_ACTOR_CIRCLE, 4);
    EXPECT_EQ(WidgetDriver::Text(header + "lv"), "Lv.10") << "levels count anew after the fourth rebirth";
    EXPECT_TRUE(WidgetDriver::IsVisible(header + "icon"));
    tell(EEvent::Main_PropNumber, EPD::PROP_ACTOR_TOUXIAN_ID, 2);
    EXPECT_EQ(WidgetDriver::Picture(header + "touxian"), "rank_2");
    tell(EEvent::Main_PropFight, EPD::PROP_ACTOR_BATTLE_POWER, 620);
    EXPECT_EQ(WidgetDriver::Text(header + "fight/label"), "620");
}

TEST_F(CharacterWindow, HasAColumnAboutHimAndOneAboutHisThings) {
    Open(-1);
    for (const char* page : {"prop", "title"})
        EXPECT_TRUE(WidgetDriver::IsVisible(Button(page))) << page;
    for (const char* page : {"pack", "bank", "shop"})
        EXPECT_FALSE(WidgetDriver::IsVisible(Button(page))) << page;
    EXPECT_FALSE(WidgetDriver::Find(Button("")).Find("fashion")) << "nobody has made that page known";
    EXPECT_EQ(WidgetDriver::Picture("TopCommonGold/title"), "title_role");
    // The hidden "pack" is listed between these two, as the hidden "title" is between "pack" and
    // "bank" below. Equal distances show that hidden buttons leave no gap.
    float step = WidgetDriver::ScreenPoint(Button("prop")).y - WidgetDriver::ScreenPoint(Button("title")).y;

    Send(EEvent::Role_SelectPage, 1);
    EXPECT_GT(step, 0);
    EXPECT_EQ(WidgetDriver::ScreenPoint(Button("pack")).y - WidgetDriver::ScreenPoint(Button("bank")).y, step);

    // The window is open already, so this has to change the page of a window in use.
    Open(5);
    EXPECT_FALSE(WidgetDriver::IsVisible(Button("prop")));
    EXPECT_EQ(WidgetDriver::Picture(Button("bank")), "selected_button");
    EXPECT_FALSE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel"));
    EXPECT_EQ(WidgetDriver::Picture("TopCommonGold/title"), "title_bag");
    WidgetDriver::Tap(Button("shop"));
    EXPECT_EQ(WidgetDriver::Picture(Button("bank")), "no_select");
    EXPECT_TRUE(WidgetDriver::IsVisible("RolePropUI/RootWin/EquipPanel"));

    // Whoever leads here may name the page a moment too late.
    XUIManager::SP().OpenOtherUI(0, EUIPanel::eRolePropUI, {4});
    StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Picture(Button("title")), "selected_button");
    WidgetDriver::Tap("TopCommonGold/ExitBtn");
    EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
}

TEST_F(CharacterWindow, AClosedPageSaysSoAndTheOldOneStays) {
    // Static, so that the answers below can reach it without capturing anything. It keeps its
    // value and is set back by hand before the next check.
    static int asked = 0;
    ask::isFunctionOpen.AnswerWith([](int panel) { return panel != EUIPanel::eRolePropBagShop; });
    ask::tellWhenFunctionOpens.AnswerWith([](int panel) { asked = panel; });
    Open(1);
    Heard();
    Color open = WidgetDriver::ColorOf(Button("bank") + "/label"),
          closed = WidgetDriver::ColorOf(Button("shop") + "/label");
    EXPECT_NE(open, closed);
    WidgetDriver::Tap(Button("shop"));
    EXPECT_EQ(asked, EUIPanel::eRolePropBagShop);
    // A refused tap reaches no page: the old one isn't even hidden and shown again.
    EXPECT_THAT(Heard(), ElementsAre());
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "selected_button");

    // Without an old one, the first of its column is seen.
    Send(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    asked = 0;
    // The shop is refused and no page is on show to stay with, so the bag takes its place and the
    // window keeps the bag's column and title.
    Open(6);
    EXPECT_EQ(asked, EUIPanel::eRolePropBagShop);
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "selected_button");
    EXPECT_TRUE(WidgetDriver::IsVisible(Button("bank")));
    EXPECT_EQ(WidgetDriver::Picture("TopCommonGold/title"), "title_bag");

    // Newcomers have no bag yet, and see themselves.
    Send(EEvent::UI_Destory, EUIPanel::eRolePropUI);
    StepFor(0.1);
    // Only the window itself counts as open now. The bag is refused too, so the choice has to
    // cross over to the other column.
    ask::isFunctionOpen.AnswerWith([](int panel) { return panel == EUIPanel::eRolePropUI; });
    Open(1);
    EXPECT_EQ(asked, EUIPanel::eRolePropBag);
    EXPECT_EQ(WidgetDriver::Picture(Button("prop")), "selected_button");
    // The bar with the title comes some frames after the new window, so its picture can't be read
    // at once.
    ASSERT_TRUE(StepUntil([] { return WidgetDriver::Find("RolePropUI").Find("TopCommonGold") != nullptr; }));
    EXPECT_EQ(WidgetDriver::Picture("TopCommonGold/title"), "title_role");
}

TEST_F(CharacterWindow, ShowsWhatHeWearsAndWhatBelongsIntoEmptyCells) {
    constexpr int ringPlace = 8, silverRing = 20911, copperRing = 20901, sundayDress = 21301;
    // Hands back the very thing it put on, since the events below name the thing and not its
    // place.
    auto wear = [](int id) {
        auto item = std::make_shared<XUserItem>(static_cast<uint16_t>(id));
        XMainPlayer::Get()->ItemManager().SetItem(XItemManager::Equip, ringPlace, item);
        return item;
    };
    const std::string cells = "RolePropUI/RootWin/EquipPanel/EquipPanel/";
    const std::string ring = cells + "equipnode/8/ActionIcon/";
    auto isWorn = [&] { return WidgetDriver::IsVisible(ring + "ItemBG"); };
    XItemManager::Item copper = wear(copperRing);
    Open(1);
    EXPECT_TRUE(isWorn());
    // An empty cell shows the picture of its place, 0 for cell 0, but cells 10 and 11 show 102 and
    // 101.
    EXPECT_EQ(WidgetDriver::Picture(cells + "equipnode/0/ActionIcon/GOODS"), "0");
    EXPECT_EQ(WidgetDriver::Picture(cells + "10/ActionIcon/GOODS"), "102");
    EXPECT_EQ(WidgetDriver::Picture(cells + "11/ActionIcon/GOODS"), "101");

    XItemManager::Item silver = wear(silverRing);
    // The new ring is announced before the old one is taken off. The late event must not clear the
    // cell, which holds the silver ring by then.
    Send(EEvent::Equip_TakeOn, silver);
    Send(EEvent::Equip_TakeOff, copper);
    EXPECT_TRUE(isWorn()) << "its successor came first";
    Send(EEvent::Equip_TakeOn, std::make_shared<XUserItem>(uint16_t{sundayDress}));
    EXPECT_EQ(WidgetDriver::Picture(cells + "equipnode/2/ActionIcon/GOODS"), "2") << "clothes for show have no cell";

    // The place is emptied before the event, as the cell would otherwise still find the ring
    // there.
    XMainPlayer::Get()->ItemManager().SetItem(XItemManager::Equip, ringPlace, nullptr);
    Send(EEvent::Equip_TakeOff, silver);
    EXPECT_FALSE(isWorn());
    EXPECT_EQ(WidgetDriver::Picture(ring + "GOODS"), "8");
    // 12 is past the last cell and gives 0, while a kind of thing without a cell gives -1.
    EXPECT_EQ(XUTRoleEquip::GetItemTypeByIndex(12), 0);
    EXPECT_EQ(XUTRoleEquip::GetIndexByItemType(ItemType::itFashionDress), -1);
}

TEST_F(CharacterWindow, APageButtonTellsEverybodyBeforeItsOwner) {
    Open(1);
    SceneObject& object = WidgetDriver::Find(Button("pack"));
    RolePropLeftPageItem button(&object, 3, "Bag", 0);
    // Holds both the event's number and the index from the callback, so that one list shows which
    // came first.
    std::vector<int> heard;
    XEventManager::SP().AddHandler([&](int event, Arguments) { heard.push_back(event); },
                                   {EEvent::RolePorp_ClickLeftBtn});
    button.onClickBack = [&](int index) { heard.push_back(index); };
    button.OnClickItem(&object);
    EXPECT_THAT(heard, ElementsAre(EEvent::RolePorp_ClickLeftBtn, 3));

    button.SetSpriteName("row_on", "row", "lock", {1, 0, 0, 1});
    // Selected first and locked afterwards: the lock covers the picture, but the choice is
    // remembered and shows again once the button is open.
    button.SetSelect(true);
    button.SetOpenState(false);
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "lock");
    button.SetOpenState(true);
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "row_on");

    // A button without an object has to accept these calls and do nothing; getting past them is
    // the whole check.
    RolePropTopButton nothing(nullptr, 0);
    nothing.SetLabelText("All");
    nothing.SetState({}, "row");
}

} // namespace

} // namespace client
