// Asks before the player leaves his guild. Each page that has a button for it makes a panel of its own, around its
// child "leaveguild", when the button is first tapped.
#pragma once

#include "client/features/guild/members/GuildQuestion.h"
#include "engine/widgets/Label.h"

namespace client {

class XLeaveGuild : public GuildQuestion {
    DESCRIBED(XLeaveGuild, GuildQuestion)

public:
    void OnCreate(SceneObject* root) override;
    void OnClickConfirm(SceneObject*) override;

private:
    Ref<Label> m_contentLabel;
};

} // namespace client
