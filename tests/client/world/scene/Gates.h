// Tables of places and gates for tests and benchmarks. Tables stay for the rest of the program.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/tables/IConfigManager.h"
#include "client/tables/TableSchema.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tables/XCfgSceneConfig.h"
#include "tests/client/tables/Blob.h"

namespace client::test {

struct GateRow {
    int from, to;
    float x;
};

// All columns; those that aren't named are 0.
inline void FillTable(const TableSchema& schema, const std::vector<std::map<std::string, float>>& rows) {
    Blob blob;
    for (const TableColumn& column : schema.columns)
        blob.columns.push_back({column.name, column.type, static_cast<uint16_t>(4 * blob.columns.size())});
    for (const std::map<std::string, float>& row : rows) {
        blob.rows.emplace_back();
        for (const TableColumn& column : schema.columns) {
            auto cell = row.find(column.name);
            float value = cell == row.end() ? 0 : cell->second;
            blob.rows.back() += column.type == DataType::dtFloat ? Bytes(value) : Bytes(static_cast<int>(value));
        }
    }
    blob.texts = std::string(1, '\0');
    schema.manager().Init(blob.Build(), schema.name);
}

// Every place that gates lead from is in the table of places.
inline void FillGates(const std::vector<GateRow>& gates) {
    std::vector<std::map<std::string, float>> rows, places;
    std::set<int> known;
    for (const GateRow& gate : gates) {
        rows.push_back({{"SceneId", float(gate.from)}, {"ToSceneId", float(gate.to)}, {"Posx", gate.x}});
        if (known.insert(gate.from).second)
            places.push_back({{"ScenceId", float(gate.from)}});
    }
    FillTable(XCfgRefreshTeleport::schema, rows);
    FillTable(XCfgSceneConfig::schema, places);
}

// Those of all tests here, since tables outlast them.
constexpr int town = 1, fields = 2, crypt = 3, quay = 4, garden = 5, island = 6, nowhere = 7, attic = 8;
inline void FillSampleGates() {
    FillGates({{town, town, 10},
               {town, nowhere, 11}, // is in no table
               {town, quay, 12},
               {town, fields, 13},
               {town, crypt, 14},
               {fields, town, 20},
               {fields, crypt, 21},
               {fields, garden, 22},
               {quay, town, 30},
               {quay, garden, 31},
               {crypt, attic, 40},
               {garden, quay, 50},
               {island, town, 60}});
}

} // namespace client::test
