/*
 * Turns the XML text of the notices into a board keyed by position, leaving out those marked as
 * hidden.
 */
#include "client/login/news/NoticeBoard.h"

#include "client/core/text/WithLines.h"
#include "engine/base/Numbers.h"
#include "engine/base/Regex.h"
#include "engine/data/Xml.h"

namespace client {

namespace {

// A notice without the element is shown; "0" or text that isn't a number hides it.
bool IsShown(const engine::XmlElement& notice) {
    const engine::XmlElement* display = notice.Find("display");
    return !display || engine::ParseNumber<int>(display->text).value_or(0) != 0;
}

std::string TextOf(const engine::XmlElement& notice, std::string_view part) {
    // An escaped "&lt;br&gt;" becomes "<br>" only through parsing, so the pass over the whole text
    // can't catch it.
    return WithLines(std::string(notice.TextOf(part))); // of those that were escaped
}

NoticeItem ReadNotice(const engine::XmlElement& notice) {
    return {TextOf(notice, "title"), TextOf(notice, "right_name"), TextOf(notice, "content"),
            engine::ParseNumber<int64_t>(notice.TextOf("date")).value_or(0)};
}

} // namespace

std::optional<NoticeBoard> ReadNotices(std::string_view text) {
    // "<br>" has no end, which XML doesn't allow; and in CDATA, XML reads no "&#13;".
    static const engine::Regex carriageReturn("&#13;");
    std::optional<engine::XmlElement> root = engine::ReadXml(WithLines(carriageReturn.Replace(text, "")));
    if (!root)
        return std::nullopt;
    NoticeBoard board;
    for (const engine::XmlElement& notice : root->children) {
        // A missing position counts as 0, and of two notices with the same position the later one
        // stays.
        if (IsShown(notice))
            board[engine::ParseNumber<int>(notice.TextOf("position")).value_or(0)] = ReadNotice(notice);
    }
    return board;
}

} // namespace client
