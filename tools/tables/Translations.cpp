#include "tools/tables/Translations.h"

#include <algorithm>
#include <memory>
#include <set>

#include <re2/re2.h>
#include <unicode/translit.h>

#include "tools/tables/TableError.h"

namespace tools {

namespace {

std::string Traditional(const std::string& simplified) {
    static const std::unique_ptr<icu::Transliterator> converter = [] {
        UErrorCode error = U_ZERO_ERROR;
        return std::unique_ptr<icu::Transliterator>(
            icu::Transliterator::createInstance("Simplified-Traditional", UTRANS_FORWARD, error));
    }();
    if (!converter)
        throw TableError("there are no rules for traditional Chinese");
    icu::UnicodeString text = icu::UnicodeString::fromUTF8(simplified);
    converter->transliterate(text);
    std::string traditional;
    return text.toUTF8String(traditional);
}

// What the code fills in, and mark-up.
std::multiset<std::string> Marks(const std::string& text) {
    static const re2::RE2 mark(R"((\{[^}]*\}|\$[A-Z]+\$|%[sd]|\[[0-9A-F]{6}\]|\[-\]))");
    std::multiset<std::string> marks;
    re2::StringPiece rest(text);
    for (std::string found; re2::RE2::FindAndConsume(&rest, mark, &found);)
        marks.insert(found);
    return marks;
}

} // namespace

Translations::Translations(const std::filesystem::path& tables, const Language& language) {
    std::filesystem::path file = tables / (std::string(table) + ".tsv");
    if (!std::filesystem::exists(file))
        return;
    TableText rows = TableText::Read(file);
    int english = rows.Find("text"), column = rows.Find(language.column);
    for (const TableText::Row& row : rows.rows) {
        const std::string& text = row.cells.at(static_cast<size_t>(english));
        const std::string& translation = row.cells.at(static_cast<size_t>(column));
        if (translation.empty())
            continue;
        if (Marks(text) != Marks(translation))
            throw TableError(file.string() + ":" + std::to_string(row.line) + ": " + language.column +
                             " has other marks than the text");
        m_texts[text] = language.isTraditional ? Traditional(translation) : translation;
    }
}

const std::string* Translations::Find(const std::string& text) const {
    auto found = m_texts.find(text);
    return found == m_texts.end() ? nullptr : &found->second;
}

void Translations::Translate(TableText& table) const {
    for (size_t i = 0; i < table.columns.size(); ++i) {
        if (!IsRead(table, i))
            continue;
        for (TableText::Row& row : table.rows) {
            if (const std::string* translation = Find(row.cells[i]))
                row.cells[i] = *translation;
        }
    }
}

bool IsRead(const TableText& table, size_t column) {
    static const re2::RE2 icon("(?i)icon"), names("★*[A-Z][a-z]+(;[A-Z][a-z]+)*");
    const TableText::Column& head = table.columns[column];
    bool hasWords = false, hasOnlyNames = !re2::RE2::PartialMatch(head.name, icon);
    for (const TableText::Row& row : table.rows) {
        const std::string& text = row.cells[column];
        hasWords |= text.find(' ') != std::string::npos;
        hasOnlyNames &= text.empty() || re2::RE2::FullMatch(text, names);
    }
    return head.type == client::DataType::dtString && (hasWords || hasOnlyNames);
}

} // namespace tools
