// One animated model of the scene: a body, a weapon, wings, a mount. It can be placed, hung on others and animated as
// soon as it is made; what needs its object is applied when that has been loaded.
//
//     Ref<X3dModel> body = new X3dModel("guard", 501, 0, EBehaviourType::e_BehaviourType_Npc);
//     body->SetPosition(place);
//     body->PlayAnimation(EAnimName::Run, 1, false);
//
// Who frees it is told at SelfOwnedAsset. Asked for another number, it keeps its old look until the new one stands, and
// is a handle that loads meanwhile; the newest number wins. What hangs on its points moves over.
#pragma once

#include <array>
#include <optional>

#include "client/core/pools/ObjectPool.h"
#include "client/presentation/assets/EffectHandle.h"
#include "client/presentation/assets/InstancePools.h"
#include "client/presentation/assets/XAnimationManager.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"

namespace client {

// How a rider sits on a mount.
enum class EMountType { eMountZuo, eMountFei, eMountZhan };

// Special ways to draw a model.
enum class EXRayMatType {
    EXRayMatType_None = 0,
    EXRayMatType_Original = 1,
    EXRayMatType_MainPlayer = 2,       // shines through what stands in front
    EXRayMatType_MainPlayerWeapon = 3, // the same, with its unbending parts
    EXRayMatType_Select = 4,
    EXRayMatType_Hit = 5, // only noted
    EXRayMatType_Num = 6
};

class X3dModel final : public SelfOwnedAsset {
    DESCRIBED(X3dModel, SelfOwnedAsset)

public:
    // So many used instances of that number wait for the next one. What is loaded already is there, and told, before
    // the constructor returns.
    X3dModel(std::string strName, uint32_t modelId, int cacheCount, EBehaviourType entityType);
    X3dModel(std::string strName, uint32_t modelId, OnAssetLoadDone LogicDone, int cacheCount,
             EBehaviourType entityType);
    X3dModel(std::string strName, uint32_t modelId, SceneObject* parent, OnAssetLoadDone LogicDone, int cacheCount,
             EBehaviourType entityType);
    X3dModel(std::string strName, uint32_t modelId, EMountType mountType, OnAssetLoadDone LogicDone, int cacheCount,
             EBehaviourType entityType);

    // Calls back once the new look stands; never when it can't be loaded, or the model ends before.
    void RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) override;
    // With `bDestroyAll`, what hangs on it goes, too; else it falls to the scene's root.
    void DestroyObject(bool bDestroyAll) override;
    // Forced, what hangs on it stays as it is.
    void OnModelDestroy(bool forceClear);

    const std::string& Name() const { return m_name; }
    void SetName(const std::string& name);
    SceneObject* RealModel() const { return LoadDone ? m_realModel.Get() : nullptr; }
    // Of the instance in its own object, in degrees.
    Vector3 ModelDirection() const;
    void SetModelDirection(const Vector3& degrees);
    // A hidden player takes along what hangs on his points. Shown again, a model plays its clip again.
    bool Visible() const override;
    void SetVisible(bool visible) override;
    Vector3 Scale() const override { return m_3dParam.scale; }
    void SetScale(const Vector3& scale) override;

    std::vector<Ref<Renderer>> RenderList() const;

    EBehaviourType ModelBehaType() const { return m_behaType; }
    void SetModelBehaType(EBehaviourType type) { m_behaType = type; }

    WrapMode LastCurWrapMode = WrapMode::Once; // of the clip that PlayLoopAnimation changed
    EMountType MountType = EMountType::eMountZuo;
    EAnimName CurAnimName = EAnimName::Idle;
    EAnimName LastAnimName = EAnimName::Idle;
    float CurAnimSpeed = 1;
    std::string CurAnimNameStr; // the clip that PlayLoopAnimation made a loop

    // --- The instances that wait ---
    static constexpr float NormalSpawnInterval = 0.2f; // both for scripts
    static constexpr int MonsterMaxCacheSize = 15;
    static void InitPool(uint32_t modelId, int cacheCount);
    static SceneObject* CreateObject(uint32_t modelId, SceneObject* templateObject);
    static void Recycle(uint32_t modelId, SceneObject* modelObject);
    static void ClearPool();

    // --- What hangs on its points. All of it can be hung before the model is there, and is unseen until then; it
    // moves to the next look. Rotations are degrees. ---
    struct ChildObject {
        ESkeleton Ske;
        Ref<SceneObject> go;
        Vector3 localPosition;
        Vector3 localRotation;
        Ref<SceneObject> holder; // under which it was put; one that hangs elsewhere by now is no longer ours
        bool isCamera = false;   // outlives the model
    };
    struct ChildModel {
        ESkeleton srcSke;
        Ref<X3dModel> tgtModel;
        ESkeleton tgtSke;
    };
    struct BindSkeleton {
        Ref<X3dModel> model;
        ESkeleton ske;
    };

    SceneObject* GetSkeleton(ESkeleton ske) const;
    void AttachGameObject(ESkeleton ske, SceneObject* go, const Vector3& localPosition, const Vector3& localRotation);
    void AttachGameObject(ESkeleton ske, SceneObject* go) { AttachGameObject(ske, go, Vector3(0), Vector3(0)); }
    // Takes over what hangs on a point of another model.
    void SyncChildObject(X3dModel* tgtModel, ESkeleton tgtSke, ESkeleton selfSke);
    void Attach3dModel(ESkeleton srcSke, X3dModel* tgtModel, ESkeleton tgtSke);
    // Puts a point of its own where that of the other model stands, now and after each load of either.
    void SyncSkeleton(X3dModel* tgtModel, ESkeleton ske);

    // They go with the model. By number, one that is there already is not made again.
    void Attach3dEffect(ESkeleton ske, EffectHandle* effect, const Vector3& localPosition,
                        const Vector3& localRotation);
    void Attach3dEffect(ESkeleton ske, uint32_t effectId, const Vector3& localPosition, const Vector3& localRotation);
    void Delete3dEffect(uint32_t effectId);
    void AttachShow3dEffect(ESkeleton ske, uint32_t effectId, const Vector3& localPosition,
                            const Vector3& localRotation);
    void Hide3dEffect(uint32_t effectId);

    // Looks at the point from there. It falls to the scene's root when the model goes.
    bool AttachCamera(ESkeleton ske, const Vector3& localPosition, SceneObject* camera);
    bool IsMainCameraAttach() const;

    // --- Clips ---
    void PlayAnimation(EAnimName name, float fSpeed, bool bIsPush);
    void StopAnimation();
    // In seconds, of that clip or else of the one that plays.
    float GetAnimaTime(EAnimName eName) const;
    void SetAnimaTime(EAnimName eName, float fTime);
    float AnimLength(EAnimName eName) const;
    Clip* GetAnimClip(EAnimName eName) const;
    Animation* GetAnimation() const { return m_animation.Get(); }
    float AnimationRate() const { return 0; }
    void LuaPlayAnimation(const std::string& animName, float fSpeed);
    void PlayLoopAnimation(const std::string& animName, float fSpeed);
    void StopLoopAnimation();
    // When an event of the clip that plays asks for it; the time is not used.
    void DelayPlayAnim(float time, EAnimName eName, float speed, bool isPush);

    // --- Its look. Colours count for what hangs on it, too, and only once it is there. ---
    void ChangeMatColor(const Color& color); // white is the colour with which it was loaded
    void FadeOut(float alphaValue);          // takes this much off the opacity
    void HoverIn();
    void HoverOut();
    Color HoverColor{1, 1, 1, 1};
    EXRayMatType XRayType() const { return m_xrayType; }
    void SetMaterial(EXRayMatType type);
    EXRayMatType LastMatType = EXRayMatType::EXRayMatType_Original;
    void ReSetSkeletonScale(float scale);

    // --- Touch ---
    void AddBehaviourListener(EBehaviourType type, IBehaviourListener* listener);
    // As if a finger had touched it.
    void ManualTouch();
    void InvokeFunction(float time, Callback<void()> fun);
    float Radius() const;

    // --- Materials that the boot has loaded, for scripts and windows ---
    static void InitXRayMaterial(Material* material);
    static void InitSelectMaterial(Material* material);
    static void InitAdditiveScrollMaterial(Material* material);
    static void InitNoAlphaGrayMat(Material* material);
    static void InitShenQiNormalMat(Material* material);
    static void InitShenQiEffGrayMat(Material* material);
    static void InitShenQiEffNormalMat(Material* material);
    static void InitAvatarNormalMat(Material* material);
    static Material* GetAdditiveScrollMaterial();
    static Material* GetNoAlphaGrayMat();
    static Material* GetShenQiNormalMat();
    static Material* GetShenQiEffGrayMat();
    static Material* GetShenQiEffNormalMat();
    static Material* GetAvatarNormalMat();

private:
    ~X3dModel() override;

    std::string BundleName(uint32_t id) const;
    bool IsPlayer() const;
    bool HasTopObject() const;

    // --- Loading ---
    void LoadCompleted(SceneObject* templateObject) override;
    void TakeDownLook();
    void RecycleModel();
    void HandleModel(SceneObject& instance);
    void CaptureLook();
    void ReAddXBehaviour();
    // For scripts; others than those that can listen are none.
    void AddListeningObject(EBehaviourType type, Object* listener);
    void Clear();

    // --- Links ---
    bool HasSkeleton() const { return m_skeleton != nullptr; }
    SceneObject& Holder(ESkeleton ske) const;
    void Hang(ChildObject& child);
    void DetachChildObject(bool delChild);
    void ReAttachChildObject();
    void ReparentChild(const ChildModel& link);
    bool IsHeld(const ChildModel& link) const;
    void DetachChildModel();
    void ReAttachChildModel();
    void ReAttachFatherModel();
    void SyncPoint(const BindSkeleton& point);
    void ReSyncChildSkeleton();
    void ReSyncFatherSkeleton();
    void ForgetStrayEffects();
    EffectHandle* FindEffect(uint32_t effectId);
    void DestroyEffects();
    bool IsHeld(const ChildObject& child) const;

    // --- Clips and look ---
    ClipState* StateOf(EAnimName eName) const;
    struct Look {
        Ref<Renderer> renderer;
        std::vector<Ref<Material>> loaded;
        std::vector<Ref<Material>> shining; // copies of its own for the ways to draw it, made when first needed
        std::vector<Ref<Material>> selected;
    };
    // Of this model and, with the same change, of all that hang on it.
    void ChangeLook(const std::function<void(JointedMeshRenderer&)>& change);
    static void ShineThrough(Look& look);
    static void Select(Look& look);

    std::string m_name;
    EBehaviourType m_behaType = EBehaviourType::e_BehaviourType_Base;
    Ref<SceneObject> m_realModel;
    Ref<SceneObject> m_topObject; // above the instance, of kinds that have one
    uint32_t m_poolId = 0;        // where the instance will wait
    Ref<Animation> m_animation;
    Ref<CapsuleCollider> m_charCtrl;
    std::shared_ptr<XSkeleton> m_skeleton;
    mutable Ref<SceneObject> m_waiting; // what hangs on it before it has points
    Ref<XBehaviour> m_behaviour;
    BehaviourListenerRef m_listener;
    mutable Vector3 m_modelRotation{0};
    bool m_isRotChanged = false;

    std::vector<ChildObject> m_obList;
    std::vector<ChildModel> m_modelList;
    std::optional<ChildModel> m_fatherModel; // on which this one hangs, seen from here
    std::vector<BindSkeleton> m_childSkeleton;
    std::vector<BindSkeleton> m_fatherSkeleton;
    std::vector<Ref<EffectHandle>> m_AttachEffectList;

    EXRayMatType m_xrayType = EXRayMatType::EXRayMatType_None;
    std::vector<Look> m_renderList;
};

} // namespace client
