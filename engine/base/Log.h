// The engine log: one stream of lines from every thread, heard by hooks.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include <fmt/format.h>

namespace engine {

enum class LogKind { Error = 0, Assertion = 1, Warning = 2, Message = 3, Exception = 4 };

// Writes one line as it stands. Any thread may call it.
void LogLine(LogKind kind, std::string_view text, std::string_view stack = {});

template <class... Args>
void LogError(fmt::format_string<Args...> format, Args&&... args) {
    LogLine(LogKind::Error, fmt::format(format, std::forward<Args>(args)...));
}

template <class... Args>
void LogWarning(fmt::format_string<Args...> format, Args&&... args) {
    LogLine(LogKind::Warning, fmt::format(format, std::forward<Args>(args)...));
}

template <class... Args>
void LogMessage(fmt::format_string<Args...> format, Args&&... args) {
    LogLine(LogKind::Message, fmt::format(format, std::forward<Args>(args)...));
}

// An error that was caught at an edge: a failed handler, routine or script call.
void LogException(std::string_view where, const std::exception& error);

// Hears every line on the thread that wrote it. Lines that a hook itself logs reach no hook.
using LogHook = std::function<void(std::string_view text, std::string_view stack, LogKind kind)>;
int AddLogHook(LogHook hook);
void RemoveLogHook(int id);

// Whether lines also go to standard error (they do unless told otherwise).
void SetLogToConsole(bool on);

} // namespace engine
