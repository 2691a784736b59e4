#include "sandbox/world/GameData.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/tables/IConfigManager.h"
#include "client/tables/TableSchema.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "tables/XCfgFuBen.h"
#include "tables/XCfgLanguage.h"
#include "tables/XCfgRefreshArea.h"
#include "tables/XCfgRefreshTeleport.h"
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

engine::Vector2 GameData::EntranceOf(int place) {
    using client::XCfgRefreshTeleport;
    auto gates = client::XCfgRefreshTeleportMgr::SP().Where<&XCfgRefreshTeleport::ToSceneId>(place);
    return gates.empty() ? MiddleOf(place) : engine::Vector2(gates.front()->ToPosx(), gates.front()->ToPosy());
}

std::string GameData::Translated(std::string_view text, std::span<const std::string> values, int language) {
    constexpr int simplified = 6, korean = 23, traditional = 40; // as devices report them
    auto rows = client::XCfgTranslationMgr::SP().Rows();
    auto row = std::ranges::find_if(rows, [&](const client::XCfgTranslation& other) { return other.text() == text; });
    std::string told;
    if (row != rows.end())
        told = language == simplified    ? row->zh()
               : language == traditional ? row->traditional()
               : language == korean      ? row->ko()
                                         : "";
    if (told.empty())
        told = text;
    size_t place = 0;
    for (const std::string& value : values) {
        place = told.find("{}", place);
        if (place == std::string::npos)
            break;
        told.replace(place, 2, value);
        place += value.size();
    }
    return told;
}

int GameData::LanguageNamed(std::string_view name) {
    auto rows = client::XCfgLanguageMgr::SP().Rows();
    auto row =
        std::ranges::find_if(rows, [name](const client::XCfgLanguage& other) { return other.m_language() == name; });
    return row == rows.end() ? 0 : row->id();
}

} // namespace sandbox
