#include "client/features/activities/escort/XDartTaskManager.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/core/Forgets.h"
#include "client/core/time/TimeUtils.h"
#include "client/core/XEventManager.h"
#include "client/script/Offer.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Logic.h"
#include "tables/XCfgRefreshNpc.h"

namespace client {

namespace {

constexpr int titleText = 3119, timeLeftText = 11108;

const Offer<LuaStaticTools::LuaIsMeDarting> g_isEscorting([] { return XDartTaskManager::SP().isMeDarting; });

const Hear<SLogicUseTeleResult> g_hasFlown([](const SLogicUseTeleResult& message) {
    constexpr int isThere = 1;
    XDartTaskManager::SP().OnTeleported(message.result == isThere);
});

const Answers g_escortedCart(ask::escortedCart, [] { return XDartTaskManager::SP().dartHandle; });
const Forgets g_cart(Forgetting::DartTask, [] { XDartTaskManager::SP().ClearData(); });

} // namespace

XDartTaskManager::XDartTaskManager() {
    XJoyStickManager::SP().RegEvent({this, &XDartTaskManager::onJoyStickMove});
}

void XDartTaskManager::SetAutoDarting(bool isOn) {
    constexpr int byHimself = 4, asHeLikes = 1;
    if (isOn != m_isAutoDarting && isMeDarting)
        SendEvent(EEvent::ChangeDartState, isOn ? byHimself : asHeLikes, DartQuality);
    m_isAutoDarting = isOn;
    if (!isOn)
        EndWalk();
}

void XDartTaskManager::ClearData() {
    isMeDarting = false;
    EndWalk();
}

void XDartTaskManager::onJoyStickMove(Vector2) {
    if (m_isAutoDarting)
        SetAutoDarting(false);
}

// --- The time ---

void XDartTaskManager::SetDartCountDownTick(int seconds) {
    m_secondsLeft = seconds;
    m_ends = GlobalData::G_ServerTime() + seconds;
    CurrentTick = static_cast<float>(Frame::Time());
    if (seconds < 0)
        isMeDarting = false;
}

void XDartTaskManager::Breathe() {
    if (isMeDarting && m_isAutoDarting)
        StartAutoDart();
    auto left = static_cast<int>(m_ends - GlobalData::G_ServerTime());
    if (!isMeDarting || left >= m_secondsLeft)
        return;
    m_secondsLeft = left;
    CurrentTick = static_cast<float>(Frame::Time());
    if (left < 0)
        isMeDarting = false;
    UpdateCountDown();
}

void XDartTaskManager::UpdateCountDown() {
    constexpr uint8_t change = 1, page = 0; // of rows that are there already
    std::string left = TimeUtils::GetLeftTime(m_secondsLeft, true).value_or("");
    SendEvent(EEvent::Activity_InfoChange, change, ask::text(titleText),
              FormatText("|2_label_[ffffff]{1} :  [ff0000]{0}", left, ask::text(timeLeftText)), page);
}

// --- The way ---

float XDartTaskManager::GetDartDistance() {
    m_dart = XObjectManager::SP().GetObject(dartHandle);
    const XMainPlayer* player = XMainPlayer::Get();
    if (!m_dart || !player)
        return FindDartDistance + 1;
    return XUtil::CalcDistanceXZ(m_dart->Position(), player->Position());
}

void XDartTaskManager::StartAutoDart() {
    SetAutoDarting(true);
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || player->IsDead() || ask::isLoadingScene())
        return;
    float distance = GetDartDistance();
    // All the way, or he would follow a rolling cart by fits and starts.
    m_isGoingBack = distance > FindDartDistance || (m_isGoingBack && distance >= ToDartDistance);
    if (m_isGoingBack)
        FindDart();
    else if (distance < ToDartDistance)
        OnStartAutoDart();
    else if (distance > StopDistance && player->IsMoving())
        player->StopMove();
}

void XDartTaskManager::FindDart() {
    if (m_dart)
        WalkTo(m_dart->Position(), XSceneManager::SP().LoadedSceneId);
    else if (posX != 0 && posY != 0 && sceneId != 0)
        WalkTo({static_cast<float>(posX), 0, static_cast<float>(posY)}, sceneId);
}

void XDartTaskManager::OnStartAutoDart() {
    if (const XCfgRefreshNpc* person = XCfgRefreshNpcMgr::SP().GetConfig(DesNpcId))
        WalkTo({person->Posx(), 0, person->Posy()}, person->SceneId());
}

// Each walk costs a search and a message, so a cart that rolls on a little isn't worth another one.
void XDartTaskManager::WalkTo(const Vector3& goal, int scene) {
    constexpr float slack = 1.5f;
    constexpr double pause = 0.5; // seconds
    XMainPlayer* player = XMainPlayer::Get();
    bool isSame = scene == m_goalScene && XUtil::CalcDistanceXZ(goal, m_goal) < slack;
    if (!player || (isSame && player->IsMoving()) || Frame::Time() < m_walksAgainAt)
        return;
    m_goal = goal;
    m_goalScene = scene;
    m_walksAgainAt = Frame::Time() + pause;
    player->LeaveFor(goal, scene);
}

// He stands still, unless the stick leads him already.
void XDartTaskManager::EndWalk() {
    XMainPlayer* player = XMainPlayer::Get();
    if (std::exchange(m_goalScene, 0) == 0 || !player || XJoyStickManager::SP().IsJoyStickPushed())
        return;
    player->StopFindPath();
    player->StopAutoMove();
}

void XDartTaskManager::TalkToNpc() {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->LeaveToTalk(SrcNpcId);
}

// A refused one is forgotten, too, or the next would lead him there.
void XDartTaskManager::OnTeleported(bool isThere) {
    if (std::exchange(isDartTransmit, false) && isThere)
        TalkToNpc();
}

DESCRIBE(XDartTaskManager) {
    METHOD(Sp);
    METHOD(ClearData);
    METHOD(Breathe);
    METHOD(UpdateCountDown);
    METHOD(GetDartDistance);
    METHOD(StartAutoDart);
    METHOD(OnStartAutoDart);
    METHOD(FindDart);
    METHOD(TalkToNpc);
    FIELD(isMeDarting);
    FIELD(dartHandle);
    FIELD(FindDartDistance);
    FIELD(ToDartDistance);
    FIELD(StopDistance);
    FIELD(SrcNpcId);
    FIELD(DesNpcId);
    FIELD(DartQuality);
    FIELD(HasBuyDartProtect);
    FIELD(CurrentTick);
    FIELD(sceneId);
    FIELD(posX);
    FIELD(posY);
    FIELD(isDartTransmit);
    PROPERTY(isAutoDarting, isAutoDarting, SetAutoDarting);
    PROPERTY(DartCountDownTick, DartCountDownTick, SetDartCountDownTick);
}

} // namespace client
