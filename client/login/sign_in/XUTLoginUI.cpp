#include "client/login/sign_in/XUTLoginUI.h"

#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKCallback.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/Window.h"
#include "client/world/entities/XCharStateMove.h"
#include "tables/XCfgGameParam.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTLoginUI, XLoginUI> g_window(EUIPanel::eLoginUI, EUIAnchor::eCenter);

constexpr int monsterMoveParameter = 116;

} // namespace

XUTLoginUI::XUTLoginUI() {
    RegEventAgent_CheckCreated(EEvent::Login_CameraActionFinished,
                               Unpacked(this, &XUTLoginUI::OnLogin_CameraActionFinished));
}

void XUTLoginUI::Init() {
    m_listening.Add(Unpacked(this, &XUTLoginUI::OnShowServerListPanel), {EEvent::ServerList_ShowPanel});
    m_listening.Add(Unpacked(this, &XUTLoginUI::OnClickServerGrid), {EEvent::ServerList_SelectServer});
    m_listening.Add(Unpacked(this, &XUTLoginUI::OnClickServerListGrid), {EEvent::ServerList_SelectServerSection});
    m_listening.Add(Unpacked(this, &XUTLoginUI::OnClickLoginAccount), {EEvent::Login_LoginAccount});
    m_listening.Add(Unpacked(this, &XUTLoginUI::OnRefreshPage), {EEvent::Login_ShowUi});
    m_listening.Add(Unpacked(this, &XUTLoginUI::OnServersFetched), {EEvent::ServerList_LastAccount_Loaded});

    PlatformSDKCallback::InitCallback();
    PlatformSDKInterface& platform = PlatformSDKInterface::Instance();
    platform.OnLoginSuc = {this, &XUTLoginUI::OnLoginSuc};
    platform.OnInitSuc = {this, &XUTLoginUI::OnInitSuc};
    platform.OnLogout = {this, &XUTLoginUI::OnSdkLogout};
    platform.OnMessageBoxLogout = {this, &XUTLoginUI::OnSdkMessageBoxLogout};

    if (const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(monsterMoveParameter))
        XCharStateMove::MonssterMove = parameter->Value();
}

void XUTLoginUI::Reset() {
    m_listening.End();
    m_isFetching = false; // nobody hears of it any more
    XUICtrlTemplate::Reset();
}

bool XUTLoginUI::Show() {
    if (!XLoginUI::UsesPlatform()) // its answer brings the list
        FetchServers();
    return XUICtrlTemplate::Show();
}

bool XUTLoginUI::OnBackKey() {
    XLoginUI* view = LogicUI();
    if (!view || !view->ServerPanel->IsActive())
        return false;
    view->OnClickBackLoginPage();
    return true;
}

void XUTLoginUI::FetchServers() {
    m_isFetching = true;
    CoroutineManager::StartCoroutine(AppLoader::LoadServerList());
    if (XLoginUI* view = LogicUI(); view && ServerList::All().empty())
        view->SetNullServerParam(true);
}

// --- The login page ---

void XUTLoginUI::OnLogin_CameraActionFinished() {
    if (XLoginUI* view = LogicUI())
        view->ShowLoginLogo();
}

void XUTLoginUI::OnRefreshPage() {
    Helper::Log("refresh the login page");
    RefreshLoginPage();
}

void XUTLoginUI::RefreshLoginPage() {
    XLoginUI* view = LogicUI();
    if (view)
        view->SetLoginPartEnabled(true);
    OnLoadLastAccountInfo();
    std::string account = LoginHandlerImpl::GetAccountNameLoginAtLastTime();
    if (account.empty())
        LoginHandlerImpl::SP().IsNewAccount = true;
    if (view) {
        view->SetUserName(account);
        view->SetShowSelectServerPanel(false);
        view->RefreshLoginShow();
    }
    if (GlobalData::noticeUI_Flag)
        SendEvent(XLogicWorld::IsExamineServer() ? EEvent::UI_Hide : EEvent::UI_Show, EUIPanel::eNoticeUI);
}

void XUTLoginUI::FetchAgain() {
    if (!m_isFetching)
        FetchServers();
}

// Or not, when the list can't be had.
void XUTLoginUI::OnServersFetched() {
    m_isFetching = false;
    OnLoadLastAccountInfo();
}

void XUTLoginUI::OnLoadLastAccountInfo() {
    RefreshCurParams(LoginHandlerImpl::GetOrgSerIdLoginAtLastTime(), LoginHandlerImpl::GetServerSpidLoginAtLastTime());
}

void XUTLoginUI::RefreshCurParams(int orgId, const std::string& spid) {
    XLoginUI* view = LogicUI();
    const std::vector<ServerParams>& servers = ServerList::All();
    if (servers.empty()) {
        if (view)
            view->SetNullServerParam(m_isFetching);
        return;
    }
    auto isLast = [&](const ServerParams& server) {
        return server.orgid == orgId && (spid.empty() || server.spid == spid);
    };
    auto last = orgId != 0 ? std::ranges::find_if(servers, isLast) : servers.end();
    if (last != servers.end()) {
        m_lastLoginServerName = last->name;
        m_lastServerStatus = last->status;
    }
    m_CurParams = last != servers.end() && !last->name.empty() ? *last : servers.back();
    if (view)
        view->SetServerParam(*m_CurParams);
}

void XUTLoginUI::OnClickLoginAccount() {
    bool usesPlatform = XLoginUI::UsesPlatform();
    if (usesPlatform && !XLogicWorld::SP().HasSdkLogin) {
        PlatformSDKInterface::Instance().Login();
        return;
    }
    if (!m_CurParams)
        return FetchAgain();
    if (m_CurParams->status != 0) {
        constexpr int maintained = 3;
        TellInBox(ask::text(m_CurParams->status == maintained ? 15317 : 11409));
        return;
    }
    XLoginUI* view = LogicUI();
    std::string account = usesPlatform || !view ? LoginHandlerImpl::SP().AccountName : view->GetUserName();
    if (account.empty())
        TellInBox(ask::text(6089));
    else
        LogIn(*m_CurParams, account);
}

void XUTLoginUI::LogIn(const ServerParams& server, const std::string& account) {
    LoginHandlerImpl& login = LoginHandlerImpl::SP();
    login.AccountName = account;
    if (XLoginUI* view = LogicUI())
        login.Password = view->GetPassword();
    login.ServerIP = login.ServerRawIP = server.ip;
    login.Port = login.ServerRawPort = server.port;
    login.ServerName = server.name;
    login.ServerID = login.ServerRawID = server.id;
    login.OrgSerID = server.orgid;
    login.ServerSpid = server.spid;
    login.ExamineFlag = server.examine != 0;
    if (!server.spid.empty() && server.spid != AppLoader::m_defaultSpid) {
        Helper::LogFormat("spid {0} becomes {1}", AppLoader::m_defaultSpid, server.spid);
        AppLoader::m_defaultSpid = server.spid;
    }
    login.Login();
}

// --- What the platform answers ---

void XUTLoginUI::OnLoginSuc(const PlatformLoginResult& result) {
    Helper::LogFormat("OnLoginSuc isSuc:{0}, isSwitchAccount:{1}, userID:{2}, sdkUserID:{3}, spid:{4}", result.isSuc,
                      result.isSwitchAccount, result.userID, result.sdkUserID, result.spid);
    XLogicWorld& world = XLogicWorld::SP();
    world.HasSdkLogin = result.isSuc;
    if (result.isSuc) {
        LoginHandlerImpl& login = LoginHandlerImpl::SP();
        login.AccountName = result.username;
        login.SdkUsername = result.sdkUsername;
        login.RegisterAdCode = result.tpUid;
        LoginHandlerImpl::SaveAccountNameLoginAtLastTime(login.AccountName);
        if (!result.spid.empty() && result.spid != AppLoader::m_PlatformSpids) {
            Helper::LogFormat("the platform's spid was {0}", AppLoader::m_PlatformSpids);
            AppLoader::m_PlatformSpids = result.spid;
            SendEvent(EEvent::Platform_Suc_GetSpid);
        }
        FetchServers();
    }
    if (world.IsInLoginScene())
        SendEvent(EEvent::Login_ShowUi);
    else
        world.ReStartAccount();
    if (!result.isSuc)
        Helper::Log("OnLoginSuc fail");
}

void XUTLoginUI::OnInitSuc() {
    Helper::Log("OnInitSuc");
}

void XUTLoginUI::OnSdkLogout() {
    Helper::Log("OnRealLogout");
    XLogicWorld::SP().IsRequestSdkLogout = false;
    XLogicWorld::SP().RealExit();
}

void XUTLoginUI::OnSdkMessageBoxLogout() {
    Helper::Log("OnMessageBoxLogout");
    XLogicWorld::SP().IsRequestSdkLogout = false;
    XLogicWorld::SP().OnMessageBoxLogout();
}

DESCRIBE(XUTLoginUI) {}

} // namespace client
