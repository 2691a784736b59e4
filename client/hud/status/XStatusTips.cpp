// The tips of the status bar: what a tap on each does, and in which order they wait.
#include "client/core/ask/GameText.h"
#include "client/core/ask/Guild.h"
#include "client/core/time/CMiniDateTime.h"
#include "client/hud/status/XMsgManager.h"
#include "client/hud/status/XStatusUI.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/XPopManager.h"
#include "client/world/entities/things/XMineObject.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/TouchListener.h"
#include "protocol/DealSystem.h"
#include "protocol/Misc2.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

bool Open(int panel) {
    SendEvent(EEvent::UI_Show, panel);
    return true;
}

} // namespace

const XStatusUI::Tip XStatusUI::tips[] = {
    {&XStatusUI::DealTip,
     [](XStatusUI& bar) {
         Open(EUIPanel::eCenterMsgTipUI);
         SendEvent(EEvent::CenterMsg, bar.m_itemTeam);
         SendEvent(EEvent::InviteDealTip, false);
         return true;
     }},
    {&XStatusUI::EmailTip,
     [](XStatusUI&) {
         SendEvent(EEvent::Email_ShowMainTip, 0);
         Open(EUIPanel::eEmailUI);
         SendEvent(EEvent::UI_HideMainUI);
         return true;
     }},
    {&XStatusUI::MedicinalTip, nullptr},
    {&XStatusUI::UseExpJadeTip,
     [](XStatusUI& bar) {
         SendEvent(EEvent::Bag_UseExpJade, bar.m_itemGuid);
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
         SendEvent(EEvent::GuildApplyTip, false);
         return true;
     }},
    {&XStatusUI::TeamTip, [](XStatusUI&) { return !Open(EUIPanel::eTeamInviteUI); }},
    {&XStatusUI::RecvJoinTeamTip,
     [](XStatusUI&) {
         constexpr int applicants = 1; // the page
         SendEvent(EEvent::UI_Show, EUIPanel::eTeamMainUI, applicants);
         return false;
     }},
    {&XStatusUI::FightEncourgeTip, [](XStatusUI&) { return Open(EUIPanel::eFightEncourgeUI); }},
    {&XStatusUI::GiftTip, [](XStatusUI& bar) { return bar.OpenGift(); }},
    {&XStatusUI::GuildWarOpenTip,
     [](XStatusUI&) {
         constexpr int beginsSoon = 11477;
         SendEvent(EEvent::MessageBox, Value(), Value(), ask::text(beginsSoon));
         return true;
     }},
    {&XStatusUI::_GuildWelcomeTip, [](XStatusUI&) { return Open(EUIPanel::eGuildWelcomeUI); }},
    {&XStatusUI::CompoundTip,
     [](XStatusUI&) {
         constexpr int compoundPage = 1;
         Open(EUIPanel::eStrengthenWindowUI);
         SendEvent(EEvent::Strengthen_SelectPage, compoundPage);
         SendEvent(EEvent::Compound_TuiJian);
         return true;
     }},
    {&XStatusUI::LogoutGo, nullptr},
};

void XStatusUI::PrepareTips() {
    for (const Tip& tip : tips) {
        SceneObject& object = *(this->*tip.place);
        object.SetActive(false);
        TouchListener::Of(object).onClick.AddOnce({this, &XStatusUI::OnClickTip});
    }
}

void XStatusUI::SetSortShow(bool flag, SceneObject& tip) {
    auto place = std::ranges::find(IconSortList, &tip, &Ref<SceneObject>::Get);
    if (flag && place == IconSortList.end()) {
        IconSortList.emplace_back(&tip);
    } else if (!flag) {
        tip.SetActive(false);
        if (place != IconSortList.end())
            IconSortList.erase(place);
    }
    if (!IconSortList.empty())
        IconSortList.front()->SetActive(true);
}

void XStatusUI::OnClickTip(SceneObject* object) {
    for (const Tip& tip : tips) {
        if ((this->*tip.place).Get() == object && (!tip.click || tip.click(*this)))
            SetSortShow(false, *object);
    }
}

void XStatusUI::setDealIcon(bool flag, const Value& item) {
    auto invitation = item.As<XMsgManager::Item>(), before = m_itemTeam.As<XMsgManager::Item>();
    if (invitation && before && before->m_handle != invitation->m_handle)
        DealSystemFunction::cReplyDeal(before->m_handle, false); // only one can wait here
    m_itemTeam = item;
    SetSortShow(flag, *DealTip);
    auto* fade = m_trader ? m_trader->GetComponent<AlphaTween>() : nullptr;
    if (!flag || !invitation || !fade)
        return;
    constexpr int whoTrades = 639300;
    m_trader->SetText(FormatText(ask::text(whoTrades), invitation->m_name));
    fade->Restart();
}

void XStatusUI::setUseExpJadeIcon(int flag, uint64_t guid) {
    m_itemGuid = guid;
    SetSortShow(flag == 1, *UseExpJadeTip);
}

void XStatusUI::setGiftIcon(int flag, uint64_t guid) {
    m_giftitemGuid = guid;
    NewCancelInvoke({this, &XStatusUI::InvokeGiftTime});
    if (flag == 1)
        NewInvokeRepeating({this, &XStatusUI::InvokeGiftTime}, 0, minute);
    SetSortShow(flag == 1, *GiftTip);
}

// How long the gift can still be opened.
void XStatusUI::InvokeGiftTime() {
    XItemManager::Item gift = OwnItems().GetItemByGUID(m_giftitemGuid);
    GiftTipTime->SetText("");
    if (!gift || gift->time == 0)
        return; // it has all the time in the world
    double left = CMiniDateTime(gift->time).decode().UnixTime() - GlobalData::ServerDate().UnixTime();
    if (left > 0)
        GiftTipTime->SetText(XUtil::FormatIntToHourMinuteStr(static_cast<int>(left), false));
    else
        setGiftIcon(0, 0);
}

bool XStatusUI::OpenGift() {
    InvokeGiftTime();
    XItemManager::Item gift = OwnItems().GetItemByGUID(m_giftitemGuid);
    if (!gift)
        return false;
    Misc2Function::GetGiftInfo(gift->wItemId);
    SendEvent(EEvent::GiftInfoShow, gift);
    return true;
}

void XStatusUI::SetGuildWar() {
    constexpr int evening = 20; // o'clock
    if (!ask::showsGuildWar())
        setShowGuildWarFlag(false);
    else if (GlobalData::ServerDate().Hour() >= evening)
        setShowGuildWarFlag(true);
}

void XStatusUI::ResetGuildWarEffect() {
    m_guildWarEffect.SetShown(true, *GuildWarOpenTip);
}

// To one of the spots, whichever.
void XStatusUI::clickToDigMine() {
    constexpr int digSpot = 451, here = -1;
    auto* spot = dynamic_cast<XMineObject*>(XObjectManager::SP().GetRandomEntity(tagEntityType::enMine));
    if (spot)
        XMainPlayer::Get()->GoHisOwnWay(spot->Position() - Vector3(spot->Radius(), 0, spot->Radius()), here,
                                        {.m_nID = digSpot, .m_nAction = PathEndActionType::PE_ACT_ATTACKMON});
}

void XStatusUI::clickMedicinalTip() {
    constexpr int potions = 4; // the tab
    Open(EUIPanel::eShopSystemUI);
    SendEvent(EEvent::UI_HideMainUI);
    SendEvent(EEvent::Shop_LabelchangeOutUI, potions);
    MedicinalTip->SetActive(false);
}

void XStatusUI::onClickCircle() {
    constexpr int title = 3078, question = 3079, answer = 3080;
    static constexpr int sage = 35; // of the table RefreshNpc
    Callback<void(SceneObject*)> leave = [](SceneObject*) { XMainPlayer::Get()->LeaveToTalk(sage); };
    XPopManager::Instance().AlertOneBtnWindow(ask::text(title), ask::text(question), {ask::text(answer), 0, leave},
                                              true);
}

} // namespace client
