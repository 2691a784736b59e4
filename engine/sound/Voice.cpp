/*
 * Plays one sound through OpenAL, either from a single buffer with the whole decoded sound or from
 * a queue that is refilled while it plays. GoOn hands the frame's settings to the source, lets
 * Stream top up the queue of a long sound, and starts the source once both are done. A voice that
 * got no source keeps m_source at 0, and its calls then return at once.
 */
#include "engine/sound/Voice.h"

#include <algorithm>

#include <AL/al.h>

#include "engine/objects/SceneObject.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundListener.h"

namespace engine {

namespace {

// Two seconds are decoded ahead, so that a slow frame is no gap in the music.
constexpr int buffersAhead = 8;
constexpr int buffersPerSecond = 4;

ALenum FormatOf(int channels) {
    return channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16;
}

// The id sits in a shared pointer, held by the clip and by the voices that play it; the last
// holder deletes the OpenAL buffer. With the device closed, just the number itself is freed.
std::shared_ptr<const unsigned> MakeBuffer(const Sound& sound) {
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, FormatOf(sound.channels), sound.samples.data(),
                 static_cast<ALsizei>(sound.samples.size() * sizeof(int16_t)), sound.rate);
    return {new unsigned(buffer), [](const unsigned* made) {
                if (SoundDevice::IsOpen())
                    alDeleteBuffers(1, made);
                delete made;
            }};
}

// The device's space is right-handed.
Vector3 ToDevice(const Vector3& v) {
    return {v.x, v.y, -v.z};
}

} // namespace

Voice::Voice(SoundClip& clip) {
    if (!SoundDevice::IsOpen())
        return;
    // Clears an older error, so that the check below judges alGenSources alone.
    alGetError();
    alGenSources(1, &m_source);
    if (alGetError() != AL_NO_ERROR) {
        m_source = 0;
        return;
    }
    if (clip.m_contents->ogg.empty()) {
        if (!clip.m_buffer)
            clip.m_buffer = MakeBuffer(clip.m_contents->sound);
        m_buffer = clip.m_buffer;
        alSourcei(m_source, AL_BUFFER, static_cast<ALint>(*m_buffer));
    } else {
        m_stream = OggStream::Open(clip.m_contents->ogg, clip.m_contents->source);
    }
}

Voice::~Voice() {
    if (!m_source || !SoundDevice::IsOpen())
        return;
    // The source goes first: OpenAL refuses to delete buffers that still hang on a source. For the
    // same reason it helps that m_buffer is let go after this body.
    alDeleteSources(1, &m_source);
    alDeleteBuffers(static_cast<ALsizei>(m_streamBuffers.size()), m_streamBuffers.data());
}

void Voice::GoOn(const Settings& settings) {
    if (!m_source || !SoundDevice::IsOpen())
        return;
    // Without a listener the source sits at the listener's own place, so distance takes nothing
    // from its volume.
    bool isHeardFromAfar = SoundListener::Current() != nullptr;
    Vector3 place = isHeardFromAfar ? ToDevice(settings.place) : Vector3(0);
    alSourcei(m_source, AL_SOURCE_RELATIVE, !isHeardFromAfar);
    alSource3f(m_source, AL_POSITION, place.x, place.y, place.z);
    alSourcef(m_source, AL_GAIN, std::max(0.0f, settings.volume));
    alSourcef(m_source, AL_PITCH, std::max(0.01f, settings.pitch));
    alSourcef(m_source, AL_REFERENCE_DISTANCE, std::max(0.0f, settings.minDistance));
    alSourcef(m_source, AL_MAX_DISTANCE, std::max(settings.minDistance, settings.maxDistance));
    // A stream repeats by seeking in Fill; AL_LOOPING would repeat just the buffers in the queue.
    if (m_stream)
        Stream(settings.loops);
    else
        alSourcei(m_source, AL_LOOPING, settings.loops);
    // Once only, or a short sound that has ended would begin again in the next frame.
    if (!m_started)
        alSourcePlay(m_source);
    m_started = true;
}

void Voice::Stream(bool loops) {
    ALint done = 0;
    alGetSourcei(m_source, AL_BUFFERS_PROCESSED, &done);
    std::vector<ALuint> empty(static_cast<size_t>(done));
    if (done > 0)
        alSourceUnqueueBuffers(m_source, done, empty.data());
    if (m_streamBuffers.empty()) {
        m_streamBuffers.resize(buffersAhead);
        alGenBuffers(buffersAhead, m_streamBuffers.data());
        empty = m_streamBuffers;
    }
    bool added = false;
    for (ALuint buffer : empty) {
        // When a sound that doesn't loop is over, the remaining buffers stay unqueued; the
        // destructor still finds them in m_streamBuffers.
        if (!Fill(buffer, loops))
            break;
        alSourceQueueBuffers(m_source, 1, &buffer);
        added = true;
    }
    ALint state = 0;
    alGetSourcei(m_source, AL_SOURCE_STATE, &state);
    if (added && state == AL_STOPPED)
        alSourcePlay(m_source); // it had run dry
}

bool Voice::Fill(unsigned buffer, bool loops) {
    // A quarter of a second: stereo at 44100 Hz gives 44100 / 4 * 2 = 22050 samples.
    std::vector<int16_t> samples(static_cast<size_t>(m_stream->Rate() / buffersPerSecond * m_stream->Channels()));
    size_t count = m_stream->Read(samples);
    if (count == 0 && loops) {
        m_stream->Seek(0);
        count = m_stream->Read(samples);
    }
    alBufferData(buffer, FormatOf(m_stream->Channels()), samples.data(), static_cast<ALsizei>(count * sizeof(int16_t)),
                 m_stream->Rate());
    return count > 0;
}

void Voice::PlaceListener() {
    if (!SoundDevice::IsOpen())
        return;
    alListenerf(AL_GAIN, SoundListener::Volume());
    SoundListener* listener = SoundListener::Current();
    if (!listener)
        return;
    Vector3 place = ToDevice(listener->Owner().Position());
    Vector3 forward = ToDevice(listener->Owner().Forward());
    Vector3 up = ToDevice(listener->Owner().Up());
    const float directions[] = {forward.x, forward.y, forward.z, up.x, up.y, up.z};
    alListener3f(AL_POSITION, place.x, place.y, place.z);
    alListenerfv(AL_ORIENTATION, directions);
}

} // namespace engine
