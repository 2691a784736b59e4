// The refining page of the forge as it is seen: a piece, one of the two ways to refine it, and what the next step takes
// and brings.
#pragma once

#include "client/features/forge/ForgePages.h"
#include "client/features/forge/PageParts.h"
#include "client/features/forge/refining/RefineRules.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XUIJingLiang : public XPageView {
    DESCRIBED(XUIJingLiang, XPageView)

public:
    using Item = XItemManager::Item;

    void OnCreate(SceneObject* root) override;

    void ShowNothing(); // to refine
    void ShowPiece(const Item& piece);
    using XUIBase::UpdateData;
    void UpdateData(); // the same piece as it is by now
    void SetAttackLabelValue();
    void PlayResult(uint8_t result);

private:
    void ShowStep(const RefineLine& line, int level);
    void ShowLuck(const RefineLine& line, size_t level);
    void ChooseKind(RefineKind kind);
    void UpdateBtnEvent(SceneObject*);

    RefineKind typejingliang = RefineKind::Piece;
    uint64_t m_piece = 0; // its GUID

    PageSlot EquipItem, CostItem, NeedGoodCostItem;
    Ref<Label> NeedGoodStoneValue, Lblcheck, LblCurStoneValue, LblWashRefine, PowerLabel, addprop, m_name, m_gain;
    Ref<Toggle> Checktoggle;
    Ref<SceneObject> CheckBtn, UpdateBtn, btn1, btn2, select1, select2, yimangji, ExpendNode, m_description;
};

} // namespace client
