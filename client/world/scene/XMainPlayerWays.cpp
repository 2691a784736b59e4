#include "client/world/scene/XMainPlayerWays.h"

#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/core/ask/Vip.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/things/XGatherObject.h"
#include "client/world/entities/XNpc.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/SceneFunc.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/Bag.h"
#include "protocol/MountsSystem.h"
#include "protocol/ScriptMiscSystem.h"
#include "protocol/Skill.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshNpc.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

namespace {

constexpr int distanceToMonster = 37; // of the game's parameters

const Answers g_newWays(ask::newWays, [](XMainPlayer& player) -> std::unique_ptr<IMainPlayerWays> {
    return std::make_unique<XMainPlayerWays>(player);
});

void Show(bool isOnHisWay) {
    SendEvent(EEvent::Show_AutoPath, isOnHisWay);
}

int Here() {
    return XSceneManager::SP().LoadedSceneId;
}

} // namespace

// --- On the way ---

bool XMainPlayerWays::LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action) {
    constexpr int thisOne = -1;
    return SetOut({target, sceneId == thisOne ? Here() : sceneId, action});
}

bool XMainPlayerWays::FindPathTo(const Vector3& target, Callback<void()> arrived) {
    return SetOut({target, Here(), {}, std::move(arrived)});
}

bool XMainPlayerWays::SetOut(Way way) {
    constexpr float near = 0.5f;
    std::optional<Vector3> next = IsHere(way) ? StopBefore(way) : GateTo(way.sceneId);
    if (!next)
        return false;
    way.isSuspended = false;
    way.number = ++m_lastNumber;
    if (XUtil::IsTheSameCell(m_player.Position(), *next) || XUtil::IsTrigger(m_player.Position(), *next, near)) {
        m_player.StopAutoMove();
        m_way = std::move(way);
        FindPathDone();
        return true;
    }
    // Else it would go on after the next change of scenes.
    auto brokenOff = [this, number = way.number] {
        if (m_way && m_way->number == number && !m_way->isSuspended)
            StopFindPath();
    };
    if (!m_player.AutoMoveToPosCallBack(
            *next, [this] { FindPathDone(); }, brokenOff))
        return false;
    m_way = std::move(way);
    Show(true);
    return true;
}

bool XMainPlayerWays::IsHere(const Way& way) const {
    return way.sceneId == Here();
}

// He keeps his distance from those whom he will fight, but never steps back for it.
Vector3 XMainPlayerWays::StopBefore(const Way& way) const {
    const XCfgGameParam* kept = XCfgGameParamMgr::SP().GetConfig(distanceToMonster);
    if (way.action.m_nAction != PathEndActionType::PE_ACT_ATTACKMON || !kept)
        return way.goal;
    float distance = XUtil::CalcDistanceXZ(m_player.Position(), way.goal);
    if (distance <= kept->Value())
        return m_player.Position();
    return way.goal + (m_player.Position() - way.goal) * (kept->Value() / distance);
}

std::optional<Vector3> XMainPlayerWays::GateTo(int sceneId) const {
    XCfgSceneConfigMgr& scenes = XCfgSceneConfigMgr::SP();
    return scenes.GetConfig(Here()) && scenes.GetConfig(sceneId) ? SceneFunc::findLinkPos(Here(), sceneId)
                                                                 : std::nullopt;
}

void XMainPlayerWays::StopFindPath() {
    m_way.reset();
    Show(false);
}

void XMainPlayerWays::SuspendFindPath() {
    if (m_way)
        m_way->isSuspended = true;
}

void XMainPlayerWays::ResumeFindPath() {
    if (!m_way || !m_way->isSuspended)
        return;
    Way way = *std::exchange(m_way, std::nullopt);
    if (!SetOut(std::move(way)))
        StopFindPath();
}

PathLocation XMainPlayerWays::Location() const {
    PathLocation location;
    if (!m_way)
        return location;
    location.bFindPathing = true;
    location.bPathSuspended = m_way->isSuspended;
    if (m_way->action.m_nAction != PathEndActionType::PE_ACT_NONE)
        location.ArrivedAction = m_way->action;
    if (IsHere(*m_way)) {
        location.LocationPos = m_way->goal;
    } else {
        location.nAcrossLocationMapID = m_way->sceneId;
        location.AcrossLocationPos = m_way->goal;
        location.LocationPos = GateTo(m_way->sceneId).value_or(Vector3(0));
    }
    return location;
}

void XMainPlayerWays::FindPathDone() {
    if (!m_way || !IsHere(*m_way)) { // at a gate, which will take him on
        Show(false);
        return;
    }
    Way way = *std::exchange(m_way, std::nullopt); // what he does now may send him on
    Show(false);
    if (way.arrived)
        way.arrived();
    Perform(way.action);
}

// For who has a fly sheet, or is important enough. The server puts him there, and the way goes on from that spot.
void XMainPlayerWays::TelePort() {
    constexpr int freeUseFlyShoes = 0; // a privilege
    constexpr int noneLeft = 10094;    // of the string table
    int vipLevel = m_player.DynGet(EPD::PROP_ACTOR_VIP_GRADE);
    bool isFree = static_cast<int>(ask::vipPrivilege(freeUseFlyShoes, vipLevel)) == 1;
    if (!isFree && ask::itemCountInBag(GlobalData::flySheetID) < 1) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, noneLeft);
        return;
    }
    const XCfgSceneConfig* scene = m_way ? XCfgSceneConfigMgr::SP().GetConfig(m_way->sceneId) : nullptr;
    if (!scene)
        return;
    Vector3 goal = IsHere(*m_way) ? StopBefore(*m_way) : m_way->goal;
    if (!IsHere(*m_way)) {
        SuspendFindPath();
        m_player.StopMove();
    }
    ScriptMiscSystemFunction::FlySheet(0, scene->ScenceId(), scene->ScenceName(), static_cast<int>(goal.x),
                                       static_cast<int>(goal.z), 0);
}

// --- There ---

void XMainPlayerWays::Perform(const PathEndAction& action) {
    switch (action.m_nAction) {
    case PathEndActionType::PE_ACT_TALKNPC:
        TalkTo(action.m_nID);
        break;
    case PathEndActionType::PE_ACT_ATTACKMON:
        ForgetTarget();
        ask::startAutoFight(action.m_nID);
        break;
    case PathEndActionType::PE_ACT_AUTO_FIGHT:
        if (!ask::isAutoFighting())
            ask::startAutoFight(0);
        break;
    case PathEndActionType::PE_ACT_AUTO_MINE:
        GlobalData::isFindTreasure = false;
        BagFunction::SendUseItem(std::exchange(GlobalData::DigTreasureItem_series, 0), 0, 0, 1);
        break;
    case PathEndActionType::PE_ACT_MOUNT_AND_ATTACKMON: {
        constexpr float mounting = 1; // seconds
        MountsSystemFunction::cGetMountState();
        CoroutineManager::DelayFunction(mounting, [this] {
            ForgetTarget();
            ask::startAutoFight(0);
        });
        break;
    }
    case PathEndActionType::PE_ACT_AUTO_CAIJI:
        ForgetTarget();
        ask::stopAutoFight();
        Gather(action.m_nID);
        break;
    case PathEndActionType::PE_ACT_SEND_EVENT:
        SendEvent(EEvent::AutoPath_SendEvent, action.m_nID);
        break;
    default:
        break;
    }
}

void XMainPlayerWays::ForgetTarget() {
    SendEvent(EEvent::Quest_EmptyTargetType);
    m_player.TargetID = 0;
    m_player.TargetType = 0;
}

void XMainPlayerWays::TalkTo(int person) {
    SendEvent(EEvent::Quest_EmptyTargetType);
    const XCfgRefreshNpc* stand = XCfgRefreshNpcMgr::SP().GetConfig(person);
    if (!stand)
        return;
    m_player.SetDirection({0, stand->Rotation() + 180, 0});
    if (XNpc* npc = XNpc::GetByKindIndex(stand->Id()))
        npc->ClickNpcCallBack();
}

void XMainPlayerWays::Gather(int plant) {
    constexpr float farthest = 100;
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(plant);
    if (!row || row->EntityType() != static_cast<int>(tagEntityType::enGatherMonster))
        return;
    auto isWanted = [plant](XGameObject& entity) {
        auto* object = dynamic_cast<XGatherObject*>(&entity);
        return object && object->ObjectId == plant && !object->IsGathered;
    };
    auto* nearest = dynamic_cast<XGatherObject*>(
        XObjectManager::SP().GetNearestEntity(tagEntityType::enGatherMonster, farthest, isWanted));
    if (!nearest)
        return;
    if (!nearest->IsGuildWarMon()) {
        nearest->ManualSelect();
        return;
    }
    SkillFunction::StartGather(nearest->ID);
    m_player.SetDir(XUtil::GetRotation(m_player.Position(), nearest->Position()));
}

} // namespace client
