/*
 * Goes through signing in as a player does, from the list of servers and the terms to the messages
 * shown when something is missing, and starts the client with a damaged window file. ServerXml
 * makes a list and ServerList::Read stores it where the window finds it; an event or
 * ShowServerList then makes the window show it. Messages are caught by a handler and gathered in
 * s_told. The tests with damaged files skip the usual SetUp, because the files must be in place
 * before the client begins.
 */
#include "client/boot/StringTable.h"
#include "client/login/sign_in/XLoginServerGrid.h"
#include "client/login/sign_in/XUTLoginUI.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/update/FileHashManager.h"
#include "engine/base/FormatText.h"
#include "engine/files/Files.h"
#include "engine/widgets/inputs/Toggle.h"
#include "tests/client/ui/GameTest.h"

namespace client {

namespace {

const std::string g_window = "LoginUI.psd/";
const std::string g_servers = g_window + "SelectServerPanel/ServerList/ServerPanelPage/ServerPanelScrollView/Grid/";
const std::string g_sections = g_window + "SelectServerPanel/ServerList/ServerListPage/ServerListScrollView/Grid/";
const std::string g_chosen = g_window + "LoginPanel/Login/TextBg/";

// Server i opened on day i, and was server 100 + i before its merge. Every fifth isn't open yet, ..1 is closed.
std::string ServerXml(int count, const std::string& more = "") {
    // The time is in seconds, so i * 86400 is day i after the start of 1970. What is passed as
    // more goes beside the list, still inside the root element.
    std::string xml = "<servers><list>";
    for (int i = 1; i <= count; ++i)
        xml += FormatText("<server><id>{0}</id><previous_id>{1}</previous_id><ip>127.0.0.1</ip><port>7000</port>"
                          "<name>Town {0}</name><open_time>{2}</open_time><status>{3}</status></server>",
                          i, 100 + i, i * 86400,
                          i % 5 == 0    ? 2
                          : i % 10 == 1 ? 1
                                        : 0);
    return xml + "</list>" + more + "</servers>";
}

class SignIn : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Send(EEvent::UI_Hide, workbench);
        OpenWindow(EUIPanel::eLoginUI);
        StepFor(1.2); // the camera brings the login page in
        // The texts are static and would otherwise remain from the test before. The handler is
        // added after the window has opened, so messages from the start aren't counted.
        s_told.clear();
        XEventManager::SP().AddHandler(
            Callback<void(int, Arguments)>([](int, Arguments args) { s_told.push_back(args[2].ToText()); }),
            {EEvent::MessageBoxWithNoCancel});
    }
    // The window must be open, as the result of the cast is used without a check. SetUp sees to
    // that.
    static XUTLoginUI& Window() {
        return *dynamic_cast<XUTLoginUI*>(XUIManager::SP().GetUIControl(EUIPanel::eLoginUI));
    }
    void OpenList(int servers, const std::string& more = "") {
        ASSERT_TRUE(ServerList::Read(ServerXml(servers, more)));
        Window().ShowServerList(true);
        StepFor(0.6); // the sections slide in
    }
    // The lists' paths end in a slash for the sake of their entries, so it is cut off to find the
    // list itself. The names come in the order of the children.
    static std::vector<std::string> Names(const std::string& list, const std::string& label) {
        std::vector<std::string> names;
        for (const SceneObject* entry : WidgetDriver::Find(list.substr(0, list.size() - 1)).Children())
            names.push_back(entry->Find(label)->GetComponent<Label>()->Text());
        return names;
    }
    static inline std::vector<std::string> s_told;
};

using Texts = std::vector<std::string>;

TEST_F(SignIn, ServersStandInSectionsOfTenBesideNewOnesAndOnesOwn) {
    // One's own servers are given by their former ids, 103 and 121, which are Town 3 and Town 21.
    OpenList(23, "<loginserver_list>103,121</loginserver_list><loginserver_list_spid>1</loginserver_list_spid>");
    EXPECT_EQ(Names(g_sections, "Panel/fuwuqiqujian"), (Texts{"Mine", "New", "21 to 30", "11 to 20", "1 to 10"}));
    EXPECT_EQ(Names(g_servers, "Panel/ledou"), (Texts{"Town 21", "Town 3"})) << "it opens where one plays";

    // Section 02 is "21 to 30". Just 21, 22 and 23 exist, in rising order, so 02server is Town 23.
    WidgetDriver::Tap(g_sections + "02serverListGrid");
    EXPECT_EQ(Names(g_servers, "Panel/ledou").size(), 3u);
    EXPECT_TRUE(WidgetDriver::IsVisible(g_servers + "02server/Panel/tip"));
    EXPECT_EQ(WidgetDriver::Text(g_servers + "02server/Panel/tip"), "New") << "the newest";
    EXPECT_EQ(WidgetDriver::Text(g_servers + "01server/Panel/tip"), "Popular");

    // One entry is lit, whatever was tapped before.
    auto lit = [](int index) {
        // The second number is written with two digits, so 2 gives "02server".
        return WidgetDriver::Find(FormatText("{0}{1:00}server/Panel", g_servers, index))
            .Find("jinbi_shuzixuanzhongdikuang.9")
            ->IsActive();
    };
    EXPECT_TRUE(lit(0) && !lit(1) && !lit(2));
}

TEST_F(SignIn, AServerThatIsNotOpenYetKeepsTheListOpen) {
    OpenList(9);
    WidgetDriver::Tap(g_sections + "00serverListGrid");
    // The entries count from 0, so this is Town 5, whose status is 2.
    WidgetDriver::Tap(g_servers + "04server");
    ASSERT_EQ(s_told.size(), 1u);
    EXPECT_EQ(s_told[0].find("This server opens at 1970-01/"), 0u);
    EXPECT_TRUE(WidgetDriver::Find(g_window + "SelectServerPanel").IsActive());
    ASSERT_TRUE(Shows(EUIPanel::eMessageBoxWithNoCancel));
    // The message has to be closed before the list below it can be tapped again.
    WidgetDriver::Tap("MessageBoxWithNoCancel/panel/confirmbtn");

    // Town 1 has status 1. It can be chosen and its name goes to the label for disabled servers,
    // but signing in to it is refused.
    WidgetDriver::Tap(g_servers + "00server");
    EXPECT_FALSE(WidgetDriver::Find(g_window + "SelectServerPanel").IsActive()) << "a closed one can be chosen";
    EXPECT_EQ(WidgetDriver::Text(g_chosen + "ServerName_Disable"), "Town 1");
    EXPECT_FALSE(WidgetDriver::IsVisible(g_chosen + "ServerName"));
    s_told.clear();
    WidgetDriver::Tap(g_window + "LoginPanel/Login/anniulv");
    EXPECT_EQ(s_told.back(), "The server can't be entered now.");
}

TEST_F(SignIn, TheLastServerIsChosenAgainElseTheLastOfTheList) {
    const struct {
        int orgId;
        // The stored id is the one from before the merge, so 103 means Town 3. 0 and 999 fit no
        // server, and the last of the four is taken.
        const char* chosen;
    } cases[] = {{103, "Town 3"}, {0, "Town 4"}, {999, "Town 4"}};
    ASSERT_TRUE(ServerList::Read(ServerXml(4)));
    for (const auto& [orgId, chosen] : cases) {
        Preferences::SetInt("OrgServerId", orgId);
        Send(EEvent::ServerList_LastAccount_Loaded);
        EXPECT_EQ(WidgetDriver::Text(g_chosen + "ServerName"), chosen) << orgId;
    }
    // An empty list must also clear the name chosen before.
    ASSERT_TRUE(ServerList::Read("<servers/>"));
    Send(EEvent::ServerList_LastAccount_Loaded);
    EXPECT_EQ(WidgetDriver::Text(g_chosen + "ServerName"), "");
}

TEST_F(SignIn, WithoutAListOfServersATapAsksForItAgain) {
    const std::string list = "/gate/vkrt_serverlist.php";
    ASSERT_TRUE(ServerList::Read("<servers/>"));
    s_web->Web().Answer(list, {.status = 500});
    // The failed request is logged, and the test has to announce that before the tap causes it.
    world.Expect("500");
    WidgetDriver::Tap(g_window + "LoginPanel/Login/TextBg");
    ASSERT_TRUE(StepUntil([] { return WidgetDriver::Text(g_chosen + "SwitchServerBtn") == "Try again"; }));
    EXPECT_EQ(WidgetDriver::Text(g_chosen + "ServerName_Disable"), "No server found");

    s_web->Web().Answer(list, {.body = ServerXml(4)});
    // The first answer stays in force until it is replaced, so this second tap is the one that
    // gets servers.
    WidgetDriver::Tap(g_window + "LoginPanel/Login/TextBg");
    ASSERT_TRUE(StepUntil([] { return !ServerList::All().empty(); }));
    StepFor(0.1);
    EXPECT_EQ(WidgetDriver::Text(g_chosen + "ServerName"), "Town 4");
    // The tap asked for the list and chose a server from it, but didn't open the page with all of
    // them.
    EXPECT_FALSE(WidgetDriver::Find(g_window + "SelectServerPanel").IsActive());
    s_web.reset(); // it would give others this list
}

TEST_F(SignIn, AnAccountNeedsAName) {
    ASSERT_TRUE(ServerList::Read(ServerXml(4)));
    Send(EEvent::Login_ShowUi);
    WidgetDriver::Tap(g_window + "LoginPanel/Login/anniulv");
    // Comparing the whole vector also shows that nothing else was said.
    EXPECT_EQ(s_told, Texts{"Name your account"});
}

TEST(Servers, AreMeantByTheirFormerIdAndThatOfThePlatform) {
    ServerParams server;
    server.orgid = 7;
    server.spid = "a";
    const struct {
        std::vector<int> ids;
        std::vector<std::string> spids;
        // With as many platform ids as server ids, the two go in pairs: 7 stands beside "b" in the
        // second case and so doesn't fit "a". With a different number of them the server's id
        // alone decides, so the third case fits in spite of "b".
        bool fits;
    } cases[] = {{{3, 7}, {"a", "a"}, true}, {{3, 7}, {"a", "b"}, false}, {{3, 7}, {"b"}, true}, {{3}, {"a"}, false}};
    for (const auto& [ids, spids, fits] : cases)
        EXPECT_EQ(XUTLoginUI::IsFitForServers(server, ids, spids), fits) << spids[0] << spids.size();
}

TEST_F(SignIn, TheFirstTwoTermsMustBeAccepted) {
    const std::string page = g_window + "ClausePanel/bg/Clause_bg/";
    WidgetDriver::Find(g_window + "ClausePanel").SetActive(true);
    StepFor(0.1);
    // A tap turns a toggle over, so calling this twice for the same name undoes it.
    auto tick = [&](const std::string& name) {
        WidgetDriver::Tap(page + "ToggleGroup/ToggleItem_" + name + "/Toggle");
    };
    auto isOn = [&](const std::string& name) {
        return WidgetDriver::Find(page + "ToggleGroup/ToggleItem_" + name + "/Toggle")
            .GetComponent<engine::Toggle>()
            ->IsOn();
    };
    // The stored consent is deleted first, so a 1 can only come from this tap. The page is then
    // shown again, because accepting may have closed it, and later ticks need it.
    auto accepts = [&] {
        Preferences::Delete("KoreanConsent");
        WidgetDriver::Tap(page + "Confirm_btn");
        bool isAccepted = Preferences::GetInt("KoreanConsent") == 1;
        WidgetDriver::Find(g_window + "ClausePanel").SetActive(true);
        StepFor(0.1);
        return isAccepted;
    };
    EXPECT_FALSE(accepts());
    tick("one");
    tick("three");
    EXPECT_FALSE(accepts());
    tick("two");
    EXPECT_TRUE(accepts());
    // All of them are on except "four", so "all" stays off although the terms can be accepted.
    EXPECT_FALSE(isOn("all"));
    tick("four");
    EXPECT_TRUE(isOn("all")) << "by itself, with the last one";
    // With everything on, "all" turns everything off, and the next tap on it turns everything on
    // again.
    tick("all");
    EXPECT_FALSE(isOn("one") || isOn("four") || accepts());
    tick("all");
    EXPECT_TRUE(isOn("one") && isOn("four") && accepts());
    // Taking back one tick also takes back "all", and "two" is one of those that must be on.
    tick("two");
    EXPECT_FALSE(isOn("all") || accepts());
}

class DamagedStart : public GameTest {
protected:
    // Left empty so that the client doesn't begin before StartWithout has damaged the file.
    void SetUp() override {}
    // The client starts, with the file of a window damaged.
    void StartWithout(int panel, std::initializer_list<const char*> told) {
        m_window = AssetFilePrx::xUipanel + std::to_string(panel) + ".asset";
        AssetLoader::Forget(); // the whole one may be open since an earlier test
        Files::Write(MobileUtil::DataPath() + m_window, "damaged");
        // The package has an older one, which can't stand in.
        std::string manifest = Files::ReadText(FindPackaged(manifestName)).value();
        // The packaged window's hash is spoilt in the manifest. An x is no hexadecimal digit, so
        // no file can match it, and the packaged copy is refused as well. The hash must be in the
        // manifest, as the search isn't checked.
        manifest[manifest.find(MobileUtil::GenFileMD5(FindPackaged(m_window)).value())] = 'x';
        Files::Write(MobileUtil::DataPath() + manifestName, manifest);
        // These messages come with each damaged window. What a certain window adds is passed in
        // told.
        for (const char* line : {"can't be opened", "load failed", "asset load error"})
            world.Expect(line);
        for (const char* line : told)
            world.Expect(line);
        // The phone must answer initSDK, here with an empty value, and be ready before the client
        // begins.
        auto phone = std::make_shared<ScriptedPhone>();
        phone->Answer("initSDK", [](Arguments) { return Value(); });
        BeginClient(phone);
    }
    // Needs StartWithout first, which sets the window's path.
    bool IsFetchedAtTheNextStart() const { return FileHashManager::ReadAllLine().contains(m_window); }

private:
    std::string m_window;
};

TEST_F(DamagedStart, SaysSoWhenTheLoginCantOpen) {
    StartWithout(EUIPanel::eLoginUI, {"load uipanel error", "there is no login window"});
    // The login window itself is missing, so the message is shown as a notice of TinyUIManager.
    ASSERT_TRUE(StepUntil([] { return !TinyUIManager::Instance().NoticeText().empty(); }));
    EXPECT_EQ(TinyUIManager::Instance().NoticeText(), StringTable::STR_82.Get());
    EXPECT_TRUE(IsFetchedAtTheNextStart());
}

TEST_F(DamagedStart, EndsWhenTheCharactersCantBeSeen) {
    StartWithout(EUIPanel::eChooseCharacterUI, {});
    // The login isn't damaged here, so the client starts as usual and the fault shows when the
    // characters' scene loads.
    ASSERT_TRUE(StepUntil(LogicApp::HasStarted));
    XLogicWorld::SP().LoadCharsScene();
    ASSERT_TRUE(StepUntil([] { return XUIManager::SP().IsShow(EUIPanel::eMessageBoxWithNoCancel); }));
    StepFor(0.5); // it fades in
    EXPECT_EQ(WidgetDriver::Text("MessageBoxWithNoCancel/panel/tipslab"), StringTable::STR_82.Get());
    // The client waits until the message is confirmed and quits only then.
    EXPECT_FALSE(Frame::IsQuitting());
    WidgetDriver::Tap("MessageBoxWithNoCancel/panel/confirmbtn");
    EXPECT_TRUE(Frame::IsQuitting());
    EXPECT_TRUE(IsFetchedAtTheNextStart());
}

} // namespace

} // namespace client
