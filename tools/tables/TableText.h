// A configuration table as text: one row a line, with tabs between the cells.
//
//     # What can be carried. The first line that is no comment names the columns and their types.
//     Index uint    Name string    AttrTypes byte[]    PileAmount ushort = 1    Price int =
//     1001          Short sword    1,2
//     1002          Apple                              PileAmount=99            Price=3
//
// A column with "=" in its head takes no cell: behind it stands what every row holds that says nothing else, and rows
// that do say NAME=VALUE behind their last cell, in any order. Columns that are left out are 0 or empty, and so are
// empty cells. Lists have commas. In texts \n is a line break, \t a tab, \s a blank at an end and \\ a backslash.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/tables/DbcFile.h"

namespace tools {

struct TableText {
    struct Column {
        std::string name;
        client::DataType type;
        std::string otherwise; // what rows hold that say nothing
        bool isNamed;          // set by NAME=VALUE, not by a cell of its own
    };
    struct Row {
        int line;
        std::vector<std::string> cells; // as Encode gives them, one for each column
    };

    // Throws a TableError.
    static TableText Read(const std::filesystem::path& file);

    // The column's position, -1 for none.
    int Find(std::string_view column) const;

    std::filesystem::path file;
    std::vector<Column> columns;
    std::vector<Row> rows;
    int headLine = 0;
};

// "byte[]" and so on, as schema/tables names them; dtNull for none.
client::DataType TypeNamed(std::string_view name);
std::string_view NameOf(client::DataType type);

// A cell's bytes as they stand in a blob: a number, the elements of a list without their count, or the text itself.
// None when it is not of this type.
std::optional<std::string> Encode(std::string_view cell, client::DataType type);

// The bytes that one number, or one element of a list, takes; 0 for texts.
size_t ElementSize(client::DataType type);
bool IsList(client::DataType type);

} // namespace tools
