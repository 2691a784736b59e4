// The character window: pages with their buttons in a column, and beside them the player himself, with what he wears.
// XUTRoleProp has the pages themselves.
//
// It opens with the pages about the player, or with those about his things. Which ones there are is told in
// XRolePropUI.cpp; a page that nobody has made yet has no button.
#pragma once

#include <map>
#include <memory>

#include "client/features/character/RolePropLeftPageItem.h"
#include "client/slots/worn/BodyBonus.h"
#include "client/slots/worn/XUTRoleEquip.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/TextureWidget.h"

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
    Ref<SceneObject> ModelPanel;                      // a finger on it turns him
    Ref<TextureWidget> ModelTexture, ModeTextureDown; // where he is seen, and where the floor mirrors him
    void SetEquipPanelShow(bool isShown);             // he and what he wears
    void SetItem(int page);                           // the cells of his gear stand beside some pages only
    void SetFightPower(uint32_t power);
    void SetTouxianSprite();
    void AttrChanged(XDynamicAttrMgr& changes);

private:
    void MakeButtons();
    void SetBtnState();
    void SetAttr(int page);
    void ShowLevel();
    void Exit(SceneObject*);
    void OnPressStrengthenBtn(SceneObject*, bool isPressed);
    void OnPressStarBtn(SceneObject*, bool isPressed);

    Ref<SceneObject> EquipPanel, EquipPanelTrans, Title, ExitBtn, LeftScroll, circleIconTr;
    Ref<SceneObject> StrengThenBtn, StrengthenTip, StarBtn, StarTip, AchieveBtn;
    Ref<TextureWidget> Ground; // behind him
    Ref<Label> NameLabel, LevelLabel, FightLabel;
    Ref<Sprite> TouxianSprite;

    std::map<int, std::unique_ptr<RolePropLeftPageItem>> m_propLeftPageDic;
    int mCurrPage = -1;
    XRoleEquipUI roleEquip;
    XUTRoleEquip RoleEquip;
};

} // namespace client
