// Turns the texts of configuration tables into the blobs that the client reads, and checks what they say.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/tables/TableSchema.h"
#include "tools/tables/TableText.h"
#include "tools/tables/Translations.h"

namespace tools {

// The blob of a table with these columns, which may stand in another order in the text; what it lacks is 0 or empty.
std::vector<uint8_t> WriteBlob(const TableText& table, std::span<const client::TableColumn> columns);

// The tables of one folder, which may refer to each other. Each stands in a file named after its asset.
class TableWriter {
public:
    // With translations, the blobs hold those in place of the texts.
    explicit TableWriter(std::filesystem::path folder, const Translations* translations = nullptr)
        : m_folder(std::move(folder)), m_translations(translations) {}

    // The names of all tables, for Write.
    std::vector<std::string> Assets() const;

    // The blob. Throws a TableError that tells every mistake: unknown columns, repeated keys and references to rows
    // that don't exist too. Tables that schema/tables doesn't know are for scripts alone and have the columns that
    // their text names.
    std::vector<uint8_t> Write(const std::string& asset);

    // Mistakes as "file:line: what is wrong": models, effects and sounds that rows name and that aren't there. It asks
    // for names such as "model/model_301".
    std::string MissingBundles(const std::function<bool(const std::string& bundle)>& exists);

private:
    const TableText& Read(const std::string& asset);
    // The numbers in a column that others refer to as "Table" or "Table.Column".
    const std::set<int64_t>& NumbersOf(const std::string& reference);

    std::string MistakesOf(const TableText& table, const client::TableSchema& schema);
    using Exists = std::function<bool(int64_t number)>;
    std::string DanglingReferences(const TableText& table, const client::TableColumn& column, const Exists& exists);

    std::filesystem::path m_folder;
    const Translations* m_translations;
    std::map<std::string, TableText> m_tables;
    std::map<std::string, std::set<int64_t>> m_numbers;
};

} // namespace tools
