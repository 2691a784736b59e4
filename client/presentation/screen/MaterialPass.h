// What passes over a camera's picture with one shader have in common. As long as there is no shader, the picture stays
// as it is.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/ImagePass.h"

namespace client {

class MaterialPass : public ImagePass {
    DESCRIBED(MaterialPass, ImagePass)

public:
    Ref<Shader> CurShader;
    // Made when it is first asked for, and gone while the pass rests; none without a shader.
    Material* material() const;

    void Apply(RenderTexture& source, RenderTexture& destination) final;
    void OnDisable() override { CurMaterial = nullptr; }

protected:
    // Takes the shader of a material that the boot has loaded (MaterialAssetMannger.h).
    void TakeShader(uint32_t materialId);
    // The values for this picture.
    virtual void SetValues(Material& material, const RenderTexture& source) = 0;

private:
    mutable Owned<Material> CurMaterial;
};

} // namespace client
