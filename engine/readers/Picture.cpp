/*
 * Turns PNG bytes into pictures and back through libpng's simplified interface, with four bytes a
 * pixel both ways. The file functions only move bytes through `Files` and leave the conversion to
 * the memory functions. A failed reading comes back as none, a failed writing as an empty list or
 * false.
 */
#include "engine/readers/Picture.h"

#include <png.h>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

// At this limit on both sides the pixels take 16384 * 16384 * 4 bytes, which is 1 GiB.
constexpr png_uint_32 largestSide = 16384;

png_image StartImage() {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    return image;
}

} // namespace

std::optional<Picture> ReadPng(std::span<const uint8_t> bytes, std::string_view source) {
    png_image image = StartImage();
    std::optional<Picture> picture;
    // This step reads only the header, so the size is checked before memory for the pixels is
    // taken.
    if (png_image_begin_read_from_memory(&image, bytes.data(), bytes.size()) && image.width <= largestSide &&
        image.height <= largestSide) {
        image.format = PNG_FORMAT_RGBA;
        picture.emplace(static_cast<int>(image.width), static_cast<int>(image.height));
        if (!png_image_finish_read(&image, nullptr, picture->pixels.data(), 0, nullptr))
            picture.reset();
    }
    // libpng leaves its message empty when it has no complaint; then the size was the reason.
    if (!picture)
        LogError("{} is no picture: {}", source, image.message[0] ? image.message : "it is too large");
    png_image_free(&image);
    return picture;
}

std::optional<Picture> ReadPngFile(const std::string& path) {
    if (std::optional<std::vector<uint8_t>> bytes = Files::Read(path))
        return ReadPng(*bytes, path);
    LogError("there is no picture {}", path);
    return std::nullopt;
}

std::vector<uint8_t> WritePng(const Picture& picture) {
    png_image image = StartImage();
    image.width = static_cast<png_uint_32>(picture.width);
    image.height = static_cast<png_uint_32>(picture.height);
    image.format = PNG_FORMAT_RGBA;
    // This is an upper bound. The writing replaces it by the true size, to which the list is cut
    // below.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<uint8_t> bytes(size);
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, picture.pixels.data(), 0, nullptr)) {
        LogError("a picture can't be written: {}", image.message);
        size = 0;
    }
    bytes.resize(size);
    return bytes;
}

bool WritePngFile(const Picture& picture, const std::string& path) {
    std::vector<uint8_t> bytes = WritePng(picture);
    return !bytes.empty() && Files::Write(path, bytes);
}

} // namespace engine
