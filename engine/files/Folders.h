// Where the client's files lie on this device.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Paths are absolute and end without a slash.
class Folders {
public:
    // What the client writes and finds again at its next start.
    static std::string Data();
    // What may be gone at the next start.
    static std::string Cache();
    // What was installed, and the files that came with it, in the folder `assets` there. Nobody writes here.
    static std::string Package();
    static std::string Assets() { return Package() + "/assets"; }

    // The program's start and tests say where they are; until then they are the system's usual places.
    static void Set(std::string data, std::string cache, std::string package);

    // Files inside a phone's package are addressed with a mark between the package and the rest:
    // `<package>!assets/x` and `jar:file:///<package>/!/assets/x`. This gives the path on disk; others stay as they
    // are.
    static std::string Locate(std::string_view path);

    // Whether a file lies in one of the folders above, links and `..` followed.
    static bool Hold(const std::string& path);

    // A name that came from outside, below a folder; none when it is absolute or climbs out of it. Both slashes
    // separate.
    static std::optional<std::string> Inside(std::string_view folder, std::string_view name);
};

} // namespace engine
