// What players of another language read in place of the English texts of the tables and the names of actors in stories,
// out of content/tables/Translations.tsv. What is missing there stays English; `inspect texts zh` lists the texts.
#pragma once

#include <filesystem>
#include <string>
#include <unordered_map>

#include "tools/tables/TableText.h"

namespace tools {

struct Language {
    int number;                 // as devices report it, and as the resource server hands it out
    const char* column;         // of the translations
    bool isTraditional = false; // Chinese, made out of the simplified one
};

inline constexpr Language languages[] = {{6, "zh"}, {23, "ko"}, {40, "zh", true}};

class Translations {
public:
    static constexpr const char* table = "Translations";

    // Throws a TableError where a translation lacks what the code fills in, such as {0}.
    Translations(const std::filesystem::path& tables, const Language& language);

    // As Encode gives it; null when there is none.
    const std::string* Find(const std::string& text) const;
    void Translate(TableText& table) const;
    // To the table of translations itself, out of which servers read all languages.
    static void AddTraditional(TableText& rows);

private:
    std::unordered_map<std::string, std::string> m_texts;
};

// Whether players read this column: its texts have several words, or are all words such as "Quests". Others name
// pictures and objects.
bool IsRead(const TableText& table, size_t column);

} // namespace tools
