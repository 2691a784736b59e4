/*
 * Keeps scene objects for reuse, in named pools that copy a template when they run out, and in
 * XObjectPool, which makes no copies. PoolManager finds the pool by name, SceneObjectPool decides
 * whether an object is kept or destroyed, and PoolManager then parks what was kept. The stacks
 * hold references, so an object destroyed elsewhere stays counted until TakeLast drops it.
 */
#include "client/core/pools/PoolManager.h"

#include <algorithm>

#include "client/core/Helper.h"

namespace client {

namespace {

// The object on top that still exists.
SceneObject* TakeLast(std::vector<Ref<SceneObject>>& stack) {
    while (!stack.empty()) {
        SceneObject* object = stack.back().Get();
        stack.pop_back();
        if (object && !object->IsDestroyed())
            return object;
    }
    return nullptr;
}

} // namespace

SceneObject* CloneWithLife(const SceneObject& original) {
    SceneObject* copy = Copy(original);
    if (!copy->IsActive()) {
        copy->SetActive(true);
        copy->SetActive(false);
    }
    return copy;
}

SceneObjectPool::SceneObjectPool(int poolSize, SceneObject* item, ResetAction resetAction)
    : m_resetAction(std::move(resetAction)), m_maxSize(poolSize), m_Valid(item != nullptr), m_Object(item) {}

SceneObject* SceneObjectPool::Pop() {
    if (!m_Valid)
        return nullptr;
    SceneObject* object = TakeLast(m_objList);
    if (!object && m_Object)
        object = CloneWithLife(*m_Object);
    if (object)
        m_resetAction(*object);
    return object;
}

bool SceneObjectPool::Push(SceneObject* obj) {
    if (!m_Valid || !obj)
        return false;
    // The count is taken before adding: with a size of 2, pushes at counts 0, 1 and 2 are kept and
    // the next object is destroyed.
    if (m_maxSize >= 1 && Count() > m_maxSize) {
        obj->Destroy();
        return false;
    }
    m_objList.push_back(obj);
    return true;
}

void SceneObjectPool::Clear() {
    while (SceneObject* object = TakeLast(m_objList))
        object->Destroy();
    if (m_Object)
        m_Object->Destroy();
    // From here on Pop gives null, and Push returns false and leaves the object alone.
    m_Valid = false;
    m_resetAction = nullptr;
}

SceneObject& PoolManager::ParkingObject() {
    if (!m_poolManager) {
        m_poolManager = SceneObject::Make("PoolManager");
        m_poolManager->SurviveSceneLoads();
    }
    return *m_poolManager;
}

void PoolManager::Park(SceneObject& object) {
    object.SetParentKeepLocal(&ParkingObject());
    object.SetActive(false);
}

SceneObject* PoolManager::MakeParkedCopy(const SceneObject& item) {
    SceneObject* copy = CloneWithLife(item);
    if (copy)
        Park(*copy);
    return copy;
}

bool PoolManager::CreatePool(const std::string& name, int poolSize, int initSize, SceneObject* item,
                             ResetAction resetAction) {
    if (!item)
        return false;
    if (HasPool(name))
        Helper::LogError("has same key to pool manager :" + name);
    if (name.empty() || HasPool(name)) {
        item->Destroy();
        return false;
    }
    // The template is a copy of its own, so Clear can destroy it without touching the caller's
    // item.
    SceneObjectPool pool(poolSize, MakeParkedCopy(*item), std::move(resetAction));
    // A size of 5 with 8 wanted makes 5 copies. A size of 0 makes none at the start, though such a
    // pool has no limit later.
    for (int i = 0; i < std::min(poolSize, initSize); ++i)
        pool.Push(MakeParkedCopy(*item));
    m_ObjectPools.emplace(name, std::move(pool));
    return true;
}

bool PoolManager::CreatePool(const std::string& name, SceneObject* item) {
    return CreatePool(name, DEFAULT_SIZE, 0, item, nullptr);
}

SceneObjectPool* PoolManager::GetPool(const std::string& name) {
    auto found = m_ObjectPools.find(name);
    return found == m_ObjectPools.end() ? nullptr : &found->second;
}

SceneObject* PoolManager::Pop(const std::string& name) {
    SceneObjectPool* pool = GetPool(name);
    if (!pool) {
        Helper::LogError("has no pool named:" + name);
        return nullptr;
    }
    if (!pool->Valid()) {
        Helper::LogError("error pool named:" + name);
        return nullptr;
    }
    SceneObject* object = pool->Pop();
    if (!object)
        Helper::LogError("poolmanager pop a null object in named: " + name);
    return object;
}

// For a new name, CreatePool copies the object as the template, and the object itself then becomes
// the first one kept. With an empty name CreatePool destroys it, so the caller must not use it
// afterwards.
void PoolManager::Push(const std::string& name, SceneObject* obj) {
    if (!obj || (!HasPool(name) && !CreatePool(name, obj)))
        return;
    // Parked after it was accepted, since a full pool has already destroyed the object.
    if (GetPool(name)->Push(obj))
        Park(*obj);
}

void PoolManager::Clear(const std::string& name) {
    SceneObjectPool* pool = GetPool(name);
    if (!pool) {
        Helper::LogError("has no pool named:" + name);
        return;
    }
    // Erasing alone would drop the references and leave the objects under the parking object.
    pool->Clear();
    m_ObjectPools.erase(name);
}

bool XObjectPool::Push(SceneObject* item) {
    if (!item || (maxCount >= 0 && Count() >= maxCount))
        return false;
    // Keeps the placement in the world and does not deactivate the object, unlike Park.
    item->SetParentKeepWorld(&PoolManager::SP().ParkingObject());
    m_cache.push_back(item);
    return true;
}

SceneObject* XObjectPool::Pop() {
    return TakeLast(m_cache);
}

DESCRIBE(PoolManager) {}

} // namespace client
