/*
 * Splits a message into text, pictures and voices at its bracketed tokens, and writes such pieces
 * out again as rich text. ParseSymbol walks over the brackets and asks ReadToken about each
 * candidate; what ReadToken turns down stays in the text as it was typed.
 */
#include "client/features/chat/text/MessageTokens.h"

#include <algorithm>
#include <optional>

#include "client/features/chat/text/RichText.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

using InfoType = LabelType::InfoType;

// What stands between the brackets. None when it is no token.
std::optional<LabelType> ReadToken(std::string_view token) {
    constexpr size_t longestKind = 6; // "sound@"
    size_t kindEnd = token.substr(0, longestKind).find('@');
    if (kindEnd == token.npos)
        return {};
    std::string_view kind = token.substr(0, kindEnd), value = token.substr(kindEnd + 1);
    if (kind == "link")
        return LabelType{.type = InfoType::Link};
    size_t dot = value.find('.');
    if (dot == value.npos || dot + 1 == value.size())
        return {};
    // The first dot parts number and rest, so seconds are whole, while an address may have dots.
    // Unreadable seconds count as 0, but an unreadable atlas makes it no token.
    std::string_view number = value.substr(0, dot), rest = value.substr(dot + 1);
    if (kind == "sound")
        return LabelType{std::string(rest), InfoType::Sound, 0, ReadVoiceSeconds(number).value_or(0)};
    std::optional<int> atlas = ParseNumber<int>(number);
    if (kind != "kmg" || !atlas)
        return {};
    return LabelType{std::string(rest.substr(0, rest.find('.'))), InfoType::Face, *atlas};
}

} // namespace

std::vector<LabelType> ParseSymbol(std::string_view text) {
    std::vector<LabelType> pieces;
    size_t shown = 0; // up to here the text has been taken
    auto takeText = [&](size_t end) {
        if (end > shown)
            pieces.push_back({.info = std::string(text.substr(shown, end - shown))});
    };
    size_t end = 0; // of the token
    for (size_t start = text.find('['); start != text.npos; start = text.find('[', std::max(start + 1, shown))) {
        // A bracket found earlier still serves while it lies ahead, so a long row of "[" isn't
        // searched to its end again and again.
        if (end <= start)
            end = text.find(']', start);
        if (end == text.npos)
            break;
        std::optional<LabelType> token = ReadToken(text.substr(start + 1, end - start - 1));
        // The search goes on right behind this "[", so in "[[link@x]" the second one still begins
        // a token.
        if (!token)
            continue;
        takeText(start);
        shown = end + 1;
        if (token->type != InfoType::Link)
            pieces.push_back(std::move(*token));
    }
    takeText(text.size());
    return pieces;
}

// The address comes last in a voice command, since ReadRichVoice takes it as everything behind the
// second comma.
std::string ChangeFormatToRichText(const std::vector<LabelType>& pieces) {
    std::string text;
    for (const LabelType& piece : pieces) {
        if (piece.type == InfoType::Face)
            text.append("*#sprite=").append(piece.info).append("&").append(NumberToText(piece.atlasID)).append("#*");
        else if (piece.type == InfoType::Sound)
            text.append("*#HyperlinksSprite=yuying&1806,")
                .append(NumberToText(piece.RecordTime))
                .append(",")
                .append(piece.info)
                .append("#*");
        else
            text.append(piece.info);
    }
    return text;
}

} // namespace client
