// What an interrupted update has fetched already: a line "name,digest" for each file, in the data folder. A complete
// update empties it.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "client/resources/manifest/AssetManifest.h"

namespace client {

// False when the file can't be written; the log tells why.
class FileHashManager {
public:
    using Digests = std::map<std::string, std::string>; // by name; the last line of a name counts

    static std::string FilePath();
    static bool FileExist();
    // Empty, also when it was there.
    static bool CreateFile();
    static bool Cleanup();

    static bool WriteLine(std::string_view name, std::string_view digest);
    static Digests ReadAllLine();
    static bool WriteAllLine(const Digests& digests);
    // Leaves one line of each name.
    static bool ReMoveRepeated();
};

} // namespace client
