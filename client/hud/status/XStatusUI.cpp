#include "client/hud/status/XStatusUI.h"

#include "client/app/LogicApp.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/core/ask/GameText.h"
#include "client/core/time/DateTime.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/widgets/TweenProgress.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"
#include "protocol/Logic.h"
#include "protocol/Skill.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int onTheWayText = 13548, fightingText = 161, beginText = 13553, gatheringText = 3281;

uint32_t Now() {
    return static_cast<uint32_t>(static_cast<int64_t>(Frame::RealTime() * 1000));
}

} // namespace

bool XStatusUI::Init() {
    XUIBaseLogic::Init();
    PrepareTips();
    for (SceneObject* hidden :
         {GatherBtn.Get(), guardBtn.Get(), Circle.Get(), &GatherSlider->Owner(), &returnCitySlider->Owner()}) {
        SetShown(hidden, false);
    }
    const std::pair<SceneObject*, void (XStatusUI::*)(SceneObject*)> buttons[] = {
        {GatherBtn.Get(), &XStatusUI::clickGatherBtn},
        {guardBtn.Get(), &XStatusUI::clickGuardBtn},
        {AutoPathSheet.Get(), &XStatusUI::ClickSheet},
        {AutoTunshiObj.Get(), &XStatusUI::OnClickAutoTunshi},
    };
    for (auto [button, click] : buttons)
        OnTap(button, {this, click});
    Write(GatherBtn, "Label", ask::text(beginText));
    Write(guardBtn, "Label", ask::text(beginText));
    Write(AutoPathGo, "Label", ask::text(onTheWayText));
    Write(AutoFightGo, "Label", ask::text(fightingText));
    SetGuildWar();
    return true;
}

void XStatusUI::Show() {
    XUIBaseLogic::Show();
    InvokeTime();
    NewCancelInvoke({this, &XStatusUI::UpdateDianliang});
    NewInvokeRepeating({this, &XStatusUI::UpdateDianliang}, 0, minute);
}

void XStatusUI::Hide() {
    NewCancelInvoke({this, &XStatusUI::InvokeTime});
    NewCancelInvoke({this, &XStatusUI::UpdateDianliang});
    XUIBaseLogic::Hide();
}

void XStatusUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    if (m_gather.isOn && IsOver(m_gather, *GatherSlider))
        OnGathered();
    WatchGatherBtn();
    if (m_return.isOn && IsOver(m_return, *returnCitySlider))
        GlobalData::returnCityMsg = 0;
    if (m_Fps->IsRunning() && Frame::Time() > NextUpdateTime) {
        constexpr double period = 1;
        NextUpdateTime = Frame::Time() + period;
        m_Fps->SetText(FormatText("FPS:{0} ", LogicApp::SP()->FPS()));
    }
}

// --- Experience ---

void XStatusUI::SetExp(uint64_t exp, uint64_t maxExp) {
    constexpr double most = 1000; // levels at once
    double share = maxExp > 0 ? std::min(static_cast<double>(exp) / static_cast<double>(maxExp), most) : 1;
    float percent = static_cast<float>(share) * 100;
    ExpLabel->SetText(FormatText("[00ff00]EXP[-] {0}%", static_cast<int>(percent)));
    ExpThumb->SetActive(false);
    if (share <= 0 || share > 1 || maxExp == 0)
        return ShowExpAtOnce(static_cast<float>(std::min(share, 1.0)));
    auto* slide = ExpSlider->GetComponent<TweenProgress>();
    if (!slide) {
        slide = ExpSlider->Owner().AddComponent<TweenProgress>();
        slide->init(ExpSlider.Get(), {this, &XStatusUI::OnExpShown});
    }
    if (ExpSlider->Value() > static_cast<float>(share)) { // a new level has begun
        ExpPoint->SetActive(false);
        ExpSlider->SetValue(0);
    }
    slide->setDataAndPlay(ExpSlider->Value(), static_cast<float>(share));
}

void XStatusUI::ShowExpAtOnce(float share) {
    if (auto* slide = ExpSlider->GetComponent<TweenProgress>())
        slide->SetEnabled(false);
    ExpSlider->SetValue(share);
    LightExpPoints();
}

void XStatusUI::OnExpShown() {
    ExpSlider->SetValue(ExpSlider->GetComponent<TweenProgress>()->to); // the slide itself ends a full bar at 0
    LightExpPoints();
    ExpThumb->SetActive(true);
}

void XStatusUI::LightExpPoints() {
    int lit = static_cast<int>(ExpSlider->Value() * 100) / 10;
    ExpPoint->SetActive(true);
    for (int i = 0; i < ExpPoint->ChildCount(); ++i)
        ExpPoint->Child(i)->SetActive(i < lit);
}

// --- Clock, battery and line ---

void XStatusUI::InvokeTime() {
    DateTime now = GlobalData::ServerDate();
    m_Time->SetText(now.ToText("t\\M HH:mm"));
    NewCancelInvoke({this, &XStatusUI::InvokeTime});
    NewInvoke({this, &XStatusUI::InvokeTime}, minute - static_cast<float>(now.Second()));
}

void XStatusUI::UpdateDianliang() {
    m_dianliang->SetValue(static_cast<float>(PlatformSDKInterface::Instance().GetElectric()) * 0.01f);
}

void XStatusUI::SetWifiState() {
    constexpr float period = 15;
    ShowNetMark(MobileUtil::IsWifi());
    isResonpPack = true;
    NewCancelInvoke({this, &XStatusUI::InvokeNetState});
    NewInvokeRepeating({this, &XStatusUI::InvokeNetState}, 0, period);
}

void XStatusUI::InvokeNetState() {
    if (!std::exchange(isResonpPack, !isResonpPack))
        return FlushNetState(UINT32_MAX);
    packTime = Now();
    LogicFunction::SendEmptyPack();
}

void XStatusUI::CheckWifiState() {
    isResonpPack = true;
    FlushNetState(Now() - packTime);
}

void XStatusUI::FlushNetState(uint32_t milliseconds) {
    constexpr uint32_t most = 1996, bad = 1000;
    constexpr std::pair<uint32_t, float> fills[] = {
        {200, 1.0f}, {500, 0.75f}, {700, 0.5f}, {1000, 0.25f}, {most, 0.0f}};
    uint32_t shown = std::min(milliseconds, most);
    m_wifiLabel->SetText(FormatText(shown >= bad ? "[C80000]{0}ms" : "{0}ms", shown));
    bool isWifi = MobileUtil::IsWifi();
    ShowNetMark(isWifi);
    if (!isWifi)
        m_4g->SetFillAmount(std::ranges::find_if(fills, [=](auto fill) { return shown <= fill.first; })->second);
}

void XStatusUI::ShowNetMark(bool isWifi) {
    m_wifiState->SetActive(isWifi);
    m_4g->Owner().SetActive(!isWifi);
}

// --- What takes its time ---

void XStatusUI::Begin(Run& run, ProgressBar& bar, bool isShown, float seconds) {
    run = {isShown, seconds, Frame::Time() + seconds};
    bar.SetValue(0);
    bar.Owner().SetActive(isShown);
}

bool XStatusUI::IsOver(Run& run, ProgressBar& bar) {
    double left = run.end - Frame::Time();
    if (left > 0) {
        bar.SetValue(1 - static_cast<float>(left) / run.seconds);
        return false;
    }
    run.isOn = false;
    bar.Owner().SetActive(false);
    return true;
}

void XStatusUI::SetGather(bool isShow, float gatherTime, const std::string& actionName, bool loop,
                          Callback<void()> back) {
    GatherLabel->SetText(actionName.empty() ? ask::text(gatheringText) : actionName);
    isLoop = loop;
    GatherBack = std::move(back);
    Begin(m_gather, *GatherSlider, isShow, gatherTime);
    if (!isShow)
        HideGatherBtn();
}

void XStatusUI::OnGathered() {
    startShowGather = Frame::Time(); // the server may say a little later that it is over
    Callback<void()> back = isLoop ? GatherBack : std::exchange(GatherBack, {});
    back(); // may begin the next one, or end them all
    if (isLoop)
        Begin(m_gather, *GatherSlider, true, m_gather.seconds);
}

void XStatusUI::SetReturnCity(bool isShow, float returnTime, const std::string& content) {
    returnCityLabel->SetText(content);
    Begin(m_return, *returnCitySlider, isShow, returnTime);
}

// --- Gathering ---

void XStatusUI::ShowGatherBtn(bool isShow, XGatherObject* id, const Vector3& position, float distance) {
    if (!GatherBtn || GatherBtn->IsActive() == isShow)
        return;
    GatherBtn->SetActive(isShow);
    gatherEffect.SetShown(isShow, *GatherBtn);
    gatherId = id;
    gatherPos = position;
    checkGatherDistance = distance;
    startShowGather = Frame::Time();
    m_isSentToGather = false;
}

bool XStatusUI::IsInReach() const {
    return XUtil::CalcDistanceXZ(gatherId->Position(), XMainPlayer::Get()->Position()) < gatherId->GetClickDistance();
}

void XStatusUI::WatchGatherBtn() {
    constexpr double patience = 5;
    if (!GatherBtn || !GatherBtn->IsActive())
        return;
    if (!gatherId || gatherId->IsDisappeared() ||
        XUtil::CalcDistanceXZ(XMainPlayer::Get()->Position(), gatherPos) > checkGatherDistance)
        return HideGatherBtn();
    bool isBusy = m_gather.isOn || gatherId->IsGuildWarMon() || (m_isSentToGather && !IsInReach());
    if (!isBusy && Frame::Time() - startShowGather > patience)
        clickGatherBtn();
}

void XStatusUI::clickGatherBtn(SceneObject*) {
    if (!gatherId)
        return;
    if (!IsInReach()) {
        m_isSentToGather = true;
        constexpr int here = -1; // the scene
        XMainPlayer::Get()->LeaveFor(gatherId->Position(), here,
                                     {.m_nID = gatherId->ObjectId, .m_nAction = PathEndActionType::PE_ACT_AUTO_CAIJI});
        return;
    }
    startShowGather = Frame::Time();
    XMainPlayer* player = XMainPlayer::Get();
    SkillFunction::StartGather(gatherId->ID);
    player->SetDir(XUtil::GetRotation(player->Position(), gatherId->Position()));
}

// --- Other buttons and parts ---

void XStatusUI::SetTowerGuard(bool show) {
    if (!guardBtn || guardBtn->IsActive() == show)
        return;
    guardBtn->SetActive(show);
    guardEffect.SetShown(show, *guardBtn);
}

void XStatusUI::clickGuardBtn(SceneObject*) {
    SendEvent(EEvent::SetUpTowerGuard);
}

void XStatusUI::ClickSheet(SceneObject*) {
    XMainPlayer::Get()->TelePort();
}

void XStatusUI::SetAutoTunshiBtn(bool flag) {
    SetShown(AutoTunshiObj, flag);
}

void XStatusUI::setLabelValue(Label* label, uint64_t value, uint64_t maxValue) {
    if (label && maxValue > 0 && value <= maxValue)
        label->SetText(FormatText("{0}/{1}", value, maxValue));
}

void XStatusUI::setWave(const std::vector<Ref<SceneObject>>& objects, float y, float parm, float PeriodParm, float w,
                        float tick) {
    for (const Ref<SceneObject>& object : objects) {
        if (!object)
            continue;
        Vector3 place = object->LocalPosition();
        place.y = y + parm * std::sin(PeriodParm * tick + place.x + w);
        object->SetLocalPosition(place);
    }
}

void XStatusUI::OnClickAutoTunshi(SceneObject*) {
    SetAutoTunshiBtn(false);
    SendEvent(EEvent::UI_Show, EUIPanel::ePetAutoTunshiUI);
}

DESCRIBE(XStatusUI) {
    CHILD(DealTip).At("DealTip");
    CHILD(m_trader).At("DealTip/Trader").Optional();
    CHILD(EmailTip).At("EmailTip");
    CHILD(MedicinalTip).At("MedicinalTip");
    CHILD(UseExpJadeTip).At("UseExpJadeTip");
    CHILD(MiningTip).At("MiningTip");
    CHILD(ToDigMineTip).At("ToDigMineTip");
    CHILD(GuildTip).At("GuildApply");
    CHILD(TeamTip).At("ApplyJoinTeam");
    CHILD(RecvJoinTeamTip).At("RecvJoinTeam");
    CHILD(FightEncourgeTip).At("FigthEncourge");
    CHILD(GiftTip).At("GiftTip");
    CHILD(GiftTipTime).At("GiftTip/Label");
    CHILD(GuildWarOpenTip).At("GuildWarOpenTip");
    CHILD(_GuildWelcomeTip).At("GuildWelcomeTip");
    CHILD(CompoundTip).At("CompoundTip");
    CHILD(LogoutGo).At("LogoutExpTip");
    CHILD(ExpLabel).At("exp/exp_label").FirstBelow();
    CHILD(ExpSlider).At("exp/expbar_bg").FirstBelow();
    CHILD(ExpPoint).At("exp/expbar_bg/point1");
    CHILD(ExpThumb).At("exp/expbar_bg/Thumb");
    CHILD(m_Time).At("systeminfo/time");
    CHILD(m_Fps).At("systeminfo/Fps");
    CHILD(m_dianliang).At("systeminfo/dianliang");
    CHILD(m_wifiState).At("systeminfo/wifisprite");
    CHILD(m_wifiLabel).At("systeminfo/qiangdu");
    CHILD(m_4g).At("systeminfo/4gsprite");
    CHILD(GatherSlider).At("gather/slider").FirstBelow();
    CHILD(GatherLabel).At("gather/slider/label");
    CHILD(returnCitySlider).At("returnCity/slider").FirstBelow();
    CHILD(returnCityLabel).At("returnCity/slider/label").FirstBelow();
    CHILD(GatherBtn).At("GatherIcon").Optional();
    CHILD(guardBtn).At("TowerIcon").Optional();
    CHILD(Circle).At("circle").Optional();
    CHILD(AutoPathGo).At("autopath");
    CHILD(AutoPathSheet).At("autopath/sheet").Optional();
    CHILD(AutoFightGo).At("autofight");
    CHILD(AutoTunshiObj).At("AutoTunshi").Optional();
    METHOD(clickMedicinalTip);
    METHOD(onClickCircle);
    METHOD(ResetGuildWarEffect);
    METHOD(SetAutoTunshiBtn);
    METHOD(setLabelValue);
    METHOD(setWave);
}

} // namespace client
