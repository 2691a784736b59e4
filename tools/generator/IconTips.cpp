// `icontips` writes the tree of red dots as pairs of numbers. The compiler knows the names.
#include <charconv>
#include <optional>
#include <sstream>

#include "tools/generator/Generator.h"

namespace tools {

namespace {

// The whole word must be a number: "12" gives 12, while "12a" and an empty word give nothing.
std::optional<int> ParseNumber(std::string_view text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// A name, a number, or all numbers of a range.
std::vector<std::string> Dots(const std::string& word) {
    // Has to come first: a single number has no second end, so the range test below would take it
    // for a name.
    if (ParseNumber(word))
        return {word};
    size_t dash = word.find('-');
    std::optional<int> first = ParseNumber(std::string_view(word).substr(0, dash));
    std::optional<int> last =
        dash == std::string::npos ? std::nullopt : ParseNumber(std::string_view(word).substr(dash + 1));
    // Unless both sides of the first dash are numbers, the word is a name, which the generated
    // code looks up in tagIconTip.
    if (!first || !last)
        return {"tagIconTip::" + word};
    std::vector<std::string> dots;
    // Both ends belong to the range: "10-13" gives 10, 11, 12 and 13.
    for (int dot = *first; dot <= *last; ++dot)
        dots.push_back(std::to_string(dot));
    return dots;
}

void GenerateIconTips(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    const std::filesystem::path& input = inputs.front();
    std::ostringstream above, gates;
    for (const SchemaLine& line : ReadSchema(input)) {
        // `open WINDOW DOT...` fills the gates, and its dots begin at the third word. Any other
        // line is `PARENT DOT...`, with dots from the second word on.
        bool isGate = line.words[0] == "open";
        size_t first = isGate ? 2 : 1;
        // Also keeps the reading of the second word below within bounds, when "open" stands alone.
        if (line.words.size() <= first)
            throw SchemaError(input, line.number, "a dot stands here alone");
        // The parent is a single dot, so of a range only the first number is used.
        std::string other = isGate                   ? "EUIPanel::" + line.words[1]
                            : line.words[0] == "top" ? "tagIconTip::enBegin"
                                                     : Dots(line.words[0]).front();
        for (size_t i = first; i < line.words.size(); ++i) {
            // The line "5 10-12" adds {10, 5}, {11, 5} and {12, 5}, in this order, to the parents.
            for (const std::string& dot : Dots(line.words[i]))
                (isGate ? gates : above) << "    {" << dot << ", " << other << "},\n";
        }
    }
    WriteIfChanged(folder / "IconTips.h",
                   "// Generated from " + input.filename().string() +
                       ".\n#pragma once\n\n#include \"ui/EUIPanel.h\"\n#include \"ui/tagIconTip.h\"\n\n"
                       "namespace client {\n\nstruct IconTipPair {\n    int dot;\n    int other;\n};\n\n"
                       "// Each dot with the one above it, in the order in which they are added.\n"
                       "inline constexpr IconTipPair iconTipParents[] = {\n" +
                       above.str() +
                       "};\n\n// Each dot that waits for a function, with the window behind it.\n"
                       "inline constexpr IconTipPair iconTipGates[] = {\n" +
                       gates.str() + "};\n\n} // namespace client\n");
}

// The constructor enters the command in the shared list; nothing else refers to this object.
const GeneratorCommand g_iconTips("icontips", GenerateIconTips);

} // namespace

} // namespace tools
