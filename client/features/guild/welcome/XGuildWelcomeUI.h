// Those who have joined the player's guild since he last closed this window. He greets them in the guild's chat, one by
// one or all at once.
#pragma once

#include <memory>
#include <vector>

#include "client/features/guild/welcome/GuildWelcomeCell.h"
#include "client/ui/widgets/UIRecycleListExtend.h"
#include "client/ui/XUIBaseLogic.h"

namespace client {

class XGuildWelcomeUI : public XUIBaseLogic {
    DESCRIBED(XGuildWelcomeUI, XUIBaseLogic)

public:
    bool Init() override;
    void Show() override;
    void Hide() override;

    void UpdateList();
    void CreateScrollListItem(int count);
    GuildWelcomeCell* GetWelcomeCell(int index) const; // none beyond the last row
    void OnListSrollUpdate(SceneObject* row, int index, int realIndex);

    void CloseUI(SceneObject* button);
    void OneKeyWelcome(SceneObject* button);
    void OnCliceSignleWelcome(const MemberNode* node); // without one, everybody

private:
    void OnNewMember(bool hasJoined);

    Ref<SceneObject> _WelcomePref, _CloseBtn, _OneKeyWelcomeBtn;
    Ref<UIRecycleListExtend> _UIRecycleListExtend;
    Ref<Label> _OneKeyLabel, titleLogo;
    std::vector<std::unique_ptr<GuildWelcomeCell>> _WrapList;
};

} // namespace client
