#include "client/features/chat/ChatChannels.h"

#include <algorithm>

#include "client/features/chat/ChatFormat.h"
#include "client/features/chat/XChatManager.h"
#include "client/script/LuaCalls.h"

namespace client {

namespace {

using Model = XChatManager;

constexpr ChatChannel channels[] = {
    {ChatType::ciChannelSystem, &Model::IsShowMainSystemMsg, 1},
    {ChatType::ciChannelWorld, &Model::IsShowMainWorldMsg, 2},
    {ChatType::ciChannelTeam, &Model::IsShowMainTeamMsg, 3},
    {ChatType::ciChannelGuild, &Model::IsShowMainGuildMsg, 4},
    {ChatType::ciChannelNear, &Model::IsShowMainNearMsg, 5},
    {ChatType::ciChannelHorn, &Model::IsShowMainHornMsg, 6},
    {ChatType::ciChannelSecret, &Model::IsShowMainPrivateMsg, 7},
    {ChatType::ciChannelGetTeam, &Model::IsShowTeamMessage, 0},
};

} // namespace

std::span<const ChatChannel> ChatChannels() {
    return channels;
}

const ChatChannel* FindChatChannel(ChatType type) {
    const ChatChannel* found = std::ranges::find(channels, type, &ChatChannel::type);
    return found == std::end(channels) ? nullptr : found;
}

void ReadStripChannels() {
    for (const ChatChannel& channel : channels) {
        if (channel.setting != 0)
            *channel.isInStrip = lua::XSettingManager::CIsChatCheckInSettingUI(channel.setting);
    }
}

void SetInStrip(const ChatChannel& channel, bool isShown) {
    *channel.isInStrip = isShown;
    if (channel.setting != 0)
        lua::XSettingManager::CSetSettingUIChatCheckValue(isShown, channel.setting);
}

std::string FormatMessage(const ChatVo& vo, ChatPanelType place) {
    switch (vo.Type) {
    case ChatType::ciChannelSecret:
        return ChatFormat::FormatWhisper(vo, place);
    case ChatType::ciChannelNear:
        return ChatFormat::FormatNearText(vo, place);
    case ChatType::ciChannelHorn: // above the strip they run by themselves
        return place == ChatPanelType::UI ? "" : ChatFormat::FormatHornText(vo, place);
    case ChatType::ciChannelGuild:
        return ChatFormat::FormatGuildText(vo, place);
    case ChatType::ciChannelTeam:
        return ChatFormat::FormatTeamText(vo, place);
    case ChatType::ciChannelWorld:
        return ChatFormat::FormatWorldText(vo, place);
    case ChatType::ciChannelSystem:
        return ChatFormat::FormatSystem(vo);
    case ChatType::ciChannelGetTeam:
        return ChatFormat::FormatGetTeam(vo);
    default:
        return "";
    }
}

} // namespace client
