#include "client/world/scene/XMainPlayerAutoMove.h"

#include "client/app/LogicApp.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"

namespace client {

namespace {

constexpr float chargeSpeed = 25;

const Forgets g_left(Forgetting::Way, [] { XMainPlayer::Get()->Halt(); });

XMainPlayerLineMove& Line() {
    return XMainPlayerLineMove::SP();
}

} // namespace

bool XMainPlayerAutoMove::AutoTo(const Vector3& target, OnAutoMoveDone done) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return false;
    PosList = XSceneManager::SP().FindPath(player->Position(), target);
    if (PosList.empty() || !StartSegment()) {
        bool isThere = PosList.empty() && (XUtil::IsTheSameCell(player->Position(), target) ||
                                           XSceneManager::SP().IsNearestTo(target, player->Position()));
        Stop(true);
        if (isThere)
            done();
        return false;
    }
    m_isMoving = true;
    m_onAutoMoveDone = std::move(done);
    SendEvent(EEvent::AutoMove_Start);
    return m_isMoving;
}

bool XMainPlayerAutoMove::SpecialMove(const Vector3& target, OnAutoMoveDone done) {
    if (!Line().SpecialMoveTo(target, chargeSpeed, {this, &XMainPlayerAutoMove::OnArrival}))
        return false;
    PosList = {target};
    m_isMoving = true;
    m_onAutoMoveDone = std::move(done);
    return true;
}

bool XMainPlayerAutoMove::StartSegment() {
    return Line().SegmentMoveTo(PosList.front(), XMainPlayer::Get()->Speed(),
                                {this, &XMainPlayerAutoMove::OnSegmentDone});
}

void XMainPlayerAutoMove::OnSegmentDone() {
    if (!PosList.empty())
        PosList.erase(PosList.begin());
    SendEvent(EEvent::AutoMove_FinishSegment);
    if (!m_isMoving || Line().IsMoving())
        return; // whoever heard it has stopped him, or sent him elsewhere
    if (PosList.empty())
        OnArrival();
    else if (!StartSegment())
        Stop(true);
}

void XMainPlayerAutoMove::OnArrival() {
    m_isMoving = false;
    PosList.clear();
    Line().Stop(true);
    std::exchange(m_onAutoMoveDone, nullptr)();
}

void XMainPlayerAutoMove::Stop(bool tellServer) {
    if (Line().IsMoving())
        Line().Stop(tellServer);
    End();
}

void XMainPlayerAutoMove::End() {
    PosList.clear();
    m_onAutoMoveDone = nullptr;
    if (std::exchange(m_isMoving, false))
        SendEvent(EEvent::AutoMove_End);
}

void XMainPlayerAutoMove::Breathe() {
    Line().Breathe();
    if (m_isMoving && !Line().IsMoving())
        End();
}

Vector3 XMainPlayerAutoMove::GetMoveVec(const Vector2& direction) const {
    LogicApp* app = LogicApp::SP();
    Vector3 way = app && app->MainCamera ? app->MainCamera->Owner().Rotation() * Vector3(direction.x, direction.y, 0)
                                         : Vector3(direction.x, 0, direction.y);
    way.y = 0;
    float length = glm::length(way);
    return length > 0 ? way / length : way;
}

DESCRIBE(XMainPlayerAutoMove) {
    METHOD(Sp);
    METHOD(AutoTo);
    METHOD(SpecialMove);
    METHOD(Stop);
    METHOD(GetMoveVec);
    FIELD(PosList);
    FIELD(m_isMoving);
}

} // namespace client
