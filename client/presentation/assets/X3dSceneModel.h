// A house, a tree, a lamp of the scenery, lit as its record tells.
#pragma once

#include <string>

#include "client/presentation/assets/SceneryPiece.h"
#include "engine/graphics/Renderer.h"

namespace client {

class X3dSceneModel final : public SceneryPiece {
    DESCRIBED(X3dSceneModel, SceneryPiece)

public:
    X3dSceneModel(const MapObject& pData, SceneObject* parent, OnModelLoadDone loadDoneFunction, int cacheCount);

    const MapObject& TheMapObject() const override { return m_mapObjectData; }
    // Loads the thing again, also that of the same number.
    void RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) override;
    void DestroyObject(bool bDestroyAll) override;

    static void InitPool(uint32_t modelId, int cacheCount);
    static SceneObject* CreateObject(uint32_t modelId, SceneObject* templateObject);
    static void Recycle(uint32_t modelId, SceneObject* modelObject);
    static void ClearPool();

private:
    ~X3dSceneModel() override;

    void LoadCompleted(SceneObject* templateObject) override;
    void SetLight();
    void TakeDown();
    static Routine TellAtEndOfFrame(Ref<X3dSceneModel> self, OnModelLoadDone loadDone);

    MapObject m_mapObjectData;
    OnModelLoadDone m_loadDoneCallBack;
    Ref<SceneObject> m_realSceneModel;
    uint32_t m_shownId = 0; // of the instance
};

} // namespace client
