/*
 * Keeps the cached bytes in one file: the version, a count, then a key and its content for each
 * entry. The constructor loads that file into memory, Get answers from there or makes what is
 * missing, and Save writes back the entries that Get has touched. Save takes no lock, so it
 * belongs after the last Get of the run.
 */
#include <fstream>
#include <mutex>

#include "engine/bundles/ByteStream.h"
#include "tools/pack/places/PlaceBuilder.h"

namespace tools {

namespace {

constexpr uint32_t version = 1; // rises whenever the same input gives something else

std::mutex g_mutex;

} // namespace

PlaceCache::PlaceCache(std::filesystem::path file) : m_file(std::move(file)) {
    std::ifstream stream(m_file, std::ios::binary);
    std::vector<uint8_t> bytes{std::istreambuf_iterator<char>(stream), {}};
    try {
        engine::ByteReader reader(bytes);
        // A missing file reads as no bytes and, like another version, leaves the cache empty. The
        // order of reading must match the order in which Save writes.
        if (bytes.empty() || reader.Read<uint32_t>() != version)
            return;
        for (size_t left = reader.ReadCount(); left > 0; --left) {
            std::string key(reader.ReadText());
            std::string_view content = reader.ReadText();
            m_entries[key].bytes.assign(content.begin(), content.end());
        }
    } catch (const engine::BundleError&) {
        m_entries.clear(); // damaged: all is made anew
    }
}

void PlaceCache::Save() const {
    engine::ByteWriter writer;
    size_t count = 0;
    // The count stands before the entries in the file, so the used ones are counted first.
    for (const auto& [key, entry] : m_entries)
        count += entry.isUsed;
    writer.Write(version);
    writer.WriteCount(count);
    for (const auto& [key, entry] : m_entries) {
        if (!entry.isUsed)
            continue;
        writer.WriteText(key);
        writer.WriteText({reinterpret_cast<const char*>(entry.bytes.data()), entry.bytes.size()});
    }
    std::ofstream stream(m_file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(writer.bytes.data()), static_cast<std::streamsize>(writer.bytes.size()));
}

std::vector<uint8_t> PlaceCache::Get(const std::string& key, const std::function<std::vector<uint8_t>()>& make) {
    {
        std::lock_guard lock(g_mutex);
        auto found = m_entries.find(key);
        if (found != m_entries.end()) {
            found->second.isUsed = true;
            return found->second.bytes;
        }
    }
    // Made without the lock, so that workers do not wait for each other's slow work. Two threads
    // that miss the same key both make it and the later result stays, so make must depend on
    // nothing but what the key covers. If it throws, nothing is stored.
    std::vector<uint8_t> bytes = make();
    std::lock_guard lock(g_mutex);
    m_entries[key] = {bytes, true};
    return bytes;
}

} // namespace tools
