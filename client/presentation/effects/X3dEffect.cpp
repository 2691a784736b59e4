/*
 * Turns an effect number into a pooled instance in the scene and keeps requests for a place, a
 * model or a motion until that instance is there. The constructors all lead to RefreshDynObject,
 * whose loading comes back through LoadCompleted; that hangs the instance, starts its motion,
 * tells the listeners and then starts its clock. TakeDown gives the instance back to the pool,
 * both at the end and before another number. Effects that time will end stand in s_living, where a
 * coroutine and Tick watch over them side by side.
 */
#include "client/presentation/effects/X3dEffect.h"

#include "client/presentation/assets/InstancePools.h"
#include "client/presentation/assets/Makers.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/effects/EffectMotions.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

InstancePools g_pools(InstancePools::Size::Largest);

std::string BundleName(uint32_t id) {
    return AssetFilePrx::xEffect + std::to_string(id);
}

const ScenePool g_pool(X3dEffect::ClearPool);
const Answers g_newEffect(ask::newEffect, [](uint32_t effectId, bool autoDestory, int cacheCount) -> EffectHandle* {
    // Number 0 gets no object, because RefreshDynObject would load nothing for it and its
    // listeners would never hear a word.
    return effectId ? new X3dEffect(effectId, autoDestory, cacheCount) : nullptr;
});

} // namespace

X3dEffect::X3dEffect(uint32_t effectID, bool autoDestory, OnEffectLoadedEvent loaded, OnEffectFinishedEvent finished,
                     int cacheCount, bool isShown)
    : m_isAutoDestory(autoDestory), m_bCreateShow(isShown) {
    m_maxCache = cacheCount;
    if (loaded.Node())
        EffectDoneEvent.Add(std::move(loaded));
    if (finished.Node())
        EffectFinishedEvent.Add(std::move(finished));
    // This comes last: a template that is loaded already runs LoadCompleted before the call
    // returns, and by then the listeners and the cache size must be in place.
    RefreshDynObject(effectID, nullptr);
}

X3dEffect::X3dEffect(uint32_t effectID, bool autoDestory, int cacheCount)
    : X3dEffect(effectID, autoDestory, nullptr, nullptr, cacheCount, true) {}

X3dEffect::X3dEffect(OnEffectFinishedEvent EffectFinished, uint32_t effectID, bool autoDestory)
    : X3dEffect(effectID, autoDestory, nullptr, std::move(EffectFinished), 0, true) {}

X3dEffect::X3dEffect(uint32_t nId, bool autoDestory, OnEffectLoadedEvent LogicDone, int cacheCount, bool bIsShow)
    : X3dEffect(nId, autoDestory, std::move(LogicDone), nullptr, cacheCount, bIsShow) {}

X3dEffect::X3dEffect(uint32_t effectID, bool autoDestory, int cacheCount, OnEffectLoadedEvent LogicDone)
    : X3dEffect(effectID, autoDestory, std::move(LogicDone), nullptr, cacheCount, true) {}

X3dEffect::X3dEffect(uint32_t nId, int cacheCount, bool autoDestory)
    : X3dEffect(nId, autoDestory, nullptr, nullptr, cacheCount, true) {}

X3dEffect::X3dEffect(uint32_t nId, OnEffectLoadedEvent LogicDone, int cacheCount)
    : X3dEffect(nId, true, std::move(LogicDone), nullptr, cacheCount, true) {}

X3dEffect::~X3dEffect() = default;

// --- The instances that wait ---

void X3dEffect::InitPool(uint32_t modelId, int cacheCount) {
    g_pools.InitPool(modelId, cacheCount);
}

SceneObject* X3dEffect::CreateObject(uint32_t modelId, SceneObject* modelObject) {
    return g_pools.CreateObject(modelId, modelObject);
}

void X3dEffect::Recycle(uint32_t modelId, SceneObject* modelObject) {
    // A caller of this has only the number, so the pool gets the bundle's name; TakeDown hands
    // over the template itself.
    g_pools.RecycleNamed(modelId, modelObject, BundleName(modelId));
}

void X3dEffect::ClearPool() {
    g_pools.ClearPool();
}

// --- Its life ---

void X3dEffect::RefreshDynObject(uint32_t id, OnAssetLoadDone LogicDone) {
    if (id == 0 || id == m_ID)
        return;
    // The old instance goes back while its number, place and parent are still known; only then is
    // the new number noted.
    TakeDown();
    Revive();
    InitPool(id, m_maxCache);
    m_ID = id;
    // Each number begins with the visibility given to the constructor, whatever the last one ended
    // with.
    m_3dParam.visible = m_bCreateShow;
    if (LogicDone)
        _loadDoneEvent = std::move(LogicDone);
    // A skill or flying type set for the last number doesn't carry over, so the new one may be
    // ended by time again.
    m_eType = XEffectType::XEffectNormal;
    IsValid = true;
    LoadTemplate(BundleName(id));
}

void X3dEffect::LoadCompleted(SceneObject* templateObject) {
    SceneObject* instance = templateObject ? CreateObject(m_ID, templateObject) : nullptr;
    if (!instance) {
        // LoadDone is still false here, so those who wait for the loading are told with null
        // before those who wait for the end.
        OnEffectDestroy();
        return;
    }
    AssetObject = templateObject;
    m_shownId = m_ID;
    m_realEffect = instance;
    SelfObject = instance;
    Init3dObject();
    LoadDone = true;
    // Time counts from when the instance is there, not from the request, so slow loading doesn't
    // shorten the effect.
    m_spawnTime = Frame::RealTime();
    StartMotion();
    Hang();
    // The list is emptied before it is called. A listener that asks for another number in the
    // middle of this is therefore not called a second time by that loading.
    std::exchange(EffectDoneEvent, {})(this);
    // A listener may have destroyed the effect or asked for another number. Then there is no
    // instance to measure, or the clock has to wait for the new one.
    if (LoadDone && m_shownId == m_ID)
        StartLife();
}

void X3dEffect::ForgetCallbacks() {
    EffectHandle::ForgetCallbacks();
    EffectDoneEvent = {};
    EffectFinishedEvent = {};
}

// What it knows of its place stays, for the next number.
void X3dEffect::TakeDown() {
    // The old clock stops first, or it would later end whatever number comes next.
    StopLife();
    if (m_realEffect) {
        Position(); // each notes how it stands now
        Direction();
        Scale();
        Parent();
        Layer();
        g_pools.Recycle(m_shownId, m_realEffect.Get(), dynamic_cast<SceneObject*>(AssetObject.Get()));
    }
    m_realEffect = nullptr;
    SelfObject = nullptr;
    LoadDone = false;
}

void X3dEffect::OnEffectDestroy() {
    if (!LoadDone)
        std::exchange(EffectDoneEvent, {})(nullptr);
    // For an effect still loading, DestroyObject calls this method once more. Both lists are empty
    // and IsValid is false by then, so nobody is told twice and it goes no deeper.
    std::exchange(EffectFinishedEvent, {})(nullptr);
    DestroyObject(true);
}

void X3dEffect::DestroyObject(bool) {
    if (m_isEnd)
        return;
    // Noted beforehand, because TakeDown and the line after it change both values this is read
    // from.
    bool wasLoading = IsValid && !LoadDone;
    TakeDown();
    IsValid = false;
    End();
    if (wasLoading)
        OnEffectDestroy(); // nobody waits in vain
}

void X3dEffect::SetEffectType(XEffectType type) {
    m_eType = type;
    // Going back to another type doesn't start the clock again; that happens after loading, or in
    // Move when a clock is running.
    if (type == XEffectType::XEffectForSkill)
        StopLife();
}

void X3dEffect::StartLife() {
    // Without this a restart would leave two entries in s_living and two routines for one effect.
    StopLife();
    if (!m_isAutoDestory || m_eType == XEffectType::XEffectForSkill)
        return;
    m_duration = XUtil::ParticleLength(m_realEffect.Get());
    // A follower takes its fixed time whatever its particles say. Others take the particles'
    // length, and a length of 0 or less becomes NORMAL_EFFECT_DURATION, which is 2 seconds.
    if (m_eType == XEffectType::XEffectFollow)
        m_duration = FollowEffect::EffectLiveTime;
    else if (m_duration <= 0)
        m_duration = NORMAL_EFFECT_DURATION;
    s_living.push_back(this);
    // The coroutine and Tick both wait for the same duration. Whichever is first ends the effect,
    // and StopLife on that path calls off the other.
    m_life = CoroutineManager::StartCoroutine(EndLater(this, m_duration));
}

void X3dEffect::StopLife() {
    m_life.Stop();
    std::erase(s_living, this);
}

Routine X3dEffect::EndLater(Ref<X3dEffect> self, float seconds) {
    // `self` is taken by value, so the routine has its own Ref during the wait; it is tested
    // afterwards because the effect may be gone by then.
    co_await Seconds(seconds);
    if (self)
        self->OnEffectDestroy();
}

void X3dEffect::Tick() {
    double now = Frame::RealTime();
    // A copy is walked because OnEffectDestroy erases from s_living. An effect spawned at 100 with
    // a duration of 2 ends in the first Tick at 102 or later.
    for (const Ref<X3dEffect>& effect : std::vector(s_living)) {
        if (effect && effect->m_duration <= now - effect->m_spawnTime)
            effect->OnEffectDestroy();
    }
}

// --- Where it is ---

void X3dEffect::FollowToModel(X3dModel* model, ESkeleton ske, const Vector3& localPosition,
                              const Vector3& localRotation) {
    if (!model)
        return;
    Carrier = model;
    // Kept even when nothing is loaded yet; LoadCompleted calls Hang again and finds it.
    m_attachParam = {model, ske, localPosition, localRotation};
    Hang();
}

void X3dEffect::Hang() {
    // The remembered model counts only while it is still the Carrier. AttachObject clears Carrier,
    // so a number loaded later isn't pulled back to the old model.
    if (m_realEffect && m_attachParam && m_attachParam->model && Carrier == m_attachParam->model)
        m_attachParam->model->AttachGameObject(m_attachParam->ske, m_realEffect.Get(), m_attachParam->localPosition,
                                               m_attachParam->localRotation);
}

void X3dEffect::AttachObject(SceneObject* go, const Vector3& offset) {
    if (!go || !m_realEffect)
        return;
    Carrier = nullptr;
    SetParent(go);
    SetPosition(go->PointToWorld(offset));
}

// The clock isn't touched either way, so an effect that time will end does so while it is hidden,
// too.
void X3dEffect::SetEffectShow(bool bIsShow) {
    if (!m_realEffect)
        return;
    SetVisible(bIsShow);
    if (!bIsShow)
        return;
    for (ParticleSystem* particles : m_realEffect->GetComponentsBelow<ParticleSystem>())
        particles->Play();
}

// --- How it moves ---

void X3dEffect::FlyFromTo(SceneObject* fromTran, SceneObject* toTran, float speed, float HWRate) {
    Move(XEffectType::XEffectFlyFollow, {.fromTran = fromTran, .toTran = toTran, .speed = speed, .HWRate = HWRate});
}

void X3dEffect::FlyFromTo(const Vector3& fromPos, const Vector3& toPos, float speed, float HWRate, float delayTime) {
    Move(XEffectType::XEffectFlying,
         {.fromPos = fromPos, .toPos = toPos, .speed = speed, .HWRate = HWRate, .delayTime = delayTime});
}

void X3dEffect::Follow(const Vector3&) {
    Move(XEffectType::XEffectFollow, {});
}

void X3dEffect::Parabola(uint64_t handle, const Vector3&, const Vector3& toPos, OnDisappearEvent disappearEvent) {
    Move(XEffectType::XEffectParabola, {.toPos = toPos, .handle = handle, .DisappearEvent = std::move(disappearEvent)});
}

void X3dEffect::Move(XEffectType type, EffectParam param) {
    // One test covers every number: a NaN or an infinity in any of them survives the adding, and
    // infinities of opposite sign give NaN.
    float numbers = glm::dot(param.fromPos + param.toPos, Vector3(1)) + param.speed + param.HWRate + param.delayTime;
    if (!std::isfinite(numbers)) { // it would leave the world, so it is over at once
        // No motion will land, so whoever waits for the landing is told here, before the effect
        // ends.
        param.DisappearEvent(param.handle);
        OnEffectDestroy();
        return;
    }
    m_eType = type;
    // Until the instance is there only the newest request is kept; a later one replaces it.
    m_effectParam = std::move(param);
    if (!m_realEffect)
        return;
    if (type == XEffectType::XEffectFlying && !m_realEffect->GetComponent<MotionEffectFlying>())
        SetVisible(true); // some hide it until they know where it flies
    StartMotion();
    if (m_life.IsRunning())
        StartLife(); // a glide takes its own time
}

void X3dEffect::StartMotion() {
    if (!m_effectParam)
        return;
    // Taken out so that it starts once: a number loaded afterwards doesn't repeat the flight.
    EffectParam request = *std::exchange(m_effectParam, {});
    auto start = [this](EffectMotion& motion) {
        // An instance can carry one component of each kind of motion it was asked for. All of them
        // rest before one starts, or two would move it at the same time.
        for (Component* component : m_realEffect->Components()) {
            if (auto* last = dynamic_cast<EffectMotion*>(component))
                last->Rest();
        }
        motion.effectCtrl = this;
        motion.Startup();
    };
    if (m_eType == XEffectType::XEffectFlying) {
        auto& flight = *m_realEffect->GetOrAddComponent<MotionEffectFlying>();
        flight.FromPos = request.fromPos;
        flight.ToPos = request.toPos;
        flight.Speed = request.speed;
        flight.HWRate = request.HWRate;
        flight.m_delayTime = request.delayTime;
        start(flight);
    } else if (m_eType == XEffectType::XEffectFlyFollow && request.fromTran && request.toTran) {
        auto& flight = *m_realEffect->GetOrAddComponent<MotionEffectFlyingFollow>();
        flight.TgtTrans = request.toTran;
        flight.Speed = request.speed;
        start(flight);
    } else if (m_eType == XEffectType::XEffectFollow) {
        start(*m_realEffect->GetOrAddComponent<FollowEffect>());
    } else if (m_eType == XEffectType::XEffectParabola) {
        auto& jump = *m_realEffect->GetOrAddComponent<ParabolaEffect>();
        jump.ToPos = request.toPos;
        jump.ItemHandle = request.handle;
        jump.DisappearEvent.Set(std::move(request.DisappearEvent));
        start(jump);
    }
}

DESCRIBE(X3dEffect) {
    // Overloads can't be told apart by name, so these lines repeat the parameter lists and have to
    // change together with the header.
    self.Constructor<uint32_t, bool, int>();
    self.Constructor<OnEffectFinishedEvent, uint32_t, bool>();
    self.Constructor<uint32_t, bool, OnEffectLoadedEvent, int, bool>();
    self.Constructor<uint32_t, bool, int, OnEffectLoadedEvent>();
    self.Constructor<uint32_t, int, bool>();
    self.Constructor<uint32_t, OnEffectLoadedEvent, int>();
    self.Property<&X3dEffect::AutoDestory>("AutoDestory");
    PROPERTY(EffectType, EffectType, SetEffectType);
    FIELD(EffectDoneEvent);
    FIELD(EffectFinishedEvent);
    FIELD(NORMAL_EFFECT_DURATION);
    FIELD(m_duration);
    FIELD(m_spawnTime);
    METHOD(OnEffectError);
    METHOD(AttachObject);
    METHOD(SetEffectShow);
    OVERLOAD(FlyFromTo, void(X3dEffect::*)(SceneObject*, SceneObject*, float, float));
    OVERLOAD(FlyFromTo, void(X3dEffect::*)(const Vector3&, const Vector3&, float, float, float));
    METHOD(Follow);
    METHOD(Parabola);
    METHOD(InitPool);
    METHOD(CreateObject);
    METHOD(Recycle);
    METHOD(ClearPool);
    METHOD(Tick);
}

DESCRIBE_ENUM(XEffectType) {
    MEMBER(XEffectNormal);
    MEMBER(XEffectForSkill);
    MEMBER(XEffectFlying);
    MEMBER(XEffectFlyFollow);
    MEMBER(XEffectFollow);
    MEMBER(XEffectParabola);
}

} // namespace client
