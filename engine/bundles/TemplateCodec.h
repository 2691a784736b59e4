// Templates as bytes: for each component only the fields that differ from a new one, found again by name.
#pragma once

#include "engine/bundles/Bundle.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// Throws a BundleError when a field can't be stored. Assets that it refers to are added to the references.
std::vector<uint8_t> WriteTemplate(const SceneObject& root, const std::string& bundleName,
                                   std::vector<BundleReference>& references);

// The number under which a bundle refers to an asset; it is added to the references when it is new. Throws a
// BundleError when the asset is in no open bundle.
uint32_t ReferenceNumber(const Object& asset, const std::string& bundleName, std::vector<BundleReference>& references);

// Fields that the class no longer has are left out with an error line.
SceneObject* ReadTemplateBytes(std::span<const uint8_t> bytes, BundleContext& context);

} // namespace engine
