// The item slot's widget as scripts know it.
#include "client/items/ScriptRows.h"
#include "client/slots/XActionIcon.h"
#include "client/ui/Parts.h"

namespace client {

namespace {

// May be none; those who need a row check for it.
const XCfgItem* ItemRow(const XActionIcon::ScriptRow& row) {
    return RowOf(XCfgItemMgr::SP(), row, "Index");
}

} // namespace

// Look is filled by position here, so the arguments must follow the order of its fields. A field
// moved or put between them in Look would shift the values, and where the types convert nobody
// would notice.
void XActionIcon::SetParts(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint32_t num,
                           bool isAddCollider, uint16_t strengthenLevel, int nState, bool bBind, bool bCanUse,
                           bool bEquip, int starLevel) {
    SetSprite({uAtlasId, strSpriteName, static_cast<int>(quality), num, isAddCollider, strengthenLevel, nState, bBind,
               bCanUse, bEquip, starLevel});
}

// What isn't named keeps the defaults of Look: touchable, usable, not bound, no strengthening
// level, neither better nor worse.
void XActionIcon::SetWithStars(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality,
                               uint16_t count, int starLevel) {
    SetSprite({.atlas = uAtlasId,
               .sprite = strSpriteName,
               .quality = static_cast<int>(quality),
               .count = count,
               .stars = starLevel});
}

// Stars, marks and comparison stay at the defaults of Look. The count has 16 bits here, but 32 in
// SetParts.
void XActionIcon::SetWithLevel(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality,
                               uint16_t count, bool isAddCollider, uint16_t strengthenLevel) {
    SetSprite({.atlas = uAtlasId,
               .sprite = strSpriteName,
               .quality = static_cast<int>(quality),
               .count = count,
               .isTouchable = isAddCollider,
               .strengthenLevel = strengthenLevel});
}

// Passes a missing row on as null, as SetSpecLevel takes a pointer. The next two need a reference,
// and so do nothing without a row.
void XActionIcon::SetSpecLevelOf(const ScriptRow& row) {
    SetSpecLevel(ItemRow(row));
}

void XActionIcon::SetLevelNotEnoughOf(const ScriptRow& row) {
    if (const XCfgItem* kind = ItemRow(row))
        SetLevelNotEnoughShow(*kind);
}

void XActionIcon::SetFullBgOf(const ScriptRow& row, const Item& item) {
    if (const XCfgItem* kind = ItemRow(row); kind && item)
        SetFullBgShow(*kind, *item);
}

// Of a strengthened piece; 0 is none.
int XActionIcon::GetStrongEffect(int level) {
    // Tested from the top down, so each number covers a span: levels 3 to 5 give 22582, 6 to 8
    // give 22583, 9 and more give 22584. Level 2 still gives 0.
    return level > 8 ? 22584 : level > 5 ? 22583 : level > 2 ? 22582 : 0;
}

// Only notes the two values for later drawing; noBoardName stays as it was.
void XActionIcon::UseBoard(bool isUsed, const std::string& board) {
    IsUseDefaultBoardBg = isUsed;
    boardName = board;
}

DESCRIBE(XActionIcon) {
    // These names are what scripts use, private fields included. Renaming a member here changes
    // the name for them too, unless it is given as a string.
    FIELD(ItemIcon);
    FIELD(IconBK);
    FIELD(IconBoard);
    FIELD(ItemBG);
    FIELD(IconNum);
    FIELD(StrongLab);
    FIELD(StrongSuf);
    FIELD(Fuling);
    FIELD(SignImg);
    FIELD(BindImg);
    FIELD(NotUseImg);
    FIELD(CDImg);
    FIELD(ReclaimSel);
    FIELD(FullBg);
    FIELD(NewItem);
    FIELD(tyrant);
    FIELD(LevelNotEnoughImg);
    FIELD(SelectIcon);
    FIELD(ChooseIndex);
    FIELD(RedTip);
    FIELD(starList);
    FIELD(SpecLevel);
    FIELD(Star);

    FIELD(OriginalBKName);
    FIELD(UnOpenPicName);
    FIELD(OriginalSpriteName);
    FIELD(OriginalAtlas);
    FIELD(DragUIAlpha);
    FIELD(DefaultAlpha);
    FIELD(IsAutoAdjustSpriteSize);
    FIELD(IsUseDefaultBoardBg);
    FIELD(boardName);
    FIELD(noBoardName);
    FIELD(AtlasID);
    FIELD(starCount);
    FIELD(CurQuality);
    FIELD(CurCount);
    FIELD(userItem);
    FIELD(mUpEffectId);
    FIELD(DefineParticleSize);
    FIELD(m_effectLastScale);
    // A field that scripts fill themselves; the effect that EnableEffect plays is read through
    // "mEffect" below.
    FIELD(effect);
    FIELD(mStrongEffect);
    // Both can only be read, and give none once the effect has ended. Scripts start them through
    // EnableEffect and EnableUpEffect.
    self.Property<&Self::GetEffect>("mEffect");
    self.Property<&Self::GetUpEffect>("mUpEffect");
    // Writing this stores the whole time and nothing else. The shade changes with CoolSurplusTick,
    // so this one goes first: 8 here and then 2 there fill a quarter.
    PROPERTY(CoolTime, GetCoolTime, SetWholeCoolTime);
    PROPERTY(CoolSurplusTick, GetCoolLeft, SetCoolLeft);

    // From here on the fields belong to the class: a script that changes one changes it for all
    // icons.
    self.Field<&Self::colorValueName>("colorValueName");
    self.Field<&Self::QualityBacks>("QualityBacks");
    self.Field<&Self::ItemQualityBacks>("ItemQualityBacks");
    self.Field<&Self::PromoteName>("PromoteName");
    self.Field<&Self::DropName>("DropName");
    self.Field<&Self::toolTipUserItems>("toolTipUserItems");
    self.Field<&Self::toCheckActionIcon>("toCheckActionIcon");
    self.Field<&Self::mOrgPos>("mOrgPos");

    METHOD(InitColor);
    METHOD(InitComp);
    METHOD(BindParts);
    // Acts on the object it is given, not on an icon.
    self.Function("SetActive", [](SceneObject* object, bool isActive) { SetShown(object, isActive); });
    // Four forms share this name and differ in how many arguments they take: 11, 5, 6, and 2 for a
    // picture alone.
    self.Method<&Self::SetParts>("SetSprite");
    self.Method<&Self::SetWithStars>("SetSprite");
    self.Method<&Self::SetWithLevel>("SetSprite");
    OVERLOAD(SetSprite, void(XActionIcon::*)(Atlas*, const std::string&));
    METHOD(SetSpriteByID);
    METHOD(SetSpriteByXUserItem);
    METHOD(SetUserItem);
    METHOD(Reset);
    METHOD(IsChange);
    METHOD(ShowUnOpen);
    METHOD(SetItemNum);
    METHOD(SetStrong);
    // Under the usual name scripts reach the form that takes their own row; the C++ one wants an
    // XCfgItem.
    self.Method<&Self::SetSpecLevelOf>("SetSpecLevel");
    METHOD(SetSignImg);
    METHOD(SetStar);
    METHOD(SetStarLevel);
    // Without a number it draws the stars again by what the icon already holds.
    self.Method<&Self::ApplyStars>("SetStarLevel");
    METHOD(CreateStar);
    METHOD(SetNewItemShow);
    METHOD(SetReclaimSel);
    self.Method<&Self::SetLevelNotEnoughOf>("SetLevelNotEnoughShow");
    self.Method<&Self::SetFullBgOf>("SetFullBgShow");
    METHOD(SetCoolTime);
    METHOD(SetIsUseDefaultBoardBg);
    // The short form, with two arguments instead of three.
    self.Method<&Self::UseBoard>("SetIsUseDefaultBoardBg");
    METHOD(EnableEffect);
    METHOD(EnableUpEffect);
    METHOD(GetStrongEffect);
    METHOD(EnableStrongEffect);
    METHOD(DragShow);
    METHOD(DragReset);
    METHOD(HoverShow);
}

} // namespace client
