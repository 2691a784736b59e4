#include "client/features/activities/dungeons/XFightEncourgeUI.h"

#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/FormatText.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int titleText = 13528, closeText = 716, addsUpText = 14289, totalText = 13538;
constexpr int eachText = 420, atTopText = 14283, boundFirstText = 14284;
constexpr int noMoreForCoinsText = 13540, noMoreForYuanbaoText = 13541;
constexpr int payUnboundText = 14222, agreeText = 969;

constexpr int costsYuanbao = 3; // as the table has it; 1 is coins

// Each has a top, above which the server sells no more of it.
bool IsAtTop(const XFuBenManger::FubenEncourge& offer) {
    return offer.isTop == 1;
}
bool IsAllSold(const XFuBenManger::Offer& offers) {
    return offers && offers->size() > 1 && IsAtTop((*offers)[0]) && IsAtTop((*offers)[1]);
}

} // namespace

// --- An offer ---

void NewFightEncourgeItem::initUI(SceneObject* transform) {
    XUIItemBase::initUI(transform);
    FillFromChildren(*this, *transform);
}

void NewFightEncourgeItem::UpdateInfo(const XCfgFightEncourge* encourgeConf, uint8_t isTop) {
    m_fightEncourgeConf = encourgeConf;
    if (!encourgeConf)
        return;
    m_nameLabel->SetText(std::string(encourgeConf->titleName()));
    std::string price = FormatText("[bbffa0]{0}/{1}[-]", UITools::Sum(encourgeConf->cost()), ask::text(eachText));
    if (isTop == 1)
        price += FormatText("[ff5b5b]{0}[-]", ask::text(atTopText));
    else if (encourgeConf->costType() == costsYuanbao)
        price += FormatText("[beb4ae]({0})[-]", ask::text(boundFirstText));
    m_numLabel->SetText(price);
    m_toggle->GetComponent<Collider>()->SetEnabled(isTop != 1);
}

void NewFightEncourgeItem::Confirm() const {
    if (!m_fightEncourgeConf)
        return;
    if (IsBuyable())
        return Buy();
    bool isForYuanbao = m_fightEncourgeConf->costType() == costsYuanbao;
    Tell(ENotice_Type::ENoitce_Type_CenterTip, isForYuanbao ? noMoreForYuanbaoText : noMoreForCoinsText);
}

void NewFightEncourgeItem::Buy() const {
    const XCfgFightEncourge& offer = *m_fightEncourgeConf;
    auto buy = [&offer] {
        FuBenFunction::FightEncourgeReq(offer.index(), offer.costType(), static_cast<uint16_t>(offer.buffId()));
    };
    const XMainPlayer* player = XMainPlayer::Get();
    auto price = static_cast<uint32_t>(offer.cost());
    if (offer.costType() != costsYuanbao || (player && player->Bind_YuanBao() >= price))
        buy();
    else if (player && player->YuanBao() >= price)
        AskPlayer(ask::text(payUnboundText), buy, ask::text(agreeText));
    else
        ask::guideToGet(AwardType::Yuanbao, EUIPanel::eFightEncourgeUI, 0);
}

// --- The window ---

bool XFightEncourgeUI::Init() {
    XUIBaseLogic::Init();
    OnTap(m_closeSign, {this, &XFightEncourgeUI::Exit});
    OnTap(m_close, {this, &XFightEncourgeUI::Exit});
    OnTap(m_yes, {this, &XFightEncourgeUI::OnclickFightBtn});
    UITools::SetLabels(&Owner(), {{"panel/title", titleText}, {"yes/Label", titleText}, {"close/Label", closeText}});
    m_EveryIncLabel->SetText(ask::text(addsUpText));
    m_newfightEncourgeList[0].initUI(m_gold.Get());
    m_newfightEncourgeList[1].initUI(m_diamond.Get());
    return true;
}

void XFightEncourgeUI::Show() {
    const XFuBenManger::Offer& offers = XFuBenManger::SP().GetFightEncourgeGroupList();
    if (IsAllSold(offers)) {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, noMoreForYuanbaoText);
        return Exit(nullptr);
    }
    bool isFirstGone = offers && offers->size() > 1 && IsAtTop(offers->front());
    m_newfightEncourgeList[isFirstGone ? 1 : 0].Choice().SetOn(true);
    ShowItemList();
    XUIBaseLogic::Show();
}

void XFightEncourgeUI::ShowItemList() {
    const XFuBenManger::Offer& offers = XFuBenManger::SP().GetFightEncourgeGroupList();
    if (!offers || offers->empty())
        return;
    if (IsAllSold(offers))
        return Exit(nullptr);
    int total = 0;
    for (size_t i = 0; i < m_newfightEncourgeList.size(); ++i) {
        m_newfightEncourgeList[i].setActive(i < offers->size());
        if (i >= offers->size())
            continue;
        const XFuBenManger::FubenEncourge& offer = (*offers)[i];
        const XCfgFightEncourge* row = XCfgFightEncourgeMgr::SP().GetConfig(offer.index);
        m_newfightEncourgeList[i].UpdateInfo(row, offer.isTop);
        total += row ? getTotalInc(*row, offer.isTop) : 0;
    }
    m_TotalIncLabel->SetText(FormatText("{0}{1}%", ask::text(totalText), total));
}

int XFightEncourgeUI::getTotalInc(const XCfgFightEncourge& encourge, uint8_t isTop) {
    auto increases = encourge.descTotalInc();
    return increases.size() == 2 ? increases[isTop == 1 ? 1 : 0] : 0;
}

void XFightEncourgeUI::OnclickFightBtn(SceneObject*) {
    const NewFightEncourgeItem& first = m_newfightEncourgeList[0];
    (first.Choice().IsOn() ? first : m_newfightEncourgeList[1]).Confirm();
}

void XFightEncourgeUI::Exit(SceneObject*) {
    SendEvent(EEvent::UI_Destory, EUIPanel::eFightEncourgeUI);
}

DESCRIBE(NewFightEncourgeItem) {
    CHILD(m_nameLabel).At("name");
    CHILD(m_numLabel).At("num");
    CHILD(m_toggle).At("toggle");
}

DESCRIBE(XFightEncourgeUI) {
    CHILD(m_TotalIncLabel).At("TotalInc");
    CHILD(m_EveryIncLabel).At("EveryInc");
    CHILD(m_yes).At("yes");
    CHILD(m_close).At("close");
    CHILD(m_closeSign).At("panel/close-btn");
    CHILD(m_gold).At("Grid/gold");
    CHILD(m_diamond).At("Grid/diamon");
}

} // namespace client
