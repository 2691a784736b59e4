// Files and folders by path, with `/` or `\` between the names. What can't be done answers false, with a log line.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace client {

class FileUtil {
public:
    using Bytes = std::vector<uint8_t>;

    static bool isFileExists(const std::string& file);
    static std::optional<Bytes> readFile(const std::string& fileName);
    // The old file stays when the new one can't be written.
    static bool saveFile(std::span<const uint8_t> content, const std::string& fileName);
    static bool savePartFile(std::span<const uint8_t> content, const std::string& fileName, int index, int size);
    static bool createFile(const std::string& name) { return saveFile({}, name); }
    // In KiB, rounded down; of all files in a folder and below, each rounded down.
    static int64_t getFileSize(const std::string& path);
    static int64_t getAllFileSize(const std::string& path);

    // Names of the pictures, or of the files with that ending, directly in the folder.
    static std::vector<std::string> serchImage(const std::string& path);
    static std::vector<std::string> serchFile(const std::string& path, std::string_view type);

    static bool createDirectory(const std::string& dir, std::string_view subDirName = {});
    // The files in a folder, and its subfolders if asked; the folder stays.
    static bool deleteFiles(const std::string& dir, bool delSubDir = false);
    static bool deleteDirectory(const std::string& dir);
    static bool deleteSubDirectory(const std::string& dir);
    // All files but those with this ending, with its dot. False when a subfolder still holds some.
    static bool deleteDirectoryFile(const std::string& dirName, std::string_view filter);

    // Files that are there already stay unless they are to be overwritten. A folder is never copied or moved onto or
    // into itself.
    static bool copyFiles(const std::string& src, const std::string& dst, bool overWrite, bool copySubDir = false);
    static bool moveFiles(const std::string& src, const std::string& dst, bool overWrite, bool moveSubDir = false);
    // Puts a copy of the folder into the target, in place of one of the same name.
    static bool copyDirectory(const std::string& path, const std::string& targetDirectory);
    // Where the last name of a path begins.
    static int directoryName(std::string_view path);
};

} // namespace client
