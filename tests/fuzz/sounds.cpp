// Sounds out of downloaded bundles.
#include "engine/readers/Sound.h"
#include "tests/fuzz/Bundles.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    return FilesIn("tests/engine/readers/data", ".ogg");
}

void Read(std::span<const uint8_t> input) {
    UseObject("sound", input);
    engine::ReadOgg(input, "input"); // all of it, as when a long one is played
}

} // namespace fuzz
