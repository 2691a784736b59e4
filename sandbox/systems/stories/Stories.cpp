// Which stories somebody has seen, and who is watching one. One that has begun counts: whoever is thrown out in the
// middle goes on playing when he comes back.
#include <map>
#include <stdexcept>

#include <fmt/format.h>

#include "protocol/ScriptMiscSystem.h"
#include "sandbox/systems/CommandWords.h"
#include "tables/XCfgStoryTrigger.h"

namespace sandbox {

namespace {

using namespace client;

struct SeenStories {
    std::map<int, int> counts; // by story
    static void Describe(engine::ClassBuilder<SeenStories>& self);
};
DESCRIBE(SeenStories) {
    FIELD(counts);
}

struct Cinema {
    explicit Cinema(GameServer&) {}
    bool isOpen = true; // else whoever signs in has seen all stories that a box could start
};

SeenStories& SeenBy(const Player& player) {
    return player.state->Of<SeenStories>(player.id);
}

void Tell(Session& session) {
    std::vector<SScriptMiscSystemSendStoryData::StoryIDArr_t> seen;
    for (const auto& [story, count] : SeenBy(*session.player).counts)
        seen.push_back({.id = story, .count = count});
    session.Send(SScriptMiscSystemSendStoryData{.StoryIDArr = seen});
}

const Request<CScriptMiscSystemGetStoryData> g_ask([](Session& session, const auto&) {
    if (!session.server.Part<Cinema>().isOpen) {
        for (const XCfgStoryTrigger& box : XCfgStoryTriggerMgr::SP().Rows())
            SeenBy(*session.player).counts.emplace(box.id(), 1);
    }
    Tell(session);
});

const Request<CScriptMiscSystemStoryStart> g_start([](Session& session, const CScriptMiscSystemStoryStart& request) {
    ++SeenBy(*session.player).counts[request.StoryID];
    session.player->isWatching = true;
});

const Request<CScriptMiscSystemStoryEnd> g_end([](Session& session, const CScriptMiscSystemStoryEnd&) {
    session.player->isWatching = false;
});

const Joins g_elsewhere(when::entered, [](World&, Player& player) { player.isWatching = false; });

// --- What people and tests make happen ---

std::string List(GameServer& server, const Command::Words& given) {
    Command::Words words = given;
    if (words.size() == 1 && (words[0] == "on" || words[0] == "off")) {
        server.Part<Cinema>().isOpen = words[0] == "on";
        return "";
    }
    Session& session = TakePlayer(server, words);
    SeenStories& seen = SeenBy(*session.player);
    if (words == Command::Words{"forget"}) {
        seen.counts.clear();
        Tell(session);
    } else if (!words.empty()) {
        throw std::invalid_argument("whose stories?");
    }
    std::string list;
    for (const auto& [story, count] : seen.counts)
        list += fmt::format("{}: {} times\n", story, count);
    return list;
}

const Command
    g_stories("stories", "[WHO] [forget] | on | off",
              "list what a player has watched, let him watch it again, or spare those who sign in all stories", List);

} // namespace

} // namespace sandbox
