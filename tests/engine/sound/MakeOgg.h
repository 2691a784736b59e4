// Encodes a tone as an OGG sound, so that no test needs a file of its own.
#pragma once

#include <cstdint>
#include <vector>

namespace engine {

std::vector<uint8_t> MakeOgg(double seconds, int channels = 1, int rate = 22050);

} // namespace engine
