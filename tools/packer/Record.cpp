#include "tools/packer/Record.h"

#include <fstream>
#include <sstream>

#include "engine/files/Files.h"
#include "tools/packer/Source.h"

namespace tools {

namespace {

// Rises when bundles are written differently, so that all are packed again.
constexpr const char* header = "packed bundles, version 6";

// A rest of the line, which may hold blanks.
std::string Rest(std::istream& words) {
    std::string text;
    std::getline(words >> std::ws, text);
    return text;
}

} // namespace

Record ReadRecord(const std::filesystem::path& file) {
    std::ifstream stream(file);
    std::string line;
    if (!std::getline(stream, line) || line != header)
        return {};
    Record record;
    PackedBundle* bundle = nullptr;
    while (std::getline(stream, line)) {
        std::istringstream words(line);
        std::string word;
        words >> word;
        if (word == "bundle") {
            bundle = &record[Rest(words)];
        } else if (word == "size" && bundle) {
            words >> bundle->size >> bundle->md5;
        } else if (word == "type" && bundle) {
            bundle->type = Rest(words);
        } else if (word == "main" && bundle) {
            bundle->mainObject = Rest(words);
        } else if (word == "needs" && bundle) {
            bundle->needs.push_back(Rest(words));
        } else if ((word == "file" || word == "class") && bundle) {
            std::string digest;
            words >> digest;
            (word == "file" ? bundle->files : bundle->classes)[Rest(words)] = digest;
        }
    }
    return record;
}

void WriteRecord(const Record& record, const std::filesystem::path& file) {
    std::ostringstream text;
    text << header << "\n";
    for (const auto& [name, bundle] : record) {
        text << "bundle " << name << "\n";
        text << "size " << bundle.size << " " << bundle.md5 << "\n";
        text << "type " << bundle.type << "\n";
        text << "main " << bundle.mainObject << "\n";
        for (const std::string& need : bundle.needs)
            text << "needs " << need << "\n";
        for (const auto& [path, digest] : bundle.files)
            text << "file " << digest << " " << path << "\n";
        for (const auto& [className, digest] : bundle.classes)
            text << "class " << digest << " " << className << "\n";
    }
    if (engine::Files::ReadText(file) != text.str())
        WriteFile(file, text.str());
}

} // namespace tools
