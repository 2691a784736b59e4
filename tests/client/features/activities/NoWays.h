// Leads the main player nowhere. Tests note in LeaveFor where he is sent.
#pragma once

#include "client/world/entities/XMainPlayer.h"

namespace client {

class NoWays : public IMainPlayerWays {
public:
    bool FindPathTo(const Vector3&, Callback<void()>) override { return false; }
    void StopFindPath() override {}
    void FindPathDone() override {}
    void SuspendFindPath() override {}
    void ResumeFindPath() override {}
    void TelePort() override {}
    PathLocation Location() const override { return {}; }
};

} // namespace client
