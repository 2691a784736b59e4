/*
 * Reads archives into a folder and writes files and folders into archives. UnZip opens the reader
 * and leaves the entries to UnpackAll; Zip works out a name for each source and lets Pack descend
 * through folders. Failures come back as false through every level, and the public methods do the
 * cleaning up and most of the logging.
 */
#include "client/resources/update/ZipHelper.h"

#include <algorithm>
#include <filesystem>

#include "client/core/Helper.h"
#include "engine/data/Zip.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace client {

namespace {

bool UnpackAll(ZipReader& archive, const std::string& folder, bool keepExisting) {
    bool isWhole = true;
    for (size_t i = 0; i < archive.Entries().size(); ++i) {
        std::string name = archive.Entries()[i].name;
        // Archives may name their entries with backslashes; the folder test below needs slashes.
        std::replace(name.begin(), name.end(), '\\', '/');
        std::optional<std::string> path = Folders::Inside(folder, name);
        if (name.empty() || !path || (keepExisting && Files::Exists(*path)))
            continue;
        if (name.ends_with('/')) {
            if (!Files::MakeFolder(*path))
                return false;
            continue;
        }
        std::optional<std::vector<uint8_t>> content = archive.Read(i);
        if (!content || !Files::Write(*path, *content))
            return false;
        // The file is already written and stays; the others are still unpacked, but the answer
        // becomes false.
        if (content->size() != archive.Entries()[i].size) {
            Helper::LogError("write file error when unzip");
            isWhole = false;
        }
    }
    return isWhole;
}

// What stands between the folder of the archive and that of the source, with a slash behind it; empty when the source
// lies elsewhere.
std::string ParentFolderName(const std::string& source, const std::string& archive) {
    // Source /d/a/b/x.txt with archive /d/out.zip gives a/b/. Without a slash rfind answers npos,
    // and adding 1 wraps to 0, an empty folder.
    std::string from = source.substr(0, source.rfind('/') + 1), to = archive.substr(0, archive.rfind('/') + 1);
    return !to.empty() && from.starts_with(to) ? from.substr(to.size()) : "";
}

bool Pack(ZipWriter& archive, const std::string& path, const std::string& name) {
    if (Files::Exists(path)) {
        std::optional<std::vector<uint8_t>> content = Files::Read(path);
        return content && archive.Add(name, *content);
    }
    std::error_code ignored;
    // The folder gets an entry of its own, so an empty one is kept too. With the error code the
    // test answers false instead of throwing.
    if (!std::filesystem::is_directory(path, ignored) || !archive.AddFolder(name + "/"))
        return false;
    for (const std::string& file : Files::List(path)) {
        if (!Pack(archive, path + "/" + file, name + "/" + file))
            return false;
    }
    for (const std::string& folder : Files::ListFolders(path)) {
        if (!Pack(archive, path + "/" + folder, name + "/" + folder))
            return false;
    }
    return true;
}

} // namespace

bool ZipHelper::UnZip(const std::string& fileToUnZip, const std::string& zipedFolder, bool deleteFile,
                      const std::string& password, bool keepExisting) {
    if (!Files::Exists(fileToUnZip))
        return false;
    // A failure here doesn't return at once, so the deletion below still takes place.
    bool isWhole = Files::MakeFolder(zipedFolder);
    {
        // The block ends the reader's life before the file is deleted.
        ZipReader archive;
        isWhole = isWhole && archive.OpenFile(fileToUnZip, password) && UnpackAll(archive, zipedFolder, keepExisting);
        if (!archive.Error().empty())
            Helper::LogErrorFormat("ex:{0}", archive.Error());
    }
    if (deleteFile)
        Files::Delete(fileToUnZip);
    return isWhole;
}

bool ZipHelper::Zip(std::span<const std::string> filesToZip, const std::string& zipedFile,
                    const std::string& password) {
    ZipWriter archive(zipedFile, password);
    for (std::string path : filesToZip) {
        // Otherwise the name after the last slash would be empty: a/b/ has to become b.
        if (path.ends_with('/'))
            path.pop_back();
        if (!Pack(archive, path, ParentFolderName(path, zipedFile) + path.substr(path.rfind('/') + 1))) {
            Helper::LogErrorFormat("error path : {0}", path);
            return false;
        }
    }
    return !filesToZip.empty() && archive.Finish();
}

} // namespace client
