// What hangs on a body: weapons, which move in step with it, wings, a pedestal; and the magic object beside it.
#include "client/presentation/avatar/Makers.h"
#include "client/presentation/avatar/X3dAvatar.h"

namespace client {

namespace {

using enum ESkeleton;

constexpr int effectCacheCount = 10;

} // namespace

// --- Weapons. A number has the model in its lower half and an effect in its upper one. ---

void X3dAvatar::doWeaponID(uint32_t weaponID) {
    // Ended before doWeaponEffect below, whose Provide would keep a living effect and pass over
    // the new number.
    if (m_weaponModel)
        End(m_weaponEffect);
    Drop(m_weaponModel);
    // 0x00050012 asks for model 0x12, which is 18, and effect 5.
    LoadPiece(m_weaponModel, "role_Weapon", weaponID & 0xFFFF, EBehaviourType::e_BehaviourType_Weapon,
              &X3dAvatar::OnWeaponLoadDone);
    // A number below 65536 has 0 in its upper half, for which Provide makes no effect.
    doWeaponEffect(weaponID >> 16);
}

void X3dAvatar::doSecondWeaponID(uint32_t weaponID) {
    Drop(m_secondWeaponModel);
    LoadPiece(m_secondWeaponModel, "role_SecondWeapon", weaponID & 0xFFFF, EBehaviourType::e_BehaviourType_Weapon,
              &X3dAvatar::OnSecondWeaponLoadDone);
}

// Called when the loading ends and again by HangWhatWaited with the field itself, which may be
// empty or not loaded yet. HangOnBody refuses both, so weapon and body may arrive in either order.
void X3dAvatar::OnWeaponLoadDone(X3dAsset* asset) {
    if (!HangOnBody(asset, eRealWeapon))
        return;
    m_weaponModel = static_cast<X3dModel*>(asset);
    Align(m_weaponModel);
    if (m_listener)
        m_listener->OnWeaponLoaded();
    // Aligned a second time at the end of the frame, when a clip that has only just started has a
    // time to copy.
    CoroutineManager::StartCoroutine(AlignLater(this, &X3dAvatar::m_weaponModel));
}

void X3dAvatar::OnSecondWeaponLoadDone(X3dAsset* asset) {
    if (!HangOnBody(asset, eRealWeapon))
        return;
    m_secondWeaponModel = static_cast<X3dModel*>(asset);
    Align(m_secondWeaponModel);
    if (m_listener)
        m_listener->OnSecondWeaponLoaded();
    CoroutineManager::StartCoroutine(OnSyncSecondWeaponAnima());
}

// False when it can't hang there yet.
bool X3dAvatar::HangOnBody(X3dAsset* piece, ESkeleton point) {
    // The cast of an empty pointer is empty as well, so callers may pass a piece that isn't there.
    // A true result means that both piece and body exist, which onDizuoDone relies on.
    auto* model = dynamic_cast<X3dModel*>(piece);
    if (!model || !model->LoadDone || !m_mainModel)
        return false;
    m_mainModel->Attach3dModel(point, model, eMainObject);
    return true;
}

void X3dAvatar::Align(const Ref<X3dModel>& weapon) {
    if (!weapon || !m_mainModel)
        return;
    EAnimName clip = m_mainModel->CurAnimName;
    // The clip is started first and then moved to the body's time: a body 0.4 seconds into its
    // clip puts the weapon at 0.4 too. The weapon keeps its own speed.
    weapon->PlayAnimation(clip, weapon->CurAnimSpeed, false);
    weapon->SetAnimaTime(clip, m_mainModel->GetAnimaTime(clip));
}

// Clips that were just started have their times only then.
Routine X3dAvatar::AlignLater(Ref<X3dAvatar> self, Ref<X3dModel> X3dAvatar::*weapon) {
    co_await EndOfFrame();
    if (self)
        self->Align(self.Get()->*weapon);
}

void X3dAvatar::AlignWeaponsLater() {
    if (m_weaponModel)
        CoroutineManager::StartCoroutine(AlignLater(this, &X3dAvatar::m_weaponModel));
    if (m_secondWeaponModel)
        CoroutineManager::StartCoroutine(OnSyncSecondWeaponAnima());
}

void X3dAvatar::ReAttachWeapon() {
    // Copies of both references, either of which may be empty. Unlike the load handlers, this
    // doesn't tell the listener.
    for (const Ref<X3dModel>& weapon : {m_weaponModel, m_secondWeaponModel}) {
        if (HangOnBody(weapon.Get(), eRealWeapon))
            Align(weapon);
    }
}

// Sends the pieces through their load handlers once more, now that there may be a body to hang
// them on. The listener hears again of each weapon or wing that gets hung.
void X3dAvatar::HangWhatWaited() {
    OnWeaponLoadDone(m_weaponModel.Get());
    OnSecondWeaponLoadDone(m_secondWeaponModel.Get());
    OnWingLoadDone(m_wingModel.Get());
    onDizuoDone(m_dizuoModel.Get());
    HangEffects();
}

void X3dAvatar::doWeaponEffect(uint32_t effectID) {
    Provide(m_weaponEffect, effectID, effectCacheCount, eWeapon);
}

void X3dAvatar::doDazzleLight(int effectId, bool isUsed) {
    // The old light goes in any case, so isUsed false or a number of 0 or less simply puts it out.
    End(m_dazzleLightEffect);
    if (isUsed && effectId > 0)
        Provide(m_dazzleLightEffect, static_cast<uint32_t>(effectId), effectCacheCount, eDazzleLight);
}

// --- Wings and pedestal ---

void X3dAvatar::doWingID(int wingId, bool isUsed) {
    // Dropped whatever follows: isUsed false or a number of 0 or less takes the wings off.
    Drop(m_wingModel);
    if (isUsed && wingId > 0)
        LoadPiece(m_wingModel, "role_wing", static_cast<uint32_t>(wingId), EBehaviourType::e_BehaviourType_Wing,
                  &X3dAvatar::OnWingLoadDone);
}

void X3dAvatar::OnWingLoadDone(X3dAsset* asset) {
    if (HangOnBody(asset, eWing) && m_listener)
        m_listener->OnWindLoaded(m_wingModel.Get());
}

void X3dAvatar::doDizuo(uint32_t modelId) {
    Drop(m_dizuoModel);
    LoadPiece(m_dizuoModel, "dizuo", modelId, EBehaviourType::e_BehaviourType_Base, &X3dAvatar::onDizuoDone);
}

void X3dAvatar::onDizuoDone(X3dAsset* asset) {
    // The pedestal takes the size the body has at this moment.
    if (HangOnBody(asset, eMainObject))
        asset->SetScale(m_mainModel->Scale());
}

// --- The magic object ---

void X3dAvatar::doMagicEquipId(int magicId) {
    m_magicObject = nullptr;
    if (magicId == 0)
        return;
    m_magicObject = ask::newMagicObject(magicId, {this, &X3dAvatar::OnMagicEquipLoadDone});
    if (!m_magicObject)
        return;
    // The speed comes from the field that doMoveSpeed fills, so one that was told before the
    // object existed is not lost.
    m_magicObject->SetMoveSpeed(m_fMoveSpeed);
    m_magicObject->SetVisible(IsSeen());
    // Gives it a target at once, without waiting for the load callback, which does the same again.
    OnMagicEquipLoadDone();
}

void X3dAvatar::OnMagicEquipLoadDone() {
    const X3dModel* carrier = CarrierOf(eMainObject);
    if (m_magicObject && carrier)
        m_magicObject->SetTargetPos(carrier->Position());
}

void X3dAvatar::HideMagicObjectOrShow() {
    if (m_magicObject)
        m_magicObject->SetVisible(!m_magicObject->Visible());
}

void X3dAvatar::doMoveSpeed(float speed) {
    m_fMoveSpeed = speed;
    if (m_magicObject)
        m_magicObject->SetMoveSpeed(speed);
}

void X3dAvatar::doLevelLoaded() {
    if (m_magicObject)
        m_magicObject->doLevelLoaded();
}

} // namespace client
