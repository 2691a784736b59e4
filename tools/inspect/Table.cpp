/*
 * Prints a table's blob as one JSON object a row. PrintTable finds the schema by the asset's name,
 * gets the bytes from a file or from the sample game's bundle, lets DbcFile read them and hands
 * both to PrintRows. That walks the schema's columns, and AppendCell picks the Append for each
 * column's type. Rows go to stdout, while the complaints written here go to stderr, so the output
 * can be piped into a reader of JSON.
 */
#include <charconv>
#include <cmath>
#include <cstdio>
#include <iterator>

#include <nlohmann/json.hpp>

#include "client/tables/TableSchema.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

using client::DataType;
using client::DbcFile;

constexpr const char* g_refusals[] = {"it is shorter than a header", "its length is not what its header announces",
                                      "it is no table"};

void Append(std::string& line, std::string_view text) {
    // The replace handler puts U+FFFD where the bytes are not valid UTF-8; the library's default
    // would throw and end the listing at that cell.
    line += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void Append(std::string& line, std::integral auto number) {
    // to_string takes a uint8_t as an int, so a byte 65 is written as 65 and not as the letter A.
    line += std::to_string(number);
}

// With all digits of the double that equals it, so that readers of doubles and of floats both get the same bits.
void Append(std::string& line, float number) {
    if (std::isnan(number)) {
        line += "null"; // JSON has no word for it
        return;
    }
    if (std::isinf(number)) {
        // JSON has no infinity either, but 1e999 is a valid number too large for a double, and
        // many readers turn it into infinity.
        line += number > 0 ? "1e999" : "-1e999";
        return;
    }
    // to_chars writes the shortest text that reads back as the same double: 0.1f gives
    // 0.10000000149011612, where 0.1 would be another double. Such a text has at most 24
    // characters, so 32 are enough.
    char digits[32];
    std::string_view text(digits, std::to_chars(digits, std::end(digits), static_cast<double>(number)).ptr);
    line += text;
    // 2 becomes 2.0 and -0 becomes -0.0, while 0.5 and 1e+20 already show that they are no whole
    // numbers.
    if (text.find_first_of(".e") == std::string_view::npos)
        line += ".0"; // else -0 would be read as a whole number, which has no sign
}

template <class T>
void Append(std::string& line, const client::TableList<T>& list) {
    line += '[';
    for (size_t i = 0; i < list.size(); ++i) {
        if (i > 0)
            line += ',';
        Append(line, list[i]);
    }
    line += ']';
}

void AppendCell(std::string& line, const DbcFile& file, int row, int column, DataType type) {
    // From dtCharList on in the enumeration, the file's own type must be exactly the schema's, or
    // the cell is null. Types before it go to Get without this comparison.
    if (type >= DataType::dtCharList && file.getFieldType(column) != type) {
        line += "null";
        return;
    }
    switch (type) {
    case DataType::dtByte:
        return Append(line, file.Get<uint8_t>(row, column));
    case DataType::dtShort:
        return Append(line, file.Get<int16_t>(row, column));
    case DataType::dtWord:
        return Append(line, file.Get<uint16_t>(row, column));
    case DataType::dtInt:
        return Append(line, file.Get<int32_t>(row, column));
    case DataType::dtUint:
        return Append(line, file.Get<uint32_t>(row, column));
    case DataType::dtFloat:
        return Append(line, file.Get<float>(row, column));
    case DataType::dtInt64:
        return Append(line, file.Get<int64_t>(row, column));
    case DataType::dtByteList:
        return Append(line, file.Get<client::TableList<uint8_t>>(row, column));
    case DataType::dtWordList:
        return Append(line, file.Get<client::TableList<uint16_t>>(row, column));
    case DataType::dtIntList:
        return Append(line, file.Get<client::TableList<int32_t>>(row, column));
    case DataType::dtUintList:
        return Append(line, file.Get<client::TableList<uint32_t>>(row, column));
    case DataType::dtFloatList:
        return Append(line, file.Get<client::TableList<float>>(row, column));
    case DataType::dtString:
        return Append(line, file.Get<std::string_view>(row, column));
    default:
        throw std::logic_error("no column of a table is of type " + std::to_string(static_cast<int>(type)));
    }
}

// The position in the schema is also the column number in the file, so the order of the schema's
// columns matters. The text before each value is the same in all rows and is made once, for
// example {"id": for a first column and ,"name": for a later one.
void PrintRows(const DbcFile& file, const client::TableSchema& table) {
    std::vector<std::string> names; // with all that stands around them
    for (const client::TableColumn& column : table.columns) {
        names.emplace_back(names.empty() ? "{" : ",");
        Append(names.back(), std::string_view(column.name));
        names.back() += ':';
    }
    std::string line;
    for (int row = 0, rows = file.GetRowColumn().first; row < rows; ++row) {
        // clear usually keeps the memory, so later rows seldom allocate.
        line.clear();
        for (size_t column = 0; column < names.size(); ++column) {
            line += names[column];
            AppendCell(line, file, row, static_cast<int>(column), table.columns[column].type);
        }
        line += "}\n";
        std::fwrite(line.data(), 1, line.size(), stdout);
    }
}

// The path serves messages only; for the sample game it is the bundle's path with the asset's name
// behind it.
struct Blob {
    std::string path;
    std::vector<uint8_t> bytes;
};

std::optional<Blob> ReadFile(const std::string& path) {
    std::optional<std::vector<uint8_t>> bytes = engine::Files::Read(path);
    if (bytes)
        return Blob{path, std::move(*bytes)};
    std::fprintf(stderr, "inspect: %s cannot be read\n", path.c_str());
    return std::nullopt;
}

std::optional<Blob> ReadFromSampleGame(const std::string& asset) {
    std::string path = engine::Folders::Assets() + "/textasset/textasset.asset";
    engine::Bundle* bundle = engine::Bundle::Load(path);
    // A bundle that does not load and an asset that is not in it both leave data null and end in
    // the same message.
    if (engine::DataAsset* data = bundle ? bundle->Get<engine::DataAsset>(asset) : nullptr)
        return Blob{path + " " + asset, {data->Bytes().begin(), data->Bytes().end()}};
    std::fprintf(stderr, "inspect: there is no %s in %s; build the project first\n", asset.c_str(), path.c_str());
    return std::nullopt;
}

int PrintTable(const std::vector<std::string>& words) {
    if (words.empty() || words.size() > 2)
        return 2;
    // The asset comes last in both forms. Even with a FILE it is needed, because it chooses the
    // schema by which the file is read.
    const std::string& asset = words.back();
    const client::TableSchema* table = client::FindTable(asset);
    if (!table) {
        std::fprintf(stderr, "inspect: there is no table %s\n", asset.c_str());
        return 1;
    }
    std::optional<Blob> blob = words.size() == 2 ? ReadFile(words[0]) : ReadFromSampleGame(asset);
    if (!blob)
        return 1;
    DbcFile file;
    // Zero means that the file was read. A refusal is a negative code: -2 takes the first text of
    // g_refusals, -3 the second and -4 the third, so the texts must keep the order of the codes.
    if (int code = file.readFile(blob->bytes)) {
        std::fprintf(stderr, "inspect: %s is refused (%d): %s\n", blob->path.c_str(), code, g_refusals[-code - 2]);
        return 1;
    }
    // Missing columns are reported before the rows, and the rows are printed all the same.
    client::ReportMissingColumns(*table, file);
    PrintRows(file, *table);
    return 0;
}

const InspectCommand g_command("table", "table [FILE] ASSET",
                               "print the rows of a table's blob, or of the sample game's table, as JSON", PrintTable);

} // namespace

} // namespace tools
