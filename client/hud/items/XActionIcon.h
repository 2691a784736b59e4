// One thing in a window: its picture, how many there are, how good it is, and marks such as "bound" or "better than
// yours". It knows no rules; what a tap or a drop means is decided by the slot that owns it (XBaseActionIcon).
//
//     XActionIcon* icon = cell->AddComponent<XActionIcon>();
//     icon->BindParts();
//     icon->SetSpriteByXUserItem(item, ActionIcon_Type::ActionIcon_Bag, true, false);
//
// Every part is optional: templates leave out what they never show.
#pragma once

#include <array>
#include <string>

#include "client/core/Prelude.h"
#include "client/hud/items/ActionIcon_Type.h"
#include "client/items/XUserItem.h"
#include "client/presentation/effects/X3dEffect.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XActionIcon : public Component {
    DESCRIBED(XActionIcon, Component)

public:
    using Item = std::shared_ptr<XUserItem>;

    // --- Its parts ---
    // All that the object has, by the usual names of its children: "imageSprite", "wupinkuang", "GOODS", "countLab",
    // "strongLab", "ItemBG", "signImg", "bindImg", "NotUseImg", "CDImg", "FullImg", "tyrant", "newItem", "StarGrid".
    // The back's picture is the one that an open slot has.
    void BindParts();
    void InitComp(); // the same with only six of them, for scripts

    Ref<Sprite> ItemIcon, IconBK, IconBoard, ItemBG, SignImg, BindImg, NotUseImg, CDImg, ReclaimSel, FullBg, NewItem;
    Ref<Sprite> tyrant, LevelNotEnoughImg, SelectIcon;
    Ref<Label> IconNum, StrongLab, StrongSuf;
    std::array<Ref<SceneObject>, 3> starList;
    std::string OriginalBKName;          // the back of an open slot
    std::string UnOpenPicName = "Lock1"; // and of a closed one
    float DefaultAlpha = 1;

    // --- What it shows ---
    struct Look {
        uint32_t atlas = 0;
        std::string sprite;
        int quality = 0;
        int64_t count = 0;
        bool isTouchable = true;
        int strengthenLevel = 0;
        int state = 0; // above 0 better than what is worn, below 0 worse
        bool isBound = false;
        bool canUse = true;
        bool isEquipment = false;
        int stars = 0;
    };
    void SetSprite(const Look& look);
    // Of a kind of thing, by its number.
    void SetSpriteByID(uint32_t itemId);
    void SetSpriteByXUserItem(const Item& item, ActionIcon_Type type, bool isAddCollider, bool isShowStrengthenLevel);
    void SetUserItem(const Item& item);
    const Item& GetUserItem() const { return userItem; }
    void Reset();          // an empty slot
    bool IsChange() const; // it has shown something since it was made
    void ShowUnOpen(bool isOpen);

    void SetItemNum(int64_t count);
    void SetStrong(int level);
    void SetSpecLevel(const XCfgItem* row);
    void SetSignImg(int state);
    void SetStarLevel(int stars);
    void CreateStar(int starCount);
    void SetNewItemShow(bool isShown);
    void SetReclaimSel(bool isShown);
    void SetLevelNotEnoughShow(const XCfgItem& row);
    void SetFullBgShow(const XCfgItem& row, const XUserItem& item);
    void SetCoolTime(float wholeSeconds, float secondsLeft);
    // With a frame for a filled slot, the quality shows only in the ground.
    void SetIsUseDefaultBoardBg(bool isUsed, const std::string& board, const std::string& filledBoard);

    // --- Effects ---
    void EnableEffect(uint32_t effectId, bool isAutoDestroy, bool isAddEffect);
    void EnableUpEffect(uint32_t effectId); // on what is better than the worn piece
    // Both in their place; for copies that fly away.
    void EndEffects();

private:
    Item userItem;
};

} // namespace client
