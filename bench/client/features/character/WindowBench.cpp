// What the open character window costs while nobody touches it, without the figure in it.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/character/XUTRoleProp.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "sandbox/world/GameData.h"
#include "tests/client/world/entities/FakeBody.h"

namespace client {

// Under 5 µs a frame.
static void TheCharacterWindowRests(benchmark::State& state) {
    Display::Open(DisplayMode::Offscreen);
    OpenPackage();
    sandbox::GameData::LoadTables();
    FakeBody::Provide();
    // The manager keeps this address, so the player has to outlive the window. Locals are
    // destroyed in reverse order, and the window is declared later.
    XMainPlayer player;
    XObjectManager::SP().SetMainPlayer(&player);
    // Both answers go through the current main player, so they count on SetMainPlayer having been
    // called.
    ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
    ask::ownAttribute.AnswerWith([](int id) { return XMainPlayer::Get()->DynGet(id); });
    for (const char* name : {"prefab/prefab_6055", "prefab/prefab_6001"})
        ResourceManager::LoadTemplate(name, AssetLoadType::ALT_FOREVER);
    XActionIcon::InitColor();

    SceneObject::Make("widgets")->AddComponent<UICamera>();
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    // The loaded template stays untouched; the window works on a clone of its own.
    SceneObject* object = ResourceManager::CloneTemplate(
        ResourceManager::LoadTemplate("uipanel/uipanel_5102", AssetLoadType::ALT_FOREVER));
    object->SetParentKeepLocal(root);
    object->SetLayerOfAll(UICamera::layer);
    XUTRoleProp window;
    window.OnCreated(object->AddComponent<XRolePropUI>());
    // Chosen before the window is shown, so that it opens on this page.
    XEquipManager::SP().SetRolePropPage(static_cast<int>(RolePageType::Pack));
    window.Show();
    window.OnShow();
    // Set once more, for objects that Show and OnShow may have put under the window since the
    // first call.
    object->SetLayerOfAll(UICamera::layer);
    // One whole frame passes untimed, so that the work of opening doesn't count as rest.
    Frame::Step(0.03);
    for (auto _ : state) {
        // Calls only the window and the panels. A whole Frame::Step would add the other stages of
        // a frame, drawing among them.
        window.Breathe();
        Panel::UpdateAll();
    }
    // The window is hidden while its objects still exist; clearing the scene takes them away.
    window.OnHide();
    Scene::Clear();
}
BENCHMARK(TheCharacterWindowRests)->Unit(benchmark::kMicrosecond);

} // namespace client
