// Asks before the player leaves his guild, for as long as he is in it. Each page that has a button for it makes a panel
// of its own, around its child "leaveguild", when the button is first tapped.
#pragma once

#include "client/core/Listening.h"
#include "client/features/guild/members/GuildQuestion.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XLeaveGuild : public GuildQuestion {
    DESCRIBED(XLeaveGuild, GuildQuestion)

public:
    ~XLeaveGuild() override { m_listening.End(); }
    void OnCreate(SceneObject* root) override;
    void Show() override;
    void OnClickConfirm(SceneObject*) override;

private:
    void OnGuildStateChange(int, Arguments);

    Ref<Label> m_contentLabel;
    Listening m_listening;
};

} // namespace client
