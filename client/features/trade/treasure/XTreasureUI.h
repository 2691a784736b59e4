// The treasure window: one page for hunts, over which the others lie, and the strip with money at the top.
#pragma once

#include "client/features/trade/treasure/TreasurePages.h"
#include "client/slots/money_bar/XUTTopCommonGold.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XTreasureUI : public XUIBaseLogic {
    DESCRIBED(XTreasureUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;

    void ShowMoney();
    void ShowFreeTime(); // whether a hunt costs nothing today

    XTreasurePageUI m_treasurePageUI;
    XStoreHousePageUI m_storehousePageUI;
    XTreasureShowUI m_treasureShowUI;
    Ref<SceneObject> m_scoreRoot; // where the points shop belongs

private:
    void SetTipsShow();

    Ref<Label> m_yuanbao, m_points, FreeTimeLabel, m_rules;
    Ref<SceneObject> m_huntRoot, m_storeRoot, m_findsRoot, m_leaveStore, m_tips;
    XUTTopCommonGold _xutTopCommonGold;
};

} // namespace client
