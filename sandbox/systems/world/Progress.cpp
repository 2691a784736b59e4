#include "sandbox/systems/world/Progress.h"

#include <map>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "protocol/Misc.h"
#include "sandbox/systems/CommandWords.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int32_t plainBar = 1; // a type

struct Underway {
    explicit Underway(GameServer&) {}
    struct Work {
        int number = 0; // by which clients break it off
        double end = 0; // by the world's clock
        std::function<void(Session& session)> done;
    };
    std::map<uint32_t, Work> works; // by player
    int lastNumber = 0;
};

uint32_t NumberOf(const Player& player) {
    return static_cast<uint32_t>(player.handle);
}

const EachStep g_step([](GameServer& server) {
    auto* underway = server.FindPart<Underway>();
    auto* sessions = server.FindPart<Sessions>();
    if (!underway || !sessions)
        return;
    std::vector<uint32_t> over;
    for (const auto& [player, work] : underway->works) {
        if (sessions->world.Time() >= work.end)
            over.push_back(player);
    }
    for (uint32_t player : over) {
        Underway::Work work = std::move(underway->works.extract(player).mapped());
        if (Session* session = sessions->Find(player); session && !session->player->IsDead())
            work.done(*session);
    }
});

const Request<CMiscLoadProgressDialogFail> g_brokenOff([](Session& session, const auto& request) {
    std::map<uint32_t, Underway::Work>& works = session.server.Part<Underway>().works;
    auto work = works.find(NumberOf(*session.player));
    if (work != works.end() && work->second.number == request.CallBackMsgID)
        works.erase(work);
});

std::string Keep(Session& session, const Command::Words& words) {
    int seconds = ReadNumber<int>(words, 0);
    BeginProgress(session, seconds, fmt::format("{}", fmt::join(words.begin() + 1, words.end(), " ")), [](Session&) {});
    return "";
}

const PlayerCommand g_progress("progress", "[WHO] SECONDS [WORDS]", "have a player stand still while a bar runs", Keep);

} // namespace

void BeginProgress(Session& session, int seconds, std::string_view words, std::function<void(Session& session)> done) {
    Player& player = *session.player;
    session.world.Stop(player, player.position); // his client doesn't say that it has stopped
    auto& underway = session.server.Part<Underway>();
    int number = ++underway.lastNumber;
    underway.works[NumberOf(player)] = {number, session.world.Time() + seconds, std::move(done)};
    session.Send(SMiscSendProgressDialog{
        .callBackMsgID = number, .delayTime = seconds, .canCancel = 1, .progressType = plainBar, .content = words});
}

} // namespace sandbox
