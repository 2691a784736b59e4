// Writes the day's log file, `logs/2012-03-01.txt` in the data folder. A job of the thread pool writes; callers only
// leave their line. Game code logs through Helper: the engine's log comes here too once HearEngineLog has been called.
#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/base/FormatText.h"
#include "engine/objects/description/Value.h"

namespace client {

enum class LogLevel { ERROR, WARN, INFO, DEBUG, CRITICAL };

// Any thread may call all of it.
class Log {
public:
    // Formats as FormatText does; without a level it is INFO.
    template <class First, class... Args>
    static void Write(std::string_view format, const First& first, const Args&... args) {
        DoLog(LogLevel::INFO, FormatText(format, first, args...));
    }
    template <class First, class... Args>
    static void Write(LogLevel level, std::string_view format, const First& first, const Args&... args) {
        DoLog(level, FormatText(format, first, args...));
    }
    // The text as it is; without a level it is DEBUG.
    template <class T>
    static void Write(LogLevel level, const T& message) {
        DoLog(level, ObjectToString(message));
    }
    template <class T>
    static void Write(const T& message) {
        DoLog(LogLevel::DEBUG, ObjectToString(message));
    }
    static void WriteAsync(std::string_view str) { DoLog(LogLevel::INFO, str); }
    static void Assert(bool condition, std::string_view info) {
        if (!condition)
            DoLog(LogLevel::INFO, info);
    }
    static void Except(const std::exception& ex, std::string_view message = {});

    static void DoLog(LogLevel level, std::string_view message);

    // From now on every line of the engine's log is written here too.
    static void HearEngineLog();

    // Writes what waits and ends the log: later lines are dropped.
    static void Close();

    // Makes the folder when it is missing; false when that fails.
    static bool EnsureDirectory(const std::string& dir);
    static std::string_view LevelToString(LogLevel level);
    // The call stack outside the caller, one frame a line.
    static std::string GetStacksInfo();

    template <class T>
    static std::string ObjectToString(const T& object) {
        if constexpr (std::is_convertible_v<const T&, std::string_view>)
            return std::string(std::string_view(object));
        else
            return Value(object).ToText();
    }
};

} // namespace client
