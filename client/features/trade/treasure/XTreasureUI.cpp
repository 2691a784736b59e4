/*
 * Sets up the treasure window: its texts, the strip at the top and the pages that lie in it. Init
 * creates three pages on their roots, and XUTTreasure then builds its controllers on these same
 * objects. For the points shop only the root is kept here, since the controller makes that page.
 * The controller also calls ShowMoney and ShowFreeTime when the numbers may have changed.
 */
#include "client/features/trade/treasure/XTreasureUI.h"

#include "client/core/Helper.h"
#include "client/core/text/WithLines.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/XMainPlayer.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int freeText = 13641, notFreeText = 14583, rulesText = 3313;
constexpr int ground = 4105; // a picture

} // namespace

bool XTreasureUI::Init() {
    XUIBaseLogic::Init();
    // Leaving the store does not hide it directly. The event goes to XUTTreasure, which switches
    // the pages.
    OnTap(m_leaveStore, [] { SendEvent(EEvent::TreasurePageChange, ETreasurePage::TreasurePage); });
    UITools::SetLabels(&Owner(), {{"RootWin/TreasurePage/JinbiCell/itemname", 12168},
                                  {"RootWin/TreasurePage/ItemCell/Label", 11468},
                                  {"RootWin/TreasurePage/YuanbaoCell/coinname", 438}});
    ShowFreeTime();

    auto help = XTopCommonGold::Action(this, [this] {
        Helper::Log("点击了寻宝问号!!!");
        SetTipsShow();
    });
    // Leaving closes the whole window, not just the page on top.
    auto leave = XTopCommonGold::Action(this, [] { SendEvent(EEvent::UI_Destory, EUIPanel::eTreasureUI); });
    _xutTopCommonGold.SetShowConfig(EUIPanel::eTreasureUI, &Owner(), "title_mjxb", help, leave,
                                    XUTTopCommonGold::TopShowGoldTypeCoinBind);
    _xutTopCommonGold.SetTexture1(ground, false);
    _xutTopCommonGold.SetTexture4(0, false);

    // The roots come from the description below, where these three are not optional.
    m_treasurePageUI.OnCreate(m_huntRoot.Get());
    m_storehousePageUI.OnCreate(m_storeRoot.Get());
    m_treasureShowUI.OnCreate(m_findsRoot.Get());
    return true;
}

void XTreasureUI::Show() {
    XUIBaseLogic::Show();
    _xutTopCommonGold.OnShow();
}

void XTreasureUI::Hide() {
    // The reverse order of Show: the strip goes first, then the window itself.
    _xutTopCommonGold.OnHide();
    XUIBaseLogic::Hide();
}

void XTreasureUI::ShowMoney() {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    // Pairs each label with the attribute it shows, so another kind of money needs just one more
    // pair. An empty label is skipped.
    for (auto [label, attribute] :
         {std::pair(m_yuanbao.Get(), EPD::PROP_ACTOR_YUANBAO), std::pair(m_points.Get(), EPD::PROP_ACTOR_DMKJ_POINT)}) {
        if (label)
            label->SetText(UITools::Sum(player->DynamicAttrs().GetUInt(attribute)));
    }
}

void XTreasureUI::ShowFreeTime() {
    // FreeTime counts as a yes or no here: any value but 0 gives the text for free hunts.
    if (FreeTimeLabel)
        FreeTimeLabel->SetText(
            std::string(XStringManager::SP().GetString(XTreasureManager::SP().FreeTime != 0 ? freeText : notFreeText)));
}

// The rules of the hunt.
void XTreasureUI::SetTipsShow() {
    if (!m_tips || !m_rules)
        return;
    // The rules mark their line ends with <BR>, so the text goes through WithLines first.
    m_rules->SetText(WithLines(std::string(XStringManager::SP().GetString(rulesText)), "<BR>"));
    // The same button opens and closes the rules, so a second tap hides them.
    m_tips->SetActive(!m_tips->IsActive());
}

DESCRIBE(XTreasureUI) {
    CHILD(m_huntRoot).At("RootWin/TreasurePage");
    // May be missing. XUTTreasure passes it on as null then, and hides the way to the shop if no
    // page comes back.
    CHILD(m_scoreRoot).At("RootWin/ScorePage").Optional();
    CHILD(m_storeRoot).At("RootWin/StoreHousePage");
    CHILD(m_findsRoot).At("RootWin/TreasureShowPage");
    CHILD(m_leaveStore).At("RootWin/StoreHousePage/ExitBtn").Optional();
    CHILD(m_yuanbao).At("RootWin/TreasurePage/YuanbaoCell/countLab").FirstBelow();
    CHILD(m_points).At("RootWin/TreasurePage/JinbiCell/countLab").FirstBelow();
    CHILD(FreeTimeLabel).At("RootWin/TreasurePage/Freetime").Optional();
    CHILD(m_tips).At("RootWin/Tips").Optional();
    CHILD(m_rules).At("RootWin/Tips/Label").Optional();
}

} // namespace client
