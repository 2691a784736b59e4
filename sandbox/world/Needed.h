// Rows that the server can't do without. One that somebody has taken out of its table is told in the log, and only what
// needs it comes to nothing:
//
//     const XCfgGuildParma& price = Needed<XCfgGuildParmaMgr>(1);
#pragma once

#include <stdexcept>
#include <type_traits>

#include <fmt/format.h>

#include "client/tables/TypedTable.h"

namespace sandbox {

template <class Table>
const auto& Needed(int key) {
    const auto* row = Table::SP().GetConfig(key);
    if (!row)
        throw std::out_of_range(
            fmt::format("the table {} has no row {}", std::remove_cvref_t<decltype(*row)>::schema.name, key));
    return *row;
}

// All rows of a table that can't be empty.
template <class Table>
auto NeededRows() {
    auto rows = Table::SP().Rows();
    if (rows.empty())
        throw std::out_of_range(fmt::format("the table {} has no rows", decltype(rows)::value_type::schema.name));
    return rows;
}

} // namespace sandbox
