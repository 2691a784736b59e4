// Unloads a bundle once nobody needs it: copies of its template count on it and on all that it needs; when the last
// one is gone, the bundle waits in a queue from which at most one is unloaded each second.
#pragma once

#include "client/resources/AssetData.h"
#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace client {

class AssetNodeManager {
public:
    // Starts the queue; once, before any bundle is loaded.
    static void Init();

    // Makes every later copy of the template count on the record. The template itself does not.
    static void OnLoadTemplate(SceneObject& templateObject, AssetData& data);
    static void OnCreateClone(uint32_t templateId);
    static void OnDestroyClone(uint32_t templateId);

    static void AddDependNode(AssetData& data);
    static void DecDependNode(AssetData& data);

    // At the end of the queue, also when it is waiting there already.
    static void UnloadAsset2Tick(AssetData& data);
    // Takes it and all that it needs off the queue.
    static void RemoveAssetFromTick(AssetData& data);
    // Takes one record off the queue and unloads it if nothing needs it by now.
    static void OnTimerUpdate();

    static const std::vector<AssetData*>& Waiting();
};

// Travels with every copy of a registered template.
class AssetDestroy : public Component {
    DESCRIBED(AssetDestroy, Component)

public:
    uint32_t OriginalID = 0; // instance id of the template

    void OnCreate() override { AssetNodeManager::OnCreateClone(OriginalID); }
    void OnDestroy() override { AssetNodeManager::OnDestroyClone(OriginalID); }
};

} // namespace client
