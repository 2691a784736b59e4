// Keeps what took long to make: light that is far from any change, and pictures that are already packed.
#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>
#include <span>
#include <string>
#include <vector>

namespace tools {

class PlaceCache {
public:
    explicit PlaceCache(std::filesystem::path file);
    ~PlaceCache();
    PlaceCache(const PlaceCache&) = delete;
    PlaceCache& operator=(const PlaceCache&) = delete;

    // The bytes that `make` gives, by a digest of all that they are made from. They stay as long as the cache. Any
    // thread.
    std::span<const uint8_t> Get(const std::string& key, const std::function<std::vector<uint8_t>()>& make);

    // Adds what is new to the file, and writes it anew when more than half of it is no longer asked for.
    void Save();

private:
    struct Entry {
        std::span<const uint8_t> bytes;
        std::vector<uint8_t> made; // what the file doesn't hold yet
        bool isUsed = false;
    };

    std::filesystem::path m_file;
    std::span<const uint8_t> m_old; // the file, mapped: most of it is only read once
    std::map<std::string, Entry> m_entries;
    std::mutex m_mutex;
};

} // namespace tools
