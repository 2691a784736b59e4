// An errand from the first word to the last.
#include "client/world/entities/XNpc.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/Sprite.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// The number that GetByKindIndex finds Ilse by, and that the script below passes to Talk.
constexpr int ilse = 4, dialog = EUIPanel::eNpcDialog;

// Waits for both the number of the place and the loaded state, so that the steps after it find a
// finished scene.
void AwaitPlace(int place) {
    WayIn::Await("the place", [place] {
        return XSceneManager::SP().LoadedSceneId == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
    });
}

TEST_F(Play, AMarkStandsOverWhoeverWaitsForThePlayer) {
    Enter("ada");
    // "none" means that there is no character, head or picture yet, while an empty text means a
    // picture without a mark. The test needs to tell them apart.
    auto mark = []() -> std::string {
        const XNpc* npc = XNpc::GetByKindIndex(ilse);
        const SceneObject* picture = npc && npc->Head() ? npc->Head()->Owner().Find("Sprite") : nullptr;
        return picture ? picture->GetComponent<Sprite>()->PictureName() : "none";
    };
    WayIn::Await("the mark", [&] { return mark() == "errand"; });
    // Gives an answer without the window: it calls the function in the second field of the second
    // answer.
    ScriptRuntime::Current()->Run("local _, answers = QuestManager.errand.Talk(4) answers[2][2]()");
    EXPECT_EQ(mark(), "") << "he is on his way";
    // The errand asks for three herbs, so with these he can return at once.
    Run("give 41010 3");
    WayIn::Await("the mark for his return", [&] { return mark() == "errand"; });
}

TEST_F(Play, IlseGetsHerHerbs) {
    Enter("ada");
    // One herb short, so that he has to gather just one: the state goes from 2 of 3 to 3 of 3.
    Run("give 41010 2");
    Run("go 57 57");
    // A touch is of use only once she exists, is loaded and may show her dialog.
    WayIn::Await("Ilse", [] {
        XNpc* npc = XNpc::GetByKindIndex(ilse);
        return npc && npc->LoadDone && npc->isNpcCanShowDialog();
    });
    XNpc::GetByKindIndex(ilse)->OnTouchDown({});
    ASSERT_TRUE(Shows(dialog));
    EXPECT_EQ(WidgetDriver::Text("NpcDialog/Name"), "Ilse");
    EXPECT_FALSE(WidgetDriver::IsVisible("Errand/State")) << "he has yet to agree";
    WidgetDriver::Tap("NpcDialog/Buttons/XNpcBtnItem3");
    StepFor(0.1);
    EXPECT_TRUE(WidgetDriver::IsVisible("Errand/State"));
    EXPECT_EQ(WidgetDriver::Text("Errand/State"), "2 of 3 Silver Herbs");
    // Nothing in the test sends him there: agreeing to the errand is enough.
    AwaitPlace(2001);

    WayIn::Await("a herb", [] { return WidgetDriver::IsVisible("Status/GatherIcon"); });
    WidgetDriver::Tap("Status/GatherIcon");
    WayIn::Await("his work", [] { return WidgetDriver::IsVisible("Status/gather/slider"); });
    WayIn::Await("its end", [] { return WidgetDriver::Text("Errand/State") == "3 of 3 Silver Herbs"; });
    // This tap has to do the whole way back, up to the open dialog, without a touch on Ilse.
    WidgetDriver::Tap("Errand/ToIlse");
    AwaitPlace(1003);
    WayIn::Await("a talk", [] { return XUIManager::SP().IsShow(dialog); });
    StepFor(0.2);
    EXPECT_TRUE(WidgetDriver::Text("NpcDialog/Talk").starts_with("Three, and still fresh."));
    WidgetDriver::Tap("NpcDialog/Buttons/XNpcBtnItem3");
    // The errand is over when its button is gone from the screen.
    WayIn::Await("its end", [] { return !WidgetDriver::IsVisible("Errand/ToIlse"); });
}

} // namespace

} // namespace client
