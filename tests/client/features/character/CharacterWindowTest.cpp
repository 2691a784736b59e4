#include <gmock/gmock.h>

#include "client/features/character/RolePropTopButton.h"
#include "client/features/character/XUTRoleProp.h"
#include "client/items/XEquipManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

using testing::ElementsAre;

// Writes down what the window calls, such as "show5" and "hide1".
template <int number>
class NotedPage : public XUTRolePage {
public:
    void RegisterEvent() override { Note("register"); }
    void CheckRed() override { Note("red"); }
    void OnPageShow(int page) override { Note("show" + std::to_string(page) + "of"); }
    void OnHide() override { Note("hide"); }
    void Reset() override { Note("reset"); }
    void Breathe() override { ++steps; }
    void ResetLogicUI() override { Note("forget"); }

    static inline int steps = 0;

private:
    static void Note(const std::string& what);
};
std::vector<std::string> g_heard;
template <int number>
void NotedPage<number>::Note(const std::string& what) {
    g_heard.push_back(what + std::to_string(number));
}

const RolePage<NotedPage<0>> g_attributes(RolePageType::RoleProp);
const RolePage<NotedPage<1>> g_bag(RolePageType::Pack);
const RolePage<NotedPage<4>> g_titles(RolePageType::Title);
const RolePage<NotedPage<5>> g_bank(RolePageType::StorageBank);
const RolePage<NotedPage<6>> g_shop(RolePageType::BagShop);

class CharacterWindow : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Destory, workbench);
        Heard();
    }
    static std::vector<std::string> Heard() { return std::exchange(g_heard, {}); }
    static void Open(int page) {
        XEquipManager::SP().SetRolePropPage(page);
        Send(EEvent::UI_Show, EUIPanel::eRolePropUI);
        ASSERT_TRUE(Shows(EUIPanel::eRolePropUI));
    }
    static std::string Button(const std::string& name) {
        return "RolePropUI/RootWin/scrollbg/left-scroll/grid/" + name;
    }
};

TEST_F(CharacterWindow, TellsItsPagesInOrderWhatHappens) {
    Open(-1);
    EXPECT_THAT(Heard(), ElementsAre("register0", "register1", "register4", "register5", "register6", "red0", "red1",
                                     "red4", "red5", "red6", "show0of0", "hide1", "hide4", "hide5", "hide6"));
    Send(EEvent::Role_SelectPage, 5);
    EXPECT_THAT(Heard(), ElementsAre("hide0", "hide1", "hide4", "show1of1", "show5of5", "hide6"))
        << "the bag stands beside the bank";
    int before = NotedPage<4>::steps;
    StepFor(0.1);
    EXPECT_GT(NotedPage<4>::steps, before) << "also one that isn't seen";
    Send(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    EXPECT_THAT(Heard(), ElementsAre("reset0", "reset1", "reset4", "reset5", "reset6", "hide0", "hide1", "hide4",
                                     "hide5", "hide6"));
    Send(EEvent::UI_Destory, EUIPanel::eRolePropUI);
    EXPECT_THAT(Heard(), testing::IsSupersetOf({"forget0", "forget1", "forget4", "forget5", "forget6"}));
}

TEST_F(CharacterWindow, HasAColumnAboutHimAndOneAboutHisThings) {
    Open(-1);
    for (const char* page : {"prop", "title"})
        EXPECT_TRUE(WidgetDriver::IsVisible(Button(page))) << page;
    for (const char* page : {"pack", "bank", "shop", "fashion"})
        EXPECT_FALSE(WidgetDriver::IsVisible(Button(page))) << page;
    EXPECT_EQ(WidgetDriver::Picture("TopCommonGold/title"), "title_role");
    float step = WidgetDriver::ScreenPoint(Button("prop")).y - WidgetDriver::ScreenPoint(Button("title")).y;

    Send(EEvent::Role_SelectPage, 1);
    EXPECT_GT(step, 0);
    EXPECT_EQ(WidgetDriver::ScreenPoint(Button("pack")).y - WidgetDriver::ScreenPoint(Button("bank")).y, step);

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
    EXPECT_THAT(Heard(), ElementsAre());
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "selected_button");
}

TEST_F(CharacterWindow, ShowsWhatHeWearsAndWhatBelongsIntoEmptyCells) {
    constexpr int ringPlace = 8, silverRing = 20911, copperRing = 20901, sundayDress = 21301;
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
    EXPECT_EQ(WidgetDriver::Picture(cells + "equipnode/0/ActionIcon/GOODS"), "0");
    EXPECT_EQ(WidgetDriver::Picture(cells + "10/ActionIcon/GOODS"), "102");
    EXPECT_EQ(WidgetDriver::Picture(cells + "11/ActionIcon/GOODS"), "101");

    XItemManager::Item silver = wear(silverRing);
    Send(EEvent::Equip_TakeOn, silver);
    Send(EEvent::Equip_TakeOff, copper);
    EXPECT_TRUE(isWorn()) << "its successor came first";
    Send(EEvent::Equip_TakeOn, std::make_shared<XUserItem>(uint16_t{sundayDress}));
    EXPECT_EQ(WidgetDriver::Picture(cells + "equipnode/2/ActionIcon/GOODS"), "2") << "clothes for show have no cell";

    XMainPlayer::Get()->ItemManager().SetItem(XItemManager::Equip, ringPlace, nullptr);
    Send(EEvent::Equip_TakeOff, silver);
    EXPECT_FALSE(isWorn());
    EXPECT_EQ(WidgetDriver::Picture(ring + "GOODS"), "8");
    EXPECT_EQ(XUTRoleEquip::GetItemTypeByIndex(12), 0);
    EXPECT_EQ(XUTRoleEquip::GetIndexByItemType(ItemType::itFashionDress), -1);
}

TEST_F(CharacterWindow, APageButtonTellsEverybodyBeforeItsOwner) {
    Open(1);
    SceneObject& object = WidgetDriver::Find(Button("pack"));
    RolePropLeftPageItem button(&object, 3, "Bag", 0);
    std::vector<int> heard;
    XEventManager::SP().AddHandler([&](int event, Arguments) { heard.push_back(event); },
                                   {EEvent::RolePorp_ClickLeftBtn});
    button.onClickBack = [&](int index) { heard.push_back(index); };
    button.OnClickItem(&object);
    EXPECT_THAT(heard, ElementsAre(EEvent::RolePorp_ClickLeftBtn, 3));

    button.SetSpriteName("row_on", "row", "lock", {1, 0, 0, 1});
    button.SetSelect(true);
    button.SetOpenState(false);
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "lock");
    button.SetOpenState(true);
    EXPECT_EQ(WidgetDriver::Picture(Button("pack")), "row_on");

    RolePropTopButton nothing(nullptr, 0);
    nothing.SetLabelText("All");
    nothing.SetState({}, "row");
}

} // namespace

} // namespace client
