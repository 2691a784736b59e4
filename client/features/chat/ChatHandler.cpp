// What the server says for the chat.
#include "client/core/XEventManager.h"
#include "client/features/chat/ReadBar.h"
#include "client/features/chat/XChatManager.h"
#include "client/script/LuaCalls.h"
#include "engine/base/Numbers.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Chat.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Hear<SChatChatContent> g_line([](const SChatChatContent& message) {
    XChatManager::SP().AddContent(static_cast<ChatType>(message.ChannelID), std::string(message.PlayerName),
                                  std::string(message.ChatContent), message.VIPLevel, message.sex);
});

const Hear<SChatSystemMsg> g_system([](const SChatSystemMsg& message) {
    XChatManager::SP().AddSystemMessage(message.position, std::string(message.massage));
});

const Hear<SChatPrivateChat> g_whisper([](const SChatPrivateChat& message) {
    constexpr int whispers = 7; // a box of the settings
    if (XChatManager::IsOwn(message.PlayerName) || lua::XSettingManager::CIsChatCheckInSettingUI(whispers))
        XChatManager::SP().AddContent(ChatType::ciChannelSecret, std::string(message.PlayerName),
                                      std::string(message.Content), message.circle, message.sex);
});

const Hear<SChatGmBroadCast> g_broadcast([](const SChatGmBroadCast& message) {
    constexpr int opensWindow = -100; // no place, but the text is the number of a window
    constexpr int broadcast = 4;
    XEventManager& events = XEventManager::SP();
    if (message.BCPosition != opensWindow) {
        events.SendEvent(EEvent::Chat_OnChatMsg, broadcast, message);
    } else if (std::optional<int> panel = ParseNumber<int>(message.BCContent)) {
        events.SendEvent(EEvent::UI_Hide, EUIPanel::eChatWindow);
        events.SendEvent(EEvent::UI_Show, *panel);
    }
});

const Hear<SChatRetSubmitSuggestion> g_suggestion([](const SChatRetSubmitSuggestion& message) {
    SendEvent(EEvent::Chat_SubBack, message);
});

const Hear<SActivitySystemSendReadBarInfo> g_readBar([](const SActivitySystemSendReadBarInfo& message) {
    float seconds = std::isfinite(message.ReadSeconds) ? message.ReadSeconds : 0;
    ask::showReadBar(message.isShow == 1, seconds, std::string(message.content), message.isLoop == 1);
});

} // namespace

} // namespace client
