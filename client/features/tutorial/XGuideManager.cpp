/*
 * Leads the player through rows of the Guide table, of which at most one, m_curGuide, is current.
 * InitialCfg sorts the rows by what they wait for; a level, a finished quest, a new day or a
 * loaded scene looks up the waiting ones and hands them to TriggerGuide, which acts by oper_type.
 * A finished step starts those behind it, and when none of them becomes current, EndChain lets
 * quests go on and takes the next announcement from the queue. TriggerGuide does nothing before
 * Init has run.
 */
#include "client/features/tutorial/XGuideManager.h"

#include <algorithm>

#include "client/core/ask/Lessons.h"
#include "client/core/ask/Places.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/features/tutorial/Halt.h"
#include "client/items/ScriptRows.h"
#include "client/script/LuaCalls.h"
#include "client/stories/StoryItemManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/base/Numbers.h"
#include "protocol/Misc2.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

constexpr int lastFlaggedGroup = 63; // the server remembers whether he has had it
constexpr int quietScenes = 122;     // a row of the game's parameters: scenes where nothing is announced

const Forgets g_lessons(Forgetting::Guide, [] { XGuideManager::SP().Reset(); });
const Answers g_guideThroughDay(ask::guideThroughDay,
                                [](int day) { XGuideManager::SP().TriggerByServerTimeChange(day); });

const XCfgGuide* StepOf(int id) {
    return XCfgGuideMgr::SP().GetConfig(id);
}

bool IsInDungeon() {
    return ask::dungeonId() != 0;
}

int LevelOfPlayer() {
    XMainPlayer* player = XMainPlayer::Get();
    return player ? player->DynGet(EPD::PROP_CREATURE_LEVEL) : 0;
}

bool IsInQuietScene() {
    const XCfgGameParam* scenes = XCfgGameParamMgr::SP().GetConfig(quietScenes);
    // Without that row no scene is quiet.
    if (!scenes)
        return false;
    auto list = scenes->Value1();
    return std::any_of(list.begin(), list.end(),
                       [](float scene) { return static_cast<int>(scene) == XSceneManager::SP().LoadedSceneId; });
}

// What a step does to the one that is current when a place has loaded, by its column changeScene.
enum SceneChange : uint8_t { ends = 0, goesOn = 1, goesOnInDungeon = 3 };

// Windows that come back when something has been announced.
constexpr int lastingWindows[] = {EUIPanel::eDoubleExpActivityUI, EUIPanel::eOffLineHangUp, EUIPanel::SeveDayTips,
                                  EUIPanel::eRightActivityPanelUI};
constexpr int groupOfOfflineHunt = 17; // only its announcement leaves eOffLineHangUp there

} // namespace

XGuideManager::XGuideManager() {
    // These handlers aren't part of m_listening, so Reset leaves them in place and the next entry
    // into the game can call Init again.
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XGuideManager::Init), {EEvent::MainPlayer_EnterGame});
    events.AddHandler(Unpacked(this, &XGuideManager::onSceneLoadDone), {EEvent::Scene_LoadDone});
}

void XGuideManager::Init() {
    // A second call before Reset must not reach Listen, or its handlers would be added twice and
    // steps would start twice.
    if (std::exchange(m_isInit, true))
        return;
    InitialCfg();
    Listen();
    // His model may arrive after the place.
    if (m_doneScene != 0 && m_doneScene == XSceneManager::SP().LoadedSceneId)
        onSceneLoadDone(m_doneScene);
}

void XGuideManager::Listen() {
    m_listening.Add(Unpacked(this, &XGuideManager::AdvanceForScript), {EEvent::Guide_OnGuideFinished});
    m_listening.Add({this, &XGuideManager::onMissionFinished}, {EEvent::MissionFinished});
    m_listening.Add([](int, Arguments) { XGuideManager::SP().ExecuteCurMission(false); },
                    {EEvent::Guide_ContinueExecuteMission});
    m_listening.Add(OfAttribute(EPD::PROP_CREATURE_LEVEL, {this, &XGuideManager::onLevelChanged}),
                    {EEvent::Main_PropLevel});
    m_listening.Add(Unpacked(this, &XGuideManager::OnStoryEnd), {EEvent::StoryEnd});
}

void XGuideManager::Reset() {
    m_listening.End();
    m_guideCfgSortByType.clear();
    m_guideGroup.clear();
    m_guideCfgSortByGroup.clear();
    m_finishGuideQueue.clear();
    m_guideFun.clear();
    m_onEventFunctionList.clear();
    m_isBtnOpenList.clear();
    m_isFunOpenList.clear();
    m_knowsWhatIsOpen = false;
    m_curGuide = nullptr;
    m_isInit = m_isCheckGuideFlag = m_isHolding = m_resumesQuest = false;
    m_CurrentLevel = -1;
    m_doneScene = 0;
}

// --- Which steps wait for what ---

void XGuideManager::InitialCfg() {
    m_guideCfgSortByType.clear();
    m_guideGroup.clear();
    m_guideCfgSortByGroup.clear();
    for (const XCfgGuide& row : XCfgGuideMgr::SP().Rows()) {
        if (row.isDelete() != 1)
            Index(row);
    }
}

void XGuideManager::Index(const XCfgGuide& row) {
    // If two rows share a group and an inner number, the first one keeps the place, and steps that
    // name it as their predecessor follow that one.
    m_guideGroup.try_emplace({row.groupID(), row.groupInnderID()}, row.id());
    auto kinds = row.cond_type();
    auto parameters = row.cond_param();
    for (size_t i = 0; i < kinds.size(); ++i) {
        // A condition without its parameter ends the indexing of this row. It can't start by the
        // conditions before it either, since IsAllCondFinished is false for such a row.
        if (i >= parameters.size()) {
            Helper::LogErrorFormat("GuideCfG Error : {0}", row.id());
            return;
        }
        // A row with several conditions is listed under each of them. Whichever comes true last
        // starts it, because TriggerGuide checks them all again.
        if (kinds[i] != PrefixGuide) {
            m_guideCfgSortByType[{kinds[i], parameters[i]}].push_back(row.id());
            continue;
        }
        // The parameter is an inner number of the same group: in group 4, parameter 2 looks up {4,
        // 2} and files this row under that step's id. Only rows indexed before are found, so a
        // step has to stand behind its predecessor in the table.
        auto before = m_guideGroup.find({row.groupID(), parameters[i]});
        if (before != m_guideGroup.end())
            m_guideCfgSortByGroup[before->second].push_back(row.id());
    }
}

// The list is returned as a copy, so it stays whole for the caller's loop even if a step it starts
// leads to a Reset.
XGuideManager::Steps XGuideManager::GetTriggerGuideList(int condType, int param) const {
    if (condType == PrefixGuide) {
        auto next = m_guideCfgSortByGroup.find(param);
        return next == m_guideCfgSortByGroup.end() ? Steps() : next->second;
    }
    auto waiting = m_guideCfgSortByType.find({condType, param});
    return waiting == m_guideCfgSortByType.end() ? Steps() : waiting->second;
}

bool XGuideManager::IsCondHasGuide(int condtype, int param) const {
    return !GetTriggerGuideList(condtype, param).empty();
}

bool XGuideManager::IsConditionFinished(int condType, int condParam, bool checkTrigger) {
    switch (condType) {
    case Level:
        return LevelOfPlayer() >= condParam;
    case Mission:
        return lua::QuestManager::CIsMainQuestFinish(condParam);
    case PrefixGuide:
        return true; // it only begins behind that step
    case OpenServerDay:
        return GlobalData::OpenDay() >= condParam;
    case Trigger:
        return !checkTrigger;
    case ActiveMagic:
        return lua::QuestManager::CIsMagicActiveFinish(condParam);
    // SpecialCond ends up here as well, so a row that has it isn't started by TriggerGuide.
    default:
        return false;
    }
}

// A row without conditions passes, since there is nothing to fail.
bool XGuideManager::IsAllCondFinished(const XCfgGuide& guideCfg, bool checkTrigger) {
    auto kinds = guideCfg.cond_type();
    auto parameters = guideCfg.cond_param();
    for (size_t i = 0; i < kinds.size(); ++i) {
        if (i >= parameters.size() || !IsConditionFinished(kinds[i], parameters[i], checkTrigger))
            return false;
    }
    return true;
}

bool XGuideManager::IsGuideGroupFinish(int groudId) {
    XMainPlayer* player = XMainPlayer::Get();
    // Each group has one bit of the 64: group 5 is read as flag >> 5 & 1. Group 69 would read the
    // same bit, so CanContinueGuide asks only for groups up to lastFlaggedGroup.
    return groudId >= 1 && player && (static_cast<uint64_t>(player->GuideFlag()) >> (groudId % 64) & 1) != 0;
}

bool XGuideManager::CanContinueGuide(const XCfgGuide& guideCfg) {
    // Only the first step is held back by the flag. ShowFuncitonOpenView reports the group while
    // it is still running, so its later steps must pass regardless.
    bool isFirst = guideCfg.groupInnderID() == 1 && guideCfg.groupID() <= lastFlaggedGroup;
    return !isFirst || !IsGuideGroupFinish(guideCfg.groupID());
}

// --- What starts them ---

void XGuideManager::TriggerGuide(int index) {
    if (const XCfgGuide* step = StepOf(index))
        TriggerGuide(step);
    else
        Helper::LogWarningFormat("get guide config error,ID:{0}", index);
}

void XGuideManager::TriggerGuide(const Steps& triggerGuideList) {
    // Each Attach step replaces m_curGuide, so if several of the list may start, the last one
    // stays current.
    for (int step : triggerGuideList)
        TriggerGuide(step);
}

void XGuideManager::TriggerGuide(const XCfgGuide* guide) {
    // Before he stands in the world, nobody knows what follows a step.
    if (!m_isInit || !guide || !CanContinueGuide(*guide) || !IsAllCondFinished(*guide, false))
        return;
    // An OpenPanel step does its work and is over without becoming current; callers therefore
    // check m_curGuide afterwards to see whether the chain still goes on.
    switch (guide->oper_type()) {
    case Open:
        return StartOpening(*guide);
    case Attach:
        SetCurGuide(guide);
        return SetGuideUIShow();
    case NextGuideDirect:
        SetCurGuide(guide);
        return guide->target_panel() != 0 ? ExecuteFunc(guide->target_panel()) : SetGuideUIShow();
    case OpenPanel:
        if (guide->functionOpenPanel() != 0) {
            SetBtnOpen(guide->functionOpenPanel(), true);
            ExecuteOpenFunc(guide->functionOpenPanel());
        }
        return;
    case CloseTopCommon:
        SetCurGuide(guide);
        return SendEvent(EEvent::TriggerTopCommonGuide, 1);
    default:
        return;
    }
}

void XGuideManager::StartOpening(const XCfgGuide& guide) {
    if (m_curGuide && m_curGuide->groupID() == guide.groupID())
        return;
    // With isGuide at 1 a step doesn't queue when something else is going on: its function opens
    // silently and the announcement is left out. Other steps fall through to the queue.
    if ((m_curGuide || IsAnnouncing()) && guide.isGuide() == 1) {
        if (guide.functionOpenPanel() != 0)
            SetBtnOpen(guide.functionOpenPanel(), true);
        return;
    }
    if (CanAnnounce())
        ShowFuncitonOpenView(&guide);
    else
        m_finishGuideQueue.push_back(&guide);
}

bool XGuideManager::CanAnnounce() const {
    return !m_curGuide && !IsAnnouncing() && !StoryItemManager::SP().story && !IsInDungeon() && !IsInQuietScene();
}

void XGuideManager::Start(int condType, int param, bool isFresh) {
    Steps waiting = GetTriggerGuideList(condType, param);
    // When nothing waits for the event, the current step stays, even with isFresh. A finished
    // quest without a tutorial doesn't interrupt the one that is running.
    if (waiting.empty())
        return;
    // Dropped before the new steps start, because StartOpening neither announces nor, within the
    // same group, even queues one while another is current.
    const XCfgGuide* dropped = isFresh ? std::exchange(m_curGuide, nullptr) : nullptr;
    TriggerGuide(waiting);
    SendEvent(EEvent::BtnListRefresh);
    // If no new step has become current, the dropped chain ends here, or quests would stay held.
    // m_isHolding is already false if a call further in has ended it.
    if (dropped && !m_curGuide && m_isHolding)
        EndChain(dropped->isContinueMission() == 1);
}

void XGuideManager::TriggerByLevel(int level) {
    // Unlike the other triggers, a new level leaves the current step in place.
    Start(Level, level, false);
}

void XGuideManager::TriggerByFinishMission(int missionID) {
    Start(Mission, missionID, true);
}

void XGuideManager::TriggerByActiveMagic(int id) {
    Start(ActiveMagic, id, true);
}

void XGuideManager::TriggerByServerTimeChange(int serverTime) {
    Start(OpenServerDay, serverTime, true);
}

void XGuideManager::onMissionFinished(int, Arguments args) {
    // The quest's id is the second argument; if it is missing, or no number that fits 16 bits, 0
    // is used.
    TriggerByFinishMission(args.size() < 2 ? 0 : engine::ParseNumber<uint16_t>(args[1].ToText()).value_or(0));
}

// He may have risen by many, of which only those count for which something waits.
void XGuideManager::onLevelChanged() {
    // Still -1 until onSceneLoadDone has read his level, so what he brings along isn't taken for a
    // rise.
    if (m_CurrentLevel < 0)
        return;
    int reached = LevelOfPlayer();
    // From 10 to 15 with steps at 12 and 14, the lookup finds 12, then 14, then nothing up to 15,
    // and the level is set to 15. It is stored before the trigger, so a nested call doesn't start
    // the same steps again. A step may also lead to Reset, hence the check of m_isInit.
    while (m_CurrentLevel < reached && m_isInit) {
        auto next = m_guideCfgSortByType.upper_bound({Level, m_CurrentLevel});
        bool isReached = next != m_guideCfgSortByType.end() && next->first <= Place(Level, reached);
        m_CurrentLevel = isReached ? next->first.second : reached;
        if (isReached)
            TriggerByLevel(m_CurrentLevel);
    }
}

// --- When a place has loaded ---

void XGuideManager::onSceneLoadDone(int sceneId) {
    bool isSame = std::exchange(m_doneScene, sceneId) == sceneId; // his line broke, and he is back
    if (!m_isInit || (isSame && m_isCheckGuideFlag && m_curGuide))
        return;
    // The groups are gone through once; each later load only decides what becomes of the current
    // step and the queue.
    if (m_isCheckGuideFlag)
        return AfterSceneChange(IsInDungeon());
    m_CurrentLevel = LevelOfPlayer();
    // If he comes in inside a dungeon, the flag stays false and the groups are checked at the
    // first load outside.
    if (IsInDungeon())
        return;
    m_isCheckGuideFlag = true;
    CheckGuideFlag();
}

void XGuideManager::CheckGuideFlag() {
    for (const XCfgGuide& row : XCfgGuideMgr::SP().Rows()) {
        // Catches up on groups whose conditions came true earlier. Those above lastFlaggedGroup
        // are left out: nothing tells whether he has had them, and they would begin again at each
        // entry.
        if (row.isDelete() != 1 && row.groupInnderID() == 1 && row.groupID() <= lastFlaggedGroup &&
            IsAllCondFinished(row, true))
            TriggerGuide(&row);
    }
}

void XGuideManager::AfterSceneChange(bool isInDungeon) {
    if (!m_curGuide)
        return isInDungeon ? TriggerByFinishedGuide() : FinishGuideQueue();
    // Outside a dungeon, 0 ends the step, 1 moves it on, and other values, 3 among them, leave it
    // as it is. Inside, 3 moves it on and everything else ends it.
    uint8_t change = m_curGuide->changeScene();
    if (isInDungeon) {
        if (change != goesOnInDungeon)
            return TriggerByFinishedGuide();
        TriggerByFinishedPrefixGuide();
        // The step that has just begun may have shown the guide window; in the dungeon it stays
        // current with the window hidden.
        m_isGuideUIShow = false;
        SendEvent(EEvent::UI_Hide, EUIPanel::eGuideUI);
    } else if (change == ends) {
        TriggerByFinishedGuide();
    } else if (change == goesOn) {
        TriggerByFinishedPrefixGuide();
    }
}

// --- The current step ---

void XGuideManager::SetCurGuide(const XCfgGuide* guide) {
    m_curGuide = guide;
    // Setting null doesn't clear this, so that the end of the chain still knows quests are held.
    // EndChain clears it.
    m_isHolding |= guide != nullptr;
}

void XGuideManager::TriggerByFinishedPrefixGuide() {
    if (!m_curGuide)
        return;
    bool resumesQuest = m_curGuide->isContinueMission() == 1;
    Steps next = GetTriggerGuideList(PrefixGuide, m_curGuide->id());
    // Cleared before the next ones start: they belong to the same group, and StartOpening would
    // drop an Open step while one of its own group is current.
    m_curGuide = nullptr;
    if (next.empty())
        return EndChain(resumesQuest);
    TriggerGuide(next);
    SendEvent(EEvent::BtnListRefresh);
    // The next steps may have been refused, queued, or over at once. Then nobody else would let
    // the quests go on.
    if (!m_curGuide && m_isHolding)
        EndChain(resumesQuest);
}

void XGuideManager::TriggerByFinishedGuide() {
    // Only with a current step do quests get word; without one, the window is hidden and the queue
    // goes on.
    if (m_curGuide)
        return EndChain(m_curGuide->isContinueMission() == 1);
    SendEvent(EEvent::UI_Hide, EUIPanel::eGuideUI);
    m_isGuideUIShow = false;
    FinishGuideQueue();
}

void XGuideManager::EndChain(bool resumesQuest) {
    m_curGuide = nullptr;
    m_isHolding = false;
    SendEvent(EEvent::UI_Hide, EUIPanel::eGuideUI);
    m_isGuideUIShow = false;
    // OnAnnouncementGone does the rest later, quests and queue, with the wish kept in
    // m_resumesQuest.
    if (IsAnnouncing()) {
        m_resumesQuest = resumesQuest; // he looks at that first
        return;
    }
    ExecuteCurMission(resumesQuest);
    FinishGuideQueue();
}

void XGuideManager::AdvanceForScript() {
    // True only while the call runs, for those who handle the events it sends and ask
    // IsEndedByScript.
    m_isEndedByScript = true;
    TriggerByFinishedPrefixGuide();
    m_isEndedByScript = false;
}

void XGuideManager::EndForScript() {
    m_isEndedByScript = true;
    TriggerByFinishedGuide();
    m_isEndedByScript = false;
}

void XGuideManager::SetGuideUIShow() {
    if (!StoryItemManager::SP().story) // else it comes behind the story
        SendEvent(EEvent::UI_Show, EUIPanel::eGuideUI);
    // Set even when a story holds the window back, so this can be true while IsGuideUIShowNew is
    // false.
    m_isGuideUIShow = true;
    SendEvent(EEvent::Guide_ShowState_Change);
}

bool XGuideManager::IsGuideUIShowNew() const {
    return XUIManager::SP().IsShow(EUIPanel::eGuideUI);
}

void XGuideManager::ExecuteCurMission(bool isExcute) {
    // Takes back the stop that HaltPlayer has sent with true. This happens in either case; only
    // the start of a quest depends on isExcute.
    SendEvent(EEvent::Quest_ForceStop, false);
    if (isExcute)
        SendEvent(EEvent::Quest_ExcuteQuest, -1);
}

// --- Functions that open ---

bool XGuideManager::IsAnnouncing() const {
    const XUICtrlBase* announcement = XUIManager::SP().GetUIControl(EUIPanel::eFunctionOpenUI);
    return announcement && announcement->IsLogicShow;
}

void XGuideManager::OnAnnouncementGone() {
    if (m_curGuide && m_curGuide->oper_type() == Open)
        return TriggerByFinishedPrefixGuide(); // something has hidden it before he could see it
    // A step behind the announcement is already current, and the end of its chain will let quests
    // and the queue go on.
    if (m_curGuide)
        return;
    ExecuteCurMission(std::exchange(m_resumesQuest, false));
    FinishGuideQueue();
}

// A load ends stories, too, and lets the queue go on when the place stands.
void XGuideManager::OnStoryEnd() {
    if (!m_curGuide && !ask::isLoadingScene())
        FinishGuideQueue();
}

void XGuideManager::FinishGuideQueue() {
    if (m_finishGuideQueue.empty() || IsAnnouncing())
        return;
    // Taken off first, because StartOpening puts it at the end again if it can't be announced yet:
    // with A and B waiting in a dungeon, one call leaves B, A. Only one is tried in each call, so
    // this can't go round endlessly.
    const XCfgGuide* next = m_finishGuideQueue.front();
    m_finishGuideQueue.pop_front();
    TriggerGuide(next);
}

void XGuideManager::ShowFuncitonOpenView(const XCfgGuide* guide) {
    if (!guide)
        return;
    bool isAnnounced = guide->isShowPanel() != 0;
    // Has to come before HaltFor, whose delayed halt only happens if this step is still the
    // current one.
    SetCurGuide(guide);
    Misc2Function::UpdateGuideFlag(guide->groupID());
    if (guide->functionOpenPanel() != 0)
        SetBtnOpen(guide->functionOpenPanel(), true);
    HaltFor(*guide);

    XUIManager& windows = XUIManager::SP();
    std::vector<int> shown;
    // Noted before UI_HideAllUI goes out, as afterwards it couldn't be told which of them had been
    // open.
    std::ranges::copy_if(lastingWindows, std::back_inserter(shown), [&](int panel) { return windows.IsShow(panel); });
    if (isAnnounced)
        Helper::Log("ShowFuncitonOpenView ---HideAllUI");
    SendEvent(EEvent::UI_HideAllUI);
    windows.ShowUI(UI_MODE_STATIC_NORMAL, EUIPanel::eCreatureUI);
    if (isAnnounced)
        SendEvent(EEvent::ShowNewFunction, guide->target_panel());
    for (int panel : shown) {
        if (panel != EUIPanel::eOffLineHangUp || guide->groupID() == groupOfOfflineHunt)
            SendEvent(EEvent::UI_Show, panel);
    }
    // An announced step is finished by XFunctionOpenUI when its window shows. Without that window
    // it has to be finished here, or it would stay current.
    if (!isAnnounced)
        TriggerByFinishedPrefixGuide();
}

void XGuideManager::HaltFor(const XCfgGuide& guide) {
    // The reference may outlive this call, as a running skill delays the halt; it refers to a row
    // of the table, just as m_curGuide does. Once the announcement shows, the step is no longer
    // current, and XFunctionOpenUI asks for a halt of its own.
    HaltPlayer([&guide] { return XGuideManager::SP().GetCurGudieCfg() == &guide; }, guide.isShowPanel() != 0);
    CloseTalk();
}

} // namespace client
