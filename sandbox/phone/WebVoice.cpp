/*
 * Sends a recorded message's file to the web server by POST and fetches it again when somebody
 * plays it. The file at the local path decides whether the web is asked, and the base class does
 * the playing in both cases. Answers arrive through WhenDone.
 */
#include "sandbox/phone/WebVoice.h"

#include "engine/files/Files.h"
#include "sandbox/phone/WhenDone.h"

namespace sandbox {

using engine::Files;
using engine::WebRequest;

void WebVoice::Upload(const std::string& path, const std::string& fileId, Uploaded done) {
    std::string address = m_folder + fileId;
    // A file that can't be read is uploaded as an empty body.
    WebRequest request({.address = address, .method = "POST", .body = Files::ReadText(path).value_or("")});
    WhenDone(request, [address, done](const WebRequest& answer) {
        const std::string& error = answer.Error();
        done(error.empty() ? 0 : 1, error, error.empty() ? address : "");
    });
}

void WebVoice::Play(const std::string& path, const std::string& address, const std::string& tag,
                    engine::Callback<void(int result, std::string tag)> done) {
    if (Files::Exists(path))
        return VoiceStandIn::Play(path, address, tag, done);
    WhenDone(WebRequest({.address = address}), [this, path, address, tag, done](const WebRequest& answer) {
        // An answer with an error must not become the message's file; the base class is still
        // called.
        if (answer.Error().empty())
            Files::Write(path, answer.Text());
        VoiceStandIn::Play(path, address, tag, done);
    });
}

} // namespace sandbox
