// How the chat's window stands, as its texts and lists need to know.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Question.h"
#include "client/features/chat/text/ChatTypes.h"

namespace client::ask {

// Which channel was last chosen for showing; the window begins with its tab.
inline constinit Question<ChatType()> currentChatChannel{"currentChatChannel"};
inline constinit Question<ChatTable()> selectedChatTable{"selectedChatTable"};
// Begins a private chat.
inline constinit Question<void(uint64_t id, const std::string& name)> openPrivateChat{"openPrivateChat"};
// Whether the window was opened for a whisper. Forgotten with the answer.
inline constinit Question<bool()> takeEnterPrivateTalk{"takeEnterPrivateTalk"};

// --- Voice messages ---
// Whether one that comes now plays by itself.
inline constinit Question<bool()> isAutoPlaySound{"isAutoPlaySound"};
// By its address, since the client has started.
inline constinit Question<bool(const std::string& address)> isVoiceHeard{"isVoiceHeard"};

} // namespace client::ask
