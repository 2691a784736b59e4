#include "client/app/XLogicWorld.h"

#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlaceLoading.h"
#include "client/app/Turns.h"
#include "client/boot/GameEntry.h"
#include "client/boot/TinyUIManager.h"
#include "client/core/ask/Camera.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Program.h"
#include "client/core/ask/Sound.h"
#include "client/core/data/GameByteBuff.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/LocalPicture.h"
#include "engine/base/Clock.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/widgets/motion/Tweens.h"
#include "protocol/Logic.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int loginMusic = 50005;
constexpr const char* backdropFile = "png_10001.png";
constexpr int placeIsMissing = 614900; // of the string table

const Turn g_init(AppStart::XLogicWorld, [] { XLogicWorld::SP().Init(); });
const Turn g_breathe(AppFrame::XLogicWorld, [] { XLogicWorld::SP().Breathe(); });
const Turn g_makeNetwork(WorldMade::XNetworkManager,
                         [] { XLogicWorld::SP().NetManager = std::make_unique<XNetworkManager>(); });
const Turn g_initNetwork(WorldReady::XNetworkManager, [] { XLogicWorld::SP().NetManager->Init(); });
const Turn g_pumpNetwork(WorldFrame::XNetworkManager, [] { XLogicWorld::SP().NetManager->Breathe(); });

bool IsReady() {
    return MobileUtil::SceneSate == ESceneState::eSceneLoaded;
}

std::string UiPanel(int panel) {
    return AssetFilePrx::xUipanel + std::to_string(panel);
}

} // namespace

LoginHandlerImpl& XLogicWorld::LoginProc() {
    return LoginHandlerImpl::SP();
}

bool XLogicWorld::IsExamineServer() {
    return LoginProc().ExamineFlag;
}

void XLogicWorld::Init() {
    ask::isReadyingScene.AnswerWith([] { return SP().Readying; });
    ask::isLoadingScene.AnswerWith([] { return SP().Loading(); });
    ask::hasEnteredGameScene.AnswerWith([] { return SP().HasEnterGameScene; });
    ask::exitGame.AnswerWith([] { SP().ExitGame(); });
    ask::holdSceneLoader.AnswerWith([](bool hold) { SP().WaitLoadingClose = hold; });
    ask::isOnReviewServer.AnswerWith(&XLogicWorld::IsExamineServer);
    Turn<WorldMade>::All();
    Turn<WorldReady>::All();
}

void XLogicWorld::Breathe() {
    Turn<WorldFrame>::All();
}

// --- Login and character selection ---

void XLogicWorld::LoadLoginScene() {
    Helper::LogFormat("{0}====={1}", LastSceneID, LoginSceneID);
    if (LastSceneID != LoginSceneID)
        LoadScene(LoginSceneID, LoginSceneName);
}

void XLogicWorld::LoadCharsScene() {
    if (LastSceneID != CharsSceneID)
        LoadScene(CharsSceneID, CharsSceneName);
}

void XLogicWorld::LoadScene(int sceneId, const std::string&) {
    DropSceneLoad();
    MobileUtil::SceneSate = ESceneState::eSceneLoading;
    XEventManager::SP().QueueEvent(EEvent::UI_DestoryAllUI);
    LastSceneID = sceneId;
    LastSceneType = ESceneType::CharScene;
    Helper::LogFormat("_LoadSceneCoroutine Start , scene ID:{0}", LastSceneID);
    ask::clearSceneModels();
    ResourceManager::SceneClear();
    OpenScene(sceneId);
}

void XLogicWorld::OpenScene(int bundle) {
    int order = ++m_sceneOrder;
    m_wantedBundle = bundle;
    auto loaded = [order, bundle](const std::string& name) { SP().OnBundleLoaded(order, bundle, name); };
    // What is refused is never answered.
    if (!ResourceManager::LoadSceneAsync(AssetFilePrx::xScene + std::to_string(bundle), loaded,
                                         AssetLoadType::ALT_NONE))
        loaded("");
}

void XLogicWorld::OnBundleLoaded(int order, int bundle, const std::string& sceneName) {
    if (order != m_sceneOrder) {
        CloseSceneBundle(bundle);
        return;
    }
    if (sceneName.empty()) {
        FailSceneLoad();
        return;
    }
    m_openedScene = sceneName;
    ask::sceneBegins(LastSceneID);
    CoroutineManager::StartCoroutine(OpenEngineScene(order, bundle, sceneName));
}

Routine XLogicWorld::OpenEngineScene(int order, int bundle, std::string sceneName) {
    bool isOpen = co_await SceneLoader::Load(sceneName);
    int left = isOpen ? std::exchange(SP().m_sceneBundle, bundle) : bundle;
    if (!isOpen && order == SP().m_sceneOrder)
        SP().FailSceneLoad();
    SP().CloseSceneBundle(left);
}

void XLogicWorld::CloseSceneBundle(int bundle) {
    if (bundle != 0 && bundle != m_wantedBundle && bundle != m_sceneBundle)
        ResourceManager::OnDestroyObject(AssetFilePrx::xScene + std::to_string(bundle));
}

void XLogicWorld::OnSceneLoaded() {
    if (LastSceneID == 0) {
        Helper::LogError("OnLevelWasLoaded ID:0 , Level name is empty.");
        return;
    }
    if (SceneLoader::CurrentName() != m_openedScene)
        return; // it was called off on its way
    m_openedScene.clear();
    OnLevelLoaded();
}

void XLogicWorld::OnLevelLoaded() {
    if (LastSceneType != ESceneType::CharScene) {
        ask::enterPlace(LastSceneID, LastSceneType);
        return;
    }
    if (LastSceneID == LoginSceneID)
        EnterLoginScene();
    else if (LastSceneID == CharsSceneID)
        EnterCharsScene();
    MobileUtil::SceneSate = ESceneState::eSceneLoaded;
}

void XLogicWorld::EnterLoginScene() {
    XEventManager& events = XEventManager::SP();
    GameByteBuff::Clear();
    ask::playMusic(loginMusic);
    LoginProc().ActorList.clear();
    events.SendEvent(EEvent::UI_Hide, EUIPanel::eReadTip);
    events.QueueEvent(EEvent::UI_Show, EUIPanel::eLoginUI);
    CoroutineManager::StartCoroutine(SetLoginBackground());
    if (SceneObject* camera = SceneObject::FindActive("Main_Camera")) {
        // The login page comes while the camera still flies in.
        if (auto* flight = camera->GetComponent<PositionTween>())
            CoroutineManager::StartCoroutine(DelayLogoShow(flight->duration / 4));
        else
            events.SendEvent(EEvent::Login_CameraActionFinished);
    }
    // Until now it has covered the screen.
    if (ask::usesHotUpdate())
        TinyUIManager::Instance().Hide();
    else
        TinyUIManager::Instance().ShowLoadingUI(false);
}

void XLogicWorld::EnterCharsScene() {
    ask::endMainPlayer();
    XEventManager::SP().QueueEvent(EEvent::UI_Show, EUIPanel::eChooseCharacterUI);
    SceneObject* scene = SceneObject::FindActive(CharsSceneName);
    if (SceneObject* backdrop = scene ? scene->Find("Camera/CameraBC") : nullptr)
        backdrop->SetActive(true);
}

Routine XLogicWorld::DelayLogoShow(float delayTime) {
    co_await Seconds(delayTime);
    SendEvent(EEvent::Login_CameraActionFinished);
}

Routine XLogicWorld::SetLoginBackground() {
    Helper::Log("SetLoginBackground Start");
    SceneObject* scene = SceneObject::FindActive(LoginSceneName);
    Ref<SceneObject> backdrop = scene ? scene->Find("TerrainData/Big/" + LoginSceneName + "10_02") : nullptr;
    auto* renderer = backdrop ? backdrop->GetComponent<MeshRenderer>() : nullptr;
    if (renderer && renderer->FirstMaterial()) {
        // Shown for as long as the scene stands, and then replaced by the next one.
        static Owned<Texture> s_shown;
        auto picture = std::make_shared<Owned<Texture>>();
        co_await FetchPicture({backdropFile}, picture);
        renderer = backdrop ? backdrop->GetComponent<MeshRenderer>() : nullptr;
        if (renderer && *picture) {
            s_shown = std::move(*picture);
            renderer->OwnMaterial()->SetMainTexture(s_shown.get());
        }
    }
    if (backdrop)
        backdrop->SetActive(true);
    Helper::Log("SetLoginBackground End");
}

bool XLogicWorld::HasLoginWindow() {
    return ResourceManager::GetAssetObject(UiPanel(EUIPanel::eLoginUI)) != nullptr;
}

Routine XLogicWorld::LoadFristResource() {
    auto isThere = std::make_shared<bool>(false);
    double start = Clock::Seconds();
    auto arrived = [isThere](SceneObject* window) {
        if (!window)
            Helper::LogErrorFormat("load uipanel error{0}", EUIPanel::eLoginUI);
        *isThere = true;
    };
    if (!ResourceManager::LoadTemplateAsync(UiPanel(EUIPanel::eLoginUI), arrived, AssetLoadType::ALT_NONE))
        arrived(nullptr);
    int milliseconds = static_cast<int>((Clock::Seconds() - start) * 1000);
    co_await Until([isThere] { return *isThere; });
    Helper::LogFormat("LoadFristResource ,time {0}", milliseconds);
}

// --- The places of the game ---

void XLogicWorld::LoadGameScene(int sceneID, ESceneType sceneType) {
    bool isOther = ask::isNeedLoadScene(sceneID, LastSceneID) || sceneType != LastSceneType;
    if (sceneType == ESceneType::NormalScene)
        ask::removeOtherEntities(); // whoever comes from now on lives in the new scene, also before it stands
    bool isWaiting = m_waiting.id != 0;
    m_waiting = {sceneID, sceneType};
    if (isWaiting)
        return; // whoever waits follows the newest order
    if (isOther || !IsReady())
        m_readyRoutine = CoroutineManager::StartCoroutine(ReadyLoadScene());
    else
        FollowWaitingOrder();
}

Routine XLogicWorld::ReadyLoadScene() {
    co_await Until(IsReady);
    co_await EndOfFrame();
    SP().FollowWaitingOrder();
}

void XLogicWorld::FollowWaitingOrder() {
    auto [sceneId, type] = std::exchange(m_waiting, {});
    if (ask::isNeedLoadScene(sceneId, LastSceneID) || type != LastSceneType) {
        LastSceneID = sceneId;
        LastSceneType = type;
        MobileUtil::SceneSate = ESceneState::eSceneLoading;
        if (type == ESceneType::NormalScene) {
            SetLoading(true);
            LoadError = false;
            if (GameEntry::Instance().AdaptiveType == 0)
                GameEntry::Instance().AdaptiveBlackScreenCamera(true, 0);
            ask::stopMusic();
            ShowLoadingUI();
        }
        ask::loadPlace(sceneId, type);
        return;
    }
    XEventManager& events = XEventManager::SP();
    if (sceneId != LastSceneID) {
        events.SendEvent(EEvent::Quest_Scene_Change);
        events.SendEvent(EEvent::Secene_Change, sceneId);
        ask::rippleCamera();
    }
    ask::reenterPlace(sceneId, type);
    events.QueueUIEvent(EEvent::Scene_LoadDone, sceneId);
    LastSceneID = sceneId;
    LastSceneType = type;
    LogicFunction::C2SSendSenceDoneOver(LastSceneID, ask::dungeonId());
}

void XLogicWorld::ShowLoadingUI() {
    if (!ResourceManager::LoadTemplate(UiPanel(EUIPanel::eLoadSceneUI), AssetLoadType::ALT_REF))
        Helper::LogError("the loading screen is missing");
    XEventManager& events = XEventManager::SP();
    AppLoader::DestroyPrloadAsset();
    events.SendEvent(EEvent::UI_Hide, EUIPanel::eReadTip);
    if (HasEnterGameScene)
        events.SendEvent(EEvent::UI_HideMainUI, true);
    events.SendEvent(EEvent::UI_Show, EUIPanel::eLoadSceneUI);
    HasShowLoading = true;
}

void XLogicWorld::CloseLoadSceneUI() {
    SendEvent(EEvent::UI_Destory, EUIPanel::eLoadSceneUI);
    if (GameEntry::Instance().AdaptiveType == 0)
        GameEntry::Instance().AdaptiveBlackScreenCamera(false, 0);
    HasShowLoading = false;
    // With the window, its template is let go. The next place needs it at once.
    CoroutineManager::DelayFunction(
        0, [] { ResourceManager::LoadTemplateAsync(UiPanel(EUIPanel::eLoadSceneUI), {}, AssetLoadType::ALT_REF); });
}

void XLogicWorld::RunSceneLoad(Routine routine) {
    m_loadRoutine.Stop();
    m_loadRoutine = CoroutineManager::StartCoroutine(std::move(routine));
}

void XLogicWorld::DropSceneLoad() {
    m_waiting = {};
    m_readyRoutine.Stop();
    m_loadRoutine.Stop();
    ++m_sceneOrder;
    m_openedScene.clear();
    if (HasShowLoading)
        CloseLoadSceneUI();
    SetLoading(false);
    WaitLoadingClose = false;
}

void XLogicWorld::FailSceneLoad() {
    Helper::LogErrorFormat("scene {0} can't be loaded", LastSceneID);
    if (LastSceneID == LoginSceneID) {
        OnLevelLoaded(); // one can sign in without the scenery, too
        return;
    }
    LoadError = true;
    ReturnSelServer();
    TellAtLogin(ask::text(placeIsMissing));
}

DESCRIBE_ENUM(ESceneType) {
    MEMBER(CharScene);
    MEMBER(NormalScene);
    MEMBER(ClientScene);
    MEMBER(FightScenePVE);
    MEMBER(FightScenePVP);
    MEMBER(FightCutScene);
    MEMBER(CutScene);
    MEMBER(NormalCutScene);
    MEMBER(type8);
    MEMBER(FightScenePata);
}

DESCRIBE(XLogicWorld) {
    METHOD(Sp);
    METHOD(SP);
    FIELD(LoginSceneID);
    FIELD(CharsSceneID);
    FIELD(LoginSceneName);
    FIELD(CharsSceneName);
    self.Property<&XLogicWorld::Loading, &XLogicWorld::SetLoading>("Loading");
    FIELD(LastSceneID);
    FIELD(LastSceneType);
    FIELD(Readying);
    FIELD(LoadError);
    FIELD(WaitLoadingClose);
    FIELD(HasShowLoading);
    FIELD(HasEnterGameScene);
    FIELD(HasSdkLogin);
    FIELD(IsRequestSdkLogout);
    FIELD(IsSwitchRole);
    FIELD(GetTreasureTipsStaus);
    self.Property<&XLogicWorld::Login>("LoginProc");
    self.Property<&XLogicWorld::Network>("NetManager");
    FIELD(ObjectManager);
    FIELD(storyManManager);
    FIELD(SceneManager);
    FIELD(SkillManager);
    FIELD(MainPlayer);
    FIELD(ChatManager);
    FIELD(AutoFightManager);
    FIELD(FuBenManager);
    METHOD(IsInLoginScene);
    METHOD(IsInSelCharScene);
    METHOD(IsExamineServer);
    METHOD(LoadLoginScene);
    METHOD(LoadCharsScene);
    METHOD(LoadGameScene);
    METHOD(ClearWorld);
    METHOD(ReStartAccount);
    METHOD(ReturnSelServer);
    METHOD(OnRequestSwitchAccount);
    METHOD(ReStartRole);
    METHOD(BackLogin);
    METHOD(ExitGame);
    METHOD(OnMessageBoxLogout);
    METHOD(RealExit);
}

} // namespace client
