#include "client/features/forge/suits/SuitPreview.h"

#include "client/features/forge/PageParts.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr int hint = 14401, ground = 4158; // a text and a picture
const Vector3 place{0, -1.1f, 2}, facingUs{0, 180, 0};

} // namespace

void SuitPreview::initUI(SceneObject* panel) {
    XUIItemBase::initUI(panel);
    FillFromChildren(*this, *panel);
    UITools::SetLabel(panel, "Bg/Label", hint);
    UITools::SetUITexture(m_ground.Get(), ground, false);
    OnTap(_showSuitEffectCloseBtn, [this] { Close(); });
    TouchListener::Of(*_showSuitEffectDragObj).onDrag.Set({this, &SuitPreview::OnDragClickPanel});
    setActive(false);
}

void SuitPreview::Open(const std::string& suit, uint32_t effect) {
    setActive(true);
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    _showSuitEffectNameLab->SetText(suit);
    if (!m_avatar) {
        m_avatar = std::make_shared<X3dAvatar>(EBehaviourType::e_BehaviourType_Base, nullptr);
        m_rtt = std::make_unique<X3dModelRTT>();
        m_rtt->CameraSize = 3;
        m_rtt->SetPosition(place);
    }
    m_rtt->SetDirection(m_avatar->Master() ? m_avatar->Master()->Direction() : facingUs);
    m_avatar->mainModelLoaded = {this, &SuitPreview::OnBodyStands};
    m_avatar->HandleEvent(EAvatarEvent::evtModelID, player->ModelID());

    SLogicAddEffect light;
    light.skillType = 5;
    light.effectId = effect;
    light.bindskeleton = static_cast<int>(ESkeleton::eChest);
    m_avatar->HandleEvent(EAvatarEvent::evtBuffEffect, light);
}

void SuitPreview::OnBodyStands(X3dAvatar*) {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    m_avatar->HandleEvent(EAvatarEvent::evtWeaponID, player->WeaponModelID());
    m_avatar->HandleEvent(EAvatarEvent::evtSecondWeaponID, player->SecondWeaponModelID());
    m_avatar->HandleEvent(EAvatarEvent::evtWingID, player->WingModelID());
    m_avatar->HandleEvent(EAvatarEvent::evtWingpeidai, player->WingModelID(), player->WindIsUes());
    m_avatar->HandleEvent(EAvatarEvent::evtName, player->Name());
    for (X3dModel* piece : {m_avatar->WeaponModel(), m_avatar->SecondWeaponModel(), m_avatar->WindModel()})
        PutOnLayer(piece);
    m_avatar->HandleEvent(EAvatarEvent::evtAnimation, EAnimName::SHOW, 1.0f, false);
    m_avatar->HandleEvent(EAvatarEvent::evtAnimation, EAnimName::Idle, 1.0f, true);
    m_rtt->ShowModel(m_avatar->Master(), _showSuitEffectTexture.Get(), false);
}

void SuitPreview::PutOnLayer(X3dModel* piece) const {
    if (piece)
        piece->SetLayer(m_rtt->Layer);
}

void SuitPreview::OnDragClickPanel(SceneObject*, Vector2 way) {
    constexpr float degreesForPixel = -0.75f;
    if (X3dModel* body = m_avatar ? m_avatar->Master() : nullptr)
        body->SetDirection(body->Direction() + Vector3(0, degreesForPixel * way.x, 0));
}

void SuitPreview::Close() {
    setActive(false);
    m_rtt = nullptr;
    if (_showSuitEffectTexture)
        _showSuitEffectTexture->SetTexture(nullptr);
    if (m_avatar)
        m_avatar->HandleEvent(EAvatarEvent::evtDestroy);
    m_avatar = nullptr;
}

DESCRIBE(SuitPreview) {
    CHILD(_showSuitEffectCloseBtn).At("CloseBtn");
    CHILD(_showSuitEffectDragObj).At("RoleModelDrag");
    CHILD(_showSuitEffectNameLab).At("SuitName");
    CHILD(_showSuitEffectTexture).At("Texture");
    CHILD(m_ground).At("Bg");
}

} // namespace client
