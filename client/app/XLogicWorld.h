// The world object: takes the player from the login to his characters and on into the game, from place to place as the
// server says, and back again. XLogicWorld.cpp has the way in, XLogicWorldReturn.cpp the way back.
//
// Scenes 1000 and 1001, login and character selection, are loaded here. The places of the game are the scene manager's
// work; it does it within RunSceneLoad, so that a return to the login ends it wherever it stands.
#pragma once

#include <memory>
#include <string>

#include "client/core/Singleton.h"
#include "client/protocol/XNetworkManager.h"
#include "engine/objects/Routine.h"

namespace client {

class LoginHandlerImpl;

enum class ESceneType {
    CharScene, // login and character selection
    NormalScene,
    ClientScene,
    FightScenePVE,
    FightScenePVP,
    FightCutScene,
    CutScene,
    NormalCutScene,
    type8,
    FightScenePata
};

// What the world object asks of managers that lie above it.
class XLogicWorld : public XSingleton<XLogicWorld> {
    DESCRIBED(XLogicWorld, Object)

public:
    static constexpr int LoginSceneID = 1000;
    static constexpr int CharsSceneID = 1001;
    static inline const std::string LoginSceneName = "1000_Dengluchangjing";
    static inline const std::string CharsSceneName = "1001_Xuanrenjiemian";

    // --- The managers. Those that lie above are known to scripts; code goes to their classes. ---
    static LoginHandlerImpl& LoginProc();
    std::unique_ptr<XNetworkManager> NetManager;
    Ref<Object> ObjectManager, storyManManager, SceneManager, SkillManager, MainPlayer, ChatManager, AutoFightManager,
        FuBenManager;

    // --- Where the player is ---
    int LastSceneID = 0; // loaded last, or on its way; 0 is none yet
    ESceneType LastSceneType = ESceneType::CharScene;
    bool IsInLoginScene() const { return LastSceneID == LoginSceneID || LastSceneID == 0; }
    bool IsInSelCharScene() const { return LastSceneID == CharsSceneID; }
    static bool IsExamineServer();

    // A place of the game is being loaded.
    bool Loading() const { return m_loading; }
    void SetLoading(bool loading) { m_loading = Readying = loading; }
    bool Readying = false;          // events of the interface wait
    bool LoadError = false;         // the server's last order could not be followed
    bool WaitLoadingClose = false;  // the loading screen's bar is not full yet
    bool HasShowLoading = false;    // the loading screen was asked for
    bool HasEnterGameScene = false; // since the player signed in
    bool HasSdkLogin = false;       // the platform knows the account
    bool IsRequestSdkLogout = false;
    bool IsSwitchRole = false; // the login under way leads to the account's other characters
    bool GetTreasureTipsStaus = false;

    // Makes and prepares the managers of the world; once.
    void Init();
    void Breathe();

    // --- The way in ---
    void LoadLoginScene();
    void LoadCharsScene();
    // The server's order. The newest counts, also while a place is still loading.
    void LoadGameScene(int sceneID, ESceneType sceneType);
    // The login window's template, ready before the login scene.
    Routine LoadFristResource();
    static bool HasLoginWindow();

    // --- For whoever loads a place ---
    void RunSceneLoad(Routine routine);
    // Asks for a scene by the number of its bundle. OnSceneLoaded follows when it stands.
    void OpenScene(int bundle);
    // With a line in the log and a box, back to the login.
    void FailSceneLoad();

    // From the application object: the engine has set up a scene.
    void OnSceneLoaded();

    // --- The way back ---
    void ClearWorld();
    void ReStartAccount();         // to the account login
    void ReturnSelServer();        // to the servers, still signed in to the platform
    void OnRequestSwitchAccount(); // by the platform, where there is one
    void ReStartRole();            // to the account's characters
    void BackLogin();              // out of the character selection
    // Closes the loading screen with all that belongs to it.
    void CloseLoadSceneUI();
    // A box that stands when the login does.
    void TellAtLogin(const std::string& text);

    void ExitGame(); // asks the platform or the player
    void OnMessageBoxLogout();
    void QuitDelegate(SceneObject* button);
    void RealExit();
    void Destroy();

private:
    struct SceneOrder {
        int id = 0; // 0: none
        ESceneType type = ESceneType::CharScene;
    };

    // As scripts see the managers.
    LoginHandlerImpl* Login() const { return &LoginProc(); }
    XNetworkManager* Network() const { return NetManager.get(); }

    void LoadScene(int sceneId, const std::string& name);
    void OnBundleLoaded(int order, int bundle, const std::string& sceneName);
    Routine OpenEngineScene(int order, int bundle, std::string sceneName);
    // Unless its scene stands or is the next one.
    void CloseSceneBundle(int bundle);
    void OnLevelLoaded();
    void EnterLoginScene();
    void EnterCharsScene();
    Routine DelayLogoShow(float delayTime);
    Routine SetLoginBackground();

    Routine ReadyLoadScene();
    void ShowLoadingUI();
    void FollowWaitingOrder();
    void DropSceneLoad();
    void GoToLogin();

    SceneOrder m_waiting; // until the place before stands
    int m_sceneOrder = 0; // counts what was asked of the engine; answers to earlier ones come to nothing
    int m_wantedBundle = 0, m_sceneBundle = 0; // asked for last, and that of the scene that stands
    std::string m_openedScene;                 // that the engine is setting up
    RoutineHandle m_readyRoutine;
    RoutineHandle m_loadRoutine;
    bool m_loading = false;
    bool m_isDestroying = false;
};

} // namespace client
