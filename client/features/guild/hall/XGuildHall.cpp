/*
 * Opens the guild's boss, quests, skills and bank from four buttons, and keeps the red marks on
 * two of them up to date. Buttons and labels are set up once in OnCreate. The marks are listened
 * for only between Show and Hide, so Show also reads both states afresh from GuildManager. The
 * boss mark follows its own event; the skill mark follows attribute changes through a delayed
 * handler, which is kept apart from m_listening and must be removed apart from it.
 */
#include "client/features/guild/hall/XGuildHall.h"

#include "client/features/guild/GuildManager.h"
#include "client/script/LuaCalls.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Makes the page known under EGuildState::GuildHall, together with its template.
const GuildPages::Known<XGuildHall> g_page(EGuildState::GuildHall, {6045, "6045"});

} // namespace

void XGuildHall::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    initEvent();
    initLang();
}

void XGuildHall::initEvent() {
    OnTap(_bossBtn, {this, &XGuildHall::onBossBtnClick});
    OnTap(_taskBtn, {this, &XGuildHall::onTaskBtnClick});
    OnTap(_skillBtn, {this, &XGuildHall::onSkillBtnClick});
    OnTap(_cangKuBtn, {this, &XGuildHall::onCangKuBtnClick});
}

void XGuildHall::initLang() {
    UITools::SetLabels(
        m_root.Get(),
        {{"Bossbtn/Label", 3338}, {"Taskbtn/Label", 3285}, {"Skillbtn/Label", 4057}, {"CangKubtn/Label", 4064}});
}

// --- Its marks, while it is seen ---

void XGuildHall::Show() {
    XGuildPage::Show();
    // Whatever changed while the page was hidden was not heard, so both marks are read again right
    // after listening begins.
    addEvent();
    refreshFlag();
    refreshSkillFlag();
}

void XGuildHall::Hide() {
    XGuildPage::Hide();
    removeEvent();
}

void XGuildHall::Destroy() {
    XGuildPage::Destroy();
    // Repeats what Hide does, for a page that is destroyed while still shown; otherwise the
    // delayed handler would go on pointing at it.
    removeEvent();
}

void XGuildHall::addEvent() {
    // Keeps a second Show without a Hide between from adding the handlers twice.
    removeEvent();
    m_listening.Add(Unpacked(this, &XGuildHall::refreshFlag), {EEvent::Event_Refresh_After_GuildBossStateChange});
    // Attributes of everybody around change many times in a frame, and scripts tell what could be learnt.
    XEventManager::SP().AddDelayHandler(Unpacked(this, &XGuildHall::refreshSkillFlag), EEvent::Main_PropNumber, 1);
}

void XGuildHall::removeEvent() {
    m_listening.End();
    // Ending m_listening doesn't reach this handler, as it was given to XEventManager directly.
    // Method and event must match those in addEvent.
    XEventManager::SP().DelHandler(Unpacked(this, &XGuildHall::refreshSkillFlag), EEvent::Main_PropNumber);
}

void XGuildHall::refreshFlag() {
    if (_bossBtnFlag)
        _bossBtnFlag->SetEnabled(GuildManager::SP().isGuildBossChallenging());
}

void XGuildHall::refreshSkillFlag() {
    if (_skillBtnFlag)
        _skillBtnFlag->SetEnabled(GuildManager::SP().IsCheckGuildSkillShowRedTip());
}

// --- Its doors ---

void XGuildHall::onBossBtnClick(SceneObject*) {
    SendEvent(EEvent::UI_Show, EUIPanel::eGuildBossUI);
}

void XGuildHall::onTaskBtnClick(SceneObject*) {
    lua::QuestManager::COpenGuildQuestUI();
}

void XGuildHall::onSkillBtnClick(SceneObject*) {
    SendEvent(EEvent::UI_Show, EUIPanel::eGuildSkill);
}

void XGuildHall::onCangKuBtnClick(SceneObject*) {
    // Unlike boss and skills, which open a panel by UI_Show, the bank is another state of the
    // guild's own pages.
    SendEvent(EEvent::GuildStateChange, EGuildState::GuildStore);
}

DESCRIBE(XGuildHall) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(refreshFlag);
    METHOD(refreshSkillFlag);
    CHILD(_bossBtn).At("Bossbtn");
    CHILD(_taskBtn).At("Taskbtn");
    CHILD(_skillBtn).At("Skillbtn");
    CHILD(_cangKuBtn).At("CangKubtn");
    CHILD(_bossBtnFlag).At("Bossbtn/Flag");
    CHILD(_skillBtnFlag).At("Skillbtn/Flag");
}

} // namespace client
