// Builds blobs of tables byte by byte, good ones and bad ones.
#pragma once

#include <cstring>
#include <string>
#include <vector>

#include "client/tables/DbcFile.h"

namespace client::test {

// Bytes of plain values one after another; a text gives its characters.
template <class... T>
std::string Bytes(const T&... values) {
    std::string bytes;
    // Whatever converts to a string_view adds its characters without the closing zero, and other
    // values add their memory as it lies. So Bytes("..", 3) gives two bytes and then the four of
    // an int. The comma fold keeps the order of the arguments.
    auto add = [&bytes](const auto& value) {
        if constexpr (std::is_convertible_v<decltype(value), std::string_view>)
            bytes += value;
        else
            bytes.append(reinterpret_cast<const char*>(&value), sizeof(value));
    };
    (add(values), ...);
    return bytes;
}

// Tests fill in columns, rows and texts, and Build works out the counts and sizes. The parts
// follow each other as head, rows, columns, strings.
struct Blob {
    struct Column {
        std::string name;
        DataType type;
        uint16_t offset;
    };

    std::vector<Column> columns;
    std::vector<std::string> rows; // all of the same length
    std::string texts;             // cells point into it from 0

    TDBCHead head{DbcFile::TDBC_MAGIC, DbcFile::TDBC_VERSION, 0, 0, 0, 0};

    std::vector<uint8_t> Build() const {
        // The texts come first so that positions in cells stay true, and the column names go
        // behind them.
        std::string strings = texts;
        std::string fields;
        for (const Column& column : columns) {
            // The position is taken before the name is added. With the text "sword" and the
            // columns id and name, id stands at 5 and name at 7.
            fields += Bytes(static_cast<uint32_t>(strings.size()), static_cast<uint8_t>(column.name.size()),
                            column.type, column.offset, uint16_t{0}, uint16_t{0});
            strings += column.name;
        }
        // Only the first two numbers of the head are kept as the test set them. The size of a
        // record comes from the first row, which is why the rows must be equally long.
        TDBCHead full = head;
        full.countRecord = static_cast<uint32_t>(rows.size());
        full.countField = static_cast<uint32_t>(columns.size());
        full.sizeRecord = rows.empty() ? 0 : static_cast<uint32_t>(rows[0].size());
        full.sizeString = static_cast<uint32_t>(strings.size());
        std::string blob = Bytes(full);
        for (const std::string& row : rows)
            blob += row;
        blob += fields + strings;
        return {blob.begin(), blob.end()};
    }
};

// A table of whole numbers.
inline std::vector<uint8_t> Numbers(const std::vector<std::string>& names, const std::vector<std::vector<int>>& rows) {
    Blob blob;
    for (const std::string& name : names)
        blob.columns.push_back({name, DataType::dtInt, static_cast<uint16_t>(4 * blob.columns.size())});
    for (const std::vector<int>& row : rows) {
        blob.rows.emplace_back();
        for (int number : row)
            blob.rows.back() += Bytes(number);
    }
    return blob.Build();
}

} // namespace client::test
