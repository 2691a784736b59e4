/*
 * A touch on the vein sends the main player there if he is too far away, and otherwise turns him
 * to it and asks the server to dig. The digging itself starts only with the server's answer.
 */
#include "client/world/entities/things/XMineObject.h"

#include "client/toolbox/XUtil.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Skill.h"

namespace client {

namespace {

const EntityKind<XMineObject> g_veins(tagEntityType::enMine);

} // namespace

XMineObject::XMineObject(uint64_t handle) : XGameObject(handle) {
    EntityType = EBehaviourType::e_BehaviourType_MineObject;
}

void XMineObject::Appear() {
    XGameObject::Appear();
    Trigger(EAvatarEvent::evtShowBlood, false);
    Trigger(EAvatarEvent::evtDigState, true);
}

void XMineObject::OnModelLoaded() {
    XGameObject::OnModelLoaded();
    // The avatar is tested again because listeners told by the call above may have destroyed it.
    if (m_avatar)
        m_avatar->AddBehaviourListener(EntityType, this);
}

float XMineObject::GetClickDistance() const {
    const XMainPlayer* player = XMainPlayer::Get();
    return Radius() + (player ? player->Radius() : 0);
}

void XMineObject::OnTouchDown(const Vector3&) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    player->Idle();
    // Reach is the sum of both radii, so from its edge he digs without another step.
    if (XUtil::CalcDistanceXZ(player->Position(), Position()) > GetClickDistance()) {
        player->AutoMoveTo(*this);
        return;
    }
    player->Rotato(Position());
    // Stopped before the request, so that automatic fighting does not go on while he digs.
    ask::stopAutoFight();
    SkillFunction::StartDig(ID);
}

DESCRIBE(XMineObject) {}

} // namespace client
