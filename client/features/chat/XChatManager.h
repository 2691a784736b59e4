// What the client knows of the chat: the last messages of each channel, what the player has typed, and whom or where he
// speaks to. Windows hear of each new message by the event Chat_OnChatMsg, and of a new line in the log of what was
// typed by Chat_ChannelChatLog.
//
//     XChatManager::SP().SendContent("Hello!", ChatType::ciChannelWorld);
//
// ChatFormat.h has the look of a line on each channel.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/chat/ChannelMsg.h"
#include "engine/base/Regex.h"

namespace client {

enum class LinkType { None, NameLink, ItemLink, FunctionLink };

// When the player may speak on a channel again.
struct ChatLimit {
    int64_t NextTick = -1; // the last second of the server's clock in which he may not
    ChatType Type = ChatType::ciChannelSecret;

    static void Describe(ClassBuilder<ChatLimit>& self);
};

class XChatManager : public XSingleton<XChatManager> {
    DESCRIBED(XChatManager, Object)

public:
    XChatManager();

    using Message = ChannelMsg::Message;

    // --- Rules, the same for all windows ---
    static inline int Chat_Level_Limit = 60;         // for horns, voice messages and things shown to others
    static inline int Chat_Limit_Time_Readonly = 10; // seconds between two messages on a channel
    static inline int Chat_Limit_FaceCount = 8;      // in a line
    static inline float Cancel_Offset = 0;           // how far up a finger calls a recording off, in pixels

    // --- What the player wants to see and hear ---
    static inline bool IsShowTeamMessage = true; // calls of parties that look for members
    static inline bool IsAutoPlaySound = false;  // voice messages, as they come
    // In the strip of the main screen.
    static inline bool IsShowMainTeamMsg = true, IsShowMainGuildMsg = true, IsShowMainWorldMsg = true,
                       IsShowMainHornMsg = true, IsShowMainNearMsg = true, IsShowMainSystemMsg = true,
                       IsShowMainPrivateMsg = true;

    // --- Where the windows stand ---
    ChatTable SelectTable = ChatTable::None;
    ChatType SendType = ChatType::ciChannelSecret;     // on which the player speaks
    ChatType CurChatCanel = ChatType::ciChannelSystem; // last chosen for showing
    std::string WhisperName;                           // to whom he whispers; empty is nobody
    Message SelectURL;
    // The next opening of the chat window is for a whisper.
    int curTableID = 0;
    bool IsOutSize = false;
    bool EnterPrivateTalk = false;

    void OpenWindow();
    void SelectChannel(ChatType channel) { SendType = CurChatCanel = channel; }
    void SelectChatShowChannel(ChatType channel) { CurChatCanel = channel; }
    void SetWhisperName(const std::string& name); // an empty one changes nothing
    void SetWhisperResult(bool isOnline);
    // He will whisper to them as soon as the chat window opens.
    void PrepareWhisper(const std::string& name);

    // --- What comes ---
    void AddContent(ChatType type, const std::string& sender, const std::string& content, uint8_t vipLevel,
                    uint8_t Job);
    // Where it shows is told by the bits of `npos`.
    void AddSystemMessage(int npos, const std::string& massage);
    ChannelMsg* GetCurChannelContents(ChatType type) const; // none before its first message
    std::vector<ChannelMsg*> Channels() const;              // that have messages
    LinkType GetURLLink(ChatType type, const std::string& url);
    void ClearMsgFunc();
    // Another character, or another world.
    void Reset();
    // Whether a message is the player's own. Senders are plain names or links with them.
    static bool IsOwn(std::string_view sender);

    // --- What the player says ---
    // Where it goes, since a voice message is sent later than it was spoken.
    struct Addressee {
        ChatType asked = ChatType::ciChannelMax; // as the window named it
        ChatType channel = ChatType::ciChannelNear;
        std::string whisperName;
    };
    // ciChannelMax is the channel that he speaks on.
    Addressee AddresseeOf(ChatType type) const;
    // True when it went to the server; else he was told why not.
    bool SendContent(const std::string& msg, ChatType type) { return SendTo(AddresseeOf(type), msg); }
    bool SendTo(const Addressee& to, const std::string& msg);
    bool IsCanChat(ChatType type) const; // not for some seconds after his last message there
    const std::vector<ChatLimit>& ChatLimitList() const { return m_limits; }

    // The last lines that he has typed, the oldest first.
    void AddLogContent(const std::string& content);
    std::vector<std::string> LogContents;

private:
    static constexpr int _maxTalkLog = 50; // of each channel

    ChannelMsg* Find(ChatType type) const;
    void SetChatLimitTime(ChatType type);
    bool IsShutUp(const std::string& msg);

    std::vector<std::unique_ptr<ChannelMsg>> ChatContents; // in the order of their first messages
    std::vector<ChatLimit> m_limits;
    std::vector<Regex> m_shutUp; // the patterns of the table, read when somebody first speaks
};

} // namespace client
