// The days since the server opened.
#pragma once

namespace sandbox {

class Session;
class State;

// The first one is 1.
int DayOfServer(State& state);
void TellDay(Session& session);

} // namespace sandbox
