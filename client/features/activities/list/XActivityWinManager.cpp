#include "client/features/activities/list/XActivityWinManager.h"

#include <algorithm>
#include <string>

#include "client/core/ask/Activities.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/features/activities/Arrival.h"
#include "client/items/ScriptRows.h"
#include "client/tables/XStringManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Guild.h"
#include "protocol/Logic.h"
#include "tables/XCfgGuildActivity.h"
#include "tables/XCfgRefreshNpc.h"

namespace client {

namespace {

constexpr int beginsText = 3311, notNowText = 10011, levelText = 10003, circleText = 10004;

const Answers g_currentActivity(ask::currentActivity, []() -> std::optional<ask::Activity> {
    const XActivityWinManager& activities = XActivityWinManager::SP();
    const ActivityData* current = activities.ActivityDataDic.Item(activities.CurActivityId);
    return current ? std::optional<ask::Activity>({current->id, current->nStatus == ACTIVITY_STATUS_RUN})
                   : std::nullopt;
});
const Forgets g_activities([] { XActivityWinManager::SP().Reset(); });

void Refuse(const std::string& reason) {
    Tell(ENotice_Type::ENoitce_Type_CenterRight, reason);
}

// The chat strip counts down in its words.
void Announce(const XCfgActivity& activity, uint32_t leftTime, int status) {
    std::string text = FormatText("[ffbb18][{0}][-]", activity.name()) + ask::text(beginsText);
    SendEvent(EEvent::Activity_Prepare, static_cast<int>(leftTime), text, status);
}

bool IsStrongEnough(const XCfgActivity& activity, XMainPlayer& player) {
    int circle = player.DynGet(EPD::PROP_ACTOR_CIRCLE);
    if (circle != activity.minCircle())
        return circle > activity.minCircle();
    return player.Level() >= activity.minLevel();
}

} // namespace

// --- The list ---

const ActivityData* ActivityDic::Item(int key) const {
    auto node = std::ranges::find(m_nodes, key, &ActivityDicNode::Key);
    return node == m_nodes.end() ? nullptr : &node->Value;
}

std::vector<int> ActivityDic::Keys() const {
    std::vector<int> keys;
    std::ranges::transform(m_nodes, std::back_inserter(keys), &ActivityDicNode::Key);
    return keys;
}

std::vector<ActivityData> ActivityDic::Values() const {
    std::vector<ActivityData> values;
    std::ranges::transform(m_nodes, std::back_inserter(values), &ActivityDicNode::Value);
    return values;
}

void XActivityWinManager::Init() {
    ActivityDataDic.Clear();
    for (const XCfgActivity& row : XCfgActivityMgr::SP().Rows())
        ActivityDataDic.Add(row.id(), {.id = row.id(), .cfgActivity = &row});
}

void XActivityWinManager::Reset() {
    Init();
    CurActivityId = -1;
}

// --- What the server says ---

void XActivityWinManager::HandleSendActivityData(const SActivitySendActivityData& obj) {
    if (ActivityDataDic.Count() == 0)
        Init();
    for (const auto& told : obj.activityData) {
        if (ActivityData* activity = ActivityDataDic.Item(told.nId))
            activity->nStatus = told.nStatus;
        if (told.nStatus > ACTIVITY_STATUS_RUN)
            continue;
        CurActivityId = told.nId;
        if (const XCfgActivity* row = XCfgActivityMgr::SP().GetConfig(told.nId))
            Announce(*row, told.nLeftTime, told.nStatus);
    }
    SendEvent(EEvent::ActivityWin_Update);
}

void XActivityWinManager::HandleActivityChange(const SActivityActivityChange& obj) {
    ActivityData* activity = ActivityDataDic.Item(obj.nId);
    if (!activity)
        return;
    activity->nStatus = obj.nStatus;
    bool hasEnded = obj.nStatus == ACTIVITY_STATUS_END || obj.nStatus == ACTIVITY_STATUS_WAIT_END;
    if (hasEnded && CurActivityId == obj.nId) {
        Announce(*activity->cfgActivity, obj.nLeftTime, ACTIVITY_STATUS_END);
    } else if (obj.nStatus == ACTIVITY_STATUS_WAIT) {
        CurActivityId = obj.nId;
        Announce(*activity->cfgActivity, obj.nLeftTime, ACTIVITY_STATUS_WAIT);
    }
    SendEvent(EEvent::ActivityWin_Update);
}

void XActivityWinManager::SetEnterActivityResult(int nActitivyId, bool result) {
    ActivityData* activity = ActivityDataDic.Item(nActitivyId);
    if (!activity)
        return;
    activity->bIsParticpate = result;
    SendEvent(EEvent::EnterActivity, result);
}

// --- The way in ---

void XActivityWinManager::EnterActivity(int nActitivyId) {
    const ActivityData* activity = ActivityDataDic.Item(nActitivyId);
    XMainPlayer* player = XMainPlayer::Get();
    if (!activity || !player)
        return;
    const XCfgActivity& row = *activity->cfgActivity;
    bool isOpen = activity->nStatus == ACTIVITY_STATUS_RUN ||
                  (activity->nStatus == ACTIVITY_STATUS_WAIT && row.canEnterInPrepare() != 0);
    const XStringManager& texts = XStringManager::SP();
    if (!isOpen)
        return Refuse(ask::text(notNowText));
    if (!IsStrongEnough(row, *player))
        return Refuse(row.minCircle() < 1 ? texts.Format(levelText, row.minLevel())
                                          : texts.Format(circleText, row.minCircle(), row.minLevel()));
    if (row.npcId() > 0)
        return FindNpc(row.npcId(), row.isTransport());
    auto ofGuild = XCfgGuildActivityMgr::SP().Rows();
    auto guilds = std::ranges::find(ofGuild, nActitivyId, &XCfgGuildActivity::activityID);
    if (guilds != ofGuild.end())
        return GuildFunction::EnterGuildActivity(guilds->index());
    constexpr uint8_t takePart = 1;
    ActivitySystemFunction::RequestActivity(static_cast<uint8_t>(nActitivyId), takePart);
}

void XActivityWinManager::FindNpc(int id, int isTransport) {
    constexpr int onFoot = 0, atOnce = 1, alsoOnFoot = 2;
    constexpr float before = 1.5f;
    const XCfgRefreshNpc* npc = XCfgRefreshNpcMgr::SP().GetConfig(id);
    const XMainPlayer* player = XMainPlayer::Get();
    if (!npc || !player)
        return;
    Vector3 facing = FromEuler({0, npc->Rotation(), 0}) * Vector3(0, 0, 1);
    Vector3 place = Vector3(npc->Posx(), player->Position().y, npc->Posy()) + facing * before;
    if (isTransport == onFoot || isTransport == alsoOnFoot)
        OnSceneLoadedDone(id, npc->SceneId(), place);
    else if (isTransport == atOnce)
        TransPort(static_cast<uint16_t>(npc->SceneId()), place, npc->SceneId(), id);
}

void XActivityWinManager::TransPort(uint16_t sceneId, const Vector3& position, int SceneId, int id) {
    LogicFunction::cEnterScene(sceneId, position.x, position.z);
    auto goOn = [id, SceneId, position] {
        OnSceneLoadedDone(id, SceneId, position);
        SendEvent(EEvent::PlayerDir);
    };
    Arrival::SP().Await(SceneId, goOn);
    goOn();
    if (XNpc* npc = XNpc::GetByKindIndex(id))
        npc->ClickNpcCallBack();
}

void XActivityWinManager::OnSceneLoadedDone(int id, int SceneId, const Vector3& position) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->GoHisOwnWay(position, SceneId, {.m_nID = id, .m_nAction = PathEndActionType::PE_ACT_TALKNPC});
}

// --- For scripts ---

// Scripts may call it, but nothing follows.
class XActivityManager : public XSingleton<XActivityManager> {
    DESCRIBED(XActivityManager, Object)

public:
    std::string m_ActivityName, m_Tip;
    uint32_t m_RestTime = 0;

private:
    void Ignore(Arguments) {}
};

DESCRIBE(XActivityManager) {
    METHOD(Sp);
    FIELD(m_ActivityName);
    FIELD(m_RestTime);
    FIELD(m_Tip);
    for (const char* name : {"ActivityStart", "ActivityEnd", "SetInitialActivityInfo"})
        self.Method<&XActivityManager::Ignore>(name);
}

std::shared_ptr<XLuaRow> ActivityData::ScriptRow() const {
    return MakeScriptRow(XCfgActivityMgr::SP(), cfgActivity);
}

void ActivityData::Describe(ClassBuilder<ActivityData>& self) {
    FIELD(id);
    FIELD(nStatus);
    self.Property<&ActivityData::ScriptRow>("cfgActivity");
    FIELD(bIsParticpate);
}
const KnownClass<ActivityData> g_data("ActivityData");

Value ActivityDic::ScriptItem(int key) const {
    const ActivityData* item = Item(key);
    return item ? Value(*item) : Value();
}

void ActivityDic::Describe(ClassBuilder<ActivityDic>& self) {
    METHOD(Add);
    METHOD(ContainsKey);
    self.Method<&ActivityDic::ScriptItem>("Item");
    self.Property<&ActivityDic::Keys>("Keys");
    self.Property<&ActivityDic::Values>("Values");
    self.Property<&ActivityDic::Count>("Count");
    METHOD(Clear);
}
const KnownClass<ActivityDic> g_dic("ActivityDic");

DESCRIBE_ENUM(ACTIVITY_STATUS) {
    MEMBER(ACTIVITY_STATUS_WAIT);
    MEMBER(ACTIVITY_STATUS_RUN);
    MEMBER(ACTIVITY_STATUS_END);
    MEMBER(ACTIVITY_STATUS_WAIT_END);
    MEMBER(ACTIVITY_STATUS_MAX);
}

DESCRIBE(XActivityWinManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(Reset);
    FIELD(ActivityDataDic);
    FIELD(CurActivityId);
    METHOD(HandleSendActivityData);
    METHOD(HandleActivityChange);
    METHOD(UpdateOtherViewChange);
    METHOD(SetEnterActivityResult);
    METHOD(EnterActivity);
    METHOD(FindNpc);
    METHOD(TransPort);
    METHOD(OnSceneLoadedDone);
}

} // namespace client
