#include "client/features/forge/suits/XUIStrengthenSuitPanel.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/features/forge/rules/Missing.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/FormatText.h"
#include "engine/objects/Frame.h"
#include "protocol/Equip.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

enum Text {
    forgeTitle = 12185,
    costTitle = 13031,
    hint = 13032,
    attributesTitle = 13033,
    showLegend = 13034,
    showOld = 13086,
    needsTwoStars = 13087,
    needsStar = 13088,
    forged = 13096,
    forge = 13097,
    ofOld = 13098,
    ofLegend = 13099,
    isAtTop = 13428,
    tooLittle = 3284
};
constexpr uint32_t sparks = 13; // an effect
constexpr int top = 2;          // of suitLevel
constexpr int leastQuality = 3;
constexpr double patience = 10; // seconds until he may ask again for what the server hasn't answered

// Why a piece can't be forged; 0 when it can.
int RefusalOf(const XUserItem& piece) {
    const XCfgItem* row = piece.CfgItem();
    if (!row || row->QualityLevel() < leastQuality)
        return needsStar;
    if (piece.suitLevel >= top)
        return isAtTop;
    return piece.starLevel > piece.suitLevel ? 0 : piece.suitLevel == 0 ? needsStar : needsTwoStars;
}

} // namespace

void XUIStrengthenSuitPanel::OnCreate(SceneObject* root) {
    XPageView::OnCreate(root);
    UITools::SetLabels(root, {{"ForgeBtn/name", forgeTitle},
                              {"ChangeBtn/Label", showLegend},
                              {"CostView/Title/title_label", costTitle},
                              {"PropertyView/Title/title_label", attributesTitle},
                              {"TipAndIcon/StaticTip", hint}});
    EquipItem.Bind(root->Find("TipAndIcon/Good"));
    m_preview.initUI(root->Find("ShowEffectPanel"));
    SetShown(_goodItem, false);
    SetShown(_propertyItem, false);
    OnTap(_forgeBtn, {this, &XUIStrengthenSuitPanel::onForgeBtnClick});
    OnTap(_changeBtn, {this, &XUIStrengthenSuitPanel::onChangeBtnClick});
    OnTap(_showSuitEffectBtn, {this, &XUIStrengthenSuitPanel::onShowSuitEffectBtnClick});
    setChangeBtnFlag(false);
}

void XUIStrengthenSuitPanel::Hide() {
    if (!IsMade())
        return;
    m_preview.Close();
    XPageView::Hide();
}

// --- Which suits ---

void XUIStrengthenSuitPanel::SetSuitType(suitType type) {
    _suitType = type;
    _changeLab->SetText(ask::text(type == suitType::legend ? showOld : showLegend));
}

void XUIStrengthenSuitPanel::setChangeBtnFlag(bool isShown) {
    SetShown(_changeFlagIcon, isShown);
}

void XUIStrengthenSuitPanel::onChangeBtnClick(SceneObject*) {
    setChangeBtnFlag(false);
    SetSuitType(_suitType == suitType::history ? suitType::legend : suitType::history);
    onChangeSuits();
}

// --- The piece ---

void XUIStrengthenSuitPanel::ShowNothing() {
    m_piece = 0;
    EquipItem.Show(Item());
    for (const Ref<SceneObject>* part : {&_forgeBtn, &_costViewGird, &_propertyGrid, &_gradeObj, &_showSuitEffectBtn})
        SetShown(*part, false);
}

void XUIStrengthenSuitPanel::refreshInfo(const Item& piece, const XItemManager::Items& worn) {
    ShowNothing();
    m_piece = piece->series;
    EquipItem.Show(piece);
    const XCfgSuitUpCost* row = SuitCostOf(*piece);
    if (!row)
        return;
    setViewState(*piece);
    updateCostGoods(*row);
    refreshProGrade(*piece, *row, worn);
}

// Each kind of suit takes as many stars as forges.
void XUIStrengthenSuitPanel::setViewState(const XUserItem& piece) {
    int before = _suitType == suitType::legend ? 1 : 0;
    bool hasStars = piece.starLevel > before, isForged = piece.suitLevel > before;
    for (const Ref<SceneObject>* part : {&_propertyGrid, &_gradeObj, &_showSuitEffectBtn})
        SetShown(*part, hasStars);
    SetShown(_costViewGird, hasStars && !isForged);
    SetShown(_forgeBtn, true);
    SetForgeButton(hasStars && isForged ? forged : forge, hasStars && piece.suitLevel == before);
}

void XUIStrengthenSuitPanel::SetForgeButton(int text, bool isEnabled) {
    _forgeBtnLab->SetText(ask::text(text));
    SetUsable(_forgeBtn, isEnabled);
}

void XUIStrengthenSuitPanel::updateCostGoods(const XCfgSuitUpCost& row) {
    SuitForge cost = CostOf(row, _suitType);
    XUIItemSetDataUtil::Create(static_cast<int>(cost.goods.size()), _suitPanelCostItems, _costViewGird.Get(),
                               _goodItem.Get(), {});
    for (size_t i = 0; i < std::min(cost.goods.size(), _suitPanelCostItems.size()); ++i)
        _suitPanelCostItems[i]->setData(static_cast<uint32_t>(cost.goods[i]), cost.numbers[i]);
    Reposition(_costViewGird.Get());
}

void XUIStrengthenSuitPanel::refreshProGrade(const XUserItem& piece, const XCfgSuitUpCost& row,
                                             const XItemManager::Items& worn) {
    int id = SuitIdOf(piece, row, _suitType);
    const XCfgSuit* suit = XCfgSuitMgr::SP().GetConfig(id);
    if (!suit)
        return;
    int count = getCountBySuitId(worn, id);
    updateProItems(*suit, count);
    _gradeLab->SetText(NameOf(*suit, piece) + FormatText("({0}/{1})", count, PiecesOf(*suit)));
}

void XUIStrengthenSuitPanel::updateProItems(const XCfgSuit& suit, int count) {
    auto types = suit.AttrType();
    XUIItemSetDataUtil::Create(static_cast<int>(types.size()), _suitPanelProItems, _propertyGrid.Get(),
                               _propertyItem.Get(), {});
    int before = 0;
    for (size_t i = 0; i < std::min(types.size(), _suitPanelProItems.size()); ++i) {
        int needed = suit.SuitNeedNum()[i];
        if (const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(types[i]))
            _suitPanelProItems[i]->setData(*attribute, suit.AttrValue()[i], count >= needed, needed != before, needed);
        before = needed;
    }
    Reposition(_propertyGrid.Get());
}

std::string XUIStrengthenSuitPanel::NameOf(const XCfgSuit& suit, const XUserItem& piece) const {
    bool isLegend = _suitType == suitType::legend || piece.suitLevel == top;
    return ask::text(isLegend ? ofLegend : ofOld) + std::string(suit.SuitName());
}

// --- What he does ---

bool XUIStrengthenSuitPanel::IsOnTheWay(const XUserItem& piece) const {
    auto asked = m_asked.find(piece.series);
    return asked != m_asked.end() && piece.suitLevel == asked->second.suitLevel && Frame::Time() < asked->second.until;
}

void XUIStrengthenSuitPanel::onForgeBtnClick(SceneObject*) {
    Item piece = WornPiece(m_piece);
    if (!piece || IsOnTheWay(*piece))
        return; // a second tap would go on to the next suit, and pay for it
    auto tell = [](int text) { Tell(ENotice_Type::ENoitce_Type_CenterTip, text); };
    if (int refusal = RefusalOf(*piece))
        return tell(refusal);
    std::optional<SuitForge> next = NextForge(*piece);
    if (!next)
        return;
    BagCounts bag;
    if (int missing = next->Missing(bag)) {
        tell(tooLittle);
        return GuideToGet(AwardType::Item, missing);
    }
    m_asked[piece->series] = {piece->suitLevel, Frame::Time() + patience};
    SendEvent(EEvent::Strengthen_ClickStrengBtn);
    EquipFunction::equipForge(piece->series);
}

void XUIStrengthenSuitPanel::equipForgeSuccess(const Item& piece, const XItemManager::Items& worn) {
    refreshInfo(piece, worn);
    PlayEffectOn(_effectPoint.Get(), sparks);
}

void XUIStrengthenSuitPanel::onShowSuitEffectBtnClick(SceneObject*) {
    Item piece = WornPiece(m_piece);
    const XCfgSuitUpCost* row = piece ? SuitCostOf(*piece) : nullptr;
    const XCfgSuit* suit = row ? XCfgSuitMgr::SP().GetConfig(SuitIdOf(*piece, *row, _suitType)) : nullptr;
    if (suit)
        m_preview.Open(NameOf(*suit, *piece), static_cast<uint32_t>(suit->EffectId()));
}

DESCRIBE(XUIStrengthenSuitPanel) {
    CHILD(_forgeBtn).At("ForgeBtn");
    CHILD(_forgeBtnLab).At("ForgeBtn/name");
    CHILD(_changeBtn).At("ChangeBtn");
    CHILD(_changeLab).At("ChangeBtn/Label");
    CHILD(_changeFlagIcon).At("ChangeBtn/flag");
    CHILD(_costViewGird).At("CostView/Grid");
    CHILD(_goodItem).At("CostView/CostGoodItem");
    CHILD(_propertyGrid).At("PropertyView/Grid");
    CHILD(_propertyItem).At("PropertyView/AttrValue");
    CHILD(_gradeObj).At("GradeObj");
    CHILD(_gradeLab).At("GradeObj/Value");
    CHILD(_effectPoint).At("TipAndIcon/Effect");
    CHILD(_showSuitEffectBtn).At("ShowEffectBtn");
}

} // namespace client
