#include "tools/tables/Translations.h"

#include <algorithm>
#include <array>
#include <memory>
#include <set>

#include <re2/re2.h>
#include <unicode/translit.h>

#include "tools/tables/TableError.h"

namespace tools {

namespace {

// Letter by letter, some words come out as nobody in Taiwan writes them.
constexpr const char* usualWords = R"(
    里 > 裡; 甚麼 > 什麼; 賬 > 帳; 沈 > 沉; 啓 > 啟; 界面 > 介面; 服務器 > 伺服器; 富余 > 富餘; 乾活 > 幹活;
    聰明瞭 > 聰明了; 幾率 > 機率; 鋼制 > 鋼製; 回旋 > 迴旋; 盡量 > 儘量; 一周 > 一週; 設置 > 設定; 信息 > 資訊;
    在線 } [上下路索] > 在線; 不 { 在線 > 在線上; 在線 > 線上; 登錄 > 登入; 充值 > 儲值; 加載 > 載入; 搜索 > 搜尋;
    網絡 > 網路; 數據 > 資料; 社區 > 社群; 保存 > 儲存; 霉菌 > 黴菌; 繮 > 韁;
    贊 } [成同助] > 贊; 贊 > 讚; # consent and support, else praise
    [上下] { 游 > 游; 游 > 遊; # a river's, else play and travel
    [0-9\}] { 只 > 隻; # a count of animals, else "only"
)";

std::string Traditional(const std::string& simplified) {
    using Converter = std::unique_ptr<icu::Transliterator>;
    static const std::array<Converter, 2> converters = [] {
        UErrorCode error = U_ZERO_ERROR;
        UParseError place;
        Converter letters(icu::Transliterator::createInstance("Simplified-Traditional", UTRANS_FORWARD, error));
        Converter words(icu::Transliterator::createFromRules("UsualWords", icu::UnicodeString::fromUTF8(usualWords),
                                                             UTRANS_FORWARD, place, error));
        return std::array{std::move(letters), std::move(words)};
    }();
    icu::UnicodeString text = icu::UnicodeString::fromUTF8(simplified);
    for (const Converter& converter : converters) {
        if (!converter)
            throw TableError("there are no rules for traditional Chinese");
        converter->transliterate(text);
    }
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

void Translations::AddTraditional(TableText& rows) {
    auto simplified = static_cast<size_t>(rows.Find("zh"));
    rows.columns.push_back({"traditional", client::DataType::dtString, "", false});
    for (TableText::Row& row : rows.rows)
        row.cells.push_back(Traditional(row.cells.at(simplified)));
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
