#include "client/features/character/RolePreview.h"

#include "client/script/LuaCalls.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr float distance = 2;
const Vector3 facingUs{0, 180, 0};

} // namespace

RolePreview::Gear RolePreview::Gear::TriedOn(uint32_t model, uint32_t weapon, uint32_t secondWeapon) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return {};
    bool isChanged = lua::QuestManager::CIsChangeModel();
    uint32_t body = isChanged ? player->PreModelID() : player->ModelID();
    // Some forms keep his weapons, others have none.
    auto choose = [isChanged](uint32_t wanted, uint32_t own, uint32_t former) {
        return wanted ? wanted : isChanged && !own ? former : own;
    };
    return {.model = model ? model : body,
            .weapon = choose(weapon, player->WeaponModelID(), player->PreWeaponModelID()),
            .secondWeapon = choose(secondWeapon, player->SecondWeaponModelID(), player->PreSecondWeaponModelID()),
            .wings = player->WindIsUes() ? player->WingModelID() : 0};
}

void RolePreview::Show(const Gear& gear, TextureWidget* picture, TextureWidget* reflection) {
    m_picture = picture;
    m_reflection = reflection;
    Gear worn = m_gear;
    if (!m_avatar) {
        m_avatar = std::make_shared<X3dAvatar>(EBehaviourType::e_BehaviourType_Base, nullptr);
        m_rtt = std::make_unique<X3dModelRTT>();
        m_rtt->CameraSize = m_view.size;
        m_rtt->SetPosition({0, -m_view.feet, distance});
        m_direction = facingUs;
        worn = {};
    }
    // What is in memory is there at once, and asks for what he wears.
    m_gear = gear;
    if (gear.weapon != worn.weapon)
        m_avatar->HandleEvent(EAvatarEvent::evtWeaponID, gear.weapon);
    if (gear.secondWeapon != worn.secondWeapon)
        m_avatar->HandleEvent(EAvatarEvent::evtSecondWeaponID, gear.secondWeapon);
    if (gear.wings != worn.wings)
        m_avatar->HandleEvent(EAvatarEvent::evtWingpeidai, gear.wings, gear.wings != 0);
    for (X3dModel* piece : {m_avatar->WeaponModel(), m_avatar->SecondWeaponModel(), m_avatar->WindModel()})
        PutOnLayer(piece);
    if (gear.model == worn.model)
        return;
    m_avatar->mainModelLoaded = {this, &RolePreview::OnBodyStands};
    m_avatar->HandleEvent(EAvatarEvent::evtModelID, gear.model);
    PutOnLayer(m_avatar->Master());
}

void RolePreview::PutOnLayer(X3dModel* piece) const {
    if (piece)
        piece->SetLayer(m_rtt->Layer);
}

void RolePreview::OnBodyStands(X3dAvatar*) {
    m_rtt->SetDirection(m_direction);
    m_rtt->ShowModel(m_avatar->Master(), m_picture.Get(), m_reflection.Get(), false);
    // At the end of this frame, what he holds takes over his clip, and knows nothing of one that waits for its turn.
    CoroutineManager::DelayFunction(0, {this, &RolePreview::Greet});
}

void RolePreview::Greet() {
    if (!m_avatar)
        return;
    m_avatar->HandleEvent(EAvatarEvent::evtAnimation, EAnimName::SHOW, 1.0f, false);
    m_avatar->HandleEvent(EAvatarEvent::evtAnimation, EAnimName::Idle, 1.0f, true);
}

void RolePreview::ListenTo(SceneObject& touched) {
    TouchListener::Of(touched).onDrag.Set({this, &RolePreview::OnDragClickPanel});
}

void RolePreview::OnDragClickPanel(SceneObject*, Vector2 way) {
    constexpr float degreesPerPixel = 0.75f;
    m_direction.y -= degreesPerPixel * way.x;
    if (X3dModel* body = m_avatar ? m_avatar->Master() : nullptr)
        body->SetDirection(m_direction);
}

void RolePreview::SetVisible(bool isVisible) {
    if (!m_rtt || m_rtt->Visible() == isVisible)
        return;
    m_rtt->SetVisible(isVisible);
    if (isVisible)
        m_avatar->HandleEvent(EAvatarEvent::evtAnimation, EAnimName::Idle, 1.0f, false);
}

void RolePreview::End() {
    if (m_avatar)
        m_avatar->HandleEvent(EAvatarEvent::evtDestroy);
    m_avatar = nullptr;
    m_rtt = nullptr;
    m_gear = {};
}

DESCRIBE(RolePreview) {}

} // namespace client
