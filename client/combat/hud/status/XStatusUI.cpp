/*
 * Drives the status part of the combat screen: tip icons, the experience bar, clock, battery and
 * connection marks, and the timed bars and buttons for gathering and returning to the city. Init
 * hides and wires the parts, Show starts the minute timers, and OnFrame moves the timed bars and
 * watches the gathering button. Tips share IconSortList, whose front is made visible while later
 * ones wait for its removal. The gathering bar and button share startShowGather, from which the
 * wait before an automatic click is counted. The connection timer and the answer's handler share
 * isResonpPack, which tells a lost pack from an answered one.
 */
#include "client/combat/hud/status/XStatusUI.h"

#include "client/app/LogicApp.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/core/CMiniDateTime.h"
#include "client/core/GameText.h"
#include "client/core/Helper.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/XPopManager.h"
#include "client/ui/widgets/TweenProgress.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XMineObject.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/TouchListener.h"
#include "protocol/Logic.h"
#include "protocol/Misc2.h"
#include "protocol/Skill.h"
#include "tables/XCfgRefreshNpc.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr float minute = 60;
constexpr int onTheWayText = 13548, fightingText = 161, beginText = 13553, gatheringText = 3281;

template <class... Args>
void Send(int event, const Args&... args) {
    XEventManager::SP().SendEvent(event, args...);
}

// Returns true so that a row of tips can open its panel and give its answer in one expression;
// TeamTip negates it to keep its icon.
bool Open(int panel) {
    Send(EEvent::UI_Show, panel);
    return true;
}

constexpr int here = -1; // the scene

void Leave(const Vector3& point, int sceneId, PathEndActionType action, int id) {
    XMainPlayer::Get()->LeaveFor(point, sceneId, {.m_nID = id, .m_nAction = action});
}

// Tells the hour and the time left by the server's clock, so a wrongly set device clock doesn't
// shift them.
DateTime ServerNow() {
    return DateTime::FromUnixTime(static_cast<double>(GlobalData::G_ServerTime()));
}

// The milliseconds wrap around after about 49.7 days. That does no harm while two readings are
// subtracted as uint32_t: from 4294967290 to 10 is still 16 ms. The step through int64_t is needed
// because casting a double too large for uint32_t directly is undefined.
uint32_t Now() {
    return static_cast<uint32_t>(static_cast<int64_t>(Frame::RealTime() * 1000));
}

// Does nothing when the object, its child or the component is absent, so Init may pass optional
// buttons untested.
void Name(SceneObject* object, int text) {
    SceneObject* label = object ? object->Find("Label") : nullptr;
    if (label && label->GetComponent<Label>())
        label->GetComponent<Label>()->SetText(ask::text(text));
}

} // namespace

// Pairs a tip's icon with what a click on it does. The function returns true to have the icon
// taken out of the queue and false to leave it there, as the two team rows do. A null function
// means that the click just dismisses the icon.
const XStatusUI::Tip XStatusUI::tips[] = {
    {&XStatusUI::DealTip,
     [](XStatusUI& bar) {
         Open(EUIPanel::eCenterMsgTipUI);
         Send(EEvent::CenterMsg, bar.m_itemTeam);
         Send(EEvent::InviteDealTip, false);
         return true;
     }},
    {&XStatusUI::EmailTip,
     [](XStatusUI&) {
         Send(EEvent::Email_ShowMainTip, 0);
         Open(EUIPanel::eEmailUI);
         Send(EEvent::UI_HideMainUI);
         return true;
     }},
    {&XStatusUI::MedicinalTip, nullptr},
    {&XStatusUI::UseExpJadeTip,
     [](XStatusUI& bar) {
         Send(EEvent::Bag_UseExpJade, bar.m_itemGuid);
         return true;
     }},
    {&XStatusUI::MiningTip, nullptr},
    {&XStatusUI::ToDigMineTip,
     [](XStatusUI& bar) {
         bar.clickToDigMine();
         return true;
     }},
    {&XStatusUI::GuildTip,
     [](XStatusUI&) {
         ask::openGuildAtApplicants();
         Open(EUIPanel::eGuildUI);
         Send(EEvent::GuildApplyTip, false);
         return true;
     }},
    {&XStatusUI::TeamTip, [](XStatusUI&) { return !Open(EUIPanel::eTeamInviteUI); }},
    {&XStatusUI::RecvJoinTeamTip,
     [](XStatusUI&) {
         constexpr int applicants = 1; // the page
         Send(EEvent::UI_Show, EUIPanel::eTeamMainUI, applicants);
         return false;
     }},
    {&XStatusUI::FightEncourgeTip, [](XStatusUI&) { return Open(EUIPanel::eFightEncourgeUI); }},
    {&XStatusUI::GiftTip, [](XStatusUI& bar) { return bar.OpenGift(); }},
    {&XStatusUI::GuildWarOpenTip,
     [](XStatusUI&) {
         constexpr int beginsSoon = 11477;
         Send(EEvent::MessageBox, Value(), Value(), ask::text(beginsSoon));
         return true;
     }},
    {&XStatusUI::_GuildWelcomeTip, nullptr},
    {&XStatusUI::CompoundTip,
     [](XStatusUI&) {
         constexpr int compoundPage = 1;
         Open(EUIPanel::eStrengthenWindowUI);
         Send(EEvent::Strengthen_SelectPage, compoundPage);
         Send(EEvent::Compound_TuiJian);
         return true;
     }},
    {&XStatusUI::LogoutGo, nullptr},
};

bool XStatusUI::Init() {
    XUIBaseLogic::Init();
    for (const Tip& tip : tips) {
        // The tips are dereferenced untested, so a new row here also needs its child bound in
        // DESCRIBE, and not as an optional one.
        SceneObject& object = *(this->*tip.place);
        object.SetActive(false);
        TouchListener::Of(object).onClick.AddOnce({this, &XStatusUI::OnClickTip});
    }
    // The two sliders must exist, since their owners are asked for at once; the other three are
    // optional and may be null.
    for (SceneObject* hidden :
         {GatherBtn.Get(), guardBtn.Get(), Circle.Get(), &GatherSlider->Owner(), &returnCitySlider->Owner()}) {
        if (hidden)
            hidden->SetActive(false);
    }
    const std::pair<SceneObject*, void (XStatusUI::*)(SceneObject*)> buttons[] = {
        {GatherBtn.Get(), &XStatusUI::clickGatherBtn},
        {guardBtn.Get(), &XStatusUI::clickGuardBtn},
        {AutoPathSheet.Get(), &XStatusUI::ClickSheet},
        {AutoTunshiObj.Get(), &XStatusUI::OnClickAutoTunshi},
    };
    for (auto [button, click] : buttons) {
        if (button)
            TouchListener::Of(*button).onClick.Set({this, click});
    }
    Name(GatherBtn.Get(), beginText);
    Name(guardBtn.Get(), beginText);
    Name(AutoPathGo.Get(), onTheWayText);
    Name(AutoFightGo.Get(), fightingText);
    SetGuildWar();
    return true;
}

void XStatusUI::Show() {
    XUIBaseLogic::Show();
    for (auto routine : {&XStatusUI::InvokeTime, &XStatusUI::UpdateDianliang}) {
        // Cancelling first keeps a second Show without a Hide between from leaving two timers for
        // one routine.
        NewCancelInvoke({this, routine});
        NewInvokeRepeating({this, routine}, 0, minute);
    }
}

// Stops just the two timers that Show starts. The gift and connection timers are not cancelled
// here.
void XStatusUI::Hide() {
    NewCancelInvoke({this, &XStatusUI::InvokeTime});
    NewCancelInvoke({this, &XStatusUI::UpdateDianliang});
    XUIBaseLogic::Hide();
}

void XStatusUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    // IsOver also moves the bar and switches the run off at its end, so it must be called once a
    // frame while the run is on, and its true comes once for each run.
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

// --- Tips ---

void XStatusUI::SetSortShow(bool flag, SceneObject& tip) {
    auto place = std::ranges::find(IconSortList, &tip, &Ref<SceneObject>::Get);
    if (flag && place == IconSortList.end()) {
        IconSortList.emplace_back(&tip);
    } else if (!flag) {
        tip.SetActive(false);
        if (place != IconSortList.end())
            IconSortList.erase(place);
    }
    // Done on each call, so a removal brings up the next in line: with EmailTip and GiftTip
    // queued, dismissing EmailTip shows GiftTip.
    if (!IconSortList.empty())
        IconSortList.front()->SetActive(true);
}

// Makes the tip visible even when others are ahead of it, so it can stand beside the front one; it
// still takes its place in the queue.
void XStatusUI::ShowAtOnce(bool flag, SceneObject& tip) {
    tip.SetActive(flag);
    SetSortShow(flag, tip);
}

void XStatusUI::OnClickTip(SceneObject* object) {
    for (const Tip& tip : tips) {
        // The row's function runs before the removal and decides whether that happens at all.
        if ((this->*tip.place).Get() == object && (!tip.click || tip.click(*this)))
            SetSortShow(false, *object);
    }
}

void XStatusUI::setDealIcon(bool flag, const Value& item) {
    m_itemTeam = item;
    SetSortShow(flag, *DealTip);
}

void XStatusUI::setUseExpJadeIcon(int flag, uint64_t guid) {
    m_itemGuid = guid;
    SetSortShow(flag == 1, *UseExpJadeTip);
}

// The guid is stored before the timer starts because InvokeGiftTime looks the gift up by it. With
// any flag but 1 the countdown stays cancelled and the icon goes.
void XStatusUI::setGiftIcon(int flag, uint64_t guid) {
    m_giftitemGuid = guid;
    NewCancelInvoke({this, &XStatusUI::InvokeGiftTime});
    if (flag == 1)
        NewInvokeRepeating({this, &XStatusUI::InvokeGiftTime}, 0, minute);
    SetSortShow(flag == 1, *GiftTip);
}

// How long the gift can still be opened.
void XStatusUI::InvokeGiftTime() {
    const XItemManager* own = ask::ownItems();
    XItemManager::Item gift = own ? own->GetItemByGUID(m_giftitemGuid) : nullptr;
    // Cleared first, so a gift that is missing or has no time limit shows no countdown.
    GiftTipTime->SetText("");
    if (!gift || gift->time == 0)
        return; // it has all the time in the world
    // Both ends are turned into Unix seconds before they are subtracted. Once nothing is left,
    // setGiftIcon(0, 0) cancels this very timer and takes the icon away.
    double left = CMiniDateTime(gift->time).decode().UnixTime() - ServerNow().UnixTime();
    if (left > 0)
        GiftTipTime->SetText(XUtil::FormatIntToHourMinuteStr(static_cast<int>(left), false));
    else
        setGiftIcon(0, 0);
}

bool XStatusUI::OpenGift() {
    // Run first so that a gift whose time ended since the last minute's tick is withdrawn, and its
    // guid reset to 0, before the lookup below.
    InvokeGiftTime();
    const XItemManager* own = ask::ownItems();
    XItemManager::Item gift = own ? own->GetItemByGUID(m_giftitemGuid) : nullptr;
    if (!gift)
        return false;
    Misc2Function::GetGiftInfo(gift->wItemId);
    Send(EEvent::GiftInfoShow, gift);
    return true;
}

// Leaves the flag as it was when the war is to be shown but the server's hour is below 20: at 19
// nothing changes, at 20 the flag is set.
void XStatusUI::SetGuildWar() {
    constexpr int evening = 20; // o'clock
    if (!ask::showsGuildWar())
        setShowGuildWarFlag(false);
    else if (ServerNow().Hour() >= evening)
        setShowGuildWarFlag(true);
}

// To one of the spots, whichever.
void XStatusUI::clickToDigMine() {
    constexpr int digSpot = 451;
    auto* spot = dynamic_cast<XMineObject*>(XObjectManager::SP().GetRandomEntity(tagEntityType::enMine));
    // Aims beside the spot rather than at its centre: with a radius of 2, a spot at x 100, z 100
    // gives 98, 98, which is about 2.8 away. Without a mine in reach of the lookup the player
    // stays where he is.
    if (spot)
        Leave(spot->Position() - Vector3(spot->Radius(), 0, spot->Radius()), here, PathEndActionType::PE_ACT_ATTACKMON,
              digSpot);
}

void XStatusUI::clickMedicinalTip() {
    constexpr int potions = 4; // the tab
    Open(EUIPanel::eShopSystemUI);
    Send(EEvent::UI_HideMainUI);
    Send(EEvent::Shop_LabelchangeOutUI, potions);
    MedicinalTip->SetActive(false);
}

void XStatusUI::onClickCircle() {
    constexpr int title = 3078, question = 3079, answer = 3080;
    // Static, so the lambda can use it without a capture even where it is bound to a reference.
    static constexpr int sage = 35; // where he stands
    Callback<void(SceneObject*)> leave = [](SceneObject*) {
        // Looked up when the answer is tapped, not when the window opens; without a row there is a
        // warning and nobody sets out.
        const XCfgRefreshNpc* stand = XCfgRefreshNpcMgr::SP().GetConfig(sage);
        if (!stand)
            return Helper::LogWarningFormat("get refresh npc config error,ID:{0}", sage);
        Leave({stand->Posx(), 0, stand->Posy()}, stand->SceneId(), PathEndActionType::PE_ACT_TALKNPC, sage);
    };
    XPopManager::Instance().AlertOneBtnWindow(ask::text(title), ask::text(question), {ask::text(answer), 0, leave},
                                              true);
}

// --- Experience ---

void XStatusUI::SetExp(uint64_t exp, uint64_t maxExp) {
    // Keeps the percentage at 100000 or less, so that the cast to int below can't overflow.
    constexpr double most = 1000; // levels at once
    // Without a maximum the bar counts as full. The share may exceed 1 when more than one level's
    // worth is held: 2500 of 1000 reads 250% while the bar stops at 1.
    double share = maxExp > 0 ? std::min(static_cast<double>(exp) / static_cast<double>(maxExp), most) : 1;
    float percent = static_cast<float>(share) * 100;
    ExpLabel->SetText(FormatText("[00ff00]EXP[-] {0}%", static_cast<int>(percent)));
    ExpThumb->SetActive(false);
    // An empty or overfull bar is set without a slide, and the thumb, hidden above, then stays
    // hidden. A share of exactly 1 still slides.
    if (share <= 0 || share > 1 || maxExp == 0)
        return ShowExpAtOnce(static_cast<float>(std::min(share, 1.0)));
    auto* slide = ExpSlider->GetComponent<TweenProgress>();
    if (!slide) {
        slide = ExpSlider->Owner().AddComponent<TweenProgress>();
        slide->init(ExpSlider.Get(), {this, &XStatusUI::OnExpShown});
    }
    // A fall from 0.75 to 0.25 is therefore shown as a rise from 0 to 0.25, not as a bar running
    // backwards.
    if (ExpSlider->Value() > static_cast<float>(share)) { // a new level has begun
        ExpPoint->SetActive(false);
        ExpSlider->SetValue(0);
    }
    slide->setDataAndPlay(ExpSlider->Value(), static_cast<float>(share));
}

// A slide still under way is switched off first, or it could go on moving the bar away from this
// value.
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
    // The division is between integers, so a point lights at each full tenth: 0.25 gives 25, and
    // 25 / 10 lights 2.
    int lit = static_cast<int>(ExpSlider->Value() * 100) / 10;
    ExpPoint->SetActive(true);
    for (int i = 0; i < ExpPoint->ChildCount(); ++i)
        ExpPoint->Child(i)->SetActive(i < lit);
}

// --- Clock, battery and line ---

void XStatusUI::InvokeTime() {
    m_Time->SetText(ServerNow().ToText("t\\M HH:mm"));
}

void XStatusUI::UpdateDianliang() {
    m_dianliang->SetValue(static_cast<float>(PlatformSDKInterface::Instance().GetElectric()) * 0.01f);
}

// Setting the flag as if an answer had come makes the first tick send a pack instead of reporting
// a lost one.
void XStatusUI::SetWifiState() {
    constexpr float period = 15;
    ShowNetMark(MobileUtil::IsWifi());
    isResonpPack = true;
    NewCancelInvoke({this, &XStatusUI::InvokeNetState});
    NewInvokeRepeating({this, &XStatusUI::InvokeNetState}, 0, period);
}

void XStatusUI::InvokeNetState() {
    // An answered pack clears the flag and sends the next one. If the flag is still false after 15
    // seconds, the tick sets it again and shows the worst delay, and sending resumes one tick
    // later.
    if (!std::exchange(isResonpPack, !isResonpPack))
        return FlushNetState(UINT32_MAX);
    packTime = Now();
    LogicFunction::SendEmptyPack();
}

// Must run when the answer to the empty pack arrives: it sets the flag that InvokeNetState tests
// and measures from the packTime taken there.
void XStatusUI::CheckWifiState() {
    isResonpPack = true;
    FlushNetState(Now() - packTime);
}

void XStatusUI::FlushNetState(uint32_t milliseconds) {
    constexpr uint32_t most = 1996, bad = 1000;
    constexpr std::pair<uint32_t, float> fills[] = {
        {200, 1.0f}, {500, 0.75f}, {700, 0.5f}, {1000, 0.25f}, {most, 0.0f}};
    // The cap equals the last bound in fills, so the search below always finds an entry and may be
    // dereferenced. A delay of 600 ms passes 200 and 500, stops at 700 and fills half the mark.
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
        // With 1 of 4 seconds left the bar stands at 0.75. A run of 0 seconds never gets here, so
        // there is no division by zero.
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
    // For a single run the callback is moved out before the call, so one that it sets for the next
    // gathering isn't wiped afterwards. A loop calls a copy, which survives if GatherBack is
    // replaced meanwhile.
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

// Needs gatherId to be set, which both callers test beforehand. Height doesn't count.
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
    // After being sent off, the player is left alone until he is in reach. As the walk doesn't
    // reset startShowGather, the patience may have run out by then and gathering starts at once.
    bool isBusy = m_gather.isOn || gatherId->IsGuildWarMon() || (m_isSentToGather && !IsInReach());
    if (!isBusy && Frame::Time() - startShowGather > patience)
        clickGatherBtn();
}

void XStatusUI::clickGatherBtn(SceneObject*) {
    if (!gatherId)
        return;
    if (!IsInReach()) {
        m_isSentToGather = true;
        Leave(gatherId->Position(), here, PathEndActionType::PE_ACT_AUTO_CAIJI, gatherId->ObjectId);
        return;
    }
    // Restarts the patience, so the automatic click doesn't ask the server again on the next
    // frame, before the bar appears.
    startShowGather = Frame::Time();
    XMainPlayer* player = XMainPlayer::Get();
    SkillFunction::StartGather(gatherId->ID);
    player->SetDir(XUtil::GetRotation(player->Position(), gatherId->Position()));
}

// --- Other buttons ---

void XStatusUI::SetTowerGuard(bool show) {
    if (!guardBtn || guardBtn->IsActive() == show)
        return;
    guardBtn->SetActive(show);
    guardEffect.SetShown(show, *guardBtn);
}

void XStatusUI::clickGuardBtn(SceneObject*) {
    Send(EEvent::SetUpTowerGuard);
}

void XStatusUI::ClickSheet(SceneObject*) {
    XMainPlayer::Get()->TelePort();
}

void XStatusUI::SetAutoTunshiBtn(bool flag) {
    if (AutoTunshiObj)
        AutoTunshiObj->SetActive(flag);
}

void XStatusUI::OnClickAutoTunshi(SceneObject*) {
    SetAutoTunshiBtn(false);
    Open(EUIPanel::ePetAutoTunshiUI);
}

// Ties the fields to the layout by path, so the spellings here must match it even where they
// differ from the field, as with FigthEncourge. Optional children may be null and are tested
// before use; a field that loses or gains that mark needs its uses checked.
DESCRIBE(XStatusUI) {
    CHILD(DealTip).At("DealTip");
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
    METHOD(SetAutoTunshiBtn);
}

} // namespace client
