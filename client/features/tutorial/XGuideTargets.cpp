// The buttons that steps point at, what windows do when a step comes to them, and which functions are open.
#include "client/combat/skill_bar/XUTSkill.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/Lessons.h"
#include "client/core/ask/Notices.h"
#include "client/core/data/ListOrNone.h"
#include "client/features/tutorial/XGuideManager.h"
#include "client/features/tutorial/XUTGuide.h"
#include "client/items/ScriptRows.h"
#include "client/script/LuaCalls.h"
#include "client/script/Offer.h"
#include "client/tables/XStringManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "tables/XCfgGuideButton.h"

namespace client {

namespace {

constexpr int wearButton = 58; // a row of the table GuideButton
constexpr int fromLevelText = 11294, fromMagicText = 14274, fromQuestText = 14179;

using Click = Callback<void(SceneObject*)>;

XGuideManager& Tutorial() {
    return XGuideManager::SP();
}

// The strip with money offers its way out, if it has one, to the step that waits for it.
void GuideToExit(SceneObject* exit, const Callback<void()>& leave) {
    const XCfgGuide* step = Tutorial().GetCurGudieCfg();
    if (step && step->oper_type() == XGuideManager::CloseTopCommon && exit)
        Tutorial().ShowFuncitonOpenView(GuideFunc{exit, [leave](SceneObject*) { leave(); }});
    else
        Tutorial().TriggerByFinishedPrefixGuide();
}

// Its window is open by now, and the next step goes on there.
void EndGuideToWear() {
    const XCfgGuideButton* button = XCfgGuideButtonMgr::SP().GetConfig(wearButton);
    const XCfgGuide* step = Tutorial().GetCurGudieCfg();
    if (!button || !step || step->id() != button->guideId())
        return;
    if (Tutorial().IsGuideUIShowNew())
        XUTGuide::ClearGuideData();
    Tutorial().TriggerByFinishedPrefixGuide();
}

const Answers g_registerGuideButton(ask::registerGuideButton, [](int row, SceneObject* button, const Click& click) {
    Tutorial().RegisterGuideButton(static_cast<uint32_t>(row), {button, click});
});
const Answers g_noteNewActor(ask::noteNewActor, [](bool isNew) { Tutorial().OnNewActor(isNew); });
const Answers g_putOffLesson(ask::putOffLesson, [] { Tutorial().TriggerByFinishedGuide(); });
const Answers g_guideToExit(ask::guideToExit, GuideToExit);
const Answers g_guideToWear(ask::guideToWear, [](SceneObject* button, const Click& click) {
    Tutorial().RegisterGuideButton(wearButton, {button, click});
});
const Answers g_endGuideToWear(ask::endGuideToWear, EndGuideToWear);
const Answers g_guideToSkill(ask::guideToSkill, [](int slot) { Tutorial().skillGuideIndex = slot; });
const Answers g_awaitFunction(ask::awaitFunction, [](int panel, Callback<void()> opened) {
    Tutorial().RegisterResponseOpenFunc(panel, [opened](SceneObject*) { opened(); });
});
const Answers g_isFunctionOpen(ask::isFunctionOpen, [](int panel) { return Tutorial().IsBtnOpen(panel); });
const Answers g_tellWhenFunctionOpens(ask::tellWhenFunctionOpens, [](int panel) { Tutorial().ShowUnOpenTips(panel); });
const Answers g_forgetOpenFunctions(ask::forgetOpenFunctions, [] { Tutorial().ReSetCfgData(); });

const Offer<LuaStaticTools::AddGuide> g_addGuide([](SceneObject* button, const AnyCallback& click, int group,
                                                    int place) {
    Tutorial().RegisterGuideBtnNew(group, place, {button, Click(click)});
});

// None when nobody knows its name.
std::optional<std::string> QuestName(int quest) {
    if (quest < 1)
        return "";
    std::string name = lua::QuestManager::CGetQuestName(quest);
    return name.empty() ? std::nullopt : std::optional(name);
}

// What he lacks for that step's function; none when there is nothing to say.
std::optional<std::string> WhatIsMissing(const XCfgGuide& step) {
    const XStringManager& texts = XStringManager::SP();
    int quest = 0;
    auto kinds = step.cond_type();
    auto parameters = step.cond_param();
    for (size_t i = 0; i < std::min(kinds.size(), parameters.size()); ++i) {
        if (kinds[i] == XGuideManager::Mission)
            quest = parameters[i];
        else if (kinds[i] == XGuideManager::Level &&
                 !XGuideManager::IsConditionFinished(kinds[i], parameters[i], false))
            return texts.Format(fromLevelText, parameters[i]);
        else if (kinds[i] == XGuideManager::ActiveMagic && !lua::QuestManager::CIsMagicActiveFinish(parameters[i]))
            return std::string(texts.GetString(fromMagicText));
    }
    std::optional<std::string> name = QuestName(quest);
    return name ? std::optional(texts.Format(fromQuestText, *name)) : std::nullopt;
}

} // namespace

void GuideFunc::Describe(ClassBuilder<GuideFunc>& self) {
    FIELD(go);
    FIELD(Fun);
}
const KnownClass<GuideFunc> g_guideFunc("GuideFunc");

// --- Buttons ---

void XGuideManager::RegisterGuideBtnNew(int GroupId, int innerGroupId, const GuideFunc& func) {
    if (func.go)
        m_guideFun[{GroupId, innerGroupId}] = func;
}

void XGuideManager::RegisterGuideButton(uint32_t index, const GuideFunc& func) {
    const XCfgGuideButton* button = XCfgGuideButtonMgr::SP().GetConfig(static_cast<int>(index));
    if (!button)
        return;
    RegisterGuideBtnNew(button->groupID(), button->groupInnderID(), func);
    if (button->guideId() > 0)
        TriggerGuide(button->guideId());
}

void XGuideManager::RegisterNpcGuideButton(int index, const GuideFunc& func) {
    if (const XCfgGuide* step = XCfgGuideMgr::SP().GetConfig(index))
        RegisterGuideBtnNew(step->groupID(), step->groupInnderID(), func);
}

void XGuideManager::ShowFuncitonOpenView(const GuideFunc& func) {
    if (!m_curGuide)
        return;
    RegisterGuideBtnNew(m_curGuide->groupID(), m_curGuide->groupInnderID(), func);
    SetGuideUIShow();
}

const GuideFunc* XGuideManager::GetGuideFun(int GroupId, int innerGroupId) const {
    auto button = m_guideFun.find({GroupId, innerGroupId});
    return button == m_guideFun.end() ? nullptr : &button->second;
}

SceneObject* XGuideManager::GetGuideBtn(int GroupId, int innerGroupId) const {
    const GuideFunc* button = GetGuideFun(GroupId, innerGroupId);
    return button ? button->go.Get() : nullptr;
}

// --- What windows do ---

void XGuideManager::RegisterResponseFunc(int panel, const Actions& func) {
    m_onEventFunctionList.try_emplace(panel, func);
}

void XGuideManager::ExecuteFunc(int panel) {
    if (auto actions = m_onEventFunctionList.find(panel); actions != m_onEventFunctionList.end()) {
        for (const Callback<void()>& action : Actions(actions->second)) // one may end all
            action();
    }
    ExecuteOpenFunc(panel);
}

void XGuideManager::RegisterResponseOpenFunc(int panel, const Click& handle) {
    m_onOpenFunctionList.try_emplace(panel, handle);
}

void XGuideManager::ExecuteOpenFunc(int panel) {
    if (auto action = m_onOpenFunctionList.find(panel); action != m_onOpenFunctionList.end())
        action->second(nullptr);
}

// --- What is open ---

bool XGuideManager::IsBtnOpen(int panel) {
    if (!std::exchange(m_knowsWhatIsOpen, true)) {
        m_isBtnOpenList.clear();
        m_isFunOpenList.clear();
        for (const XCfgGuide& row : XCfgGuideMgr::SP().Rows()) {
            if (row.isDelete() != 1)
                InitialFunctionOpenState(row);
        }
    }
    auto state = m_isBtnOpenList.find(panel);
    return state == m_isBtnOpenList.end() || state->second;
}

// Several steps may open one function: it stays closed as long as one of them says so.
void XGuideManager::InitialFunctionOpenState(const XCfgGuide& guideCfg) {
    int panel = guideCfg.functionOpenPanel();
    if (panel == 0 || (guideCfg.oper_type() != Open && guideCfg.oper_type() != OpenPanel))
        return;
    bool isReached = IsAllCondFinished(guideCfg, false);
    if (guideCfg.oper_type() == OpenPanel) {
        m_isBtnOpenList.try_emplace(panel, isReached);
        return;
    }
    bool isOpenAnyway = guideCfg.guide_type() != SystemAllFuncControl;
    bool isOpen = isOpenAnyway || isReached;
    auto [state, isNew] = m_isBtnOpenList.try_emplace(panel, isOpen);
    if (!isNew && !isOpenAnyway)
        state->second = isOpen;
    m_isFunOpenList.try_emplace(guideCfg.groupID(), isReached);
}

void XGuideManager::SetBtnOpen(int panel, bool isOpen) {
    if (auto state = m_isBtnOpenList.find(panel); state != m_isBtnOpenList.end())
        state->second = isOpen;
}

void XGuideManager::ReSetCfgData() {
    m_knowsWhatIsOpen = false;
    m_isGuideUIShow = false;
}

bool XGuideManager::IsLuaBtnOpen(int panelid) const {
    return lua::SystemManager::IsLuaOpenPanelFunction(panelid);
}

void XGuideManager::ShowUnOpenTips(int panelId) {
    auto rows = XCfgGuideMgr::SP().Rows();
    auto step = std::ranges::find(rows, panelId, &XCfgGuide::functionOpenPanel);
    if (step == rows.end())
        return;
    if (std::optional<std::string> missing = WhatIsMissing(*step))
        Tell(ENotice_Type::ENoitce_Type_CenterTip, *missing);
}

engine::Sprite* XGuideManager::checkGuideSkill() {
    auto* bar = dynamic_cast<XUTSkill*>(XUIManager::SP().GetUIControl(EUIPanel::eSkillUI));
    if (skillGuideIndex == 0 || !bar || !bar->LogicUI())
        return nullptr;
    return bar->LogicUI()->GetActiveSkillSlot(std::exchange(skillGuideIndex, 0));
}

// --- For scripts ---

const XCfgGuide* XGuideManager::Row(const ScriptRow& row) {
    return RowOf(XCfgGuideMgr::SP(), row, "id");
}

XGuideManager::ScriptRow XGuideManager::CurRow() const {
    return MakeScriptRow(XCfgGuideMgr::SP(), m_curGuide);
}

bool XGuideManager::IsRowReached(const ScriptRow& step, bool checkTrigger) const {
    const XCfgGuide* row = Row(step);
    return row && IsAllCondFinished(*row, checkTrigger);
}

bool XGuideManager::CanContinueRow(const ScriptRow& step) const {
    const XCfgGuide* row = Row(step);
    return row && CanContinueGuide(*row);
}

void XGuideManager::AddRowState(const ScriptRow& step) {
    if (const XCfgGuide* row = Row(step))
        InitialFunctionOpenState(*row);
}

std::shared_ptr<GuideFunc> XGuideManager::ButtonOf(int group, int place) const {
    const GuideFunc* button = GetGuideFun(group, place);
    return button ? std::make_shared<GuideFunc>(*button) : nullptr;
}

DESCRIBE_ENUM(XGuideManager::CondType) {
    MEMBER(Level);
    MEMBER(Mission);
    MEMBER(PrefixGuide);
    MEMBER(OpenServerDay);
    MEMBER(SpecialCond);
    MEMBER(Trigger);
    MEMBER(ActiveMagic);
}

DESCRIBE_ENUM(XGuideManager::OperType) {
    MEMBER(Open);
    MEMBER(Attach);
    MEMBER(NextGuideDirect);
    MEMBER(OpenPanel);
    MEMBER(CloseTopCommon);
}

DESCRIBE_ENUM(XGuideManager::GuideType) {
    MEMBER(SystemAllFuncControl);
    MEMBER(SystemPartFuncControl);
}

DESCRIBE(XGuideManager) {
    METHOD(Sp);
    FIELD(skillGuideIndex);
    METHOD(Init);
    METHOD(Reset);
    METHOD(InitialCfg);
    METHOD(OnNewActor);
    METHOD(StopMission);
    METHOD(onEntityAppear);
    METHOD(IsConditionFinished);
    METHOD(IsCondHasGuide);
    METHOD(IsGuideGroupFinish);
    METHOD(TriggerByLevel);
    METHOD(TriggerByFinishMission);
    METHOD(TriggerByActiveMagic);
    METHOD(TriggerByServerTimeChange);
    METHOD(FinishGuideQueue);
    METHOD(IsFinishGuideQueueEmpty);
    METHOD(ClearFinishGuideQueue);
    METHOD(ExecuteCurMission);
    METHOD(SetGuideUIShow);
    METHOD(SetGuideUIShowStateChange);
    METHOD(IsGuideUIShow);
    METHOD(IsGuideUIShowNew);
    METHOD(GetGuideFunc);
    METHOD(RegisterGuideBtnNew);
    METHOD(RegisterNpcGuideButton);
    METHOD(GetGuideBtn);
    METHOD(RegisterResponseFunc);
    METHOD(ExecuteFunc);
    METHOD(RegisterResponseOpenFunc);
    METHOD(ExecuteOpenFunc);
    METHOD(IsBtnOpen);
    METHOD(SetBtnOpen);
    METHOD(SetFunOpen);
    METHOD(ReSetCfgData);
    METHOD(IsLuaBtnOpen);
    METHOD(ShowUnOpenTips);
    METHOD(checkGuideSkill);
    self.Method<&XGuideManager::AdvanceForScript>("TriggerByFinishedPrefixGuide");
    self.Method<&XGuideManager::EndForScript>("TriggerByFinishedGuide");

    self.Function("GetTriggerGuideList",
                  [](int condType, int param) { return ListOrNone(Sp().GetTriggerGuideList(condType, param)); });
    self.Method<&XGuideManager::ButtonOf>("GetGuideFun");
    self.Method<&XGuideManager::RegisterGuideButton>("RegisterGuideButton");
    self.Method<&XGuideManager::RegisterButton>("RegisterGuideButton");
    self.Method<static_cast<void (XGuideManager::*)(int)>(&XGuideManager::TriggerGuide)>("TriggerGuide");
    self.Method<&XGuideManager::TriggerRow>("TriggerGuide"); // before the list's: it takes nil, too
    self.Method<static_cast<void (XGuideManager::*)(const Steps&)>(&XGuideManager::TriggerGuide)>("TriggerGuide");
    self.Method<&XGuideManager::ShowRow>("ShowFuncitonOpenView");
    self.Method<static_cast<void (XGuideManager::*)(const GuideFunc&)>(&XGuideManager::ShowFuncitonOpenView)>(
        "ShowFuncitonOpenView");
    self.Method<&XGuideManager::CurRow>("GetCurGudieCfg");
    self.Method<&XGuideManager::SetCurRow>("SetCurGuide");
    self.Method<&XGuideManager::IsRowReached>("IsAllCondFinished");
    self.Method<&XGuideManager::CanContinueRow>("CanContinueGuide");
    self.Method<&XGuideManager::AddRowState>("InitialFunctionOpenState");
}

} // namespace client
