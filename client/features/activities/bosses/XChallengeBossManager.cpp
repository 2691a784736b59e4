#include "client/features/activities/bosses/XChallengeBossManager.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include <fmt/format.h>

#include "client/app/Turns.h"
#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/ask/SidePanel.h"
#include "client/core/data/ListOrNone.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/items/ScriptRows.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgMonster.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using State = InfoState::State;

constexpr int titleText = 11358, isThereText = 6037;
constexpr int listForAll = 2; // kind of request

// It hears of places and sign-ins from then on.
const Turn g_ready(WorldReady::XChallengeBossManager, [] { XChallengeBossManager::SP(); });

// He has left them as soon as the next place begins to load, long before it stands.
const Answers g_hasBossRows(ask::hasBossRows, [] {
    const auto& bosses = XChallengeBossManager::SP().BossDatasarray;
    return !bosses.empty() && bosses[0]->BossCfg->SceneId() == XSceneManager::SP().LoadedSceneId;
});
const Answers g_updateBossRows(ask::updateBossRows, [] { XChallengeBossManager::SP().UpdateBossInfo(1); });
const Answers g_isBossUp(ask::isBossUp, [] { return XChallengeBossManager::SP().IsStillHasBoss(); });
const Forgets g_bosses([] { XChallengeBossManager::SP().Reset(); });

bool HasList(const XCfgBoss& boss) {
    switch (static_cast<BossType>(boss.BossType())) {
    case BossType::HolyLandBoss:
    case BossType::BossHome:
    case BossType::UnderPalaceBoss:
    case BossType::GodBoss:
    case BossType::GodHellBoss:
        return true;
    default:
        return false;
    }
}

std::string IsThere() {
    return fmt::format("[00FF00]{}[-]", XStringManager::SP().GetString(isThereText));
}
std::string IsAway(int64_t seconds) {
    auto shown = static_cast<int>(std::min<int64_t>(seconds, std::numeric_limits<int>::max()));
    return fmt::format("[FF0000]{}[-]", XUtil::FormatIntToTimeStr(shown));
}

} // namespace

bool MapBossData::IsUp() const {
    return FlushLongTime != notReported && FlushLongTime <= GlobalData::G_ServerTime();
}

XChallengeBossManager::XChallengeBossManager() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XChallengeBossManager::OnSceneLoadDone), {EEvent::Scene_LoadDone});
    events.AddHandler(Unpacked(this, &XChallengeBossManager::ResEvent), {EEvent::MainPlayer_EnterGame});
}

void XChallengeBossManager::Reset() {
    MapBossDatasList.clear();
    BossDatasarray.clear();
    flushItemsarray.clear();
    m_rows.clear();
    CurMapBossData = nullptr;
    nFindMonsterId = -1;
    ReUpdate = m_hasNews = false;
}

void XChallengeBossManager::ResEvent() {
    LoadBosses();
    GetBossInfo(listForAll);
}

void XChallengeBossManager::GetBossInfo(int type) {
    BossFunction::RequestBossInfo(static_cast<uint8_t>(type));
}

// The tables come long after this manager.
void XChallengeBossManager::LoadBosses() {
    if (!MapBossDatasList.empty())
        return;
    for (const XCfgBoss& row : XCfgBossMgr::SP().Rows()) {
        auto boss = std::make_shared<MapBossData>();
        boss->BossId = row.BossId();
        boss->MonID = row.EntityID();
        boss->BossCfg = &row;
        boss->FlushTime = static_cast<float>(Frame::Time());
        MapBossDatasList.push_back(std::move(boss));
    }
}

// --- What the server says. Its seconds have 16 bits in one message, which nine hours fill: only its clock counts. ---

void MapBossData::Note(uint64_t returnsAt, std::string_view killer) {
    FlushLongTime = static_cast<int64_t>(returnsAt);
    FlushTime = static_cast<float>(Frame::Time() + static_cast<double>(FlushLongTime) -
                                   static_cast<double>(GlobalData::G_ServerTime()));
    killerName = killer;
}

void XChallengeBossManager::HandleSendBossInfo(const SBossSendBossInfo& message) {
    LoadBosses();
    for (const auto& told : message.BossesInfo) {
        auto boss = std::ranges::find(MapBossDatasList, told.BossId, &MapBossData::BossId);
        if (boss == MapBossDatasList.end())
            continue;
        (*boss)->Note(told.nFlushLongtime, told.killerName);
        (*boss)->nGrowLv = told.growLevel;
    }
    TakeNews();
    SendEvent(EEvent::Boss_UpdateKillState);
}

void XChallengeBossManager::HandlesSendBossStateChange(const SBosssSendBossStateChange& message) {
    LoadBosses();
    auto boss = std::ranges::find(MapBossDatasList, message.nBossId, &MapBossData::BossId);
    if (boss == MapBossDatasList.end()) // several may be of the same kind
        boss = std::ranges::find(MapBossDatasList, static_cast<uint32_t>(message.nMonsterId), &MapBossData::MonID);
    if (boss != MapBossDatasList.end()) {
        (*boss)->Note(message.nFlushLongTime, message.killerName);
        SendEvent(EEvent::Boss_RefreshCanKillPage);
    }
    TakeNews();
    ReUpdate = true;
}

void XChallengeBossManager::TakeNews() {
    checkUpdate();
    Sort();
    m_hasNews = m_hasNews ||
                std::ranges::any_of(flushItemsarray, [](const auto& state) { return state->m_State == State::Change; });
}

// --- The bosses of this place ---

void XChallengeBossManager::OnSceneLoadDone(int sceneId) {
    LoadBosses();
    BossDatasarray.clear();
    flushItemsarray.clear();
    m_rows.clear();
    XAutoFightManager::SP().IsNeedAutoFindBoss = false;
    auto first = std::ranges::find_if(MapBossDatasList, [sceneId](const Boss& boss) {
        return boss->BossCfg->SceneId() == sceneId && HasList(*boss->BossCfg);
    });
    if (first == MapBossDatasList.end())
        return;
    std::copy_if(first, MapBossDatasList.end(), std::back_inserter(BossDatasarray), [&](const Boss& boss) {
        return boss->BossCfg->SceneId() == sceneId && boss->BossCfg->BossType() == (*first)->BossCfg->BossType();
    });
    if (!XUIManager::SP().IsShow(EUIPanel::eRightActivityPanelUI))
        SendEvent(EEvent::UI_Show, EUIPanel::eRightActivityPanelUI);
    checkUpdate();
    Sort();
    UpdateBossInfo(0);
}

bool XChallengeBossManager::checkUpdate() {
    for (size_t i = 0; i < BossDatasarray.size(); ++i) {
        bool isUp = BossDatasarray[i]->IsUp();
        if (i == flushItemsarray.size())
            flushItemsarray.push_back(
                std::make_shared<InfoState>(static_cast<int>(i), isUp ? State::Show : State::Time));
        State& state = flushItemsarray[i]->m_State;
        if (state == (isUp ? State::Time : State::Show))
            state = State::Change;
        else
            state = isUp ? State::Show : State::Time;
    }
    return std::ranges::any_of(flushItemsarray, [](const auto& state) { return state->m_State >= State::Time; });
}

// Those of which nobody knows come last.
void XChallengeBossManager::Sort() {
    auto before = [](const Boss& a, const Boss& b) {
        return static_cast<uint64_t>(a->FlushLongTime) < static_cast<uint64_t>(b->FlushLongTime);
    };
    if (std::ranges::is_sorted(BossDatasarray, before))
        return;
    std::vector<size_t> order(BossDatasarray.size());
    std::iota(order.begin(), order.end(), size_t{0});
    std::ranges::stable_sort(order, [&](size_t a, size_t b) { return before(BossDatasarray[a], BossDatasarray[b]); });
    auto bosses = BossDatasarray;
    auto states = flushItemsarray;
    for (size_t i = 0; i < order.size(); ++i) {
        BossDatasarray[i] = bosses[order[i]];
        flushItemsarray[i] = states[order[i]];
    }
    ReUpdate = true;
}

std::shared_ptr<InfoState> XChallengeBossManager::GetInfoState(int index) const {
    auto state = std::ranges::find(flushItemsarray, index, &InfoState::m_index);
    return state == flushItemsarray.end() ? nullptr : *state;
}

bool XChallengeBossManager::CanShow() const {
    return std::ranges::none_of(BossDatasarray,
                                [](const Boss& boss) { return boss->FlushLongTime == MapBossData::notReported; });
}

bool XChallengeBossManager::IsStillHasBoss() const {
    return !BossDatasarray.empty() && BossDatasarray[0]->IsUp() &&
           BossDatasarray[0]->FlushLongTime < GlobalData::G_ServerTime();
}

XChallengeBossManager::Boss XChallengeBossManager::BossInRow(int row) const {
    auto index = static_cast<size_t>(row);
    return index < m_rows.size() ? m_rows[index] : nullptr;
}

void XChallengeBossManager::UpdateBossInfo(uint8_t type) {
    constexpr uint8_t all = 0, changed = 1;
    constexpr float left = -5.9f, top = -13.1f, rowHeight = 34;
    constexpr int shownRows = 5;
    if (type == changed && !checkUpdate() && !m_hasNews)
        return;
    if (m_hasNews || ReUpdate)
        type = all;
    m_hasNews = ReUpdate = false;
    if (type != changed)
        m_rows = BossDatasarray;
    std::string records;
    auto out = std::back_inserter(records);
    for (size_t i = 0; i < BossDatasarray.size(); ++i) {
        if (type == changed && flushItemsarray[i]->m_State == State::Show)
            continue;
        const MapBossData& boss = *BossDatasarray[i];
        const XCfgMonster* monster = XCfgMonsterMgr::SP().GetConfig(static_cast<int>(boss.MonID));
        fmt::format_to(out, "{}_label_", i);
        if (type != changed)
            fmt::format_to(out, "{:.7g}_{:.7g}_", left, top - rowHeight * static_cast<float>(i));
        fmt::format_to(out, "[F0E6DC]{}$[F0E6DC]LV{}[-]${}", monster ? monster->Name() : "",
                       monster ? monster->Level() : 0, GetLeftLongTime(boss.FlushLongTime));
        if (type != changed)
            fmt::format_to(out, " &BossIndex*{}", i);
        records += '|';
    }
    SendEvent(EEvent::Activity_RightPanelInfo, type, records, uint8_t{0},
              std::string(XStringManager::SP().GetString(titleText)), shownRows);
}

std::string XChallengeBossManager::GetLeftLongTime(int64_t time) {
    if (time == MapBossData::notReported)
        return "[BEB4AE]--:--:--[-]";
    int64_t now = GlobalData::G_ServerTime();
    return time <= now ? IsThere() : IsAway(time - now);
}

std::string XChallengeBossManager::GetLeftTime(float restTime) {
    constexpr float soon = 0.1f;
    return restTime > soon ? IsAway(static_cast<int64_t>(restTime)) : IsThere();
}

DESCRIBE_ENUM(BossType) {
    MEMBER(InvalidBossType);
    MEMBER(WorldBoss);
    MEMBER(FieldBoss);
    MEMBER(HolyLandBoss);
    MEMBER(BossHome);
    MEMBER(CanKillTypeBoss);
    MEMBER(TowerBoss);
    MEMBER(PersonalBoss);
    MEMBER(UnderPalaceBoss);
    MEMBER(VIPBoss);
    MEMBER(GodBoss);
    MEMBER(YouHunBoss);
    MEMBER(GodHellBoss);
    MEMBER(BossTypeCount);
}

DESCRIBE_ENUM(InfoState::State) {
    MEMBER(None);
    MEMBER(Show);
    MEMBER(Time);
    MEMBER(Change);
}

std::shared_ptr<XLuaRow> MapBossData::ScriptRow() const {
    return MakeScriptRow(XCfgBossMgr::SP(), BossCfg);
}

DESCRIBE(MapBossData) {
    FIELD(BossId);
    FIELD(MonID);
    self.Property<&MapBossData::ScriptRow>("BossCfg");
    FIELD(FlushTime);
    FIELD(nGrowLv);
    FIELD(killerName);
    FIELD(FlushLongTime);
}

DESCRIBE(InfoState) {
    FIELD(m_index);
    FIELD(m_State);
    self.Constructor<int, State>();
}

DESCRIBE(XChallengeBossManager) {
    METHOD(Sp);
    METHOD(ResEvent);
    METHOD(GetBossInfo);
    METHOD(HandleSendBossInfo);
    METHOD(HandlesSendBossStateChange);
    METHOD(checkUpdate);
    METHOD(GetInfoState);
    METHOD(UpdateBossInfo);
    METHOD(GetLeftLongTime);
    METHOD(GetLeftTime);
    METHOD(CanShow);
    METHOD(IsStillHasBoss);
    METHOD(FindMonsters);
    METHOD(ToFindBoss);
    METHOD(FindBoss);
    METHOD(EnterGodBoss);
    METHOD(FindDestination);
    METHOD(CalculateCenter);
    FIELD(CurMapBossData);
    FIELD(m_refreshMonsterarray);
    FIELD(NearestMonster);
    FIELD(MapBossDatasList);
    FIELD(BossDatasarray).get = [](const void*) { return LiveListOrNone(SP().BossDatasarray); };
    FIELD(flushItemsarray).get = [](const void*) { return LiveListOrNone(SP().flushItemsarray); };
    FIELD(nFindMonsterId);
    FIELD(ReUpdate);
}

} // namespace client
