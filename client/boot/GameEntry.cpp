#include "client/boot/GameEntry.h"

#include "client/boot/LoginSecrets.h"
#include "client/boot/ModuleLoader.h"
#include "client/boot/StringTable.h"
#include "client/boot/TinyUIManager.h"
#include "client/core/ask/Program.h"
#include "client/core/data/GameByteBuff.h"
#include "client/core/Helper.h"
#include "client/core/Log.h"
#include "client/core/XEventManager.h"
#include "client/net/Encrypt.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/TextParts.h"
#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/phone/Device.h"
#include "engine/phone/Phone.h"
#include "engine/phone/Preferences.h"
#include "engine/web/WebRequest.h"

namespace client {

namespace {

Ref<GameEntry> g_entry;

// As a folder's name, without the blanks and line ends around it; empty when it could lead elsewhere.
std::string ToFolderName(std::string_view text) {
    std::string name(Trimmed(text));
    bool leadsElsewhere = name.find_first_of("/\\") != std::string::npos || name.find("..") != std::string::npos;
    if (leadsElsewhere)
        Helper::LogError("myname is no name of a folder");
    return leadsElsewhere ? "" : name;
}

std::string_view NameOf(EUpdateStatus state) {
    return EnumOf<EUpdateStatus>().NameOf(static_cast<int64_t>(state));
}

} // namespace

void GameEntry::OnCreate() {
    g_entry = this;
    ask::designSize.AnswerWith([] { return StandardSize; });
    ask::usesHotUpdate.AnswerWith([] { return g_entry && g_entry->HotUpdate; });
    ask::scriptKey.AnswerWith([] { return g_entry ? g_entry->CheckSum : 0; });
    Encrypt::SetHandshakeConstant(static_cast<uint32_t>(HandshakeKey));
    LoginSecrets::password = std::exchange(LoginPassword, {});
    LoginSecrets::salt = std::exchange(LoginSalt, {});
}

void GameEntry::OnStart() {
    Log::HearEngineLog();
    Helper::LogFormat("Startup {0}: V{1}", GameName, GameVersion);
    MobileUtil::NeverSleep(true);
    Frame::SetTargetRate(FrameRate);
    Helper::Log(MobileUtil::MobileInfo());
    FindUI();
    AdaptScreen();
    if (TheDevice().kind == DeviceKind::Android)
        InitAndroidSdk();
    if (DeletePrefs) {
        Helper::Log("delete all preferences");
        Preferences::DeleteAll();
    }
    Files::DeleteUnfinished(Folders::Data());
    GameByteBuff::Init();
    StartRoutine(ReadMyName());
}

void GameEntry::FindUI() {
    SceneObject* camera = Owner().Find("Camera_2DUI");
    UICamera = camera ? camera->GetComponent<Camera>() : nullptr;
    if (!UICamera)
        throw std::runtime_error("No UICamera");
    WeUIRoot = Owner().Find("WeUIRoot");
    _UIRoot = WeUIRoot ? WeUIRoot->GetComponent<UIRoot>() : nullptr;
    if (!_UIRoot)
        throw std::runtime_error("No UIRoot");
}

void GameEntry::AdaptScreen() {
    if (AdaptiveType != 0 && NeedsCustomResolution()) {
        Helper::LogFormat("SetResolution {0}:{1} from {2}:{3}", CustomWidth, CustomHeight, Display::Width(),
                          Display::Height());
        Display::SetFullScreen(false);
        Display::SetSize(CustomWidth, CustomHeight);
    }
    AdaptiveManualHeight();
    AdaptiveUICamera(AdaptiveType == 0);
    CalculateScreenWidthHeight();
    Display::KeepShape(); // what was adapted stays as it is for the whole run
}

void GameEntry::InitAndroidSdk() {
    Helper::Log("InitAndoidSdk");
    PhoneAnswer answer = Phone::Call("initSDK");
    if (answer.Failed())
        Helper::LogError("InitAndoidSdk FAIL has exception , exc:" + answer.error);
}

std::string GameEntry::StreamingAssets() {
    return "file:" + Folders::Assets();
}

Routine GameEntry::ReadMyName() {
    std::string address = StreamingAssets() + "/myName.txt";
    WebRequest request({.address = address});
    co_await request;
    MobileUtil::MyName.clear();
    if (!request.Error().empty()) {
        Helper::LogError(request.Error() + " " + address);
    } else if (request.Text().empty()) {
        Helper::LogError("myname is empty");
    } else {
        MobileUtil::MyName = ToFolderName(request.Text());
        Helper::Log("myname =" + MobileUtil::MyName);
    }
    GameStart();
}

void GameEntry::GameStart() {
    Helper::Log("GameStart");
    TinyUIManager::Instance().Init();
    if (HotUpdate)
        StartRoutine(IStartUpdate::Instance().CheckUpdate(&Owner(), {this, &GameEntry::OnUpdateStateCallback}));
    else
        ModuleLoader::SP().Load();
}

void GameEntry::OnUpdateStateCallback(EUpdateStatus state, int errorCode, std::string errorTips) {
    TinyUIManager& ui = TinyUIManager::Instance();
    _updateState = state;
    if (state == EUpdateStatus::eUpdateFailure)
        Helper::LogError("EUpdateStatus.eUpdateFailure");
    else if (state != EUpdateStatus::eNoticeNetworkDisable && !NameOf(state).empty())
        Helper::LogFormat("EUpdateStatus.{0}", NameOf(state));

    switch (state) {
    case EUpdateStatus::eUpdateReady:
        ui.ShowLoadingUI(false);
        MobileUtil::SceneSate = ESceneState::eSceneLoaded; // the logo goes
        break;
    case EUpdateStatus::eUpdateAssets:
        ui.HideWaitTip();
        ui.SetLoadingProgress(0, StringTable::STR_60);
        break;
    case EUpdateStatus::eUpdateAPK:
        ui.HideWaitTip();
        break;
    case EUpdateStatus::eUpdateFinish:
        if (IStartUpdate::Instance().apkDownloadPath().empty())
            FinishUpdate();
        else
            OfferInstall();
        break;
    case EUpdateStatus::eUpdateFailure:
        if (errorCode == 1)
            ui.HideWaitTip();
        ui.ShowMessageBoxNoCancel({this, &GameEntry::OnExit}, {}, errorTips);
        break;
    default:
        break;
    }
}

void GameEntry::FinishUpdate() {
    TinyUIManager::Instance().SetLoadingProgress(0.5f, StringTable::STR_6);
    Helper::LogFormat("Current Version:{0}", IStartUpdate::Instance().CurrVersion());
    Bundle::UnloadUnused();
    ModuleLoader::SP().Load();
}

void GameEntry::OfferInstall() {
    TinyUIManager& ui = TinyUIManager::Instance();
    ui.EnableProgress(false);
    ui.ShowMessageBoxNoCancel({this, &GameEntry::OnInstall}, {}, StringTable::STR_17);
}

void GameEntry::OnInstall(SceneObject*) {
    OfferInstall(); // again, for whoever cancels the installer
    std::string package = IStartUpdate::Instance().apkDownloadPath();
    Helper::LogFormat("install game bundle: {0}", package);
    if (TheDevice().kind != DeviceKind::Android)
        return;
    PhoneAnswer answer = Phone::CallClass("com.solmarek.brevilon.InstallApk", "install", {Value(package)});
    if (answer.Failed())
        throw std::runtime_error("the package can't be installed: " + answer.error);
}

void GameEntry::OnExit(SceneObject*) {
    Frame::Quit();
}

void GameEntry::OnFrame() {
    bool asksToLeave = TheDevice().kind == DeviceKind::Android && IsUpdating() && Input::IsHeld(Key::Escape);
    // A box of the update waits for its own answer.
    if (asksToLeave && !TinyUIManager::Instance().IsMessageBoxShown())
        TinyUIManager::Instance().ShowMessageBox({this, &GameEntry::OnExit}, {}, StringTable::STR_72);
}

void GameEntry::OnQuit() {
    if (IsUpdating())
        IStartUpdate::Instance().StopDownload();
    MobileUtil::NeverSleep(false);
    Log::Close();
    GameByteBuff::Clear();
}

DESCRIBE_ENUM(EUpdateStatus) {
    MEMBER(eUpdateReady);
    MEMBER(eCheckAssetSite);
    MEMBER(eCheckNetState);
    MEMBER(eCheckVersionInfo);
    MEMBER(eCheckUpdateInfo);
    MEMBER(eUpdateAssets);
    MEMBER(eUpdateAPK);
    MEMBER(eUpdateFinish);
    MEMBER(eNoticeNetworkDisable);
    MEMBER(eUpdateFailure);
}

DESCRIBE(GameEntry) {
    FIELD(CheckNetReachable);
    FIELD(HotUpdate);
    FIELD(DeletePrefs);
    FIELD(CheckSum);
    FIELD(HandshakeKey);
    FIELD(LoginPassword);
    FIELD(LoginSalt);
    FIELD(FrameRate);
    FIELD(AdaptiveType);
    FIELD(GameName);
    FIELD(GameVersion);
    FIELD(CurrAssetVersion);
    METHOD(AdaptiveBlackScreenCamera);
    METHOD(AdaptiveFullScreenUI);
    METHOD(AdaptiveBackgroundUI);
    METHOD(AdaptiveUI);
    METHOD(AdaptiveUITexture);
}

} // namespace client
