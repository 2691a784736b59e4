/*
 * Checks how the client reads its build settings, loads scripts and bundles and keeps the list of
 * servers. Each fixture test writes its settings or bundles into the assets folder, starts the
 * loader's routine or call and steps frames until it has ended, then looks at the static state it
 * left. For bundles, a manifest has to be loaded first, because names, digests and fallbacks are
 * judged by it. Expected log messages are announced before the step that causes them. The last
 * test feeds server lists to the parser directly, without the fixture.
 */
#include "client/resources/start/AppLoader.h"

#include <gmock/gmock.h>

#include "client/boot/XSharedPrefs.h"
#include "client/core/XEventManager.h"
#include "client/net/ServerParams.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/update/FileHashManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/ThreadPool.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "sandbox/web/ResourceServer.h"
#include "sandbox/web/ServerList.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class AppLoaderTest : public testing::Test {
protected:
    // The data path is static, so it is reset before and after each test and no path carries over.
    // Joining ResourceManager::Update to the frame lets asynchronous loads move on while a test
    // steps frames.
    AppLoaderTest() {
        MobileUtil::SetDataPath({});
        Frame::Join(Stage::Calls, ResourceManager::Update);
    }
    ~AppLoaderTest() override { MobileUtil::SetDataPath({}); }

    // The text goes into the file that LoadServerCfg reads, and the routine is run to its end, so
    // a test can check the static settings right after the call.
    void Configure(const std::string& text) {
        Files::Write(Folders::Assets() + "/" + BuildConfiguration::fileName, text);
        Run(AppLoader::LoadServerCfg());
    }
    // Steps frames until the routine has stopped. A failed ASSERT in here leaves only this helper,
    // so the calling test is marked as failed but goes on.
    void Run(Routine routine) {
        RoutineHandle running = host->StartRoutine(std::move(routine));
        ASSERT_TRUE(StepUntil([&] { return !running.IsRunning(); }));
    }
    // A bundle of scripts as the packer makes it.
    ManifestEntry AddScripts(const std::string& name, const std::string& script, const std::string& text) {
        // The bundle holds one text under the name of the script. Size and digest are taken from
        // the very bytes that are written, so the entry fits the file until a test changes one of
        // the two.
        std::vector<uint8_t> bytes = WriteBundle(name, {{script, "data", {text.begin(), text.end()}}}, {});
        Files::Write(Folders::Assets() + "/" + name + ".asset", bytes);
        return {"luas", name + ".asset", script, static_cast<int32_t>(bytes.size()), Md5(bytes), {}};
    }

    // Members are built in the order of their declaration, so the world is there before the host
    // object is made in it.
    CleanWorld world;
    Component* host = SceneObject::Make("host")->AddComponent<Component>();
};

TEST_F(AppLoaderTest, ReadsTheSettingsOfTheBuild) {
    // Mixes what the reader has to bear: spaces around the equals sign, a carriage return and a
    // line with two equals signs.
    Configure("PLATFORM_AUTH_URL = http://gate/a/auth.php\r\ntolvane_spid=7\nUSE_SDK=2\nLANGUAGE=Korean\nbad=a=b\n");
    EXPECT_EQ(AppLoader::m_serverXmlPath, "http://gate/a/vkrt_serverlist.php");
    EXPECT_EQ(AppLoader::m_PlatformSpids, "7");
    // The value 2 switches on both flags, while USE_SDK=1 further down leaves the second one off.
    EXPECT_TRUE(AppLoader::m_useSdk && AppLoader::m_isSimutepay);
    EXPECT_TRUE(AppLoader::IsKorean());
    EXPECT_EQ(AppLoader::m_testinAppid, "");
    // Announced for multi_lang=yes in the next text, which then counts as switched off.
    world.Expect("is no number");
    Configure("multi_lang=yes\nLANGUAGE=EU\nUSE_SDK=1");
    EXPECT_FALSE(AppLoader::m_multiLangVersion || AppLoader::m_isSimutepay);
    EXPECT_EQ(XSharedPrefs::GetInt("GameLang"), 10);
    EXPECT_EQ(GlobalData::G_Language, "EU");
    // Stands for a choice made by the player. It outlasts a start with multi_lang=1, but
    // multi_lang=0 puts 10 back, since a build with one language has nothing to choose.
    XSharedPrefs::SetInt("GameLang", 23);
    Configure("multi_lang=1\nLANGUAGE=EU\nTESTIN_KEY=");
    EXPECT_EQ(AppLoader::m_testinAppid, "581139427");
    EXPECT_EQ(XSharedPrefs::GetInt("GameLang"), 23) << "what was chosen stays";
    Configure("multi_lang=0\nLANGUAGE=EU");
    EXPECT_EQ(XSharedPrefs::GetInt("GameLang"), 10);
}

TEST_F(AppLoaderTest, RunsOnlyScriptsWithTheRightDigest) {
    ManifestEntry good = AddScripts("luas/good", "main", "return 1");
    ManifestEntry bad = AddScripts("luas/bad", "Login", "return 2");
    // The bundle on disk stays intact. Only the manifest now disagrees with it, so the refusal can
    // come from nothing but the digest.
    bad.md5 = "another";
    ASSERT_TRUE(AssetLoader::LoadXmlByte(WriteManifest({good, bad})));
    world.Expect("luas/bad.asset has another digest");
    // An optional tells a callback that has not come yet from one that came with false.
    std::optional<bool> loaded;
    AppLoader::LoadLuaAb([&](bool isLoaded) { loaded = isLoaded; });
    ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    // One refused bundle does not make the whole load fail; its script just can't be found.
    EXPECT_TRUE(*loaded);
    ASSERT_TRUE(AppLoader::FindScript("main"));
    EXPECT_EQ(AppLoader::FindScript("main")->Text(), "return 1");
    EXPECT_FALSE(AppLoader::FindScript("Login"));
    EXPECT_EQ(FileHashManager::ReadAllLine().count("luas/bad.asset"), 1u) << "the next start fetches it";
}

TEST_F(AppLoaderTest, ADamagedBundleIsFetchedAtTheNextStart) {
    ManifestEntry whole = AddScripts("png/whole", "a", "a"), damaged = AddScripts("png/damaged", "b", "b");
    ASSERT_TRUE(AssetLoader::LoadXmlByte(WriteManifest({whole, damaged})));
    // Overwritten after the manifest was made, so four bytes now stand where a whole bundle is
    // expected.
    Files::Write(Folders::Assets() + "/png/damaged.asset", "BNDL");
    for (const char* told : {"can't be opened", "LoadAssetBundle error"})
        world.Expect(told);
    EXPECT_FALSE(ResourceManager::LoadObject("png/damaged", AssetLoadType::ALT_NONE));
    EXPECT_TRUE(ResourceManager::LoadObject("png/whole", AssetLoadType::ALT_NONE));
    // The match is exact: the bundle that loaded well must not be listed.
    EXPECT_THAT(FileHashManager::ReadAllLine(), ElementsAre(testing::Key("png/damaged.asset")));
}

TEST_F(AppLoaderTest, ThePackageStandsInForADamagedBundle) {
    ManifestEntry now = AddScripts("png/now", "a", "a"), later = AddScripts("png/later", "b", "b");
    ManifestEntry other = AddScripts("png/other", "c", "c");
    // The package's copy of this one no longer has the digest the manifest asks for, so it can't
    // stand in.
    other.md5 = "of a newer version";
    ASSERT_TRUE(AssetLoader::LoadXmlByte(WriteManifest({now, later, other})));
    // The copies in the data folder are damaged, those in the assets folder stay whole.
    for (const ManifestEntry& entry : {now, later, other})
        Files::Write(MobileUtil::DataPath() + entry.fileName, "BNDL");
    // Each damaged copy is reported, but LoadAssetBundle error belongs to png/other alone, where
    // the package can't help.
    for (const char* told : {"now.asset can't", "other.asset can't", "LoadAssetBundle error", "later.asset can't"})
        world.Expect(told);
    EXPECT_TRUE(ResourceManager::LoadObject("png/now", AssetLoadType::ALT_NONE));
    EXPECT_FALSE(ResourceManager::LoadObject("png/other", AssetLoadType::ALT_NONE));
    bool hasCome = false;
    // The result only says that the load has begun. The callback turns the pointer into a bool, so
    // a null object would let the wait below run out.
    ASSERT_TRUE(ResourceManager::LoadObjectAsync("png/later", [&](Object* text) { hasCome = text; }, {}));
    EXPECT_TRUE(StepUntil([&] { return hasCome; }));
    // Being replaced by the package's copy does not spare a damaged file from being listed, so all
    // three are there.
    EXPECT_EQ(FileHashManager::ReadAllLine().size(), 3u) << "the next start fetches them";
}

TEST_F(AppLoaderTest, ADamagedBundleThatStillOpensIsFetchedAtTheNextStart) {
    for (const char* name : {"png/whole", "png/odd"}) {
        ManifestEntry entry = AddScripts(name, "a", "a text");
        ASSERT_TRUE(AssetLoader::LoadXmlByte(WriteManifest({entry})));
        std::vector<uint8_t> bytes = Files::Read(Folders::Assets() + "/" + entry.fileName).value();
        // The comparison gives 1 for png/odd and 0 for png/whole, so only the former has the
        // lowest bit of its last byte flipped. Its size stays the same and only the digest can
        // tell.
        bytes.back() ^= entry.fileName == "png/odd.asset";
        Files::Write(MobileUtil::DataPath() + entry.fileName, bytes);
        bool hasCome = false;
        ASSERT_TRUE(ResourceManager::LoadObjectAsync(name, [&](Object* text) { hasCome = text; }, {}));
        ASSERT_TRUE(StepUntil([&] { return hasCome; }));
    }
    // Both objects come before the damage is known, so the list has to be waited for.
    EXPECT_TRUE(StepUntil([] { return !FileHashManager::ReadAllLine().empty(); }));
    // Gives a late, wrong entry for png/whole the time to appear before the exact comparison.
    ThreadPool::Wait();
    StepFor(0.1);
    EXPECT_THAT(FileHashManager::ReadAllLine(), ElementsAre(testing::Key("png/odd.asset")));
}

TEST_F(AppLoaderTest, SaysSoWhenThereAreNoTables) {
    ASSERT_TRUE(AssetLoader::LoadXmlByte(WriteManifest({})));
    world.Expect("textasset");
    std::optional<bool> loaded;
    AppLoader::LoadDBConfig([&](bool isLoaded) { loaded = isLoaded; });
    // The point is that the callback comes at all, with false, when the manifest names no tables.
    ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    EXPECT_FALSE(*loaded);
}

TEST_F(AppLoaderTest, AlwaysEndsTheWaitForServers) {
    sandbox::ResourceServer gate(Folders::Assets());
    gate.Web().Answer("/gate/vkrt_serverlist.php", {.body = sandbox::WriteServerList(7000, {}, 0)});
    ASSERT_TRUE(gate.Start());
    // LoadServerCfg makes the address of the list from this one, which leads the request to the
    // answer set above.
    Configure("PLATFORM_AUTH_URL=" + gate.AuthUrl() + "\ntolvane_spid=1");
    int told = 0;
    XEventManager::SP().AddHandler([&](int, Arguments) { ++told; }, {EEvent::ServerList_LastAccount_Loaded});
    Run(AppLoader::LoadServerList());
    size_t all = ServerList::All().size();
    ASSERT_GT(all, 0u);
    EXPECT_EQ(ServerList::All()[0].port, 7000);

    // The failure must raise the event as well, so that told reaches 2 and whoever waits for the
    // list can go on with the old one.
    gate.Web().Answer("/gate/vkrt_serverlist.php", {.status = 500});
    world.Expect("500");
    Run(AppLoader::LoadServerList());
    EXPECT_EQ(ServerList::All().size(), all) << "the old list stays";
    EXPECT_EQ(told, 2);
}

TEST(ServerList, LeavesOutBadEntriesAndSortsTheOthers) {
    CleanWorld world;
    world.Expect("left out: b");
    // Of the login list only 12 and 40 are numbers and stay. Entry b goes because of its port, and
    // early comes out first although it is written last.
    EXPECT_TRUE(ServerList::Read("<a><loginserver_list>12,,x,40</loginserver_list><s>"
                                 "<e><name>late</name><ip>x</ip><port>65000</port><previous_id>70000</previous_id></e>"
                                 "<e><name>b</name><ip>x</ip><port>hello</port></e>"
                                 "<e><name>early</name><ip>x</ip><port>1</port><status></status></e></s></a>"));
    ASSERT_EQ(ServerList::All().size(), 2u);
    EXPECT_EQ(ServerList::All()[0].name, "early");
    // The value comes from previous_id and would not fit into 16 bits.
    EXPECT_EQ(ServerList::All()[1].orgid, 70000);
    EXPECT_THAT(ServerParams::HaveCharacterServerList, ElementsAre(12, 40));
    world.Expect("");
    EXPECT_FALSE(ServerList::Read("502"));
    world.Expect("left out");
    // Readable markup without a single server counts as a failure too, and neither failure touches
    // the two servers read before.
    EXPECT_FALSE(ServerList::Read("<html><head><title>Hotel Amber</title></head></html>"));
    EXPECT_EQ(ServerList::All().size(), 2u);
}

} // namespace

} // namespace client
