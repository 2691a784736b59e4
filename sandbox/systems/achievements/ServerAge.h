// The days since the server opened.
#pragma once

namespace sandbox {

class Session;

void TellDay(Session& session);

} // namespace sandbox
