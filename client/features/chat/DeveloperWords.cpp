#include "client/features/chat/DeveloperWords.h"

#include <array>
#include <stdexcept>
#include <vector>

#include "client/core/ask/Camera.h"
#include "client/core/ask/Notices.h"
#include "client/script/LuaCalls.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XWeUIRoot.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/FormatText.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/graphics/Display.h"
#include "engine/phone/Preferences.h"
#include "engine/phone/WebView.h"
#include "protocol/Chat.h"

namespace client {

namespace {

// A line, cut at its blanks.
struct Order {
    const std::string& line;
    std::vector<std::string_view> words;
    SceneObject& window;

    bool Has(size_t count) const { return words.size() >= count; }
    int Number(size_t at) const {
        if (std::optional<int> number = ParseNumber<int>(words[at]))
            return *number;
        throw std::invalid_argument(std::string(words[at]) + " is no number");
    }
};

void ShowTip(const std::string& text) {
    Tell(ENotice_Type::ENoitce_Type_CenterTip, text);
}

bool DoNothing(const Order&) {
    return true;
}

bool Ripple(const Order&) {
    ask::rippleCamera();
    return false; // the others read it, too
}

// For the server, which makes a strong and wealthy hero of the developer.
bool Grow(const Order&) {
    constexpr std::array lines = {"@intpro 271 2147483647",
                                  "@intpro 272 2147483647",
                                  "@level 260",
                                  "@rq 130",
                                  "@topup 50000",
                                  "@addmoney 1 85208520",
                                  "@addmoney 0 85208520",
                                  "@activeMR 1",
                                  "@activeMR 2",
                                  "@activeMR 3",
                                  "@activeMR 4",
                                  "@activeMR 5",
                                  "@activeMR 6",
                                  "@activeMR 7",
                                  "@activeMR 8",
                                  "@make 30003",
                                  "@addvippoint 852020"};
    constexpr uint8_t near = 1;
    const XMainPlayer* player = XMainPlayer::Get();
    for (const char* line : lines)
        ChatFunction::ChatContent(near, line, player ? player->Name() : "", 0);
    return true;
}

bool SetResolution(const Order& order) {
    if (!order.Has(3))
        return false;
    int width = order.Number(1), height = order.Number(2);
    if (width > 0 && height > 0) {
        Display::SetSize(width, height);
        Display::SetFullScreen(true);
    }
    return true;
}

bool ShowResolution(const Order&) {
    ShowTip(FormatText("{0} {1}\n{0} {1}", Display::Width(), Display::Height()));
    return true;
}

bool ShowDrawCalls(const Order&) {
    const XWeUIRoot* root = XWeUIRoot::Current();
    if (root && root->SquarePanel)
        ShowTip(FormatText("SquarePanel DC:{0}", root->SquarePanel->DrawCallCount()));
    return true;
}

bool DeletePreference(const Order& order) {
    if (order.Has(2))
        Preferences::Delete(order.words[1]);
    return true;
}

bool OpenPage(const Order& order) {
    constexpr int margin = 100; // pixels
    if (order.window.GetComponent<WebView>())
        return true;
    auto* page = order.window.AddComponent<WebView>();
    page->showWhenLoaded = true;
    page->top = page->left = page->bottom = page->right = margin;
    page->Load("https://example.com/");
    return true;
}

bool RunScript(const Order& order) {
    return lua::ChatFunc::CheckGMFunc(order.line);
}

bool CountRedDots(const Order& order) {
    if (order.Has(2))
        XIconTipManager::SP().DebugShowIconCount(order.Number(1));
    return true;
}

struct Word {
    std::string_view word;
    bool (*run)(const Order& order);
};

constexpr Word words[] = {{"@water", Ripple},
                          {"@pqrgm", Grow},
                          {"@@setResolution", SetResolution},
                          {"@showResolution", ShowResolution},
                          {"@luahook", DoNothing},
                          {"@oluahook", DoNothing},
                          {"@cshowdc", ShowDrawCalls},
                          {"@blur", DoNothing},
                          {"@PrefsDel", DeletePreference},
                          {"@pqrwb", OpenPage},
                          {"@lua", RunScript},
                          {"@redp", CountRedDots}};

} // namespace

bool RunDeveloperWord(const std::string& line, SceneObject& window) {
    Order order{line, SplitAt(line, " "), window};
    for (const Word& word : words) {
        if (!order.words.empty() && order.words[0] == word.word)
            return lua::AllowsDeveloperCommands() && word.run(order);
    }
    return false;
}

} // namespace client
