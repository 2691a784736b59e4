// The service that records, keeps and plays voice messages.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>

#include "engine/objects/Callback.h"

namespace engine {

// Results are 0 when all went well. Every callback comes on the main thread, in a later frame.
class VoiceService {
public:
    virtual ~VoiceService() = default;

    // Test mode and overseas choose the servers behind it.
    virtual int Start(uint32_t applicationId, const std::string& folder, bool testMode, bool overseas) = 0;
    virtual void Release() = 0;

    using LoggedIn = Callback<void(int result, std::string message, std::string userId, std::string nickname)>;
    virtual void LogIn(const std::string& identity, const std::string& serverId, std::span<const std::string> channels,
                       int readStatus, LoggedIn done) = 0;
    virtual void LogOut() = 0;

    // How loud it is while it records.
    virtual void SetVolumeListener(Callback<void(int volume)> listener) = 0;
    virtual void ShowVolume(bool on) = 0;

    virtual void StartRecording(const std::string& path, const std::string& tag) = 0;
    // Gives the path, or an empty one when nothing was recorded.
    virtual void StopRecording(Callback<void(std::string path)> done) = 0;

    using Uploaded = Callback<void(int result, std::string message, std::string address)>;
    virtual void Upload(const std::string& path, const std::string& fileId, Uploaded done) = 0;

    // Fetches the message of that address into the path, unless it is there, and tells when it has been played.
    virtual void Play(const std::string& path, const std::string& address, const std::string& tag,
                      Callback<void(int result, std::string tag)> done) = 0;

    // The one in use: a VoiceStandIn until another is put in place.
    static VoiceService& Current();
    static void Use(std::shared_ptr<VoiceService> service);
};

} // namespace engine
