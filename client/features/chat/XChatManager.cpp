#include "client/features/chat/XChatManager.h"

#include <algorithm>

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Chat.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/time/DateTime.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/ChatFormat.h"
#include "client/features/chat/text/ChatState.h"
#include "client/features/chat/text/RichText.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/graphics/Display.h"
#include "engine/text/TextLayout.h"
#include "protocol/Chat.h"
#include "tables/XCfgChatShutUp.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int waitText = 11305, noPartnerText = 5042;

// Where the server wants its words to show, as bits counted from 1. One message may name several.
enum SystemPlace {
    nTipmsgWindow = 1,
    nScreenCenter = 2,
    nDialog = 3,
    nBroadcast = 4,
    nWarmTip = 6,
    nGmTip = 7,
    nChatWindow = 8,
    nFlyTip = 9,
    nFlyTipRes = 10,
    nFlyTipEx = 12,
    nAchieveTip = 13,
    nGMNoticeTip = 14,
    nTeamSystemTip = 15
};

void ShowTip(const std::string& text) {
    Tell(ENotice_Type::ENoitce_Type_CenterTip, text);
}

const Turn g_made(WorldMade::XChatManager, [] { XLogicWorld::SP().ChatManager = &XChatManager::SP(); });

const Answers g_worldChatLevel(ask::worldChatLevel, [] { return XChatManager::Chat_Level_Limit; });
const Answers g_canTellWorld(ask::canTellWorld, [] { return XChatManager::SP().IsCanChat(ChatType::ciChannelWorld); });
const Answers g_whisperTo(ask::whisperTo, [](const std::string& name) { XChatManager::SP().PrepareWhisper(name); });
const Answers g_openPrivateChat(ask::openPrivateChat, [](uint64_t id, const std::string& name) {
    XPlayerListManager::SP().Choose(id, name);
    XPlayerListManager::SP().PrivateChat();
});
const Answers g_currentChatChannel(ask::currentChatChannel, [] { return XChatManager::SP().CurChatCanel; });
const Answers g_takeEnterPrivateTalk(ask::takeEnterPrivateTalk,
                                     [] { return std::exchange(XChatManager::SP().EnterPrivateTalk, false); });
const Answers g_selectedChatTable(ask::selectedChatTable, [] { return XChatManager::SP().SelectTable; });
const Answers g_isAutoPlaySound(ask::isAutoPlaySound, [] { return XChatManager::IsAutoPlaySound; });

} // namespace

XChatManager::XChatManager() {
    Cancel_Offset = static_cast<float>(Display::Height()) * 2 / 5;
}

// --- Windows ---

void XChatManager::OpenWindow() {
    SelectTable = ChatTable::Table_All;
    SendType = ChatType::ciChannelNear;
    SendEvent(EEvent::UI_Show, EUIPanel::eChatWindow);
}

void XChatManager::SetWhisperName(const std::string& name) {
    if (!name.empty())
        WhisperName = name;
}

void XChatManager::SetWhisperResult(bool isOnline) {
    SendType = isOnline ? ChatType::ciChannelSecret : ChatType::ciChannelNear;
}

void XChatManager::PrepareWhisper(const std::string& name) {
    constexpr int whispers = 2; // as the window counts its tabs
    WhisperName = name;
    curTableID = whispers;
    IsOutSize = EnterPrivateTalk = true;
}

// --- What comes ---

bool XChatManager::IsOwn(std::string_view sender) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player || player->Name().empty())
        return false;
    std::string name = ParseTestOutName(sender);
    return (name.empty() ? sender : name) == player->Name();
}

ChannelMsg* XChatManager::Find(ChatType type) const {
    auto found = std::ranges::find_if(ChatContents, [type](const auto& channel) { return channel->Type == type; });
    return found == ChatContents.end() ? nullptr : found->get();
}

ChannelMsg* XChatManager::GetCurChannelContents(ChatType type) const {
    return Find(type);
}

std::vector<ChannelMsg*> XChatManager::Channels() const {
    std::vector<ChannelMsg*> channels;
    for (const auto& channel : ChatContents)
        channels.push_back(channel.get());
    return channels;
}

void XChatManager::AddContent(ChatType type, const std::string& sender, const std::string& content, uint8_t vipLevel,
                              uint8_t Job) {
    auto message = std::make_shared<ChatVo>();
    message->createTime = DateTime::Now().UtcTicks();
    message->Type = type;
    message->Sender = vipLevel > 0 ? FormatText("[kmg@1603.VIP{0}]{1}", vipLevel, sender) : sender;
    message->Content = content;
    message->Vip = vipLevel;
    message->Job = Job;
    if (IsOwn(sender))
        SetChatLimitTime(type);
    ChannelMsg* channel = Find(type);
    if (!channel)
        channel = ChatContents.emplace_back(std::make_unique<ChannelMsg>(type)).get();
    // The system's lines make room with every message, whatever its channel.
    ChannelMsg* system = Find(ChatType::ciChannelSystem);
    for (ChannelMsg* list : {channel, system}) {
        if (list && list->Count() >= _maxTalkLog)
            list->RemoveAt(0);
    }
    channel->AddMsg(message);
    SendEvent(EEvent::Chat_OnChatMsg, message);
}

void XChatManager::AddSystemMessage(int npos, const std::string& massage) {
    auto isFor = [npos](auto... places) { return (((npos >> (places - 1)) & 1) || ...); };

    constexpr std::string_view warning = "_imgwarn";
    std::string text = massage;
    if (text.find(warning) != std::string::npos) {
        for (size_t at = 0; (at = text.find(warning, at)) != std::string::npos;)
            text.erase(at, warning.size());
        text = ColorTable::Format(ColorTable::Color_Red, text);
    }
    if (isFor(nFlyTip, nDialog))
        ShowTip(text);
    if (isFor(nScreenCenter))
        Tell(ENotice_Type::ENotice_Type_SystemTop, text);
    if (isFor(nBroadcast, nWarmTip, nGmTip))
        Tell(ENotice_Type::ENotice_Type_SystemMid, text);
    if (isFor(nChatWindow))
        AddContent(ChatType::ciChannelSystem, "", text, 0, 0);
    if (isFor(nTipmsgWindow))
        ShowTip(text);
    if (isFor(nFlyTipEx))
        Tell(ENotice_Type::ENoitce_Type_GetResExp, text);
    if (isFor(nFlyTipRes))
        Tell(ENotice_Type::ENoitce_Type_GetResMoney, text);
    if (isFor(nAchieveTip))
        ShowTip(text);
    if (isFor(nGMNoticeTip))
        Tell(ENotice_Type::ENotice_Type_SystemMid, text);
    if (isFor(nTeamSystemTip) && IsShowTeamMessage)
        AddContent(ChatType::ciChannelGetTeam, "", text, 0, 0);
}

LinkType XChatManager::GetURLLink(ChatType type, const std::string& url) {
    if (const ChannelMsg* channel = Find(type)) {
        for (const Message& message : channel->GetMsgArray()) {
            if (!message->Sender.empty() && message->Sender == url)
                SelectURL = message;
        }
    }
    return LinkType::NameLink;
}

void XChatManager::ClearMsgFunc() {
    ChatContents.clear();
}

void XChatManager::Reset() {
    curTableID = 0;
    m_limits.clear();
    ClearMsgFunc();
    WhisperName.clear();
}

// --- What the player says ---

void XChatManager::SetChatLimitTime(ChatType type) {
    auto limit = std::ranges::find(m_limits, type, &ChatLimit::Type);
    if (limit == m_limits.end())
        limit = m_limits.insert(m_limits.end(), {.Type = type});
    limit->NextTick = GlobalData::G_ServerTime() + Chat_Limit_Time_Readonly;
}

bool XChatManager::IsCanChat(ChatType type) const {
    auto limit = std::ranges::find(m_limits, type, &ChatLimit::Type);
    return limit == m_limits.end() || GlobalData::G_ServerTime() > limit->NextTick;
}

// Faces and voice messages are full of digits, which some patterns look for.
bool XChatManager::IsShutUp(const std::string& msg) {
    static const Regex tokens(R"(\[kmg@1400\.[0-9]{8}\.22\.22\]|\[sound@[^\]]*\])");
    if (m_shutUp.empty()) {
        for (const XCfgChatShutUp& row : XCfgChatShutUpMgr::SP().Rows())
            m_shutUp.emplace_back(row.content());
    }
    std::string words = tokens.Replace(msg, "");
    return std::ranges::any_of(m_shutUp, [&words](const Regex& pattern) { return pattern.IsFoundIn(words); });
}

XChatManager::Addressee XChatManager::AddresseeOf(ChatType type) const {
    return {.asked = type, .channel = type == ChatType::ciChannelMax ? SendType : type, .whisperName = WhisperName};
}

bool XChatManager::SendTo(const Addressee& to, const std::string& msg) {
    if (msg.empty() || msg.starts_with("/gm "))
        return false;
    if (!IsCanChat(to.asked)) {
        ShowTip(ColorTable::Format(ColorTable::Color_Red, XStringManager::SP().GetString(waitText)));
        return false;
    }
    constexpr int shutUp = 111; // only the server does something about it
    int mark = IsShutUp(msg) ? shutUp : 0;
    std::string text = WithoutMarkup(msg);
    if (to.channel == ChatType::ciChannelSecret) {
        if (to.whisperName.empty()) {
            ShowTip(std::string(XStringManager::SP().GetString(noPartnerText)));
            return false;
        }
        ChatFunction::PrivateChat(to.whisperName, text, mark);
        return true;
    }
    Helper::LogFormat("发送类型: {0}", static_cast<int>(to.channel));
    // Players don't speak for the system.
    ChatType channel = to.channel == ChatType::ciChannelSystem ? ChatType::ciChannelWorld : to.channel;
    const XMainPlayer* player = XMainPlayer::Get();
    ChatFunction::ChatContent(static_cast<uint8_t>(channel), text, player ? player->Name() : "", mark);
    return true;
}

void XChatManager::AddLogContent(const std::string& content) {
    constexpr size_t most = 5;
    if (std::ranges::find(LogContents, content) != LogContents.end())
        return;
    if (LogContents.size() >= most)
        LogContents.erase(LogContents.begin());
    LogContents.push_back(content);
    SendEvent(EEvent::Chat_ChannelChatLog);
}

// --- For scripts ---

DESCRIBE(ChatLimit) {
    FIELD(NextTick);
    FIELD(Type);
}

DESCRIBE_ENUM(LinkType) {
    MEMBER(None);
    MEMBER(NameLink);
    MEMBER(ItemLink);
    MEMBER(FunctionLink);
}

DESCRIBE(XChatManager) {
    METHOD(Sp);
    FIELD(Chat_Level_Limit);
    FIELD(Chat_Limit_Time_Readonly);
    FIELD(Chat_Limit_FaceCount);
    FIELD(Cancel_Offset);
    FIELD(IsShowTeamMessage);
    FIELD(IsAutoPlaySound);
    FIELD(IsShowMainTeamMsg);
    FIELD(IsShowMainGuildMsg);
    FIELD(IsShowMainWorldMsg);
    FIELD(IsShowMainHornMsg);
    FIELD(IsShowMainNearMsg);
    FIELD(IsShowMainSystemMsg);
    FIELD(IsShowMainPrivateMsg);
    FIELD(SelectTable);
    FIELD(SendType);
    FIELD(CurChatCanel);
    FIELD(WhisperName);
    FIELD(SelectURL);
    FIELD(curTableID);
    FIELD(IsOutSize);
    FIELD(EnterPrivateTalk);
    FIELD(LogContents);
    self.Property<&XChatManager::ChatLimitList>("ChatLimitList");
    self.Property<&XChatManager::Channels>("ChatContents");
    METHOD(OpenWindow);
    METHOD(SelectChannel);
    METHOD(SelectChatShowChannel);
    METHOD(SetWhisperName);
    METHOD(SetWhisperResult);
    METHOD(AddContent);
    METHOD(AddSystemMessage);
    METHOD(GetCurChannelContents);
    METHOD(GetURLLink);
    METHOD(ClearMsgFunc);
    METHOD(SendContent);
    METHOD(IsCanChat);
    METHOD(AddLogContent);

    self.Method<&ChatFormat::FormatWorldText>("FormatWorldText");
    self.Method<&ChatFormat::FormatGuildText>("FormatGuildText");
    self.Method<&ChatFormat::FormatTeamText>("FormatTeamText");
    self.Method<&ChatFormat::FormatNearText>("FormatNearText");
    self.Method<&ChatFormat::FormatHornText>("FormatHornText");
    self.Method<&ChatFormat::FormatWhisper>("FormatWhisper");
    self.Method<&ChatFormat::FormatSystem>("FormatSystem");
    self.Method<&ChatFormat::FormatGetTeam>("FormatGetTeam");
    self.Method<&ChatFormat::FormatShotMsg>("FormatShotMsg");
    self.Method<&ChatFormat::FormatWhipserName>("FormatWhipserName");
    self.Method<&ChatFormat::GetColorTableByChannel>("GetColorTableByChannel");
    self.Field<&ChatFormat::WORLD_CHANNEL>("WORLD_CHANNEL");
    self.Field<&ChatFormat::WHISPER_CHANNEL>("WHISPER_CHANNEL");
    self.Field<&ChatFormat::GUILD_CHANNEL>("GUILD_CHANNEL");
    self.Field<&ChatFormat::TEAM_CHANNEL>("TEAM_CHANNEL");
    self.Field<&ChatFormat::NEAR_CHANNEL>("NEAR_CHANNEL");
    self.Field<&ChatFormat::HORN_CHANNEL>("HORN_CHANNEL");
}

} // namespace client
