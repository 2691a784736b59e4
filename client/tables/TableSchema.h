// What schema/tables tells of a table, for the registry, tools and checks.
#pragma once

#include <initializer_list>
#include <span>
#include <string_view>
#include <vector>

#include "client/tables/DbcFile.h"

namespace client {

class IConfigManager;

struct TableColumn {
    const char* name;
    DataType type;
    // A table, by its first column, or "Table.Column"; or a kind of numbered bundles in lower case, such as "model".
    const char* refersTo = nullptr;

    bool RefersToBundles() const { return refersTo && refersTo[0] >= 'a'; }
};

struct TableSchema {
    const char* name;
    const char* asset; // null for a table that is never loaded
    int keys;          // columns from the first that make up a row's key
    std::span<const TableColumn> columns;
    IConfigManager& (*manager)();
};

// By name.
const std::vector<const TableSchema*>& AllTables();
const TableSchema* FindTable(std::string_view asset);

// Writes an error line for each column that the blob lacks or holds as another type; those read as 0 or as none.
void ReportMissingColumns(const TableSchema& schema, const DbcFile& file);

// Makes tables known. The generated sources leave one behind.
struct TableRegistration {
    TableRegistration(std::initializer_list<const TableSchema*> tables);
};

} // namespace client
