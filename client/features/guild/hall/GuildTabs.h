// Tabs at the left of guild windows that are written in script. Both only tell which one was tapped; the window answers
// with SetSelect.
#pragma once

#include <string>

#include "client/ui/widgets/LeftPageItem.h"
#include "client/ui/XUIBase.h"

namespace client {

// Shows its page while it is selected.
class GuildInfoPageItem : public LeftPageItem {
    DESCRIBED(GuildInfoPageItem, LeftPageItem)

public:
    GuildInfoPageItem(SceneObject* tab, int index, const std::string& name, XUIBase* page);
    void OnClickItem(SceneObject*) override; // ClickGuildInfoPageItem
    void SetSelect(bool isSelected) override;

private:
    Ref<XUIBase> m_guildPage;
};

// Has a red mark.
class GuildActivityLeftPageItem : public LeftPageItem {
    DESCRIBED(GuildActivityLeftPageItem, LeftPageItem)

public:
    GuildActivityLeftPageItem(SceneObject* tab, int index, const std::string& name);
    void SetFlagShow(bool isShown);
    void OnClickItem(SceneObject*) override; // Guild_Click_Left_Btn

private:
    Ref<SceneObject> m_flag;
};

} // namespace client
