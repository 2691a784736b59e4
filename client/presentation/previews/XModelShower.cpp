/*
 * Shows a character and, on a later call, a weapon in the same widget, each through a preview of
 * its own. UpdateUIModel keeps the numbers and the effect and starts one load; the callbacks read
 * what is kept when the model arrives, so the latest call counts. Both stay until Clear, after
 * which the next call can begin with a character again.
 */
#include "client/presentation/previews/XModelShower.h"

#include <cmath>

#include "client/presentation/effects/X3dEffect.h"
#include "client/toolbox/GlobalData.h"

namespace client {

namespace {

constexpr float cameraSize = 1.5f;

// Three numbers that begin there, if the list is so long.
Vector3 Read(const std::vector<float>& numbers, size_t first, const Vector3& otherwise) {
    // All three numbers or none: from 4 on the list needs at least 7 entries, and with 6 the whole
    // default is used.
    return numbers.size() < first + 3 ? otherwise : Vector3(numbers[first], numbers[first + 1], numbers[first + 2]);
}

} // namespace

void XModelShower::UpdateUIModel(uint32_t actorId, uint32_t weaponId, uint32_t effectId,
                                 const std::vector<float>& showParams) {
    m_EffectId = effectId;
    m_showParams = showParams;
    // Making the character ends the call, so a weapon named in the same call isn't loaded; it
    // takes another call.
    if (actorId != 0 && !m_avatar)
        return ShowActor(actorId);
    // A loaded weapon stays until Clear, whatever number comes. One still loading is left alone if
    // the number is the same and replaced if it differs.
    if (weaponId == 0 || (m_weaponModel && (m_weaponModel->LoadDone || m_weaponModel->ID() == weaponId)))
        return;
    if (m_weaponModel)
        m_weaponModel->DestroyObject(true); // it is still on its way, or never comes
    // What is in memory is told at once, so the weapon has to be known before.
    m_weaponModel = new X3dModel("Weaponmodel" + std::to_string(weaponId), 0, 0, EBehaviourType::e_BehaviourType_Base);
    m_weaponModel->RefreshDynObject(weaponId, {this, &XModelShower::OnWeaponLoadDone});
}

void XModelShower::ShowActor(uint32_t actorId) {
    constexpr float nearest = 10; // where a list of numbers can put him
    if (!m_rtt)
        m_rtt = std::make_unique<X3dModelRTT>();
    Vector3 place = Read(m_showParams, 4, {0, -1.1f, 2});
    // Only a z from the list is held to this: 12.7 becomes 12 and 8 becomes 10, while the default
    // of 2 stays.
    if (m_showParams.size() > 6)
        place.z = place.z > nearest ? std::trunc(place.z) : nearest;
    m_rtt->CameraSize = cameraSize;
    m_rtt->SetPosition(place);
    m_rtt->SetDirection(Read(m_showParams, 1, {0, 180, 0}));
    m_rtt->SetScale(Read(m_showParams, 7, Vector3(1)));

    m_avatar =
        std::make_shared<X3dAvatar>(EBehaviourType::e_BehaviourType_Base, static_cast<IAvatarListener*>(nullptr));
    // Set before the model is asked for, as a body in memory may be told at once. For the same
    // reason the preview above is already made and has its settings.
    m_avatar->mainModelLoaded = {this, &XModelShower::OnAvatarLoaded};
    m_avatar->HandleEvent(EAvatarEvent::evtModelID, actorId);
    // The preview's camera sees only this layer, so the wings need it to be drawn.
    if (X3dModel* wings = m_avatar->WindModel())
        wings->SetLayer(Global3dDefine::Layer_ModelRTT);
    if (X3dModel* body = m_avatar->Master()) {
        body->PlayAnimation(EAnimName::SHOW, 1, false);
        body->PlayAnimation(EAnimName::Idle, 1, true);
    }
}

void XModelShower::OnAvatarLoaded(X3dAvatar* avatar) {
    // Clear takes the preview away, hence the check. A body that is missing or not valid is turned
    // down by ShowModel itself.
    if (avatar && m_rtt && ModelTexture)
        m_rtt->ShowModel(avatar->Master(), ModelTexture.Get(), false);
}

void XModelShower::OnWeaponLoadDone(X3dAsset* asset) {
    auto* weapon = dynamic_cast<X3dModel*>(asset);
    if (!weapon)
        return;
    m_weaponModel = weapon;
    if (!m_weaponRTT)
        m_weaponRTT = std::make_unique<X3dModelRTT>();
    m_weaponRTT->CameraSize = cameraSize;
    m_weaponRTT->SetDirection(weapon->ModelDirection());
    m_weaponRTT->SetPosition({0.3f, -0.6f, 2});
    m_weaponRTT->ShowModel(weapon, ModelTexture.Get(), false);
    // Has to follow ShowModel, which makes the view one without depth because FOV is 0 here.
    m_weaponRTT->RTT_Camera()->orthographic = false;
    // The glow is attached in PlaceWeapon, so an empty list leaves it out too.
    if (!m_showParams.empty())
        PlaceWeapon(*weapon);
}

void XModelShower::PlaceWeapon(X3dModel& weapon) {
    if (SceneObject* object = weapon.RealModel()) {
        // Where the list is too short, the object keeps the turn and place that it has; its scale
        // becomes 1 in either case.
        object->SetLocalEuler(Read(m_showParams, 1, object->LocalEuler()));
        object->SetLocalPosition(Read(m_showParams, 4, object->LocalPosition()));
        object->SetLocalScale(Vector3(1));
    }
    // The eighth number is an angle here, whereas ShowActor reads it as the start of the scale. A
    // list meant for one doesn't suit the other.
    if (m_showParams.size() > 7)
        m_weaponRTT->RTT_Camera()->fieldOfView = m_showParams[7];
    constexpr int waiting = 10;
    // One glow is made and kept until Clear, even if a later call names another effect.
    if (m_EffectId == 0 || m_weaponEffect)
        return;
    m_weaponEffect = new X3dEffect(m_EffectId, false, waiting);
    m_weaponEffect->SetLayer(m_weaponRTT->Layer);
    weapon.Attach3dEffect(ESkeleton::eMainObject, m_weaponEffect.Get(), Vector3(0), Vector3(0));
}

// Dropping the previews destroys their corners and hides the widget they showed on. Everything is
// empty afterwards, so the destructor may call this again.
void XModelShower::Clear() {
    if (m_avatar)
        m_avatar->HandleEvent(EAvatarEvent::evtDestroy);
    m_avatar = nullptr;
    m_rtt = nullptr;
    m_weaponRTT = nullptr;
    if (m_weaponEffect)
        m_weaponEffect->OnEffectDestroy();
    m_weaponEffect = nullptr;
    if (m_weaponModel)
        m_weaponModel->DestroyObject(true);
    m_weaponModel = nullptr;
}

DESCRIBE(XModelShower) {
    self.Constructor<>();
    FIELD(ModelTexture);
    METHOD(UpdateUIModel);
    METHOD(Clear);
    METHOD(OnAvatarLoaded);
    METHOD(OnWeaponLoadDone);
}

} // namespace client
