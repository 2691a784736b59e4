#include "client/world/scene/XMainPlayerLineMove.h"

#include "client/core/ask/Places.h"
#include "client/core/ask/Sound.h"
#include "client/core/XEventManager.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Move.h"

namespace client {

namespace {

int16_t Heading(float degrees) {
    return static_cast<int16_t>(XUtil::To360Angle(static_cast<int>(degrees)));
}

uint16_t Scene() {
    return static_cast<uint16_t>(XSceneManager::SP().LoadedSceneId);
}

bool IsHeld(const XMainPlayer& player) {
    return player.GetEntiteServerState(tagEntityState::esStateMoveForbid) ||
           player.GetEntiteServerState(tagEntityState::esStateDizzy);
}

// The server knows better where he is, or will be.
bool IsThrown(const XMainPlayer& player) {
    return player.IsDead() || player.IsBeatBack || player.IsBeatFly || player.IsRapidMoving;
}

// None while he can't walk.
XMainPlayer* Walker() {
    XMainPlayer* player = XMainPlayer::Get();
    bool isFree = player && !XSceneManager::SP().IsLoading && !IsHeld(*player) && !IsThrown(*player);
    return isFree ? player : nullptr;
}

void TellWay(const Vector3& from, const Vector3& to, float heading) {
    MoveFunction::MoveTo(from.x, from.z, to.x, to.z, Heading(heading), Scene());
}

} // namespace

// --- One move ---

bool XMainPlayerLineMove::SegmentMoveTo(const Vector3& target, float speed, OnLineMoveDone done) {
    XMainPlayer* player = Walker();
    if (!player || !player->SegmentMoveTo(target, speed, {this, &XMainPlayerLineMove::OnArrival}))
        return false;
    Begin(EMoveType::eMoveType_Segment, std::move(done));
    TellWay(player->Position(), target, XUtil::GetRotation(player->Position(), target));
    return true;
}

bool XMainPlayerLineMove::SpecialMoveTo(const Vector3& target, float speed, OnLineMoveDone done) {
    XMainPlayer* player = Walker();
    if (!player || !player->SegmentMoveTo(target, speed, {this, &XMainPlayerLineMove::OnArrival}))
        return false;
    Begin(EMoveType::eMoveType_RapidMove, std::move(done));
    Vector3 start = player->Position();
    MoveFunction::SendChargeRun(start.x, start.z, target.x, target.z, Heading(XUtil::GetRotation(start, target)),
                                speed);
    return true;
}

bool XMainPlayerLineMove::SlideMoveTo(const Vector3& target, float heading, float speed, OnLineMoveDone done) {
    XMainPlayer* player = Walker();
    if (!player || !player->SlideMoveTo(target, heading, speed, {this, &XMainPlayerLineMove::OnArrival}))
        return false;
    Begin(EMoveType::eMoveType_Slide, std::move(done));
    TellWay(player->Position(), target, heading);
    return true;
}

bool XMainPlayerLineMove::StepMove(float speed, float heading) {
    XMainPlayer* player = Walker();
    if (!player || !player->StepMove(speed, heading))
        return false;
    Begin(EMoveType::eMoveType_Step, {});
    return true;
}

void XMainPlayerLineMove::Begin(EMoveType type, OnLineMoveDone done) {
    m_moveType = type;
    m_onLineMoveDone = std::move(done);
    m_lastSendMoveTick = Frame::Time();
    m_bIsMoving = true;
}

void XMainPlayerLineMove::OnArrival() {
    m_bIsMoving = false;
    std::exchange(m_onLineMoveDone, nullptr)();
}

void XMainPlayerLineMove::Stop(bool tellServer) {
    m_bIsMoving = false;
    m_onLineMoveDone = nullptr;
    XAudioManager::SP().CancelPlay(footsteps);
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || IsThrown(*player))
        return;
    player->XCharacter::StopMove();
    Vector3 place = player->Position();
    if (tellServer)
        MoveFunction::Stop(place.x, place.z, Heading(player->Direction().y), Scene());
}

// --- Every frame ---

void XMainPlayerLineMove::Breathe() {
    XMainPlayer& player = *XMainPlayer::Get();
    if (m_bIsMoving && (IsHeld(player) || IsThrown(player) || !player.IsMoving()))
        Stop(true); // his body has something else to do
    if (player.IsSpelling())
        return;
    TellIdleness(player);
    if (!m_bIsMoving)
        return;
    ask::playSound(footsteps);
    bool isOnTheWay = m_moveType == EMoveType::eMoveType_Segment || m_moveType == EMoveType::eMoveType_Slide;
    if (!isOnTheWay || Frame::Time() < m_lastSendMoveTick + SEND_MOVE_INTERVAL)
        return;
    m_lastSendMoveTick = Frame::Time();
    MoveFunction::SetPos(player.Position().x, player.Position().z, Heading(player.Direction().y), Scene());
}

void XMainPlayerLineMove::TellIdleness(const XMainPlayer& player) {
    double now = Frame::Time();
    if (m_bIsMoving || !player.IsEnter())
        m_lastQuestTick = m_lastFubenTick = now;
    else if (ask::dungeonId() < 1 || ask::isAutoFighting())
        m_lastFubenTick = now;
    if (now > m_lastQuestTick + QUEST_STOP_INTERVAL) {
        m_lastQuestTick = now;
        SendEvent(EEvent::Quest_StopMove);
    }
    if (now > m_lastFubenTick + FUBEN_STOP_INTERVAL) {
        m_lastFubenTick = now;
        SendEvent(EEvent::Fuben_AutoFight);
    }
}

DESCRIBE(XMainPlayerLineMove) {
    METHOD(Sp);
    METHOD(SegmentMoveTo);
    METHOD(SpecialMoveTo);
    METHOD(SlideMoveTo);
    METHOD(StepMove);
    METHOD(Stop);
}

} // namespace client
