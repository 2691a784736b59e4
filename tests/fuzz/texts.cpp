// Text templates and numbers out of tables and scripts, and coded texts out of web answers.
#include "engine/base/FormatText.h"
#include "engine/base/Numbers.h"
#include "engine/data/Base64.h"
#include "engine/data/Url.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    return {"{0} of {1:D2}, {{{2:0.##}}}",
            "{3,-9:yyyy-MM-dd HH:mm:ss}",
            "{2:F1}{2:N1}{0:X2}{4,5}",
            "-1.25E+10",
            "true",
            "a+b%2F%c3",
            "+/8="};
}

void Read(std::span<const uint8_t> input) {
    std::string_view text = Text(input);
    engine::FormatText(text, 7, int8_t{-128}, 1234.5, engine::Moment{637'000'000'000'000'000, 480}, "text");
    engine::ParseNumber<int16_t>(text);
    engine::ParseNumber<double>(text);
    engine::ParseBool(text);
    engine::UnescapeUrl(text);
    engine::FromBase64(text);
}

} // namespace fuzz
