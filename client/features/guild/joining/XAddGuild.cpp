/*
 * Lists the guilds, lets the player search and choose, and sends his applications. Each request
 * for a list goes through AskForList; the answer arrives as GuildListUpdate, and RefreshGuildList
 * then copies the manager's guilds, filtered and sorted, into m_guilds. The recycled rows are
 * filled from that copy by FillRow, and their indices point into it. The choice is kept as a guild
 * number, not as an index, so it survives a new order. Applications are marked at once in
 * m_applied, until a list asked for later can tell of them.
 */
#include "client/features/guild/joining/XAddGuild.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Lessons.h"
#include "client/core/ask/Notices.h"
#include "client/features/guild/joining/Rows.h"
#include "client/features/guild/PageParts.h"
#include "client/features/guild/StoreFilters.h"
#include "client/features/trade/treasure/XTreasureManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/inputs/Button.h"

namespace client {

namespace {

constexpr int searchText = 5059, backText = 5060, hintText = 5061, nothingTypedText = 5058, hasGuildText = 5100,
              noneChosenText = 627019;
constexpr int guideButton = 31; // in the table GuideButton
constexpr uint16_t allOfThem = 9999;

const GuildPages::Known<XAddGuild> g_page(EGuildState::AddGuild, {6042, "6042"});

} // namespace

void XAddGuild::OnCreate(SceneObject* root) {
    XGuildPage::OnCreate(root);
    if (!root)
        return;
    OnTap(m_searchBtn, {this, &XAddGuild::OnClickSearchBtn});
    OnTap(m_oneKeyBtn, {this, &XAddGuild::OnClickOneKeyBtn});
    OnTap(m_applyBtn, {this, &XAddGuild::OnClickApplyJoinBtn});
    OnTap(m_createBtn, {this, &XAddGuild::OnClickCreateBtn});
    ask::registerGuideButton(guideButton, m_oneKeyBtn.Get(), {this, &XAddGuild::OnClickOneKeyBtn});
    if (m_checkBox)
        m_checkItem = std::make_unique<CheckItem>(GuildStoreCheckFlag::ShowNotFullGuild, *m_checkBox);
    // Without both the grid and the template no rows are made, and the rest of the page still
    // works.
    if (_uiGrid && m_guildItem) {
        _uiGrid->onInitializeItem = {this, &XAddGuild::FillRow};
        m_scrollItemList = MakeRows<GuildRow>(*_uiGrid, *m_guildItem);
    }
    m_listening.Add({this, &XAddGuild::OnClickPageItem}, {EEvent::GuildListUpdate});
    m_listening.Add(Unpacked(this, &XAddGuild::ClickItem), {EEvent::Guild_ClickItem});
    m_listening.Add(Unpacked(this, &XAddGuild::OnGuildCheckUpdate), {EEvent::Guild_ClickCheckBox});
    SetLanguage();
    if (!GuildManager::SP().Guilds().empty()) // else they are on their way
        RefreshGuildList();
}

void XAddGuild::SetLanguage() {
    UITools::SetLabels(m_root.Get(), {{"Logo", 8009},
                                      {"bg/Sprite/levelLabel", 8017},
                                      {"bg/Sprite/nameLabel", 8018},
                                      {"bg/Sprite/leaderLabel", 8019},
                                      {"bg/Sprite/numLabel", 8020},
                                      {"bg/Sprite/fightpowerLabel", 8021},
                                      {"bg/Sprite/rankLabel", 15304},
                                      {"check/Label", 8022},
                                      {"create-btn/Label", 13224},
                                      {"quxiao-btn/Label", 716},
                                      {"onekeyapply-btn/Label", 8024},
                                      {"applyjoin-btn/Label", 715},
                                      {"None/Label1", 13295},
                                      {"None/Label2", 13296}});
    if (m_input)
        m_input->placeholder = ask::text(hintText);
}

void XAddGuild::Show() {
    XGuildPage::Show();
    if (m_input)
        m_input->SetText("");
    SetSearchBtnState(true);
    DimButtons(GuildManager::SP().IsEnterGuild());
    // Requests still open are counted as answered. Otherwise a lost answer would leave m_listsCome
    // behind for good, and marks in m_applied would outlive the lists that should replace them.
    m_listsCome = m_listsAsked; // some may have been lost with the line
    AskForList();
}

void XAddGuild::Hide() {
    // The founding window exists only once it has been opened.
    if (m_createGuild)
        m_createGuild->Hide();
    XGuildPage::Hide();
}

void XAddGuild::Destroy() {
    // Ended first, so that no event reaches the page while its parts are being taken down.
    m_listening.End();
    m_createGuild = nullptr;
    XGuildPage::Destroy();
}

// --- The list ---

void XAddGuild::AskForList(const std::string& name) {
    // Counted before the request leaves, so the count is also the number of the newest request,
    // which m_applied stores.
    ++m_listsAsked;
    if (name.empty())
        GuildFunction::GetGuildList(0, allOfThem, 0);
    else
        GuildFunction::GuildSearch(name, 0, allOfThem);
}

void XAddGuild::OnClickPageItem(int, Arguments) {
    // A list may also come unasked. Then m_listsAsked is pulled up, so that m_listsCome never runs
    // ahead of it.
    m_listsAsked = std::max(m_listsAsked, ++m_listsCome);
    // Say he applies when 2 lists have been asked for and 1 has come: the mark stores 2. List 2
    // was asked for before he applied and can't know of it, so 2 < 2 keeps the mark. List 3 drops
    // it, and from then on applyState decides. This counts on answers coming in the order of the
    // requests.
    std::erase_if(m_applied, [this](const auto& applied) { return applied.second < m_listsCome; });
    RefreshGuildList();
}

void XAddGuild::OnGuildCheckUpdate(int box) {
    // The event carries the kind of the box that was tapped; other boxes don't concern this list.
    if (m_checkItem && box == static_cast<int>(m_checkItem->Kind()))
        RefreshGuildList();
}

std::vector<XAddGuild::Guild> XAddGuild::GetGuildList() const {
    bool needsRoom = m_checkItem && m_checkItem->IsCheck();
    std::vector<const Guild*> order;
    for (const Guild& guild : GuildManager::SP().Guilds()) {
        // While the box is ticked, a guild with 49 of 50 members stays and one with 50 of 50 is
        // left out.
        if (!needsRoom || guild.memeberNum < guild.maxMemeberNum)
            order.push_back(&guild);
    }
    // Pointers are sorted so that whole guilds needn't be moved about. The sort is stable, so
    // guilds of equal power keep the manager's order and don't swap places between refreshes.
    std::ranges::stable_sort(order, [](const Guild* a, const Guild* b) { return CompareByFightPower(*a, *b); });
    std::vector<Guild> guilds;
    guilds.reserve(order.size());
    for (const Guild* guild : order)
        guilds.push_back(*guild);
    return guilds;
}

void XAddGuild::RefreshGuildList() {
    // Must come before ShowEntries, whose rows are filled from m_guilds.
    m_guilds = GetGuildList();
    SetShown(_noneObj, m_guilds.empty());
    if (_uiGrid)
        ShowEntries(*_uiGrid, static_cast<int>(m_guilds.size()), true);
    DimButtons(GuildManager::SP().IsEnterGuild());
}

// They are for whoever has no guild. Others hear that from a tap, too.
void XAddGuild::DimButtons(bool areOff) {
    for (const auto& [object, picture] : {std::pair(m_createBtn.Get(), "button_dark"),
                                          {m_oneKeyBtn.Get(), "button_dark"},
                                          {m_applyBtn.Get(), "button_gold"}}) {
        // Only the picture changes. The buttons still take taps, and their handlers deal with a
        // player who has a guild.
        if (auto* button = object ? object->GetComponent<Button>() : nullptr)
            button->SetNormalPicture(areOff ? "button_off" : picture);
    }
}

void XAddGuild::FillRow(SceneObject* object, int, int entry) {
    GuildRow* row = RowAround(m_scrollItemList, object);
    // The list may ask for an entry outside the guilds, for instance when there are fewer of them
    // than rows.
    if (!row || entry < 0 || entry >= std::ssize(m_guilds))
        return;
    const Guild& guild = m_guilds[static_cast<size_t>(entry)];
    row->SetInfo(entry, guild);
    Mark(*row, guild);
}

void XAddGuild::Mark(GuildRow& row, const Guild& guild) {
    row.SetSelect(guild.guildID == m_chosen);
    // Either source is enough: the server's word in the last list, or an application made since
    // that list was asked for.
    row.setApplyState(guild.applyState == 1 || m_applied.contains(guild.guildID));
}

void XAddGuild::MarkRows() {
    for (const auto& row : m_scrollItemList) {
        // A row keeps its last index after the list has become shorter, so it may point past the
        // end.
        if (row->Index() < std::ssize(m_guilds))
            Mark(*row, m_guilds[static_cast<size_t>(row->Index())]);
    }
}

int XAddGuild::CurrGuild() const {
    auto chosen = std::ranges::find(m_guilds, m_chosen, &Guild::guildID);
    // Also -1 when the chosen guild has dropped out of the list, through the tick box or a search.
    // m_chosen stays, so the choice is back as soon as the guild is listed again.
    return m_chosen == 0 || chosen == m_guilds.end() ? -1 : static_cast<int>(chosen - m_guilds.begin());
}

void XAddGuild::ClickItem(int index) {
    if (index < 0 || index >= std::ssize(m_guilds))
        return;
    m_chosen = m_guilds[static_cast<size_t>(index)].guildID;
    MarkRows();
}

// --- Buttons ---

void XAddGuild::SetSearchBtnState(bool isSearch) {
    m_isSearch = isSearch;
    if (m_searchLabel)
        m_searchLabel->SetText(ask::text(isSearch ? searchText : backText));
}

void XAddGuild::OnClickSearchBtn(SceneObject*) {
    // The button has two duties. After a search it asks for all guilds again and turns back into
    // the search button.
    if (!m_isSearch) {
        AskForList();
        return SetSearchBtnState(true);
    }
    std::string name = m_input ? m_input->Text() : "";
    // The hint itself counts as nothing typed.
    if (name.empty() || name == ask::text(hintText))
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, nothingTypedText);
    XTreasureManager::SP().SetTexName(name); // scripts read it there
    AskForList(name);
    SetSearchBtnState(false);
}

void XAddGuild::OnClickApplyJoinBtn(SceneObject*) {
    if (CurrGuild() < 0)
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, noneChosenText);
    GuildFunction::JoinGuildApply(m_chosen);
    // The request has gone out already, even for a member of a guild; he just gets no mark for it.
    if (GuildManager::SP().IsEnterGuild())
        return;
    m_applied[m_chosen] = m_listsAsked;
    MarkRows();
}

void XAddGuild::OnClickOneKeyBtn(SceneObject*) {
    GuildFunction::OneKeyApply();
    if (GuildManager::SP().IsEnterGuild())
        return;
    // Marks the guilds listed now; those left out by the tick box or a search get no mark here.
    for (const Guild& guild : m_guilds)
        m_applied[guild.guildID] = m_listsAsked;
    MarkRows();
}

void XAddGuild::OnClickCreateBtn(SceneObject*) {
    if (GuildManager::SP().GetGuildInfo())
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, hasGuildText);
    if (m_createRoot)
        Made(m_createGuild, m_createRoot).Show();
}

DESCRIBE(XAddGuild) {
    CHILD(_uiGrid).At("scroll/Grid");
    CHILD(m_guildItem).At("guilditem");
    CHILD(m_searchBtn).At("search-btn");
    CHILD(m_searchLabel).At("search-btn/Label");
    CHILD(m_oneKeyBtn).At("onekeyapply-btn");
    CHILD(m_applyBtn).At("applyjoin-btn");
    CHILD(m_createBtn).At("create-btn");
    CHILD(m_checkBox).At("check");
    CHILD(m_input).At("inputlabel");
    CHILD(_noneObj).At("None");
    CHILD(m_createRoot).At("CreateGuild");
}

} // namespace client
