// Configuration tables: each gets a header with its record and manager, each schema text a source with its columns.
// A text consists of
//     table NAME [asset ASSET|none] [keys COUNT]  # what it is for
//         COLUMN TYPE [-> OTHER-TABLE[.COLUMN]]   # what it means
#include <map>
#include <set>
#include <sstream>

#include "tools/generator/Generator.h"

namespace tools {

namespace {

struct ColumnType {
    const char* code;
    const char* cpp;
};

const std::map<std::string, ColumnType> g_types = {
    {"byte", {"dtByte", "uint8_t"}},
    {"short", {"dtShort", "int16_t"}},
    {"ushort", {"dtWord", "uint16_t"}},
    {"int", {"dtInt", "int32_t"}},
    {"uint", {"dtUint", "uint32_t"}},
    {"float", {"dtFloat", "float"}},
    {"long", {"dtInt64", "int64_t"}},
    {"byte[]", {"dtByteList", "TableList<uint8_t>"}},
    {"ushort[]", {"dtWordList", "TableList<uint16_t>"}},
    {"int[]", {"dtIntList", "TableList<int32_t>"}},
    {"uint[]", {"dtUintList", "TableList<uint32_t>"}},
    {"float[]", {"dtFloatList", "TableList<float>"}},
    {"string", {"dtString", "std::string_view"}},
};

const std::map<std::string, std::string> g_managers = {{"0", "LuaListMgr"}, {"1", "Lua1KeyMgr"}, {"2", "Lua2KeyMgr"}};

struct Column {
    std::string name;
    ColumnType type;
    std::string refersTo;
    std::string comment;
};

struct Table {
    std::string name;
    std::string asset;
    std::string keys = "1";
    std::string comment;
    std::vector<Column> columns;
};

Table ReadTable(const std::filesystem::path& file, const SchemaLine& line) {
    if (line.words.size() < 2 || line.words.size() % 2 != 0)
        throw SchemaError(file, line.number, "a table has a name, and perhaps an asset and a number of keys");
    Table table{line.words[1], "XCfg" + line.words[1], "1", line.comment, {}};
    for (size_t i = 2; i < line.words.size(); i += 2) {
        if (line.words[i] == "asset")
            table.asset = line.words[i + 1] == "none" ? "" : line.words[i + 1];
        else if (line.words[i] == "keys" && g_managers.count(line.words[i + 1]))
            table.keys = line.words[i + 1];
        else
            throw SchemaError(file, line.number, "a table doesn't know " + line.words[i] + " " + line.words[i + 1]);
    }
    return table;
}

Column ReadColumn(const std::filesystem::path& file, const SchemaLine& line) {
    bool hasReference = line.words.size() == 4 && line.words[2] == "->";
    if (line.words.size() != 2 && !hasReference)
        throw SchemaError(file, line.number, "a column is NAME TYPE or NAME TYPE -> TABLE");
    auto type = g_types.find(line.words[1]);
    if (type == g_types.end())
        throw SchemaError(file, line.number, "there is no type " + line.words[1]);
    return {line.words[0], type->second, hasReference ? line.words[3] : "", line.comment};
}

std::vector<Table> ReadTables(const std::filesystem::path& file) {
    std::vector<Table> tables;
    std::set<std::string> columns;
    for (const SchemaLine& line : ReadSchema(file)) {
        if (line.indent == 0 && line.words[0] == "table") {
            tables.push_back(ReadTable(file, line));
            columns.clear();
            continue;
        }
        if (tables.empty())
            throw SchemaError(file, line.number, "a column stands before the first table");
        if (!columns.insert(line.words[0]).second)
            throw SchemaError(file, line.number, "the table has a column " + line.words[0] + " already");
        tables.back().columns.push_back(ReadColumn(file, line));
    }
    return tables;
}

// Behind the code where there is room, else above it.
void WriteWithComment(std::ostream& out, const std::string& code, const std::string& comment) {
    constexpr size_t longestLine = 120;
    if (comment.empty())
        out << code << "\n";
    else if (code.size() + comment.size() + 4 <= longestLine)
        out << code << " // " << comment << "\n";
    else
        out << "    // " << comment << "\n" << code << "\n";
}

std::string HeaderOf(const Table& table, const std::string& origin) {
    std::string record = "XCfg" + table.name;
    std::ostringstream out;
    out << origin << "#pragma once\n\n#include \"client/tables/TypedTable.h\"\n\nnamespace client {\n\n";
    if (!table.comment.empty())
        out << "// " << table.comment << ".\n";
    out << "class " << record << " : public TableRecord<" << record
        << "> {\npublic:\n    using TableRecord::TableRecord;\n\n";
    for (size_t i = 0; i < table.columns.size(); ++i) {
        const Column& column = table.columns[i];
        std::ostringstream code;
        code << "    " << column.type.cpp << " " << column.name << "() const { return Cell<" << column.type.cpp << ">("
             << i << "); }";
        WriteWithComment(out, code.str(), column.comment);
    }
    out << "\n    static const TableSchema schema;\n};\n\nclass " << record << "Mgr : public TypedTable<" << record
        << "Mgr, " << record << ", " << g_managers.at(table.keys) << "> {};\n\n} // namespace client\n";
    return out.str();
}

void WriteColumns(std::ostream& out, const Table& table) {
    std::string record = "XCfg" + table.name;
    out << "\nstatic constexpr TableColumn g_columnsOf" << table.name << "[] = {\n";
    for (const Column& column : table.columns) {
        out << "    {\"" << column.name << "\", DataType::" << column.type.code;
        if (!column.refersTo.empty())
            out << ", \"" << column.refersTo << "\"";
        out << "},\n";
    }
    out << "};\nconst TableSchema " << record << "::schema{\"" << table.name << "\", "
        << (table.asset.empty() ? "nullptr" : "\"" + table.asset + "\"") << ", " << table.keys << ", g_columnsOf"
        << table.name << ",\n    []() -> IConfigManager& { return " << record << "Mgr::SP().GetBase(); }};\n";
}

void GenerateTables(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    for (const std::filesystem::path& input : inputs) {
        std::string origin = "// Generated from " + input.filename().string() + ".\n";
        std::vector<Table> tables = ReadTables(input);
        std::ostringstream source;
        source << origin;
        for (const Table& table : tables) {
            WriteIfChanged(folder / ("XCfg" + table.name + ".h"), HeaderOf(table, origin));
            source << "#include \"" << folder.filename().string() << "/XCfg" << table.name << ".h\"\n";
        }
        source << "\nnamespace client {\n";
        for (const Table& table : tables)
            WriteColumns(source, table);
        source << "\nstatic const TableRegistration g_tables{\n";
        for (const Table& table : tables)
            source << "    &XCfg" << table.name << "::schema,\n";
        source << "};\n\n} // namespace client\n";
        WriteIfChanged(folder / (input.stem().string() + ".cpp"), source.str());
    }
}

const GeneratorCommand g_command("tables", GenerateTables);

} // namespace

} // namespace tools
