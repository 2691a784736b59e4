/*
 * Keeps used scene objects by number and hands them out again in place of fresh copies. InitPool
 * decides whether a number has a pool and how many it keeps; Recycle switches an instance off,
 * restores it after its template and parks it, until CreateObject takes it out again. A number
 * without a pool works too: its instances are copied each time and destroyed after use.
 */
#include "client/presentation/assets/InstancePools.h"

#include "client/core/Helper.h"
#include "client/resources/ResourceManager.h"
#include "engine/animation/Animation.h"

namespace client {

void InstancePools::InitPool(uint32_t id, int cacheCount) {
    if (cacheCount < 1)
        return;
    // An existing pool is left as it is, so its waiting instances survive a new count. After 5 and
    // then 3, Largest keeps 5 and Latest goes down to 3.
    auto [pool, isNew] = m_DicObjPool.try_emplace(id, cacheCount);
    if (m_size == Size::Latest || pool->second.maxCount < cacheCount)
        pool->second.maxCount = cacheCount;
}

SceneObject* InstancePools::CreateObject(uint32_t id, SceneObject* templateObject) {
    auto pool = m_DicObjPool.find(id);
    SceneObject* pooled = pool != m_DicObjPool.end() ? pool->second.Pop() : nullptr;
    return pooled ? pooled : ResourceManager::CloneTemplate(templateObject);
}

void InstancePools::Recycle(uint32_t id, SceneObject* instance, const SceneObject* templateObject) {
    // Whatever hangs below the parking object was recycled before. Pushing it a second time would
    // hand one instance to two users.
    bool isPooled = instance && instance->Parent() == &PoolManager::SP().ParkingObject();
    if (!instance || instance->IsDestroyed() || isPooled)
        return;
    instance->SetActive(false);
    instance->SetParentKeepLocal(nullptr);
    auto pool = m_DicObjPool.find(id);
    bool isKept = pool != m_DicObjPool.end() && pool->second.Count() < pool->second.maxCount && templateObject &&
                  RestoreCopy(*instance, *templateObject);
    if (!isKept) {
        instance->Destroy();
        return;
    }
    // Clips keep the speeds and ways of playing that they were given.
    if (auto* animation = instance->GetComponent<Animation>()) {
        for (ClipState* state : animation->States()) {
            state->speed = 1;
            state->wrap = state->GetClip() ? state->GetClip()->wrap : WrapMode::Once;
        }
    }
    pool->second.Push(instance);
}

void InstancePools::RecycleNamed(uint32_t id, SceneObject* instance, const std::string& bundleName) {
    if (!HasPool(id))
        Helper::LogFormat("no object pool for modle id {0}", id);
    Recycle(id, instance, dynamic_cast<SceneObject*>(ResourceManager::GetAssetObject(bundleName)));
}

void InstancePools::ClearPool() {
    for (auto& [id, pool] : m_DicObjPool) {
        while (SceneObject* instance = pool.Pop())
            instance->Destroy();
        pool.Clear();
    }
}

} // namespace client
