// Textures out of bundles: a PNG, which is smaller than anything ready-made and is decoded in the background.
#include "engine/bundles/AssetKind.h"
#include "engine/bundles/ByteStream.h"
#include "engine/graphics/Texture.h"

namespace engine {

namespace {

// A texture begins with its filter and wrap mode, a byte each; the PNG follows.
constexpr size_t textureHeader = 2;

std::shared_ptr<void> PrepareTexture(std::span<const uint8_t> bytes) {
    if (bytes.size() < textureHeader)
        throw BundleError("the texture is empty");
    std::optional<Picture> picture = ReadPng(bytes.subspan(textureHeader), "a texture");
    if (!picture)
        throw BundleError("the texture is no PNG");
    return std::make_shared<Picture>(std::move(*picture));
}

Object* MakeTexture(BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void> prepared) {
    const Picture& picture = *static_cast<Picture*>(prepared.get());
    auto filter = static_cast<TextureFilter>(std::min<uint8_t>(bytes[0], 2));
    Owned<Texture> texture;
    if (filter == TextureFilter::Point) { // each pixel counts, also where others are halved to save memory
        texture = Texture::Make(picture.width, picture.height);
        texture->name = context.ObjectName();
        texture->Update(0, 0, picture.width, picture.height, picture.pixels);
    } else {
        texture = Texture::Make(picture, context.ObjectName());
    }
    texture->SetFilter(filter);
    texture->SetWrap(static_cast<TextureWrap>(std::min<uint8_t>(bytes[1], 1)));
    return texture.release();
}

const AssetKind g_texture("texture", ClassOf<Texture>(), PrepareTexture, MakeTexture);

} // namespace

} // namespace engine
