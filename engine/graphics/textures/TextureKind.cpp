// Textures out of bundles: a PNG, which is smaller than anything ready-made and is decoded in the background.
#include "engine/bundles/AssetKind.h"
#include "engine/bundles/ByteStream.h"
#include "engine/graphics/textures/TextureData.h"

namespace engine {

namespace {

// A texture begins with its filter and wrap mode, a byte each; the PNG follows.
constexpr size_t textureHeader = 2;

TextureFilter FilterOf(std::span<const uint8_t> bytes) {
    return static_cast<TextureFilter>(std::min<uint8_t>(bytes[0], 2));
}

std::shared_ptr<void> PrepareTexture(std::span<const uint8_t> bytes) {
    if (bytes.size() < textureHeader)
        throw BundleError("the texture is empty");
    // Of one without a filter each pixel counts, also where others are halved to save memory.
    std::optional<TextureData> data =
        TextureData::FromPng(bytes.subspan(textureHeader), "a texture", FilterOf(bytes) != TextureFilter::Point);
    if (!data)
        throw BundleError("the texture is no PNG");
    return std::make_shared<TextureData>(std::move(*data));
}

Object* MakeTexture(BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void> prepared) {
    Owned<Texture> texture = static_cast<TextureData*>(prepared.get())->MakeTexture(context.ObjectName());
    texture->SetFilter(FilterOf(bytes));
    texture->SetWrap(static_cast<TextureWrap>(std::min<uint8_t>(bytes[1], 1)));
    return texture.release();
}

const AssetKind g_texture("texture", ClassOf<Texture>(), PrepareTexture, MakeTexture);

} // namespace

} // namespace engine
