// The whole other side of a client: game server, resource server and web gate, which know of each other.
//
//   Sandbox sandbox;
//   sandbox.Open();
//   BuildConfiguration::Replace("PLATFORM_AUTH_URL", sandbox.resources.AuthUrl());
//   Frame::Join(Stage::Answers, [&] { sandbox.Step(); });
#pragma once

#include "sandbox/server/GameServer.h"
#include "sandbox/web/GateAnswers.h"
#include "sandbox/web/ResourceServer.h"

namespace sandbox {

class Sandbox {
public:
    Sandbox();
    ~Sandbox();

    // With port 0 on any free one. False, and a line in the log, when one is taken.
    bool Open(int port = 0, int webPort = 0);
    // The game server's; the others answer by themselves.
    void Step();

    GameServer game;
    ResourceServer resources;

private:
    GateAnswers m_gate;
};

} // namespace sandbox
