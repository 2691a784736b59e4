// The column names of every table that is in use, so that a row's cell can be found by its column's name.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/tables/DbcFile.h"

namespace client {

class CenterConfigMgr {
public:
    // Lives as long as the tables, which remember their indices.
    static CenterConfigMgr& SP() {
        static auto* instance = new CenterConfigMgr;
        return *instance;
    }

    // Adds a table's columns and answers their index. Of columns with the same name the first is found.
    int InitTableHead(const DbcFile& file, std::string_view cfgName);

    // The column's position; -1 for an unknown table, -2 for an unknown column, both of type dtNull.
    int GetColumnInfo(int nTableIndex, const std::string& columnName, DataType& nType) const;

private:
    struct TableInfo {
        std::vector<DataType> columnInfo;
        std::unordered_map<std::string, int> nameHash;
    };

    std::vector<TableInfo> m_tableData;
};

} // namespace client
