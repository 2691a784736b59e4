#include "client/features/forge/washing/XUIWashRefine.h"

#include <bit>

#include "client/core/text/ColorTable.h"
#include "client/features/forge/washing/WashRules.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/TextParts.h"

namespace client {

namespace {

enum Text {
    power = 11418,
    title = 13039,
    costTitle = 13040,
    freeWashes = 13041,
    forced = 13042,
    wash = 13043,
    open = 13044,
    keep = 13045,
    qualities = 13206 // all in one
};
constexpr uint32_t splash = 16; // an effect

// Of colours and names by quality; one that the list lacks has none.
template <class List>
std::string EntryOf(const List& list, int index) {
    auto at = static_cast<size_t>(index);
    return at < list.size() ? std::string(list[at]) : std::string();
}

} // namespace

void XUIWashRefine::OnCreate(SceneObject* root) {
    XPageView::OnCreate(root);
    UITools::SetLabels(root, {{"Right/Expend/Tip", freeWashes},
                              {"Right/TotalNG_Desc/Title/Label", title},
                              {"Right/Expend/Title/Label", costTitle},
                              {"Right/TotalNG_Desc/LevelUp_btn/name", wash},
                              {"Right/TotalNG_Desc/Property/Openbtn/Label", open},
                              {"Right/TotalNG_Desc/Property/Check/Lock", keep}});
    EquipItem.Bind(root->Find("Mid/EquipItemIcon"));
    CostItem.Bind(root->Find("Right/ExpendItemIcon"));
    SetShown(AttrValue, false);
    OnTap(UpdateBtn, [this] { onWash(); });
    ShowNothing();
}

void XUIWashRefine::ShowControls(bool isShown) {
    for (const Ref<SceneObject>* part : {&UpdateBtn, &CheckBtn, &FreeWashes, &AttrGrid})
        SetShown(*part, isShown);
    SetShown(LblCurStoneValue, isShown);
}

void XUIWashRefine::ShowNothing() {
    EquipItem.Show(nullptr);
    CostItem.Show(nullptr);
    ShowControls(false);
}

void XUIWashRefine::ShowPiece(const XItemManager::Item& piece, const XCfgWashRefine& rules, int kept) {
    ShowControls(true);
    EquipItem.Show(piece);
    CostItem.Show(rules.MaterialID());
    std::string_view names = XStringManager::SP().GetString(qualities);
    Lblcheck->SetText(XStringManager::SP().Format(forced, rules.ForceCount(),
                                                  EntryOf(XGameColorDefine::Quality_Color, rules.ForceLevel()),
                                                  EntryOf(SplitAt(names, ","), rules.ForceLevel())));

    auto slots = static_cast<int>(piece->smithAttrs.size());
    XUIItemSetDataUtil::Create(slots, _washRefinePropertyItems, AttrGrid.Get(), AttrValue.Get(), {});
    int openSlots = WashRules::CountOpen(*piece);
    bool isOneLeft = std::popcount(static_cast<uint32_t>(kept)) >= openSlots - 1; // which can't be kept, too
    for (int i = 0; i < std::min(slots, static_cast<int>(_washRefinePropertyItems.size())); ++i) {
        WashRefinePropertyItem& row = *_washRefinePropertyItems[static_cast<size_t>(i)];
        row.onSelClick = onKeep;
        row.OpenClick = onOpen;
        row.setData(rules, piece->GetAttrID(piece->smithAttrs, i),
                    static_cast<int>(piece->GetAttrValue(piece->smithAttrs, i)), i);
        bool isKept = kept >> i & 1;
        if (i < openSlots)
            row.ShowKept(isKept, isKept || !isOneLeft);
    }
    Reposition(AttrGrid.Get());
}

void XUIWashRefine::ShowMaterial(int owned, int needed) {
    constexpr Color white{1, 1, 1, 1}, red{1, 0, 0, 1};
    LblCurStoneValue->SetText(FormatText("{0}/{1}", owned, needed));
    LblCurStoneValue->SetColor(owned < needed ? red : white);
}

void XUIWashRefine::SetAttackLabelValue(int value) {
    PowerLabel->SetText(XStringManager::SP().Format(power, value));
}

void XUIWashRefine::SetWashNumber(const std::string& value) {
    LblWashRefineValue->SetText(value);
}

bool XUIWashRefine::RisksGoodValue(const XCfgWashRefine& rules, int kept) const {
    return std::ranges::any_of(_washRefinePropertyItems, [&](const auto& row) {
        auto grades = rules.LockTips();
        return !(kept >> row->index & 1) && row->Grade() != 0 &&
               (row->Grade() == grades[0] || row->Grade() == grades[1]);
    });
}

void XUIWashRefine::PlayResult() {
    if (Ref<X3dEffect> before = std::exchange(m_resultEffect, nullptr))
        before->DestroyObject(true);
    m_resultEffect = PlayEffectOn(EffestRootPoint.Get(), splash);
}

DESCRIBE(XUIWashRefine) {
    CHILD(LblCurStoneValue).At("Right/Expend/value");
    CHILD(FreeWashes).At("Right/Expend/Tip");
    CHILD(LblWashRefineValue).At("Right/Expend/Tip/Value");
    CHILD(Lblcheck).At("Right/Expend/Check/Label");
    CHILD(CheckBtn).At("Right/Expend/Check");
    CHILD(Checktoggle).At("Right/Expend/Check");
    CHILD(PowerLabel).At("Right/Power/Value");
    CHILD(UpdateBtn).At("Right/TotalNG_Desc/LevelUp_btn");
    CHILD(AttrValue).At("Right/TotalNG_Desc/Property");
    CHILD(AttrGrid).At("Right/TotalNG_Desc/PropGrid");
    CHILD(EffestRootPoint).At("EffestRoot/Root");
}

} // namespace client
