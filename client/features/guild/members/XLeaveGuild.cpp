/*
 * Words the question by the guild's size, and on confirmation either leaves or tells a leader that
 * he has to stay; the panel closes in both cases. It also closes by itself when the guild is gone.
 */
#include "client/features/guild/members/XLeaveGuild.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/text/WithLines.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/services/UITools.h"

namespace client {

namespace {

constexpr int questionText = 5081, lastOneText = 638301, leaveText = 12354, stayText = 8058, leadersStayText = 5099;

} // namespace

void XLeaveGuild::OnCreate(SceneObject* root) {
    GuildQuestion::OnCreate(root);
    UITools::SetLabels(root, {{"confirm-btn/Label", leaveText}, {"cancel-btn/Label", stayText}});
    m_listening.Add({this, &XLeaveGuild::OnGuildStateChange}, {EEvent::GuildStateChange});
}

void XLeaveGuild::Show() {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    // Worked out at each showing, since the count may have changed; without guild info the usual
    // question is asked.
    bool isLastOne = guild && guild->m_curMemberCount == 1;
    if (m_contentLabel)
        m_contentLabel->SetText(WithLines(ask::text(isLastOne ? lastOneText : questionText), "<BR>"));
    GuildQuestion::Show();
}

// He may have to go before he answers, and the next guild isn't meant.
void XLeaveGuild::OnGuildStateChange(int, Arguments) {
    // The event also comes when pages are switched, so the guild itself has to be looked up.
    if (!GuildManager::SP().GetGuildInfo())
        Hide();
}

// Others need their leader.
void XLeaveGuild::OnClickConfirm(SceneObject*) {
    const GuildManager& guild = GuildManager::SP();
    // A leader who is alone in the list may leave.
    if (guild.IsMeGuildMainLeader() && guild.GetMemberList().size() > 1)
        Tell(ENotice_Type::ENoitce_Type_CenterRight, leadersStayText);
    else
        GuildFunction::LeaveGuild();
    Hide();
}

DESCRIBE(XLeaveGuild) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(Show);
    METHOD(Hide);
    CHILD(m_contentLabel).At("content").FirstBelow();
}

} // namespace client
