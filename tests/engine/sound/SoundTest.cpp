#include "engine/sound/SoundSource.h"

#include <cmath>
#include <cstdlib>
#include <thread>

#include <gtest/gtest.h>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundListener.h"
#include "tests/engine/sound/MakeOgg.h"
#include "tests/support/TemporaryFolders.h"

namespace engine {

// A loudspeaker that writes into a file what it would play, in real time.
class Recorder {
public:
    Recorder() {
        Files::Write(Path("settings"),
                     "sample-type = int16\nchannels = mono\n[wave]\nfile = " + Path("heard.wav") + "\n");
        setenv("ALSOFT_CONF", Path("settings").c_str(), 1);
        setenv("ALSOFT_DRIVERS", "wave", 1);
        EXPECT_TRUE(SoundDevice::Open());
    }
    ~Recorder() { SoundDevice::Close(); }

    // Of all samples so far.
    int Loudest() {
        SoundDevice::Close();
        std::vector<uint8_t> bytes = Files::Read(Path("heard.wav")).value();
        int loudest = 0;
        for (size_t i = 100; i + 1 < bytes.size(); i += 2) // behind the file's head
            loudest = std::max(loudest, std::abs(static_cast<int16_t>(bytes[i] | bytes[i + 1] << 8)));
        return loudest;
    }

private:
    // The sound library reads its settings once in the life of the process.
    static std::string Path(const char* name) {
        static const TemporaryFolders folders;
        return folders.Root() + "/" + name;
    }
};

class SoundTest : public testing::Test {
protected:
    ~SoundTest() override {
        if (m_clip)
            DestroyNow(*m_clip);
        Scene::Clear();
        Frame::Reset();
    }

    static SoundClip* MakeClip(double seconds) {
        Sound sound{1, 8000, std::vector<int16_t>(static_cast<size_t>(seconds * 8000))};
        for (size_t i = 0; i < sound.samples.size(); ++i)
            sound.samples[i] = static_cast<int16_t>(8000 * std::sin(double(i) * 0.3));
        return new SoundClip(std::move(sound));
    }

    SoundSource* MakeSource(double seconds) {
        m_clip = MakeClip(seconds);
        auto* source = SceneObject::Make("source")->AddComponent<SoundSource>();
        source->clip = m_clip;
        return source;
    }

    // Steps of 0.1 seconds until silence.
    static int StepsPlayed(SoundSource& source, int most = 100) {
        int steps = 0;
        for (; source.IsPlaying() && steps < most; ++steps)
            Frame::Step(0.1);
        return steps;
    }

    Ref<SoundClip> m_clip;
};

TEST_F(SoundTest, ASoundEndsWhenItWouldHaveEndedWithoutADevice) {
    SoundSource* source = MakeSource(0.95);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_EQ(StepsPlayed(*source), 10);
    source->pitch = 2;
    source->mute = true; // time runs on
    source->Play();
    EXPECT_EQ(StepsPlayed(*source), 5);
    Frame::SetTimeScale(0); // a halted game is still heard
    source->Play();
    EXPECT_EQ(StepsPlayed(*source), 5);
    source->loop = true;
    source->Play();
    EXPECT_EQ(StepsPlayed(*source, 50), 50);
    source->loop = false;
    EXPECT_LE(StepsPlayed(*source), 5) << "the last round is played to its end";
}

TEST_F(SoundTest, OneShotsSoundOnTopAndStopEndsAll) {
    SoundSource* source = MakeSource(2);
    Ref<SoundClip> tap = MakeClip(0.45);
    source->PlayOneShot(tap.Get());
    source->loop = true;
    source->PlayOneShot(tap.Get());
    EXPECT_EQ(StepsPlayed(*source), 5) << "one-shots never loop";
    source->Play();
    source->PlayOneShot(tap.Get());
    DestroyNow(*tap);
    Frame::Step(0.1);
    EXPECT_TRUE(source->IsPlaying());
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
    source->PlayOneShot(tap.Get());
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, HiddenSourcesFallSilentAndMayStartByThemselves) {
    SoundSource* source = MakeSource(2);
    source->Play();
    source->Owner().SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->Owner().SetActive(true);
    EXPECT_FALSE(source->IsPlaying());
    source->playOnStart = true;
    source->SetEnabled(false);
    source->SetEnabled(true);
    EXPECT_TRUE(source->IsPlaying());
}

TEST_F(SoundTest, TheLastEnabledListenerCounts) {
    auto* camera = SceneObject::Make("camera")->AddComponent<SoundListener>();
    auto* player = SceneObject::Make("player")->AddComponent<SoundListener>();
    EXPECT_EQ(SoundListener::Current(), player);
    player->Owner().SetActive(false);
    EXPECT_EQ(SoundListener::Current(), camera);
    SoundListener::SetVolume(3);
    EXPECT_EQ(SoundListener::Volume(), 1);
}

TEST_F(SoundTest, ClipsComeFromOggFilesShortOrLong) {
    for (double seconds : {0.5, 20.0}) {
        m_clip = SoundClip::FromOgg(MakeOgg(seconds), "tone.ogg");
        ASSERT_TRUE(m_clip);
        EXPECT_NEAR(m_clip->Length(), seconds, 0.001);
        DestroyNow(*m_clip);
    }
    std::vector<uint8_t> broken = MakeOgg(0.5);
    broken.resize(100);
    EXPECT_EQ(SoundClip::FromOgg(broken, "broken.ogg"), nullptr);
}

TEST_F(SoundTest, ClipsComeOutOfBundles) {
    std::vector<uint8_t> bytes = WriteBundle("audio", {{"tap", "sound", MakeOgg(0.5)}, {"bad", "sound", {1, 2}}}, {});
    Bundle* bundle = Bundle::Open(bytes, "audio.asset");
    m_clip = bundle->Get<SoundClip>("tap");
    ASSERT_TRUE(m_clip);
    EXPECT_NEAR(m_clip->Length(), 0.5, 0.001);
    EXPECT_EQ(bundle->Get<SoundClip>("bad"), nullptr);
    bundle->Unload(true);
    EXPECT_FALSE(m_clip);
}

// In real time.
TEST_F(SoundTest, PlaysShortAndLongSoundsOnADevice) {
    Recorder recorder;
    SoundSource* source = MakeSource(0.95);
    SceneObject::Make("ear")->AddComponent<SoundListener>();
    source->Play();
    source->PlayOneShot(m_clip.Get(), 0.5f);
    EXPECT_EQ(StepsPlayed(*source), 10);
    source->loop = true;
    source->Play();
    Frame::Step(0.1);
    DestroyNow(*m_clip);
    Frame::Step(0.1);
    EXPECT_FALSE(source->IsPlaying());

    m_clip = SoundClip::FromOgg(MakeOgg(20, 2), "music.ogg");
    source->clip = m_clip;
    source->Play();
    EXPECT_EQ(StepsPlayed(*source, 500), 500) << "around its end twice";
    source->loop = false;
    EXPECT_LE(StepsPlayed(*source, 500), 200);
    source->Play();
    Frame::Step(0.1);
    SoundDevice::Close();
    EXPECT_GT(StepsPlayed(*source, 500), 190) << "goes on in silence";
}

TEST_F(SoundTest, WhatIsStoppedFadesOutInsteadOfBreakingOff) {
    Recorder recorder;
    SoundSource* source = MakeSource(2);
    source->Play();
    Frame::Step(0);
    source->Stop();
    Frame::Step(0); // its time stands still
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_GT(recorder.Loudest(), 1000);
}

TEST_F(SoundTest, EqualSoundsThatStartTogetherAreNoLouderThanOne) {
    auto loudest = [this](int count) {
        Recorder recorder;
        m_clip = MakeClip(2);
        for (int i = 0; i < count; ++i) {
            auto* source = SceneObject::Make("source")->AddComponent<SoundSource>();
            source->volume = i == 0 ? 0.5f : 0.1f;
            source->PlayOneShot(m_clip.Get());
        }
        Frame::Step(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        Scene::Clear();
        DestroyNow(*m_clip);
        return recorder.Loudest();
    };
    int one = loudest(1);
    EXPECT_GT(one, 1000);
    EXPECT_NEAR(loudest(30), one, one / 10);
}

} // namespace engine
