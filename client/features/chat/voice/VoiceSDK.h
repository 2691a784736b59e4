// Voice messages: records and sends what the player says, and plays what others have said. The game is silent
// meanwhile. Nothing happens where the build's settings switch voice off.
//
//     VoiceSDK::SP().startRecord();                                      // he holds the button
//     VoiceSDK::SP().stopRecord(seconds, false, ChatType::ciChannelMax); // and lets go
#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/chat/text/VoiceSignal.h"
#include "client/features/chat/XChatManager.h"
#include "client/presentation/audio/XAudioManager.h"

namespace client {

class VoiceSDK : public XSingleton<VoiceSDK> {
    DESCRIBED(VoiceSDK, Object)

public:
    static bool IsOn();

    void BeforeInitSDK(); // once
    // Whenever the player enters the world.
    void BeforeLogin(const std::string& name, const std::string& id);

    // Answers the file that it goes into.
    std::string startRecord();
    // Sends it to the channel and partner of this moment, unless he has thought better of it. ciChannelMax is the
    // channel that he speaks on.
    void stopRecord(int time, bool isCancel, ChatType type);

    // Only of http and https addresses. `vs` is the bubble that was tapped, if any.
    void PlayRecordFunc(const std::string& urlPath, VoiceSignal* vs);

    std::vector<std::string> HasListenVoiceList; // the addresses of those that were played in this run

private:
    struct Recording {
        XChatManager::Addressee to;
        std::string speaker;
        int seconds = 0;
        std::string path;
        std::string fileId;
        int retries = 3;
    };

    void Upload(const Recording& recording);
    void Send(const Recording& recording, const std::string& address);
    void TryAgain(Recording recording, const std::string& error);
    void MuteGame();
    void RestoreSound();
    void OnPlayed(int play, int result);

    bool _IsInit = false;
    bool _IsRecording = false;
    bool _IsEmuting = false;
    std::map<std::string, std::string> _RecordUrlDic; // the local files of addresses
    Ref<VoiceSignal> _VoiceSignal;                    // the bubble that was played last
    int m_plays = 0;                                  // only the end of the latest gives the game its sound back
};

} // namespace client
