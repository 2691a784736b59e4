#include "client/features/chat/ChatFormat.h"

#include "client/core/text/ColorTable.h"
#include "client/tables/XStringManager.h"
#include "engine/base/FormatText.h"

namespace client {

namespace {

// The names of the channels, in the table of texts. System lines bear the world's.
constexpr int worldName = 11281, guildName = 11282, teamName = 11283, whisperName = 11284, nearName = 11285,
              hornName = 11488, getTeamName = 8078;

std::string Tag(std::string_view color, int name) {
    return FormatText("[{0}][{1}][-]", color, XStringManager::SP().GetString(name));
}

std::string Line(std::string_view color, int name, const ChatVo& vo, ChatPanelType place) {
    std::string_view sender = place == ChatPanelType::Windows ? "[{0}]{1}[-]" : "[{0}]{1}:[-]";
    return Tag(color, name) + FormatText(sender, ColorTable::Color_White, vo.Sender) +
           ColorTable::Format(ColorTable::Color_White, vo.Content);
}

} // namespace

const std::string ChatFormat::WORLD_CHANNEL = ColorTable::Format(ColorTable::Color_Beige, "世 界");
const std::string ChatFormat::WHISPER_CHANNEL = ColorTable::Format(ColorTable::Color_Beige, "私 聊");
const std::string ChatFormat::GUILD_CHANNEL = ColorTable::Format(ColorTable::Color_Beige, "公 会");
const std::string ChatFormat::TEAM_CHANNEL = ColorTable::Format(ColorTable::Color_Beige, "队 伍");
const std::string ChatFormat::NEAR_CHANNEL = ColorTable::Format(ColorTable::Color_Beige, "附 近");
const std::string ChatFormat::HORN_CHANNEL = ColorTable::Format(ColorTable::Color_Beige, "喇 叭");

std::string ChatFormat::FormatWorldText(const ChatVo& vo, ChatPanelType PanelType) {
    return Line(ColorTable::Color_Blue, worldName, vo, PanelType);
}

std::string ChatFormat::FormatGuildText(const ChatVo& vo, ChatPanelType PanelType) {
    return Line(ColorTable::Color_LiangHuang, guildName, vo, PanelType);
}

std::string ChatFormat::FormatTeamText(const ChatVo& vo, ChatPanelType PanelType) {
    return Line(ColorTable::Color_Green, teamName, vo, PanelType);
}

std::string ChatFormat::FormatNearText(const ChatVo& vo, ChatPanelType PanelType) {
    return Line(ColorTable::Color_Qianlan, nearName, vo, PanelType);
}

std::string ChatFormat::FormatHornText(const ChatVo& vo, ChatPanelType PanelType) {
    return Line(ColorTable::Color_Pink, hornName, vo, PanelType);
}

std::string ChatFormat::FormatWhisper(const ChatVo& vo, ChatPanelType PanelType) {
    return Line(ColorTable::Color_Pink, whisperName, vo, PanelType);
}

std::string ChatFormat::FormatSystem(const ChatVo& vo) {
    return Tag(ColorTable::Color_Orange, worldName) + ColorTable::Format(ColorTable::Color_Orange, vo.Content);
}

std::string ChatFormat::FormatGetTeam(const ChatVo& vo) {
    return Tag(ColorTable::Color_Orange, getTeamName) + ColorTable::Format(ColorTable::Color_Orange, vo.Content);
}

std::string ChatFormat::FormatShotMsg(const ChatVo& vo) {
    std::string_view color = ColorTable::Color_White;
    if (vo.Type == ChatType::ciChannelSecret)
        color = ColorTable::Color_Pink;
    else if (vo.Type == ChatType::ciChannelGuild)
        color = ColorTable::Color_LiangHuang;
    else if (vo.Type == ChatType::ciChannelTeam)
        color = ColorTable::Color_Green;
    else if (vo.Type == ChatType::ciChannelTipmsg)
        color = ColorTable::Color_Orange;
    return ColorTable::Format(color, vo.Content);
}

std::string ChatFormat::FormatWhipserName(const std::string& name) {
    return ColorTable::Format(ColorTable::Color_Pink, name);
}

std::string ChatFormat::GetColorTableByChannel(ChatType type) {
    std::string_view color = ColorTable::Color_White;
    if (type == ChatType::ciChannelSecret || type == ChatType::ciChannelHorn)
        color = ColorTable::Color_Pink;
    else if (type == ChatType::ciChannelGuild || type == ChatType::ciChannelTeam)
        color = ColorTable::Color_LiangHuang;
    else if (type == ChatType::ciChannelSystem)
        color = ColorTable::Color_Orange;
    return FormatText("[{0}]", color);
}

} // namespace client
