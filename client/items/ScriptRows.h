// Rows of tables, as scripts hold them, and what they ask about them.
#pragma once

#include "client/items/FightPower.h"
#include "client/tables/ScriptRow.h"

namespace client {

inline float ScriptAttrFight(int job, const std::shared_ptr<XLuaRow>& attribute, float value) {
    const XCfgAttrID* row = RowOf(XCfgAttrIDMgr::SP(), attribute, "AttrID");
    return row ? AttrFight(job, *row, value) : 0;
}

} // namespace client
