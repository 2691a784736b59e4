#include "client/world/scene/operations/XMainPlayerStateKeyMove.h"

#include "client/toolbox/XUtil.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr double pushInterval = 0.1, detourTime = 0.5; // seconds
constexpr double stanceTime = 0.2;                     // behind a common attack
constexpr float leastWay = 0.5f;

bool IsWalkable(const Vector3& point) {
    return XSceneManager::SP().IsCellWalkable(point.x, point.z);
}

} // namespace

bool XMainPlayerStateKeyMove::OnEvent(int evt, Arguments args) {
    bool isLetGo = evt == static_cast<int>(EStateEvent::evKeyMoveDir) && args[0].As<Vector2>() == Vector2(0);
    if (isLetGo) {
        WantNothing();
        return true;
    }
    if (evt != static_cast<int>(EStateEvent::evForceSetPosition))
        return XMainPlayerStateMoveBase::OnEvent(evt, args);
    XMainPlayerAutoMove::SP().Stop(false); // the next push goes on from there
    return true;
}

bool XMainPlayerStateKeyMove::Take(Arguments args) {
    double now = Frame::RealTime();
    if (now - m_lastMoveTick <= (m_canControl ? pushInterval : detourTime))
        return true;
    m_lastMoveTick = now;
    m_canControl = true;
    m_moveDir = args[0].As<Vector2>();
    Vector3 way = XMainPlayerAutoMove::SP().GetMoveVec(m_moveDir);
    bool isOnThatWay = m_isWalking && XMainPlayerLineMove::SP().IsMoving() && way == m_cameraVec;
    m_cameraVec = way;
    return isOnThatWay || Step();
}

bool XMainPlayerStateKeyMove::Step() {
    m_isWalking = false;
    Vector3 place = m_Owner.Position(), target = FindNextPoint();
    XMainPlayerLineMove& line = XMainPlayerLineMove::SP();
    if (XUtil::CalcDistanceXZ(place, target) <= leastWay || !IsWalkable(target))
        return line.StepMove(m_Owner.Speed(), XUtil::GetRotation(place, target));
    if (m_Owner.IsSpelling() && (m_Owner.CanRotateInSpell || !m_Owner.CanMoveInSpell)) {
        if (m_Owner.CanRotateInSpell)
            m_Owner.Rotato(target);
        return true; // the first push behind the cast moves him
    }
    bool isStriking =
        m_Owner.CurrentSkill && m_Owner.CurrentSkill->SkillClass() == ESkillClass::eSkillClass_COMMONATTACK;
    if (isStriking && m_Owner.GetSkillLeftTime() > -stanceTime)
        return true;
    return m_isWalking = line.SegmentMoveTo(target, m_Owner.Speed(), [this] {
        if (!Step())
            WantNothing();
    });
}

// Straight on, or else as little to a side as he can.
Vector3 XMainPlayerStateKeyMove::FindNextPoint() {
    constexpr int firstTurn = 20, nextTurn = 10, turns = 10; // degrees, to each side
    XSceneManager& scenes = XSceneManager::SP();
    Vector3 place = m_Owner.Position(), straight = scenes.GetNextPoint(place, m_cameraVec);
    if (IsWalkable(straight))
        return straight;
    float pushed = m_moveDir.x > 0 ? 1.0f : -1.0f;
    for (int i = 0; i < turns; ++i) {
        for (float side : {pushed, -pushed}) {
            float angle = glm::radians(side * static_cast<float>(firstTurn + nextTurn * i));
            Vector3 way = glm::angleAxis(angle, Vector3(0, 1, 0)) * m_cameraVec;
            Vector3 point = scenes.GetNextPoint(place, way);
            if (!IsWalkable(point) || !LeadsOn(point, way))
                continue;
            m_cameraVec = way;
            m_canControl = false;
            return point;
        }
    }
    return straight;
}

// Turned further aside he would run to and fro in corners, unless the way that he is pushed to is soon free again.
bool XMainPlayerStateKeyMove::LeadsOn(const Vector3& point, const Vector3& way) const {
    constexpr float aside = 0.17f, back = -0.35f; // 80 and 110 degrees from it
    Vector3 pushed = XMainPlayerAutoMove::SP().GetMoveVec(m_moveDir);
    float share = glm::dot(way, pushed);
    if (share > aside)
        return true;
    if (share < back)
        return false;
    XSceneManager& scenes = XSceneManager::SP();
    auto isFree = [&](const Vector3& place) { return IsWalkable(scenes.GetNextPoint(place, pushed)); };
    Vector3 next = scenes.GetNextPoint(point, way);
    return isFree(point) || (IsWalkable(next) && isFree(next));
}

} // namespace client
