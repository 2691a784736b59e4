// Where the player hunts: the prizes of these days, two buttons with what a hunt costs, and who found what.
#pragma once

#include <array>
#include <memory>

#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/features/trade/treasure/XTreasureShowUI.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/slots/rewards/RewardSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/lists/ScrollView.h"
#include "tables/XCfgHuntShow.h"

namespace client {

// Sends the player hunting, or shows him how to get the yuanbao for it.
void PressHunt(int kind);

class XTreasurePageUI : public XUIBase {
    DESCRIBED(XTreasurePageUI, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Show() override;

    void ShowPrices();    // a hunt may be free now, or no longer
    void UpdateHuntMap(); // he has more maps or fewer
    void ShowHuntMapTip(bool isShown);
    void UpdateNews();
    void ShowWayToShop(bool isShown);

    // The first library of prizes that suits the day; none when no one does.
    static const XCfgHuntShow* SelectLib();
    // Who did what with which thing, by the text of what was done. The label lies in a list that scrolls.
    static void SetLog(Label* label, const XTreasureManager::News& news, int action);

private:
    // Another single hunt, or many.
    struct BtnItem {
        void Create(SceneObject* button, int index);
        void SetBtnLabel();

        Ref<Label> m_btnLabel, m_NeedLabel; // what it does, and the price
        Ref<Sprite> m_btnGemIcon;
        int m_index = 0; // a row of HuntType
    };

    void CreateAllItem();
    void MakePrize(int place, int itemId, int stars);
    void OnStore(SceneObject*);
    void OnScore(SceneObject*);
    void OnCharge(SceneObject*);

    Ref<SceneObject> m_item, m_ItemRoot, title, HuntMapTip, treasureTips, scoreTips;
    Ref<SceneObject> m_single, m_multiple, m_store, m_score, m_charge;
    Ref<Label> m_newsLabel, huntMapCountLabel, m_key;
    Ref<ScrollView> m_NewsView;
    std::array<BtnItem, 2> m_btnItem;
    RewardSlots m_prizes;
    std::unique_ptr<XTreasureShowUI> m_treasureShowUI; // a second one, where the window has it behind this page
    WidgetEffect m_TitleEffect{24275};
};

} // namespace client
