// Operations on texts and on simple HTML. Lengths count UTF-16 units, as everywhere in the game.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Value.h"

namespace client {

class StringUtil {
public:
    // Nothing but white space counts as empty.
    static bool isNullOrEmpty(std::string_view target);
    static bool hasText(std::string_view target) { return !isNullOrEmpty(target); }
    static bool equals(std::string_view s1, std::string_view s2) { return s1 == s2; }
    static bool equalsIgnoreCase(std::string_view s1, std::string_view s2);

    static std::string converToNotNull(const Value& str) { return str.IsNone() ? "" : str.ToText(); }

    // Unless it ends so already.
    static std::string append(std::string_view srcString, std::string_view endString);
    static std::string join(std::string_view strA, std::string_view strB, std::string_view separator = "/");
    static std::string cutString(std::string_view str, int length); // with "..." where something was cut off
    static std::string subString(std::string_view str, int length);
    static std::string trimStart(std::string_view srcString, std::string_view trimString);
    static std::string trimEnd(std::string_view srcString, std::string_view trimString);
    static std::vector<std::string> split(std::string_view srcString, std::string_view separator);
    static std::vector<std::string> splitByNum(std::string_view str, int count);
    static int countString(std::string_view input, std::string_view pattern);

    static int getEndNumber(std::string_view rawString); // 0 when it ends without digits
    static bool isNumeric(std::string_view s);
    static std::string getIntString(int intValue, int length);
    static std::string getIds(std::span<const int> list);
    static std::string getTitleCase(std::string_view str);
    static std::string getCamelCase(std::string_view str);
    static std::string getTypeName(std::string_view fullName);
    static std::string getTypeFullName(std::string_view fullName) {
        return std::string(fullName.substr(0, fullName.find('`')));
    }
    static std::string getGenericTypeWithArgs(std::string_view fullName, std::span<const std::string> arguments);

    static bool isLetter(std::string_view rawString); // or underlines
    static bool isUrlItem(std::string_view rawString);
    static bool isChineseLetter(std::string_view str);
    static bool isChineseLetter(std::string_view input, int index);
    static bool isAbcAndChinese(char32_t c);
    static bool isAbcNumberAndChineseLetter(std::string_view str);
    static bool isColorValue(std::string_view aColor);

    static std::string encodeQuote(std::string_view src);
    static std::string encodeTextarea(std::string_view html);
    static std::string text2Html(std::string_view str);
    // Doubles quotes. It makes no text safe for a database; pass values as parameters instead.
    static std::string sqlClean(std::string_view rawSql, int number);
    static std::string getHtmlTitle(std::string_view html);
    static std::string parseHtml(std::string_view html); // without its tags
    static std::string parseHtml(std::string_view html, int count);
    static std::string trimHtmlBlank(std::string_view text);
    static std::string trimHtml(std::string_view val);
    static bool hasNotImg(std::string_view val);
    static bool hasNotFlash(std::string_view val);
    // Tags that were cut open are closed again.
    static std::string cutHtmlAndColse(std::string_view html, int count);
    static std::string closeHtml(std::string_view unClosedHtml);
    static std::string resetScript(std::string_view html); // scripts behind everything else
};

} // namespace client
