// The slot as scripts know it.
#include "client/items/ScriptRows.h"
#include "client/slots/XBaseActionIcon.h"
#include "client/toolbox/GlobalData.h"

namespace client {

// The braces fill the look by position, so these eleven values must stay in the order of its
// fields. The quality goes in as its plain number.
void XBaseActionIcon::SetParts(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality, uint32_t num,
                               bool isAddCollider, uint16_t strengthenLevel, int nState, bool bBind, bool bCanUse,
                               bool bEquip, int starLevel) {
    SetSprite({uAtlasId, strSpriteName, static_cast<int>(quality), num, isAddCollider, strengthenLevel, nState, bBind,
               bCanUse, bEquip, starLevel});
}

void XBaseActionIcon::SetWithCount(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality,
                                   uint16_t count) {
    // The true makes the slot touchable; a caller who wants a picture without touch has to use
    // SetWithCollider.
    SetWithCollider(uAtlasId, strSpriteName, quality, count, true);
}

void XBaseActionIcon::SetWithCollider(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality,
                                      uint16_t count, bool isAddCollider) {
    // Both shorter forms end here, so a slot set without a level gets strengthen level 1, not 0.
    constexpr uint16_t usualLevel = 1;
    SetWithLevel(uAtlasId, strSpriteName, quality, count, isAddCollider, usualLevel);
}

void XBaseActionIcon::SetWithLevel(uint32_t uAtlasId, const std::string& strSpriteName, EItem_Quality quality,
                                   uint16_t count, bool isAddCollider, uint16_t strengthenLevel) {
    // Unlike SetParts, this goes straight to the widget, and without a widget nothing happens. The
    // fields that aren't named here keep the defaults of the look.
    if (mUIIcon)
        mUIIcon->SetSprite({.atlas = uAtlasId,
                            .sprite = strSpriteName,
                            .quality = static_cast<int>(quality),
                            .count = count,
                            .isTouchable = isAddCollider,
                            .strengthenLevel = strengthenLevel});
}

void XBaseActionIcon::SetSpecLevelOf(const XActionIcon::ScriptRow& row) {
    // The script's row is exchanged for the table's own row by its "Index". A row that isn't found
    // goes on as null.
    SetSpecLevel(RowOf(XCfgItemMgr::SP(), row, "Index"));
}

void XBaseActionIcon::CreateStarEffectOf(const XActionIcon::ScriptRow& row) {
    // CreateStarEffect takes a reference, so an index without a row has to stop here.
    if (const XCfgItem* kind = RowOf(XCfgItemMgr::SP(), row, "Index"))
        CreateStarEffect(*kind);
}

// The slot comes as a Ref by value, so the coroutine has its own copy while it waits.
Routine XBaseActionIcon::ExcuteEffect(Ref<XBaseActionIcon> slot, int qualityLevel) {
    if (!slot)
        co_return;
    // The slot can be destroyed during this quarter of a second, which is why it is tested again
    // below.
    co_await Seconds(0.25);
    const auto& effects = GlobalData::effectId;
    // The level is an index into the effect list: with five effects, 0 to 4 show one, while -1 and
    // 5 do nothing. The sign is tested before the cast, which would turn -1 into a huge number.
    if (slot && qualityLevel >= 0 && static_cast<size_t>(qualityLevel) < effects.size())
        slot->EnableEffect(effects[static_cast<size_t>(qualityLevel)], false, false);
}

// Scripts see some C++ methods under other names. "SetSprite" stands for four of them, which
// differ in their number of arguments: 11, 4, 5 and 6. Another method under that name must stay
// distinguishable from these.
DESCRIBE(XBaseActionIcon) {
    self.Constructor<>();
    FIELD(mUIIcon);
    FIELD(IconType);
    FIELD(IconData);
    FIELD(ObjectIndex);
    FIELD(userItem);
    FIELD(IsCanDrag);
    FIELD(IsCanPopMenu);
    FIELD(IsCanToolTip);
    FIELD(IsCanDrop);
    FIELD(IsCanDBClick);
    METHOD(InitXActionIcon);
    METHOD(InitGameObject);
    METHOD(SetUIIcon);
    METHOD(Init);
    METHOD(GetActionIcon);
    METHOD(SetLogicData);
    self.Method<&Self::SetPlace>("SetLogicData");
    METHOD(SetLogicDataAndIcon);
    METHOD(Reset);
    METHOD(ResetUIAndLogic);
    METHOD(ShowUnOpen);
    METHOD(SetVisible);
    self.Method<&Self::SetParts>("SetSprite");
    self.Method<&Self::SetWithCount>("SetSprite");
    self.Method<&Self::SetWithCollider>("SetSprite");
    self.Method<&Self::SetWithLevel>("SetSprite");
    METHOD(SetSpriteByXUserItem);
    METHOD(SetUserItem);
    self.Method<&Self::SetSpecLevelOf>("SetSpecLevel");
    METHOD(SetStarLevel);
    self.Method<&Self::CreateStarEffectOf>("CreateStarEffect");
    METHOD(EnableEffect);
    METHOD(setCoolTime);
    METHOD(SetReclaimSel);
    METHOD(ResetDragAlpha);
    METHOD(ClickIcon);
    METHOD(DbClickIcon);
    METHOD(HoverIcon);
    METHOD(DropIcon);
    METHOD(OnStartDragIcon);
    METHOD(OnClickIcon);
    METHOD(OnDbClickIcon);
    METHOD(OnToolTipIcon);
    METHOD(OnDragIcon);
    METHOD(OnDropIcon);
    self.Method<&Self::ExcuteEffect>("_OnExcuteEffectCoroutine");
}

} // namespace client
