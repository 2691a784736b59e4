// Numbered names: `ids` writes one class of numbers for each schema text, `attributes` also the tables of the entity
// attributes. A line is `NUMBER NAME words…`; a second name for the same number stands behind a slash.
#include <charconv>
#include <map>
#include <set>
#include <sstream>

#include "tools/generator/Generator.h"

namespace tools {

namespace {

// One line of the schema, taken apart. The line number is kept for mistakes found only after
// reading. The first name is the one that NameOf gives back.
struct Id {
    int line;
    int number;
    std::vector<std::string> names;
    std::vector<std::string> words;
};

// Takes the word only as a whole: "12x" is refused as well as a number too large for an int.
int ParseNumber(const std::filesystem::path& file, int line, const std::string& word) {
    int number = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size())
        throw SchemaError(file, line, "a number is needed, not " + word);
    return number;
}

std::vector<Id> ReadIds(const std::filesystem::path& file) {
    std::vector<Id> ids;
    // Holds the names of the whole text, not just of one line, because all of them become
    // constants of the same struct.
    std::set<std::string> names;
    for (const SchemaLine& line : ReadSchema(file)) {
        if (line.words.size() < 2)
            throw SchemaError(file, line.number, "a number and a name are needed");
        Id id{line.number, ParseNumber(file, line.number, line.words[0]), {}, {}};
        // "Gold/Coins" gives the two names Gold and Coins, which share the number of the line.
        std::istringstream parts(line.words[1]);
        for (std::string name; std::getline(parts, name, '/');) {
            if (!names.insert(name).second)
                throw SchemaError(file, line.number, name + " stands here twice");
            id.names.push_back(name);
        }
        id.words.assign(line.words.begin() + 2, line.words.end());
        // Comparing with the line before is enough to rule out duplicates. Gaps are fine here: 5
        // may follow 2, but neither 2 nor 1 may.
        if (!ids.empty() && id.number <= ids.back().number)
            throw SchemaError(file, line.number, "numbers must rise, so that none is given twice");
        ids.push_back(std::move(id));
    }
    return ids;
}

std::string Joined(const std::vector<std::string>& words) {
    std::string text;
    for (const std::string& word : words)
        text += (text.empty() ? "" : " ") + word;
    return text;
}

// The class of numbers is named after the schema text.
void WriteIds(const std::filesystem::path& input, const std::vector<Id>& ids, const std::filesystem::path& folder) {
    // The name without its ending serves as struct name and file name, so it must be a valid C++
    // identifier.
    std::string name = input.stem().string();
    std::string origin = "// Generated from " + input.filename().string() + ".\n";
    std::ostringstream header, source;
    // ClassBuilder is only declared in the header, since Describe takes it by reference. Whoever
    // includes the constants doesn't pull in the engine's description headers; the source includes
    // them.
    header << origin
           << "#pragma once\n\n#include <string_view>\n\nnamespace engine {\ntemplate <class T>\nclass "
              "ClassBuilder;\n}\n\n"
           << "namespace client {\n\nstruct " << name << " {\n";
    // The include path begins with the last part of the output folder: for out/ids and Items it is
    // "ids/Items.h". The parent of that folder must be on the include path, and the folder be
    // given without a slash at its end.
    source << origin << "#include \"" << folder.filename().string() << "/" << name << ".h\"\n\n"
           << "#include \"engine/objects/description/Class.h\"\n\nnamespace client {\n\n"
           << "static constexpr struct {\n    const char* name;\n    int number;\n} g_ids[] = {\n";
    for (const Id& id : ids) {
        // "7 Gold/Coins money" writes the constants Gold and Coins, both 7 and both with the
        // comment "money", and two rows into the table of the source.
        for (const std::string& constant : id.names) {
            header << "    static constexpr int " << constant << " = " << id.number << ";"
                   << (id.words.empty() ? "" : " // ") << Joined(id.words) << "\n";
            source << "    {\"" << constant << "\", " << id.number << "},\n";
        }
    }
    header << "\n    // The first name of a number; empty when it has none.\n"
           << "    static std::string_view NameOf(int id);\n"
           << "    static void Describe(engine::ClassBuilder<" << name << ">& self);\n};\n\n} // namespace client\n";
    // The generated NameOf goes through the table from the front, so for 7 it finds Gold, the name
    // written first. Describe adds every row as a constant, second names too.
    source << "};\n\nstd::string_view " << name << "::NameOf(int id) {\n    for (const auto& known : g_ids) {\n"
           << "        if (known.number == id)\n            return known.name;\n    }\n    return {};\n}\n\nDESCRIBE("
           << name << ") {\n    METHOD(NameOf);\n    for (const auto& id : g_ids)\n"
           << "        self.Constant(id.name, id.number);\n}\n\n} // namespace client\n";
    WriteIfChanged(folder / (name + ".h"), header.str());
    WriteIfChanged(folder / (name + ".cpp"), source.str());
}

void GenerateIds(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    for (const std::filesystem::path& input : inputs)
        WriteIds(input, ReadIds(input), folder);
}

// Behind the name stand the kind of value, the event of a change and, for some, a short name.
void GenerateAttributes(const std::vector<std::filesystem::path>& inputs, const std::filesystem::path& folder) {
    const std::filesystem::path& input = inputs.front();
    std::vector<Id> ids = ReadIds(input);
    std::ostringstream kinds, shortNames, events;
    // The number of an attribute is its index in the tables below, and they are written without
    // indices. So the third line must carry the number 2, which is stricter than the rising order
    // ReadIds asks for.
    for (size_t i = 0; i < ids.size(); ++i) {
        const Id& id = ids[i];
        if (id.number != static_cast<int>(i))
            throw SchemaError(input, id.line, "attributes are numbered from 0 without gaps");
        // The number and the name are no longer among these words; the indices below count from
        // the kind.
        if (id.words.size() < 2 || id.words.size() > 3)
            throw SchemaError(input, id.line, "a kind, an event and at most a short name are needed");
        kinds << "    EDT::" << id.words[0] << ", // " << id.names[0] << "\n";
        // The event is written as its distance from Main_PropChange, because the table holds
        // uint8_t. Each distance must therefore fit into 0 to 255.
        events << "    EEvent::" << id.words[1] << " - EEvent::Main_PropChange,\n";
        // A missing short name still gets an empty row, or all later names would move to the wrong
        // attribute.
        shortNames << "    \"" << (id.words.size() == 3 ? id.words[2] : "") << "\",\n";
    }
    // Stands behind the loop, so that a mistake in any line throws before a file is written.
    WriteIds(input, ids, folder);

    // The size is spelled out for all three tables: three attributes give "[3] = {". It has to
    // agree with the declarations in PropertyType.h.
    std::string size = "[" + std::to_string(ids.size()) + "] = {\n";
    WriteIfChanged(
        folder / "PropertyTables.cpp",
        "// Generated from " + input.filename().string() +
            ".\n#include \"client/core/data/PropertyType.h\"\n#include \"core/EEvent.h\"\n\nnamespace client {\n\n"
            "const EDT PropertyType::ObjectPropertyENTITY" +
            size + kinds.str() + "};\n\nconst std::string_view PropertyType::PropertyNameENTITY" + size +
            shortNames.str() + "};\n\nconst uint8_t PropertyType::PropertyEvent" + size + events.str() +
            "};\n\n} // namespace client\n");
}

// Both commands read the same kind of text. `ids` takes any number of inputs, `attributes` uses
// the first alone.
const GeneratorCommand g_ids("ids", GenerateIds);
const GeneratorCommand g_attributes("attributes", GenerateAttributes);

} // namespace

} // namespace tools
