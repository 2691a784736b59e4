#include "client/world/scene/operations/OperationStates.h"

#include <limits>

#include "client/core/XEventManager.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"

namespace client {

namespace {

constexpr std::pair<EStateEvent, EStateId> wishes[] = {{EStateEvent::evAutoMoveToPos, EStateId::esAutoMoveToPos},
                                                       {EStateEvent::evAutoMoveToObj, EStateId::esAutoMoveToObj},
                                                       {EStateEvent::evKeyMoveDir, EStateId::esKeyMove},
                                                       {EStateEvent::evNavigateTo, EStateId::esNavigate},
                                                       {EStateEvent::evNavigateKill, EStateId::esNavKill}};

XMainPlayerAutoMove& Feet() {
    return XMainPlayerAutoMove::SP();
}

Callback<void()> CallbackAt(Arguments args, size_t index) {
    return index < args.size() ? args[index].As<Callback<void()>>() : Callback<void()>();
}

} // namespace

// --- All ---

std::optional<EStateId> OperationState::WishOf(int evt) {
    for (auto [event, state] : wishes) {
        if (evt == static_cast<int>(event))
            return state;
    }
    return std::nullopt;
}

bool OperationState::Begin(EStateId wish, Arguments args) {
    return Machine->TranslateToState(static_cast<int>(wish), args) && m_operations.hasBegun;
}

bool XMainPlayerStateNone::OnEvent(int evt, Arguments args) {
    std::optional<EStateId> wish = WishOf(evt);
    return wish && Begin(*wish, args);
}

// --- Those that move him ---

bool XMainPlayerStateMoveBase::CanEnter() {
    if (m_Owner.IsDead() || m_Owner.IsRapidMoving || m_Owner.IsBeatBack || m_Owner.IsBeatFly ||
        m_Owner.IsDeathDisplaying)
        return false;
    // A cast ends before he runs up to the next enemy or finds his way to another place.
    bool isLong = ID == static_cast<int>(EStateId::esNavigate) || ID == static_cast<int>(EStateId::esNavKill);
    return !isLong || !m_Owner.IsSpelling();
}

bool XMainPlayerStateMoveBase::TakeUp(Arguments args) {
    BreakOff();
    bool hasBegun = Take(args);
    if (!hasBegun) {
        m_brokenOff = nullptr;
        WantNothing();
    }
    return m_operations.hasBegun = hasBegun;
}

void XMainPlayerStateMoveBase::Breathe(float) {
    if (m_isThere)
        Finish();
    else if (!Feet().m_isMoving || !m_arrived) // he was stopped, or nobody waits there any more
        WantNothing();
    else if (m_goal && IsBeside(*m_goal))
        Finish();
}

bool XMainPlayerStateMoveBase::OnEvent(int evt, Arguments args) {
    switch (static_cast<EStateEvent>(evt)) {
    case EStateEvent::evHpZero:
    case EStateEvent::evStopAutoMove:
    case EStateEvent::evAttack:
        WantNothing();
        return true;
    case EStateEvent::evBeginLoadLevel:
        Feet().Stop(false);
        return true;
    default:
        break;
    }
    std::optional<EStateId> wish = WishOf(evt);
    return wish && (static_cast<int>(*wish) == ID ? TakeUp(args) : Begin(*wish, args));
}

void XMainPlayerStateMoveBase::Exit() {
    Feet().Stop(true);
    BreakOff();
}

bool XMainPlayerStateMoveBase::WalkTo(const Vector3& target) {
    if (!XUtil::IsTheSameCell(m_Owner.Position(), target))
        return Feet().AutoTo(target, [this] { m_isThere = true; }) || m_isThere;
    Feet().Stop(true);
    return m_isThere = true;
}

bool XMainPlayerStateMoveBase::ChargeTo(const Vector3& target) {
    return Feet().SpecialMove(target, [this] { m_isThere = true; });
}

bool XMainPlayerStateMoveBase::Approach(XGameObject& object) {
    m_goal = &object;
    Promise({&object, [&object] { object.OnMouseUpAsButton(0); }});
    // Where one gets no nearer, his tap would only lead here again.
    return WalkTo(IsBeside(object) ? m_Owner.Position() : object.Position()) && (!m_isThere || IsBeside(object));
}

bool XMainPlayerStateMoveBase::IsBeside(const XGameObject& object) const {
    return XUtil::CalcDistanceXZ(m_Owner.Position(), object.Position()) <= object.GetClickDistance();
}

void XMainPlayerStateMoveBase::Promise(Callback<void()> arrived, Callback<void()> brokenOff) {
    m_arrived = std::move(arrived);
    m_brokenOff = std::move(brokenOff);
}

// Whoever hears it may want something new at once.
void XMainPlayerStateMoveBase::Finish() {
    m_brokenOff = nullptr;
    Callback<void()> arrived = std::exchange(m_arrived, nullptr);
    WantNothing();
    arrived();
}

void XMainPlayerStateMoveBase::BreakOff() {
    m_isThere = false;
    m_goal = nullptr;
    m_arrived = nullptr;
    if (m_brokenOff)
        m_operations.CallLater(std::exchange(m_brokenOff, nullptr));
}

// --- To a point, or to somebody ---

bool XMainPlayerStateAutoMoveToPos::Take(Arguments args) {
    Callback<void()> arrived = CallbackAt(args, 1);
    Promise(
        arrived ? arrived : [] {}, CallbackAt(args, 2));
    return WalkTo(args[0].As<Vector3>());
}

void XMainPlayerStateAutoMoveToPos::Exit() {
    XMainPlayerStateMoveBase::Exit();
    SendEvent(EEvent::Show_AutoPath, false);
}

// Who is beside it already has used it, and would come here from that again.
bool XMainPlayerStateAutoMoveToObj::Take(Arguments args) {
    auto* object = args[0].As<XGameObject*>();
    return object && !IsBeside(*object) && Approach(*object);
}

// --- Through places ---

bool XMainPlayerStateNavigate::Take(Arguments args) {
    m_navInfo = args[0].As<NavigateInfo>();
    m_hasMet = false;
    m_isWaiting = static_cast<int>(m_navInfo.expectSceneId) != XSceneManager::SP().LoadedSceneId;
    if (!m_isWaiting)
        return NavigateHere();
    SendEvent(EEvent::WorldMap_RequireLoadScene, m_navInfo.expectSceneId);
    return true;
}

bool XMainPlayerStateNavigate::NavigateHere() {
    m_isWaiting = false;
    XGameObject* object = XObjectManager::SP().GetNearestEntity(
        static_cast<tagEntityType>(m_navInfo.expectObjectType), std::numeric_limits<float>::infinity(),
        [this](XGameObject& entity) { return IsExpected(entity); });
    if (object)
        return Meet(*object);
    SendEvent(EEvent::Nav_TargetChange, m_navInfo.expectPos);
    Promise([] {});
    return WalkTo(m_navInfo.expectPos);
}

bool XMainPlayerStateNavigate::IsExpected(const XGameObject& object) const {
    return !m_navInfo.IsPos && static_cast<int>(object.ObjectType) == m_navInfo.expectObjectType &&
           object.ObjectId == m_navInfo.expectObjectId;
}

bool XMainPlayerStateNavigate::Meet(XGameObject& object) {
    m_hasMet = true;
    SendEvent(EEvent::Nav_TargetChange, object.Position());
    return Approach(object);
}

void XMainPlayerStateNavigate::Breathe(float deltaTime) {
    const XSceneManager& scenes = XSceneManager::SP();
    if (!m_isWaiting)
        XMainPlayerStateMoveBase::Breathe(deltaTime);
    else if (!scenes.IsLoading && scenes.LoadedSceneId == static_cast<int>(m_navInfo.expectSceneId) && !NavigateHere())
        WantNothing();
}

bool XMainPlayerStateNavigate::OnEvent(int evt, Arguments args) {
    switch (static_cast<EStateEvent>(evt)) {
    case EStateEvent::evNavigateTo:
        return false; // one at a time
    case EStateEvent::evObjectAppear: {
        auto* object = args[1].As<XGameObject*>();
        if (!m_isWaiting && !m_hasMet && IsExpected(*object) && !Meet(*object))
            WantNothing();
        return true;
    }
    case EStateEvent::evBeginLoadLevel:
        m_isWaiting = true;
        break;
    case EStateEvent::evLevelLoaded:
        if (args[0].As<int>() != static_cast<int>(m_navInfo.expectSceneId))
            WantNothing();
        return true;
    default:
        break;
    }
    return XMainPlayerStateMoveBase::OnEvent(evt, args);
}

void XMainPlayerStateNavigate::Exit() {
    XMainPlayerStateMoveBase::Exit();
    SendEvent(EEvent::Nav_MoveEnd);
}

// --- Up to an enemy ---

bool XMainPlayerStateNavKill::Take(Arguments args) {
    constexpr float shortestCharge = 1.5f, longestCharge = 6;
    auto target = args[1].As<Vector3>();
    Vector3 place = m_Owner.Position();
    float distance = glm::distance(place, target);
    Vector3 reachable = XSceneManager::SP().GetLineReachablePoint(place, target);
    bool isCharge = args[3].As<bool>() && distance >= shortestCharge && distance <= longestCharge &&
                    XUtil::IsTheSameCell(reachable, target); // not through walls
    Promise(CallbackAt(args, 2), CallbackAt(args, 4));
    return isCharge ? ChargeTo(target) : WalkTo(target);
}

// --- Off to another scene ---

void XMainPlayerStatePreEnterScene::Enter(Arguments args) {
    CoroutineManager::StartCoroutine(Lead(args[0].To<int>().value_or(0), args[1].To<int>().value_or(0)));
}

Routine XMainPlayerStatePreEnterScene::Lead(int index, int hardLevel) {
    constexpr int waiting = 10;
    (new X3dEffect(TransEffect, true, waiting))->SetPosition(m_Owner.Position());
    co_await Seconds(0.1);
    SendEvent(EEvent::SelectScene_ChooseScene, index, hardLevel);
    WantNothing();
    SendEvent(EEvent::NextSceneFindNpc);
}

} // namespace client
