// Sounds out of OGG files: as a whole, or step by step for long ones.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace engine {

// Samples of 16 bits; those of several channels take turns.
struct Sound {
    int channels = 1; // 1 or 2
    int rate = 44100; // per second and channel
    std::vector<int16_t> samples;

    double Length() const { return static_cast<double>(samples.size()) / channels / rate; }
};

// None, with an error line that names the source, when the bytes are no OGG sound of one or two channels.
std::optional<Sound> ReadOgg(std::span<const uint8_t> bytes, std::string_view source);

// Music that is decoded while it plays.
class OggStream {
public:
    // Null, with an error line, as above.
    static std::unique_ptr<OggStream> Open(std::vector<uint8_t> bytes, std::string_view source);
    ~OggStream();

    int Channels() const;
    int Rate() const;
    double Length() const; // in seconds

    // Fills the room with samples and tells how many there were; 0 at the end.
    size_t Read(std::span<int16_t> room);
    void Seek(double seconds);

private:
    struct Decoder;

    explicit OggStream(std::unique_ptr<Decoder> decoder);

    std::unique_ptr<Decoder> m_decoder;
};

} // namespace engine
