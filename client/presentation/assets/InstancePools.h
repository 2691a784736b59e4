// Used instances of models and effects by number, so that the next one of that number need not be copied anew. They
// wait as authored, with nothing on them.
#pragma once

#include <map>
#include <string>

#include "client/core/pools/PoolManager.h"

namespace client {

class InstancePools {
public:
    // A count below 1 makes no pool. The last one to ask decides how many a pool keeps, or the one who asked for most.
    enum class Size { Latest, Largest };
    explicit InstancePools(Size size) : m_size(size) {}

    void InitPool(uint32_t id, int cacheCount);
    bool HasPool(uint32_t id) const { return m_DicObjPool.contains(id); }

    // Out of the pool, or a new copy; none without a template. Inactive when it was pooled.
    SceneObject* CreateObject(uint32_t id, SceneObject* templateObject);
    // What no pool takes is destroyed.
    void Recycle(uint32_t id, SceneObject* instance, const SceneObject* templateObject);
    // For those who only know the number.
    void RecycleNamed(uint32_t id, SceneObject* instance, const std::string& bundleName);
    // Destroys what the pools hold. They stay.
    void ClearPool();

private:
    Size m_size;
    std::map<uint32_t, XObjectPool> m_DicObjPool;
};

} // namespace client
