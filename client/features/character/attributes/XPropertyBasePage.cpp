/*
 * The first tab of the attribute page, with the player's lines, fight value and experience, and
 * two panels that open over it: one explains the lines, the other tells the world's level. The tab
 * creates both panels from its own objects and hides them whenever it is shown. FlashProperty
 * writes everything, while AttrChanged rewrites just what a change touches, and only on the tab
 * itself.
 */
#include "client/features/character/attributes/XPropertyBasePage.h"

#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/features/character/attributes/XUIPropertyPage.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/FormatText.h"
#include "tables/XCfgWorldLevel.h"
#include "ui/EUIPanel.h"

namespace client {

// --- What the lines mean ---

void XPropertyDec::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    OnTap(closeBtn, {this, &XPropertyDec::ClickClose});
    m_lines.Create(itemPre.Get(), mGrid1.Get(), mGrid2.Get());
}

// The panel has its own copies of the lines, which AttrChanged of the tab doesn't reach. They are
// written on opening and keep those values until it is opened again.
void XPropertyDec::Show() {
    XUIBase::Show();
    m_lines.FlashProperty();
}

DESCRIBE(XPropertyDec) {
    CHILD(closeBtn).At("close");
    CHILD(itemPre).At("item");
    CHILD(mGrid1).At("scroll/content/grid1");
    CHILD(mGrid2).At("scroll/content/grid2");
}

// --- The world's level ---

void WorldLevel::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    OnTap(closeBtn, {this, &WorldLevel::ClickClose});
    OnTap(sureBtn, {this, &WorldLevel::ClickClose});
}

void WorldLevel::Show() {
    XUIBase::Show();
    int level = XUIPropertyPage::worldLevel;
    if (mCurLevel)
        mCurLevel->SetText(FormatText("{0}[00ff00]{1}[-]", ask::text(12996), level));
    if (mCurExp)
        mCurExp->SetText(FormatText("{0}[00ff00]{1}%[-]", ask::text(12997), GetWorldLevelRate(level)));
}

// Grows with the distance between the two levels, by the first row of the table. With the world at
// 60, the player at 50 and a parameter of 15 it is 10 * 15 = 150, or the row's maximum if that is
// less; the cast drops a fraction. A negative world level, a player above it or an empty table
// gives 100.
int WorldLevel::GetWorldLevelRate(int worldLevel) {
    constexpr int whole = 100;
    const XMainPlayer* player = XMainPlayer::Get();
    int level = player ? player->Level() : 0;
    std::span<const XCfgWorldLevel> rows = XCfgWorldLevelMgr::SP().Rows();
    if (worldLevel < 0 || level > worldLevel || rows.empty())
        return whole;
    float rate = (static_cast<float>(worldLevel) - static_cast<float>(level)) * rows[0].WorldLevelExpParam();
    return static_cast<int>(std::min(rate, rows[0].WorldLevelExpParamMax()));
}

DESCRIBE(WorldLevel) {
    CHILD(closeBtn).At("close");
    CHILD(sureBtn).At("sure");
    CHILD(mCurLevel).At("Label2");
    CHILD(mCurExp).At("Label3");
}

// --- The tab ---

void XPropertyBasePage::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    m_lines.Create(mProItem.Get(), mGrid1.Get(), mGrid2.Get());
    // The panels are plain members, so the tab has to give them their objects itself, before Show
    // hides them for the first time.
    propertyDec.OnCreate(decPanel.Get());
    worldLevel.OnCreate(worldLevelPanel.Get());
    OnTap(showDecBtn, {this, &XPropertyBasePage::ShowDec});
    OnTap(worldLevelBtn, {this, &XPropertyBasePage::ShowWorldLevel});
}

void XPropertyBasePage::Show() {
    XUIBase::Show();
    propertyDec.Hide();
    worldLevel.Hide();
    FlashProperty();
}

void XPropertyBasePage::AttrChanged(XDynamicAttrMgr& changes) {
    m_lines.AttrChanged(changes);
    // Level counts as well as experience, since the experience needed is written beside what he
    // has.
    if (changes.Has(EPD::PROP_CREATURE_LEVEL) || changes.Has(EPD::PROP_ACTOR_EXP) ||
        changes.Has(EPD::PROP_ACTOR_BATTLE_POWER))
        FlashFightValue();
}

void XPropertyBasePage::FlashProperty() {
    m_lines.FlashProperty();
    FlashFightValue();
}

void XPropertyBasePage::FlashFightValue() {
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    // The text comes first and the number after it, against the order of the arguments.
    if (mFightValue)
        mFightValue->SetText(FormatText("{1}{0}", player->BattlePower(), ask::text(12982)));
    int64_t most = player->MaxExp(); // none at the last level
    // Both are made float before dividing, or 50 of 200 would give 0 instead of 0.25. With nothing
    // left to reach the slider stays at 0, which also avoids dividing by zero.
    if (mExpSlider)
        mExpSlider->SetValue(most > 0 ? static_cast<float>(player->Exp()) / static_cast<float>(most) : 0);
    if (mExpLabel)
        mExpLabel->SetText(FormatText("{0}/{1}", player->Exp(), most));
}

void XPropertyBasePage::ShowWorldLevel(SceneObject*) {
    // A negative world level never gets to the panel from here, as its Show would write the number
    // as it stands.
    if (ask::isFunctionOpen(EUIPanel::eWorldLevel) && XUIPropertyPage::worldLevel >= 0)
        worldLevel.Show();
    else
        ask::tellWhenFunctionOpens(EUIPanel::eWorldLevel);
}

DESCRIBE(XPropertyBasePage) {
    CHILD(mProItem).At("item");
    CHILD(mGrid1).At("Grid1");
    CHILD(mGrid2).At("Grid2");
    CHILD(mFightValue).At("fightValue");
    CHILD(mExpSlider).At("slider");
    CHILD(mExpLabel).At("slider/exp");
    CHILD(showDecBtn).At("showDec");
    CHILD(worldLevelBtn).At("shijie");
    CHILD(decPanel).At("attrDecPanel");
    CHILD(worldLevelPanel).At("shijiePanel");
}

} // namespace client
