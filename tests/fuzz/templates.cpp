// Templates as text. What a text may calculate is its author's business, so texts with loops and functions are left
// out: they may run for ever.
#include "engine/templates/TemplateText.h"

#include "engine/objects/Frame.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/fuzz/Stall.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    return {
        R"(return object "Window" {
    position = { 0, 40 }, layer = 5, active = false, scale = 2, rotation = { 0, 90, 0 },
    Stall { text = "fish", busy = true, mood = "Bad", place = 1, sizes = { 1, 2 }, open = { true },
            prices = { { gold = 5, note = "fresh" } }, next = ref "Shelf", wares = { ref "", ref "Shelf" },
            rows = { { 1 }, {} }, pass = call("Shelf", "Pass"), onClick = call("Window", "Click") },
    object "Shelf" { Stall { ware = ref "Window" } },
})",
        "local t = {} t[1] = t return object 'A' { Stall { sizes = t, place = t, rows = t } }",
        "return { kind = 'object', name = 'A', where = ':', body = { Stall, { kind = 'component', where = 'x' } } }"};
}

void Read(std::span<const uint8_t> input) {
    std::string text(Text(input));
    for (const char* word : {"while", "repeat", "for", "function", "rep", "gsub", "find", "match"}) {
        if (text.find(word) != std::string::npos)
            return;
    }
    try {
        ReadTemplate(text, "input")->Destroy();
    } catch (const TemplateError&) {
    }
    Frame::Step(0);
}

} // namespace fuzz
