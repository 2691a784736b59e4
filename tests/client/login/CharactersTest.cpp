/*
 * Plays through the screens for choosing and creating a character by tapping and dragging, then
 * looks at labels, pictures and the 3D place behind the window. Open puts the actors into the
 * shared LoginHandlerImpl and loads the scene, so each test calls it before it touches a widget.
 * Models arrive some steps later, which is why tests wait with StepUntil before they look at one.
 * During creation the hero stands under Actor, while the model of a chosen character is found in
 * the place itself by its avatar's name.
 */
#include "client/app/LoginHandlerImpl.h"
#include "client/login/characters/XUTChooseCharacter.h"
#include "client/presentation/heroes/CreateCharacterAnimManager.h"
#include "client/toolbox/GlobalData.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/textures/ScreenPicture.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

const std::string g_panel = "CreateCharacterPanel/";
// Built from g_panel, so it has to be defined after it.
const std::string g_list = g_panel + "ChooseCharacterUI/Charactors/Content/";

class Characters : public GameTest {
protected:
    // The list and the last index must be set before the scene loads, as the window shows them
    // when it opens. The last half second lets the window settle. A failed ASSERT leaves just this
    // function, and the test goes on.
    void Open(std::vector<LoginHandlerImpl::Actor> actors, int last = 0) {
        Send(EEvent::UI_Hide, workbench);
        LoginHandlerImpl::SP().ActorList = std::move(actors);
        LoginHandlerImpl::SP().LastActorIndex = last;
        XLogicWorld::SP().LoadCharsScene();
        ASSERT_TRUE(StepUntil([] { return XUIManager::SP().IsShow(EUIPanel::eChooseCharacterUI); }));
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
    // The picture behind the name is what tells a chosen slot from the others.
    static bool IsChosen(int slot) {
        return WidgetDriver::Picture(g_list + std::to_string(slot) + "/rolenamebg/grd") == "Bg_jsd";
    }
    static bool IsOn(const std::string& page) { return WidgetDriver::Find(g_panel + page).IsActive(); }

    // --- The place behind the window ---

    static SceneObject& Place() { return WidgetDriver::Find("1001_Xuanrenjiemian"); }
    // Null as long as no model has arrived, so callers check it or wait for it first.
    static SceneObject* Hero() { return Place().Find("Actor")->Child(0); }
    // The model of whoever was chosen, by the class's number.
    static SceneObject* Chosen(const std::string& name) { return Place().Find(name); }
    // Without a camera for this layer, nothing of the place would be drawn.
    static bool IsSeen() { return Camera::Of(Global3dDefine::Layer_UI) != nullptr; }
};

TEST_F(Characters, StandInTheListWithTheLastOneChosen) {
    Open({Make(5, "Aelwen", 12, 1), Make(6, "Corwen", 0, 7)}, 1);
    EXPECT_TRUE(IsOn("ChooseCharacterUI"));
    EXPECT_EQ(WidgetDriver::Text(g_list + "0/rolenamebg/Unselect/NM"), "Aelwen");
    // Corwen's level is 0, but the list shows at least 1.
    EXPECT_EQ(WidgetDriver::Text(g_list + "1/rolenamebg/Select/rolelevel"), "1");
    EXPECT_TRUE(!IsChosen(0) && IsChosen(1));
    EXPECT_EQ(WidgetDriver::Picture(g_list + "0/touxiang2"), "Icon_js1");
    EXPECT_EQ(WidgetDriver::Picture(g_list + "1/touxiang"), "") << "nobody knows this class";
    EXPECT_TRUE(WidgetDriver::IsVisible(g_list + "2/rolenamebg/createlabel"));
    EXPECT_FALSE(WidgetDriver::IsVisible(g_list + "2/rolenamebg/Unselect/LV")) << "of nobody";

    WidgetDriver::Tap(g_list + "0");
    EXPECT_TRUE(IsChosen(0) && !IsChosen(1));
    // Slot 2 has no actor, so a tap on it leads to the creation page, and the back button returns
    // to the list because there are characters to choose from.
    WidgetDriver::Tap(g_list + "2");
    EXPECT_TRUE(IsOn("CreateCharacterUI") && !IsOn("ChooseCharacterUI"));
    WidgetDriver::Tap(g_panel + "backbtn");
    EXPECT_TRUE(IsOn("ChooseCharacterUI") && !IsOn("CreateCharacterUI"));
}

TEST_F(Characters, TheListBendsAndTellsWhereMoreAre) {
    Open({Make(1, "A", 1, 1), Make(2, "B", 1, 2), Make(3, "C", 1, 3), Make(4, "D", 1, 1)});
    // The list is bent, so an entry's x tells how near it is to the middle: 50 there, and less the
    // further away it is.
    auto x = [](int slot) { return WidgetDriver::Find(g_list + std::to_string(slot)).LocalPosition().x; };
    auto isOn = [](const std::string& arrow) { return IsOn("ChooseCharacterUI/UpDownTip/" + arrow); };
    EXPECT_FLOAT_EQ(x(1), 50) << "in the middle";
    EXPECT_LT(x(0), 12);
    EXPECT_TRUE(isOn("Down") && !isOn("Up"));
    // Dragging by 170 moves the list on by one entry, which brings slot 2 to the middle. The list
    // needs time to come to rest there, hence the wait and the tolerance.
    WidgetDriver::Drag(g_list + "1", {0, 170});
    StepFor(2);
    EXPECT_NEAR(x(2), 50, 0.5);
    EXPECT_TRUE(!isOn("Down") && isOn("Up"));
}

TEST_F(Characters, WhoHasNoneMakesOneOfAClassThatChanceChose) {
    Open({});
    EXPECT_TRUE(IsOn("CreateCharacterUI"));
    EXPECT_FALSE(CreateCharacterAnimManager::SP().Selected());
    ASSERT_TRUE(StepUntil([] { return Hero() != nullptr; })) << "on the stage";
    auto isLit = [](int number) { return IsOn("CreateCharacterUI/" + std::to_string(number) + "/Select"); };
    // Chance picks the class, so the test can't name it, but exactly one of the three must be lit.
    EXPECT_EQ(isLit(0) + isLit(1) + isLit(2), 1);
    WidgetDriver::Tap(g_panel + "CreateCharacterUI/1");
    EXPECT_TRUE(isLit(1));
    EXPECT_EQ(WidgetDriver::Picture(g_panel + "GameObject/CharacterDetailUI/job"), "Icon_fs");
    WidgetDriver::Tap(g_panel + "backbtn");
    EXPECT_TRUE(XLogicWorld::SP().IsInLoginScene()) << "there is nobody to choose from";
}

TEST_F(Characters, TheHeroOfTheClassLeapsToTheCameraAndThenTurns) {
    Open({});
    WidgetDriver::Tap(g_panel + "CreateCharacterUI/0"); // chance may have picked the second one
    ASSERT_TRUE(StepUntil([] { return Hero() && Hero()->Name() == "Avatar_101"; }));
    WidgetDriver::Tap(g_panel + "CreateCharacterUI/1");
    // Steps one frame at a time, for at most 300 / 30 = 10 seconds, because a gap of a single
    // frame without a camera would be missed by a plain wait.
    for (int i = 0; i < 300 && !(Hero() && Hero()->Name() == "Avatar_201"); ++i) {
        ASSERT_TRUE(IsSeen()) << "the last camera stays until she is there";
        StepFor(1.0 / 30);
    }
    ASSERT_TRUE(Hero());
    EXPECT_TRUE(Place().Find("Camera/camera_201")->IsActive());
    // The leap is an animation that moves the bones, so the hips tell where she is.
    SceneObject* hips = Hero()->FindBelow("Hips");
    StepFor(0.2);
    float far = hips->Position().z;
    auto drag = [] { WidgetDriver::Drag(g_panel + "clickpanel", {90, 0}); };
    // The drag during the leap must have no effect, or the one after it would start from another
    // angle.
    drag();
    EXPECT_NEAR(Hero()->Forward().z, -1, 0.001f) << "not while she flies";

    StepFor(3);
    EXPECT_LT(hips->Position().z, far - 7);
    EXPECT_NEAR(hips->Position().x, 39.56f, 0.1f) << "about which she turns";
    EXPECT_TRUE(IsOn("CreateCharacterUI/RandomName") && IsOn("CreateCharacterUI/anniulv"));
    Vector3 place = hips->Position();
    drag();
    // 90 pixels make 90 degrees, which takes the forward direction from the z axis to the x axis.
    // Either side will do, hence the absolute value.
    EXPECT_NEAR(std::abs(Hero()->Forward().x), 1, 0.001f) << "a degree for each pixel";
    // The hips stay where they are only if she turns about them and not about a point further off.
    EXPECT_LT(glm::distance(hips->Position(), place), 0.2f);
}

TEST_F(Characters, APickedClassComesAgainAfterALookAtTheOthers) {
    Open({Make(5, "Aelwen", 12, 1)});
    CreateCharacterAnimManager& heroes = CreateCharacterAnimManager::SP();
    // The second round shows that going back and forth leaves nothing behind that keeps a model
    // from loading again.
    for (int time = 0; time < 2; ++time) {
        WidgetDriver::Tap(g_list + "1");
        EXPECT_FALSE(Chosen("Avatar_101"));
        WidgetDriver::Tap(g_panel + "CreateCharacterUI/2");
        ASSERT_TRUE(StepUntil([] { return Hero() && Hero()->Name() == "Avatar_301"; })) << time;
        EXPECT_FALSE(heroes.Selected());
        // Switches to the choosing side directly, without the window. Selected becomes true at
        // once and a camera must be there, though the model comes later.
        heroes.IsCreate = false;
        heroes.TiggerChoosePanelEvent(0);
        EXPECT_TRUE(heroes.Selected() && IsSeen());
        WidgetDriver::Tap(g_panel + "backbtn");
        ASSERT_TRUE(StepUntil([] { return Chosen("Avatar_101") != nullptr; }));
    }
}

TEST_F(Characters, TheyAreFoundAgainWithABackdropFromTheMiddleOfTheScreen) {
    Open({});
    // Made after Open, since the place has to exist, and switched off, so that only InitManager
    // can have switched it on.
    SceneObject* backdrop = SceneObject::Make("CameraBC", Place().Find("Camera"));
    auto* picture = backdrop->AddComponent<ScreenPicture>();
    picture->size = {7, 9};
    backdrop->SetActive(false);
    CreateCharacterAnimManager& heroes = CreateCharacterAnimManager::SP();
    heroes.ClearManager();
    EXPECT_TRUE(heroes.Selected() && IsSeen());
    // After ClearManager the manager no longer knows the place, so asking for a hero is ignored
    // until InitManager has found it again.
    heroes.TriggerCreateActorEvent(1);
    EXPECT_TRUE(heroes.Selected()) << "nobody has found the place yet";
    heroes.InitManager();
    EXPECT_TRUE(backdrop->IsActive());
    // The backdrop is moved to half the screen's width and height, and its size is left alone.
    EXPECT_EQ(picture->position, Vector2(Display::Width() / 2, Display::Height() / 2));
    EXPECT_EQ(picture->size, Vector2(7, 9));
    heroes.TriggerCreateActorEvent(1);
    EXPECT_TRUE(StepUntil([] { return Hero() != nullptr; }));
}

TEST_F(Characters, WhoeverIsChosenWearsWhatHeHasAndTurnsUnderTheFinger) {
    LoginHandlerImpl::Actor mage = Make(5, "Aelwen", 12, 2);
    // The effect is in the upper 16 bits and the model in the lower ones.
    mage.weapon = 24201 << 16 | 61012; // an effect and a model
    mage.secondweapon = 61052;
    mage.windid = 641;
    mage.winduse = 1;
    Open({mage, Make(6, "Corwen", 0, 7)});
    // Looks the model up anew each time, as it may not be there yet, and gives false until it is.
    // An empty name means that anything hanging there will do.
    auto hangs = [](const char* point, const char* name) {
        SceneObject* holder = Chosen("Avatar_201") ? Chosen("Avatar_201")->FindBelow(point) : nullptr;
        return holder && (*name ? holder->Find(name) != nullptr : holder->ChildCount() > 0);
    };
    ASSERT_TRUE(
        StepUntil([&] { return hangs("RealWeapon", "role_secondweapon") && hangs("PointWings", "role_wing"); }));
    EXPECT_TRUE(hangs("RealWeapon", "roleWeapon"));
    EXPECT_TRUE(StepUntil([&] { return hangs("PointWeapon", ""); })) << "the effect";

    SceneObject* body = Chosen("Avatar_201");
    // Pressing has to hit the body on the screen, so a point one unit above its origin is
    // projected through the camera.
    WidgetDriver::PressAt(
        Vector2(Camera::Of(Global3dDefine::Layer_UI)->WorldToScreen(body->Position() + Vector3(0, 1, 0))));
    WidgetDriver::Move({-10, 0});
    WidgetDriver::Release();
    // The body faces 180 degrees at first, and 10 pixels to the left add 10 * 4 = 40.
    EXPECT_NEAR(body->Forward().x, std::sin(glm::radians(180.0f + 40)), 0.001f) << "four degrees for each pixel";

    WidgetDriver::Tap(g_list + "1");
    StepFor(0.5);
    EXPECT_FALSE(Chosen("Avatar_201")) << "and nobody comes of a class that nobody knows";
    EXPECT_TRUE(IsSeen());
    // Weapon and wings must go together with the body that wore them.
    EXPECT_FALSE(SceneObject::FindActive("roleWeapon") || SceneObject::FindActive("role_wing"));
}

TEST_F(Characters, ANumberGuardsThoseWhoHaveComeFar) {
    Open({Make(5, "Aelwen", 30, 1)});
    WidgetDriver::Tap(g_list + "0/0");
    ASSERT_TRUE(Shows(EUIPanel::eMessageBox));
    EXPECT_EQ(WidgetDriver::Text("MessageBox/panel/confirmbtn"), "Delete");
    // At level 30 this doesn't delete yet: a second window opens and repeats the character's name.
    WidgetDriver::Tap("MessageBox/panel/confirmbtn");
    EXPECT_TRUE(Shows(EUIPanel::eMessageValidateUI));
    EXPECT_EQ(WidgetDriver::Text("MessageValidateUI/panel/ActorName/LableNameBG/Name"), "Aelwen");
}

} // namespace

} // namespace client
