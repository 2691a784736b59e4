/*
 * Imitates a voice service with files and a map. A recording is a text file that holds its length
 * in seconds, an upload copies that text into the map under a made-up address, and playing waits
 * for that length before it answers. Callbacks go out through AnswerLater, not from inside the
 * call that got them.
 */
#include "engine/phone/VoiceStandIn.h"

#include <algorithm>
#include <utility>

#include "engine/base/Numbers.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "engine/phone/AnswerLater.h"

namespace engine {

namespace {

std::shared_ptr<VoiceService> g_service;

} // namespace

VoiceService& VoiceService::Current() {
    if (!g_service)
        g_service = std::make_shared<VoiceStandIn>();
    return *g_service;
}

void VoiceService::Use(std::shared_ptr<VoiceService> service) {
    g_service = std::move(service);
}

int VoiceStandIn::Start(uint32_t, const std::string&, bool, bool) {
    return startResult;
}

void VoiceStandIn::LogIn(const std::string& identity, const std::string&, std::span<const std::string>, int,
                         LoggedIn done) {
    // The result is copied now, so a change of loginResult after the call doesn't alter this
    // answer.
    AnswerLater(0, [result = loginResult, identity, done] {
        done(result, result == 0 ? "" : "the voice service refuses", "1", identity);
    });
}

void VoiceStandIn::StartRecording(const std::string& path, const std::string&) {
    m_recording = path;
    m_recordingSince = Frame::RealTime();
    if (m_showsVolume)
        AnswerLater(0, [listener = m_volumeListener] { listener(50); });
}

void VoiceStandIn::StopRecording(Callback<void(std::string path)> done) {
    // Taking the path out ends the recording; a second stop finds none and answers with an empty
    // path.
    std::string path = std::exchange(m_recording, {});
    double seconds = Frame::RealTime() - m_recordingSince;
    if (hearsNothing || path.empty() || !Files::Write(path, NumberToText(seconds)))
        path.clear();
    AnswerLater(0, [path, done] { done(path); });
}

void VoiceStandIn::Upload(const std::string& path, const std::string& fileId, Uploaded done) {
    std::optional<std::string> message = Files::ReadText(path);
    bool fails = !message || failingUploads > 0;
    // An upload without a file uses up one of the failures too. With 2 set, the next two uploads
    // fail and the third can succeed.
    failingUploads = std::max(0, failingUploads - 1);
    std::string address = fails ? "" : "http://voice.invalid/" + fileId;
    if (!fails)
        m_messages[address] = *message;
    AnswerLater(0, [fails, address, done] { done(fails ? 1 : 0, fails ? "the upload failed" : "", address); });
}

void VoiceStandIn::Play(const std::string& path, const std::string& address, const std::string& tag,
                        Callback<void(int result, std::string tag)> done) {
    // A file already at the path wins over the uploaded message. When no length can be read from
    // it, the answer is 1, without a wait.
    if (auto found = m_messages.find(address); found != m_messages.end() && !Files::Exists(path))
        Files::Write(path, found->second);
    std::optional<double> seconds = ParseNumber<double>(Files::ReadText(path).value_or(""));
    AnswerLater(seconds.value_or(0), [found = seconds.has_value(), tag, done] { done(found ? 0 : 1, tag); });
}

} // namespace engine
