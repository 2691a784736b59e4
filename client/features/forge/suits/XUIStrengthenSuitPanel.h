// The suits' page of the forge as it is seen: a piece, what its next forge costs, and what its suit gives. It shows one
// kind of suit at a time, those of old or those of legend.
#pragma once

#include <map>

#include "client/features/forge/ForgePages.h"
#include "client/features/forge/rules/Suits.h"
#include "client/features/forge/suits/SuitPreview.h"
#include "client/features/forge/suits/SuitRows.h"

namespace client {

class XUIStrengthenSuitPanel : public XPageView {
    DESCRIBED(XUIStrengthenSuitPanel, XPageView)

public:
    using Item = XItemManager::Item;

    void OnCreate(SceneObject* root) override;
    void Hide() override;

    Callback<void()> onChangeSuits; // he wants to see the others

    suitType curSuitType() const { return _suitType; }
    void SetSuitType(suitType type);
    void setChangeBtnFlag(bool isShown);

    // `worn` is all that could belong to the suit.
    void refreshInfo(const Item& piece, const XItemManager::Items& worn);
    void ShowNothing();
    // The server has forged it.
    void equipForgeSuccess(const Item& piece, const XItemManager::Items& worn);

private:
    void setViewState(const XUserItem& piece);
    void SetForgeButton(int text, bool isEnabled);
    void updateCostGoods(const XCfgSuitUpCost& row);
    void refreshProGrade(const XUserItem& piece, const XCfgSuitUpCost& row, const XItemManager::Items& worn);
    void updateProItems(const XCfgSuit& suit, int count);
    std::string NameOf(const XCfgSuit& suit, const XUserItem& piece) const;

    bool IsOnTheWay(const XUserItem& piece) const; // its last forge
    void onForgeBtnClick(SceneObject*);
    void onChangeBtnClick(SceneObject*);
    void onShowSuitEffectBtnClick(SceneObject*);

    suitType _suitType = suitType::history;
    uint64_t m_piece = 0; // its GUID
    struct Asked {
        int suitLevel = 0;
        double until = 0;
    };
    std::map<uint64_t, Asked> m_asked; // of the server, by pieces

    PageSlot EquipItem;
    Ref<SceneObject> _costViewGird, _goodItem, _propertyGrid, _propertyItem, _gradeObj;
    Ref<Label> _gradeLab, _forgeBtnLab, _changeLab;
    Ref<SceneObject> _forgeBtn, _changeBtn, _changeFlagIcon, _showSuitEffectBtn, _effectPoint;
    std::vector<std::unique_ptr<XUIStrengthenSuitPanelCostItem>> _suitPanelCostItems;
    std::vector<std::unique_ptr<XUIStrengthenSuitPanelProItem>> _suitPanelProItems;
    SuitPreview m_preview;
};

} // namespace client
