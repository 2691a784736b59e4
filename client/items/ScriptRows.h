// Rows of tables, as scripts hold them.
#pragma once

#include <memory>

#include "client/items/FightPower.h"
#include "client/tables/XLuaRow.h"

namespace client {

template <class Table, class Row>
std::shared_ptr<XLuaRow> MakeScriptRow(Table& table, const Row* row) {
    return row ? table.GetBase().LuaGetOneRow(static_cast<int>(row - table.Rows().data())) : nullptr;
}

inline float ScriptAttrFight(int job, const std::shared_ptr<XLuaRow>& attribute, float value) {
    const XCfgAttrID* row = RowOf(XCfgAttrIDMgr::SP(), attribute, "AttrID");
    return row ? AttrFight(job, *row, value) : 0;
}

} // namespace client
