/*
 * Reads, writes, lists, moves and deletes files through C streams and std::filesystem, and turns
 * failures into false or none. Write fills a file with a name from Unfinished and then renames it
 * over the target; DeleteUnfinished removes such files when the process in their name no longer
 * runs. Copy, Move and PutAside are built from the simpler calls. Reading and listing go through
 * Folders::Locate, while paths to write, move or delete are taken as they are.
 */
#include "engine/files/Files.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>

#include <csignal>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/files/Folders.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

// A unique_ptr doesn't call this for null, so a failed fopen needs no care here.
struct Closer {
    void operator()(FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<FILE, Closer>;

// True when there was no error, so callers can return its answer directly.
bool Report(const char* action, const std::string& path, const std::error_code& error) {
    if (error)
        LogError("Can't {} {}: {}", action, path, error.message());
    return !error;
}

// Must be called right after the failure, since later calls may change errno.
std::error_code LastError() {
    return {errno, std::generic_category()};
}

// A bare name such as "a.txt" has no folder part, and there is nothing to make.
bool MakeFolderOf(const std::string& path) {
    fs::path folder = fs::path(path).parent_path();
    return folder.empty() || Files::MakeFolder(folder);
}

template <class Content>
std::optional<Content> ReadWhole(const std::string& path) {
    std::string place = Folders::Locate(path);
    File file(std::fopen(place.c_str(), "rb"));
    if (!file) {
        if (errno != ENOENT)
            Report("read", path, LastError());
        return std::nullopt;
    }
    // The size is only a first guess: some files grow while they are read, others tell none.
    std::error_code ignored;
    uintmax_t size = fs::file_size(place, ignored);
    Content content;
    size_t read = 0;
    do {
        // One byte more than the size, so that a file of 10 bytes leaves the buffer of 11 unfilled
        // and the loop ends after one read. A full buffer means that more may follow, and it grows
        // by 64 KiB. That is also the first step when the size is unknown.
        content.resize(read + (read == 0 && !ignored ? static_cast<size_t>(size) + 1 : 64 * 1024));
        read += std::fread(content.data() + read, 1, content.size() - read, file.get());
    } while (read == content.size());
    // A short read is either the end or an error, and only this tells them apart. A folder, which
    // can be opened on Linux, ends here too.
    if (std::ferror(file.get())) {
        Report("read", path, LastError());
        return std::nullopt;
    }
    content.resize(read);
    return content;
}

// Closing is part of writing: buffered bytes may reach the disk only then, and a full disk may
// show only there. The file is released first so that it isn't closed twice.
bool WriteTo(const std::string& path, const char* mode, const void* data, size_t size) {
    File file(std::fopen(path.c_str(), mode));
    bool written = file && (size == 0 || std::fwrite(data, 1, size, file.get()) == size);
    return written && std::fclose(file.release()) == 0;
}

constexpr std::string_view unfinishedEnding = ".part";

// By a program that still runs, whose number stands in the name.
bool IsBeingWritten(const fs::path& unfinished) {
    // From "a.txt.1234.7.part" the two stems leave "a.txt.1234", whose extension is ".1234";
    // without the dot it is the process number. This must match the format in Unfinished.
    std::string process = unfinished.stem().stem().extension(); // before the count
    std::optional<pid_t> number = ParseNumber<pid_t>(process.empty() ? process : process.substr(1));
    // Signal 0 sends nothing and just tests whether the process can be reached. Numbers of 0 or
    // below would mean groups of processes.
    return number && *number > 0 && kill(*number, 0) == 0;
}

std::vector<std::string> Names(const std::string& folder, bool folders) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator entry(Folders::Locate(folder), error), end; !error && entry != end;
         entry.increment(error)) {
        std::error_code ignored; // a link to itself is no folder
        // Whatever isn't a folder counts as a file, also a link that leads nowhere.
        if (entry->is_directory(ignored) == folders)
            names.push_back(entry->path().filename());
    }
    // A missing folder gives an empty list without a line in the log. After another error, the
    // names found until then are still returned.
    if (error != std::errc::no_such_file_or_directory)
        Report("list", folder, error);
    std::sort(names.begin(), names.end());
    return names;
}

} // namespace

bool Files::Exists(const std::string& path) {
    std::error_code ignored;
    return fs::is_regular_file(Folders::Locate(path), ignored);
}

std::optional<uint64_t> Files::Size(const std::string& path) {
    std::error_code error;
    uintmax_t size = fs::file_size(Folders::Locate(path), error);
    return error ? std::nullopt : std::optional<uint64_t>(size);
}

std::optional<std::vector<uint8_t>> Files::Read(const std::string& path) {
    return ReadWhole<std::vector<uint8_t>>(path);
}
std::optional<std::string> Files::ReadText(const std::string& path) {
    return ReadWhole<std::string>(path);
}

bool Files::Write(const std::string& path, std::span<const uint8_t> bytes) {
    if (!MakeFolderOf(path))
        return false;
    std::string unfinished = Unfinished(path);
    // The rename comes after a successful close, so the old content is replaced only by a complete
    // file.
    if (WriteTo(unfinished, "wb", bytes.data(), bytes.size()) && std::rename(unfinished.c_str(), path.c_str()) == 0)
        return true;
    // Before the removal below, which may change errno.
    Report("write", path, LastError());
    std::remove(unfinished.c_str());
    return false;
}

bool Files::Write(const std::string& path, std::string_view text) {
    return Write(path, std::span(reinterpret_cast<const uint8_t*>(text.data()), text.size()));
}

// The process number keeps programs apart, the atomic count keeps calls and threads within one
// apart. The first call for "a.txt" in process 1234 gives "a.txt.1234.1.part".
std::string Files::Unfinished(const std::string& path) {
    static std::atomic<unsigned> number = 0;
    return fmt::format("{}.{}.{}{}", path, getpid(), ++number, unfinishedEnding);
}

void Files::DeleteUnfinished(const std::string& folder) {
    std::error_code error;
    // Collected first and deleted afterwards, so that the tree doesn't change while it is walked.
    // If the walk breaks off, what was found until then is still deleted.
    std::vector<std::string> left;
    for (fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error), end;
         !error && entry != end; entry.increment(error)) {
        std::error_code ignored;
        if (entry->path().extension() == unfinishedEnding && entry->is_regular_file(ignored) &&
            !IsBeingWritten(entry->path()))
            left.push_back(entry->path());
    }
    for (const std::string& path : left)
        Delete(path);
}

// Writes to the file itself, without the detour of Write, so the old content needn't be copied.
bool Files::Append(const std::string& path, std::string_view text) {
    return MakeFolderOf(path) &&
           (WriteTo(path, "ab", text.data(), text.size()) || Report("append to", path, LastError()));
}

std::vector<std::string> Files::List(const std::string& folder) {
    return Names(folder, false);
}
std::vector<std::string> Files::ListFolders(const std::string& folder) {
    return Names(folder, true);
}

// The whole content passes through memory, and Write keeps a half copied target from being seen.
bool Files::Copy(const std::string& from, const std::string& to) {
    std::optional<std::vector<uint8_t>> content = Read(from);
    if (!content)
        LogError("Can't copy {}: there is no such file", from);
    return content && Write(to, *content);
}

bool Files::Move(const std::string& from, const std::string& to) {
    if (!MakeFolderOf(to))
        return false;
    std::error_code error;
    fs::rename(from, to, error);
    // A rename can't cross file systems. The source is deleted only once the copy is complete.
    if (error == std::errc::cross_device_link)
        return Copy(from, to) && Delete(from);
    return Report("move", from, error);
}

// An older damaged file of the same name is replaced.
bool Files::PutAside(const std::string& path) {
    std::string aside = path + ".damaged";
    if (!Move(path, aside))
        return false;
    LogError("{} is damaged and was put aside as {}", path, aside);
    return true;
}

bool Files::Delete(const std::string& path) {
    std::error_code error;
    fs::remove_all(path, error);
    return Report("delete", path, error);
}

// The answer comes from the error, as create_directories itself also returns false when the folder
// was already there.
bool Files::MakeFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    return Report("make the folder", path, error);
}

} // namespace engine
