#include "client/hud/status/XUTStatus.h"

#include "client/script/PlayerSettings.h"
#include "client/ui/Window.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTStatus, XStatusUI> g_window(EUIPanel::eStatusUI, EUIAnchor::eBottom,
                                            {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

constexpr int digScene = 18;

// An argument, also out of a text; what is missing or doesn't fit is 0, false or empty.
template <class T>
T At(Arguments args, size_t index) {
    return index < args.size() ? args[index].To<T>().value_or(T()) : T();
}

template <void (XStatusUI::*show)(bool)>
void Flag(XStatusUI& bar, Arguments args) {
    if (!args.empty())
        (bar.*show)(At<bool>(args, 0));
}
template <void (XStatusUI::*show)(int)>
void Number(XStatusUI& bar, Arguments args) {
    (bar.*show)(At<int>(args, 0));
}
template <void (XStatusUI::*show)(int, uint64_t)>
void Thing(XStatusUI& bar, Arguments args) {
    (bar.*show)(At<int>(args, 0), At<uint64_t>(args, 1));
}

bool IsWhereOneDigs() {
    return XSceneManager::SP().LoadedSceneId == digScene && XFuBenManger::SP().FubenId == 0;
}

} // namespace

const XUTStatus::Entry XUTStatus::held[] = {
    {EEvent::Attr_Exp,
     [](XStatusUI& bar, Arguments args) {
         if (At<XMainPlayer*>(args, 0))
             bar.SetExp(At<uint64_t>(args, 1), At<uint64_t>(args, 2));
     }},
    {EEvent::InviteDealTip,
     [](XStatusUI& bar, Arguments args) {
         bool isInvited = At<bool>(args, 0);
         bar.setDealIcon(isInvited, isInvited ? At<Value>(args, 1) : Value());
     }},
    {EEvent::Email_ShowMainTip, Number<&XStatusUI::setEmailIcon>},
    {EEvent::RecvJoinTeamTip, Flag<&XStatusUI::setRecvJoinTeamTipIcon>},
    {EEvent::MedicalMainTip, Number<&XStatusUI::setMedicinalIcon>},
    {EEvent::UseExpJadeTip, Thing<&XStatusUI::setUseExpJadeIcon>},
    {EEvent::MiningTip, Number<&XStatusUI::setMiningIcon>},
    {EEvent::GuildApplyTip, Flag<&XStatusUI::setGuildIcon>},
    {EEvent::TeamTip, Flag<&XStatusUI::setTeamIcon>},
    {EEvent::ToDigMineTip,
     [](XStatusUI& bar, Arguments args) {
         bool isOffered = At<bool>(args, 0);
         if (isOffered ? IsWhereOneDigs() : XFuBenManger::SP().FubenId == 0)
             bar.SetToDigMine(isOffered);
     }},
    {EEvent::Scene_LoadDone, [](XStatusUI& bar, Arguments) { bar.SetToDigMine(IsWhereOneDigs()); }},
    {EEvent::GiftStatusInfoShow, Thing<&XStatusUI::setGiftIcon>},
    {EEvent::New_Member_Join, Flag<&XStatusUI::SetGuildWelcomeIcon>},
    {EEvent::Show_FightEncourge, Flag<&XStatusUI::setFubenFightEncourge>},
    {EEvent::Compound_ShowMainTip, Number<&XStatusUI::setCompoundIcon>},
};

const XUTStatus::Entry XUTStatus::passing[] = {
    {EEvent::HearPackBack,
     [](XStatusUI& bar, Arguments args) {
         if (args.empty()) // else it is the server's own pulse
             bar.CheckWifiState();
     }},
    {EEvent::Show_Gather,
     [](XStatusUI& bar, Arguments args) {
         bar.SetGather(At<bool>(args, 0), At<float>(args, 1), At<std::string>(args, 2), At<bool>(args, 3),
                       At<Callback<void()>>(args, 4));
     }},
    {EEvent::Statue_Show_GatherBtn,
     [](XStatusUI& bar, Arguments args) {
         if (auto* plant = At<XGatherObject*>(args, 1); plant && args.size() >= 4)
             bar.ShowGatherBtn(At<bool>(args, 0), plant, At<Vector3>(args, 2), At<float>(args, 3));
     }},
    {EEvent::Show_ReturnCity,
     [](XStatusUI& bar, Arguments args) {
         bar.SetReturnCity(At<bool>(args, 0), At<float>(args, 1), At<std::string>(args, 2));
     }},
    // Who fights by himself also walks by himself.
    {EEvent::Show_AutoFight,
     [](XStatusUI& bar, Arguments args) {
         bool isFighting = At<bool>(args, 0);
         if (isFighting)
             bar.AutoPathGo->SetActive(false);
         bar.AutoFightGo->SetActive(isFighting);
     }},
    {EEvent::Show_AutoPath, [](XStatusUI& bar, Arguments args) { bar.AutoPathGo->SetActive(At<bool>(args, 0)); }},
    // Potions are offered only to who needs one.
    {EEvent::Main_PropHpMp,
     [](XStatusUI& bar, Arguments args) {
         auto* changes = At<XDynamicAttrMgr*>(args, 0);
         if (!changes || !(changes->Has(EPD::PROP_CREATURE_HP) || changes->Has(EPD::PROP_CREATURE_MP)))
             return;
         const XMainPlayer& player = *XMainPlayer::Get();
         double share = static_cast<double>(player.Hp()) / static_cast<double>(std::max<int64_t>(player.MaxHp(), 1));
         if (share >= ask::sliderValue(SettingFlag::HpSetting))
             bar.setMedicinalIcon(0);
     }},
    {EEvent::Guild_GuildWar_TipShow,
     [](XStatusUI& bar, Arguments args) {
         if (args.empty())
             bar.SetGuildWar();
         else
             bar.setShowGuildWarFlag(At<bool>(args, 0));
     }},
    {EEvent::ShowTowerGuard, Flag<&XStatusUI::SetTowerGuard>},
};

XUTStatus::XUTStatus() {
    for (const Entry& entry : held)
        RegEventAgent_CheckCreated(entry.event, {this, &XUTStatus::OnEvent});
    for (const Entry& entry : passing)
        XEventManager::SP().AddHandler({this, &XUTStatus::OnEvent}, {entry.event});
}

void XUTStatus::OnEvent(int evt, Arguments args) {
    XStatusUI* bar = LogicUI();
    if (!bar)
        return;
    for (std::span<const Entry> entries : {std::span<const Entry>(held), std::span<const Entry>(passing)}) {
        if (auto entry = std::ranges::find(entries, evt, &Entry::event); entry != entries.end())
            return entry->show(*bar, args);
    }
}

void XUTStatus::OnShow() {
    XUICtrlTemplate::OnShow();
    if (XStatusUI* bar = LogicUI())
        bar->SetWifiState();
}

DESCRIBE(XUTStatus) {}

} // namespace client
