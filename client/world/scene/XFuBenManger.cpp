/*
 * Remembers what the server tells about dungeons, such as their states, finishing times and the
 * last result, and finds dungeons in the tables. The setters store what a message brought, and
 * where others must know of it an event follows the storing, so that listeners already read the
 * new values. The table lookups touch none of that state. Other parts reach the manager through
 * the world or ask for the dungeon's number without knowing this class.
 */
#include "client/world/scene/XFuBenManger.h"

#include <algorithm>

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Places.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/world/scene/XSceneManager.h"
#include "tables/XCfgBoss.h"

namespace client {

namespace {

const Turn g_made(WorldMade::XFuBenManger, [] {
    XLogicWorld::SP().FuBenManager = &XFuBenManger::SP();
    // FubenId is read anew at each question, so the answer follows every change of it.
    ask::dungeonId.AnswerWith([] { return XFuBenManger::SP().FubenId; });
});
const Turn g_ready(WorldReady::XFuBenManger, [] { XFuBenManger::SP().Init(); });

const Forgets g_dungeon(Forgetting::FuBen, [] { XFuBenManger::SP().Reset(); });

// The pointer leads into the map itself and is null for an unknown dungeon. It survives new
// entries, but one into the player's own times is dead after Reset.
const XFuBenManger::FuBenFinishTime* Find(const std::map<int, XFuBenManger::FuBenFinishTime>& times, int dungeon) {
    auto found = times.find(dungeon);
    return found == times.end() ? nullptr : &found->second;
}

} // namespace

void XFuBenManger::Init() {
    FubenId = 0;
    LeftTime = -1;
}

// Forgets only what belongs to this player; the dungeons' states and the general finishing times
// stay.
void XFuBenManger::Reset() {
    SetMeInFuben(false, "");
    m_fubenMyFinishTimeDic.clear();
}

bool XFuBenManger::IsHomeOfBoss(int sceneId) {
    return std::ranges::count(XCfgBossMgr::SP().Rows(), sceneId, &XCfgBoss::SceneId) > 0;
}

void XFuBenManger::OnFubenEndTimeTip(int restTime, const std::string& tip) {
    // Nothing is shown unless LoadedSceneId is 0; the call is then simply lost.
    if (XSceneManager::SP().LoadedSceneId == 0)
        SendEvent(EEvent::MessageBoxRestTimeCountWithNoCancel, Value(), Value(), tip, restTime);
}

void XFuBenManger::SetFightEncourgeGroupId(std::span<const SFuBenFightEncourgeOpenResq::data_t> data) {
    // Starts a fresh list, so earlier offers are gone. An empty message leaves an empty list,
    // which differs from never having had one.
    m_fightEncourgeGroupList.emplace();
    for (const auto& offer : data)
        m_fightEncourgeGroupList->push_back({.index = offer.index, .isTop = offer.isTop});
    SendEvent(EEvent::FuBen_FightEncourgeUpdate);
}

// --- All dungeons ---

void XFuBenManger::SetFubenState(int fubenId, int state) {
    m_fubenStateDic[fubenId] = static_cast<FubenState>(state);
}

FubenState XFuBenManger::GetCurFubenState(int fubenId) const {
    // Looked up without adding an entry; a dungeon that no message has named is None.
    auto found = m_fubenStateDic.find(fubenId);
    return found == m_fubenStateDic.end() ? FubenState::None : found->second;
}

void XFuBenManger::SetFuBenFinishLeastTime(const SFuBenGetFinishLeastTimeResp& times) {
    // Merged by dungeon: an entry replaces the one before it, and dungeons that the message leaves
    // out keep theirs.
    for (const auto& time : times.fubenSpendTime)
        m_fubenFinishTimeDic[time.fubenId] = {time.fubenId, time.spendTime, std::string(time.name)};
}

void XFuBenManger::SetFuBenMyFinishLeastTime(const SFuBenGetMyFinishLeastTime& times) {
    for (const auto& time : times.myFinishTime)
        m_fubenMyFinishTimeDic[time.fubenId] = {time.fubenId, time.spendTime, std::string(time.name), time.finishTimes};
    SendEvent(EEvent::FuBen_FinishTimesDataChange);
}

const XFuBenManger::FuBenFinishTime* XFuBenManger::GetFuBenFinishLeastTime(int fubenId) const {
    return Find(m_fubenFinishTimeDic, fubenId);
}

const XFuBenManger::FuBenFinishTime* XFuBenManger::GetFuBenMyFinishLeastTime(int fubenId) const {
    return Find(m_fubenMyFinishTimeDic, fubenId);
}

// --- Their tables ---

const XCfgFuBen* XFuBenManger::GetFubenInfo(int fubenId) {
    // The same dungeon may stand in several groups. The row taken is the one whose group has its
    // first row at the lowest address. front() always finds something, as the group holds at least
    // the row itself.
    auto rows = XCfgFuBenMgr::SP().Where<&XCfgFuBen::fubenId>(fubenId);
    auto first = std::ranges::min_element(
        rows, {}, [](const XCfgFuBen* row) { return GetFuBenConfList(row->groupId()).front(); });
    return first == rows.end() ? nullptr : *first;
}

const XCfgFuBen* XFuBenManger::GetFuBenConf(int groupId, int fubenId) {
    auto rows = GetFuBenConfList(groupId);
    auto found = std::ranges::find(rows, fubenId, &XCfgFuBen::fubenId);
    return found == rows.end() ? nullptr : *found;
}

std::span<const XCfgFuBen* const> XFuBenManger::GetFuBenConfList(int groupId) {
    return XCfgFuBenMgr::SP().Where<&XCfgFuBen::groupId>(groupId);
}

std::span<const XCfgFuBenGroup* const> XFuBenManger::GetFuBenGroupConfList(int topGroupId) {
    return XCfgFuBenGroupMgr::SP().Where<&XCfgFuBenGroup::topGroupId>(topGroupId);
}

int XFuBenManger::GetFunbenCond(const XCfgFuBen* dungeon, FubenCondType condition) {
    if (!dungeon)
        return 0;
    auto kinds = dungeon->cond_type();
    auto parameters = dungeon->cond_param();
    // The two lists belong together by position: kinds 3 and 5 with parameters 10 and 20 give 20
    // for condition 5. Kinds without a parameter are left out, and the first match wins. A missing
    // condition gives 0, just as a parameter of 0 does.
    for (size_t i = 0; i < std::min(kinds.size(), parameters.size()); ++i) {
        if (kinds[i] == static_cast<int>(condition))
            return parameters[i];
    }
    return 0;
}

// --- For scripts alone ---

void XFuBenManger::SetMeInFuben(bool isInFuben, const std::string& taskText) {
    m_isMeInFuben = isInFuben;
    m_taskLabel = taskText;
}

void XFuBenManger::SetFubenPassResult(uint8_t result, int lastTime, int curLevel, int lastLevel, uint8_t type,
                                      int fubenId) {
    // Made once and then overwritten in place, so whoever holds the shared result sees the newest
    // numbers, not those from when he took it.
    if (!m_fubenPassResult)
        m_fubenPassResult = std::make_shared<FubenPassResult>();
    *m_fubenPassResult = {result, lastTime, curLevel, lastLevel, type, fubenId};
}

} // namespace client
