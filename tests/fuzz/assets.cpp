// Pictures, sounds and models out of downloaded bundles.
#include "engine/files/Files.h"
#include "engine/readers/Model.h"
#include "engine/readers/Picture.h"
#include "engine/readers/Sound.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

// The picture is made by code; the other two are read relative to the working directory, and a
// file that can't be read becomes an empty seed.
std::vector<std::string> Seeds() {
    const std::string folder = "tests/engine/readers/data/";
    std::vector<uint8_t> picture = engine::WritePng(engine::Picture(3, 2));
    return {{picture.begin(), picture.end()},
            engine::Files::ReadText(folder + "tone.ogg").value_or(""),
            engine::Files::ReadText(folder + "arm.gltf").value_or("")};
}

// The first four bytes choose the reader; whatever matches neither mark goes to the glTF reader.
void Read(std::span<const uint8_t> input) {
    if (Text(input).starts_with("\x89PNG"))
        engine::ReadPng(input, "input");
    else if (Text(input).starts_with("OggS"))
        engine::ReadOgg(input, "input");
    else
        engine::ReadGltf(input, "input");
}

} // namespace fuzz
