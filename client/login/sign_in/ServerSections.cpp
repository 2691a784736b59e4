// The list of servers in XUTLoginUI: cut into sections, newest servers recommended.
#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/login/sign_in/ServerStates.h"
#include "client/login/sign_in/XLoginServerGrid.h"
#include "client/login/sign_in/XUTLoginUI.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// Servers in one section. The labels of the sections count in the same steps.
constexpr int sectionSize = 10;
constexpr size_t newestRecommended = 4;

bool IsSame(const ServerParams& a, const ServerParams& b) {
    return a.id == b.id && a.orgid == b.orgid && a.spid == b.spid;
}

} // namespace

// The page opens once the list was fetched anew.
void XUTLoginUI::OnShowServerListPanel(bool isShown) {
    if (!isShown) {
        ShowServerList(false);
        return;
    }
    if (ServerList::All().empty()) { // the line tells what becomes of it
        SendEvent(EEvent::Notice_ShowIcon);
        return FetchAgain();
    }
    XLoginUI* view = LogicUI();
    // The list is shown by the callback, after the refresh, so the sections are cut from what was
    // fetched. Without a window the user name goes out empty.
    CoroutineManager::StartCoroutine(AppLoader::RefreshServerList(true, view ? view->GetUserName() : std::string(),
                                                                  {this, &XUTLoginUI::ShowServerList}));
}

void XUTLoginUI::ShowServerList(bool isShown) {
    SendEvent(EEvent::UI_Hide, EUIPanel::eReadTip);
    XLoginUI* view = LogicUI();
    if (!view)
        return;
    view->SetShowSelectServerPanel(isShown);
    if (!isShown)
        return;
    InitServerSections();
    int count = static_cast<int>(m_ServerSections.size());
    // Opens the last section: the one with the player's characters if there is one, otherwise the
    // recommended one. The static index is set too, so that the next tap knows which entry to dim.
    // With no servers this is -1, and UpdateServerPanel logs it and stops.
    m_selectedServerSection = XLoginServerGrid::preServerListGridIndex = count - 1;
    view->UpdateServerList(true, count, m_ServerSectionNames);
    view->SetSelectedServerListGrid(m_selectedServerSection);
    UpdateServerPanel(true, m_selectedServerSection);
}

void XUTLoginUI::AddSection(const std::string& name, std::vector<ServerParams> servers) {
    // The key is the number of names so far, so it must be taken before the name is added. That
    // keeps key and place in the list of names equal.
    m_ServerSections.emplace(static_cast<int>(m_ServerSectionNames.size()), std::move(servers));
    m_ServerSectionNames.push_back(name);
}

void XUTLoginUI::InitServerSections() {
    m_ServerSectionNames.clear();
    m_ServerSections.clear();
    m_TuiJianFu.clear();
    // Must come first: the newest servers are taken from the end, and the sections are cut in this
    // order.
    ServerList::SortByOpening();
    const std::vector<ServerParams>& servers = ServerList::All();
    if (servers.empty())
        return;
    for (const ServerParams& server : servers)
        Helper::LogFormat("{0}:{1},{2},{3}", server.id, server.Opentime(), server.name, server.orgid);

    // From the end backwards, so the newest stands in front, which GetServerTipType relies on. Of
    // 23 servers it takes the indexes 22, 21, 20 and 19.
    for (size_t i = servers.size(); i > 0 && m_TuiJianFu.size() < newestRecommended; --i)
        m_TuiJianFu.push_back(servers[i - 1]);
    if (!ServerParams::HaveTuiJianFuList.empty()) {
        for (size_t i = servers.size(); i > 0; --i) {
            const ServerParams& server = servers[i - 1];
            // Type 0 means not yet in m_TuiJianFu, so a server among the newest four isn't added
            // twice.
            if (GetServerTipType(server) == 0 &&
                IsFitForServers(server, ServerParams::HaveTuiJianFuList, ServerParams::HaveTuiJianFuSpid))
                m_TuiJianFu.push_back(server);
        }
    }

    std::vector<ServerParams> own;
    for (size_t start = 0; start < servers.size(); start += sectionSize) {
        auto first = servers.begin() + static_cast<ptrdiff_t>(start);
        // The last section may be short: with 23 servers it starts at 20 and takes 3, though its
        // label still runs from 21 to 30.
        auto end = first + static_cast<ptrdiff_t>(std::min<size_t>(sectionSize, servers.size() - start));
        AddSection(XStringManager::SP().Format(11485, start + 1, start + sectionSize), {first, end});
        std::copy_if(first, end, std::back_inserter(own), [](const ServerParams& server) {
            return IsFitForServers(server, ServerParams::HaveCharacterServerList,
                                   ServerParams::HaveCharacterServerSpids);
        });
    }
    // There is a front, because an empty list returned above. The section holds just the newest
    // server; the others in m_TuiJianFu get their badge in the sections where they stand.
    AddSection(ask::text(11483), {m_TuiJianFu.front()});
    if (!own.empty())
        AddSection(ask::text(11484), std::move(own));
}

void XUTLoginUI::UpdateServerPanel(bool isShown, int section) {
    auto found = m_ServerSections.find(section);
    if (found == m_ServerSections.end()) {
        Helper::Log("sectionIndex out");
        return;
    }
    XLoginUI* view = LogicUI();
    if (!view)
        return;
    const std::vector<ServerParams>& servers = found->second;
    // Makes the empty entries, which the loop below then finds by index and fills. The order can't
    // be turned round.
    view->UpdateServerPanel(isShown, section, static_cast<int>(servers.size()));
    if (!isShown)
        return;
    for (size_t i = 0; i < servers.size(); ++i)
        view->ShowServeDataByIndex(static_cast<int>(i), servers[i], GetServerTipType(servers[i]));
    view->SetSelectedServerByIndex(m_selectedServerIndex);
}

void XUTLoginUI::OnClickServerListGrid(int section) {
    // A tap on the open section keeps its entries and the chosen index.
    if (section == m_selectedServerSection)
        return;
    m_selectedServerSection = section;
    // The old index belongs to the section that was left and may lie beyond the end of this one.
    m_selectedServerIndex = 0;
    UpdateServerPanel(true, section);
}

void XUTLoginUI::OnClickServerGrid(int index) {
    m_selectedServerIndex = index;
    std::optional<ServerParams> chosen = GetServerParams(m_selectedServerSection, index);
    XLoginUI* view = LogicUI();
    if (!chosen || !view)
        return;
    m_CurParams = std::move(chosen);
    view->SetServerParam(*m_CurParams);
    // For a server that isn't open yet the page stays, so that another can be picked.
    if (m_CurParams->status != notOpenYet)
        view->CloseServerListPage();
}

// Falls back to the last server of the whole list when section or index don't exist, and gives
// none when there are no servers.
std::optional<ServerParams> XUTLoginUI::GetServerParams(int section, int index) const {
    auto found = m_ServerSections.find(section);
    if (found != m_ServerSections.end() && index >= 0 && static_cast<size_t>(index) < found->second.size())
        return found->second[static_cast<size_t>(index)];
    return ServerList::All().empty() ? std::nullopt : std::optional(ServerList::All().back());
}

bool XUTLoginUI::IsFitForServers(const ServerParams& server, const std::vector<int>& ids,
                                 const std::vector<std::string>& spids) {
    // Ids and spids are compared in pairs only when both lists are equally long. Otherwise the
    // spids can't be matched to the ids, and the id alone decides.
    bool hasPairs = ids.size() == spids.size();
    for (size_t i = 0; i < ids.size(); ++i) {
        if (ids[i] == server.orgid && (!hasPairs || spids[i] == server.spid))
            return true;
    }
    return false;
}

int XUTLoginUI::GetServerTipType(const ServerParams& server) const {
    auto found = std::ranges::find_if(m_TuiJianFu, [&](const ServerParams& other) { return IsSame(server, other); });
    // The place in m_TuiJianFu gives the type: 2 for its front, 1 for the rest of it, 0 for a
    // server that isn't in it.
    return found == m_TuiJianFu.end() ? 0 : found == m_TuiJianFu.begin() ? 2 : 1;
}

} // namespace client
