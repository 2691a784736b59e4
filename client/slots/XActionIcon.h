// One thing in a window: its picture, how many there are, how good it is, and marks such as "bound" or "better than
// yours". It knows no rules; what a tap or a drop means is decided by the slot that owns it (XBaseActionIcon).
//
//     XActionIcon* icon = cell->AddComponent<XActionIcon>();
//     icon->BindParts();
//     icon->SetSpriteByXUserItem(item, ActionIcon_Type::ActionIcon_Bag, true, false);
//
// Every part is optional: templates leave out what they never show. While nothing on it moves, it is disabled, so that
// a full bag costs nothing.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "client/items/XUserItem.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/slots/ActionIcon_Type.h"
#include "client/ui/Parts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XLuaRow;

class XActionIcon : public Component {
    DESCRIBED(XActionIcon, Component)

public:
    using Item = std::shared_ptr<XUserItem>;
    using ScriptRow = std::shared_ptr<XLuaRow>; // of the table of things

    ~XActionIcon() override { EndEffects(); }

    // --- Its parts ---
    // All that the object has, by the usual names of its children: "imageSprite", "wupinkuang", "GOODS", "countLab",
    // "strongLab", "ItemBG", "signImg", "bindImg", "NotUseImg", "CDImg", "FullImg", "tyrant", "newItem", "StarGrid".
    // The back's picture is the one that an open slot has.
    void BindParts();
    void InitComp(); // the same with only six of them, for scripts

    Ref<Sprite> ItemIcon, IconBK, IconBoard, ItemBG, SignImg, BindImg, NotUseImg, CDImg, ReclaimSel, FullBg, NewItem;
    Ref<Sprite> tyrant, LevelNotEnoughImg, SelectIcon;
    Ref<Label> IconNum, StrongLab, StrongSuf;
    std::vector<Ref<SceneObject>> starList;             // three, or none yet
    std::string OriginalBKName;                         // the back of an open slot; its first one when nobody says
    std::string UnOpenPicName = "Lock1";                // and of a closed one
    float DefaultAlpha = 1, DragUIAlpha = 100 / 255.0f; // windows read them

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

        static Look Of(const XCfgItem& row, int64_t count); // of a kind of thing
        // Of one that somebody has, as its row is known. How it compares and whether he can use it, the caller adds.
        static Look Of(const XUserItem& item);
    };
    void SetSprite(const Look& look);
    void SetSprite(Atlas* atlas, const std::string& spriteName); // the picture alone
    // Of a kind of thing, by its number.
    void SetSpriteByID(uint32_t itemId);
    void SetSpriteByXUserItem(const Item& item, ActionIcon_Type type, bool isAddCollider, bool isShowStrengthenLevel);
    void SetUserItem(const Item& item);
    const Item& GetUserItem() const { return userItem; }
    void Reset();                                            // an empty slot
    bool IsChange() const { return !m_pictureName.empty(); } // it has shown something since it was made
    bool IsEmpty() const { return !ItemIcon || !ItemIcon->Owner().IsActive(); }
    void ShowUnOpen(bool isOpen);

    void SetItemNum(int64_t count);
    void SetStrong(int level);
    void SetSpecLevel(const XCfgItem* row);
    void SetSignImg(int state);
    void SetStar();
    void SetStarLevel(int stars);
    void CreateStar(int starCount);
    void SetNewItemShow(bool isShown) { SetShown(NewItem, isShown); }
    void SetReclaimSel(bool isShown) { SetShown(ReclaimSel, isShown); }
    void SetLevelNotEnoughShow(const XCfgItem& row);
    void SetFullBgShow(const XCfgItem& row, const XUserItem& item); // of what gathers experience
    void SetCoolTime(float wholeSeconds, float secondsLeft);
    // With a frame for a filled slot, the quality shows only in the ground.
    void SetIsUseDefaultBoardBg(bool isUsed, const std::string& board, const std::string& filledBoard);

    // A slot looks the same while it is carried or pointed at.
    void DragShow() {}
    void DragReset() {}
    void HoverShow(bool isOver) {}

    // --- Effects ---
    void EnableEffect(uint32_t effectId, bool isAutoDestroy, bool isAddEffect);
    void EnableUpEffect(uint32_t effectId); // on what is better than the worn piece
    // Both in their place; for copies that fly away.
    void EndEffects();

    // --- What all of them share ---
    // Pictures by quality: of the frame beside a special one for filled slots, of equipment's ground and the usual
    // frame, and of the ground of all else. Empty until InitColor.
    static constexpr int qualities = 6;
    static inline std::array<std::string, qualities> colorValueName, QualityBacks, ItemQualityBacks;
    static void InitColor();
    static inline std::string PromoteName = "cpts", DropName = "cpxj"; // signs for better and worse
    static inline const Vector3 mOrgPos{25.1f, 31.9f, 0};              // of the strengthening level
    static inline Ref<XActionIcon> toCheckActionIcon;                  // the last one that was given a thing, or none

    void OnFrame() override;

private:
    struct Effect {
        Ref<X3dEffect> handle; // none once it has ended by itself
        bool isWanted = false;

        bool IsShining() const { return isWanted && handle; }
    };

    void NoteOriginals();
    void ShowPicture(uint32_t atlas, const std::string& name, bool isTouchable);
    void MakeTouchable();
    void ShowQuality(int quality, bool isEquipment);
    void ShowStars();
    void TakeStars(SceneObject* grid);
    void Play(Effect& effect, uint32_t id, bool isAutoDestroy, float depth);
    void ShowEffects();
    bool IsInView() const;
    // Steps only while something cools or shines.
    void WakeOrRest();

    // As scripts call and read it.
    void SetParts(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint32_t num,
                  bool isAddCollider, uint16_t strengthenLevel, int nState, bool bBind, bool bCanUse, bool bEquip,
                  int starLevel);
    void SetWithStars(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint16_t count,
                      int starLevel);
    void SetWithLevel(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint16_t count,
                      bool isAddCollider, uint16_t strengthenLevel);
    void UseBoard(bool isUsed, const std::string& board);
    void ApplyStars() { ShowStars(); }
    void SetSpecLevelOf(const ScriptRow& row);
    void SetLevelNotEnoughOf(const ScriptRow& row);
    void SetFullBgOf(const ScriptRow& row, const Item& item);
    static int GetStrongEffect(int level);
    void EnableStrongEffect(uint32_t) {}
    float GetCoolTime() const { return m_coolTime; }
    void SetWholeCoolTime(float seconds) { m_coolTime = seconds; }
    float GetCoolLeft() const { return m_coolLeft; }
    void SetCoolLeft(float seconds);
    X3dEffect* GetEffect() const { return m_effect.handle.Get(); }
    X3dEffect* GetUpEffect() const { return m_upEffect.handle.Get(); }

    Item userItem;
    uint32_t AtlasID = 0;
    std::string m_pictureName; // the last one that was asked for
    int starCount = 0;
    int CurQuality = -1;
    uint32_t CurCount = 0;
    uint32_t mUpEffectId = 0;
    bool IsAutoAdjustSpriteSize = true;
    bool IsUseDefaultBoardBg = true;
    std::string boardName, noBoardName;
    Ref<Label> SpecLevel;
    Ref<Sprite> Star;
    Ref<Atlas> OriginalAtlas;

    float m_coolTime = 0, m_coolLeft = 0; // seconds
    Effect m_effect, m_upEffect;
    bool m_isInView = true;
    static constexpr uint32_t never = ~0u;
    uint32_t m_seenMoves = never; // when that was last found out; never also after another effect was asked for

    // For scripts alone.
    std::string OriginalSpriteName;
    Ref<Label> Fuling;
    Ref<SceneObject> ChooseIndex, RedTip;
    Ref<X3dEffect> effect, mStrongEffect;
    int DefineParticleSize = 130;
    float m_effectLastScale = 1;
    static inline std::vector<Item> toolTipUserItems;
};

} // namespace client
