#include "sandbox/all/Sandbox.h"

#include "engine/files/Folders.h"
#include "sandbox/systems/login/Accounts.h"

namespace sandbox {

Sandbox::Sandbox() : resources(engine::Folders::Assets()), m_gate(game, resources.Web()) {}

Sandbox::~Sandbox() {
    m_gate.Close();
    resources.Web().Stop(); // its threads ask the gate
}

bool Sandbox::Open(int port, int webPort) {
    if (!game.Open(port))
        return false;
    resources.SetGameServer(game.Port());
    return resources.Start(webPort);
}

void Sandbox::Step() {
    game.Step();
    m_gate.Step();
    auto& accounts = game.Part<Accounts>();
    if (std::exchange(accounts.hasNewHomes, false))
        resources.SetHomes(accounts.Homes());
}

} // namespace sandbox
