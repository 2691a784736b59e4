// One row of a table as scripts see it: cells by column name, or all of them as a list.
#pragma once

#include <string>
#include <vector>

#include "client/tables/KeyMgr.h"
#include "engine/objects/description/Value.h"

namespace client {

class XLuaRow {
public:
    XLuaRow(KeyMgr& table, int row) : ConfigIndex(table.ConfigIndex()), m_table(&table), m_row(row) {}

    static void Describe(engine::ClassBuilder<XLuaRow>& self);

    // The cells in column order, made when they are first asked for. Scripts may change them.
    std::vector<Value>& data() const;
    void SetData(std::vector<Value> cells);

    // The cell of the column with this name; none when there is none.
    Value op_luaIndex(const std::string& name) const;
    int op_Len() const;
    // Column 0, which must hold signed 32-bit numbers.
    int GetKey1() const { return Cell(0).As<int>(); }

    int ConfigIndex; // the table's place in CenterConfigMgr

private:
    Value Cell(int column) const;

    Ref<KeyMgr> m_table;
    int m_row;
    mutable std::vector<Value> m_data;
    mutable bool m_hasData = false;
};

} // namespace client
