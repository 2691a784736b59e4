// Answers of the web gate and of the phone side.
#include "engine/data/Json.h"

#include <cstdlib>

#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    return {R"({"isSuc":true,"userID":"7","data":{"a":"12","b":[1,-2,18446744073709551615,0.5e-3,null]}})", "[]",
            "\"\\u00e9\\ud83d\\ude00\""};
}

void Read(std::span<const uint8_t> input) {
    // What was read can be written, and reads as the same.
    if (std::optional<engine::Json> json = engine::ReadJson(Text(input))) {
        if (engine::ReadJson(json->Write()) != json)
            std::abort();
    }
}

} // namespace fuzz
