// What all parts of the chat speak of: channels, tabs of its window, and a message.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"

namespace client {

// The server uses the same numbers; others may come, too.
enum class ChatType {
    ciChannelSecret = 0, // whispers
    ciChannelNear = 1,
    ciChannelHorn = 2,
    ciChannelGuild = 3,
    ciChannelTeam = 4,
    ciChannelBigTeam = 5,
    ciChannelMap = 6,
    ciChannelTipmsg = 7,
    ciChannelZhenying = 8,
    ciChannelSystem = 9,
    ciChannelWorld = 10,
    ciChannelHelp = 11,
    ciChannelSell = 12,
    ciChannelFriend = 13,
    ciChannelGetTeam = 14, // parties that look for members
    ciChannelMax = 15      // none of them: the one that the player speaks on, or the short list of the main screen
};

enum class ChatTable {
    None,
    Table_All,
    Table_World,
    Table_Secret,
    Table_Guild,
    Table_Team,
    Table_Near,
    Table_Horn,
    Table_GetTeam,
    TableMax
};

// Where a message is shown: in the chat window or in the strip of the main screen.
enum class ChatPanelType { None, Windows, UI };

struct ChatVo {
    static void Describe(ClassBuilder<ChatVo>& self);

    int64_t createTime = 0; // ticks of the local clock; lists know a message by it
    ChatType Type = ChatType::ciChannelSecret;
    std::string Sender;  // empty for the system; may begin with the token of a picture
    std::string Content; // with its tokens (MessageTokens.h)
    uint8_t Vip = 0;
    uint8_t Job = 0; // picks the picture of the sender's head

    // Set by the window right before it shows a message that has only just come: its voice then plays by itself, if the
    // player wants that. The row that plays it takes the wish back.
    bool playsItself = false;
};

} // namespace client
