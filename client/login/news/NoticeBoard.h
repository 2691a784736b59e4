// The operator's announcements as the web gate writes them.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace client {

struct NoticeItem {
    std::string title;
    std::string leftLabel; // on its button in the list
    std::string content;
    int64_t date = 0; // comes from the same count as the versions of the board
};

// By their position in the list.
using NoticeBoard = std::map<int, NoticeItem>;

// None, with a line in the log, when the text is no XML.
std::optional<NoticeBoard> ReadNotices(std::string_view text);

} // namespace client
