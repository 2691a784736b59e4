// The list of VIP levels, and beside it what the chosen one brings: its lines, its gifts and the button that claims
// them. It opens with the player's own level, and goes back there when he gets another one.
#pragma once

#include <memory>
#include <vector>

#include "client/features/vip/levels/PrivilegeLines.h"
#include "client/features/vip/levels/VipItem.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/VipShowcase.h"
#include "client/slots/rewards/RewardItemList.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/TextureWidget.h"
#include "tables/XCfgAchieve.h"

namespace client {

class VipItemList : public XUIBase {
    DESCRIBED(VipItemList, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Destroy() override;

    void UpdateVip();                          // the player has another level
    void SelectVip(int vip);                   // the page of that level, or of the nearest one that has any
    int CurrPage() const { return mCurrPage; } // the level's page is one below it; -1 at first
    void SetCurrPage(int page);
    void ChangeVipPage();  // draws it again
    void ScrollToChosen(); // once the list can be seen

private:
    void InitVipBtnList();
    void ShowReward();
    static const XCfgAchieve* GoalOf(int level);
    void HideArrows();

    void onUpdateVip(int, Arguments args);
    void OnClickVipItem(int page) { SetCurrPage(page); }
    void OnClickGetBtn(SceneObject*);
    void OnClickCharge(SceneObject*);
    void OnClickWelfare(SceneObject*);
    void OnClickOpenVipCardSmallPanel(SceneObject*);
    Routine RedrawSoon();

    Ref<SceneObject> VipCardSmallPanel, m_buttons, m_buttonTemplate, m_descGo, m_item, m_welfare, m_cards, hasGetBtn;
    Ref<Label> m_vipLabel, m_vipTipLabel;
    Ref<Sprite> m_vipTitle;
    Ref<engine::Button> m_getBtn, ChargeBtn;
    Ref<Label> m_getLabel;
    Color m_getLetters;
    Ref<TextureWidget> m_ground, m_decoration;

    std::vector<std::unique_ptr<VipItem>> m_pageBtn; // from level 1 on
    PrivilegeLines m_lines{{.left = -112, .first = 46, .step = 40}};
    RewardItemList m_rewardItemList;
    std::unique_ptr<XUIBase> m_cardPanel;
    std::unique_ptr<VipShowcase> m_showcase;
    int mCurrPage = -1;
    Listening m_listening;
    RoutineHandle m_redraw;
};

} // namespace client
