#include "client/features/chat/voice/VoiceSDK.h"

#include "client/features/chat/text/ChatState.h"
#include "client/features/chat/voice/TalkButton.h"
#include "client/resources/start/AppLoader.h"
#include "engine/phone/VoiceStandIn.h"
#include "engine/widgets/TouchListener.h"
#include "tests/client/features/chat/ChatTest.h"

namespace client {

namespace {

using testing::IsEmpty;

class VoiceTest : public ChatTest {
protected:
    VoiceTest() { VoiceService::Use(service); }
    // The service is taken out before the member that holds it is destroyed.
    ~VoiceTest() override { VoiceService::Use(nullptr); }

    // Time passes in small frames, about twenty for a second, so that work spread over several
    // frames gets its turns.
    static void Wait(double seconds) {
        for (double time = 0; time < seconds; time += 0.05)
            Frame::Step(0.05);
    }
    // The 5 is the length that the message will state, whatever time was really waited.
    // ciChannelMax names no channel, so the one in chat.SendType is used. The second Wait leaves
    // time for the upload and its repeated tries.
    std::vector<CChatChatContent> SentAfterSpeaking(bool isCancelled, ChatType type = ChatType::ciChannelMax) {
        return server.Sent<CChatChatContent>([&] {
            voice.startRecord();
            Wait(1);
            voice.stopRecord(5, isCancelled, type);
            Wait(1);
        });
    }

    std::shared_ptr<VoiceStandIn> service = std::make_shared<VoiceStandIn>();
    VoiceSDK& voice = VoiceSDK::SP();
    XAudioManager& sounds = XAudioManager::SP();
};

TEST_F(VoiceTest, AMessageIsSentWithItsLengthAfterAtMostFourTries) {
    // Three failures leave the fourth try to succeed; with four failures the message is given up
    // and nothing is sent.
    service->failingUploads = 3;
    auto said = SentAfterSpeaking(false);
    ASSERT_EQ(said.size(), 1u);
    EXPECT_TRUE(said[0].ChatContent.starts_with("[sound@5.http://")) << said[0].ChatContent;
    EXPECT_EQ(said[0].ChannelID, 10);
    service->failingUploads = 4;
    EXPECT_THAT(SentAfterSpeaking(false), IsEmpty());
    EXPECT_THAT(SentAfterSpeaking(true), IsEmpty()) << "she thought better of it";
    service->hearsNothing = true;
    EXPECT_THAT(SentAfterSpeaking(false), IsEmpty());
}

TEST_F(VoiceTest, AMessageGoesWhereSheSpokeIt) {
    chat.WhisperName = "Bo";
    auto whispered = server.Sent<CChatPrivateChat>([this] {
        for (ChatType channel : {ChatType::ciChannelSecret, ChatType::ciChannelNear}) {
            chat.SendType = channel;
            voice.startRecord();
            // The lengths tell the two messages apart: the whisper becomes 3 and the near one 4.
            // Both stop before any frame has passed, and the name changes to Cid while the whisper
            // is still unsent. It must reach Bo all the same, so channel and receiver are fixed
            // when she stops speaking.
            voice.stopRecord(static_cast<int>(channel) + 3, false, ChatType::ciChannelMax);
            chat.WhisperName = "Cid";
        }
        Wait(1);
    });
    ASSERT_EQ(whispered.size(), 1u);
    EXPECT_EQ(whispered[0].PlayerName, "Bo");
    EXPECT_TRUE(whispered[0].Content.starts_with("[sound@3."));
    // The outer call gathers whispers only, so the near message is looked up among all that the
    // server heard.
    EXPECT_EQ(server.heard.All<CChatChatContent>().at(0).ChatContent.substr(0, 9), "[sound@4.");
}

TEST_F(VoiceTest, NobodySpeaksWithTheVoiceOfAnother) {
    EXPECT_THAT(server.Sent<CChatChatContent>([this] {
        voice.startRecord();
        Wait(1);
        voice.stopRecord(1, false, ChatType::ciChannelMax);
        player.SplitNames("Eve"); // the next character, while the message is on its way
        Wait(1);
    }),
                IsEmpty());
}

TEST_F(VoiceTest, ASecondFingerOnTheButtonChangesNothing) {
    XChatManager::Chat_Level_Limit = 0;
    SceneObject& object = *SceneObject::Make("talk");
    object.AddComponent<TalkButton>()->channel = [] { return ChatType::ciChannelWorld; };
    auto press = [&object](bool isPressed) { TouchListener::Of(object).onPress(&object, isPressed); };
    auto said = server.Sent<CChatChatContent>([&] {
        // Pressed at 0, again at 2 and let go at 4 seconds, the button must give one message of
        // length 4. If the second press began anew, the length would be 2. The second release has
        // nothing left to send.
        press(true);
        Wait(2);
        press(true);
        Wait(2);
        press(false);
        press(false);
        Wait(1);
    });
    // The limit is static and is put back before the ASSERT, which would leave the test at once if
    // it failed.
    XChatManager::Chat_Level_Limit = 60;
    ASSERT_EQ(said.size(), 1u);
    EXPECT_TRUE(said[0].ChatContent.starts_with("[sound@4.")) << said[0].ChatContent;
}

TEST_F(VoiceTest, TheGameIsSilentMeanwhile) {
    voice.startRecord();
    EXPECT_TRUE(sounds.Mute());
    sounds.ToggleMute(EMuteType::EMute_Music); // he switches it off meanwhile
    EXPECT_TRUE(sounds.Mute());
    voice.stopRecord(1, true, ChatType::ciChannelMax);
    // The end of recording lifts its own silence only: the music he switched off meanwhile stays
    // off.
    EXPECT_FALSE(sounds.Mute());
    EXPECT_EQ(sounds.MuteType, EMuteType::EMute_Music);

    // The end of a message that another one has replaced changes nothing.
    auto record = [this](double seconds) {
        service->StartRecording(world.folders.Root() + "/data/x.amr", "");
        Wait(seconds);
        std::string address;
        service->StopRecording([&](const std::string& path) {
            service->Upload(path, std::to_string(seconds),
                            [&](int, const std::string&, const std::string& at) { address = at; });
        });
        Wait(0.3);
        return address;
    };
    std::string brief = record(1), lengthy = record(3);
    // The second message replaces the first. After 2 seconds the brief one, of 1 second, would be
    // over, yet the lengthy one of 3 still keeps the game silent; after 4 it is over too.
    voice.PlayRecordFunc(brief, nullptr);
    voice.PlayRecordFunc(lengthy, nullptr);
    Wait(2);
    EXPECT_TRUE(sounds.Mute());
    Wait(2);
    EXPECT_FALSE(sounds.Mute());
    voice.PlayRecordFunc(brief, nullptr);
    voice.startRecord();
    Wait(2);
    EXPECT_TRUE(sounds.Mute()) << "she still speaks when it ends";
    voice.stopRecord(2, true, ChatType::ciChannelMax);
    EXPECT_FALSE(sounds.Mute());
    EXPECT_TRUE(ask::isVoiceHeard(brief));
    EXPECT_FALSE(world.log.Has(brief));
}

TEST_F(VoiceTest, OnlyAddressesOfTheWebArePlayed) {
    SceneObject& bubble = *SceneObject::Make("bubble");
    SceneObject& waves = *SceneObject::Make("Tween", &bubble);
    VoiceSignal signal(&bubble);
    for (const char* address : {"file:/etc/passwd", "/etc/passwd", "ftp://x/y", ""}) {
        // The signal is set playing first, so that the refusal has waves to stop.
        signal.PlayRecordFunc();
        voice.PlayRecordFunc(address, &signal);
        EXPECT_FALSE(waves.IsActive());
    }
    EXPECT_THAT(voice.HasListenVoiceList, IsEmpty());
    EXPECT_FALSE(sounds.Mute());
    AppLoader::m_nCrashVoiceStatus = 0;
    EXPECT_EQ(voice.startRecord(), "");
    // The status is static, so it goes back to 1 for the tests that follow.
    AppLoader::m_nCrashVoiceStatus = 1;
}

} // namespace

} // namespace client
