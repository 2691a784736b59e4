// Pools of scene objects, so that what is shown often is not copied anew each time.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/objects/Callback.h"

namespace client {

using ResetAction = Callback<void(SceneObject& object)>;

// A copy whose components begin their life even if it is inactive.
SceneObject* CloneWithLife(const SceneObject& original);

// Copies of one template. PoolManager keeps them under names.
class SceneObjectPool {
public:
    // A size below 1 is no limit; a pool of any other size keeps one more than that. Without a template it is invalid.
    SceneObjectPool(int poolSize, SceneObject* item, ResetAction resetAction);

    // The last one that was given back, or a new copy; none when the pool is invalid. It is still inactive.
    SceneObject* Pop();
    // False when the pool is full, and the object then destroyed, or invalid.
    bool Push(SceneObject* obj);
    // Destroys everything, the template too.
    void Clear();

    int Count() const { return static_cast<int>(m_objList.size()); }
    bool Valid() const { return m_Valid; }

private:
    std::vector<Ref<SceneObject>> m_objList;
    ResetAction m_resetAction;
    int m_maxSize;
    bool m_Valid;
    Ref<SceneObject> m_Object;
};

// Pools by name. What lies in them waits, inactive, below one object that survives scene loads.
class PoolManager : public XSingleton<PoolManager> {
    DESCRIBED(PoolManager, Object)

public:
    static constexpr int DEFAULT_SIZE = 20;

    PoolManager() { ParkingObject(); }

    void Init() {}

    // The item stays as it is and copies of it are pooled, so many of them at once; it is destroyed when the name is
    // empty or taken.
    bool CreatePool(const std::string& name, int poolSize, int initSize, SceneObject* item, ResetAction resetAction);
    bool CreatePool(const std::string& name, SceneObject* item);
    bool HasPool(const std::string& name) const { return m_ObjectPools.count(name) > 0; }
    SceneObjectPool* GetPool(const std::string& name);

    // Inactive; the caller or the reset action places and shows it.
    SceneObject* Pop(const std::string& name);
    // Without a pool of that name there is one from now on, with this object as its model.
    void Push(const std::string& name, SceneObject* obj);
    // Ends the pool.
    void Clear(const std::string& name);

    // Under which all pooled objects wait.
    SceneObject& ParkingObject();

private:
    SceneObject* MakeParkedCopy(const SceneObject& item);
    void Park(SceneObject& object);

    std::map<std::string, SceneObjectPool> m_ObjectPools;
    Ref<SceneObject> m_poolManager;
};

// A bounded stack of loaded objects of one kind, which survive scene loads and stay as active as they are.
class XObjectPool {
public:
    explicit XObjectPool(int maxCount) : maxCount(maxCount) {}

    // Below 0 there is no limit, 0 keeps nothing.
    int maxCount;

    // False when there is no room: the object is the caller's.
    bool Push(SceneObject* item);
    SceneObject* Pop();
    // Forgets the objects without destroying them.
    void Clear() { m_cache.clear(); }
    int Count() const { return static_cast<int>(m_cache.size()); }

private:
    std::vector<Ref<SceneObject>> m_cache;
};

} // namespace client
