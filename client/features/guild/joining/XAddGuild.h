// The page of all guilds (state AddGuild, template 6042): the player looks for one, asks to join, or founds his own.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/guild/CheckItem.h"
#include "client/features/guild/GuildPages.h"
#include "client/features/guild/joining/GuildRow.h"
#include "client/features/guild/joining/XCreateGuild.h"
#include "client/ui/widgets/UIRecycleListExtend.h"
#include "engine/widgets/inputs/TextInput.h"

namespace client {

class XAddGuild : public XGuildPage {
    DESCRIBED(XAddGuild, XGuildPage)

public:
    using Guild = GuildManager::Guild;
    using ScrollItem = GuildRow;

    void OnCreate(SceneObject* root) override;
    void Show() override; // asks the server for the list
    void Hide() override;
    void Destroy() override;

    // By their power, and while the box is ticked only those that have room.
    std::vector<Guild> GetGuildList() const;
    static bool CompareByFightPower(const Guild& a, const Guild& b) { return a.fightPower > b.fightPower; }
    void RefreshGuildList();

    // The place of the chosen guild in the list, from 0; -1 is none. Others may move there, the choice goes with it.
    int CurrGuild() const;
    void ClickItem(int index);

private:
    void OnClickPageItem(int, Arguments);
    void OnGuildCheckUpdate(int box);
    void OnClickSearchBtn(SceneObject*);
    void OnClickOneKeyBtn(SceneObject*);
    void OnClickApplyJoinBtn(SceneObject*);
    void OnClickCreateBtn(SceneObject*);

    // For all guilds, or those of that name.
    void AskForList(const std::string& name = "");
    void SetLanguage();
    void SetSearchBtnState(bool isSearch);
    void FillRow(SceneObject* object, int, int entry);
    void Mark(GuildRow& row, const Guild& guild);
    void MarkRows();
    void DimButtons(bool areOff);

    Ref<UIRecycleListExtend> _uiGrid;
    Ref<SceneObject> m_guildItem, m_searchBtn, m_oneKeyBtn, m_applyBtn, m_createBtn, m_checkBox, _noneObj, m_createRoot;
    Ref<TextInput> m_input;
    Ref<Label> m_searchLabel;
    std::vector<std::unique_ptr<GuildRow>> m_scrollItemList;
    std::unique_ptr<CheckItem> m_checkItem;
    std::unique_ptr<XCreateGuild> m_createGuild; // none before it is first needed
    std::vector<Guild> m_guilds;                 // as listed
    int m_listsAsked = 0, m_listsCome = 0;
    // Where he applied, and how many lists had been asked for then. Only those behind them tell of it.
    std::unordered_map<uint32_t, int> m_applied;
    uint32_t m_chosen = 0;  // a guild's number; 0 is none
    bool m_isSearch = true; // else the button leads back to all guilds
    Listening m_listening;
};

} // namespace client
