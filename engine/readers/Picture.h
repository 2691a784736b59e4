// A picture in memory, and PNG to and from it.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace engine {

// Red, green, blue and opacity, a byte each; the top row comes first.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {}

    uint8_t* At(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
};

// None, with an error line that names the source, when the bytes are no PNG.
std::optional<Picture> ReadPng(std::span<const uint8_t> bytes, std::string_view source);
std::optional<Picture> ReadPngFile(const std::string& path);

std::vector<uint8_t> WritePng(const Picture& picture);
bool WritePngFile(const Picture& picture, const std::string& path);

} // namespace engine
