// Changes the finished image of its camera by drawing it with a material.
#pragma once

#include "engine/graphics/ImagePass.h"
#include "engine/graphics/materials/Material.h"

namespace tools {

class MaterialPass : public engine::ImagePass {
    DESCRIBED(MaterialPass, engine::ImagePass)

public:
    engine::Ref<engine::Material> material;

    void Apply(engine::RenderTexture& source, engine::RenderTexture& destination) override {
        DrawImage(source, destination, material.Get());
    }
};

} // namespace tools
