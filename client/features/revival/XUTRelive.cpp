#include "client/features/revival/XUTRelive.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/Places.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int paidText = 440, yuanbaoText = 438, boundText = 10101;

const Window<XUTRelive, XReliveUI> g_window(EUIPanel::eReliveUI, EUIAnchor::eCenter);

const Forgets g_fall([] {
    if (auto* window = dynamic_cast<XUTRelive*>(XUIManager::SP().GetUIControl(EUIPanel::eReliveUI)))
        window->Forget();
});

} // namespace

XUTRelive::XUTRelive() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTRelive::OnMainPlayerDead}, {EEvent::Relive_RoleDead});
    events.AddHandler(Unpacked(this, &XUTRelive::OnReliveHereCallBack), {EEvent::Revive_ReviveHere});
    events.AddHandler(Unpacked(this, &XUTRelive::OnExitFubenCallBack), {EEvent::Revive_ExitFuben});
    events.AddHandler({this, &XUTRelive::OnReliveResultBack}, {EEvent::Relive_Result});
    events.AddHandler(Unpacked(this, &XUTRelive::OnMainPlayerRevive), {EEvent::Main_Revive});
    events.AddHandler(Unpacked(this, &XUTRelive::OnPurseChange), {EEvent::Main_PropMoney, EEvent::Bag_CountChange});
}

void XUTRelive::OnMainPlayerDead(int, Arguments args) {
    auto offer = args.empty() ? std::nullopt : args[0].To<SMisc2emsMisc2Relive>();
    if (!offer)
        return;
    m_offer = std::move(offer);
    m_wakesAt = GlobalData::G_ServerTime() + m_offer->nSecond;
    m_hasChosen = false;
    if (IsShow())
        ShowOffer();
}

void XUTRelive::OnShow() {
    XUICtrlTemplate::OnShow();
    if (m_offer)
        ShowOffer();
}

void XUTRelive::ShowOffer() {
    XReliveUI& view = *LogicUI();
    const SMisc2emsMisc2Relive& offer = *m_offer;
    int64_t left = std::clamp<int64_t>(m_wakesAt - GlobalData::G_ServerTime(), 0, offer.nSecond);
    view.SetKillerName(std::string(offer.sKillerName), offer.KillerProFession);
    view.StartReviveCountdown(static_cast<uint16_t>(left));
    view.StopAutoReLife();
    ShowCost();
}

void XUTRelive::ShowCost() {
    XReliveUI& view = *LogicUI();
    const SMisc2emsMisc2Relive& offer = *m_offer;
    view.SetReviveCostShow(offer.nItemId, offer.nCount, offer.nYuanbao, offer.nReliveCount,
                           offer.bCanAlwaysMoneyRelife == 1, offer.DieBuff == 1);
    if (m_hasChosen)
        view.StopAutoReLife();
}

// What he gets while he lies there counts, too.
void XUTRelive::OnPurseChange() {
    if (m_offer && IsShow())
        ShowCost();
}

// Without the window he could not get up. Behind a loading screen, the offer itself opens it again.
void XUTRelive::Breathe() {
    bool isMissing = m_offer && (!IsLogicShow || (IsValid && !IsShow()));
    const XMainPlayer* player = isMissing ? XMainPlayer::Get() : nullptr;
    if (player && player->IsDead() && ask::hasEnteredGameScene() && !ask::isLoadingScene())
        SendEvent(EEvent::UI_Show, EUIPanel::eReliveUI);
}

bool XUTRelive::OnBackKey() {
    if (!m_offer)
        return false;
    if (LogicUI() && m_offer->DieBuff != 1)
        LogicUI()->OnClickExitBtn(nullptr);
    return true;
}

void XUTRelive::Choose(Way way) {
    m_hasChosen = true;
    Misc2Function::emcMisc2Relive(static_cast<uint8_t>(way));
    SendEvent(EEvent::TouchisShow, false);
}

void XUTRelive::OnReliveResultBack(int, Arguments args) {
    auto result = args.empty() ? std::nullopt : args[0].To<SMisc2sReliveResult>();
    const XCfgItem* item = result ? XCfgItemMgr::SP().GetConfig(result->nItemId) : nullptr;
    if (!result || (result->nItemId != 0 && !item))
        return;
    const XStringManager& texts = XStringManager::SP();
    std::string paid =
        item ? texts.Format(paidText, item->Name(), result->nItemCount)
             : texts.Format(paidText, ask::text(result->nItemCount == 0 ? yuanbaoText : boundText), result->nYuanbao);
    Tell(ENotice_Type::ENoitce_Type_CenterRight, paid);
}

void XUTRelive::OnMainPlayerRevive() {
    Forget();
    SendEvent(EEvent::UI_Destory, EUIPanel::eReliveUI);
    SendEvent(EEvent::TouchisShow, false);
    if (XMainPlayer* player = XMainPlayer::Get())
        player->TargetID = player->TargetType = 0;
    SendEvent(EEvent::Hide_TargetUI, false);
}

DESCRIBE(XUTRelive) {}

} // namespace client
