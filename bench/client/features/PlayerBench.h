// The packed game with its tables, a player whose bag is all open, and a root for his windows. All of it is gone with
// the bench.
#pragma once

#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/items/OwnThings.h"
#include "client/slots/XActionIcon.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "core/EPD.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "sandbox/world/GameData.h"
#include "tests/client/world/entities/FakeBody.h"

namespace client {

// Base for benches that need the real package: it opens an offscreen display, loads the tables,
// registers a player and builds a widget root, in that order. A derived constructor can therefore
// load templates and hang windows under root at once. Derived destructors and members go first,
// while the scene still stands; then the scene is cleared, then the managers, and the player goes
// last.
class PlayerBench {
public:
    PlayerBench() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        sandbox::GameData::LoadTables();
        FakeBody::Provide();
        player.ID = 7;
        XObjectManager::SP().SetMainPlayer(&player);
        // Both answers look up the main player on each call, so they hold no pointer to this
        // bench.
        ask::ownItems.AnswerWith([] { return &XMainPlayer::Get()->ItemManager(); });
        ask::ownAttribute.AnswerWith([](int id) { return XMainPlayer::Get()->DynGet(id); });
        player.DynSet(EPD::PROP_ACTOR_BAG_GRID_COUNT, 100);
        XActionIcon::InitColor();
        SceneObject::Make("widgets")->AddComponent<UICamera>();
        root = SceneObject::Make("root");
        root->SetLayer(UICamera::layer);
        root->AddComponent<UIRoot>();
        root->AddComponent<Panel>();
    }
    ~PlayerBench() {
        Scene::Clear();
        Managers::DestroyAll();
    }

    XMainPlayer player;
    SceneObject* root = nullptr;
};

} // namespace client
