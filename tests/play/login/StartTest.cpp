// What may hinder the game between the boot and the login.
#include "client/boot/StringTable.h"
#include "client/tables/XStringManager.h"
#include "engine/files/Files.h"
#include "engine/phone/Device.h"
#include "tests/play/Play.h"

namespace client {

namespace {

TEST_F(Play, DamagedScriptsAreToldAndEndTheProgram) {
    EndClient();
    std::string scripts = MobileUtil::DataPath() + "luas.asset"; // goes before that of the package
    Files::Write(scripts, "damaged");
    world.Expect("has another digest than it should");
    world.Expect("load lua error");
    BeginClient(phone);
    ASSERT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), std::string(StringTable::STR_82));
    WidgetDriver::Tap("S_MessageBoxWithNoCancle/panel/confirmbtn");
    EXPECT_TRUE(Frame::IsQuitting());
    Files::Delete(scripts);
}

TEST_F(Play, WithoutNetworkThePlayerIsAskedAtEachTryWhetherToQuit) {
    EndClient();
    TheDevice().network = Network::None;
    static int s_questions;
    s_questions = 0;
    XEventManager::SP().AddHandler(Callback<void(int, Arguments)>([](int, Arguments) {
                                       if (++s_questions == 2)
                                           TheDevice().network = Network::Local;
                                   }),
                                   {EEvent::MessageBox});
    for (int i = 0; i < 2; ++i)
        world.Expect("network is not reachable.");
    StartClient(phone);
    EXPECT_EQ(s_questions, 2);
}

TEST_F(Play, ThePlatformIsAskedUntilItSignsThePlayerIn) {
    BuildConfiguration::Replace("USE_SDK", "1");
    phone->refusesLogin = true;
    EndClient();
    StartClient(phone);
    auto hasAskedTwice = [this, asked = 0]() mutable {
        for (const ScriptedPhone::Asked& call : phone->TakeAsked())
            asked += call.method == "login";
        return asked > 1;
    };
    ASSERT_TRUE(StepUntil(hasAskedTwice));
    EXPECT_FALSE(XLogicWorld::SP().HasSdkLogin);
    phone->refusesLogin = false;
    WayIn::Await("the platform's login", [] { return XLogicWorld::SP().HasSdkLogin; });

    constexpr const char* servers = "LoginUI.psd/SelectServerPanel";
    WidgetDriver::Tap("LoginUI.psd/LoginPanel/Login/TextBg");
    WayIn::Await("the list of servers", [] { return WayIn::Sees(servers); });
    WidgetDriver::PressBack();
    EXPECT_FALSE(WayIn::Sees(servers));
    WidgetDriver::PressBack();
    EXPECT_TRUE(StepUntil([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(45)) << "the platform leaves the question to the game";
    BuildConfiguration::Replace("USE_SDK", "0");
}

} // namespace

} // namespace client
