// A guild in the list of all guilds. The first three wear medals.
#pragma once

#include "client/features/guild/GuildManager.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class GuildRow : public XUIItemBase {
    DESCRIBED(GuildRow, XUIItemBase)

public:
    void initUI(SceneObject* row) override;
    void SetInfo(int index, const GuildManager::Guild& guild); // its place in the list, from 0
    void SetSelect(bool isSelected);
    void setApplyState(bool hasApplied);
    int Index() const { return m_index; }

    static std::string FightPowerText(const GuildManager::Guild& guild);

private:
    void OnClickItem(SceneObject*);
    void ShowPlace();

    int m_index = 0;
    Ref<Label> m_rankLabel, m_nameLabel, m_levelLabel, m_memberCountLabel, m_leaderLabel, m_fightPowerLabel,
        _applyStateLabel;
    Ref<Sprite> _medalIocn, m_vipBg, _touXianIcon;
    Ref<SceneObject> m_highlight, _bg, _bg1;
};

} // namespace client
