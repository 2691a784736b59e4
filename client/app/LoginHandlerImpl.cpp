#include "client/app/LoginHandlerImpl.h"

#include "client/app/LogicApp.h"
#include "client/app/PlatformSDKCallback.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/StringTable.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/net/NetSession.h"
#include "client/resources/start/AppLoader.h"
#include "client/resources/update/UpdateManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/Define.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/windows/waiting/XReadTip.h"
#include "client/ui/XUIManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Logic.h"
#include "protocol/ScriptMiscSystem.h"

namespace client {

namespace {

constexpr const char* accountKey = "AccountName";
constexpr const char* serverKey = "ServerId";
constexpr const char* homeServerKey = "OrgServerId";
constexpr const char* platformServerKey = "Spid";

constexpr float poll = 0.2f;      // seconds
constexpr double loginLimit = 30; // seconds until a silent server is given up
constexpr double lowDeviceMore = 5;
constexpr int automaticTries = 2;  // after that the player is asked
constexpr int checksBeforeTry = 6; // seconds

constexpr int loginErrors = 800; // texts: this and the error's number
constexpr int characterErrors = 680;
constexpr int passwordError = 12493;
constexpr int connectionLost = 431;

const Turn g_init(WorldReady::LoginHandlerImpl, [] { LoginHandlerImpl::SP().Init(); });
const Turn g_stop(ToLogin::LoginHandlerImpl, [] { LoginHandlerImpl::SP().StopAll(); });

// For the tools that list what nobody hears.
[[maybe_unused]] const bool g_isNoted = (LoginHandler::NoteOverridden<LoginHandlerImpl>(), true);

void ShowWaiting(bool isShown) {
    SendEvent(isShown ? EEvent::UI_Show : EEvent::UI_Hide, EUIPanel::eReadTip);
}

void RestartAccount() {
    XLogicWorld::SP().ReStartAccount();
}

XNetworkManager& Network() {
    return *XLogicWorld::SP().NetManager;
}

} // namespace

void LoginHandlerImpl::Init() {
    Network().Register(SystemId(),
                       [this](const std::shared_ptr<ByteBuffer>& packet, uint8_t sType) { onMessage(packet, sType); });
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &LoginHandlerImpl::StartNormalSession}, {EEvent::Network_SessionStart});
    events.AddHandler({this, &LoginHandlerImpl::ConnectErrorCallBack},
                      {EEvent::Network_ConnectError, EEvent::Network_DisConnected});
    events.AddHandler({this, &LoginHandlerImpl::SessionCheck}, {EEvent::Network_SessionCheck});
}

// --- Login ---

void LoginHandlerImpl::Login() {
    SaveLogin();
    IsNewAccount = false;
    StopRoutines();
    m_login = CoroutineManager::StartCoroutine(LogIn());
}

void LoginHandlerImpl::SaveLogin() {
    XSharedPrefs::SaveString(accountKey, AccountName);
    XSharedPrefs::SaveInt(serverKey, ServerID);
    XSharedPrefs::SaveInt(homeServerKey, OrgSerID);
    XSharedPrefs::SaveString(platformServerKey, ServerSpid);
}

const LoginHandlerImpl::Actor* LoginHandlerImpl::FindActor() const {
    auto found = std::find_if(ActorList.begin(), ActorList.end(),
                              [this](const Actor& actor) { return actor.actorid == ActorID; });
    return found == ActorList.end() ? nullptr : &*found;
}

Routine LoginHandlerImpl::LogIn() {
    XLogicWorld& world = XLogicWorld::SP();
    if (ServerIP != m_lastServerIP)
        HasLogined = false;
    m_connectFail = m_reconectResp = m_hasNewList = false;
    m_refusal.clear();
    if (const Actor* actor = FindActor()) {
        LoginActorname = actor->actorName;
        ActorLevel = actor->level;
    }
    if (Network().CanSession()) {
        Network().DisconnectServer(false);
        ActorList.clear();
        co_await Seconds(poll);
    }
    Helper::LogFormat("-----start connect server: {0}-{1}", ServerID, ServerIP);
    ShowWaiting(true);
    double start = Frame::RealTime();
    double limit = loginLimit + (LogicApp::IsLowDevice ? lowDeviceMore : 0);
    Network().ConnectServer(ServerIP, Port);
    for (;;) {
        co_await Seconds(poll);
        if (world.HasEnterGameScene)
            co_return;
        if (m_hasNewList && !m_connectFail && XUIManager::SP().IsShow(EUIPanel::eChooseCharacterUI)) {
            // Who was about to enter the world when the line broke, goes on with it.
            if (world.Readying)
                XEventManager::SP().QueueEvent(EEvent::Login_EnterGame, false);
            else
                ShowWaiting(false);
            co_return;
        }
        if (!m_refusal.empty()) {
            FailLogin(m_refusal);
            co_return;
        }
        if (m_connectFail) {
            OnConnectFail();
            co_return;
        }
        if (!m_reconectResp && Frame::RealTime() - start >= limit) {
            FailLogin(StringTable::STR_93);
            co_return;
        }
    }
}

void LoginHandlerImpl::OnConnectFail() {
    if (!Network().IsConnect())
        Helper::Log("!XLogicWorld.SP.NetManager.IsConnect");
    if (!Network().CanSession())
        Helper::Log("!XLogicWorld.SP.NetManager.CanSession");
    FailLogin(HasLogined ? StringTable::STR_90 : StringTable::STR_13);
}

void LoginHandlerImpl::FailLogin(const std::string& text) {
    ShowWaiting(false);
    Network().DisconnectServer(false);
    XLogicWorld& world = XLogicWorld::SP();
    if (!world.IsInLoginScene())
        world.BackLogin();
    world.TellAtLogin(text);
}

void LoginHandlerImpl::OnClickLogin() {
    PlatformSDKInterface::Instance().GetParamInfo(PlatformSDKInterface::PARAM_POST_PHONEINFO, {"upload_type", "url"},
                                                  {"login", AppLoader::PLATFORM_AUTH_URL});
}

void LoginHandlerImpl::StopRoutines() {
    m_login.Stop();
    m_reconnect.Stop();
}

void LoginHandlerImpl::StopAll() {
    if (Reconnecting())
        ShowWaiting(false);
    StopRoutines();
    IsCrossServer = XLogicWorld::SP().IsSwitchRole = false;
    m_tryTimes = 0;
}

void LoginHandlerImpl::OnClearAccount() {
    AccountID = ActorID = 0;
    Port = ServerID = ServerRawID = ActorLevel = 0;
    ServerIP = "0.0.0.0";
    GuildName.clear();
    AccountName.clear();
    SdkUsername.clear();
    LoginActorname.clear();
}

// --- The connection ---

void LoginHandlerImpl::StartNormalSession(int, Arguments) {
    m_tryTimes = 0;
    XLogicWorld& world = XLogicWorld::SP();
    if (world.HasEnterGameScene && !IsCrossServer) {
        Helper::LogFormat("-----restart normal session, accountID:{0}, actorID: {1}", AccountID, ActorID);
        LoginFunction::cReconnect(AccountID, ActorID, m_serverSessionKey, ExamineFlag);
        return;
    }
    if (world.HasEnterGameScene) {
        Helper::LogFormat("-----cross, account:{0}, serverID: {1},serverRawID: {2}", AccountName, ServerID,
                          ServerRawID);
    } else {
        XReadTip::WaitCallbackEvent = [this] {
            if (!ActorList.empty())
                m_reconectResp = true;
        };
        std::optional<PlatformPhoneInfoResult> phone = PlatformSDKCallback::GetPhoneInfo();
        GamePackName = phone ? phone->packName : "ignore";
        GameChannelID = phone ? phone->channelID : "ignore";
        Helper::LogFormat("-----start normal session, account:{0}, serverID: {1}", AccountName, ServerID);
    }
    SendCheckPassword();
}

void LoginHandlerImpl::SendCheckPassword() {
    LoginFunction::CheckPassword(AccountName, Password, ServerID, ServerRawID, "", "", "", RegisterAdCode, GamePackName,
                                 GameChannelID);
}

void LoginHandlerImpl::StartConnectCorutine() {
    StopRoutines();
    m_reconnect = CoroutineManager::StartCoroutine(Reconnect());
}

Routine LoginHandlerImpl::Reconnect() {
    m_reconectResp = m_connectFail = false;
    Helper::LogFormat("-----reconnect server, try count:{0}", m_tryTimes);
    ++m_tryTimes;
    if (XLogicWorld::SP().HasEnterGameScene)
        ask::haltMainPlayer();
    ShowWaiting(true);
    // The first attempts give the network time to come back; later ones only wait while there is none.
    for (int checks = 0; checks < checksBeforeTry && (!MobileUtil::NetAvailable() || m_tryTimes <= automaticTries);
         ++checks)
        co_await Seconds(1);
    double start = Frame::RealTime();
    Network().ConnectServer(ServerIP, Port);
    co_await Until([this, start] { return m_reconectResp || Frame::RealTime() - start >= Define::TINY_RESPONSE_TIME; });
    ShowWaiting(false);
}

void LoginHandlerImpl::ConnectErrorCallBack(int evt, Arguments) {
    Helper::LogFormat("ConnectErrorCallBack evt={0}", evt);
    m_reconectResp = m_connectFail = true;
    XLogicWorld& world = XLogicWorld::SP();
    bool isLoggingIn = m_login.IsRunning() && !world.HasEnterGameScene;
    if (isLoggingIn || world.IsInLoginScene())
        return; // the login tells the player itself
    if (world.IsInSelCharScene()) {
        world.BackLogin();
        world.TellAtLogin(ask::text(connectionLost));
    } else if (m_tryTimes >= automaticTries) {
        TellInBox(ask::text(connectionLost), {this, &LoginHandlerImpl::StartConnectCorutine});
    } else {
        StartConnectCorutine();
    }
}

void LoginHandlerImpl::SessionCheck(int, Arguments args) {
    if (!args.empty() && args[0].To<bool>().value_or(false))
        return; // the session ends anyway
    ++m_pulseCount;
    if (!XLogicWorld::SP().HasEnterGameScene) {
        Helper::Log("-----NetSession not enter game SessionCheck");
        return;
    }
    if (m_pulseCount >= 3) {
        m_pulseCount = 0;
        ShowWaiting(false);
        TellInBox(StringTable::STR_26, &RestartAccount);
        return;
    }
    if (NetSession::Instance().IsAlive()) {
        Helper::Log("-----NetSession heart beat-0");
        if (!ask::isInFightArea() && m_pulseCount < 2)
            return;
        m_pulseCount = 0;
        StartConnectCorutine();
        return;
    }
    m_pulseCount = 0;
    if (!Reconnecting())
        StartConnectCorutine();
}

// --- What the server says ---

void LoginHandlerImpl::HandleLoginError(const SLoginLoginError& message) {
    m_reconectResp = true;
    m_tryTimes = 0;
    if (XLogicWorld::SP().Readying) {
        ActorID = 0;
        SendEvent(EEvent::Login_CreateActorRep, uint32_t(0));
    }
    Helper::LogFormat("HandleLoginError, ErrorCode: {0}", message.errorCode);
    ShowWaiting(false);
    Refuse(ask::text(loginErrors + message.errorCode));
}

// While a login is under way, it ends with this as its only box.
void LoginHandlerImpl::Refuse(const std::string& reason) {
    if (m_login.IsRunning())
        m_refusal = reason;
    else
        TellInBox(reason);
}

void LoginHandlerImpl::HandleRetActors(const SLoginRetActors& message) {
    Helper::LogFormat("HandleRetActors, listcount: {0}", message.actorList.size());
    XLogicWorld& world = XLogicWorld::SP();
    if (world.IsInLoginScene() && !Reconnecting())
        return; // he has gone back since he asked
    if (std::exchange(IsCrossServer, false)) {
        Helper::Log("CrossSever skip handleActors");
        world.ClearWorld();
        LogicFunction::Login(AccountID, ActorID, 0);
        return;
    }
    if (std::exchange(world.IsSwitchRole, false))
        world.ClearWorld();
    m_reconectResp = m_hasNewList = true;
    AccountID = message.accoundId;
    ActorList.assign(message.actorList.begin(), message.actorList.end());
    PriorityJob = message.priorityJob;
    LastActorIndex = message.lastActorIndex;
    if (!world.Readying)
        IsNewActor = false;
    world.LoadCharsScene();
    UploadDeviceInfo();
    IsLogINGame = !AppLoader::IsChinese();
}

void LoginHandlerImpl::UploadDeviceInfo() {
    PlatformPhoneInfoResult phone = PlatformSDKCallback::GetPhoneInfo().value_or(PlatformPhoneInfoResult::Unknown());
    const UpdateManager* update = UpdateManager::Instance();
    Helper::Log("registerAdCode :  " + RegisterAdCode);
    LoginFunction::UploadDeviceInfo(
        FormatText("{0}|{1}|{2}|{3}|{4}|{5}|{6}|{7}|{8}|{9}|{10}|{11}|{12}|{13}", phone.ip, phone.mac, phone.model,
                   phone.brand, RegisterAdCode, AppLoader::m_defaultSpid, phone.imei, phone.sdkAppId,
                   update ? update->internalApkVersion() : "", update ? update->serverApkVersion() : "", phone.packName,
                   phone.channelID, phone.sdkAppId, phone.isIos));
}

void LoginHandlerImpl::HandleRetCheckPassword(const SLoginRetCheckPassword& message) {
    if (message.retCode == 0)
        return;
    m_reconectResp = true;
    Helper::LogFormat("HandleRetCheckPassword, retCode: {0}", message.retCode);
    Refuse(ask::text(passwordError) + std::to_string(message.retCode));
}

void LoginHandlerImpl::HandleRetCreateActor(const SLoginRetCreateActor& message) {
    Helper::LogFormat("HandleRetCreateActor, actorId: {0}", message.actorId);
    if (message.errorCode != 0) {
        TellInBox(ask::text(characterErrors + message.errorCode));
        ActorID = 0;
    } else {
        ActorID = message.actorId;
        IsNewActor = true;
        LoginActorname = CreateActorName;
        PlatformExtraGameData report = Report(PlatformExtraGameData::TYPE_CREATE_ROLE);
        report.roleLevel = "1";
        report.moneyNum = 0;
        PlatformSDKInterface::Instance().SubmitGameData(report);
    }
    SendEvent(EEvent::Login_CreateActorRep, message.actorId);
}

void LoginHandlerImpl::HandleDelActor(const SLoginDelActor& message) {
    if (message.errorCode != 0) {
        TellInBox(ask::text(characterErrors + message.errorCode));
        return;
    }
    Helper::LogFormat("HandleDelActor, actorid: {0}", message.actorid);
    std::erase_if(ActorList, [&](const Actor& actor) { return actor.actorid == message.actorid; });
    SendEvent(EEvent::Login_DeleteCharacterRet, uint8_t(0));
}

void LoginHandlerImpl::HandleRetRandName(const SLoginRetRandName& message) {
    std::string name(message.name);
    Helper::Log("HandleRetRandName, name: " + name);
    if (message.errorCode != 0) {
        Helper::LogFormat("HandleRetRandName, errorCode: {0}", message.errorCode);
        name.clear();
    } else {
        LoginActorname = name;
    }
    SendEvent(EEvent::CharOper_RandomNameRet, name);
}

void LoginHandlerImpl::HandleLoginRetKey(const SLoginLoginRetKey& message) {
    m_pulseCount = m_tryTimes = 0;
    m_reconectResp = HasLogined = true;
    m_serverSessionKey = message.loginKey;
    m_lastServerIP = ServerIP;
    GuildName.clear();
    Helper::Log("登录成功");
    const Actor* actor = FindActor();
    if (actor)
        LoginActorname = actor->actorName;
    ask::mainPlayerLogsIn();
    ScriptMiscSystemFunction::GetStoryData();
    if (actor && !std::exchange(IsActorLogin, true)) {
        PlatformExtraGameData report = Report(PlatformExtraGameData::TYPE_ENTER_GAME);
        report.roleLevel = std::to_string(actor->level);
        PlatformSDKInterface::Instance().SubmitGameData(report);
    }
}

void LoginHandlerImpl::HandleShowMessage(const SLoginShowMessage& message) {
    if (message.msgType == 0 && !message.message.empty())
        TellInBox(std::string(message.message), &RestartAccount);
}

void LoginHandlerImpl::HandlesReconnect(const SLoginsReconnect& message) {
    m_reconectResp = true;
    m_tryTimes = 0;
    if (message.nRet == 0) {
        Helper::Log("-------reconnect OK");
        return;
    }
    if (message.nRet > 2)
        return;
    Helper::Log(message.nRet == 1 ? "-------the player is offline" : "-------reconnect key is invalid");
    TellInBox(StringTable::STR_92, &RestartAccount);
}

// --- What the platform is told ---

PlatformExtraGameData LoginHandlerImpl::Report(int type) const {
    PlatformExtraGameData report;
    report.dataType = type;
    report.roleID = std::to_string(ActorID);
    report.roleName = LoginActorname;
    report.roleLevel = std::to_string(ActorLevel);
    report.serverID = ServerID;
    report.serverName = ServerName;
    report.moneyNum = ActorRechangeMoney;
    return report;
}

void LoginHandlerImpl::ChangeActor() {
    PlatformExtraGameData report = Report(PlatformExtraGameData::TYPE_CHANGE_ACTOR);
    report.partyName = GuildName;
    PlatformSDKInterface::Instance().SubmitGameData(report);
}

void LoginHandlerImpl::ChangeAccount() {
    if (!AccountName.empty())
        PlatformSDKInterface::Instance().SubmitGameData(Report(PlatformExtraGameData::TYPE_CHANGE_ACCOUNTS));
}

void LoginHandlerImpl::BeforLogout(bool b) {
    if (!std::exchange(HasExitGameLog, true)) {
        PlatformExtraGameData report = Report(PlatformExtraGameData::TYPE_EXIT_GAME);
        report.partyName = GuildName;
        PlatformSDKInterface::Instance().SubmitGameData(report);
    }
    if (b && !std::exchange(HasExitGameLog2, true))
        PlatformSDKInterface::Instance().SDKExit();
}

// --- The last login ---

std::string LoginHandlerImpl::GetAccountNameLoginAtLastTime() {
    return XSharedPrefs::GetString(accountKey);
}

std::string LoginHandlerImpl::GetServerSpidLoginAtLastTime() {
    return XSharedPrefs::GetString(platformServerKey);
}

int LoginHandlerImpl::GetOrgSerIdLoginAtLastTime() {
    int home = XSharedPrefs::GetInt(homeServerKey, -1);
    return home != -1 ? home : XSharedPrefs::GetInt(serverKey, 0);
}

void LoginHandlerImpl::SaveAccountNameLoginAtLastTime(const std::string& accountName) {
    if (!accountName.empty())
        XSharedPrefs::SaveString(accountKey, accountName);
}

DESCRIBE(LoginHandlerImpl) {
    METHOD(Sp);
    FIELD(AccountID);
    FIELD(AccountName);
    FIELD(SdkUsername);
    FIELD(RegisterAdCode);
    FIELD(IsNewAccount);
    FIELD(IsBindIdplayer);
    FIELD(ServerIP);
    FIELD(Port);
    FIELD(ServerID);
    FIELD(OrgSerID);
    FIELD(ServerSpid);
    FIELD(ServerName);
    FIELD(ServerRawID);
    FIELD(ServerRawIP);
    FIELD(ServerRawPort);
    FIELD(ExamineFlag);
    FIELD(IsCrossServer);
    self.Property<&LoginHandlerImpl::ActorArray>("ActorList");
    METHOD(ActorArray);
    self.Property<&LoginHandlerImpl::Reconnecting>("Reconnecting");
    FIELD(ActorID);
    FIELD(LoginActorname);
    FIELD(GuildName);
    FIELD(ActorLevel);
    FIELD(ActorRechangeMoney);
    FIELD(PriorityJob);
    FIELD(LastActorIndex);
    FIELD(IsNewActor);
    FIELD(IsActorLogin);
    FIELD(CreateActorName);
    FIELD(GamePackName);
    FIELD(GameChannelID);
    FIELD(CheckCode);
    FIELD(HasLogined);
    FIELD(IsLogINGame);
    FIELD(IsOpenKoreanGift);
    FIELD(IsShowSocial);
    FIELD(IsOpenFiveStar);
    FIELD(IsThreePayMent);
    FIELD(JoinedCommunityGuid);
    FIELD(PostedArticleArticleid);
    FIELD(PostedCommentMenuid);
    METHOD(Login);
    METHOD(OnClickLogin);
    METHOD(StartConnectCorutine);
    METHOD(OnClearAccount);
    METHOD(ChangeActor);
    METHOD(ChangeAccount);
    METHOD(BeforLogout);
    self.Function("ChangeNightPush", [](bool) {}); // scripts tell it, but no messages come at night
    METHOD(GetAccountNameLoginAtLastTime);
    METHOD(GetServerSpidLoginAtLastTime);
    METHOD(GetOrgSerIdLoginAtLastTime);
    METHOD(SaveAccountNameLoginAtLastTime);
}

} // namespace client
