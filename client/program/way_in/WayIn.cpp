#include "client/program/way_in/WayIn.h"

#include <thread>

#include <fmt/format.h>

#include "client/app/LogicApp.h"
#include "client/app/XLogicWorld.h"
#include "client/boot/TinyUIManager.h"
#include "client/net/ServerParams.h"
#include "client/ui/XUIManager.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/inputs/TextInput.h"

namespace client {

namespace {

constexpr std::chrono::seconds patience(60); // by the clock, since workers and servers have to keep up
constexpr double toFadeIn = 0.5;

std::string TypedInto(const char* path) {
    return WidgetDriver::Find(path).GetComponentBelow<TextInput>()->Text();
}

// None while nothing is asked or told.
const char* BoxWindow() {
    if (!LogicApp::SP())
        return nullptr;
    const XUIManager& windows = XUIManager::SP();
    return windows.IsShow(EUIPanel::eMessageBox)               ? "MessageBox"
           : windows.IsShow(EUIPanel::eMessageBoxWithNoCancel) ? "MessageBoxWithNoCancel"
                                                               : nullptr;
}

} // namespace

void WayIn::StepFor(double seconds) {
    for (; seconds > 0.001; seconds -= WidgetDriver::frameTime) {
        WidgetDriver::Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for what workers and servers bring
    }
}

bool WayIn::Sees(const char* path) {
    try {
        return WidgetDriver::IsVisible(path);
    } catch (const DriverError&) {
        return false;
    }
}

std::string WayIn::Box() {
    if (std::string notice = TinyUIManager::Instance().NoticeText(); !notice.empty())
        return notice;
    const char* box = BoxWindow();
    return box ? WidgetDriver::Text(box + std::string("/panel/tipslab")) : "";
}

void WayIn::ConfirmBox() {
    StepFor(toFadeIn);
    WidgetDriver::Tap(BoxWindow() + std::string("/panel/confirmbtn"));
}

void WayIn::Await(const char* what, const std::function<bool()>& condition) {
    auto end = std::chrono::steady_clock::now() + patience;
    while (!condition()) {
        if (std::string box = Box(); !box.empty())
            throw DriverError(fmt::format("instead of {} came the message \"{}\"", what, box));
        if (std::chrono::steady_clock::now() > end || Frame::IsQuitting())
            throw DriverError(fmt::format("{} did not come; the log tells more", what));
        StepFor(WidgetDriver::frameTime);
    }
}

void WayIn::AwaitStart() {
    Await("the game", LogicApp::HasStarted);
}

void WayIn::AwaitLogin() {
    Await("the login window", [] { return Sees(startButton); });
    StepFor(toFadeIn);
}

void WayIn::TypeAccount(const std::string& account) {
    if (!Sees(accountInput) || TypedInto(accountInput) == account)
        return; // the platform knows him, or he played here before
    WidgetDriver::Tap(accountInput);
    WidgetDriver::Find(accountInput).GetComponentBelow<TextInput>()->SelectAll();
    InputEvents::Type(account);
    WidgetDriver::Step();
}

void WayIn::SignIn(const std::string& account) {
    AwaitLogin();
    if (Sees(accountInput)) // else the servers come only once the platform knows him
        Await("the servers", [] { return !ServerList::All().empty(); });
    TypeAccount(account);
    WidgetDriver::Tap(startButton);
    Await("the characters", [] { return Sees(enterButton) || (Sees(createButton) && !TypedInto(nameInput).empty()); });
    StepFor(toFadeIn);
}

void WayIn::EnterWorld() {
    WidgetDriver::Tap(Sees(createButton) ? createButton : enterButton);
    Await("the world",
          [] { return XLogicWorld::SP().HasEnterGameScene && !XUIManager::SP().IsShow(EUIPanel::eLoadSceneUI); });
}

} // namespace client
