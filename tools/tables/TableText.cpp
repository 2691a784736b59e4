#include "tools/tables/TableText.h"

#include <fstream>

#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/base/Unicode.h"
#include "tools/tables/TableError.h"

namespace tools {

using client::DataType;

namespace {

constexpr std::pair<std::string_view, DataType> g_types[] = {
    {"sbyte", DataType::dtChar},       {"byte", DataType::dtByte},         {"short", DataType::dtShort},
    {"ushort", DataType::dtWord},      {"int", DataType::dtInt},           {"uint", DataType::dtUint},
    {"float", DataType::dtFloat},      {"long", DataType::dtInt64},        {"sbyte[]", DataType::dtCharList},
    {"byte[]", DataType::dtByteList},  {"short[]", DataType::dtShortList}, {"ushort[]", DataType::dtWordList},
    {"int[]", DataType::dtIntList},    {"uint[]", DataType::dtUintList},   {"float[]", DataType::dtFloatList},
    {"long[]", DataType::dtInt64List}, {"string", DataType::dtString},
};

constexpr size_t g_longestList = 255;

template <class T>
std::optional<std::string> EncodeNumber(std::string_view text) {
    std::optional<T> number = engine::ParseNumber<T>(text);
    if (!number)
        return std::nullopt;
    return std::string(reinterpret_cast<const char*>(&*number), sizeof(T));
}

std::optional<std::string> EncodeText(std::string_view cell) {
    constexpr std::string_view letters = "nts\\";
    constexpr std::string_view meanings = "\n\t \\";
    std::string text;
    for (size_t i = 0; i < cell.size(); ++i) {
        if (cell[i] != '\\') {
            text += cell[i];
            continue;
        }
        size_t letter = ++i < cell.size() ? letters.find(cell[i]) : std::string_view::npos;
        if (letter == std::string_view::npos)
            return std::nullopt;
        text += meanings[letter];
    }
    return engine::IsUtf8(text) ? std::optional(text) : std::nullopt;
}

DataType ElementOf(DataType list) {
    return static_cast<DataType>(static_cast<int>(list) - static_cast<int>(DataType::dtInt64));
}

std::optional<std::string> EncodeList(std::string_view cell, DataType type) {
    std::string elements;
    if (engine::Trimmed(cell).empty())
        return elements;
    for (std::string_view part : engine::SplitAt(cell, ",")) {
        std::optional<std::string> element = Encode(part, ElementOf(type));
        if (!element)
            return std::nullopt;
        elements += *element;
    }
    return elements.size() / ElementSize(type) <= g_longestList ? std::optional(elements) : std::nullopt;
}

// Collects mistakes, so that all of a file are told at once.
class Mistakes {
public:
    explicit Mistakes(const std::filesystem::path& file) : m_file(file) {}

    void Add(int line, const std::string& text) {
        m_text += (m_text.empty() ? "" : "\n") + m_file.string() + ":" + std::to_string(line) + ": " + text;
    }
    void Throw() const {
        if (!m_text.empty())
            throw TableError(m_text);
    }

private:
    std::filesystem::path m_file;
    std::string m_text;
};

// "NAME TYPE", "NAME TYPE =" or "NAME TYPE = VALUE"
TableText::Column ReadHead(std::string_view head, int line, Mistakes& mistakes) {
    size_t equals = std::min(head.find('='), head.size());
    std::string_view words = engine::Trimmed(head.substr(0, equals));
    size_t blank = std::min(words.find(' '), words.size());
    std::string_view typeName = engine::Trimmed(words.substr(blank));
    TableText::Column column{std::string(words.substr(0, blank)), TypeNamed(typeName), {}, equals < head.size()};
    if (column.type == DataType::dtNull) {
        mistakes.Add(line, "a column is headed by its name and type, not by \"" + std::string(head) + "\"");
        return column;
    }
    std::string_view otherwise = column.isNamed ? engine::Trimmed(head.substr(equals + 1)) : "";
    if (otherwise.empty() && ElementSize(column.type) && !IsList(column.type))
        otherwise = "0";
    if (std::optional<std::string> cell = Encode(otherwise, column.type))
        column.otherwise = *cell;
    else
        mistakes.Add(line, column.name + ": \"" + std::string(otherwise) + "\" is no " + std::string(typeName));
    return column;
}

void ReadCell(const TableText::Column& column, std::string_view cell, TableText::Row& row, size_t place,
              Mistakes& mistakes) {
    if (std::optional<std::string> encoded = Encode(cell, column.type))
        row.cells[place] = *encoded;
    else
        mistakes.Add(row.line,
                     column.name + ": \"" + std::string(cell) + "\" is no " + std::string(NameOf(column.type)));
}

void ReadNamedCell(const TableText& table, std::string_view cell, TableText::Row& row, Mistakes& mistakes) {
    size_t equals = std::min(cell.find('='), cell.size());
    int place = equals < cell.size() ? table.Find(engine::Trimmed(cell.substr(0, equals))) : -1;
    if (place >= 0)
        ReadCell(table.columns[static_cast<size_t>(place)], cell.substr(equals + 1), row, static_cast<size_t>(place),
                 mistakes);
    else
        mistakes.Add(row.line, "\"" + std::string(cell) + "\" stands in no column and names none");
}

void ReadRow(TableText& table, std::string_view text, int line, Mistakes& mistakes) {
    TableText::Row row{line, {}};
    for (const TableText::Column& column : table.columns)
        row.cells.push_back(column.otherwise);
    size_t place = 0;
    for (std::string_view cell : engine::SplitAt(text, "\t")) {
        while (place < table.columns.size() && table.columns[place].isNamed)
            ++place;
        if (!cell.empty() && place < table.columns.size())
            ReadCell(table.columns[place], cell, row, place, mistakes);
        else if (!cell.empty())
            ReadNamedCell(table, cell, row, mistakes);
        ++place;
    }
    table.rows.push_back(std::move(row));
}

} // namespace

TableText TableText::Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream)
        throw TableError(file.string() + ": cannot be read");
    Mistakes mistakes(file);
    TableText table;
    table.file = file;
    std::string text;
    for (int line = 1; std::getline(stream, text); ++line) {
        if (text.ends_with('\r'))
            text.pop_back();
        if (text.empty() || text[0] == '#')
            continue;
        if (table.headLine) {
            ReadRow(table, text, line, mistakes);
            continue;
        }
        table.headLine = line;
        for (std::string_view head : engine::SplitAt(text, "\t")) {
            Column column = ReadHead(head, line, mistakes);
            if (table.Find(column.name) >= 0)
                mistakes.Add(line, "there are two columns " + column.name);
            table.columns.push_back(std::move(column));
        }
        mistakes.Throw();
    }
    if (!table.headLine)
        mistakes.Add(1, "the heads of the columns are missing");
    mistakes.Throw();
    return table;
}

int TableText::Find(std::string_view column) const {
    for (size_t i = 0; i < columns.size(); ++i) {
        if (columns[i].name == column)
            return static_cast<int>(i);
    }
    return -1;
}

DataType TypeNamed(std::string_view name) {
    for (const auto& [typeName, type] : g_types) {
        if (typeName == name)
            return type;
    }
    return DataType::dtNull;
}

std::string_view NameOf(DataType type) {
    for (const auto& [name, other] : g_types) {
        if (other == type)
            return name;
    }
    return "";
}

std::optional<std::string> Encode(std::string_view cell, DataType type) {
    switch (type) {
    case DataType::dtChar:
        return EncodeNumber<int8_t>(cell);
    case DataType::dtByte:
        return EncodeNumber<uint8_t>(cell);
    case DataType::dtShort:
        return EncodeNumber<int16_t>(cell);
    case DataType::dtWord:
        return EncodeNumber<uint16_t>(cell);
    case DataType::dtInt:
        return EncodeNumber<int32_t>(cell);
    case DataType::dtUint:
        return EncodeNumber<uint32_t>(cell);
    case DataType::dtFloat:
        return EncodeNumber<float>(cell);
    case DataType::dtInt64:
        return EncodeNumber<int64_t>(cell);
    case DataType::dtString:
        return EncodeText(cell);
    default:
        return IsList(type) ? EncodeList(cell, type) : std::nullopt;
    }
}

bool IsList(DataType type) {
    return type >= DataType::dtCharList && type <= DataType::dtInt64List;
}

size_t ElementSize(DataType type) {
    DataType element = IsList(type) ? ElementOf(type) : type;
    return element == DataType::dtString ? 0 : static_cast<size_t>(client::DbcFile::DataSize(element, 0));
}

} // namespace tools
