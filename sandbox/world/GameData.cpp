#include "sandbox/world/GameData.h"

#include <fmt/format.h>

#include "client/tables/IConfigManager.h"
#include "client/tables/TableSchema.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "tables/XCfgFuBen.h"
#include "tables/XCfgRefreshArea.h"
#include "tables/XCfgSceneConfig.h"
#include "tables/XCfgTranslation.h"

namespace sandbox {

using client::WalkGrid;

namespace {

constexpr int usualSize = 128;

std::string GridFile(int place) {
    const client::XCfgSceneConfig* row = client::XCfgSceneConfigMgr::SP().GetConfig(place);
    int map = row && row->ConfigId() ? row->ConfigId() : place;
    return fmt::format("{}/terrain/terrain_{}.asset", engine::Folders::Assets(), map);
}

} // namespace

void GameData::LoadTables() {
    if (client::XCfgSceneConfigMgr::SP().GetRowCount() > 0)
        return;
    std::string file = engine::Folders::Assets() + "/textasset/textasset.asset";
    engine::Bundle* bundle = engine::Files::Exists(file) ? engine::Bundle::Load(file) : nullptr;
    if (!bundle) {
        engine::LogError("The sandbox has no tables, so its world stays empty: {} is missing", file);
        return;
    }
    for (const client::TableSchema* table : client::AllTables()) {
        if (engine::DataAsset* blob = table->asset ? bundle->Get<engine::DataAsset>(table->asset) : nullptr)
            table->manager().Init(blob->Bytes(), table->asset);
    }
}

bool GameData::IsBuilt(int place) {
    return engine::Files::Exists(GridFile(place));
}

WalkGrid GameData::LoadGrid(int place) {
    std::string file = GridFile(place);
    if (engine::Bundle* bundle = engine::Files::Exists(file) ? engine::Bundle::Load(file) : nullptr) {
        for (engine::Object* data : bundle->GetAll(engine::ClassOf<engine::DataAsset>())) {
            if (std::optional<WalkGrid> grid = WalkGrid::Read(static_cast<engine::DataAsset*>(data)->Bytes()))
                return std::move(*grid);
        }
    }
    engine::LogWarning("Nobody has built place {} yet: one can walk everywhere", place);
    return WalkGrid(usualSize, usualSize);
}

int GameData::DungeonOf(int place) {
    for (const client::XCfgFuBen& row : client::XCfgFuBenMgr::SP().Rows()) {
        if (row.sceneId() == place)
            return row.fubenId();
    }
    return 0;
}

engine::Vector2 GameData::MiddleOf(int place) {
    const client::XCfgRefreshArea* area = client::XCfgRefreshAreaMgr::SP().GetConfig(place);
    return area ? engine::Vector2(area->CenterPosx(), area->CenterPosy()) : engine::Vector2(64, 64);
}

std::string_view GameData::Translated(std::string_view text, int language) {
    constexpr int simplified = 6, korean = 23, traditional = 40; // as devices report them
    for (const client::XCfgTranslation& row : client::XCfgTranslationMgr::SP().Rows()) {
        if (row.text() != text)
            continue;
        std::string_view translation = language == simplified || language == traditional ? row.zh()
                                       : language == korean                              ? row.ko()
                                                                                         : "";
        return translation.empty() ? text : translation;
    }
    return text;
}

} // namespace sandbox
