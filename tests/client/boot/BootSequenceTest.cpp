#include "client/boot/SplashScreen.h"
#include "client/core/ask/Program.h"
#include "engine/files/Files.h"
#include "engine/objects/Scene.h"
#include "tests/client/boot/BootTest.h"

namespace client {

using enum EUpdateStatus;

class BootSequence : public BootTest {};

TEST_F(BootSequence, TheLogoLeadsToTheBootAndGoesWhenTheUpdateIsReady) {
    update->reports = {{eUpdateReady}};
    SceneLoader::Load("SplashScene");
    Frame::Step(0);
    Frame::Step(0);
    ASSERT_EQ(Scene::FindComponents<SplashScreen>().size(), 1u);
    for (int i = 0; i < 29; ++i)
        Frame::Step(1.0 / 30);
    EXPECT_EQ(SceneLoader::CurrentName(), "SplashScene") << "the logo stands for one second";
    ASSERT_TRUE(StepUntil([&] { return update->told == 1; })) << log;
    EXPECT_EQ(SceneLoader::CurrentName(), "InitScene");
    Frame::Step(1.0 / 30);
    EXPECT_TRUE(Scene::FindComponents<SplashScreen>(true).empty());
}

TEST_F(BootSequence, AnUpdateWithoutNewsAttachesTheGame) {
    Preferences::SetInt("GameLang", 10);
    Boot({{eUpdateReady}, {eUpdateAssets}});
    EXPECT_EQ(WidgetDriver::Text("S_LoadScene/LoadPanel/progress"), "Update files verifying...");
    EXPECT_FALSE(WidgetDriver::IsVisible("S_LoadScene/LoadPanel/progressbar"));
    EXPECT_FALSE(ModuleLoader::SP()._loadModule);

    GameEntry::Instance().OnUpdateStateCallback(eUpdateFinish, 0, "");
    EXPECT_EQ(WidgetDriver::Text("S_LoadScene/LoadPanel/progress"), "Detecting network environment,please wait...");
    EXPECT_TRUE(WidgetDriver::IsVisible("S_LoadScene/LoadPanel/progressbar"));
    EXPECT_EQ(TinyUIManager::Instance().LoadingUI()->SliderLoadProgress->Value(), 0.5f);
    EXPECT_TRUE(WidgetDriver::Find("GameEntry").GetComponent("LogicApp"));
    EXPECT_TRUE(WidgetDriver::Find("GameEntry/WeUIRoot").GetComponent("XWeUIRoot"));
    EXPECT_TRUE(WidgetDriver::Find("GameEntry/WeUIRoot/HUDRoot").GetComponent("HUDRoot"));
    EXPECT_TRUE(ModuleLoader::SP()._loadModule);
    EXPECT_TRUE(ask::usesHotUpdate());
}

TEST_F(BootSequence, AFailureIsToldAndItsButtonEndsTheProgram) {
    Boot({{eUpdateReady}, {eUpdateFailure, 3, "no server"}});
    EXPECT_EQ(WidgetDriver::Text("S_MessageBoxWithNoCancle/panel/tipslab"), "no server");
    EXPECT_FALSE(Frame::IsQuitting());
    WidgetDriver::Tap("S_MessageBoxWithNoCancle/panel/confirmbtn");
    EXPECT_TRUE(Frame::IsQuitting());
    EXPECT_EQ(Frame::ExitCode(), 0);
}

TEST_F(BootSequence, ANewPackageGoesToTheInstaller) {
    phone->Answer("install", [](Arguments) { return Value(); });
    update->haveUpdated = true;
    update->downloadedPackage = "/data/client.apk";
    Boot({{eUpdateReady}, {eUpdateAPK}, {eUpdateFinish}});
    EXPECT_FALSE(ModuleLoader::SP()._loadModule);
    EXPECT_FALSE(WidgetDriver::IsVisible("S_LoadScene/LoadPanel/progressbar"));
    phone->TakeAsked();

    WidgetDriver::Tap("S_MessageBoxWithNoCancle/panel/confirmbtn");
    std::vector<ScriptedPhone::Asked> asked = phone->TakeAsked();
    ASSERT_EQ(asked.size(), 1u);
    EXPECT_EQ(asked[0].className, "com.solmarek.brevilon.InstallApk");
    EXPECT_EQ(asked[0].method, "install");
    EXPECT_EQ(asked[0].arguments[0].ToText(), "/data/client.apk");
    EXPECT_FALSE(Frame::IsQuitting());
}

TEST_F(BootSequence, WhereNoPackageCanBeFetchedTheStartGoesOnIntoTheGame) {
    update->haveUpdated = true; // its resources
    Boot({{eUpdateReady}, {eUpdateAPK}, {eUpdateFinish}});
    EXPECT_TRUE(ModuleLoader::SP()._loadModule);
}

TEST_F(BootSequence, TheBackKeyAsksOnceAndLeavesAnOpenBoxAlone) {
    Boot({{eUpdateReady}, {eUpdateAssets}});
    TinyUIManager::Instance().ShowMessageBox({}, {}, "download?");
    InputEvents::PressKey(Key::Escape);
    Frame::Step(0.1);
    EXPECT_EQ(WidgetDriver::Text("S_MessageBox/panel/tipslab"), "download?");

    WidgetDriver::Tap("S_MessageBox/panel/cancelbtn");
    Frame::Step(0.1);
    EXPECT_EQ(WidgetDriver::Text("S_MessageBox/panel/tipslab"), StringTable::STR_72.Get());
    WidgetDriver::Tap("S_MessageBox/panel/confirmbtn");
    EXPECT_TRUE(Frame::IsQuitting());
}

TEST_F(BootSequence, ASceneWithoutItsCameraIsToldAndStops) {
    SceneObject* boot = SceneObject::Make("GameEntry");
    boot->AddComponent<GameEntry>();
    Frame::Step(0.1);
    Frame::Step(0.1);
    EXPECT_TRUE(log.Has("No UICamera"));
    EXPECT_FALSE(log.Has("GameStart"));
}

TEST_F(BootSequence, WithoutAPlaceForItsWindowsTheBootSaysSo) {
    Boot({{eUpdateReady}});
    TinyUIManager::Instance().Hide();
    GameEntry::Instance().WeUIRoot->Find("Center")->Destroy();
    TinyUIManager::Instance().Init();
    EXPECT_FALSE(TinyUIManager::Instance().Startup());
    EXPECT_TRUE(log.Has("has no Center"));
}

TEST_F(BootSequence, TheNameFileNamesAFolderAndNothingElse) {
    const std::pair<const char*, const char*> cases[] = {
        {" blue \r\n", "blue"}, {"../blue", ""}, {"a/b", ""}, {"a\\b", ""}, {" \n", ""}};
    for (auto [text, name] : cases) {
        Files::Write(Folders::Assets() + "/myName.txt", text);
        update->told = 0;
        Boot({{eUpdateReady}});
        EXPECT_EQ(MobileUtil::MyName, name) << text;
    }
    MobileUtil::MyName.clear();
}

} // namespace client
