/*
 * Carries out a tap on a chat link. FollowChatLink picks the handler by the kind of link; apart
 * from script links and web addresses, which do nothing here, the data is first split into a Link,
 * whose entries the handlers search by key. Command links may hold several commands, which run
 * from the last entry to the first until one answers false. The handlers act on the rest of the
 * client through events, notices and managers, and keep no state between taps.
 */
#include "client/features/chat/strip/ChatLinks.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <string_view>
#include <vector>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/Forge.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/strip/SharedItem.h"
#include "client/features/chat/XChatManager.h"
#include "client/items/XEquipManager.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/services/XItemTip.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/WidgetTouches.h"
#include "protocol/Team.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int closedText = 11343, forgeClosedText = 11402, leaveTeamText = 12671;

// The entries of a link, as views into the data given to the constructor. That string must outlive
// the Link, and what is used after the tap has been handled needs a copy.
class Link {
public:
    // Commands go through its entries for each other one, so a forged link mustn't have thousands of them.
    explicit Link(std::string_view data) {
        constexpr size_t mostEntries = 40; // a shared thing has 25
        // Empty entries go first, so a doubled backslash neither uses up the limit nor moves the
        // name that JoinTeam expects in second place.
        std::ranges::copy_if(SplitAt(data, "\\"), std::back_inserter(entries),
                             [](std::string_view entry) { return !entry.empty(); });
        entries.resize(std::min(entries.size(), mostEntries));
    }

    // What stands behind the key, in all entries that begin with it; the last one first.
    std::vector<std::string_view> Texts(std::string_view key) const {
        // Because of the reversed order, front() is the last entry of the link with this key and
        // back() the first one. The callers below choose between them on purpose, so the order
        // mustn't change.
        std::vector<std::string_view> texts;
        for (std::string_view entry : entries | std::views::reverse) {
            if (entry.starts_with(key))
                texts.push_back(entry.substr(key.size()));
        }
        return texts;
    }
    // Those that are none count as 0.
    std::vector<int> Numbers(std::string_view key) const {
        // It has as many numbers as there are entries with the key: "Level=abc" still gives a 0,
        // and the list is empty just when the key is missing.
        std::vector<int> numbers;
        for (std::string_view text : Texts(key))
            numbers.push_back(ParseNumber<int>(text).value_or(0));
        return numbers;
    }

    std::vector<std::string_view> entries;
};

void CloseChat() {
    SendEvent(EEvent::UI_Destory, EUIPanel::eChatWindow);
}

// --- Players ---

// The window has the menu; from the strip it must open first.
Routine ShowPlayer(Vector3 place, uint64_t id, std::string name) {
    // The name comes by value because the routine may wait for several frames, when the data of
    // the link can be gone. If the window isn't there after 5 seconds, the event is sent all the
    // same and the routine ends.
    constexpr double patience = 5; // seconds
    auto isThere = [] { return XUIManager::SP().IsShow(EUIPanel::eChatWindow); };
    if (!isThere()) {
        XChatManager::SP().OpenWindow();
        double end = Frame::RealTime() + patience;
        co_await Until([=] { return isThere() || Frame::RealTime() > end; });
    }
    SendEvent(EEvent::Chat_ShowPlayerList, place, id, name);
}

void FollowName(const Link& link) {
    // The place of the finger is read now, not in the routine, where the touch may be over.
    // Without a touch the menu goes to the origin.
    const WidgetTouch* touch = WidgetTouches::Current();
    Vector3 place = touch ? touch->worldPoint : Vector3(0);
    std::vector<std::string_view> ids = link.Texts("@actorHandle="), names = link.Texts("actorName=");
    if (!ids.empty() && !names.empty()) // the first ones count
        CoroutineManager::StartCoroutine(
            ShowPlayer(place, ParseNumber<uint64_t>(ids.back()).value_or(0), std::string(names.back())));
}

// --- Commands. They answer whether the others of their link follow ---

bool OpenCharacterWindow(const Link& link) {
    const XMainPlayer* player = XMainPlayer::Get();
    int level = player ? player->Level() : 0;
    XEquipManager::SP().SetIsShowExpJadePage(true);
    for (int tab : link.Numbers("LabelTab=")) {
        // One needed level above the player's is enough to refuse: "Level=80" stops a player of
        // level 79 before a tab is set. The false also ends the other commands of the link.
        // Without a player the level counts as 0.
        if (std::ranges::any_of(link.Numbers("Level="), [level](int needed) { return needed > level; })) {
            Tell(ENotice_Type::ENoitce_Type_CenterTip, closedText);
            return false;
        }
        if (tab != -1)
            XEquipManager::SP().SetRolePropPage(tab);
    }
    SendEvent(EEvent::UI_Show, EUIPanel::eRolePropUI);
    return true;
}

bool OpenWindow(const Link& link) {
    std::vector<int> tabs = link.Numbers("LabelTab=");
    for (int window : link.Numbers("Winid=")) {
        if (!ask::isFunctionOpen(window)) {
            Tell(ENotice_Type::ENoitce_Type_CenterTip, closedText);
            // A closed window doesn't keep the other windows of the link from opening.
            continue;
        }
        CloseChat();
        // The character window ends the loop, as its answer decides whether further commands
        // follow. Its tabs are set before it is shown, while for the ordinary windows below the
        // tab event comes after the window's own.
        if (window == EUIPanel::eRolePropUI)
            return OpenCharacterWindow(link);
        if (window == EUIPanel::eNewXunBaoUI) {
            if (tabs.empty() || tabs.back() == -1) // the first one in the link
                SendEvent(EEvent::UI_Show, window);
            else
                SendEvent(EEvent::UI_Show, window, tabs.back());
            break;
        }
        SendEvent(EEvent::UI_Show, window);
        // An ordinary window gets an event for each tab in the link, the first entry coming last;
        // -1 stands for no tab.
        for (int tab : tabs) {
            if (tab != -1)
                SendEvent(EEvent::DayActive_ChangeOtherUIPage, window, tab);
        }
    }
    return true;
}

bool OpenServerActivity(const Link& link) {
    for (int group : link.Numbers("groupId=")) {
        CloseChat();
        SendEvent(EEvent::UI_Show, EUIPanel::eOpenServerActivityUI);
        SendEvent(EEvent::OpenServerActivity_ChangeLabelByGId, group);
    }
    return true;
}

// The page is a template argument so that each forge page has a plain function that fits the
// command table.
template <int page>
bool OpenForge(const Link&) {
    if (ask::isForgePageOpen(page)) {
        CloseChat();
        ask::showForgePage(page);
    } else {
        Tell(ENotice_Type::ENoitce_Type_CenterTip, forgeClosedText);
    }
    return true;
}

bool JoinTeam(const Link& link) {
    constexpr std::string_view key = "ActorName";
    std::string_view entry = link.entries.size() > 1 ? link.entries[1] : "";
    // One more letter than the key is skipped for the sign behind it: "ActorName=Ann" gives "Ann".
    // The min keeps substr from throwing when the entry is just "ActorName", which gives an empty
    // name.
    std::string name(entry.starts_with(key) ? entry.substr(std::min(entry.size(), key.size() + 1)) : "");
    if (lua::TeamManager::CGetTeamID() < 1) {
        TeamFunction::ApplyJoinTeam(name, false);
        return true;
    }
    // The answer comes later, so the lambda holds its own copy of the name and asks for the player
    // again. If the name is the player's own, the team is left and no other is applied for.
    AskPlayer(FormatText(ask::text(leaveTeamText), 1), [name] {
        const XMainPlayer* player = XMainPlayer::Get();
        TeamFunction::ExitTeam();
        if (!player || player->Name() != name)
            TeamFunction::ApplyJoinTeam(name, false);
    });
    // The question is still open, so no other command may run meanwhile.
    return false;
}

void FollowCommands(const Link& link) {
    struct Command {
        std::string_view word;
        bool (*follow)(const Link& link);
    };
    static constexpr Command commands[] = {
        {"@openServer", OpenServerActivity}, {"@OpenWindow", OpenWindow},         {"@OpenCompoundItem", OpenForge<1>},
        {"@OpenGodEquip", OpenForge<2>},     {"@OpenExchangeItem", OpenForge<4>}, {"@OpenTeam", JoinTeam},
    };
    // A command gets the whole link, not just its own entry, so two "@OpenWindow" entries would
    // both go through the same Winid entries. No command word begins with another one, so an entry
    // starts at most one command.
    for (std::string_view entry : link.entries | std::views::reverse) {
        for (const Command& command : commands) {
            if (entry.starts_with(command.word) && !command.follow(link))
                return;
        }
    }
}

// --- Things ---

void ShowItem(const Link& link) {
    std::vector<int> ids = link.Numbers("@itemID="), strengths = link.Numbers("itemStrong="),
                     qualities = link.Numbers("quality=");
    // The three lists are read by front() below, which needs at least one number in each. An entry
    // may be missing in a link typed by hand.
    if (ids.empty() || strengths.empty() || qualities.empty())
        return;
    // Numbers are cut to the width of the field: an id of 65537 becomes 1. The check of CfgItem
    // then drops ids that have no row in the tables.
    auto item = std::make_shared<XUserItem>(static_cast<uint16_t>(ids.front()));
    item->btStrong = static_cast<uint8_t>(strengths.front());
    item->btQuality = static_cast<uint8_t>(qualities.front());
    if (item->CfgItem())
        XItemTip::ShowItemTip(XTipType::XEquip, item);
}

void ShowSharedItem(const Link& link) {
    if (std::shared_ptr<XUserItem> item = ReadSharedItem(link.entries); item->CfgItem())
        XItemTip::ShowItemTip(XTipType::XEquip, item);
}

} // namespace

void FollowChatLink(HyperlinksType kind, const std::string& data) {
    switch (kind) {
    case HyperlinksType::item:
        return ShowItem(Link(data));
    case HyperlinksType::playerName:
        return FollowName(Link(data));
    case HyperlinksType::url:
        return;
    case HyperlinksType::other:
        return FollowCommands(Link(data));
    case HyperlinksType::shareItem:
        return ShowSharedItem(Link(data));
    case HyperlinksType::LuaHandler:
        return lua::ChatFunc::CheckChatFunc(data);
    }
}

} // namespace client
