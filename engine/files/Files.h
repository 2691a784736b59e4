// Whole files. Paths inside the package may be written as Folders::Locate takes them.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What can't be done answers false or none, with one line in the log unless a file is just not there.
class Files {
public:
    static bool Exists(const std::string& path); // false for a folder
    static std::optional<uint64_t> Size(const std::string& path);

    static std::optional<std::vector<uint8_t>> Read(const std::string& path);
    static std::optional<std::string> ReadText(const std::string& path);

    // Makes the folders that are missing. Whoever reads the file finds the old content or the whole new one, also
    // when the program ends in the middle.
    static bool Write(const std::string& path, std::span<const uint8_t> bytes);
    static bool Write(const std::string& path, std::string_view text);
    // Where a file is written that shall take its place once it is whole: beside it, so that the last step is one that
    // the file system does whole or not at all. Another name each time.
    static std::string Unfinished(const std::string& path);
    // In the folder and all below it, what programs were writing when they were killed.
    static void DeleteUnfinished(const std::string& folder);
    // The file grows; it and its folders are made when missing.
    static bool Append(const std::string& path, std::string_view text);

    // The names of the files, or of the folders, directly in a folder, sorted.
    static std::vector<std::string> List(const std::string& folder);
    static std::vector<std::string> ListFolders(const std::string& folder);

    // An existing target is replaced; its folders are made when missing.
    static bool Copy(const std::string& from, const std::string& to);
    static bool Move(const std::string& from, const std::string& to);

    // For a file that can't be understood, before another one takes its place: it stays as `<path>.damaged`, and a line
    // in the log tells so.
    static bool PutAside(const std::string& path);

    // A file, or a folder with everything in it. True also when there is none.
    static bool Delete(const std::string& path);
    static bool MakeFolder(const std::string& path);
};

} // namespace engine
