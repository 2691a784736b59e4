// What stands behind an item slot of a window: of which box and place it is, and what the fingers may do with it. The
// kinds of slots derive from it (BagSlots.h, ShowSlots.h, ShopSlots.h); windows own one for each of their cells.
//
//     m_cell = std::make_unique<XBagActionIcon>();
//     m_cell->InitXActionIcon(line);
//     m_cell->SetLogicData(ActionIcon_Type::ActionIcon_Bag, place);
//
// A thing is picked up by holding it and then moving the finger. XDragMgr knows where it came from.
#pragma once

#include "client/slots/XActionIcon.h"
#include "engine/objects/Routine.h"

namespace client {

class XBaseActionIcon : public Object {
    DESCRIBED(XBaseActionIcon, Object)

public:
    using Item = XActionIcon::Item;

    ActionIcon_Type IconType = ActionIcon_Type::ActionIcon_ComDef;
    int IconData = 0;    // its place in the box, or the number of a kind of thing
    int ObjectIndex = 0; // tips get it
    Item userItem;

    bool IsCanDrag = true, IsCanPopMenu = true, IsCanToolTip = true, IsCanDrop = true, IsCanDBClick = false;

    // --- Its widget ---
    // Makes one from the usual template. None while that still loads; it comes by itself then.
    virtual XActionIcon* InitXActionIcon(SceneObject* parent);
    virtual void InitGameObject(SceneObject* cell);
    void SetUIIcon(XActionIcon* icon); // one that the window has made
    void Init();                       // listens to its fingers
    XActionIcon* GetActionIcon() const { return mUIIcon.Get(); }

    // --- What it stands for ---
    void SetLogicData(ActionIcon_Type type, int index, int objectIndex = 0);
    void SetLogicDataAndIcon(XActionIcon* icon, ActionIcon_Type type, int index, uint32_t itemId, int count);

    // --- What it shows; nothing without a widget ---
    void Reset();
    void ResetUIAndLogic();
    void ShowUnOpen(bool isOpen);
    // What lies in a cell of a bank, and whether the player has use for it. None leaves the cell empty.
    void ShowStored(const Item& item, bool isOpen);
    void SetVisible(bool isVisible);
    virtual void SetSprite(const XActionIcon::Look& look);
    virtual void SetSpriteByXUserItem(const Item& item, ActionIcon_Type type, bool isAddCollider,
                                      bool isShowStrengthenLevel);
    void SetUserItem(const Item& item);
    void SetSpecLevel(const XCfgItem* row);
    void SetStarLevel(int stars);
    void CreateStarEffect(const XCfgItem& row);
    void EnableEffect(uint32_t effectId, bool isAutoDestroy, bool isAddEffect);
    void setCoolTime(float wholeSeconds, float secondsLeft);
    void SetReclaimSel(bool isShown);
    void ResetDragAlpha();

    // --- What fingers mean. Kinds of slots say more. ---
    virtual void ClickIcon(SceneObject* icon);
    virtual void DbClickIcon(SceneObject* icon) {}
    virtual void HoverIcon(SceneObject* icon, bool isOver) {}
    virtual void DropIcon(SceneObject* icon, SceneObject* dragged) {}
    virtual void OnStartDragIcon(SceneObject* icon, const Vector2& delta);

    // --- What the widget tells, before it is asked whether the slot allows it ---
    void OnClickIcon(SceneObject* icon);
    void OnDbClickIcon(SceneObject* icon);
    void OnToolTipIcon(SceneObject* icon, bool isShown);
    void OnDragIcon(SceneObject* icon, Vector2 delta);
    void OnDropIcon(SceneObject* icon, SceneObject* dragged);

private:
    // As scripts call it.
    void SetParts(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint32_t num,
                  bool isAddCollider, uint16_t strengthenLevel, int nState, bool bBind, bool bCanUse, bool bEquip,
                  int starLevel);
    void SetWithCount(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint16_t count);
    void SetWithCollider(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint16_t count,
                         bool isAddCollider);
    void SetWithLevel(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint16_t count,
                      bool isAddCollider, uint16_t strengthenLevel);
    void SetPlace(ActionIcon_Type type, int index) { SetLogicData(type, index); }
    void SetSpecLevelOf(const XActionIcon::ScriptRow& row);
    void CreateStarEffectOf(const XActionIcon::ScriptRow& row);
    static Routine ExcuteEffect(Ref<XBaseActionIcon> slot, int qualityLevel);

    Ref<XActionIcon> mUIIcon;
};

} // namespace client
