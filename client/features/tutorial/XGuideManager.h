// The tutorial: it leads new players through the game in small steps, and opens the game's functions one by one. A step
// is a row of the table Guide; those of a group follow one another. Windows tell which buttons a step may point at, and
// ask whether a function is open yet.
//
// One step at a time is current. XUTGuide points at its button, XFunctionOpenUI announces a function that has opened.
// What opens meanwhile waits in a queue. XGuideManager.cpp has the steps, XGuideTargets.cpp the buttons and what is
// open.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

#include "client/core/Listening.h"
#include "client/core/Singleton.h"
#include "engine/objects/SceneObject.h"
#include "tables/XCfgGuide.h"

namespace engine {
class Sprite;
}

namespace client {

class XLuaRow;

// A button that a step points at, and what is done instead of a tap on it; none taps it.
struct GuideFunc {
    Ref<SceneObject> go;
    Callback<void(SceneObject*)> Fun;

    static void Describe(ClassBuilder<GuideFunc>& self);
};

class XGuideManager : public XSingleton<XGuideManager> {
    DESCRIBED(XGuideManager, Object)

public:
    using Steps = std::vector<int>; // by their ids

    // What a step waits for, as its row has it; each has a parameter.
    enum CondType { Level = 1, Mission, PrefixGuide, OpenServerDay, SpecialCond, Trigger, ActiveMagic };
    // What it does.
    enum OperType { Open, Attach, NextGuideDirect, OpenPanel, CloseTopCommon };
    // Whether its function is closed until its conditions hold.
    enum GuideType { SystemAllFuncControl, SystemPartFuncControl };

    XGuideManager();

    // When the player has come into the world.
    void Init();
    void Reset();
    void OnNewActor(bool) {} // the settings of a new character are as they should be
    // Scripts may call them, to no effect.
    void StopMission() {}
    void onEntityAppear(int, const Value&) {}

    // --- Conditions. While the player comes in, no trigger holds. ---
    static bool IsConditionFinished(int condType, int condParam, bool checkTrigger);
    static bool IsAllCondFinished(const XCfgGuide& guideCfg, bool checkTrigger);
    bool IsCondHasGuide(int condtype, int param) const;
    // The steps that wait for it; for PrefixGuide, those behind the step of that id.
    Steps GetTriggerGuideList(int condType, int param) const;
    static bool IsGuideGroupFinish(int groudId);
    // Not the first step of a group that he has had.
    static bool CanContinueGuide(const XCfgGuide& guideCfg);

    // --- Starting steps ---
    void TriggerGuide(const XCfgGuide* guide);
    void TriggerGuide(int index);
    void TriggerGuide(const Steps& triggerGuideList);
    void TriggerByLevel(int level);
    void TriggerByFinishMission(int missionID);
    void TriggerByActiveMagic(int id);
    void TriggerByServerTimeChange(int serverTime); // the day since the server opened

    // --- The current step ---
    const XCfgGuide* GetCurGudieCfg() const { return m_curGuide; }
    void SetCurGuide(const XCfgGuide* guide);
    void TriggerByFinishedPrefixGuide(); // it is done: the next ones begin
    void TriggerByFinishedGuide();       // it ends, and its group with it
    void SetGuideUIShow();
    void SetGuideUIShowStateChange(bool isShow) { m_isGuideUIShow = isShow; }
    bool IsGuideUIShow() const { return m_isGuideUIShow; }
    bool IsGuideUIShowNew() const;
    // A script ends it: whoever points at a button taps it then.
    bool IsEndedByScript() const { return m_isEndedByScript; }

    // --- Functions that open ---
    void ShowFuncitonOpenView(const XCfgGuide* guide);
    void OnAnnouncementGone();
    void FinishGuideQueue(); // the next one that waits
    bool IsFinishGuideQueueEmpty() const { return m_finishGuideQueue.empty(); }
    void ClearFinishGuideQueue() { m_finishGuideQueue.clear(); }
    // Quests go on, the current one by itself.
    void ExecuteCurMission(bool isExcute);

    // --- Buttons. Who registers one again replaces it. ---
    static GuideFunc GetGuideFunc(const Callback<void(SceneObject*)>& fun, SceneObject* go) { return {go, fun}; }
    void RegisterGuideBtnNew(int GroupId, int innerGroupId, const GuideFunc& func);
    // By a row of the table GuideButton, which may name a step to begin with.
    void RegisterGuideButton(uint32_t index, const GuideFunc& func);
    void RegisterNpcGuideButton(int index, const GuideFunc& func); // by the step's id
    void ShowFuncitonOpenView(const GuideFunc& func);              // the current step points at it
    SceneObject* GetGuideBtn(int GroupId, int innerGroupId) const;
    const GuideFunc* GetGuideFun(int GroupId, int innerGroupId) const;

    // --- What a window does when a step comes to it. The first one counts. ---
    using Actions = std::vector<Callback<void()>>;
    void RegisterResponseFunc(int panel, const Actions& func);
    void ExecuteFunc(int panel);
    void RegisterResponseOpenFunc(int panel, const Callback<void(SceneObject*)>& handle);
    void ExecuteOpenFunc(int panel);

    // --- Which functions are open, by the number of their window ---
    bool IsBtnOpen(int panel);
    void SetBtnOpen(int panel, bool isOpen);
    void SetFunOpen(int guideGroupId, bool isOpen) { m_isFunOpenList[guideGroupId] = isOpen; }
    void InitialFunctionOpenState(const XCfgGuide& guideCfg);
    void ReSetCfgData(); // finds out anew
    bool IsLuaBtnOpen(int panelid) const;
    void ShowUnOpenTips(int panelId);

    // A skill has opened: the lock of its slot, once.
    engine::Sprite* checkGuideSkill();
    int skillGuideIndex = 0; // 0 is none

private:
    using Place = std::pair<int, int>; // a group, and the number within it

    void InitialCfg();
    void Index(const XCfgGuide& row);
    void Listen();
    void onSceneLoadDone(int sceneId);
    void AfterSceneChange(bool isInDungeon);
    void CheckGuideFlag();
    void onLevelChanged();
    void onMissionFinished(int, Arguments args);
    void OnStoryEnd();

    // Starts what waits for that. With `isFresh` the current step is dropped before.
    void Start(int condType, int param, bool isFresh);
    void StartOpening(const XCfgGuide& guide);
    // Nothing follows: quests go on, and what has waited comes.
    void EndChain(bool resumesQuest);
    bool IsAnnouncing() const;
    // One after the other, when nothing else goes on.
    bool CanAnnounce() const;
    void HaltFor(const XCfgGuide& guide);
    void AdvanceForScript();
    void EndForScript();

    // As scripts see rows.
    using ScriptRow = std::shared_ptr<XLuaRow>;
    static const XCfgGuide* Row(const ScriptRow& row);
    void TriggerRow(const ScriptRow& step) { TriggerGuide(Row(step)); }
    void ShowRow(const ScriptRow& step) { ShowFuncitonOpenView(Row(step)); }
    void SetCurRow(const ScriptRow& step) { SetCurGuide(Row(step)); }
    ScriptRow CurRow() const;
    bool IsRowReached(const ScriptRow& step, bool checkTrigger) const;
    bool CanContinueRow(const ScriptRow& step) const;
    void AddRowState(const ScriptRow& step);
    void RegisterButton(uint32_t index, const Callback<void(SceneObject*)>& click, SceneObject* button) {
        RegisterGuideButton(index, {button, click});
    }
    std::shared_ptr<GuideFunc> ButtonOf(int group, int place) const;

    std::map<Place, Steps> m_guideCfgSortByType; // by kind and parameter of what they wait for
    std::map<Place, int> m_guideGroup;
    std::map<int, Steps> m_guideCfgSortByGroup; // what follows a step
    std::deque<const XCfgGuide*> m_finishGuideQueue;
    const XCfgGuide* m_curGuide = nullptr;

    std::map<Place, GuideFunc> m_guideFun;
    std::map<int, Actions> m_onEventFunctionList;
    std::map<int, Callback<void(SceneObject*)>> m_onOpenFunctionList; // for the whole run
    std::unordered_map<int, bool> m_isBtnOpenList, m_isFunOpenList;
    bool m_knowsWhatIsOpen = false;

    Listening m_listening;
    bool m_isInit = false;
    bool m_isGuideUIShow = false;    // somebody should point at a button
    bool m_isCheckGuideFlag = false; // since he came in, all groups that may begin have begun
    bool m_isHolding = false;        // a step has been current since quests last went on
    bool m_resumesQuest = false;     // when the announcement has gone
    bool m_isEndedByScript = false;
    int m_CurrentLevel = -1;
    int m_doneScene = 0; // the last one that has loaded
};

} // namespace client
