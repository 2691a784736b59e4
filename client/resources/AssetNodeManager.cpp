/*
 * Ties the unloading of bundles to the number of living template copies. AssetDestroy reports
 * copies by template id, g_byTemplate leads from there to the record, and the count moves through
 * all its dependencies. A count of zero puts a record into g_waiting, which a timer empties one by
 * one.
 */
#include "client/resources/AssetNodeManager.h"

#include <algorithm>
#include <unordered_map>

#include "client/core/time/TimerManager.h"

namespace client {

namespace {

constexpr float secondsBetweenUnloads = 1;

std::vector<AssetData*> g_waiting; // oldest release first
std::unordered_map<uint32_t, AssetData*> g_byTemplate;
std::shared_ptr<Timer> g_timer;

} // namespace

void AssetNodeManager::Init() {
    g_waiting.clear();
    g_byTemplate.clear();
    if (g_timer)
        g_timer->Release();
    g_timer = TimerManager::SP().CreateTimer(false, 0, secondsBetweenUnloads, true);
    g_timer->AddListener([](Timer&, float) { OnTimerUpdate(); });
}

void AssetNodeManager::OnLoadTemplate(SceneObject& templateObject, AssetData& data) {
    // A template registered before keeps its entry and doesn't get a second AssetDestroy, which
    // would count each copy twice.
    if (!g_byTemplate.emplace(templateObject.InstanceId(), &data).second)
        return;
    templateObject.AddComponent<AssetDestroy>()->OriginalID = templateObject.InstanceId();
}

void AssetNodeManager::OnCreateClone(uint32_t templateId) {
    if (auto found = g_byTemplate.find(templateId); found != g_byTemplate.end())
        AddDependNode(*found->second);
}

void AssetNodeManager::OnDestroyClone(uint32_t templateId) {
    if (auto found = g_byTemplate.find(templateId); found != g_byTemplate.end())
        DecDependNode(*found->second);
}

// A dependency reached by two ways is counted twice. DecDependNode walks the same links, so the
// counts match only while DependFiles stays unchanged.
void AssetNodeManager::AddDependNode(AssetData& data) {
    data.AssetNode.AddRefCount();
    for (AssetData* dependency : data.DependFiles)
        AddDependNode(*dependency);
}

void AssetNodeManager::DecDependNode(AssetData& data) {
    if (data.AssetNode.DecRefCount() == 0)
        UnloadAsset2Tick(data);
    for (AssetData* dependency : data.DependFiles)
        DecDependNode(*dependency);
}

void AssetNodeManager::UnloadAsset2Tick(AssetData& data) {
    // Taken out and added again, so a record is in the queue once and its wait starts over.
    if (data.m_isQueuedToUnload)
        std::erase(g_waiting, &data);
    data.m_isQueuedToUnload = true;
    g_waiting.push_back(&data);
}

void AssetNodeManager::RemoveAssetFromTick(AssetData& data) {
    if (data.m_isQueuedToUnload)
        std::erase(g_waiting, &data);
    data.m_isQueuedToUnload = false;
    data.m_unloadWhenUnused = false;
    for (AssetData* dependency : data.DependFiles)
        RemoveAssetFromTick(*dependency);
}

void AssetNodeManager::OnTimerUpdate() {
    if (g_waiting.empty())
        return;
    AssetData& data = *g_waiting.front();
    g_waiting.erase(g_waiting.begin());
    data.m_isQueuedToUnload = false;
    // The record may be in use again or still loading by now. Then it just leaves the queue.
    if (data.Loading == AssetLoadingState::ALT_LoadingFinish && data.AssetNode.CheckUnload())
        data.OnUnload();
}

const std::vector<AssetData*>& AssetNodeManager::Waiting() {
    return g_waiting;
}

DESCRIBE(AssetDestroy) {
    FIELD(OriginalID);
}

} // namespace client
