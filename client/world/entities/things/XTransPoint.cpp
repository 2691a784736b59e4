#include "client/world/entities/things/XTransPoint.h"

#include "client/toolbox/Define.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"

namespace client {

namespace {

const EntityKind<XTransPoint> g_gates(tagEntityType::enTransfer);

} // namespace

XTransPoint::XTransPoint(uint64_t handle) : XGameObject(handle) {
    EntityType = EBehaviourType::e_BehaviourType_TransPoint;
}

XTransPoint* XTransPoint::GetByIndex(uint32_t index) {
    return dynamic_cast<XTransPoint*>(
        XObjectManager::SP().FindInSight(tagEntityType::enTransfer, static_cast<int>(index)));
}

bool XTransPoint::OnServerAppear(const SLogicEntityAppear& message) {
    auto share = [](auto rate) { return static_cast<float>(rate) / Define::CONFIG_RATE_BASE; };
    SetModelScale(share(message.nAux1), share(message.nAux2), share(message.race));
    return XGameObject::OnServerAppear(message);
}

void XTransPoint::Appear() {
    XGameObject::Appear();
    ShowBoard();
}

// Its model may come later than all else.
void XTransPoint::OnModelLoaded() {
    XGameObject::OnModelLoaded();
    ShowBoard();
}

void XTransPoint::ShowBoard() {
    Trigger(EAvatarEvent::evtShowBlood, false);
    Trigger(EAvatarEvent::evtShadow, false);
    OnUpdateModelScale();
}

void XTransPoint::SetModelScale(float x, float y, float z) {
    m_ModelScale = {x, y, z};
    OnUpdateModelScale();
}

void XTransPoint::OnUpdateModelScale() {
    if (m_avatar && m_avatar->Master())
        m_avatar->Master()->SetScale(m_ModelScale);
}

float XTransPoint::GetClickDistance() const {
    constexpr float elbowRoom = 0.5f;
    const XMainPlayer* player = XMainPlayer::Get();
    return std::min(XUtil::DEFAULT_TRIGGER_DISTANCE, Radius() + (player ? player->Radius() : 0) + elbowRoom);
}

// Also called by whoever has walked there.
void XTransPoint::OnMouseUpAsButton(int mouseCode) {
    constexpr int left = 0;
    XMainPlayer* player = XMainPlayer::Get();
    if (player && mouseCode == left && XUtil::CalcDistanceXZ(player->Position(), Position()) > GetClickDistance())
        player->AutoMoveTo(*this);
}

XTransPoint* XObjectManager::AppearTransPoint(const XTransPointAppearInfo& info) {
    auto* gate = GetObject<XTransPoint>(tagEntityType::enTransfer, info.ID);
    if (!gate || gate->IsWaitRemove)
        gate = static_cast<XTransPoint*>(
            Add(*Find(tagEntityType::enTransfer), info.ID, std::make_unique<XTransPoint>(info.ID)));
    gate->Appear();
    return gate;
}

DESCRIBE(XTransPointAppearInfo) {
    self.Constructor<uint32_t>();
    FIELD(ID);
    FIELD(TransID);
}

DESCRIBE(XTransPoint) {
    METHOD(GetByIndex);
    METHOD(SetModelScale);
}

} // namespace client
