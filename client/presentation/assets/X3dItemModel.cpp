/*
 * Shows one thing by its number and takes it down again. The constructors set up the pool and
 * start the load through RefreshDynObject; LoadCompleted then gets an instance from the pools that
 * all item models share, places it and calls back. TakeDown gives the instance back but keeps its
 * place for the next number, and DestroyObject ends the handle after that.
 */
#include "client/presentation/assets/X3dItemModel.h"

#include "client/core/Helper.h"
#include "client/presentation/assets/InstancePools.h"
#include "client/resources/ResourceManager.h"
#include "engine/graphics/Renderer.h"

namespace client {

namespace {

InstancePools g_pools(InstancePools::Size::Latest);

std::string BundleName(uint32_t id) {
    return AssetFilePrx::xItem + std::to_string(id);
}

const ScenePool g_pool(X3dItemModel::ClearPool);

} // namespace

X3dItemModel::X3dItemModel(std::string strName, uint32_t modelId, int cacheCount)
    : X3dItemModel(std::move(strName), modelId, nullptr, nullptr, cacheCount) {}

X3dItemModel::X3dItemModel(std::string strName, uint32_t modelId, OnAssetLoadDone LogicDone, int cacheCount)
    : X3dItemModel(std::move(strName), modelId, nullptr, std::move(LogicDone), cacheCount) {}

X3dItemModel::X3dItemModel(std::string strName, uint32_t modelId, SceneObject* parent, OnAssetLoadDone LogicDone,
                           int cacheCount)
    : m_name(std::move(strName)) {
    // Parent and pool have to be set before the load starts. With the template in memory,
    // LoadCompleted runs inside RefreshDynObject and needs both.
    m_maxCache = cacheCount;
    m_3dParam.parent = parent;
    InitPool(modelId, cacheCount);
    RefreshDynObject(modelId, std::move(LogicDone));
}

X3dItemModel::~X3dItemModel() = default;

void X3dItemModel::InitPool(uint32_t modelId, int cacheCount) {
    g_pools.InitPool(modelId, cacheCount);
}

SceneObject* X3dItemModel::CreateObject(uint32_t modelId, SceneObject* templateObject) {
    return g_pools.CreateObject(modelId, templateObject);
}

void X3dItemModel::Recycle(uint32_t modelId, SceneObject* modelObject) {
    g_pools.RecycleNamed(modelId, modelObject, BundleName(modelId));
}

void X3dItemModel::ClearPool() {
    g_pools.ClearPool();
}

void X3dItemModel::RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) {
    // This holds after the end, too: m_ID stays, so only another number brings the handle back.
    if (id == m_ID)
        return;
    // The old instance goes at once, and nothing is shown until the new one is loaded. X3dModel
    // keeps its old look that long.
    TakeDown();
    Revive();
    m_ID = id;
    if (LogicDone)
        _loadDoneEvent = std::move(LogicDone);
    IsValid = true;
    LoadTemplate(BundleName(id));
}

void X3dItemModel::LoadCompleted(SceneObject* templateObject) {
    // A failed load calls nobody back and does not end the handle. It stays without an instance
    // until it is given another number or destroyed.
    if (!templateObject)
        return;
    SceneObject* instance = CreateObject(m_ID, templateObject);
    if (!instance) {
        Helper::LogErrorFormat("load SceneModel failed,{0}", m_ID);
        DestroyObject(true);
        return;
    }
    AssetObject = templateObject;
    m_shownId = m_ID;
    m_realItemModel = instance;
    instance->SetActive(true);
    SelfObject = instance;
    Init3dObject();
    LoadDone = true;
    // Taken out before the call, so it runs once, and a callback that it sets itself by asking for
    // another number is not lost.
    if (OnAssetLoadDone loadDone = std::exchange(_loadDoneEvent, nullptr))
        loadDone(this);
}

// What it knows of its place stays, for the next number.
void X3dItemModel::TakeDown() {
    Position(); // each notes how it stands now
    Direction();
    Parent();
    Layer();
    // AssetObject is still the template that this instance was copied from, which the pool needs
    // to restore it. Without an instance Recycle does nothing.
    g_pools.Recycle(m_shownId, m_realItemModel.Get(), dynamic_cast<SceneObject*>(AssetObject.Get()));
    m_realItemModel = nullptr;
    SelfObject = nullptr;
    LoadDone = false;
}

// Nothing hangs on such a thing, so both values of the argument do the same. A second call returns
// at once.
void X3dItemModel::DestroyObject(bool) {
    if (m_isEnd)
        return;
    TakeDown();
    IsValid = false;
    End();
}

Vector3 X3dItemModel::ModelDirection() const {
    // While the instance stands, its own angles are read and noted. Afterwards the answer is what
    // was last read or set.
    if (m_realItemModel)
        m_modelRotation = m_realItemModel->LocalEuler();
    return m_modelRotation;
}

void X3dItemModel::SetModelDirection(const Vector3& degrees) {
    if (degrees == m_modelRotation)
        return;
    m_modelRotation = degrees;
    if (m_realItemModel)
        m_realItemModel->SetLocalEuler(degrees);
}

void X3dItemModel::ChangeMaterial(const Color& col) {
    auto* renderer = m_realItemModel ? m_realItemModel->GetComponent<Renderer>() : nullptr;
    if (Material* material = renderer ? renderer->OwnMaterial() : nullptr)
        material->SetMainColor(col);
}

// One factor for all three axes. It is not noted, so the instance of the next number does not get
// it from here.
void X3dItemModel::ChangScale(float range) {
    if (m_realItemModel)
        m_realItemModel->SetLocalScale(Vector3(range));
}

DESCRIBE(X3dItemModel) {
    self.Constructor<std::string, uint32_t, int>();
    self.Constructor<std::string, uint32_t, OnAssetLoadDone, int>();
    self.Constructor<std::string, uint32_t, SceneObject*, OnAssetLoadDone, int>();
    PROPERTY(ModelDirection, ModelDirection, SetModelDirection);
    METHOD(ChangeMaterial);
    METHOD(ChangScale);
    METHOD(InitPool);
    METHOD(CreateObject);
    METHOD(Recycle);
    METHOD(ClearPool);
}

} // namespace client
