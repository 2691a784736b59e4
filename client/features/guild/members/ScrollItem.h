// A member's row in the list.
#pragma once

#include "client/features/guild/members/XGuildMember.h"
#include "engine/widgets/Sprite.h"

namespace client {

// Ties the widgets of one row to the member it shows at the moment; SetInfo may be called again to
// reuse the row for someone else.
class XGuildMember::ScrollItem : public Object {
    DESCRIBED(ScrollItem, Object)

public:
    ScrollItem(XGuildMember& page, SceneObject& row);

    void SetInfo(int index, const Member& member);
    int Index() const { return m_index; }
    const Member& Info() const { return m_info; }
    void SetHighlight(bool isChosen);
    void Destroy();

private:
    void OnClickSelf(SceneObject*);
    void ShowLevel();
    void ShowColors();

    // Taps are passed on to this page.
    Ref<XGuildMember> m_guildMember;
    Ref<SceneObject> m_row;
    Member m_info;
    // The place given to the last SetInfo; it also decides which background shows.
    int m_index = 0;

    Ref<Label> m_name, m_pos, m_level, m_race, m_fightPower, m_contribute, m_outLineTime;
    Ref<SceneObject> m_highlight, m_peakIcon, m_bg, m_bg1;
    Ref<Sprite> m_touXian;
};

} // namespace client
