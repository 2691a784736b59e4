// Models out of downloaded bundles.
#include "tests/fuzz/Bundles.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    return FilesIn("tests/engine/readers/data", ".gltf");
}

void Read(std::span<const uint8_t> input) {
    UseObject("model", input);
}

} // namespace fuzz
