#include "client/resources/MaterialAssetMannger.h"

#include "client/resources/ResourceManager.h"

namespace client {

void MaterialAssetMannger::LoadMaterialAsset(uint32_t id) {
    ResourceManager::LoadObjectAsync(AssetFilePrx::xMaterial + std::to_string(id), nullptr, AssetLoadType::ALT_NONE);
}

Material* MaterialAssetMannger::GetMaterialAsset(uint32_t id) {
    return dynamic_cast<Material*>(ResourceManager::GetAssetObject(AssetFilePrx::xMaterial + std::to_string(id)));
}

DESCRIBE(MaterialAssetMannger) {
    FIELD(Motion_Blur_Effect);
    FIELD(Camera_Blur_Effect);
    FIELD(Water_Wave_Effect);
    METHOD(LoadMaterialAsset);
    METHOD(SetMaterialAsset);
    METHOD(GetMaterialAsset);
}

} // namespace client
