/*
 * Holds the three base folders behind one mutex and checks or translates paths against them. They
 * are worked out from the environment at first use, and Set replaces them; the getters return
 * copies taken under the lock. Locate and Inside work on the text of a path alone, while Hold asks
 * the file system and so follows links.
 */
#include "engine/files/Folders.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <mutex>

namespace engine {

namespace fs = std::filesystem;

namespace {

struct Places {
    std::string data;
    std::string cache;
    std::string package;
};

// The variable counts only when it holds an absolute path. Next comes the home folder, then the
// system's folder for temporary files.
fs::path UsersFolder(const char* variable, const char* belowHome) {
    if (const char* folder = std::getenv(variable); folder && *folder == '/')
        return folder;
    if (const char* home = std::getenv("HOME"))
        return fs::path(home) / belowHome;
    std::error_code error;
    fs::path folder = fs::temp_directory_path(error);
    return error ? "/tmp" : folder;
}

Places UsualPlaces() {
    std::error_code error;
    // On Linux this link leads to the running program, so the package is looked for beside it,
    // whatever the working folder is.
    fs::path program = fs::read_symlink("/proc/self/exe", error);
    return {UsersFolder("XDG_DATA_HOME", ".local/share") / "client", UsersFolder("XDG_CACHE_HOME", ".cache") / "client",
            program.parent_path() / "package"};
}

// Guards ThePlaces. It can't be locked twice by one thread, so code that holds it must not call
// Data, Cache or Package.
std::mutex g_mutex;

Places& ThePlaces() {
    static Places places = UsualPlaces();
    return places;
}

std::string WithoutLastSlash(std::string path) {
    // A lone "/" stays, as it would be empty otherwise.
    while (path.size() > 1 && path.back() == '/')
        path.pop_back();
    return path;
}

// Nothing stands below a folder that can't be looked into.
bool StandsBelow(const fs::path& path, const std::string& folder) {
    std::error_code error;
    fs::path place = fs::weakly_canonical(folder, error);
    // Compares whole steps, so "/data/client2" isn't below "/data/client"; the folder itself
    // counts as below. The path must already be canonical.
    return !error && std::mismatch(place.begin(), place.end(), path.begin(), path.end()).first == place.end();
}

} // namespace

std::string Folders::Data() {
    std::lock_guard lock(g_mutex);
    return ThePlaces().data;
}
std::string Folders::Cache() {
    std::lock_guard lock(g_mutex);
    return ThePlaces().cache;
}
std::string Folders::Package() {
    std::lock_guard lock(g_mutex);
    return ThePlaces().package;
}

void Folders::Set(std::string data, std::string cache, std::string package) {
    std::lock_guard lock(g_mutex);
    ThePlaces() = {WithoutLastSlash(std::move(data)), WithoutLastSlash(std::move(cache)),
                   WithoutLastSlash(std::move(package))};
}

std::string Folders::Locate(std::string_view path) {
    std::string_view rest = path;
    if (rest.starts_with("jar:file:"))
        rest.remove_prefix(9);
    while (rest.starts_with("//"))
        rest.remove_prefix(1);
    std::string package = Package();
    if (!rest.starts_with(package))
        return std::string(path);
    rest.remove_prefix(package.size());
    if (rest.starts_with('/'))
        rest.remove_prefix(1);
    if (!rest.starts_with('!'))
        return std::string(path);
    rest.remove_prefix(1);
    return package + (rest.starts_with('/') ? "" : "/") + std::string(rest);
}

bool Folders::Hold(const std::string& path) {
    std::error_code error;
    fs::path place = fs::weakly_canonical(path, error);
    return !error && (StandsBelow(place, Data()) || StandsBelow(place, Cache()) || StandsBelow(place, Package()));
}

std::optional<std::string> Folders::Inside(std::string_view folder, std::string_view name) {
    std::string path(name);
    // Before the tests, so that "..\x" is seen as climbing out too.
    std::replace(path.begin(), path.end(), '\\', '/');
    fs::path relative(path);
    // A zero byte would end the path early in C calls, which would then open another file than the
    // one tested.
    if (path.empty() || relative.is_absolute() || path.find('\0') != std::string::npos)
        return std::nullopt;
    // Whole steps are compared: "a..b" may pass, but "a/../b" is refused although it would stay
    // inside.
    if (std::find(relative.begin(), relative.end(), "..") != relative.end())
        return std::nullopt;
    return std::string(folder) + (folder.ends_with('/') ? "" : "/") + path;
}

} // namespace engine
