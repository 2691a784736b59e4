/*
 * Turns backslashes into slashes and then works through Files, with std::filesystem for what needs
 * a closer look at a path. Copying and moving share one recursive walk, Transfer, which is given
 * the operation as a function. Before it starts, the paths are compared, so that a folder isn't
 * carried into itself. Work on many files goes on after a failure, and the results are gathered
 * along the way.
 */
#include "client/core/helpers/FileUtil.h"

#include <algorithm>
#include <filesystem>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"
#include "engine/base/Unicode.h"
#include "engine/files/Files.h"

namespace client {

namespace fs = std::filesystem;

namespace {

std::string WithSlashes(std::string path) {
    std::ranges::replace(path, '\\', '/');
    return path;
}

bool IsReadOnly(const std::string& path) {
    std::error_code missing;
    fs::file_status status = fs::status(path, missing);
    // A missing file counts as writable, so that new files can be made. The error code keeps the
    // status call from throwing.
    return fs::exists(status) && (status.permissions() & fs::perms::owner_write) == fs::perms::none;
}

bool IsInside(const std::string& path, const std::string& folder) {
    // Resolves dots and links as far as the path exists, so a target that is still to be made can
    // be compared too.
    fs::path inner = fs::weakly_canonical(path), outer = fs::weakly_canonical(folder);
    // Compares name by name, not letter by letter: a/bc is not inside a/b. A folder counts as
    // inside itself, which IsSame relies on.
    return std::mismatch(outer.begin(), outer.end(), inner.begin(), inner.end()).first == outer.end();
}

bool IsSame(const std::string& a, const std::string& b) {
    return IsInside(a, b) && IsInside(b, a);
}

bool Refuse(const std::string& from, const std::string& to) {
    LogError("{} can't go to {}, which is the same folder or one inside the other", from, to);
    return false;
}

// Copies or moves what is in a folder into another one.
bool Transfer(const std::string& src, const std::string& dst, bool overWrite, bool subDirs,
              bool (*put)(const std::string& from, const std::string& to)) {
    // Made even when there is nothing to put into it, so empty subfolders arrive as well.
    bool success = Files::MakeFolder(dst);
    for (const std::string& name : Files::List(src)) {
        // A file that is left alone doesn't count as a failure. The operation stands before
        // `success`, so that one failure doesn't keep the other files from being tried.
        if (overWrite || !Files::Exists(dst + "/" + name))
            success = put(src + "/" + name, dst + "/" + name) && success;
    }
    for (const std::string& name : subDirs ? Files::ListFolders(src) : std::vector<std::string>())
        success = Transfer(src + "/" + name, dst + "/" + name, overWrite, true, put) && success;
    return success;
}

void RemoveEmptyFolders(const std::string& dir) {
    for (const std::string& name : Files::ListFolders(dir)) {
        // Deepest first: a folder that held nothing but empty folders is then empty itself and
        // goes too.
        RemoveEmptyFolders(dir + "/" + name);
        std::error_code isFull;
        // Removing a folder that still has something in it fails, and this failure is the test for
        // emptiness. It is expected and therefore ignored.
        fs::remove(dir + "/" + name, isFull);
    }
}

} // namespace

bool FileUtil::isFileExists(const std::string& file) {
    return !file.empty() && Files::Exists(WithSlashes(file));
}

std::optional<FileUtil::Bytes> FileUtil::readFile(const std::string& fileName) {
    return isFileExists(fileName) ? Files::Read(WithSlashes(fileName)) : std::nullopt;
}

bool FileUtil::saveFile(std::span<const uint8_t> content, const std::string& fileName) {
    std::string path = WithSlashes(fileName);
    return !path.empty() && !IsReadOnly(path) && Files::Write(path, content);
}

bool FileUtil::savePartFile(std::span<const uint8_t> content, const std::string& fileName, int index, int size) {
    // Negative numbers have to be ruled out before the casts, which would make them huge. The sum
    // is made in size_t, where two ints can't overflow. Of 10 bytes, index 8 with size 2 writes
    // the last two, while size 3 is refused.
    if (index < 0 || size < 0 || static_cast<size_t>(index) + static_cast<size_t>(size) > content.size())
        return false;
    return saveFile(content.subspan(static_cast<size_t>(index), static_cast<size_t>(size)), fileName);
}

int64_t FileUtil::getFileSize(const std::string& path) {
    // A file of 1500 bytes gives 1. One below 1024 bytes gives 0, just like a missing one.
    return isFileExists(path) ? static_cast<int64_t>(Files::Size(WithSlashes(path)).value_or(0) / 1024) : 0;
}

int64_t FileUtil::getAllFileSize(const std::string& path) {
    std::string folder = WithSlashes(path);
    int64_t size = 0;
    for (const std::string& name : Files::List(folder))
        size += getFileSize(folder + "/" + name);
    for (const std::string& name : Files::ListFolders(folder))
        size += getAllFileSize(folder + "/" + name);
    return size;
}

std::vector<std::string> FileUtil::serchFile(const std::string& path, std::string_view type) {
    std::vector<std::string> names = Files::List(WithSlashes(path));
    std::erase_if(names, [&](const std::string& name) {
        // The type comes without its dot and in upper or lower case: PNG finds a.png.
        return Lowered(fs::path(name).extension().string()) != "." + Lowered(type);
    });
    return names;
}

std::vector<std::string> FileUtil::serchImage(const std::string& path) {
    std::vector<std::string> names;
    for (const char* type : {"gif", "jpg", "jpeg", "png"})
        std::ranges::copy(serchFile(path, type), std::back_inserter(names));
    // The names come in groups by ending, and sorting mixes them into one order.
    std::ranges::sort(names);
    return names;
}

bool FileUtil::createDirectory(const std::string& dir, std::string_view subDirName) {
    return Files::MakeFolder(WithSlashes(dir + "/" + std::string(subDirName)));
}

bool FileUtil::deleteFiles(const std::string& dir, bool delSubDir) {
    std::string folder = WithSlashes(dir);
    bool success = true;
    for (const std::string& name : Files::List(folder))
        success = Files::Delete(folder + "/" + name) && success;
    // The subfolders stand first in the condition, so they are deleted even when one of the files
    // could not be.
    return (!delSubDir || deleteSubDirectory(folder)) && success;
}

bool FileUtil::deleteDirectory(const std::string& dir) {
    return !dir.empty() && Files::Delete(WithSlashes(dir));
}

bool FileUtil::deleteSubDirectory(const std::string& dir) {
    std::string folder = WithSlashes(dir);
    bool success = true;
    for (const std::string& name : Files::ListFolders(folder))
        success = Files::Delete(folder + "/" + name) && success;
    return success;
}

bool FileUtil::deleteDirectoryFile(const std::string& dirName, std::string_view filter) {
    std::string folder = WithSlashes(dirName);
    for (const std::string& name : Files::List(folder)) {
        // The case of the letters counts here, unlike in serchFile: with .lua as the filter, a.LUA
        // is deleted.
        if (fs::path(name).extension() != filter)
            Files::Delete(folder + "/" + name);
    }
    for (const std::string& name : Files::ListFolders(folder))
        deleteDirectoryFile(folder + "/" + name, filter);
    RemoveEmptyFolders(folder);
    // Subfolders that are still there after the clean-up have something in them. The answer
    // depends on them alone, not on files left directly in the folder.
    return Files::ListFolders(folder).empty();
}

// Without subfolders the target may lie inside the source, because then just the files directly in
// the source are read.
bool FileUtil::copyFiles(const std::string& src, const std::string& dst, bool overWrite, bool copySubDir) {
    std::string from = WithSlashes(src), to = WithSlashes(dst);
    // Into a folder inside its own, subfolders would be copied without end.
    bool isRefused = IsSame(from, to) || (copySubDir && IsInside(to, from));
    return isRefused ? Refuse(from, to) : Transfer(from, to, overWrite, copySubDir, Files::Copy);
}

bool FileUtil::moveFiles(const std::string& src, const std::string& dst, bool overWrite, bool moveSubDir) {
    std::string from = WithSlashes(src), to = WithSlashes(dst);
    if (IsSame(from, to) || (moveSubDir && IsInside(to, from)))
        return Refuse(from, to);
    bool success = Transfer(from, to, overWrite, moveSubDir, Files::Move);
    // Moving takes the files and leaves their folders behind. Those that still hold a skipped file
    // stay, and so does the source folder itself.
    if (moveSubDir)
        RemoveEmptyFolders(from);
    return success;
}

bool FileUtil::copyDirectory(const std::string& path, const std::string& targetDirectory) {
    std::string from = WithSlashes(path);
    // With a slash at its end the path would have an empty last name, and the folder deleted below
    // would be the whole target directory.
    while (from.size() > 1 && from.back() == '/')
        from.pop_back();
    std::string to = WithSlashes(targetDirectory) + "/" + from.substr(static_cast<size_t>(directoryName(from)));
    // Both directions matter: the old copy is deleted before copying, and a source inside it would
    // be lost with it.
    if (IsInside(to, from) || IsInside(from, to))
        return Refuse(from, to);
    // Deleting first keeps files that the source no longer has from staying in the copy.
    return Files::Delete(to) && Transfer(from, to, true, true, Files::Copy);
}

int FileUtil::directoryName(std::string_view path) {
    // Without a slash the search gives npos, and adding 1 wraps it to 0, so the whole path is the
    // name. For a/b the answer is 2.
    return static_cast<int>(path.find_last_of("/\\") + 1);
}

} // namespace client
