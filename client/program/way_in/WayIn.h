// A player's way from the login window into the world, by taps as he would do them himself. For pictures and tests:
//
//   WayIn::SignIn("ada");  // shows the characters of the account
//   WayIn::EnterWorld();   // with the one that is chosen, or a new one
//
// Frames are stepped as needed. What stands in the way is a DriverError that tells it.
#pragma once

#include <functional>
#include <string>

namespace client {

class WayIn {
public:
    static constexpr const char* accountInput = "LoginUI.psd/LoginPanel/Login/LoginUIUserNameInput";
    static constexpr const char* startButton = "LoginUI.psd/LoginPanel/Login/anniulv";
    static constexpr const char* enterButton = "CreateCharacterPanel/ChooseCharacterUI/anniulv";
    static constexpr const char* createButton = "CreateCharacterPanel/CreateCharacterUI/anniulv";
    static constexpr const char* nameInput = "CreateCharacterPanel/CreateCharacterUI/RandomName/TextBG";

    // The end of the boot and of the game's start.
    static void AwaitStart();
    // The login window, ready to be used.
    static void AwaitLogin();
    static void TypeAccount(const std::string& account);
    // The characters of the account, or the page that makes the first one.
    static void SignIn(const std::string& account);
    static void EnterWorld();

    // Present, and to be seen.
    static bool Sees(const char* path);
    // The text of the message box; empty while there is none.
    static std::string Box();
    static void ConfirmBox();
    // Steps frames until it holds. An error that tells what was waited for when it takes too long, or when a box comes.
    static void Await(const char* what, const std::function<bool()>& condition);
    static void StepFor(double seconds);
};

} // namespace client
