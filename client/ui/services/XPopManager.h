// Asks for an alert with one, two or three buttons, which a scripted window shows, and remembers what the player
// doesn't want to be asked again.
#pragma once

#include <map>
#include <string>

#include "client/core/Singleton.h"
#include "engine/objects/SceneObject.h"

namespace client {

struct ButtonContent {
    std::string Content;
    int index = 0;
    Callback<void(SceneObject*)> Del;

    static void Describe(ClassBuilder<ButtonContent>& self);
};

class XPopManager : public Singleton<XPopManager> {
public:
    // isClickClose: a tap beside the alert closes it.
    void AlertOneBtnWindow(const std::string& title, const std::string& content, const ButtonContent& confirm,
                           bool isClickClose);
    void AlertTwoBtnWindow(const std::string& title, const std::string& content, const ButtonContent& confirm,
                           const ButtonContent& cancel, bool isClickClose);
    void AlertThreeBtnWindow(const std::string& title, const std::string& content, const ButtonContent& one,
                             const ButtonContent& two, const ButtonContent& three, bool isClickClose);

private:
    friend Singleton;
    XPopManager() = default;
};

enum class eNotPrompt { eReclaim = 0, eSellItem = 1, eStrongPropCheck = 2, eWashRefine = 4 };

// Until the client ends.
class NotPromptManager {
public:
    static bool GetIsNeedPrompt(eNotPrompt type) { return !s_NotPrompt[type]; }
    static void SetNotPrompt(eNotPrompt type, bool bFlag) { s_NotPrompt[type] = bFlag; }

private:
    static inline std::map<eNotPrompt, bool> s_NotPrompt;
};

} // namespace client
