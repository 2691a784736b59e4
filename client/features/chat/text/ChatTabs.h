// The tabs of the chat window, in the order of their buttons.
#pragma once

#include <algorithm>
#include <iterator>

#include "client/features/chat/text/ChatTypes.h"

namespace client {

struct ChatTab {
    ChatTable table;
    ChatType channel; // shown there, and spoken on
    int text;         // its name
    // Which settings say that voice messages play by themselves; 0 is none.
    int wifiVoice = 0, otherVoice = 0;
    bool canSend = true, canSpeak = true;
    int closedText = 0; // to those who don't belong there
};

inline constexpr ChatTab chatTabs[] = {
    {ChatTable::Table_All, ChatType::ciChannelSystem, 12006, 0, 0, false, false, 11279},
    {ChatTable::Table_World, ChatType::ciChannelWorld, 12005, 11, 15},
    {ChatTable::Table_Secret, ChatType::ciChannelSecret, 12004, 9, 13},
    {ChatTable::Table_Guild, ChatType::ciChannelGuild, 12003, 8, 17, true, true, 11277},
    {ChatTable::Table_Team, ChatType::ciChannelTeam, 12002, 10, 14, true, true, 11278},
    {ChatTable::Table_Near, ChatType::ciChannelNear, 12001, 12, 16},
    {ChatTable::Table_Horn, ChatType::ciChannelHorn, 12008, 0, 0, true, false},
    {ChatTable::Table_GetTeam, ChatType::ciChannelGetTeam, 8078, 0, 0, false, false},
};
inline constexpr int chatTabCount = static_cast<int>(std::size(chatTabs));

constexpr const ChatTab& TabAt(int index) {
    return chatTabs[index];
}

// -1 when there is none.
constexpr int FindTab(ChatTable table) {
    const ChatTab* tab = std::ranges::find(chatTabs, table, &ChatTab::table);
    return tab == std::end(chatTabs) ? -1 : static_cast<int>(tab - chatTabs);
}
constexpr int FindTab(ChatType channel) {
    const ChatTab* tab = std::ranges::find(chatTabs, channel, &ChatTab::channel);
    return tab == std::end(chatTabs) ? -1 : static_cast<int>(tab - chatTabs);
}

} // namespace client
