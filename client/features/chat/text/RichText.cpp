/*
 * Reads the mark-up of chat lines into a flat list of runs, which the label code then turns into
 * objects. AnalyzeRichText first turns newlines into commands, then cuts the text at the command
 * marks and gives each command to ReadCommand. The small readers for pictures, voices and seconds
 * serve twice: here to test whether a command is valid, and later to take its parts out of the
 * run.
 */
#include "client/features/chat/text/RichText.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "engine/base/Numbers.h"

namespace client {

namespace {

// "[ffe44d]"
bool IsColorCode(std::string_view text) {
    return text.size() == 8 && text.front() == '[' && text.back() == ']' &&
           std::ranges::all_of(text.substr(1, 6), [](unsigned char c) { return std::isxdigit(c); });
}

constexpr std::string_view opener = "*#", closer = "#*", lineBreak = "%%%", separator = "###";
constexpr std::string_view nameKey = "actorName=";

// What lies before a separator; the text goes on behind it. Without one it is the whole text.
std::string_view TakeUntil(std::string_view& text, std::string_view separator) {
    size_t end = text.find(separator);
    std::string_view part = text.substr(0, end);
    // The view passed in is moved on, so calls in a row take one field after another; after the
    // last field it is empty.
    text.remove_prefix(end == text.npos ? text.size() : end + separator.size());
    return part;
}

RichTextStruct PlainText(std::string_view text) {
    return {.info = std::string(text)};
}

RichTextStruct ReadLink(std::string_view value) {
    // "Ann###1###x" becomes the label "Ann" of kind "1" with the data "x". Further separators stay
    // in the data. Without a label or a numeric kind, the value is shown as text.
    std::string_view rest = value;
    std::string_view label = TakeUntil(rest, separator);
    std::string_view kind = TakeUntil(rest, separator);
    if (label.empty() || !ParseNumber<int>(kind))
        return PlainText(value);
    return {false, std::string(label), RichTextInfoType::Select, std::string(kind), std::string(rest)};
}

RichTextStruct ReadCommand(std::string_view command) {
    size_t equals = command.find('=');
    std::string_view word = equals == command.npos ? "" : command.substr(0, equals);
    std::string_view value = command.substr(equals == command.npos ? 0 : equals + 1);
    if (word == "select")
        return ReadLink(value);
    // An empty picture is let through as a sprite that later draws nothing; otherwise the bare
    // word would show up in the line.
    if (word == "sprite" && (value.empty() || ReadRichPicture(value)))
        return {.info = std::string(value), .type = RichTextInfoType::Sprite};
    // The run keeps the whole command, as ReadRichVoice takes it in that form again when the voice
    // is built.
    if (word == "HyperlinksSprite" && ReadRichVoice(command))
        return {.info = std::string(command), .type = RichTextInfoType::Sound};
    return PlainText(command);
}

std::string WithCommandsForLines(std::string_view text) {
    std::string marked;
    for (char c : text) {
        if (c == '\n')
            marked.append(opener).append(lineBreak).append(closer);
        else
            marked.push_back(c);
    }
    return marked;
}

} // namespace

std::vector<RichTextStruct> AnalyzeRichText(std::string_view text, ChatPanelType place, ChatType channel) {
    std::vector<RichTextStruct> runs;
    std::string marked = WithCommandsForLines(text);
    bool showsAll = place == ChatPanelType::UI || channel == ChatType::ciChannelSystem;
    bool showsLinks = showsAll || ParseTestOutName(marked).empty();
    // In the window, a text counts if it starts behind the last name key. From
    // "A*#select=Ann###1###actorName=Ann#*: hi" on the world channel, "A" starts too early and the
    // link is left out, so ": hi" remains. Pictures and line breaks before the name are kept.
    size_t words = showsLinks ? 0 : marked.rfind(nameKey) + 1; // behind the sender's name
    std::string_view rest = marked;
    while (!rest.empty()) {
        size_t start = rest.find(opener);
        // The closer is looked for behind the opener, so the two can't share a "#": "*#*" is no
        // command. An opener without a closer is shown as text together with all that follows it.
        size_t end = start == rest.npos ? rest.npos : rest.find(closer, start + opener.size());
        if (start == rest.npos) {
            runs.push_back(PlainText(rest));
            break;
        }
        if (start > 0 && marked.size() - rest.size() >= words)
            runs.push_back(PlainText(rest.substr(0, start)));
        if (end == rest.npos) {
            runs.push_back(PlainText(rest.substr(start)));
            break;
        }
        std::string_view command = rest.substr(start + opener.size(), end - start - opener.size());
        rest.remove_prefix(end + closer.size());
        if (command.find(lineBreak) != command.npos) {
            runs.push_back({.bNewLine = true});
        } else if (!command.empty()) {
            RichTextStruct run = ReadCommand(command);
            if (run.type != RichTextInfoType::Select || showsLinks)
                runs.push_back(std::move(run));
        }
    }
    return runs;
}

// The name ends at the next "#". Without one the link is incomplete, and the result is empty as if
// there were no name.
std::string ParseTestOutName(std::string_view text) {
    size_t start = text.find(nameKey);
    if (start == text.npos)
        return "";
    text.remove_prefix(start + nameKey.size());
    size_t end = text.find('#');
    return end == text.npos ? "" : std::string(text.substr(0, end));
}

uint64_t ParseActorHandle(std::string_view text) {
    constexpr std::string_view key = "actorHandle=";
    size_t start = text.find(key);
    if (start == text.npos)
        return 0;
    // The number ends at a backslash or at the end of the text.
    text.remove_prefix(start + key.size());
    return ParseNumber<uint64_t>(text.substr(0, text.find('\\'))).value_or(0);
}

std::optional<RichPicture> ReadRichPicture(std::string_view value) {
    size_t cut = value.find('&');
    std::optional<int> atlas = cut == value.npos ? std::nullopt : ParseNumber<int>(value.substr(cut + 1));
    if (cut == 0 || !atlas)
        return {};
    return RichPicture{std::string(value.substr(0, cut)), *atlas};
}

std::optional<RichVoice> ReadRichVoice(std::string_view command) {
    std::string_view address = command;
    std::string_view picture = TakeUntil(address, ",");
    std::string_view seconds = TakeUntil(address, ",");
    // Drops the word before "=". When there is no "=", npos + 1 wraps to 0 and nothing is dropped.
    // "HyperlinksSprite=yuying&1806,5,ab" gives the picture "yuying&1806", the seconds "5" and the
    // address "ab".
    picture.remove_prefix(std::min(picture.size(), picture.find('=') + 1));
    std::optional<RichPicture> bubble = ReadRichPicture(picture);
    if (!bubble || !ReadVoiceSeconds(seconds) || address.empty())
        return {};
    return RichVoice{*bubble, std::string(seconds), std::string(address)};
}

std::optional<float> ReadVoiceSeconds(std::string_view text) {
    std::optional<float> seconds = ParseNumber<float>(text);
    // Numbers may also be read as infinite or not a number; neither is a length of time. Zero is
    // allowed.
    return seconds && std::isfinite(*seconds) && *seconds >= 0 ? seconds : std::nullopt;
}

std::string GetStrColor(std::string_view text) {
    // A stack of open colours: "[-]" closes the latest, and one too many is ignored.
    // "[ff0000]a[00ff00]b[-]c" ends in "[ff0000]".
    std::vector<std::string_view> open;
    for (size_t at = text.find('['); at != text.npos; at = text.find('[', at + 1)) {
        std::string_view code = text.substr(at, 8);
        if (IsColorCode(code))
            open.push_back(code);
        else if (code.starts_with("[-]") && !open.empty())
            open.pop_back();
    }
    return open.empty() ? "" : std::string(open.back());
}

DESCRIBE(RichTextStruct) {
    FIELD(bNewLine);
    FIELD(info);
    FIELD(type);
    FIELD(hyperlinksType);
    FIELD(data);
}

DESCRIBE_ENUM(RichTextInfoType) {
    MEMBER(Invalid);
    MEMBER(Text);
    MEMBER(Select);
    MEMBER(Sprite);
    MEMBER(Sound);
}

DESCRIBE_ENUM(HyperlinksType) {
    MEMBER(item);
    MEMBER(playerName);
    MEMBER(url);
    MEMBER(other);
    MEMBER(shareItem);
    MEMBER(LuaHandler);
}

} // namespace client
