// Clients are told when their player comes in, and when a new day begins.
#include "sandbox/systems/achievements/ServerAge.h"

#include <stdexcept>

#include "protocol/Misc.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/Calendar.h"

namespace sandbox {

namespace {

constexpr int celebratedDays = 7;

struct Calendar {
    // Where no opening has been set or stored, the server counts as opened when this is first
    // made.
    int64_t opened = Now();
    static void Describe(engine::ClassBuilder<Calendar>& self);
};

DESCRIBE(Calendar) {
    FIELD(opened);
}

std::string BeginDay(GameServer& server, const Command::Words& words) {
    int number = ReadNumber<int>(words, 0);
    if (number < 1)
        throw std::invalid_argument("the first day is 1");
    // Day 3 puts the opening two whole days back, and DayOfServer then gives 2 + 1 = 3.
    server.state.Of<Calendar>().opened = Now() - (number - 1) * secondsOfDay;
    for (const auto& session : server.Part<Sessions>().All())
        TellDay(*session);
    return "";
}

const Joins g_returned(when::returned, [](World&, Player& player) { TellDay(*Session::Of(player)); });

const Command g_day("day", "NUMBER", "begin the day so many since the server opened", BeginDay);

} // namespace

int DayOfServer(State& state) {
    // Days are spans of 24 hours from the moment of opening, not calendar days: 23 hours after it
    // is still day 1, and 24 hours after it is day 2.
    return static_cast<int>((Now() - state.Of<Calendar>().opened) / secondsOfDay) + 1;
}

// Sends the number of the day along with the opening and the present time. Both times come from
// Now(), so a client can compare them without relying on its own clock.
void TellDay(Session& session) {
    State& state = session.server.state;
    session.Send(client::SMiscSendOpenServerTime{.openServerTime = static_cast<uint32_t>(state.Of<Calendar>().opened),
                                                 .Days = celebratedDays,
                                                 .OpenDays = DayOfServer(state),
                                                 .servertime = Now()});
}

} // namespace sandbox
