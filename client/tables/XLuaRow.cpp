/*
 * Reads cells straight from the table until data() or SetData gives the row a list of its own;
 * after that the list alone answers for cells and length.
 */
#include "client/tables/XLuaRow.h"

#include "client/tables/CenterConfigMgr.h"
#include "engine/objects/description/Class.h"

namespace client {

std::vector<Value>& XLuaRow::data() const {
    if (!m_hasData) {
        for (int column = 0, columns = op_Len(); column < columns; ++column)
            m_data.push_back(Cell(column));
        // Set only after the loop: while it is false, Cell reads the table, but once true it would
        // look into the half-filled list and return nothing.
        m_hasData = true;
    }
    return m_data;
}

void XLuaRow::SetData(std::vector<Value> cells) {
    m_data = std::move(cells);
    m_hasData = true;
}

Value XLuaRow::op_luaIndex(const std::string& name) const {
    DataType type;
    int column = CenterConfigMgr::SP().GetColumnInfo(ConfigIndex, name, type);
    return column < 0 ? Value() : Cell(column);
}

int XLuaRow::op_Len() const {
    if (m_hasData)
        return static_cast<int>(m_data.size());
    return m_table ? m_table->File().GetRowColumn().second : 0;
}

Value XLuaRow::Cell(int column) const {
    // Scripts may have shortened the list, so a column of the table can lie past its end.
    if (m_hasData)
        return static_cast<size_t>(column) < m_data.size() ? m_data[static_cast<size_t>(column)] : Value();
    // Scripts expect nothing in a column of vectors.
    if (!m_table || m_table->File().getFieldType(column) == DataType::dtVctor3)
        return {};
    return m_table->File().getData(m_row, column);
}

DESCRIBE(XLuaRow) {
    PROPERTY(data, data, SetData);
    FIELD(ConfigIndex);
    METHOD(op_luaIndex);
    METHOD(op_Len);
    METHOD(GetKey1);
}

} // namespace client
