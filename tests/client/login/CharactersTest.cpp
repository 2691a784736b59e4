#include "client/app/LoginHandlerImpl.h"
#include "client/login/characters/CreateCharacterAnimManager.h"
#include "client/login/characters/XUTChooseCharacter.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

const std::string g_panel = "CreateCharacterPanel/";
const std::string g_list = g_panel + "ChooseCharacterUI/Charactors/Content/";

class Characters : public GameTest {
protected:
    void Open(std::vector<LoginHandlerImpl::Actor> actors, int last = 0) {
        Send(EEvent::UI_Hide, workbench);
        LoginHandlerImpl::SP().ActorList = std::move(actors);
        LoginHandlerImpl::SP().LastActorIndex = last;
        XLogicWorld::SP().LoadCharsScene();
        ASSERT_TRUE(World::Until([] { return XUIManager::SP().IsShow(EUIPanel::eChooseCharacterUI); }));
        StepFor(0.5);
    }
    static LoginHandlerImpl::Actor Make(uint32_t id, std::string_view name, int level, uint8_t job) {
        LoginHandlerImpl::Actor actor;
        actor.actorid = id;
        actor.actorName = name;
        actor.level = level;
        actor.job = job;
        return actor;
    }
    static bool IsChosen(int slot) {
        return WidgetDriver::Picture(g_list + std::to_string(slot) + "/rolenamebg/grd") == "Bg_jsd";
    }
    static bool IsOn(const std::string& page) { return WidgetDriver::Find(g_panel + page).IsActive(); }
};

TEST_F(Characters, StandInTheListWithTheLastOneChosen) {
    Open({Make(5, "Aelwen", 12, 1), Make(6, "Corwen", 0, 7)}, 1);
    EXPECT_TRUE(IsOn("ChooseCharacterUI"));
    EXPECT_EQ(WidgetDriver::Text(g_list + "0/rolenamebg/Unselect/NM"), "Aelwen");
    EXPECT_EQ(WidgetDriver::Text(g_list + "1/rolenamebg/Select/rolelevel"), "1 Lv.");
    EXPECT_TRUE(!IsChosen(0) && IsChosen(1));
    EXPECT_EQ(WidgetDriver::Picture(g_list + "0/touxiang2"), "Icon_js1");
    EXPECT_EQ(WidgetDriver::Picture(g_list + "1/touxiang"), "") << "nobody knows this class";
    EXPECT_TRUE(WidgetDriver::IsVisible(g_list + "2/rolenamebg/createlabel"));

    WidgetDriver::Tap(g_list + "0");
    EXPECT_TRUE(IsChosen(0) && !IsChosen(1));
    WidgetDriver::Tap(g_list + "2");
    EXPECT_TRUE(IsOn("CreateCharacterUI") && !IsOn("ChooseCharacterUI"));
    WidgetDriver::Tap(g_panel + "backbtn");
    EXPECT_TRUE(IsOn("ChooseCharacterUI") && !IsOn("CreateCharacterUI"));
}

TEST_F(Characters, TheListBendsAndTellsWhereMoreAre) {
    Open({Make(1, "A", 1, 1), Make(2, "B", 1, 2), Make(3, "C", 1, 3), Make(4, "D", 1, 1)});
    auto x = [](int slot) { return WidgetDriver::Find(g_list + std::to_string(slot)).LocalPosition().x; };
    auto isOn = [](const std::string& arrow) { return IsOn("ChooseCharacterUI/UpDownTip/" + arrow); };
    EXPECT_FLOAT_EQ(x(1), 50) << "in the middle";
    EXPECT_LT(x(0), 12);
    EXPECT_TRUE(isOn("Down") && !isOn("Up"));
    WidgetDriver::Drag(g_list + "1", {0, 170});
    StepFor(2);
    EXPECT_NEAR(x(2), 50, 0.5);
    EXPECT_TRUE(!isOn("Down") && isOn("Up"));
}

TEST_F(Characters, WhoHasNoneMakesOneOfAClassThatChanceChose) {
    Open({});
    EXPECT_TRUE(IsOn("CreateCharacterUI"));
    EXPECT_FALSE(CreateCharacterAnimManager::SP().Selected());
    ASSERT_TRUE(World::Until([] { return SceneObject::FindActive("Figure") != nullptr; })) << "on the stage";
    auto isLit = [](int number) { return IsOn("CreateCharacterUI/" + std::to_string(number) + "/Select"); };
    EXPECT_EQ(isLit(0) + isLit(1) + isLit(2), 1);
    WidgetDriver::Tap(g_panel + "CreateCharacterUI/1");
    EXPECT_TRUE(isLit(1));
    EXPECT_EQ(WidgetDriver::Picture(g_panel + "GameObject/CharacterDetailUI/job"), "Icon_fs");
    WidgetDriver::Tap(g_panel + "backbtn");
    EXPECT_TRUE(XLogicWorld::SP().IsInLoginScene()) << "there is nobody to choose from";
}

TEST_F(Characters, ANumberGuardsThoseWhoHaveComeFar) {
    Open({Make(5, "Aelwen", 30, 1)});
    WidgetDriver::Tap(g_list + "0/0");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/confirmbtn"), "Delete");
    WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    EXPECT_TRUE(Shows(EUIPanel::eMessageValidateUI));
    EXPECT_EQ(WidgetDriver::Text("MessageValidateUI/panel/ActorName/LableNameBG/Name"), "Aelwen");
}

} // namespace

} // namespace client
