// Asks before somebody is removed from the guild, unless the player has ticked that he doesn't want to be asked. That
// holds as long as the page of the members is there.
#pragma once

#include <cstdint>
#include <string>

#include "client/features/guild/members/GuildQuestion.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XGuildDeleteMember : public GuildQuestion {
    DESCRIBED(XGuildDeleteMember, GuildQuestion)

public:
    void OnCreate(SceneObject* root) override;
    void SetInfo(const std::string& name, uint32_t actorID);
    bool isNeedTip() const { return !_gou || !_gou->IsActive(); }
    void OnClickConfirm(SceneObject*) override;

private:
    void onNotTipBtn(SceneObject*);

    Ref<Label> m_contentLabel;
    Ref<SceneObject> _notTipBtn, _gou;
    uint32_t m_actorID = 0;
};

} // namespace client
