#include "client/presentation/screen/MaterialPass.h"

#include "client/resources/MaterialAssetMannger.h"

namespace client {

void MaterialPass::TakeShader(uint32_t materialId) {
    if (const Material* asset = MaterialAssetMannger::GetMaterialAsset(materialId))
        CurShader = asset->GetShader();
}

Material* MaterialPass::material() const {
    if (!CurMaterial && CurShader)
        CurMaterial = Material::Make(CurShader.Get());
    return CurMaterial.get();
}

void MaterialPass::Apply(RenderTexture& source, RenderTexture& destination) {
    if (!material())
        return;
    SetValues(*CurMaterial, source);
    DrawImage(source, destination, CurMaterial.get());
}

DESCRIBE(MaterialPass) {
    FIELD(CurShader);
    self.Property<&Self::material>("material");
}

} // namespace client
