#include "client/features/forge/refining/XUIJingLiang.h"

#include <cmath>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/features/forge/rules/Missing.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/Numbers.h"
#include "protocol/Equip.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

enum Text {
    tooLittleLuck = 6072,
    power = 11418,
    refine = 12968,
    ofPiece = 12969,
    ofGems = 12970,
    gainTitle = 12971,
    costTitle = 12972,
    piece = 12974,
    chance = 12975,
    isAtTop = 13018,
    useLuck = 13317
};
constexpr uint32_t effects[] = {15, 14}; // by the server's result

constexpr float percent = 100;

} // namespace

void XUIJingLiang::OnCreate(SceneObject* root) {
    XPageView::OnCreate(root);
    UITools::SetLabels(root, {{"Right/TotalNG_Desc/Title/Label", gainTitle},
                              {"Right/Expend/Title/Label", costTitle},
                              {"Right/Expend/LevelUp_btn/name", refine},
                              {"Right/btn1/Label", ofPiece},
                              {"Right/btn2/Label", ofGems}});
    EquipItem.Bind(root->Find("Mid/EquipItemIcon"));
    CostItem.Bind(root->Find("Right/ExpendItemIcon"));
    NeedGoodCostItem.Bind(root->Find("Mid/NeedGoodIcon"));
    OnTap(UpdateBtn, {this, &XUIJingLiang::UpdateBtnEvent});
    OnTap(btn1, [this] { ChooseKind(RefineKind::Piece); });
    OnTap(btn2, [this] { ChooseKind(RefineKind::Gems); });
    ShowNothing();
}

// --- What it shows ---

void XUIJingLiang::ShowNothing() {
    m_piece = 0;
    for (PageSlot* slot : {&EquipItem, &CostItem, &NeedGoodCostItem})
        slot->Show(nullptr);
    for (const Ref<SceneObject>* part : {&btn1, &btn2, &ExpendNode, &m_description, &yimangji})
        SetShown(*part, false);
}

void XUIJingLiang::ShowPiece(const Item& piece) {
    m_piece = piece->series;
    for (const Ref<SceneObject>* part : {&btn1, &btn2, &m_description})
        SetShown(*part, true);
    EquipItem.Show(piece);
    UpdateData();
}

void XUIJingLiang::UpdateData() {
    Item shown = WornPiece(m_piece);
    const XCfgJingLiang* row = shown ? RefineRowOf(*shown) : nullptr;
    if (!row)
        return;
    RefineLine line = RefineLine::Of(*row, typejingliang);
    int level = RefineLevel(*shown, typejingliang);
    m_name->SetText(ask::text(typejingliang == RefineKind::Piece ? piece : ofGems) + "+" + std::to_string(level));
    m_gain->SetText(std::string(line.name) + "+" + NumberToText(line.gains[static_cast<size_t>(level)] * percent) +
                    "%");
    bool isTop = line.IsTop(level);
    SetShown(ExpendNode, !isTop);
    SetShown(yimangji, isTop);
    if (isTop) {
        CostItem.Show(nullptr);
        NeedGoodCostItem.Show(nullptr);
        addprop->SetText(ask::text(isAtTop));
    } else {
        ShowStep(line, level);
    }
    SetAttackLabelValue();
}

void XUIJingLiang::ShowStep(const RefineLine& line, int level) {
    constexpr Color white{1, 1, 1, 1}, red{1, 0, 0, 1};
    auto at = static_cast<size_t>(level);
    // Halves go to the even number.
    addprop->SetText("+" + NumberToText(std::nearbyint((line.gains[at + 1] - line.gains[at]) * percent)) + "%");
    LblWashRefine->SetText(ask::text(chance) + std::to_string(line.chances[at]) + "%");
    ShowLuck(line, at);
    CostItem.Show(line.goods[at]);
    int owned = BagCounts().Of(line.goods[at]);
    LblCurStoneValue->SetColor(owned < line.counts[at] ? red : white);
    LblCurStoneValue->SetText(FormatText("{0}/{1}", owned, line.counts[at]));
}

void XUIJingLiang::ShowLuck(const RefineLine& line, size_t level) {
    int needed = line.luckCounts[level];
    SetShown(CheckBtn, needed != 0);
    NeedGoodCostItem.Show(needed != 0 ? line.luckGoods[level] : 0);
    if (needed == 0)
        return;
    int owned = BagCounts().Of(line.luckGoods[level]);
    NeedGoodStoneValue->SetText(FormatText("{0}{1}[-]/{2}", owned < needed ? "[ff0000]" : "[00ff00]", needed, owned));
    const XCfgItem* luck = XCfgItemMgr::SP().GetConfig(static_cast<int>(line.luckGoods[level]));
    Lblcheck->SetText(XStringManager::SP().Format(useLuck, needed, luck ? luck->Name() : ""));
}

void XUIJingLiang::SetAttackLabelValue() {
    PowerLabel->SetText(XStringManager::SP().Format(power, PowerOfRefining()));
}

void XUIJingLiang::PlayResult(uint8_t result) {
    if (result < std::size(effects))
        PlayEffectOn(EquipItem.Cell(), effects[result]);
}

// --- What he does ---

void XUIJingLiang::ChooseKind(RefineKind kind) {
    SetShown(select1, kind == RefineKind::Piece);
    SetShown(select2, kind == RefineKind::Gems);
    if (std::exchange(typejingliang, kind) != kind)
        UpdateData();
}

void XUIJingLiang::UpdateBtnEvent(SceneObject*) {
    Item shown = WornPiece(m_piece);
    const XCfgJingLiang* row = shown ? RefineRowOf(*shown) : nullptr;
    if (!row)
        return;
    RefineLine line = RefineLine::Of(*row, typejingliang);
    auto level = static_cast<size_t>(RefineLevel(*shown, typejingliang));
    BagCounts bag;
    if (bag.Of(line.goods[level]) < line.counts[level])
        return GuideToGet(AwardType::Item, static_cast<int>(line.goods[level]));
    bool usesLuck = CheckBtn->IsActive() && Checktoggle->IsOn();
    if (usesLuck && bag.Of(line.luckGoods[level]) < line.luckCounts[level])
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, tooLittleLuck);
    EquipFunction::EquipJingLiang(shown->series, static_cast<uint8_t>(typejingliang), usesLuck);
}

DESCRIBE(XUIJingLiang) {
    CHILD(NeedGoodStoneValue).At("Mid/NeedGoodIcon/value");
    CHILD(CheckBtn).At("Right/Expend/Check");
    CHILD(Checktoggle).At("Right/Expend/Check");
    CHILD(Lblcheck).At("Right/Expend/Check/Label");
    CHILD(UpdateBtn).At("Right/Expend/LevelUp_btn");
    CHILD(LblCurStoneValue).At("Right/Expend/value");
    CHILD(LblWashRefine).At("Right/Expend/chenggonglv");
    CHILD(PowerLabel).At("Right/Power/Value");
    CHILD(m_description).At("Right/TotalNG_Desc");
    CHILD(m_name).At("Right/TotalNG_Desc/name");
    CHILD(m_gain).At("Right/TotalNG_Desc/prop");
    CHILD(addprop).At("Right/TotalNG_Desc/addprop");
    CHILD(btn1).At("Right/btn1");
    CHILD(btn2).At("Right/btn2");
    CHILD(select1).At("Right/btn1/select");
    CHILD(select2).At("Right/btn2/select");
    CHILD(yimangji).At("Right/yimangji");
    CHILD(ExpendNode).At("Right/Expend");
}

} // namespace client
