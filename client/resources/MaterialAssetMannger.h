// The shared materials of screen and water effects, by number. The boot loads them for the whole run.
#pragma once

#include <cstdint>

#include "client/core/Prelude.h"
#include "engine/graphics/materials/Material.h"

namespace client {

class MaterialAssetMannger {
public:
    static void Describe(ClassBuilder<MaterialAssetMannger>& self);

    static constexpr uint32_t Motion_Blur_Effect = 4011;
    static constexpr uint32_t Camera_Blur_Effect = 4013;
    static constexpr uint32_t Water_Wave_Effect = 4014;

    static void LoadMaterialAsset(uint32_t id);
    // The boot hands over what it has loaded; the bundles keep it already.
    static void SetMaterialAsset(uint32_t id, Material* material) {}
    // Once it is loaded; never loads.
    static Material* GetMaterialAsset(uint32_t id);
};

} // namespace client
