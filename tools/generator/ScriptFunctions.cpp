// `script-functions` writes a class with one member type for each function that scripts call on it. Client code that
// offers a function names that type, so a wrong name or result doesn't compile.
#include <map>
#include <set>
#include <sstream>

#include "tools/generator/Generator.h"

namespace tools {

namespace {

// What a result is in C++. All other words are names of classes, or stand for several; such a function answers an open
// value.
std::string ResultType(const std::string& word) {
    static const std::map<std::string, std::string> known = {
        {"nothing", "void"},  {"bool", "bool"},    {"byte", "uint8_t"}, {"int", "int32_t"},
        {"uint", "uint32_t"}, {"long", "int64_t"}, {"float", "float"},  {"string", "std::string"}};
    auto found = known.find(word);
    return found == known.end() ? "engine::Value" : found->second;
}

void WriteFunctions(const std::filesystem::path& input, const std::filesystem::path& folder) {
    std::string name = input.stem().string();
    std::set<std::string> known;
    std::ostringstream header;
    header << "// Generated from " << input.filename().string() << ".\n"
           << "#pragma once\n\n#include <cstdint>\n#include <string>\n#include <tuple>\n\n"
           << "namespace engine {\nclass Value;\ntemplate <class T>\nclass ClassBuilder;\n} // namespace engine\n\n"
           << "namespace client {\n\nstruct " << name << " {\n";
    std::string all;
    for (const SchemaLine& line : ReadSchema(input)) {
        if (line.words.size() < 3 || !line.words[2].starts_with('('))
            throw SchemaError(input, line.number, "a result, a name and what it takes in brackets are needed");
        const std::string& function = line.words[1];
        if (!known.insert(function).second)
            throw SchemaError(input, line.number, function + " stands here twice");
        std::string usage = line.words[0];
        for (size_t i = 1; i < line.words.size(); ++i)
            usage += " " + line.words[i];
        header << "    struct " << function << " {\n        using Result = " << ResultType(line.words[0]) << ";\n"
               << "        static constexpr const char* name = \"" << function << "\";\n"
               << "        static constexpr const char* usage = \"" << usage << "\";\n    };\n";
        all += (all.empty() ? "" : ", ") + function;
    }
    header << "\n    using All = std::tuple<" << all << ">;\n\n"
           << "    static void Describe(engine::ClassBuilder<" << name << ">& self);\n};\n\n} // namespace client\n";
    WriteIfChanged(folder / (name + ".h"), header.str());
}

void GenerateScriptFunctions(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    for (const std::filesystem::path& input : inputs)
        WriteFunctions(input, folder);
}

const GeneratorCommand g_command("script-functions", GenerateScriptFunctions);

} // namespace

} // namespace tools
