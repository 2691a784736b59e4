#include "tools/tables/TableWriter.h"

#include <algorithm>
#include <cstring>
#include <unordered_map>

#include <fmt/format.h>

#include "tools/tables/TableError.h"

namespace tools {

using client::DataType;
using client::DbcFile;

namespace {

// Texts that occur more than once are kept once.
class Strings {
public:
    // Where the text begins.
    int Add(const std::string& text) {
        auto [found, isNew] = m_places.emplace(text, static_cast<int>(m_all.size()));
        if (isNew)
            m_all += text;
        return found->second;
    }
    const std::string& All() const { return m_all; }

private:
    std::string m_all;
    std::unordered_map<std::string, int> m_places;
};

template <class T>
std::string Bytes(const T& value) {
    return {reinterpret_cast<const char*>(&value), sizeof(value)};
}

std::string CellOf(const std::string& encoded, const client::field_data& field, Strings& strings) {
    std::string cell;
    if (field.type == DataType::dtString)
        cell = Bytes(strings.Add(encoded)) + Bytes(static_cast<int>(encoded.size()));
    else if (IsList(field.type))
        cell = static_cast<char>(encoded.size() / ElementSize(field.type)) + encoded;
    else
        cell = encoded;
    cell.resize(field.width);
    return cell;
}

std::vector<int64_t> NumbersIn(const std::string& encoded, DataType type) {
    std::vector<int64_t> numbers;
    size_t size = ElementSize(type);
    bool isSigned = type == DataType::dtShort || type == DataType::dtInt || type == DataType::dtIntList;
    for (size_t i = 0; size && i < encoded.size(); i += size) {
        int64_t number = 0;
        std::memcpy(&number, encoded.data() + i, size);
        int unused = 64 - 8 * static_cast<int>(size);
        numbers.push_back(isSigned ? static_cast<int64_t>(static_cast<uint64_t>(number) << unused) >> unused : number);
    }
    return numbers;
}

std::string Mistake(const TableText& table, int line, const std::string& text) {
    return table.file.string() + ":" + std::to_string(line) + ": " + text + "\n";
}

// Rows with the same key as an earlier one would never be found.
std::string RepeatedKeys(const TableText& table, const client::TableSchema& schema) {
    std::string mistakes;
    std::map<std::string, int> lines;
    for (const TableText::Row& row : table.rows) {
        std::string key;
        for (int i = 0; i < schema.keys; ++i) {
            int column = table.Find(schema.columns[static_cast<size_t>(i)].name);
            key += column < 0 ? "" : row.cells[static_cast<size_t>(column)];
        }
        auto [earlier, isNew] = lines.emplace(key, row.line);
        if (!isNew)
            mistakes += Mistake(table, row.line, "line " + std::to_string(earlier->second) + " has the same key");
    }
    return mistakes;
}

// The game's parameters mean something else in each row.
std::string MissingBodies(const TableText& parameters, const std::function<bool(int64_t number)>& exists) {
    const std::set<int32_t> bodies = {9, 11, 13};
    int id = parameters.Find("ID"), value = parameters.Find("Value");
    std::string mistakes;
    for (const TableText::Row& row : parameters.rows) {
        int32_t parameter = 0;
        float model = 0;
        if (id < 0 || value < 0)
            break;
        std::memcpy(&parameter, row.cells[static_cast<size_t>(id)].data(), sizeof parameter);
        std::memcpy(&model, row.cells[static_cast<size_t>(value)].data(), sizeof model);
        if (bodies.contains(parameter) && !exists(static_cast<int64_t>(model)))
            mistakes += Mistake(parameters, row.line, fmt::format("Value: model has no {}", model));
    }
    return mistakes;
}

} // namespace

std::vector<uint8_t> WriteBlob(const TableText& table, std::span<const client::TableColumn> columns) {
    Strings strings;
    std::vector<client::field_data> fields;
    std::vector<int> places;
    size_t rowSize = 0;
    for (const client::TableColumn& column : columns) {
        int place = table.Find(column.name);
        size_t longest = 0;
        for (const TableText::Row& row : table.rows) {
            if (place >= 0 && IsList(column.type))
                longest = std::max(longest, row.cells[static_cast<size_t>(place)].size() / ElementSize(column.type));
        }
        int width = DbcFile::DataSize(column.type, static_cast<int>(longest));
        std::string_view name = column.name;
        fields.push_back({static_cast<uint32_t>(strings.Add(column.name)), static_cast<uint8_t>(name.size()),
                          column.type, static_cast<uint16_t>(rowSize), static_cast<uint16_t>(width),
                          static_cast<uint16_t>(longest)});
        places.push_back(place);
        rowSize += static_cast<size_t>(width);
    }
    if (rowSize > UINT16_MAX)
        throw TableError(Mistake(table, table.headLine, "the rows are too long"));

    std::string rows;
    for (const TableText::Row& row : table.rows) {
        for (size_t i = 0; i < fields.size(); ++i)
            rows += CellOf(places[i] < 0 ? "" : row.cells[static_cast<size_t>(places[i])], fields[i], strings);
    }
    std::string blob =
        Bytes(client::TDBCHead{DbcFile::TDBC_MAGIC, DbcFile::TDBC_VERSION, static_cast<uint32_t>(table.rows.size()),
                               static_cast<uint32_t>(fields.size()), static_cast<uint32_t>(rowSize),
                               static_cast<uint32_t>(strings.All().size())});
    blob += rows;
    for (const client::field_data& field : fields)
        blob += Bytes(field);
    blob += strings.All();
    return {blob.begin(), blob.end()};
}

std::vector<std::string> TableWriter::Assets() const {
    std::vector<std::string> assets;
    std::error_code error; // there may be no folder
    for (const auto& entry : std::filesystem::directory_iterator(m_folder, error)) {
        if (entry.path().extension() == ".tsv")
            assets.push_back(entry.path().stem().string());
    }
    std::sort(assets.begin(), assets.end());
    return assets;
}

std::vector<uint8_t> TableWriter::Write(const std::string& asset) {
    const TableText& table = Read(asset);
    if (const client::TableSchema* schema = client::FindTable(asset)) {
        std::string mistakes = MistakesOf(table, *schema);
        if (!mistakes.empty())
            throw TableError(mistakes.substr(0, mistakes.size() - 1));
        return WriteBlob(table, schema->columns);
    }
    std::vector<client::TableColumn> columns;
    for (const TableText::Column& column : table.columns)
        columns.push_back({column.name.c_str(), column.type});
    return WriteBlob(table, columns);
}

const TableText& TableWriter::Read(const std::string& asset) {
    auto found = m_tables.find(asset);
    if (found != m_tables.end())
        return found->second;
    TableText table = TableText::Read(m_folder / (asset + ".tsv"));
    if (asset == Translations::table)
        Translations::AddTraditional(table);
    else if (m_translations)
        m_translations->Translate(table);
    return m_tables.emplace(asset, std::move(table)).first->second;
}

std::string TableWriter::MistakesOf(const TableText& table, const client::TableSchema& schema) {
    std::string mistakes;
    for (const TableText::Column& column : table.columns) {
        auto known = std::find_if(schema.columns.begin(), schema.columns.end(),
                                  [&column](const client::TableColumn& other) { return column.name == other.name; });
        if (known == schema.columns.end())
            mistakes += Mistake(table, table.headLine, "the table has no column " + column.name);
        else if (known->type != column.type)
            mistakes += Mistake(table, table.headLine, column.name + " is of type " + std::string(NameOf(known->type)));
    }
    if (!mistakes.empty())
        return mistakes;
    if (schema.keys > 0)
        mistakes += RepeatedKeys(table, schema);
    for (const client::TableColumn& column : schema.columns) {
        if (column.refersTo && !column.RefersToBundles())
            mistakes += DanglingReferences(table, column,
                                           [&](int64_t number) { return NumbersOf(column.refersTo).contains(number); });
    }
    return mistakes;
}

std::string TableWriter::MissingBundles(const std::function<bool(const std::string& bundle)>& exists) {
    std::string mistakes;
    auto existsOf = [&exists](std::string_view kind) {
        return [&exists, kind](int64_t number) { return exists(fmt::format("{0}/{0}_{1}", kind, number)); };
    };
    for (const std::string& asset : Assets()) {
        const client::TableSchema* schema = client::FindTable(asset);
        for (const client::TableColumn& column : schema ? schema->columns : std::span<const client::TableColumn>()) {
            if (column.RefersToBundles())
                mistakes += DanglingReferences(Read(asset), column, existsOf(column.refersTo));
        }
        if (asset == "XCfgGameParam")
            mistakes += MissingBodies(Read(asset), existsOf("model"));
    }
    return mistakes;
}

// 0 and below refer to nothing.
std::string TableWriter::DanglingReferences(const TableText& table, const client::TableColumn& column,
                                            const Exists& exists) {
    std::string mistakes;
    if (table.Find(column.name) < 0)
        return mistakes;
    size_t place = static_cast<size_t>(table.Find(column.name));
    for (const TableText::Row& row : table.rows) {
        for (int64_t number : NumbersIn(row.cells[place], column.type)) {
            if (number > 0 && !exists(number))
                mistakes +=
                    Mistake(table, row.line,
                            std::string(column.name) + ": " + column.refersTo + " has no " + std::to_string(number));
        }
    }
    return mistakes;
}

const std::set<int64_t>& TableWriter::NumbersOf(const std::string& reference) {
    auto [found, isNew] = m_numbers.try_emplace(reference);
    if (!isNew)
        return found->second;
    size_t dot = std::min(reference.find('.'), reference.size());
    for (const client::TableSchema* schema : client::AllTables()) {
        if (schema->name != reference.substr(0, dot) || !schema->asset)
            continue;
        const TableText& table = Read(schema->asset);
        int column = table.Find(dot < reference.size() ? reference.substr(dot + 1) : schema->columns[0].name);
        for (const TableText::Row& row : table.rows) {
            if (column >= 0)
                found->second.merge(std::set<int64_t>{NumbersIn(row.cells[static_cast<size_t>(column)],
                                                                table.columns[static_cast<size_t>(column)].type)[0]});
        }
    }
    return found->second;
}

} // namespace tools
