/*
 * Runs one timed task for each player behind a bar that his client shows. BeginProgress stops him,
 * stores what is to be done and sends the bar with the task's number. The step handler calls it
 * when the time is up, unless he is dead, and a client's break-off drops it before that.
 */
#include "sandbox/systems/world/Progress.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "protocol/Misc.h"
#include "sandbox/systems/CommandWords.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int32_t plainBar = 1; // a type

struct Task {
    int number = 0;                             // of the latest, by which clients break it off
    double end = 0;                             // by the world's clock
    std::function<void(Session& session)> done; // none once it is over
};

const Joins g_ends(when::step, [](World& world) {
    world.ForPlayed([&](Place&, Player& player) {
        Task& task = player.Part<Task>();
        if (!task.done || world.Time() < task.end)
            return;
        // Taken out before it is called, because it may begin the next progress, which writes to
        // this same task.
        auto done = std::exchange(task.done, nullptr);
        if (!player.IsDead())
            done(*Session::Of(player));
    });
});

const Request<CMiscLoadProgressDialogFail> g_brokenOff([](Session& session, const auto& request) {
    Task& task = session.player->Part<Task>();
    // A break-off that arrives late carries an older number and leaves the present bar alone.
    if (task.number == request.CallBackMsgID)
        task.done = nullptr;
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
    Task& task = player.Part<Task>();
    // A new bar replaces a running one, whose function is then dropped without a call. The number
    // goes up by one each time.
    task = {task.number + 1, session.world.Time() + seconds, std::move(done)};
    session.Send(SMiscSendProgressDialog{.callBackMsgID = task.number,
                                         .delayTime = seconds,
                                         .canCancel = 1,
                                         .progressType = plainBar,
                                         .content = session.Translated(words)});
}

} // namespace sandbox
