#include "engine/readers/Files.h"

#include <fstream>
#include <iterator>

#include "engine/base/Log.h"

namespace engine {

std::optional<std::vector<uint8_t>> ReadWholeFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    std::vector<uint8_t> bytes((std::istreambuf_iterator<char>(file)), std::istreambuf_iterator<char>());
    if (!file.is_open() || file.bad()) {
        LogError("{} can't be read", path);
        return std::nullopt;
    }
    return bytes;
}

bool WriteWholeFile(const std::string& path, std::span<const uint8_t> bytes) {
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    file.close();
    if (!file)
        LogError("{} can't be written", path);
    return static_cast<bool>(file);
}

} // namespace engine
