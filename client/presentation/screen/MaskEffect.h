// Fades a colour in over the camera's picture wherever its mask is dark, each time it is enabled.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/ImagePass.h"

namespace client {

class MaskEffect : public ImagePass {
    DESCRIBED(MaskEffect, ImagePass)

public:
    static inline float TotalChangeTime = 1; // seconds of the fade

    // They count from the first time it is enabled.
    Color JustColor;
    float Range = 1; // how large the mask is; 1 just covers the picture
    float Power = 1; // above 1 leaves more of the picture

    float CurTime = 0; // since it was enabled
    Ref<Texture> MaskTex;
    Owned<Material> UseMaterial;

    void LoadMaterial() {} // it loads by itself

    void Apply(RenderTexture& source, RenderTexture& destination) override;
    void OnStart() override;
    void OnDisable() override { CurTime = 0; }
};

} // namespace client
