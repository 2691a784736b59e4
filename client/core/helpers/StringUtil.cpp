/*
 * Tests, cuts, joins and escapes text, and hands back new strings without touching what it was
 * given. The lengths for cutting and the positions of characters count UTF-16 units, while
 * searching and trimming work on the bytes. Blank text counts as empty in isNullOrEmpty, and the
 * functions that append and trim take this over. The HTML functions build on one another by
 * patterns and plain replacement: they don't parse the document, and the order of their steps
 * matters.
 */
#include "client/core/helpers/StringUtil.h"

#include <algorithm>
#include <cctype>

#include <fmt/format.h>

#include "client/core/Prelude.h"
#include "engine/base/Numbers.h"
#include "engine/base/Regex.h"
#include "engine/base/TextParts.h"
#include "engine/base/Unicode.h"

namespace client {

namespace {

constexpr std::string_view htmlBlank = "&nbsp;";

const Regex& Tags() {
    // Made at the first call and kept, so the pattern is not compiled again for each text.
    static const Regex tags("<[^>]*>");
    return tags;
}

// One pass from left to right. What is put in is not searched again, so a replacement may contain
// the text it replaces. `from` must not be empty, or the position would never move on.
std::string Replaced(std::string_view text, std::string_view from, std::string_view to) {
    std::string result;
    for (size_t at = 0; at < text.size();) {
        // Without a further match this is the end of the text: the rest is appended, and the loop
        // ends.
        size_t found = std::min(text.find(from, at), text.size());
        result.append(text.substr(at, found - at));
        if (found < text.size())
            result.append(to);
        at = found + from.size();
    }
    return result;
}

bool IsAbc(char32_t c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}
bool IsDigit(char32_t c) {
    return c >= '0' && c <= '9';
}
bool IsChinese(char32_t c) {
    // Just the basic block of Chinese characters. Chinese punctuation such as U+3002 lies outside
    // it.
    return c >= 0x4E00 && c <= 0x9FFF;
}

// True for empty text, which is why most callers ask hasText first. The first isChineseLetter
// doesn't, and so accepts empty text.
template <class Test>
bool AllOf(std::string_view text, Test test) {
    for (char32_t c : Characters(text)) {
        if (!test(c))
            return false;
    }
    return true;
}

} // namespace

bool StringUtil::isNullOrEmpty(std::string_view target) {
    return Trimmed(target).empty();
}

bool StringUtil::equalsIgnoreCase(std::string_view s1, std::string_view s2) {
    return Lowered(s1) == Lowered(s2);
}

std::string StringUtil::append(std::string_view srcString, std::string_view endString) {
    if (isNullOrEmpty(srcString))
        return std::string(endString);
    // An ending that is there already is not doubled, and a blank one is not added: "a/" with "/"
    // stays "a/".
    bool isThere = isNullOrEmpty(endString) || srcString.ends_with(endString);
    return std::string(srcString) + std::string(isThere ? "" : endString);
}

std::string StringUtil::join(std::string_view strA, std::string_view strB, std::string_view separator) {
    // Leaves one separator at the seam: "a/" and "/b" give "a/b". When strA is blank the separator
    // still comes first, so "b" becomes "/b".
    return append(strA, separator) + trimStart(strB, separator);
}

std::string StringUtil::cutString(std::string_view str, int length) {
    std::string cut = subString(str, length);
    // The dots come on top of the length: "hello world" cut to 5 gives "hello...".
    return cut.size() < str.size() ? cut + "..." : cut;
}

std::string StringUtil::subString(std::string_view str, int length) {
    // A negative length counts as 0. Characters beyond U+FFFF take two units of the length.
    return std::string(Utf16Part(str, 0, static_cast<size_t>(std::max(length, 0))));
}

std::string StringUtil::trimStart(std::string_view srcString, std::string_view trimString) {
    if (isNullOrEmpty(srcString))
        return {};
    // Takes off one occurrence, not all of them.
    return std::string(srcString.substr(srcString.starts_with(trimString) ? trimString.size() : 0));
}

std::string StringUtil::trimEnd(std::string_view srcString, std::string_view trimString) {
    // A blank trimString removes nothing, so this can't be used to take off spaces at the end.
    if (isNullOrEmpty(trimString) || !srcString.ends_with(trimString))
        return std::string(srcString);
    return std::string(srcString.substr(0, srcString.size() - trimString.size()));
}

std::vector<std::string> StringUtil::split(std::string_view srcString, std::string_view separator) {
    std::vector<std::string> parts;
    size_t at = 0;
    // An empty separator would be found at the same place forever, so it is ruled out first and
    // the text stays in one part. Empty parts are kept: "a,,b" gives "a", "" and "b".
    for (size_t found; !separator.empty() && (found = srcString.find(separator, at)) != std::string_view::npos;
         at = found + separator.size())
        parts.emplace_back(srcString.substr(at, found - at));
    parts.emplace_back(srcString.substr(at));
    return parts;
}

std::vector<std::string> StringUtil::splitByNum(std::string_view str, int count) {
    // A count of 0 would never move the loop below on.
    if (str.empty() || count <= 0)
        return {std::string(str)};
    std::vector<std::string> parts;
    std::u16string units = ToUtf16(str);
    // The last part may be shorter: "abcde" by 2 gives "ab", "cd" and "e".
    for (size_t at = 0; at < units.size(); at += static_cast<size_t>(count))
        parts.push_back(FromUtf16(std::u16string_view(units).substr(at, static_cast<size_t>(count))));
    return parts;
}

int StringUtil::countString(std::string_view input, std::string_view pattern) {
    // There is one part more than there are matches. Matches don't overlap: "aa" is found once in
    // "aaa".
    return pattern.empty() ? 0 : static_cast<int>(split(input, pattern).size()) - 1;
}

int StringUtil::getEndNumber(std::string_view rawString) {
    // For "icon12" this is 3, and the number begins at 4. When all are digits, npos plus 1 wraps
    // to 0 and the whole text is read.
    size_t last = rawString.find_last_not_of("0123456789");
    return ParseNumber<int>(rawString.substr(last + 1)).value_or(0);
}

bool StringUtil::isNumeric(std::string_view s) {
    return ParseNumber<int>(s).has_value();
}

std::string StringUtil::getIntString(int intValue, int length) {
    // Widened before the sign is dropped, because the lowest int has no positive counterpart of
    // its own type.
    std::string digits = NumberToText(std::abs(static_cast<int64_t>(intValue)));
    // The sign is not counted in the length: -7 with length 3 gives "-007". Longer numbers are not
    // cut.
    size_t missing = static_cast<size_t>(std::max(length - static_cast<int>(digits.size()), 0));
    return (intValue < 0 ? "-" : "") + std::string(missing, '0') + digits;
}

std::string StringUtil::getIds(std::span<const int> list) {
    return fmt::format("{}", fmt::join(list, ","));
}

std::string StringUtil::getTitleCase(std::string_view str) {
    std::string result(str);
    bool begins = true;
    for (char& c : result) {
        // The functions of cctype are undefined for negative values, which a plain char may have
        // from 0x80 up.
        auto letter = static_cast<unsigned char>(c);
        c = static_cast<char>(begins ? std::toupper(letter) : std::tolower(letter));
        // Decides whether the next byte begins a word. An apostrophe doesn't end one, so "don't
        // stop" becomes "Don't Stop", and neither do bytes from 0x80 up, which belong to
        // characters outside ASCII.
        begins = letter < 0x80 && !std::isalnum(letter) && letter != '\'';
    }
    return result;
}

std::string StringUtil::getCamelCase(std::string_view str) {
    std::string result(str);
    if (!result.empty())
        result[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(result[0])));
    return result;
}

std::string StringUtil::getTypeName(std::string_view fullName) {
    // Without a dot, npos plus 1 wraps to 0 and the full name comes back.
    return std::string(fullName.substr(fullName.find_last_of('.') + 1));
}

bool StringUtil::isLetter(std::string_view rawString) {
    return hasText(rawString) && AllOf(rawString, [](char32_t c) { return IsAbc(c) || c == '_'; });
}

bool StringUtil::isUrlItem(std::string_view rawString) {
    // May begin with a digit, but not with an underscore.
    return hasText(rawString) && rawString[0] != '_' &&
           AllOf(rawString, [](char32_t c) { return IsAbc(c) || IsDigit(c) || c == '_'; });
}

bool StringUtil::isChineseLetter(std::string_view str) {
    return AllOf(str, IsChinese);
}

bool StringUtil::isChineseLetter(std::string_view input, int index) {
    // A character beyond U+FFFF is stored as two surrogates. Neither lies in the Chinese range, so
    // the answer for it is false.
    return index >= 0 && static_cast<size_t>(index) < Utf16Length(input) &&
           IsChinese(ToUtf16(input)[static_cast<size_t>(index)]);
}

bool StringUtil::isAbcAndChinese(char32_t c) {
    return IsAbc(c) || IsChinese(c);
}

bool StringUtil::isAbcNumberAndChineseLetter(std::string_view str) {
    // The first character is read directly, so hasText has to come before it. A digit or an
    // underscore may follow but not begin.
    return hasText(str) && isAbcAndChinese(*Characters(str).begin()) &&
           AllOf(str, [](char32_t c) { return isAbcAndChinese(c) || IsDigit(c) || c == '_'; });
}

bool StringUtil::isColorValue(std::string_view aColor) {
    std::string_view color = Trimmed(aColor);
    // Takes off all leading # signs. If nothing else is there, the search gives npos, the limit
    // makes the text empty, and the length test fails.
    color.remove_prefix(std::min(color.find_first_not_of('#'), color.size()));
    return (color.size() == 3 || color.size() == 6) && AllOf(color, [](char32_t c) { return IsAbc(c) || IsDigit(c); });
}

std::string StringUtil::encodeQuote(std::string_view src) {
    return Replaced(src, "\"", "&quot;");
}

std::string StringUtil::encodeTextarea(std::string_view html) {
    // Entities already in the text are escaped before the brackets. The other way round, the
    // entities made from the brackets would be escaped a second time.
    std::string result = Replaced(Replaced(html, "&lt;", "&amp;lt;"), "&gt;", "&amp;gt;");
    return Replaced(Replaced(result, "<", "&lt;"), ">", "&gt;");
}

std::string StringUtil::text2Html(std::string_view str) {
    return Replaced(str, "\n", "<br/>");
}

std::string StringUtil::sqlClean(std::string_view rawSql, int number) {
    return isNullOrEmpty(rawSql) ? std::string(rawSql) : Replaced(subString(rawSql, number), "'", "''");
}

std::string StringUtil::getHtmlTitle(std::string_view html) {
    static const Regex title("<title>(.*)</title>");
    std::optional<RegexMatch> match = title.Find(html);
    return match ? std::string(match->groups[0]) : "(unknown)";
}

std::string StringUtil::parseHtml(std::string_view html) {
    return Tags().Replace(html, "");
}

std::string StringUtil::parseHtml(std::string_view html, int count) {
    // Tags go before the cut, so that the count measures visible text. The wide spaces go after
    // it, so the result can be shorter than the count.
    return Replaced(cutString(parseHtml(html), count), "\u3000", "");
}

std::string StringUtil::trimHtmlBlank(std::string_view text) {
    // Blanks and entities may alternate, and a round takes at most one entity from each end, so it
    // repeats until a round changes nothing.
    for (std::string_view rest;; text = rest) {
        rest = Trimmed(text);
        if (rest.starts_with(htmlBlank))
            rest.remove_prefix(htmlBlank.size());
        if (rest.ends_with(htmlBlank))
            rest.remove_suffix(htmlBlank.size());
        if (rest == text)
            return std::string(text);
    }
}

std::string StringUtil::trimHtml(std::string_view val) {
    // Text that shows nothing becomes empty, unless it holds a picture or a Flash object.
    // Otherwise the tags stay, and just the blanks around the whole are taken off.
    if (trimHtmlBlank(parseHtml(val)).empty() && hasNotImg(val) && hasNotFlash(val))
        return {};
    return trimHtmlBlank(val);
}

bool StringUtil::hasNotImg(std::string_view val) {
    return Lowered(val).find("<img ") == std::string::npos;
}
bool StringUtil::hasNotFlash(std::string_view val) {
    return Lowered(val).find("x-shockwave-flash") == std::string::npos;
}

std::string StringUtil::cutHtmlAndColse(std::string_view html, int count) {
    constexpr int least = 20;
    // The tags count towards the length here. A count from 1 to 19 is raised to 20, while 0 or
    // less gives empty text.
    return count <= 0 ? "" : closeHtml(subString(Trimmed(html), std::max(count, least)));
}

std::string StringUtil::closeHtml(std::string_view unClosedHtml) {
    std::string result(unClosedHtml);
    // Closing tags are added in the order of this list, with inline tags before the containers: an
    // open div around an open span gets the span closed first.
    for (const char* tag : {"strong", "b",  "i",  "u",  "em", "font", "span", "label", "pre", "td", "th", "tr", "tbody",
                            "table",  "li", "ul", "ol", "h1", "h2",   "h3",   "h4",    "h5",  "h6", "p",  "div"}) {
        size_t opened = Regex(fmt::format("(?i)<{}[^>]*>", tag)).FindAll(unClosedHtml).size();
        size_t closed = Regex(fmt::format("(?i)</{}>", tag)).FindAll(unClosedHtml).size();
        // Adds just the difference. Closing tags in excess are left as they are.
        for (; closed < opened; ++closed)
            result += fmt::format("</{}>", tag);
    }
    return result;
}

std::string StringUtil::resetScript(std::string_view html) {
    // The shortest match ends at the first closing tag, so text between two scripts survives. The
    // s flag lets a script run over several lines.
    static const Regex script("(?s)<script.*?</script>");
    std::string result = script.Replace(html, "");
    // Searches the original text, since the result has lost its scripts. They end up behind the
    // rest, in their old order.
    for (const RegexMatch& match : script.FindAll(html))
        result += match.text;
    return result;
}

std::string StringUtil::getGenericTypeWithArgs(std::string_view fullName, std::span<const std::string> arguments) {
    std::string text = getTypeName(getTypeFullName(fullName));
    // The first argument brings the opening bracket and the later ones a comma. Without arguments
    // there is no bracket to close.
    for (size_t i = 0; i < arguments.size(); ++i)
        text += (i == 0 ? "<" : ",") + getTypeName(arguments[i]);
    return arguments.empty() ? text : text + ">";
}

} // namespace client
