/*
 * Shows one piece of scenery with an instance from pools that all pieces share, kept by model
 * number. The constructor notes where the piece stands and starts the load; LoadCompleted then
 * takes an instance, lights it and has the caller told at the end of the frame. Loading anew and
 * ending both go through TakeDown, which gives the instance back first. A piece whose template is
 * missing, or whose scene is no longer wanted, ends itself.
 */
#include "client/presentation/assets/X3dSceneModel.h"

#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/presentation/assets/InstancePools.h"
#include "client/presentation/assets/Makers.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/CoroutineManager.h"

namespace client {

namespace {

InstancePools g_pools(InstancePools::Size::Latest);

// Loading and giving back must use the same name, so both get it here.
std::string BundleName(uint32_t id) {
    return AssetFilePrx::xSceneModel + std::to_string(id);
}

const ScenePool g_pool(X3dSceneModel::ClearPool);
const Answers g_newSceneryPiece(ask::newSceneryPiece,
                                [](const MapObject& record, SceneObject* parent, SceneryPiece::OnModelLoadDone loadDone,
                                   int cacheCount) -> SceneryPiece* {
                                    return new X3dSceneModel(record, parent, std::move(loadDone), cacheCount);
                                });

} // namespace

X3dSceneModel::X3dSceneModel(const MapObject& pData, SceneObject* parent, OnModelLoadDone loadDoneFunction,
                             int cacheCount)
    : m_mapObjectData(pData), m_loadDoneCallBack(std::move(loadDoneFunction)) {
    m_maxCache = cacheCount;
    m_3dParam.parent = parent;
    m_3dParam.scale = pData.scale;
    m_3dParam.position = pData.position;
    m_3dParam.rotation = pData.rotate;
    InitPool(pData.modelID, cacheCount);
    // Comes last, because LoadCompleted reads m_3dParam and ends a piece that has no parent.
    RefreshDynObject(pData.modelID, nullptr);
}

X3dSceneModel::~X3dSceneModel() = default;

void X3dSceneModel::InitPool(uint32_t modelId, int cacheCount) {
    g_pools.InitPool(modelId, cacheCount);
}

SceneObject* X3dSceneModel::CreateObject(uint32_t modelId, SceneObject* templateObject) {
    return g_pools.CreateObject(modelId, templateObject);
}

void X3dSceneModel::Recycle(uint32_t modelId, SceneObject* modelObject) {
    g_pools.RecycleNamed(modelId, modelObject, BundleName(modelId));
}

void X3dSceneModel::ClearPool() {
    g_pools.ClearPool();
}

void X3dSceneModel::RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) {
    // Before the new number is set and a new template comes, while AssetObject still belongs to
    // the instance that goes back.
    TakeDown();
    Revive();
    m_ID = id;
    // Without a new callback the earlier one stays.
    if (LogicDone)
        _loadDoneEvent = std::move(LogicDone);
    IsValid = true;
    LoadTemplate(BundleName(id));
}

void X3dSceneModel::LoadCompleted(SceneObject* templateObject) {
    if (!templateObject)
        return DestroyObject(true);
    // Kept before the checks below, since DestroyObject hands it to the pool through TakeDown.
    AssetObject = templateObject;
    // The player has left meanwhile.
    if (!m_3dParam.parent || ask::isNeedLoadScene(ask::loadedSceneId(), m_mapObjectData.sceneID)) {
        DestroyObject(true);
        return;
    }
    SceneObject* instance = CreateObject(m_ID, templateObject);
    if (!instance) {
        Helper::LogErrorFormat("load SceneModel failed,{0}", m_ID);
        DestroyObject(true);
        return;
    }
    // Set only together with the instance. m_ID changes as soon as a load is asked for, so it
    // cannot tell to which model the shown instance belongs.
    m_shownId = m_ID;
    m_realSceneModel = instance;
    instance->SetActive(true);
    SelfObject = instance;
    Init3dObject();
    SetLight();
    LoadDone = true;
    if (m_loadDoneCallBack)
        CoroutineManager::StartCoroutine(TellAtEndOfFrame(this, m_loadDoneCallBack));
}

// Takes both by value, as they must outlive the call until the frame ends. If the piece is gone or
// has ended by then, the callback still comes, but with null.
Routine X3dSceneModel::TellAtEndOfFrame(Ref<X3dSceneModel> self, OnModelLoadDone loadDone) {
    co_await EndOfFrame();
    loadDone(self && !self->m_isEnd ? self.Get() : nullptr);
}

// A record with too few entries lights the first renderers, one without any leaves all as they are.
void X3dSceneModel::SetLight() {
    int maps = Drawing::LightMapCount();
    const std::vector<LightMapData>& entries = m_mapObjectData.lightMaps;
    std::vector<Renderer*> renderers = m_realSceneModel->GetComponentsBelow<Renderer>(true);
    for (size_t i = 0; i < std::min(entries.size(), renderers.size()); ++i) {
        int index = entries[i].lightmapIndex;
        // With 3 maps an index of 2 is kept, while 3 or a negative one becomes -1.
        bool isThere = index >= 0 && index < maps;
        renderers[i]->lightMap = isThere ? index : -1;
        // The place is zeroed only if there are no maps and the record covers every renderer. With
        // no maps and 3 entries for 4 renderers, the recorded places are kept.
        renderers[i]->lightMapPlace =
            maps < 1 && entries.size() >= renderers.size() ? Vector4(0) : entries[i].lightmapOff;
    }
}

void X3dSceneModel::TakeDown() {
    g_pools.Recycle(m_shownId, m_realSceneModel.Get(), dynamic_cast<SceneObject*>(AssetObject.Get()));
    // Forgotten at once, so the same instance is not given back twice.
    m_realSceneModel = nullptr;
    SelfObject = nullptr;
    LoadDone = false;
}

void X3dSceneModel::DestroyObject(bool) {
    // LoadCompleted and the owner may both end the piece; only the first call counts.
    if (m_isEnd)
        return;
    TakeDown();
    IsValid = false;
    End();
}

DESCRIBE(SceneryPiece) {}

DESCRIBE(X3dSceneModel) {
    METHOD(InitPool);
    METHOD(CreateObject);
    METHOD(Recycle);
    METHOD(ClearPool);
}

} // namespace client
