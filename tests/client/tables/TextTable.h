// Tables for tests, written as content/tables has them. They stay for the rest of the program.
#pragma once

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "client/tables/TableSchema.h"
#include "client/tables/XStringManager.h"
#include "tools/tables/TableWriter.h"

namespace client::test {

// The text may begin with an empty line.
inline std::vector<uint8_t> TableBlob(std::string_view text, std::span<const TableColumn> columns) {
    std::filesystem::path file = std::filesystem::temp_directory_path() / ("table" + std::to_string(getpid()) + ".tsv");
    std::ofstream(file) << text.substr(text.starts_with('\n') ? 1 : 0);
    std::vector<uint8_t> blob = tools::WriteBlob(tools::TableText::Read(file), columns);
    std::filesystem::remove(file);
    return blob;
}

template <class Record>
void FillTable(std::string_view text) {
    Record::schema.manager().Init(TableBlob(text, Record::schema.columns), Record::schema.name);
}

// What players read: lines with a number, a tab and the text.
inline void FillTexts(const std::string& lines) {
    const TableColumn columns[] = {{"id", DataType::dtInt}, {"content", DataType::dtString}};
    XStringManager::SP().Init(TableBlob("id int\tcontent string\n" + lines, columns), "GameLang");
}

} // namespace client::test
