#include "client/resources/manifest/FileHelper.h"

#include <algorithm>

namespace client {

void FileHelper::WriteInt(std::vector<uint8_t>& stream, int32_t value) {
    for (int shift = 0; shift < 32; shift += 8)
        stream.push_back(static_cast<uint8_t>(static_cast<uint32_t>(value) >> shift));
}

void FileHelper::WriteString(std::vector<uint8_t>& stream, std::string_view text) {
    WriteBytes(stream, {reinterpret_cast<const uint8_t*>(text.data()), text.size()});
}

void FileHelper::WriteBytes(std::vector<uint8_t>& stream, std::span<const uint8_t> bytes) {
    WriteInt(stream, static_cast<int32_t>(bytes.size()));
    stream.insert(stream.end(), bytes.begin(), bytes.end());
}

void FileHelper::WriteBool(std::vector<uint8_t>& stream, bool value) {
    stream.push_back(value);
}

int32_t FileHelper::ReadInt(ByteSource& stream) {
    std::span<const uint8_t> bytes = stream.Take(4);
    if (bytes.size() < 4)
        return -1;
    return static_cast<int32_t>(bytes[0] | bytes[1] << 8 | bytes[2] << 16 | static_cast<uint32_t>(bytes[3]) << 24);
}

std::string_view FileHelper::ReadString(ByteSource& stream) {
    std::span<const uint8_t> bytes = ReadBytes(stream);
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

std::span<const uint8_t> FileHelper::ReadBytes(ByteSource& stream) {
    int32_t size = ReadInt(stream);
    if (size <= 0)
        return {};
    std::span<const uint8_t> bytes = stream.Take(static_cast<size_t>(size));
    return bytes.size() == static_cast<size_t>(size) ? bytes : std::span<const uint8_t>();
}

bool FileHelper::ReadBool(ByteSource& stream) {
    std::span<const uint8_t> byte = stream.Take(1);
    return !byte.empty() && byte[0] != 0;
}

} // namespace client
