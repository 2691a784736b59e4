// How a model is loaded, placed and taken down. What hangs on it is in X3dModelLinks.cpp, its look in X3dModelLook.cpp.
#include "client/presentation/assets/X3dModel.h"

#include "client/core/Helper.h"
#include "client/presentation/assets/ModelTurns.h"
#include "client/resources/Makers.h"
#include "client/resources/ResourceManager.h"

namespace client {

namespace {

constexpr int gameObjectLayer = 9; // Global3dDefine's Layer_GameObject

InstancePools g_pools(InstancePools::Size::Latest);

// Records of bind points, since every model needs one.
ClassPool<XSkeleton>& Skeletons() {
    static ClassPool<XSkeleton> pool(100, 50);
    return pool;
}

// Gates are effects, whose numbers may be those of models, too.
uint32_t PoolId(EBehaviourType type, uint32_t id) {
    // The complement keeps gates and models apart in one map: gate 7 waits under 4294967288, model
    // 7 under 7.
    return type == EBehaviourType::e_BehaviourType_TransPoint ? ~id : id;
}

const ScenePool g_pool(X3dModel::ClearPool);
const Answers
g_model(ask::model, [](uint32_t id, SceneObject* parent, X3dAsset::OnAssetLoadDone loadDone) -> X3dAsset* {
    // As a main player it gets a top object, and hiding it switches only the instance inside. With
    // a count of 0 it asks for no pool.
    return new X3dModel("", id, parent, std::move(loadDone), 0, EBehaviourType::e_BehaviourType_MainPlayer);
});

} // namespace

X3dModel::X3dModel(std::string strName, uint32_t modelId, int cacheCount, EBehaviourType entityType)
    : X3dModel(std::move(strName), modelId, nullptr, nullptr, cacheCount, entityType) {}

X3dModel::X3dModel(std::string strName, uint32_t modelId, OnAssetLoadDone LogicDone, int cacheCount,
                   EBehaviourType entityType)
    : X3dModel(std::move(strName), modelId, nullptr, std::move(LogicDone), cacheCount, entityType) {}

X3dModel::X3dModel(std::string strName, uint32_t modelId, EMountType mountType, OnAssetLoadDone LogicDone,
                   int cacheCount, EBehaviourType entityType)
    : MountType(mountType), m_name(std::move(strName)), m_behaType(entityType) {
    // Layer and pool, and the parent in the constructor below, must be set before the load starts.
    // With the template in memory, LoadCompleted runs inside RefreshDynObject and builds the model
    // from them.
    m_maxCache = cacheCount;
    m_3dParam.layer = gameObjectLayer;
    InitPool(PoolId(entityType, modelId), cacheCount);
    RefreshDynObject(modelId, std::move(LogicDone));
}

X3dModel::X3dModel(std::string strName, uint32_t modelId, SceneObject* parent, OnAssetLoadDone LogicDone,
                   int cacheCount, EBehaviourType entityType)
    : m_name(std::move(strName)), m_behaType(entityType) {
    m_maxCache = cacheCount;
    m_3dParam.layer = gameObjectLayer;
    m_3dParam.parent = parent;
    InitPool(PoolId(entityType, modelId), cacheCount);
    RefreshDynObject(modelId, std::move(LogicDone));
}

X3dModel::~X3dModel() = default;

// --- The instances that wait ---

void X3dModel::InitPool(uint32_t modelId, int cacheCount) {
    g_pools.InitPool(modelId, cacheCount);
}

SceneObject* X3dModel::CreateObject(uint32_t modelId, SceneObject* templateObject) {
    return g_pools.CreateObject(modelId, templateObject);
}

// Takes the number as it stands, without PoolId, and looks for the template among the models. It
// therefore fits models and not gates, whose bundles have another prefix.
void X3dModel::Recycle(uint32_t modelId, SceneObject* modelObject) {
    g_pools.RecycleNamed(modelId, modelObject, AssetFilePrx::xModel + std::to_string(modelId));
}

void X3dModel::ClearPool() {
    g_pools.ClearPool();
}

// --- Loading ---

bool X3dModel::IsPlayer() const {
    return m_behaType == EBehaviourType::e_BehaviourType_MainPlayer ||
           m_behaType == EBehaviourType::e_BehaviourType_OtherPlayer;
}

// Bodies turn and grow inside an object of their own, so that what hangs on it stays upright.
bool X3dModel::HasTopObject() const {
    return IsPlayer() || m_behaType == EBehaviourType::e_BehaviourType_Monster ||
           m_behaType == EBehaviourType::e_BehaviourType_Mount ||
           m_behaType == EBehaviourType::e_BehaviourType_DropItem;
}

std::string X3dModel::BundleName(uint32_t id) const {
    bool isGate = m_behaType == EBehaviourType::e_BehaviourType_TransPoint;
    return (isGate ? AssetFilePrx::xEffect : AssetFilePrx::xModel) + std::to_string(id);
}

void X3dModel::RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) {
    // Also after the end, when m_ID is still the old number: only another one revives the model.
    if (id == m_ID)
        return;
    Revive();
    m_ID = id;
    if (LogicDone)
        _loadDoneEvent = std::move(LogicDone);
    // Each new number starts as visible. Whoever wants the new look hidden calls SetVisible after
    // this.
    m_3dParam.visible = true;
    // The old look stays up while the new one loads, as LoadCompleted takes it down only when the
    // next instance exists. Until then Visible answers with the noted value.
    LoadDone = false;
    IsValid = true;
    LoadTemplate(BundleName(id));
}

void X3dModel::LoadCompleted(SceneObject* templateObject) {
    if (!templateObject) {
        // If an old look still stands, the model stays valid and goes on showing it, though m_ID
        // is already the new number.
        IsValid = m_realModel != nullptr; // who waits for the first look sees that none will come
        return;
    }
    // The template is there, but the model's turn is not. When it comes, the load is asked for
    // again; the model has left the line by then, so that answer passes this check. m_ID is read
    // only at that time, so the newest number is the one shown.
    if (ModelTurns::Waits(*this))
        return ModelTurns::StandInLine(*this, [this] { LoadTemplate(BundleName(m_ID)); });
    uint32_t poolId = PoolId(m_behaType, m_ID);
    SceneObject* instance = CreateObject(poolId, templateObject);
    if (!instance) {
        Helper::LogErrorFormat("load Model failed,{0}", m_ID);
        return;
    }
    // Must come before AssetObject and m_poolId change, since the old instance goes back to the
    // pool by their old values. With 12 on show and 15 loaded, m_ID is already 15 while m_poolId
    // is still 12. It also comes after the new instance was made, so that a failed copy leaves the
    // old look standing.
    TakeDownLook();
    AssetObject = templateObject;
    m_poolId = poolId;
    instance->SetActive(true);
    HandleModel(*instance);
}

// Where the old look stood, the new one will. What was hung before the first one, or outlived one that went with its
// scene, may be gone or elsewhere by now.
void X3dModel::TakeDownLook() {
    Position(); // each notes how it stands now
    Direction();
    Parent();
    Layer();
    // What hangs on the model has to be off before the instance is recycled, or it would be parked
    // or destroyed along with it. HandleModel hangs it on again.
    DetachChildObject(false);
    DetachChildModel();
    RecycleModel();
}

void X3dModel::RecycleModel() {
    // Comes first, while the instance and the list of its renderers are still at hand.
    SetMaterial(EXRayMatType::EXRayMatType_None);
    m_xrayType = EXRayMatType::EXRayMatType_None; // also when the look went with its scene
    m_renderList.clear();
    if (m_skeleton)
        m_skeleton->OnDestory();
    if (m_waiting)
        m_waiting->Destroy();
    m_waiting = nullptr;
    if (m_realModel)
        g_pools.Recycle(m_poolId, m_realModel.Get(), dynamic_cast<SceneObject*>(AssetObject.Get()));
    m_realModel = nullptr;
    m_animation = nullptr;
    m_charCtrl = nullptr;
    m_behaviour = nullptr;
}

// Builds the model around a new instance. It first settles which object stands for the model,
// because Init3dObject and the skeleton work on SelfObject: the top object for kinds that have
// one, otherwise the instance itself. Then it gathers the components, hangs children and carriers
// on again, starts the clip and calls back last, when everything is in place.
void X3dModel::HandleModel(SceneObject& instance) {
    m_realModel = &instance;
    if (HasTopObject()) {
        if (!m_topObject)
            m_topObject = SceneObject::Make(m_name);
        SelfObject = m_topObject;
    } else {
        if (m_topObject) // it was of another kind before
            m_topObject->Destroy();
        m_topObject = nullptr;
        instance.SetName(m_name);
        SelfObject = &instance;
    }
    Init3dObject();
    if (m_topObject) {
        instance.SetParentKeepLocal(m_topObject.Get());
        // Whatever place and turn the copy brought along are dropped here. Inside the top object
        // it stands at the origin and unturned, and the top object alone holds the place in the
        // scene.
        instance.SetLocalPosition(Vector3(0));
        instance.SetLocalRotation(Quaternion(1, 0, 0, 0));
    }
    m_animation = instance.GetComponent<Animation>();
    m_charCtrl = instance.GetComponent<CapsuleCollider>();
    if (!m_skeleton)
        m_skeleton = Skeletons().Pop();
    m_skeleton->Init(*SelfObject, instance, m_charCtrl.Get(), m_behaType);
    // Angles that were set by SetModelDirection are put on each new instance. Without them the
    // instance's own are noted, which are 0 below a top object.
    if (m_isRotChanged)
        instance.SetLocalEuler(m_modelRotation);
    else
        m_modelRotation = instance.LocalEuler();
    ReAddXBehaviour();
    instance.SetLayerOfAll(m_3dParam.layer);
    CaptureLook();

    ReSyncChildSkeleton();
    ReAttachChildObject();
    ReAttachChildModel();
    ReAttachFatherModel();
    ReSyncFatherSkeleton();
    // A player is hidden by its instance while the top object stays on, so its points have to be
    // hidden separately.
    if (IsPlayer() && !instance.IsActive())
        m_skeleton->ShowPoints(false);
    LoadDone = true;
    // Clip and speed outlast a change of look, but the new instance has not been told of them yet.
    PlayAnimation(CurAnimName, CurAnimSpeed, false);
    // Emptied before the call, so that it runs once, and a callback set meanwhile for another
    // number stays.
    std::exchange(_loadDoneEvent, nullptr)(this);
}

// Forgets what a revived model must not take over: the clip, the set angles and the links in both
// directions. It only empties the lists, so OnModelDestroy detaches the children first. As
// m_isRotChanged is false again, the next instance brings its own angles.
void X3dModel::Clear() {
    CurAnimName = LastAnimName = EAnimName::Idle;
    m_isRotChanged = false;
    m_obList.clear();
    m_modelList.clear();
    m_childSkeleton.clear();
    m_fatherSkeleton.clear();
}

// The argument decides about the objects hung on the model: true destroys them except for cameras,
// false only lets them off. The model itself ends either way.
void X3dModel::DestroyObject(bool bDestroyAll) {
    if (m_isEnd)
        return;
    DestroyEffects();
    if (!bDestroyAll) {
        DetachChildObject(true);
    } else {
        // The list is moved out first, so that nothing a dying child does to m_obList disturbs the
        // loop. OnModelDestroy then finds no hung objects left.
        for (const ChildObject& child : std::exchange(m_obList, {})) {
            if (!IsHeld(child))
                continue;
            // A camera outlives the model: it is taken off and stays where it is in the world.
            if (child.isCamera)
                child.go->SetParentKeepWorld(nullptr);
            else
                child.go->Destroy();
        }
    }
    OnModelDestroy(true);
}

// Does the last part of the end. Without forceClear it takes the way through DestroyObject(true),
// which removes effects and hung objects and comes back here with true. Called with true directly,
// it skips that and only detaches what hangs on the model.
void X3dModel::OnModelDestroy(bool forceClear) {
    if (!forceClear)
        return DestroyObject(true);
    if (m_isEnd)
        return;
    DetachChildObject(true);
    DetachChildModel();
    // The instance has to leave the top object before that is destroyed below, or it would go with
    // it instead of back to the pool. The skeleton is handed back later still, since RecycleModel
    // calls it.
    RecycleModel();
    Clear();
    if (m_topObject)
        m_topObject->Destroy();
    m_topObject = nullptr;
    if (m_skeleton)
        Skeletons().Push(std::exchange(m_skeleton, nullptr));
    SelfObject = nullptr;
    LoadDone = false;
    IsValid = false;
    End();
}

// --- Its place ---

void X3dModel::SetName(const std::string& name) {
    m_name = name;
    if (SelfObject)
        SelfObject->SetName(name);
}

// Reads the instance rather than the top object, and notes the angles so that there is an answer
// without a look, too.
Vector3 X3dModel::ModelDirection() const {
    if (m_realModel)
        m_modelRotation = m_realModel->LocalEuler();
    return m_modelRotation;
}

void X3dModel::SetModelDirection(const Vector3& degrees) {
    // Angles equal to the noted ones leave m_isRotChanged as it is. Setting 0 on a new model
    // before its load therefore keeps the turn that its instance brings.
    if (degrees == m_modelRotation)
        return;
    m_modelRotation = degrees;
    m_isRotChanged = true;
    if (m_realModel)
        m_realModel->SetLocalEuler(degrees);
}

// Before the load is done, this is what was asked for. Afterwards a player is as visible as its
// instance, since its top object is not switched.
bool X3dModel::Visible() const {
    if (!LoadDone)
        return m_3dParam.visible;
    return IsPlayer() && m_realModel ? m_realModel->IsActive() : X3dAsset::Visible();
}

void X3dModel::SetVisible(bool visible) {
    // Read before the switch, so that the clip starts again only when the model goes from hidden
    // to shown. Showing a visible model again leaves its clip running.
    bool wasVisible = Visible();
    if (IsPlayer() && m_realModel) {
        m_3dParam.visible = visible;
        m_realModel->SetActive(visible);
        if (m_skeleton)
            m_skeleton->ShowPoints(visible);
    } else {
        X3dAsset::SetVisible(visible);
    }
    if (visible && !wasVisible)
        PlayAnimation(CurAnimName, CurAnimSpeed, false);
}

// The scale goes to the instance and not to the top object. It is noted as well, because Radius
// reckons with it.
void X3dModel::SetScale(const Vector3& scale) {
    m_3dParam.scale = scale;
    if (m_realModel)
        m_realModel->SetLocalScale(scale);
}

// --- Touch ---

void X3dModel::ReAddXBehaviour() {
    // The component sits on the instance, so each new look needs its listener again. m_listener
    // keeps it from one look to the next.
    m_behaviour = m_realModel->GetOrAddComponent<XBehaviour>();
    if (IBehaviourListener* listener = m_listener.Get()) {
        m_behaviour->BehaType = m_behaType;
        m_behaviour->AddListener(listener);
    }
}

void X3dModel::AddBehaviourListener(EBehaviourType type, IBehaviourListener* listener) {
    // Noted even while there is no look: ReAddXBehaviour passes it on as soon as an instance
    // stands.
    m_listener = listener;
    if (!m_behaviour)
        return;
    m_behaviour->BehaType = type;
    m_behaviour->AddListener(listener);
}

void X3dModel::AddListeningObject(EBehaviourType type, Object* listener) {
    // An object that is no IBehaviourListener arrives as none.
    AddBehaviourListener(type, dynamic_cast<IBehaviourListener*>(listener));
}

// Selects the model as a touch would: the one selected before is told that it lost the selection,
// then this one gets the touch and becomes LastBehaviour. Without a look only CurBehaviour
// changes, to none, and the earlier selection stays.
void X3dModel::ManualTouch() {
    XBehaviour::CurBehaviour = m_behaviour;
    if (!m_behaviour)
        return;
    if (XBehaviour::LastBehaviour && XBehaviour::LastBehaviour != m_behaviour)
        XBehaviour::LastBehaviour->OnCancelSelect();
    if (!m_behaviour) // whoever was left has ended this one
        return;
    m_behaviour->WeOnTouchDown(Vector3(0));
    XBehaviour::LastBehaviour = m_behaviour;
}

// The wait runs on the behaviour of the instance. Without a look `fun` is dropped and never
// called.
void X3dModel::InvokeFunction(float time, Callback<void()> fun) {
    if (m_behaviour)
        m_behaviour->InvokeBack(time, std::move(fun));
}

float X3dModel::Radius() const {
    // The collider's radius is scaled by x alone: 0.5 at a scale of 2 gives 1. Without a collider,
    // as before the first load, it is 0.
    return m_charCtrl ? m_charCtrl->Radius() * m_3dParam.scale.x : 0;
}

DESCRIBE(EffectHandle) {
    METHOD(FollowToModel);
    METHOD(OnEffectDestroy);
}

DESCRIBE(X3dModel) {
    using Done = OnAssetLoadDone;
    self.Constructor<std::string, uint32_t, int, EBehaviourType>();
    self.Constructor<std::string, uint32_t, Done, int, EBehaviourType>();
    self.Constructor<std::string, uint32_t, SceneObject*, Done, int, EBehaviourType>();
    self.Constructor<std::string, uint32_t, EMountType, Done, int, EBehaviourType>();
    METHOD(OnModelDestroy);
    METHOD(InitPool);
    METHOD(Recycle);
    METHOD(CreateObject);
    METHOD(ClearPool);
    FIELD(NormalSpawnInterval);
    FIELD(MonsterMaxCacheSize);
    PROPERTY(Name, Name, SetName);
    PROPERTY(ModelDirection, ModelDirection, SetModelDirection);
    PROPERTY(ModelBehaType, ModelBehaType, SetModelBehaType);
    PROPERTY(XRayType, XRayType, SetMaterial);
    FIELD(LastCurWrapMode);
    self.Property<&Self::RealModel>("RealModel");
    self.Property<&Self::RenderList>("RenderList");
    FIELD(MountType).readOnly = true;
    FIELD(CurAnimName).readOnly = true;
    FIELD(LastAnimName).readOnly = true;
    FIELD(CurAnimSpeed).readOnly = true;
    FIELD(CurAnimNameStr).readOnly = true;

    METHOD(GetSkeleton);
    // An overloaded method has no single address, so each form is picked by its signature and gets
    // a line of its own.
    OVERLOAD(AttachGameObject, void(Self::*)(ESkeleton, SceneObject*, const Vector3&, const Vector3&));
    OVERLOAD(AttachGameObject, void(Self::*)(ESkeleton, SceneObject*));
    METHOD(SyncChildObject);
    METHOD(Attach3dModel);
    METHOD(SyncSkeleton);
    OVERLOAD(Attach3dEffect, void(Self::*)(ESkeleton, EffectHandle*, const Vector3&, const Vector3&));
    OVERLOAD(Attach3dEffect, void(Self::*)(ESkeleton, uint32_t, const Vector3&, const Vector3&));
    METHOD(Delete3dEffect);
    METHOD(AttachShow3dEffect);
    METHOD(Hide3dEffect);
    METHOD(AttachCamera);
    self.Property<&Self::IsMainCameraAttach>("IsMainCameraAttach");
    METHOD(PlayAnimation);
    METHOD(StopAnimation);
    METHOD(GetAnimaTime);
    METHOD(SetAnimaTime);
    METHOD(AnimLength);
    METHOD(GetAnimClip);
    METHOD(GetAnimation);
    METHOD(AnimationRate);
    METHOD(LuaPlayAnimation);
    METHOD(PlayLoopAnimation);
    METHOD(StopLoopAnimation);
    METHOD(DelayPlayAnim);
    METHOD(ChangeMatColor);
    METHOD(FadeOut);
    METHOD(HoverIn);
    METHOD(HoverOut);
    FIELD(HoverColor);
    METHOD(ReSetSkeletonScale);
    // Scripts call this by the name AddBehaviourListener, but reach the form that takes a plain
    // Object and casts it.
    self.Method<&Self::AddListeningObject>("AddBehaviourListener");
    METHOD(ManualTouch);
    METHOD(InvokeFunction);
    METHOD(Radius);
    METHOD(InitXRayMaterial);
    METHOD(InitSelectMaterial);
    METHOD(InitAdditiveScrollMaterial);
    METHOD(InitNoAlphaGrayMat);
    METHOD(InitShenQiNormalMat);
    METHOD(InitShenQiEffGrayMat);
    METHOD(InitShenQiEffNormalMat);
    METHOD(InitAvatarNormalMat);
    METHOD(GetAdditiveScrollMaterial);
    METHOD(GetNoAlphaGrayMat);
    METHOD(GetShenQiNormalMat);
    METHOD(GetShenQiEffGrayMat);
    METHOD(GetShenQiEffNormalMat);
    METHOD(GetAvatarNormalMat);
}

DESCRIBE_ENUM(EMountType) {
    MEMBER(eMountZuo);
    MEMBER(eMountFei);
    MEMBER(eMountZhan);
}

DESCRIBE_ENUM(EXRayMatType) {
    MEMBER(EXRayMatType_None);
    MEMBER(EXRayMatType_Original);
    MEMBER(EXRayMatType_MainPlayer);
    MEMBER(EXRayMatType_MainPlayerWeapon);
    MEMBER(EXRayMatType_Select);
    MEMBER(EXRayMatType_Hit);
    MEMBER(EXRayMatType_Num);
}

} // namespace client
