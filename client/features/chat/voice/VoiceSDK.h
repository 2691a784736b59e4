// Voice messages: records and sends what the player says, and plays what others have said. The game is silent
// meanwhile. Nothing happens where the build's settings switch voice off.
//
//     VoiceSDK::SP().startRecord();                                     // he holds the button
//     VoiceSDK::SP().stopRecord(seconds, false, ChatType::ciChannelMax); // and lets go
#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/chat/text/VoiceSignal.h"
#include "client/presentation/audio/XAudioManager.h"

namespace client {

class VoiceSDK : public XSingleton<VoiceSDK> {
    DESCRIBED(VoiceSDK, Object)

public:
    static bool IsOn(); // in the build's settings

    void BeforeInitSDK();
    void BeforeLogin(const std::string& name, const std::string& id);

    // Answers the file.
    std::string startRecord();
    // Sends it, unless the player has thought better of it, to the channel and partner of this moment. ciChannelMax is
    // the channel that he speaks on.
    void stopRecord(int time, bool isCancel, ChatType type);
    bool IsRecording() const { return m_isRecording; }

    // Only of http and https addresses. `vs` is the bubble that was tapped, if any.
    void PlayRecordFunc(const std::string& urlPath, VoiceSignal* vs);

    // The addresses of those that were played since the client has started.
    std::vector<std::string> HasListenVoiceList;

    void OnLogIn(int result, const std::string& message, const std::string& userId, const std::string& nickname);
};

} // namespace client
