#include "client/features/guild/members/GuildQuestion.h"

#include "client/ui/services/UITools.h"
#include "engine/widgets/TouchListener.h"

namespace client {

void GuildQuestion::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    constexpr int okText = 969, cancelText = 11004;
    UITools::SetLang(root, {"confirm-btn/Label", "cancel-btn/Label"}, {okText, cancelText});
    auto onClick = [root](const char* path, const Callback<void(SceneObject*)>& act) {
        if (SceneObject* button = root ? root->Find(path) : nullptr)
            TouchListener::Of(*button).onClick.Set(act);
    };
    onClick("confirm-btn", {this, &GuildQuestion::OnClickConfirm});
    onClick("cancel-btn", {this, &GuildQuestion::OnClickCancelBtn});
    onClick("close-btn", {this, &GuildQuestion::OnClickCancelBtn});
}

DESCRIBE(GuildQuestion) {}

} // namespace client
