#include "sandbox/all/Sandbox.h"

#include "engine/files/Folders.h"

namespace sandbox {

Sandbox::Sandbox() : resources(engine::Folders::Assets()), m_gate(game, resources.Web()) {}

Sandbox::~Sandbox() {
    m_gate.Close();
    resources.Web().Stop(); // its threads ask the gate
}

bool Sandbox::Open(int port, int webPort) {
    return game.Open(port) && resources.Start(webPort);
}

void Sandbox::Step() {
    game.Step();
    m_gate.Step();
}

} // namespace sandbox
