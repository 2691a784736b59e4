// The player as he sees himself in the character window.
#include "client/app/LogicApp.h"
#include "client/features/character/RolePages.h"
#include "client/features/character/XRolePropUI.h"
#include "client/items/XEquipManager.h"
#include "client/items/XItemManager.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/animation/Animation.h"
#include "engine/objects/Scene.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/TextureWidget.h"
#include "protocol/Equip.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Opens the character window and examines the figure that it draws into a texture. Figure finds
// that model in the scene, and ObjectsBelow counts the objects it is made of, so a weapon or wings
// show as a higher count without a look at the picture. The same count, taken over the whole
// scene, shows whether closing the window removes what opening it made. SetUp signs the player in,
// so each test starts in the world.
constexpr int window = EUIPanel::eRolePropUI;
constexpr int firstWeapon = 20100; // and his class
constexpr const char* panel = "RolePropUI/RootWin/RoleModelPanel";

class CharacterSheet : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    static void Open() {
        // Shows the window only if it is not shown yet, so a test may call this whatever it did
        // before.
        if (!XUIManager::SP().GetUIControl(window)->IsLogicShow)
            Send(EEvent::UI_Show, window);
        ASSERT_TRUE(Shows(window));
        WayIn::Await("his picture", [] { return Figure() != nullptr; });
    }
    static XRolePropUI& View() { return *WidgetDriver::Find("RolePropUI").GetComponent<XRolePropUI>(); }
    // What the preview's camera sees.
    static SceneObject* Figure() {
        // Null means that there is no preview, which the last test relies on. A preview with fewer
        // than two children is passed over, because the figure is its second child.
        for (SceneObject* child : LogicApp::SP()->Owner().Children()) {
            if (child->Name().starts_with("ModelRTT_") && child->ChildCount() > 1)
                return child->Children()[1];
        }
        return nullptr;
    }
    // Counts the object itself as well, so one with two bare children gives 3. Pools are left out
    // with all that is in them, since what they keep for later use is no leak.
    static size_t ObjectsBelow(const SceneObject& object) {
        size_t count = 1;
        for (const SceneObject* child : object.Children())
            count += child->Name() == "PoolManager" ? 0 : ObjectsBelow(*child);
        return count;
    }
};

TEST_F(CharacterSheet, HeTurnsUnderTheFingerAndStaysSoInNewGear) {
    ASSERT_TRUE(Shows(EUIPanel::eFunctionUI));
    WidgetDriver::Tap("Functions/Menu");
    WidgetDriver::Tap("Functions/List/Buttons/5102");
    Open();
    EXPECT_TRUE(Figure()->GetComponentBelow<Animation>(true)->IsPlaying("show")) << "he greets";
    EXPECT_EQ(View().CurrPage(), static_cast<int>(RolePageType::RoleProp));
    EXPECT_TRUE(View().ModelTexture->GetTexture());
    EXPECT_EQ(View().ModelTexture->GetTexture(), View().ModeTextureDown->GetTexture()) << "the floor mirrors him";
    // Only the size of the turn is checked, not its direction: dragging by 60 has to turn him by
    // more than 20 degrees.
    float before = Figure()->Euler().y;
    WidgetDriver::Drag(panel, {-60, 0});
    float turned = Figure()->Euler().y;
    EXPECT_GT(std::abs(turned - before), 20);

    size_t bare = ObjectsBelow(*Figure());
    // The weapon has to suit his class: class 1 gets 20101, class 2 gets 20102.
    auto weapon = static_cast<uint32_t>(firstWeapon + XMainPlayer::Get()->Vocation);
    Run(fmt::format("give {}", weapon));
    XItemManager& things = XMainPlayer::Get()->ItemManager();
    WayIn::Await("a weapon", [&] { return things.SearchItemByID(weapon) != nullptr; });
    if (XItemManager::Item inBag = things.GetItemByID(weapon)) // or he wears it already
        EquipFunction::TakeOnEquip(inBag->series, 0);
    // Figure is asked for again each time and may be null for a while, because new gear can
    // replace the model.
    WayIn::Await("it in his hand", [&] { return Figure() && ObjectsBelow(*Figure()) > bare; });
    EXPECT_NEAR(Figure()->Euler().y, turned, 0.1f);

    size_t armed = ObjectsBelow(*Figure());
    // The wings are set on the client alone, as if the server had sent these attributes.
    XDynamicAttrMgr wings;
    wings.Set(EPD::PROP_ACTOR_SWINGAPPEARANCE, 640u);
    wings.Set(EPD::PROP_ACTOR_WING_ID_USE, 1u);
    XMainPlayer::Get()->UpdateDynAttrs(wings);
    WayIn::Await("wings", [&] { return ObjectsBelow(*Figure()) > armed; });
}

TEST_F(CharacterSheet, HeIsHimselfWhateverAQuestHasMadeOfHim) {
    constexpr uint32_t guard = 301;
    XMainPlayer& player = *XMainPlayer::Get();
    Run(fmt::format("give {}", firstWeapon + player.Vocation));
    WayIn::Await("a weapon in his hand", [&] { return player.WeaponModelID() != 0; });
    Open();
    WayIn::StepFor(0.5);
    // Measured while he still looks like himself. The window is closed afterwards, so that the
    // second opening has to choose his model again.
    size_t armed = ObjectsBelow(*Figure());
    Send(EEvent::UI_Hide, window);

    // Makes the script say that a quest has changed his model, and the next line gives him the
    // guard's. The preview must not follow either of them.
    ScriptRuntime::Current()->Run("QuestManager.CIsChangeModel = function() return true end");
    player.SetModelID(guard);
    Open();
    WayIn::StepFor(0.5);
    EXPECT_EQ(ObjectsBelow(*Figure()), armed);
}

TEST_F(CharacterSheet, LeavesNothingBehind) {
    auto openAndClose = [] {
        Open();
        // The Ref does not keep the texture alive, so it turns false once the window has let go of
        // it.
        Ref<Texture> texture = View().ModelTexture->GetTexture();
        Send(EEvent::UI_Hide, window);
        WayIn::StepFor(0.3);
        EXPECT_FALSE(texture);
        EXPECT_FALSE(Figure());
    };
    auto count = [] {
        size_t objects = 0;
        for (const SceneObject* root : Scene::Roots())
            objects += ObjectsBelow(*root);
        return std::pair(objects, XEventManager::SP().HandlerCount());
    };
    WayIn::StepFor(3); // the town is complete
    // One round goes before the first count, so that whatever is made once and then kept is not
    // taken for a leak.
    openAndClose();
    auto first = count();
    // Nineteen more rounds follow. A single object left behind by each would add 19 and break the
    // limit below, while a few townspeople more or less do not. Handlers have no such slack: their
    // number must be the same.
    for (int i = 1; i < 20; ++i)
        openAndClose();
    auto last = count();
    EXPECT_LT(last.first, first.first + 19) << "others in the town come and go";
    EXPECT_EQ(last.second, first.second);
}

} // namespace

} // namespace client
