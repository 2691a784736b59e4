// How a message reads on each channel: the channel's name in its colour, who says it, and what. Scripts find these as
// functions of XChatManager.
#pragma once

#include <string>

#include "client/features/chat/text/ChatTypes.h"

namespace client {

class ChatFormat {
public:
    // The names of channels, coloured.
    static const std::string WORLD_CHANNEL, WHISPER_CHANNEL, GUILD_CHANNEL, TEAM_CHANNEL, NEAR_CHANNEL, HORN_CHANNEL;

    static std::string FormatWorldText(const ChatVo& vo, ChatPanelType PanelType);
    static std::string FormatGuildText(const ChatVo& vo, ChatPanelType PanelType);
    static std::string FormatTeamText(const ChatVo& vo, ChatPanelType PanelType);
    static std::string FormatNearText(const ChatVo& vo, ChatPanelType PanelType);
    static std::string FormatHornText(const ChatVo& vo, ChatPanelType PanelType);
    static std::string FormatWhisper(const ChatVo& vo, ChatPanelType PanelType);
    static std::string FormatSystem(const ChatVo& vo);
    static std::string FormatGetTeam(const ChatVo& vo);

    static std::string FormatShotMsg(const ChatVo& vo); // the words alone
    static std::string FormatWhipserName(const std::string& name);
    static std::string GetColorTableByChannel(ChatType type); // the code that opens the colour
};

} // namespace client
