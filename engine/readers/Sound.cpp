/*
 * Decodes Ogg Vorbis sounds from memory with vorbisfile. The decoder owns the bytes and plays the
 * part of a file for the library, whose callbacks read, seek and tell through one shared position.
 * `OggStream` hands out samples from it piece by piece, and `ReadOgg` runs such a stream to its
 * end to get the whole sound.
 */
#include "engine/readers/Sound.h"

#include <algorithm>
#include <cstring>

#include <vorbis/vorbisfile.h>

#include "engine/base/Log.h"

namespace engine {

// Must stay at its address once opened, since vorbisfile keeps a pointer to it for the callbacks;
// so the stream holds it by pointer.
struct OggStream::Decoder {
    std::vector<uint8_t> owned;
    std::span<const uint8_t> bytes;
    size_t position = 0;
    OggVorbis_File file{};
    bool open = false;

    ~Decoder() {
        if (open)
            ov_clear(&file);
    }

    static size_t ReadBytes(void* to, size_t size, size_t count, void* self) {
        auto& decoder = *static_cast<Decoder*>(self);
        // `SeekBytes` refuses places outside the bytes, so the position never passes the size and
        // this difference can't wrap around.
        size_t wanted = std::min(size * count, decoder.bytes.size() - decoder.position);
        if (wanted == 0)
            return 0; // an empty file has no bytes to point to
        std::memcpy(to, decoder.bytes.data() + decoder.position, wanted);
        decoder.position += wanted;
        // Like `fread`, it answers in items, not in bytes.
        return wanted / size;
    }

    static int SeekBytes(void* self, ogg_int64_t offset, int from) {
        auto& decoder = *static_cast<Decoder*>(self);
        auto size = static_cast<ogg_int64_t>(decoder.bytes.size());
        ogg_int64_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? static_cast<ogg_int64_t>(decoder.position) : size;
        if (base + offset < 0 || base + offset > size)
            return -1;
        decoder.position = static_cast<size_t>(base + offset);
        return 0;
    }

    static long TellBytes(void* self) { return static_cast<long>(static_cast<Decoder*>(self)->position); }

    bool Open(std::string_view source) {
        // There is no function to close, because the bytes belong to the decoder and go with it.
        ov_callbacks callbacks{ReadBytes, SeekBytes, nullptr, TellBytes};
        open = ov_open_callbacks(this, &file, nullptr, 0, callbacks) == 0;
        const vorbis_info* info = open ? ov_info(&file, -1) : nullptr;
        // A sound that is refused here leaves `open` true, so the destructor still clears what
        // vorbisfile has set up.
        if (info && (info->channels == 1 || info->channels == 2) && info->rate > 0)
            return true;
        LogError("{} is no sound of one or two channels", source);
        return false;
    }
};

OggStream::OggStream(std::unique_ptr<Decoder> decoder) : m_decoder(std::move(decoder)) {}
OggStream::~OggStream() = default;

std::unique_ptr<OggStream> OggStream::Open(std::vector<uint8_t> bytes, std::string_view source) {
    auto decoder = std::make_unique<Decoder>();
    decoder->owned = std::move(bytes);
    // The view is taken after the move, and `owned` must not change from here on.
    decoder->bytes = decoder->owned;
    if (!decoder->Open(source))
        return nullptr;
    return std::unique_ptr<OggStream>(new OggStream(std::move(decoder)));
}

int OggStream::Channels() const {
    return ov_info(&m_decoder->file, -1)->channels;
}

int OggStream::Rate() const {
    return static_cast<int>(ov_info(&m_decoder->file, -1)->rate);
}

double OggStream::Length() const {
    // vorbisfile reports a failure as a negative number, which becomes a length of 0.
    return std::max(0.0, ov_time_total(&m_decoder->file, -1));
}

size_t OggStream::Read(std::span<int16_t> room) {
    size_t filled = 0;
    while (filled < room.size()) {
        int part = 0;
        // The numbers ask for little-endian, 16 bits and signed. Sizes are in bytes, two for each
        // sample, and at most 1 MiB is asked for at once, as the library takes an int. It may give
        // less than asked, hence the loop.
        long read = ov_read(&m_decoder->file, reinterpret_cast<char*>(room.data() + filled),
                            static_cast<int>(std::min<size_t>((room.size() - filled) * 2, 1 << 20)), 0, 2, 1, &part);
        if (read == OV_HOLE)
            continue; // a damaged page: what follows is still good
        if (read <= 0)
            break;
        filled += static_cast<size_t>(read) / 2;
    }
    return filled;
}

void OggStream::Seek(double seconds) {
    ov_time_seek(&m_decoder->file, std::clamp(seconds, 0.0, Length()));
}

std::optional<Sound> ReadOgg(std::span<const uint8_t> bytes, std::string_view source) {
    std::unique_ptr<OggStream> stream = OggStream::Open({bytes.begin(), bytes.end()}, source);
    if (!stream)
        return std::nullopt;
    Sound sound{stream->Channels(), stream->Rate(), {}};
    constexpr size_t step = 1 << 16;
    // `Read` gives less than a full step only at the end or on an error, which ends the loop.
    // 150000 samples come as 65536, 65536 and 18928.
    for (size_t read = step; read == step;) {
        size_t before = sound.samples.size();
        sound.samples.resize(before + step);
        read = stream->Read(std::span(sound.samples).subspan(before));
        sound.samples.resize(before + read);
    }
    return sound;
}

} // namespace engine
