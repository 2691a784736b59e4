// The mark-up of chat lines, besides the colour codes of labels:
//
//     *#sprite=NAME&ATLAS#*                             a picture
//     *#select=LABEL###KIND###DATA#*                    a link
//     *#HyperlinksSprite=NAME&ATLAS,SECONDS,ADDRESS#*   a voice message
//
// A command that holds %%% is a line break. What is no command is shown as it stands.
// The server writes links: sandbox/systems/chat/Chat.cpp.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/chat/text/ChatTypes.h"

namespace client {

enum class RichTextInfoType { Invalid = -1, Text, Select, Sprite, Sound };

// What a link does is up to who hears of the click.
enum class HyperlinksType { item, playerName, url, other, shareItem, LuaHandler };

struct RichTextStruct {
    static void Describe(ClassBuilder<RichTextStruct>& self);

    bool bNewLine = false;
    std::string info; // text, label, picture or whole command
    RichTextInfoType type = RichTextInfoType::Text;
    std::string hyperlinksType;
    std::string data; // of a link

    bool operator==(const RichTextStruct&) const = default;
};

// The chat window shows a sender beside his words, so it leaves out his name before them, and all links of his.
std::vector<RichTextStruct> AnalyzeRichText(std::string_view text, ChatPanelType place, ChatType channel);

// The sender's plain name, from the link that the server makes of it; empty when there is none.
std::string ParseTestOutName(std::string_view text);
// His id from the same link; 0 when there is none.
uint64_t ParseActorHandle(std::string_view text);

struct RichPicture {
    std::string name;
    int atlas = 0;
};
std::optional<RichPicture> ReadRichPicture(std::string_view value); // "NAME&ATLAS"

struct RichVoice {
    RichPicture picture;
    std::string seconds; // as it stands there, but surely a number
    std::string address;
};
std::optional<RichVoice> ReadRichVoice(std::string_view command);
std::optional<float> ReadVoiceSeconds(std::string_view text); // none when nothing can last that long

// The colour that is still open at the end of a text, as its code; empty when there is none.
std::string GetStrColor(std::string_view text);

} // namespace client
