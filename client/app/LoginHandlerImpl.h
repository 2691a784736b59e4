// The conversation with the game server's gate: signs in, reconnects, follows the player to another server, and keeps
// account, server and characters of the current login. Its windows fill in what the player chose and call Login.
//
// Only one login or reconnect is under way at a time; a new one ends the one before.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "client/net/ServerParams.h"
#include "engine/objects/Routine.h"
#include "protocol/Login.h"

namespace client {

struct PlatformExtraGameData;

class LoginHandlerImpl : public XSingleton<LoginHandlerImpl>, public LoginHandler {
    DESCRIBED(LoginHandlerImpl, Object)

public:
    using Actor = SLoginRetActors::actorList_t;

    // --- The account ---
    uint32_t AccountID = 0;
    std::string AccountName;
    std::string Password; // never told to scripts or the log
    std::string SdkUsername;
    std::string RegisterAdCode;
    bool IsNewAccount = false;
    bool IsBindIdplayer = false;

    // --- The server that connections go to, and behind "Raw" the one that the player chose ---
    std::string ServerIP = "0.0.0.0";
    int Port = 0;
    int ServerID = 0;
    int OrgSerID = 0; // what a merged server was before
    std::string ServerSpid, ServerName;
    int ServerRawID = 0;
    std::string ServerRawIP = "0.0.0.0";
    int ServerRawPort = 0;
    bool ExamineFlag = false;   // it is a review server
    bool IsCrossServer = false; // the player is on the way to another server
    ServerInfo CharServerInfo, GameServerInfo;

    // --- The characters ---
    std::vector<Actor> ActorList;
    const std::vector<Actor>& ActorArray() const { return ActorList; }
    uint32_t ActorID = 0; // the chosen one; 0 is none
    std::string LoginActorname, GuildName;
    int ActorLevel = 0;
    int ActorRechangeMoney = 0;
    int PriorityJob = 1;
    int LastActorIndex = 0;
    bool IsNewActor = false;
    bool IsActorLogin = false;                 // his entering was reported
    static inline std::string CreateActorName; // that the server was asked for last

    // --- For windows and scripts ---
    std::string GamePackName, GameChannelID;
    uint32_t CheckCode = 0;
    bool HasLogined = false; // on the current server
    bool IsLogINGame = false;
    bool IsOpenKoreanGift = false, IsShowSocial = false, IsOpenFiveStar = false, IsThreePayMent = false;
    int JoinedCommunityGuid = 0, PostedArticleArticleid = 0, PostedCommentMenuid = 0;
    bool HasExitGameLog = false, HasExitGameLog2 = false;

    void Init();

    void Login();
    void OnClickLogin();
    // A login or a reconnect is under way.
    bool Reconnecting() const { return m_login.IsRunning() || m_reconnect.IsRunning(); }
    void StartConnectCorutine();
    // Ends whatever could still sign the player in.
    void StopAll();

    void OnClearAccount();
    // What the platform is told.
    void ChangeActor();
    void ChangeAccount();
    void BeforLogout(bool b);
    PlatformExtraGameData Report(int type) const; // of the chosen character
    void ChangeNightPush(bool) {}

    // --- The last login ---
    static std::string GetAccountNameLoginAtLastTime();
    static std::string GetServerSpidLoginAtLastTime();
    static int GetOrgSerIdLoginAtLastTime();
    static void SaveAccountNameLoginAtLastTime(const std::string& accountName);

    // --- Events of the connection ---
    void StartNormalSession(int evt, Arguments args);
    void ConnectErrorCallBack(int evt, Arguments args);
    void SessionCheck(int evt, Arguments args);
    void OnConnectFail();

    // --- What the server says ---
    void HandleLoginError(const SLoginLoginError& message) override;
    void HandleRetActors(const SLoginRetActors& message) override;
    void HandleRetCreateActor(const SLoginRetCreateActor& message) override;
    void HandleDelActor(const SLoginDelActor& message) override;
    void HandleRetRandName(const SLoginRetRandName& message) override;
    void HandleRetCheckPassword(const SLoginRetCheckPassword& message) override;
    void HandlesReconnect(const SLoginsReconnect& message) override;
    void HandleLoginRetKey(const SLoginLoginRetKey& message) override;
    void HandleShowMessage(const SLoginShowMessage& message) override;

private:
    Routine LogIn();
    Routine Reconnect();
    void StopRoutines();
    void Refuse(const std::string& reason);
    void FailLogin(const std::string& text);
    void SendCheckPassword();
    void UploadDeviceInfo();
    void SaveLogin();
    const Actor* FindActor() const;

    RoutineHandle m_login;
    RoutineHandle m_reconnect;
    bool m_reconectResp = false; // the server has answered the current attempt
    bool m_connectFail = false;  // the connection was refused or lost
    std::string m_refusal;       // why the server lets nobody in
    bool m_hasNewList = false;   // of characters, since the login began
    uint64_t m_serverSessionKey = 0;
    std::string m_lastServerIP;
    int m_pulseCount = 0; // of silence
    int m_tryTimes = 0;   // reconnects since the last answer
};

} // namespace client
