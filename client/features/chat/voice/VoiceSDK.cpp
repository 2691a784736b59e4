/*
 * Takes a voice message from the microphone to the chat and back from its address to the
 * loudspeaker. startRecord opens a file, and stopRecord fixes whom it is for and waits for the
 * service to hand over the path. Then Upload leads to Send, or through TryAgain back to Upload.
 * PlayRecordFunc gives an address a local file and lets the service play it, and OnPlayed ends
 * that. Recording and playing share one mute, so _IsRecording and m_plays decide who may lift it.
 */
#include "client/features/chat/voice/VoiceSDK.h"

#include <algorithm>

#include "client/core/ask/Voice.h"
#include "client/core/Helper.h"
#include "client/core/time/DateTime.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/text/ChatState.h"
#include "client/resources/start/AppLoader.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/data/Json.h"
#include "engine/files/Folders.h"
#include "engine/phone/VoiceService.h"

namespace client {

namespace {

// Files are named by the time, in 100 ns since 1601.
std::string NewFileId() {
    // Subtracting the ticks of 1601 makes the count independent of the year in which DateTime
    // itself begins.
    static const int64_t start = DateTime(1601, 1, 1, 0, 0, 0, DateTime::utc).UtcTicks();
    return std::to_string(DateTime::Now().UtcTicks() - start);
}

std::string PathOf(const std::string& fileId) {
    return FormatText("{0}/{1}.amr", Folders::Data(), fileId);
}

// Other code asks through client/core/ask/Voice.h and need not know this class.
const Answers g_startVoice(ask::startVoice, [] { VoiceSDK::SP().BeforeInitSDK(); });
const Answers g_logInToVoice(ask::logInToVoice, [](const std::string& name, const std::string& id) {
    VoiceSDK::SP().BeforeLogin(name, id);
});
const Answers g_isVoiceHeard(ask::isVoiceHeard, [](const std::string& address) {
    const std::vector<std::string>& heard = VoiceSDK::SP().HasListenVoiceList;
    return std::ranges::find(heard, address) != heard.end();
});

} // namespace

bool VoiceSDK::IsOn() {
    return AppLoader::m_nCrashVoiceStatus != 0;
}

// --- The service ---

void VoiceSDK::BeforeInitSDK() {
    // The flag is only set where voice is on, as || stops at the first true side. It is set before
    // the result is known, so a failed start is not tried again.
    if (!IsOn() || std::exchange(_IsInit, true))
        return;
    Helper::Log("VoiceSDK::initSDK");
    VoiceService& service = VoiceService::Current();
    service.SetVolumeListener([](int volume) { Helper::LogFormat("ImRecordVolumeNotify:v_volume={0}", volume); });
    int result = service.Start(AppLoader::m_YWappId, Folders::Data(), false, AppLoader::IsKorean());
    Helper::Log(result == 0 ? "voice service ok" : "voice service failed");
}

void VoiceSDK::BeforeLogin(const std::string& name, const std::string& id) {
    if (!IsOn())
        return;
    if (name.empty() || id.empty())
        Helper::Log("the voice service gets no name or number of the player");
    const std::string channels[] = {"0x001", "0x002"};
    VoiceService::Current().LogIn(
        Json::Object({{"nickname", name}, {"uid", id}}).Write(), "1", channels, 0,
        [](int result, const std::string& message, const std::string& userId, const std::string& nickname) {
            if (result != 0)
                return Helper::LogFormat("the voice service refuses the player: {0}", message);
            Helper::LogFormat("the voice service knows {0} as {1}", nickname, userId);
            // Only asked for once the login has succeeded. The values reach the listener that
            // BeforeInitSDK has set.
            VoiceService::Current().ShowVolume(true);
        });
}

// --- What the player says ---

std::string VoiceSDK::startRecord() {
    // An empty path tells the caller that nothing is being recorded.
    if (!IsOn())
        return "";
    XAudioManager::SP().SetBGMusicMute(true);
    std::string path = PathOf(NewFileId());
    Helper::Log("FilePath:" + path);
    VoiceService::Current().StartRecording(path, "");
    // OnPlayed reads this flag: a message that ends while he speaks must not bring the sound back
    // into his recording.
    _IsRecording = true;
    MuteGame();
    return path;
}

void VoiceSDK::stopRecord(int time, bool isCancel, ChatType type) {
    // A stop without a start, or a second one, ends here and sends nothing.
    if (!std::exchange(_IsRecording, false))
        return;
    XAudioManager::SP().SetBGMusicMute(false);
    const XMainPlayer* player = XMainPlayer::Get();
    // Addressee and speaker are taken now, because the answers of the service come later, when he
    // may have changed the channel or the character. The path and the file's id are filled in
    // then.
    Recording recording{
        .to = XChatManager::SP().AddresseeOf(type), .speaker = player ? player->Name() : "", .seconds = time};
    VoiceService::Current().StopRecording(
        Callback<void(std::string)>(this, [this, recording, isCancel](const std::string& path) mutable {
            if (isCancel || path.empty())
                return;
            recording.path = path;
            // The upload gets an id of its own, not the one in the local file's name. Further
            // tries keep it.
            recording.fileId = NewFileId();
            Upload(recording);
        }));
    // The sound returns at once, without waiting for the file or the upload.
    RestoreSound();
}

// The lambda holds a copy of the recording, since the caller's is gone when the answer comes. The
// tries that are left travel in that copy.
void VoiceSDK::Upload(const Recording& recording) {
    VoiceService::Current().Upload(
        recording.path, recording.fileId,
        VoiceService::Uploaded(this,
                               [this, recording](int result, const std::string& message, const std::string& address) {
                                   if (result == 0)
                                       Send(recording, address);
                                   else
                                       TryAgain(recording, message);
                               }));
}

void VoiceSDK::Send(const Recording& recording, const std::string& address) {
    if (XChatManager::IsOwn(recording.speaker)) // another character may play by now
        XChatManager::SP().SendTo(recording.to, FormatText("[sound@{0}.{1}]", recording.seconds, address));
}

// Taken by value, so that the count can be lowered before Upload copies it again. With 3 retries
// there are at most four uploads: failures log 3, 2, 1 and 0 tries left, and the last one gives
// up.
void VoiceSDK::TryAgain(Recording recording, const std::string& error) {
    Helper::LogFormat("a voice message did not go out, {0} tries left: {1}", recording.retries, error);
    if (recording.retries-- > 0)
        Upload(recording);
}

// --- What others say ---

void VoiceSDK::PlayRecordFunc(const std::string& urlPath, VoiceSignal* vs) {
    if (!IsOn())
        return;
    if (!urlPath.starts_with("http://") && !urlPath.starts_with("https://")) {
        Helper::Log("a voice message has no address of the web");
        // The tapped bubble is told to stop, as no playback will come to do it.
        if (vs)
            vs->StopRecordFunc();
        return;
    }
    // The bubble played before must stop if another takes over. Tapped again, the same one is left
    // alone here.
    if (_VoiceSignal && _VoiceSignal.Get() != vs)
        _VoiceSignal->StopRecordFunc();
    if (vs)
        _VoiceSignal = vs;
    // A new address gets an empty entry here, which is then filled. A known one keeps its id and
    // so its local file.
    std::string& fileId = _RecordUrlDic[urlPath];
    if (fileId.empty())
        fileId = NewFileId();
    // Listed once per address, and before the event, so that whoever asks isVoiceHeard on hearing
    // it gets the new answer.
    if (std::ranges::find(HasListenVoiceList, urlPath) == HasListenVoiceList.end())
        HasListenVoiceList.push_back(urlPath);
    SendEvent(EEvent::Refresh_ChatUI_RedTips);
    MuteGame();
    // Each playback carries its number. If 5 starts while 4 still runs, the end of 4 finds m_plays
    // at 5 and changes nothing.
    VoiceService::Current().Play(
        PathOf(fileId), urlPath, fileId,
        Callback<void(int, std::string)>(
            this, [this, play = ++m_plays](int result, const std::string&) { OnPlayed(play, result); }));
}

void VoiceSDK::OnPlayed(int play, int result) {
    Helper::Log(result == 0 ? "播放语音成功" : "播放语音失败");
    if (play != m_plays)
        return;
    if (_VoiceSignal)
        _VoiceSignal->StopRecordFunc();
    // While he records, the mute stays, and stopRecord lifts it.
    if (!_IsRecording)
        RestoreSound();
}

// --- The game's sound ---

void VoiceSDK::MuteGame() {
    // The mute is a flag and not a count: recording and playing together hush the game once, and
    // one RestoreSound undoes it.
    if (!std::exchange(_IsEmuting, true))
        XAudioManager::SP().Hush(true);
}

void VoiceSDK::RestoreSound() {
    // Without a mute to lift, the bubble is not touched either.
    if (!std::exchange(_IsEmuting, false))
        return;
    XAudioManager::SP().Hush(false);
    if (_VoiceSignal)
        _VoiceSignal->StopRecordFunc();
}

DESCRIBE(VoiceSDK) {
    METHOD(Sp);
    METHOD(startRecord);
    METHOD(stopRecord);
    METHOD(PlayRecordFunc);
    FIELD(HasListenVoiceList);
}

} // namespace client
