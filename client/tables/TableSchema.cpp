/*
 * Gathers the schemas that TableRegistration objects bring into one list, kept sorted by name, and
 * searches it by asset or compares a schema with a loaded file.
 */
#include "client/tables/TableSchema.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace client {

namespace {

// The list is made at the first call, so registrations in static objects of other sources can run
// in any order.
std::vector<const TableSchema*>& Tables() {
    static std::vector<const TableSchema*> tables;
    return tables;
}

} // namespace

// Only pointers are kept, so the schemas must outlive the list. Each registration sorts the whole
// list again.
TableRegistration::TableRegistration(std::initializer_list<const TableSchema*> tables) {
    Tables().insert(Tables().end(), tables);
    std::sort(Tables().begin(), Tables().end(),
              [](const TableSchema* a, const TableSchema* b) { return std::string_view(a->name) < b->name; });
}

const std::vector<const TableSchema*>& AllTables() {
    return Tables();
}

const TableSchema* FindTable(std::string_view asset) {
    // The order is by name, not by asset, hence the search from the front.
    for (const TableSchema* table : Tables()) {
        if (table->asset && asset == table->asset)
            return table;
    }
    return nullptr;
}

void ReportMissingColumns(const TableSchema& schema, const DbcFile& file) {
    for (int column = 0; column < static_cast<int>(schema.columns.size()); ++column) {
        const TableColumn& wanted = schema.columns[static_cast<size_t>(column)];
        DataType type = file.getFieldType(column);
        if (column >= file.GetRowColumn().second)
            engine::LogError("table {}: column {} ({}) is missing", schema.name, column, wanted.name);
        else if (type != wanted.type)
            engine::LogError("table {}: column {} ({}) is of type {}, not {}", schema.name, column, wanted.name,
                             static_cast<int>(type), static_cast<int>(wanted.type));
    }
}

} // namespace client
