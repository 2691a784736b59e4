// A picture in the form that the graphics card takes. Any thread can make one, which takes longer than a frame has:
//
//     auto decoding = AskWorker([=] { return TextureData::FromPng(bytes, file); });
//     if (std::optional<TextureData> data = co_await decoding)
//         m_texture = data->MakeTexture(file);
#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/graphics/textures/Texture.h"

namespace engine {

class TextureData {
public:
    // Weak devices get half the width and height, unless each pixel counts.
    explicit TextureData(const Picture& picture, bool mayHalve = true);
    // None, with an error line that names the source, when the bytes are no PNG.
    static std::optional<TextureData> FromPng(std::span<const uint8_t> bytes, std::string_view source,
                                              bool mayHalve = true);

    // Of the picture.
    int Width() const { return m_width; }
    int Height() const { return m_height; }

    // On the main thread.
    Owned<Texture> MakeTexture(std::string_view name) const;

private:
    friend class Painter;

    int m_width;
    int m_height;
    bool m_isHalved;
    std::shared_ptr<const std::vector<uint8_t>> m_rows; // workers' answers are copied
};

} // namespace engine
