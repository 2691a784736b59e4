// The way into a place. XLogicWorld tells when it begins and when the place stands.
#include "client/app/PlaceLoading.h"
#include "client/app/Turns.h"
#include "client/core/ask/Camera.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Places.h"
#include "client/core/ask/Sound.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/XCameraLogic.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/bundles/Bundle.h"
#include "protocol/Logic.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

namespace {

constexpr int loadingText = 23; // of the string table
constexpr float farthest = 80;  // that the camera sees
constexpr float fieldOfView = 33;

const Turn g_made(WorldMade::XSceneManager, [] { XLogicWorld::SP().SceneManager = &XSceneManager::SP(); });
const Turn g_ready(WorldReady::XSceneManager, [] { XSceneManager::SP().Init(); });

const Answers g_isNeedLoadScene(ask::isNeedLoadScene, &XSceneManager::isNeedLoadScene);
const Answers g_loadPlace(ask::loadPlace,
                          [](int scene, ESceneType type) { XSceneManager::SP().LoadScene(scene, type); });
const Answers g_enterPlace(ask::enterPlace,
                           [](int scene, ESceneType type) { XSceneManager::SP().OnLevelLoaded(scene, type); });
const Answers g_reenterPlace(ask::reenterPlace,
                             [](int scene, ESceneType type) { XSceneManager::SP().Reenter(scene, type); });
const Answers g_clearSceneModels(ask::clearSceneModels, [] { XSceneManager::SP().LeavePlaces(); });

// Scenes may share the place of another.
int PlaceOf(int sceneId) {
    const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(sceneId);
    return scene && scene->ConfigId() > 0 ? scene->ConfigId() : sceneId;
}

void Report(float progress) {
    SendEvent(EEvent::LoadScene_Progress, progress);
}

// Everybody who came before the ground was there stands on it from now on.
void TellEverybody(int sceneID, ESceneType sceneType) {
    XObjectManager::SP().OnLevelLoaded(sceneID, static_cast<int>(sceneType));
    if (XMainPlayer* player = XMainPlayer::Get())
        player->OnLevelLoaded(sceneID, static_cast<int>(sceneType));
}

void ResumeWay() {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->ResumeFindPath();
}

} // namespace

// --- Kinds of scenes ---

void XSceneManager::Init() {
    AddSceneData(ESceneType::CharScene, std::make_unique<XSceneData_CharScene>());
    AddSceneData(ESceneType::NormalScene, std::make_unique<XSceneData_Normal>());
}

void XSceneManager::AddSceneData(ESceneType kind, std::unique_ptr<XSceneDataBase> data) {
    m_sceneDataDict.try_emplace(kind, std::move(data));
}

XSceneDataBase* XSceneManager::SceneData(ESceneType kind) const {
    auto found = m_sceneDataDict.find(kind);
    return found == m_sceneDataDict.end() ? nullptr : found->second.get();
}

// --- From the old place ---

bool XSceneManager::isNeedLoadScene(int newScene, int oldScene) {
    return newScene != oldScene && (PlaceOf(newScene) != PlaceOf(oldScene) || PlaceOf(oldScene) == 0);
}

void XSceneManager::LoadScene(int sceneID, ESceneType sceneType) {
    XLogicWorld::SP().RunSceneLoad(Load(sceneID, sceneType));
}

Routine XSceneManager::Load(int sceneID, ESceneType sceneType) {
    co_await NextFrame();
    XMainPlayer* player = XMainPlayer::Get();
    if (player && sceneType == ESceneType::NormalScene && !XLogicWorld::SP().HasEnterGameScene)
        player->SetVisible(true);
    OldLoadedSceneResId = std::exchange(LoadedSceneResId, PlaceOf(sceneID));
    IsLoading = true;
    LoadDone = false;
    MobileUtil::SceneSate = ESceneState::eSceneDestroy;
    Map.ClearSceneModels();
    Report(0.05f);
    co_await EndOfFrame();
    SendEvent(EEvent::LoadScene_Discription, ask::text(loadingText));
    if (player)
        player->OnBeginLoadLevel(sceneID, static_cast<int>(sceneType));
    if (!SceneData(sceneType)) {
        Helper::LogFormat("-----scene type error {0}", LoadedSceneResId);
        XLogicWorld::SP().FailSceneLoad();
        co_return;
    }
    if (XSceneDataBase* left = SceneData(LoadedSceneType))
        left->OnLeaveScene();
    NoteScene(sceneID, sceneType);
    SendEvent(EEvent::Scene_ReadySwitch);
    co_await NextFrame();
    ResourceManager::SceneClear();
    Report(0.1f);
    co_await NextFrame();
    XLogicWorld::SP().OpenScene(LoadedSceneResId);
}

void XSceneManager::NoteScene(int sceneID, ESceneType sceneType) {
    XMainPlayer* player = XMainPlayer::Get();
    SetSceneData(player ? player->Position() : Vector3(0), player ? player->Direction() : Vector3(0), LoadedSceneId,
                 LoadedSceneType, sceneID, sceneType);
}

void XSceneManager::SetSceneData(const Vector3& prePos, const Vector3& preDir, int preSceneId, ESceneType preSceneType,
                                 int sceneID, ESceneType sceneType) {
    PrePlayerPos = prePos;
    PrePlayerDir = preDir;
    PreSceneId = preSceneId;
    PreSceneType = preSceneType;
    LoadedSceneId = sceneID;
    LoadedSceneType = sceneType;
    if (const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(sceneID))
        curSceneType = static_cast<ESceneType>(scene->SceneType());
}

// --- Into the new one ---

void XSceneManager::OnLevelLoaded(int sceneID, ESceneType sceneType) {
    XLogicWorld::SP().RunSceneLoad(Enter(sceneID, sceneType));
}

Routine XSceneManager::Enter(int sceneID, ESceneType sceneType) {
    XLogicWorld& world = XLogicWorld::SP();
    XEventManager& events = XEventManager::SP();
    bool isFirst = !world.HasEnterGameScene;
    Report(0.85f);
    co_await Seconds(0.2);
    XSceneDataBase* data = SceneData(sceneType);
    if (!data) {
        Helper::LogErrorFormat("-----scene data error: {0}", sceneID);
        world.FailSceneLoad();
        co_return;
    }
    data->IsDone = false;
    data->OnLoaded();
    co_await Until([data] { return data->IsDone; });
    co_await Map.SwitchScene(sceneID);
    XMainPlayer* player = XMainPlayer::Get();
    if (player && player->Avatar())
        player->Avatar()->SetTag("Player");
    events.SendEvent(EEvent::Secene_Change, sceneID);
    co_await NextFrame();
    ask::loadStoryTrigger(sceneID);
    TellEverybody(sceneID, sceneType);
    Report(0.9f);
    co_await NextFrame();
    Open(sceneID);
    co_await Until([] { return !XLogicWorld::SP().WaitLoadingClose; });
    CloseLoadSceneUI();
    if (isFirst)
        events.QueueUIEvent(EEvent::IconTip_Init);
    ShowSceneTip();
    XUIManager::SP().ForgetClosed(); // what opened meanwhile stays
    MobileUtil::SceneSate = ESceneState::eSceneLoaded;
    if ((player = XMainPlayer::Get()))
        player->OnPosChange(true); // he may have been sent elsewhere meanwhile, which nobody was told
    if (ask::rippleCamera())
        co_await Seconds(0.5);
    ResumeWay();
    LogicFunction::C2SSendSenceDoneOver(world.LastSceneID, ask::dungeonId());
    Helper::Log("-----scene load final OK.");
}

// The player may look at it, and windows hear again what happens.
void XSceneManager::Open(int sceneID) {
    XLogicWorld& world = XLogicWorld::SP();
    if (const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(LoadedSceneId))
        ask::playMusic(scene->Music());
    XCameraLogic& camera = XCameraLogic::SP();
    if (camera.mainCamera)
        camera.mainCamera->farClip = farthest;
    camera.ChangeFOV(fieldOfView);
    Bundle::UnloadUnused();
    LoadDone = true;
    world.SetLoading(false);
    XMainPlayer* player = XMainPlayer::Get();
    if (player)
        player->SetVisible(true);
    Report(1);
    IsLoading = false;
    world.HasEnterGameScene = true;
    if (player)
        player->PushOnTerrain();
    XEventManager::SP().QueueUIEvent(EEvent::Scene_LoadDone, sceneID);
}

void XSceneManager::Reenter(int sceneID, ESceneType sceneType) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->OnBeginLoadLevel(sceneID, static_cast<int>(sceneType));
    NoteScene(sceneID, sceneType); // ways begin where he is now
    ask::loadStoryTrigger(sceneID);
    TellEverybody(sceneID, sceneType);
    ResumeWay();
}

void XSceneManager::LeavePlaces() {
    IsLoading = false;
    Map.ClearSceneModels();
}

void XSceneManager::CloseLoadSceneUI() {
    XLogicWorld::SP().CloseLoadSceneUI();
    std::exchange(m_onLoadFinish, {})();
}

void XSceneManager::ReStart() {
    XLogicWorld::SP().CloseLoadSceneUI();
    XLogicWorld::SP().ReStartAccount();
}

} // namespace client
