// From the record of a table to the row that scripts hold, and back.
#pragma once

#include <memory>

#include "client/tables/XLuaRow.h"

namespace client {

template <class Table, class Row>
std::shared_ptr<XLuaRow> MakeScriptRow(Table& table, const Row* row) {
    return row ? table.GetBase().LuaGetOneRow(static_cast<int>(row - table.Rows().data())) : nullptr;
}

// The row that a script's one stands for; its key is in that column.
template <class Table>
auto* RowOf(Table& table, const std::shared_ptr<XLuaRow>& row, const char* key) {
    return table.GetConfig(row ? row->op_luaIndex(key).template To<int>().value_or(-1) : -1);
}

} // namespace client
