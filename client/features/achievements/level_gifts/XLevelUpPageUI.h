// The gifts for the player's level. Those that he can claim come first, then those still ahead of him, those that
// others have taken, and those that he has.
#pragma once

#include "client/features/achievements/level_gifts/LevelUpItem.h"
#include "client/presentation/effects/ClipParticle.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/lists/ScrollView.h"

namespace client {

class XLevelUpPageUI : public XUIBaseLogic {
    DESCRIBED(XLevelUpPageUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;

    void GetAchieveList(); // fills it anew
    LevelUpBtnState GetBtnState(int gift) const;

private:
    void SortCfgList();
    static int SortAchieveListById(const XCfgAchieve& a, const XCfgAchieve& b);
    void MakeRows();
    void OnStatusChange() { GetAchieveList(); }
    void OnAchieveRewardGet();
    void onCloseBtnClick(SceneObject* button);

    Ref<SceneObject> _closeBtn, _GrowFundPref, _GoodsPref;
    Ref<ScrollView> _ScrollView;
    Ref<Grid> _grid;
    std::vector<std::unique_ptr<LevelUpItem>> m_scrollItemList;
    bool _IsAllGeted = false; // nothing to claim is left, now or later
    Ref<ClipParticle> clipParticle;
    std::vector<const XCfgAchieve*> cfgList;
};

} // namespace client
