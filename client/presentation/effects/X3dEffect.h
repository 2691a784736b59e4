// One effect of the scene by its number: sparks, an aura, a bullet, a highlight in a window. It can be placed, hung on
// a model and sent flying as soon as it is made; all of it holds once the effect is loaded.
//
//     (new X3dEffect(24101, true, 16))->SetPosition(place);                // plays once and is gone
//     Ref<X3dEffect> aura = new X3dEffect(24201, false, 2);                // stays until somebody ends it
//     aura->FollowToModel(body, ESkeleton::eBottom, Vector3(0), Vector3(0));
//     …
//     if (aura)
//         aura->OnEffectDestroy();
//
// Who frees it is told at SelfOwnedAsset. Asked for another number, it goes on with that one where it stands.
#pragma once

#include <optional>

#include "client/presentation/assets/EffectHandle.h"
#include "engine/objects/Routine.h"

namespace client {

enum class XEffectType {
    XEffectNormal = 0,
    XEffectForSkill = 1, // a skill ends it, never the time
    XEffectFlying = 2,
    XEffectFlyFollow = 3,
    XEffectFollow = 4,
    XEffectParabola = 5
};

class X3dEffect final : public EffectHandle {
    DESCRIBED(X3dEffect, EffectHandle)

public:
    using OnEffectLoadedEvent = Callback<void(X3dEffect* effect)>; // none when it couldn't be loaded
    using OnEffectFinishedEvent = Callback<void(X3dEffect* self)>; // always none
    using OnDisappearEvent = Callback<void(uint64_t handle)>;

    // With `autoDestory` it ends when its particles have played out. So many used instances of that number wait for
    // the next one. What is loaded already is there, and told, before the constructor returns.
    X3dEffect(uint32_t effectID, bool autoDestory, int cacheCount);
    X3dEffect(OnEffectFinishedEvent EffectFinished, uint32_t effectID, bool autoDestory);
    X3dEffect(uint32_t nId, bool autoDestory, OnEffectLoadedEvent LogicDone, int cacheCount, bool bIsShow);
    X3dEffect(uint32_t effectID, bool autoDestory, int cacheCount, OnEffectLoadedEvent LogicDone);
    X3dEffect(uint32_t nId, int cacheCount, bool autoDestory);
    X3dEffect(uint32_t nId, OnEffectLoadedEvent LogicDone, int cacheCount);

    void RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) override;
    void OnEffectDestroy() override;
    // Without a word to those who wait for its end.
    void DestroyObject(bool bDestroyAll) override;
    void OnEffectError(int nEffectId) {}

    // Each is told once.
    CallbackList<void(X3dEffect*)> EffectDoneEvent;
    CallbackList<void(X3dEffect*)> EffectFinishedEvent;

    bool AutoDestory() const { return m_isAutoDestory; }
    XEffectType EffectType() const { return m_eType; }
    void SetEffectType(XEffectType type);

    // --- Where it is ---
    void FollowToModel(X3dModel* model, ESkeleton ske, const Vector3& localPosition,
                       const Vector3& localRotation) override;
    // Only once it is there.
    void AttachObject(SceneObject* go, const Vector3& offset);
    // Shown, it plays from its beginning.
    void SetEffectShow(bool bIsShow);

    // --- How it moves, see EffectMotions.h. The newest motion holds, and its end is that of the effect. ---
    void FlyFromTo(SceneObject* fromTran, SceneObject* toTran, float speed, float HWRate);
    void FlyFromTo(const Vector3& fromPos, const Vector3& toPos, float speed, float HWRate, float delayTime);
    void Follow(const Vector3& pos);
    // Jumps from where it is; the callback gets the handle when it has landed.
    void Parabola(uint64_t handle, const Vector3& fromPos, const Vector3& toPos, OnDisappearEvent disappearEvent);

    // --- The instances that wait ---
    static void InitPool(uint32_t modelId, int cacheCount);
    static SceneObject* CreateObject(uint32_t modelId, SceneObject* modelObject);
    static void Recycle(uint32_t modelId, SceneObject* modelObject);
    static void ClearPool();

    static constexpr float NORMAL_EFFECT_DURATION = 2; // of effects that tell no end
    // Ends those whose time is over by the real clock, also while the game stands still.
    static void Tick();
    float m_duration = 0;
    double m_spawnTime = 0; // by the real clock

private:
    struct EffectParam {
        Ref<SceneObject> fromTran, toTran;
        Vector3 fromPos{0}, toPos{0};
        float speed = 0, HWRate = 0, delayTime = 0;
        uint64_t handle = 0;
        OnDisappearEvent DisappearEvent;
    };
    struct AttachParam {
        Ref<X3dModel> model;
        ESkeleton ske;
        Vector3 localPosition, localRotation;
    };

    X3dEffect(uint32_t effectID, bool autoDestory, OnEffectLoadedEvent loaded, OnEffectFinishedEvent finished,
              int cacheCount, bool isShown);
    ~X3dEffect() override;

    void LoadCompleted(SceneObject* templateObject) override;
    void ForgetCallbacks() override;
    void TakeDown();
    void Move(XEffectType type, EffectParam param);
    void StartMotion();
    void Hang();
    void StartLife();
    void StopLife();
    static Routine EndLater(Ref<X3dEffect> self, float seconds);

    bool m_isAutoDestory;
    bool m_bCreateShow;
    XEffectType m_eType = XEffectType::XEffectNormal;
    Ref<SceneObject> m_realEffect;
    uint32_t m_shownId = 0; // of the instance
    std::optional<EffectParam> m_effectParam;
    std::optional<AttachParam> m_attachParam; // kept: the next number goes there, too
    RoutineHandle m_life;

    static inline std::vector<Ref<X3dEffect>> s_living; // those that time will end
};

} // namespace client
