/*
 * Gathers lines in static texts with a count for each kind, as long as an instance exists and its
 * IsShow is set. Log and LogWarning share Collect, which also passes the line to the engine's log
 * as a warning; LogError adds to its own text and logs nothing.
 */
#include "client/boot/helpers/DebugConsole.h"

#include "client/core/Helper.h"
#include "engine/base/Unicode.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

constexpr size_t keptFrom = 5000;

// Of a text that is too long only what stands behind the first 5000 characters.
std::string Shortened(const std::string& text) {
    // Lengths count UTF-16 units: 10000 stay whole, while of 12000 the last 7000 are kept.
    if (Utf16Length(text) <= DebugConsole::max_log_msg_lenght)
        return text;
    return std::string(Utf16Part(text, keptFrom));
}

} // namespace

DebugConsole* DebugConsole::getInstance() {
    // OnCreate sets g_instance, so the return below relies on it having run within AddComponent.
    if (!g_instance)
        SceneObject::Make("DebugConsole")->AddComponent<DebugConsole>();
    return g_instance.Get();
}

void DebugConsole::OnCreate() {
    g_instance = this;
    IsActive = true;
}

void DebugConsole::OnFrame() {
    // A delta of 0 would divide by zero. The fraction is cut off: 0.03 seconds give 33.
    if (Frame::Number() % 30 == 0 && Frame::RealDelta() > 0)
        FPS = static_cast<float>(static_cast<int>(1 / Frame::RealDelta()));
}

void DebugConsole::Collect(const char* head, const Value& message, std::string& texts, int& count) {
    if (!Collects())
        return;
    std::string line =
        head + (message.IsNone() ? "输出是空的值------------------" : Shortened(message.ToText())) + "\n";
    texts.insert(0, line);
    ++count;
    Helper::LogWarning(line + "----------****--------");
}

void DebugConsole::Log(const Value& message) {
    Collect("Log： ", message, msg_log, count_msg_log);
}

void DebugConsole::LogWarning(const Value& message) {
    Collect("Warn： ", message, msg_warn, count_msg_warn);
}

void DebugConsole::LogError(const std::string& message) {
    if (!Collects())
        return;
    // The text gathered so far is shortened here, not the new message, so the oldest errors are
    // lost first.
    msg_error = Shortened(msg_error) + "Error: " + message + "\n";
    ++count_msg_error;
}

DESCRIBE(DebugConsole) {
    FIELD(IsShow);
    FIELD(logMsgType);
    FIELD(IsActive);
    FIELD(IsHide);
    FIELD(rect_win_Console);
    FIELD(FPS);
    FIELD(msg_log);
    FIELD(msg_warn);
    FIELD(msg_error);
    FIELD(count_msg_log);
    FIELD(count_msg_warn);
    FIELD(count_msg_error);
    METHOD(getInstance);
    METHOD(Log);
    METHOD(LogWarning);
    METHOD(LogError);
}

} // namespace client
