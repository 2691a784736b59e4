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
    // Digests by path below the content folder. Without any, what lies in the package isn't what the content says: the
    // bundle has a mistake, or the packer was broken off.
    std::map<std::string, std::string> files;
    std::map<std::string, std::string> classes; // digests of the descriptions of the components in it
    std::vector<std::string> needs;             // bundles that must be open first

    bool IsWhole() const { return !files.empty(); }
};

using Record = std::map<std::string, PackedBundle>;

Record ReadRecord(const std::filesystem::path& file); // empty when there is none or it is of another version
void WriteRecord(const Record& record, const std::filesystem::path& file); // throws a ContentError when it can't

} // namespace tools
