// The button behind which all is found that has no place of its own on the screen.
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XNpc.h"
#include "tests/play/Play.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

TEST_F(Play, FunctionsOpenInThePlaceOfTheSkills) {
    constexpr int functions = EUIPanel::eFunctionUI, settings = EUIPanel::eSettingUI, skills = 61720;
    constexpr const char* menu = "Functions/Menu";
    constexpr const char* list = "Functions/List/Back";
    Enter("ada");
    ASSERT_TRUE(Shows(functions) && Shows(EUIPanel::eSkillUI));
    WayIn::StepFor(1);
    const SceneObject& bar = WidgetDriver::Find("SkillUI");
    Vector3 place = bar.Position();
    auto isAway = [&] { return bar.Position().y < place.y - 0.5f; };

    WidgetDriver::Tap(menu);
    WayIn::StepFor(0.6);
    EXPECT_TRUE(WidgetDriver::IsVisible(list));
    EXPECT_TRUE(isAway());
    WidgetDriver::Tap(menu);
    WayIn::StepFor(0.6);
    EXPECT_FALSE(WidgetDriver::IsVisible(list));
    EXPECT_EQ(bar.Position(), place);

    WidgetDriver::Tap(menu);
    XUIManager::SP().OnClickKeyCodeEscape();
    EXPECT_FALSE(WidgetDriver::IsVisible(list));
    EXPECT_EQ(WayIn::Box(), "");

    WidgetDriver::Tap(menu);
    WidgetDriver::Tap("Functions/List/Buttons/5259");
    ASSERT_TRUE(Shows(settings));
    WidgetDriver::Tap("SettingUI/setting-bg/close-btn");
    EXPECT_FALSE(XUIManager::SP().IsShow(settings));

    WidgetDriver::Tap(menu);
    WidgetDriver::TapAt(WidgetDriver::ScreenPoint("Functions/List/Buttons/61720/Label")); // the word belongs to it
    EXPECT_TRUE(Shows(skills));
}

TEST_F(Play, ADotOnTheButtonTellsThatSomethingIsNew) {
    constexpr const char* dot = "Functions/Menu/flag";
    constexpr int newTitle = tagIconTip::enRoleTitle;
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eFunctionUI));
    WayIn::StepFor(1);
    EXPECT_FALSE(WidgetDriver::IsVisible(dot));
    XIconTipManager::SP().AddRef(newTitle);
    EXPECT_TRUE(WidgetDriver::IsVisible(dot));
    WidgetDriver::Tap("Functions/Menu");
    EXPECT_TRUE(WidgetDriver::IsVisible("Functions/List/Buttons/5102/flag")) << "it shows where";
    XIconTipManager::SP().RelRef(newTitle);
    EXPECT_FALSE(WidgetDriver::IsVisible("Functions/List/Buttons/5102/flag"));
    EXPECT_FALSE(WidgetDriver::IsVisible(dot));
}

TEST_F(Play, PeopleOpenWhatTheyAreThereFor) {
    constexpr int smith = 2, banker = 5, keeperOfTheCrypt = 6, entrances = 62801;
    Enter("ada");
    auto asks = [](int person, int window) {
        XMainPlayer::Get()->LeaveToTalk(person);
        WayIn::Await("a talk", [] { return XUIManager::SP().IsShow(EUIPanel::eNpcDialog); });
        const XNpc& other = *XNpc::GetByKindIndex(person);
        EXPECT_GT(glm::distance(XMainPlayer::Get()->Position(), other.Position()), 1) << "he stands inside " << person;
        StepFor(0.3);
        WidgetDriver::Tap("NpcDialog/Buttons/XNpcBtnItem3");
        EXPECT_TRUE(Shows(window)) << person;
    };
    asks(banker, EUIPanel::eRolePropUI);
    EXPECT_TRUE(WidgetDriver::IsVisible("BagBank/ItemPanel"));
    Send(EEvent::UI_Destory, EUIPanel::eRolePropUI);
    asks(smith, EUIPanel::eStrengthenWindowUI);
    Send(EEvent::UI_Destory, EUIPanel::eStrengthenWindowUI);
    Go("2001 112 28");
    asks(keeperOfTheCrypt, entrances);
}

TEST_F(Play, TheSkillsComeBackWhenTheFunctionsAreGone) {
    Enter("ada");
    ASSERT_TRUE(Shows(EUIPanel::eFunctionUI) && Shows(EUIPanel::eSkillUI));
    WayIn::StepFor(1);
    Vector3 place = WidgetDriver::Find("SkillUI").Position();
    WidgetDriver::Tap("Functions/Menu");
    WayIn::StepFor(0.6);
    Send(EEvent::UI_Destory, EUIPanel::eFunctionUI);
    WayIn::StepFor(0.8);
    EXPECT_EQ(WidgetDriver::Find("SkillUI").Position(), place);
}

} // namespace

} // namespace client
