/*
 * Reads the text of the notices into a board sorted by position. The text is first made fit for
 * XML, then each child of the root that isn't hidden becomes a NoticeItem. Text that still can't
 * be read gives nullopt, while missing numbers count as 0.
 */
#include "client/hud/announcements/NoticeBoard.h"

#include <string_view>

#include "engine/base/Numbers.h"
#include "engine/data/Xml.h"

namespace client {

namespace {

constexpr std::string_view lineBreak = "<br>";

void Replace(std::string& text, std::string_view old, std::string_view now) {
    // The search goes on behind what was put in, so a replacement that contains the old text can't
    // loop.
    for (size_t at = text.find(old); at != std::string::npos; at = text.find(old, at + now.size()))
        text.replace(at, old.size(), now);
}

bool IsShown(const engine::XmlElement& notice) {
    const engine::XmlElement* display = notice.Find("display");
    // A notice without "display" is shown; one whose value is 0 or no number is not.
    return !display || engine::ParseNumber<int>(display->text).value_or(0) != 0;
}

NoticeItem ReadNotice(const engine::XmlElement& notice) {
    NoticeItem item{std::string(notice.TextOf("title")), std::string(notice.TextOf("right_name")),
                    std::string(notice.TextOf("content")),
                    engine::ParseNumber<int64_t>(notice.TextOf("date")).value_or(0)};
    Replace(item.content, lineBreak, "\n"); // those that were escaped
    return item;
}

} // namespace

std::optional<NoticeBoard> ReadNotices(std::string text) {
    Replace(text, "&#13;", "");
    Replace(text, lineBreak, "\n"); // it has no end, which XML doesn't allow
    std::optional<engine::XmlElement> root = engine::ReadXml(text);
    if (!root)
        return std::nullopt;
    NoticeBoard board;
    for (const engine::XmlElement& notice : root->children) {
        // Of two notices with the same position the later one stays.
        if (IsShown(notice))
            board[engine::ParseNumber<int>(notice.TextOf("position")).value_or(0)] = ReadNotice(notice);
    }
    return board;
}

} // namespace client
