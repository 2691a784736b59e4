#include "client/presentation/screen/MaskEffect.h"

#include <algorithm>

#include "engine/bundles/Bundle.h"
#include "engine/objects/Frame.h"

namespace client {

void MaskEffect::OnStart() {
    Shader* shader = Shader::Find("Custom/MaskEffect");
    if (!shader)
        return;
    UseMaterial = Material::Make(shader);
    MaskTex = Bundle::FindObject<Texture>("Mask"); // packed into the program
    UseMaterial->SetTexture("_MaskTex", MaskTex.Get());
    UseMaterial->SetColor("_Color", JustColor);
    UseMaterial->SetNumber("_Range", Range);
    UseMaterial->SetNumber("_Power", Power);
}

void MaskEffect::Apply(RenderTexture& source, RenderTexture& destination) {
    if (!UseMaterial)
        return;
    CurTime += static_cast<float>(Frame::Delta());
    UseMaterial->SetNumber("_Rate", std::min(CurTime / TotalChangeTime, 1.0f));
    DrawImage(source, destination, UseMaterial.get());
}

DESCRIBE(MaskEffect) {
    FIELD(TotalChangeTime);
    FIELD(JustColor);
    FIELD(Range);
    FIELD(Power);
    self.Field<&Self::CurTime>("CurTime").readOnly = true;
    METHOD(LoadMaterial);
}

} // namespace client
