// What the game does with a bundle, for the fuzz targets that damage one: everything in it is made, shown and stepped.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/objects/SceneObject.h"

namespace fuzz {

inline void UseBundle(std::span<const uint8_t> bytes) {
    engine::Bundle* bundle = engine::Bundle::Open(bytes, "input");
    if (bundle) {
        bundle->GetAll(engine::ClassOf<engine::Object>());
        for (engine::Object* object : bundle->GetAll(engine::ClassOf<engine::SceneObject>()))
            Copy(static_cast<engine::SceneObject&>(*object));
        for (int i = 0; i < 3; ++i)
            engine::Frame::Step(0.05);
    }
    engine::Scene::Clear();
    engine::Frame::Step(0);
    if (bundle)
        bundle->Unload(true);
    engine::Frame::Step(0);
}

// As the only object of a bundle.
inline void UseObject(const std::string& kind, std::span<const uint8_t> bytes) {
    UseBundle(engine::WriteBundle("input", {{"object", kind, {bytes.begin(), bytes.end()}}}, {}));
}

// The files of a folder with that ending.
inline std::vector<std::string> FilesIn(const std::string& folder, std::string_view ending) {
    std::vector<std::string> files;
    for (const std::string& name : engine::Files::List(folder)) {
        if (name.ends_with(ending))
            files.push_back(engine::Files::ReadText(folder + "/" + name).value_or(""));
    }
    return files;
}

} // namespace fuzz
