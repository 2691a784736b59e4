/*
 * Shows the guild's inner notice and lets officers edit it in a panel. SetShowInfo() brings the
 * state of GuildManager onto the screen, at creation and after updates of the guild or its member
 * list. onAlterBtn() opens the panel, and both the button and Return go through Send(). Sending
 * doesn't change the label; that follows when SetShowInfo() runs again.
 */
#include "client/features/guild/members/XGuildNotice.h"

#include "client/core/ask/Notices.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/members/MemoKind.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

constexpr int titleText = 13223, changeText = 13217, saveText = 11003;
constexpr int tooEarlyText = 14496, emptyText = 15314, unchangedText = 15313;
constexpr int firstDayParameter = 130; // of the server, on which notices can be written

} // namespace

void XGuildNotice::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    UITools::SetLabels(root, {{"manifestoInputPanel/Title", titleText},
                              {"manifestoInputPanel/SureBtn/Label", saveText},
                              {"change-btn/Label", changeText}});
    initEvent();
    SetShowInfo();
    SetShown(root, true);
}

void XGuildNotice::initEvent() {
    OnTap(btn, {this, &XGuildNotice::onAlterBtn});
    OnTap(_sureBtn, {this, &XGuildNotice::OnSureClickBtn});
    OnTap(_inputPanelCloseBtn, {this, &XGuildNotice::onInPanelCloseBtn});
    OnTap(_BgClickObj, {this, &XGuildNotice::onInPanelCloseBtn});
    if (m_textInput)
        m_textInput->onSubmit.Set({this, &XGuildNotice::OnConfirmStr});
    m_listening.Add(Unpacked(this, &XGuildNotice::SetShowInfo),
                    {EEvent::GuildInfoUpdate, EEvent::MyGuildMemberListUpdate});
}

void XGuildNotice::Destroy() {
    m_listening.End();
    XUIBase::Destroy();
}

// News of the guild come at any time: they leave alone what an officer is just writing.
void XGuildNotice::SetShowInfo() {
    bool isOfficer = GuildManager::SP().IsMeLeader();
    SetShown(btn, isOfficer);
    // An officer who loses his position while writing has the panel closed.
    if (_inputPanelObj && !isOfficer)
        _inputPanelObj->SetActive(false);
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    if (!guild)
        return;
    const std::string& notice = guild->m_innterNotice.empty() ? tips : guild->m_innterNotice;
    if (m_tex)
        m_tex->SetText(notice);
    if (!m_textInput)
        return;
    m_textInput->Owner().SetActive(isOfficer);
    m_textInput->SetEnabled(isOfficer);
    if (!_inputPanelObj || !_inputPanelObj->IsActive())
        m_textInput->SetText(notice);
}

void XGuildNotice::onAlterBtn(SceneObject*) {
    const XCfgGameParam* firstDay = XCfgGameParamMgr::SP().GetConfig(firstDayParameter);
    // With a value of 3, days 1 and 2 are refused and day 3 is let through. A missing row sets no
    // limit.
    if (firstDay && firstDay->Value() > GlobalData::OpenDay())
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, tooEarlyText);
    // Has to come before the panel opens, since SetShowInfo() doesn't overwrite the input while
    // the panel is active.
    SetShowInfo(); // what was written and not sent is forgotten
    SetShown(_inputPanelObj, true);
}

bool XGuildNotice::Send(const std::string& notice) {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    // SetShowInfo() puts tips into the input when there is no notice, so sending that untouched
    // counts as empty.
    bool isEmpty = notice.empty() || notice == tips;
    // Without guild info only emptiness is checked.
    if (isEmpty || (guild && notice == guild->m_innterNotice)) {
        Tell(ENotice_Type::ENoitce_Type_CenterRight, isEmpty ? emptyText : unchangedText);
        return false;
    }
    GuildFunction::ChangeGuildMemo(MemoKind::forMembers, notice);
    return true;
}

void XGuildNotice::OnSureClickBtn(SceneObject*) {
    // A refused text stays in the open panel, so that it can be changed.
    if (m_textInput && Send(m_textInput->Text()))
        _inputPanelObj->SetActive(false);
}

void XGuildNotice::OnConfirmStr(TextInput* input) {
    // Return leaves the panel open, whether the text was sent or not.
    Send(input->Text());
}

DESCRIBE(XGuildNotice) {
    FIELD(tips);
    CHILD(m_tex).At("noticeinput/Label");
    CHILD(btn).At("change-btn");
    CHILD(_inputPanelObj).At("manifestoInputPanel");
    CHILD(m_textInput).At("manifestoInputPanel/UIInput");
    CHILD(_inputPanelCloseBtn).At("manifestoInputPanel/CloseBtn");
    CHILD(_sureBtn).At("manifestoInputPanel/SureBtn");
    CHILD(_BgClickObj).At("manifestoInputPanel/Cantain");
}

} // namespace client
