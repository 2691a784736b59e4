// What the packer made last time, and out of what: it packs again only what has changed, whoever built the packer.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace tools {

struct PackedBundle {
    std::string type;
    std::string mainObject;
    int size = 0;
    std::string md5;
    std::map<std::string, std::string> files;   // digests by path below the content folder
    std::map<std::string, std::string> classes; // digests of the descriptions of the components in it
    std::vector<std::string> needs;             // bundles that must be open first
};

using Record = std::map<std::string, PackedBundle>;

Record ReadRecord(const std::filesystem::path& file); // empty when there is none or it is of another version
void WriteRecord(const Record& record, const std::filesystem::path& file);

} // namespace tools
