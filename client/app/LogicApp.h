// The application object: it takes over from the boot, loads what the game needs, brings the player to the login, and
// steps all managers in every frame from then on. The bar of the loading view shows how far the start has come.
#pragma once

#include <memory>

#include "client/net/ServerParams.h"
#include "client/toolbox/Define.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

class XWeUIRoot;

class LogicApp : public Component {
    DESCRIBED(LogicApp, Component)

public:
    // None before the boot is done.
    static LogicApp* SP();
    // The login scene stands.
    static bool HasStarted() { return SP() && SP()->m_hasStarted; }

    Ref<Camera> MainCamera; // of the world
    Ref<Camera> UICamera;
    Define UserDefine; // how the main camera moves
    Ref<XWeUIRoot> UIRoot;

    // An Android device with little memory: it shows less.
    static inline bool IsLowDevice = false;

    // For scripts, which clean up by them.
    static inline float GCTime = 0; // of the last clean-up, in real time
    static inline float GC_INTERVAL = 10, GC_BIG_INTERVAL = 300, GC_TINY_INTERVAL = 6;
    static void RecycleMemory();

    int FPS() const { return m_nFps; }
    void SetFPS(int fps) { m_nFps = fps; }
    void CalcFPS();

    ScriptRuntime* getLuaRuntime() const { return m_luaRuntime.get(); }

    void CheckLowDeviceStartup();
    void RestartLuaMain() {}

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnSceneLoaded() override;
    void OnQuit() override;

private:
    void ChooseFrameRate();
    // Each step of the start leads to the next one; Init is the last.
    void LoadLua();
    void LoadDB();
    Routine LoadBuildSettings();
    Routine Init();
    Routine WaitForNetwork();
    Routine Tick();
    void Fail(const char* reason, const std::string& text);

    std::unique_ptr<ScriptRuntime> m_luaRuntime;
    bool m_hasStarted = false;

    // The frame rate: that of half a second, and the average that is told in the game.
    double m_timeLeft = 0;
    double m_rates = 0;
    int m_frames = 0;
    int m_nFps = 0;
    std::optional<int> m_checkInterval; // measurements in an average; 0 is none
    int m_checks = 0;
    int m_fpsSum = 0;
};

} // namespace client
