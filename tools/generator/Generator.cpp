/*
 * Runs the command named by the first argument on the input files. Commands add themselves to one
 * shared list from constructors of global objects, and main searches that list and turns
 * exceptions into a message and exit code 1. ReadSchema and WriteIfChanged are the way in and out
 * for the commands.
 */
#include "tools/generator/Generator.h"

#include <fstream>
#include <iostream>
#include <iterator>
#include <sstream>

namespace tools {

namespace {

// A static inside a function is made at its first use. The constructors that fill it run in no
// fixed order across files, so a plain global might not exist yet.
std::vector<GeneratorCommand>& Commands() {
    static std::vector<GeneratorCommand> commands;
    return commands;
}

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

} // namespace

GeneratorCommand::GeneratorCommand(const char* name, Run run) : name(name), run(run) {
    Commands().push_back(*this);
}

std::vector<SchemaLine> ReadSchema(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream)
        throw SchemaError(file, 0, "cannot be read");
    std::vector<SchemaLine> lines;
    std::string text;
    for (int number = 1; std::getline(stream, text); ++number) {
        // For "3 Gold # money" the words come from "3 Gold " and the comment is "money". Without
        // "#" both positions are the end of the text, and the comment is empty.
        size_t end = std::min(text.find('#'), text.size());
        size_t commentStart = std::min(text.find_first_not_of("# ", end), text.size());
        std::string comment = text.substr(commentStart);
        text.resize(end);
        size_t indent = text.find_first_not_of(' ');
        if (indent == std::string::npos)
            continue;
        std::istringstream words(text);
        lines.push_back({number, static_cast<int>(indent), {std::istream_iterator<std::string>(words), {}}, comment});
    }
    return lines;
}

void WriteIfChanged(const std::filesystem::path& file, std::string_view text) {
    if (std::filesystem::exists(file) && ReadFile(file) == text)
        return;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream stream(file, std::ios::binary);
    stream << text;
    if (!stream.flush())
        throw std::runtime_error(file.string() + " cannot be written");
}

} // namespace tools

// generator COMMAND OUTPUT-FOLDER INPUT...
int main(int count, char** words) {
    if (count < 4) {
        std::cerr << "usage: generator COMMAND OUTPUT-FOLDER INPUT...\n";
        return 2;
    }
    try {
        for (const tools::GeneratorCommand& command : tools::Commands()) {
            if (std::string_view(command.name) == words[1]) {
                // The check of the count above guarantees at least one input, so commands may use
                // the first without asking.
                command.run({words + 3, words + count}, words[2]);
                return 0;
            }
        }
        std::cerr << "generator: there is no command " << words[1] << "\n";
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
    }
    return 1;
}
