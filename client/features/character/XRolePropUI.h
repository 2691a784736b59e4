// The character window: pages with their buttons in a column, and the player's gear beside those of his bag.
// XUTRoleProp has the pages themselves.
//
// It opens with the pages about the player, or with those about his things. Which ones there are is told in
// XRolePropUI.cpp; a page that nobody has made yet has no button.
#pragma once

#include <map>
#include <memory>

#include "client/features/character/RolePropLeftPageItem.h"
#include "client/hud/items/worn/XUTRoleEquip.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XDynamicAttrMgr;

class XRolePropUI : public XUIBaseLogic {
    DESCRIBED(XRolePropUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;

    // --- Pages: RolePageType; -1 is none ---
    int CurrPage() const { return mCurrPage; }
    // Role_PageChange follows. A page that is closed says so, and the old one stays.
    void SetCurrPage(int page);
    bool GetBtnState(int page) const; // it is open
    // The buttons of the pages about his things, or of the others.
    void SetLeftPageShow(bool isBag);

    // --- The player ---
    void SetEquipPanelShow(bool isShown); // what stands at the left of his bag
    void SetItem(int page);               // what he wears stands beside some pages only
    void SetFightPower(int power);
    void AttrChanged(XDynamicAttrMgr& changes);

private:
    void MakeButtons();
    void SetBtnState();
    void ShowLevel();
    void Exit(SceneObject*);

    Ref<SceneObject> ModelPanel, EquipPanel, EquipPanelTrans, ExitBtn, LeftScroll, circleIconTr;
    Ref<Label> NameLabel, LevelLabel, FightLabel;

    std::map<int, std::unique_ptr<RolePropLeftPageItem>> m_propLeftPageDic;
    int mCurrPage = -1;
    XRoleEquipUI roleEquip;
    XUTRoleEquip RoleEquip;
};

} // namespace client
