// What the windows of the chat know of each channel: how its messages read, and whether the strip of the main screen
// shows them.
#pragma once

#include <span>
#include <string>

#include "client/features/chat/text/ChatTypes.h"

namespace client {

struct ChatChannel {
    ChatType type;
    bool* isInStrip; // one of the flags of XChatManager
    int setting;     // where the player's settings keep it; 0 is nowhere
};

std::span<const ChatChannel> ChatChannels();
const ChatChannel* FindChatChannel(ChatType type); // none for those that have no messages of their own

// Takes over what the settings say.
void ReadStripChannels();
void SetInStrip(const ChatChannel& channel, bool isShown);

// A message as a line of the strip or the window; empty when its channel shows nothing there.
std::string FormatMessage(const ChatVo& vo, ChatPanelType place);

} // namespace client
