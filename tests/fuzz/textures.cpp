// Textures out of downloaded bundles.
#include "engine/readers/Picture.h"
#include "tests/fuzz/Bundles.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

// Filter, wrap mode and a PNG.
std::vector<std::string> Seeds() {
    std::vector<uint8_t> picture = engine::WritePng(engine::Picture(3, 2));
    return {std::string("\1\1") + std::string(picture.begin(), picture.end())};
}

void Read(std::span<const uint8_t> input) {
    UseObject("texture", input);
}

} // namespace fuzz
