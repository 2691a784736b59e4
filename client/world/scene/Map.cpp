#include "client/world/scene/Map.h"

#include "client/core/Helper.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/ResourceManager.h"
#include "client/ui/widgets/SceneTerrain.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/grid/ScenePlacements.h"
#include "client/world/scene/MapObjects.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

namespace {

constexpr double longestWait = 10; // seconds

MapObject ToRecord(const ScenePlacement& placement, int sceneID, size_t num) {
    MapObject record{.position = placement.position,
                     .rotate = placement.rotate,
                     .scale = placement.scale,
                     .num = static_cast<uint32_t>(num),
                     .modelID = placement.modelID,
                     .sceneID = sceneID};
    for (const ScenePlacement::Light& light : placement.lights)
        record.lightMaps.push_back({light.index, light.place});
    return record;
}

// What stands outside the place is left out.
MapObjects::Scenery Parse(std::span<const uint8_t> bytes, int width, int height, int sceneID) {
    MapObjects::Scenery scenery;
    if (bytes.size() < 4) {
        Helper::LogError("scene dynamic model data is error.");
        return scenery;
    }
    size_t accepted = 0;
    for (const ScenePlacement& placement : ReadPlacements(bytes)) {
        float x = std::floor(placement.position.x), y = std::floor(placement.position.z);
        if (x >= 0 && y >= 0 && x < static_cast<float>(width) && y < static_cast<float>(height))
            scenery[MuCoord::Of(placement.position)].push_back(ToRecord(placement, sceneID, accepted++));
        else
            Helper::LogWarningFormat("Mapp Parse error x={0},y={1},width={2},height={3}", x, y, width, height);
    }
    return scenery;
}

} // namespace

void Map::ClearSceneModels() {
    MapObjects::Instance().Clear();
}

bool Map::IsInitOver() const {
    return MapObjects::Instance().IsInitOver();
}

Routine Map::SwitchScene(int mapID) {
    MapObjects& objects = MapObjects::Instance();
    objects.Clear();
    SceneObject* marker = SceneObject::FindActive("TerrainData");
    auto* terrain = marker ? marker->GetComponent<SceneTerrain>() : nullptr;
    if (!terrain)
        co_return;
    m_MapSize = terrain->TerrainSize;
    const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(mapID);
    int place = scene && scene->ConfigId() != 0 ? scene->ConfigId() : mapID;
    Helper::LogFormat("LoadSceneModels. ID{0}", place);
    std::string file = AssetFilePrx::xScenemodelsdata + std::to_string(place);
    auto* data = dynamic_cast<DataAsset*>(ResourceManager::LoadObject(file, AssetLoadType::ALT_NONE));
    if (data && !data->Bytes().empty())
        objects.Init(Parse(data->Bytes(), MapWidth(), MapHeight(), mapID), MapWidth(), MapHeight());
    else
        Helper::LogErrorFormat("scene dynamic model data is null.{0}", FindResource(file + ResourceManager::AssetExt));
    ResourceManager::OnDestroyObject(file);
    co_await NextFrame();
    if (XMainPlayer* player = XMainPlayer::Get())
        MapObjects::Instance().Fill(MuCoord::Of(player->Position()));
    double latest = Frame::RealTime() + longestWait;
    co_await Until([this, latest] { return IsInitOver() || Frame::RealTime() > latest; });
}

} // namespace client
