// A check box by which the pages of the guild sift their lists. It tells of each tap by Guild_ClickCheckBox; the page
// asks it how it stands.
#pragma once

#include "client/core/Prelude.h"
#include "client/core/Question.h"

namespace client {

enum class GuildStoreCheckFlag {
    ShowExchange = 0,     // of the warehouse: what his contribution can buy
    ShowMyVocation = 1,   // and what is for his class
    ShowNotFullGuild = 2, // of the guilds that one can join
    ShowOnlineActor = 3   // of the members
};

namespace ask {
// What the settings remember of such boxes.
inline constinit Question<bool(GuildStoreCheckFlag kind)> isCheckInGuildUI{"isCheckInGuildUI"};
inline constinit Question<void(bool isTicked, GuildStoreCheckFlag kind)> setGuildStoreUICheckValue{
    "setGuildStoreUICheckValue"};
} // namespace ask

class CheckItem : public Object {
    DESCRIBED(CheckItem, Object)

public:
    CheckItem(GuildStoreCheckFlag kind, SceneObject& box);

    GuildStoreCheckFlag Kind() const { return m_index; }
    bool IsCheck() const { return m_isCheck; }
    // Without an object it stays as it is, and is told of again.
    void OnClickCheck(SceneObject* clicked);
    void SetCheckFlag(bool); // shows its mark as it stands, whatever is given

private:
    GuildStoreCheckFlag m_index;
    Ref<SceneObject> m_mark;
    bool m_isCheck = false;
};

} // namespace client
