// Plays the part of the voice service without microphone and speaker: it keeps how long a message is, and playing it
// takes as long. Tests and the sample game say what goes wrong.
#pragma once

#include <map>
#include <string>

#include "engine/phone/VoiceService.h"

namespace engine {

class VoiceStandIn : public VoiceService {
public:
    int startResult = 0;
    int loginResult = 0;
    int failingUploads = 0; // how many of the next uploads fail
    bool hearsNothing = false;

    int Start(uint32_t applicationId, const std::string& folder, bool testMode, bool overseas) override;
    void Release() override {}
    void LogIn(const std::string& identity, const std::string& serverId, std::span<const std::string> channels,
               int readStatus, LoggedIn done) override;
    void LogOut() override {}
    void SetVolumeListener(Callback<void(int volume)> listener) override { m_volumeListener = std::move(listener); }
    void ShowVolume(bool on) override { m_showsVolume = on; }
    void StartRecording(const std::string& path, const std::string& tag) override;
    void StopRecording(Callback<void(std::string path)> done) override;
    void Upload(const std::string& path, const std::string& fileId, Uploaded done) override;
    void Play(const std::string& path, const std::string& address, const std::string& tag,
              Callback<void(int result, std::string tag)> done) override;

private:
    Callback<void(int volume)> m_volumeListener;
    bool m_showsVolume = false;
    std::string m_recording; // path of the one that runs
    double m_recordingSince = 0;
    std::map<std::string, std::string> m_messages; // what was uploaded, by address
};

} // namespace engine
