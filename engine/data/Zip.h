// Zip archives, with or without a password.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

struct zip;

namespace engine {

class ZipReader {
public:
    struct Entry {
        std::string name; // as it stands there: see Folders::Inside before it becomes a path
        uint64_t size = 0;
    };

    ZipReader() = default;
    ~ZipReader();
    ZipReader(const ZipReader&) = delete;
    ZipReader& operator=(const ZipReader&) = delete;

    // False with the reason in Error.
    bool OpenFile(const std::string& path, const std::string& password = {});
    bool OpenBytes(std::vector<uint8_t> archive, const std::string& password = {});

    // In the order of the archive; folders end with a slash.
    const std::vector<Entry>& Entries() const { return m_entries; }

    // The whole content, which may be shorter than the entry's size says. None with the reason in Error when it is
    // damaged or the password is wrong.
    std::optional<std::vector<uint8_t>> Read(size_t entry);

    const std::string& Error() const { return m_error; }

private:
    bool TakeEntries(const std::string& password);

    zip* m_archive = nullptr;
    std::vector<uint8_t> m_bytes;
    std::vector<Entry> m_entries;
    std::string m_error;
};

// Writes a new archive. Nothing is on disk before Finish has answered true.
class ZipWriter {
public:
    explicit ZipWriter(const std::string& path, std::string password = {});
    ~ZipWriter();
    ZipWriter(const ZipWriter&) = delete;
    ZipWriter& operator=(const ZipWriter&) = delete;

    // False with the reason in Error, for example when there is an entry of that name.
    bool Add(const std::string& name, std::span<const uint8_t> content);
    bool AddFolder(const std::string& name);
    bool Finish();

    const std::string& Error() const { return m_error; }

private:
    bool Check(bool done);

    zip* m_archive = nullptr;
    std::string m_password;
    std::string m_error;
};

} // namespace engine
