// The application object: it takes over from the boot, loads what the game needs, and drives it from then on. The bar
// of the loading view shows how far it has come.
#pragma once

#include <memory>

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

class LogicApp : public Component {
    DESCRIBED(LogicApp, Component)

public:
    // None before the boot is done.
    static LogicApp* SP();
    // The first window is open.
    static bool HasStarted() { return SP() && SP()->m_hasStarted; }

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;

private:
    void InitGameMgr();
    void LoadLua(bool hasManifest);
    void LoadDB();
    Routine Init();

    std::unique_ptr<ScriptRuntime> m_scripts;
    bool m_hasStarted = false;
};

} // namespace client
