#include "client/features/guild/hall/GuildTabs.h"

#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"

namespace client {

GuildInfoPageItem::GuildInfoPageItem(SceneObject* tab, int index, const std::string& name, XUIBase* page)
    : LeftPageItem(tab, index, name), m_guildPage(page) {
    GuildInfoPageItem::SetSelect(false);
}

void GuildInfoPageItem::OnClickItem(SceneObject*) {
    SendEvent(EEvent::ClickGuildInfoPageItem, m_index);
}

void GuildInfoPageItem::SetSelect(bool isSelected) {
    LeftPageItem::SetSelect(isSelected);
    if (m_guildPage)
        m_guildPage->SetShow(isSelected);
}

GuildActivityLeftPageItem::GuildActivityLeftPageItem(SceneObject* tab, int index, const std::string& name)
    : LeftPageItem(tab, index, name), m_flag(tab ? tab->Find("flag") : nullptr) {}

void GuildActivityLeftPageItem::SetFlagShow(bool isShown) {
    SetShown(m_flag, isShown);
}

void GuildActivityLeftPageItem::OnClickItem(SceneObject*) {
    SendEvent(EEvent::Guild_Click_Left_Btn, m_index);
}

DESCRIBE(GuildInfoPageItem) {
    self.Constructor<SceneObject*, int, const std::string&, XUIBase*>();
    METHOD(SetSelect);
}

DESCRIBE(GuildActivityLeftPageItem) {
    self.Constructor<SceneObject*, int, const std::string&>();
    METHOD(SetFlagShow);
}

} // namespace client
