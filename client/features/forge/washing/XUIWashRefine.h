// The washing page of the forge as it is seen: a piece, its four slots, and what a wash costs.
#pragma once

#include "client/features/forge/ForgePages.h"
#include "client/features/forge/PageParts.h"
#include "client/features/forge/washing/WashRefinePropertyItem.h"

namespace client {

class XUIWashRefine : public XPageView {
    DESCRIBED(XUIWashRefine, XPageView)

public:
    void OnCreate(SceneObject* root) override;

    Callback<void()> onWash;
    Callback<void(int slot, bool isKept)> onKeep;
    Callback<void()> onOpen; // the next slot

    void ShowNothing(); // to wash
    // `kept` has a bit for each slot that the next wash leaves alone.
    void ShowPiece(const XItemManager::Item& piece, const XCfgWashRefine& rules, int kept);
    void ShowMaterial(int owned, int needed);
    void SetAttackLabelValue(int value);
    void SetWashNumber(const std::string& value);
    bool IsForced() const { return Checktoggle->IsOn(); } // he pays for a good one
    // Whether a slot that isn't kept holds a value of one of the rules' two best grades.
    bool RisksGoodValue(const XCfgWashRefine& rules, int kept) const;
    void PlayResult();

private:
    void ShowControls(bool isShown);

    PageSlot EquipItem, CostItem;
    Ref<Label> LblCurStoneValue, LblWashRefineValue, PowerLabel, Lblcheck;
    Ref<SceneObject> UpdateBtn, CheckBtn, FreeWashes, AttrValue, AttrGrid, EffestRootPoint;
    Ref<Toggle> Checktoggle;
    std::vector<std::unique_ptr<WashRefinePropertyItem>> _washRefinePropertyItems;
    Ref<X3dEffect> m_resultEffect;
};

} // namespace client
