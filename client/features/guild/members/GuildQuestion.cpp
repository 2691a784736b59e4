/*
 * Labels the two buttons and connects all three taps; confirming goes to OnClickConfirm, which
 * each concrete panel must supply, while the other two share one handler. Without a root nothing
 * is connected.
 */
#include "client/features/guild/members/GuildQuestion.h"

#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"

namespace client {

void GuildQuestion::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    constexpr int okText = 969, cancelText = 11004;
    UITools::SetLabels(root, {{"confirm-btn/Label", okText}, {"cancel-btn/Label", cancelText}});
    if (!root)
        return;
    OnTap(root->Find("confirm-btn"), {this, &GuildQuestion::OnClickConfirm});
    OnTap(root->Find("cancel-btn"), {this, &GuildQuestion::OnClickCancelBtn});
    OnTap(root->Find("close-btn"), {this, &GuildQuestion::OnClickCancelBtn});
}

DESCRIBE(GuildQuestion) {}

} // namespace client
