// Pictures, sounds and models go into bundles as they are; only whether they are whole is checked here. Tables become
// blobs. A model whose file ends in `.mesh.glb` is only a mesh: particles and renderers of templates can name it. One
// that ends in `.clip.glb` is only a clip, which an Animation of a template can name.
#include <map>
#include <memory>
#include <mutex>

#include "engine/graphics/textures/Texture.h"
#include "engine/objects/Component.h"
#include "engine/readers/Model.h"
#include "engine/readers/Picture.h"
#include "engine/readers/Sound.h"
#include "tools/packer/Source.h"
#include "tools/tables/TableError.h"
#include "tools/tables/TableWriter.h"

namespace tools {

namespace {

engine::BundleObject ImportPicture(const SourceFile& file) {
    if (!engine::ReadPng(file.bytes, file.path))
        throw ContentError(file.path + ":1: this is no PNG");
    auto filter = file.bundle->Has("points")    ? engine::TextureFilter::Point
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

engine::BundleObject ImportModel(const SourceFile& file) {
    std::optional<engine::ModelData> model = engine::ReadGltf(file.bytes, file.path);
    if (!model)
        throw ContentError(file.path + ":1: this is no glTF model that holds all itself");
    for (const engine::ModelData::Component& component : model->components) {
        const engine::ClassInfo* info = engine::ClassInfo::Find(component.name);
        if (!info || !info->IsA(engine::ClassOf<engine::Component>()))
            throw ContentError(file.path + ":1: there is no component " + component.name);
        for (const auto& [field, value] : component.fields) {
            if (!info->FindField(field))
                throw ContentError(file.path + ":1: " + component.name + " has no field \"" + field + "\"");
        }
    }
    return {file.name, "model", file.bytes};
}

engine::BundleObject ImportMesh(const SourceFile& file) {
    std::optional<engine::ModelData> model = engine::ReadGltf(file.bytes, file.path);
    if (!model || model->meshes.empty())
        throw ContentError(file.path + ":1: this is no glTF model with a mesh");
    return {file.name, "mesh", file.bytes};
}

engine::BundleObject ImportClip(const SourceFile& file) {
    std::optional<engine::ModelData> model = engine::ReadGltf(file.bytes, file.path);
    if (!model || model->clips.empty())
        throw ContentError(file.path + ":1: this is no glTF model with a clip");
    return {file.name, "clip", file.bytes};
}

engine::BundleObject ImportTable(const SourceFile& file) {
    // One writer for all tables of a folder, since they refer to each other.
    static std::mutex mutex;
    static std::map<std::filesystem::path, std::unique_ptr<TableWriter>> writers;
    std::lock_guard lock(mutex);
    std::filesystem::path folder = (file.content / file.path).parent_path();
    std::unique_ptr<TableWriter>& writer = writers[folder];
    if (!writer)
        writer = std::make_unique<TableWriter>(folder);
    return {file.name, "data", writer->Write(file.name)};
}

const Importer g_table(".tsv", ImportTable);
const Importer g_mesh(".mesh.glb", ImportMesh);
const Importer g_clip(".clip.glb", ImportClip);
const Importer g_model(".glb", ImportModel);
const Importer g_picture(".png", ImportPicture);
const Importer g_sound(".ogg", ImportSound);

} // namespace

} // namespace tools
