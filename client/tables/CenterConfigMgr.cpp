/*
 * Keeps the column names and types of each table, filed by InitTableHead under an index that
 * GetColumnInfo takes later. Tables are only appended, so an index stays valid.
 */
#include "client/tables/CenterConfigMgr.h"

#include "client/core/Prelude.h"
#include "engine/base/Log.h"

namespace client {

int CenterConfigMgr::InitTableHead(const DbcFile& file, std::string_view cfgName) {
    auto [rows, columns] = file.GetRowColumn();
    TableInfo info;
    for (int column = 0; column < columns; ++column) {
        std::string_view name = file.GetFiledName(column);
        // The type is stored even for a repeated name, so that columnInfo stays in step with the
        // column positions.
        info.columnInfo.push_back(file.getFieldType(column));
        if (!info.nameHash.emplace(name, column).second)
            LogError("InitTableHead exist column {},configname={},i={},nColumnCount={},nRowCount={}", name, cfgName,
                     column, columns, rows);
    }
    m_tableData.push_back(std::move(info));
    return static_cast<int>(m_tableData.size()) - 1;
}

int CenterConfigMgr::GetColumnInfo(int nTableIndex, const std::string& columnName, DataType& nType) const {
    nType = DataType::dtNull;
    // The cast turns a negative index into a huge one, so a single comparison refuses both kinds.
    if (static_cast<size_t>(nTableIndex) >= m_tableData.size())
        return -1;
    const TableInfo& info = m_tableData[static_cast<size_t>(nTableIndex)];
    auto found = info.nameHash.find(columnName);
    if (found == info.nameHash.end())
        return -2;
    nType = info.columnInfo[static_cast<size_t>(found->second)];
    return found->second;
}

} // namespace client
