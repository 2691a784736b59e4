// The frame of the generator: one command for each kind of schema text, and what they all share.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace tools {

// A kind of schema text, for example "messages". It registers itself from its own file.
struct GeneratorCommand {
    using Run = void (*)(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& outputFolder);

    GeneratorCommand(const char* name, Run run);

    const char* name;
    Run run;
};

// A mistake in a schema text, told as "file:line: what is wrong".
class SchemaError : public std::runtime_error {
public:
    SchemaError(const std::filesystem::path& file, int line, const std::string& text)
        : std::runtime_error(file.string() + ":" + std::to_string(line) + ": " + text) {}
};

struct SchemaLine {
    int number;                     // from 1
    int indent;                     // leading blanks
    std::vector<std::string> words; // split at blanks, comments left out
    std::string comment;            // what stands behind "#"
};

// The lines of a schema text that say something: "#" begins a comment, empty lines are left out.
std::vector<SchemaLine> ReadSchema(const std::filesystem::path& file);

// Writes a generated file, unless it already holds that text: what depends on it is then not built again.
void WriteIfChanged(const std::filesystem::path& file, std::string_view text);

} // namespace tools
