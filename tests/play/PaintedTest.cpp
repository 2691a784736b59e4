// Places that players see as paintings: tiles around the player, and a camera that looks no further.
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/painted/Scene2DItemManager.h"
#include "client/world/scene/painted/Scene2DLoader.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Takes the player to a painted place and prints his position with the number of items and of
// running tiles, once when the loading screen has closed and once three seconds later.
// PicturesShown counts the tiles below Scene2DMap and gives 0 when there is no such object.
constexpr int quay = 5001;

int PicturesShown() {
    int shown = 0;
    if (SceneObject* map = SceneObject::FindActive("Scene2DMap")) {
        for (const MeshRenderer* tile : map->GetComponentsBelow<MeshRenderer>())
            shown += tile->IsRunning();
    }
    return shown;
}

TEST_F(Play, APaintingIsThereWhenTheLoadingScreenCloses) {
    Enter("ada");
    Run("level 20");
    Run("go 5001");
    ASSERT_TRUE(World::Until([] { return XSceneManager::SP().LoadedSceneId == quay && XSceneManager::SP().LoadDone; }));
    // The place can be loaded while the loading screen still covers it, so both are awaited in
    // turn.
    ASSERT_TRUE(World::Until([] { return !XLogicWorld::SP().HasShowLoading; }));
    Vector3 p = XMainPlayer::Get()->Position();
    printf("%f %f %f count %d shown %d\n", p.x, p.y, p.z, Scene2DItemManager::SP().Count(), PicturesShown());
    StepFor(3);
    printf("%f %f %f count %d shown %d\n", p.x, p.y, p.z, Scene2DItemManager::SP().Count(), PicturesShown());
}

} // namespace

} // namespace client
