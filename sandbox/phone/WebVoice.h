// A voice service whose messages lie on the sandbox's web server, so that every client can play them. It still records
// and plays nothing but silence.
#pragma once

#include "engine/phone/VoiceStandIn.h"

namespace sandbox {

class WebVoice : public engine::VoiceStandIn {
public:
    // The folder for messages on the web server, with a slash at its end.
    explicit WebVoice(std::string folder) : m_folder(std::move(folder)) {}

    void Upload(const std::string& path, const std::string& fileId, Uploaded done) override;
    void Play(const std::string& path, const std::string& address, const std::string& tag,
              engine::Callback<void(int result, std::string tag)> done) override;

private:
    std::string m_folder;
};

} // namespace sandbox
