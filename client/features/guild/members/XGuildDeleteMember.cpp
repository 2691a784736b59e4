/*
 * Puts the member's name into the question, keeps his id until the answer, and on confirmation
 * asks for the removal with that id. The tick against further questions is nothing but the active
 * state of _gou, which isNeedTip() reads.
 */
#include "client/features/guild/members/XGuildDeleteMember.h"

#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "protocol/Guild.h"

namespace client {

namespace {

constexpr int questionText = 5069, titleText = 13253, dontAskText = 13252;

} // namespace

void XGuildDeleteMember::OnCreate(SceneObject* root) {
    GuildQuestion::OnCreate(root);
    UITools::SetLabels(root, {{"Title", titleText}, {"NotTipBtn/Label", dontAskText}});
    // Starts unticked, so isNeedTip() stays true until the player taps the button.
    SetShown(_gou, false);
    OnTap(_notTipBtn, {this, &XGuildDeleteMember::onNotTipBtn});
}

void XGuildDeleteMember::SetInfo(const std::string& name, uint32_t actorID) {
    m_actorID = actorID;
    if (m_contentLabel)
        m_contentLabel->SetText(XStringManager::SP().Format(questionText, name));
}

void XGuildDeleteMember::OnClickConfirm(SceneObject*) {
    GuildFunction::DeleteMember(m_actorID);
    Hide();
}

void XGuildDeleteMember::onNotTipBtn(SceneObject*) {
    if (_gou)
        _gou->SetActive(!_gou->IsActive());
}

DESCRIBE(XGuildDeleteMember) {
    CHILD(m_contentLabel).At("content").FirstBelow();
    CHILD(_notTipBtn).At("NotTipBtn");
    CHILD(_gou).At("NotTipBtn/Gou");
}

} // namespace client
