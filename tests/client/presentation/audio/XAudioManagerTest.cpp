/*
 * Drives the sound manager through its own calls, through the ask functions and from a script, and
 * judges the outcome by the sources found in the scene. Sounds are loaded over several frames, so
 * a test first waits until one is heard; after that, calls for it take effect at once. Music is
 * one track at a time, while sounds may overlap, and each kind has its own rules for muting,
 * cancelling and clearing.
 */
#include "client/presentation/audio/XAudioManager.h"

#include "client/core/ask/Sound.h"
#include "client/core/XEventManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/sound/SoundListener.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

constexpr uint32_t loginMusic = 50005, otherMusic = 61001, drop = 20010, steps = 20019;

class XAudioManagerTest : public FiguresTest {
protected:
    XAudioManagerTest() { Audio().Init(); }

    static XAudioManager& Audio() { return XAudioManager::SP(); }
    // Of that number; none when it has no object.
    static SoundSource* Source(uint32_t id) {
        // The object is found by its name alone, such as Audio_20010 for the number 20010. One
        // that has left the scene counts as none.
        SceneObject* object = SceneObject::FindActive("Audio_" + std::to_string(id));
        return object && object->IsInScene() ? object->GetComponent<SoundSource>() : nullptr;
    }
    static bool Sounds(uint32_t id) { return Source(id) && Source(id)->IsPlaying(); }
    // A failed ASSERT leaves only this helper, not the test that called it, so the test runs on
    // and is reported as failed.
    static void PlayUntilHeard(uint32_t music) {
        Audio().PlayMusic(music);
        ASSERT_TRUE(StepUntil([&] { return Sounds(music); }));
    }
};

} // namespace

TEST_F(XAudioManagerTest, ASoundIsHeardAsSoonAsItIsLoadedAndThenOverlaps) {
    Audio().PlayAudio(drop);
    // Neither call can be heard yet. Both wait for the same load, and the sound starts by itself
    // when that is done.
    Audio().PlayAudio(drop);
    EXPECT_FALSE(Audio().IsPlayingAudio(drop));
    ASSERT_TRUE(StepUntil([] { return Audio().IsPlayingAudio(drop); }));
    SoundSource* source = Source(drop);
    EXPECT_EQ(source->Owner().Parent(), SceneObject::FindActive("AudioRoot"));
    EXPECT_EQ(source->maxDistance, 200);
    EXPECT_EQ(source->volume, 1);
    ASSERT_TRUE(StepUntil([] { return !Audio().IsPlayingAudio(drop); }));

    Audio().PlayContinusAudio(steps);
    ASSERT_TRUE(StepUntil([] { return Sounds(steps); }));
    // With 0.05 seconds left, a further 0.1 tells the two ways to play apart: a continuous sound
    // is not started again and falls silent, while PlayAudio lays a second one on top that is
    // still heard.
    StepFor(Source(steps)->clip->Length() - 0.05);
    Audio().PlayContinusAudio(steps); // sounds already
    StepFor(0.1);
    EXPECT_FALSE(Sounds(steps));
    Audio().PlayAudio(steps);
    StepFor(Source(steps)->clip->Length() - 0.05);
    Audio().PlayAudio(steps); // on top
    StepFor(0.1);
    EXPECT_TRUE(Sounds(steps));

    Audio().PreloadAudio(20011);
    StepFor(0.2);
    // Loaded in advance does not mean started: only the call to PlayAudio below makes it heard.
    EXPECT_FALSE(Sounds(20011));
    Audio().PlayAudio(20011);
    EXPECT_TRUE(StepUntil([] { return Sounds(20011); }));
}

TEST_F(XAudioManagerTest, MusicChangesAndCanBePlayedAgainAfterItWasCancelled) {
    PlayUntilHeard(loginMusic);
    EXPECT_TRUE(Source(loginMusic)->loop);
    EXPECT_EQ(Source(loginMusic)->volume, 0.5f);
    EXPECT_FALSE(Audio().IsPlayingAudio(loginMusic)) << "that is for sounds";
    Audio().CancelPlay(0);
    EXPECT_FALSE(Sounds(loginMusic));
    // The track was cancelled before the mute, so lifting the mute must not bring it back.
    Audio().ToggleMute(EMuteType::EMute_Music);
    Audio().ToggleMute(EMuteType::EMute_None);
    EXPECT_FALSE(Sounds(loginMusic)) << "only what the mute has silenced comes back";
    Audio().PlayMusic(loginMusic);
    EXPECT_TRUE(Sounds(loginMusic));

    PlayUntilHeard(otherMusic);
    // The old track's object goes at the end of the frame.
    Frame::Step(0);
    EXPECT_FALSE(Source(loginMusic)) << "the last track leaves nothing behind";
    PlayUntilHeard(loginMusic);

    Audio().PlayMusic(otherMusic);
    // The track is still loading. The cancelling has to be remembered until it arrives, or it
    // would start half a second later.
    Audio().CancelPlay(0); // before it has come
    StepFor(0.5);
    EXPECT_FALSE(Sounds(otherMusic));

    PlayUntilHeard(loginMusic);
    Audio().PlayLongAudio(drop);
    ASSERT_TRUE(StepUntil([] { return Sounds(drop); }));
    // The number 0 stands for no single sound here: both the long one and the music stop.
    Audio().StopPlay(0);
    EXPECT_FALSE(Sounds(drop));
    EXPECT_FALSE(Sounds(loginMusic));
}

TEST_F(XAudioManagerTest, WhatIsSwitchedOffRestsUntilItIsWantedAgain) {
    PlayUntilHeard(loginMusic);
    for (uint32_t sound : {drop, steps}) {
        Audio().PlayAudio(sound);
        ASSERT_TRUE(StepUntil([&] { return Sounds(sound); }));
    }
    // The first sound may have ended while the second was loading, so both are started again
    // before anything is muted.
    Audio().PlayAudio(drop); // both are loaded, and sound together
    Audio().PlayAudio(steps);
    ASSERT_TRUE(Sounds(drop) && Sounds(steps));
    Source(drop)->Owner().Destroy(); // one without a source keeps no other from resting
    Audio().ToggleMute(EMuteType::EMute_ALL);
    EXPECT_TRUE(Audio().Mute());
    EXPECT_EQ(SoundListener::Volume(), 0);
    // A sound asked for while muted is dropped, not put off: it is still silent after the mute has
    // been lifted below.
    Audio().PlayAudio(steps);
    EXPECT_FALSE(Sounds(steps));
    EXPECT_FALSE(Sounds(loginMusic));

    // Music is treated differently from sounds: the wish is kept, and the track starts as soon as
    // only effects are muted.
    Audio().PlayMusic(otherMusic);
    StepFor(0.5);
    EXPECT_FALSE(Sounds(otherMusic));
    Audio().ToggleMute(EMuteType::EMute_Effect);
    EXPECT_TRUE(StepUntil([] { return Sounds(otherMusic); })) << "the track of the moment";
    EXPECT_EQ(SoundListener::Volume(), 1);
    Audio().ToggleMute(EMuteType::EMute_None);
    EXPECT_FALSE(Sounds(steps));
    Audio().PlayAudio(steps);
    EXPECT_TRUE(Sounds(steps));

    Audio().SetBGMusicMute(true);
    EXPECT_TRUE(Source(otherMusic)->mute);
    // This mute only silences the source. The track runs on, so it would come back further along
    // and not from its start.
    EXPECT_TRUE(Sounds(otherMusic));
}

TEST_F(XAudioManagerTest, ClearedSoundsCanPlayAgain) {
    Audio().PlayAudio(steps);
    ASSERT_TRUE(StepUntil([] { return Sounds(steps); }));
    Audio().Clear();
    // Clear spares a sound that is playing. The second call, after its end, removes the object,
    // and the next request has to load it anew.
    EXPECT_TRUE(Sounds(steps)) << "not those that sound";
    ASSERT_TRUE(StepUntil([] { return !Sounds(steps); }));
    Audio().Clear();
    Frame::Step(0);
    EXPECT_FALSE(Source(steps));
    Audio().PlayAudio(steps);
    EXPECT_TRUE(StepUntil([] { return Sounds(steps); }));
}

TEST_F(XAudioManagerTest, NoSoundHasTheNumber0) {
    Audio().PlayAudio(0);
    Audio().PlayContinusAudio(0);
    Audio().PlayLongAudio(0);
    Audio().PreloadAudio(0);
    // None of these calls may make an object or wait for a load that cannot come.
    ask::playSound(0);
    Audio().StopPlay(0);
    EXPECT_FALSE(Audio().IsPlayingAudio(0));
}

TEST_F(XAudioManagerTest, MusicThatComesBackInTheSameMomentIsHeard) {
    PlayUntilHeard(otherMusic);
    PlayUntilHeard(loginMusic);
    // Four changes within one frame end with the track that was playing before. The other one is
    // dropped and taken up twice, and must not win by arriving late.
    Audio().PlayMusic(otherMusic);
    Audio().PlayMusic(loginMusic);
    Audio().PlayMusic(otherMusic);
    Audio().PlayMusic(loginMusic);
    EXPECT_TRUE(StepUntil([] { return Sounds(loginMusic); }));
    StepFor(3);
    EXPECT_TRUE(Sounds(loginMusic));
    EXPECT_FALSE(Sounds(otherMusic));
}

TEST_F(XAudioManagerTest, OthersAskForItsSounds) {
    ask::playSound(drop);
    EXPECT_TRUE(StepUntil([] { return Sounds(drop); }));
    ask::playMusic(loginMusic);
    EXPECT_TRUE(StepUntil([] { return Sounds(loginMusic); }));
    ask::stopMusic();
    EXPECT_FALSE(Sounds(loginMusic));

    ScriptRuntime scripts{{}};
    // The script uses plain numbers: 20019 is steps and 50005 the login music. The latter is still
    // loaded, so it is heard without a frame in between.
    scripts.Run("LuaStaticTools.PlayAudio(20019) XAudioManager.Sp():PlayMusic(50005)");
    EXPECT_TRUE(Sounds(loginMusic));
    EXPECT_TRUE(StepUntil([] { return Sounds(steps); }));
    scripts.Run("XAudioManager.Sp():ToggleMute(EMuteType.EMute_ALL)");
    EXPECT_TRUE(Audio().Mute());
}

} // namespace client
