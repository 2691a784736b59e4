// Collects lines that scripts leave for developers, once they have switched it on. Scripts read them again; they are
// shown nowhere.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class DebugConsole : public Component {
    DESCRIBED(DebugConsole, Component)

public:
    enum LogMsgType { NORMAL, ERROR, WARN };

    static DebugConsole* getInstance(); // made when there is none

    bool IsShow = false; // whether it collects
    int logMsgType = NORMAL;
    static inline bool IsActive = true;
    static inline bool IsHide = false;
    static inline Vector4 rect_win_Console{1, 1, 120, 40};
    static inline float FPS = 0; // of one frame in 30

    // Newest first; errors oldest first.
    static inline std::string msg_log;
    static inline std::string msg_warn;
    static inline std::string msg_error;
    static inline int count_msg_log = 0;
    static inline int count_msg_warn = 0;
    static inline int count_msg_error = 0;
    static constexpr int max_log_msg_lenght = 10000;

    static void Log(const Value& message);
    static void LogWarning(const Value& message);
    static void LogError(const std::string& message);

    void OnCreate() override;
    void OnFrame() override;

private:
    static bool Collects() { return g_instance && g_instance->IsShow; }
    static void Collect(const char* head, const Value& message, std::string& texts, int& count);

    static inline Ref<DebugConsole> g_instance;
};

// Called in every frame, for whoever wants to try something out.
struct ClientTest {
    static void update() {}
};

} // namespace client
