/*
 * Maps a file of keyed byte runs into memory and hands out views of it, so that what is found
 * there is not copied. The constructor indexes the mapping, Get looks a key up or has its bytes
 * made, and Save writes back what the file lacks. Views can point into the mapping, which goes
 * with the cache. Get locks the map but Save doesn't, so Save belongs after the last worker is
 * done.
 */
#include "tools/places/PlaceCache.h"

#include <fcntl.h>
#include <fstream>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/bundles/ByteStream.h"

namespace tools {

namespace fs = std::filesystem;

namespace {

constexpr uint32_t version = 4; // rises whenever the same input gives something else

} // namespace

PlaceCache::PlaceCache(fs::path file) : m_file(std::move(file)) {
    std::error_code missing;
    size_t size = fs::file_size(m_file, missing);
    int handle = missing ? -1 : open(m_file.c_str(), O_RDONLY | O_CLOEXEC);
    if (handle < 0)
        return;
    void* bytes = size > 0 ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE | MAP_POPULATE, handle, 0) : MAP_FAILED;
    close(handle);
    if (bytes == MAP_FAILED)
        return;
    m_old = {static_cast<const uint8_t*>(bytes), size};
    try {
        engine::ByteReader reader(m_old);
        // Another version leaves the map empty. Save then finds nothing used and writes the file
        // anew.
        if (reader.Read<uint32_t>() != version)
            return;
        while (reader.Left() > 0) {
            std::string key(reader.ReadText());
            m_entries[key].bytes = reader.Take(reader.Read<uint32_t>());
        }
    } catch (const engine::BundleError&) {
        m_entries.clear(); // damaged: all is made anew
    }
}

PlaceCache::~PlaceCache() {
    if (!m_old.empty())
        munmap(const_cast<uint8_t*>(m_old.data()), m_old.size());
}

std::span<const uint8_t> PlaceCache::Get(const std::string& key, const std::function<std::vector<uint8_t>()>& make) {
    {
        std::lock_guard lock(m_mutex);
        auto found = m_entries.find(key);
        if (found != m_entries.end()) {
            found->second.isUsed = true;
            return found->second.bytes;
        }
    }
    // Made outside the lock, so that threads can work at the same time. If two make the same key,
    // the first to come back is kept and the other's bytes are dropped.
    std::vector<uint8_t> bytes = make();
    std::lock_guard lock(m_mutex);
    auto [entry, isNew] = m_entries.try_emplace(key);
    if (isNew) {
        entry->second.made = std::move(bytes);
        entry->second.bytes = entry->second.made;
        entry->second.isUsed = true;
    }
    return entry->second.bytes;
}

void PlaceCache::Save() {
    size_t used = 0;
    for (const auto& [key, entry] : m_entries)
        used += entry.isUsed && entry.made.empty() ? entry.bytes.size() : 0;
    // Of a file of 1000 bytes, 500 used ones or fewer mean a new file, 501 mean appending. A
    // missing file counts as 0 of 0 and is new too.
    bool isNew = used * 2 <= m_old.size();
    fs::path target = isNew ? fs::path(m_file.string() + ".new") : m_file; // the old one is still being read
    std::ofstream stream(target, isNew ? std::ios::binary : std::ios::binary | std::ios::app);
    auto write = [&stream](const void* data, size_t size) {
        stream.write(static_cast<const char*>(data), static_cast<std::streamsize>(size));
    };
    auto writeSize = [&write](size_t size) {
        auto number = static_cast<uint32_t>(size);
        write(&number, sizeof(number));
    };
    if (isNew)
        write(&version, sizeof(version));
    for (const auto& [key, entry] : m_entries) {
        if (!entry.isUsed || (!isNew && entry.made.empty()))
            continue;
        writeSize(key.size());
        write(key.data(), key.size());
        writeSize(entry.bytes.size());
        write(entry.bytes.data(), entry.bytes.size());
    }
    stream.close();
    if (isNew)
        fs::rename(target, m_file);
}

} // namespace tools
