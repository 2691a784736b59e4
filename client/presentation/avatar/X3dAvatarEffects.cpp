// Effects on and around a body, markers on the ground, and how it dies.
#include <cmath>

#include "client/presentation/assets/Makers.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/presentation/avatar/X3dAvatar.h"
#include "client/toolbox/GlobalData.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

using enum ESkeleton;

constexpr uint32_t shadowEffect = 300003, FowardEffectID = 22517, FootEffectID = 22501, digStateEffect = 24214,
                   digFlameEffect = 24239, levelUpEffect = 21, questEffect = 24, circleEffect = 58;
constexpr float footShadow = 1.5f;
constexpr int listedKindOnce = 1; // of the kinds of listed effects: it plays once, and is not listed

constexpr float disappearSpeed = 0.25f; // share of the way that is left, in a second
constexpr float sinkDepth = 1.5f;
// Counted in frames, not seconds: at 50 frames a second the fade takes 2 seconds, at 25 it takes
// 4.
constexpr int fadeFrames = 100;

// Bind numbers arrive in events as plain integers, so they are checked here before the cast to
// ESkeleton. eCount itself is refused.
bool IsPoint(int bind) {
    return bind >= 0 && bind < static_cast<int>(eCount);
}

// The x difference goes first into atan2, so 0 degrees looks along +z and 90 along +x: from
// (0,0,0) to (1,0,0) gives atan2(1, 0), which is 90. Height plays no part.
float YawTo(const Vector3& from, const Vector3& to) {
    return glm::degrees(std::atan2(to.x - from.x, to.z - from.z));
}

} // namespace

// --- Making, hanging, ending ---

// On whoever carries the point now: the body, or the mount with its rider. Without either they wait unseen.
void X3dAvatar::HangEffects() {
    // Goes first, so that the loop doesn't pull back an effect that others have hung elsewhere in
    // the meantime.
    ForgetStrayEffects();
    for (HungEffect& hung : m_hungEffects) {
        X3dModel* carrier = CarrierOf(hung.point);
        if (!carrier) {
            hung.effect->SetParent(&Wardrobe());
        } else if (hung.carrier != carrier) {
            // The record has to change together with the attachment: ForgetStrayEffects drops an
            // entry whose carrier differs from the one the effect itself names.
            hung.carrier = carrier;
            carrier->Attach3dEffect(hung.point, hung.effect.Get(), hung.position, hung.rotation);
        }
    }
}

// What has ended, or was hung elsewhere by others.
void X3dAvatar::ForgetStrayEffects() {
    std::erase_if(m_hungEffects,
                  [](const HungEffect& hung) { return !Lives(hung.effect) || hung.effect->Carrier != hung.carrier; });
}

// Takes the caller's own reference and leaves it empty, so the field can go straight back into
// Provide. An effect that no longer lives is just let go.
void X3dAvatar::End(Ref<EffectHandle>& effect) {
    if (Lives(effect))
        effect->OnEffectDestroy();
    effect = nullptr;
}

// All of them: the next body gets its own.
void X3dAvatar::EndEffects() {
    ForgetStrayEffects();
    // The list is emptied before the first effect ends, so whatever OnEffectDestroy sets off can't
    // change the list under this loop.
    for (HungEffect& hung : std::exchange(m_hungEffects, {}))
        End(hung.effect);
    for (EffectNode& node : std::exchange(EffectList, {}))
        End(node.effect);
    if (m_rangeIndicator)
        m_rangeIndicator->DestroyObject(true);
    m_rangeIndicator = nullptr;
}

// True when the effect can be used afterwards. One that still lives is kept as it is, whatever id
// is passed, so a caller that wants a different id has to End the old one first, as doPkEffect and
// doDazzleLight do. With id 0 none is made.
bool X3dAvatar::Provide(Ref<EffectHandle>& effect, uint32_t id, int cacheCount, ESkeleton point) {
    if (Lives(effect))
        return true;
    effect = id != 0 ? ask::newEffect(id, false, cacheCount) : nullptr;
    doAttachEffect(point, effect.Get(), Vector3(0), Vector3(0));
    // Asked anew after the hanging, so that callers may use the effect without a check of their
    // own.
    return Lives(effect);
}

// The handle is not stored in a field here, so nobody can hide or end the effect by name later.
// Without a body nothing is made.
void X3dAvatar::PlayOnce(uint32_t id, ESkeleton point, const Vector3& offset) {
    if (m_mainModel && id != 0)
        doAttachEffect(point, ask::newEffect(id, true, 2), offset, Vector3(0));
}

// --- Listed effects ---

void X3dAvatar::AddEffect(int nType, uint32_t nEffectID, int nBind, int) {
    if (nEffectID == 0 || !IsPoint(nBind))
        return;
    auto point = static_cast<ESkeleton>(nBind);
    if (nType == listedKindOnce)
        return PlayOnce(nEffectID, point);
    // Entries that have run out go first; otherwise they would count as present below and keep the
    // same effect from being added again.
    std::erase_if(EffectList, [](const EffectNode& node) { return !Lives(node.effect); });
    // Id, type and point together make an entry: the same id on two points gives two entries,
    // while a repeat of all three is ignored.
    bool isThere = std::ranges::any_of(EffectList, [&](const EffectNode& node) {
        return node.effectID == nEffectID && node.type == nType && node.skeleton == point;
    });
    if (isThere)
        return;
    EffectNode node{nEffectID, nType, nullptr, point};
    Provide(node.effect, nEffectID, 10, point);
    EffectList.push_back(node);
}

void X3dAvatar::RemoveEffect(int nType, uint32_t nEffectID, int nBind) {
    // The bind is compared as a number, so one out of range finds nothing and needs no IsPoint.
    auto found = std::ranges::find_if(EffectList, [&](const EffectNode& node) {
        return node.effectID == nEffectID && node.type == nType && static_cast<int>(node.skeleton) == nBind;
    });
    if (found == EffectList.end())
        return;
    // Copied out before the erase, which invalidates the iterator. The list is already in order
    // when the effect ends.
    Ref<EffectHandle> effect = found->effect;
    EffectList.erase(found);
    End(effect);
}

void X3dAvatar::doBuffer(const SLogicAddEffect& pack) {
    // With a skillType of 1 the effect plays once and gets no entry, so a later delBuff for it
    // finds nothing to end.
    AddEffect(pack.skillType, pack.effectId, pack.bindskeleton, 0);
}

void X3dAvatar::delBuff(const SLogicDelEffect& pack) {
    RemoveEffect(pack.effectType, pack.effectID, pack.effectBind);
}

// --- Shadow, ring, arrow ---

void X3dAvatar::doShadow(bool isShow) {
    // Has to be asked before Provide, after which a new shadow can't be told from an old one.
    bool isNew = !Lives(m_shadowEffect);
    // A shadow that would only be hidden is not made in the first place.
    if ((isNew && !isShow) || !Provide(m_shadowEffect, shadowEffect, 16, eBottom))
        return;
    // Only a new shadow gets this size. doMountSetting changes it later, and showing the shadow
    // again must not undo that.
    if (isNew)
        m_shadowEffect->SetScale(Vector3(footShadow));
    m_shadowEffect->SetVisible(isShow && (isNew || IsSeen()));
}

// The first ring stays, whatever number comes later.
void X3dAvatar::doSelect(const Value&, uint32_t effectID, bool isSelect) {
    if (m_mainModel && Provide(m_selectEffect, effectID, 2, eMainObject))
        m_selectEffect->SetVisible(isSelect);
}

void X3dAvatar::doFowardEffect(bool isShow, const Vector3& rotation) {
    if (!Provide(m_forwardEffect, FowardEffectID, 10, eMainObject))
        return;
    // With a mount the arrow stays hidden even when it is asked for, but it still gets its
    // direction.
    m_forwardEffect->SetVisible(isShow && !HasMount());
    m_forwardEffect->SetDirection(rotation);
}

void X3dAvatar::doFowardEffectToPosition(bool isShow, const Vector3& position) {
    Vector3 direction = Lives(m_forwardEffect) ? m_forwardEffect->Direction() : Vector3(0);
    const X3dModel* carrier = CarrierOf(eMainObject);
    // When the target lies exactly on the carrier, YawTo would give 0 and turn the arrow to +z;
    // the last direction is kept instead.
    if (carrier && (position.x != carrier->Position().x || position.z != carrier->Position().z))
        direction.y = YawTo(carrier->Position(), position);
    doFowardEffect(isShow, direction);
}

// --- The main player's goal ---

void X3dAvatar::SetMoveTarget(EMoveTarget_Type type, SceneObject* go, const Vector3& targetPos) {
    // A goal of the object type is kept as a reference, whose position OnStep reads anew, so the
    // mark follows an object that moves. The other types are a fixed point.
    m_moveTType = type;
    if (type != EMoveTarget_Type::EMoveTarget_Object)
        m_moveTargetPos = targetPos;
    else if (go)
        m_moveTarget = go;
    else
        return;
    OnFootEffect();
}

void X3dAvatar::OnStep() {
    const X3dModel* carrier = CarrierOf(eMainObject);
    if (!carrier || !Lives(m_footEffect))
        return;
    bool isObject = m_moveTType == EMoveTarget_Type::EMoveTarget_Object;
    Vector3 target = !isObject ? m_moveTargetPos : m_moveTarget ? m_moveTarget->Position() : Vector3(0);
    // The carrier moves as well, so the yaw is worked out again at every step.
    m_footEffect->SetDirection({0, YawTo(carrier->Position(), target), 0});
}

void X3dAvatar::CancelMoveTarget() {
    m_moveTarget = nullptr;
    m_moveTargetPos = Vector3(0);
    DetachFootEffect();
}

void X3dAvatar::OnFootEffect() {
    if (Provide(m_footEffect, FootEffectID, 10, eMainObject))
        m_footEffect->SetVisible(true);
}

void X3dAvatar::DetachFootEffect() {
    // Hidden, not ended: the next SetMoveTarget gets the same effect back from Provide.
    if (Lives(m_footEffect))
        m_footEffect->SetVisible(false);
}

// --- The circle of a skill's range ---

void X3dAvatar::doRangeIndicator(bool isShow, uint32_t modelId, const Color& color, float range) {
    // Kept before anything else, because ShowRange reads it now and again when the model has
    // loaded. Of several calls made during the loading, the last one counts.
    m_range = {isShow, color, range};
    // Once there is a circle, modelId no longer matters until EndEffects has removed it.
    if (m_rangeIndicator)
        return ShowRange();
    if (!isShow || !m_mainModel)
        return;
    m_rangeIndicator = new X3dItemModel("range", 0, 0);
    m_rangeIndicator->RefreshDynObject(modelId, {this, &X3dAvatar::OnRangeLoaded});
}

void X3dAvatar::OnRangeLoaded(X3dAsset* asset) {
    // A circle that finishes loading after EndEffects let go of it, or after the body went, is not
    // hung.
    if (!asset || asset != m_rangeIndicator || !m_mainModel)
        return;
    m_mainModel->AttachGameObject(eMainObject, asset->SelfObject.Get(), {0, 1, 0}, Vector3(0));
    asset->SetLayer(Global3dDefine::Layer_IgnoreRaycast);
    ShowRange();
}

void X3dAvatar::ShowRange() {
    m_rangeIndicator->ChangeMaterial(m_range.color);
    m_rangeIndicator->ChangScale(m_range.size);
    m_rangeIndicator->SetVisible(m_range.isShown);
}

// --- Digging and fights ---

void X3dAvatar::doSetDigState(bool isShow) {
    ShowDigging(m_digStateEffect, digStateEffect, eCapsuleTop, isShow);
}

void X3dAvatar::doSetDigFlame(bool isShow) {
    ShowDigging(m_digFlameEffect, digFlameEffect, eBottom, isShow);
}

// The effect is made even for isShow false, then hidden. A mount keeps it hidden, whatever is
// asked.
void X3dAvatar::ShowDigging(Ref<EffectHandle>& effect, uint32_t id, ESkeleton point, bool isShow) {
    if (!Provide(effect, id, 10, point))
        return;
    effect->SetLayer(Global3dDefine::Layer_TerrainObject);
    effect->SetVisible(isShow && !HasMount());
}

void X3dAvatar::doPkEffect(uint32_t effectID, int bind, bool bShow) {
    // Provide would keep a living effect and pass over the new number. A bad bind or a number of 0
    // therefore leaves no effect at all.
    End(m_pkEffect);
    if (IsPoint(bind) && Provide(m_pkEffect, effectID, 6, static_cast<ESkeleton>(bind)))
        m_pkEffect->SetVisible(bShow);
}

// --- Short ones ---

void X3dAvatar::doUpdateLevel(int) {
    // The board is told at once, while the burst at the feet follows half a second later, if the
    // avatar still exists by then.
    Tell<&XObjectHead::ShowLevelUp>();
    CoroutineManager::DelayFunction(0.5f, [self = Ref<X3dAvatar>(this)] {
        if (self)
            self->PlayOnce(levelUpEffect, eBottom);
    });
}

void X3dAvatar::doQuestEffect() {
    if (!m_Head)
        return;
    CoroutineManager::DelayFunction(0.5f, [self = Ref<X3dAvatar>(this)] {
        // The board is asked for again, since it can go during the delay.
        if (self && self->m_Head && !self->m_Head->ShowLvEffect())
            self->PlayOnce(questEffect, eMainObject, {0, 4.2f, 0});
    });
}

void X3dAvatar::doCircleEffect() {
    CoroutineManager::DelayFunction(1, [self = Ref<X3dAvatar>(this)] {
        if (self)
            self->PlayOnce(circleEffect, eMainObject, {-1.35f, 3, -1.88f});
    });
}

void X3dAvatar::doNpcVoice(uint32_t nAudioId) {
    if (BodyStands())
        XAudioManager::SP().PlayContinusAudio(nAudioId);
}

// --- Death ---

void X3dAvatar::OnDead(EDeadEffect deadEffect) {
    doShadow(false);
    // lock() gives an empty pointer where shared_from_this() would throw, so an avatar without a
    // shared owner can die too.
    CoroutineManager::StartCoroutine(Die(weak_from_this().lock(), this, deadEffect));
}

// Holds the avatar, since its owner may let go of it meanwhile.
Routine X3dAvatar::Die(std::shared_ptr<X3dAvatar> kept, Ref<X3dAvatar> self, EDeadEffect deadEffect) {
    // The body is remembered so that it can be compared after the waits, during which the avatar
    // may get another one.
    Ref<X3dModel> body = self->m_mainModel;
    if (body)
        co_await Seconds(body->AnimLength(EAnimName::Death));
    if (body && deadEffect == EDeadEffect::EDeadEffect_Sink) {
        // From a height of 10 the bottom is 8.5 and the aim 7.5. The approach slows down as it
        // nears the aim, so aiming at the bottom itself would hardly ever end.
        float bottom = body->Position().y - sinkDepth;
        float aim = bottom - 1; // below it, so that it gets there
        while (body && !body->HasEnded() && body->Position().y > bottom) {
            Vector3 position = body->Position();
            // A frame of 0.04 seconds covers 0.01 of what is left: 2.5 above the aim, that is
            // 0.025. Going from 2.5 to 1 above it takes about 3.7 seconds. The cap at 1 keeps a
            // very long frame from overshooting the aim.
            position.y += (aim - position.y) * std::min(1.0f, static_cast<float>(Frame::Delta()) * disappearSpeed);
            body->SetPosition(position);
            co_await NextFrame();
        }
    }
    if (!self || self->m_mainModel != body)
        co_return; // it was ended, and may have another body by now
    self->doVisible(false);
    self->doDestroy();
}

void X3dAvatar::doFadeOut() {
    CoroutineManager::StartCoroutine(FadeOut(this));
}

Routine X3dAvatar::FadeOut(Ref<X3dAvatar> self) {
    // The avatar is tested in every round, because it can go while the routine waits for the next
    // frame.
    for (int frame = 0; frame < fadeFrames && self; ++frame) {
        // What hangs on a model fades with it, the rider with his mount.
        if (self->m_mountModel)
            self->m_mountModel->FadeOut(1.0f / fadeFrames);
        // A body that sits on the mount is left out, or it would lose two hundredths a frame
        // instead of one.
        if (self->m_mainModel && !self->m_ridden)
            self->m_mainModel->FadeOut(1.0f / fadeFrames);
        co_await NextFrame();
    }
}

} // namespace client
