// A thing that neither moves nor carries anything: a ring on the ground, a weapon in a window. Who frees it is told at
// SelfOwnedAsset.
#pragma once

#include "client/presentation/assets/SelfOwnedAsset.h"

namespace client {

class X3dItemModel final : public SelfOwnedAsset {
    DESCRIBED(X3dItemModel, SelfOwnedAsset)

public:
    X3dItemModel(std::string strName, uint32_t modelId, int cacheCount);
    X3dItemModel(std::string strName, uint32_t modelId, OnAssetLoadDone LogicDone, int cacheCount);
    X3dItemModel(std::string strName, uint32_t modelId, SceneObject* parent, OnAssetLoadDone LogicDone, int cacheCount);

    // Calls back once it stands, never when it can't be loaded.
    void RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) override;
    void DestroyObject(bool bDestroyAll) override;

    // Below its parent, in degrees. Set before the load it does not turn the thing.
    Vector3 ModelDirection() const;
    void SetModelDirection(const Vector3& degrees);
    void ChangeMaterial(const Color& col);
    void ChangScale(float range);

    static void InitPool(uint32_t modelId, int cacheCount);
    static SceneObject* CreateObject(uint32_t modelId, SceneObject* templateObject);
    static void Recycle(uint32_t modelId, SceneObject* modelObject);
    static void ClearPool();

private:
    ~X3dItemModel() override;

    void LoadCompleted(SceneObject* templateObject) override;
    void TakeDown();

    std::string m_name;
    Ref<SceneObject> m_realItemModel;
    uint32_t m_shownId = 0; // of the instance
    mutable Vector3 m_modelRotation{0};
};

} // namespace client
