/*
 * Sends the text of the input as the guild's memo for everybody when the button is tapped, unless
 * it equals the outer notice already known.
 */
#include "client/features/guild/members/XGuildManifesto.h"

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/members/MemoKind.h"
#include "client/ui/Parts.h"
#include "engine/widgets/inputs/Button.h"

namespace client {

void XGuildManifesto::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    // The tap belongs to a Button below change-btn; without one nothing is hooked up.
    if (auto* button = m_button ? m_button->GetComponentBelow<Button>(true) : nullptr)
        OnTap(button, {this, &XGuildManifesto::OnClickBtn});
}

void XGuildManifesto::OnClickBtn(SceneObject*) {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    // Without guild info there is nothing to compare with, so the text is sent.
    if (m_textInput && (!guild || m_textInput->Text() != guild->m_outerNotice))
        GuildFunction::ChangeGuildMemo(MemoKind::forEverybody, m_textInput->Text());
}

DESCRIBE(XGuildManifesto) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    CHILD(m_textInput).At("Label").FirstBelow();
    CHILD(m_button).At("change-btn");
}

} // namespace client
