/*
 * Furnishes a place from its placement file. Map has no state of its own: the scenery lives in the
 * one MapObjects, and the sizes come from the terrain of the current scene. SwitchScene clears the
 * old scenery, reads and hands over the new, fills the player's surroundings a frame later and
 * then waits for the pieces.
 */
#include "client/world/scene/Map.h"

#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/resources/LoadHandles.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/ResourceManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/MapObjects.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

namespace {

constexpr double longestWait = 10; // seconds

// Scenery that arrives late knows whether it still belongs there.
const Answers g_loadedSceneId(ask::loadedSceneId, [] { return XSceneManager::SP().LoadedSceneId; });

using Read = std::optional<MapObjects::Scenery>;

Answer<Read> ReadScenery(int place, int width, int height, int sceneID) {
    std::string file = AssetFilePrx::xScenemodelsdata + std::to_string(place);
    Answer<Read> answer;
    auto arrived = [=](Object* found) {
        // A missing asset and one of another type both become null here. Each branch must give an
        // answer, because SwitchScene waits for it without a time limit.
        auto* data = dynamic_cast<DataAsset*>(found);
        if (data && !data->Bytes().empty())
            return answer.Give(MapObjects::Parse(data->Bytes(), width, height, sceneID));
        Helper::LogErrorFormat("scene dynamic model data is null.{0}", FindResource(file + ResourceManager::AssetExt));
        answer.Give(std::nullopt);
    };
    G3DObject(file, arrived, AssetLoadType::ALT_IMM);
    return answer;
}

} // namespace

Vector3 Map::MapSize() const {
    const SceneTerrain* terrain = XSceneManager::SP().TerrainData.Get();
    return terrain ? terrain->TerrainSize : Vector3(0);
}

MapObjects* Map::Objects() const {
    return &MapObjects::Instance();
}

void Map::ClearSceneModels() {
    MapObjects::Instance().Clear();
}

bool Map::IsInitOver() const {
    return MapObjects::Instance().IsInitOver();
}

Routine Map::SwitchScene(int mapID) {
    MapObjects& objects = MapObjects::Instance();
    // Comes before the check of the ground, so the old scenery goes even if nothing new can stand.
    objects.Clear();
    if (!XSceneManager::SP().TerrainData)
        co_return;
    const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(mapID);
    // Scenes may share a file: map 7 with ConfigId 3 reads file 3, though its records still carry
    // 7.
    int place = scene && scene->ConfigId() != 0 ? scene->ConfigId() : mapID;
    Helper::LogFormat("LoadSceneModels. ID{0}", place);
    Answer<Read> reading = ReadScenery(place, MapWidth(), MapHeight(), mapID);
    // Without data nothing is handed over; Fill then does nothing, and the wait below ends at
    // once.
    if (Read scenery = co_await reading)
        objects.Init(std::move(*scenery), MapWidth(), MapHeight());
    co_await NextFrame();
    if (XMainPlayer* player = XMainPlayer::Get())
        MapObjects::Instance().Fill(MuCoord::Of(player->Position()));
    double latest = Frame::RealTime() + longestWait;
    co_await Until([this, latest] { return IsInitOver() || Frame::RealTime() > latest; });
}

void Map::Describe(ClassBuilder<Map>& self) {
    self.Property<&Map::MapSize>("MapSize");
    self.Property<&Map::MapWidth>("MapWidth");
    self.Property<&Map::MapHeight>("MapHeight");
    self.Property<&Map::Objects>("MapObjects");
    METHOD(ClearSceneModels);
    METHOD(SwitchScene);
}
const KnownClass<Map> g_map("Map");

} // namespace client
