#include "engine/widgets/text/GlyphTexture.h"

namespace engine {

namespace {

Ref<Texture> g_texture;

} // namespace

GlyphAtlas& GlyphTexture::GetAtlas() {
    static auto* atlas = new GlyphAtlas;
    return *atlas;
}

Texture& GlyphTexture::GetTexture() {
    if (!g_texture) {
        GlyphAtlas& atlas = GetAtlas();
        g_texture = Texture::Make(atlas.Size(), atlas.Size(), TextureFormat::Mask).release();
        g_texture->name = "glyphs";
        g_texture->Update(0, 0, atlas.Size(), atlas.Size(), atlas.Pixels());
        atlas.TakeChanges();
    }
    return *g_texture;
}

void GlyphTexture::Upload() {
    GlyphAtlas& atlas = GetAtlas();
    PixelArea changes = atlas.TakeChanges();
    if (changes.IsEmpty())
        return;
    std::vector<uint8_t> pixels;
    pixels.reserve(static_cast<size_t>(changes.width * changes.height));
    for (int y = changes.y; y < changes.y + changes.height; ++y) {
        const uint8_t* row = &atlas.Pixels()[static_cast<size_t>(y * atlas.Size() + changes.x)];
        pixels.insert(pixels.end(), row, row + changes.width);
    }
    GetTexture().Update(changes.x, changes.y, changes.width, changes.height, pixels);
}

} // namespace engine
