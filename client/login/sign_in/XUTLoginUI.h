// Signs the player in: asks the platform, or takes the typed account, keeps the chosen server, and hands both to
// LoginHandlerImpl. The servers are listed in sections of ten; the last two are those that are recommended, and those
// on which the account has characters.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/app/PlatformSDKInterface.h"
#include "client/core/Listening.h"
#include "client/login/sign_in/XLoginUI.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTLoginUI : public Controller<XLoginUI> {
    DESCRIBED(XUTLoginUI, XUICtrlTemplate)

public:
    XUTLoginUI();

    void Init() override;
    void Reset() override;
    bool Show() override;
    bool OnBackKey() override; // as the cross of the list of servers

    // --- The list of servers ---
    void OnShowServerListPanel(bool isShown);
    void ShowServerList(bool isShown);
    void InitServerSections();
    void UpdateServerPanel(bool isShown, int section);
    void OnClickServerGrid(int index);
    void OnClickServerListGrid(int section);
    // The last server of all when there is no such one; none without any.
    std::optional<ServerParams> GetServerParams(int section, int index) const;
    // Whether a list of ids, and beside it those of the platform, means this server.
    static bool IsFitForServers(const ServerParams& server, const std::vector<int>& ids,
                                const std::vector<std::string>& spids);
    // 2 the newest, 1 recommended, 0 all others.
    int GetServerTipType(const ServerParams& server) const;

private:
    void OnLogin_CameraActionFinished();
    void OnRefreshPage();
    void RefreshLoginPage();
    void FetchServers();
    void FetchAgain();
    void OnServersFetched();
    void OnLoadLastAccountInfo();
    void RefreshCurParams(int orgId, const std::string& spid);
    void OnClickLoginAccount();
    void LogIn(const ServerParams& server, const std::string& account);

    void OnLoginSuc(const PlatformLoginResult& result);
    void OnInitSuc();
    void OnSdkLogout();
    void OnSdkMessageBoxLogout();

    void AddSection(const std::string& name, std::vector<ServerParams> servers);

    Listening m_listening;
    int m_lastServerStatus = 0;
    int m_selectedServerSection = 0;
    int m_selectedServerIndex = 0;
    std::string m_lastLoginServerName;
    std::map<int, std::vector<ServerParams>> m_ServerSections;
    std::vector<std::string> m_ServerSectionNames;
    std::vector<ServerParams> m_TuiJianFu; // recommended, the newest first
    std::optional<ServerParams> m_CurParams;
    bool m_isFetching = false; // the list of servers
};

} // namespace client
