// `inspect texts zh` lists what players of that language still read in English, as rows for Translations.tsv. It looks
// into content/tables of the checkout that it is called in.
#include <algorithm>
#include <iostream>
#include <set>

#include "tools/inspect/Inspect.h"
#include "tools/tables/TableError.h"
#include "tools/tables/TableWriter.h"

namespace tools {

namespace {

bool HasLetter(const std::string& text) {
    // The parameter is an unsigned char because isalpha is undefined for negative values, which
    // the bytes of UTF-8 text can be where char is signed. In the "C" locale only A to Z and a to
    // z count, so a text of digits or of Chinese characters alone has no letter.
    return std::any_of(text.begin(), text.end(), [](unsigned char c) { return std::isalpha(c); });
}

std::set<std::string> TextsOf(const TableText& table) {
    // The set drops repetitions within a table and sorts the texts, so the output does not depend
    // on the order of rows.
    std::set<std::string> texts;
    for (size_t i = 0; i < table.columns.size(); ++i) {
        for (const TableText::Row& row : table.rows) {
            if (IsRead(table, i) && HasLetter(row.cells[i]))
                texts.insert(row.cells[i]);
        }
    }
    return texts;
}

// Escapes what would break a row of tab-separated text. Backslashes are doubled so that a real one
// cannot be taken for the start of an escape. A space is written as \s only as the first or last
// character, where it could get lost unseen: "Hit " becomes Hit\s, while "Hit it" stays.
std::string Cell(const std::string& text) {
    std::string cell;
    for (size_t i = 0; i < text.size(); ++i) {
        bool isAtEnd = i == 0 || i + 1 == text.size();
        if (text[i] == '\n')
            cell += "\\n";
        else if (text[i] == '\t')
            cell += "\\t";
        else if (text[i] == '\\')
            cell += "\\\\";
        else if (text[i] == ' ' && isAtEnd)
            cell += "\\s";
        else
            cell += text[i];
    }
    return cell;
}

int PrintMissing(const std::vector<std::string>& words) {
    // The count of words is tested inside the search, so too few or too many words find no
    // language and print the usage, just like an unknown one.
    auto language = std::find_if(std::begin(languages), std::end(languages),
                                 [&](const Language& known) { return words.size() == 1 && words[0] == known.column; });
    if (language == std::end(languages))
        return 2;
    std::filesystem::path tables = "content/tables";
    try {
        Translations translations(tables, *language);
        for (const std::string& asset : TableWriter(tables).Assets()) {
            if (asset == Translations::table)
                continue;
            std::string missing;
            for (const std::string& text : TextsOf(TableText::Read(tables / (asset + ".tsv")))) {
                if (!translations.Find(text))
                    missing += Cell(text) + "\n";
            }
            // A text missing in two tables is listed under both. Tables with nothing missing get
            // no heading.
            if (!missing.empty())
                std::cout << "# " << asset << "\n" << missing;
        }
    } catch (const TableError& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
    return 0;
}

const InspectCommand g_command("texts", "texts zh|ko", "list what players of that language still read in English",
                               PrintMissing);

} // namespace

} // namespace tools
