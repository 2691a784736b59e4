/*
 * Keeps the square of tiles around the player laid in painted places. A new position leads to
 * CalcMapPos, which compares the tiles now wanted with those wanted before, sends the ones left
 * behind to the unload queue and the new ones to the load queue. Update runs both queues, whose
 * steps work on the tiles of Scene2DItemManager. SceneLoadStart has to find the place's row first;
 * without one, positions are ignored.
 */
#include "client/world/scene/painted/Scene2DLoader.h"

#include "client/app/PlaceLoading.h"
#include "client/app/Turns.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/painted/Scene2DItemManager.h"
#include "client/world/scene/XCameraLogic.h"

namespace client {

namespace {

const Turn g_init(AppStart::Scene2DLoader, [] { Scene2DLoader::SP().Init(); });
const Turn g_update(AppFrame::Scene2DLoader, [] { Scene2DLoader::SP().Update(); });

const Answers g_sceneBegins(ask::sceneBegins, [](int sceneId) { Scene2DLoader::SP().SceneLoadStart(sceneId); });

Scene2DItemManager& Items() {
    return Scene2DItemManager::SP();
}

} // namespace

void Scene2DLoader::Init() {
    XEventManager::SP().AddHandler({this, &Scene2DLoader::PlayerPosChanged}, {EEvent::MainPlayer_PosChanged});
}

void Scene2DLoader::Update() {
    m_LoadQueue.Update();
    m_UnLoadQueue.Update();
}

// --- From place to place ---

void Scene2DLoader::SceneLoadStart(int sceneId) {
    SceneCleanup();
    m_MapConfig = XCfgScene2DMgr::SP().GetConfig(sceneId);
    XCameraLogic& camera = XCameraLogic::SP();
    if (!m_MapConfig) {
        Items().Clear();
        camera.Camera3D();
        return;
    }
    m_map = TileMap::InSquare(m_MapConfig->MapWidth(), m_MapConfig->MapHeight());
    camera.Camera2D(m_map.rows, m_map.columns, m_map.offset);
    constexpr int side = 2 * MapRange + 1;
    // This makes 7 * 9 = 63 tiles for at most 49 wanted ones. The 14 to spare cover a step to a
    // diagonal neighbour, which needs 13 new tiles.
    Items().Initialize(side * (side + 2)); // new ones come before the old ones have gone
    if (XMainPlayer* player = XMainPlayer::Get()) {
        MuCoord place = MuCoord::Of(player->Position());
        CalcMapPos(place.y, place.x);
    }
}

void Scene2DLoader::SceneCleanup() {
    // With no tile remembered, the next position counts as new even if it gives the same row and
    // column.
    m_CurrentMapCoord = noTile;
    m_CurrentRender.clear();
    m_LoadQueue.Cleanup();
    m_UnLoadQueue.Cleanup();
    Items().SceneCleanup();
}

// --- As the player walks ---

void Scene2DLoader::PlayerPosChanged(int, Arguments args) {
    if (MobileUtil::SceneSate == ESceneState::eSceneLoaded && args.size() >= 2)
        CalcMapPos(args[1].To<int>().value_or(0), args[0].To<int>().value_or(0));
}

void Scene2DLoader::CalcMapPos(int y, int x) {
    if (!m_MapConfig)
        return;
    // A position on the border of two tiles belongs to the lower one: 2.0 gives 1, and 2.3 gives
    // 2.
    Vector2 place = glm::ceil(Vector2(x, y) / TileMap::tile - m_map.offset) - 1.0f;
    int column = static_cast<int>(place.x), row = static_cast<int>(place.y);
    constexpr int rowStep = 10000;
    if (std::exchange(m_CurrentMapCoord, row * rowStep + column) == row * rowStep + column)
        return;
    std::set<int> wanted = TilesAround(row, column);
    std::vector<int> added;
    std::ranges::set_difference(wanted, m_CurrentRender, std::back_inserter(added));
    // Distance is counted in rows plus columns: a tile two rows and one column away counts 3. The
    // load queue gets the tiles in this order.
    std::ranges::stable_sort(added, {}, [=](int index) {
        return std::abs(Scene2DItemManager::RowOf(index) - row) +
               std::abs(Scene2DItemManager::ColumnOf(index) - column);
    });
    // Comes before Bring, so that the tiles left behind are already in the unload queue when
    // TakeUpOldest looks there for one to reuse.
    for (int index : m_CurrentRender) {
        if (!wanted.contains(index))
            Remove(index);
    }
    m_CurrentRender = std::move(wanted);
    for (int index : added)
        Bring(index);
}

std::set<int> Scene2DLoader::TilesAround(int row, int column) const {
    std::set<int> tiles;
    // Cut off at the edges of the map: at row 0, column 0 only rows and columns 0 to 3 remain, 16
    // tiles at most.
    for (int r = std::max(row - MapRange, 0); r <= std::min(row + MapRange, m_map.rows - 1); ++r) {
        for (int c = std::max(column - MapRange, 0); c <= std::min(column + MapRange, m_map.columns - 1); ++c)
            tiles.insert(Scene2DItemManager::Coord2Index(r, c));
    }
    return tiles;
}

// One that has not gone yet stays.
void Scene2DLoader::Bring(int index) {
    Scene2DItem* item = Items().Find(index);
    if (item) {
        m_UnLoadQueue.Remove(item);
        if (item->HasPicture())
            return;
    } else {
        if (!Items().HasFree())
            TakeUpOldest();
        constexpr int texturesOfPlace = 65536;
        // An index is below 65536, so two places don't share numbers: a ResId of 3 and the index
        // 515 give the texture 197123.
        item = Items().Lay(index, m_map, m_MapConfig->ResId() * texturesOfPlace);
        if (!item)
            return;
    }
    item->StartFunc = {item, &Scene2DItem::LoadTexture};
    // Remove may have left its function here, which would take the tile up as soon as this load
    // ends.
    item->EndFunc = {};
    m_LoadQueue.Add(item);
}

// Whoever jumps needs new tiles sooner than the old ones go by themselves.
void Scene2DLoader::TakeUpOldest() {
    if (m_UnLoadQueue.QueueCount() == 0)
        return;
    QueueItemInterface* oldest = m_UnLoadQueue.QueueList().front().Get();
    // It leaves the queue first, since the tile is about to be laid elsewhere and a waiting unload
    // would then hit its new picture.
    m_UnLoadQueue.Remove(oldest);
    Items().TakeUp(oldest->Index);
}

void Scene2DLoader::Remove(int index) {
    Scene2DItem* item = Items().Find(index);
    if (!item)
        return;
    if (m_LoadQueue.Find(*item)) {
        m_LoadQueue.Remove(item);
        item->StopLoad();
    }
    item->StartFunc = {item, &Scene2DItem::UnloadTexture};
    item->EndFunc = [index] { Items().TakeUp(index); };
    m_UnLoadQueue.Add(item);
}

DESCRIBE(Scene2DLoader) {
    METHOD(Sp);
}

} // namespace client
