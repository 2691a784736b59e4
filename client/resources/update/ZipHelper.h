// Unpacks the archives that a package brings for the first run, and packs them.
#pragma once

#include <span>
#include <string>

namespace client {

// What can't be done answers false, with a line in the log.
class ZipHelper {
public:
    // Any thread. Existing files are replaced, or with `keepExisting` left as they are. Entries that lead out of the
    // folder are passed over. An archive that is to be deleted goes whatever comes of it.
    static bool UnZip(const std::string& fileToUnZip, const std::string& zipedFolder, bool deleteFile,
                      const std::string& password = {}, bool keepExisting = false);

    // Files, and folders with all that is in them, under their names; what lies deeper below the archive's folder,
    // under its path from there.
    static bool Zip(std::span<const std::string> filesToZip, const std::string& zipedFile,
                    const std::string& password = {});
};

} // namespace client
