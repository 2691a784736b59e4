// Pictures and sounds go into bundles as they are; only whether they are sound is checked here.
#include "engine/graphics/Texture.h"
#include "engine/readers/Picture.h"
#include "engine/readers/Sound.h"
#include "tools/packer/Source.h"

namespace tools {

namespace {

engine::BundleObject ImportPicture(const SourceFile& file) {
    if (!engine::ReadPng(file.bytes, file.path))
        throw ContentError(file.path + ":1: this is no PNG");
    auto filter = file.bundle->Has("points") ? engine::TextureFilter::Point
                  : file.bundle->Has("mipmaps") ? engine::TextureFilter::Mipmaps
                                                : engine::TextureFilter::Smooth;
    auto wrap = file.bundle->Has("repeat") ? engine::TextureWrap::Repeat : engine::TextureWrap::Clamp;
    engine::BundleObject object{file.name, "texture", {static_cast<uint8_t>(filter), static_cast<uint8_t>(wrap)}};
    object.bytes.insert(object.bytes.end(), file.bytes.begin(), file.bytes.end());
    return object;
}

engine::BundleObject ImportSound(const SourceFile& file) {
    if (!engine::ReadOgg(file.bytes, file.path))
        throw ContentError(file.path + ":1: this is no OGG sound of one or two channels");
    return {file.name, "sound", file.bytes};
}

const Importer g_picture(".png", ImportPicture);
const Importer g_sound(".ogg", ImportSound);

} // namespace

} // namespace tools
