// The log as all game code writes it: to the engine log, from where it reaches the day's file (see Log.h).
#pragma once

#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/base/FormatText.h"
#include "engine/base/Log.h"
#include "engine/objects/description/Value.h"

namespace client {

class Helper {
public:
    template <class T>
    static void Log(const T& object) {
        Write(LogKind::Message, object);
    }
    template <class T>
    static void LogError(const T& object) {
        Write(LogKind::Error, object);
    }
    template <class T>
    static void LogWarning(const T& object) {
        Write(LogKind::Warning, object);
    }

    // With `{0}` and its kin; see FormatText.
    template <class... Args>
    static void LogFormat(std::string_view format, const Args&... args) {
        LogLine(LogKind::Message, FormatText(format, args...));
    }
    template <class... Args>
    static void LogErrorFormat(std::string_view format, const Args&... args) {
        LogLine(LogKind::Error, FormatText(format, args...));
    }
    template <class... Args>
    static void LogWarningFormat(std::string_view format, const Args&... args) {
        LogLine(LogKind::Warning, FormatText(format, args...));
    }

    // Do nothing.
    static void Assert(bool value) {}
    static void Assert(bool value, std::string_view message) {}

private:
    template <class T>
    static void Write(LogKind kind, const T& object) {
        if constexpr (std::is_convertible_v<const T&, std::string_view>)
            LogLine(kind, object);
        else
            LogLine(kind, Value(object).ToText());
    }
};

} // namespace client
