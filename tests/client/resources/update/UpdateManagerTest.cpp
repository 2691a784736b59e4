// The start-up update against a resource server on this machine, as a player meets it: by what the boot windows say.
#include "client/resources/update/UpdateManager.h"

#include "client/resources/background/AutoUpdateManager.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/update/FileHashManager.h"
#include "client/resources/update/ZipHelper.h"
#include "engine/data/Digest.h"
#include "engine/phone/Device.h"
#include "sandbox/web/ResourceServer.h"
#include "tests/client/boot/BootTest.h"

namespace client {

namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;
using Fault = sandbox::ResourceServer::Fault;

// Plays whole starts of the client. Install lays out a package and a server with the same files,
// Publish on the server makes a newer version, and Run starts the client and returns the text of
// the notice box, which is empty when the game was reached. The data folder outlives a start,
// which is how a test gets from one run to the next.
class UpdateTest : public BootTest {
protected:
    // The language is stored before SwitchLang, so that the texts compared in the tests are in
    // that language. The device is reset because it is shared by the whole program.
    UpdateTest() {
        SetLogToConsole(false);
        Preferences::SetInt("GameLang", 10);
        MutilLanStringTable::SwitchLang();
        TheDevice() = {};
        Install("1.0.0.1", {{"a.asset", "a1"}, {"b.asset", "b1"}, {"c.asset", "c1"}, {"shared/s.asset", "s1"}});
    }
    // End runs while the server member still exists, as members are destroyed only after this
    // body.
    ~UpdateTest() override {
        End();
        TheDevice() = {};
        SetLogToConsole(true);
    }

    // A package of the client, whose files the resource server has, too.
    void Install(const std::string& version, std::map<std::string, std::string> content) {
        // The old server goes before the folder it was given is removed.
        server = nullptr;
        std::filesystem::remove_all(Folders::Assets());
        std::vector<ManifestEntry> entries;
        for (const auto& [name, text] : content) {
            Files::Write(Folders::Assets() + "/" + name, text);
            entries.push_back({"type", name, "", static_cast<int32_t>(text.size()), Md5(text), {}});
        }
        // The manifest comes before Version.txt, which carries its digest.
        std::vector<uint8_t> manifest = WriteManifest(entries);
        Files::Write(Folders::Assets() + "/" + manifestName, manifest);
        AssetVersion versions{"1.0.0.1", version, Md5(manifest), 10};
        Files::Write(Folders::Assets() + "/Version.txt", versions.Write());
        // The server is made when the folder is complete. Configure has to follow, because it
        // writes the server's address into the settings.
        server = std::make_unique<sandbox::ResourceServer>(Folders::Assets());
        ASSERT_TRUE(server->Start());
        Configure("");
    }
    // Writes the whole file anew: lines added by an earlier call are gone unless they are passed
    // again. The server has to exist.
    void Configure(const std::string& more) {
        Files::Write(Folders::Assets() + "/developer_config.properties",
                     "PLATFORM_AUTH_URL = " + server->AuthUrl() + "\ntolvane_spid=1\ntpuid=1\n" + more);
    }

    // Another start of the program.
    void Start() {
        // Ends the run before, then drops the requests recorded so far, so that Fetched tells only
        // of this start. The UpdateManager is set before the scene that uses it is loaded.
        End();
        server->Web().TakeRequests();
        IStartUpdate::SetInstance(std::make_unique<UpdateManager>());
        SceneLoader::Load("InitScene");
    }
    // Takes down what a closed program would lose but leaves the files and preferences. The
    // singletons outlive the scene, so the window and the module flag are put back by hand.
    static void End() {
        Scene::Clear();
        Frame::Step(0);
        Managers::DestroyAll();
        TinyUIManager::Instance().Hide();
        ModuleLoader::SP()._loadModule = false;
    }
    // Into the game, or to a box that tells why not.
    std::string Finish() {
        // Two things end the wait: a notice or the log line of a finished update. The log is
        // cleared afterwards, or the old line would end the next wait at once. A wait that runs
        // out gives a text no test expects, so the comparison fails instead of passing as empty.
        auto& ui = TinyUIManager::Instance();
        bool ended = StepUntil([&] { return !ui.NoticeText().empty() || log.Has("eUpdateFinish"); });
        log.Clear();
        return ended ? ui.NoticeText() : "it never ended";
    }
    std::string Run() {
        Start();
        return Finish();
    }

    // Takes the requests out of the server's record, so a second call tells only what came since
    // the first. Names lose their folders, shared/s.asset becomes s.asset, and requests for the
    // version or the manifest are passed over.
    std::vector<std::string> Fetched() {
        std::vector<std::string> names;
        for (const sandbox::WebServer::Request& request : server->Web().TakeRequests()) {
            if (request.path.ends_with(".asset"))
                names.push_back(request.path.substr(request.path.rfind('/') + 1));
        }
        return names;
    }
    // Reads the file the client itself would use, be it from the data folder or the package. The
    // path comes from UpdateManager's instance, so a start has to come first; a missing file reads
    // as empty.
    static std::string Here(const std::string& name) {
        return Files::ReadText(UpdateManager::Instance()->GetLocalAssetPath(name)).value_or("");
    }
    // The widget is looked up only while the loading window exists; otherwise the text is empty.
    static std::string BarText() {
        bool isThere = TinyUIManager::Instance().LoadingUI();
        return isThere ? WidgetDriver::Text("S_LoadScene/LoadPanel/progress") : "";
    }
    // Waits for the box and the right text together, so another question shown before doesn't
    // count.
    static bool Asks(const char* text) {
        return StepUntil([=] {
            return TinyUIManager::Instance().IsMessageBoxShown() &&
                   WidgetDriver::Text("S_MessageBox/panel/tipslab") == text;
        });
    }
    static void SayYes() { WidgetDriver::Tap("S_MessageBox/panel/confirmbtn"); }

    std::unique_ptr<sandbox::ResourceServer> server;
};

TEST_F(UpdateTest, FetchesWhatHasChangedAndOnlyOnce) {
    // Server and package have the same files at first, so there is nothing to fetch.
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Fetched(), ElementsAre());
    server->Publish({{"a.asset", "a2"}, {"c.asset", "c2"}});
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Fetched(), ElementsAre("a.asset", "c.asset"));
    // b.asset did not change and still comes from the package, which gives b1 between the two new
    // ones.
    EXPECT_EQ(Here("a.asset") + Here("b.asset") + Here("c.asset"), "a2b1c2");
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Fetched(), ElementsAre());
    // The list serves an update under way and has to be empty once that is complete.
    EXPECT_TRUE(FileHashManager::ReadAllLine().empty());
}

TEST_F(UpdateTest, AnInterruptedUpdateGoesOnWhereItStopped) {
    server->Publish({{"a.asset", "a2"}, {"b.asset", "b2"}, {"c.asset", "c2"}});
    // The request for c.asset is made but never answered in full, which holds the update in the
    // middle.
    server->Spoil("c.asset", Fault::Stall);
    Start();
    std::vector<std::string> asked;
    // Each call of Fetched empties the record, so the names are gathered over the frames until all
    // three were asked for.
    ASSERT_TRUE(StepUntil([&] {
        std::ranges::copy(Fetched(), std::back_inserter(asked));
        return asked.size() == 3;
    }));
    // The two finished files are noted, c.asset is not.
    EXPECT_EQ(FileHashManager::ReadAllLine().size(), 2u);
    // Version and manifest must not be there before the last file is. If they were, the next start
    // would take the half-done update for a complete one.
    EXPECT_FALSE(Files::Exists(MobileUtil::DataPath() + "Version.txt"));
    EXPECT_FALSE(Files::Exists(MobileUtil::DataPath() + manifestName));

    server->Spoil("c.asset", Fault::None);
    EXPECT_EQ(Run(), "");
    // The two files noted before are not fetched again.
    EXPECT_THAT(Fetched(), ElementsAre("c.asset"));
    EXPECT_EQ(AssetVersion::Read(Here("Version.txt"))->assetVersion, server->Version().assetVersion);
}

TEST_F(UpdateTest, ANewerPackageIsNotHiddenByAnInterruptedUpdate) {
    server->Publish({{"a.asset", "a2"}, {"b.asset", "b2"}});
    server->Spoil("b.asset", Fault::Stall);
    Start();
    // One line means that a.asset has been finished, while b.asset is stalled.
    ASSERT_TRUE(StepUntil([] { return FileHashManager::ReadAllLine().size() == 1; }));
    End();
    // The data folder still holds a2 from the interrupted run, which must not hide the a3 of the
    // new package.
    Install("9.0.0.0", {{"a.asset", "a3"}, {"b.asset", "b3"}});
    EXPECT_EQ(Run(), "");
    EXPECT_EQ(Here("a.asset") + Here("b.asset"), "a3b3");
}

TEST_F(UpdateTest, APackageThatHasOutrunTheServerIsNotHiddenEither) {
    server->Publish({{"a.asset", "a2"}, {"b.asset", "b2"}});
    server->Spoil("b.asset", Fault::Stall);
    Start();
    ASSERT_TRUE(StepUntil([] { return FileHashManager::ReadAllLine().size() == 1; }));
    End();
    Install("9.0.0.0", {{"a.asset", "a3"}, {"b.asset", "b3"}});
    // Unlike in the test before, the server offers files that differ from the package's. Still
    // nothing may be fetched, and the leftover a2 must not win either.
    server->Publish({{"a.asset", "a2"}, {"b.asset", "b2"}});
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Fetched(), ElementsAre());
    EXPECT_EQ(Here("a.asset") + Here("b.asset"), "a3b3");
}

TEST_F(UpdateTest, ADamagedManifestEndsNoUpdate) {
    server->Publish({{"a.asset", "a2"}});
    ASSERT_EQ(Run(), "");
    std::string whole = Here(manifestName);
    // Only the copy in the data folder is damaged; the server's is whole and has to replace it.
    Files::Write(MobileUtil::DataPath() + manifestName, "damaged");
    EXPECT_EQ(Run(), "");
    EXPECT_EQ(Here(manifestName), whole) << "also without a new version";
    Files::Write(MobileUtil::DataPath() + manifestName, "damaged");
    // The data folder still has a2, which would hide the package's a1. With an unreadable manifest
    // the client can't rely on the package having the right file, so a.asset is fetched although
    // the package's content would do.
    server->Publish({{"a.asset", "a1"}, {"b.asset", "b2"}}); // the first is the package's again
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Fetched(), ElementsAre("a.asset", "b.asset"));
    EXPECT_EQ(Here("a.asset") + Here("b.asset") + Here("c.asset"), "a1b2c1");
}

TEST_F(UpdateTest, APackageWithNewerResourcesEmptiesTheDataFolder) {
    server->Publish({{"a.asset", "a2"}});
    ASSERT_EQ(Run(), "");
    ASSERT_EQ(Here("a.asset"), "a2");
    End();
    // This time the earlier update was complete, so its a2 lies in the data folder with a version
    // and a manifest. Reading a3 afterwards shows that the copy no longer hides the package.
    Install("9.0.0.0", {{"a.asset", "a3"}});
    EXPECT_EQ(Run(), "");
    EXPECT_EQ(Here("a.asset"), "a3");
}

TEST_F(UpdateTest, ABadFileNeverReplacesAGoodOne) {
    Files::Write(MobileUtil::DataPath() + "a.asset", "old");
    server->Publish({{"a.asset", "a2"}});
    // The file arrives with the wrong content. The run ends with a notice, and the old copy has to
    // be untouched.
    server->Spoil("a.asset", Fault::Damage);
    EXPECT_EQ(Run(), StringTable::STR_82.Get());
    EXPECT_EQ(Here("a.asset"), "old");

    server->Spoil("a.asset", Fault::Lose);
    // Start and Finish are called apart, because Finish clears the log and the errors have to be
    // read before that.
    Start();
    EXPECT_TRUE(StepUntil([] { return !TinyUIManager::Instance().NoticeText().empty(); }));
    EXPECT_THAT(log.Errors(), Contains(AllOf(HasSubstr("404"), HasSubstr("/a.asset"))));
    EXPECT_EQ(Finish(), StringTable::STR_96.Get());
    EXPECT_THAT(BarText(), HasSubstr("a.asset"));
}

TEST_F(UpdateTest, SharedBundlesThatNobodyNeedsGo) {
    // Neither of these files is in the manifest. The one directly in shared goes, the one a folder
    // deeper stays, since the cleaning does not descend.
    Files::Write(MobileUtil::DataPath() + "shared/old.asset", "old");
    Files::Write(MobileUtil::DataPath() + "shared/deeper/old.asset", "old");
    server->Publish({{"shared/s.asset", "s2"}});
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Files::List(MobileUtil::DataPath() + "shared"), ElementsAre("s.asset"));
    EXPECT_TRUE(Files::Exists(MobileUtil::DataPath() + "shared/deeper/old.asset"));
}

TEST_F(UpdateTest, TellsWhatIsWrongWithTheServerOrTheBuild) {
    struct Case {
        const char* path;
        sandbox::WebServer::Reply reply;
        std::string tells;
    };
    // A failed request for the version gives another text than an answer that can't be used. The
    // latter covers a page of markup, plain text and a version with parts left out. A manifest
    // that is damaged or missing is told the same way.
    const Case cases[] = {
        {"/gate/xml/new_1.xml", {.status = 502}, StringTable::STR_10.Get()},
        {"/gate/xml/new_1.xml", {.body = "<html>Please sign in</html>"}, StringTable::STR_97.Get()},
        {"/gate/xml/new_1.xml", {.body = "hello"}, StringTable::STR_97.Get()},
        {"/gate/xml/new_1.xml",
         {.body = "<a><b><AssetRoot>/tmp/</AssetRoot><assetVersion>9.0.0.0</assetVersion></b></a>"},
         StringTable::STR_97.Get()},
        {"/resources/Android/wwwResource.bytes", {.body = "damaged"}, StringTable::STR_86.Get()},
        {"/resources/Android/wwwResource.bytes", {.status = 404}, StringTable::STR_86.Get()},
    };
    for (const Case& c : cases) {
        // Installing makes a new server, so the answer set in the case before is gone. Publishing
        // gives the client a reason to ask for the manifest.
        Install("1.0.0.1", {{"a.asset", "a1"}});
        server->Publish({{"a.asset", "a2"}});
        server->Web().Answer(c.path, c.reply);
        EXPECT_EQ(Run(), c.tells) << c.path << " " << c.reply.status << c.reply.body;
    }
    // Written directly, because Configure would add the lines whose absence is tested here.
    Files::Write(Folders::Assets() + "/developer_config.properties", "PLATFORM_AUTH_URL=http://x/y");
    EXPECT_EQ(Run(), StringTable::STR_99.Get());
    Files::Delete(Folders::Assets() + "/developer_config.properties");
    EXPECT_EQ(Run(), StringTable::STR_83.Get());
}

TEST_F(UpdateTest, WaitsForTheNetworkAsLongAsItTakes) {
    // Without a network the bar counts its attempts and then shows another text, but no notice
    // ends the start.
    TheDevice().network = Network::None;
    Start();
    EXPECT_TRUE(StepUntil([] { return BarText() == "Detecting network(1/8)"; }));
    EXPECT_TRUE(StepUntil([] { return BarText() == "Detecting network(7/8)"; }));
    EXPECT_TRUE(StepUntil([] { return BarText() == StringTable::STR_13.Get(); }));
    // The same start goes on once there is a network; the player need not start again.
    TheDevice().network = Network::Local;
    EXPECT_EQ(Finish(), "");
}

TEST_F(UpdateTest, ANewPackageIsFetchedWholeOrNotAtAll) {
    // On a mobile network a second question follows the first. The local network further down goes
    // without it.
    TheDevice().network = Network::Mobile;
    server->AnnouncePackage("1.0.0.2", std::string(3'000'000, 'p'));
    Start();
    ASSERT_TRUE(Asks(StringTable::STR_39.Get()));
    SayYes();
    ASSERT_TRUE(Asks(StringTable::STR_79.Get()));
    SayYes();
    EXPECT_EQ(Finish(), StringTable::STR_17.Get());
    // Forgets what the phone was asked so far, so that exactly the one call made by the tap is
    // left.
    phone->TakeAsked();
    WidgetDriver::Tap("S_MessageBoxWithNoCancle/panel/confirmbtn");
    std::vector<ScriptedPhone::Asked> asked = phone->TakeAsked();
    ASSERT_EQ(asked.size(), 1u);
    // The first argument is the path of the fetched package, which must have all of its 3,000,000
    // bytes.
    EXPECT_EQ(Files::Size(asked[0].arguments[0].ToText()), 3'000'000u);
    EXPECT_EQ(TinyUIManager::Instance().NoticeText(), StringTable::STR_17.Get()) << "for whoever cancels the installer";

    TheDevice().network = Network::Local;
    // The same package, but the connection breaks on the way. The start has to end with another
    // notice than that of a finished download.
    server->Web().Answer("/resources/client.apk",
                         {.body = std::string(3'000'000, 'p'), .fault = sandbox::WebServer::Fault::Break});
    Start();
    ASSERT_TRUE(Asks(StringTable::STR_39.Get()));
    SayYes();
    EXPECT_EQ(Finish(), StringTable::STR_40.Get());
}

TEST_F(UpdateTest, TakesTheLanguageOfTheDeviceAtTheFirstStart) {
    // Removes the GameLang stored by the fixture, which makes this a first start.
    Preferences::DeleteAll();
    TheDevice().language = Language::Korean;
    Configure("multi_lang=1");
    Start();
    // Finish can't be used yet, as it would take this notice for the end of the start.
    ASSERT_TRUE(StepUntil([] { return !TinyUIManager::Instance().NoticeText().empty(); }));
    EXPECT_THAT(TinyUIManager::Instance().NoticeText(), HasSubstr("한국어"));
    EXPECT_FALSE(Preferences::Has("GameLang")) << "whoever leaves now is told again";
    EXPECT_TRUE(StepUntil([] { return TinyUIManager::Instance().NoticeText().empty(); })) << "after half a minute";
    EXPECT_EQ(Finish(), "");
    // Stored only after the notice has gone: Korean on the device becomes 23.
    EXPECT_EQ(Preferences::GetInt("GameLang", 0), 23);
}

TEST_F(UpdateTest, AChosenLanguageGivesWayWhereTheServerHasNoneOfIt) {
    Configure("multi_lang=1");
    Preferences::SetInt("GameLang", 7);
    // The request itself succeeds here; it is the text of the answer that says there is no such
    // version.
    sandbox::WebServer::Reply missing{.body = "new_1_10 is not exists"};
    EXPECT_EQ(Run(), "") << "the device's is there";
    // Takes the second choice away. The order is the chosen language, 7, then the one of the
    // device, 10, then the plain file without a language.
    server->Web().Answer("/gate/xml/new_1_10.xml", missing);
    EXPECT_EQ(Run(), "") << "only the plain one is there";
    // Giving way holds for this start only; the choice of the player is not overwritten.
    EXPECT_EQ(Preferences::GetInt("GameLang", 0), 7);
    // An error says nothing about whether the file exists, so the client must stop here instead of
    // taking another language.
    server->Web().Answer("/gate/xml/new_1_7.xml", {.status = 502});
    EXPECT_EQ(Run(), StringTable::STR_10.Get()) << "the server may still have it";
}

TEST_F(UpdateTest, FetchesWhatDiffersInTheChosenLanguage) {
    // Lies beside the assets folder, and only b.asset has a version of its own in language 23. The
    // server is made again after it, and Configure then writes the address of the new one.
    Files::Write(Folders::Assets() + "/../languages/23/b.asset", "바");
    server = std::make_unique<sandbox::ResourceServer>(Folders::Assets());
    ASSERT_TRUE(server->Start());
    Configure("multi_lang=1");
    Preferences::SetInt("GameLang", 23);
    EXPECT_EQ(Run(), "");
    // a.asset is the same in both languages and stays the package's.
    EXPECT_THAT(Fetched(), ElementsAre("b.asset"));
    EXPECT_EQ(Here("a.asset") + Here("b.asset"), "a1바");
    Preferences::SetInt("GameLang", 10);
    EXPECT_EQ(Run(), "");
    // Going back must not leave the Korean copy in the data folder hiding the package's b1.
    EXPECT_EQ(Here("b.asset"), "b1");
}

TEST_F(UpdateTest, UnpacksTheArchivesOfAPackageOnce) {
    std::string folder = folders.Root() + "/Textures";
    Files::Write(folder + "/1.png", "packed");
    // Packed with the same word that myKey.txt holds, so that the client can open it.
    ASSERT_TRUE(ZipHelper::Zip(std::vector{folder}, Folders::Assets() + "/0.zip", "willow"));
    Files::Write(Folders::Assets() + "/myKey.txt", "willow");
    Files::Write(Folders::Assets() + "/zip.txt", "1|first");
    EXPECT_EQ(Run(), "");
    EXPECT_EQ(Here("Textures/1.png"), "packed");
    EXPECT_FALSE(Files::Exists(MobileUtil::DataPath() + "0.zip"));

    // The mark shows whether a second start unpacks again: as long as zip.txt is the same, the
    // changed file survives.
    Files::Write(MobileUtil::DataPath() + "Textures/1.png", "changed");
    EXPECT_EQ(Run(), "");
    EXPECT_EQ(Here("Textures/1.png"), "changed");

    // Another text in zip.txt asks for unpacking again, which now meets a damaged archive.
    Files::Write(Folders::Assets() + "/zip.txt", "1|second");
    Files::Write(Folders::Assets() + "/0.zip", "damaged");
    EXPECT_EQ(Run(), StringTable::STR_1002.Get());
}

// Builds the state of an updated client that gets a package with archives only. The data folder is
// brought to a3, packed, and then set back to a2 from the texts kept in old. If a3 is read at the
// end with nothing fetched, it came out of the archive.
TEST_F(UpdateTest, TheArchivesOfAPackageWithoutAssetsReplaceTheDataFolder) {
    const std::string names[] = {"a.asset", manifestName, "Version.txt"};
    server->Publish({{"a.asset", "a2"}});
    ASSERT_EQ(Run(), "");
    std::map<std::string, std::string> old;
    for (const std::string& name : names)
        old[name] = Here(name);
    // The next version comes with the new package.
    server->Publish({{"a.asset", "a3"}});
    ASSERT_EQ(Run(), "");
    std::vector<std::string> files;
    for (const std::string& name : names)
        files.push_back(MobileUtil::DataPath() + name);
    ASSERT_TRUE(ZipHelper::Zip(files, Folders::Assets() + "/0.zip"));
    for (const auto& [name, text] : old)
        Files::Write(MobileUtil::DataPath() + name, text);
    Files::Write(Folders::Assets() + "/zip.txt", "1|second");
    Files::Write(Folders::Assets() + "/Version.txt", AssetVersion{"1.0.0.2", "0.0.0.0", "", 10}.Write());
    EXPECT_EQ(Run(), "");
    EXPECT_THAT(Fetched(), ElementsAre());
    EXPECT_EQ(Here("a.asset"), "a3");
}

TEST_F(UpdateTest, WhatWasLeftOutIsFetchedDuringTheGame) {
    ASSERT_EQ(Run(), "");
    // Published after the start has ended, so that the game runs on with old files.
    server->Publish({{"a.asset", "a2"}, {"b.asset", "b2"}});
    // The a can be continued to a2. The six letters of the other part are more than the two bytes
    // wanted, so they can't be a beginning and have to be given up.
    Files::Write(MobileUtil::DataPath() + "a.asset.part", "a");      // the beginning, from an earlier run
    Files::Write(MobileUtil::DataPath() + "b.asset.part", "longer"); // of another version
    AutoUpdateManager::AutoUpdate = true;
    AutoUpdateManager& manager = AutoUpdateManager::SP();
    // Filled by hand with name, size and digest, as no update has put these two files there.
    manager.AllFiles = {{"a.asset", {"a.asset", 2, Md5("a2")}}, {"b.asset", {"b.asset", 2, Md5("b2")}}};
    manager.Init();
    Frame::Join(Stage::Calls, [] { AutoUpdateManager::SP().Breathe(); });
    std::string told;
    // b.asset is asked for first, but a2 is told first. Each callback keeps its own copy of the
    // name, because it runs after the loop has ended.
    for (std::string name : {"b.asset", "a.asset"}) {
        UpdateStateManager::AddUpdateState(manager.AllFiles[name],
                                           [&told, name](bool isThere) { told += isThere ? Here(name) : "none"; });
    }
    // Two files of two letters each make four.
    EXPECT_TRUE(StepUntil([&] { return told.size() == 4; })) << told;
    EXPECT_EQ(told, "a2b2");
    EXPECT_TRUE(manager.UpdateFiles.empty());
    // The switch is static and would stay on for the tests that follow.
    AutoUpdateManager::AutoUpdate = false;
}

TEST(Versions, AreComparedPartByPart) {
    struct Case {
        const char *a, *b;
        int result;
    };
    // Parts count as numbers, so 1.0.10 is above 1.0.9, though as text it would be below. 1.0.0
    // against 1.0 gives -1 and not 0, and so do an empty version and one with a letter in it.
    for (const Case& c : {Case{"1.0.10", "1.0.9", 1},
                          {"1.0.9", "1.0.10", -1},
                          {"1.0.0", "1.0", -1},
                          {"2.0", "2.0", 0},
                          {"", "1.0", -1},
                          {"1.x", "1.0", -1}})
        EXPECT_EQ(CompareVersion(c.a, c.b), c.result) << c.a << " " << c.b;
    EXPECT_FALSE(AssetVersion::Read("apkVersion:1\nassetVersion:2"));
    EXPECT_EQ(AssetVersion::Read("apkVersion:1\nassetVersion:1.\x02.4\nassetChecksum:x")->assetVersion, "0.0.0.0");
    EXPECT_EQ(AssetVersion::Read("apkVersion:\n\nassetVersion:2\r\nassetChecksum:x")->apkVersion, "0.0.0.0");
}

} // namespace

} // namespace client
