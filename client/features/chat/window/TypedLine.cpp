#include "client/features/chat/window/TypedLine.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "tables/XCfgPhizConfig.h"

namespace client {

namespace {

// The first letters of all that means more than itself: commands, tokens, colours, and whom a line is from.
constexpr std::string_view marks[] = {"*#", "#*", "[", "actorName=", "actorHandle="};
constexpr char splitter = '\x1f'; // no font draws it

void AppendPlainText(std::string& line, std::string_view text) {
    for (size_t i = 0; i < text.size(); ++i) {
        line.push_back(text[i]);
        if (std::ranges::any_of(marks, [&](std::string_view mark) { return text.substr(i).starts_with(mark); }))
            line.push_back(splitter);
    }
}

// The one with the longest code, since one may begin like another.
const XCfgPhizConfig* FaceAt(std::string_view text) {
    const XCfgPhizConfig* found = nullptr;
    size_t longest = 0;
    for (const XCfgPhizConfig& face : XCfgPhizConfigMgr::SP().Rows()) {
        std::string_view code = face.Shortening();
        if (code.size() > longest && text.starts_with(code)) {
            found = &face;
            longest = code.size();
        }
    }
    return found;
}

} // namespace

std::string OutgoingLine(std::string_view typed) {
    std::string line;
    size_t start = 0; // of the text that is still to be added
    for (size_t i = 0; i < typed.size();) {
        const XCfgPhizConfig* face = FaceAt(typed.substr(i));
        if (!face) {
            ++i;
            continue;
        }
        AppendPlainText(line, typed.substr(start, i - start));
        line += FormatText("[kmg@1400.{0}.22.22]", face->Sprite());
        start = i += face->Shortening().size();
    }
    AppendPlainText(line, typed.substr(start));
    return line;
}

} // namespace client
